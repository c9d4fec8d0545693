/*
 * Lists a client's employers, looks up the taxable share of a car and works out the age limits for
 * pension relief. The employer lists differ only in table and column. The pension percentages rest
 * on RetirementShare, which PrsaAgePercent turns into a whole number.
 */
#include "common/employment.h"

#include "common/numbers.h"
#include "common/tax_years.h"

namespace {

void ListEmployers(const ClientYear& client, const char* table, const char* column, QStringList& list) {
  const OrvoQueryPtr rows = client.Open(table);
  // Adds to what the list holds and keeps duplicates, so several of these lists can be joined in
  // one.
  for (; !rows->Eof(); rows->Next()) list << rows->FieldByName(column).Text();
}

}  // namespace

void ListScheduleEEmployers(const ClientYear& client, QStringList& list) {
  ListEmployers(client, "P_SALPEN", "EMPLOY", list);
}

void ListUKEmployers(const ClientYear& client, QStringList& list) {
  ListEmployers(client, "P_EMPLOY", "EMPLOYER", list);
}

void ListForeignEmployers(const ClientYear& client, QStringList& list) {
  ListEmployers(client, "P_OC_EMP", "EMPLOYER", list);
}

double CarBenefitPercent(int businessMiles, const QString& taxYear, const QString& database) {
  // Both ends of a band belong to it, and the first band that fits decides.
  const OrvoQueryPtr bands = OpenTableRows("CAR_MILE", {{"TAXYR", taxYear}}, database);
  for (; !bands->Eof(); bands->Next())
    if (bands->FieldByName("M_FROM").Number() <= businessMiles && businessMiles <= bands->FieldByName("M_TO").Number())
      return bands->FieldByName("TAXABLE").Number();
  return 0;
}

double RetirementShare(int age, bool specifiedOccupation, const TLiaParaRec& figures) {
  // A share applies from the birthday on: 29 still takes RAC_AGE00, 30 takes RAC_AGE30.
  const double share = age >= 60   ? figures.RAC_AGE60
                       : age >= 55 ? figures.RAC_AGE55
                       : age >= 50 ? figures.RAC_AGE50
                       : age >= 40 ? figures.RAC_AGE40
                       : age >= 30 ? figures.RAC_AGE30
                                   : figures.RAC_AGE00;
  // Gives at least the share of age 50. If that were 0.30, a share of 0.15 would rise to 0.30 and
  // one of 0.35 would stay.
  return specifiedOccupation ? std::max(share, figures.RAC_AGE50) : share;
}

int PensionReliefPercent(const TLiaParaRec& figures, int age) {
  if (GetCalendarYearOfTaxYear(figures.YEAR) < 2002) return 15;
  return PrsaAgePercent(age, false, figures);
}

int PrsaAgePercent(int age, bool specifiedOccupation, const TLiaParaRec& figures) {
  // Rounded before the cast, which only cuts: 100 * 0.29 comes out just below 29 and would become
  // 28.
  return int(RoundHalfUp(100 * RetirementShare(age, specifiedOccupation, figures)));
}

QStringList FillMedicalInsurers() {
  QStringList names;
  for (const auto& [name, rosCode] : kMedicalInsurers) names << name;
  return names;
}
