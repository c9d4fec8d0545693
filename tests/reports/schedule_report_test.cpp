/*
 * Checks income and personal schedules line by line: which rows of the year a report takes, which
 * person's column an amount goes to, and what is totalled. Tests add rows through the fixture,
 * which puts them in the selected year unless they name their own, and then read the report's
 * text. SelectYear therefore has to come before the rows meant for that year. Some tests read the
 * same table again after adding rows, to see how sections and totals change.
 */
#include "common/version.h"
#include "tests/reports/report_fixture.h"

namespace {
// The schedules tested here say this when they are empty, in other words than the summaries do.
constexpr const char* kNoData = "No Data on File for this Client. Press any key to continue.";

using ScheduleReportTest = ReportFixture;
}  // namespace

TEST_F(ScheduleReportTest, JointRowsAreTheSpouses) {
  // One row for each of two persons: the joint one must land in the spouse's pair of columns and
  // in the spouse's totals.
  Add("P_INC_AD", {{"SELF", "Self"}, {"ESTATE_NAM", "Miss Daly"}, {"SOURCE", "Rent"}, {"GROSS", 1000}, {"TAX", 200}});
  Add("P_INC_AD", {{"SELF", "Joint"}, {"ESTATE_NAM", "Mr Daly"}, {"SOURCE", "Shares"}, {"GROSS", 500}, {"TAX", 100}});
  const PrintDocument document = Run("TFRMREPORTADMINISTRATIONOFESTATES");
  // The whole document is compared here, page head and foot included, which the fixture's Lines
  // leaves out. Empty cells at the end of a line are dropped, but those before a value are kept,
  // as in the joint row.
  EXPECT_EQ(
      document.Lines(),
      QStringList({"Murphy & Partners | 12345K | Page: 1", "Income For Period Ended 31/12/2004 | Schedule 11.6A",
                   "Client Name: | Byrne, Patrick | Client Reference: | MURPHY01",
                   "Address: | The Old Mill | Tax Reference: | 1234567T", " | Co. Mayo", "Administration of Estates",
                   "Self | Spouse", "Estate Name | Source Of Income | Gross | Tax Deducted | Gross | Tax Deducted",
                   "Miss Daly | Rent | 1000.00 | 200.00", "Mr Daly | Shares |  |  | 500.00 | 100.00",
                   "Report Totals   € | 1000.00 | 200.00 | 500.00 | 100.00",
                   QString("Orvo Personal Nimbra Version ") + kVersion}));
}

TEST_F(ScheduleReportTest, OtherCurrencyIsGivenUntil2002) {
  struct Case {
    const char* year;
    const char* total;
    const char* other;  // "" when the line isn't printed
  };
  // The fixed rate is 0.787564 punts to the euro: 100 punts are 126.97 euro, and 100 euro are
  // 78.76 punts. The report's own currency changes between the first two cases, so the other one
  // does too.
  for (const Case& c : {Case{"00/01", "Report Totals IR£ | 100.00 | 0.00", "euro Equivalent €   | 126.97 | 0.00"},
                        Case{"2002", "Report Totals   € | 100.00 | 0.00", "Punt Equivalent IR£ | 78.76 | 0.00"},
                        Case{"2003", "Report Totals   € | 100.00 | 0.00", ""}}) {
    SelectYear(c.year);
    Add("SCHOOLS", {{"SELF", "Self"}, {"SCHOOL", "Scoil Mhuire"}, {"AMOUNT", 100}});
    const QStringList lines = Lines("TFRMRepGiftsDesignatedSchools");
    EXPECT_EQ(lines.value(3), c.total);
    // value() gives an empty string past the end of the list, which is how the missing line of
    // 2003 equals "".
    EXPECT_EQ(lines.value(4), c.other);
  }
}

