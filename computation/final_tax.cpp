#include "computation/final_tax.h"

#include "common/numbers.h"

std::optional<double> PreliminaryTaxByOption(const Row& tax) {
  static const std::map<QString, const char*> kAmounts{
      {"M", "PRE_TAX"}, {"N", "DISPLAC90"}, {"Y", "NDISPLACED"}, {"E", "DISPL105E"}};
  const auto amount = kAmounts.find(tax.Text("USE100"));
  if (amount == kAmounts.end() || tax.IsEmpty(amount->second)) return {};
  return tax.Number(amount->second);
}

std::optional<double> FinalTaxPayable(const Row& tax) {
  if (tax.IsEmpty("FIN_TAX")) return {};
  return RoundHalfUp(tax.Number("FIN_TAX") + tax.Number("SURCHARGE") - tax.Number("PTAX_PAID"), 2);
}

std::optional<double> FinalTaxDue(const Row& tax) {
  if (!tax.IsEmpty("AGREELIAB")) return RoundHalfUp(tax.Number("AGREELIAB") - tax.Number("TAX_PAID"), 2);
  const std::optional<double> payable = FinalTaxPayable(tax);
  if (!payable) return {};
  return RoundHalfUp(*payable - tax.Number("TAX_PAID") + tax.Number("ADJUST"), 2);
}

bool IsTaxDueWorkedOut(const Row& tax) {
  if (tax.IsEmpty("TAX_DUE") || !tax.IsEmpty("AGREELIAB")) return false;
  return FinalTaxDue(tax) == RoundHalfUp(tax.Number("TAX_DUE"), 2);
}
