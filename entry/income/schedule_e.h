#pragma once

#include "common/records.h"
#include "windows/entry_form.h"

// An employment, pension or social welfare payment: a row of P_SALPEN.

/// The categories that a list offers; with superannuation on file only employments.
Items CategoriesOfYear(int yr1, bool hasSuperannuation);

/// What keeps the row from being saved.
std::optional<Fault> CheckScheduleE(const Row& row);
/// Clears what doesn't apply to the category, and works out the row's PRSI and PAYE allowances. `benefits` are those
/// in kind of the row's own employment.
void CompleteScheduleE(Row& row, double benefits, const TLiaParaRec& rates);
/// The selected client's benefits in kind have changed: works the allowances of all employments out anew, and their
/// totals.
void RefreshAllowances();
/// Each one's highest PRSI allowance with its class, and the PAYE allowances up to the year's limit, into MAR_STAT.
void SumAllowances(const RowSet& employments, double payeLimit, Row& marStat);

/// The benefits in kind that earn the employment a PAYE allowance: car, accommodation, shares and others, but no loan.
double BenefitsInKind(const Row& employment);

/// Whether rows of the year's other sections belong to the employment: these have its owner and employer.
struct TiedRows {
  bool benefits = false;
  bool expenses = false;
  bool superannuation = false;
};
TiedRows FindTiedRows(const Row& employment);
