#pragma once

#include "business/business.h"
#include "windows/data_entry.h"

/// An entry window for rows of the selected business whose figures depend on its accounting year. Without one it
/// doesn't open.
class BusinessEntry : public TfrmDataEntry {
 protected:
  /// `isListed` picks the window's rows where several windows share a table.
  explicit BusinessEntry(const EntrySpec& spec, std::function<bool(const Row&)> isListed = {});

  void FormCreate() override;
  // The trade may have been given other dates since the window opened.
  bool CanAdd() override;
  bool CanEdit() override;

  bool IsAdding() const { return tbl1.TheState() == View::State::Insert; }
  /// For the Left hook: says what is wrong, and goes back to the control that the fault names.
  void RefuseOnLeaving(const std::optional<Fault>& fault);
  /// Whether one of these rows has the text in its column, in any letter case.
  static bool IsAmong(const std::vector<Row>& rows, const char* column, const QString& text);
  static std::optional<Fault> CheckPercentage(const Row& row, const char* column);

  Business business;
  AccountingYear year;

 private:
  std::function<bool(const Row&)> isListed_;
};
