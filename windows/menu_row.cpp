/*
 * Holds one shared query on a MENU row and writes section flags into it. OpenMenuRow has to put
 * the query on a row before a flag can be written; UpdateMenuIndicator then works out a flag and
 * leaves the writing to SetMenuIndicator. Requests to the main menu go through a pointer that the
 * menu sets and clears itself.
 */
#include "windows/menu_row.h"

#include "common/session.h"

TOrvoQuery& MenuQuery() {
  static TOrvoQuery query;
  return query;
}

bool OpenMenuRow(const QString& refNo, const QString& taxYear) {
  TOrvoQuery& query = MenuQuery();
  query.Close();
  query.SetDatabaseName(session.DBConnectStr);
  query.SetTable("MENU", {{"REF_NO", refNo}, {"YEAR", taxYear}});
  query.SetRequestLive(true);
  query.Open();
  if (query.RecordCount() == 0 && !session.DBReadOnly) {
    query.Insert();
    query.Post();
  }
  return query.RecordCount() > 0;
}

int UpdateMenuIndicator(const QString& column, RowSet& rows) {
  bool hasRow = false;
  for (int i = 0; i < rows.RowCount() && !hasRow; ++i) hasRow = rows.RowAt(i).Text("REF_NO") == session.CurrentRefNo;
  const int flag = MenuQuery().FieldByName(column).Integer();
  SetMenuIndicator(column, hasRow ? 2 : std::min(flag, 1));
  // Read back from the row, because SetMenuIndicator may have written nothing.
  return MenuQuery().FieldByName(column).Integer();
}

void SetMenuIndicator(const QString& column, int flag) {
  TOrvoQuery& query = MenuQuery();
  if (session.DBReadOnly || query.RecordCount() == 0 || query.FieldByName(column).Integer() == flag) return;
  query.Edit();
  query.Set(column, flag);
  try {
    query.Post();
  } catch (...) {
    query.Cancel();  // or the row would say from now on that the flag is set
    throw;
  }
}

static MenuOfWindows* theMenu = nullptr;

MenuOfWindows::MenuOfWindows() { theMenu = this; }

MenuOfWindows::~MenuOfWindows() {
  // A menu made later has already taken the pointer, and must keep it when an older one goes.
  if (theMenu == this) theMenu = nullptr;
}

void RefreshMenu() {
  if (theMenu) theMenu->RefreshMenu();
}

void AutoMode() {
  if (theMenu) theMenu->AutoMode();
}
