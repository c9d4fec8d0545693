/*
 * Copies the rows of a run's clients from the old tax year into the new one, or deletes the new
 * year's again. Run settles first who the clients are, and each later deletion, copy or summary is
 * limited to them. Carry makes room, takes table after table through memory, adds what depends on
 * carried rows, and records who was carried; Undo reads that record to know whose rows may go. The
 * SQL in the log only describes the steps, which are done by the functions handed over with it.
 * The changes happen inside Together, and Pack follows.
 */
#include "utilities/rollforward/carry_forward.h"

#include "common/cgt_functions.h"
#include "common/client_log.h"
#include "common/settings.h"
#include "platform/fail.h"
#include "platform/tables/view.h"
#include "utilities/common/dbf_name.h"
#include "utilities/rollforward/carry_pensions.h"
#include "utilities/rollforward/carry_rules.h"
#include "utilities/rollforward/carry_status.h"
#include "utilities/rollforward/client_years.h"
#include "utilities/rollforward/new_values.h"

namespace {

/// One carry forward or undo.
class Run {
 public:
  Run(Database& database, const CarryYear& year, const Whom& whom, RunLog& log)
      : database_(database), year_(year), whom_(whom), log_(log), status_(database, year) {}

  void Carry();
  void Undo();
  /// Gives back the space of what was deleted. It can't be part of the change, and nothing is lost without it.
  void Pack();

 private:
  QSet<QString> AllClientsToCarry(const std::vector<NewValues>& tables);
  void MakeRoom();
  void DeleteNewYear();
  void CreateTheNewYearData(const std::vector<NewValues>& tables, Carrying& carrying);
  /// False when the clients have no rows in it.
  bool CarryTable(const NewValues& table, Carrying& carrying);
  void SummariseCapitalGains();
  void DropWorkTable();

  // How the log describes the rows.
  QString CopyWhereClause(const QString& table) const;
  QString UndoWhereClause(const QString& file) const;

  Database& database_;
  const CarryYear year_;
  const Whom whom_;
  RunLog& log_;
  CarryStatus status_;
  // Set at the start of Carry or Undo, before anything is deleted or copied.
  QSet<QString> clients_;
  QSet<QString> leftOut_;
  QStringList toPack_;
};

// Puts the table's name before the message of a std::exception that the step throws and fails with
// that, so the error still ends the whole run.
void InTable(const QString& table, const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    Fail(QString("Table %1: %2").arg(table, QString::fromUtf8(error.what())));
  }
}

void Run::Carry() {
  const std::vector<NewValues> tables = ReadNewValues(database_, year_);
  Carrying carrying(database_, year_, log_);
  clients_ = whom_ ? QSet{*whom_} : AllClientsToCarry(tables);
  // Somebody who has a new year gets the full, logged deletion, whose tables are packed later.
  // MakeRoom does a quieter one, which skips the tables that stand beside the data and notes
  // nothing for packing.
  if (whom_ && ExistsInNewYear(database_, year_, *whom_))
    DeleteNewYear();
  else
    MakeRoom();
  CreateTheNewYearData(tables, carrying);
  // This and the capital gains summary need the carried rows: the first writes into the new year's
  // contracts and menu, the second sums up its disposals. Neither can come before the tables.
  InTable("P_RETIR", [&] { CarryUnrelievedPensions(database_, clients_, carrying); });
  if (year_.Yr1() >= 2005) InTable("CGT_SUM", [&] { SummariseCapitalGains(); });
  if (carrying.euro.IsDue()) log_.Line("Euro conversion completed");

  if (!status_.FirstRunRecorded()) {
    status_.RecordFirstRun();
    // We have our own for a missing rate; other programs on the same PT.INI may need the line.
    Settings::SterlingRate("2003").WriteIfMissing();
  }
  status_.Record(whom_.value_or(CarryStatus::kAll), true, log_);
  if (!whom_) status_.RecordCarried(clients_);
  // At the end of the log, where it is seen.
  for (const QString& note : carrying.notes) log_.Line(note);
  // A QSet has no order, so the references are sorted for the log.
  for (const QString& refNo : std::set(leftOut_.begin(), leftOut_.end())) {
    log_.Line(QString("%1 is left out: the client has data in %2 already").arg(refNo, year_.to));
  }
}

