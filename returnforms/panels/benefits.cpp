/*
 * Lays out benefits in kind and an employer's shares as panels of boxes. A row gives a caption,
 * the client's field, the spouse's field, a format and, where it has one, the function for the
 * figure; numbers after that bound the years of the row. The functions are handed over here, not
 * called. Several panels write to the same fields, such as F10 and F11, with different figures, so
 * the choice of panel decides what a field holds.
 */
#include "returnforms/panels/benefits.h"

#include "returnforms/core/benefit_boxes.h"

BoxPanel CompanyCar() {
  // FillBikCarFields is attached to the first row alone. The rows after it name fields and their
  // layout without a figure, except the last, which has a sum of its own. A slash joins the field
  // for yes and the field for no.
  return {
      .heading = "Company car",
      .boxes = {{"Make and model", "P420MAM_S", "P420MAM_SP", Stands::Left, FillBikCarFields},
                {"Year of manufacture", "P420YOM_S", "P420YOM_SP", Stands::Centre},
                {"Original market value", "P420OMV_S", "P420OMV_SP", Stands::Right},
                {"Total annual mileage", "P420TAM_S", "P420TAM_SP", Stands::Right},
                {"Business mileage", "P420TPM_S", "P420TPM_SP", Stands::Right},
                {"The employer bears running costs", "EMPL_BEAR_COSTS_S_YES/EMPL_BEAR_COSTS_S_NO",
                 "EMPL_BEAR_COSTS_SP_YES/EMPL_BEAR_COSTS_SP_NO", Stands::AsYesNo},
                {"Road tax borne by the employer", "ROAD_TAX_S", "ROAD_TAX_SP", Stands::AsTick},
                {"Insurance borne by the employer", "INSURANCE_S", "INSURANCE_SP", Stands::AsTick},
                {"Service and repairs borne by the employer", "SERVICE_REPAIR_S", "SERVICE_REPAIR_SP", Stands::AsTick},
                {"Private fuel borne by the employer", "PRIVATE_FUEL_S", "PRIVATE_FUEL_SP", Stands::AsTick},
                {"Reimbursed to the employer", "FR36", "FR37", Fmt::BlankRaised, SumCarBikReimbursements}}};
}

BoxPanel PreferentialLoan() {
  // The particulars are meant for exactly one loan. With several, the yes or no still stands, but
  // sums would mislead: loans at 3 and 4 per cent would show a rate of 7.
  const BoxFigure hasOne = IsOne(CountBikPreferentialLoans);
  return {.heading = "Preferential loan",
          .boxes = {
              {"Has a preferential loan", "PREFLOANYESSELF/PREFLOANNOSELF", "PREFLOANYESSPOUSE/PREFLOANNOSPOUSE",
               Fmt::YesNoIf, HasBikPreferentialLoan},
              OnlyIf(hasOne, {"Kind of loan", "P420TOL_S", "P420TOL_SP", Stands::Left, GetPreferentialLoanType}),
              OnlyIf(hasOne, {"Amount of the loan", "P420AOL_S", "P420AOL_SP", Fmt::None2, SumPreferentialLoanValue}),
              OnlyIf(hasOne, {"Rate of interest, per cent", "P420ROI_S", "P420ROI_SP", Fmt::None2,
                              SumPreferentialLoanInterestRate}),
              OnlyIf(hasOne, {"Interest paid", "P420IP_S", "P420IP_SP", Fmt::None2, SumPreferentialLoanInterestPaid})}};
}

BoxPanel OtherAndTotalBenefits() {
  // The total has its own function and doesn't add up the boxes of this panel, so a new row here
  // leaves it unchanged.
  return {
      .heading = "Benefits in kind",
      .boxes = {{"Accommodation and other benefits", "P420OB_S", "P420OB_SP", Fmt::None2, SumOtherAndAccommodationBik},
                {"Total benefits in kind", "FR34", "FR35", Fmt::None2, CalcTotalBenefitsInKind}}};
}

