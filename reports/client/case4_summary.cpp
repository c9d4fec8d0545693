// Case IV income by source, as the computation gathers it.
#include "computation/income_totals.h"
#include "reports/frame/summary.h"

namespace {
// One line of the summary. The amount is a plain function pointer, so the lambdas in the table
// must not capture anything; each is called once for the client and once for the spouse.
struct Source {
  const char* caption;
  double (*amount)(const IncomeRecords& income, Who who);
  bool makesAReport = true;  // when the client has nothing else
};

// The order here is the order of printing. Taxed interest adds three figures together, and patent
// royalties leave out the client's or spouse's own patents, which the computation holds within the
// same figure.
const Source kSources[] = {
    {"Dealing In/Or Development Land", [](auto& r, auto who) { return r.caseIV.Of(who).developmentLand; }},
    {"Income Settled On Children", [](auto& r, auto who) { return r.caseIV.Of(who).settlements; }},
    {"Income For Administration Of Estates", [](auto& r, auto who) { return r.caseIV.Of(who).estates; }},
    {"Income From Covenants", [](auto& r, auto who) { return r.caseIV.Of(who).covenants; }},
    {"Irish Taxed Interest",
     [](auto& r, auto who) {
       const CaseIVFigures& of = r.caseIV.Of(who);
       return of.loanStocks + of.depositInterest + of.specialSavings;
     }},
    {"Other Profits/Income", [](auto& r, auto who) { return r.caseIV.Of(who).otherProfits; }},
    {"Non Exempt Patent Royalties",
     [](auto& r, auto who) { return r.caseIV.Of(who).patentRoyalties - r.caseIV.Of(who).ownPatents; }},
    {"Other Earnings", [](auto& r, auto who) { return r.caseIV.Of(who).otherEarnings; }},
    {"Maintenance Received", [](auto& r, auto who) { return r.maintenance.Of(who).gross; }, false},
    {"UK Interest (Subject To Irish Tax)", [](auto& r, auto who) { return r.uk.Of(who).taxedInterest; }},
    {"Foreign Income (Subject To Irish Tax)", [](auto& r, auto who) { return r.foreign.Of(who).Taxed(); }},
    {"Annuities", [](auto& r, auto who) { return r.caseIV.Of(who).annuities; }, false},
};

void PrintCase4Summary() {
  const IncomeRecords income = GatherIncomeRecords(LoadMenuRec(ReportClient()), session.DBConnectStr);
  TFRMREPORTLAYOUT report("Case IV Summary", IncomeHead("Schedule 11.42"));
  report.Title("Schedule D Case IV  Income Summary");
  Summary summary(report);
  bool hasData = false;
  for (const Source& source : kSources) {
    const double self = source.amount(income, "SELF"), spouse = source.amount(income, "SPOUSE");
    summary.Add(source.caption, self, spouse);
    // Maintenance and annuities are listed and added like the rest but do not count as data. With
    // annuities of 500 and nothing else, hasData stays false and the client is told that there is
    // no data; with other earnings of 10 as well, both lines are printed.
    hasData = hasData || (source.makesAReport && (IsAmount(self) || IsAmount(spouse)));
  }
  // Lines have already been added by now, but the report is left without being shown.
  if (!hasData) return report.TellNoData(kNoRelevantData);
  summary.Totals();
  report.Show();
}

const ReportClass kClass("TfrmRepCase4Summary", PrintCase4Summary);
}  // namespace
