/*
 * Builds two panels for company directors by handing an extra box or a condition to shared
 * builders.
 */
#include "returnforms/form12d/director_panels.h"

#include "facts/employments.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/form12/income_panels.h"

BoxPanels DirectorReturnsToWhom() {
  const auto address = [] {
    // front() needs a row, so the box depends on CountTrades.
    const Row trade = RowsOf(TRADEQuery).front();
    return JoinLines({trade.Text("AD1"), trade.Text("AD2"), trade.Text("AD3")});
  };
  return WhoReturnsToWhom({OnlyIf(CountTrades, {"Business address", "TH4", "", Stands::Left, address})});
}

BoxPanel AllDirectorships() { return Directorships("Directorships", 6, IsDirectorship); }
