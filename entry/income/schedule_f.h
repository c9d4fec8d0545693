#pragma once

#include "platform/forms/fieldset.h"

/// Works tax and gross out after a change of an amount. From 1999-00 companies withhold tax at the standard rate,
/// unless the row says otherwise; earlier, and then, the user types the tax credit.
void GrossUpDistributions(Row& row, int yr1, double standardRate);
/// What is missing; the date of the only distribution, for types that fall under the rules of 1992.
std::optional<Fault> CheckScheduleF(const Row& row);
/// The same for the dates of several distributions.
std::optional<Fault> CheckDistributionDates(const Row& row);
/// The figures that the computation reads: the rules that apply, and gross amounts before and after 03/12/1997.
void ClassifyDistribution(Row& row);
