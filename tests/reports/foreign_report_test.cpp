#include "tests/reports/report_fixture.h"

using ForeignReportTest = ReportFixture;

TEST_F(ForeignReportTest, SterlingHasItsIrishEquivalent) {
  SelectYear("2002");
  Add("STERLING", {{"EXCHANGE", 0.62}});
  Add("P_OTHERI", {{"SELF", "Self"},
                   {"SOURCE", "Royalty"},
                   {"AD1", "1 High Street"},
                   {"AD3", "Leeds"},
                   {"GROSS_INC", 620},
                   {"TAX_DEDUC", 62}});
  EXPECT_EQ(Run("TfrmRepUKMisc").Lines(BandKind::PageHead).value(4), " | Co. Mayo | Exchange Rate: | 0.6200");
  EXPECT_EQ(Lines("TfrmRepUKMisc").mid(2),
            QStringList({"Royalty | Self | 620.00 | 62.00", "1 High Street", "Leeds",
                         "Self Sterling Totals STG £ | 620.00 | 62.00", "Euro Equivalent   € | 1000.00 | 100.00",
                         "Spouse Sterling Totals STG £ | 0.00 | 0.00", "Euro Equivalent   € | 0.00 | 0.00",
                         "Report Sterling Totals STG £ | 620.00 | 62.00", "Euro Equivalent   € | 1000.00 | 100.00",
                         "Punt Equivalent IR£ | 787.56 | 78.76"}));
  SelectYear("2003");  // without a rate
  Add("P_OTHERI", {{"SELF", "Spouse"}, {"SOURCE", "Royalty"}, {"GROSS_INC", 10}});
  const QStringList lines = Run("TfrmRepUKMisc").Lines();
  EXPECT_TRUE(lines.contains(" | Co. Mayo | Exchange Rate: | Not Defined"));
  EXPECT_TRUE(lines.contains("Euro Equivalent   € | 10.00 | 0.00"));
}

TEST_F(ForeignReportTest, UKInterestFromStockStandsOnPagesOfItsOwn) {
  Add("P_GB_NI", {{"SELF", "Self"},
                  {"NAME", "ICI"},
                  {"CO_STOCK", "Y"},
                  {"NOM_VAL", 500},
                  {"GROSS1", 100},
                  {"TAX1", 10},
                  {"ITAX1", 5},
                  {"GROSS2", 50},
                  {"TAX2", 5},
                  {"ITAX2", 2}});
  Add("P_GB_NI", {{"SELF", "Self"},
                  {"NAME", "Barclays"},
                  {"CO_STOCK", "N"},
                  {"DAT_ACC_OP", QDate(1992, 5, 31)},
                  {"STERLING", 40},
                  {"INIT_AMT", 9},
                  {"INT_NAME", "Broker"},
                  {"INT_ADD1", "Strand"}});
  Add("P_GB_NI", {{"SELF", "Spouse"},
                  {"NAME", "Lloyds"},
                  {"DAT_ACC_OP", QDate(1992, 6, 1)},
                  {"STERLING", 60},
                  {"TAX", 6},
                  {"INIT_AMT", 9},
                  {"INT_NAME", "Broker"},
                  {"INT_ADD1", "Strand"}});
  const PrintDocument document = Run("TfrmRepUKInterest");
  ASSERT_EQ(document.pages.size(), 2u);
  const QStringList heads = document.Lines(BandKind::PageHead);
  EXPECT_TRUE(heads.value(1).endsWith("Schedule 11.7A"));
  EXPECT_TRUE(heads.value(heads.size() / 2 + 1).endsWith("Schedule 11.7B"));
  EXPECT_EQ(document.Lines(BandKind::Row),
            QStringList({"Barclays | Self |  | 31/05/1992 | 40.00 |  |  | 40.00",
                         "Lloyds | Spouse |  | 01/06/1992 | 60.00 | 6.00 |  | 54.00 | 9.00 | Broker",
                         "ICI | Self | 500.00 |  | 100.00 | 10.00 | 5.00 | 90.00",
                         "ICI | Self |  |  | 50.00 | 5.00 | 2.00 | 45.00"}));
  EXPECT_EQ(document.Lines(BandKind::Child), QStringList(" | Strand"));
  const QStringList totals = document.Lines(BandKind::Total);
  EXPECT_EQ(totals.value(2), "Report Sterling Totals STG £ | 100.00 | 6.00 | 0.00 | 94.00");
  EXPECT_EQ(totals.value(5), "Report Sterling Totals STG £ | 150.00 | 15.00 | 7.00 | 135.00");
}

TEST_F(ForeignReportTest, UKDistributionsAreNetFrom1999) {
  for (const char* year : {"98/99", "99/00"}) {
    SelectYear(year);
    Add("P_DISTRI", {{"SELF", "Self"},
                     {"NAME", "Shell"},
                     {"DIV", "Y"},
                     {"DIV1", QDate(1999, 1, 2)},
                     {"GROSS1", 100},
                     {"TAX1", 10},
                     {"GROSS3", 50}});
  }
  EXPECT_EQ(Lines("TfrmRepUKDistrib", BandKind::Total).value(0), "Self Sterling Totals | 140.00");
  SelectYear("98/99");
  EXPECT_EQ(Lines("TfrmRepUKDistrib", BandKind::Total).value(0), "Self Sterling Totals | 150.00 | 10.00 | 140.00");
  EXPECT_TRUE(
      Lines("TfrmRepUKDistrib", BandKind::Row).contains("Shell |  | Self | 02/01/1999 |  | 100.00 | 10.00 | 90.00"));
}

