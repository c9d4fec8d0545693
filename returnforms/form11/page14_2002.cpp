/*
 * Lays out page 14 for 2002 and 2003, which differ only in their PRSA panel.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/loans.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"

// Retirement annuities, PRSAs and interest on loans.

namespace {

// The two switches leave no year with both PRSA panels: 2002 takes Prsas without F12, 2003 takes
// PrsasOf2003.
const BoxPanels kBoxes{
    RetirementAnnuities(), Until(2002, Without("F12", Prsas())), From(2003, PrsasOf2003()), HomeLoan(),
    InvestmentLoan(),      ArtistsAndMedicalInsurance(),
};

const RegisterPages kRegistered{
    Form11Page(14, "2002", "Pensions and loans", AmountsAs(Fmt::None2, kBoxes), "S27 S27SP"),
    Form11Page(14, "2003", "Pensions and loans", AmountsAs(Fmt::None2, kBoxes), "S27 S27SP"),
};

}  // namespace