BoxPanel BenefitsByKind() {
  // "Misc BIK" is a constant: without the condition it would stand even for a person who has no
  // other benefits.
  return {.heading = "Benefits in kind",
          .boxes = {{"Shares", "F10", "F11", Fmt::BlankCut, SumOtherBikShares},
                    {"Employer's contributions to a PRSA", "BIK_PRSA", "BIK_PRSA_SP", Fmt::BlankCut, SumEmployersPrsa},
                    {"Other benefits", "BIK_MISC", "BIK_MISC_SP", Fmt::BlankCut, SumRemainingBenefits},
                    OnlyIf(SumRemainingBenefits, {"Kind of the other benefits", "BIK_MISC_DESC_S", "BIK_MISC_DESC_SP",
                                                  Stands::Centre, Always("Misc BIK")})}};
}

BoxPanel ShareOptions() {
  // F12 and F13 change in 2003: up to 2002 they hold the whole deferred benefit, from then on the
  // part issued by 28 March, while later shares go to F12_A and F13_A. The tick changes in the
  // same year. Ranges of rows that share a field must not overlap, or two figures would compete
  // for it.
  return {.heading = "Share options",
          .boxes = {{"Chargeable benefit", "F10", "F11", Fmt::None2, SumShareBikTotal},
                    {"The tax is deferred", "DIDSELFDEFERSHARES", "DIDSPOUSEDEFERSHARES", Fmt::TickIf,
                     ChangingIn(2003, SumDeferredShareBik, HasSharesIssuedByMarch28)},
                    {"Benefit on which the tax is deferred", "F12", "F13", Fmt::None2, SumDeferredShareBik, 0, 2002},
                    {"Benefit of shares issued by 28 March, tax deferred", "F12", "F13", Fmt::None2,
                     SumShareBikIssuedByMarch28, 2003},
                    {"Benefit of shares issued from 30 June on", "F12_A", "F13_A", Fmt::None2,
                     SumShareBikIssuedFromJune30, 2003},
                    {"Relevant tax on shares issued from 30 June on", "F32", "F33", Fmt::None2,
                     SumShareRelevantTaxIssuedFromJune30, 2003}}};
}

BoxPanel ShareBenefits() {
  return {.heading = "Share options and other share benefits",
          .boxes = {{"Chargeable benefit", "F10", "F11", Fmt::BlankCut, SumShareBikTotal},
                    {"Relevant tax on share options", "F32", "F33", Fmt::BlankRaised, SumShareOptionRelevantTax}}};
}

BoxPanel DeferredShares() {
  // The number of shares is one figure in two rows because its format changes: a return for 2003
  // takes the first row, one for 2004 the second.
  return {.heading = "Shares on which the tax was deferred",
          .boxes = {{"Number of shares disposed of", "F14", "F15", Fmt::Count, SumDeferredSharesDisposed, 0, 2003},
                    {"Number of shares disposed of", "F14", "F15", Fmt::CountIf, SumDeferredSharesDisposed, 2004},
                    {"Chargeable amount", "F16", "F17", Fmt::BlankCut, SumDeferredShareChargeableAmount},
                    {"Deferred tax now due", "F18", "F19", Fmt::BlankRaised, SumDeferredShareTaxDue}}};
}

BoxPanel ElectedShares() {
  return {.heading = "Shares under an election by section 128A",
          .boxes = {{"Date of issue", "F60", "F61", Stands::Centre, GetDeferredShareIssueDate},
                    {"Date of sale", "F62", "F63", Stands::Centre, GetDeferredShareSaleDate},
                    {"Market value at the election", "F64", "F65", Fmt::BlankCut, SumDeferredShareMarketValueAtElection,
                     0, 2003},
                    {"Market value of the shares sold", "F66", "F67", Fmt::BlankCut, SumDeferredShareMarketValueSold},
                    {"Net gains", "F68", "F69", Fmt::BlankCut, SumDeferredShareNetGains}}};
}
