#pragma once

#include "platform/tables/row.h"

/// The first byte of a deleted record; others have a blank.
constexpr char kDeletedMark = '*';

// How the value of a column stands in the bytes of a dBase record. A memo stands there as the number of its block.
Value ReadField(const Column& column, const char* bytes);
/// Fills the column's whole width. A number that has no room is an error.
void WriteField(const Column& column, const Value& value, char* bytes);
