#pragma once

#include "platform/tables/filter.h"

/// Which rows count: a function on a row, such as those of facts/, or a filter text (platform/tables/filter.h). An
/// empty one passes every row.
class Condition {
 public:
  using Test = std::function<bool(const Row&)>;

  Condition() : Condition(QString()) {}
  Condition(const char* filter) : Condition(QString::fromUtf8(filter)) {}
  Condition(const QString& filter)
      : for_([filter](const ColumnList& columns) { return MakeFilter(filter, columns); }) {}
  template <std::predicate<const Row&> Function>
  Condition(Function test) : for_([test](const ColumnList&) { return Test(test); }) {}

  /// Made ready for many rows with these columns.
  Test For(const ColumnList& columns) const { return for_(columns); }

  friend Condition AllOf(const Condition& one, const Condition& other);
  friend Condition AnyOf(const Condition& one, const Condition& other);
  friend Condition Not(const Condition& condition);

 private:
  std::function<Test(const ColumnList&)> for_;
};

/// AllOf(IsForeignDeposit, "FTAX > 0")
Condition AllOf(const Condition& one, const Condition& other);
Condition AnyOf(const Condition& one, const Condition& other);
Condition Not(const Condition& condition);
