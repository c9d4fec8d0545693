#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/reliefs.h"

// Retirement annuities, PRSAs and interest on loans.

namespace {

Box OfLoans(const Box& box) { return OnlyIf(CountBusinessInvestmentLoans, box); }
Box OfOnlyLoan(const Box& box) { return OnlyIf(IsOne(CountBusinessInvestmentLoans), box); }

const BoxPanels kBoxes{
    RetirementAnnuities(),
    {.heading = "Personal Retirement Savings Accounts",
     .boxes = {{"Contributes to a PRSA", "S50", "S52", Fmt::TickIf, SumPrsaPremiumsPaid, 0, 2002},
               Until(2002, Blanks("S51 S53")),
               {"Premiums paid", "S54", "S55", Fmt::None2, SumPrsaPremiumsPaid},
               {"Provider", "S56", "S57", Stands::Left, GetPrsaContributionProvider},
               {"Certificate PRSA 1", "S58", "S59", Fmt::Tick, TickPrsa1},
               {"Certificate PRSA 1 (Net Pay)", "S60", "S61", Fmt::Tick, TickPrsa1NetPay},
               {"Certificate PRSA 2 AVC (Net Pay)", "S62", "S63", Fmt::Tick, TickPrsa2AvcNetPay},
               {"Date on which it began", "S64", "S65", Stands::Centre, GetPrsaStartDate},
               {"Paid directly to the provider", "F12", "F13", Fmt::None2, SumPrsaPaidDirectly, 2003},
               Unprinted({"", "PRSA_D", "PRSA_DS", Fmt::None2, SumPrsaPaidDirectly, 2003}),
               {"The PRSA is the employer's", "S66/S67", "S68/S69", Fmt::YesNoIf, HasPrsaEmployerContributionS66, 0,
                2002},
               {"Deducted from the salary", "S70", "S71", Fmt::None2, SumPrsaDeductedFromSalary},
               {"The employer contributes", "S72/S73", "S74/S75", Fmt::YesNoIf, HasPrsaEmployerContributionS72, 0,
                2002},
               {"Contributed by the employer", "S76", "S77", Fmt::None2, SumPrsaEmployerContributionsTotal},
               {"Paid after the year and claimed in it", "S78", "S79", Fmt::None2, SumPrsaNextYearPaymentsClaimed},
               {"Total claimed", "S80", "S81", Fmt::None2, SumPrsaTotalClaimed}}},
    HomeLoan(),
    {.heading = "Loan to invest in a company",
     .boxes = {OfLoans(
                   {"Lender", "S26", "S26SP", Stands::Left,
                    Either(IsOne(CountBusinessInvestmentLoans), GetBusinessInvestmentLenderName, Always("Various"))}),
               OfLoans({"Purpose", "S28", "S28SP", Stands::Centre, Always("Business Investment")}),
               OfLoans({"Amount of the loan", "S29", "S29SP", Fmt::None2, SumBusinessInvestmentLoanAmount}),
               OfOnlyLoan({"Date of the loan", "S30", "S30SP", Stands::Centre, GetBusinessInvestmentLoanDate}),
               Unprinted(OfOnlyLoan({"", "TAKENS", "TAKENSP", Stands::Centre, GetBusinessInvestmentLoanTakenDate})),
               OfLoans({"Preferential loan", "S33/S34", "S33SP/S34SP", Fmt::YesNoIf, HasPreferentialLoan}),
               {"Interest paid", "S31", "S32", Fmt::None2, SumBusinessInvestmentLoanInterest}}},
    ArtistsAndMedicalInsurance(),
};

const RegisterPages kRegistered{
    Form11Page(14, "2002", "Pensions and loans", AmountsAs(Fmt::None2, kBoxes), "S27 S27SP"),
    Form11Page(14, "2003", "Pensions and loans", AmountsAs(Fmt::None2, kBoxes), "S27 S27SP"),
};

}  // namespace