TEST_F(ScheduleReportTest, WithoutRowsOfTheYearItSaysSoOnlyOutsideABatch) {
  // The row exists for the client but in another year, so it must not count for 2004.
  SelectYear("2003");
  Add("P_PRO_IN", {{"SELF", "Self"}, {"SOURCE", "Prize"}, {"GROSS", 1}});
  SelectYear("2004");
  EXPECT_TRUE(Run("TFRMREPOROTHERPROFITSINCOME").pages.empty());
  EXPECT_EQ(messages.Take(), QStringList(kNoData));
  // In a batch nobody is there to answer the message, so the empty report is passed over silently.
  session.BatchPrinting = true;
  EXPECT_TRUE(Run("TFRMREPOROTHERPROFITSINCOME").pages.empty());
  EXPECT_EQ(messages.Take(), QStringList());

  SelectYear("2003");
  // OpenForm is used instead of Run because Run takes the recording away, and both outputs are
  // needed side by side. BatchPrinting is still on here, so this one is printed; the next is a
  // preview with the same content.
  OpenForm("TFRMREPOROTHERPROFITSINCOME");
  session.BatchPrinting = false;
  OpenForm("TFRMREPOROTHERPROFITSINCOME");
  ASSERT_EQ(recorder.outputs.size(), 2u);
  EXPECT_TRUE(recorder.outputs[0].printed);
  EXPECT_FALSE(recorder.outputs[1].printed);
  EXPECT_EQ(recorder.outputs[0].document, recorder.outputs[1].document);
}

TEST_F(ScheduleReportTest, TotalsOfBothPersonsAndOfAllRows) {
  // Rows of two persons fill separate columns, and the last column adds them up both along the row
  // and in the totals.
  Add("P_DEVLND", {{"SELF", "Self"}, {"NATURE", "Sites"}, {"PROFIT", 300}});
  Add("P_DEVLND", {{"SELF", "Spouse"}, {"NATURE", "Roads"}, {"PROFIT", 100}});
  EXPECT_EQ(Lines("TFRMREPORTDEALINGDEVELOPMENTLAND"),
            QStringList({"Profit On Dealing Developing Land", "Nature Of Activity | Self | Spouse | Total",
                         "Sites | 300.00 |  | 300.00", "Roads |  | 100.00 | 100.00",
                         "Report Totals   € | 300.00 | 100.00 | 400.00"}));

  // This schedule has no columns by person, so both rows are added together: 10.50 + 20.00 =
  // 30.50. The space before the first name is trimmed.
  Add("P_INC_SE", {{"SELF", "Self"}, {"NAME", " Ann"}, {"SURNAME", "Byrne"}, {"GROSS", 10.5}, {"TAX", 2}});
  Add("P_INC_SE", {{"SELF", "Spouse"}, {"NAME", "Tom"}, {"SURNAME", "Byrne"}, {"GROSS", 20}, {"TAX", 3}});
  EXPECT_EQ(
      Lines("TFRMREPORTSETTLEMENTSONCHILDREN").mid(2),
      QStringList({"Ann Byrne |  | 10.50 | 2.00", "Tom Byrne |  | 20.00 | 3.00", "Report Totals   € | 30.50 | 5.00"}));
}

TEST_F(ScheduleReportTest, RoyaltiesAreTotalledByPerson) {
  // Both years get the same rows, so totals that doubled would show that a report had mixed the
  // years. The loop leaves 2004 selected for the first comparison.
  for (const char* year : {"2002", "2004"}) {
    SelectYear(year);
    Add("P_INDUC", {{"SELF", "Self"}, {"SOURCE", "Pump"}, {"AMOUNT", 100}, {"TAX", 20}});
    Add("P_INDUC", {{"SELF", "Spouse"}, {"SOURCE", "Valve"}, {"AMOUNT", 50}, {"TAX", 10}});
  }
  const QStringList totals = {"Report Self Totals   € | 100.00 | 20.00", "Report Spouse Totals    € | 50.00 | 10.00"};
  EXPECT_EQ(Lines("TFRMREPORTNONEXEMPTPATENTROYALTIES").mid(4), totals);
  SelectYear("2002");
  // For 2002 the same totals are followed by their punt values, by person: 100 gives 78.76 and 50
  // gives 39.38.
  EXPECT_EQ(
      Lines("TFRMREPORTNONEXEMPTPATENTROYALTIES").mid(4),
      totals + QStringList({"Self Punt Equivalent IR£ | 78.76 | 15.75", "Spouse Punt Equivalent IR£ | 39.38 | 7.88"}));
}

