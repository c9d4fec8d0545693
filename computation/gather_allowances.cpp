/*
 * Lists the personal allowances, credits and reliefs of a year from one table, in which a row
 * pairs a name with functions for its rate and its amount. GatherAllowances walks the table and
 * enters the full amount under claimed, then the part that counts under credits or allowances, as
 * the rate decides. The functions read the household, the ages and the marital record from the
 * gathered year, so these must be filled before. Home loan interest is used a second time, as a
 * charge.
 */
#include "computation/allowances.h"
#include "computation/gathered_year.h"
#include "computation/tax_situation.h"
#include "facts/reliefs.h"

namespace {

using Year = const GatheredYear&;

/// Interest on home loans that counts. What the lender relieved is settled.
double HomeInterest(Year year) {
  // The two tables hold different loans: P_BRIDGE has rows for mortgages and bridging loans, while
  // interest from P_PRE_LO always joins the mortgages.
  const OrvoQueryPtr loans = year.Open("P_BRIDGE"), employers = year.Open("P_PRE_LO");
  const auto isToRelieve = [&](const Row& loan) {
    return IsHomeLoan(loan) && !IsAmongBenefits(loan, year.Yr1()) && !IsRelievedAtSource(loan, year.Yr1());
  };
  // The ceiling is applied to a whole sum, so amounts must be added up before they come here;
  // relieving loans one by one would grant the ceiling several times.
  const auto relieved = [&](double amount, bool firstTimeBuyer) {
    return HomeInterestRelieved(amount, firstTimeBuyer, year.situation.household, year.Figures());
  };
  const Who who = year.Assessed();
  const Condition mortgages = AllOf(isToRelieve, Not(IsBridgingLoan));
  // An empty condition sums the interest of all buyers, the other one just shows whether a
  // first-time buyer has any.
  const auto interest = [&](const Condition& buyer) {
    return SumByOwnerFiltered("INT_PAID", loans, AllOf(mortgages, buyer), who) +
           SumByOwnerFiltered("MOR_RELF", employers, buyer, who);
  };
  // All mortgages share one ceiling, that of a first-time buyer if one of them has it; bridging loans have their own.
  return relieved(interest({}), interest(IsOfFirstTimeBuyer) > 0) +
         relieved(SumByOwnerFiltered("INT_PAID", loans, AllOf(isToRelieve, IsBridgingLoan), who), false);
}

// The spouse's age decides only where the couple is assessed together and SPPAY is set; otherwise
// it is the client's own. Exactly 55 counts as old.
bool IsOldTenant(Year year) {
  const TaxSituation& s = year.situation;
  return (year.withSpouse && year.marStat.SPPAY ? s.spouse : s.self).age >= 55;
}

/// The share of an amount that comes off the tax. Without one the whole amount comes off the income.
using CreditRate = std::optional<double>;
// No value is not the same as 0: it sends the amount to the allowances, while a rate of 0 would
// make it a credit of nothing.
CreditRate OffIncome(Year) { return {}; }
CreditRate OffTax(Year) { return 1; }
CreditRate AtStandardRate(Year year) { return year.Figures().STAND_RATE; }
/// For age, children and relatives.
CreditRate OfFamily(Year year) { return year.allSched.INC_CREDIT > 0 ? AtStandardRate(year) : OffIncome(year); }
// Follows the PAYE figure of the year and not INC_CREDIT, so pay can change to credits
// independently of the family amounts.
CreditRate OfPay(Year year) { return year.Figures().PAYE_CRED > 0 ? AtStandardRate(year) : OffIncome(year); }
CreditRate OfRent(Year year) { return IsOldTenant(year) ? OfFamily(year) : AtStandardRate(year); }
/// In its first year the blind person's credit was an amount at the standard rate, later money.
CreditRate OfTheBlind(Year year) { return year.Yr1() == 2000 ? AtStandardRate(year) : OffTax(year); }

/// What the client's rows give, once their section is marked.
double If(int mark, double (*sum)(const TMarStatRec&, const QString&), Year year) {
  // An unmarked section gives 0 even if rows are still on file.
  return mark > 0 ? sum(year.marStat, year.client.database) : 0;
}

// A row holds plain function pointers, so its lambdas can't capture and take all they need from
// the year.
struct Allowance {
  const char* name;
  CreditRate (*rate)(Year);
  double (*amount)(Year);
  // Stays 0 where the first amount already covers the couple or where the spouse has a row of
  // their own, as with PAYE; filling it there would count the amount twice.
  double (*ofSpouse)(Year) = [](Year) { return 0.0; };
};

// The order here is the order of the names and of the entries. Allowances and credits for the same
// thing stand side by side, and their functions have to give 0 in years when they don't apply.
const Allowance kAllowances[] = {
    {"Personal allowance", OffIncome,
     [](Year y) { return y.marStat.NO_CRED ? 0 : CalcPersonalAllowance(y.marStat, y.Figures(), y.client.database); }},
    {"Personal", AtStandardRate,
     [](Year y) { return y.marStat.NO_CRED ? 0 : CalcPersonalCredit(y.marStat, y.Figures(), y.client.database); }},
    {"Single or widowed parent", OffIncome,
     [](Year y) {
       return y.menu.Q_CHIL > 0 ? CalcSingleParentAllowance(y.marStat, y.Figures(), y.client.database) : 0;
     }},
    {"One-parent family", AtStandardRate,
     [](Year y) { return CalcSingleParentCredit(y.marStat, y.Figures(), y.client.database); }},
    {"Widowed parent after the death", OfFamily,
     [](Year y) {
       // Without a lone parent the years since the death aren't looked up; an unknown number of
       // years is passed on as 0.
       if (!y.situation.household.loneParent) return 0.0;
       return BereavedParentAmount(CalcYearsWidowed(y.marStat, y.client.database).value_or(0), y.Figures());
     }},
    {"PAYE", OfPay, [](Year y) { return CalcSelfPayeAllowance(y.marStat, y.Figures()); }},
    {"PAYE, spouse", OfPay, [](Year y) { return y.withSpouse ? CalcSpousePayeAllowance(y.marStat, y.Figures()) : 0; }},
    {"PRSI", OffIncome, [](Year y) { return GetSelfPrsiAllowance(y.marStat); },
     [](Year y) { return GetSpousePrsiAllowance(y.marStat); }},
    {"Age", OfFamily, [](Year y) { return AgeAllowance(y.withSpouse, y.situation.household.age, y.allSched); }},
    {"Blind person and guide dog", OffIncome,
     [](Year y) { return BlindAmountsDue(y.marStat, y.allSched, y.client.database).allowance; }},
    {"Blind person", OfTheBlind,
     [](Year y) { return BlindAmountsDue(y.marStat, y.allSched, y.client.database).credit; }},
    {"Incapacitated child", OfFamily, [](Year y) { return If(y.menu.Q_CHIL, SumIncapacitatedChildAllowance, y); }},
    {"Dependent relative", OfFamily, [](Year y) { return If(y.menu.DEP_REL, SumDependentRelativeAllowance, y); }},
    {"Relative on whom the taxpayer depends", OfFamily,
     [](Year y) { return If(y.menu.DEP_TAX, SumRelativeDependedOnAllowance, y); }},
    {"Adjustment of allowances", OffIncome, [](Year y) { return y.marStat.ALL_ADJ; }},
    {"Rent paid", OfRent, [](Year y) { return GetRentAllowance(y.marStat); }},
    {"College fees", AtStandardRate,
     [](Year y) { return y.menu.COL_FEE > 0 ? SumCollegeFeesCapped(y.client, y.allSched, y.Assessed()) : 0; }},
    {"Trade union subscription", AtStandardRate,
     [](Year y) { return y.menu.TRADEU > 0 ? CalcTradeUnionRelief(y.client, y.Assessed(), y.allSched.TRADE_U) : 0; }},
    {"Service charges", AtStandardRate, [](Year y) { return If(y.menu.S_CHAR, SumServiceCharges, y); }},
    {"Medical insurance", AtStandardRate, [](Year y) { return If(y.menu.MED_INS, SumMedicalInsurancePremiums, y); }},
    {"Gifts to schools", AtStandardRate, [](Year y) { return If(y.menu.GIFT_SCH, SumSchoolGifts, y); }},
    {"Home alarm", AtStandardRate, [](Year y) { return If(y.menu.H_ALARM, SumHomeAlarmCosts, y); }},
    {"Interest on home loans", AtStandardRate, HomeInterest},
    {"Adjustment of credits", OffTax, [](Year y) { return y.marStat.TCR_ADJ; }},
};

}  // namespace

// Gives the whole table, including what comes to nothing in a particular year.
QStringList NamesOfAllowances() {
  QStringList names;
  for (const Allowance& allowance : kAllowances) names << allowance.name;
  return names;
}

// Run it once for a gathered year, since the charges are added to what is there.
void GatherAllowances(GatheredYear& year) {
  TaxSituation& s = year.situation;
  for (const Allowance& allowance : kAllowances) {
    const CreditRate rate = allowance.rate(year);
    const double amount = allowance.amount(year), ofSpouse = allowance.ofSpouse(year);
    year.Add(s.claimed, allowance.name, amount, ofSpouse);
    // With a standard rate of 0.20, 1,000 claimed becomes a credit of 200; without a rate the same
    // 1,000 goes to the allowances undiminished.
    year.Add(rate ? s.credits : s.allowances, allowance.name, amount * rate.value_or(1), ofSpouse * rate.value_or(1));
  }
  // A credit, but for the exemption it comes off the income, too (section 244 TCA 1997).
  s.charges += HomeInterest(year);
}
