/*
 * Packs a client's rows into an XML document and brings such documents back into a database. Pack
 * goes through the client tables and writes an element for each that has rows. Unpack takes
 * several briefcases of one client, oldest first: Sources decides which supplies each year,
 * ReadRows checks and converts the records, and Renumber gives linked rows new numbers. Then the
 * old rows are replaced. An empty list of years means all years throughout.
 */
#include "briefcase/exchange/briefcase.h"

#include "common/client_log.h"
#include "common/client_tables.h"
#include "common/former_rows.h"
#include "common/periods_abroad.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/tables/table_file.h"
#include "platform/tables/view.h"

namespace {

/// A number that ties the rows of two tables together. Every practice counts for itself.
struct Link {
  const char* column = "";
  QStringList tables{};
  bool countsFromZero = false;  // else 0 ties nothing
};
// RECID counts from zero, so a 0 there is a number like others and gets a new one; an ACCID of 0
// is left alone.
const Link kLinks[] = {{"ACCID", {"ACCINFO", "TRADE"}}, {"RECID", {"FE_DED", "FEDEDAYS"}, true}};

using RowsByTable = std::map<QString, std::vector<Row>>;

bool StaysBehind(const QString& table) {
  // Copies are named "_TRADE", "TRADE~1" or "Copy of TRADE".
  static const QRegularExpression properName("^[A-Z][A-Z0-9_-]*$");
  // The name must start with a capital and go on with capitals, digits, underscores or hyphens.
  // "TRADE~1" fails on the tilde. NOTES would pass, so it is named separately.
  return table == "NOTES" || !properName.match(table).hasMatch();
}

/// Nothing for a table without years.
const char* YearColumn(const Columns& columns) {
  for (const char* column : {"YEAR", "TAXYR"}) {
    if (columns.Find(column) >= 0) return column;
  }
  return nullptr;
}

bool IsOfYears(const Row& row, const QStringList& years) {
  const char* const column = YearColumn(*row.TheColumns());
  // Rows of tables without a year column belong to any choice of years.
  return years.isEmpty() || !column || years.contains(row.Text(column).trimmed());
}

// Without a reference the rows of all clients are opened. The database has to be held by a
// shared_ptr, as the view is given a share of it.
std::unique_ptr<View> OpenRows(Database& database, const QString& table, const std::optional<QString>& refNo,
                               const QStringList& years) {
  auto rows = std::make_unique<View>(database.shared_from_this(), table);
  if (refNo) rows->Restrict({{"REF_NO", *refNo}});
  rows->Open();
  // The filter holds its own copy of the years, because the view outlives this call.
  rows->SetFilter([years](const Row& row) { return IsOfYears(row, years); });
  rows->SetFiltered(!years.isEmpty());
  return rows;
}

std::vector<Row> RowsToPack(Database& database, const QString& table, const Briefcase& briefcase) {
  std::vector<Row> rows;
  for (const auto own = OpenRows(database, table, briefcase.refNo, briefcase.years); !own->Eof(); own->Next()) {
    rows.push_back(own->Current());
  }
  database.File(table)->CheckWhole();
  if (table != "FEDEDAYS") return rows;
  // FEDEDAYS also gets the client's loose periods abroad, which the view above doesn't supply, and
  // the same choice of years applies to them.
  for (const auto& [record, period] : LoosePeriodsAbroad(database, briefcase.refNo)) {
    if (IsOfYears(period, briefcase.years)) rows.push_back(period);
  }
  return rows;
}

// A table without rows gets no element. Empty values still get an element for their column,
// without text.
void WriteTable(pugi::xml_node root, const QString& fileName, const std::vector<Row>& rows) {
  if (rows.empty()) return;
  pugi::xml_node table = root.append_child(qUtf8Printable(fileName));
  for (const Row& row : rows) {
    const ColumnList& columns = row.TheColumns();
    pugi::xml_node record = table.append_child("Records");
    for (int place = 0; place < columns->Count(); ++place) {
      // The text is handed to pugixml as a C string, which would end at the first null character,
      // so those become spaces.
      const QString text = row.Get(place).Text().replace(QChar::Null, ' ');
      pugi::xml_node field = record.append_child(qUtf8Printable((*columns)[place].name));
      if (!text.isEmpty()) field.text().set(qUtf8Printable(text));
    }
  }
}

bool Takes(const Column& column, const QString& text) {
  bool isNumber = false;
  switch (column.type) {
    case 'D':
      return TextToDate(text).isValid();
    case 'N':
      try {
        // Text that is no number gives 0 here, and isNumber then makes the answer false. A number
        // that doesn't fit makes FitTo throw.
        FitTo(column, text.toDouble(&isNumber));
      } catch (const std::runtime_error&) {
        return false;  // too long
      }
      return isNumber;
    default:
      return true;
  }
}

// Whatever the columns can't hold is added to `lost` and the record is still read. Fields the
// table doesn't have are passed over without a word.
Row ReadRecord(pugi::xml_node record, const ColumnList& columns, QStringList& lost) {
  Row row(columns);
  for (const pugi::xml_node field : record.children()) {
    const int place = columns->Find(field.name());
    if (place < 0) continue;
    const Column& column = (*columns)[place];
    const QString text = QString::fromUtf8(field.text().get());
    // Blank text leaves the field as it is in a new row, so a blank date or number isn't reported
    // as lost. Memo text is kept even when it is all spaces.
    if (column.type != 'M' && text.trimmed().isEmpty()) continue;
    if (!Takes(column, text)) {
      lost << QString("%1 can't hold \"%2\"").arg(column.name, text);
      continue;
    }
    row.Set(place, text);
    // What was stored is read back and compared, which shows whether the column was too short.
    if (column.type == 'C' && row.Get(place) != Value(text)) {
      lost << QString("%1 was cut after \"%2\"").arg(column.name, row.Get(place).Text());
    }
  }
  return row;
}

/// The briefcases of one import, and which of them has the say in what.
class Sources {
 public:
  // Later briefcases overwrite earlier ones. If the older holds 2001 and 2002 and the newer 2002,
  // then 2001 is taken from the older and 2002 from the newer. The map points into the caller's
  // briefcases, so these must stay in place while this object is used.
  explicit Sources(std::span<const Briefcase> oldestFirst) : briefcases_(oldestFirst) {
    for (const Briefcase& briefcase : briefcases_) {
      for (const QString& year : briefcase.YearsHeld()) {
        if (Covers(briefcase, year)) holders_[year] = &briefcase;
      }
    }
  }