void Run::Undo() {
  clients_ = status_.Carried();
  // A client who isn't recorded as carried leaves the set empty here: the record decides, not what
  // stands in the new year.
  if (whom_) clients_ &= QSet{*whom_};
  if (whom_ && clients_.isEmpty()) log_.Line(QString("%1 was not carried into %2").arg(*whom_, year_.to));
  TClientLog::RefuseInUse(database_.Folder(), clients_);
  DeleteNewYear();
  if (whom_)
    status_.Record(*whom_, false, log_);
  else
    status_.RecordAllUndone(log_);
}

void Run::Pack() {
  for (const QString& table : toPack_) {
    log_.Status("Packing " + ToDBFName(table));
    try {
      database_.Pack(table);
    } catch (const std::exception&) {
      // Somebody has it open.
    }
  }
}

QSet<QString> Run::AllClientsToCarry(const std::vector<NewValues>& tables) {
  QSet<QString> clients;
  for (const NewValues& one : tables) {
    if (!StandsBesideTheData(one.table)) clients += ClientsIn(database_, one.table, year_.from);
  }
  // Those carried earlier are taken out first, as their carried data would otherwise have them
  // named as left out. With A, B and C in the old year, A carried and B with data entered in the
  // new one, B is left out and C is carried.
  clients -= status_.Carried();
  leftOut_ = clients & ClientsWithData(database_, year_.to);
  return clients - leftOut_;
}

/// What only looking at the new year has left there gives way.
void Run::MakeRoom() {
  for (const QString& table : TablesOfAYear(database_)) {
    if (!StandsBesideTheData(table)) InTable(table, [&] { DeleteRowsOfClients(database_, table, year_.to, clients_); });
  }
}

void Run::DeleteNewYear() {
  const QStringList tables = TablesOfAYear(database_);
  int done = 0;
  for (const QString& table : tables) {
    const QString file = ToDBFName(table);
    log_.Line(file);
    log_.Status("Deleting from " + file);
    InTable(table, [&] {
      const auto remove = [&] { return DeleteRowsOfClients(database_, table, year_.to, clients_); };
      // Only a table that lost rows is worth packing.
      if (log_.Statement("Delete from \"" + file + '"' + UndoWhereClause(file) + ';', remove) > 0) toPack_ << table;
    });
    log_.Progress(++done, int(tables.size()));
  }
}

void Run::CreateTheNewYearData(const std::vector<NewValues>& tables, Carrying& carrying) {
  int lines = 0, done = 0, processed = 0;
  // Progress is measured in lines of the new values, not in tables: after tables of 1 and 3 lines
  // it stands at 1 of 4, then at 4 of 4.
  for (const NewValues& table : tables) lines += table.lines;
  for (const NewValues& table : tables) {
    InTable(table.table, [&] { processed += CarryTable(table, carrying); });
    DropWorkTable();
    log_.Progress(done += table.lines, lines);
  }
  const int all = int(tables.size());
  log_.Line(QString("%1 Tables Processed, %2 Skipped [TOTAL=%3]").arg(processed).arg(all - processed).arg(all));
  log_.Line({});
}

