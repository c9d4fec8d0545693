/*
 * Describes the boxes for funds, life policies and bank accounts abroad, as panels whose shape
 * depends on the year. The main change comes with 2004, when a text that a couple shared gets a
 * field for each spouse; OfCouple and OfEach stand for the two sides of it. A panel lists both
 * versions next to each other, and the year of the return, or the one that AsIn sets, picks the
 * version that counts.
 */
#include "returnforms/panels/accounts_abroad.h"

#include "returnforms/core/foreign_account_boxes.h"

namespace {

/// A joint policy counts for each of them.
int CountNewPoliciesOfEach() { return CountNewForeignLifePolicies("SELF") + CountNewForeignLifePolicies("SPOUSE"); }

// With no new policies at all this would still say SELF, so NewLifePolicies asks for the box only
// when CountNewPoliciesOfEach isn't 0.
QString HoldersOfNewPolicies() {
  if (CountNewForeignLifePolicies("SPOUSE") == 0) return "SELF";
  return CountNewForeignLifePolicies("SELF") > 0 ? "Self and Spouse" : "SPOUSE";
}

// A sum of 1 gives the name of the intermediary; from 2 up the text is "Various", without a
// comparison of names.
QString IntermediaryOfNewPolicies() {
  return CountNewPoliciesOfEach() > 1 ? "Various" : GetForeignLifePolicyIntermediaryName("BOTH");
}

// The 0 sets no first year, and 2003 is the last. There is no field for the spouse, as the one box
// serves both.
Box OfCouple(const char* caption, const char* field, const BoxFigure& text) {
  return {caption, field, "", Stands::Left, text, 0, 2003};
}
// TH1 becomes TH1_S and TH1_SP. This box starts in the year after OfCouple ends, so the two never
// stand together in one return.
Box OfEach(const char* caption, const QString& field, const BoxFigure& text) {
  return {caption, field + "_S", field + "_SP", Stands::Left, text, 2004};
}

}  // namespace

BoxPanel EuOffshoreFunds() {
  return {.heading = "Offshore funds in the EU",
          .boxes = {{"Relevant payments", "SX9", "SX10", Fmt::BlankCut, SumEuOffshoreFundIncomeInEuro},
                    {"Non-relevant payments", "SX11", "SX12", Fmt::BlankCut, SumEuOffshoreFundForeignTaxInEuro},
                    {"Gains", "SX13", "SX14", Fmt::BlankCut, SumEuOffshoreFundIrishTaxInEuro}}};
}

// TE20 to TE23, TH2 and TH3 are also fields of NewNonEuOffshoreFunds and NewBankAccounts. Page 7
// of Form 12D for 2004 can hold all three panels because the rows with these fields start here
// only in 2005.
BoxPanel ForeignLifePolicies() {
  return {.heading = "Foreign life policies",
          .boxes = {{"Relevant payments", "SX20", "SX21", Fmt::BlankCut, SumForeignLifePolicyIncomeInEuro},
                    {"Non-relevant payments", "SX18", "SX19", Fmt::BlankCut, SumForeignLifePolicyForeignTaxInEuro},
                    {"Gains", "SX22", "SX23", Fmt::BlankCut, SumForeignLifePolicyIrishTaxInEuro},
                    {"Non-relevant payments taxed at 43%", "TE20", "TE21", Fmt::BlankCut,
                     SumForeignLifePolicyNonRelevantIncomeInEuro, 2005},
                    {"Gains taxed at 43%", "TE22", "TE23", Fmt::BlankCut, SumForeignLifePolicyGainsInEuro, 2005},
                    {"Terms of the policy", "TH2", "TH3", Stands::Left, GetForeignLifePolicyTerms, 2005}}};
}

