#pragma once

#include "platform/forms/binding.h"
#include "platform/forms/grid.h"

/// One line of what a window shows. Lists of them read like the window itself, from top to bottom:
///   {Edit("LEND_NAM", "Source:"), Lines("Address:", {"LEND_AD1", "LEND_AD2"}), Tick("CERT_REC", "Certificate
///   Received")}
/// A column of another table is written with it: "ACCINFO.SALES".
struct Field {
  /// The order matters: the layout and the names of controls go by what stands before Grid and before Note.
  enum class Kind { Edit, Memo, Tick, Choice, List, Pick, Grid, Note, Button, Line, Lines, Box, Table, Pages };

  Kind kind = Kind::Edit;
  QString column = {};
  QString caption = {};
  Items items = {};
  std::vector<Field> fields = {};
  GridColumns gridColumns = {};
  QStringList titles = {};
  QString name = {};
  QString hint = {};
  QString itemTable = {};
  QString itemColumn = {};
  int firstYear = 0;
  int lastYear = 9999;
  int decimals = -1;
  int length = 0;
  bool isReadOnly = false;
  bool isUpper = false;
  bool isOptional = false;

  Field(Kind kind, const QString& column, const QString& caption) : kind(kind), column(column), caption(caption) {}
  /// An edit without a caption, for lines and tables.
  Field(const char* column) : column(column) {}

  // What else can be said of a field.
  /// The control's own name, where it has one; it can always be found by its column too.
  Field Named(const QString& text) && { return name = text, std::move(*this); }
  Field Hint(const QString& text) && { return hint = text, std::move(*this); }
  /// Shown only for tax years that start in these years.
  Field From(int year) && { return firstYear = year, std::move(*this); }
  Field Until(int year) && { return lastYear = year, std::move(*this); }
  /// Worked out by the window, or shown a second time.
  Field ReadOnly() && { return isReadOnly = true, std::move(*this); }
  /// How many decimals a number shows; those of its column unless it is said here.
  Field Decimals(int count) && { return decimals = count, std::move(*this); }
  /// The most characters that can be typed, where that is fewer than the column holds. Of a number: its whole digits.
  /// Of a list: how long its texts are, where they say more than its column holds.
  Field Length(int characters) && { return length = characters, std::move(*this); }
  /// Letters are typed as capitals.
  Field Upper() && { return isUpper = true, std::move(*this); }
  /// A list to pick from whose column may stay empty: its first choice is none.
  Field OrNone() && { return isOptional = true, std::move(*this); }
  /// The list offers what this column of a table holds, in alphabetical order.
  Field ItemsFrom(const QString& table, const QString& column) && {
    return itemTable = table, itemColumn = column, std::move(*this);
  }
};
using FieldList = std::vector<Field>;

/// The makers of fields; a file with such lists says `using namespace fields;`.
namespace fields {
/// What a list offers is stored as it is shown.
inline Items AsShown(const QStringList& texts) {
  Items items;
  for (const QString& text : texts) items.push_back({text, text});
  return items;
}
/// A text, number or date, as the column is.
inline Field Edit(const QString& column, const QString& caption = {}) { return {Field::Kind::Edit, column, caption}; }
/// Several lines of text.
inline Field Memo(const QString& column, const QString& caption = {}) { return {Field::Kind::Memo, column, caption}; }
/// A check box.
inline Field Tick(const QString& column, const QString& caption = {}) { return {Field::Kind::Tick, column, caption}; }
/// Radio buttons.
inline Field Choice(const QString& column, const QString& caption, Items items) {
  Field field(Field::Kind::Choice, column, caption);
  field.items = std::move(items);
  return field;
}
/// A drop-down list that also takes free text.
inline Field List(const QString& column, const QString& caption, Items items = {}) {
  Field field(Field::Kind::List, column, caption);
  field.items = std::move(items);
  return field;
}
/// A drop-down list to pick from.
inline Field Pick(const QString& column, const QString& caption, Items items = {}) {
  Field field(Field::Kind::Pick, column, caption);
  field.items = std::move(items);
  return field;
}
/// The rows of another table of the window, to be changed in place.
inline Field RowsOf(const QString& table, GridColumns columns) {
  Field field(Field::Kind::Grid, table, {});
  field.gridColumns = std::move(columns);
  return field;
}
/// A text to read.
inline Field Note(const QString& text) { return {Field::Kind::Note, {}, text}; }
/// A button; the window hears of its name.
inline Field Button(const QString& name, const QString& caption) {
  return Field(Field::Kind::Button, {}, caption).Named(name);
}
/// Fields beside one another.
inline Field Line(const QString& caption, FieldList list) {
  Field field(Field::Kind::Line, {}, caption);
  field.fields = std::move(list);
  return field;
}
/// Fields in a frame with a title.
inline Field Box(const QString& title, FieldList list) {
  Field field(Field::Kind::Box, {}, title);
  field.fields = std::move(list);
  return field;
}
/// Lines below one another with common column titles.
inline Field Table(const QStringList& titles, FieldList lines) {
  Field field(Field::Kind::Table, {}, {});
  field.titles = titles;
  field.fields = std::move(lines);
  return field;
}
/// Pages to turn, each a box with its title.
inline Field Pages(FieldList boxes) {
  Field field(Field::Kind::Pages, {}, {});
  field.fields = std::move(boxes);
  return field;
}
/// Texts below one another under one caption, such as an address.
inline Field Lines(const QString& caption, const QStringList& columns) {
  Field field(Field::Kind::Lines, {}, caption);
  for (const QString& column : columns) field.fields.push_back(Edit(column));
  return field;
}
}  // namespace fields
