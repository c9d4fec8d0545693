/*
 * Exercises a view, which is a cursor over one table whose rows are narrowed and sorted by an
 * index, a restriction, a filter or a master view. Each test starts from the same four rows in a
 * temporary folder, moves or edits through the view, then checks the current row, the count or the
 * sequence of names. Edits follow the order Edit or Insert, Set, Post, and moving away in between
 * saves what was set. The tag source and the read-only switch are static settings of Database, so
 * they reach beyond a single test.
 */
#include "platform/tables/view.h"

#include <gtest/gtest.h>

#include "platform/tables/database.h"
#include "tests/support/printing.h"

namespace {
struct ViewTest : testing::Test {
  // Has to stay above the database, which takes its path from here: members are built in this
  // order and destroyed in reverse, so the folder outlives the database object.
  QTemporaryDir folder;
  std::shared_ptr<Database> database = Database::At(folder.path());

  // The base class declares this pure virtual. Defining it lets a test create a ViewTest directly,
  // as the cursor cases do for a new set of rows.
  void TestBody() override {}
  ViewTest() {
    // YEAR04 sorts by REF_NO and holds only the 2004 rows, three of the four. UPNAME sorts by the
    // name in capitals, which puts "bank" between Aunt and Bond. Tags not listed here give no
    // index.
    Database::SetTagSource([](const QString&, const QString& tag) -> std::optional<IndexTag> {
      if (tag == "YEAR04") return IndexTag{tag, {"REF_NO"}, "2004"};
      if (tag == "INCOME") return IndexTag{tag, {"INCOME"}, ""};
      if (tag == "UPNAME") return IndexTag{tag, {"UPPER(LEND_NAM)"}, ""};
      return std::nullopt;
    });
    database->Create("P_UNTAX", {{"REF_NO", 'C', 8},
                                 {"YEAR", 'C', 5},
                                 {"LEND_NAM", 'C', 20},
                                 {"INCOME", 'N', 10, 2},
                                 {"SINCE", 'D'},
                                 {"JOINT", 'L'},
                                 {"NOTE", 'M'}});
    // Insertion order, income, name and reference number each put these rows in a different
    // sequence, so a test can tell which order is in use.
    Add("B2", "2004", "bank", 10);
    Add("A1", "2004", "Credit union", -5);
    Add("A1", "2003", "Aunt", 7);
    Add("A1", "2004", "Bond", 1200.5);
  }
  void Add(const char* refNo, const char* year, const char* name, double income) {
    database->Append("P_UNTAX", Row{{"REF_NO", refNo}, {"YEAR", year}, {"LEND_NAM", name}, {"INCOME", income}});
  }
  static QString Names(RowSet& rows) {
    QStringList names;
    // Moves the caller's own cursor and leaves it at the end.
    for (rows.First(); !rows.Eof(); rows.Next()) names << rows.Text("lend_nam");
    return names.join(", ");
  }
};
}  // namespace

TEST_F(ViewTest, GivesTheRowsOfAnOrderARestrictionAndAFilter) {
  // The table was created as P_UNTAX; letter case and the .dbf ending make no difference when it
  // is opened.
  View view(database, "p_untax.dbf");
  view.Open();
  EXPECT_EQ(Names(view), "bank, Credit union, Aunt, Bond");
  view.SetIndex("INCOME");
  EXPECT_EQ(Names(view), "Credit union, Aunt, bank, Bond");
  view.SetIndex("UPNAME");
  EXPECT_EQ(Names(view), "Aunt, bank, Bond, Credit union");
  view.SetIndex("YEAR04");
  EXPECT_EQ(Names(view), "Credit union, Bond, bank");
  view.Restrict({{"REF_NO", "A1"}});
  EXPECT_EQ(Names(view), "Credit union, Bond");
  view.SetFilter("INCOME > 0");
  // Setting a filter has no effect until it is switched on, so Credit union with -5 still counts
  // here.
  EXPECT_EQ(view.RowCount(), 2);
  view.SetFiltered(true);
  EXPECT_EQ(Names(view), "Bond");
}

