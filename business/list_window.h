#pragma once

#include "windows/entry_form.h"

/// A window that is only the list of its rows, to be looked at or to be changed in place.
class ListWindow : public EntryForm {
 protected:
  enum class Editing { None, Cells, Rows };
  /// `isListed` picks some of the rows of the spec's scope.
  ListWindow(const EntrySpec& spec, Editing editing, std::function<bool(const Row&)> isListed = {});

  void FormCreate() override;
  void MakeToolBars(QVBoxLayout* layout) override;
  void ShowSummary() override;
  bool CanDelete() override { return IsOnRow() && EntryForm::CanDelete(); }
  bool FormCloseQuery() override { return grid_->Save(); }

 private:
  void AddClick();
  /// And not on the empty line below the rows.
  bool IsOnRow() const;

  Editing editing_;
  Grid* grid_;
};
