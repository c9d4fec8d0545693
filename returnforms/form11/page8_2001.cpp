/*
 * Describes page 8 of the 2001 return, with marital status, allowances and health expenses, and
 * registers it. Shared panels make up most of it; the boxes written out here read the marital
 * status record or call sums for a person.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/family.h"

// Marital status and personal allowances.

namespace {

// The reference in E32 has a condition that is always true, so it does not depend on any expenses
// or premiums. E29 reads one member of the record and has no field for the spouse.
const BoxPanels kBoxes{
    MaritalStatusAndSpouse(),
    HomeCarerClaim(),
    {.heading = "Age",
     .boxes = {{"Date of birth, if 65 or over", "E13", "E14", Stands::Centre, GetDateOfBirthIfAged65}}},
    Blindness(),
    DependentRelatives(),
    With(ChildCredits(), {SeeSchedule("Children claimed for", "E23", ClaimsChildCredit, "See attached Schedule 11.13",
                                      &TF11ScheduleFlags::Children)}),
    EmployedCarer(),
    {.heading = "Health expenses and medical insurance",
     .boxes = {{"Health expenses that were not reimbursed", "E29", "", Fmt::None2, Status(&TMarStatRec::UNREM_TOT)},
               {"Premiums paid", "E30", "E31", Fmt::None2, SumMedicalInsurancePremiumsPaid},
               {"Premiums paid by an employer", "E37", "E38", Fmt::None2, SumMedicalInsuranceEmployerPremiums},
               {"Insurer", "E39", "", Stands::Left, GetMedicalInsurerName},
               SeeSchedule("Details", "E32", Always(true), "See attached Schedule 11.43",
                           &TF11ScheduleFlags::Allowances)}},
};

const RegisterPages kRegistered{Form11Page(8, "2001", "Status and allowances", kBoxes)};

}  // namespace
