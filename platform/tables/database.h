#pragma once

#include "platform/tables/row.h"

class Journal;
class SessionList;
class SqlTables;
class TableFile;

/// An index tag: an order of a table's rows, computed in memory. A tag of a year holds only that year's rows.
struct IndexTag {
  QString name;
  QStringList columns;
  QString yearCode;  // "" or the value that YEAR must have
};

/// A folder of dBase tables. A process has one object for each folder, so that indexes and locks are shared.
/// Table names are given without extension, in any letter case.
class Database : public std::enable_shared_from_this<Database> {
 public:
  static std::shared_ptr<Database> At(const QString& folder);
  ~Database();
  QString Folder() const;

  QStringList Tables() const;
  bool Has(const QString& table) const;
  ColumnList ColumnsOf(const QString& table) const;

  /// Where the index tags of a table come from; set once by the program.
  static void SetTagSource(std::function<std::optional<IndexTag>(const QString& table, const QString& tag)> source);
  /// Refuses every change of every writer in this process, with one clear message; some tables may be excepted.
  static void SetReadOnly(bool readOnly, const QStringList& exceptTables = {});
  static bool IsReadOnly();
  static bool IsReadOnly(const QString& table);

  /// What a program does while a save waits for somebody's long change: it shows why, and tries again until that
  /// answers true or the user gives up (false). Without a waiter a save gives up after 20 seconds.
  using Waiter = std::function<bool(const QString& why, const std::function<bool()>& tryAgain)>;
  static void SetWaiter(Waiter wait);

  /// Saves whatever `change` posts, in whatever tables, whole or not at all: also when the process is killed or
  /// another workstation is writing. An exception undoes it and goes on to the caller. May be nested.
  void Together(const std::function<void()>& change);
  /// The column's largest value plus 1. Inside Together nobody else can draw the same number until it is saved.
  int NextNumber(const QString& table, const QString& column);
  /// Adds a row with these values in the table's column order.
  void Append(const QString& table, const std::vector<Value>& values);
  /// Adds a row with these columns.
  void Append(const QString& table, const Row& row);

  // Maintenance: needs the table alone, and says who has it open when it can't be had.
  void Create(const QString& table, const std::vector<Column>& columns);
  /// Gives the table these columns; data of columns that stay is kept.
  void Restructure(const QString& table, const std::vector<Column>& columns);
  /// Gives the space of deleted rows and of old memos back.
  void Pack(const QString& table);
  void Empty(const QString& table);
  void Drop(const QString& table);
  /// Replaces a table that the target has under that name, whole or not at all.
  void CopyTo(const QString& table, Database& target, bool withRows = true, const QString& name = {});
  /// Appends the rows of another table, column by column name.
  void AppendFrom(const QString& table, Database& source, const QString& sourceTable);

  /// The sessions that have this folder open, this one included.
  struct Session {
    QString user;
    QString workstation;
    QDateTime since;
  };
  std::vector<Session> Sessions() const;

  // For views and queries.
  /// The open table; an error when there is none of that name.
  std::shared_ptr<TableFile> File(const QString& table);
  Journal& TheJournal() { return *journal_; }
  SqlTables& Sql();
  static IndexTag Tag(const QString& table, const QString& tag);

 private:
  explicit Database(const QString& folder);
  QString PathOf(const QString& table) const;
  void Create(const QString& table, const std::vector<Column>& columns, TableFile* rows);
  void Alone(const QString& table, const std::function<void(TableFile&)>& change);

  QString folder_;
  std::unique_ptr<SessionList> sessions_;
  std::unique_ptr<Journal> journal_;
  mutable std::map<QString, QString> paths_;  // of the tables, by name in upper case
  std::map<QString, std::shared_ptr<TableFile>> files_;
  std::unique_ptr<SqlTables> sql_;
};
