#pragma once

#include "utilities/rollforward/carry_rules.h"

/// Premiums that the old year's limits left without relief are claimed in the new one: in the person's first annuity
/// contract, else in the first PRSA. Their rows must have been carried.
void CarryUnrelievedPensions(Database& database, const QSet<QString>& clients, Carrying& carrying);
