/*
 * Counts and deletes rows by tax year, in the tables that travel with a client and have a YEAR
 * column. Both deletions run within one database change, which refuses open clients first, and
 * share one helper. A single client's years go only while a saved briefcase still matches his
 * rows.
 */
#include "briefcase/exchange/old_years.h"

#include "briefcase/exchange/briefcase_file.h"
#include "common/client_log.h"
#include "common/periods_abroad.h"
#include "common/tax_years.h"
#include "platform/fail.h"
#include "platform/tables/sql.h"

std::vector<std::pair<QString, int>> CountYears(Database& database) {
  QStringList years = ListTaxYears(database.Folder());
  for (QString& year : years) year = year.trimmed();
  std::vector<std::pair<QString, int>> counts;
  for (const QString& label : years + QStringList("Other")) counts.emplace_back(label, 0);
  for (const QString& table : BriefcaseTablesWithYears(database)) {
    const auto rows = Select(database, QString("SELECT YEAR, count(*) AS CNT FROM \"%1\" GROUP BY YEAR").arg(table));
    for (; !rows->Eof(); rows->Next()) {
      const auto isIts = [&](auto& year) {
        return year.compare(rows->Text("YEAR").trimmed(), Qt::CaseInsensitive) == 0;
      };
      // A year that isn't in the list finds the end, which is the index of "Other": with three
      // years, index 3.
      counts[std::ranges::find_if(years, isIts) - years.begin()].second += rows->Integer("CNT");
    }
  }
  return counts;
}

namespace {

void DeleteYearsOf(Database& database, const std::optional<QString>& refNo, const QStringList& years) {
  // DeleteRowsOf takes an empty list for all years, so none must get that far.
  if (years.isEmpty()) return;
  ClaimLoosePeriodsAbroad(database, refNo);
  for (const QString& table : BriefcaseTablesWithYears(database)) DeleteRowsOf(database, table, refNo, years);
}

}  // namespace

void DeleteYears(Database& database, const QStringList& years) {
  database.Together([&] {
    TClientLog::RefuseInUse(database.Folder());
    DeleteYearsOf(database, std::nullopt, years);
  });
}

void DeleteArchivedYears(Database& database, const QString& briefcaseFile) {
  const Briefcase saved = LoadBriefcase(briefcaseFile);
  database.Together([&] {
    RefuseOpenClient(database, saved.refNo);
    if (TextOf(Pack(database, saved.refNo, saved.years)) != TextOf(saved)) {
      Fail("The client was changed after the briefcase was saved.");
    }
    // Protected before the rows go: if that fails, the exception leaves them in place. A briefcase
    // of all years has an empty list, and is only compared.
    if (!saved.years.isEmpty()) ProtectBriefcase(briefcaseFile);
    DeleteYearsOf(database, saved.refNo, saved.years);
  });
}
