#pragma once

#include "computation/tax_computation.h"

/// A line of the Summary of Allowances. An amount that is missing leaves its column empty.
struct AllowanceLine {
  QString caption{};
  std::optional<double> credit{};
  std::optional<double> allowance{};
  const char* mask = "#";
};

/// The lines of a year in their order, the personal ones first. What the home carer gets only the whole computation
/// knows.
std::vector<AllowanceLine> AllowanceLines(const TaxSituation& situation, double homeCarer);
