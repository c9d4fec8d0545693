// Tables that are in use while their folder is away for a while, or while a backup is put back.

#include <gtest/gtest.h>

#include "platform/tables/database.h"
#include "platform/tables/shared_file.h"
#include "platform/tables/sql.h"
#include "platform/tables/table_file.h"
#include "platform/tables/view.h"
#include "tests/platform/file_server.h"
#include "tests/support/printing.h"

namespace {

// Two folders below a temporary one: the practice in use and its backup. Row 1 is Kelly in the one
// and Murphy in the other, which shows whether a row is still the one that a window had in view.
struct ReturnedTables : testing::Test {
  // Stands first because the paths below are made from it, and members are set up in the order
  // they are declared.
  QTemporaryDir place;
  const QString folder = place.filePath("practice"), backup = place.filePath("backup");
  const QString table = folder + "/CLIENTS.DBF", memos = folder + "/CLIENTS.DBT";

  /// Adams, Kelly; the backup is of the time when Murphy stood between them.
  void SetUp() override {
    QDir().mkpath(folder);
    const auto database = Database::At(folder);
    database->Create("CLIENTS", {{"NAME", 'C', 20}, {"TOWN", 'C', 20}, {"NOTE", 'M'}});
    for (const char* name : {"Adams", "Murphy", "Kelly"}) database->Append("CLIENTS", Row{{"NAME", name}});
    database->Create("LOG", {{"CLIENT", 'C', 8}});
    database->Append("LOG", Row{{"CLIENT", "ADAMS01"}});
    // Taken before Murphy is deleted, so the backup has three rows. Packing then takes the deleted
    // row out, and Kelly moves up from row 2 to row 1.
    Copy(folder, backup);
    const auto rows = Open(1);
    rows->Delete();
    database->Pack("CLIENTS");
  }
  void TearDown() override { QDir(folder).removeRecursively(); }
  // QFile::copy doesn't replace a file, so the target may not have these names yet. A failure ends
  // this function alone, not the test that called it.
  static void Copy(const QString& from, const QString& to) {
    QDir().mkpath(to);
    for (const QFileInfo& file : QDir(from).entryInfoList(QDir::Files))
      ASSERT_TRUE(QFile::copy(file.filePath(), to + '/' + file.fileName()));
  }
  std::unique_ptr<View> Open(int row) const {
    auto view = std::make_unique<View>(Database::At(folder), "CLIENTS");
    view->Open();
    view->MoveTo(row);
    view->Current();  // as a window shows it
    return view;
  }
  /// What the files themselves hold.
  QString OnFile() const { return RowsIn(folder); }
  // Opens a copy, so what a killed program left is undone there and the folder itself stays as it
  // is. Tests count on this when they put other files into it afterwards.
  static QString RowsIn(const QString& folder) {
    const QTemporaryDir copy;
    Copy(folder, copy.path());
    return ShownIn(copy.path());
  }
  static QString ShownIn(const QString& folder) {
    View view(Database::At(folder), "CLIENTS");
    QStringList rows;
    for (view.Open(); !view.Eof(); view.Next())
      rows << (view.Text("NAME") + ' ' + view.Text("TOWN") + view.Text("NOTE")).trimmed();
    return rows.join(", ");
  }
  // The message of what was thrown, or nothing when the act went through.
  static QString Refusal(const std::function<void()>& act) {
    try {
      act();
      return {};
    } catch (const std::exception& error) {
      return error.what();
    }
  }
};

}  // namespace

// A drive that is connected anew shows the same rows in files that look like others.
TEST_F(ReturnedTables, AfterAnOutageAllIsSavedAndStaysLocked) {
  // The second round goes on with the rows of the first, which is why it ends with Nolan twice.
  for (const bool leavesEmptyFolder : {false, true}) {
    SCOPED_TRACE(leavesEmptyFolder);
    const auto added = Open(0), changed = Open(0);
    View inUse(Database::At(folder), "LOG");
    inUse.Open();
    added->Insert();
    added->Set("NAME", "Nolan");
    changed->Edit();
    changed->Set("NOTE", "moved");
    // Not touched again below: its lock has to come back through what the other views do.
    inUse.Edit();

    const QString aside = place.filePath("aside");
    // On Linux open files go along with a renamed folder and could still be written, so the
    // refusals below need more than a write that fails.
    ASSERT_TRUE(QDir().rename(folder, aside));
    if (leavesEmptyFolder) QDir().mkdir(folder);
    for (const auto& act : std::vector<std::function<void()>>{[&] { added->Post(); }, [&] { changed->Post(); },
                                                              [&] { Open(0); }, [&] { Open(0)->Edit(); }}) {
      EXPECT_EQ(Refusal(act), "The folder " + folder + " can't be reached.");
    }
    // Also true when there is no folder at all, so neither round may have made a file there.
    EXPECT_TRUE(QDir(folder).isEmpty()) << "some drives are only connected to an empty folder";
    Copy(aside, folder);
    QDir(aside).removeRecursively();

    EXPECT_EQ(Refusal([&] { added->Post(), changed->Post(); }), "");
    EXPECT_EQ(OnFile(), leavesEmptyFolder ? "Adams moved, Kelly, Nolan, Nolan" : "Adams moved, Kelly, Nolan");
    Open(0);
    EXPECT_TRUE(SharedFile(folder + "/LOG.DBF", 0).HolderOf(1)) << "others could edit what is being edited here";
  }
}

