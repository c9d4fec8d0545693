#pragma once

#include "computation/tax_computation.h"

/// Everything that the tax of a client's year depends on, from the tables. An error when the year has no tax figures.
TaxSituation GatherTaxSituation(const ClientYear& client);
/// All personal allowances and the credits that come with them, whoever has them, as a situation names them.
QStringList NamesOfAllowances();
