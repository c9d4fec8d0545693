/*
 * Lets SQLite run statements over the table files: the connection is in memory, and each table is
 * a virtual one whose callbacks read and write a TableFile. Run() prepares, binds and steps a
 * statement and copies its answer, while Prepare() offers tables as SQLite misses them. ChoosePlan
 * picks a way to the records; then FindRows gathers them, GiveValue hands out their values and
 * Change writes. Exceptions must not pass through SQLite's C code, so Guard keeps them in
 * tableError and Fail() throws them again.
 */
#include "platform/tables/sql_tables.h"

#include "platform/tables/database.h"
#include "platform/tables/table_file.h"

namespace {
struct Table : sqlite3_vtab {
  std::shared_ptr<TableFile> file;
  int refNo, year;  // the columns' places, or kNone
};
// SQLite names the record number as column -1. kNone has to differ from it and from every column's
// place, so that a condition on a column the table lacks is never found.
constexpr int kRecordNumber = -1, kNone = -2;

struct Cursor : sqlite3_vtab_cursor {
  std::vector<int> records;
  size_t at = 0;
};

// How a statement finds the rows of a table.
enum { kAll, kByRecordNumber, kByRefNo, kByRefNoAndYear };

TableFile& FileOf(sqlite3_vtab* table) { return *static_cast<Table*>(table)->file; }

// An error of the table layer, kept while SQLite gives up the statement.
std::exception_ptr tableError;

template <class Step>
int Guard(Step step) {
  try {
    step();
    return SQLITE_OK;
  } catch (...) {
    tableError = std::current_exception();
    return SQLITE_ERROR;
  }
}

/// The first word says how SQLite compares, the last letter is the column's own type.
QString Declaration(const Column& column) {
  // A column PAID of type N is declared as "PAID" REAL N. SQLite takes its way of comparing from
  // REAL, and AnswerColumns reads the N back.
  const char* kind = column.type == 'N' ? "REAL" : column.type == 'L' ? "NUMERIC" : "TEXT";
  return u"\"%1\" %2 %3"_s.arg(column.name, kind, QChar(column.type));
}

int Connect(sqlite3* connection, void* database, int, const char* const* names, sqlite3_vtab** result, char**) {
  return Guard([&] {
    const auto file = static_cast<Database*>(database)->File(QString::fromUtf8(names[0]));
    const Columns& columns = *file->TheColumns();
    QStringList declarations;
    for (const Column& column : columns.All()) declarations << Declaration(column);
    if (sqlite3_declare_vtab(connection, u"CREATE TABLE t(%1)"_s.arg(declarations.join(',')).toUtf8()) != SQLITE_OK) {
      throw std::runtime_error(sqlite3_errmsg(connection));
    }
    const auto place = [&](const char* name) { return columns.Find(name) < 0 ? kNone : columns.Find(name); };
    *result = new Table{{}, file, place("REF_NO"), place("YEAR")};
  });
}

int Disconnect(sqlite3_vtab* table) {
  delete static_cast<Table*>(table);
  return SQLITE_OK;
}

// Looks for conditions with =, best first: the record number, then REF_NO with or without YEAR,
// else all records. YEAR alone doesn't help, as it comes second in the index. argvIndex sets the
// order in which FindRows gets the values. The estimates let SQLite weigh its plans: REF_NO alone
// counts as 25 rows at cost 26, with YEAR as 3 at cost 4.
int ChoosePlan(sqlite3_vtab* base, sqlite3_index_info* info) {
  const auto equals = [&](int column) {
    for (int i = 0; i < info->nConstraint; ++i) {
      const auto& condition = info->aConstraint[i];
      if (condition.iColumn != column || !condition.usable || condition.op != SQLITE_INDEX_CONSTRAINT_EQ) continue;
      if (qstricmp(sqlite3_vtab_collation(info, i), "BINARY") == 0) return i;  // the index minds the letter case
    }
    return kNone;
  };
  const auto& table = *static_cast<Table*>(base);
  const int record = equals(kRecordNumber), refNo = equals(table.refNo), year = equals(table.year);
  if (record >= 0) {
    info->idxNum = kByRecordNumber;
    info->aConstraintUsage[record].argvIndex = 1;
    info->estimatedRows = 1;
  } else if (refNo >= 0) {
    info->idxNum = year >= 0 ? kByRefNoAndYear : kByRefNo;
    info->aConstraintUsage[refNo].argvIndex = 1;
    if (year >= 0) info->aConstraintUsage[year].argvIndex = 2;
    info->estimatedRows = year >= 0 ? 3 : 25;
  } else {
    info->idxNum = kAll;
    info->estimatedRows = table.file->RecordCount();
  }
  info->estimatedCost = double(info->estimatedRows) + 1;
  return SQLITE_OK;
}

int Open(sqlite3_vtab*, sqlite3_vtab_cursor** cursor) {
  *cursor = new Cursor;
  return SQLITE_OK;
}

int Close(sqlite3_vtab_cursor* cursor) {
  delete static_cast<Cursor*>(cursor);
  return SQLITE_OK;
}

// An empty number or logical goes through SQLite as -0.0, which equals 0 in every comparison and sum.
constexpr double kEmpty = -0.0;

/// The type is that of the table's column, 0 for what a statement has worked out.
Value FromSqlite(sqlite3_value* value, char type) {
  switch (sqlite3_value_type(value)) {
    case SQLITE_NULL:
      return {};
    case SQLITE_TEXT: {
      const QString text = QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_value_text(value)));
      const QDate date =
          type == 0 ? QDate::fromString(text, Qt::ISODate) : QDate();  // such as the latest of some dates
      return date.isValid() ? Value(date) : Value(text);
    }
    default: {
      const double number = sqlite3_value_double(value);
      // Both zeros equal kEmpty, so the sign bit has to tell an empty value from a real 0. What a
      // statement worked out stays a number.
      return type != 0 && number == kEmpty && std::signbit(number) ? Value() : Value(number);
    }
  }
}

