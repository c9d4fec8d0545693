/*
 * Lays out page 13 for 2002 and 2003, which differ in two ways. Funds outside the EU appear only
 * in part in 2002, and foreign benefits in kind lose their box in 2003 and join other earnings.
 */
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/accounts_abroad.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/reliefs.h"

// Accounts and funds opened abroad, income not shown elsewhere, charges and medical insurance.

namespace {

// Changes only its own copy of the shared panel.
BoxPanel IntermediaryOfNewFunds() {
  BoxPanel panel = Without("TE19 TE20 TE22", NewNonEuOffshoreFunds());
  panel.columns = "";
  panel.note = "The funds themselves stand on page 12.";
  return panel;
}

/// From 2003 on the benefits of a foreign employment have no box of their own.
const BoxFigure kOtherEarnings =
    ChangingIn(2003, SumOtherEarningsAndProfits, Plus(SumOtherEarningsAndProfits, SumRemittanceBenefitsInKind));

// One figure feeds both the description and TH18, so they change together. Earnings of 2,000 and
// benefits of 300 show as 2,000 and 300 in 2002, but as 2,300 in 2003. The row of TH16 must end in
// 2002, or the benefits would be shown twice.
const BoxPanels kBoxes{
    NewBankAccounts(),
    Until(2002, IntermediaryOfNewFunds()),
    From(2003, NewNonEuOffshoreFunds()),
    {.heading = "Income from sources not shown elsewhere",
     .boxes = {{"Kinds of income", "DESC_OTHIN", "", Stands::Left, KindsOfOtherIncome(kOtherEarnings)},
               {"Dealing in development land", "F20", "F21", Fmt::None2, SumDevelopmentLandDealingProfit},
               {"Benefits in kind of a foreign employment", "TH16", "TH17", Fmt::None2, SumRemittanceBenefitsInKind, 0,
                2002},
               {"Other earnings and profits", "TH18", "TH19", Fmt::None2, kOtherEarnings}}},
    Charges(),
    MedicalInsurance(),
};

const RegisterPages kRegistered{
    Form11Page(13, "2002", "Accounts abroad, charges", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(13, "2003", "Accounts abroad, charges", AmountsAs(Fmt::None2, kBoxes), "TH16 TH17"),
};

}  // namespace
