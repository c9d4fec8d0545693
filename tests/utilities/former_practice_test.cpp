/*
 * Fills a database with rows, runs the scan over it and reads back single columns or whole tax
 * computations. The first test gives two clients the same facts, one with gaps and one complete,
 * and expects equal computations after the scan and again after a carry to 2005. The others check
 * single results of the scan: the capital loss left, the gain after a loss, and the amounts set to
 * 0 from 2005. Rows and direct updates must be in place before the scan, and the carry must come
 * after it, because it takes over what the scan has restored.
 */
#include "computation/tax_situation.h"
#include "tests/utilities/carry_fixture.h"
#include "tests/utilities/scan_fixture.h"

// A practice as earlier releases leave it: checked, carried and computed, it comes to what is typed into a new one.

namespace {

using Rows = std::vector<std::pair<QString, Row>>;

struct FormerPractice : ScanFixture {
  // Hides the Add of the base class, which takes no client; rows that belong to nobody are
  // therefore added below with ScanFixture::Add.
  void Add(const QString& refNo, const Rows& rows) { database.AddClient(refNo, "2004", rows); }
  // Joins the column over all rows of the table: three trades give "0, 300, 0", and no rows give
  // an empty text. An empty client and year find the rows without an owner.
  QString Of(const char* refNo, const QString& table, const char* column, const QString& year) const {
    QStringList values;
    for (const Row& row : ClientYear{refNo, year, folder}.Rows(table)) values << row.Text(column);
    return values.join(", ");
  }
  // Turns a computation into text, net tax first, then the items with both spouses' amounts, then
  // the notes, so that a failed comparison shows the line that differs.
  static QStringList Lines(const TaxSituation& situation) {
    const TaxComputation tax = ComputeTax(situation);
    QStringList lines{QString::number(tax.netTax)};
    for (const TaxItems& items : {situation.income, tax.deductions, tax.reliefs, tax.credits, tax.taxPaid})
      for (const TaxItem& item : items) lines << QString("%1 %2 %3").arg(item.name).arg(item.self).arg(item.spouse);
    return lines + tax.notes;
  }
};

TEST_F(FormerPractice, ComesToWhatIsTypedIntoANewOne) {
  const auto trade = [](const char* owner, const char* name, Row row) {
    // The first pair spells out its type, and the bare braces after it are converted to that type.
    for (const auto& [column, value] : {std::pair<const char*, Value>{"SELF", owner},
                                        {"COMP_NAM", name},
                                        {"YR_BEGIN", QDate(2004, 1, 1)},
                                        {"YEAR_END", QDate(2004, 12, 31)}})
      row.Set(column, value);
    return std::pair<QString, Row>{"TRADE", row};
  };
  const std::pair<QString, Row> couple{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}}};
  const Rows fromSweden{{"P_OC_OTH", {{"COUNTRY", "SWEDEN"}, {"GROSS_INC", 900}}},
                        {"P_REST", {{"COUNTRY", "SWEDEN"}, {"EXCHANGE", 9.1}}}};
  // Differs from TYPED in an owner written "SELF", in the 300 and 10000 that Farm should carry
  // forward, and in the 15000 left on the disposal. The row "Acquired" has no match in TYPED, and
  // its 70 must not count: the loss carried to 2005 is 15000, not 15070.
  Add("FORMER", {couple,
                 trade("SELF", "Shop", {{"ACCID", 7}, {"ADJ_PROFIT", 30000}}),
                 trade("Self", "Farm", {{"CAP_FWD", 300}, {"LOSSES_309", 10000}}),
                 trade("Spouse", "Inn", {{"LOSSES_309", 500}, {"CYCLAIM309", 500}, {"ADJ_PROFIT", 500}}),
                 {"DISPOSAL", {{"TYPE", "Disposal"}, {"LOSS_BFD", 15000}}},
                 {"DISPOSAL", {{"TYPE", "Acquired"}, {"LOSS_BFD", 70}, {"LOSS_CFD", 0}}}});
  Add("TYPED",
      {couple,
       trade("Self", "Shop", {{"ACCID", 8}, {"ADJ_PROFIT", 30000}}),
       trade("Self", "Farm", {{"CAP_FWD", 300}, {"CAP_CFWD", 300}, {"LOSSES_309", 10000}, {"LOSS_C_FWD", 10000}}),
       trade("Spouse", "Inn", {{"LOSSES_309", 500}, {"CYCLAIM309", 500}, {"ADJ_PROFIT", 500}}),
       {"DISPOSAL", {{"TYPE", "Disposal"}, {"LOSS_BFD", 15000}, {"LOSS_CFD", 15000}}}});
  for (const char* client : {"FORMER", "TYPED"}) Add(client, fromSweden);
  // Has no client, but its ACCID 7 is that of FORMER's shop, so the scan gives it to FORMER. The 9
  // below fits no trade, and that row stays without an owner.
  ScanFixture::Add("ACCINFO", {{"ACCID", 7}, {"SALES", 50000}});
  ScanFixture::Add("ACCINFO", {{"ACCID", 9}, {"SALES", 1}});
  // The rate for 2005, which replaces the 9.1 of 2004 when the clients are carried.
  ScanFixture::Add("D_REST", {{"YEAR", "2005"}, {"COUNTRY", "SWEDEN"}, {"EXCHANGE", 9.28}});
  const auto same = [&](const QString& year) {
    EXPECT_EQ(Lines(GatherTaxSituation({"FORMER", year, folder})), Lines(GatherTaxSituation({"TYPED", year, folder})));
  };

  EXPECT_EQ(RunScan(), QStringList());
  // The one record is Farm. Shop brings nothing forward, and Inn's loss of 500 is used up by its
  // claim of 500.
  EXPECT_TRUE(Logged("TRADE.DBF 1 records had lost what they carry forward"));
  EXPECT_EQ(Of("FORMER", "ACCINFO", "SALES", "2004"), "50000");
  EXPECT_EQ(Of("", "ACCINFO", "SALES", ""), "1") << "nobody's";
  // Without this, two computations that are both empty would also pass as the same.
  EXPECT_GT(ComputeTax(GatherTaxSituation({"FORMER", "2004", folder})).netTax, 0);
  same("2004");
  // A second scan must find nothing left to change, so the contents after the first are kept for
  // comparison.
  const QStringList checked = CarryFixture::Contents(folder);
  RunScan();
  EXPECT_EQ(CarryFixture::Contents(folder), checked);

  LogOfLines carried;
  CarryForward(*database, {"2004", "2005"}, kAllClients, carried);
  same("2005");
  for (const char* client : {"FORMER", "TYPED"}) {
    EXPECT_EQ(Of(client, "TRADE", "CAP_FWD", "2005"), "0, 300, 0");
    EXPECT_EQ(Of(client, "TRADE", "LOSSES_309", "2005"), "0, 10000, 0");
    EXPECT_EQ(Of(client, "CGT_SUM", "PRIOR_S", "2005"), "15000");
    EXPECT_EQ(Of(client, "P_REST", "EXCHANGE", "2005"), "9.28");
  }
}