int FindRows(sqlite3_vtab_cursor* base, int plan, const char*, int count, sqlite3_value** values) {
  return Guard([&] {
    TableFile& file = FileOf(base->pVtab);
    auto& cursor = *static_cast<Cursor*>(base);
    cursor.at = 0;
    if (plan == kByRecordNumber) {
      const qint64 record = sqlite3_value_int64(values[0]);
      const bool isThere = record >= 1 && record <= file.RecordCount() && !file.IsDeleted(int(record));
      // The bool is the count, so this gives one record or none. The range is checked on 64 bits,
      // before the number is cut to an int.
      cursor.records.assign(isThere, int(record));
      return;
    }
    // With kAll the key and its columns stay empty. Where the table has YEAR, the index is on both
    // columns even if only REF_NO is given; the key is then shorter than the index.
    QStringList keyColumns;
    if (plan != kAll) keyColumns << u"REF_NO"_s;
    if (plan != kAll && static_cast<Table*>(base->pVtab)->year >= 0) keyColumns << u"YEAR"_s;
    std::vector<Value> key;
    for (int i = 0; i < count; ++i) key.push_back(FromSqlite(values[i], 'C'));
    cursor.records = file.IndexOn(keyColumns).Find(key);
  });
}

int Next(sqlite3_vtab_cursor* cursor) {
  ++static_cast<Cursor*>(cursor)->at;
  return SQLITE_OK;
}

int IsAtEnd(sqlite3_vtab_cursor* base) {
  const auto& cursor = *static_cast<Cursor*>(base);
  return cursor.at >= cursor.records.size();
}

int RecordNumber(sqlite3_vtab_cursor* base, sqlite3_int64* record) {
  const auto& cursor = *static_cast<Cursor*>(base);
  *record = cursor.records[cursor.at];
  return SQLITE_OK;
}

