#pragma once

#include "platform/tables/row.h"

/// The relief on the interest of a loan that was taken to invest in a business; 0 for any other loan.
double CalcBusinessLoanRelief(int yr1, const Row& loan);
