#pragma once

#include "common/sums.h"

// Rows that have been read into a list, whoever they belong to.

using RowTest = std::function<bool(const Row&)>;
std::vector<Row> RowsWith(std::vector<Row> rows, const RowTest& passes);
/// Over all rows, or those that pass.
double SumOf(const std::vector<Row>& rows, const Amount& amount, const RowTest& passes = {});
