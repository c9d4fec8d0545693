// Writes the records of a client and year as structs, one field for each column of their tables.
//   makerecords COLUMNS.TSV OUTPUT.H
#include <fstream>
#include <iostream>
#include <sstream>
#include <string>
#include <vector>

namespace {

struct Record {
  std::string table, name;
};

// The structs are written in this order. A table named here that has no columns in the list stops
// the tool.
const std::vector<Record> kRecords = {
    {"TAXYEARS", "TTaxYearRec"}, {"LIA_PARA", "TLiaParaRec"}, {"ALLSCHED", "TAllSchedRec"}, {"BIK_PARA", "TBikParaRec"},
    {"MENU", "TMenuRec"},        {"MAR_STAT", "TMarStatRec"}, {"ACCESS", "TAccessRec"},     {"ROSDATA", "TROSDATA"},
};

struct Column {
  std::string table, name, type, width, decimals, meaning;

  // Numbers without decimals become int, and those with decimals double: type N with 2 decimals
  // gives "double GROSS = 0;" for GROSS. An unknown type falls through to QString. Plain types get
  // a starting value because, unlike QString and QDate, they have none of their own.
  std::string Declaration() const {
    if (type == "L") return "bool " + name + " = false;";
    if (type == "D") return "QDate " + name + ";";
    if (type != "N") return "QString " + name + ";";
    return (decimals.empty() || decimals == "0" ? "int " : "double ") + name + " = 0;";
  }
};

// A file that can't be opened gives no columns, which main then reports for its first table.
std::vector<Column> ReadColumns(const std::string& file) {
  std::ifstream in(file);
  std::vector<Column> columns;
  for (std::string line; std::getline(in, line);) {
    if (line.empty() || line[0] == '#') continue;
    std::istringstream cells(line);
    Column column;
    // These cells end at a tab, and cells missing from a short line stay empty. The meaning takes
    // the rest of the line, tabs included.
    for (std::string* cell : {&column.table, &column.name, &column.type, &column.width, &column.decimals})
      std::getline(cells, *cell, '\t');
    std::getline(cells, column.meaning);
    columns.push_back(column);
  }
  return columns;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "makerecords COLUMNS.TSV OUTPUT.H\n";
    return 2;
  }
  const std::vector<Column> columns = ReadColumns(arguments[1]);
  // Built up in memory, so a faulty list of columns leaves an existing output file untouched.
  std::ostringstream out;
  out << "#pragma once\n\n// Written by makerecords from the list of columns.\n";
  for (const Record& record : kRecords) {
    // Gathered aside in the same pass, because the visits belong in a function that follows the
    // fields.
    std::ostringstream visits;
    out << "\n/// A row of " << record.table << ".\nstruct " << record.name << " {\n";
    for (const Column& column : columns) {
      if (column.table != record.table) continue;
      out << "  " << column.Declaration() << "  // " << column.meaning << "\n";
      visits << "    visit(\"" << column.name << "\", record." << column.name << ");\n";
    }
    if (visits.str().empty()) {
      std::cerr << arguments[1] << " has no columns of " << record.table << "\n";
      return 1;
    }
    out << "\n  static constexpr const char* kTable = \"" << record.table << "\";\n"
        << "  /// Calls visit(column, field) for every field of a record.\n"
        << "  template <class Record, class Visitor>\n"
        << "  static void VisitFields(Record& record, Visitor&& visit) {\n"
        << visits.str() << "  }\n"
        << "  bool operator==(const " << record.name << "&) const = default;\n};\n";
  }
  std::ofstream file(arguments[2]);
  file << out.str();
  // Closing flushes what is still buffered, so a full disk shows in the check below.
  file.close();
  if (!file) {
    std::cerr << "Can't write " << arguments[2] << "\n";
    return 1;
  }
}