TEST_F(ViewTest, KeepsItsCursorWhereCallersExpectIt) {
  // Eof comes with the last row, not behind it: after Last that row can still be read, and Prior
  // goes to the one before. A failed Locate or FindKey leaves the cursor in place, but a failed
  // FindNearest puts it at the end. Deleting moves to the next row, or to the previous one if the
  // last was deleted. A saved row that no longer passes the filter drops out: of three rows with
  // income above 0, two remain and Aunt is current.
  struct {
    const char* what;
    std::function<void(View&)> steps;
    const char* current;  // the row that is read, "|" behind it at the end
    int count;
  } const cases[] = {
      // clang-format off
      {"opened", [](View&) {}, "bank", 4},
      {"past the last row", [](View& v) { while (!v.Eof()) v.Next(); }, "Bond|", 4},
      {"last", [](View& v) { v.Last(); }, "Bond|", 4},
      {"back from the end", [](View& v) { v.Last(); v.Prior(); }, "Aunt", 4},
      {"before the first row", [](View& v) { v.Next(); v.Prior(); v.Prior(); }, "bank", 4},
      {"filter on", [](View& v) { v.Last(); v.SetFilter("YEAR='2004'"); v.SetFiltered(true); }, "bank", 3},
      {"filter off", [](View& v) { v.SetFilter("YEAR='2003'"); v.SetFiltered(true); v.SetFiltered(false); }, "bank", 4},
      {"nothing passes", [](View& v) { v.SetFilter("YEAR='1'"); v.SetFiltered(true); }, "|", 0},
      {"found", [](View& v) { v.Locate({{"REF_NO", "A1"}, {"YEAR", "2003"}}); }, "Aunt", 4},
      {"not found", [](View& v) { v.Next(); EXPECT_FALSE(v.Locate({{"REF_NO", "A"}})); }, "Credit union", 4},
      {"deleted", [](View& v) { v.Next(); v.Delete(); }, "Aunt", 3},
      {"last deleted", [](View& v) { v.Last(); v.Delete(); }, "Aunt", 3},
      {"all deleted", [](View& v) { while (v.HasRows()) v.Delete(); }, "|", 0},
      {"key", [](View& v) { v.SetIndex("YEAR04"); EXPECT_TRUE(v.FindKey({"A1"})); }, "Credit union", 3},
      {"no such key", [](View& v) { v.SetIndex("YEAR04"); EXPECT_FALSE(v.FindKey({"A"})); }, "bank", 3},
      {"nearest", [](View& v) { v.SetIndex("UPNAME"); EXPECT_TRUE(v.FindNearest({"bo"})); }, "Bond", 4},
      {"nearest to none", [](View& v) { v.SetIndex("UPNAME"); EXPECT_FALSE(v.FindNearest({"x"})); }, "Credit union|", 4},
      {"another order", [](View& v) { v.Next(); v.SetIndex("UPNAME"); }, "Credit union", 4},
      {"saved in another place", [](View& v) { v.SetIndex("UPNAME"); v.Edit(); v.Set("LEND_NAM", "Zoo"); v.Post(); }, "Zoo", 4},
      {"saved out of the filter", [](View& v) { v.SetFilter("INCOME > 0"); v.SetFiltered(true); v.Edit(); v.Set("INCOME", 0); v.Post(); }, "Aunt", 2},
      {"cancelled", [](View& v) { v.Next(); v.Edit(); v.Set("LEND_NAM", "Zoo"); v.Cancel(); }, "Credit union", 4},
      {"moved on while editing", [](View& v) { v.Edit(); v.Set("LEND_NAM", "Zoo"); v.Next(); v.Prior(); }, "Zoo", 4},
      {"inserted", [](View& v) { v.Insert(); v.Set("LEND_NAM", "New"); v.Post(); }, "New", 5},
      {"inserted without a value", [](View& v) { v.Next(); v.Insert(); v.First(); }, "bank", 4},
      {"returned to", [](View& v) { v.Next(); const int record = v.Record(); v.Last(); v.GoToRecord(record); }, "Credit union", 4},
      {"refreshed", [](View& v) { v.Next(); v.Refresh(); }, "Credit union", 4},
      {"closed", [](View& v) { v.Close(); }, "|", 0},
      // clang-format on
  };
  for (const auto& one : cases) {
    // Some steps delete or change rows, so each case needs its own folder and table.
    ViewTest fresh;
    View view(fresh.database, "P_UNTAX");
    view.Open();
    one.steps(view);
    const QString current = view.Text("LEND_NAM") + (view.Eof() ? "|" : "");
    EXPECT_EQ(current, one.current) << one.what;
    EXPECT_EQ(view.RowCount(), one.count) << one.what;
    // An unknown column throws even when the view is closed or has no rows, where a known one
    // reads as blank.
    EXPECT_ANY_THROW(view.Text("NO_SUCH")) << one.what;
  }
}

