// How a row of an entry window is added, edited, saved and deleted, and what the window does on closing.
#include "common/session.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "platform/tables/row_replaced.h"
#include "windows/entry_form.h"
#include "windows/menu_row.h"

static int windowsChanging = 0;  // of this kind

void EntryForm::SetChanging(bool isChanging) {
  windowsChanging += int(isChanging) - int(isChanging_);
  session.MenusEnabled = windowsChanging == 0;
  if (MdiMainWindow* main = MdiMainWindow::The()) main->SetArrangingEnabled(session.MenusEnabled);
  SetEnabled(isChanging);
}

void EntryForm::SetEnabled(bool isChanging) {
  const bool ends = std::exchange(isChanging_, isChanging) && !isChanging;
  if (ends) ShowSheet(sheets_->widget(0));  // the window takes the focus, or the barred controls would hand it on
  for (QMenu* menu : Menus()) menu->menuAction()->setEnabled(!isChanging);
  for (QToolBar* bar : findChildren<QToolBar*>()) {
    bar->setEnabled(!isChanging);
    for (QToolButton* button : bar->findChildren<QToolButton*>()) button->setDown(false);
  }
  bbtnOk_->setEnabled(isChanging && !IsReadOnly());
  bbtnCancel_->setEnabled(isChanging);
  fields_->SetLocked(!isChanging);
  // The fields of a row that is only looked at are barred, and yet there to be read.
  QPalette palette;
  palette.setColor(QPalette::Disabled, QPalette::PlaceholderText, Qt::transparent);
  if (!isChanging) {
    for (const auto role : {QPalette::Text, QPalette::WindowText, QPalette::ButtonText})
      palette.setColor(QPalette::Disabled, role, BarredTextColor());
  }
  sheets_->setPalette(palette);
}

void EntryForm::BeginChange(const QString& command, const std::function<void()>& change) {
  if (!IsReadOnly()) {
    try {
      const QScopedValueRollback updating(isUpdating_, true);
      change();
    } catch (...) {
      tbl1.Cancel();
      throw;
    }
    Update();
  }
  ShowFields();
  DisableMenus();
  for (QToolBar* bar : findChildren<QToolBar*>()) {
    if (auto* button = qobject_cast<QToolButton*>(bar->widgetForAction(commands_.at(command)))) button->setDown(true);
  }
  isTouched_ = false;
  if (!FocusFirstField(sheets_)) setFocus();
}

bool EntryForm::CanEdit() {
  if (!tbl1.HasRows()) ShowMessage("No Record Selected");
  return tbl1.HasRows();
}

void EntryForm::EditClick() {
  if (CanEdit()) BeginChange("Edit", [this] { tbl1.Edit(); });
}

void EntryForm::Refuse(const Fault& fault) {
  if (!fault.text.isEmpty()) ShowError(fault.text);
  if (!fault.control.isEmpty()) Focus(fault.control);
}

void EmptyColumns(Row& row, const QStringList& columns) {
  for (const QString& column : columns) {
    const Value held = row.Get(column);
    if (held == Value(true))
      row.Set(column, false);
    else if (held == Value("Y"))
      row.Set(column, "N");
    else if (held != Value(false) && held != Value("N") && held != Value(0))
      row.Clear(column);
  }
}

void EntryForm::BarColumns(Row& row) {
  for (const ChoiceColumns& choice : spec.onlyFor) {
    const bool applies = choice.applies(row);
    Enable(choice.columns, applies);
    if (!applies) EmptyColumns(row, choice.columns);
  }
}

void EntryForm::bbtnOkClick() {
  BringBackUnsaved();
  if (!std::ranges::all_of(findChildren<Grid*>(), &Grid::Save)) return;
  if (tbl1.IsChanging()) {
    fields_->Write();
    if (const auto fault = fields_->Problem()) return Refuse(*fault);
    Row row = tbl1.Current();
    BarColumns(row);  // not in the row itself: when it is refused, the choice may be taken back
    if (const auto fault = Check(row)) {
      Refusing(*fault, tbl1.Buffer());
      return Refuse(*fault);
    }
    SaveRow();
    if (tbl1.IsChanging()) return;  // refused quietly
  }
  EnableMenus();
  ShowFields();
  CountSection();
  Saved();
}

