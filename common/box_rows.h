#pragma once

#include "common/client_year.h"

// The row in which a form keeps a client's boxes, and through which its window hands them to its library. It is one for
// each year where the table has a YEAR. A session that may only read keeps its changes in memory, so that it can print.

using BoxValues = std::map<QString, Value>;  // by column

/// Empty when the client has none yet.
Row ReadBoxRow(const ClientYear& client, const QString& table);
/// Adds the row where it is missing. Other columns stay as they are.
void StoreBoxes(const ClientYear& client, const QString& table, const BoxValues& values);
