#include "common/client_year.h"

#include "common/cgt_functions.h"
#include "common/records.h"
#include "common/schema.h"
#include "platform/tables/view.h"

namespace {
constexpr int kHasData = 2;

void ChangeRow(View& view, const Row& values) {
  view.Edit();
  for (const Column& column : values.TheColumns()->All()) {
    if (!values.IsEmpty(column.name)) view.Set(column.name, values.Get(column.name));
  }
  view.Post();
}

void SetKey(Row& row, const ColumnList& columns, const QString& refNo, const QString& taxYear) {
  const std::pair<const char*, QString> key[] = {{"REF_NO", refNo}, {"YEAR", taxYear}, {"TAXYR", taxYear}};
  for (const auto& [column, value] : key) {
    if (columns->Find(column) >= 0) row.Set(column, value);
  }
  if (columns->Find("SELF") >= 0 && row.IsEmpty("SELF")) row.Set("SELF", "Self");
}
}  // namespace

void AddClientYear(Database& database, const QString& refNo, const QString& taxYear,
                   const std::vector<std::pair<QString, Row>>& rows) {
  const auto open = [&](const QString& table) {
    auto view = std::make_unique<View>(database.shared_from_this(), table);
    view->Restrict({{u"REF_NO"_qs, refNo}, {u"YEAR"_qs, taxYear}});
    view->Open();
    return view;
  };
  database.Together([&] {
    EnsureMarStatRow(refNo, taxYear, database.Folder());
    QStringList sections;
    for (auto [table, row] : rows) {
      if (table == u"MAR_STAT") {
        ChangeRow(*open(table), row);
        if (!row.IsEmpty("CL_DOB")) sections += u"PER_DETAIL"_qs;
        if (row.Number("MAN_PAID") > 0 || row.Number("MANSPPAID") > 0) sections += u"MAINTPAY"_qs;
        if (row.Number("MAN_REC") > 0 || row.Number("MANSPREC") > 0) sections += {u"MAINTREC"_qs, u"CASE4"_qs};
        if (!row.IsEmpty("RENT_AD1")) sections += u"RENT_PAY"_qs;
        continue;
      }
      SetKey(row, Schema::ColumnsOf(table), refNo, taxYear);
      database.Append(table, row);
      sections += Schema::MenuColumnsOf(table);
    }
    if (sections.contains(u"CHAR_ASSET")) BuildCgtSummary(database.Folder(), *open(u"CGT_SUM"_qs), refNo, taxYear);
    Row menu = Schema::RowOf(u"MENU"_qs);
    for (const Column& column : menu.TheColumns()->All()) menu.Set(column.name, 0);
    for (const QString& section : sections) menu.Set(section, kHasData);
    SetKey(menu, menu.TheColumns(), refNo, taxYear);
    database.Append(u"MENU"_qs, menu);
  });
}