  /// Those that the import replaces. None: all of them.
  QStringList Years() const {
    QStringList years;
    for (const Briefcase& briefcase : briefcases_) {
      // One briefcase of a whole client is enough to make the import replace all years.
      if (briefcase.years.isEmpty()) return {};
      years += briefcase.years;
    }
    return years;
  }

  /// The one from which rows of this row's year are taken.
  const Briefcase* Of(const Row& row) const {
    const char* const column = YearColumn(*row.TheColumns());
    // Rows without a year come from the latest briefcase alone.
    if (!column) return &briefcases_.back();
    const QString year = row.Text(column).trimmed();
    if (holders_.contains(year)) return holders_[year];
    // YearsHeld goes by the YEAR field and leaves CARRY out, so a year found just in CARRY or
    // under TAXYR has no holder. The latest briefcase that covers the year then supplies it.
    const auto latest =
        std::find_if(briefcases_.rbegin(), briefcases_.rend(), [&](const Briefcase& one) { return Covers(one, year); });
    return latest == briefcases_.rend() ? nullptr : &*latest;
  }

 private:
  static bool Covers(const Briefcase& briefcase, const QString& year) {
    return briefcase.years.isEmpty() || briefcase.years.contains(year);
  }

  std::span<const Briefcase> briefcases_;
  QHash<QString, const Briefcase*> holders_;  // the latest of each year
};

/// What may come in: rows of these tables that are the briefcase's client's, in the years in which it has the say.
RowsByTable ReadRows(const Briefcase& briefcase, const Sources& sources, const Database& database,
                     const QStringList& tables, QStringList& lostValues) {
  RowsByTable rows;
  QSet<QString> tablesHeld;
  for (const pugi::xml_node element : briefcase.document.document_element().children()) {
    const QString file = QString::fromUtf8(element.name()).toUpper(), table = file.section('.', 0, 0);
    // The element must be named exactly as a table to be imported: "TRADE.DBF" passes,
    // "TRADE.OLD.DBF" doesn't, as its first part gives "TRADE".
    if (file != table + ".DBF" || !tables.contains(table)) continue;
    const ColumnList columns = database.ColumnsOf(table);
    for (const pugi::xml_node record : element.children()) {
      QStringList lost;
      Row row = ReadRecord(record, columns, lost);
      // Rows of another client, or of years the briefcase doesn't claim, are dropped, and what
      // they lost goes unreported.
      if (row.Text("REF_NO") != briefcase.refNo || !IsOfYears(row, briefcase.years)) continue;
      // Noted before asking who has the say, so a briefcase whose rows are all superseded by later
      // ones isn't refused as empty.
      tablesHeld << table;
      if (sources.Of(row) != &briefcase) continue;
      const QString mended = MendFormerRow(table, row);
      if (!mended.isEmpty() && !lostValues.contains(mended)) lostValues << mended;
      rows[table].push_back(std::move(row));
      for (const QString& value : lost) lostValues << QString("%1, %2: %3").arg(briefcase.refNo, file, value);
    }
  }
  if (tablesHeld.isEmpty()) Fail("The briefcase holds nothing of client " + briefcase.refNo + '.');
  // His years would be on file, but he in no list.
  if (sources.Years().isEmpty() && !tablesHeld.contains("GENINFO")) {
    Fail("The briefcase lacks the name and address (GENINFO) of client " + briefcase.refNo + '.');
  }
  return rows;
}

/// Gives the rows numbers that nobody has: an old number of one briefcase becomes the same new one in both tables.
void Renumber(Database& database, const Link& link, std::vector<RowsByTable>& rowsOfBriefcases) {
  // Tables the database lacks, or that have no such column, are left out; the rest still get new
  // numbers.
  QStringList tables = link.tables;
  tables.removeIf(
      [&](auto& table) { return !database.Has(table) || database.ColumnsOf(table)->Find(link.column) < 0; });
  int next = 1;
  // Starts from the highest next number among the linked tables. If one gives 40 and the other 57,
  // the first new number is 57 for both.
  for (const QString& table : tables) next = std::max(next, database.NextNumber(table, link.column));
  for (RowsByTable& rows : rowsOfBriefcases) {
    // Begun afresh for each briefcase, since two of them may use the same old number for different
    // things. If old number 3 becomes 57, it does so in both tables, and the next old number
    // becomes 58.
    std::map<int, int> numbers;
    for (const QString& table : tables) {
      for (Row& row : rows[table]) {
        const int old = row.Integer(link.column);
        if (row.IsEmpty(link.column) || (old == 0 && !link.countsFromZero)) continue;
        if (!numbers.contains(old)) numbers[old] = next++;
        row.Set(link.column, numbers[old]);
      }
    }
  }
}

// NAME goes first; CHRISTIAN and SURNAME are joined when it is blank. The caller says where the
// columns are read, so database and briefcase are treated alike.
QString FullName(const std::function<QString(const char* column)>& text) {
  const QString name = text("NAME").simplified();
  return name.isEmpty() ? (text("CHRISTIAN") + ' ' + text("SURNAME")).simplified() : name;
}

}  // namespace

