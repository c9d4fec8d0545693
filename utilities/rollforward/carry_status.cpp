/*
 * Keeps the record of who was carried into a year, as rows of one status table found by REF_NO and
 * YEAR. Reading counts only rows whose STATUS is true, so a false row and an absent one give the
 * same answer. Writing for a client deletes the old row before adding the new one, either through
 * the run log or straight to the table.
 */
#include "utilities/rollforward/carry_status.h"

#include "common/dates.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/tables/sql.h"

namespace {
constexpr char kFirstRun[] = "FIRSTRUN";
}

QSet<QString> CarryStatus::Carried() const {
  QSet<QString> clients;
  const auto rows =
      Select(database_, "SELECT REF_NO FROM " + year_.StatusTable() + " WHERE STATUS AND YEAR = ?", {year_.to});
  for (; !rows->Eof(); rows->Next()) clients << rows->Text("REF_NO");
  // The two marker rows share the REF_NO column with the clients, so they are taken out here.
  return clients - QSet<QString>{kAll, kFirstRun};
}

bool CarryStatus::Says(const QString& refNo) const {
  const QString sql = "SELECT count(*) FROM " + year_.StatusTable() + " WHERE STATUS AND REF_NO = ? AND YEAR = ?";
  return SelectValue(database_, sql, {refNo, year_.to}).Integer() > 0;
}

bool CarryStatus::FirstRunRecorded() const { return Says(kFirstRun); }

// Adds without deleting first. A second such row would not change the answer, since Says only asks
// for a count above 0.
void CarryStatus::RecordFirstRun() { Add(kFirstRun, true); }

void CarryStatus::Record(const QString& refNo, bool isCarried, RunLog& log) {
  log.Statement(
      QString(R"(Delete from %1 where(TRIM(%1."REF_NO")="%2" and %1."YEAR"="%3");)").arg(Name(), refNo, year_.to),
      [&] { return Delete(refNo); });
  AddLogged(refNo, isCarried, log);
}

void CarryStatus::RecordCarried(const QSet<QString>& clients) {
  QStringList sorted = clients.values();
  // A QSet has no fixed order; sorting makes the rows go in by REF_NO.
  sorted.sort();
  for (const QString& refNo : sorted) {
    Delete(refNo);
    Add(refNo, true);
  }
}

void CarryStatus::RecordAllUndone(RunLog& log) {
  // This takes the first-run row of the year too, so FirstRunRecorded is false afterwards.
  log.Statement(QString(R"(Delete from %1 where (%1."YEAR"="%2");)").arg(Name(), year_.to), [&] {
    return Execute(database_, "DELETE FROM " + year_.StatusTable() + " WHERE YEAR = ?", {year_.to});
  });
  AddLogged(kAll, false, log);
  const auto clients = Select(database_, "SELECT DISTINCT REF_NO FROM MAR_STAT ORDER BY REF_NO");
  for (; !clients->Eof(); clients->Next()) Add(clients->Text("REF_NO"), false);
}

int CarryStatus::Delete(const QString& refNo) {
  return Execute(database_, "DELETE FROM " + year_.StatusTable() + " WHERE REF_NO = ? AND YEAR = ?", {refNo, year_.to});
}

void CarryStatus::Add(const QString& refNo, bool isCarried) {
  database_.Append(year_.StatusTable(),
                   Row{{"YEAR", year_.to}, {"REF_NO", refNo}, {"DATE", QDate::currentDate()}, {"STATUS", isCarried}});
}

void CarryStatus::AddLogged(const QString& refNo, bool isCarried, RunLog& log) {
  const QString today = DateTimeToDotted(QDate::currentDate().startOfDay());
  log.Statement(QString(R"(Insert into %1 values("%2","%3","%4","%5" );)")
                    .arg(Name(), year_.to, refNo, today, isCarried ? "TRUE" : "FALSE"),
                [&] {
                  Add(refNo, isCarried);
                  // One row was inserted; Delete and Execute give the log their counts in the same
                  // way.
                  return 1;
                });
  SaveFile(Paths::Resolve(database_.Folder() + "/NewEuroCF.MOD"), {});  // marks that a status was written
}