TEST_F(ViewTest, ChangesRows) {
  View view(database, "P_UNTAX");
  view.Open();
  view.Restrict({{"REF_NO", "C3"}});
  EXPECT_FALSE(view.HasRows());
  // With no row to edit, this starts a new one, and the restriction supplies its REF_NO, C3, which
  // the test never sets.
  view.Edit();
  view.Set("LEND_NAM", "Café €");
  view.Set("NOTE", "first\nsecond");
  view.Set("SINCE", "1/2/03");
  EXPECT_TRUE(view.Post());
  EXPECT_EQ(view.RowCount(), 1);
  EXPECT_EQ(view.Text("REF_NO"), "C3");
  EXPECT_EQ(view.Text("LEND_NAM"), "Café €");
  EXPECT_EQ(view.Text("NOTE"), "first\nsecond");
  EXPECT_EQ(view.Text("SINCE"), "01/02/2003");
  EXPECT_TRUE(view.IsEmpty("JOINT"));
  EXPECT_TRUE(view.IsEmpty("INCOME"));
  view.Delete();
  EXPECT_FALSE(view.HasRows());
}

TEST_F(ViewTest, FollowsItsMaster) {
  View clients(database, "P_UNTAX"), details(database, "P_UNTAX");
  clients.Open();
  details.SetIndex("YEAR04");
  details.SetMaster(&clients, {"REF_NO"});
  details.Open();
  EXPECT_EQ(Names(details), "bank");
  clients.Next();
  EXPECT_EQ(Names(details), "Credit union, Bond");
  // The new row takes REF_NO from the master's current row and YEAR from the index, giving A1 and
  // 2004. Without these it would not show among the rows it was entered in.
  details.Insert();
  details.Set("LEND_NAM", "New");
  clients.First();  // moving the master saves what is being entered
  EXPECT_EQ(Names(details), "bank");
  clients.Last();
  EXPECT_EQ(Names(details), "Credit union, Bond, New");
  details.Last();
  EXPECT_EQ(details.Text("REF_NO") + details.Text("YEAR"), "A12004");
  // A master without a current row leaves its details empty instead of showing them all.
  clients.SetFilter("YEAR = ''");
  clients.SetFiltered(true);
  EXPECT_FALSE(details.HasRows());
}

TEST_F(ViewTest, SavesOnlyTheColumnsThatWereSet) {
  View one(database, "P_UNTAX"), other(database, "P_UNTAX");
  QStringList steps;
  one.AfterEdit = [&] { steps << "edit"; };
  // Returning false refuses the save but keeps the row in editing, so INCOME can be set again
  // without another Edit.
  one.BeforePost = [&] { return steps << "post?", one.Integer("INCOME") > 0; };
  one.AfterPost = [&] { steps << "posted"; };
  QObject::connect(&one, &View::ColumnChanged, [&](const QString& column) { steps << column; });
  one.Open();
  other.Open();
  EXPECT_ANY_THROW(one.Set("INCOME", 1));
  one.Edit();
  other.Edit();
  one.Set("INCOME", 0);
  other.Set("LEND_NAM", "Renamed");
  // Both views are editing the same row. This save must survive the later one from the first view,
  // which therefore writes INCOME alone and not its older copy of the name.
  EXPECT_TRUE(other.Post());
  EXPECT_FALSE(one.Post());
  one.Set("INCOME", 33.333);
  EXPECT_EQ(one.Text("INCOME"), "33.33");
  EXPECT_TRUE(one.Post());
  EXPECT_EQ(one.Text("LEND_NAM") + one.Text("INCOME"), "Renamed33.33");
  EXPECT_EQ(steps.join(' '), "edit INCOME post? INCOME post? posted");
}

TEST_F(ViewTest, AReadOnlySessionChangesNothingButTheExceptions) {
  database->CopyTo("P_UNTAX", *database, true, "LOG");
  Database::SetReadOnly(true, {"LOG", "ACCESS"});
  // The switch outlives this test, so it is reset even when something below throws; otherwise
  // later tests would run read-only.
  const auto off = qScopeGuard([] { Database::SetReadOnly(false); });
  View view(database, "P_UNTAX"), log(database, "LOG");
  view.Open();
  log.Open();
  EXPECT_ANY_THROW(view.Edit());
  EXPECT_ANY_THROW(view.Insert());
  EXPECT_ANY_THROW(view.Delete());
  EXPECT_ANY_THROW(Add("A1", "2004", "Bond", 1));
  EXPECT_ANY_THROW(database->Empty("P_UNTAX"));
  EXPECT_EQ(view.RowCount(), 4);
  log.Delete();
  EXPECT_EQ(log.RowCount(), 3);
}
