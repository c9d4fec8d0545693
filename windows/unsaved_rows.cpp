#include "windows/unsaved_rows.h"

UnsavedRows::UnsavedRows(const std::vector<View*>& views) {
  for (View* view : views) {
    Unsaved& row = rows_.emplace_back(Unsaved{view, view->IsChanging(), view->Record(), view->Current()});
    QObject::connect(view, &View::StateChanged, &listener_, [&row] {
      if (row.record == 0) row.record = row.view->Record();
    });
  }
}

void UnsavedRows::Restore() {
  for (const Unsaved& row : rows_) row.view->disconnect(&listener_);
  // A view whose master moves would post its row. The window's own moves only when it has left its edit.
  if (!rows_.front().view->IsChanging()) {
    for (const Unsaved& row : rows_) row.view->Cancel();
  }
  for (const Unsaved& row : rows_) Restore(row);
}

void UnsavedRows::Restore(const Unsaved& row) {
  View& view = *row.view;
  if (!view.IsChanging()) {
    view.Refresh();
    const bool isOnFile = view.GoToRecord(row.record);
    if (!row.wasChanging) return;
    // The change goes on; it doesn't begin a second time.
    const QScopedValueRollback<std::function<void()>> afterInsert(view.AfterInsert, nullptr);
    const QScopedValueRollback<std::function<void()>> afterEdit(view.AfterEdit, nullptr);
    isOnFile ? view.Edit() : view.Insert();
  }
  for (int i = 0; i < row.values.TheColumns()->Count(); ++i) {
    if (!(view.Current().Get(i) == row.values.Get(i))) view.Buffer().Set(i, row.values.Get(i));
  }
}
