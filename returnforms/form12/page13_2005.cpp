/*
 * Builds the panels of one page of the 2005 form and registers the page, both through constants,
 * so the work happens while static objects are initialised and nothing here is called by name.
 * Most boxes name a field for the client, a field for the spouse and one function that is asked
 * about either person. The panels must stand above the registration, because constants in a file
 * are initialised from top to bottom.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/college_fees.h"
#include "returnforms/panels/incentives.h"
#include "returnforms/panels/reliefs.h"

// Students, subscriptions, one's own home, sportspersons and seafarers.

namespace {

// The name and the relationship both start from StudentsOf(who), so the two boxes describe the
// same student.
QString Student(Who who) { return GetCollegeStudent(StudentsOf(who)); }
QString Relationship(Who who) { return GetCollegeFeeField("TOWHOM", StudentsOf(who)); }

BoxPanel ServiceCharges() {
  // Only the two named fields are taken from the larger panel, under a new heading. The column
  // headings are cleared on this local copy.
  BoxPanel panel = Only("N35 N56", InvestmentsAndGifts(), "Service charges");
  panel.columns = "";
  return panel;
}

const BoxPanels kBoxes{
    {.heading = "Student for whom the college fees were paid",
     .boxes = {OfOnlyStudent("Name", "STUDENTNAME_S", "STUDENTNAME_SP", Student),
               OfOnlyStudent("Relationship", "RELATION_S", "RELATION_SP", Relationship)}},
    {.heading = "Trade union",
     .boxes = {{"Subscriptions were paid", "S22", "S22SP", Fmt::TickIf, SumTradeUnionSubscriptions}}},
    {.heading = "Home under a renewal scheme",
     .boxes = {{"Owner-occupier's relief", "DES_S", "DES_SP", Fmt::BlankRaised, SumOwnerOccupierRelief}}},
    ServiceCharges(),
    With(Only("N62 N68", Sportspersons()),
         {{"Sport", "SPORTPROF_S", "SPORTPROF_SP", Stands::Left, GetSportspersonProfession}}),
    {.heading = "Seafarer allowance",
     .boxes = {{"Employment", "SEAFEMP_S", "SEAFEMP_SP", Stands::Left, GetSeafarerAllowanceDescription},
               {"Days at sea", "SEAFDAYS_S", "SEAFDAYS_SP", Stands::Right, GetSeafarerAllowanceDays}}},
};

const RegisterPages kRegistered{AndLater(Form12Page(13, "2005", "Reliefs and tax credits", kBoxes, "N36 N57"))};

}  // namespace
