#include "business/profit/car_restrictions.h"

#include "business/car_limits.h"
#include "common/dates.h"
#include "common/numbers.h"

namespace {

const QDate kNever(2099, 1, 1);

/// The months of each counter, by its column.
using Months = std::map<QString, int>;

/// A time in which one limit held. Two figures are worked out for it, and the lower of their totals is disallowed.
struct LimitPeriod : DatedLimit {
  const char* months;
  const char* ofCost;      // the cost above the limit, spread over 36 months
  const char* ofExpenses;  // the share of the expenses that falls to that cost
  bool ignoresMonths = false;
};

// clang-format off
const LimitPeriod kPeriods[] = {
    {{{},             3500},  "DATE_PRE",   "FORM1",  "FORM4", true},
    {{{1986,  4,  6}, 4000},  "DATE_POST",  "FORM2",  "FORM5", true},
    {{{1988,  1, 27}, 6000},  "DATE_OTH",   "FORM3",  "FORM6", true},
    {{{1989,  1, 26}, 16500}, "DATE_AFTER", nullptr,  nullptr},  // has handed its columns on to the last period
    {{{1992,  1, 29}, 10000}, "DATE_TEN",   "FORM9",  "FORM10"},
    {{{1994,  1, 27}, 13000}, "DATE_THIRT", "FORM11", "FORM12"},
    {{{1995,  2,  8}, 14000}, "DATE_FOURT", "FORM13", "FORM14"},
    {{{1997,  1, 23}, 15000}, "DATE_FIFT",  "FORM15", "FORM16"},
    {{{1997, 12,  3}, 15500}, "DATE_FIF2",  "FORM17", "FORM18"},
    {{{1998, 12,  2}, 16000}, "DATE_SIXT",  "FORM19", "FORM20"},
    {{{1999, 12,  1}, 16500}, "DATE_AFTER", "FORM7",  "FORM8"}};
// clang-format on
const DatedLimit kLimitOf2001{{2001, 1, 1}, 17000};

/// From when to when the business had the car.
struct Holding {
  QDate from, until;

