/*
 * Works out allowances, credits and reliefs from the client's MAR_STAT record, the amounts of the
 * year and the client's rows. Marital status and the years since a spouse's death pick the
 * amounts; through IsAssessedWithSpouse and WhoIsAssessed they also settle whose rows
 * SumOfAssessed counts. CalcYearsWidowed may give nothing, which is unequal to 0, so a widowed
 * client without a date of death is treated as in a later year, not as in the year of the death.
 */
#include "computation/allowances.h"

#include "common/family.h"
#include "common/tax_years.h"
#include "facts/children.h"
#include "facts/employments.h"
#include "facts/reliefs.h"

namespace {

/// What a year gives by marital status.
struct ByStatus {
  // Filled by position in CalcPersonalAllowance and CalcPersonalCredit, so a change of order here
  // must be made there too.
  double married, single, widowed, widowedInYear, widowedParent;
};

double AmountByStatus(const ByStatus& amounts, const TMarStatRec& marStat, const QString& database) {
  if (marStat.NONRES_S) return 0;
  const QString status = GetMaritalStatus(marStat);
  if (status == "Married") return amounts.married;
  // Any status but these two gets the single amount.
  if (status != "Widowed") return amounts.single;
  // Comes before the question about children: in the year of the death a parent gets this amount
  // as well.
  if (CalcYearsWidowed(marStat, database) == 0) return amounts.widowedInYear;
  const bool parent =
      IsSingleParentWithChild(marStat, database) || IsSingleParentWithIncapacitatedChild(marStat, database);
  return parent ? amounts.widowedParent : amounts.widowed;
}

double AmountOfParent(double single, double widowed, double incomeLimit, const TMarStatRec& marStat,
                      const QString& database) {
  // Nothing in the year of the death, when AmountByStatus gives widowedInYear.
  if (marStat.NONRES_S || CalcYearsWidowed(marStat, database) == 0) return 0;
  if (!IsSingleParentWithChild(marStat, database) && !IsSingleParentWithIncapacitatedChild(marStat, database)) return 0;
  const double amount = GetMaritalStatus(marStat) == "Widowed" ? widowed : single;
  const double income = GetLowestChildIncome(ClientYearOf(marStat, database));
  // With an amount of 1,000 and a limit of 700, an income of 900 leaves 800, one of 500 leaves
  // all, and one of 2,000 leaves 0 rather than a negative amount.
  return std::max(0.0, amount - std::max(0.0, income - incomeLimit));
}

// The number of certificates is an index, so it must be 0, 1 or 2. The amount for two is one of
// its own, not twice that for one, while guide dogs are multiplied and add to the allowance only.
BlindAmounts CalcBlindAmounts(int certificates, int guideDogs, const TAllSchedRec& allSched) {
  const double allowances[] = {0, allSched.BLIND_ALL1, allSched.BLIND_ALL2};
  const double credits[] = {0, allSched.BLIND_CRE1, allSched.BLIND_CRE2};
  return {allowances[certificates] + guideDogs * allSched.GUIDEDOGAL, credits[certificates]};
}

}  // namespace

std::optional<int> CalcYearsWidowed(const TMarStatRec& marStat, const QString& database) {
  if (GetMaritalStatus(marStat) != "Widowed" || !marStat.SP_DOD.isValid()) return {};
  const OrvoQueryPtr years = OpenWholeTable("TAXYEARS", database);
  // The calendar year stands only if no row of TAXYEARS holds the date. A death on 10 February
  // 1999 falls in 98/99, which began in 1998, so for 99/00 the result is 1 and not 0.
  int yearOfDeath = marStat.SP_DOD.year();
  for (; !years->Eof(); years->Next())
    if (years->FieldByName("START_DATE").Date() <= marStat.SP_DOD &&
        marStat.SP_DOD <= years->FieldByName("END_DATE").Date())
      yearOfDeath = years->FieldByName("YR1").Integer();
  return GetCalendarYearOfTaxYear(marStat.YEAR) - yearOfDeath;
}

bool HasSpouse(const TMarStatRec& marStat, const QString& database) {
  return marStat.STAT == "Married" || CalcYearsWidowed(marStat, database) == 0;
}

// The client is a copy, so the caller's own keeps its setting.
ClientYear ForReturn(ClientYear client, const TMarStatRec& marStat) {
  client.isWithoutSpouse = !HasSpouse(marStat, client.database);
  return client;
}

bool IsAssessedWithSpouse(const TMarStatRec& marStat, const QString& database) {
  // Outside the year of a death the status alone decides. In that year the status is Widowed
  // already, so WERE_ASSES has to tell how the couple stood; before 2004 it is read from ROSDATA.
  if (CalcYearsWidowed(marStat, database) != 0) return GetMaritalStatus(marStat) == "Married";
  const ClientYear client = ClientYearOf(marStat, database);
  return client.Yr1() < 2004 ? LoadRosDataRec(client).WERE_ASSES : marStat.WERE_ASSES;
}

