/*
 * Filters and sums lists of rows already held in memory, so no query, cursor or table filter is
 * touched.
 */
#include "common/row_lists.h"

std::vector<Row> RowsWith(std::vector<Row> rows, const RowTest& passes) {
  std::erase_if(rows, std::not_fn(passes));
  return rows;
}

double SumOf(const std::vector<Row>& rows, const Amount& amount, const RowTest& passes) {
  double sum = 0;
  for (const Row& row : rows) {
    if (!passes || passes(row)) sum += amount(row);
  }
  return sum;
}
