#include "common/employment.h"

#include "common/sums.h"

namespace {

void ListEmployers(const ClientYear& client, const char* table, const char* column, QStringList& list) {
  const OrvoQueryPtr rows = client.Open(table);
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
  const OrvoQueryPtr bands = OpenTableRows("CAR_MILE", {{"TAXYR", taxYear}}, database);
  for (; !bands->Eof(); bands->Next())
    if (bands->FieldByName("M_FROM").Number() <= businessMiles && businessMiles <= bands->FieldByName("M_TO").Number())
      return bands->FieldByName("TAXABLE").Number();
  return 0;
}

// Sections 774, 787 and 787E TCA 1997. For annuities and PRSAs the computation takes the year's figures instead:
// RetirementShare in computation/tax_steps.cpp.
int PensionReliefPercent(int yr1, int age) {
  if (yr1 < 2002 || age < 30) return 15;
  if (age < 40) return 20;
  if (age < 50) return 25;
  if (yr1 < 2006 || age < 55) return 30;
  return age < 60 ? 35 : 40;
}

int PrsaAgePercent(const ClientYear& client, const QString& who, int age) {
  // PRSAs came in 2002; a return for an earlier year counts them by the first bands.
  const int percent = PensionReliefPercent(std::max(2002, client.Yr1()), age);
  const bool specified = CountClientYearRows(client, "PRSA", "SPECIFIED = TRUE", who) > 0;
  return specified ? std::max(30, percent) : percent;
}

QStringList FillMedicalInsurers() {
  QStringList names;
  for (const auto& [name, rosCode] : kMedicalInsurers) names << name;
  return names;
}
