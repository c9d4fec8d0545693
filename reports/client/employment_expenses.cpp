// What is claimed against pay: expenses, superannuation contributions and capital allowances.
#include "reports/frame/schedule_report.h"

namespace {
struct Claim {
  const char* title;
  // A function rather than the rows themselves, because the table is built at start-up while the
  // rows belong to the client being reported.
  std::vector<Row> (*rows)();
  std::vector<ReportColumn> columns;
};

/// From 2005 a row may also, or only, hold what went to a PRSA: that gets a line of its own.
std::vector<Row> PensionContributions() {
  std::vector<Row> lines;
  for (const Row& row : ReportRows("SSUP_ANN")) {
    const bool hasPrsa = row.Number("TOTAMT") != 0;
    // A premium of 100 with a PRSA of 50 gives two lines, and a PRSA alone gives only its own. A
    // row with neither is still kept as it is.
    if (!hasPrsa || row.Number("PREM_PAID") != 0) lines.push_back(row);
    if (!hasPrsa) continue;
    // The PRSA's provider and amount are put into the fields that the superannuation columns read,
    // so both kinds of line fit the same sheet and the same sum.
    Row prsa = CopyToPrint(row);
    prsa.Set("COMPANY", row.Get("PROVIDER"));
    prsa.Set("POLIC_TYPE", "PRSA");
    prsa.Set("PREM_PAID", row.Get("TOTAMT"));
    lines.push_back(prsa);
  }
  return lines;
}

ReportColumn Claimed(const char* column) { return {"", column, "0.00", Split::SelfSpouse}; }

const Claim kClaims[] = {
    {"Expenses in Employment",
     [] { return ReportRows("PEXPENSE"); },
     {{"Description of Expense", "DESCRIPT"}, Claimed("EXP_PAID")}},
    {"Superannuation",
     PensionContributions,
     {{"Company", "COMPANY"}, {"Policy Type", "POLIC_TYPE"}, Claimed("PREM_PAID")}},
    {"Capital Allowances",
     [] { return ReportRows("P_CAPALL"); },
     {{"Type of Asset", "TYPE_ASS"}, Claimed("ALL_CLAMED")}},
};

void PrintExpensesInEmployment() {
  if (std::ranges::all_of(kClaims, [](const Claim& claim) { return claim.rows().empty(); }))
    return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);
  TFRMREPORTLAYOUT report("Expenses in Employment", {.schedule = "Schedule 11.10b"});
  std::vector<std::vector<double>> sums;
  for (const Claim& claim : kClaims) {
    const std::vector<Row> rows = claim.rows();
    // Added before the test for empty rows, so that sums keeps the same positions as kClaims. The
    // summary pairs them by index and prints a zero line for a claim without rows.
    sums.push_back({0, 0});
    if (rows.empty()) continue;
    report.Title(claim.title);
    ScheduleSheet sheet(report, claim.columns);
    for (const Row& row : rows) sheet.Add(row);
    // Taken while the sheet still exists; the summary and the report totals are built from these
    // figures.
    sums.back() = {sheet.Sum("", ScheduleSheet::Self), sheet.Sum("", ScheduleSheet::Spouse)};
  }
  report.Together([&] {
    report.Title("Summary");
    report.Columns({{""}, {"Self", Place::Decimal}, {"Spouse", Place::Decimal}});
    for (size_t i = 0; i < sums.size(); ++i) report.Row(AmountTexts(kClaims[i].title + QString(":"), sums[i]));
    PrintTotals(report, "Report Totals ", AddedUp(sums), OtherCurrency::Always);
  });
  report.Show();
}

const ReportClass kClass("TFrmRepExpensesinEmployment", PrintExpensesInEmployment);
}  // namespace