TEST_F(ReturnedTables, AfterARestoreNoRowGetsWhatWasMeantForAnother) {
  // A rename puts another file in the table's place, while copying keeps the file and changes its
  // bytes. A view has to notice both.
  const std::pair<const char*, std::function<void()>> restores[] = {
      {"replaced", [&] { rename(qPrintable(backup + "/CLIENTS.DBF"), qPrintable(table)); }},
      {"copied into the file",
       [&] {
         QFile from(backup + "/CLIENTS.DBF"), to(table);
         ASSERT_TRUE(from.open(QFile::ReadOnly) && to.open(QFile::WriteOnly));
         to.write(from.readAll());
       }},
      {"replaced and opened by another window", [&] {
         rename(qPrintable(backup + "/CLIENTS.DBF"), qPrintable(table));
         // Reads a note while the restored table still stands beside the memo file from before;
         // that one is replaced later, in the loop.
         Open(0)->Text("NOTE");
       }}};
  const auto change = [](View& rows) { rows.Edit(), rows.Set("NOTE", "called"), rows.Post(); };
  const struct {
    const char* what;
    std::function<void(View&)> before, after;
    const char* saved;
  } changes[] = {
      {"change", [](View&) {}, change, "Adams called, Murphy, Kelly"},
      {"finish a change", [](View& rows) { rows.Edit(), rows.Set("NOTE", "called"); }, [](View& rows) { rows.Post(); },
       "Adams called, Murphy, Kelly"},
      {"delete", [](View&) {}, [](View& rows) { rows.Delete(); }, "Murphy, Kelly"},
  };
  for (const auto& [how, restore] : restores) {
    for (const auto& one : changes) {
      for (const bool isSameRow : {true, false}) {
        SCOPED_TRACE(testing::Message() << how << ", " << one.what << (isSameRow ? "" : " another row"));
        // Renaming has used up files of the backup, and SetUp can't copy over what is there, so
        // both folders are made anew.
        for (const QString& old : {folder, backup}) QDir(old).removeRecursively();
        SetUp();
        // Row 0 is Adams before and after. Row 1 was Kelly and becomes Murphy, so a change meant
        // for Kelly must be refused.
        const auto rows = Open(isSameRow ? 0 : 1);
        one.before(*rows);
        restore();
        // The view may meet the restored table here first. That must not make it forget which row
        // it showed.
        rows->RowCount();  // as painting asks for it
        rename(qPrintable(backup + "/CLIENTS.DBT"), qPrintable(memos));
        EXPECT_EQ(Refusal([&] { one.after(*rows); }).isEmpty(), isSameRow);
        EXPECT_EQ(OnFile(), isSameRow ? one.saved : "Adams, Murphy, Kelly");
        if (isSameRow) continue;
        EXPECT_EQ(rows->Text("NAME"), "Murphy") << "what is on file is shown";
        EXPECT_EQ(Refusal([&] { change(*rows); }), "");
        EXPECT_EQ(OnFile(), "Adams, Murphy called, Kelly");
      }
    }
  }
}

TEST_F(ReturnedTables, WhatAKilledProgramOverwroteIsNotPutIntoABackup) {
  const QString left = place.filePath("left");
  Database::At(folder)->Together([&] {
    const auto rows = Open(1);
    rows->Edit(), rows->Set("NOTE", "called"), rows->Post();
    Copy(folder, left);  // as a program leaves it that is killed here
  });
  // Undone in the copy that RowsIn makes; left still has the unfinished change in it when the
  // backup's files go in.
  EXPECT_EQ(RowsIn(left), "Adams, Kelly");
  for (const char* file : {"/CLIENTS.DBF", "/CLIENTS.DBT"}) rename(qPrintable(backup + file), qPrintable(left + file));
  EXPECT_EQ(RowsIn(left), "Adams, Murphy, Kelly");
}