int GiveValue(sqlite3_vtab_cursor* base, sqlite3_context* context, int column) {
  if (sqlite3_vtab_nochange(context)) return SQLITE_OK;  // an update leaves this column as it is
  return Guard([&] {
    const TableFile& file = FileOf(base->pVtab);
    const auto& cursor = *static_cast<Cursor*>(base);
    const Value value = file.Read(cursor.records[cursor.at], column);
    const char type = (*file.TheColumns())[column].type;
    if (type == 'N' || type == 'L') {
      sqlite3_result_double(context, value.IsEmpty() ? kEmpty : value.Number());
    } else if (type != 'D' || !value.IsEmpty()) {
      // An empty date gets no result, which SQLite takes as NULL, while an empty text arrives as
      // ''. SQLITE_TRANSIENT has SQLite copy the bytes, which end with this block.
      const QByteArray text = (type == 'D' ? value.Date().toString(Qt::ISODate) : value.Text()).toUtf8();
      sqlite3_result_text(context, text, int(text.size()), SQLITE_TRANSIENT);
    }
  });
}

// SQLite calls this for all three changes: a single value deletes that record, NULL in place 0
// appends, and otherwise place 0 is the record to change. The columns begin at place 2, so a table
// of three columns comes with five values.
int Change(sqlite3_vtab* table, int count, sqlite3_value** values, sqlite3_int64* newRecord) {
  return Guard([&] {
    TableFile& file = FileOf(table);
    const int record = sqlite3_value_int(values[0]);
    if (count == 1) return file.Delete(record);
    Row row(file.TheColumns());
    std::vector<int> changed;
    for (int column = 0; column < count - 2; ++column) {
      // GiveValue gave nothing for this column. It must stay out of the changed ones, as the new
      // row holds no value for it.
      if (sqlite3_value_nochange(values[column + 2])) continue;
      row.Set(column, FromSqlite(values[column + 2], (*file.TheColumns())[column].type));
      changed.push_back(column);
    }
    if (sqlite3_value_type(values[0]) == SQLITE_NULL) {
      *newRecord = file.Append(row);
      return;
    }
    file.LockRecord(record);
    const auto unlock = qScopeGuard([&] { file.UnlockRecord(record); });
    file.Change(record, row, changed);
  });
}

const sqlite3_module kModule = [] {
  sqlite3_module module = {};
  module.iVersion = 1;
  module.xConnect = Connect;  // without xCreate a table is there as soon as its module is
  module.xBestIndex = ChoosePlan;
  module.xDisconnect = Disconnect;
  module.xOpen = Open;
  module.xClose = Close;
  module.xFilter = FindRows;
  module.xNext = Next;
  module.xEof = IsAtEnd;
  module.xColumn = GiveValue;
  module.xRowid = RecordNumber;
  module.xUpdate = Change;
  return module;
}();

void Bind(sqlite3_stmt* statement, int place, const Value& value) {
  if (value.TheKind() == Value::Kind::Number || value.TheKind() == Value::Kind::Logical) {
    const double number = value.Number();
    // Bound as a whole number it also equals the text "2004".
    if (number == std::trunc(number) && std::abs(number) < 1e15) {
      // Below 1e15 a double holds whole numbers exactly, so nothing is lost. Bound as a double,
      // 2004 would meet a text column as "2004.0".
      sqlite3_bind_int64(statement, place, qint64(number));
    } else {
      sqlite3_bind_double(statement, place, number);
    }
    return;
  }
  const bool isDate = value.TheKind() == Value::Kind::Date;
  const QByteArray text = (isDate ? value.Date().toString(Qt::ISODate) : value.Text()).toUtf8();
  sqlite3_bind_text(statement, place, text, int(text.size()), SQLITE_TRANSIENT);
}

/// The columns of a statement's answer. One that comes straight from a table keeps its type.
ColumnList AnswerColumns(sqlite3_stmt* statement) {
  std::vector<Column> columns;
  for (int i = 0; i < sqlite3_column_count(statement); ++i) {
    // A worked-out column has no declared type and gets 0; for the others the last letter is the
    // one from Declaration().
    const QString declared = sqlite3_column_decltype(statement, i);
    columns.push_back({.name = QString(sqlite3_column_name(statement, i)).toUpper(),
                       .type = declared.isEmpty() ? char(0) : declared.back().toLatin1()});
  }
  return std::make_shared<const Columns>(std::move(columns));
}
}  // namespace

