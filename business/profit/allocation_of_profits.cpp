// The client's part of a partnership's adjusted profit, as the computation last stored it.
#include "business/profit/adjusted_profit.h"
#include "platform/forms/messages.h"
#include "reports/frame/report_layout.h"

namespace {
// Prints how the stored profit is divided and keeps the client's part. The checks go from the kind
// of business to its figures, so that the message names the first thing that is missing.
void PrintAllocationOfProfits() {
  const Business business = Business::Selected();
  if (business.OnlyRow("TRADE").Logical("TRADE")) return ShowMessage("This Company Is Not A Partnership");
  if (business.Rows("AP_PROFI").empty()) return ShowError("Profit Per Accounts Has Not Been Entered.");
  const Partnership partnership(business);
  if (!IsAmount(partnership.salaries)) return ShowMessage("Partner Salaries are zero and may not have been Entered");
  const Value computed = business.OnlyRow("AP_PROFI").Get("ADJ_PROF");
  // Only an empty value counts as not computed; a profit of 0 is printed.
  if (computed.IsEmpty()) return ShowError(kProfitNotComputed);
  const double profit = computed.Number();
  // With a profit of 50000, salaries of 20000, a share of 40 percent and an own salary of 8000,
  // `net` is 30000 and `clients` is 12000 + 8000 = 20000.
  const double net = profit - partnership.salaries, clients = partnership.PartnersProfit(profit);

  TFRMREPORTLAYOUT report("Allocation of Profits", BusinessHead());
  report.Title("PARTNERSHIP ALLOCATION OF PROFITS");
  report.Columns({{""}, {"", Place::Decimal}});
  report.Row(AmountTexts("Adjusted Profit/Loss", {profit}));
  report.Group("LESS: Partners Salaries");
  report.Row(AmountTexts("    Partners Salaries", {partnership.salaries}));
  report.Total(AmountTexts("Profit/Loss Net of Salaries", {net}));
  report.Group("Taxpayers Share");
  report.Row(AmountTexts("    " + FormatFixed(net) + " @ " + FormatFixed(partnership.sharePercent) + " %",
                         {partnership.ShareOfRest(profit)}));
  report.Row(AmountTexts("ADD : Taxpayers Salary", {partnership.ownSalary}));
  report.Total(AmountTexts("Taxpayers Adjusted Trading Profit/Loss", {clients}));
  // Stored before the preview opens, and left out in a session that only reads.
  StoreProfitResults(business, {{"PTR_ADJ_P", clients}});
  report.Preview();
}

const ReportClass kClass("TFrmAP_Rep_Allocation_Profits", PrintAllocationOfProfits);
}  // namespace
