#include "windows/data_entry.h"

#include "common/session.h"

void TfrmDataEntry::FormCreate() {
  EntryForm::FormCreate();
  dbgrSummary_->SetRows(&tbl1, spec.grid);
  ShowSummary();
  // As wide as the list, too.
  const int margins = width() - contentsRect().width() + 2 * layout()->contentsMargins().left() + 2;
  const int bar = style()->pixelMetric(QStyle::PM_ScrollBarExtent);
  resize(std::max(width(), dbgrSummary_->horizontalHeader()->length() + margins + bar), height());
}

void TfrmDataEntry::MakeToolBars(QVBoxLayout* layout) {
  AddCommand(editMenu, "Add", "&Add", [this] { AddClick(); })->setEnabled(!IsReadOnly());
  AddCommand(editMenu, "Delete", "&Delete", [this] { DeleteClick(); })->setEnabled(!IsReadOnly());
  AddCommand(editMenu, "Edit", "&Edit", [this] { EditClick(); });
  AddCommand(editMenu, "Summary", "&Summary", [this] { ShowSummary(); });
  AddCommand(editMenu, "View", "&View", [this] { ViewClick(); });
  editMenu->addSeparator();
  AddCommand(editMenu, "First", "&First", [this] { tbl1.First(); });
  AddCommand(editMenu, "Previous", "&Previous", [this] { tbl1.Prior(); });
  AddCommand(editMenu, "Next", "&Next", [this] { tbl1.Next(); });
  AddCommand(editMenu, "Last", "&Last", [this] { tbl1.Last(); });
  for (const auto& [name, prefix, other] :
       {std::tuple("pnlToolSummary", "sbtnSummary", "View"), std::tuple("pnlToolView", "sbtnView", "Summary")}) {
    layout->addWidget(MakeToolBar(
        name, prefix, {"Add", "Edit", "Delete", other, "First", "Previous", "Next", "Last", "Close", "Help"}));
  }

  dbgrSummary_ = new Grid;
  dbgrSummary_->setObjectName("dbgrSummary");
  connect(dbgrSummary_, &Grid::doubleClicked, this, [this] { Try([this] { ViewClick(); }); });
  layout->addWidget(dbgrSummary_, 1);
}

void TfrmDataEntry::ShowView(bool isSummary) {
  if (!isSummary && dbgrSummary_->hasFocus()) setFocus();  // the list would hand it on to another window
  for (const char* name : {"dbgrSummary", "pnlToolSummary"}) Find(name)->setVisible(isSummary);
  for (const char* name : {"sheets", "pnlToolView", "bbtnOk", "bbtnCancel"}) Find(name)->setVisible(!isSummary);
  if (isSummary) dbgrSummary_->setFocus();
}

void TfrmDataEntry::AddClick() {
  if (IsReadOnly() || !CanAdd()) return;
  BeginChange("Add", [this] {
    tbl1.Insert();
    Row& row = tbl1.Buffer();
    for (const auto& [column, value] : KeyOf(spec.scope)) row.Set(column, value);
    if (row.TheColumns()->Find("SELF") >= 0) row.Set("SELF", "Self");
    DefaultAdd(row);
  });
}