Edition InstalledEdition() {
  // With both markers, or neither, the edition is personal tax.
  return Paths::HasMarker("RORIVODU.exe") && !Paths::HasMarker("KESTRA2000.exe") ? kCorporationTax : kPersonalTax;
}

QSet<QString> Briefcase::YearsHeld() const {
  QSet<QString> held;
  for (const pugi::xml_node table : document.document_element().children()) {
    if (qstricmp(table.name(), "CARRY.DBF") == 0) continue;
    // A record without a YEAR field adds an empty text, which is removed below.
    for (const pugi::xml_node record : table.children()) held << QString(record.child_value("YEAR")).trimmed();
  }
  held.remove({});
  return held;
}

QString Briefcase::Name() const {
  for (const pugi::xml_node table : document.document_element().children()) {
    if (qstricmp(table.name(), "GENINFO.DBF") != 0) continue;
    // The first record of the table supplies the name.
    return FullName([&](const char* column) { return table.child("Records").child_value(column); });
  }
  return {};
}

QString NameBoth(Database& database, const QString& refNo, const QString& name) {
  const auto clients = OpenRows(database, "GENINFO", refNo, {});
  const QString ours = FullName([&](const char* column) { return clients->Text(column); });
  // Empty when either name is missing or they differ just in upper and lower case.
  if (ours.isEmpty() || name.isEmpty() || ours.compare(name, Qt::CaseInsensitive) == 0) return {};
  return QString("%1 is %2 on the database, but %3 in the briefcase.").arg(refNo, ours, name);
}

QStringList BriefcaseTables(const Database& database) {
  QStringList tables = ClientTables(database, StaysBehind);
  if (database.Has("CARRY")) tables << "CARRY";
  // Sorted, so Pack writes and Unpack replaces the tables in the same order.
  tables.sort();
  return tables;
}

