#include "briefcase/exchange/briefcase.h"

#include "common/client_log.h"
#include "common/client_tables.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/tables/table_file.h"
#include "platform/tables/view.h"

namespace {

/// A number that ties the rows of two tables together. Every practice counts for itself.
struct Link {
  const char* column = "";
  QStringList tables{};
};
const Link kLinks[] = {{"ACCID", {"ACCINFO", "TRADE"}}, {"RECID", {"FE_DED", "FEDEDAYS"}}};

using RowsByTable = std::map<QString, std::vector<Row>>;

bool StaysBehind(const QString& table) {
  // Copies are named "_TRADE", "TRADE~1" or "Copy of TRADE".
  static const QRegularExpression properName("^[A-Z][A-Z0-9_-]*$");
  return table == "NOTES" || !properName.match(table).hasMatch();
}

bool HasYear(const Columns& columns) { return columns.Find("YEAR") >= 0; }

bool IsOfYears(const Row& row, const QStringList& years) {
  return years.isEmpty() || !HasYear(*row.TheColumns()) || years.contains(row.Text("YEAR").trimmed());
}

std::unique_ptr<View> OpenRows(Database& database, const QString& table, const std::optional<QString>& refNo,
                               const QStringList& years) {
  auto rows = std::make_unique<View>(database.shared_from_this(), table);
  if (refNo) rows->Restrict({{"REF_NO", *refNo}});
  rows->Open();
  rows->SetFilter([years](const Row& row) { return IsOfYears(row, years); });
  rows->SetFiltered(!years.isEmpty());
  return rows;
}

void WriteTable(pugi::xml_node root, const QString& fileName, const View& rows) {
  if (!rows.HasRows()) return;
  pugi::xml_node table = root.append_child(qUtf8Printable(fileName));
  const ColumnList columns = rows.TheColumns();
  for (int position = 0; position < rows.RowCount(); ++position) {
    const Row row = rows.RowAt(position);
    pugi::xml_node record = table.append_child("Records");
    for (int place = 0; place < columns->Count(); ++place) {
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
        FitTo(column, text.toDouble(&isNumber));
      } catch (const std::runtime_error&) {
        return false;  // too long
      }
      return isNumber;
    default:
      return true;
  }
}

Row ReadRecord(pugi::xml_node record, const ColumnList& columns, QStringList& refused) {
  Row row(columns);
  for (const pugi::xml_node field : record.children()) {
    const int place = columns->Find(field.name());
    if (place < 0) continue;
    const Column& column = (*columns)[place];
    const QString text = QString::fromUtf8(field.text().get());
    if (column.type != 'M' && text.trimmed().isEmpty()) continue;
    if (Takes(column, text))
      row.Set(place, text);
    else
      refused << QString("%1 can't hold \"%2\"").arg(column.name, text);
  }
  return row;
}

/// What may come in: rows of these tables that are the briefcase's client's, in its years.
RowsByTable ReadRows(const Briefcase& briefcase, const Database& database, const QStringList& tables,
                     QStringList& refusedValues) {
  RowsByTable rows;
  for (const pugi::xml_node element : briefcase.document.document_element().children()) {
    const QString file = QString::fromUtf8(element.name()).toUpper(), table = file.section('.', 0, 0);
    if (file != table + ".DBF" || !tables.contains(table)) continue;
    const ColumnList columns = database.ColumnsOf(table);
    for (const pugi::xml_node record : element.children()) {
      QStringList refused;
      Row row = ReadRecord(record, columns, refused);
      if (row.Text("REF_NO") != briefcase.refNo || !IsOfYears(row, briefcase.years)) continue;
      rows[table].push_back(std::move(row));
      for (const QString& value : refused) refusedValues << QString("%1, %2: %3").arg(briefcase.refNo, file, value);
    }
  }
  return rows;
}

/// Gives the rows numbers that nobody has: the same old number becomes the same new one in both tables.
void Renumber(Database& database, const Link& link, RowsByTable& rows) {
  QStringList tables = link.tables;
  tables.removeIf(
      [&](auto& table) { return !database.Has(table) || database.ColumnsOf(table)->Find(link.column) < 0; });
  int next = 1;
  for (const QString& table : tables) next = std::max(next, database.NextNumber(table, link.column));
  std::map<int, int> numbers;
  for (const QString& table : tables) {
    for (Row& row : rows[table]) {
      const int old = row.Integer(link.column);
      if (old == 0) continue;
      if (!numbers.contains(old)) numbers[old] = next++;
      row.Set(link.column, numbers[old]);
    }
  }
}

}  // namespace