TEST_F(FormerPractice, AReturnStatesTheCapitalLossThatIsLeft) {
  for (const char* client : {"COUNTED", "KEYED"})
    database.AddClient(client, "2005", {{"DISPOSAL", {{"TYPE", "Disposal"}, {"LOSS_BFD", 15000}}}});
  // Both clients have the same loss of 15000, but the override protects what was keyed: the scan
  // works out 15000 for COUNTED and leaves the 9 of KEYED.
  RunSQL(folder, "UPDATE CGT_SUM SET OVERRIDE = ?, CF_S = 9 WHERE REF_NO = 'KEYED'", {true});
  RunScan();
  EXPECT_EQ(Of("COUNTED", "CGT_SUM", "CF_S", "2005") + ' ' + Of("KEYED", "CGT_SUM", "CF_S", "2005"), "15000 9");
}

TEST_F(FormerPractice, AReturnTaxesNoGainThatLastYearsLossTook) {
  const auto sold = [](QDate date, Row row) {
    for (const auto& [column, value] : {std::pair<const char*, Value>{"TYPE", "Disposal"},
                                        {"ACLASS", 1},
                                        {"SELF", "Self"},
                                        {"RATE", 20},
                                        {"DAT_DIS", date}})
      row.Set(column, value);
    return std::pair<QString, Row>{"DISPOSAL", row};
  };
  database.AddClient("ANN", "2005",
                     {sold({2005, 5, 10}, {{"AMOUNT", 9000}}),
                      sold({2004, 2, 10}, {{"LOSS_BFD", 5000}, {"TO_LOSS", 5000}, {"CY_CLAIM", 5000}})});
  // Has no condition, so it must run while ANN is the only client; FARMER is added afterwards. The
  // scan takes the claimed loss of 5000 into account, and 7730 becomes 2730.
  RunSQL(folder, "UPDATE CGT_SUM SET SELF_20A = ?", {7730});
  database.AddClient("FARMER", "2005", {sold({2005, 5, 10}, {{"AMOUNT", 9000}})});
  RunSQL(folder, "UPDATE CGT_SUM SET RETRWF_S = ? WHERE REF_NO = 'FARMER'", {300000});
  RunScan();
  EXPECT_EQ(Of("ANN", "CGT_SUM", "SELF_20A", "2005"), "2730");
  EXPECT_EQ(Of("FARMER", "CGT_SUM", "NETGAIN_S", "2005"), "9000") << "no exemption beside retirement relief";
}

TEST_F(FormerPractice, WhatNoWindowShowsAnyMoreCountsForNothing) {
  // A table, its column, and what is left in 2005 of the 600 entered. Four sections drop to 0 and
  // two keep their amount.
  const std::tuple<const char*, const char*, const char*> sections[] = {
      {"P_CAR", "BIK", "0"},          {"P_ACCOM", "ACC_BIK", "0"}, {"P_PRE_LO", "BIK_AMT", "0"},
      {"P_DREL_D", "ALLOWANCE", "0"}, {"P_OTHER", "VALUE", "600"}, {"PRSA", "TOTAMT", "600"}};
  // The same rows go into both years, to show that the scan clears them from 2005 and leaves 2004
  // as it was.
  for (const char* year : {"2004", "2005"}) {
    Rows rows;
    for (const auto& [table, column, left] : sections) rows.push_back({table, {{column, 600}}});
    database.AddClient("ANN", year, rows);
  }
  RunScan();
  for (const auto& [table, column, left] : sections) {
    EXPECT_EQ(Of("ANN", table, column, "2004"), "600") << table;
    EXPECT_EQ(Of("ANN", table, column, "2005"), left) << table;
  }
  // One line for each of the four sections cleared in 2005; a fifth would mean that 2004 or a
  // section that stays was touched.
  EXPECT_EQ(log.lines.filter("is set to 0").size(), 4);
  EXPECT_TRUE(
      Logged("ANN, 2005: Dependant Taxpayer is set to 0: from 2005 enter the relative under Dependant Relative"));
}

}  // namespace
