#include "practice/clients/client_changes.h"

#include "platform/tables/sql.h"
#include "platform/tables/view.h"

bool TClientChanges::IsChanged(const QString& refNo) const {
  return !Select(*database_, "SELECT REF_NO FROM CHGLOG WHERE REF_NO = ? AND NOT CHANGED", {refNo})->HasRows();
}

int TClientChanges::GetVersion(const QString& refNo) const {
  return SelectValue(*database_, "SELECT VERSION FROM CHGLOG WHERE REF_NO = ?", {refNo}).Integer();
}

void TClientChanges::Store(const QString& refNo, const char* column, const Value& value) {
  database_->Together([&] {
    View entry(database_, "CHGLOG");
    entry.Restrict({{"REF_NO", refNo}});
    entry.Open();
    const bool isNew = !entry.HasRows();
    entry.Edit();
    if (isNew) {
      entry.Set("CHANGED", true);
      entry.Set("VERSION", 0);
    }
    entry.Set(column, value);
    entry.Post();
  });
}
