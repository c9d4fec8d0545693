/*
 * Sorts Schedule E rows into kinds by the text in CATEG, and tests other columns for subcategory,
 * PRSI class and ticks. The tests on a bare category hold the lists of names, the row tests hand
 * them their CATEG, and the wider kinds are put together from the narrower ones. A new category
 * therefore has to join exactly one list, or its rows fall into no kind or into two.
 */
#include "facts/employments.h"

using namespace categories;

namespace {

/// Tables of older databases hold 36 characters of a category.
bool IsAmong(const QString& category, const QStringList& categories) {
  constexpr int kOldWidth = 36;
  return std::any_of(categories.begin(), categories.end(), [&](const QString& one) {
    // A name over 36 characters is also accepted in its cut form: "Irish Employment - Subject to
    // PAYE t" still counts as kIrishPaye. Shorter names are unchanged by the cut.
    return category == one || (!category.isEmpty() && category == one.left(kOldWidth));
  });
}

}  // namespace

bool IsPayeEmployment(const QString& category) {
  return IsAmong(category, {kPublicSector, kPaye, kIrishPaye, kForeignPaye});
}

bool IsPayePension(const QString& category) { return IsAmong(category, {kOtherPension, kFarmPension, kAnnuity}); }

bool IsNonPayeIncome(const QString& category) {
  // These three names fit into the older width of 36, so comparing them whole is enough.
  return QStringList{kNonPaye, kNonPayeEmployment, kNonPayePension}.contains(category);
}

bool IsSocialWelfarePension(const QString& category) { return category == kSocialWelfare; }

// The PAYE list includes the public sector, which has to be taken out here to stay a kind of its
// own.
bool IsPayUnderPaye(const Row& row) { return IsPayeEmployment(row.Text("CATEG")) && !IsPublicSectorPay(row); }
bool IsPublicSectorPay(const Row& row) { return row.Text("CATEG") == kPublicSector; }
// Defined as the rest of the non-PAYE categories, which is how the mixed category kNonPaye ends up
// as pay.
bool IsPayWithoutPaye(const Row& row) { return IsOutsidePaye(row) && !IsPensionWithoutPaye(row); }
bool IsPensionWithoutPaye(const Row& row) { return row.Text("CATEG") == kNonPayePension; }
bool IsOtherPayePension(const Row& row) { return IsPensionUnderPaye(row) && !IsFarmRetirementPension(row); }
bool IsFarmRetirementPension(const Row& row) { return row.Text("CATEG") == kFarmPension; }
bool IsSocialWelfarePayment(const Row& row) { return IsSocialWelfarePension(row.Text("CATEG")); }

bool IsScheduleEIncome(const Row& row) {
  return IsEmploymentPay(row) || IsPensionWithoutPaye(row) || IsPensionUnderPaye(row) || IsSocialWelfarePayment(row);
}
bool IsOutsidePaye(const Row& row) { return IsNonPayeIncome(row.Text("CATEG")); }
bool IsPensionUnderPaye(const Row& row) { return IsPayePension(row.Text("CATEG")); }
bool IsEmploymentPay(const Row& row) { return IsPayeEmployment(row.Text("CATEG")) || IsPayWithoutPaye(row); }
bool IsPension(const Row& row) {
  return IsPensionWithoutPaye(row) || IsPensionUnderPaye(row) || IsSocialWelfarePayment(row);
}

bool IsDisabilityOrUnemploymentBenefit(const Row& row) {
  return IsSocialWelfarePayment(row) &&
         (row.Text("SUBCATEG") == "Disability Benefit" || row.Text("SUBCATEG") == "Unemployment Benefit");
}
bool IsCarersIncome(const Row& row) { return IsSocialWelfarePayment(row) && row.Text("SUBCATEG") == "Carers Income"; }
bool IsOtherSocialWelfare(const Row& row) {
  // Takes whatever the two named kinds leave, so a payment with a blank or unknown SUBCATEG lands
  // here.
  return IsSocialWelfarePayment(row) && !IsDisabilityOrUnemploymentBenefit(row) && !IsCarersIncome(row);
}

bool IsPensionable(const Row& row) { return row.Text("PENSION") == "Y"; }
bool PaysClassS(const Row& row) { return row.Text("PRSI").startsWith('S'); }
bool IsPayWithoutFurtherPrsi(const Row& row) {
  // Only the first letter counts, so a subclass such as "D1" is treated like its class.
  return IsEmploymentPay(row) && QStringList{"B", "C", "D"}.contains(row.Text("PRSI").left(1));
}
bool IsDirectorship(const Row& row) { return row.Text("DIRECTOR") == "Y"; }
bool IsProprietaryDirectorship(const Row& row) { return IsDirectorship(row) && row.Number("SHARE") > 15; }
bool HasLumpSum(const Row& row) { return row.Text("OTH_PAY") == "Y"; }
bool ClaimsJobAssist(const Row& row) { return row.Text("RJA") == "Y"; }

bool IsEmployersPrsa(const Row& row) {
  // A row that is also ticked as medical insurance or shares doesn't count as a PRSA.
  return row.Logical("PRSA") && !row.Logical("MED_INS") && !row.Logical("SHARES");
}

bool IsPrincipalResidenceLoan(const Row& row) { return row.Text("LO_TYPE") == "Principal"; }
bool IsTermLoan(const Row& row) { return row.Text("LO_TYPE") == "Term Loan"; }
