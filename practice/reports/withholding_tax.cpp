#include "practice/reports/practice_list.h"

namespace {

void PrintWithholdingTax(const ReportBy& by, const QString& taxYear) {
  const PracticeRows trades("TRADE", taxYear);
  PracticeList list({.title = "Withholding Tax Report",
                     .heading = "Tax Year " + taxYear,
                     .columns = {{"Accounts\nYear End"},
                                 AmountColumn("Withholding Tax\nFor Credit Period"),
                                 AmountColumn("Interim\nRefunds")},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients(by.Order())) {
    if (!by.Holds(client) || !trades.Has(client)) continue;
    const Row first = trades.First(client);
    list.Add(client, {first.Text("YEAR_END"), TwoDecimals(first.Get("SUFFERED")), TwoDecimals(first.Get("REFUNDED"))});
    for (const Row& trade : trades.Of(client))
      list.Below({Labelled("Business Name:", trade.Text("COMP_NAM")), Labelled(by.staff.name, by.Initials(client))});
  }
  list.ShowList();
}

const PromptedReport kClass("TFRMREPWITHHOLDINGTAX", "Withholding Tax ", [](ReportPrompt& prompt) {
  const auto* by = prompt.Ask<ReportByQuestion>();
  const auto* year = prompt.Ask<YearQuestion>();
  prompt.OnOk([=] { PrintWithholdingTax(by->Answer(), year->Answer()); });
});

}  // namespace
