#pragma once

#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "tests/support/client_fixture.h"
#include "windows/menu_row.h"

/// A window over the rows of a client's year, driven through its controls as a user would. Controls are named by their
/// column or by their own name, buttons by theirs: Click("sbtnSummaryAdd").
struct WindowFixture : SessionFixture {
  /// The client and year are selected; for another year: taxYear = "98/99", Select().
  WindowFixture() {
    Paths::SetProgramFolder(folder);
    Add("GENINFO", {{"SURNAME", "Murphy"}});
    Select();
  }
  ~WindowFixture() override {
    if (window) Close();
    MenuQuery().Close();
    Paths::SetProgramFolder(programFolder);
  }

  /// Opens a window by its class name over whatever rows were added; nothing when it refused.
  Form* Open(const QString& className) {
    if (!OpenMenuRow(refNo, taxYear)) Add("MENU", {}), OpenMenuRow(refNo, taxYear);
    window = OpenForm(className);
    QCoreApplication::processEvents();  // it comes to the front
    return window;
  }
  void Close();

  void Click(const QString& button);
  /// Goes to a field and types over what it holds.
  void Type(const QString& field, const QString& text);
  /// Goes to a tick and presses it, to a list or radio buttons and picks what they offer.
  void Tick(const QString& field);
  void Choose(const QString& field, const QString& caption);
  /// A key where the focus is: Key_Tab goes on to the next field, Key_Return is OK, Key_Escape Cancel.
  void Press(Qt::Key key);

  /// A text, the chosen caption, or "Y" and "N" for a tick.
  QString Shown(const QString& field);
  bool IsEnabled(const QString& field) { return Control(field)->isEnabled(); }
  bool IsVisible(const QString& field) { return Control(field)->isVisible(); }
  QWidget* Control(const QString& name);

  /// The client's rows of the year as they are on file.
  std::vector<Row> RowsOf(const QString& table);
  int MenuFlag(const QString& column) { return RowsOf("MENU").at(0).Integer(column); }
  /// What the window looks like, to be looked at.
  void Picture(const QString& file);

  const QString programFolder = Paths::ProgramFolder();
  QPointer<Form> window;
  MessageRecorder messages;
};
