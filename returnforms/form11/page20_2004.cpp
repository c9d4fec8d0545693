#include "returnforms/core/return_pages.h"
#include "returnforms/panels/capital_gains.h"

// Disposals of the year by kind of asset; for 2004 with the gains and losses, for 2005 with the reliefs.

namespace {

constexpr char kTitle[] = "Chargeable gains";
const RegisterPages kRegistered{
    IfSwitchedOn(Form11Page(20, "2004", kTitle, {Disposals(), ConnectedParties(), GainsAndLosses()})),
    AndLater(Form11Page(20, "2005", kTitle, {Disposals(), ConnectedParties(), CapitalGainsReliefs()}, "T55 T59 T63")),
};

}  // namespace
