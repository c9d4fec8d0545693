#pragma once

// The cost above which a car earns nothing. Each rule has a table of its own: their dates differ by a day or two, and
// the figures on file rest on that. `yr1` is the calendar year in which the tax year starts; 0 stands for no limit.

/// A limit that holds from a day on: fixed in Irish pounds, or, since there is the euro, in that.
struct DatedLimit {
  QDate from{};
  double punts = 0;
  double euro = 0;

  /// In the currency of the tax year.
  double Amount(int yr1) const;
};

/// Of rows in the order of their dates, the one that holds on a day. The first also holds for all days before it.
template <std::ranges::bidirectional_range Rows>
auto RowOfDay(const Rows& rows, QDate day) {
  return std::prev(
      std::find_if(std::next(std::begin(rows)), std::end(rows), [&](auto& row) { return day < row.from; }));
}

/// The restricted cost of a car whose running expenses are restricted.
double OwnedCarLimit(QDate acquired, int yr1);
/// The cost on which a car of the register gets allowances.
double CapitalCostLimit(QDate acquired, bool isSecondHand, int yr1);
/// The restricted cost that the register notes for a car that came or went in the year; an addition is one that stayed.
double RestrictedCostLimit(QDate acquired, bool isSecondHand, bool isAddition, int yr1);
/// The cost of one car that is sold out of several.
double DisposalSetLimit(QDate acquired, bool isSecondHand, int yr1);

/// Only from this day on does it matter whether a car was bought new.
inline const QDate kSecondHandCountsFrom(1994, 1, 27);

/// What SOLD says of a car: it came and went in the year, was added, was disposed of, or neither.
inline const char* MovementCode(bool came, bool went) { return came && went ? "I" : came ? "A" : went ? "D" : ""; }