Edition InstalledEdition() {
  return Paths::HasMarker("RORIVODU.exe") && !Paths::HasMarker("KESTRA2000.exe") ? kCorporationTax : kPersonalTax;
}

QSet<QString> Briefcase::YearsHeld() const {
  QSet<QString> held;
  for (const pugi::xml_node table : document.document_element().children()) {
    for (const pugi::xml_node record : table.children()) held << QString(record.child_value("YEAR")).trimmed();
  }
  held.remove({});
  return held;
}

QStringList BriefcaseTables(const Database& database) { return ClientTables(database, StaysBehind); }

QStringList BriefcaseTablesWithYears(const Database& database) {
  QStringList tables = BriefcaseTables(database);
  tables.removeIf([&](const QString& table) { return !HasYear(*database.ColumnsOf(table)); });
  return tables;
}

Briefcase Pack(Database& database, const QString& refNo, const QStringList& years, const Edition& edition) {
  Briefcase briefcase{Value(refNo).Text(), years, {}};
  if (briefcase.refNo.isEmpty()) Fail("A client without a reference can't be exported.");
  briefcase.document.append_child(pugi::node_comment).set_value(edition.BriefcaseComment);
  pugi::xml_node root = briefcase.document.append_child(edition.BriefcaseRootName);
  root.append_attribute("REFNO") = qUtf8Printable(briefcase.refNo);
  if (!years.isEmpty()) root.append_attribute("YEARS") = qUtf8Printable(years.join(' '));
  for (const QString& table : BriefcaseTables(database)) {
    const QString file = QFileInfo(Paths::Resolve(database.Folder() + '/' + table + ".DBF")).fileName();
    try {
      const auto rows = OpenRows(database, table, briefcase.refNo, years);
      database.File(table)->CheckWhole();
      WriteTable(root, file, *rows);
    } catch (const std::exception& error) {
      Fail(QString("Error (%1)- %2").arg(file, QString::fromUtf8(error.what())));
    }
  }
  return briefcase;
}

QStringList Unpack(Database& database, const Briefcase& briefcase) {
  const QStringList tables = BriefcaseTables(database);
  QStringList refusedValues;
  RowsByTable rows = ReadRows(briefcase, database, tables, refusedValues);
  if (rows.empty()) Fail("The briefcase holds nothing of client " + briefcase.refNo + '.');
  database.Together([&] {
    RefuseOpenClient(database, briefcase.refNo);
    for (const Link& link : kLinks) Renumber(database, link, rows);
    for (const QString& table : tables) {
      const bool isOfToday = !briefcase.years.isEmpty() && !HasYear(*database.ColumnsOf(table));
      if (isOfToday && OpenRows(database, table, briefcase.refNo, {})->HasRows()) continue;
      DeleteRowsOf(database, table, briefcase.refNo, briefcase.years);
      for (const Row& row : rows[table]) database.Append(table, row);
    }
  });
  return refusedValues;
}

void RefuseOpenClient(Database& database, const QString& refNo) {
  if (Database::IsReadOnly("LOG")) Fail(kReadOnlySession);
  if (TClientLog::IsInUse(refNo, database.Folder())) {
    Fail("This Client is Currently Open, Please close the client or Use Lock Purge");
  }
}

void DeleteRowsOf(Database& database, const QString& table, const std::optional<QString>& refNo,
                  const QStringList& years) {
  const auto rows = OpenRows(database, table, refNo, years);
  std::vector<int> records;
  for (; !rows->Eof(); rows->Next()) records.push_back(rows->Record());
  for (const int record : records) database.File(table)->Delete(record);
}
