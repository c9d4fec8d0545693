#pragma once

#include "platform/tables/row.h"

/// Unreimbursed medical expenses up to 2001: relief is for the one member of the family with most, or for all together.
struct MedicalClaim {
  double single = 0;
  double group = 0;
  bool IsGroup() const { return qRound64(group) > qRound64(single); }
  double Selected() const { return IsGroup() ? group : single; }
};
MedicalClaim CalcMedicalClaim(int yr1, const Row& expenses);

/// Health expenses from 2002: totals of expenses and deductions, and what relief is claimed on.
void AddUpHealthExpenses(Row& row);
