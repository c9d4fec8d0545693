#pragma once

#include "reports/frame/report_layout.h"

/// The lines of a summary: a caption, the client's amount, the spouse's, and both together.
class Summary {
 public:
  /// Starts the columns in the report.
  explicit Summary(PrintFlow& report, const QString& firstCaption = {});

  /// A line that counts for the totals. It isn't printed when both amounts are 0.
  void Add(const QString& caption, double self, double spouse);
  void AddAlways(const QString& caption, double self, double spouse);
  /// A line outside the totals.
  void Print(const QString& caption, double self, double spouse);

  /// Whether any amount so far isn't 0; amounts that cancel each other out are amounts too.
  bool HasAmounts() const { return hasAmounts_; }
  /// Self, Spouse and Total.
  std::vector<double> Sums() const { return {self_, spouse_, self_ + spouse_}; }
  /// "Report Totals IR£", and the same in the other currency for the years that have one.
  void Totals(const QString& caption = "Report Totals ");

 private:
  PrintFlow& report_;
  double self_ = 0, spouse_ = 0;
  bool hasAmounts_ = false;
};
