#pragma once

#include <sqlite3.h>

#include "platform/tables/row.h"

class Database;

/// A folder's tables as SQLite sees them: each file is a virtual table, known from the first statement that names it.
class SqlTables {
 public:
  explicit SqlTables(Database& database);

  struct Answer {
    ColumnList columns;
    std::vector<Row> rows;
    int changedRows = 0;
  };
  /// Runs one statement with these values for its question marks.
  Answer Run(const QString& sql, const std::vector<Value>& values);

 private:
  struct Close {
    void operator()(sqlite3* connection) const { sqlite3_close(connection); }
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
  };
  using Statement = std::unique_ptr<sqlite3_stmt, Close>;
  Statement Prepare(const QString& sql);
  /// Makes the table known as its file now is.
  void Offer(const QString& table);
  [[noreturn]] void Fail(const QString& sql) const;

  Database& database_;
  std::unique_ptr<sqlite3, Close> connection_;
  std::map<QString, ColumnList> offered_;
};