TEST_F(ScheduleReportTest, DepositInterestInTwoParts) {
  // With a special savings row alone, the section for ordinary accounts is left out together with
  // its title.
  Add("P_ITI_IN", {{"SELF", "Spouse"}, {"LEND_NAM", "Post Office"}, {"SPEC_SAV", true}, {"GROSS", 50}});
  const QStringList special = {"Special Saving Accounts", "Post Office |  |  |  | 50.00 | 50.00"};
  EXPECT_EQ(Lines("TFrmRepIrishTaxedDepositInterest").mid(2),
            special + QStringList("Report Totals   € | 0.00 | 50.00 | 50.00"));
  // Ordinary accounts are printed first although this row was added later.
  Add("P_ITI_IN",
      {{"SELF", "Self"}, {"LEND_NAM", "AIB"}, {"ACCNO", "123"}, {"DAT_REC", QDate(2004, 6, 30)}, {"GROSS", 100}});
  // A loan stock row in the same table stays out of this report: the total is 100 + 50 = 150,
  // without the 7.
  Add("P_ITI_IN", {{"SELF", "Self"}, {"LEND_NAM", "ESB"}, {"LOAN_ST", true}, {"GROSS", 7}});
  EXPECT_EQ(Lines("TFrmRepIrishTaxedDepositInterest").mid(2),
            QStringList({"Ordinary Deposit Accounts", "AIB | 30/06/2004 | 123 | 100.00 |  | 100.00"}) + special +
                QStringList("Report Totals   € | 100.00 | 50.00 | 150.00"));
}

TEST_F(ScheduleReportTest, LoanStockPaidTwiceHasTwoLines) {
  // DIV is Y, so the two dated payments are printed in place of GROSS. Its 50 is not added on top
  // of 30 + 20.
  Add("P_ITI_IN", {{"SELF", "Self"},
                   {"LEND_NAM", "ESB"},
                   {"L_AC_NO", "500"},
                   {"LOAN_ST", true},
                   {"DIV", "Y"},
                   {"DIV1", QDate(2004, 1, 2)},
                   {"INCOME1", 30},
                   {"DIV2", QDate(2004, 7, 2)},
                   {"INCOME2", 20},
                   {"GROSS", 50}});
  // With DIV set to N there is one line, made from GROSS and without a date. Being joint, it goes
  // to the second person's column.
  Add("P_ITI_IN",
      {{"SELF", "Joint"}, {"LEND_NAM", "CIE"}, {"L_AC_NO", "10"}, {"LOAN_ST", true}, {"DIV", "N"}, {"GROSS", 5}});
  EXPECT_EQ(Lines("TFRMREPORTIRISHTAXEDINTERESTLOANSTOCKS").mid(2),
            QStringList({"ESB | 02/01/2004 | 500 | 30.00 |  | 30.00", "ESB | 02/07/2004 | 500 | 20.00 |  | 20.00",
                         "CIE |  | 10 |  | 5.00 | 5.00", "Report Totals   € | 50.00 | 5.00 | 55.00"}));
}

TEST_F(ScheduleReportTest, ChildrenWithTheirSchool) {
  // The name is trimmed and put in capitals. INCKID decides whether the infirmity is shown: with N
  // the cell reads N/A although INFIRMITY is filled.
  Add("P_CHILDR", {{"NAME", " ann "},
                   {"SURNAME", "byrne"},
                   {"KID_DOB", QDate(1990, 2, 1)},
                   {"KID_INC", 12.5},
                   {"INCKID", "N"},
                   {"INFIRMITY", "Deaf"},
                   {"SCH_NAME", "Scoil Mhuire"}});
  // No school is given, and its label is printed alone.
  Add("P_CHILDR", {{"NAME", "Tom"}, {"SURNAME", "Byrne"}, {"KID_INC", 1}, {"INCKID", "Y"}, {"INFIRMITY", "Deaf"}});
  EXPECT_EQ(Lines("TFRMREPCHILDREN").mid(2),
            QStringList({"ANN BYRNE | 01/02/1990 | 12.50 | N/A", "School/Employer | Scoil Mhuire",
                         "TOM BYRNE |  | 1.00 | Deaf", "School/Employer", "Report Totals    € | 13.50"}));
}

