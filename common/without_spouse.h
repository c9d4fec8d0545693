#pragma once

#include "common/records.h"

// What a return of somebody without a spouse is made of. Entries of a former spouse stay on file, but count no longer.

/// The owner of a row that was joint: half of it is the client's, and the rest nobody's here. No table holds this.
inline constexpr char kClientsHalf[] = "Half";

/// The rows of a table without the spouse's rows and columns.
std::vector<Row> WithoutSpouse(const QString& table, const RowSet& rows);

/// Whether it is the spouse's beside one of the client: RET_CL_SP beside RET_CL_S, SP_20A beside SELF_20A.
bool IsSpousesColumn(const QString& column, const QStringList& columns);

/// MAR_STAT or ROSDATA. Who the spouse was stays, and the dates: the returns ask for these after a marriage too.
template <class Record>
Record WithoutSpouse(Record record) {
  QStringList columns;
  Record::VisitFields(record, [&](const char* column, auto&) { columns << column; });
  Record::VisitFields(record, [&](const char* column, auto& field) {
    if (IsSpousesColumn(column, columns)) field = {};
  });
  return record;
}
