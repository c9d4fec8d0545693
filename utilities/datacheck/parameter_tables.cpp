#include "utilities/datacheck/parameter_tables.h"

#include "utilities/common/dbf_name.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

const QStringList kParameterTables{"TAXYEARS", "STATFORM", "SELOPT",   "SCHDEEXP",    "PRSI_PAR",
                                   "NEW_DIRS", "LIA_PARA", "DVNOTES",  "DVNAMESCOMP", "DVNAMES",
                                   "D_REST",   "CPI",      "CFVALUES", "CFTABLES",    "CFEURO",
                                   "CAR_MILE", "BIK_PARA", "ALLSCHED", "ACLASS",      "ACCEXTRA"};

std::vector<Value> ValuesOf(Database& database, const QString& table) {
  std::vector<Value> values;
  EachRow(database, table, [&](const Row& row) {
    for (int place = 0; place < row.TheColumns()->Count(); ++place) values.push_back(row.Get(place));
  });
  return values;
}

bool IsUpToDate(Scan& scan, const QString& table) {
  Database &ours = scan.TheDatabase(), &reference = scan.Reference();
  return ours.ColumnsOf(table)->All() == reference.ColumnsOf(table)->All() &&
         ValuesOf(ours, table) == ValuesOf(reference, table);
}

/// How much of each item of the accounts is disallowed is the practice's own choice.
void RenewAccountsItems(Scan& scan) {
  std::map<QString, Value> disallowed;
  EachRow(scan.TheDatabase(), "ACCEXTRA", [&](const Row& item) { disallowed[item.Text("CD")] = item.Get("DISALLOW"); });
  scan.ReplaceByCopy("ACCEXTRA", scan.Reference(), [&](Database& copy) {
    ChangeRows(copy, "ACCEXTRA", [&](Row& item) {
      if (const auto own = disallowed.find(item.Text("CD")); own != disallowed.end()) item.Set("DISALLOW", own->second);
    });
  });
}

void Renew(Scan& scan, const QString& table) {
  Database& database = scan.TheDatabase();
  if (database.Has(table)) {
    if (IsUpToDate(scan, table)) return;
    if (CountRows(scan.Reference(), table) == 0 && CountRows(database, table) > 0) return;
    if (table == "ACCEXTRA" && database.ColumnsOf(table)->Find("DISALLOW") >= 0) return RenewAccountsItems(scan);
  }
  scan.Reference().CopyTo(table, database);
}

void CopyParamTables(Scan& scan) {
  scan.LogLine("Copying Param Tables");
  for (const QString& table : kParameterTables) scan.Try(table, [&] { Renew(scan, table); });
  scan.LogLine("Param Tables Copied");
}

const ScanStep kStep{40, CopyParamTables};

}  // namespace

bool IsParameterTable(const QString& table) { return kParameterTables.contains(ToDBFName(table).chopped(4)); }
