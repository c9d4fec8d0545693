#pragma once

#include "platform/tables/database.h"

// Practices have rows of FEDEDAYS without client and year: only the RECID of a deduction in FE_DED says whose they are.

/// Those of a client, or of everybody, by record number, each with the client and year of its deduction.
std::map<int, Row> LoosePeriodsAbroad(Database& database, const std::optional<QString>& refNo);

/// Stores client and year in them, so that they go when the client's rows are deleted.
void ClaimLoosePeriodsAbroad(Database& database, const std::optional<QString>& refNo);
