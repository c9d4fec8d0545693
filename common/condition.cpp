/*
 * Combines conditions without running them: the result asks its parts for their tests once for a
 * list of columns, then applies these to each row.
 */
#include "common/condition.h"

Condition AllOf(const Condition& one, const Condition& other) {
  Condition both;
  both.for_ = [=](const ColumnList& columns) {
    return
        [first = one.For(columns), second = other.For(columns)](const Row& row) { return first(row) && second(row); };
  };
  return both;
}

// One of two holds unless both fail. When the first passes, the second isn't run.
Condition AnyOf(const Condition& one, const Condition& other) { return Not(AllOf(Not(one), Not(other))); }

Condition Not(const Condition& condition) {
  Condition opposite;
  opposite.for_ = [=](const ColumnList& columns) {
    return [test = condition.For(columns)](const Row& row) { return !test(row); };
  };
  return opposite;
}
