/*
 * Lays out page 16 for 2002 and 2003 from one list of panels. The form has a single pair of boxes
 * for four different credits, so OtherCredits gathers them per person, and both the amount and its
 * label are derived from that same list.
 */
#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/reliefs.h"

// Reliefs and tax credits.

namespace {

/// What shares the boxes of other credits, each with its name.
std::vector<std::pair<const char*, double>> OtherCredits(Who who) {
  const double subscriptions = CalcTradeUnionRelief(ReturnParam.TheClientYear(), who, ReturnParam.AllSched.TRADE_U);
  // Subscriptions enter multiplied by STAND_RATE, not as CalcTradeUnionRelief returns them. The
  // rent figure belongs to the client's column; the spouse gets 0 there.
  return {{"Significant Buildings", SumSignificantBuildingExpenditure(who)},
          {"Trade Union Subs...", subscriptions * ReturnParam.LiaPara.STAND_RATE},
          {"Rent Allowance", who == "SELF" ? ReturnParam.MarStat.PREVIOUS : 0},
          {"Revenue Job Assist", CalcRevenueJobAssistAllowance(who)}};
}

double TotalOfOtherCredits(Who who) {
  double total = 0;
  for (const auto& [name, amount] : OtherCredits(who)) total += amount;
  return total;
}

QString KindOfOtherCredits(Who who) {
  const double total = TotalOfOtherCredits(who);
  for (const auto& [name, amount] : OtherCredits(who)) {
    // A credit that equals the total is the sole one and lends its name: 0, 40, 0, 0 gives "Trade
    // Union Subs...". With 40 and 100 the total of 140 exceeds both, and the collective name
    // follows.
    if (amount > 0 && total <= amount) return name;
  }
  return total > 0 ? "Other Credits" : "";
}

const BoxPanels kBoxes{
    PermanentHealthInsurance(),
    InvestmentsAndGifts(),
    Sportspersons(),
    {.heading = "Other credits",
     .boxes = {{"Kind of credit", "N11", "N11SP", Stands::Left, KindOfOtherCredits},
               {"Amount", "N51", "N52", Fmt::None2, TotalOfOtherCredits}}},
};

const RegisterPages kRegistered{
    Form11Page(16, "2002", "Reliefs and tax credits", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(16, "2003", "Reliefs and tax credits", AmountsAs(Fmt::None2, kBoxes)),
};

}  // namespace
