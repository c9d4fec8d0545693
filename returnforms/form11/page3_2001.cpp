/*
 * Lays out page 3 for 2001. The first panel sums stored columns of TRADEQuery per person; the
 * remaining panels come ready-made, and AmountsAs sets the amount format of the last two.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/rents.h"

// The trades' preceding year, rents, and Irish interest.

namespace {

// TH1 to TH4 are the client's and TH5 to TH8 the spouse's, so the fields of a row lie four apart;
// TH9 and TH10 form a row of their own.
const BoxPanels kBoxes{
    {.heading = "Trades: review of the preceding year, and withholding tax",
     .boxes = {{"Adjusted profit of the corresponding period", "TH1", "TH5", Fmt::None2,
                SumOf(TRADEQuery, "ADJPROF_01")},
               {"Profit assessed in the preceding year", "TH2", "TH6", Fmt::None2, SumOf(TRADEQuery, "PROFASS_01")},
               {"Additional income assessable", "TH3", "TH7", Fmt::None2, SumOf(TRADEQuery, "ADDINC_01")},
               {"Additional income tax due", "TH4", "TH8", Fmt::None2, SumOf(TRADEQuery, "ADDTAX_01")},
               {"Withholding tax suffered on professional fees", "TH9", "TH10", Fmt::None2,
                SumOf(TRADEQuery, "SUFFERED")}}},
    Rents(),
    RentalAllowancesAndLosses(),
    AmountsAs(Fmt::None2, UntaxedIrishIncome()),
    AmountsAs(Fmt::None2, TaxedInterest()),
};

const RegisterPages kRegistered{Form11Page(3, "2001", "Rents and Irish interest", kBoxes)};

}  // namespace
