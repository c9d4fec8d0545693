#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Employments and what an employee spends on them.

namespace {

const BoxPanels kBoxes{
    OnlyIn(2004, IrishDividends()),
    OnlyIn(2004, IncomeReceived()),
    OnlyIn(2005, LoanStockAndRoyalties()),
    {.heading = "Employments subject to PAYE",
     .boxes = {OnlyIn(2004, OneOrMany("Employer", "P3_13_DESC", "P3_13_DESCSP", CountPayeEmployments, GetPayeEmployer)),
               OnlyIn(2005, OneOrMany("Employers", "P3_13_DESC", "P3_13_DESCSP", CountPayeEmployments,
                                      GetPayeEmployersList, 3)),
               {"Gross income", "FR13", "FR14", Fmt::Blank2, SumPayeEmploymentGross}}},
    {.heading = "Employments not subject to PAYE",
     .boxes = {OnlyIn(2004,
                      OneOrMany("Employer", "P_16DESC", "P_16DESCSP", CountNonPayeEmployments, GetNonPayeEmployer)),
               OnlyIn(2005, OneOrMany("Employers", "P_16DESC", "P_16DESCSP", CountNonPayeEmployments,
                                      GetNonPayeEmployersList, 3)),
               {"Gross income", "FR22", "FR23", Fmt::Blank2, SumNonPayeEmploymentGross}}},
    {.heading = "Lump sums and other payments from an employment",
     .boxes = {{"Amount received", "P3_18_PAYS", "P3_18PAYSP", Fmt::Blank2, SumEmploymentOtherPayments},
               {"Kind of payment", "P3_18NAT_S", "P3_18NATSP", Fmt::Text, GetEmploymentOtherPaymentType},
               {"Amount chargeable to tax", "FR25", "FR26", Fmt::Blank2, SumEmploymentPaymentsChargeable}}},
    {.heading = "Public sector employments",
     .boxes = {{"Gross income", "FR13_A", "FR14_A", Fmt::Blank2, SumPublicSectorEmploymentGross},
               OnlyIn(2004, OneOrMany("Employer", "PUB_NAME", "PUB_NAME_SP", CountPublicSectorEmployments,
                                      GetPublicSectorEmployer)),
               OnlyIn(2005, OneOrMany("Employer", "PUB_NAME", "PUB_NAME_SP", CountPublicSectorEmployments,
                                      GetPublicSectorEmploymentEmployer, 3))}},
    {.heading = "Claimed against income from employments",
     .boxes = {{"Kind of expenses", "EMPLOY1S", "EMPLOY2S", Fmt::Text, GetEmploymentExpenseDescription},
               {"Employers", "EMP_NAME", "EMP_NAME_SP", Fmt::Text, GetEmploymentExpenseEmployers, 2005},
               {"Expenses", "P419EXP_S", "P419EXP_SP", Fmt::Blank3, SumEmploymentExpensesPaid},
               {"Capital allowances", "P419CAP_S", "P419CAP_SP", Fmt::Blank3, SumEmploymentCapitalAllowancesClaimed},
               {"Pension contributions not deducted by the employer", "P419SUP_S", "P419SUP_SP", Fmt::Blank3,
                SumPensionPremiumsNotDeductedByEmployer},
               {"Total", "FR27", "FR28", Fmt::Blank1,
                SumRaised(SumEmploymentExpensesPaid, SumEmploymentCapitalAllowancesClaimed,
                          SumPensionPremiumsNotDeductedByEmployer)}}},
};

void FillF11Page102004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page102005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Employments";
const RegisterPages kRegistered{
    Form11Page(10, "2004", kTitle,
               "W REFNO TAXNO BCODE P_16DESC FR22 FR23 P3_18_PAYS P3_18PAYSP P3_18NAT_S P3_18NATSP FR25 FR26 "
               "P419CAP_S P419CAP_SP P419SUP_S P419SUP_SP FR27 FR28 FR34 FR35 VarNoPrefLoansSelf "
               "VarNoPrefLoansSpouse P419EXP_S P419EXP_SP EMPLOY2S EMPLOY1S P_16DESCSP P3_11_TYPE P3_11_TYPESP FR7 "
               "FR8 FR7_TAXD FR8_TAXD FR13 FR14 P3_13_DESC P3_13_DESCSP FR9 FR10 FR13_A FR14_A PUB_NAME PUB_NAME_SP",
               FillF11Page102004, kBoxes),
    Form11Page(10, "2005", kTitle,
               "W REFNO TAXNO BCODE FR3 FR4 P3_10_IN_S P3_10_INSP P3_10TXD_S P3_10TXDSP P_16DESC FR22 FR23 "
               "P3_18_PAYS P3_18PAYSP P3_18NAT_S P3_18NATSP FR25 FR26 P419CAP_S P419CAP_SP P419SUP_S P419SUP_SP FR27 "
               "FR28 FR34 FR35 VarNoPrefLoansSelf VarNoPrefLoansSpouse P419EXP_S P419EXP_SP EMP_NAME EMP_NAME_SP "
               "EMPLOY2S EMPLOY1S P_16DESCSP FR13 FR14 P3_13_DESC P3_13_DESCSP FR13_A FR14_A PUB_NAME PUB_NAME_SP",
               FillF11Page102005, kBoxes),
};

}  // namespace