void EntryForm::SaveRow() {
  const QScopedValueRollback quiet(isQuiet_, true);
  BarColumns(tbl1.Buffer());
  Compute(tbl1.Buffer());
  KeepTyped([this] {
    database->Together([this] {
      Save();
      if (!tbl1.IsChanging()) MarkSection();
    });
  });
}

void EntryForm::KeepTyped(const std::function<void()>& save) {
  UnsavedRows typed(database, fields_->Views());
  try {
    save();
  } catch (const RowReplaced&) {
    bbtnCancelClick();
    throw;
  } catch (...) {
    unsaved_ = std::move(typed);
    BringBackUnsaved();
    throw;
  }
}

/// While the folder is away this fails, and the next OK tries again.
void EntryForm::BringBackUnsaved() {
  if (!unsaved_) return;
  const QScopedValueRollback quiet(isQuiet_, true);
  try {
    unsaved_->Restore();
  } catch (const RowReplaced&) {
    bbtnCancelClick();
    throw;
  } catch (...) {
    fields_->SetLocked(true);  // what is typed meanwhile would be lost
    throw;
  }
  unsaved_.reset();
  fields_->SetLocked(false);
}

void EntryForm::bbtnCancelClick() {
  const QScopedValueRollback quiet(isQuiet_, true);
  for (Grid* grid : findChildren<Grid*>()) grid->DropCell();  // now, not when its row has gone
  setFocus();
  Cancelling();
  tbl1.Cancel();
  if (std::exchange(unsaved_, {})) {  // what was undone is still shown
    Try([this] { std::ranges::for_each(fields_->Views(), &View::Refresh); });
  }
  EnableMenus();
  ShowFields();
}

bool EntryForm::CanDelete() {
  if (!tbl1.HasRows()) ShowMessage("No Record Selected");
  return tbl1.HasRows();
}

void EntryForm::DeleteClick() {
  if (IsReadOnly() || !CanDelete()) return;
  ShowFields();
  DisableMenus();
  const bool isDeleted = AskYesNo("Are you sure you want to delete this record ?") && DeleteRow();
  EnableMenus();
  ShowSummary();
  if (!isDeleted) return;
  CountSection();
  Deleted();
}

bool EntryForm::DeleteRow() {
  UnsavedRows before(database, fields_->Views());
  const bool isDeleted = Try([this] { Delete(); });
  if (!isDeleted) Try([&] { before.Restore(); });
  return isDeleted;
}

// The section, and closing.

void EntryForm::SetMenuFlag() { UpdateMenuIndicator(spec.menuColumn, tbl1); }

/// Without its flag a section is missing from every computation and return.
void EntryForm::MarkSection() {
  if (spec.menuColumn.isEmpty()) return;
  OpenMenuRow(session.CurrentRefNo, session.CurrentTaxYear);  // a backup may have taken its place
  SetMenuFlag();
}

/// Each step stands alone.
void EntryForm::CountSection() {
  if (IsReadOnly()) return;
  if (!spec.menuColumn.isEmpty()) {
    Try([this] {
      MarkSection();
      RefreshMenu();
    });
  }
  Try([this] { StoreTotals(); });
}

bool EntryForm::FormCloseQuery() {
  const bool hasOpenCell = std::ranges::any_of(findChildren<Grid*>(), &Grid::IsCellOpen);
  const bool isTyped = unsaved_ || (tbl1.IsChanging() && (isTouched_ || hasOpenCell));
  if (!isChanging_ || !isTyped) return true;
  const std::optional<bool> saves = AskYesNoCancel("Save the changes to this record ?", windowTitle());
  if (!saves || !*saves) return saves.has_value();
  if (bbtnOk_->isHidden()) sheets_->currentWidget()->findChild<QPushButton*>("bbtnPanelOk")->click();
  if (!bbtnOk_->isHidden()) bbtnOk_->click();
  return !isChanging_;
}

void EntryForm::FormClose() {
  if (isChanging_ && !Try([this] { bbtnCancelClick(); })) EnableMenus();
  // A delete that broke off has left a row on file that the window no longer shows.
  const bool isEditing = std::ranges::any_of(fields_->Views(), &View::IsChanging);
  if (IsReadOnly() || isEditing || Try([this] { tbl1.Refresh(); })) CountSection();
  if (!IsReadOnly()) Try([this] { Closing(); });
  if (!spec.menuColumn.isEmpty() && spec.runsAutoMode) AutoMode();
}