TEST_F(ForeignReportTest, EachCountryAtItsOwnRate) {
  Add("P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 2}});
  Add("P_REST", {{"COUNTRY", "Spain"}, {"EXCHANGE", 4}});
  for (const auto& [country, who] :
       {std::pair("Spain", "Self"), {"France", "Self"}, {"Peru", "Spouse"}, {"Spain", "Self"}})
    Add("P_OC_EMP",
        {{"SELF", who}, {"COUNTRY", country}, {"EMPLOYER", "Acme"}, {"GROSS_INC", 100}, {"FTAX", 8}, {"ITAX", 20}});
  EXPECT_EQ(
      Lines("TfrmRepOCEmploy").mid(3),
      QStringList({"FRANCE", "Acme | Self | 50.00 | 100.00 | 4.00 | 8.00 | 20.00", "PERU",
                   "Acme | Spouse | 100.00 | 100.00 | 8.00 | 8.00 | 20.00", "SPAIN",
                   "Acme | Self | 25.00 | 100.00 | 2.00 | 8.00 | 20.00",
                   "Acme | Self | 25.00 | 100.00 | 2.00 | 8.00 | 20.00",
                   "Self Totals   € | 100.00 |  | 8.00 |  | 60.00", "Spouse Totals   € | 100.00 |  | 8.00 |  | 20.00",
                   "Report Totals   € | 200.00 |  | 16.00 |  | 80.00"}));
}

TEST_F(ForeignReportTest, RentsStandWithTheAddressOfTheirProperty) {
  Add("STERLING", {{"EXCHANGE", 0.8}});
  Add("P_REST", {{"COUNTRY", "Spain"}, {"EXCHANGE", 4}});
  Add("P_RENTIN", {{"SELF", "Self"}, {"AD1", "3 Hill"}, {"AD3", "Leeds"}, {"TAXABLE", 800}, {"TAX_DEDUC", 80}});
  Add("P_OC_RI", {{"SELF", "Self"}, {"AD1", "Playa"}, {"AD2", "Cadiz"}, {"COUNTRY", "Spain"}, {"TAXABLE", 800}});
  EXPECT_EQ(Lines("TfrmRepUKRental").mid(2, 4),
            QStringList({"3 Hill | Self | 800.00 | 80.00", "Leeds", "Self Totals STG£ | 800.00 | 80.00",
                         "Euro Equivalent   € | 1000.00 | 100.00"}));
  EXPECT_EQ(Lines("TfrmRepOCRental").mid(3, 4), QStringList({"SPAIN", "Playa | Self | 200.00 | 800.00 | 0.00", "Cadiz",
                                                             "Self Totals   € | 200.00 |  | 0.00 |  | 0.00"}));
}

TEST_F(ForeignReportTest, TheGainOfAPolicyIsNoTax) {
  Add("P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 2}});
  Add("P_OC_IN",
      {{"SELF", "Self"}, {"COUNTRY", "France"}, {"TYPE", "Foreign Life Policy"}, {"STERLING", 100}, {"ITAX", 600}});
  const QStringList lines = Lines("TfrmRepOCInterest");
  EXPECT_EQ(lines.filter("600.00"), QStringList("Gain in foreign currency: 600.00"));
  EXPECT_EQ(lines.filter("Report Totals"), QStringList("Report Totals   € | 50.00 |  | 0.00 |  | 0.00"));
}

TEST_F(ForeignReportTest, TaxCreditsOfForeignDividendsEndIn2003) {
  for (const char* year : {"2003", "2004"}) {
    SelectYear(year);
    Add("P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 2}});
    Add("P_OC_DIS", {{"SELF", "Joint"},
                     {"COUNTRY", "France"},
                     {"NAME", "Elf"},
                     {"DIV", "Y"},
                     {"GROSS1", 1000},
                     {"EFFRATE1", 15},
                     {"ITAX2", 3}});
  }
  EXPECT_EQ(Lines("TfrmRepOCDistrib", BandKind::Total).value(0), "Self Totals  € | 500.00 |  | 0.00 |  | 3.00");
  SelectYear("2003");
  EXPECT_EQ(Lines("TfrmRepOCDistrib", BandKind::Total).value(0),
            "Self Totals  € | 500.00 |  | 0.00 |  | 75.00 |  | 3.00");
}

TEST_F(ForeignReportTest, UKTradesHaveTheRateAsItIsStored) {
  Add("STERLING", {{"EXCHANGE", 0.8}});
  Add("P_TRADE", {{"SELF", "Self"}, {"DESC", "Stall"}, {"AD1", "Newry"}, {"TAXABLE", 800}, {"TAX_DEDUC", 80}});
  Add("P_TRADE", {{"SELF", "Spouse"}, {"DESC", "Tuition"}, {"TAXABLE", 400}, {"TAX_DEDUC", 0}});
  EXPECT_EQ(Run("TfrmRepUKTrade").Lines(BandKind::PageHead).value(4), " | Co. Mayo | Exchange Rate: | 0.8");
  EXPECT_EQ(Lines("TfrmRepUKTrade").mid(2),
            QStringList({"Stall | Self | 800.00 | 80.00", "Newry", "Tuition | Spouse | 400.00 | 0.00",
                         "Self Sterling Totals STG £ | 800.00 | 80.00", "euro Equivalent   € | 1000.00 | 100.00",
                         "Spouse Sterling Totals STG £ | 400.00 | 0.00", "euro Equivalent   € | 500.00 | 0.00",
                         "Report Sterling Totals STG £ | 1200.00 | 80.00", "euro Equivalent   € | 1500.00 | 100.00"}));
}
