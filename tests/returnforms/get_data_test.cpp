/*
 * Checks which queries opening a return leaves for the boxes to read, and the answers drawn from
 * them. Tests add rows or set menu flags in the fixture's parameters, then call OpenReturnData.
 * The open queries live outside the fixture, so its destructor closes them.
 */
#include "common/formats.h"
#include "returnforms/core/f11_calc.h"
#include "tests/support/client_fixture.h"

namespace {

struct ReturnDataTest : ClientFixture {
  TF11Param param;

  ReturnDataTest() {
    param.RefNo = refNo;
    param.TaxYear = taxYear;
    param.DataPath = folder;
  }
  ~ReturnDataTest() { CloseReturnData(); }
};

TEST_F(ReturnDataTest, OpensWhatTheMenuHas) {
  Add("GENINFO", {{"REF_NO", refNo}, {"TI_CODE", "CORK1"}});
  Add("TAXINSP", {{"TI_CODE", "DUBLIN"}, {"TI_NAME", "Dublin"}});
  Add("TAXINSP", {{"TI_CODE", "CORK1"}, {"TI_NAME", "Cork"}});
  Add("TRADE", {{"ACCID", 1}});
  OpenReturnData(param);
  // Found by TI_CODE, since Dublin's row was added first.
  EXPECT_EQ(TAXINSPQuery->FieldByName("TI_NAME").Text(), "Cork");
  for (const OrvoQueryPtr* query : {&PRACTICEQuery, &P_RESTQuery, &TAX1Query, &COMP_PARQuery, &CGT_SUMQuery}) {
    EXPECT_TRUE(*query);
  }
  // TRADE has a row, but without the CASE1_2 flag its query is not opened.
  EXPECT_FALSE(TRADEQuery);
  EXPECT_EQ(ReturnYearStart, QDate(2004, 1, 1));
  CloseReturnData();

  for (const int allowances : {1000, 700}) Add("C5CAPALL", {{"CAPALL", allowances}});
  param.MenuFlags.CASE1_2 = param.MenuFlags.CASE5 = 1;
  OpenReturnData(param);
  EXPECT_EQ(SumByOwner("CAPALL", C5CAPALLQuery, "BOTH"), 1000) << "the computation reads one row";
  EXPECT_EQ(TRADEQuery->RecordCount(), 1);
  EXPECT_TRUE(ACCINFOQuery);
  EXPECT_FALSE(RosOutputMode);
}

TEST_F(ReturnDataTest, ForgetsTheLastReturn) {
  param.MenuFlags.CASE1_2 = param.MenuFlags.EXEMPT = 2;
  OpenReturnData(param);
  EXPECT_TRUE(EXEMPTQuery && TRADEQuery);
  // Without closing: the next return must not find the last one's queries.
  param.MenuFlags.EXEMPT = 0;
  OpenReturnData(param);
  EXPECT_TRUE(TRADEQuery);
  EXPECT_FALSE(EXEMPTQuery);
}

TEST_F(ReturnDataTest, AnswersWhatBoxesShare) {
  param.MarStat.YEAR = "2005";
  param.MarStat.STAT = "Married";
  // The client turns 65 on the last day of 2005 and the spouse a day later, in 2006. BOTH needs
  // both of them.
  param.MarStat.CL_DOB = QDate(1940, 12, 31);
  param.MarStat.SP_DOB = QDate(1941, 1, 1);
  param.MenuFlags.CASE1_2 = 2;
  Add("ACCINFO", {{"ACCID", 1}, {"TYPE", "A"}});
  Add("ACCINFO", {{"ACCID", 2}, {"TYPE", "A"}});
  Add("ACCINFO", {{"ACCID", 3}, {"TYPE", "F"}});
  OpenReturnData(param);
  EXPECT_TRUE(IsOlderThan("SELF", 65));
  EXPECT_FALSE(IsOlderThan("SPOUSE", 65));
  EXPECT_FALSE(IsOlderThan("BOTH", 65));
  EXPECT_EQ(GetUniformFieldValue("TYPE", ACCINFOQuery, "ACCID < 3"), "A");
  // Rows 2 and 3 hold A and F, and values that differ give an empty text.
  EXPECT_EQ(GetUniformFieldValue("TYPE", ACCINFOQuery, "ACCID > 1"), "");
  EXPECT_EQ(CalcCode39CheckCharacter("1234567T2004"), "K");
  EXPECT_EQ(GetSterlingExchangeRate(), 1);
  // Added after opening, so the rate has to be looked up at the time of the call.
  Add("STERLING", {{"EXCHANGE", 0.68}});
  EXPECT_EQ(GetSterlingExchangeRate(), 0.68);
}

}  // namespace
