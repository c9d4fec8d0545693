#pragma once

#include "platform/tables/row.h"

/// All rows of a table that belongs to another program, without its memos. Nothing in its folder is made, changed or
/// locked, and the file is closed again. An error when it is damaged or cut off.
std::vector<Row> ReadForeignTable(const QString& path);
