#include "facts/trades.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/rents.h"
#include "returnforms/panels/trade_columns.h"

// What belongs to all trades, let property, and Irish income from which no tax was deducted.

namespace {

/// Which of the three pages of trades show the person's dealing in development land: "1 3".
QString TradesWithLand(Who who) {
  const auto isOwnDealing = [&](const Row& trade) { return DealsInLand(trade) && IsClients(trade) == (who == "SELF"); };
  const std::vector<TradeColumn> columns = TradeColumns();
  QStringList numbers;
  for (size_t i = 0; i < columns.size(); ++i) {
    if (std::ranges::any_of(columns[i].trades, isOwnDealing)) numbers << QString::number(i + 1);
  }
  return numbers.join(' ');
}

const BoxPanels kBoxes{
    {.heading = "All trades together",
     .boxes = {{"Artists’ exemption", "S35", "S36", Fmt::None2, SumArtistsExemptIncome},
               {"Withholding tax suffered on professional fees", "TH9", "TH10", Fmt::None2,
                SumOf(TRADEQuery, "SUFFERED")},
               {"Income from residential development land", "TH104", "TH105", Fmt::None2,
                SumOf(TRADEQuery, "DLANDINC", DealsInLand)},
               {"Numbers of the trades that have it", "TH106", "TH107", Stands::Centre, TradesWithLand}}},
    Rents(),
    RentalAllowancesAndLosses(),
    AmountsAs(Fmt::None2, UntaxedIrishIncome()),
};

const RegisterPages kRegistered{
    Form11Page(8, "2002", "Rents and untaxed Irish income", kBoxes),
    Form11Page(8, "2003", "Rents and untaxed Irish income", kBoxes),
};

}  // namespace
