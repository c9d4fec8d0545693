#include "windows/data_entry_single.h"

void TFrmDataEntrySingle::FormCreate() {
  EntryForm::FormCreate();
  setFocus();
  if (IsReadOnly() || tbl1.HasRows() || !MakesRowOnOpening()) return;
  tbl1.Insert();
  tbl1.Post();
}

void TFrmDataEntrySingle::MakeToolBars(QVBoxLayout* layout) {
  Find<QAction>("Select")->setEnabled(true);
  QStringList buttons = {"Edit"};
  AddCommand(editMenu, "Edit", "&Edit", [this] { EditClick(); });
  if (HasDelete()) {
    AddCommand(editMenu, "Delete", "&Delete", [this] { DeleteClick(); })->setEnabled(!IsReadOnly());
    buttons << "Delete";
  }
  layout->addWidget(MakeToolBar("pnlToolView", "sbtnView",
                                buttons << "Close"
                                        << "Help"));
}
