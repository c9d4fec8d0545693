// Income from Great Britain and Northern Ireland by kind, in the year's currency. Its totals are kept in ABR_TOT.
#include "common/exchange_rates.h"
#include "computation/uk_totals.h"
#include "reports/frame/foreign_rates.h"

namespace {
/// A line, from the columns of ABR_TOT without their endings for the client and the spouse.
struct Kind {
  const char* caption;
  // Columns that are added together for the line; interest has two, the other kinds one.
  std::vector<QString> gross;
  QString tax;
};

// The order here is the order of the printed lines.
const Kind kKinds[] = {{"Interest", {"UKI_GRS", "UKIIGRS"}, "UKI_TAX"},
                       {"Distributions", {"UKD_GRS"}, "UKD_TAX"},
                       {"Rental", {"UKR_GRS"}, "UKR_TAX"},
                       {"Trade", {"UKT_GRS"}, "UKT_TAX"},
                       {"Employment/Pension", {"UKE_GRS"}, "UKE_TAX"},
                       {"Other", {"UKO_GRS"}, "UKO_TAX"}};

/// Amount and tax of the client, then of the spouse.
std::vector<double> AmountsOf(const Kind& kind, const Row& totals, bool net) {
  // The result has four numbers in the order of the report's columns, for example 80, 20 for the
  // client and 0, 0 for the spouse.
  std::vector<double> amounts;
  for (const char* whose : {"_S", "_SP"}) {
    // Each column is rounded before it is added, so the line agrees with the cents of its parts:
    // 1.004 and 1.004 make 2.00, where rounding their sum would give 2.01.
    const auto inCents = [&](const QString& column) { return RoundHalfUp(totals.Number(column + whose), 2); };
    double gross = 0;
    for (const QString& column : kind.gross) gross += inCents(column);
    const double tax = inCents(kind.tax);
    amounts.insert(amounts.end(), {net ? gross - tax : gross, tax});
  }
  return amounts;
}

void PrintUKIncomeSummary() {
  // Both calls write, so they are skipped for a read-only database, and the report then rests on
  // SumUKTotals alone.
  if (!session.DBReadOnly) {
    EnsureSterlingRow(ReportClient());
    StoreUKTotals(ReportClient());
  }
  const Row totals = SumUKTotals(ReportClient());
  const double rate = SterlingRateOfReport();
  // From 1999 the amount is shown after tax: 100 with tax 20 prints as 80 and 20. The heading and
  // AmountsOf must go by the same flag.
  const bool net = YearOfReport().yr1 >= 1999;

  ReportHead head = IncomeHead("Schedule 11.7");
  head.facts = {{"Exchange Rate:", FormatFixed(rate)}};
  TFRMREPORTLAYOUT report("UK Income Summary", head);
  report.Title("UK Income Summary");
  const QString amount = net ? "Net Amount" : "Gross Amount";
  report.Columns({{""},
                  {amount, Place::Decimal, "Self"},
                  {"UK Tax", Place::Decimal, "Self"},
                  {amount, Place::Decimal, "Spouse"},
                  {"UK Tax", Place::Decimal, "Spouse"}});
  std::vector<std::vector<double>> lines;
  for (const Kind& kind : kKinds) {
    lines.push_back(AmountsOf(kind, totals, net));
    // A kind without amounts gets no line. It stays in the list for the sums, where its zeros
    // change nothing.
    if (std::ranges::any_of(lines.back(), IsAmount)) report.Row(AmountTexts(kind.caption, lines.back()));
  }
  const std::vector<double> sums = AddedUp(lines);
  // The sums are in the year's currency, so sterling is found by multiplying: 100 at a rate of 0.8
  // is 80. A copy is used because the other currency is worked out from the unconverted sums
  // below.
  std::vector<double> inSterling = sums;
  for (double& sum : inSterling) sum *= rate;
  report.Total(AmountTexts(WithSymbol("Report Totals "), sums));
  report.Note(AmountTexts("Sterling Equivalent", inSterling));
  PrintOtherCurrency(report, sums);
  report.Show();
}

const ReportClass kClass("TFrmRepUKIncomeSummary", PrintUKIncomeSummary);
}  // namespace
