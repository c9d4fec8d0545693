#pragma once

#include "common/orvo_query.h"

// The MENU row of the selected client and year holds a flag for each section: 0 nothing, 1 selected without data,
// 2 data on file. The main menu draws its bookmarks and ticks from it.

/// The row that the whole program shares; closed until a client is opened.
TOrvoQuery& MenuQuery();
/// Puts the query on the row of a client and year, which is added where there is none; false when it can't be.
bool OpenMenuRow(const QString& refNo, const QString& taxYear);

/// Sets a section's flag by what its table holds: 2 when a row belongs to the client; else a 2 falls back to 1 and
/// anything else stays. Answers the flag. Writes nothing in a read-only session.
int UpdateMenuIndicator(const QString& column, RowSet& rows);
/// Sets a section's flag outright.
void SetMenuIndicator(const QString& column, int flag);

// What a window asks of the main menu when it closes; nothing happens when there is no menu.

/// Draws every bookmark and tick anew.
void RefreshMenu();
/// While auto mode runs, opens the next section whose flag is set.
void AutoMode();

/// The main menu as the windows know it. It answers them for as long as it lives.
class MenuOfWindows {
 public:
  virtual void RefreshMenu() = 0;
  virtual void AutoMode() = 0;

 protected:
  MenuOfWindows();
  ~MenuOfWindows();
};
