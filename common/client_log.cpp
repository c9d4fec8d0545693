#include "common/client_log.h"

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

bool Lock(View& row) {
  try {
    row.Edit();
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

}  // namespace

TClientLog::TClientLog(const QString& database) : database_(database) {}

TClientLog::~TClientLog() {
  try {
    CheckIn();
  } catch (const std::exception&) {
    // The lock is gone with the view; the row that stays behind counts for nothing.
  }
}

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
    if (Lock(*row)) {
      CheckIn();
      row_ = std::move(row);
      return true;
    }
    row->Refresh();
  } while (!row->HasRows());  // given back just now
  return false;
}

void TClientLog::CheckIn() {
  if (const std::unique_ptr<View> row = std::move(row_)) row->Delete();
}

bool TClientLog::IsInUse(const QString& refNo, const QString& database) {
  const auto row = RowOf(refNo, Database::At(Paths::Resolve(database)));
  if (!row->HasRows()) return false;
  const bool free = Lock(*row);
  if (free) row->Cancel();
  return !free;
}

bool TClientLog::CanMark(const QString& database) {
  return QFileInfo(Paths::Resolve(database + "/LOG.DBF")).isWritable();
}
