#pragma once

#include "platform/tables/row.h"

/// Rows with a cursor: a live view of a table, or the answer of a query. Where the cursor stands is part of what
/// callers rely on:
/// - past the last row Eof() is true and the columns still read the last row;
/// - switching a filter on or off puts the cursor on the first row;
/// - without rows every column reads as empty.
class RowSet : public QObject {
  Q_OBJECT
 public:
  virtual ColumnList TheColumns() const = 0;
  virtual int RowCount() const = 0;
  bool HasRows() const { return RowCount() > 0; }

  void First();
  void Next();
  void Prior();
  void Last();
  bool Eof() const;
  bool Bof() const;
  /// Row number from 0 in the present order and filter; -1 without rows. Grids draw by it.
  int Position() const;
  void MoveTo(int position);

  const Row& Current() const;
  /// Any row by its number, without moving the cursor.
  virtual Row RowAt(int position) const = 0;
  Value Get(QAnyStringView column) const { return Current().Get(column); }
  QString Text(QAnyStringView column) const { return Current().Text(column); }
  double Number(QAnyStringView column) const { return Current().Number(column); }
  int Integer(QAnyStringView column) const { return Current().Integer(column); }
  bool Logical(QAnyStringView column) const { return Current().Logical(column); }
  QDate Date(QAnyStringView column) const { return Current().Date(column); }
  bool IsEmpty(QAnyStringView column) const { return Current().IsEmpty(column); }

  /// Moves to the first row with exactly these values; stays and answers false when there is none.
  bool Locate(std::initializer_list<std::pair<const char*, Value>> values);

  /// A filter text such as "(TYPE <> 'I') AND INT_PAID > 0"; see filter.h. An empty one passes every row.
  void SetFilter(const QString& text);
  void SetFilter(std::function<bool(const Row&)> passes);
  void SetFiltered(bool on);
  bool IsFiltered() const;

 signals:
  /// The cursor stands on another row, or the row's values were read anew.
  void CurrentChanged();
  /// Rows came, went or changed their order.
  void RowsChanged();
};
