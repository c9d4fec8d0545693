/*
 * Turns the built-in list of table changes into steps, in the order of its lines. Each line is
 * matched as a whole against a strict shape, then its fields one by one, and the first that
 * doesn't fit ends the reading with an error that quotes it. No table is touched here.
 */
#include "utilities/datacheck/restructure_text.h"

#include "platform/fail.h"
#include "platform/files/save.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

using Kind = StructureStep::Kind;

QRegularExpressionMatch Match(const QRegularExpression& shape, const QString& text) {
  const QRegularExpressionMatch parts = shape.match(text);
  if (!parts.hasMatch()) Fail("The list of changes to the tables can't be read at \"" + text + "\".");
  return parts;
}

StructureStep::Field ReadFieldOfStep(const QString& text) {
  // G_TYPE C1='S' gives type C, width 1 and the first value with its quotes; N6.2 gives width 6
  // and 2 decimals. A first value can't contain a space.
  static const QRegularExpression shape(R"(^(\w+) ([CNDLM])(\d*)(?:\.(\d+))?(?:=(\S+))?$)");
  const auto parts = Match(shape, text);
  Column column{parts.captured(1), parts.captured(2)[0].toLatin1(), parts.captured(3).toInt(),
                parts.captured(4).toInt()};
  static const std::map<char, int> kFixedWidths{{'D', 8}, {'L', 1}, {'M', 10}};
  // Dates, logicals and memos have one possible width, which replaces whatever the line says.
  if (kFixedWidths.contains(column.type)) column.width = kFixedWidths.at(column.type);
  return {column, parts.captured(5)};
}

StructureStep ReadStep(const QString& line) {
  if (line.startsWith("log ")) return {.kind = Kind::Log, .text = line.mid(4)};
  if (line.startsWith("run ")) return {.kind = Kind::Run, .text = line.mid(4)};
  // The field part takes as little as it can, so that "with" and "as" at the end are read as
  // conversion and log text.
  static const QRegularExpression shape(R"(^(\w+) (add|alter|renew) ?(.*?)(?: with (\w+))?(?: as (.+))?$)");
  static const std::map<QString, Kind> kKinds{{"add", Kind::Add}, {"alter", Kind::Alter}, {"renew", Kind::Renew}};
  const auto parts = Match(shape, line);
  StructureStep step{.kind = kKinds.at(parts.captured(2)),
                     .text = parts.captured(5),
                     .table = parts.captured(1),
                     .conversion = parts.captured(4)};
  for (const QString& field : parts.captured(3).split(", ", Qt::SkipEmptyParts)) {
    step.fields.push_back(ReadFieldOfStep(field));
  }
  return step;
}

}  // namespace

std::vector<StructureStep> ReadStructureSteps() {
  std::vector<StructureStep> steps;
  // A line that begins with a space continues the one before, so the breaks are joined before
  // splitting.
  for (const QByteArray& line : BytesOfFile(":/schema/restructure.txt").replace("\n ", " ").split('\n')) {
    if (!line.trimmed().isEmpty() && !line.startsWith('#')) steps.push_back(ReadStep(line.simplified()));
  }
  return steps;
}
