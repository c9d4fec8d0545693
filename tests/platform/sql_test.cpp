/*
 * Runs SQL text against tables in a temporary folder and compares the answers with rows appended
 * beforehand. Select gives rows to walk through, SelectValue a single value and Execute the number
 * of rows changed, with the ? marks filled from a list in order. The expected numbers follow from
 * the rows that the constructor appends, so a change there moves results in several tests.
 */
#include "platform/tables/sql.h"

#include <gtest/gtest.h>

#include "platform/tables/database.h"

namespace {
/// Two clients with their rows of some years.
class Sql : public testing::Test {
 protected:
  Sql() {
    database_->Create("GENINFO", {{"REF_NO", 'C', 8}, {"SURNAME", 'C', 20}});
    database_->Create("P_UNTAX", {{"REF_NO", 'C', 8},
                                  {"YEAR", 'C', 5},
                                  {"EU_IRL", 'C', 1},
                                  {"INCOME", 'N', 8, 2},
                                  {"START", 'D', 8},
                                  {"JOINT", 'L', 1},
                                  {"NOTE", 'M', 10},
                                  {"DESC", 'C', 10}});
    database_->Append("GENINFO", Row{{"REF_NO", "M1"}, {"SURNAME", "Murphy"}});
    database_->Append("GENINFO", Row{{"REF_NO", "O2"}, {"SURNAME", "Ó Briain"}});
    database_->Append("P_UNTAX", Row{{"REF_NO", "M1"}, {"YEAR", "2003"}, {"INCOME", 100.25}});
    database_->Append("P_UNTAX", Row{{"REF_NO", "M1"},
                                     {"YEAR", "2004"},
                                     {"EU_IRL", "E"},
                                     {"INCOME", 0},
                                     {"JOINT", false},
                                     {"START", QDate(2004, 4, 5)},
                                     {"NOTE", "Bank of Ireland, Cork"},
                                     {"DESC", "Deposit"}});
    database_->Append("P_UNTAX",
                      Row{{"REF_NO", "M1"}, {"YEAR", "2004"}, {"START", QDate(2004, 12, 31)}, {"JOINT", true}});
    database_->Append("P_UNTAX", Row{{"REF_NO", "O2"}, {"YEAR", "2004"}, {"INCOME", 40}});
  }

  // Declared before database_, which takes its path, and so destroyed after it.
  QTemporaryDir folder_;
  std::shared_ptr<Database> database_ = Database::At(folder_.path());
};
}  // namespace

TEST_F(Sql, AnswersQuestions) {
  // Worked from the four rows: EU_IRL is 'E' in row 2 alone, which leaves 3; INCOME is 0 in row 2
  // and empty in row 3, which makes 2. START > 5 April 2004 finds row 3, because an empty date is
  // not later. An answer of {} stands for no row found.
  const struct {
    const char* sql;
    std::vector<Value> values;
    Value answer;
  } cases[] = {
      {"SELECT SURNAME FROM geninfo WHERE REF_NO = ?", {"O2"}, "Ó Briain"},
      {"SELECT SURNAME FROM GENINFO WHERE REF_NO = ?", {"XX"}, {}},
      // Empty values are '', 0 and false.
      {"SELECT COUNT(*) FROM P_UNTAX WHERE EU_IRL <> 'E'", {}, 3},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE EU_IRL = ?", {Value()}, 3},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE JOINT <> TRUE", {}, 3},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE INCOME = 0", {}, 2},
      {"SELECT SUM(INCOME) FROM P_UNTAX", {}, 140.25},
      {"SELECT -INCOME FROM P_UNTAX WHERE EU_IRL = 'E'", {}, 0},
      {"SELECT MAX(START) FROM P_UNTAX", {}, QDate(2004, 12, 31)},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE START > ?", {QDate(2004, 4, 5)}, 1},
      // The index finds exactly what a search would.
      {"SELECT COUNT(*) FROM P_UNTAX WHERE REF_NO = ? AND \"YEAR\" = ?", {"M1", 2004}, 2},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE \"YEAR\" = '2004' AND REF_NO = 'M1'", {}, 2},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE REF_NO = ?", {"M1"}, 3},
      {"SELECT COUNT(*) FROM P_UNTAX WHERE REF_NO = ? AND YEAR = ?", {"M1", "2004/5"}, 0},  // longer than the column
      {"SELECT COUNT(*) FROM P_UNTAX WHERE REF_NO = ?", {"m1"}, 0},
      {"SELECT SUM(P.INCOME) FROM P_UNTAX P, GENINFO G WHERE P.REF_NO = G.REF_NO AND G.SURNAME = 'Murphy'", {}, 100.25},
      {"SELECT \"DESC\" FROM P_UNTAX WHERE ROWID = 2", {}, "Deposit"},
  };
  for (const auto& [sql, values, answer] : cases) {
    EXPECT_EQ(SelectValue(*database_, sql, values), answer)
        << sql << ": " << SelectValue(*database_, sql, values).Text().toStdString();
  }
}

