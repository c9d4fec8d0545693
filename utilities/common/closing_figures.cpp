#include "utilities/common/closing_figures.h"

#include "common/tax_years.h"
#include "entry/income/chargeable_assets.h"
#include "entry/income/trades.h"

namespace {

struct Balance {
  const char* table;
  QStringList openings;
  const char* closing;
  void (*addUp)(Row& row, int yr1);
};

const Balance kBalances[] = {
    {"TRADE", {"CAP_FWD"}, "CAP_CFWD", RetotalCapitalAllowances},
    {"TRADE", {"LOSSES_307", "LOSSES_309"}, "LOSS_C_FWD", [](Row& trade, int) { RetotalLosses(trade); }},
    {"DISPOSAL", {"LOSS_BFD"}, "LOSS_CFD", AddUpLosses},
};

}  // namespace

bool WorkOutClosingFigures(const QString& table, Row& row) {
  bool isChanged = false;
  for (const Balance& balance : kBalances) {
    const auto isFilled = [&](const QString& opening) { return row.Number(opening) > 0; };
    if (table != balance.table || row.Number(balance.closing) != 0) continue;
    if (std::ranges::none_of(balance.openings, isFilled)) continue;
    Row closed = row;
    balance.addUp(closed, GetCalendarYearOfTaxYear(row.Text("YEAR")));
    if (closed.Number(balance.closing) <= 0) continue;
    row = closed;
    isChanged = true;
  }
  return isChanged;
}
