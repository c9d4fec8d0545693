#include <gtest/gtest.h>

#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/word/letter.h"
#include "platform/word/mail_merge_array.h"
#include "platform/word/rtf.h"

namespace {

class MailMergeArray : public testing::Test {
 protected:
  MailMergeArray() {
    Paths::SetProgramFolder(folder_.path());
    QDir(folder_.path()).mkdir("letters");
    table_.TemplateFolder = "letters";
    table_.TemplateName = "Reminder.doc";
  }

  static QByteArray Read(const QString& name) {
    QFile file(Paths::Resolve(name));
    return file.open(QFile::ReadOnly) ? file.readAll() : "missing: " + name.toUtf8();
  }

  QTemporaryDir folder_;
  TMailMergeArray table_;
};

TEST_F(MailMergeArray, WritesItsDataToTheByte) {
  table_.SetFieldNames({"A", "B", "C"});
  table_.AddRow();
  table_.SetValue("a", " x\"y ");
  table_.SetValue("B", " \t ");
  EXPECT_EQ(Read(table_.WriteDataFile("c:\\temp\\page.txt")), "\"A\",\"B\",\"C\"\r\n\"x-y\",\" \",\"\"");

  // Of a name that stands twice the first column is meant; a value keeps its line breaks.
  table_.SetFieldNames({"A", "B", "a"});
  table_.AddRow();
  table_.SetValue("A", QString::fromUtf8("1 Main St\r\nCork €5"));
  EXPECT_EQ(Read(table_.WriteDataFile()),
            "\"A\",\"B\",\"a\"\r\n\"1 Main St\r\nCork \x80"
            "5\",\"\",\"\"");
}

TEST_F(MailMergeArray, ReportsAnUnknownFieldAndGoesOn) {
  MessageRecorder messages;
  table_.SetFieldNames({"A"});
  table_.AddRow();
  table_.SetValue("Q", "1");
  EXPECT_EQ(table_.GetValue("q"), "");
  EXPECT_EQ(messages.Texts(), QStringList({"\"Q\" Field Does Not Exist!", "\"q\" Field Does Not Exist!"}));
  EXPECT_EQ(table_.RowAsText(1), "\"\"");
}

TEST_F(MailMergeArray, MergesEveryRecordAndLeavesNothingBehind) {
  SetLetter(QString::fromUtf8("Dear «NAME»")).Save("letters\\reminder.doc");
  table_.SetFieldNames({"NAME"});
  for (const char* name : {"Ann", "Ben"}) {
    table_.AddRow();
    table_.SetValue("Name", name);
  }
  LaunchRecorder launches;
  table_.Merge();
  table_.Merge();
  EXPECT_EQ(launches.Started(), QStringList({"c:\\temp\\Reminder 1.doc", "c:\\temp\\Reminder 2.doc"}));
  const QByteArray letters = Read("c:\\temp\\Reminder 1.doc");
  EXPECT_TRUE(RtfCharacters(letters).endsWith("Dear AnnDear Ben"));
  EXPECT_EQ(letters.count("\\sect\n"), 1);
  EXPECT_EQ(QDir(Paths::Resolve("c:\\temp")).entryList(QDir::Files).size(), 2);
}

}  // namespace
