// Distributions of Irish companies: the client's, on a new page the spouse's, and the totals of both.
#include "reports/frame/schedule_report.h"

namespace {
// TAX_CREDIT stands under one of two headings, Tax Credit until 1998 and Dividend Withholding Tax
// from 1999, and Net ends with 1998, so the number of summed columns depends on the year.
std::vector<ReportColumn> DistributionColumns() {
  return {{"Company Name", "COMPANY"},
          {"Type of Shares", "SHARETYPE"},
          {"Date", "DAT_D"},
          {"Holding", "NO_SHARES", "#"},
          {"Gross", "GROSS", "0.00", Split::Sum},
          ReportColumn{"Tax Credit", "TAX_CREDIT", "0.00", Split::Sum}.Until(1998),
          ReportColumn{"Dividend\nWithholding Tax", "TAX_CREDIT", "0.00", Split::Sum}.From(1999),
          ReportColumn{"Net", "NETAMOUNT", "0.00", Split::Sum}.Until(1998)};
}

/// The one payment of a holding, or those of its four that have a date.
std::vector<Row> PaymentsOf(const Row& holding) {
  // An undivided holding is its own payment and is kept even without a date, so an empty list can
  // come only from a divided one.
  if (holding.Text("DIV") != "Y") return {CopyToPrint(holding)};
  std::vector<Row> payments;
  for (int number = 1; number <= 4; ++number) {
    const Row payment = PaymentOf(holding, number,
                                  {{"DAT_D", "DIV"},
                                   {"NO_SHARES", "NO_SHARES"},
                                   {"GROSS", "GROSS"},
                                   {"TAX_CREDIT", "TAX"},
                                   {"NETAMOUNT", "NETAMOUNT"}});
    // A slot without a date is dropped together with its amounts, which then reach neither the
    // page nor the totals.
    if (!payment.IsEmpty("DAT_D")) payments.push_back(payment);
  }
  return payments;
}

void PrintHolding(ScheduleSheet& sheet, PrintFlow& report, const Row& holding) {
  if (!holding.IsEmpty("TYPE")) report.Row({{holding.Text("TYPE"), 4, Look::Quiet}});
  std::vector<Row> payments = PaymentsOf(holding);
  if (payments.empty()) report.Row({holding.Text("COMPANY"), holding.Text("SHARETYPE")});
  for (Row& payment : payments) {
    // Company and share type stand on the first line of the holding. The test compares addresses,
    // so the loop has to run by reference.
    if (&payment != &payments.front()) payment.Clear("COMPANY"), payment.Clear("SHARETYPE");
    // The credit is cleared before both the print and the sum below, so one that doesn't apply is
    // left out of the two.
    if (payment.Logical("DWT_NOTAP")) payment.Clear("TAX_CREDIT");
    // The line shows the stored GROSS, so it must be printed before GROSS is replaced for the
    // count: net 80 and credit 20 count as 100, whatever was printed.
    sheet.Print(payment);
    payment.Set("GROSS", payment.Number("NETAMOUNT") + payment.Number("TAX_CREDIT"));  // what the total is made of
    sheet.Count(payment);
  }
}

void PrintScheduleFSummary() {
  const std::vector<Row> own = ReportRows("P_MAN_CO", IsClients),
                         spouses = ReportRows("P_MAN_CO", std::not_fn(IsClients));
  if (own.empty() && spouses.empty()) return TFRMREPORTLAYOUT::TellNoData();

  TFRMREPORTLAYOUT report("Schedule F Summary", IncomeHead("Schedule 11.5A"));
  const auto printSection = [&](const QString& title, const std::vector<Row>& holdings) {
    report.NewPage();
    report.Title(title);
    ScheduleSheet sheet(report, DistributionColumns());
    for (const Row& holding : holdings) {
      report.Gap();
      report.Together([&] { PrintHolding(sheet, report, holding); });
    }
    return sheet.Sums();
  };
  const std::vector<double> self = printSection("Schedule F Distributions -Self", own);
  // Without holdings of the spouse there is no second page, but as many zeros as the client has
  // sums, so that both total lines fill the same columns.
  const std::vector<double> spouse =
      spouses.empty() ? std::vector<double>(self.size()) : printSection("Schedule F Distributions -Spouse", spouses);
  report.Total(AmountTexts({WithSymbol("Self Totals  "), 4}, self));
  report.Total(AmountTexts({WithSymbol("Spouse Totals  "), 4}, spouse));
  PrintTotals(report, {"Report Totals  ", 4}, AddedUp({self, spouse}));
  report.Show();
}

const ReportClass kClass("TFrmRepScheduleFSummary", PrintScheduleFSummary);
}  // namespace
