/*
 * Lets forked processes work on the same tables and settings files as workstations do, and checks
 * what the others find when one is killed, can't write or loses its server. Writes through pwrite
 * pass the function below, which can stop the one of a given number halfway; loops raise that
 * number until a run ends without reaching it, so a change is tried at one write after the other.
 * Processes wait for each other through files named by a word, or through pipes. They are started
 * before this process opens a table itself, as the locks demand.
 */
#include <gtest/gtest.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/files/ini.h"
#include "platform/files/save.h"
#include "platform/forms/waiting.h"
#include "platform/tables/database.h"
#include "platform/tables/memo_file.h"
#include "platform/tables/row_replaced.h"
#include "platform/tables/sql.h"
#include "platform/tables/view.h"
#include "tests/platform/file_server.h"
#include "tests/support/printing.h"

namespace {
/// What happens in the middle of one of this process's writes to tables.
struct {
  // How many writes still go through first: 0 means that the next one is hit, and below 0 nothing
  // happens.
  int writesBefore = -1;
  std::function<bool()> happens;  // whether the write is finished all the same
} mishap;
bool isClockStill = false;

// With the clock still, files get the same time after each write, so a reader can't tell by the
// time that one was changed. The time is set last because writing sets it anew.
ssize_t WriteAt(int file, const void* bytes, size_t size, off_t place) {
  const ssize_t written = WriteToDisk(file, bytes, size, place);
  const timespec always[] = {{1, 0}, {1, 0}};
  if (isClockStill) futimens(file, always);
  return written;
}
}  // namespace

/// Takes the place of the system's own, which the tables are written with.
extern "C" ssize_t pwrite(int file, const void* bytes, size_t size, off_t place) {
  // With writesBefore at 2, two writes go through and the third finds 0, which goes on to -1. So
  // the mishap comes once, unless happens sets the count again.
  if (mishap.writesBefore < 0 || mishap.writesBefore-- > 0) return WriteAt(file, bytes, size, place);
  // Half the bytes are written when happens is called, and stay so if it kills the process. If it
  // returns true, the whole is written from the start; otherwise the caller gets -1 with the errno
  // that happens has set.
  WriteAt(file, bytes, size / 2, place);
  return mishap.happens() ? WriteAt(file, bytes, size, place) : -1;
}

namespace {
/// Another workstation: a process of its own. Locks belong to open files, so nothing may be open here before it starts.
class Workstation {
 public:
  // The parent returns at once. The child does its work in here and doesn't go on with the test's
  // own code, even when it is started from a loop.
  explicit Workstation(const std::function<void()>& work) : process_(fork()) {
    if (process_ != 0) return;
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // ends with the test
    int result = 1;
    try {
      work();
      result = testing::Test::HasFailure();
    } catch (const std::exception& error) {
      fprintf(stderr, "%s\n", error.what());
    }
    // Going back to the test would run its destructors and remove the folder that others still
    // use. But _exit doesn't empty stdio's buffers, so that is done first.
    fflush(nullptr);
    _exit(result);
  }
  // Gives SIGKILL only if the process was still running: one that had ended by itself keeps its
  // exit code.
  int Kill() {
    kill(process_, SIGKILL);
    return Wait();
  }
  /// Its exit code, or the signal that killed it.
  int Wait() {
    int status = 0;
    while (waitpid(process_, &status, 0) < 0 && errno == EINTR) {  // by the end of another one
    }
    return WIFSIGNALED(status) ? WTERMSIG(status) : WEXITSTATUS(status);
  }

