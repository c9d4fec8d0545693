#pragma once

#include "platform/tables/rowset.h"

class Database;

/// Queries over the tables of a folder. Values are always bound with ?, never part of the text. An empty text, number
/// or logical counts as '', 0 or false, a date is ISO text or null. Columns named DESC, INDEX, TABLE, LIMIT or ORDER
/// stand in double quotes.
std::unique_ptr<RowSet> Select(Database& database, const QString& sql, const std::vector<Value>& values = {});
/// Rows with a cursor that no table has.
std::unique_ptr<RowSet> RowsInMemory(ColumnList columns, std::vector<Row> rows);
/// The first column of the first row; empty without rows.
Value SelectValue(Database& database, const QString& sql, const std::vector<Value>& values = {});
/// Changes rows and answers how many.
int Execute(Database& database, const QString& sql, const std::vector<Value>& values = {});
