/*
 * Checks how stored rows become records and how a session takes up a client, a year and a
 * business. Add writes the rows, the Load functions read them back, and a missing row must give an
 * empty record, with no values left from another client. The last test covers the codes of tax
 * years.
 */
#include "common/records.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "tests/support/client_fixture.h"

using RecordsTest = ClientFixture;

TEST_F(RecordsTest, HoldNothingOfAnotherClient) {
  // The values are of different kinds, so each way of reading a column into the record is used.
  Add("MAR_STAT", {{"STAT", "Married"},
                   {"CL_DOB", QDate(1960, 6, 15)},
                   {"S_INC", true},
                   {"UNREM_TOT", 12.5},
                   {"DEPPERSON", 2},
                   {"HCARE", 770},
                   {"ALLOW", "a long text"}});
  TMarStatRec record = LoadMarStatRec(TheClientYear());
  EXPECT_EQ(record.STAT, "Married");
  EXPECT_EQ(record.CL_DOB, QDate(1960, 6, 15));
  EXPECT_TRUE(record.S_INC);
  EXPECT_EQ(record.UNREM_TOT, 12.5);
  EXPECT_EQ(record.DEPPERSON, 2);
  EXPECT_EQ(record.ALLOW, "a long text");
  EXPECT_EQ(LoadMarStatRec({"NOBODY", taxYear, folder}), TMarStatRec());
  EXPECT_EQ(LoadRosDataRec(TheClientYear()), TROSDATA());

  const TMenuRec menu = LoadMenuRec(TheClientYear());
  // No MENU row was added here, yet the record has the reference and year, with noughts for the
  // rest.
  EXPECT_EQ(menu.REF_NO, refNo);
  EXPECT_EQ(menu.YEAR, taxYear);
  EXPECT_EQ(menu.UK_EXEM, 0);
}

TEST_F(RecordsTest, EveryClientGetsAStatusOnce) {
  // While the database is read-only the call must neither write nor throw. The setting is static,
  // so it has to be switched off again before the next steps write.
  Database::SetReadOnly(true);
  EnsureMarStatRow(TheClientYear());
  Database::SetReadOnly(false);
  EXPECT_TRUE(LoadMarStatRec(TheClientYear()).REF_NO.isEmpty());

  EnsureMarStatRow(TheClientYear());
  // The second call finds the row of the first and adds none.
  EnsureMarStatRow(TheClientYear());
  const OrvoQueryPtr rows = OpenWholeTable("MAR_STAT", folder);
  EXPECT_EQ(rows->RecordCount(), 1);
  EXPECT_EQ(rows->FieldByName("TYPE_ASS").Text(), "Single");
  EXPECT_EQ(rows->FieldByName("MAINT1").Text(), "N");
  EXPECT_FALSE(rows->FieldByName("BLIND").IsEmpty());
}

using SessionTest = SessionFixture;

TEST_F(SessionTest, TakesUpAClientYearAndBusiness) {
  Add("MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Single"}, {"CL_DOB", QDate(1960, 12, 31)}});
  Add("TRADE", {{"COMP_NAM", "Murphy Motors"}, {"COMP_REF", "B7"}, {"YEAR_END", QDate(2004, 4, 30)}});
  Select();
  EXPECT_EQ(session.CurrentYR1, 2004);
  EXPECT_EQ(session.TaxYearEndText, "31/12/2004");
  // The entries go up one year at a time, from 2003 at 5 to 2009 at 11.
  EXPECT_EQ(session.TaxYearTable[5].TAX_YEAR, "2003");
  EXPECT_EQ(session.TaxYearTable[11].TAX_YEAR, "2009");
  EXPECT_EQ(session.CurrentLiaPara.STAND_RATE, 0.2);
  // This comes from TYPE_ASS, not from STAT, which is Married.
  EXPECT_EQ(session.MaritalStatus, "Single");
  // The age is that on 31/12/2004, the client's 44th birthday. A day earlier it would be 43.
  EXPECT_EQ(session.ClientAge, 44);
  session.SelectBusiness("Murphy Motors");
  EXPECT_EQ(session.CurrentBusinessRef, "B7");
  EXPECT_EQ(session.BusinessYearEnd, QDate(2004, 4, 30));

  EXPECT_THROW(session.SelectClientYear("OTHER", ""), std::exception);
  // A selection that throws leaves the earlier client in place.
  EXPECT_EQ(session.CurrentRefNo, refNo);
}

TEST(TaxYears, CodesOfBothKinds) {
  EXPECT_EQ(GetYearIndexName("98/99"), "YEAR98");
  EXPECT_EQ(GetYearIndexName("2004"), "YEAR04");
  EXPECT_EQ(GetCalendarYearOfTaxYear("99/00"), 1999);
  // 00 belongs to 2000, while 99 above belongs to 1999.
  EXPECT_EQ(GetCalendarYearOfTaxYear("00/01"), 2000);
  EXPECT_EQ(GetCalendarYearOfTaxYear("2004"), 2004);
}
