#pragma once

#include "windows/entry_form.h"

/// An entry window for the one row of its scope. It is made when the window opens.
class TFrmDataEntrySingle : public EntryForm {
 protected:
  explicit TFrmDataEntrySingle(const EntrySpec& spec) : EntryForm(spec) {}

  /// Windows that make the row when Edit is pressed say false.
  virtual bool MakesRowOnOpening() const { return true; }
  /// Windows with a Delete button say true.
  virtual bool HasDelete() const { return false; }
  /// Without a row Edit makes one.
  bool CanEdit() override { return true; }

  void FormCreate() override;
  void MakeToolBars(QVBoxLayout* layout) override;
};
