#include "windows/unsaved_rows.h"

#include "platform/tables/database.h"

UnsavedRows::UnsavedRows(std::shared_ptr<Database> database, const std::vector<View*>& views)
    : database_(std::move(database)) {
  for (View* view : views) rows_.push_back({view, view->TheChange()});
}

void UnsavedRows::Restore() {
  const auto wasChanging = [](const Unsaved& row) { return row.change.state != View::State::Browse; };
  const auto hasLeft = [&](const Unsaved& row) { return wasChanging(row) && !row.view->IsChanging(); };
  // What broke off is undone first, or a row would be found that is about to go.
  if (std::ranges::any_of(rows_, hasLeft)) database_->Together([] {});
  // A view whose master moves would post its row. The window's own moves only when it has left its edit.
  const bool hasMoved = !rows_.front().view->IsChanging();
  for (const Unsaved& row : rows_) {
    if (hasMoved) row.view->Cancel();
  }
  for (const Unsaved& row : rows_) {
    if (hasMoved || wasChanging(row)) row.view->Resume(row.change);
  }
}
