/*
 * Turns an entry form into a bare grid over its table, with commands to move through the rows and,
 * where rows may be changed, to add and delete them. Commands that leave the current row save the
 * grid first, and so does closing the window.
 */
#include "business/list_window.h"

#include "common/session.h"

ListWindow::ListWindow(const EntrySpec& entrySpec, Editing editing, std::function<bool(const Row&)> isListed)
    : EntryForm(entrySpec), editing_(session.DBReadOnly ? Editing::None : editing), grid_(new Grid(this)) {
  grid_->setObjectName("DBGrid1");
  if (!isListed) return;
  tbl1.SetFilter(std::move(isListed));
  tbl1.SetFiltered(true);
}

void ListWindow::FormCreate() {
  EntryForm::FormCreate();
  for (const char* name : {"sheets", "bbtnOk", "bbtnCancel"}) Find(name)->hide();
  grid_->SetRows(&tbl1, spec.grid);
  grid_->SetEditable(editing_ != Editing::None, editing_ == Editing::Rows);
  // Gives the least size. Columns of 600 in an editable list make the window 648 wide and 320
  // high.
  const QSize usual = editing_ == Editing::None ? QSize(795, 510) : QSize(520, 320);
  SetCancelButton(Find<QToolButton>("sbtnClose"));
  resize(QSize(grid_->horizontalHeader()->length() + 48, 0).expandedTo(usual));
  ShowSummary();
}

void ListWindow::MakeToolBars(QVBoxLayout* layout) {
  // Wraps a command so that it does nothing when the grid can't save. Add goes without it, as
  // AddClick saves by itself.
  const auto saved = [this](const std::function<void()>& run) {
    return [this, run] {
      if (grid_->Save()) run();
    };
  };
  QStringList commands;
  if (editing_ == Editing::Rows) {
    AddCommand(editMenu, "Add", "&Add", [this] { AddClick(); });
    AddCommand(editMenu, "Delete", "&Delete", saved([this] { DeleteClick(); }));
    commands << "Add"
             << "Delete";
  }
  AddCommand(editMenu, "First", "F&irst", saved([this] { tbl1.First(); }));
  // From the empty line below the rows, Previous goes to the last row and Next stays put.
  AddCommand(editMenu, "Previous", "&Previous", saved([this] { IsOnRow() ? tbl1.Prior() : tbl1.Last(); }));
  AddCommand(editMenu, "Next", "&Next", saved([this] {
               if (IsOnRow()) tbl1.Next();
             }));
  AddCommand(editMenu, "Last", "&Last", saved([this] { tbl1.Last(); }));
  commands += {"First", "Previous", "Next", "Last", "Close", "Help"};
  layout->addWidget(MakeToolBar("pnlToolBar", "sbtn", commands));
  layout->addWidget(grid_, 1);
}

void ListWindow::ShowSummary() {
  for (const char* name : {"bbtnOk", "bbtnCancel"}) Find(name)->hide();
  grid_->setFocus();
}

bool ListWindow::IsOnRow() const { return grid_->currentIndex().row() < tbl1.RowCount(); }

void ListWindow::AddClick() {
  if (!grid_->Save()) return;
  grid_->setFocus();
  // Rows count from 0, so with 3 rows index 3 is the empty line below them.
  grid_->setCurrentIndex(grid_->model()->index(tbl1.RowCount(), 0));
  grid_->edit(grid_->currentIndex());
}
