/*
 * Reads and changes the two tables behind the mappings: ACCEXTRA has the items with their target
 * column and percentage, APMAP a row for each pair of item and code. Nothing is kept between calls
 * but the database's name. Changes to several codes run within one Together call.
 */
#include "ledgerlink/mappings.h"

#include "common/orvo_query.h"

namespace {

/// Where none is given the whole balance counts.
int PercentageOf(const Row& item) { return item.Integer("DISALLOW") == 0 ? 100 : item.Integer("DISALLOW"); }

}  // namespace

std::vector<LinkItem> Mappings::Items() const {
  std::vector<LinkItem> items;
  for (const OrvoQueryPtr rows = OpenWholeTable("ACCEXTRA", database_); !rows->Eof(); rows->Next()) {
    const Row& row = rows->Current();
    // Upper case, so that names that differ only in case lead to the same table and column.
    items.push_back({row.Text("CD"), row.Text("SECTION"), row.Text("DESCRIP"), row.Text("TBLNAME").toUpper(),
                     row.Text("FLDNAME").toUpper(), PercentageOf(row)});
  }
  return items;
}

int Mappings::ItemPercentage(const QString& item) const {
  return PercentageOf(OpenTableRows("ACCEXTRA", {{"CD", item}}, database_)->Current());
}

void Mappings::SetItemPercentage(const QString& item, int percentage) const {
  RunSQL(database_, "update ACCEXTRA set DISALLOW = ? where CD = ?", {percentage, item});
}

QStringList Mappings::MappedCodes(const QString& item) const {
  QStringList codes;
  for (const OrvoQueryPtr rows = OpenTableRows("APMAP", {{"EXTRACTCD", item}}, database_); !rows->Eof(); rows->Next()) {
    codes << rows->FieldByName("NOMINALCD").Text();
  }
  // NominalPage compares this list with the codes it shows, so a stable order saves it needless
  // redrawing.
  codes.sort();
  return codes;
}

void Mappings::AddMappings(const QString& item, const QStringList& codes) const {
  const std::shared_ptr<Database> tables = DatabaseAt(database_);
  tables->Together([&] {
    // Grows with each code appended, so a code that is named twice in one call is added once.
    QStringList mapped = MappedCodes(item);
    for (const QString& code : codes) {
      if (mapped.contains(code)) continue;
      tables->Append("APMAP", Row{{"EXTRACTCD", item}, {"NOMINALCD", code}});
      mapped << code;
    }
  });
}

void Mappings::DeleteMappings(const QString& item, const QStringList& codes) const {
  DatabaseAt(database_)->Together([&] {
    for (const QString& code : codes) {
      RunSQL(database_, "delete from APMAP where EXTRACTCD = ? and NOMINALCD = ?", {item, code});
    }
  });
}
