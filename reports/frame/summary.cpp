/*
 * Writes a table with the client's, the spouse's and the joint amount on each line, and keeps
 * running sums for the closing line.
 */
#include "reports/frame/summary.h"

Summary::Summary(PrintFlow& report, const QString& firstCaption) : report_(report) {
  report.Columns({{firstCaption}, {"Self", Place::Decimal}, {"Spouse", Place::Decimal}, {"Total", Place::Decimal}});
}

void Summary::Add(const QString& caption, double self, double spouse) {
  // One amount is enough: 0 and 50 print a line.
  if (IsAmount(self) || IsAmount(spouse)) AddAlways(caption, self, spouse);
}

void Summary::AddAlways(const QString& caption, double self, double spouse) {
  Print(caption, self, spouse);
  self_ += self;
  spouse_ += spouse;
  hasAmounts_ = hasAmounts_ || IsAmount(self) || IsAmount(spouse);
}

void Summary::Print(const QString& caption, double self, double spouse) {
  report_.Row(AmountTexts(caption, {self, spouse, self + spouse}));
}

void Summary::Totals(const QString& caption) { PrintTotals(report_, caption, Sums()); }
