#pragma once

#include "platform/tables/view.h"

/// The database in a folder, which may be named as settings name it: "..\\kestra2000".
std::shared_ptr<Database> DatabaseAt(const QString& folder);

/// A query on the tables of a database folder: the rows of one table, which can be changed when the query is live, or
/// the answer of an SQL text with bound values. Where the cursor stands: see RowSet.
class TOrvoQuery {
 public:
  explicit TOrvoQuery(const QString& database = {});
  ~TOrvoQuery();

  void SetDatabaseName(const QString& database);

  /// Asks for a table's rows, all of them or those with exactly these values. A new row takes the values over.
  void SetTable(const QString& table, const std::vector<std::pair<QString, Value>>& values = {});
  /// Adds a line of SQL with the values of its question marks.
  void AddSQL(const QString& line, const std::vector<Value>& values = {});
  void ClearSQL();
  /// Set before opening: the rows of a table can be changed.
  void SetRequestLive(bool live);

  void Open();
  void Close();
  /// These rows take the place of those that it has; they live in memory.
  void Keep(std::vector<Row> rows);
  bool IsOpen() const { return rows_ != nullptr; }
  /// Runs the SQL text without a result and answers how many rows it changed.
  int ExecSQL();

  /// A column of the current row, read as .Text(), .Number(), .Integer(), .Logical() or .Date(). Without rows it is
  /// empty; an unknown column is an error.
  Value FieldByName(QAnyStringView column) const { return Rows().Get(column); }
  const Row& Current() const { return Rows().Current(); }
  int RecordCount() const { return Rows().RowCount(); }
  bool Eof() const { return !rows_ || rows_->Eof(); }
  void First() { Rows().First(); }
  void Next() { Rows().Next(); }
  void Prior() { Rows().Prior(); }
  void Last() { Rows().Last(); }
  void SetFilter(const QString& text) { Rows().SetFilter(text); }
  void SetFiltered(bool on) { Rows().SetFiltered(on); }

  // Changing the rows of a live query.
  void Insert() { LiveRows().Insert(); }
  void Edit() { LiveRows().Edit(); }
  void Set(QAnyStringView column, const Value& value) { LiveRows().Set(column, value); }
  bool Post() { return LiveRows().Post(); }
  void Cancel() { LiveRows().Cancel(); }
  void Delete() { LiveRows().Delete(); }
  void Refresh() { LiveRows().Refresh(); }

  /// The open rows; an error when the query is closed.
  RowSet& Rows() const;
  /// The rows as a view that can be changed; an error when the query isn't live.
  View& LiveRows() const;

 private:
  QString database_;
  QString table_;
  std::vector<std::pair<QString, Value>> restriction_;
  QStringList sql_;
  std::vector<Value> bound_;
  bool live_ = false;
  std::shared_ptr<Database> opened_;
  std::unique_ptr<RowSet> rows_;
};

using OrvoQueryPtr = std::unique_ptr<TOrvoQuery>;

/// The rows that a sum or a look-up goes through: those of a query, of a window's table, or none at all. A null or
/// closed query counts as none, and every sum and look-up then answers 0, false or "".
class RowsRef {
 public:
  RowsRef(std::nullptr_t) {}
  RowsRef(RowSet* rows) : rows_(rows) {}
  RowsRef(RowSet& rows) : rows_(&rows) {}
  RowsRef(const TOrvoQuery* query) : rows_(query && query->IsOpen() ? &query->Rows() : nullptr) {}
  RowsRef(const TOrvoQuery& query) : RowsRef(&query) {}
  RowsRef(const OrvoQueryPtr& query) : RowsRef(query.get()) {}

  explicit operator bool() const { return rows_; }
  RowSet* operator->() const { return rows_; }

 private:
  RowSet* rows_ = nullptr;
};

/// The rows of a table with exactly these values.
OrvoQueryPtr OpenTableRows(const QString& table, const std::vector<std::pair<QString, Value>>& values,
                           const QString& database, bool live = false);
/// Every row of a table.
OrvoQueryPtr OpenWholeTable(const QString& table, const QString& database);
/// The answer of an SQL text; every ? takes the next value.
OrvoQueryPtr OpenSQLQuery(const QString& sql, const QString& database, const std::vector<Value>& values = {});
/// Runs one statement and answers how many rows it changed.
int RunSQL(const QString& database, const QString& statement, const std::vector<Value>& values = {});
/// The users who have the database open, this program's own included.
QStringList GetBDEUserList(const QString& database);
