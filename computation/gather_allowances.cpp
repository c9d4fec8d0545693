#include "computation/allowances.h"
#include "computation/gathered_year.h"
#include "facts/reliefs.h"

namespace {

/// Interest on home loans that counts. What the lender relieved is settled.
double HomeInterest(const GatheredYear& year) {
  const OrvoQueryPtr loans = year.Open("P_BRIDGE"), employers = year.Open("P_PRE_LO");
  const auto isToRelieve = [&](const Row& loan) {
    return IsHomeLoan(loan) && !IsAmongBenefits(loan, year.Yr1()) && !IsRelievedAtSource(loan, year.Yr1());
  };
  const auto relieved = [&](double amount, bool firstTimeBuyer) {
    return HomeInterestRelieved(amount, firstTimeBuyer, year.situation.household, year.Figures());
  };
  const char* who = year.Assessed();
  const Condition mortgages = AllOf(isToRelieve, Not(IsBridgingLoan));
  const auto interest = [&](const Condition& buyer) {
    return SumByOwnerFiltered("INT_PAID", loans, AllOf(mortgages, buyer), who) +
           SumByOwnerFiltered("MOR_RELF", employers, buyer, who);
  };
  // All mortgages share one ceiling, that of a first-time buyer if one of them has it; bridging loans have their own.
  return relieved(interest({}), interest(IsOfFirstTimeBuyer) > 0) +
         relieved(SumByOwnerFiltered("INT_PAID", loans, AllOf(isToRelieve, IsBridgingLoan), who), false);
}

}  // namespace

/// An allowance is a deduction or, once the year gives credits for it, so much at the standard rate.
void GatherAllowances(GatheredYear& year) {
  TaxSituation& s = year.situation;
  const TMarStatRec& marStat = year.marStat;
  const TLiaParaRec& figures = year.Figures();
  const QString& database = year.client.database;
  const double rate = figures.STAND_RATE;
  const auto deduct = [&](const char* name, double amount) { year.Add(s.allowances, name, amount); };
  const auto credit = [&](const char* name, double amount) { year.Add(s.credits, name, amount * rate); };
  const bool credits = year.allSched.INC_CREDIT > 0;  // for age, children and relatives
  const auto give = [&](bool asCredit, const char* name, double amount) {
    asCredit ? credit(name, amount) : deduct(name, amount);
  };

  if (!marStat.NO_CRED) {
    deduct("Personal allowance", CalcPersonalAllowance(marStat, figures, database));
    credit("Personal", CalcPersonalCredit(marStat, figures, database));
  }
  if (year.menu.Q_CHIL > 0) deduct("Single or widowed parent", CalcSingleParentAllowance(marStat, figures, database));
  credit("One-parent family", CalcSingleParentCredit(marStat, figures, database));
  if (s.household.loneParent)
    give(credits, "Widowed parent after the death",
         BereavedParentAmount(CalcYearsWidowed(marStat, database).value_or(0), figures));
  const bool payeCredit = figures.PAYE_CRED > 0;
  give(payeCredit, "PAYE", CalcSelfPayeAllowance(marStat, figures));
  if (year.withSpouse) give(payeCredit, "PAYE, spouse", CalcSpousePayeAllowance(marStat, figures));
  deduct("PRSI", GetSelfPrsiAllowance(marStat) + (year.withSpouse ? GetSpousePrsiAllowance(marStat) : 0));
  give(credits, "Age", CalcAgeAllowance(marStat, year.allSched));
  const BlindAmounts blind = BlindAmountsDue(marStat, year.allSched, database);
  deduct("Blind person and guide dog", blind.allowance);
  // In its first year the blind person's credit was an amount at the standard rate, later money.
  year.Add(s.credits, "Blind person", blind.credit * (year.Yr1() == 2000 ? rate : 1));
  if (year.menu.Q_CHIL > 0) give(credits, "Incapacitated child", SumIncapacitatedChildAllowance(marStat, database));
  if (year.menu.DEP_REL > 0) give(credits, "Dependent relative", SumDependentRelativeAllowance(marStat, database));
  if (year.menu.DEP_TAX > 0)
    give(credits, "Relative on whom the taxpayer depends", SumRelativeDependedOnAllowance(marStat, database));
  deduct("Adjustment of allowances", marStat.ALL_ADJ);

  const TaxPerson& tenant = year.withSpouse && marStat.SPPAY ? s.spouse : s.self;
  give(credits || tenant.age < 55, "Rent paid", GetRentAllowance(marStat));
  if (year.menu.COL_FEE > 0) credit("College fees", SumCollegeFeesCapped(year.client, year.allSched, year.Assessed()));
  if (year.menu.TRADEU > 0)
    credit("Trade union subscription", CalcTradeUnionRelief(year.client, year.Assessed(), year.allSched.TRADE_U));
  if (year.menu.S_CHAR > 0) credit("Service charges", SumServiceCharges(marStat, database));
  if (year.menu.MED_INS > 0) credit("Medical insurance", SumMedicalInsurancePremiums(marStat, database));
  if (year.menu.GIFT_SCH > 0) credit("Gifts to schools", SumSchoolGifts(marStat, database));
  if (year.menu.H_ALARM > 0) credit("Home alarm", SumHomeAlarmCosts(marStat, database));
  credit("Interest on home loans", HomeInterest(year));
  year.Add(s.credits, "Adjustment of credits", marStat.TCR_ADJ);
}
