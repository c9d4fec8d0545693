/*
 * Lists income from abroad as a table of fields and functions, with no calculation of its own.
 * Whole panels that other pages can share are mixed with panels written out here. Each entry names
 * the client's field first, then the spouse's, and the function is given the person.
 */
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/panels/income_abroad.h"

// Income from the United Kingdom and other countries, in euro.

namespace {

// United States dividends are shown gross, but Canadian ones net with their tax in a box of its
// own, so the two amounts aren't on the same footing. The Irish tax is one figure for both
// countries. Exempt income leaves out payments for an injury, which have a panel on page 8.
const BoxPanels kBoxes{
    UkDistributions(),
    {.heading = "Dividends from the United States and Canada",
     .boxes = {{"United States, gross", "US_S", "US_SP", Fmt::BlankCut, SumRosUsDividends},
               {"Canada, net", "CAN_NET_S", "CAN_NET_SP", Fmt::BlankCut, SumRosCanadianDividendsNet},
               {"Canadian tax", "CANIT_S", "CANIT_SP", Fmt::BlankCut, SumRosCanadianDividendsForeignTax},
               {"Irish tax deducted", "IRLTAX_CANUSDIV_S", "IRLTAX_CANUSDIV_SP", Fmt::BlankRaised,
                SumUsCanadianDividendIrishTax}}},
    PensionsAbroad(),
    EmploymentsAbroad(),
    {.heading = "Rents, interest and other income from the United Kingdom",
     .boxes = {{"Income", "UKINC_F1205_S", "UKINC_F1205_SP", Fmt::BlankCut, SumUkRentInterestOtherIncomeInEuro},
               {"Tax deducted", "UKTAX_F1205_S", "UKTAX_F1205_SP", Fmt::BlankRaised, SumUkRentInterestOtherTaxInEuro}}},
    {.heading = "Other income from abroad",
     .boxes = {{"Source", "OTHSO_F1205_S", "OTHSO_F1205_SP", Stands::Left, GetForeignIncomeSources},
               {"Income", "OTHFI_F1205_S", "OTHFI_F1205_SP", Fmt::BlankCut, SumForeignIncomeTotalInEuro},
               {"Foreign tax", "OTHFT_F1205_S", "OTHFT_F1205_SP", Fmt::BlankRaised, SumForeignTaxTotalInEuro}}},
    {.heading = "Exempt income from abroad",
     .boxes = {{"Source", "FOREXN_S", "FOREXN_SP", Stands::Left, GetForeignExemptIncomeSourcesNotInjury},
               {"Income", "FOREX_S", "FOREX_SP", Fmt::BlankCut, SumForeignExemptIncomeNotInjuryInEuro}}},
};

const RegisterPages kRegistered{AndLater(Form12Page(7, "2005", "Income from abroad", kBoxes))};

}  // namespace
