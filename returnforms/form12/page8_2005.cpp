/*
 * Shows exempt injury payments and what each person pays out: rent to a landlord abroad, charges,
 * maintenance and covenants. Maintenance has two panels with opposite conditions, so the same
 * amount and date go into one set of fields or the other. Two figures are worked out here, from
 * the marital status record and from a query, and the others come from functions shared with the
 * rest of the program.
 */
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/figures.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/return_pages.h"

// Payments for a personal injury, and what a person pays to others by obligation.

namespace {

double RentToLandlordAbroad() {
  // The text must be the same as the one page 14 uses for its tick, or the rent would vanish from
  // here. Other kinds of landlord give 0. There is no person to ask about, hence the empty field
  // for the spouse.
  return ReturnParam.MarStat.RENT_TYPE == "Non-res Landlord" ? ReturnParam.MarStat.PREVIOUS : 0;
}

double CovenantsAllowed(Who who) {
  // The restricted amount is read ready-made, from a separate column for each person, and isn't
  // derived from the gross amounts on this page.
  return COMP_PARQuery->FieldByName(who == "SELF" ? "COV_UT_S" : "COV_UT_SP").Number();
}

// The gross amount adds two of the sums that also feed the ticks: 2,000 to an incapacitated adult
// and 1,500 to a person over 65 give 3,500. The function behind the tick for a minor isn't part of
// that sum.
const BoxPanels kBoxes{
    {.heading = "Exempt income from payments for a personal injury",
     .boxes = {{"Income", "PERS_INJ", "PERS_INJ_SP", Fmt::BlankRaised, SumForeignExemptInjuryIncome},
               {"Tax deducted", "TAX_PINJ", "TAX_PINJ_SP", Fmt::BlankRaised, SumForeignExemptInjuryTax}}},
    {.heading = "Annual payments",
     .boxes = {{"Rent paid to a landlord who is not resident", "NONRES", "", Fmt::BlankRaised, RentToLandlordAbroad},
               {"Retainable charges", "RETAIN", "RETAIN_SP", Fmt::BlankRaised, SumOtherOutgoingsGross},
               {"Date of payment", "RETDATE", "RETDATE_SP", Stands::Centre, GetOtherOutgoingDate}}},
    OnlyIf(No(IsMaintenancePaidNetOfTax),
           BoxPanel{.heading = "Maintenance paid without deduction of tax",
                    .boxes = {{"Amount paid", "MAINT", "MAINT_SP", Fmt::BlankRaised, GetMaintenancePaid},
                              {"Date", "M_DATE", "M_DATE_SP", Stands::Centre, GetMaintenancePaymentDate}}}),
    OnlyIf(IsMaintenancePaidNetOfTax,
           BoxPanel{.heading = "Maintenance paid under deduction of tax",
                    .boxes = {{"Amount paid", "M_TAX", "M_TAX_SP", Fmt::BlankRaised, GetMaintenancePaid},
                              {"Date", "MTAX_D", "MTAX_D_SP", Stands::Centre, GetMaintenancePaymentDate}}}),
    {.heading = "Deeds of covenant",
     .boxes = {{"To an incapacitated minor, not one's own child", "MINOR", "MINOR_SP", Fmt::TickIf,
                CovenantsToMinorOfOthers},
               {"To an incapacitated adult", "P_AD", "PAD_SP", Fmt::TickIf, SumCovenantsForIncapacitatedPersons},
               {"To a person aged 65 or over", "OV65", "OV65_SP", Fmt::TickIf, SumCovenantsForPersonsOver65},
               {"Name of the covenantee", "COVNAME", "COVNAME_SP", Stands::Left, GetCovenantee},
               {"Relationship", "COVREL", "COVREL_SP", Stands::Left, GetCovenantRelation},
               {"Date of the deed", "COVDATE", "COVDATE_SP", Stands::Centre, GetCovenantDate},
               {"Gross amount paid to adults", "COVGROSS", "COVGROSS_SP", Fmt::BlankRaised,
                Plus(SumCovenantsForIncapacitatedPersons, SumCovenantsForPersonsOver65)},
               {"Amount allowed after the restriction", "REST", "REST_SP", Fmt::BlankRaised, CovenantsAllowed}}},
};

const RegisterPages kRegistered{AndLater(Form12Page(8, "2005", "Exempt income and charges", kBoxes))};

}  // namespace