SqlTables::SqlTables(Database& database) : database_(database) {
  sqlite3* connection = nullptr;
  const int result = sqlite3_open(":memory:", &connection);
  // Taken over before the result is looked at: SQLite usually gives a connection even when opening
  // fails, and Fail() reads the message from it.
  connection_.reset(connection);
  if (result != SQLITE_OK) Fail({});
  // A misspelt column in double quotes is an error, not a text.
  sqlite3_db_config(connection, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
}

SqlTables::Answer SqlTables::Run(const QString& sql, const std::vector<Value>& values) {
  const Statement statement = Prepare(sql);
  if (sqlite3_bind_parameter_count(statement.get()) != int(values.size())) {
    throw std::runtime_error(u"%1 values don't fit \"%2\"."_s.arg(values.size()).arg(sql).toStdString());
  }
  for (size_t i = 0; i < values.size(); ++i) Bind(statement.get(), int(i) + 1, values[i]);

  Answer answer;
  answer.columns = AnswerColumns(statement.get());
  int result = 0;
  while ((result = sqlite3_step(statement.get())) == SQLITE_ROW) {
    Row& row = answer.rows.emplace_back(answer.columns);
    for (int i = 0; i < answer.columns->Count(); ++i) {
      row.Set(i, FromSqlite(sqlite3_column_value(statement.get(), i), (*answer.columns)[i].type));
    }
  }
  if (result != SQLITE_DONE) Fail(sql);
  // A SELECT leaves SQLite's count as it was, so this tells something only after a statement that
  // changes rows.
  answer.changedRows = sqlite3_changes(connection_.get());
  return answer;
}

SqlTables::Statement SqlTables::Prepare(const QString& sql) {
  // Since the last statement a file may have been replaced, taken away or given other columns.
  for (const auto& [table, columns] : offered_) {
    // The name is already in offered_, so Offer() adds no entry during the loop. A name found
    // inside another word only costs a look.
    if (sql.contains(table, Qt::CaseInsensitive)) Offer(table);
  }
  const QByteArray text = sql.toUtf8();
  // In each round SQLite names one table it misses, which is then offered: a join of two new ones
  // is prepared at the third attempt.
  for (;;) {
    sqlite3_stmt* statement = nullptr;
    const char* rest = nullptr;
    if (sqlite3_prepare_v2(connection_.get(), text, int(text.size()), &statement, &rest) == SQLITE_OK && statement) {
      if (QByteArray(rest).trimmed().isEmpty()) return Statement(statement);
      sqlite3_finalize(statement);
      throw std::runtime_error(u"More than one statement in \"%1\"."_s.arg(sql).toStdString());
    }
    const QString unknown = u"no such table: "_s, message = sqlite3_errmsg(connection_.get());
    const QString table = message.mid(unknown.size()).toUpper();
    // A table that is missing although it was offered ends the loop, which would otherwise go on
    // forever.
    if (!message.startsWith(unknown) || offered_[table]) Fail(sql);
    database_.File(table);  // an error when there is none
    Offer(table);
    if (!offered_[table]) {  // it is open in a change, but its folder is away
      CheckReachable(database_.Folder());
      Fail(sql);
    }
  }
}

void SqlTables::Offer(const QString& table) {
  ColumnList columns;
  if (database_.Has(table)) {
    const auto file = database_.File(table);
    file->LookAnew();
    columns = file->TheColumns();
  }
  // With the same list of columns the module stays. Otherwise it is registered anew, so that
  // Connect declares the table again, or taken away when the table is gone.
  if (std::exchange(offered_[table], columns) == columns) return;
  sqlite3_create_module_v2(connection_.get(), table.toUtf8(), columns ? &kModule : nullptr, &database_, nullptr);
}

void SqlTables::Fail(const QString& sql) const {
  // The table layer's own error goes before SQLite's general one. Taking it out keeps it from
  // turning up with a later statement.
  if (const auto error = std::exchange(tableError, nullptr)) std::rethrow_exception(error);
  throw std::runtime_error(u"%1: \"%2\""_s.arg(sqlite3_errmsg(connection_.get()), sql).toStdString());
}
