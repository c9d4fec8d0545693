#pragma once

#include "platform/forms/fieldset.h"

/// The rental income of a property from its account.
void UpdateRentalIncome(Row& property);
/// Totals of a property's own allowances and losses, in whole euro.
void RetotalPropertyAllowances(Row& property);
void RetotalPropertyLosses(Row& property, int yr1);

/// Allowances of buildings acquired after 2 December 1997 can be set against other income only up to a limit.
bool IsBeforeRestriction(QDate acquired);
void RestrictPropertyAllowances(Row& property, int yr1);

/// What a property can be, by its classification; all kinds without one.
Items PropertyTypes(const QString& classification);
