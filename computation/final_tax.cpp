#include "computation/final_tax.h"

#include "common/numbers.h"
#include "common/tax_years.h"
#include "facts/administration.h"

namespace {

/// The computed tax, when so much was paid in advance.
double PayableAfter(const Row& tax, double preliminary) {
  return RoundHalfUp(tax.Number("FIN_TAX") + tax.Number("SURCHARGE") - preliminary, 2);
}

/// What is left to be paid then, with adjustments, unless another liability was agreed.
double BalanceAfter(const Row& tax, double preliminary) {
  if (!tax.IsEmpty("AGREELIAB")) return tax.Number("AGREELIAB");
  return tax.IsEmpty("FIN_TAX") ? 0 : PayableAfter(tax, preliminary) + tax.Number("ADJUST");
}

/// The balance in Tax Admin counts once it has its day. Where a refund is due, it is what came back.
Payment PaidOf(double balance, const Row& tax, const Row& admin) {
  const double paid = admin.Number("BAL_AMT");
  const bool isPaid = IsInForce(admin) && !admin.IsEmpty("DATE_BAL") && paid > 0 && RoundHalfUp(balance, 2) > 0;
  if (isPaid && paid >= tax.Number("TAX_PAID")) return {admin.Get("BAL_AMT"), admin.Get("DATE_BAL")};
  return {tax.Get("TAX_PAID"), tax.Get("DATFINPAID")};
}

double DueAfter(double preliminary, const Row& tax, const Row& admin) {
  const double balance = BalanceAfter(tax, preliminary);
  return RoundHalfUp(balance - PaidOf(balance, tax, admin).amount.Number(), 2);
}

}  // namespace

std::optional<double> PreliminaryTaxByOption(const Row& tax) {
  static const std::map<QString, const char*> kAmounts{
      {"M", "PRE_TAX"}, {"N", "DISPLAC90"}, {"Y", "NDISPLACED"}, {"E", "DISPL105E"}};
  const auto amount = kAmounts.find(tax.Text("USE100"));
  if (amount == kAmounts.end() || tax.IsEmpty(amount->second)) return {};
  return tax.Number(amount->second);
}

bool IsPreliminaryTaxOld(const Row& tax) {
  const std::optional<double> amount = PreliminaryTaxByOption(tax);
  const double onFile = tax.Number("PTAX_PAID");
  if (!amount || *amount == onFile || !tax.IsEmpty("DATE_PRE")) return false;
  const bool isEstimate = tax.Text("USE100") == "N" && onFile != 0;
  return !isEstimate || GetCalendarYearOfTaxYear(tax.Text("YEAR")) >= QDate::currentDate().year();
}

double PreliminaryTaxPaid(const Row& tax, const Row& admin) {
  if (IsInForce(admin) && admin.Number("PRELIM_P") > 0) return admin.Number("PRELIM_P");
  return tax.Date("DATE_PRE").isValid() ? tax.Number("PTAX_PAID") : 0;
}

std::optional<double> FinalTaxPayable(const Row& tax, const Row& admin) {
  if (tax.IsEmpty("FIN_TAX")) return {};
  return PayableAfter(tax, PreliminaryTaxPaid(tax, admin));
}

Payment FinalTaxPaid(const Row& tax, const Row& admin) {
  return PaidOf(BalanceAfter(tax, PreliminaryTaxPaid(tax, admin)), tax, admin);
}

std::optional<double> WorkOutTaxDue(const Row& tax, const Row& admin) {
  if (tax.IsEmpty("AGREELIAB") && tax.IsEmpty("FIN_TAX")) return {};
  return DueAfter(PreliminaryTaxPaid(tax, admin), tax, admin);
}

bool IsTaxDueWorkedOut(const Row& tax, const Row& admin) {
  if (tax.IsEmpty("TAX_DUE") || !WorkOutTaxDue(tax, admin)) return false;
  // With nothing paid, with the payable amount as if it were paid, or with what has been paid by now; each with the
  // balance in Tax Admin, and from before that was there.
  const double due = RoundHalfUp(tax.Number("TAX_DUE"), 2);
  const double preliminary[] = {0, tax.Number("PTAX_PAID"), PreliminaryTaxPaid(tax, admin)};
  return std::ranges::any_of(
      preliminary, [&](double paid) { return due == DueAfter(paid, tax, admin) || due == DueAfter(paid, tax, Row()); });
}

std::optional<double> FinalTaxDue(const Row& tax, const Row& admin) {
  const bool isTyped = !tax.IsEmpty("TAX_DUE") && !IsTaxDueWorkedOut(tax, admin);
  return isTyped ? tax.Number("TAX_DUE") : WorkOutTaxDue(tax, admin);
}