TEST_F(Sql, GivesRowsAsTheyStandInTheTable) {
  // An empty START sorts first, so the rows come as 1, 2 and 3 of the table.
  const auto rows = Select(*database_, "SELECT * FROM P_UNTAX WHERE REF_NO = ? ORDER BY START, INCOME", {"M1"});
  ASSERT_EQ(rows->RowCount(), 3);
  EXPECT_TRUE(rows->IsEmpty("START"));
  EXPECT_TRUE(rows->IsEmpty("JOINT"));
  EXPECT_EQ(rows->Get("INCOME"), Value(100.25));
  rows->Next();
  EXPECT_EQ(rows->Get("START"), Value(QDate(2004, 4, 5)));
  EXPECT_EQ(rows->Get("JOINT"), Value(false));
  EXPECT_EQ(rows->Get("INCOME"), Value(0));
  EXPECT_EQ(rows->Get("NOTE"), Value("Bank of Ireland, Cork"));
  rows->Next();
  EXPECT_EQ(rows->Get("JOINT"), Value(true));
  EXPECT_TRUE(rows->IsEmpty("INCOME"));
  // Row 1 passes the first condition but has no START, row 2 has the 'E', so row 3 remains.
  rows->SetFilter("EU_IRL <> 'E' AND START >= '01/01/2004'");
  rows->SetFiltered(true);
  EXPECT_EQ(rows->RowCount(), 1);
}

TEST_F(Sql, ChangesRows) {
  EXPECT_EQ(
      Execute(*database_, "UPDATE P_UNTAX SET INCOME = INCOME + ?, \"DESC\" = REF_NO WHERE \"YEAR\" = ?", {5, "2004"}),
      3);
  // Row 3 had no INCOME; empty counts as 0 in the addition, so it becomes 5. Columns that the
  // UPDATE does not name stay as they were, filled or empty.
  const auto changed = Select(*database_, "SELECT * FROM P_UNTAX WHERE ROWID = 3");
  EXPECT_EQ(changed->Get("INCOME"), Value(5));
  EXPECT_EQ(changed->Text("DESC"), "M1");
  EXPECT_EQ(changed->Get("JOINT"), Value(true));
  EXPECT_TRUE(changed->IsEmpty("EU_IRL"));

  EXPECT_EQ(Execute(*database_, "INSERT INTO P_UNTAX (REF_NO, START, JOINT) VALUES (?, ?, ?)",
                    {"N3", QDate(2005, 1, 1), true}),
            1);
  // Reads and writes the same table. The result must be 1: the row being added must not turn up in
  // the SELECT that feeds it.
  EXPECT_EQ(Execute(*database_, "INSERT INTO P_UNTAX SELECT * FROM P_UNTAX WHERE REF_NO = 'N3'"), 1);
  const auto added = Select(*database_, "SELECT * FROM P_UNTAX WHERE REF_NO = 'N3'");
  ASSERT_EQ(added->RowCount(), 2);
  added->Last();
  EXPECT_EQ(added->Get("START"), Value(QDate(2005, 1, 1)));
  EXPECT_TRUE(added->IsEmpty("INCOME"));

  // Of the six rows now there, three are M1's; the one of O2 and the two of N3 stay.
  EXPECT_EQ(Execute(*database_, "DELETE FROM P_UNTAX WHERE REF_NO = ?", {"M1"}), 3);
  EXPECT_EQ(SelectValue(*database_, "SELECT COUNT(*) FROM P_UNTAX"), Value(3));
}

TEST_F(Sql, ChangesAllRowsOrNone) {
  // 99900.25 fits the column, 9990025 does not.
  EXPECT_ANY_THROW(Execute(*database_, "UPDATE P_UNTAX SET INCOME = 100.25 * ? / (100.25 - INCOME + 1)", {1e9}));
  // 100.25 + 0 + 40, as appended. A row left changed by the failed UPDATE would show in this sum.
  EXPECT_EQ(SelectValue(*database_, "SELECT SUM(INCOME) FROM P_UNTAX"), Value(140.25));
}

TEST_F(Sql, SaysWhatIsWrong) {
  // The message has to contain the word beside its statement. "M1" in double quotes is the name of
  // a column, not a text, and two statements in one call are refused.
  for (const auto& [sql, message] : {std::pair{"SELECT * FROM NOWHERE", "NOWHERE"},
                                     {"SELECT INCOM FROM P_UNTAX", "INCOM"},
                                     {"SELECT * FROM P_UNTAX WHERE REF_NO = \"M1\"", "M1"},
                                     {"SELECT ?", "values"},
                                     {"DELETE FROM P_UNTAX; DELETE FROM GENINFO", "statement"}}) {
    try {
      Execute(*database_, sql);
      ADD_FAILURE() << sql;
    } catch (const std::runtime_error& error) {
      EXPECT_TRUE(QString(error.what()).contains(message)) << error.what();
    }
  }
}

TEST_F(Sql, KnowsTablesAsTheyAreNow) {
  // Asked once before the change, so that columns remembered from here would be noticed further
  // down.
  EXPECT_EQ(SelectValue(*database_, "SELECT COUNT(*) FROM GENINFO"), Value(2));
  database_->Restructure("GENINFO", {{"REF_NO", 'C', 8}, {"TAXNO", 'C', 10}, {"SURNAME", 'C', 20}});
  // Without a list of columns the values go by position, so this fits only the new layout with
  // TAXNO in the middle.
  Execute(*database_, "INSERT INTO GENINFO VALUES ('N3', '1234567T', 'Nolan')");
  EXPECT_EQ(SelectValue(*database_, "SELECT TAXNO FROM GENINFO WHERE SURNAME = 'Nolan'"), Value("1234567T"));
  database_->Drop("GENINFO");
  EXPECT_ANY_THROW(Select(*database_, "SELECT * FROM GENINFO"));
  // The name of the dropped table inside a literal is plain text and must not be looked up as a
  // table.
  EXPECT_EQ(SelectValue(*database_, "SELECT 'GENINFO'"), Value("GENINFO"));
}
