#pragma once

#include "common/client_year.h"
#include "common/condition.h"
#include "common/who.h"

// Sums, counts and look-ups for one person of a couple. A row belongs to whom its column SELF names: "Self", "Spouse",
// "Joint" or "Relative".
//
// How a Joint row counts differs on purpose:
//   sums over a query's rows         half for the client, half for the spouse
//   counts, and sums ...ClientYear   whole for each of them
//   joined texts                     for neither
//
// After a function that takes a filter the rows are unfiltered, and the cursor stands on the first.

/// What a row adds to a sum: a column, or anything worked out from the row.
class Amount {
 public:
  Amount(const char* column) : Amount(QString::fromLatin1(column)) {}
  Amount(const QString& column) : of_([column](const Row& row) { return row.Number(column); }) {}
  template <std::invocable<const Row&> Function>
  Amount(Function function) : of_(std::move(function)) {}
  double operator()(const Row& row) const { return of_(row); }

 private:
  std::function<double(const Row&)> of_;
};

/// The amount in the rows that meet a condition, and 0 in the others.
Amount AmountIf(const Amount& amount, const Condition::Test& counts);

/// Leaves the cursor past the last row and the filter as it was.
double SumByOwner(const Amount& amount, RowsRef rows, Who who);
/// "RELATIVE" gives 0 here.
double SumByOwnerFiltered(const Amount& amount, RowsRef rows, const Condition& filter, Who who);
/// Each row divided by the exchange rate of its COUNTRY among the rates (columns COUNTRY and EXCHANGE); a missing or
/// zero rate counts as 1. 0 for null rates.
double SumByOwnerAtExchangeRate(const Amount& amount, RowsRef rows, RowsRef rates, Who who, const Condition& filter);

/// Leaves the cursor on the first row.
int CountByOwner(RowsRef rows, Who who);
/// "JOINT" counts the Joint rows alone.
int CountByOwnerFiltered(RowsRef rows, Who who, const Condition& filter);
int CountFiltered(const Condition& filter, RowsRef rows);

// The text of a column in the first row that fits; "" without one.
QString LookupFieldByFilter(RowsRef rows, const QString& column, const Condition& filter);
QString LookupFieldByOwner(Who who, RowsRef rows, const QString& column);
QString LookupFieldByFilterAndOwner(RowsRef rows, const QString& column, const Condition& filter, Who who);

/// The column's texts over the person's rows, in row order.
QString JoinFieldByOwner(const QString& column, RowsRef rows, Who who, const QString& separator);
QString JoinFieldByFilterAndOwner(const QString& column, RowsRef rows, const Condition& filter,
                                  const QString& separator, Who who);

// Straight from a table, without a query of the caller's. The filter may be empty, which passes every row.
double SumClientYear(const ClientYear& client, const QString& table, const Amount& amount, Who who);
int CountClientYearRows(const ClientYear& client, const QString& table, const Condition& filter, Who who);
QString SelectClientYearText(const ClientYear& client, const QString& table, const QString& column,
                             const Condition& filter);
QString SelectClientYearTextByOwner(const ClientYear& client, const QString& table, const QString& column,
                                    const Condition& filter, Who who);
/// The column in the first row with these values; 0 without one.
double SelectFloatValue(const QString& table, const QString& column,
                        const std::vector<std::pair<QString, Value>>& values, const QString& database);
