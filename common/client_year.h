#pragma once

#include "platform/tables/database.h"

/// Adds a client's rows of a tax year, given by table, as the entry windows leave them: every row with its client and
/// year, the one row of MAR_STAT, the summary of capital gains, and a row of MENU that marks the sections with data.
void AddClientYear(Database& database, const QString& refNo, const QString& taxYear,
                   const std::vector<std::pair<QString, Row>>& rows);
