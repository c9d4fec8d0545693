/*
 * Works out closing figures that a row lacks. Each balance of the row's table names an opening
 * column, a closing column and the function that adds up between them. That function works on a
 * copy, which replaces the row only if a closing figure above zero comes out. The result says
 * whether the row was changed.
 */
#include "utilities/common/closing_figures.h"

#include "common/cgt_functions.h"
#include "common/tax_years.h"
#include "entry/income/chargeable_assets.h"
#include "entry/income/trades.h"

namespace {

struct Balance {
  const char *table, *opening, *closing;
  void (*addUp)(Row& row, int yr1);
};

const Balance kBalances[] = {
    {"TRADE", "CAP_FWD", "CAP_CFWD", RetotalCapitalAllowances},
    {"TRADE", "LOSSES_309", "LOSS_C_FWD", [](Row& trade, int) { RetotalLosses(trade); }},
    {"DISPOSAL", "LOSS_BFD", "LOSS_CFD", AddUpLosses},
};

}  // namespace

bool WorkOutClosingFigures(const QString& table, Row& row) {
  // An acquisition kept its closing figure. Without one its loss was used, in whatever year that was claimed.
  if (table == "DISPOSAL" && !IsDisposal(row)) return false;
  bool isChanged = false;
  for (const Balance& balance : kBalances) {
    // An opening 500 with a closing 0 goes on; a closing figure already there is kept.
    if (table != balance.table || row.Number(balance.opening) <= 0 || row.Number(balance.closing) != 0) continue;
    Row closed = row;
    balance.addUp(closed, GetCalendarYearOfTaxYear(row.Text("YEAR")));
    if (closed.Number(balance.closing) <= 0) continue;
    row = closed;
    isChanged = true;
  }
  return isChanged;
}
