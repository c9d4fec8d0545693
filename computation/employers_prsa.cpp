/*
 * Compares what employers paid into PRSAs with the benefits typed for it and returns the part not
 * covered. A couple is split into two calls, so one person's surplus benefit can't hide the
 * other's payment.
 */
#include "computation/employers_prsa.h"

#include "facts/employments.h"
#include "facts/reliefs.h"

namespace {

/// The tables keep different numbers of its characters.
QString EmployerOf(const Row& row) {
  constexpr int kShortest = 25;
  return row.Text("EMPLOY").left(kShortest).trimmed();
}

}  // namespace

double SumPrsaBesideBenefits(int year, RowsRef prsas, RowsRef pensions, RowsRef benefits, Who who) {
  if (year < kFirstYearOfTaxedPrsas) return 0;
  if (who == "BOTH")
    return SumPrsaBesideBenefits(year, prsas, pensions, benefits, "SELF") +
           SumPrsaBesideBenefits(year, prsas, pensions, benefits, "SPOUSE");

  // Dropping these rows leaves the pension rows as the one source of payments; the loop over
  // employers skips the null.
  if (year >= 2005) prsas = nullptr;
  struct Sums {
    double paid = 0, benefit = 0;
  };
  const auto of = [&](const Condition::Test& counts) {
    const Amount paid = AmountIf("AMTCONTRIB", counts);
    return Sums{SumByOwner(paid, prsas, who) + SumByOwner(AmountIf(paid, std::not_fn(IsMigrantMember)), pensions, who),
                SumByOwner(AmountIf(AmountIf("VALUE", IsEmployersPrsa), counts), benefits, who)};
  };
  const auto beside = [](const Sums& sums) { return std::max(0.0, sums.paid - sums.benefit); };

  const Sums unnamed = of([](const Row& row) { return EmployerOf(row).isEmpty(); });
  // One amount without a name makes matching impossible, so everything is compared at once: 300
  // paid and 200 typed give 100.
  if (unnamed.paid + unnamed.benefit > 0) return beside(of([](const Row&) { return true; }));
  std::set<QString> employers;
  for (const RowsRef& rows : {prsas, pensions})
    for (int i = 0; rows && i < rows->RowCount(); ++i) employers.insert(EmployerOf(rows->RowAt(i)));
  double sum = 0;
  for (const QString& employer : employers)
    sum += beside(of([&](const Row& row) { return EmployerOf(row) == employer; }));
  return sum;
}
