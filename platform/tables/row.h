#pragma once

#include "platform/tables/value.h"

/// One column of a table, as dBase knows it.
struct Column {
  QString name;     // upper case
  char type = 'C';  // C text, N number, D date, L logical, M memo
  int width = 0;
  int decimals = 0;
  bool operator==(const Column&) const = default;
};

/// How wide all columns of a type are; 0 where each has a width of its own.
constexpr int FixedWidth(char type) { return type == 'D' ? 8 : type == 'L' ? 1 : type == 'M' ? 10 : 0; }

/// The value as the column holds it: of the column's type, a text cut to its width. A column without a type takes all.
Value FitTo(const Column& column, const Value& value);

/// The columns of a table or of a query's answer, found by name in any letter case.
class Columns {
 public:
  explicit Columns(std::vector<Column> columns);
  /// The column's place, -1 when there is none.
  int Find(QAnyStringView name) const;
  /// The column's place; an unknown column is an error that names it.
  int At(QAnyStringView name) const;
  int Count() const;
  const Column& operator[](int place) const;
  const std::vector<Column>& All() const;
  /// Where the column's bytes begin in a record of a dBase table.
  int PlaceInRecord(int place) const { return starts_[place]; }

 private:
  std::vector<Column> columns_;
  std::vector<int> starts_;
  std::vector<int> places_;  // a hash table of the names: a place, or -1
};
using ColumnList = std::shared_ptr<const Columns>;

/// Who gives out a row to be changed, and hears of it.
class RowOwner {
 public:
  /// May refuse by an exception.
  virtual void BeforeSet() = 0;
  virtual void AfterSet(int place) = 0;

 protected:
  ~RowOwner() = default;
};

/// The values of one row. Rules are written as functions on rows, so a row can also live without a table: one made
/// from a list of values takes any column, and reads those it lacks as empty.
class Row {
 public:
  Row() = default;
  Row(std::initializer_list<std::pair<const char*, Value>> values);
  explicit Row(ColumnList columns);
  /// From the bytes of a dBase record; a value is made of them when it is asked for.
  Row(ColumnList columns, QByteArray record);

  Value Get(QAnyStringView column) const;
  QString Text(QAnyStringView column) const { return Get(column).Text(); }
  double Number(QAnyStringView column) const { return Get(column).Number(); }
  int Integer(QAnyStringView column) const { return Get(column).Integer(); }
  bool Logical(QAnyStringView column) const { return Get(column).Logical(); }
  QDate Date(QAnyStringView column) const { return Get(column).Date(); }
  bool IsEmpty(QAnyStringView column) const { return Get(column).IsEmpty(); }

  /// Sets a value; a text is cut to the column's width. Refused for the row of a view that is neither edited nor new.
  void Set(QAnyStringView column, const Value& value);
  void Clear(QAnyStringView column) { Set(column, Value()); }

  /// By place, for loops over many rows.
  Value Get(int place) const;
  void Set(int place, const Value& value);
  const ColumnList& TheColumns() const;

  /// Stays with this row whatever is assigned to it; copies have none.
  void SetOwner(RowOwner* owner) { owner_.is = owner; }

 private:
  struct Owner {
    RowOwner* is = nullptr;
    Owner() = default;
    Owner(const Owner&) {}
    Owner& operator=(const Owner&) { return *this; }
  };

  ColumnList columns_;
  std::vector<Value> values_;
  QByteArray record_;  // instead of the values, until one is set
  Owner owner_;
  bool takesAnyColumn_ = true;
};
