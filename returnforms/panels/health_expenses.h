#pragma once

#include "returnforms/core/figures.h"

// The claim for health expenses, which is one row of a client's year. Up to 2003 its totals stand as they are stored;
// from 2004 on they add up the whole euro of the boxes.

bool HasHealthExpenses();
/// A box with a text of that row, left as it is without one.
Box HealthText(const char* caption, const char* field, const char* column);
BoxFigure HealthAmount(const char* column);

BoxPanel HealthExpenses();
BoxPanel HealthDeductions();
