#pragma once

#include "common/last_year.h"
#include "common/tax_years.h"

/// The year that all clients can be carried from, and whose carry forward can be undone.
inline const QString kCurrentYear = QString::number(kLastYearOfReturns);
/// A preliminary run copies the current year here, with its amounts as an estimate.
inline constexpr char kPreliminaryYear[] = "2002p";

/// From which tax year into which.
struct CarryYear {
  QString from{};
  QString to{};

  bool IsPreliminary() const { return to == kPreliminaryYear; }
  /// The year whose dates, rates and limits count for the new rows: a preliminary year has none of its own.
  QString OfFigures() const { return IsPreliminary() ? from : to; }
  /// The calendar year in which that one starts.
  int Yr1() const { return GetCalendarYearOfTaxYear(OfFigures()); }
  QString StatusTable() const { return IsPreliminary() ? "P_CARRY" : "CARRY"; }
};