 private:
  pid_t process_;
};

/// Numbers from one process to another.
class Pipe {
 public:
  Pipe() { EXPECT_EQ(pipe(ends_), 0); }
  ~Pipe() { close(ends_[0]), close(ends_[1]); }
  void Say(int number) { EXPECT_EQ(write(ends_[1], &number, sizeof number), sizeof number); }
  // Gives -1, and a failed test, when nothing comes within 20 seconds. Without the limit it could
  // wait for ever, because this process has the writing end open as well and read would see no
  // end.
  int Hear() {
    int number = -1;
    pollfd end{ends_[0], POLLIN, 0};
    // The end of a process may interrupt it.
    EXPECT_TRUE(TEMP_FAILURE_RETRY(poll(&end, 1, 20'000)) == 1 &&
                read(ends_[0], &number, sizeof number) == sizeof number);
    return number;
  }

 private:
  int ends_[2];
};

struct SeveralProcesses : testing::Test {
  QTemporaryDir folder;

  std::shared_ptr<Database> Open() const { return Database::At(folder.path()); }
  // A process of its own does the work, so this one keeps no table open and can start more of
  // them.
  void Run(const std::function<void()>& work) const { EXPECT_EQ(Workstation(work).Wait(), 0); }
  /// For steps that wait for each other.
  void Say(const QString& word) const { EXPECT_TRUE(QFile(folder.filePath(word)).open(QIODevice::WriteOnly)); }
  // A word is an empty file in the folder and stays there, so a step needs a word of its own.
  // There is no time limit.
  void Await(const QString& word) const {
    while (!QFile::exists(folder.filePath(word))) usleep(1000);
  }
  // Rows R0, R1 and R2 with the amounts 0, 1 and 2, alike in the three tables; kAsItWas is how
  // Rows shows them.
  void CreateThreeTables() const {
    const auto database = Open();
    for (const char* table : {"TRADE", "ACCINFO", "MENU"}) {
      database->Create(table, {{"REF_NO", 'C', 8}, {"AMOUNT", 'N', 10, 2}, {"DETAILS", 'M'}});
      for (int i = 0; i < 3; ++i) database->Append(table, {QString("R%1").arg(i), i, "as it was"});
    }
  }
  static QString Rows(const std::shared_ptr<Database>& database, const QString& table) {
    View view(database, table);
    view.Open();
    QStringList rows;
    for (view.First(); !view.Eof(); view.Next())
      rows << view.Text("REF_NO") + "=" + view.Text("AMOUNT") + view.Text("DETAILS");
    return rows.join(", ");
  }
};

/// Their folder lies on this computer, or on a server.
struct OnAnyDisk : SeveralProcesses, testing::WithParamInterface<Disk> {
  // Set before the test starts processes, which take it over and can choose another one for
  // themselves.
  OnAnyDisk() { LieOn(GetParam()); }
  ~OnAnyDisk() override { LieOn(Disk::Local); }
  /// Steps through rows ask a server only now and then.
  void WaitForServer() const { usleep(GetParam() == Disk::Local ? 0 : 300'000); }
};
INSTANTIATE_TEST_SUITE_P(, OnAnyDisk, testing::Values(Disk::Local, Disk::Nfs, Disk::Windows), [](const auto& disk) {
  return disk.param == Disk::Local ? "Local" : disk.param == Disk::Nfs ? "Nfs" : "Windows";
});

/// Where the folder lies for her, and for this process: whoever works on the server itself has it on his own disk.
struct BesideMary : SeveralProcesses, testing::WithParamInterface<std::pair<Disk, Disk>> {
  ~BesideMary() override { LieOn(Disk::Local); }
};
INSTANTIATE_TEST_SUITE_P(, BesideMary,
                         testing::Values(std::pair(Disk::Local, Disk::Local), std::pair(Disk::Nfs, Disk::Nfs),
                                         std::pair(Disk::Nfs, Disk::Local), std::pair(Disk::Local, Disk::Nfs),
                                         std::pair(Disk::Windows, Disk::Windows), std::pair(Disk::Windows, Disk::Local),
                                         std::pair(Disk::Local, Disk::Windows)));

const char* const kAsItWas = "R0=0as it was, R1=1as it was, R2=2as it was";

// One edited row with a new text, one deleted row and five added ones, so undoing has to cope with
// the three kinds. It isn't a unit by itself: callers put it inside Together.
void ChangeThreeTables(const std::shared_ptr<Database>& database) {
  View trade(database, "TRADE");
  trade.Open();
  trade.Edit();
  trade.Set("AMOUNT", 99);
  trade.Set("DETAILS", "changed");
  trade.Post();
  View menu(database, "MENU");
  menu.Open();
  menu.Delete();
  for (int i = 0; i < 5; ++i) database->Append("ACCINFO", {"NEW", i, "added"});
}

enum { kLook, kChange };

// Keeps three tables in step: after two calls, R0 has 2 in TRADE and in ACCINFO, and MENU has two
// rows that say added. The row in ACCINFO is deleted and added again, so there stay three.
void AddChange(const std::shared_ptr<Database>& database) {
  database->Together([&] {
    Execute(*database, "UPDATE TRADE SET AMOUNT = AMOUNT + 1 WHERE REF_NO = 'R0'");
    const Value number = SelectValue(*database, "SELECT AMOUNT FROM TRADE WHERE REF_NO = 'R0'");
    Execute(*database, "DELETE FROM ACCINFO WHERE REF_NO = 'R0'");
    database->Append("ACCINFO", {"R0", number});
    database->Append("MENU", {"NEW", number, "added"});
  });
}

/// How many there are; -1 when one is there by halves.
int ChangesIn(const std::shared_ptr<Database>& database) {
  const auto number = [&](const char* sql) { return SelectValue(*database, sql).Integer(); };
  const int changes = number("SELECT AMOUNT FROM TRADE WHERE REF_NO = 'R0'");
  const bool isWhole = number("SELECT COUNT(*) FROM ACCINFO") == 3 &&
                       number("SELECT AMOUNT FROM ACCINFO WHERE REF_NO = 'R0'") == changes &&
                       number("SELECT COUNT(*) FROM MENU WHERE DETAILS = 'added'") == changes;
  return isWhole ? changes : -1;
}
}  // namespace

// Each of the 8 makes 60 rounds, so the counters have to end at 480; a lower number means that one
// wrote over another's.
TEST_P(OnAnyDisk, LoseNothingWhenAllWriteAtOnce) {
  constexpr int kWorkstations = 8, kTimes = 60;
  Run([&] {
    Open()->Create("TU_DATA", {{"NUMBER", 'N', 6}, {"BY", 'N', 2}});
    Open()->Create("MAR_STAT", {{"REF_NO", 'C', 8}, {"COUNT", 'N', 6}, {"OWN0", 'N', 6}, {"OWN1", 'N', 6}});
    Open()->Append("MAR_STAT", Row{{"REF_NO", "A1"}, {"COUNT", 0}});
    Open()->Create("LOG", {{"COUNT", 'N', 6}});
    Open()->Append("LOG", Row{{"COUNT", 0}});
  });
  std::vector<Workstation> workstations;
  for (int by = 0; by < kWorkstations; ++by) {
    // The child never leaves emplace_back, so the loop goes on in this process alone.
    workstations.emplace_back([&, by] {
      if (by % 2) LieOn(Disk::Local);  // works on the server itself
      const auto database = Open();
      View row(database, "MAR_STAT");
      row.Open();
      for (int i = 1; i <= kTimes; ++i) {
        // Number and row belong to one change: between the two, another could be given the same
        // number.
        database->Together([&] {
          const int number = database->NextNumber("TU_DATA", "NUMBER");
          database->Append("TU_DATA", {number, by});
        });
        Execute(*database, "UPDATE LOG SET COUNT = COUNT + 1");
        // Whoever has the row keeps the others from editing it.
        while (!row.IsChanging()) {
          try {
            row.Edit();
          } catch (const std::exception& error) {
            ASSERT_TRUE(QString(error.what()).startsWith("This row is being changed by ")) << error.what();
            usleep(200);
          }
        }
        // Counts on Edit to bring the value that was saved last. Adding to one read before it
        // would lose what others added.
        row.Set("COUNT", row.Integer("COUNT") + 1);
        row.Post();
      }
    });
  }
  for (Workstation& one : workstations) EXPECT_EQ(one.Wait(), 0);

  View numbers(Open(), "TU_DATA");
  numbers.Open();
  std::map<int, int> by;
  for (int expected = 1; !numbers.Eof(); numbers.Next(), ++expected) {
    // The row at place n has number n, so none is missing, doubled or out of order.
    ASSERT_EQ(numbers.Integer("NUMBER"), expected);
    ++by[numbers.Integer("BY")];
  }
  EXPECT_EQ(by.size(), kWorkstations);
  for (const auto& [workstation, count] : by) EXPECT_EQ(count, kTimes);
  View row(Open(), "MAR_STAT");
  row.Open();
  EXPECT_EQ(row.Integer("COUNT"), kWorkstations * kTimes);
  EXPECT_EQ(SelectValue(*Open(), "SELECT COUNT FROM LOG"), Value(kWorkstations * kTimes));
}

TEST_P(OnAnyDisk, AnUnfinishedChangeIsUndoneByWhoeverComesNext) {
  Run([&] { CreateThreeTables(); });
  Workstation killed([&] {
    const auto database = Open();
    // The neighbour must have seen the tables as they were before the change begins.
    Await("open");
    database->Together([&] {
      ChangeThreeTables(database);
      raise(SIGKILL);
    });
  });
  Workstation hadThemOpen([&] {
    const auto database = Open();
    View trade(database, "TRADE"), added(database, "ACCINFO");
    trade.Open();
    added.Open();
    EXPECT_EQ(trade.RowCount() + added.RowCount(), 6);
    Say("open");
    Await("killed");
    // The first to look after the kill has to undo the change, though its views still know the
    // tables from before.
    trade.Refresh();
    EXPECT_EQ(trade.Text("AMOUNT"), "0");
    added.Refresh();
    added.Last();
    EXPECT_EQ(added.Position(), 2);
  });
  EXPECT_EQ(killed.Wait(), SIGKILL);
  Say("killed");
  EXPECT_EQ(hadThemOpen.Wait(), 0);
  for (const char* table : {"TRADE", "ACCINFO", "MENU"}) EXPECT_EQ(Rows(Open(), table), kAsItWas) << table;
}

TEST_F(SeveralProcesses, ChangesStayWholeWhoeverIsKilledAtWhateverMoment) {
  Run([&] { CreateThreeTables(); });
  // -5 + 3 + 2 is 0, so whole changes leave the sum of the three tables at 9, and half of one
  // would show in it.
  const auto moveAmounts = [&] {
    const auto database = Open();
    const auto add = [&](const char* table, int amount) {
      View view(database, table);
      view.Open();
      view.Edit();
      view.Set("AMOUNT", view.Number("AMOUNT") + amount);
      view.Post();
    };
    for (;;) {
      database->Together([&] {
        add("TRADE", -5);
        add("ACCINFO", 3);
        database->Append("MENU", {"MOVED", 2});
      });
    }
  };
  std::vector<Workstation> workstations;
  for (int i = 0; i < 3; ++i) workstations.emplace_back(moveAmounts);
  for (int kills = 0; kills < 30; ++kills) {
    usleep(QRandomGenerator::global()->bounded(4'000));
    Workstation& one = workstations[kills % workstations.size()];
    EXPECT_EQ(one.Kill(), SIGKILL);
    one = Workstation(moveAmounts);
  }
  for (Workstation& one : workstations) EXPECT_EQ(one.Kill(), SIGKILL);
  double sum = 0;
  for (const char* table : {"TRADE", "ACCINFO", "MENU"}) {
    View view(Open(), table);
    for (view.Open(); !view.Eof(); view.Next()) sum += view.Number("AMOUNT");
  }
  EXPECT_EQ(sum, 3 * (0 + 1 + 2));
}

TEST_F(SeveralProcesses, AChangeIsWholeOrUndoneAtWhicheverWriteItsProgramIsKilled) {
  isClockStill = true;  // so that no file looks changed by its time
  const auto goOn = qScopeGuard([] { isClockStill = false; });
  Run([&] { CreateThreeTables(); });
  Pipe asked, answered, reached;
  // Has the tables open all the while.
  Workstation neighbour([&] {
    // Its database stays open through the rounds, so it has to notice by itself what others did or
    // undid. The loop ends with the kill below.
    for (const auto database = Open();;) {
      if (asked.Hear() == kChange) AddChange(database);
      answered.Say(ChangesIn(database));
    }
  });
  const auto ask = [&](int what) {
    asked.Say(what);
    return answered.Hear();
  };
  int changes = ask(kLook), stops = 0;
  for (bool isOver = false; !isOver; ++stops) {
    // The second one is stopped while it undoes what the first one left, or in its own change.
    for (const int writes : {stops, stops / 2}) {
      // At stops 6, the first is stopped in its seventh write and the second in its fourth.
      Workstation killed([&] {
        mishap = {writes, [&] {
                    reached.Say(false);
                    // Holds the process here with half of the write on disk, until it is killed.
                    return pause() == 0;
                  }};
        AddChange(Open());
        reached.Say(true);
      });
      // True comes from a process that got through its change without reaching the write. Once
      // there was one, the next isn't waited for and is killed wherever it is.
      isOver = isOver || reached.Hear();
      ask(kLook);  // it meets half a change, and may remember it
      killed.Kill();
    }
    const int found = ask(kLook);
    // A change may count if it was whole when its process was killed. Two processes tried, so
    // there are at most two more, and at least one if one got through.
    EXPECT_TRUE(found >= changes + isOver && found <= changes + 2) << found << " after " << changes << " at " << stops;
    // The neighbour must be able to go on after the undoing, with exactly one change more. The new
    // count is where the next round starts.
    EXPECT_EQ(changes = ask(kChange), found + 1) << stops;
  }
  EXPECT_GT(stops, 15);
  neighbour.Kill();
}

TEST_F(SeveralProcesses, WritesThatFailLeaveNothingByHalves) {
  Run([&] { CreateThreeTables(); });
  // Lets some writes go through and then has a number of them fail in a row. With times at 2, the
  // first failure sets the count to 0 for the next write, and the second sets it to -1, which ends
  // it.
  const auto failAt = [](int writes, int times) {
    mishap = {writes, [times]() mutable {
                mishap.writesBefore = --times > 0 ? 0 : -1;
                errno = EIO;
                return false;
              }};
  };
  const auto isFailureOver = [] { return mishap.writesBefore < 0; };
  const auto tryTo = [](const std::function<void()>& change) {
    try {
      change();
    } catch (const std::runtime_error&) {
      // The program goes on without what failed.
    }
  };
  const auto expectNothing = [&](int at) {
    for (const char* table : {"TRADE", "ACCINFO", "MENU"}) EXPECT_EQ(Rows(Open(), table), kAsItWas) << table << at;
  };
  const auto undo = [] { throw std::runtime_error("no"); };
  // One write fails, and the program is killed later in that change.
  int end = SIGKILL, writes = 0;
  for (; end == SIGKILL; ++writes) {
    end = Workstation([&] {
            // Looks first, while writes still work, so that what the process before left can be
            // undone.
            expectNothing(writes);
            failAt(writes, 1);
            tryTo([&] {
              Open()->Together([&] {
                for (int i = 0; i < 2; ++i) tryTo([&] { ChangeThreeTables(Open()); });
                // Killed only if the failure came. Otherwise the process ends with 0, or with 1
                // after a failed check, and the loop is over.
                if (isFailureOver() && !HasFailure()) raise(SIGKILL);
                undo();
              });
            });
          }).Wait();
  }
  EXPECT_EQ(end, 0);
  EXPECT_GT(writes, 30);
  // The next one fails, too, so that a part of the change can't be undone at once.
  Run([&] {
    const auto database = Open();
    for (int at = 0; at < writes; ++at) {
      const auto fail = [&] { ChangeThreeTables(database), undo(); };
      // Two failures in a row, so the second can hit the undoing of what the first broke.
      failAt(at, 2);
      tryTo([&] {
        database->Together([&] {
          for (int i = 0; i < 2; ++i) tryTo([&] { database->Together(fail); });
        });
      });
      expectNothing(at);
    }
  });
}

TEST_P(OnAnyDisk, AFailedChangeLeavesNothingBehind) {
  CreateThreeTables();
  const auto database = Open();
  View trade(database, "TRADE"), menu(database, "MENU"), edited(database, "ACCINFO");
  for (View* view : {&trade, &menu, &edited}) view->Open();
  edited.Edit();
  edited.Set("AMOUNT", 7);
  EXPECT_THROW(database->Together([&] {
    ChangeThreeTables(database);
    throw std::runtime_error("no");
  }),
               std::runtime_error);
  for (const char* table : {"TRADE", "ACCINFO", "MENU"}) EXPECT_EQ(Rows(database, table), kAsItWas) << table;
  // Views that were open say so at once, and what is being entered stays.
  EXPECT_EQ(trade.Text("AMOUNT") + trade.Text("DETAILS"), "0as it was");
  EXPECT_EQ(menu.RowCount(), 3);
  EXPECT_EQ(edited.Text("AMOUNT"), "7");
  edited.Cancel();
  // An inner change that fails is undone alone.
  database->Together([&] {
    database->Append("TRADE", {"OUTER", 1});
    EXPECT_ANY_THROW(database->Together([&] {
      ChangeThreeTables(database);
      throw std::runtime_error("no");
    }));
    database->Append("TRADE", {"OUTER", 2});
  });
  EXPECT_EQ(Rows(database, "TRADE"), QString(kAsItWas) + ", OUTER=1, OUTER=2");
  EXPECT_EQ(Rows(database, "MENU"), kAsItWas);
}

TEST_P(OnAnyDisk, AFullDiskIsReportedAndLosesNothing) {
  Run([&] { CreateThreeTables(); });
  Run([&] {
    const auto database = Open();
    // Ignored, the signal no longer kills, and a write past the limit fails with EFBIG instead.
    signal(SIGXFSZ, SIG_IGN);
    const rlimit full{4'000, RLIM_INFINITY};  // no file may grow beyond it
    ASSERT_EQ(setrlimit(RLIMIT_FSIZE, &full), 0);
    EXPECT_THROW(database->Together([&] {
      ChangeThreeTables(database);
      // The code and the amount alone take 18 bytes a row, so 1000 rows can't fit into 4000 bytes.
      for (int i = 0; i < 1000; ++i) database->Append("TRADE", {"NEW", i});
    }),
                 std::runtime_error);
    EXPECT_EQ(Rows(database, "TRADE"), kAsItWas);
    int added = 0;
    // Counts those that went through: when Append throws, ++added isn't reached. Each stands by
    // itself, outside Together, and has to stay.
    EXPECT_THROW(for (;; ++added) database->Append("MENU", {"NEW", added}), std::runtime_error);
    EXPECT_GT(added, 10);
    View menu(database, "MENU");
    menu.Open();
    EXPECT_EQ(menu.RowCount(), 3 + added);
  });
  EXPECT_EQ(Rows(Open(), "TRADE"), kAsItWas);
  EXPECT_EQ(Rows(Open(), "ACCINFO"), kAsItWas);
}

TEST_P(BesideMary, SayWhoIsInTheWay) {
  Run([&] { CreateThreeTables(); });
  Workstation first([&] {
    LieOn(GetParam().first);
    qputenv("USER", "john");
    const auto database = Open();
    View accounts(database, "ACCINFO");
    accounts.Open();
    accounts.Edit();
    Say("first");
    Await("done");
  });
  Workstation other([&] {
    LieOn(GetParam().first);
    qputenv("USER", "mary");
    Await("first");
    const auto database = Open();
    View trade(database, "TRADE");
    trade.Open();
    trade.Edit();
    Say("editing");
    Await("done");
  });
  Await("editing");
  LieOn(GetParam().second);
  const auto database = Open();
  View trade(database, "TRADE");
  trade.Open();
  const auto message = [](const std::function<void()>& step) {
    try {
      step();
    } catch (const std::exception& error) {
      return QString(error.what());
    }
    return QString();
  };
  const QString mary = "mary on " + QSysInfo::machineHostName();
  EXPECT_EQ(message([&] { trade.Edit(); }), "This row is being changed by " + mary + ".");
  EXPECT_EQ(message([&] { trade.Delete(); }), "This row is being changed by " + mary + ".");
  EXPECT_EQ(message([&] { Execute(*database, "DELETE FROM ACCINFO"); }),
            "This row is being changed by john on " + QSysInfo::machineHostName() + ".");
  EXPECT_EQ(message([&] { Execute(*database, "UPDATE TRADE SET AMOUNT = 5"); }),
            "This row is being changed by " + mary + ".");
  EXPECT_EQ(message([&] { database->Pack("TRADE"); }),
            "The table TRADE is open: " + mary + " must close the program first.");
  // Nobody else has this table open, although both have the database open.
  EXPECT_EQ(message([&] { database->Pack("MENU"); }), "");
  EXPECT_EQ(database->Sessions().size(), 3);
  EXPECT_EQ(trade.EditedBy(), mary);
  trade.Next();
  trade.Edit();
  EXPECT_EQ(trade.EditedBy(), "") << "nobody else";
  Say("done");
  EXPECT_EQ(first.Wait() + other.Wait(), 0);
  EXPECT_EQ(database->Sessions().size(), 1);
}

TEST_P(OnAnyDisk, TheServerFindsATableWholeAtWhicheverWriteAWorkstationIsKilledThatPacksIt) {
  Run([&] { CreateThreeTables(); });
  int end = SIGKILL;
  for (int writes = 0; end == SIGKILL; ++writes) {
    end = Workstation([&] {
            const auto database = Open();
            Execute(*database, "DELETE FROM TRADE WHERE REF_NO = 'R0'");
            // R0 goes to the end, and the deleted row leaves Pack something to remove. The order
            // R1, R2, R0 is the same in each round, whether or not the one before was packed.
            database->Append("TRADE", {"R0", 0, "as it was"});
            // Set after the two changes, so the count begins with Pack's own writes.
            mishap = {writes, [] {
                        BeKilled();
                        return false;
                      }};
            database->Pack("TRADE");
          }).Wait();
    Run([&] {
      LieOn(Disk::Local);
      EXPECT_EQ(Rows(Open(), "TRADE"), "R1=1as it was, R2=2as it was, R0=0as it was") << writes;
    });
  }
  EXPECT_EQ(end, 0);
}

TEST_P(OnAnyDisk, ATableThatCouldNotBePackedCanBeOpenedByOthers) {
  Run([&] { CreateThreeTables(); });
  Workstation packs([&] {
    const auto database = Open();
    signal(SIGXFSZ, SIG_IGN);
    const rlimit full{100, RLIM_INFINITY};
    ASSERT_EQ(setrlimit(RLIMIT_FSIZE, &full), 0);
    EXPECT_THROW(database->Pack("TRADE"), std::runtime_error);
    // The process stays until others have looked: its end would release its locks and hide one
    // that was left behind.
    Say("failed");
    Await("seen");
  });
  Await("failed");
  EXPECT_EQ(Rows(Open(), "TRADE"), kAsItWas);
  Say("seen");
  EXPECT_EQ(packs.Wait(), 0);
}

TEST_P(OnAnyDisk, WhoeverEditsARowSeesWhatOthersSavedInIt) {
  Run([&] { CreateThreeTables(); });
  // Text n is n times 400 letters, so it grows from turn to turn: 400 of b after the first, 3200
  // of i after the last.
  const auto text = [](int turn) { return turn ? QString(400 * turn, QChar('a' + turn)) : u"as it was"_s; };
  const auto takeTurns = [&](int first) {
    View trade(Open(), "TRADE");
    trade.Open();
    for (int turn = first; turn < 8; turn += 2) {
      // Turn n begins when text n is saved. One process has the even turns and the other the odd
      // ones, each with a view that stays open, so Edit has to fetch what the other saved.
      if (turn > 0) Await(QString::number(turn));
      trade.Edit();
      EXPECT_EQ(trade.Text("DETAILS"), text(turn));
      trade.Set("DETAILS", text(turn + 1));
      trade.Post();
      Say(QString::number(turn + 1));
    }
  };
  Workstation other([&] { takeTurns(1); });
  takeTurns(0);
  EXPECT_EQ(other.Wait(), 0);
}

TEST_P(OnAnyDisk, WhoeverEditsARowSeesNothingOfAChangeWhoseProgramWasJustKilled) {
  Run([&] { CreateThreeTables(); });
  Workstation killed([&] {
    const auto database = Open();
    database->Together([&] {
      ChangeThreeTables(database);
      Say("changed");
      Await("looked");
      BeKilled();
    });
  });
  Await("changed");
  View trade(Open(), "TRADE");
  trade.Open();
  Say("looked");
  EXPECT_EQ(killed.Wait(), SIGKILL);
  // No Refresh comes before it: Edit itself has to show the row as it was before the killed
  // program's change.
  trade.Edit();
  EXPECT_EQ(trade.Text("AMOUNT") + trade.Text("DETAILS"), "0as it was");
}

TEST_P(OnAnyDisk, WhatIsSavedWhileTheServerIsLostIsThereWholeOrRefused) {
  Run([&] { CreateThreeTables(); });
  const auto tryAll = [&](const auto& change, const auto& changesIn) {
    bool isLost = true;
    for (int writes = 0; isLost; ++writes) {
      Pipe said;
      Run([&] {
        const auto database = Open();
        int changes = changesIn(database);
        // The connection is lost in the middle of this write. The change may then succeed or
        // throw, but the files have to agree with which it was.
        mishap = {writes, [] {
                    LoseServer();
                    errno = EIO;
                    return false;
                  }};
        try {
          change(database);
          ++changes;
        } catch (const std::runtime_error&) {
          // The program goes on without it.
        }
        // Tells whether the write was reached and puts the count back, so the connection isn't
        // lost again in what follows.
        said.Say(std::exchange(mishap.writesBefore, -1) < 0);
        EXPECT_EQ(changesIn(database), changes) << writes;
        change(database);
        EXPECT_EQ(changesIn(database), changes + 1) << writes;
      });
      isLost = said.Hear();
    }
  };
  tryAll(AddChange, ChangesIn);
  if (GetParam() == Disk::Local) return;  // where no header is written by halves
  tryAll([](const auto& database) { database->Append("TRADE", {"NEW"}); },
         [](const auto& database) { return SelectValue(*database, "SELECT COUNT(*) FROM TRADE").Integer(); });
}

TEST_P(OnAnyDisk, ARowIsSavedAfterTheServerWasAway) {
  Run([&] { CreateThreeTables(); });
  const auto database = Open();
  View trade(database, "TRADE"), menu(database, "MENU");
  trade.Open();
  menu.Open();
  menu.Edit();
  trade.Edit();
  trade.Set("DETAILS", "typed");
  if (GetParam() != Disk::Local) LoseServer();
  WaitForServer();
  trade.Post();
  EXPECT_EQ(Rows(database, "TRADE"), "R0=0typed, R1=1as it was, R2=2as it was");
  // The view of MENU isn't used again after the loss, so its lock has to come back while the other
  // one is saved. Locks belong to open files, so a second SharedFile sees that of this process,
  // too.
  EXPECT_TRUE(SharedFile(folder.filePath("MENU.DBF"), 0).HolderOf(1)) << "others could edit what is being edited here";
}

TEST_P(OnAnyDisk, ARowThatAColleagueChangedWhileTheServerWasAwayIsNotWrittenOver) {
  if (GetParam() == Disk::Local) return;
  Run([&] { CreateThreeTables(); });
  Workstation other([&] {
    Await("away");
    Execute(*Open(), "UPDATE TRADE SET AMOUNT = 300 WHERE REF_NO = 'R0'");
  });
  const auto database = Open();
  View trade(database, "TRADE");
  trade.Open();
  trade.Edit();
  trade.Set("AMOUNT", 777);
  LoseServer();
  // The lock on the row went with the server, which is why the other one can now save 300.
  Say("away");
  EXPECT_EQ(other.Wait(), 0);
  EXPECT_THROW(trade.Post(), RowReplaced);
  EXPECT_EQ(trade.Number("AMOUNT"), 300) << "what is on file is shown";
  EXPECT_EQ(Rows(database, "TRADE"), "R0=300as it was, R1=1as it was, R2=2as it was");
}

TEST_P(OnAnyDisk, OnlyWhatAnotherChangedIsReadAgain) {
  Run([&] { CreateThreeTables(); });
  Workstation other([&] {
    Await("open");
    Execute(*Open(), "UPDATE TRADE SET REF_NO = 'MOVED' WHERE REF_NO = 'R0'");
    Execute(*Open(), "DELETE FROM TRADE WHERE REF_NO = 'R1'");
    Open()->Append("TRADE", {"MOVED", 7});
  });
  const auto database = Open();
  const auto moved = [&] { return SelectValue(*database, "SELECT COUNT(*) FROM TRADE WHERE REF_NO = 'MOVED'"); };
  EXPECT_EQ(moved(), 0);
  EXPECT_EQ(Rows(database, "TRADE"), kAsItWas);

  // A record is changed behind everybody's back: only who reads the whole table again can see it.
  QFile file(folder.filePath("TRADE.DBF"));
  // Unbuffered, so the byte is on file before the times are put back. A later flush would give it
  // a new time.
  ASSERT_TRUE(file.open(QIODevice::ReadWrite | QIODevice::Unbuffered));
  const qint64 place = file.readAll().indexOf("R2");
  struct stat before;
  fstat(file.handle(), &before);
  ASSERT_TRUE(file.seek(place) && file.write("X") == 1);
  const timespec times[] = {before.st_atim, before.st_mtim};
  futimens(file.handle(), times);

  Say("open");
  EXPECT_EQ(other.Wait(), 0);
  WaitForServer();
  EXPECT_EQ(moved(), 2);
  // Still R2 and not X2: the row that was changed unseen has not been read again, while the
  // other's three changes are there.
  EXPECT_EQ(Rows(database, "TRADE"), "MOVED=0as it was, R2=2as it was, MOVED=7");
  // What a program of another maker saves shows in the file's time.
  file.setFileTime(QDateTime::currentDateTime().addSecs(5), QFile::FileModificationTime);
  WaitForServer();
  EXPECT_EQ(Rows(database, "TRADE"), "MOVED=0as it was, X2=2as it was, MOVED=7");
}

TEST_F(SeveralProcesses, ADamagedTableBesideAnUnfinishedChangeHoldsNobodyUp) {
  // No table's first byte, and a count of rows that would fill the disk.
  for (const auto& [place, damage] : {std::pair(0, "PK"), {4, "\xFF\xFF\xFF\x7F"}}) {
    for (const QString& name : QDir(folder.path()).entryList(QDir::Files)) QFile::remove(folder.filePath(name));
    Run([&] { CreateThreeTables(); });
    Workstation([&] {
      Open()->Together([&] {
        ChangeThreeTables(Open());
        raise(SIGKILL);
      });
    }).Wait();
    QFile file(folder.filePath("ACCINFO.DBF"));
    // In a dBase header the count of rows stands at byte 4, lowest byte first: here 2,147,483,647.
    // At 29 bytes a row that would be some 62 GB.
    ASSERT_TRUE(file.open(QIODevice::ReadWrite | QIODevice::Unbuffered) && file.seek(place) && file.write(damage) > 0);
    const qint64 size = file.size();
    Run([&] {
      EXPECT_EQ(Rows(Open(), "MENU"), kAsItWas);
      Open()->Append("MENU", {"NEW", 1});
    });
    // Undoing must not stretch the damaged table to the size its header claims.
    EXPECT_EQ(file.size(), size);
  }
}

TEST_F(SeveralProcesses, ASaveWaitsForALongChangeOrIsGivenUpEvenWhenTheJournalWasDeleted) {
  Run([&] { CreateThreeTables(); });
  Workstation other([&] {
    qputenv("USER", "mary");
    Await("deleted");
    Open()->Together([&] {
      Say("changing");
      Await("waiting");
    });
  });
  const auto database = Open();
  // On Linux a deleted file lives on for whoever has it open, and a lock in it wouldn't meet one
  // in a new file of that name. The save below has to notice the other's change even so.
  ASSERT_TRUE(QFile::remove(folder.filePath("tables.journal")));
  Say("deleted");
  Await("changing");

  const auto forget = qScopeGuard([] { Database::SetWaiter({}); });
  Database::SetWaiter(WaitVisibly);
  const auto whileWaiting = [](const std::function<void(QProgressDialog&)>& step) {
    // Set up before the save, which doesn't return while it waits; the step runs once the waiting
    // window handles events. It is copied, as whileWaiting is over by then.
    QTimer::singleShot(0, [step] { step(*qobject_cast<QProgressDialog*>(QApplication::activeModalWidget())); });
  };
  whileWaiting([](QProgressDialog& window) {
    EXPECT_TRUE(window.labelText().startsWith("The tables are being changed by mary"));
    window.findChild<QPushButton*>()->click();
  });
  EXPECT_THROW(database->Append("MENU", {"GIVEN UP", 1}), std::runtime_error);
  whileWaiting([&](QProgressDialog&) { Say("waiting"); });
  database->Append("MENU", {"WAITED", 1});
  EXPECT_EQ(Rows(database, "MENU"), QString(kAsItWas) + ", WAITED=1");
  EXPECT_EQ(other.Wait(), 0);
}

TEST_F(SeveralProcesses, MemosAreStillTakenWhenGivingTheirSpaceBackWasBrokenOff) {
  const QString path = folder.filePath("NOTES.DBT");
  MemoFile::Create(path);
  MemoFile(path, 0, {}).Append(QString(1'000'000, 'x'));
  const int end = Workstation([&] {
                    const rlimit none{0, 0};  // the first write kills, while a file can still be shortened
                    for (const auto what : {RLIMIT_CORE, RLIMIT_FSIZE}) setrlimit(what, &none);
                    signal(SIGXFSZ, SIG_DFL);
                    MemoFile(path, 0, {}).EndAt(1);
                  }).Wait();
  // Makes sure that it broke off in a write and didn't finish.
  ASSERT_EQ(end, SIGXFSZ);
  MemoFile memos(path, 0, {});
  EXPECT_EQ(memos.Read(memos.Append("next")), "next");
}

static QString ErrorOfSaving(const QString& path, int size) {
  try {
    SaveFile(path, QByteArray(size, 'n'));
    return {};
  } catch (const std::runtime_error& error) {
    return error.what();
  }
}

TEST_P(OnAnyDisk, AFullDiskLeavesASmallFileAsItWas) {
  const QString path = folder.filePath("PT.INI");
  SaveFile(path, "old");
  Run([&] {
    signal(SIGXFSZ, SIG_IGN);
    const auto database = Open();
    const rlimit full{100, RLIM_INFINITY};
    ASSERT_EQ(setrlimit(RLIMIT_FSIZE, &full), 0);
    // The smaller one fails only when the buffer is emptied, which must be reported just the same.
    for (const int size : {200, 200'000}) {  // within the file's buffer, and past it
      EXPECT_EQ(ErrorOfSaving(path, size), path + " could not be saved: " + strerror(EFBIG) + '.');
    }
    // Three columns need a header of 32 + 3 * 32 + 1 = 129 bytes, so not even an empty table fits
    // into 100.
    EXPECT_THROW(database->Create("WIDE", {{"A", 'D'}, {"B", 'D'}, {"C", 'D'}}), std::runtime_error);
  });
  EXPECT_EQ(QFileInfo(path).size(), 3);
  EXPECT_FALSE(QFile::exists(folder.filePath("WIDE.DBF")));
}

TEST_P(OnAnyDisk, AFileIsSavedAndSavedAgainUnderTheLongestName) {
  // 126 letters of two bytes in UTF-8 and three of one. Linux file systems commonly allow no more,
  // so an ending like .saving can't be added to the name.
  const QString name = QString(126, u'á') + u"doc"_s;  // 255 bytes
  for (const char* bytes : {"first", "second"}) {
    SaveFile(folder.filePath(name), bytes);
    EXPECT_EQ(BytesOfFile(folder.filePath(name)), bytes);
  }
  EXPECT_EQ(QDir(folder.path()).entryList(QDir::Files | QDir::Hidden), QStringList(name));
}

TEST_P(OnAnyDisk, ADiskThatFillsUpWhileSettingsAreWrittenOverLeavesThemAsTheyWere) {
  const QString path = folder.filePath("PT.INI");
  const QByteArray before = "[A]\r\nShort=x\r\nLast=y\r\n";
  SaveFile(path, before);
  Run([&] {
    // The first write leaves half of its bytes and fails, while later ones work, so what was
    // written over can be put back.
    mishap = {0, [] {
                errno = ENOSPC;
                return false;
              }};
    EXPECT_FALSE(IniFile(path).Write("A", "Short", QString(3'000, 'x')));
  });
  EXPECT_EQ(BytesOfFile(path), before);
  EXPECT_EQ(QDir(folder.path()).entryList({"PT.INI*"}), QStringList("PT.INI"));
}

TEST_F(SeveralProcesses, ASettingWaitsForAProgramThatWasStartedBeforeAnUpdate) {
  const QString path = folder.filePath("PT.INI");
  SaveFile(path, "");
  Workstation other([&] {
    SharedFile file(path, 0);
    ASSERT_TRUE(file.Lock(0, SharedFile::Kind::Exclusive));
    Say("locked");
    usleep(200'000);
    SaveFile(path, "[A]\r\nTheirs=1\r\n");
  });
  Await("locked");
  // Has to wait for the lock and read the file after it: written from what was there before,
  // Theirs would be lost.
  EXPECT_TRUE(IniFile(path).Write("A", "Ours", "2"));
  EXPECT_EQ(other.Wait(), 0);
  EXPECT_EQ(IniFile(path).Keys("A"), QStringList({"Theirs", "Ours"}));
}

TEST_F(SeveralProcesses, ASettingIsReadWhileTheProgramThatSavesItHangs) {
  const QString path = folder.filePath("PT.INI");
  SaveFile(path, "[A]\r\nLong=" + QByteArray(3'000, 'x') + "\r\nLast=y\r\n");
  Workstation other([&] {
    mishap = {0, [&] {
                Say("hangs");
                pause();
                return false;
              }};
    IniFile(path).Write("A", "Long", "short");
  });
  Await("hangs");
  QElapsedTimer waited;
  waited.start();
  // The two values joined: short and y. The new value counts although the write that was stopped
  // stands half done.
  EXPECT_EQ(IniFile(path).Read("A", "Long") + IniFile(path).Read("A", "Last"), "shorty");
  EXPECT_LT(waited.elapsed(), 8'000);
  other.Kill();
}

TEST_F(SeveralProcesses, WhatAKilledProgramLeftLongAgoReplacesNothingThatWasSavedSince) {
  const auto leave = [&](const QString& path, const QByteArray& bytes) {
    SaveFile(path + ".saving", bytes);
    QFile left(path + ".saving");
    ASSERT_TRUE(left.open(QFile::ReadWrite));
    left.setFileTime(QDateTime::currentDateTime().addDays(-1), QFile::FileModificationTime);
  };
  const QString settings = folder.filePath("PT.INI"), table = folder.filePath("TRADE.DBF");
  Run([&] {
    CreateThreeTables();
    const QByteArray before = BytesOfFile(table);
    Execute(*Open(), "DELETE FROM TRADE WHERE REF_NO = 'R0'");
    // Still has R0, which was deleted since; taking it for the table would bring the row back.
    leave(table, before);
  });
  SaveFile(settings, "[A]\r\nPassword=new\r\n");
  leave(settings, "[A]\r\nPassword=old\r\n");
  EXPECT_EQ(IniFile(settings).Read("A", "Password"), "new");
  EXPECT_EQ(Rows(Open(), "TRADE"), "R1=1as it was, R2=2as it was");
  EXPECT_EQ(QDir(folder.path()).entryList({"*.saving"}), QStringList());
}

TEST_P(OnAnyDisk, ASettingIsWholeAtWhicheverWriteItsProgramIsKilled) {
  const QString path = folder.filePath("PT.INI"), longText(3'000, 'x');
  IniFile(path).Write("A", "Long", longText);
  IniFile(path).Write("A", "Last", "y");
  int end = SIGKILL;
  for (int writes = 0; end == SIGKILL; ++writes) {
    end = Workstation([&] {
            mishap = {writes, [] {
                        BeKilled();
                        return false;
                      }};
            // Short and long take turns, so Last moves back and forth in the file and would be
            // damaged by a mixture of both.
            EXPECT_TRUE(IniFile(path).Write("A", "Long", writes % 2 ? longText : u"short"_s));
          }).Wait();
    // As one leaves that is killed a moment earlier.
    EXPECT_TRUE(QFile(path + ".saving.new").open(QFile::WriteOnly));
    const QString found = IniFile(path).Read("A", "Long");
    EXPECT_TRUE(found == "short" || found == longText) << found.size() << " after " << writes;
    EXPECT_EQ(IniFile(path).Read("A", "Last"), "y");
    EXPECT_EQ(QDir(folder.path()).entryList({"PT.INI*"}), QStringList("PT.INI")) << "others could read passwords there";
  }
  EXPECT_EQ(end, 0);
}

TEST_F(SeveralProcesses, SettingsAreWholeWhicheverFlushAMemoryStickIsPulledBefore) {
  const QString path = folder.filePath("PT.INI");
  // From 1 letter to 20, to 3000 and back to 10, so the file both grows and shrinks.
  const QList<qsizetype> sizes{20, 3'000, 10};
  int end = SIGKILL;
  for (int flush = 0; end == SIGKILL; ++flush) {
    SaveFile(path, "[A]\r\nLong=x\r\nLast=y\r\n");
    end = Workstation([&] {
            LieOnStick(folder.path());
            cutFlush = flush;
            for (const auto size : sizes) IniFile(path).Write("A", "Long", QString(size, 'x'));
            // Round 0 cuts no flush but the power after the last save, and then that save must be
            // on the stick: what Write has finished may not wait in memory.
            if (flush == 0) CutPower();  // once all was saved
          }).Wait();
    const auto found = IniFile(path).Read("A", "Long").size();
    // In the other rounds the text is the one letter from before or one of the three saved, whole
    // in either case.
    EXPECT_TRUE(flush == 0 ? found == 10 : found == 1 || sizes.contains(found)) << found << " before " << flush;
    EXPECT_EQ(IniFile(path).Read("A", "Last"), "y") << flush;
    EXPECT_EQ(QDir(folder.path()).entryList({"PT.INI*"}), QStringList("PT.INI"));
  }
  EXPECT_EQ(end, 0);
}
