#pragma once

#include "windows/entry_form.h"

/// An entry window for many rows: a list of them, and the fields of one row. Each window of its
/// own is a table of what it shows, and the hooks for what only it does; see entry/README.md.
class TfrmDataEntry : public EntryForm {
 protected:
  explicit TfrmDataEntry(const EntrySpec& spec) : EntryForm(spec) {}

  // Hooks besides those of EntryForm.

  /// Add was pressed: False, after a message, when no row can be added.
  virtual bool CanAdd() { return true; }
  /// A new row, after its key and SELF were set.
  virtual void DefaultAdd(Row&) {}
  /// A row of the list is to be looked at.
  virtual void ViewClick() { ShowFields(); }

  // The frame.
  void FormCreate() override;
  void MakeToolBars(QVBoxLayout* layout) override;
  void ShowFields() override { ShowView(false); }
  void ShowSummary() override { ShowView(true); }
  virtual void AddClick();
  /// The list of the rows.
  Grid& Summary() const { return *dbgrSummary_; }

 private:
  void ShowView(bool isSummary);

  Grid* dbgrSummary_ = nullptr;
};

/// A window without rules of its own: FormClass<PlainDataEntry<kSpec>>.
template <const EntrySpec& kSpec>
class PlainDataEntry : public TfrmDataEntry {
 public:
  PlainDataEntry() : TfrmDataEntry(kSpec) {}
};
