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
  return query.RecordCount() > 0;
}

/// The menu leaves the query closed when the folder is away. Without its flag a section counts nowhere.
static TOrvoQuery& OpenedMenuQuery() {
  if (!MenuQuery().IsOpen()) OpenMenuRow(session.CurrentRefNo, session.CurrentTaxYear);
  return MenuQuery();
}

int UpdateMenuIndicator(const QString& column, RowSet& rows) {
  bool hasRow = false;
  for (int i = 0; i < rows.RowCount() && !hasRow; ++i) hasRow = rows.RowAt(i).Text("REF_NO") == session.CurrentRefNo;
  const int flag = OpenedMenuQuery().FieldByName(column).Integer();
  SetMenuIndicator(column, hasRow ? 2 : std::min(flag, 1));
  return MenuQuery().FieldByName(column).Integer();
}

void SetMenuIndicator(const QString& column, int flag) {
  TOrvoQuery& query = OpenedMenuQuery();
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
  if (theMenu == this) theMenu = nullptr;
}

void RefreshMenu() {
  if (theMenu) theMenu->RefreshMenu();
}

void AutoMode() {
  if (theMenu) theMenu->AutoMode();
}
