/*
 * Reads parameters, client settings and access rights from their tables into records. The loaders
 * share one look-up, which takes the first matching row or gives an empty record, so a missing row
 * is no error. Some loaders then fill in the keys they searched with, and the client's ones may
 * take the spouse out. The last function is the one that writes: it gives a client and year a
 * first MAR_STAT row.
 */
#include "common/records.h"

#include "common/orvo_query.h"
#include "common/without_spouse.h"
#include "platform/tables/database.h"

namespace {

/// The record of the first row with these values; all empty without one.
template <class Record>
Record LoadRecord(const QString& database, const std::vector<std::pair<QString, Value>>& values) {
  const OrvoQueryPtr query = OpenTableRows(Record::kTable, values, database);
  // With several matching rows only the first counts.
  return query->RecordCount() ? RecordOf<Record>(query->Current()) : Record();
}

template <class Record>
Record LoadYearRecord(const QString& database, const QString& taxYear) {
  auto record = LoadRecord<Record>(database, {{"YEAR", taxYear}});
  // Without a row for the year, the record would otherwise not say which year it is for.
  record.YEAR = taxYear;
  return record;
}

}  // namespace

TLiaParaRec LoadLiaParaRec(const QString& taxYear, const QString& database) {
  return LoadYearRecord<TLiaParaRec>(database, taxYear);
}

TAllSchedRec LoadAllSchedRec(const QString& taxYear, const QString& database) {
  return LoadYearRecord<TAllSchedRec>(database, taxYear);
}

TBikParaRec LoadBikParaRec(const QString& taxYear, const QString& database) {
  return LoadYearRecord<TBikParaRec>(database, taxYear);
}

TMenuRec LoadMenuRec(const ClientYear& client) {
  auto menu = LoadRecord<TMenuRec>(client.database, {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}});
  // The keys are set for the same reason: a client without a stored menu still gets a record that
  // names him and the year.
  menu.REF_NO = client.refNo;
  menu.YEAR = client.taxYear;
  return menu;
}

TMarStatRec LoadMarStatRec(const ClientYear& client) {
  auto marStat = LoadRecord<TMarStatRec>(client.database, {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}});
  // A stored HCARE is kept for 2004 and reads 0 from 2005. Only the record changes, not the row in
  // the table.
  if (client.taxYear.toInt() > 2004) marStat.HCARE = 0;  // later years work the home carer's credit out anew
  return client.isWithoutSpouse ? WithoutSpouse(marStat) : marStat;
}

TROSDATA LoadRosDataRec(const ClientYear& client) {
  // This table names its year TAXYR, not YEAR. The keys aren't filled in here, so without a row
  // they stay empty.
  const auto answers = LoadRecord<TROSDATA>(client.database, {{"REF_NO", client.refNo}, {"TAXYR", client.taxYear}});
  return client.isWithoutSpouse ? WithoutSpouse(answers) : answers;
}

TAccessRec LoadAccessRec(const QString& userId, const QString& database) {
  // An unknown user gets a record in which USERID is empty too.
  return LoadRecord<TAccessRec>(database, {{"USERID", userId}});
}

void EnsureMarStatRow(const ClientYear& client) {
  const OrvoQueryPtr rows = client.OpenLive("MAR_STAT");
  // An existing row is left as it is, whatever it holds. A read-only database gets none, so
  // callers can't count on a row being there afterwards.
  if (rows->RecordCount() || Database::IsReadOnly()) return;
  // Client and year aren't set below: a new row takes over the values that its rows were opened
  // with.
  rows->Insert();
  for (const char* column : {"STAT", "TYPE_ASS"}) rows->Set(column, "Single");
  for (const char* column : {"MAINT1", "MAINT2", "SPMAINT1", "SPMAINT2", "PMED_CERT", "SMED_CERT", "REC_MAINT",
                             "REC_MAINT2", "GUIDEDOG_S", "GUIDDOG_SP"})
    rows->Set(column, "N");
  for (const char* column : {"MAN_PAID", "MAN_REC", "MANSPPAID", "MANSPREC", "BLIND_ALLO", "PREVIOUS", "RENT_ALLOW"})
    rows->Set(column, 0);
  for (const char* column :
       {"S_INC",      "SP_INC",     "S_MEDHOLD",  "S_INSTATE",  "S_NSTAT",   "SP_MEDHOLD", "SP_INSTATE", "SP_NSTAT",
        "CLAIM_NO1",  "BLIND",      "UAS",        "UASP",       "S_ADJ",     "MARRIED",    "EXEMPTION",  "LLAGENCY",
        "SECLAIMEXE", "SPCLAIMEXE", "SECLAIMLEV", "SPCLAIMLEV", "EXCL_MARG", "S_ADJ_CR",   "MAINT",      "MAINTSP"})
    rows->Set(column, false);
  rows->Post();
}
