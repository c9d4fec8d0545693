#pragma once

#include "platform/tables/database.h"

/// Sets a column from a text of our data files, where dates are written 2004-12-31. A text that the column can't hold
/// whole is an error.
void SetFromText(Row& row, const QString& column, const QString& text);
/// Adds the rows of a folder of our data, which has a tab-separated file for each table.
void AppendRowsOf(const QString& folder, Database& database);
