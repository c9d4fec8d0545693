/*
 * Describes page 4 of the 2001 return as a table of panels and registers it for that year. A box
 * ties the names of its fields, with a second one where the spouse has a column, to a function
 * that works out the figure for a person. Where details may need a schedule, the box also carries
 * the note to print and the member of the schedule flags that belongs to it. The small functions
 * at the top serve the boxes that either name one source or payer or refer to a schedule.
 */
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/investments.h"

// Irish income received under deduction of tax, employments and pensions.

namespace {

using Flags = TF11ScheduleFlags;

// Two covenants and maintenance that counts as 1 give 3. The box for the kind of income needs this
// count beside OnlySourceReceived, so a new kind of source has to be added to both functions.
int CountSourcesReceived(Who who) {
  return CountCovenantIncomes(who) + HasMaintenanceReceived(who) + CountSettlementIncomes(who) +
         CountEstateIncomes(who);
}
// The answer fits only when CountSourcesReceived gives 1. With several sources the first test that
// holds would win, and with none the last line would still say "Estate", so the count has to be
// looked at first.
QString OnlySourceReceived(Who who) {
  if (CountCovenantIncomes(who) > 0) return "Covenent";
  if (HasMaintenanceReceived(who)) return "Maintenance";
  return CountSettlementIncomes(who) > 0 ? "Irish Settlements" : "Estate";
}

// Employers, pension payers and payers outside PAYE share this note and this flag. The count and
// the name must speak of the same records, or the name could stand for the wrong payer.
Box Payer(const char* caption, const char* field, const BoxFigure& count, const BoxFigure& name) {
  return NameOrSchedule(caption, field, count, name, "See Attached Schedule 11.10", &Flags::Employments);
}

// The person is fixed here, because FR31 and FR32 are two separate boxes set beside each other.
// The amount tested is the one that FR15 and FR16 show.
Box SocialWelfareNote(const char* field, Who who) {
  return SeeSchedule("", field, For(who, SumSocialWelfarePensionPaymentAmount), "See Schedule 11.10",
                     &Flags::Employments);
}

// It has to stand above kRegistered: objects in one source file are initialised in the order of
// their definition, and the registration reads this table.
const BoxPanels kBoxes{
    With(LoanStockAndRoyalties(), {Unprinted({"", "FR5", "FR6", Fmt::None2, SumPatentRoyalties}),
                                   SeeSchedule("Details of the royalties", "P3_10SCHED", CountPatentRoyalties,
                                               "See attached Schedule 11.47", &Flags::PatentRoyalties)}),
    With(IncomeReceived(), {{"Tax deducted", "FR33", "", Fmt::None2, CalcTaxDeductedFromIncomeReceived},
                            NameOrSchedule("Kind of income", "P3_11_TYPE", CountSourcesReceived, OnlySourceReceived,
                                           "See attached Schedule 11.6a,11.42a,11.9a", &Flags::Settlements)}),
    IrishDividends(),
    {.heading = "Employments, pensions and social welfare",
     .boxes = {{"Employments subject to PAYE", "FR13", "FR14", Fmt::None2, SumPayeEmploymentGross},
               Payer("Employer", "P3_13_DESC", CountPayeEmployments, GetPayeEmployer),
               {"Social welfare pension", "FR15", "FR16", Fmt::None2, SumSocialWelfarePensionPaymentAmount},
               Beside("Kind of social welfare pension",
                      {SocialWelfareNote("FR31", "SELF"), SocialWelfareNote("FR32", "SPOUSE")}),
               {"Disability and unemployment benefit", "FR17", "FR18", Fmt::None2,
                SumSocialWelfareDisabilityUnemploymentBenefit},
               {"Other pensions subject to PAYE", "FR19", "FR20", Fmt::None2, SumOtherPayePensionGross},
               Payer("Payer of the pension", "P3_15DESC", CountOtherPayePensions, GetOtherPayePensionPayer),
               {"Employments and pensions not subject to PAYE", "FR22", "FR23", Fmt::None2,
                SumNonPayeEmploymentAndPensionGross},
               Payer("Their employer or payer", "P3_16DESC", CountNonPayeEmploymentsAndPensions,
                     GetNonPayeEmploymentOrPensionEmployer),
               {"Total benefits in kind", "FR34", "FR35", Fmt::None2, CalcTotalBenefitsInKind},
               {"Tax deducted from all of these", "FR21", "FR24", Fmt::None2, SumEmploymentTax}}},
    LumpSums(),
    With(EmploymentExpenses(), {SeeSchedule("Details", "P4_19_DESC",
                                            Plus(SumEmploymentExpensesPaid, SumEmploymentCapitalAllowancesClaimed,
                                                 SumPensionPremiumsNotDeductedByEmployer),
                                            "See attached Schedule 11.10b", &Flags::EmploymentExpenses)}),
    CompanyCar(),
};

// The last argument lists three field names in one string, parted by spaces. No box written out in
// the table above uses them.
const RegisterPages kRegistered{
    Form11Page(4, "2001", "Irish income, employments", AmountsAs(Fmt::None2, kBoxes), "FR29 FR30 P3_12_SCHE")};

}  // namespace
