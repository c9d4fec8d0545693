#include "common/without_spouse.h"

namespace {

/// One row a year, with columns for each of the couple.
const QStringList kOfCouple{"MAR_STAT", "C5CAPALL", "CGT_SUM", "COMP_PAR"};
/// Their windows ask for no owner: the rows are the client's, whatever they say.
const QStringList kWithoutOwner{"P_CHILDR", "P_DREL_M", "P_DREL_D", "P_INC_SE", "ALARM", "SERVICE"};

/// Returns give trades one by one, and never a share of one, so half of a joint one becomes a trade of the client's.
void KeepHalfOfTrade(Row& trade, const Columns& columns) {
  constexpr int kWidthOfAmounts = 12;
  for (const Column& column : columns.All())
    if (column.type == 'N' && column.width == kWidthOfAmounts) trade.Set(column.name, trade.Number(column.name) / 2);
  trade.Set("SELF", "Self");
}

}  // namespace

bool IsSpousesColumn(const QString& column, const QStringList& columns) {
  for (qsizetype place = column.indexOf("SP"); place >= 0; place = column.indexOf("SP", place + 1)) {
    for (const char* clients : {"", "_", "S", "SE", "SELF"}) {
      if (columns.contains(QString(column).replace(place, 2, clients))) return true;
    }
  }
  // Beside PMED_CERT, GUIDEDOG_S and MANP_DATE.
  return QStringList{"SMED_CERT", "GUIDDOG_SP", "MANPS_DATE"}.contains(column);
}

std::vector<Row> WithoutSpouse(const QString& table, const RowSet& rows) {
  const ColumnList columns = rows.TheColumns();
  QStringList spouses;
  if (kOfCouple.contains(table, Qt::CaseInsensitive)) {
    QStringList names;
    for (const Column& column : columns->All()) names << column.name;
    std::ranges::copy_if(names, std::back_inserter(spouses), [&](auto& name) { return IsSpousesColumn(name, names); });
  }
  const bool hasOwners = columns->Find("SELF") >= 0 && !kWithoutOwner.contains(table, Qt::CaseInsensitive);
  std::vector<Row> kept;
  for (int place = 0; place < rows.RowCount(); ++place) {
    Row row = rows.RowAt(place);
    if (hasOwners && row.Text("SELF") == "Spouse") continue;
    const bool isJoint = hasOwners && row.Text("SELF") == "Joint";
    if (isJoint && table.compare("TRADE", Qt::CaseInsensitive) == 0)
      KeepHalfOfTrade(row, *columns);
    else if (isJoint)
      row.Set("SELF", kClientsHalf);
    for (const QString& column : spouses) row.Clear(column);
    kept.push_back(std::move(row));
  }
  return kept;
}
