/*
 * The arithmetic of the tax rules, one function for each. They keep no state and read no tables:
 * the result depends on the arguments and the figures of the year, so the caller decides which
 * rules apply and in what order. Taxes, reliefs worked out as a share and converted amounts are
 * rounded to two places, while bands, limits and the interest relieved are returned unrounded.
 */
#include "computation/tax_steps.h"

#include "common/numbers.h"

// With 29,000 and an increase of up to 8,000, a lower income of 5,000 gives a band of 34,000, and
// one of 12,000 gives 37,000. A negative income adds nothing.
double StandardRateBand(const TaxHousehold& household, double lowerIncome, const TLiaParaRec& figures) {
  if (household.couple) return figures.BAND_MAR1 + std::clamp(lowerIncome, 0.0, figures.BAND_INCR);
  return household.loneParent ? figures.BAND_LONE : figures.BAND_SING;
}

// Half of the income above the limit comes off: a credit of 600 with 400 too much leaves 400, and
// from 1,200 too much nothing is left.
double HomeCarerCredit(double carersIncome, const TLiaParaRec& figures) {
  const double excess = std::max(0.0, carersIncome - figures.HC_INCLIM);
  return std::max(0.0, figures.HC_CRED - excess / 2);
}

double TaxAtStandardRate(double taxable, double band, const TLiaParaRec& figures) {
  return RoundHalfUp(std::min(taxable, band) * figures.STAND_RATE, 2);
}

// Takes over exactly where TaxAtStandardRate stops, so both need the same band: of 30,000 with a
// band of 20,000, 10,000 is taxed here.
double TaxAtHigherRate(double taxable, double band, const TLiaParaRec& figures) {
  return RoundHalfUp(std::max(0.0, taxable - band) * figures.HIGH_RATE, 2);
}

double ExemptionLimit(const TaxHousehold& household, const TLiaParaRec& figures) {
  const bool couple = household.couple;
  double limit = couple ? figures.EXL_MARR : figures.EXL_SING;
  // The higher age must be tested first, as everyone of 75 is also over 65.
  if (household.age >= 75)
    limit = couple ? figures.EX75_MARR : figures.EX75_SING;
  else if (household.age >= 65)
    limit = couple ? figures.EXA_MARR : figures.EXA_SING;
  // The first two children have one rate and the others another: three children give two at
  // EX_CHILD12 and one at EX_CHILD3.
  const int first = std::min(household.exemptionChildren, 2);
  return limit + first * figures.EX_CHILD12 + (household.exemptionChildren - first) * figures.EX_CHILD3;
}

std::optional<double> MarginalReliefTax(double totalIncome, double exemptionLimit, const TLiaParaRec& figures,
                                        const TaxedDeposits& apart) {
  // An income of 12,000 with 1,000 of interest counts as 11,000. Against a limit of 10,000, at 40%
  // and with 200 deducted by the bank, the most is 400 + 200 = 600.
  const double income = totalIncome - apart.interest;
  // Empty means that the relief doesn't apply, unlike 0, which means that no tax is borne. Exactly
  // twice the limit still qualifies.
  if (income > 2 * exemptionLimit) return {};
  return RoundHalfUp(std::max(0.0, income - exemptionLimit) * figures.MARG_RATE + apart.tax, 2);
}

double HomeInterestRelieved(double interest, bool firstTimeBuyer, const TaxHousehold& household,
                            const TLiaParaRec& figures) {
  // Couple is tested before widowed, because a household can be both in the year of a death.
  const auto ceiling = [&](double single, double widowed, double married) {
    return household.couple ? married : household.widowed ? widowed : single;
  };
  if (firstTimeBuyer) return std::min(interest, ceiling(figures.MI_FTB_S, figures.MI_FTB_W, figures.MI_FTB_M));
  const double counted = std::min(interest, ceiling(figures.MI_OTH_S, figures.MI_OTH_W, figures.MI_OTH_M));
  // Others get a percentage, less an amount that is doubled for a couple: 2,000 at 80% less 100
  // gives 1,500.
  return std::max(0.0, counted * figures.MI_OTHPCT - figures.MI_DEMIN * (household.couple ? 2 : 1));
}

