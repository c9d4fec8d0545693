/*
 * Uses a locked row of LOG as the sign that a client is open. CheckOut finds or adds the client's
 * row, locks it by starting an edit and keeps the view in row_; CheckIn deletes the row through
 * that same view. The static methods hold nothing: they open LOG afresh and go by who is editing a
 * row, so a row left behind without a lock doesn't count.
 */
#include "common/client_log.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/tables/database.h"
#include "platform/tables/view.h"

namespace {

std::unique_ptr<View> RowOf(const QString& refNo, const std::shared_ptr<Database>& database) {
  auto row = std::make_unique<View>(database, "LOG");
  row->Restrict({{"CLIENT", refNo}});
  row->Open();
  return row;
}

// A failed Edit is taken to mean that somebody else holds the row, so it gives an answer and not
// an error.
bool Lock(View& row) {
  try {
    row.Edit();
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

QString TextOf(const QString& refNo, const QString& user) {
  const QString text = QString("Client %1 is open on another workstation").arg(refNo);
  return user.isEmpty() ? text + '.' : text + ": " + user + '.';
}

}  // namespace

TClientLog::TClientLog(const QString& database) : database_(database) {}

// CheckIn swallows its exceptions, which a destructor must not let out.
TClientLog::~TClientLog() { CheckIn(); }

bool TClientLog::CheckOut(const QString& refNo) {
  if (row_ && row_->Text("CLIENT") == refNo) return true;
  const auto database = Database::At(Paths::Resolve(database_));
  std::unique_ptr<View> row;
  do {
    // Together: two workstations must not add a row each.
    database->Together([&] {
      row = RowOf(refNo, database);
      if (row->HasRows()) return;
      row->Insert();
      row->Post();
    });
    // The new client is locked before the old one is given back, so a refusal leaves row_ as it
    // was.
    if (Lock(*row)) {
      CheckIn();
      row_ = std::move(row);
      return true;
    }
    // The holder may have deleted the row after it was found here. If it is gone, the loop starts
    // over and adds a new one; if it is still there, the answer is false.
    row->Refresh();
  } while (!row->HasRows());  // given back just now
  return false;
}

void TClientLog::CheckIn() {
  try {
    // Moving the view out empties row_ first, so a second CheckIn does nothing, even after a
    // failed Delete.
    if (const std::unique_ptr<View> row = std::move(row_)) row->Delete();
  } catch (const std::exception&) {
    // The lock is gone with the view; the row that stays behind counts for nothing.
  }
}

bool TClientLog::IsInUse(const QString& refNo, const QString& database) {
  return !RowOf(refNo, Database::At(Paths::Resolve(database)))->EditedBy().isEmpty();
}

QString TClientLog::InUseText(const QString& refNo, const QString& database) {
  return TextOf(refNo, RowOf(refNo, Database::At(Paths::Resolve(database)))->EditedBy());
}

void TClientLog::RefuseInUse(const QString& database, const std::optional<QSet<QString>>& clients) {
  QStringList inUse;
  View rows(Database::At(Paths::Resolve(database)), "LOG");
  for (rows.Open(); !rows.Eof(); rows.Next()) {
    const QString refNo = rows.Text("CLIENT"), user = rows.EditedBy();
    // Without a set every locked row counts, while an empty set lets none count.
    if (!user.isEmpty() && (!clients || clients->contains(refNo))) inUse << TextOf(refNo, user);
  }
  if (!inUse.isEmpty()) Fail(inUse.join('\n'));
}

bool TClientLog::CanMark(const QString& database) {
  return QFileInfo(Paths::Resolve(database + "/LOG.DBF")).isWritable();
}
