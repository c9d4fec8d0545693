// Goes through data/schema/restructure.txt.

#include "utilities/datacheck/restructure_rules.h"
#include "utilities/datacheck/restructure_text.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

using Kind = StructureStep::Kind;

// A value survives when it reads the same after being fitted to the column: numbers are compared
// as numbers, text as text. For other types it is enough that the fitting raises no error.
bool Survives(const Value& value, const Column& column) {
  try {
    const Value held = FitTo(column, value);
    if (column.type == 'N') return held.Number() == value.Number();
    return column.type != 'C' || held.Text() == value.Text();
  } catch (const std::runtime_error&) {
    return false;  // a number that has no room
  }
}

/// Consecutive steps of one table: gathered, saved as one change, and only then logged.
class TableChange {
 public:
  TableChange(Scan& scan, const QString& table)
      : scan_(scan), table_(table), stored_(scan.TheDatabase().ColumnsOf(table)), columns_(stored_->All()) {}

  void Take(const StructureStep& step) {
    if (step.kind == Kind::Log) lines_ << step.text;
    // A renewal names no fields of its own, so the loop below does nothing for it, and the
    // reference table supplies the columns.
    if (step.kind == Kind::Renew) Renew();
    for (const StructureStep::Field& field : step.fields) {
      const QString& name = field.column.name;
      const bool adds = step.kind == Kind::Add;
      const QString usual = adds ? "Adding Field ..." + name : "Altering Field " + name + "...";
      const QString result = adds ? Add(field) : Alter(field.column, step.conversion);
      lines_ << (step.text.isEmpty() ? usual : step.text) + " ... " + result;
    }
    // The statements of a step follow its field lines. The exchange empties the list, so the next
    // step doesn't log them again.
    lines_ << std::exchange(statements_, {});
  }

  void Save() {
    Database& database = scan_.TheDatabase();
    // New columns and converted values belong together, so they are made on a copy that replaces
    // the table at the end. Without conversions the structure alone is changed in place, and if it
    // is unchanged nothing is written.
    if (!conversions_.empty()) {
      scan_.ReplaceByCopy(table_, database, [this](Database& copy) {
        copy.Restructure(table_, columns_);
        for (const auto& convert : conversions_) ChangeRows(copy, table_, convert);
      });
    } else if (columns_ != stored_->All()) {
      database.Restructure(table_, columns_);
    }
    // Comes after the saving: if that throws, Try reports the failure and no line claims a change
    // that wasn't made.
    for (const QString& line : lines_) scan_.LogLine(line);
  }

 private:
  // The pointer leads into the gathered columns and is good only until the next one is added.
  Column* Find(const QString& name) {
    const auto found = std::ranges::find(columns_, name, &Column::name);
    return found == columns_.end() ? nullptr : &*found;
  }

  QString Add(const StructureStep::Field& field) {
    const QString& name = field.column.name;
    // The list is gone through in every scan, so a column added earlier ends here, and its rows
    // don't get the first value again.
    if (Find(name)) return "Error: Field Existed";
    columns_.push_back(field.column);
    if (!field.firstValue.isEmpty()) {
      // The quotes belong to the logged statement, not to the value: 'S' in the list puts S into
      // the rows.
      conversions_.push_back(
          [name, value = QString(field.firstValue).remove('\'')](Row& row) { row.Set(name, value); });
      statements_ << QString("Update %1 set %2=%3").arg(table_, name, field.firstValue);
    }
    return "Field Added";
  }

  QString Alter(Column wanted, const QString& conversion = {}) {
    Column* column = Find(wanted.name);
    if (!column) return "Error: Field did not exist";
    // A number given without decimals keeps those it has: N10 asked of a column N8.2 gives N10.2.
    if (wanted.type == 'N' && wanted.decimals == 0) wanted.decimals = column->decimals;
    // The rows are read only when the column really changes. One value without room keeps the
    // whole column as it was.
    if (*column != wanted && !HasRoom(wanted)) {
      return QString("Field Kept as %1: %2 is too narrow for what it holds").arg(TypeText(*column), TypeText(wanted));
    }
    // The conversion is chosen by comparing the old column with the new one, so this must come
    // before the old one is overwritten.
    if (const auto convert = ConversionOf(conversion, *column, wanted)) conversions_.push_back(convert);
    *column = wanted;
    return "Field Amended";
  }

  /// Columns that the reference table lacks stay, behind the others.
  void Renew() {
    const ColumnList reference = scan_.Reference().ColumnsOf(table_);
    for (const Column& column : reference->All()) Find(column.name) ? Alter(column) : Add({column});
    // Columns unknown to the reference share the place behind its last one, and the stable sort
    // keeps their order. With A, B in the reference, X, B, A becomes A, B, X.
    std::ranges::stable_sort(columns_, {}, [&](const Column& column) {
      const int place = reference->Find(column.name);
      return place < 0 ? reference->Count() : place;
    });
  }

  bool HasRoom(const Column& column) const {
    // A column added within this same change isn't stored yet and holds nothing that could be
    // lost.
    if (stored_->Find(column.name) < 0) return true;
    bool hasRoom = true;
    EachRow(scan_.TheDatabase(), table_, [&](const Row& row) { hasRoom &= Survives(row.Get(column.name), column); });
    return hasRoom;
  }

  Scan& scan_;
  const QString table_;
  // Must stay declared before the gathered columns, which the constructor fills from it; members
  // are initialised in the order of their declaration.
  const ColumnList stored_;
  std::vector<Column> columns_;
  std::vector<std::function<void(Row&)>> conversions_;
  QStringList lines_, statements_;
};

/// How many of the steps go together: a rule alone, or those of the next table with the lines of the log before them.
size_t CountTogether(std::span<const StructureStep> steps) {
  // Starts at 1 so that a rule, or a log line with no table step behind it, is taken alone and the
  // caller always moves on. For log, A, log, A, log, B the answer is 4: the third log line waits
  // for B.
  size_t count = 1;
  QString table;
  for (size_t next = 0; next < steps.size() && steps[next].kind != Kind::Run; ++next) {
    if (steps[next].kind == Kind::Log) continue;
    if (!table.isEmpty() && steps[next].table != table) break;
    table = steps[next].table;
    count = next + 1;
  }
  return count;
}

void RunTogether(Scan& scan, std::span<const StructureStep> steps) {
  // A group of several steps ends with a step of a table, so the last one names the table for all
  // of them.
  const StructureStep& last = steps.back();
  // A rule runs outside Try here and guards its own tables.
  if (last.kind == Kind::Run) return RunStructureRule(last.text, scan);
  if (last.kind == Kind::Log) return scan.LogLine(last.text);
  scan.Try(last.table, [&] {
    TableChange change(scan, last.table);
    for (const StructureStep& step : steps) change.Take(step);
    change.Save();
  });
}

void RestructureTables(Scan& scan) {
  const std::vector<StructureStep> steps = ReadStructureSteps();
  for (std::span rest(steps); !rest.empty();) {
    const size_t count = CountTogether(rest);
    RunTogether(scan, rest.first(count));
    rest = rest.subspan(count);
    scan.Log().Progress(int(steps.size() - rest.size()), int(steps.size()));
  }
}

const ScanStep kStep{60, RestructureTables};

}  // namespace
