// The main function of every test program: a Qt application without a screen around the tests.
#include <gtest/gtest.h>

namespace {

/// Gives every test a home folder of its own: there lie drive C: and the workstation's settings.
class FreshHome : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { qputenv("HOME", QFile::encodeName(home_.emplace().path())); }
  void OnTestEnd(const testing::TestInfo&) override { home_.reset(); }

  std::optional<QTemporaryDir> home_;
};

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("LC_ALL", "C.UTF-8");  // without a locale, Qt adds a warning to what programs say
  QApplication application(argc, argv);
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new FreshHome);
  return RUN_ALL_TESTS();
}
