/*
 * Keeps a cursor over a list of row numbers that is read only when somebody asks for it. Reload()
 * marks the list stale and signals; the next call of Rows() reads and filters it and places the
 * cursor, so code that uses rows_ must have called Rows() or RowCount() before. Moves ask
 * LeaveRow() first, and GoTo() drops the held copy of the current row. Held() makes that copy
 * again on demand.
 */
#include "platform/tables/rowset.h"

#include "platform/tables/filter.h"

const std::vector<int>& RowSet::Rows() const {
  const bool areGone = !isStale_ && AreRowsGone();
  if (!isStale_ && !areGone) return rows_;
  std::vector<int> rows = AllRows();
  if (isFiltered_) std::erase_if(rows, [this](int row) { return !Passes(ReadRow(row)); });
  // A row that is being changed, or that was read from another origin, stays held as it was shown.
  if (areGone && !IsBeingChanged() && !IsHeldOutdated()) isHeld_ = false;
  // With kNone the cursor goes to the first row, and a wanted row that is still there gets it.
  // Otherwise position_ stays and is only clamped: 4 becomes 2 when three rows are left. After the
  // rows are gone the wanted number isn't looked for, as it may now belong to another row.
  if (!areGone && wanted_ == kNone) {
    position_ = 0;
  } else if (const auto found = std::find(rows.begin(), rows.end(), wanted_); !areGone && found != rows.end()) {
    position_ = int(found - rows.begin());
  }
  position_ = std::clamp(position_, 0, std::max(0, int(rows.size()) - 1));
  rows_ = std::move(rows);
  isStale_ = false;
  return rows_;
}

void RowSet::Reload(int row) {
  wanted_ = row;
  isStale_ = true;
  isHeld_ = false;
  isEof_ = false;
  emit RowsChanged();
  emit CurrentChanged();
}

int RowSet::RowCount() const { return int(Rows().size()); }
int RowSet::CurrentRow() const { return Rows().empty() ? kNone : rows_[position_]; }
int RowSet::Position() const { return Rows().empty() ? -1 : position_; }
bool RowSet::Eof() const { return Rows().empty() || isEof_; }

Row RowSet::RowAt(int position) const {
  const int row = Rows().at(position);
  return position == position_ && isHeld_ && !IsNew() ? held_ : ReadRow(row);
}

void RowSet::Hold(Row row, std::optional<int> origin) const {
  held_ = std::move(row);
  heldOrigin_ = origin.value_or(Origin());
  isHeld_ = true;
}

Row& RowSet::Held() const {
  if (AreRowsGone()) Rows();
  if (!isHeld_) Hold(Rows().empty() ? Row(TheColumns()) : ReadCurrent(rows_[position_]));
  return held_;
}

const Row& RowSet::Current() const { return Held(); }

void RowSet::GoTo(int position) {
  // Last() passes -1 when there are no rows, which becomes 0 here.
  position_ = std::clamp(position, 0, std::max(0, RowCount() - 1));
  isHeld_ = false;
  isEof_ = false;
  emit CurrentChanged();
}

void RowSet::First() {
  if (!LeaveRow()) return;
  LookAnew();
  GoTo(0);
}

void RowSet::Last() {
  if (!LeaveRow()) return;
  LookAnew();
  GoTo(RowCount() - 1);
  // Set after GoTo(), which clears it.
  isEof_ = true;
}

void RowSet::Next() {
  if (!LeaveRow()) return;
  if (position_ + 1 < RowCount()) {
    GoTo(position_ + 1);
  } else {
    isEof_ = true;
  }
}

void RowSet::Prior() {
  if (!LeaveRow()) return;
  if (RowCount() > 0 && position_ > 0) GoTo(position_ - 1);
}

void RowSet::MoveTo(int position) {
  if (position != Position() && LeaveRow()) GoTo(position);
}

bool RowSet::Locate(std::initializer_list<std::pair<const char*, Value>> values) {
  if (!LeaveRow()) return false;
  LookAnew();
  const ColumnList columns = TheColumns();
  std::vector<std::pair<int, Value>> wanted;
  for (const auto& [name, value] : values) {
    const int place = columns->At(name);
    wanted.push_back({place, FitTo((*columns)[place], value)});
  }
  for (int position = 0; position < RowCount(); ++position) {
    const Row row = ReadRow(rows_[position]);
    if (std::all_of(wanted.begin(), wanted.end(), [&](const auto& one) { return row.Get(one.first) == one.second; })) {
      GoTo(position);
      return true;
    }
  }
  return false;
}

bool RowSet::Passes(const Row& row) const {
  return !isFiltered_ || ((!textPasses_ || textPasses_(row)) && (!passes_ || passes_(row)));
}

void RowSet::ApplyFilter(const QString& text, bool on) {
  // While filters are off the text is only kept; it is made into a filter when they are switched
  // on.
  textPasses_ = on && !text.isEmpty() ? MakeFilter(text, TheColumns()) : nullptr;
  filterText_ = text;
  if (on || on != isFiltered_) {
    isFiltered_ = on;
    Reload();
  }
}

void RowSet::SetFilter(const QString& text) {
  if (LeaveRow()) ApplyFilter(text, isFiltered_);
}

void RowSet::SetFilter(std::function<bool(const Row&)> passes) {
  if (!LeaveRow()) return;
  passes_ = std::move(passes);
  if (isFiltered_) Reload();
}

void RowSet::SetFiltered(bool on) {
  if (on != isFiltered_ && LeaveRow()) ApplyFilter(filterText_, on);
}
