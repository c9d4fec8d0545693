// UK interest: from financial institutions, and on new pages from company stock, each with its own totals.
#include "reports/frame/foreign_rates.h"

namespace {
// The first opening date for which PrintAccount shows the initial deposit and the intermediary;
// the day itself is included.
const QDate kIntermediariesSince(1992, 6, 1);

// Irish tax isn't taken off: gross 100, tax 20 and Irish tax 5 give 80.
double Net(const Row& row) { return row.Number("STERLING") - row.Number("TAX"); }

// Both sections insert these four between or after columns of their own, so their amounts are
// worked out alike.
const std::vector<ReportColumn> kAmounts = {{"Gross", "STERLING", "0.00", Split::Sum},
                                            {"Tax\nCredit", "TAX", "0.00", Split::Sum},
                                            {"Irish Tax\nDeducted", "ITAX", "0.00", Split::Sum},
                                            {"Net\nAmount", Net, "0.00", Split::Sum}};

/// Stock that paid twice has a line for each payment.
void PrintStock(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  // Both payments must be above zero. With just one of them filled the row is printed once, from
  // its own STERLING, TAX and ITAX.
  const bool paidTwice = row.Number("GROSS1") > 0 && row.Number("GROSS2") > 0;
  for (int payment = 1; payment <= (paidTwice ? 2 : 1); ++payment) {
    // GROSS1 and GROSS2 take the place of STERLING in turn, so 60 and 40 become two lines under
    // Gross, and Net is worked out for each.
    Row shown = paidTwice ? PaymentOf(row, payment, {{"STERLING", "GROSS"}, {"TAX", "TAX"}, {"ITAX", "ITAX"}}) : row;
    // The nominal value belongs to the stock and not to a payment, so the second line leaves it
    // blank.
    if (payment == 2) shown.Clear("NOM_VAL");
    PrintWithAddress(sheet, report, shown);
  }
}

void PrintUKInterest() {
  std::vector<Row> deposits, stocks;
  // Exactly "Y" makes a row company stock; any other text, or none, makes it a deposit.
  for (const Row& row : ReportRows("P_GB_NI")) (row.Text("CO_STOCK") == "Y" ? stocks : deposits).push_back(row);
  if (deposits.empty() && stocks.empty()) return TFRMREPORTLAYOUT::TellNoData();

  ReportHead head{
      .heading = "Income For Period Ended " + YearOfReport().endText, .landscape = true, .facts = SterlingFacts()};
  TFRMREPORTLAYOUT report("UK Interest", head);
  if (!deposits.empty()) {
    // The schedule number must be in the head before StartPages gets it, as the two sections share
    // one head and differ in this.
    head.schedule = "Schedule 11.7A";
    report.StartPages(head);
    report.Title("UK Interest From Financial Institutions");
    std::vector<ReportColumn> columns = {
        {"Source", "NAME"}, {"Recipient", "SELF"}, {"Account", "ACCNO"}, {"Date\nOpened", "DAT_ACC_OP"}};
    columns.insert(columns.end(), kAmounts.begin(), kAmounts.end());
    columns.insert(columns.end(), {{"Initial\nDeposit", "INIT_AMT", "0.00"}, {"Intermediary", "INT_NAME"}});
    ScheduleSheet sheet(report, columns);
    for (const Row& row : deposits) PrintAccount(sheet, row, kIntermediariesSince);
    SterlingTotals(sheet, "Sterling Totals STG £");
  }
  if (!stocks.empty()) {
    head.schedule = "Schedule 11.7B";
    report.StartPages(head);
    report.Title("UK Interest   From Company Stock");
    std::vector<ReportColumn> columns = {{"Source", "NAME"},
                                         {"Recipient", "SELF"},
                                         {"Nominal\nValue", "NOM_VAL", "0.00"},
                                         {"Date\nAcquired", "DAT_ACQ"}};
    columns.insert(columns.end(), kAmounts.begin(), kAmounts.end());
    // A new sheet starts its sums from nothing, which keeps the deposits out of these totals.
    ScheduleSheet sheet(report, columns);
    for (const Row& row : stocks) PrintStock(sheet, report, row);
    SterlingTotals(sheet, "Sterling Totals STG £");
  }
  report.Show();
}

const ReportClass kClass("TfrmRepUKInterest", PrintUKInterest);
}  // namespace