Who WhoIsAssessed(const TMarStatRec& marStat, const QString& database) {
  return IsAssessedWithSpouse(marStat, database) ? "BOTH" : "SELF";
}

double CalcPersonalAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  // What a widowed parent has more stands in the allowance of its own.
  return AmountByStatus(
      {liaPara.MARRY_ALL, liaPara.SINGLE_ALL, liaPara.WIDOW_ALL, liaPara.WIDOW_INYA, liaPara.WIDOW_ALL}, marStat,
      database);
}

// Unlike the allowance, this gives a widowed parent SINGLE_CRE after the year of the death;
// W_PARENT_C can come on top through CalcSingleParentCredit.
double CalcPersonalCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  return AmountByStatus(
      {liaPara.MARRY_CRE, liaPara.SINGLE_CRE, liaPara.WIDOW_CRE, liaPara.WINYA_CRE, liaPara.SINGLE_CRE}, marStat,
      database);
}

double CalcSingleParentAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  // From 2000 the credit has taken its place; the amount on file only ticks that year's return.
  if (GetCalendarYearOfTaxYear(liaPara.YEAR) >= 2000) return 0;
  return AmountOfParent(liaPara.S_PARENT, liaPara.W_PARENT, liaPara.CHILD_CEIL, marStat, database);
}

double CalcSingleParentCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  return AmountOfParent(liaPara.S_PARENT_C, liaPara.W_PARENT_C, liaPara.CH_CEIL_C, marStat, database);
}

bool IsLoneParent(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  // Goes by the amounts, so a parent whose children's lowest income uses up the whole amount
  // doesn't count. For years before 2000 the allowance can still answer yes.
  return CalcSingleParentCredit(marStat, liaPara, database) > 0 ||
         CalcSingleParentAllowance(marStat, liaPara, database) > 0;
}

double AgeAllowance(bool isCouple, int age, const TAllSchedRec& allSched) {
  return age < 65 ? 0 : (isCouple ? 2 : 1) * allSched.AGE_CREDIT;
}

double CalcAgeAllowance(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  const bool isCouple = GetMaritalStatus(marStat) == "Married";
  const int age = CalcClientAge(marStat, allSched);
  // A couple of 63 and 66 goes in as 66 and gets AGE_CREDIT twice. The spouse's age is worked out
  // for married clients only.
  return AgeAllowance(isCouple, isCouple ? std::max(age, CalcSpouseAge(marStat, allSched)) : age, allSched);
}

double CalcAgeCredit(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  return CalcAgeAllowance(marStat, allSched);
}

double CalcSelfPayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara) {
  // One ceiling for the three together: 500, 400 and 0 under a ceiling of 800 give 800.
  return std::min(marStat.TPALL + marStat.UKALL_S + marStat.OCALL_S, liaPara.PAYE_ALL);
}

double CalcSpousePayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara) {
  return std::min(marStat.SPALL + marStat.UKALL_SP + marStat.OCALL_SP, liaPara.PAYE_ALL);
}

void CalcBlindAllowance(Row& status, const TAllSchedRec& allSched) {
  const auto count = [&](const char* self, const char* spouse) {
    // Adds two yes-or-no answers, so the count stays from 0 to 2, as CalcBlindAmounts needs.
    return (status.Text(self) == "Y") + (status.Text(spouse) == "Y");
  };
  const BlindAmounts amounts =
      CalcBlindAmounts(count("PMED_CERT", "SMED_CERT"), count("GUIDEDOG_S", "GUIDDOG_SP"), allSched);
  status.Set("BLIND_ALLO", amounts.allowance);
  status.Set("BLIND_CRED", amounts.credit);
}

BlindAmounts BlindAmountsDue(const TMarStatRec& marStat, const TAllSchedRec& allSched, const QString& database) {
  // The amounts on the record are for both together and can't be split afterwards, so they are
  // worked out anew from the client's own certificate and dog. In other cases those on the record
  // stand.
  const bool isSpouseBlind = marStat.SMED_CERT == "Y" || marStat.GUIDDOG_SP == "Y";
  if (isSpouseBlind && !IsAssessedWithSpouse(marStat, database))
    return CalcBlindAmounts(marStat.PMED_CERT == "Y", marStat.GUIDEDOG_S == "Y", allSched);
  return {GetBlindAllowance(marStat), GetBlindCredit(marStat)};
}