TEST_F(ScheduleReportTest, ChargeableAssetsOfTheYear) {
  const auto add = [&](const char* name, QDate acquired, QDate disposed, int assetClass) {
    Add("DISPOSAL", {{"SELF", "Self"},
                     {"DESC", name},
                     {"DAT_ACQ", acquired},
                     {"DAT_DIS", disposed},
                     {"ACLASS", assetClass},
                     {"CA_VALUE", 10},
                     {"CONSID", 15},
                     {"AMOUNT", 5}});
  };
  // Bought before 2004 and sold after it, so this asset belongs to neither section. It stays in
  // the table for the checks below and must not turn up there.
  add("Old", QDate(1990, 1, 1), QDate(2005, 1, 1), 1);
  EXPECT_TRUE(Run("TfrmRepChargeableAssets").pages.empty());
  EXPECT_EQ(messages.Take(), QStringList(kNoData));
  // The two disposals lie on the first and last day of the year, and both days count.
  add("First day", QDate(1990, 1, 1), QDate(2004, 1, 1), 2);
  add("In and out", QDate(2004, 5, 1), QDate(2004, 12, 31), 0);
  EXPECT_EQ(Lines("TfrmRepChargeableAssets", BandKind::Title),
            QStringList({"Chargeable Assets Sold", "Chargeable Assets Acquired"}));
  // An asset bought and sold within the year is listed twice, and its line among the acquired ones
  // stops after the cost.
  EXPECT_EQ(Lines("TfrmRepChargeableAssets", BandKind::Row),
            QStringList({"First day |  | Self | 01/01/1990 | 10.00 |  | 01/01/2004 | 15.00 |  | 5.00",
                         "In and out |  | Self | 01/05/2004 | 10.00 |  | 31/12/2004 | 15.00 |  | 5.00",
                         "In and out |  | Self | 01/05/2004 | 10.00"}));
  // There are three rows but two classification lines, as the asset listed twice gets one. Class 0
  // leaves the text after the label empty.
  EXPECT_EQ(Lines("TfrmRepChargeableAssets", BandKind::Child),
            QStringList({"Asset Classification: Shares Securities Unquoted", "Asset Classification: "}));
}

TEST_F(ScheduleReportTest, PreferentialLoansStandUnderTheirKind) {
  // The rate is worked out from the interest on the fixed loan of 10000, so that the two agree:
  // 200 paid gives a rate of 2, and 500 gives 5.
  const auto add = [this](const char* kind, const char* whose, double paid, double benefit) {
    Add("P_PRE_LO", {{"LO_TYPE", kind},
                     {"SELF", whose},
                     {"LEND_NAM", "Bank"},
                     {"FIRST", "N"},
                     {"TAKEN", QDate(2003, 2, 1)},
                     {"VALUE", 10000},
                     {"RATES_INT", paid / 100},
                     {"INT_PAID", paid},
                     {"BIK_AMT", benefit}});
  };
  add("Principal", "Self", 200, 150);
  add("Term Loan", "Spouse", 500, 600);
  // The kind stored as Principal is printed with a longer title. The totals run over both kinds
  // and both persons: 200 + 500 and 150 + 600.
  EXPECT_EQ(
      Lines("TfrmRepPrefLoans").mid(2),
      QStringList({"Principal Private Residence", "Bank | Self | N | 01/02/2003 | 10000.00 | 2.00 | 200.00 | 150.00",
                   "Term Loan", "Bank | Spouse | N | 01/02/2003 | 10000.00 | 5.00 | 500.00 | 600.00",
                   "Report Totals   € | 700.00 | 750.00"}));
}

TEST_F(ScheduleReportTest, RentPaidIsAStatementToBeSigned) {
  // The row names its own year because 2004 is still selected; the report must stay empty until
  // 2003 is chosen.
  Add("MAR_STAT", {{"YEAR", "2003"},
                   {"RENT_AD1", "2 Quay Street"},
                   {"RENT_AD2", "Westport"},
                   {"TEN_DATE", QDate(2003, 9, 1)},
                   {"RENT_DESC", "Flat"},
                   {"PREVIOUS", 6000},
                   {"LAD1", "The Grange"},
                   {"LLTAXNO", "7654321G"},
                   {"RENT_ALLOW", 1270}});
  EXPECT_TRUE(Run("Tfrmreportrentalincome").pages.empty());
  SelectYear("2003");
  // Each filled field has a labelled line. The address parts not given here, such as RENT_AD3,
  // take up no line.
  EXPECT_EQ(Lines("Tfrmreportrentalincome"),
            QStringList({"Rent On Residential Premises", "Address of Premises: | 2 Quay Street", " | Westport",
                         "Date of Tenancy: | 01/09/2003", "Description of Premises: | Flat", "Rent Paid: | 6000.00",
                         "Landlord's Address: | The Grange", "Landlord's Tax Reference: | 7654321G",
                         "Allowance: | 1270.00", "  Signed:   __________________________________"}));
}
