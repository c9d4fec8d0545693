// What earlier releases left in the practice's folder.

#include "common/new_database.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

// Whole names, to which nothing is added. COMPS.DBT has to stand here because the table COMPS
// below takes only its .DBF and .MDX along.
const QStringList kOldFiles{"FUNCTIO.DLL",       "KestraComps.BPL",   "PRECOMP.DLL",       "returnforms_1.dll",
                            "returnforms_2.dll", "returnforms_3.dll", "returnforms_4.dll", "returnforms_5.dll",
                            "returnforms_6.dll", "returnforms_7.dll", "returnforms_8.dll", "f11991.dll",
                            "f11992.dll",        "f11993.dll",        "f11994.dll",        "f11995.dll",
                            "f11996.dll",        "f11997.dll",        "f11998.dll",        "CarryForward.EXE",
                            "COMPS.DBT",         "TEST.DBF",          "TEST1.DBF",         "T.DBF"};
// Tables go with their index files.
const QStringList kOldReferenceTables{"GOV_STOCKS", "CASE4", "PER_ALL", "T"};
// Names without an ending, looked for in the practice's folder itself. Whatever is added here is
// deleted whenever this step runs, so it must not be the name of a table still in use.
const QStringList kOldTables{"CASE4",     "PER_ALL",    "DEFAULT_MENU", "BATCHLETTER", "BATCHTESTING1", "SSA_REPORT",
                             "P_MAN_CO1", "DEFAULT_",   "DEFAUL_",      "GOV_STOC",    "SSA_REPO",      "COMPS",
                             "BOXES",     "CLIENT",     "DEFMEN",       "DEFAUL~1",    "QBMAIL",        "GOV_STK",
                             "GOV_STO1",  "KESTRA2000", "SSA_RE1",      "SSA_REP1",    "FORM112",       "SYSPARAM",
                             "TRADETOT",  "INDEXTEST",  "GOV_STOCKS",   "REP_NO"};
// For names that vary. A mask takes every file it fits, so a wider one could reach live tables.
const QStringList kMasks{"*qsql*", "__ky*", "*.ndx", "*.dsm", "*.rsm", "*.~*", "*.c00"};

/// What can't be deleted does no harm, and stays.
void DeleteInvalidFiles(Scan& scan) {
  scan.LogLine("Deleting Invalid Files...");
  QStringList tables = kOldTables, files = kOldFiles;
  // These lie one folder deeper, so GOV_STOCKS is deleted both there and, through kOldTables,
  // beside the practice's tables.
  for (const QString& table : kOldReferenceTables) tables << QString(kReferenceFolder) + '/' + table;
  for (const QString& table : tables) files << table + ".DBF" << table + ".MDX";
  for (const QString& mask : kMasks) files << ListFilesByMask(scan.Folder(), mask);
  // Removing a missing file merely answers false, so names that are absent or listed twice need no
  // test.
  for (const QString& file : files) QFile::remove(scan.PathOf(file));
}

const ScanStep kStep{20, DeleteInvalidFiles};

}  // namespace
