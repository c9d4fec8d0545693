#pragma once

#include "windows/data_entry.h"

/// A window for what is submitted to the Revenue: a tick enters today as the date, and taking it away empties the date.
class SubmissionForm : public TfrmDataEntry {
 public:
  static Field TodayTick() { return fields::Tick("", "Submitted on Current Date").Named(kTick); }

 protected:
  /// The column `flag` holds False for a tick; True and nothing at all are none.
  SubmissionForm(const EntrySpec& spec, const char* flag, const char* date)
      : TfrmDataEntry(spec), flag_(flag), date_(date) {}

  void RowShown(const Row& row) override { Fields().Put(kTick, !row.IsEmpty(flag_) && !row.Logical(flag_)); }

  void Changed(const QString& column, Row& row) override {
    if (column != kTick || !tbl1.IsChanging()) return;
    const bool isTicked = Fields().Held(kTick).Logical();
    row.Set(flag_, !isTicked);
    row.Set(date_, isTicked ? QDate::currentDate() : QDate());
  }

 private:
  static constexpr char kTick[] = "dbckdate";
  const char* flag_;
  const char* date_;
};
