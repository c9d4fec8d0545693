/*
 * Shows voluntary contributions, PRSA certificates and the shared panel of pension contributions,
 * less two of its fields. All the values come from functions that take a person.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/pensions.h"

// Contributions to pension schemes and PRSAs.

namespace {

// Field names hold for one page only: S22 is the spouse's net pay relief here, but the tick for
// trade union subscriptions on page 13. A search for a field must take its page into account.
const BoxPanels kBoxes{
    {.heading = "Additional voluntary contributions",
     .boxes = {{"A sportsperson who has retired", "S1/S2", "S3/S4", Fmt::YesNoIf, HasSportspersonPermanentCessation},
               {"Relieved under a net pay arrangement", "S21", "S22", Fmt::BlankRaised, SumAvcNetPay},
               {"Claimed already", "S24", "S25", Fmt::BlankRaised, SumAvcClaimed},
               {"Paid in an earlier year, without relief so far", "S31", "S32", Fmt::BlankRaised,
                SumAvcClaimedPreviousYear}}},
    {.heading = "PRSA certificates",
     .boxes = {{"Certificate PRSA 1", "S58", "S59", Fmt::Tick, TickPrsa1Certificate},
               {"Certificate PRSA 1 (Net Pay)", "S60", "S61", Fmt::Tick, TickPrsa1NetPayCertificate},
               {"Certificate PRSA 2 AVC (Net Pay)", "S62", "S63", Fmt::Tick, TickPrsa2AvcNetPayCertificate},
               {"PRSA contributions claimed already", "S35", "S36", Fmt::BlankRaised, SumPrsaClaimed}}},
    Without("S56 S70", PensionContributions()),
};

const RegisterPages kRegistered{AndLater(Form12Page(9, "2005", "Pension contributions", kBoxes))};

}  // namespace
