// What is claimed against pay: expenses, superannuation contributions and capital allowances.
#include "reports/frame/schedule_report.h"

namespace {
struct Claim {
  const char* title;
  const char* table;
  std::vector<ReportColumn> columns;
  RowTest holds = {};
  bool isInEverySummary = true;

  std::vector<Row> Rows() const { return ReportRows(table, holds); }
};

// A pension contribution of 2005 may be paid to a PRSA, to an employer's scheme or to both.
bool HasPrsa(const Row& row) { return row.Number("TOTAMT") != 0; }
bool HasPremium(const Row& row) { return row.Number("PREM_PAID") != 0 || !HasPrsa(row); }

ReportColumn Claimed(const char* column) { return {"", column, "0.00", Split::SelfSpouse}; }

const Claim kClaims[] = {
    {"Expenses in Employment", "PEXPENSE", {{"Description of Expense", "DESCRIPT"}, Claimed("EXP_PAID")}},
    {"Superannuation",
     "SSUP_ANN",
     {{"Company", "COMPANY"}, {"Policy Type", "POLIC_TYPE"}, Claimed("PREM_PAID")},
     HasPremium},
    {"PRSA Contributions", "SSUP_ANN", {{"Provider", "PROVIDER"}, Claimed("TOTAMT")}, HasPrsa, false},
    {"Capital Allowances", "P_CAPALL", {{"Type of Asset", "TYPE_ASS"}, Claimed("ALL_CLAMED")}},
};

void PrintExpensesInEmployment() {
  if (std::ranges::all_of(kClaims, [](const Claim& claim) { return claim.Rows().empty(); }))
    return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);
  TFRMREPORTLAYOUT report("Expenses in Employment", {.schedule = "Schedule 11.10b"});
  std::vector<std::vector<double>> sums;
  for (const Claim& claim : kClaims) {
    const std::vector<Row> rows = claim.Rows();
    sums.push_back({0, 0});
    if (rows.empty()) continue;
    report.Title(claim.title);
    ScheduleSheet sheet(report, claim.columns);
    for (const Row& row : rows) sheet.Add(row);
    sums.back() = {sheet.Sum("", ScheduleSheet::Self), sheet.Sum("", ScheduleSheet::Spouse)};
  }
  report.Together([&] {
    report.Title("Summary");
    report.Columns({{""}, {"Self", Place::Decimal}, {"Spouse", Place::Decimal}});
    for (size_t i = 0; i < sums.size(); ++i) {
      if (kClaims[i].isInEverySummary || sums[i] != std::vector<double>{0, 0})
        report.Row(AmountTexts(kClaims[i].title + QString(":"), sums[i]));
    }
    PrintTotals(report, "Report Totals ", AddedUp(sums), OtherCurrency::Always);
  });
  report.Show();
}

const ReportClass kClass("TFrmRepExpensesinEmployment", PrintExpensesInEmployment);
}  // namespace