/// The log calls the rows in memory CFTemp.
bool Run::CarryTable(const NewValues& values, Carrying& carrying) {
  const QString &table = values.table, file = ToDBFName(table);
  log_.Line({});
  log_.Line("Creating Temporary Table : CFTemp.DBF to process records from " + file);
  log_.Status("Processing Table " + file);
  std::vector<Row> old;
  log_.Statement(R"(INSERT INTO "CFTemp" SELECT * FROM ")" + table + '"' + CopyWhereClause(table) + ';', [&] {
    old = RowsOfClients(database_, table, year_.from, clients_);
    return int(old.size());
  });
  if (old.empty()) {
    log_.Line(table + " skipped ... No Data to Carry Forward");
    return false;
  }

  if (HasTableRule(table)) {
    log_.Line("Processing Exceptions on table " + table);
    log_.Status("Processing Exceptions on table " + table);
  }
  std::vector<Row> rows;
  for (Row& row : old) {
    // Closing figures and euro amounts must be worked out before the rules run, since a rule may
    // copy a closing figure into an opening one. A row that the rules refuse isn't moved into
    // rows, and so is not appended to the new year.
    carrying.Prepare(table, row);
    if (ApplyTableRules(table, row, carrying)) rows.push_back(std::move(row));
  }
  log_.Statement(R"(Update "CFTemp" Set )" + values.asSql.join(", ") + ';', [&] {
    // The new year's values go in last, so the rules have seen the row without them.
    for (Row& row : rows) values.SetIn(row, year_);
    return int(rows.size());
  });
  log_.Statement("Insert into \"" + file + R"(" select * from "CFTemp";)", [&] {
    for (const Row& row : rows) database_.Append(table, row);
    return int(rows.size());
  });
  // Also when the rules refused every row: the table then counts as processed, and only one
  // without old rows as skipped.
  return true;
}

/// The returns read the summary alone: without it a loss brought forward would be on none.
void Run::SummariseCapitalGains() {
  const QSet<QString> owners = ClientsIn(database_, "DISPOSAL", year_.to) & clients_;
  for (const QString& refNo : std::set(owners.begin(), owners.end())) {
    const ClientYear client{refNo, year_.to, database_.Folder()};
    BuildCgtSummary(client, client.OpenLive("CGT_SUM")->LiveRows());
  }
}

void Run::DropWorkTable() {
  log_.Line("Dropping Temporary Table...");
  // The rows were in memory, so there is nothing to drop: this only completes the log.
  log_.Statement(R"(Drop Table "CFTemp.DBF";)", [] { return 0; });
}

QString Run::CopyWhereClause(const QString& table) const {
  if (whom_)
    return QString(R"( where((TRIM("%1"."REF_NO")='%2') and ("%1"."YEAR"='%3')))").arg(table, *whom_, year_.from);
  return QString(R"( where("%1"."YEAR"='%2' and "%1"."REF_NO" not in (Select TRIM(%3."REF_NO") from %3 )"
                 R"(where %3."STATUS" = "True" AND %3.'YEAR'='%4')))")
      .arg(table, year_.from, status_.Name(), year_.to);
}

QString Run::UndoWhereClause(const QString& file) const {
  if (whom_) {
    return QString(R"( where((TRIM("%1"."REF_NO")='%2') and ("%1"."YEAR"='%3') and ("%1"."REF_NO" in )"
                   R"((Select TRIM(%4."REF_NO") from %4 where %4."STATUS" = True))))")
        .arg(file, *whom_, year_.to, status_.Name());
  }
  return QString(R"( where("%1"."YEAR"='%2' and "%1"."REF_NO" in (Select TRIM(%3."REF_NO") from %3 )"
                 R"(where %3."STATUS" = "True")))")
      .arg(file, year_.to, status_.Name());
}

}  // namespace

bool HasAnybodyToCarry(Database& database, const CarryYear& year, const Whom& whom) {
  const QSet<QString> clients = ClientsIn(database, "MAR_STAT", year.from);
  return whom ? clients.contains(*whom) : !(clients - CarryStatus(database, year).Carried()).isEmpty();
}

bool ExistsInNewYear(Database& database, const CarryYear& year, const QString& refNo) {
  // A row in MAR_STAT is enough, even where ClientsWithData doesn't name the client.
  return ClientsIn(database, "MAR_STAT", year.to).contains(refNo) || ClientsWithData(database, year.to).contains(refNo);
}

void CarryForward(Database& database, const CarryYear& year, const Whom& whom, RunLog& log) {
  Run run(database, year, whom, log);
  // One Run serves both calls, since Pack works through the list that the deletions in the first
  // have filled.
  database.Together([&] { run.Carry(); });
  run.Pack();
}

void UndoCarryForward(Database& database, const CarryYear& year, const Whom& whom, RunLog& log) {
  Run run(database, year, whom, log);
  database.Together([&] { run.Undo(); });
  run.Pack();
}
