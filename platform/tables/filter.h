#pragma once

#include "platform/tables/row.h"

/// A filter text made ready for rows with these columns:
///   TYPE <> 'I' AND (INT_PAID > 0 or not JOINT = TRUE) and START >= '01/01/2004'
/// Words and columns in any letter case, texts exactly but for trailing blanks. NOT binds before AND, AND before OR.
/// An empty column counts as '', 0 or false. A text column against a number compares as numbers.
/// A faulty text is an error that quotes it.
std::function<bool(const Row&)> MakeFilter(const QString& text, ColumnList columns);
