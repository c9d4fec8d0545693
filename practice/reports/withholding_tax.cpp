/*
 * Lists the withholding tax suffered and refunded for the clients of a staff member who have a
 * trade in the chosen year. The client's own line carries the amounts of his first trade, and
 * below it comes one line per trade with the business name.
 */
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
    const auto amounts = [](const Row& trade) {
      return PrintTexts{TwoDecimals(trade.Get("SUFFERED")), TwoDecimals(trade.Get("REFUNDED"))};
    };
    // The check for trades above makes sure that front() has a row to give.
    const std::vector<Row>& ofClient = trades.Of(client);
    list.Add(client, PrintTexts{ofClient.front().Text("YEAR_END")} + amounts(ofClient.front()));
    for (const Row& trade : ofClient) {
      const PrintTexts name{Labelled("Business Name:", trade.Text("COMP_NAM")),
                            Labelled(by.staff.name, by.Initials(client))};
      // The first trade is known by its address, so the loop must go by reference over the same
      // vector; a copy would never match. With trades of 100 and 40, the 100 stands in the
      // client's line and the 40 beside the second name.
      list.Below(&trade == &ofClient.front() ? name : name + amounts(trade));  // the first one's stand above
    }
  }
  list.ShowList();
}

const PromptedReport kClass("TFRMREPWITHHOLDINGTAX", "Withholding Tax ", [](ReportPrompt& prompt) {
  const auto* by = prompt.Ask<ReportByQuestion>();
  const auto* year = prompt.Ask<YearQuestion>();
  prompt.OnOk([=] { PrintWithholdingTax(by->Answer(), year->Answer()); });
});

}  // namespace