  Holding(QDate came, QDate went) : from(came), until(IsDateSet(went) ? went : kNever) {}
  bool Meets(const AccountingYear& year) const { return from <= year.end && until >= year.start; }
  QDate StartIn(const AccountingYear& year) const { return std::max(from, year.start); }
  QDate EndIn(const AccountingYear& year) const { return std::min(until, year.end); }
};

int Total(const Months& months) {
  int total = 0;
  for (const auto& [column, count] : months) total += count;
  return total;
}

/// The share of an amount that falls to the price above the limit.
double ShareAbove(double limit, double price, double amount) {
  return price > limit ? std::max((price - limit) / price * amount, 0.0) : 0;
}

Months MonthsByPeriod(QDate start, QDate end) {
  const LimitPeriod* period = RowOfDay(kPeriods, start);
  // Only the limit of 1997 held for less than a year, so only a year that began before it can meet three.
  int changes = period->from == QDate(1995, 2, 8) ? 2 : 1;
  Months months;
  for (; changes > 0 && period + 1 != std::end(kPeriods) && end >= period[1].from; --changes, ++period) {
    months[period->months] = EvenMonthsBetween(start, period[1].from);
    start = period[1].from;
  }
  months[period->months] = EvenMonthsBetween(start, end);
  return months;
}

struct Expenses {
  double price = 0;
  double ofBusiness = 0;  // 0 when the car wasn't held
  Months months{};
  int monthsHeld = 1;
  double further = 0;  // counts among the shares of the expenses
};

/// Writes the months and both figures of every period, and what is disallowed: nothing where nothing was deducted.
/// `aboveLimit` is the part of the price that is spread over 36 months.
void RestrictExpenses(Row& car, Expenses expenses, int yr1,
                      const std::function<double(const LimitPeriod&)>& aboveLimit) {
  double ofCost = 0, ofExpenses = expenses.further;
  for (const LimitPeriod& period : kPeriods) {
    if (!period.ofCost) continue;
    const int months = expenses.months[period.months];
    const double share = period.ignoresMonths ? 1 : double(months) / std::max(expenses.monthsHeld, 1);
    const double cost = expenses.ofBusiness > 0 ? std::max(aboveLimit(period) / 36 * months, 0.0) : 0;
    const double running = ShareAbove(period.Amount(yr1), expenses.price, expenses.ofBusiness * share);
    car.Set(period.months, months);
    car.Set(period.ofCost, cost);
    car.Set(period.ofExpenses, running);
    ofCost += cost;
    ofExpenses += running;
  }
  car.Set("TOT_FORM1", ofCost);
  car.Set("TOT_FORM4", ofExpenses);
  car.Set("SHORT", ofExpenses > 0 ? std::min(ofExpenses, ofCost) : ofCost);
}

/// An accounting year that ends in 2001 has one limit whatever the months; later ones have none.
double RestrictionOf2001(double price, double expenses, const AccountingYear& year) {
  return year.end.year() == 2001 ? ShareAbove(kLimitOf2001.Amount(year.yr1), price, expenses) : 0;
}

// Lease charges.

struct Days {
  QDate first, last;
  bool Hold(QDate day) const { return first <= day && day <= last; }
};
Days From(QDate first) { return {first, kNever}; }
Days Until(QDate last) { return {{}, last}; }

/// The months from the first rental of the year on go to this counter.
struct RentalRule {
  Days start;  // of the lease within the year
  Days firstRental;
  const char* months;
};

// Of each list the first rule that holds counts.
// clang-format off
const std::vector<RentalRule> kRentalRules[] = {
    {{From({1999, 12, 1}),            From({1999, 12, 1}),            "LDATE_AFTR"},
     {Until({1999, 11, 30}),          From({2000, 12, 1}),            "LDATE_AFTR"},
     {Until({1999, 11, 30}),          From({1999, 12, 1}),            "LDATE_SIXT"},
     {From({1998, 12, 2}),            From({1998, 12, 2}),            "LDATE_SIXT"},
     {Until({1998, 12, 1}),           From({1999, 12, 2}),            "LDATE_SIXT"},
     {Until({1998, 12, 1}),           From({1998, 12, 2}),            "LDATE_FIF2"},
     {From({1997, 12, 3}),            From({1997, 12, 3}),            "LDATE_FIF2"},
     {Until({1997, 12, 2}),           From({1997, 12, 3}),            "LDATE_FIFT"},
     {{{1997, 1, 23}, {1997, 12, 2}}, {{1997, 1, 23}, {1997, 12, 2}}, "LDATE_FIFT"},
     {{{1995, 2, 8}, {1997, 1, 22}},  {{1995, 2, 8}, {1998, 1, 22}},  "LDATE_FOUR"},
     {Until({1995, 2, 7}),            {{1996, 2, 8}, {1998, 1, 22}},  "LDATE_FOUR"},
     {{{1994, 1, 27}, {1995, 2, 7}},  {{1994, 1, 27}, {1996, 2, 7}},  "LDATE_THIR"},
     {Until({1994, 1, 26}),           {{1995, 1, 27}, {1996, 2, 7}},  "LDATE_THIR"},
     {{{1989, 1, 26}, {1992, 1, 29}}, {{1989, 1, 26}, {1993, 1, 29}}, "LDATE_AFTR"},
     {Until({1989, 1, 25}),           {{1990, 1, 26}, {1993, 1, 29}}, "LDATE_AFTR"}},

    {{{{1988, 1, 28}, {1989, 1, 25}}, {{1988, 1, 28}, {1990, 1, 25}}, "LDATE_OTH"},
     {Until({1988, 1, 27}),           {{1989, 1, 28}, {1990, 1, 25}}, "LDATE_OTH"},
     {{{1986, 4, 6}, {1988, 1, 27}},  {{1986, 4, 6}, {1989, 1, 27}},  "LDATE_POST"},
     {Until({1986, 4, 5}),            {{1987, 4, 6}, {1989, 1, 27}},  "LDATE_POST"},
     {Until({1986, 4, 5}),            Until({1987, 4, 5}),            "LDATE_PRE"}}};

/// A lease from before a change of the limit comes under it a year later, which splits the months.
struct Anniversary {
  QDate change;
  const char* before;
  std::vector<std::pair<QDate, const char*>> after;  // from which day on the months go to which counter
};
const Anniversary kAnniversaries[] = {
    {{1995,  2,  8}, "LDATE_THIR", {{{1996,  2,  8}, "LDATE_FOUR"}}},
    {{1997,  1, 23}, "LDATE_FOUR", {{{1998,  1, 23}, "LDATE_FIFT"}, {{1998, 12, 3}, "LDATE_FIF2"}}},
    {{1997, 12,  3}, "LDATE_FIFT", {{{1998, 12,  3}, "LDATE_FIF2"}}},
    {{1998, 12,  2}, "LDATE_FIF2", {{{1999, 12,  2}, "LDATE_SIXT"}}}};

struct LeaseLimit : DatedLimit {
  const char* disallowed;
  QDate yearEndsFrom = {};  // an accounting year that ends earlier has the limit of the line above
};
/// By the day on which the car was leased.
const LeaseLimit kLeaseLimits[] = {
    {{},                        nullptr},
    {{{1992,  1, 30}, 10000},   "LEAS_RES5"},
    {{{1994,  1, 27}, 13000},   "LEAS_RES6"},
    {{{1995,  2,  9}, 14000},   "LEAS_RES7"},
    {{{1997,  1, 23}, 15000},   "LEAS_RES8"},
    {{{1997, 12,  3}, 15500},   "LEAS_RES9"},
    {{{1998, 12,  2}, 16000},   "LEAS_RES10"},
    {{{1999, 12,  1}, 16500},   "LEAS_RES4"},
    {{{2001,  1,  1}},          nullptr},
    {{{2001,  1,  1}, 17000},   "LEAS_RES11", {2001, 1, 1}},
    {{{2002,  1,  1}, 0, 22000}, "LEAS_RES12", {2001, 2, 2}},
    {{{2006,  1,  1}, 0, 23000}, "LEAS_RES12", {2006, 1, 1}}};

/// The oldest limits go by the months of the rentals instead.
const std::tuple<const char*, double, const char*> kOldLeaseLimits[] = {
    {"LDATE_PRE",  3500, "LEAS_RES1"},
    {"LDATE_POST", 4000, "LEAS_RES2"},
    {"LDATE_OTH",  6000, "LEAS_RES3"}};
// clang-format on

const char* const kRentalCounters[] = {"LDATE_PRE",  "LDATE_POST", "LDATE_OTH",  "LDATE_AFTR", "LDATE_TEN",
                                       "LDATE_THIR", "LDATE_FOUR", "LDATE_FIFT", "LDATE_FIF2", "LDATE_SIXT"};
constexpr int kLeaseFigures = 12;

Months MonthsOfRentals(const Holding& lease, QDate firstRental, const AccountingYear& year) {
  const QDate start = lease.StartIn(year), end = lease.EndIn(year);
  Months months;
  if (firstRental < year.start || firstRental > end) return months;
  for (const std::vector<RentalRule>& rules : kRentalRules) {
    const auto rule = std::ranges::find_if(
        rules, [&](const RentalRule& one) { return one.start.Hold(start) && one.firstRental.Hold(firstRental); });
    if (rule != rules.end()) months[rule->months] = EvenMonthsBetween(firstRental, end);
  }
  for (const Anniversary& anniversary : kAnniversaries) {
    if (start >= anniversary.change || !year.Holds(anniversary.change.addYears(1))) continue;
    std::pair<QDate, const char*> part{firstRental, anniversary.before};
    for (const auto& next : anniversary.after) {
      months[part.second] = EvenMonthsBetween(part.first, next.first);
      part = next;
    }
    months[part.second] = EvenMonthsBetween(part.first, end);
    break;
  }
  for (auto& [column, count] : months) count = std::min(count, 12);
  return months;
}

void RestrictLeaseCharges(Row& car, const Holding& lease, const AccountingYear& year) {
  const double price = car.Number("LIST_PRICE");
  const double charges = NetOfPrivateUse(car.Integer("PRIV_PER"), car.Number("LEASE_CHG"));
  Months months = MonthsOfRentals(lease, car.Date("DATE_FIRST"), year);
  std::map<QString, double> disallowed;
  if (year.Holds(car.Date("DATE_FIRST"))) {
    const LeaseLimit* limit = RowOfDay(kLeaseLimits, lease.from);
    while (year.end < limit->yearEndsFrom) --limit;
    if (limit->disallowed) disallowed[limit->disallowed] = ShareAbove(limit->Amount(year.yr1), price, charges);
  }
  if (const int total = Total(months)) {
    for (const auto& [counter, punts, column] : kOldLeaseLimits)
      disallowed[column] = ShareAbove(ConvertPuntAmount(year.yr1, punts), price, charges * months[counter] / total);
  }

  for (const char* counter : kRentalCounters) car.Set(counter, months[counter]);
  double total = 0;
  for (int i = 1; i <= kLeaseFigures; ++i) {
    const QString column = "LEAS_RES" + QString::number(i);
    car.Set(column, disallowed[column]);
    total += disallowed[column];
  }
  car.Set("TOT_RES", total);
  car.Set("LIMIT", 0);
}

}  // namespace

