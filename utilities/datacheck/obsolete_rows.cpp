// Rows of year codes that are no longer in use.

#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

// Goes through the tables of the reference folder, and a table that fails is skipped without
// holding up the others.
void DeleteRedundantYear(Scan& scan, const QString& yearCode) {
  scan.EachTable([&](const QString& table) {
    if (table == "CARRY.DBF" || table == "DEFAUL~1.DBF" || scan.TheDatabase().ColumnsOf(table)->Find("YEAR") < 0)
      return;
    const int count = DeleteYear(scan.TheDatabase(), table, yearCode);
    const QString text = QString("%1 %2 obsolete Preliminary records deleted ").arg(table).arg(count);
    scan.Log().Status(text);
    // The status bar hears of a count of 0 too, but the log gets a finding only for rows that
    // really went.
    if (count > 0) scan.Finding(text);
  });
}

void DeleteRedundantYears(Scan& scan) {
  for (const char* yearCode : {"99/99", "00/00", "2001p"}) DeleteRedundantYear(scan, yearCode);
}

void DeleteSubmissionsWithoutYear(Scan& scan) {
  scan.TryTogether({"STAT"}, [&] {
    scan.LogLine(R"(Delete from STAT where("STAT"."YEAR"="99/99" or "STAT"."YEAR"="00/00");)");
    for (const char* yearCode : {"99/99", "00/00"}) DeleteYear(scan.TheDatabase(), "STAT", yearCode);
  });
}

// Runs only with its box ticked, while the step at 110 runs in every scan. So STAT loses 99/99 and
// 00/00 either way, but 2001p only here.
const ScanStep kAllTables{90, "cbRedundantYears", DeleteRedundantYears};
const ScanStep kSubmissions{110, DeleteSubmissionsWithoutYear};

}  // namespace
