/*
 * Gives access to the tables of one folder, keyed by their names in upper case without the ending.
 * At hands out one shared object per folder, so its users work with the same open files, journal
 * and session list. Nearly everything that touches a table passes through File, which opens it at
 * first use and brings an open one up to date through TakeUp. The source of index tags and the
 * read-only settings hold for all folders together.
 */
#include "platform/tables/database.h"

#include "platform/fail.h"
#include "platform/tables/session_list.h"
#include "platform/tables/sql_tables.h"
#include "platform/tables/table_file.h"

namespace {
std::function<std::optional<IndexTag>(const QString&, const QString&)> tagSource;
bool isReadOnly = false;
QStringList writableTables;

// " orders.dbf" and "Orders" both give ORDERS.
QString NameOf(const QString& table) {
  QString name = table.trimmed().toUpper();
  if (name.endsWith(u".DBF")) name.chop(4);
  return name;
}
}  // namespace

std::shared_ptr<Database> Database::At(const QString& folder) {
  // Weak, so that this map alone keeps no folder open; an expired entry is replaced below.
  static std::map<QString, std::weak_ptr<Database>> open;
  // The folders used last stay open between two queries.
  static std::array<std::shared_ptr<Database>, 2> latest;
  // folder_ is the canonical path, so only a caller who passes that very spelling gets this
  // shortcut.
  if (latest[0] && latest[0]->folder_ == folder) return latest[0];  // spares asking the disk, which may be far away
  const QString path = QFileInfo(folder).canonicalFilePath();
  if (path.isEmpty()) Fail(u"There is no folder %1."_s.arg(folder));
  std::shared_ptr<Database> database = open[path].lock();
  if (!database) {
    database = std::shared_ptr<Database>(new Database(path));
    open[path] = database;
  }
  // After A, using B leaves B and A here. A third folder pushes A out, which closes it unless
  // somebody else still holds it.
  if (latest[0] != database) latest = {database, latest[0]};
  return database;
}

Database::Database(const QString& folder)
    : folder_(folder),
      sessions_(std::make_unique<SessionList>(folder)),
      journal_(std::make_unique<Journal>(folder, *sessions_)) {
  journal_->WhenOpenedAnew([this] {  // the whole folder may be another one: rows that are locked here must be so there
    for (const auto& [name, file] : files_) {
      try {
        // The entry can be null, because File creates it before it tries to open the table.
        if (file) file->FollowName();
      } catch (const std::runtime_error&) {
        // Whoever uses that table is told.
      }
    }
  });
}

Database::~Database() = default;

QString Database::Folder() const { return folder_; }

// Gives an empty string when there is no such table. A remembered path counts only while its file
// exists; otherwise the folder is read again, once.
QString Database::PathOf(const QString& table) const {
  const QString name = NameOf(table);
  if (const auto known = paths_.find(name); known != paths_.end() && QFile::exists(known->second)) return known->second;
  paths_.clear();
  for (const QFileInfo& file : QDir(folder_).entryInfoList({u"*.dbf"_s}, QDir::Files, QDir::Name)) {
    // Of two files whose names differ only in case, the first in the sorted list is kept.
    paths_.emplace(file.completeBaseName().toUpper(), file.filePath());
  }
  const auto found = paths_.find(name);
  return found == paths_.end() ? QString() : found->second;
}

QStringList Database::Tables() const {
  // No table goes by the empty name, so the lookup fails and reads the folder afresh.
  PathOf({});  // reads the folder
  QStringList names;
  for (const auto& [name, path] : paths_) names.push_back(name);
  return names;
}

bool Database::Has(const QString& table) const { return !PathOf(table).isEmpty(); }

std::shared_ptr<TableFile> Database::File(const QString& table) {
  std::shared_ptr<TableFile>& file = files_[NameOf(table)];
  // A table in the midst of a change is handed out as it stands, without looking at the disk or
  // calling TakeUp.
  if (file && file->IsInChange()) return file;
  const QString path = PathOf(table);
  if (path.isEmpty()) CheckReachable(folder_);
  if (path.isEmpty()) Fail(u"There is no table %1 in %2."_s.arg(NameOf(table), QDir::toNativeSeparators(folder_)));
  if (!file) {
    file = std::make_shared<TableFile>(path, *journal_, *sessions_);
  } else {
    file->TakeUp();
  }
  return file;
}

ColumnList Database::ColumnsOf(const QString& table) const {
  // Asking for the columns may open the table and so alter files_, hence the cast.
  return const_cast<Database*>(this)->File(table)->TheColumns();
}

void Database::SetTagSource(std::function<std::optional<IndexTag>(const QString&, const QString&)> source) {
  tagSource = std::move(source);
}

IndexTag Database::Tag(const QString& table, const QString& tag) {
  // Without a source every tag counts as missing. The source is asked with both names in upper
  // case.
  const auto found = tagSource ? tagSource(NameOf(table), tag.toUpper()) : std::nullopt;
  if (!found) Fail(u"The table %1 has no index %2."_s.arg(NameOf(table), tag));
  return *found;
}

void Database::SetReadOnly(bool readOnly, const QStringList& exceptTables) {
  isReadOnly = readOnly;
  writableTables.clear();
  // Replaces the earlier exceptions, and stores them as NameOf spells them, since IsReadOnly
  // compares that form.
  for (const QString& table : exceptTables) writableTables.push_back(NameOf(table));
}

bool Database::IsReadOnly() { return isReadOnly; }
bool Database::IsReadOnly(const QString& table) { return isReadOnly && !writableTables.contains(NameOf(table)); }

SqlTables& Database::Sql() {
  if (!sql_) sql_ = std::make_unique<SqlTables>(*this);
  return *sql_;
}

void Database::Together(const std::function<void()>& change) {
  JournalChange whole(*journal_);
  change();
  // Reached only when change returns; after an exception the journal change is destroyed without
  // End.
  whole.End();
}

int Database::NextNumber(const QString& table, const QString& column) {
  const auto file = File(table);
  file->StayFresh();
  // The index puts the highest number last: 41 there gives 42. Record 0 means that the table has
  // no rows, and counting starts at 1. Nothing is reserved, so the same number comes again until a
  // row with it has been added.
  const int last = file->IndexOn({column}).Last();
  return last ? file->Read(last, file->TheColumns()->At(column)).Integer() + 1 : 1;
}

void Database::Append(const QString& table, const std::vector<Value>& values) {
  const auto file = File(table);
  Row row(file->TheColumns());
  // Values go in by position, so they must follow the order of the table's columns. With fewer
  // values than columns, the later ones stay as the new Row has them.
  for (size_t place = 0; place < values.size(); ++place) row.Set(int(place), values[place]);
  file->Append(row);
}

void Database::Append(const QString& table, const Row& row) { File(table)->Append(row); }

std::vector<Database::Session> Database::Sessions() const { return sessions_->List(); }
