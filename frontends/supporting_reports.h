#pragma once

#include "returnforms/core/f11_param.h"

/// A schedule that can go with Form 11: the tick that asks for it and the reports that print it.
struct SupportingReport {
  const char* box;  // the name of its control
  const char* caption;
  const char* reports;  // their class names, with blanks between them
  /// Where the return says that it refers to the schedule; nothing when only the user decides.
  bool TF11ScheduleFlags::*flag = nullptr;

  QStringList Reports() const { return QString(reports).split(' '); }
  /// Whether each of these names is that of a report; the tests ask.
  bool IsBuilt() const;
};

/// All of them, in the order in which they are printed.
const std::vector<SupportingReport>& SupportingReports();

/// A box for each schedule, or for those that a year offers.
class ScheduleBoxes : public QWidget {
 public:
  explicit ScheduleBoxes(const std::function<bool(const SupportingReport&)>& isOffered = {});

  /// Nothing when it isn't offered.
  QCheckBox* Box(const QString& name) const { return findChild<QCheckBox*>(name); }
  QStringList ReportsIfTicked(const QString& name) const;
};

/// Prints reports as one job, on a printer that the user chooses first. Nothing happens after Cancel.
void PrintReports(const QStringList& classNames, QWidget* parent);