QStringList BriefcaseTablesWithYears(const Database& database) {
  QStringList tables = BriefcaseTables(database);
  // Looks for YEAR alone, so a table with just TAXYR isn't among them.
  tables.removeIf([&](const QString& table) { return database.ColumnsOf(table)->Find("YEAR") < 0; });
  return tables;
}

Briefcase Pack(Database& database, const QString& refNo, const QStringList& years, const Edition& edition) {
  Briefcase briefcase{Value(refNo).Text(), years, {}};
  if (briefcase.refNo.isEmpty()) Fail("A client without a reference can't be exported.");
  briefcase.document.append_child(pugi::node_comment).set_value(edition.BriefcaseComment);
  pugi::xml_node root = briefcase.document.append_child(edition.BriefcaseRootName);
  root.append_attribute("REFNO") = qUtf8Printable(briefcase.refNo);
  // Left out for a whole client, in keeping with the empty list of years.
  if (!years.isEmpty()) root.append_attribute("YEARS") = qUtf8Printable(years.join(' '));
  const auto writeTables = [&] {
    for (const QString& table : BriefcaseTables(database)) {
      // The element is named after the resolved path's file name, which is also the name an error
      // gives.
      const QString file = QFileInfo(Paths::Resolve(database.Folder() + '/' + table + ".DBF")).fileName();
      try {
        WriteTable(root, file, RowsToPack(database, table, briefcase));
      } catch (const std::exception& error) {
        Fail(QString("Error (%1)- %2").arg(file, QString::fromUtf8(error.what())));
      }
    }
  };
  // Nobody else is halfway through a change meanwhile. A folder that can only be read, such as a backup, has no lock.
  if (database.TheJournal().CanBegin())
    database.Together(writeTables);
  else
    writeTables();
  return briefcase;
}

QStringList Unpack(Database& database, const Briefcase& briefcase) { return Unpack(database, {&briefcase, 1}); }

QStringList Unpack(Database& database, std::span<const Briefcase> oldestFirst) {
  if (oldestFirst.empty()) return {};
  const Sources sources(oldestFirst);
  const QString refNo = oldestFirst.front().refNo;
  const QStringList years = sources.Years(), tables = BriefcaseTables(database);
  QStringList lostValues;
  std::vector<RowsByTable> rowsOfBriefcases;
  // All briefcases are read and checked before the database is changed, so one that is refused or
  // of another client stops the import here.
  for (const Briefcase& briefcase : oldestFirst) {
    if (briefcase.refNo != refNo) Fail("The briefcases are of different clients.");
    rowsOfBriefcases.push_back(ReadRows(briefcase, sources, database, tables, lostValues));
  }
  database.Together([&] {
    // Comes before the changes below, so nothing of an open client is touched.
    RefuseOpenClient(database, refNo);
    ClaimLoosePeriodsAbroad(database, refNo);
    // Done while the client's old rows are still there, so the new numbers also steer clear of
    // those about to be deleted.
    for (const Link& link : kLinks) Renumber(database, link, rowsOfBriefcases);
    for (const QString& table : tables) {
      // When just some years come in, a table without years, such as one with name and address,
      // keeps the rows the client already has. If he has none there, the briefcase's rows are
      // taken.
      const bool isOfToday = !years.isEmpty() && !YearColumn(*database.ColumnsOf(table));
      if (isOfToday && OpenRows(database, table, refNo, {})->HasRows()) continue;
      // Runs for tables the briefcases don't mention too. When all years are replaced, the
      // client's rows there go and nothing takes their place.
      DeleteRowsOf(database, table, refNo, years);
      for (RowsByTable& rows : rowsOfBriefcases) {
        for (const Row& row : rows[table]) database.Append(table, row);
      }
    }
  });
  return lostValues;
}

void RefuseOpenClient(Database& database, const QString& refNo) {
  // A read-only session is refused before the log is asked about the client.
  if (Database::IsReadOnly("LOG")) Fail(kReadOnlySession);
  if (TClientLog::IsInUse(refNo, database.Folder())) {
    Fail("This Client is Currently Open, Please close the client or Use Lock Purge");
  }
}

// Without a reference this covers all clients, and with empty years all their rows in the table.
void DeleteRowsOf(Database& database, const QString& table, const std::optional<QString>& refNo,
                  const QStringList& years) {
  const auto rows = OpenRows(database, table, refNo, years);
  // The record numbers are gathered first, so nothing is deleted while the view is still moving
  // through the rows.
  std::vector<int> records;
  for (; !rows->Eof(); rows->Next()) records.push_back(rows->Record());
  for (const int record : records) database.File(table)->Delete(record);
}
