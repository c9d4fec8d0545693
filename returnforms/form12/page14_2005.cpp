/*
 * Fills a page mainly from the marital status record, ReturnParam.MarStat, and from functions that
 * take a person. The rent boxes read that record when they are asked for their value, so they show
 * the return that is current then, not the one at start-up. Rent has a single field per box, with
 * the spouse's left empty, while Job Assist and shares have one for each person.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/panels/income_abroad.h"

// Work across the border, health expenses, rent paid, Job Assist and new shares.

namespace {

// Returns a reference to the shared record, so nothing read through it is a snapshot.
const TMarStatRec& MarStat() { return ReturnParam.MarStat; }

QString RentedHome() { return JoinLines({MarStat().RENT_AD1, MarStat().RENT_AD2, MarStat().RENT_AD3}); }
QString LandlordsAddress() { return JoinLines({MarStat().LAD1, MarStat().LAD2, MarStat().LAD3}); }

// Makes one of four boxes that compare the same RENT_TYPE with different texts, so at most one of
// them is ticked. The match is exact: a type worded in any other way ticks none. The function
// keeps the bare pointer, so the landlord must be a string literal or something else that lives as
// long as the page.
Box RentPaidTo(const char* caption, const char* field, const char* landlord) {
  return {caption, field, "", Fmt::TickIf, [landlord] { return MarStat().RENT_TYPE == landlord; }};
}

Box YearOfJobAssist(const char* caption, int year) {
  // The field names follow from the number: year 2 gives Y2 for the client and Y2S for the spouse.
  const QString field = 'Y' + QString::number(year);
  // Text that is no number turns into 0, which matches none of the years 1 to 3, so all three
  // boxes stay without a tick.
  return {caption, field, field + 'S', Fmt::TickIf,
          [year](Who who) { return GetRevenueJobAssistYear(who).toInt() == year; }};
}

// Serves both as the condition for the tenancy box and as its content, so the two can't disagree.
// It must be initialised before the panels that copy it.
const BoxFigure kTenancyBegan = Status(&TMarStatRec::TEN_DATE);

// The country is a constant that depends on no data, so the condition on the whole cross-border
// panel is what keeps it off other returns. The rent paid comes from PREVIOUS, which page 8 also
// reads when the landlord isn't resident.
const BoxPanels kBoxes{
    OnlyIf(SumGbNiEmploymentTbRel,
           BoxPanel{.heading = "Cross-border relief",
                    .boxes = {{"Country of the employment", "COUNTRY", "COUNTRYS", Stands::Centre, Always("UK")},
                              {"Split-year treatment applies", "SY1/SY2", "SYS1/SYS2", Fmt::YesNoIf,
                               Status(&TMarStatRec::SPLITYRS, &TMarStatRec::SPLITYRSP)},
                              CrossBorderIncome()}}),
    {.heading = "Health expenses", .boxes = {HealthExpensesRelief()}, .columns = ""},
    {.heading = "Rent paid for one's home",
     .boxes = {{"Address of the home", "ADDRESS", "", Stands::Left, RentedHome},
               RentPaidTo("Paid to a private landlord", "PAY1", "Private Landlord"),
               RentPaidTo("Paid to an agent", "PAY2", "Agent"),
               RentPaidTo("Paid to a business", "PAY3", "Business"),
               RentPaidTo("Paid to a landlord who is not resident", "PAY4", "Non-res Landlord"),
               {"Name of the landlord", "LANDLORD", "", Stands::Left, Status(&TMarStatRec::LNAME)},
               {"Address of the landlord", "LADDRESS", "", Stands::Left, LandlordsAddress},
               CharacterBoxes("PPS number of the landlord", "LTAXNO", "", Status(&TMarStatRec::LLTAXNO)),
               OnlyIf(kTenancyBegan, {"The tenancy began on", "TENDATE", "", Stands::Centre, kTenancyBegan}),
               {"Rent paid", "RENT", "", Fmt::BlankRaised, Status(&TMarStatRec::PREVIOUS)}},
     .columns = ""},
    {.heading = "Revenue Job Assist",
     .boxes = {{"Employer", "EMPNAME", "EMPNAMES", Stands::Left, GetJobAssistEmployer},
               YearOfJobAssist("First year of the claim", 1),
               YearOfJobAssist("Second year", 2),
               YearOfJobAssist("Third year", 3)}},
    {.heading = "New shares bought by an employee",
     .boxes = {{"Cost of the shares", "SHARECOST", "SHARECOSTS", Fmt::BlankRaised, SumOtherAllowances},
               {"Date of purchase", "PURDATE", "PURDATES", Stands::Centre, GetOtherAllowanceSharePurchaseDate},
               {"Claimed in earlier years", "PREVYR", "PREVYRS", Fmt::BlankRaised,
                SumOtherAllowancePriorYearsClaimed}}},
};

const RegisterPages kRegistered{AndLater(Form12Page(14, "2005", "Other reliefs", kBoxes, "RELIEFAMTS"))};

}  // namespace
