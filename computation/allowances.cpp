#include "computation/allowances.h"

#include "common/family.h"
#include "common/tax_years.h"
#include "facts/reliefs.h"

namespace {

/// What a year gives by marital status.
struct ByStatus {
  double married, single, widowed, widowedInYear, widowedParent;
};

double AmountByStatus(const ByStatus& amounts, const TMarStatRec& marStat, const QString& database) {
  if (marStat.NONRES_S) return 0;
  const QString status = GetMaritalStatus(marStat);
  if (status == "Married") return amounts.married;
  if (status != "Widowed") return amounts.single;
  if (CalcYearsWidowed(marStat, database) == 0) return amounts.widowedInYear;
  const bool parent =
      IsSingleParentWithChild(marStat, database) || IsSingleParentWithIncapacitatedChild(marStat, database);
  return parent ? amounts.widowedParent : amounts.widowed;
}

double AmountOfParent(double single, double widowed, double incomeLimit, const TMarStatRec& marStat,
                      const QString& database) {
  if (marStat.NONRES_S || CalcYearsWidowed(marStat, database) == 0) return 0;
  if (!IsSingleParentWithChild(marStat, database) && !IsSingleParentWithIncapacitatedChild(marStat, database)) return 0;
  const double amount = GetMaritalStatus(marStat) == "Widowed" ? widowed : single;
  const double income = GetLowestChildIncome(ClientYearOf(marStat, database));
  return std::max(0.0, amount - std::max(0.0, income - incomeLimit));
}

}  // namespace

std::optional<int> CalcYearsWidowed(const TMarStatRec& marStat, const QString& database) {
  if (GetMaritalStatus(marStat) != "Widowed" || !marStat.SP_DOD.isValid()) return {};
  const OrvoQueryPtr years = OpenWholeTable("TAXYEARS", database);
  int yearOfDeath = marStat.SP_DOD.year();
  for (; !years->Eof(); years->Next())
    if (years->FieldByName("START_DATE").Date() <= marStat.SP_DOD &&
        marStat.SP_DOD <= years->FieldByName("END_DATE").Date())
      yearOfDeath = years->FieldByName("YR1").Integer();
  return GetCalendarYearOfTaxYear(marStat.YEAR) - yearOfDeath;
}

double CalcPersonalAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database) {
  // What a widowed parent has more stands in the allowance of its own.
  return AmountByStatus(
      {liaPara.MARRY_ALL, liaPara.SINGLE_ALL, liaPara.WIDOW_ALL, liaPara.WIDOW_INYA, liaPara.WIDOW_ALL}, marStat,
      database);
}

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

double CalcAgeAllowance(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  constexpr int kOld = 65;
  const bool client = CalcClientAge(marStat, allSched) >= kOld;
  const bool couple = GetMaritalStatus(marStat) == "Married" && (client || CalcSpouseAge(marStat, allSched) >= kOld);
  return (couple ? 2 : client ? 1 : 0) * allSched.AGE_CREDIT;
}

double CalcAgeCredit(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  return CalcAgeAllowance(marStat, allSched);
}

double CalcSelfPayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara) {
  return std::min(marStat.TPALL + marStat.UKALL_S + marStat.OCALL_S, liaPara.PAYE_ALL);
}

double CalcSpousePayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara) {
  return std::min(marStat.SPALL + marStat.UKALL_SP + marStat.OCALL_SP, liaPara.PAYE_ALL);
}

double SumAllowances(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount) {
  return SumClientYear(ClientYearOf(marStat, database), table, amount, "BOTH");
}

double SumMedicalInsurancePremiums(const TMarStatRec& marStat, const QString& database) {
  const auto premiums = [](const Row& row) { return row.Number("PREM_PAID") + row.Number("EMP_PREM"); };
  return SumAllowances(marStat, database, "PMEDICAL", premiums);
}

double SumIncapacitatedChildAllowance(const TMarStatRec& marStat, const QString& database) {
  const auto allowance = [](const Row& row) { return row.Text("INCKID") == "Y" ? row.Number("ALLOWANCE") : 0; };
  return SumAllowances(marStat, database, "P_CHILDR", allowance);
}

double SumCollegeFeesCapped(const ClientYear& client, const TAllSchedRec& allSched, const QString& who) {
  const auto fee = [&](const Row& row) { return std::min(row.Number("FEE_AMOUNT"), allSched.COLLEG_MAX); };
  const OrvoQueryPtr fees = client.Open("COLLEG");
  return SumByOwnerFiltered(fee, fees, "SELF = 'Self' or SELF = 'Spouse'", who);
}

double CalcTradeUnionRelief(const ClientYear& client, const QString& who, double ceiling) {
  constexpr double kCeilingOf2001 = 96.2;
  if (who == "BOTH")
    return CalcTradeUnionRelief(client, "SELF", ceiling) + CalcTradeUnionRelief(client, "SPOUSE", ceiling);
  const OrvoQueryPtr rows = client.Open("TRADEU");
  return std::min(kCeilingOf2001, SumByOwnerFiltered("ENDED2001", rows, "RELIEF <> TRUE", who)) +
         std::min(ceiling, SumByOwnerFiltered("ENDEDCURR", rows, "RELIEF <> TRUE", who));
}

double SumNewSharesRelief(RowsRef allowances, const QString& who, double ceiling) {
  return std::min(ceiling, SumByOwnerFiltered("AMOUNT", allowances, IsNewSharesRelief, who));
}

double SumSeafarerAllowance(RowsRef allowances, const QString& who, double ceiling) {
  return std::min(ceiling, SumByOwnerFiltered("AMOUNT", allowances, IsSeafarerAllowance, who));
}
