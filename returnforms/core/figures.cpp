/*
 * Builds box figures out of other figures or straight from a query. Nothing is computed when a
 * figure is made: each call returns a function that works out its value when a box asks for a
 * person. The figures it is made of are copied into it, so temporaries may be passed.
 */
#include "returnforms/core/figures.h"

#include "common/numbers.h"

BoxFigure Least(const BoxFigure& one, const BoxFigure& other) {
  return [=](Who who) { return std::min(one.Number(who), other.Number(who)); };
}
BoxFigure Percent(double percent, const BoxFigure& figure) {
  return [=](Who who) { return CalcPercentage(figure.Number(who), percent); };
}
BoxFigure InEuro(const BoxFigure& sterling) {
  return [=](Who who) { return SterlingToEuro(sterling.Number(who)); };
}
BoxFigure CutDown(const BoxFigure& figure) {
  // Rounding to 6 places first keeps a tiny binary error from costing a euro: 99.99999999 becomes
  // 100, not 99. A loss of 12.30 becomes -13.
  return [=](Who who) { return std::floor(RoundHalfUp(figure.Number(who), 6)); };
}
BoxFigure No(const BoxFigure& figure) {
  return [=](Who who) { return figure.Number(who) <= 0; };
}
BoxFigure IsOne(const BoxFigure& count) {
  return [=](Who who) { return count.Number(who) == 1; };
}
BoxFigure AreSeveral(const BoxFigure& count) {
  return [=](Who who) { return count.Number(who) > 1; };
}
BoxFigure Either(const BoxFigure& condition, const BoxFigure& then, const BoxFigure& otherwise) {
  // Only the chosen figure is worked out.
  return [=](Who who) { return condition.Number(who) > 0 ? then(who) : otherwise(who); };
}
BoxFigure ChangingIn(int year, const BoxFigure& before, const BoxFigure& since) {
  return Either([year] { return ReturnYear() < year; }, before, since);
}
BoxFigure For(Who who, const BoxFigure& figure) {
  return [=] { return figure(who); };
}
BoxFigure Always(const BoxValue& value) {
  return [=] { return value; };
}

BoxFigure OfCoupleWithClient(const BoxFigure& figure) {
  return [=](Who who) { return who == "SELF" ? figure.Number("BOTH") : 0; };
}

BoxFigure SumOf(const ReturnQuery& rows, const char* column, const Condition& filter) {
  // The query is held by reference and read at each call, so it must outlive the figure, and so
  // must the column's characters.
  return [&rows, column, filter](Who who) { return SumByOwnerFiltered(column, rows, filter, who); };
}
BoxFigure CountOf(const ReturnQuery& rows, const Condition& filter) {
  return [&rows, filter](Who who) { return CountByOwnerFiltered(rows, who, filter); };
}
BoxFigure TextOf(const ReturnQuery& rows, const char* column, const Condition& filter) {
  return [&rows, column, filter](Who who) { return LookupFieldByFilterAndOwner(rows, column, filter, who); };
}
