#pragma once

#include "platform/tables/row.h"

/// What living accommodation from an employer is worth by the rate of the selected tax year: a share of the property's
/// value for the months, or the rent that the employer pays for it.
double AccommodationBenefit(const Row& row);
