#pragma once

#include "returnforms/core/boxes.h"

// Figures made of other figures, so that a table of boxes needs few functions of its own.

template <class... Figures>
BoxFigure Plus(Figures... figures) {
  return [=](Who who) { return (BoxFigure(figures).Number(who) + ...); };
}
template <class... Figures>
BoxFigure Less(const BoxFigure& whole, Figures... figures) {
  return [=](Who who) { return whole.Number(who) - (BoxFigure(figures).Number(who) + ...); };
}
BoxFigure Least(const BoxFigure& one, const BoxFigure& other);
BoxFigure Percent(double percent, const BoxFigure& figure);
/// Of an amount in sterling.
BoxFigure InEuro(const BoxFigure& sterling);
/// Down to whole euro, a loss too.
BoxFigure CutDown(const BoxFigure& figure);
/// Yes unless the figure is above 0.
BoxFigure No(const BoxFigure& figure);
BoxFigure IsOne(const BoxFigure& count);
BoxFigure AreSeveral(const BoxFigure& count);
/// One figure where the condition is above 0, else the other.
BoxFigure Either(const BoxFigure& condition, const BoxFigure& then, const BoxFigure& otherwise);
/// One figure for the tax years before this one, the other from it on.
BoxFigure ChangingIn(int year, const BoxFigure& before, const BoxFigure& since);
/// The figure of this person, or of "BOTH", whoever's box it stands in.
BoxFigure For(Who who, const BoxFigure& figure);
/// The same words, or the same amount, for everybody.
BoxFigure Always(const BoxValue& value);

/// The couple's amount in the client's box, and nothing in the spouse's.
BoxFigure OfCoupleWithClient(const BoxFigure& figure);

/// The sum of a column over the person's rows that pass the filter.
BoxFigure SumOf(const ReturnQuery& rows, const char* column, const Condition& filter = {});
BoxFigure CountOf(const ReturnQuery& rows, const Condition& filter = {});
/// The column's text in the person's first row that passes the filter.
BoxFigure TextOf(const ReturnQuery& rows, const char* column, const Condition& filter = {});

/// A column of the year's marital status; a date as its text.
template <class Type>
BoxFigure Status(Type TMarStatRec::*column) {
  return [column] {
    if constexpr (std::is_same_v<Type, QDate>)
      return DateToText(ReturnParam.MarStat.*column);
    else
      return ReturnParam.MarStat.*column;
  };
}
/// The same where the client and the spouse have a column each.
template <class Type>
BoxFigure Status(Type TMarStatRec::*ofClient, Type TMarStatRec::*ofSpouse) {
  return [=](Who who) { return Status(who == "SELF" ? ofClient : ofSpouse)(who); };
}

/// The sum of amounts that are each rounded up to whole euro, as their own boxes show them.
template <std::invocable<Who>... Figures>
constexpr auto SumRaised(Figures... figures) {
  return [=](Who who) -> double { return (RoundAmountByMode(3, figures(who)) + ...); };
}
