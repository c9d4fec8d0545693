/*
 * Runs queries on a practice's tables, either for the rows of one table or for an SQL text. Naming
 * a table drops the SQL collected so far, and adding SQL drops the table, so the later call
 * decides what opening does. The result lies in rows_, which is null while the query is closed;
 * moving, reading and changing all go through it.
 */
#include "common/orvo_query.h"

#include "platform/files/paths.h"
#include "platform/tables/database.h"
#include "platform/tables/sql.h"

std::shared_ptr<Database> DatabaseAt(const QString& folder) {
  return Database::At(QDir::isAbsolutePath(folder) ? folder : Paths::Resolve(folder));
}

TOrvoQuery::TOrvoQuery(const QString& database) : database_(database) {}

TOrvoQuery::~TOrvoQuery() = default;

void TOrvoQuery::SetDatabaseName(const QString& database) { database_ = database; }

void TOrvoQuery::SetTable(const QString& table, const std::vector<std::pair<QString, Value>>& values) {
  ClearSQL();
  table_ = table;
  restriction_ = values;
}

void TOrvoQuery::AddSQL(const QString& line, const std::vector<Value>& values) {
  table_.clear();
  sql_ << line;
  // Values are matched to question marks by position, so they're collected in the order of the
  // lines: a line with one mark and then a line with two give three values.
  bound_.insert(bound_.end(), values.begin(), values.end());
}

void TOrvoQuery::ClearSQL() {
  table_.clear();
  restriction_.clear();
  sql_.clear();
  bound_.clear();
}

void TOrvoQuery::SetRequestLive(bool live) { live_ = live; }

void TOrvoQuery::Open() {
  // The old rows go first, so an opening that fails leaves the query closed and not with a former
  // answer.
  Close();
  opened_ = DatabaseAt(database_);
  if (table_.isEmpty()) {
    rows_ = Select(*opened_, sql_.join('\n'), bound_);
    return;
  }
  auto view = std::make_unique<View>(opened_, table_);
  view->Restrict(restriction_);
  view->SetReadOnly(!live_);
  // The view is handed over only once it is open; if this throws, rows_ stays null.
  view->Open();
  rows_ = std::move(view);
}

void TOrvoQuery::Close() { rows_.reset(); }

// The columns are taken from the rows that are open now, so a closed query throws.
void TOrvoQuery::Keep(std::vector<Row> rows) { rows_ = RowsInMemory(Rows().TheColumns(), std::move(rows)); }

int TOrvoQuery::ExecSQL() { return Execute(*DatabaseAt(database_), sql_.join('\n'), bound_); }

RowSet& TOrvoQuery::Rows() const {
  if (!rows_) throw std::logic_error("The query is closed.");
  return *rows_;
}

View& TOrvoQuery::LiveRows() const {
  // live_ says only what was asked for; the cast makes sure that the rows are a View at all.
  auto* view = live_ ? qobject_cast<View*>(&Rows()) : nullptr;
  if (!view) throw std::logic_error("The rows of this query can't be changed.");
  return *view;
}

OrvoQueryPtr OpenTableRows(const QString& table, const std::vector<std::pair<QString, Value>>& values,
                           const QString& database, bool live) {
  auto query = std::make_unique<TOrvoQuery>(database);
  query->SetTable(table, values);
  query->SetRequestLive(live);
  query->Open();
  return query;
}

OrvoQueryPtr OpenWholeTable(const QString& table, const QString& database) {
  return OpenTableRows(table, {}, database);
}

OrvoQueryPtr OpenSQLQuery(const QString& sql, const QString& database, const std::vector<Value>& values) {
  auto query = std::make_unique<TOrvoQuery>(database);
  query->AddSQL(sql, values);
  query->Open();
  return query;
}

int RunSQL(const QString& database, const QString& statement, const std::vector<Value>& values) {
  return Execute(*DatabaseAt(database), statement, values);
}

QStringList GetBDEUserList(const QString& database) {
  QStringList users;
  // There is an entry for each session, so a user with two sessions is listed twice.
  for (const Database::Session& session : DatabaseAt(database)->Sessions()) users << session.user;
  return users;
}