int EvenMonthsBetween(QDate one, QDate other) {
  return int(std::nearbyint(double(std::abs(one.daysTo(other))) * 10 / 304));
}

void RestrictOwnedCar(Row& car, const AccountingYear& year) {
  const Holding holding(car.Date("DAT_ACQ"), car.Date("DAT_GONE"));
  const double cost = car.Number("COST"), privately = car.Number("PRIV_PER");
  const double ofBusiness = NetOfPrivateUse(privately, car.Number("EXPENSE1"));
  const bool hasPeriods = year.end < kLimitOf2001.from;

  Expenses expenses{.price = cost};
  if (hasPeriods && holding.Meets(year)) expenses.months = MonthsByPeriod(holding.StartIn(year), holding.EndIn(year));
  if (Total(expenses.months) > 0) expenses.ofBusiness = privately > 0 ? RoundHalfUp(ofBusiness) : ofBusiness;
  expenses.monthsHeld = EvenMonthsBetween(holding.StartIn(year), holding.EndIn(year));
  RestrictExpenses(car, expenses, year.yr1, [cost](const LimitPeriod& period) { return cost - period.punts; });
  if (!hasPeriods) {
    car.Set("FORM21", RestrictionOf2001(cost, ofBusiness, year));
    car.Set("SOLD", "0");
    car.Set("RES_COST", 0);
    return;
  }

  const bool came = year.Holds(holding.from), went = year.Holds(holding.until);
  const double limit = came || went ? OwnedCarLimit(holding.from, year.yr1) : 0;
  car.Set("SOLD", MovementCode(came, went));
  car.Set("RES_COST", cost < limit ? RoundHalfUp(cost) : limit);
}

void RestrictLeasedCar(Row& car, const AccountingYear& year) {
  const Holding lease(car.Date("DATE_LEAS"), car.Date("DATE_END"));
  const double price = car.Number("LIST_PRICE");
  const bool hasPeriods = year.end < kLimitOf2001.from;

  Expenses expenses{.price = price};
  if (lease.Meets(year)) {
    if (hasPeriods) expenses.months = MonthsByPeriod(lease.StartIn(year), lease.EndIn(year));
    if ((hasPeriods ? Total(expenses.months) : year.Months()) > 0)
      expenses.ofBusiness = RoundHalfUp(NetOfPrivateUse(car.Integer("PRIV_PER"), RoundHalfUp(car.Number("EXPENSE1"))));
  }
  expenses.monthsHeld = EvenMonthsBetween(lease.StartIn(year), lease.EndIn(year));
  expenses.further = RestrictionOf2001(price, expenses.ofBusiness, year);
  car.Set("FORM21", expenses.further);
  RestrictExpenses(car, expenses, year.yr1, [&](const LimitPeriod& period) {
    const double above = price - period.Amount(year.yr1);
    return &period == kPeriods ? RoundHalfUp(above) : above;
  });
  RestrictLeaseCharges(car, lease, year);
}