bool HasRelativeInCare(const TMarStatRec& marStat, const QString& database) {
  constexpr int kLivesTooFarAway = 2;
  const ClientYear client = ClientYearOf(marStat, database);
  // From 2005 the personal details no longer ask where the relative lives.
  const bool rowDecides = client.Yr1() >= 2005;
  // From 2005 a row with CLAIMFOR filled in answers for itself. Earlier rows, and those where it
  // is empty, go by DEPPERSON on the client's record, which is the same for all of them. One row
  // that qualifies is enough.
  const auto qualifies = [&](const Row& relative) {
    return rowDecides && !relative.IsEmpty("CLAIMFOR") ? IsClaimedByCarer(relative)
                                                       : marStat.DEPPERSON != kLivesTooFarAway;
  };
  return CountClientYearRows(client, "P_DREL_M", qualifies, "BOTH") > 0;
}

double SumOfAssessed(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount) {
  return SumByOwner(amount, ClientYearOf(marStat, database).Open(table), WhoIsAssessed(marStat, database));
}

double SumAllowances(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount) {
  return SumClientYear(ClientYearOf(marStat, database), table, amount, "BOTH");
}

double SumMedicalInsurancePremiums(const TMarStatRec& marStat, const QString& database) {
  const bool isRelieved = ClientYearOf(marStat, database).Yr1() >= kFirstYearOfRelievedInsurance;
  // From that year on only the column EMP_PREM is added up; before it, MedicalPremiums gives the
  // amount of each row.
  return SumOfAssessed(marStat, database, "PMEDICAL", isRelieved ? Amount("EMP_PREM") : MedicalPremiums);
}

double SumIncapacitatedChildAllowance(const TMarStatRec& marStat, const QString& database) {
  // P_CHILDR holds other children too; their ALLOWANCE counts as 0.
  const auto allowance = [](const Row& row) { return IsIncapacitatedChild(row) ? row.Number("ALLOWANCE") : 0; };
  return SumAllowances(marStat, database, "P_CHILDR", allowance);
}

double SumCollegeFeesCapped(const ClientYear& client, const TAllSchedRec& allSched, Who who) {
  // The limit cuts each fee before the sum: with a limit of 3,000, fees of 5,000 and 1,000 give
  // 4,000, not 3,000.
  const auto fee = [&](const Row& row) { return std::min(row.Number("FEE_AMOUNT"), allSched.COLLEG_MAX); };
  const OrvoQueryPtr fees = client.Open("COLLEG");
  return SumByOwnerFiltered(fee, fees, "SELF = 'Self' or SELF = 'Spouse'", who);
}

double CalcTradeUnionRelief(const ClientYear& client, Who who, double ceiling) {
  constexpr double kCeilingOf2001 = 96.2;
  // Each of the two has a ceiling of their own. With one of 200, current subscriptions of 300 and
  // 50 give 250; cut as one sum they would give 200.
  if (who == "BOTH")
    return CalcTradeUnionRelief(client, "SELF", ceiling) + CalcTradeUnionRelief(client, "SPOUSE", ceiling);
  const OrvoQueryPtr rows = client.Open("TRADEU");
  // The two amounts are cut apart, so what one leaves of its ceiling can't be used by the other.
  return std::min(kCeilingOf2001, SumByOwnerFiltered("ENDED2001", rows, IsSubscriptionToRelieve, who)) +
         std::min(ceiling, SumByOwnerFiltered("ENDEDCURR", rows, IsSubscriptionToRelieve, who));
}

double SumNewSharesRelief(RowsRef allowances, Who who, double ceiling) {
  // The ceiling cuts the whole sum once, for "BOTH" too, unlike in CalcTradeUnionRelief.
  return std::min(ceiling, SumByOwnerFiltered("AMOUNT", allowances, IsNewSharesRelief, who));
}

double SumSeafarerAllowance(RowsRef allowances, Who who, double ceiling) {
  return std::min(ceiling, SumByOwnerFiltered("AMOUNT", allowances, IsSeafarerAllowance, who));
}

double CalcJobAssist(RowsRef employments, const TAllSchedRec& allSched, int children, Who who) {
  const double amounts[] = {allSched.RJA_YR1, allSched.RJA_YR2, allSched.RJA_YR3};
  const double perChild[] = {allSched.RJA_YR1QC, allSched.RJA_YR2QC, allSched.RJA_YR3QC};
  const int year = LookupFieldByFilterAndOwner(employments, "RJA_YEAR", ClaimsJobAssist, who).toInt();
  // Also the way out when no row claims, since the year is then 0. Past this line the year is a
  // valid place in both arrays.
  if (year < 1 || year > 3) return 0;
  const auto claims = [&](const char* one) { return CountByOwnerFiltered(employments, one, ClaimsJobAssist) > 0; };
  // Asks about both of the couple whatever `who` is, so one person's figure is shared too. In year
  // 2, with three children and both claiming, it is RJA_YR2 plus one and a half times RJA_YR2QC;
  // only the part for children is halved.
  return amounts[year - 1] + perChild[year - 1] * children / (claims("SELF") && claims("SPOUSE") ? 2 : 1);
}
