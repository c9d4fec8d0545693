// Outgoings and charges on income by kind, as they were entered.
#include "reports/frame/schedule_report.h"
#include "reports/frame/summary.h"

namespace {
struct Kind {
  const char* caption;
  // A table may stand here more than once, with another column each time.
  std::vector<std::pair<const char*, const char*>> amounts;  // table and column
  bool isPartOfLast = false;                                 // and so in no total
};

// An entry marked as part of the last must follow the one that contains its amounts. TOTAMT of
// SSUP_ANN is counted in the first entry and shown again in the second.
const Kind kKinds[] = {
    {"Expenses In Employment",
     {{"PEXPENSE", "EXP_PAID"}, {"SSUP_ANN", "PREM_PAID"}, {"SSUP_ANN", "TOTAMT"}, {"P_CAPALL", "ALL_CLAMED"}}},
    {"of which PRSA Contributions", {{"SSUP_ANN", "TOTAMT"}}, true},
    {"Preferential Loan Interest (Interest Paid + BLK Amount)", {{"P_PRE_LO", "INT_PAID"}, {"P_PRE_LO", "BIK_AMT"}}},
    {"Loan Interest", {{"P_BRIDGE", "INT_PAID"}}},
    {"Other Outgoings", {{"P_COVE", "AMOUNT"}, {"P_EXPAND", "AMOUNT"}, {"P_OTH_OU", "GROSS"}}},
    {"Retirement Annuities", {{"P_RETIR", "PREM_PAID"}}},
    {"Rent Etc. Paid To Non-Residents", {{"P_PAY_RE", "GROSS"}}},
};

void PrintSummaryOfOutgoings() {
  TFRMREPORTLAYOUT report("Summary of Outgoings", IncomeHead("Schedule 11.44"));
  report.Title("Summary Of Outgoings And Charges On Income");
  Summary summary(report);
  for (const Kind& kind : kKinds) {
    double self = 0, spouse = 0;
    // The condition chooses the variable that is added to; a row that is not the client's goes to
    // the spouse.
    for (const auto& [table, column] : kind.amounts)
      for (const Row& row : ReportRows(table)) (IsClients(row) ? self : spouse) += row.Number(column);
    // Add counts a line in the totals, while Print just shows it. A TOTAMT of 500 thus raises the
    // total by 500, not 1000.
    if (!kind.isPartOfLast)
      summary.Add(kind.caption, self, spouse);
    else if (IsAmount(self) || IsAmount(spouse))
      summary.Print(kind.caption, self, spouse);
  }
  const Row marStat = ReportRow("MAR_STAT");
  // Maintenance has a column for each person in one row, so it cannot go through the loop above.
  summary.Add("Maintenance Paid", marStat.Number("MAN_PAID"), marStat.Number("MANSPPAID"));
  // Asked after the last Add, when all amounts are known. The report is then left without being
  // shown.
  if (!summary.HasAmounts()) return report.TellNoData();
  summary.Totals("Report Totals  ");
  report.Show();
}

const ReportClass kClass("TFrmRepSummaryOutgoings", PrintSummaryOfOutgoings);
}  // namespace
