#include "platform/tables/view.h"

#include <gtest/gtest.h>

#include "platform/tables/database.h"

namespace {
struct ViewTest : testing::Test {
  QTemporaryDir folder;
  std::shared_ptr<Database> database = Database::At(folder.path());

  ViewTest() {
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
    for (rows.First(); !rows.Eof(); rows.Next()) names << rows.Text("lend_nam");
    return names.join(", ");
  }
};
}  // namespace

TEST_F(ViewTest, GivesTheRowsOfAnOrderARestrictionAndAFilter) {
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
  EXPECT_EQ(view.RowCount(), 2);
  view.SetFiltered(true);
  EXPECT_EQ(Names(view), "Bond");
}

TEST_F(ViewTest, ChangesRows) {
  View view(database, "P_UNTAX");
  view.Open();
  view.Restrict({{"REF_NO", "C3"}});
  EXPECT_FALSE(view.HasRows());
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
