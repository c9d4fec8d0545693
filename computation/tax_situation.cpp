/*
 * Collects from the tables what the tax of one year depends on. GatherTaxSituation loads the
 * year's figures, wraps the situation in a GatheredYear together with the records that the steps
 * share, and passes that from step to step, each filling its part of the situation. The household
 * comes before income, reliefs and allowances; the dates of the return and the notes come near the
 * end, when the rest is known.
 */
#include "computation/tax_situation.h"

#include "common/family.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "computation/allowances.h"
#include "computation/final_tax.h"
#include "computation/gathered_year.h"
#include "facts/abroad.h"
#include "facts/administration.h"
#include "facts/children.h"

namespace {

// Throws when the year has no row. Columns that are blank are listed by name, so that a figure
// nobody entered can be told from a real zero.
void LoadFigures(const QString& taxYear, const QString& database, TaxSituation& situation) {
  const OrvoQueryPtr row = OpenTableRows(TLiaParaRec::kTable, {{"YEAR", taxYear}}, database);
  if (!row->RecordCount())
    throw std::runtime_error(QString("There are no tax figures on file for %1.").arg(taxYear).toStdString());
  situation.figures = RecordOf<TLiaParaRec>(row->Current());
  for (const Column& column : row->Current().TheColumns()->All())
    if (row->FieldByName(column.name).IsEmpty()) situation.missingFigures << column.name;
}

void FillHousehold(GatheredYear& year) {
  TaxSituation& s = year.situation;
  const TMarStatRec& marStat = year.marStat;
  const QString& database = year.client.database;
  s.self.age = CalcClientAge(marStat, year.allSched);
  s.spouse.age = CalcSpouseAge(marStat, year.allSched);
  const bool widowed = marStat.STAT == "Widowed";
  // Set before the household is filled, because the household's age and the refund of deposit tax
  // below depend on it.
  year.withSpouse = IsAssessedWithSpouse(marStat, database);
  // With 63 and 67 a couple counts as 67, which brings the higher exemption limit from 65.
  // Children count only where the exemption for them is claimed; otherwise their number is 0.
  s.household = {.couple = year.withSpouse,
                 .widowed = widowed,
                 .loneParent = IsLoneParent(marStat, s.figures, database),
                 .age = year.withSpouse ? std::max(s.self.age, s.spouse.age) : s.self.age,
                 .exemptionChildren = marStat.EXEMPTION ? CountChildren(year.client) : 0};
  s.exemption = !marStat.NONRES_S;
  s.marginalRelief = !marStat.EXCL_MARG;
  s.caresAtHome = HasChildNotIncapacitated(marStat, database) || HasIncapacitatedChild(marStat, database) ||
                  HasRelativeInCare(marStat, database);
  // Capped at this year's full credit: 900 on file with a credit of 770 gives 770.
  s.earlierCarerCredit = std::min(marStat.HCARE, s.figures.HC_CRED);

  // The tables hold exemptions, the situation holds what is owed, hence the negations. Either a
  // levy exemption or a medical card frees a person from the health contribution.
  const auto fill = [](TaxPerson& person, bool prsiExempt, bool levyExempt, bool medicalCard) {
    person.owesClassS = !prsiExempt;
    person.owesHealth = !levyExempt && !medicalCard;
  };
  fill(s.self, marStat.SECLAIMEXE, marStat.SECLAIMLEV, marStat.S_MEDHOLD);
  fill(s.spouse, marStat.SPCLAIMEXE, marStat.SPCLAIMLEV, marStat.SP_MEDHOLD);
  // The tax on deposits is paid back to both of a couple when either is old or incapacitated.
  s.self.depositTaxRefundable = s.spouse.depositTaxRefundable =
      s.household.age >= 65 || marStat.S_INC || (year.withSpouse && marStat.SP_INC);
}

// The dates come from STAT before kFirstYearOfTaxAdmin and from TAXADMIN afterwards. An extended
// date that is left invalid means that no extension applies.
ReturnDates DatesOfReturn(const ClientYear& client, const TTaxYearRec& year) {
  const QDate due = year.F11RETDATE, dueOnline = year.ROSRETDATE;
  if (client.Yr1() < kFirstYearOfTaxAdmin) {
    // Nothing but a later critical date says that the return goes online.
    const OrvoQueryPtr submissions = client.Open("STAT");
    const auto date = [&](const char* column) {
      return TextToDate(LookupFieldByFilter(submissions, column, IsForm11Submission));
    };
    // The extension can't run past the online date. An invalid QDate sorts before any valid one,
    // so if either date is missing the minimum is invalid and gives no extension.
    return {due, date("DAT_RET"), std::min(date("DAT2BRET"), dueOnline)};
  }
  const Row admin = client.FirstRow("TAXADMIN");
  // An online date takes precedence over DATE_REV, and only it brings the extended date.
  if (admin.Date("DATE_ROS").isValid()) return {due, admin.Date("DATE_ROS"), dueOnline};
  return {due, admin.Date("DATE_REV")};
}

/// All trades began in the year. One without a date is older, as all abroad are, and so is one dated after it: 1948
/// typed as 48 is 2048.
bool IsFirstYearOfBusiness(const GatheredYear& year) {
  // Without a condition it counts all rows of the persons assessed.
  const auto count = [&](const char* table, const Condition& counts = {}) {
    return CountByOwnerFiltered(year.Open(table), year.Assessed(), counts);
  };
  const auto isOlder = [&](const Row& trade) { return !IsInYear(year.taxYears.Selected(), trade.Date("COMM_DATE")); };
  // Of two trades, one begun in the year and one undated, the second counts as older and the
  // answer is no. Without any row in TRADE it is no as well.
  return count("TRADE") > 0 && count("TRADE", isOlder) + count("P_TRADE") + count(foreign_income::kTrades.table) == 0;
}

/// The first return of a new business is late only once the second one is.
ReturnDates DatesForSurcharge(const GatheredYear& year) {
  // The date of submission stays that of this year's return; only the deadlines move on by a year.
  const ReturnDates dates = DatesOfReturn(year.client, year.taxYears.Selected());
  if (!IsFirstYearOfBusiness(year)) return dates;
  const TTaxYearRec& next = year.taxYears[TTaxYearTable::kSelected + 1];
  // The extension is the only sign of an online return in these dates, so it decides whether the
  // next year's online date applies.
  const bool goesOnline = dates.extended > dates.due;
  return {next.F11RETDATE, dates.submitted, goesOnline ? next.ROSRETDATE : QDate()};
}

}  // namespace

TaxSituation GatherTaxSituation(const ClientYear& client) {
  TaxSituation situation;
  situation.yr1 = client.Yr1();
  // Comes first: a year without figures ends here, and FillHousehold needs them for the lone
  // parent and the carer's credit.
  LoadFigures(client.taxYear, client.database, situation);
  GatheredYear year{.client = client,
                    .menu = LoadMenuRec(client),
                    .marStat = LoadMarStatRec(client),
                    .allSched = LoadAllSchedRec(client.taxYear, client.database),
                    .situation = situation};
  Init_TaxYears(client.database, client.taxYear, year.taxYears);
  FillHousehold(year);
  GatherIncomeAndDeductions(year);
  GatherReliefs(year);
  GatherAllowances(year);
  // Read only after the gathering steps have run. For anyone else no dates are set, and
  // LateReturnSurcharge gives 0 without them.
  if (situation.isSelfAssessed) situation.returnDates = DatesForSurcharge(year);
  situation.preliminaryTax = PreliminaryTaxPaid(client.FirstRow("TAX1"), client.FirstRow("TAXADMIN"));
  GatherNotes(year);
  return situation;
}
