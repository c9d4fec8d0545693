/*
 * Holds the values of a row by column, finds columns by name through a small hash table, and fits
 * a value to its column before keeping it. A row from a table starts as the raw record, from which
 * Get decodes single fields with ReadField; the first Set decodes them all and drops the record.
 * Access by name looks up the place and goes on by place.
 */
#include "platform/tables/row.h"

#include "platform/fail.h"
#include "platform/tables/record_codec.h"

namespace {
char16_t Code(QChar character) { return character.unicode(); }
char16_t Code(char character) { return character; }

size_t Hash(QAnyStringView name) {
  return name.visit([](auto text) {
    size_t hash = 0;
    // Clearing 0x20 turns 'a' (0x61) into 'A' (0x41). Other characters may then collide too, which
    // Find settles by comparing the names.
    for (auto character : text) hash = hash * 31 + (Code(character) & ~0x20);  // one for both letter cases
    return hash;
  });
}
}  // namespace

Value FitTo(const Column& column, const Value& value) {
  if (value.IsEmpty()) return value;
  switch (column.type) {
    case 'C': {
      const QString text = value.Text();
      return column.width > 0 && text.size() > column.width ? Value(text.left(column.width)) : Value(text);
    }
    case 'M':
      return value.Text();
    case 'N':
      if (column.width == 0) return value.Number();
      try {
        // By way of the column's text, the row gets the number that a reader of the record would
        // find.
        return NumberToColumn(value.Number(), column.width, column.decimals).toDouble();
      } catch (const std::runtime_error& error) {
        Fail(u"%1: %2"_s.arg(column.name, QString::fromUtf8(error.what())));
      }
    case 'D':
      return value.Date();
    case 'L':
      return value.Logical();
    default:
      return value;
  }
}

// There are more than twice as many slots as columns, 16 for 5 columns, so a free slot ends every
// search. The size is taken from columns_, which must stay declared before places_.
Columns::Columns(std::vector<Column> columns)
    : columns_(std::move(columns)), places_(std::bit_ceil(columns_.size() * 2 + 1), -1) {
  int start = 1;  // behind the mark of deleted records
  // Widths of 8 and 10 give the starts 1 and 9.
  for (const Column& column : columns_) starts_.push_back(std::exchange(start, start + column.width));
  for (int place = 0; place < Count(); ++place) {
    if (Find(columns_[place].name) >= 0) continue;  // of two with one name the first is found
    size_t slot = Hash(columns_[place].name) % places_.size();
    while (places_[slot] >= 0) slot = (slot + 1) % places_.size();
    places_[slot] = place;
  }
}

int Columns::Find(QAnyStringView name) const {
  for (size_t slot = Hash(name) % places_.size(); places_[slot] >= 0; slot = (slot + 1) % places_.size()) {
    if (QAnyStringView::compare(columns_[places_[slot]].name, name, Qt::CaseInsensitive) == 0) return places_[slot];
  }
  return -1;
}

int Columns::At(QAnyStringView name) const {
  const int place = Find(name);
  if (place < 0) Fail(u"There is no column %1."_s.arg(name.toString()));
  return place;
}

int Columns::Count() const { return int(columns_.size()); }
const Column& Columns::operator[](int place) const { return columns_.at(place); }
const std::vector<Column>& Columns::All() const { return columns_; }

Row::Row(std::initializer_list<std::pair<const char*, Value>> values) {
  for (const auto& [column, value] : values) Set(column, value);
}

Row::Row(ColumnList columns) : columns_(std::move(columns)), values_(columns_->Count()), takesAnyColumn_(false) {}

Row::Row(ColumnList columns, QByteArray record)
    : columns_(std::move(columns)), record_(std::move(record)), takesAnyColumn_(false) {}

Value Row::Get(QAnyStringView column) const {
  const int place = columns_ ? columns_->Find(column) : -1;
  if (place < 0 && takesAnyColumn_) return {};
  return Get(place < 0 ? columns_->At(column) : place);
}

void Row::Set(QAnyStringView column, const Value& value) {
  if (takesAnyColumn_ && (!columns_ || columns_->Find(column) < 0)) {
    auto columns = columns_ ? columns_->All() : std::vector<Column>();
    columns.push_back({.name = column.toString().toUpper(), .type = 0});
    // Other rows may share the list, so a longer one takes its place and theirs stays unchanged.
    columns_ = std::make_shared<const Columns>(std::move(columns));
    values_.emplace_back();
  }
  Set(columns_->At(column), value);
}

Value Row::Get(int place) const {
  if (record_.isNull()) return values_.at(place);
  return ReadField((*columns_)[place], record_.constData() + columns_->PlaceInRecord(place));
}

void Row::Set(int place, const Value& value) {
  // Comes first, so that a refusal leaves the row as it was.
  if (owner_.is) owner_.is->BeforeSet();
  if (!record_.isNull()) {
    // The record is dropped as a whole, so all fields must be decoded before that.
    std::vector<Value> values;
    for (int i = 0; i < columns_->Count(); ++i) values.push_back(Get(i));
    values_ = std::move(values);
    record_ = {};
  }
  Value fitted = FitTo((*columns_)[place], value);
  // Setting an equal value is no change, and the owner isn't told of it.
  if (values_.at(place) == fitted) return;
  values_[place] = std::move(fitted);
  if (owner_.is) owner_.is->AfterSet(place);
}

const ColumnList& Row::TheColumns() const { return columns_; }
