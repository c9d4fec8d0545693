// Gross income by schedule and case, as the computation gathers it.
#include "computation/income_totals.h"
#include "reports/frame/summary.h"

namespace {
// Takes the gross income of both persons in one call and lists it by schedule. The amounts pass
// through Summary, which can then tell whether there were any and print the totals.
void PrintIncomeSummary() {
  const auto [self, spouse] = GatherIncome(LoadMenuRec(ReportClient()), session.DBConnectStr);
  TFRMREPORTLAYOUT report("Gross Income Summary", IncomeHead("Schedule 11.0"));
  report.Title("Gross Income Summary");
  Summary summary(report, "Income Type");
  // Only a heading: it has no amounts, and the indented cases below belong to it.
  report.Row({"SCHEDULE D"});
  summary.Add("    Case I & II", self.caseI_II, spouse.caseI_II);
  summary.Add("    Case III", self.caseIII, spouse.caseIII);
  summary.Add("    Case IV", self.caseIV, spouse.caseIV);
  summary.Add("    Case V", self.caseV, spouse.caseV);
  summary.Add("SCHEDULE E", self.scheduleE, spouse.scheduleE);
  summary.Add("SCHEDULE F", self.scheduleF, spouse.scheduleF);
  // Can be asked only after all the lines are added.
  if (!summary.HasAmounts()) return report.TellNoData(kNoRelevantData);
  summary.Totals();
  report.Show();
}

const ReportClass kClass("TfrmRepIncomeSummary", PrintIncomeSummary);
}  // namespace
