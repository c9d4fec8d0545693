// Dates in the wrong century, in the columns that the carry forward moves from year to year.

#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

const std::pair<QString, QStringList> kDateFields[] = {
    {"TRADE.DBF", {"YEAR_END", "YR_BEGIN"}},
    {"GIFTS.DBF", {"DATE_DON"}},
    {"P_DISTRI.DBF", {"DATE", "DIV1", "DIV2", "DIV3", "DIV4"}},
    {"P_EXPAND.DBF", {"INVDATE"}},
    {"P_ITI_IN.DBF", {"DAT_REC"}},
    {"P_OC_DIS.DBF", {"DATE", "DIV1", "DIV2", "DIV3", "DIV4"}},
    {"P_UNTAX.DBF", {"DAT_REC", "DIV1", "DIV2"}},
    {"SCHOOLS.DBF", {"DATE_DON"}},
    {"STAT.DBF", {"DAT2BRET"}},
    {"TU_DATA.DBF", {"PER_ENDED"}},
    {"P_MAN_CO.DBF", {"DAT_D", "DIV1", "DIV2", "DIV3", "DIV4"}},
    {"P_RETIR.DBF", {"PREM_DAT"}},
};

/// No date when the other year has no such day.
QDate FixCenturyDate(QDate date) {
  const int year = date.year() > 2050 ? date.year() - 100 : date.year() == 100 ? 2000 : date.year();
  return {year, date.month(), date.day()};
}

/// False when a date had to stay as it is; the others are mended all the same.
bool FixDateField(Scan& scan, const QString& table, const QString& field) {
  QStringList unmended;
  const bool wasRead = scan.Try(table, [&] {
    ChangeRows(scan.TheDatabase(), table, [&](Row& row) {
      const QDate date = row.Date(field);
      if (!date.isValid()) return;
      if (const QDate fixed = FixCenturyDate(date); !fixed.isValid())
        unmended << DateToText(date);
      else if (fixed != date)
        row.Set(field, fixed);
    });
  });
  if (unmended.isEmpty()) return wasRead;
  scan.Failed(table, field + " holds " + unmended.join(", ") + ", which the century before has no day for.");
  scan.Log().Alert("error on " + table + ' ' + field);
  return false;
}

void FixInvalidDates(Scan& scan) {
  int done = 0;
  for (const auto& [table, fields] : kDateFields) {
    for (const QString& field : fields) {
      const QString name = table + ' ' + field;
      scan.Finding(FixDateField(scan, table, field) ? name + " OK" : "error with " + name);
    }
    scan.Log().Progress(++done, int(std::size(kDateFields)));
  }
}

const ScanStep kStep{100, "cbInvalidDates", FixInvalidDates};

}  // namespace