// TE9 changes its meaning twice: up to 2003 it tells who took out the policies, in 2004 TE9_S and
// TE9_SP do so for each spouse, and from 2005 those two hold the name and address. From delays
// OfEach by a year, or it would meet the box of 2004 in the same fields.
BoxPanel NewLifePolicies() {
  return {.heading = "Foreign life policies taken out in the year",
          .boxes = {OnlyIf(CountNewPoliciesOfEach, OfCouple("Taken out by", "TE9", HoldersOfNewPolicies)),
                    OnlyIf(CountNewForeignLifePolicies, OnlyIn(2004, {"Taken out by", "TE9_S", "TE9_SP", Stands::Centre,
                                                                      [](Who who) { return who.Text(); }})),
                    From(2005, OfEach("Name and address", "TE9", GetNewForeignLifePolicyNameAndAddress)),
                    {"Initial amount", "TE10", "TE11", Fmt::BlankCut, SumNewForeignLifePolicyInitialAmount},
                    OnlyIf(CountNewPoliciesOfEach, OfCouple("Arranged through", "TE12", IntermediaryOfNewPolicies)),
                    OfCouple("Intermediary's name and address", "TE24", GetNewForeignLifePolicyIntermediary),
                    OfEach("Intermediary", "TE24", GetNewForeignLifePolicyIntermediary)}};
}

// Only the texts change shape with the year, from TE13 to TE13_S and TE13_SP; the date and the
// amount have a field for each spouse throughout.
BoxPanel NewEuOffshoreFunds() {
  return {.heading = "Offshore funds in the EU acquired in the year",
          .boxes = {OfCouple("Name and address", "TE13", GetNewEuOffshoreFundNameAndAddress),
                    OfEach("Name and address", "TE13", GetNewEuOffshoreFundNameAndAddress),
                    {"Date of acquisition", "TE14", "TE15", Stands::Centre, GetNewEuOffshoreFundDate},
                    {"Initial amount", "TE16", "TE17", Fmt::BlankCut, SumNewEuOffshoreFundInitialAmountInEuro},
                    OfCouple("Intermediary", "TE18", GetNewEuOffshoreFundIntermediary),
                    OfEach("Intermediary", "TE18", GetNewEuOffshoreFundIntermediary)}};
}

BoxPanel NewNonEuOffshoreFunds() {
  return {.heading = "Offshore funds outside the EU acquired in the year",
          .boxes = {OfCouple("Name and address", "TE19", GetNewNonEuOffshoreFundNameAndAddress),
                    OfEach("Name and address", "TE19", GetNewNonEuOffshoreFundNameAndAddress),
                    {"Date of acquisition", "TE20", "TE21", Stands::Centre, GetNewNonEuOffshoreFundDate},
                    {"Initial amount", "TE22", "TE23", Fmt::BlankCut, SumNewNonEuOffshoreFundInitialAmountInEuro},
                    OfCouple("Intermediary", "TH15", GetNewNonEuOffshoreFundIntermediary),
                    OfEach("Intermediary", "TH15", GetNewNonEuOffshoreFundIntermediary)}};
}

BoxPanel NewBankAccounts() {
  // The same box serves both ranges of years below, first with "None" for a missing amount and
  // then without. Form 12D of 2004 picks it out by its field TH4, so both versions must keep that
  // name.
  const Box amount{"Initial amount", "TH4", "TH5", Fmt::BlankCut, SumNewForeignBankAccountInitialAmount};
  return OnlyIf(CountNewForeignBankAccounts,
                BoxPanel{.heading = "Foreign bank accounts opened in the year",
                         .boxes = {OfCouple("Name and address", "TH1", GetNewForeignBankAccountNameAndAddress),
                                   OfEach("Name and address", "TH1", GetNewForeignBankAccountNameAndAddress),
                                   {"Date of opening", "TH2", "TH3", Stands::Centre, GetNewForeignBankAccountDate},
                                   Until(2003, Otherwise("None", amount)),
                                   From(2004, amount),
                                   OfCouple("Intermediary", "TH6", GetNewForeignBankAccountIntermediary),
                                   OfEach("Intermediary", "TH6", GetNewForeignBankAccountIntermediary)}});
}