double FilmRelief(double invested, const TLiaParaRec& figures) {
  return RoundHalfUp(std::min(invested, figures.FILM_MAX) * figures.FILM_PCT, 2);
}

double BereavedParentAmount(int yearsSinceDeath, const TLiaParaRec& figures) {
  const double amounts[] = {figures.WPAR_Y1, figures.WPAR_Y2, figures.WPAR_Y3, figures.WPAR_Y4, figures.WPAR_Y5};
  // The range check also guards the array index.
  return yearsSinceDeath >= 1 && yearsSinceDeath <= 5 ? amounts[yearsSinceDeath - 1] : 0;
}

double ForeignTaxCredit(double foreignTax, double foreignIncome, double averageRate) {
  // The credit c must equal rate × (left + c), so c = left / (1 - rate) - left. For 30 of tax on
  // 100 at 20%, 70 is left and c is 87.50 - 70 = 17.50, which is 20% of 87.50. The rate must be
  // below 1.
  const double left = std::max(0.0, foreignIncome - foreignTax);
  return RoundHalfUp(std::min(foreignTax, left / (1 - averageRate) - left), 2);
}

double CrossBorderRelief(double tax, double crossBorderPay, double otherIncome) {
  // Of 5,000 tax on 30,000 of such pay and 20,000 of other income, 3,000 is relieved.
  return crossBorderPay > 0 ? RoundHalfUp(tax * crossBorderPay / (crossBorderPay + otherIncome), 2) : 0;
}

double ClassSPrsi(const ClassSIncome& income, int age, const TLiaParaRec& figures) {
  const double reckoned = income.uncharged + income.directorsPay;
  if (age >= 66 || reckoned <= 0 || income.whole <= figures.PRS_EXEMYR) return 0;
  const auto dueOn = [&](double amount) {
    return std::max(0.0, std::min(amount, figures.PRS_CEIL) - figures.PRS_FREEYR) * figures.PRS_RATE;
  };
  // The charge on everything, with its minimum, less what the payroll took on the directors' pay.
  // At 3% above 1,000, with a minimum of 200, 20,000 uncharged and 10,000 of directors' pay give
  // 870 - 270 = 600.
  return RoundHalfUp(std::max(figures.PRS_MIN, dueOn(reckoned)) - dueOn(income.directorsPay), 2);
}

double HealthContribution(double income, double wholeIncome, int age, const TLiaParaRec& figures) {
  // The whole income only decides whether anything is due; the charge is then on all of the
  // uncharged income, not just on what exceeds the limit.
  if (age >= 70 || income <= 0 || wholeIncome <= figures.HLTH_YEAR) return 0;
  return RoundHalfUp(income * (figures.HLTH_RATE + figures.LEVY_RATE), 2);
}

double LateReturnSurcharge(double tax, const ReturnDates& dates, const TLiaParaRec& figures) {
  if (tax <= 0 || !dates.due.isValid() || !dates.submitted.isValid()) return 0;
  if (dates.submitted <= std::max(dates.due, dates.extended)) return 0;
  // Due on 31 October, extended to 15 November and sent on 20 December, a return is late but still
  // has the lower rate and its lower cap.
  const bool early = dates.submitted <= dates.due.addMonths(2);
  return RoundHalfUp(
      std::min(tax * (early ? figures.SUR_PCT1 : figures.SUR_PCT2), early ? figures.SUR_MAX1 : figures.SUR_MAX2), 2);
}

double AmountInYear(double amount, int fromYr1, int toYr1) {
  constexpr double kPounds = 1e6;  // large, so that the limits' cents don't count
  // The quotient of the two converted limits is the factor between the years; within one year it
  // is 1.
  return RoundHalfUp(amount * ConvertPuntLimit(toYr1, kPounds) / ConvertPuntLimit(fromYr1, kPounds), 2);
}