TEST_F(ReturnedTables, RowsOfAnUnfinishedChangeThatNeverReachedTheServerAreNotMissed) {
  const QString left = place.filePath("left");
  const qint64 size = QFileInfo(table).size();
  Database::At(folder)->Together([&] {
    for (int i = 0; i < 3; ++i) Database::At(folder)->Append("CLIENTS", Row{{"NAME", "New"}});
    Copy(folder, left);  // as a workstation leaves it that is switched off here
  });
  // A dBase record takes 1 + 20 + 20 + 10 = 51 bytes here, so 60 more hold one new row and 9 bytes
  // of the next.
  EXPECT_TRUE(QFile::resize(left + "/CLIENTS.DBF", size + 60));  // one of them, and a part of the next
  EXPECT_EQ(RowsIn(left), "Adams, Kelly");
  EXPECT_EQ(Refusal([&] { Database::At(left)->Append("CLIENTS", Row{{"NAME", "Nolan"}}); }), "");
  EXPECT_EQ(RowsIn(left), "Adams, Kelly, Nolan");
}

TEST_F(ReturnedTables, ANewerTableWithFewerRowsStaysWholeBesideWhatAKilledProgramLeft) {
  const QString left = place.filePath("left"), newer = place.filePath("newer");
  Database::At(folder)->Together([&] {
    Database::At(folder)->Append("CLIENTS", Row{{"NAME", "Nolan"}});
    Copy(folder, left);  // as a program leaves it that is killed here
  });
  Database::At(folder)->Empty("CLIENTS");
  Copy(folder, newer);
  // The unfinished change began with two rows, but this table has none. Putting the two back, or
  // bringing the file to their length, would spoil it.
  rename(qPrintable(newer + "/CLIENTS.DBF"), qPrintable(left + "/CLIENTS.DBF"));
  EXPECT_EQ(Refusal([&] { Database::At(left)->Append("CLIENTS", Row{{"NAME", "Quinn"}}); }), "");
  EXPECT_EQ(RowsIn(left), "Quinn");
}

TEST_F(ReturnedTables, WhatFailsWhileTheFolderIsAwayIsUndoneWhenItIsBack) {
  const QString aside = place.filePath("aside"), something = folder + "/something";
  // Nothing in the folder's place, an empty folder, or one with something in it.
  for (const QString& below : {QString(), folder, something}) {
    SCOPED_TRACE(below.toStdString());
    EXPECT_EQ(Refusal([&] {
                Database::At(folder)->Together([&] {
                  const auto rows = Open(1);
                  rows->Edit(), rows->Set("NOTE", "called"), rows->Post();
                  ASSERT_TRUE(QDir().rename(folder, aside));
                  if (!below.isEmpty()) QDir().mkpath(below);
                  EXPECT_NE(Refusal([&] { Execute(*Database::At(folder), "DELETE FROM CLIENTS"); }), "");
                  // Nothing can be undone while the folder is away, and the caller must still get
                  // this error and not one about the undoing.
                  throw std::runtime_error("no");
                });
              }),
              "no");
    EXPECT_TRUE(below == something || QDir(folder).isEmpty()) << "some drives are only connected to an empty folder";
    QDir(folder).removeRecursively();
    ASSERT_TRUE(QDir().rename(aside, folder));
    EXPECT_EQ(OnFile(), "Adams, Kelly");
  }
}

TEST_F(ReturnedTables, AQuestionForASizeThatFailsCostsNoRowAndNoText) {
  const auto set = [&](const char* column, const char* value) {
    for (const int row : {0, 1}) {
      const auto rows = Open(row);
      rows->Edit(), rows->Set(column, value), rows->Post();
    }
  };
  const std::function<void()> acts[] = {[&] { Database::At(folder)->Pack("CLIENTS"); },
                                        [&] {
                                          Database::At(folder)->Together([&] {
                                            set("TOWN", "Cork, ");
                                            throw std::runtime_error("no");
                                          });
                                        }};
  const QString before = "Adams called, Kelly called";
  for (const auto& act : acts) {
    int question = 0;
    for (bool isOver = false; !isOver;) {
      set("NOTE", "called");  // leaves the old text's space to be given back
      // Makes the question of that number fail. A count left over afterwards means that the act
      // asked fewer, so its questions have all had their turn.
      failingSize = ++question;
      Refusal(act);
      isOver = std::exchange(failingSize, 0) > 0;
      EXPECT_EQ(OnFile() + ShownIn(folder), before + before) << question;
    }
    EXPECT_GT(question, 5);
  }
}

TEST_F(ReturnedTables, AfterAnOutageWhileATableIsReorganisedOthersCanOpenIt) {
  failingLock = 3;  // after those of the folder and of the table
  EXPECT_EQ(Refusal([&] { Database::At(folder)->Restructure("CLIENTS", {}); }), "A table has 1 to 255 columns.");
  // Down to 0 only if the third lock was asked for; otherwise the test would show nothing.
  EXPECT_EQ(failingLock, 0);
  Open(0);
  // Can't be had beside an exclusive lock, so it shows that the reorganisation kept none.
  EXPECT_TRUE(SharedFile(table, 1).Lock(0, SharedFile::Kind::Shared));
}
