/*
 * Lays out page 16 from 2004 on. One list serves the 2004 page and its 2005 successor, and the
 * year filters inside it decide which panels a given year gets.
 */
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"

// Charges and deductions, retirement annuities, PRSAs.

namespace {

// Other income and payments leave this page after 2004 and stand on page 15 from 2005. The fixed
// words in TH7 and TH11 hang on the sum of the other charges; without OnlyIf they would appear on
// a return that has none.
const BoxPanels kBoxes{
    OnlyIn(2004, OtherIncome()),
    OnlyIn(2004, OtherPayments()),
    {.heading = "Charges paid under deduction of tax",
     .boxes = {{"Covenants to incapacitated persons", "DEEDS_A", "DEEDS_A_SP", Fmt::BlankRaised,
                SumCovenantsForIncapacitatedPersons},
               {"Covenants to persons aged 65 or over", "DEEDS_B", "DEEDS_B_SP", Fmt::BlankRaised,
                SumCovenantsForPersonsOver65},
               {"Other charges", "OTH", "OTH_SP", Fmt::BlankRaised, SumOtherOutgoingsGrossTaxDeducted},
               OnlyIf(SumOtherOutgoingsGrossTaxDeducted,
                      {"Kind of the other charges", "TH7", "TH11", Stands::Centre, Always("Other Charges")})}},
    RetirementAnnuities(),
    From(2005, PensionContributions()),
};

constexpr const char* kTitle = "Charges, retirement annuities and PRSAs";
const RegisterPages kRegistered{
    Form11Page(16, "2004", kTitle, kBoxes),
    AndLater(Form11Page(16, "2005", kTitle, kBoxes)),
};

}  // namespace
