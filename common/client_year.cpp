/*
 * Reads a client's rows of one tax year and adds a whole year in one go. The reading methods
 * choose rows by REF_NO and YEAR. AddClientYear puts the key on the rows it appends, collects the
 * sections they belong to, and writes the row of MENU last, when all sections are known.
 */
#include "common/client_year.h"

#include "common/cgt_functions.h"
#include "common/records.h"
#include "common/schema.h"
#include "common/section_marks.h"
#include "common/tax_years.h"
#include "common/without_spouse.h"
#include "platform/tables/database.h"

namespace {
constexpr int kHasData = 2;

// Copies only the columns that have a value, so the others keep what is on file.
void ChangeRow(View& view, const Row& values) {
  view.Edit();
  for (const Column& column : values.TheColumns()->All()) {
    if (!values.IsEmpty(column.name)) view.Set(column.name, values.Get(column.name));
  }
  view.Post();
}

// Sets whichever of the key columns the table has, since the year can stand in YEAR or in TAXYR.
// SELF is filled only when empty, so a row that already names its owner keeps it.
void SetKey(Row& row, const ColumnList& columns, const ClientYear& client) {
  const std::pair<const char*, QString> key[] = {
      {"REF_NO", client.refNo}, {"YEAR", client.taxYear}, {"TAXYR", client.taxYear}};
  for (const auto& [column, value] : key) {
    if (columns->Find(column) >= 0) row.Set(column, value);
  }
  if (columns->Find("SELF") >= 0 && row.IsEmpty("SELF")) row.Set("SELF", "Self");
}
}  // namespace

OrvoQueryPtr ClientYear::Open(const QString& table) const {
  OrvoQueryPtr rows = OpenTableRows(table, {{"REF_NO", refNo}, {"YEAR", taxYear}}, database);
  // Works on the rows just read. Rows and FirstRow get the same choice because they go through
  // Open; OpenLive doesn't make it.
  if (isWithoutSpouse) rows->Keep(WithoutSpouse(table, rows->Rows()));
  return rows;
}

OrvoQueryPtr ClientYear::OpenLive(const QString& table) const {
  return OpenTableRows(table, {{"REF_NO", refNo}, {"YEAR", taxYear}}, database, true);
}

std::vector<Row> ClientYear::Rows(const QString& table) const {
  std::vector<Row> rows;
  for (const OrvoQueryPtr query = Open(table); !query->Eof(); query->Next()) rows.push_back(query->Current());
  return rows;
}

int ClientYear::Yr1() const { return GetCalendarYearOfTaxYear(taxYear); }

void AddClientYear(const ClientYear& client, const std::vector<std::pair<QString, Row>>& rows) {
  const std::shared_ptr<Database> database = DatabaseAt(client.database);
  database->Together([&] {
    // Must come before the loop, which changes the row of MAR_STAT and doesn't add one.
    EnsureMarStatRow(client);
    QStringList sections;
    // A copy, because SetKey changes the row and the caller's list is const.
    for (auto [table, row] : rows) {
      if (table == u"MAR_STAT") {
        ChangeRow(client.OpenLive(table)->LiveRows(), row);
      } else {
        SetKey(row, Schema::ColumnsOf(table), client);
        database->Append(table, row);
      }
      sections += MarksOf(table, &row);
    }
    if (sections.contains(u"CHAR_ASSET")) BuildCgtSummary(client, client.OpenLive(u"CGT_SUM"_s)->LiveRows());
    Row menu = Schema::RowOf(u"MENU"_s);
    // All columns start at 0 and the marked sections then get 2, so a section that is listed twice
    // does no harm. The key comes after this, or the zeros would overwrite it.
    for (const Column& column : menu.TheColumns()->All()) menu.Set(column.name, 0);
    for (const QString& section : sections) menu.Set(section, kHasData);
    SetKey(menu, menu.TheColumns(), client);
    database->Append(u"MENU"_s, menu);
  });
}
