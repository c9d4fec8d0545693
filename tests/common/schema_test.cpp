/*
 * Checks the list of tables, their columns and their index tags, and that names are found in small
 * letters as well as capitals.
 */
#include "common/schema.h"

#include <gtest/gtest.h>

TEST(Schema, ListsTheColumnsOfEveryTable) {
  EXPECT_EQ(Schema::Tables().size(), 147);
  const ColumnList columns = Schema::ColumnsOf("p_salpen");
  EXPECT_EQ((*columns)[columns->At("CATEG")].width, 40);
  EXPECT_EQ((*columns)[columns->At("DATE_S")].width, 8);
  EXPECT_TRUE(Schema::RowOf("TRADE").IsEmpty("COMP_NAM"));
  // An unknown table throws, whereas an unknown tag, below, just gives no result.
  EXPECT_THROW(Schema::ColumnsOf("P_SALPENS"), std::runtime_error);
}

TEST(Schema, KnowsIndexTags) {
  struct {
    // The year code changes its form with 2001: YEAR00 gives 00/01, but YEAR01 gives 2001. Tags
    // without a year have an empty code.
    const char *table, *tag;
    QStringList columns;
    const char* yearCode;
  } const cases[] = {
      {"p_salpen", "year98", {"REF_NO"}, "98/99"},    {"P_SALPEN", "YEAR99", {"REF_NO"}, "99/00"},
      {"P_SALPEN", "YEAR00", {"REF_NO"}, "00/01"},    {"P_SALPEN", "YEAR01", {"REF_NO"}, "2001"},
      {"PRSI_PAR", "YEAR04", {"PRSI_CLASS"}, "2004"}, {"P_GB_NI", "CO_STOCK04", {"CO_STOCK"}, "2004"},
      {"MENU", "REFBYYEAR", {"REF_NO", "YEAR"}, ""},  {"BTYPE", "UPNAME", {"UPPER(NAME)"}, ""},
  };
  for (const auto& one : cases) {
    const auto tag = Schema::TagOf(one.table, one.tag);
    // The test must stop here without a tag, as the next lines read its members.
    ASSERT_TRUE(tag) << one.table << " " << one.tag;
    EXPECT_EQ(tag->columns, one.columns) << one.tag;
    EXPECT_EQ(tag->yearCode, one.yearCode) << one.tag;
  }
  // YEARnn is only the pattern for the tags of the years, not a tag itself.
  for (const char* none : {"", "5", "NAME", "YEAR", "YEARnn"}) EXPECT_FALSE(Schema::TagOf("P_SALPEN", none)) << none;
}
