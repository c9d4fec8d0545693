/*
 * Turns filter texts into functions and tries each on two rows, one with every column set and one
 * with none, so that each rule is also seen on empty values. A second test feeds in texts that
 * can't be understood and looks for the text itself in the error. Rows and filters are built on
 * the same column list.
 */
#include "platform/tables/filter.h"

#include <gtest/gtest.h>

namespace {
const auto kColumns = std::make_shared<const Columns>(std::vector<Column>{{"TYPE", 'C', 20},
                                                                          {"SELF", 'C', 8},
                                                                          {"SHARE", 'C', 3},
                                                                          {"ITAX", 'N', 12, 2},
                                                                          {"START", 'D', 8},
                                                                          {"PRSA", 'L', 1},
                                                                          {"NOTE", 'M', 10}});

Row MakeRow(std::initializer_list<std::pair<const char*, Value>> values) {
  Row row(kColumns);
  for (const auto& [column, value] : values) row.Set(column, value);
  return row;
}
}  // namespace

TEST(Filter, PassesTheRowsItSays) {
  const Row filled = MakeRow({{"TYPE", "Farmer's Land"},
                              {"SELF", "Self"},
                              {"SHARE", "100"},
                              {"ITAX", 12.5},
                              {"START", QDate(2004, 1, 31)},
                              {"PRSA", true},
                              {"NOTE", "abc"}});
  const Row empty = MakeRow({});
  // An empty number compares as 0 and an empty flag as False, so the empty row passes ITAX<=12.50
  // and Prsa = False. Spaces at the end of a text don't count, but letter case does. 'and' binds
  // before 'or': without brackets the filled row passes by SELF = 'Self' alone, while brackets
  // around the 'or' stop it, as its ITAX is 12.5.
  const struct {
    const char* filter;
    bool passesFilled;
    bool passesEmpty;
  } cases[] = {
      {"", true, true},
      {"  ", true, true},
      {"type = 'Farmer''s Land  '", true, false},
      {"TYPE = 'farmer''s land'", false, false},
      {"TYPE <> 'I'", true, true},
      {"TYPE = ''", false, true},
      {"SELF >= 'Self' and SELF < 'Selg'", true, false},
      {"SHARE > 15", true, false},  // as numbers: '100' would lie before '15'
      {"SHARE = 0", false, true},
      {"NOTE <> 5", false, true},  // "abc" is no number, so it fails
      {"ITAX = 0", false, true},
      {"ITAX>-.5 AND ITAX<=12.50", true, true},
      {"ITAX = '12.5'", true, false},
      {"ITAX = ''", false, true},
      {"PRSA<>TRUE", false, true},
      {"Prsa = False", false, true},
      {"PRSA = 'True'", true, false},
      {"PRSA = 1", true, false},
      {"START > '31/12/2003'", true, false},
      {"START <= '31/1/04'", true, true},
      {"START = ''", false, true},
      {"not PRSA = TRUE and ITAX = 0", false, true},
      {"not (PRSA = TRUE and ITAX = 0)", true, true},
      {"SELF = 'Self' or SELF = 'Joint' and ITAX = 0", true, false},
      {"(SELF='Self'or SELF='Joint')and(ITAX=0)", false, false},
      {"NOT NOT (ITAX = 0)", false, true},
  };
  for (const auto& [filter, passesFilled, passesEmpty] : cases) {
    SCOPED_TRACE(filter);
    const auto passes = MakeFilter(filter, kColumns);
    EXPECT_EQ(passes(filled), passesFilled);
    EXPECT_EQ(passes(empty), passesEmpty);
  }
}

TEST(Filter, RefusesFaultyTexts) {
  // Each is refused while the filter is made, before any row is seen, and the message must quote
  // the whole filter.
  for (const QString filter :
       {"INCOME = 0", "ITAX", "ITAX =", "ITAX = 0 and", "(ITAX = 0", "ITAX = 0)", "ITAX = many", "ITAX = 'many'",
        "START > '31/31/2003'", "TYPE = 'Land", "ITAX = 0 PRSA = TRUE", "ITAX ! 0"}) {
    try {
      MakeFilter(filter, kColumns);
      ADD_FAILURE() << filter.toStdString() << " was taken";
    } catch (const std::runtime_error& error) {
      EXPECT_TRUE(QString(error.what()).contains(filter)) << error.what();
    }
  }
}
