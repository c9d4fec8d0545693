#include "computation/final_tax.h"

#include "common/numbers.h"
#include "facts/administration.h"

namespace {

/// The computed tax, when so much was paid in advance.
double PayableAfter(const Row& tax, double preliminary) {
  return RoundHalfUp(tax.Number("FIN_TAX") + tax.Number("SURCHARGE") - preliminary, 2);
}

double DueAfter(const Row& tax, double preliminary) {
  return RoundHalfUp(PayableAfter(tax, preliminary) - tax.Number("TAX_PAID") + tax.Number("ADJUST"), 2);
}

}  // namespace

std::optional<double> PreliminaryTaxByOption(const Row& tax) {
  static const std::map<QString, const char*> kAmounts{
      {"M", "PRE_TAX"}, {"N", "DISPLAC90"}, {"Y", "NDISPLACED"}, {"E", "DISPL105E"}};
  const auto amount = kAmounts.find(tax.Text("USE100"));
  if (amount == kAmounts.end() || tax.IsEmpty(amount->second)) return {};
  return tax.Number(amount->second);
}

double PreliminaryTaxPaid(const Row& tax, const Row& admin) {
  if (IsInForce(admin) && admin.Number("PRELIM_P") > 0) return admin.Number("PRELIM_P");
  return tax.Date("DATE_PRE").isValid() ? tax.Number("PTAX_PAID") : 0;
}

std::optional<double> FinalTaxPayable(const Row& tax, const Row& admin) {
  if (tax.IsEmpty("FIN_TAX")) return {};
  return PayableAfter(tax, PreliminaryTaxPaid(tax, admin));
}

std::optional<double> WorkOutTaxDue(const Row& tax, const Row& admin) {
  if (!tax.IsEmpty("AGREELIAB")) return RoundHalfUp(tax.Number("AGREELIAB") - tax.Number("TAX_PAID"), 2);
  if (tax.IsEmpty("FIN_TAX")) return {};
  return DueAfter(tax, PreliminaryTaxPaid(tax, admin));
}

bool IsTaxDueWorkedOut(const Row& tax, const Row& admin) {
  if (tax.IsEmpty("TAX_DUE") || tax.IsEmpty("FIN_TAX") || !tax.IsEmpty("AGREELIAB")) return false;
  // With nothing paid, with the payable amount as if it were paid, or with what has been paid by now.
  const double due = RoundHalfUp(tax.Number("TAX_DUE"), 2);
  return due == DueAfter(tax, 0) || due == DueAfter(tax, tax.Number("PTAX_PAID")) ||
         due == DueAfter(tax, PreliminaryTaxPaid(tax, admin));
}

std::optional<double> FinalTaxDue(const Row& tax, const Row& admin) {
  const bool isTyped = !tax.IsEmpty("TAX_DUE") && !IsTaxDueWorkedOut(tax, admin);
  return isTyped ? tax.Number("TAX_DUE") : WorkOutTaxDue(tax, admin);
}
