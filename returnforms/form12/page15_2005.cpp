#include "returnforms/core/return_pages.h"
#include "returnforms/panels/capital_gains.h"

// Chargeable gains, from the year's summary.

namespace {

/// A loss of the later period stands against a gain of the first at the same rate.
bool HasRefund() {
  return std::ranges::any_of(QStringList{"SELF_20", "SELF_40", "SP_20", "SP_40"}, [](const QString& gains) {
    return CGT_SUMQuery->FieldByName(gains + 'A').Number() > 0 && CGT_SUMQuery->FieldByName(gains + 'B').Number() < 0;
  });
}

const BoxPanels kBoxes{GainsAndLosses(), GainsOfInitialPeriod(), GainsOfLaterPeriod(),
                       Replacing(CapitalGainsRefund(),
                                 {{"Claim for a refund of capital gains tax paid", "T80", "", Fmt::Tick, HasRefund}})};

const RegisterPages kRegistered{Form12Page(15, "2005", "Chargeable gains", kBoxes, "REFNO")};

}  // namespace
