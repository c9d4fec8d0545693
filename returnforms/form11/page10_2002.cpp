/*
 * Lays out page 10 for 2002 and 2003 from one list, in which Until(2002, ...) and From(2003, ...)
 * choose the panels. The return of 2002 has tax on pay and three shared panels of benefits. That
 * of 2003 has social welfare and a single benefits panel, built here. The remaining panels stand
 * in both years.
 */
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/employments.h"

// Work abroad, income outside PAYE, expenses and benefits in kind.

namespace {

// Anything but "Y" in AWAY, a blank included, counts as no claim.
bool ClaimsReductionForAbsence(Who who) { return LookupFieldByOwner(who, P_CARQuery, "AWAY") == "Y"; }

// The total of 2003 adds the same six figures that have rows above it, so a new kind of benefit
// must go into both places. A car at 3,000 and a van at 500, with nothing else, give 3,500. The
// employer's medical insurance premiums follow the total and are not in it. The description "Misc
// BIK" depends on the figure for other benefits and has no box for the spouse.
const BoxPanels kBoxes{
    ForeignEarningsDeduction(),
    PayOutsidePaye(),
    Until(2002, TaxOnPay()),
    From(2003, SocialWelfare()),
    LumpSums(),
    EmploymentExpenses(),
    Until(2002, CompanyCar()),
    Until(2002, PreferentialLoan()),
    Until(2002, OtherAndTotalBenefits()),
    From(2003,
         BoxPanel{
             .heading = "Benefits in kind",
             .boxes = {{"Company car", "BIK_CAR", "BIK_CAR_SP", Fmt::None2, SumBikCarBenefit},
                       {"Reduction for working away from the place of business", "BIK_ALTREDUCT", "BIK_ALTREDUCT_SP",
                        Fmt::TickIf, ClaimsReductionForAbsence},
                       {"Van", "BIK_VAN", "BIK_VAN_SP", Fmt::None2, SumBikVanBenefit},
                       {"Preferential loans", "BIK_LOAN", "BIK_LOAN_SP", Fmt::None2, SumBikPreferentialLoanBenefit},
                       {"Medical insurance", "BIK_MED", "BIK_MED_SP", Fmt::None2, SumMedicalInsuranceBik},
                       {"Employer's contributions to a PRSA", "BIK_PRSA", "BIK_PRSA_SP", Fmt::None2, SumEmployersPrsa},
                       {"Other benefits", "BIK_MISC", "BIK_MISC_SP", Fmt::None2, SumOtherAndAccommodationBikNonMedical},
                       OnlyIf(SumOtherAndAccommodationBikNonMedical,
                              {"Kind of the other benefits", "BIK_MISC_DESC", "", Stands::Centre, Always("Misc BIK")}),
                       {"Total benefits in kind", "FR34", "FR35", Fmt::None2,
                        TotalOf{{SumBikCarBenefit, SumBikVanBenefit, SumBikPreferentialLoanBenefit,
                                 SumMedicalInsuranceBik, SumEmployersPrsa, SumOtherAndAccommodationBikNonMedical}}},
                       {"Medical insurance premiums paid by the employer", "E37", "E38", Fmt::None2,
                        SumMedicalInsuranceEmployerPremiums}}}),
};

// The last argument names further fields, separated by spaces. The return of 2003 has four more
// than that of 2002, so the two cannot share one call.
const RegisterPages kRegistered{
    Form11Page(10, "2002", "Employments and benefits", AmountsAs(Fmt::None2, kBoxes),
               "VarNoPrefLoansSelf VarNoPrefLoansSpouse"),
    Form11Page(10, "2003", "Employments and benefits", AmountsAs(Fmt::None2, kBoxes),
               "VarNoPrefLoansSelf VarNoPrefLoansSpouse EMPL_BEAR_COSTS_S_YES EMPL_BEAR_COSTS_S_NO "
               "EMPL_BEAR_COSTS_SP_YES EMPL_BEAR_COSTS_SP_NO"),
};

}  // namespace
