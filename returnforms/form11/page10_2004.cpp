/*
 * Lays out page 10 for 2004 and the years after it from one list. OnlyIn(2004, ...) and From(2005,
 * ...) split what changed: 2004 has Irish dividends and income received, later years have loan
 * stock and royalties. The boxes for employers are split in the same way, while the gross incomes
 * are common to all these years.
 */
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/investments.h"

// Employments and what an employee spends on them.

namespace {

// Both halves of an employer pair use the same box names, so their years must not overlap. From
// 2005 on the other getter is used and OneOrMany gets a further argument.
const BoxPanels kBoxes{
    OnlyIn(2004, IrishDividends()),
    OnlyIn(2004, IncomeReceived()),
    From(2005, LoanStockAndRoyalties()),
    {.heading = "Employments subject to PAYE",
     .boxes = {OnlyIn(2004, OneOrMany("Employer", "P3_13_DESC", "P3_13_DESCSP", CountPayeEmployments, GetPayeEmployer)),
               From(2005, OneOrMany("Employers", "P3_13_DESC", "P3_13_DESCSP", CountPayeEmployments,
                                    GetPayeEmployersList, 3)),
               {"Gross income", "FR13", "FR14", Fmt::BlankCut, SumPayeEmploymentGross}}},
    {.heading = "Employments not subject to PAYE",
     .boxes = {OnlyIn(2004,
                      OneOrMany("Employer", "P_16DESC", "P_16DESCSP", CountNonPayeEmployments, GetNonPayeEmployer)),
               From(2005, OneOrMany("Employers", "P_16DESC", "P_16DESCSP", CountNonPayeEmployments,
                                    GetNonPayeEmployersList, 3)),
               {"Gross income", "FR22", "FR23", Fmt::BlankCut, SumNonPayeEmploymentGross}}},
    LumpSums(),
    {.heading = "Public sector employments",
     .boxes = {{"Gross income", "FR13_A", "FR14_A", Fmt::BlankCut, SumPublicSectorEmploymentGross},
               OnlyIn(2004, OneOrMany("Employer", "PUB_NAME", "PUB_NAME_SP", CountPublicSectorEmployments,
                                      GetPublicSectorEmployer)),
               From(2005, OneOrMany("Employer", "PUB_NAME", "PUB_NAME_SP", CountPublicSectorEmployments,
                                    GetPublicSectorEmploymentEmployer, 3))}},
    EmploymentExpenses(),
};

constexpr const char* kTitle = "Employments";
// AndLater carries the entry of 2005 on to the years that follow, so a change to its panels
// reaches those years too.
const RegisterPages kRegistered{
    Form11Page(10, "2004", kTitle, kBoxes, "FR34 FR35 VarNoPrefLoansSelf VarNoPrefLoansSpouse"),
    AndLater(Form11Page(10, "2005", kTitle, kBoxes, "FR34 FR35 VarNoPrefLoansSelf VarNoPrefLoansSpouse")),
};

}  // namespace
