#pragma once

#include "platform/tables/row.h"

/// Rows with a cursor: a live view of a table, or the answer of a query. Where the cursor stands is part of what
/// callers rely on:
/// - past the last row Eof() is true and the columns still read the last row; so it is after Last();
/// - switching a filter on or off puts the cursor on the first row;
/// - without rows every column reads as empty.
class RowSet : public QObject {
  Q_OBJECT
 public:
  virtual ColumnList TheColumns() const = 0;
  int RowCount() const;
  bool HasRows() const { return RowCount() > 0; }

  void First();
  void Next();
  void Prior();
  void Last();
  bool Eof() const;
  /// Row number from 0 in the present order and filter; -1 without rows. Grids draw by it.
  int Position() const;
  void MoveTo(int position);

  const Row& Current() const;
  /// Any row by its number, without moving the cursor.
  Row RowAt(int position) const;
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
  /// Stands beside the filter text: a row must pass both.
  void SetFilter(std::function<bool(const Row&)> passes);
  /// Filters count only while this is on.
  void SetFiltered(bool on);
  bool IsFiltered() const { return isFiltered_; }

 signals:
  /// The cursor stands on another row, or the row's values were read anew.
  void CurrentChanged();
  /// Rows came, went or changed their order.
  void RowsChanged();

 protected:
  // What each kind of rows gives. A row has a number of its own: its record in a table, its place in an answer.
  /// All rows in order, before the filter.
  virtual std::vector<int> AllRows() const = 0;
  virtual Row ReadRow(int row) const = 0;
  virtual Row ReadCurrent(int row) const { return ReadRow(row); }
  /// The current row isn't among the rows yet.
  virtual bool IsNew() const { return false; }
  /// The current row holds what isn't saved yet.
  virtual bool IsBeingChanged() const { return false; }

  // Where rows can be changed:
  /// Before the cursor leaves its row; false keeps it there.
  virtual bool LeaveRow() { return true; }
  /// Before the rows are gone through from one end, or searched.
  virtual void LookAnew() {}
  /// Whether the rows that were read count no longer.
  virtual bool AreRowsGone() const { return false; }
  /// Another one when another file took the place of that from which the rows come.
  virtual int Origin() const { return 0; }
  /// From where the current row was read; nothing when nobody has asked for it. It is kept as it was shown when another
  /// file took its place, until the rows are shown anew.
  std::optional<int> HeldOrigin() const { return isHeld_ ? std::optional(heldOrigin_) : std::nullopt; }
  bool IsHeldOutdated() const { return isHeld_ && heldOrigin_ != Origin(); }

  static constexpr int kNone = -1;
  /// The number of the current row, or kNone.
  int CurrentRow() const;
  /// Has all rows read anew when they are next needed. The cursor then stands on the given row, or on the one that took
  /// its place; with kNone on the first.
  void Reload(int row = kNone);
  const std::vector<int>& Rows() const;
  void GoTo(int position);
  /// The current row itself, to change it.
  Row& Held() const;
  void Hold(Row row, std::optional<int> origin = {}) const;
  bool Passes(const Row& row) const;

 private:
  void ApplyFilter(const QString& text, bool on);

  // The rows are read when they are first needed, also by callers that only look.
  mutable std::vector<int> rows_;
  mutable Row held_;  // the current one, once it is asked for
  mutable bool isHeld_ = false;
  mutable int heldOrigin_ = 0;
  mutable int position_ = 0;
  mutable bool isStale_ = true;
  int wanted_ = kNone;
  bool isEof_ = false;

  QString filterText_;
  std::function<bool(const Row&)> textPasses_, passes_;
  bool isFiltered_ = false;
};
