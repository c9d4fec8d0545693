#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/accounts_abroad.h"
#include "returnforms/panels/investments.h"

// Accounts and funds opened abroad, income not shown elsewhere, charges and medical insurance.

namespace {

BoxFigure Charges(QString TOtherCharges::*detail) {
  return [detail](Who who) { return GetOtherChargesDetails(who).*detail; };
}

BoxPanel IntermediaryOfNewFunds() {
  BoxPanel panel = Without("TE19 TE20 TE22", NewNonEuOffshoreFunds());
  panel.columns = "";
  panel.note = "The funds themselves stand on page 12.";
  return panel;
}

/// From 2003 on the benefits of a foreign employment have no box of their own.
const BoxFigure kOtherEarnings =
    ChangingIn(2003, SumOtherEarningsAndProfits, Plus(SumOtherEarningsAndProfits, SumRemittanceBenefitsInKind));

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
    {.heading = "Charges",
     .boxes = {{"Payments to non-residents", "S1", "SP1", Fmt::None2, SumPaymentsToNonResidentsGross},
               {"Maintenance, covenants and other charges", "S2", "SP2", Fmt::None2, CalcTotalChargesPaid, 0, 2002},
               {"Maintenance, covenants and charges paid in full", "S2", "SP2", Fmt::None2,
                CalcChargesPaidNotTaxDeducted, 2003},
               {"Other charges paid under deduction of tax", "S2_TAXD", "SP2_TAXD", Fmt::None2,
                SumChargesPaidTaxDeducted, 2003},
               {"Tax was deducted", "S3", "S3SP", Fmt::Tick, TickChargesPaidNetOfTax},
               {"Kind of charge", "TH7", "TH11", Stands::Left, Charges(&TOtherCharges::Kind)},
               {"Paid to", "TH8", "TH12", Stands::Left, Charges(&TOtherCharges::Payee)},
               {"Address of the payee", "TH9", "TH13", Stands::Left, Charges(&TOtherCharges::Address)},
               {"Relationship of the payee", "TH10", "TH14", Stands::Left, Charges(&TOtherCharges::Relation)}}},
    {.heading = "Medical insurance",
     .boxes = {{"Net premiums", "S37", "S38", Fmt::None2, SumMedicalInsuranceNetPremiums},
               OnlyIf(SumMedicalInsuranceNetPremiums,
                      {"Insurer", "S40", "S40SP", Stands::Left, GetMedicalInsurerName})}},
};

const RegisterPages kRegistered{
    Form11Page(13, "2002", "Accounts abroad, charges", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(13, "2003", "Accounts abroad, charges", AmountsAs(Fmt::None2, kBoxes), "TH16 TH17"),
};

}  // namespace
