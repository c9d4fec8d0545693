/*
 * Works out the adjusted trading profit from the profit per accounts and builds the lines of the
 * printed computation along the way. Run calls the steps in the order of the sheet; each step adds
 * its lines, and Count and SetProfit change the running profit and write it on the line added
 * last. A line must therefore come before the amount it stands for. The order of steps matters to
 * the result too: stock relief is capped by the profit so far, and scaling and averaging work on
 * what the steps before them left.
 */
#include "business/profit/profit_computation.h"

#include "business/profit/adjusted_profit.h"
#include "business/profit/profit_items.h"
#include "common/numbers.h"
#include "common/row_lists.h"

namespace {
constexpr int kAdd = 1, kLess = -1;
// Both dates still belong to the period they close: there is no clawback for year ends from 6
// April 1993 to 31 December 2002.
const QDate kOldStockReliefEnd(1993, 4, 5), kClawbackAgainAfter(2002, 12, 31);

/// Cars with the same private share have one line; its percentage is that of the last of them.
struct CarLine {
  double charge = 0, percent = 0, restricted = 0;
  // A charge of 2,000 at 25 percent with 300 restricted gives 500 + 300 = 800.
  double Disallowed() const { return charge * percent / 100 + restricted; }
};

// A percentage outside 0 to 100 shares slot 0 with the cars that have no private use.
int PercentSlot(int percent) { return percent >= 0 && percent <= 100 ? percent : 0; }

// Charges of 1,000 and 600, both at 25 percent, make one line of 1,600. The map puts the lines in
// rising order of percentage. Cars without a charge are passed over, and a line whose charges
// cancel out is dropped at the end.
std::map<int, CarLine> CarLines(const std::vector<Row>& cars, const char* charge, const char* restricted = nullptr) {
  std::map<int, CarLine> lines;
  for (const Row& car : cars) {
    if (car.Number(charge) == 0) continue;
    CarLine& line = lines[PercentSlot(car.Integer("PRIV_PER"))];
    line.charge += car.Number(charge);
    line.percent = car.Number("PRIV_PER");
    if (restricted) line.restricted += car.Number(restricted);
  }
  std::erase_if(lines, [](const auto& slot) { return slot.second.charge == 0; });
  return lines;
}

/// What is disallowed of a car's running expenses because of its cost, under all limits.
double CarRestriction(const Row& car, int yr1) {
  // Numbers of the FORM columns that go in pairs, each reduced to one figure by LowerRestriction.
  // Columns 7, 8 and 21 are missing here because they are weighed against each other below.
  static constexpr std::pair<int, int> kPairs[] = {{1, 4},   {2, 5},   {3, 6},   {9, 10}, {11, 12},
                                                   {13, 14}, {15, 16}, {17, 18}, {19, 20}};
  const auto form = [&](int number) { return car.Number("FORM" + QString::number(number)); };
  // Of the limit of 16,500, too, the lower figure counts in the years in which it held.
  const bool hasBoth = (yr1 == 1999 || yr1 == 2000) && form(7) != 0;
  // In 1999, with 400 in FORM7 and 300 in FORM8, the lower 300 is taken; with 350 in FORM21 the
  // sum then starts from the higher 350. In other years FORM7 plays no part.
  const double ofExpenses = hasBoth ? std::min(form(7), form(8)) : form(8);
  double sum = ofExpenses == 0 ? form(21) : std::max(ofExpenses, form(21));
  for (const auto& [oneThird, expenses] : kPairs) sum += LowerRestriction(form(oneThird), form(expenses));
  return sum;
}

// Stops at 11 because LEAS_RES12 is already counted by LeasePrivate; taking it here as well would
// add it back twice.
double LeaseRestriction(const Row& car) {
  double sum = 0;
  for (int limit = 1; limit <= 11; ++limit) sum += car.Number("LEAS_RES" + QString::number(limit));
  return sum;
}

/// What the limits in euro disallow, too: the sheets that practices have on file show it there, and it is added back in
/// either place.
double LeasePrivate(const Row& car) {
  return car.Number("LEAS_RES12") + car.Number("PRIV_PER") * car.Number("LEASE_CHG") / 100;
}

/// A fall in stock takes back relief that was given before, with a tenth on top as far as that was given too.
double StockClawback(const Row& farm, QDate yearEnd) {
  if (yearEnd > kOldStockReliefEnd && yearEnd <= kClawbackAgainAfter) return 0;
  const double decrease = farm.Number("OPEN_ST") - farm.Number("CLOSE_ST");
  // Stock falling from 12,000 to 10,000 is a decrease of 2,000, and its tenth is 200. If relief
  // exceeds earlier clawbacks by 1,100, an eleventh of that is 100, so 2,100 is taken back. The
  // PRE_10 figures cap this: 5,000 less 3,500 would leave 1,500. A negative result becomes 0.
  const double addition = std::min(decrease / 10, (farm.Number("STK_RELIEF") - farm.Number("STK_CLAW")) / 11);
  return std::max(0.0, std::min(decrease + addition, farm.Number("PRE_10_TOT") - farm.Number("PRE_10_REC")));
}

/// Relief for a rise in stock; it never makes a loss.
double StockRelief(const Row& farm, QDate yearEnd, double profit) {
  const double increase = farm.Number("CLOSE_ST") - farm.Number("OPEN_ST");
  // Up to the first date the share is 1.1 for everyone; QUALIFIER decides between the whole and a
  // quarter only after it.
  const double share = yearEnd <= kOldStockReliefEnd ? 1.1 : farm.Text("QUALIFIER") == "Y" ? 1 : 0.25;
  // A rise of 4,000 at a quarter gives 1,000, but a profit of 600 limits it to 600, and a loss
  // gives 0. The stock must have risen, as std::clamp needs an upper bound not below the lower
  // one; FarmStock calls this only then.
  return std::clamp(profit, 0.0, increase * share);
}

class Computation {
 public:
  Computation(const Business& business, const AccountingYear& year)
      : business_(business),
        year_(year),
        additions_(business.OnlyRow("AP_ADD")),
        deductions_(business.OnlyRow("AP_LESS")),
        cars_(business.Rows("AP_MOTOR")),
        leased_(RowsWith(cars_, IsLeased)) {}

  // To be called once for each object, since it moves the lines out.
  ProfitComputation Run();

 private:
  void Line(ProfitLine::Kind kind, const QString& caption = {}, std::vector<double> amounts = {});
  void Blank(int lines = 1);
  /// The line above makes the profit so much.
  void SetProfit(double profit) { profit_ = lines_.back().profit = profit; }
  /// It adds an amount to the profit, or takes it off.
  void Count(int sign, double amount);
  void Item(int sign, const QString& caption, double amount);
  void Items(int sign, const Row& amounts, std::span<const ProfitItem> items);
  void Section(int sign, const QString& header, const Row& amounts, std::span<const ProfitItem> items);
  void CloseSection();

  void ExpenditureHeader(bool withColumns);
  void PrivateShares();
  void MotorExpenses();
  void LeasingCharges();
  void Appropriations();
  void Deductions();
  void FarmStock(const Row& farm);
  void PartnersSalaries(const Partnership& partnership);
  void ScaleToTwelveMonths();
  void FarmAverage(const Row& farm);

  const Business business_;
  const AccountingYear year_;
  const Row additions_, deductions_;
  // cars_ must stay before leased_: members are initialised in the order of declaration, and
  // leased_ is picked out of cars_.
  const std::vector<Row> cars_, leased_;
  std::vector<ProfitLine> lines_;
  double profit_ = 0;    // so far
  double subtotal_ = 0;  // of the section
  // Shared by the four steps that come under one heading; the first with something to show prints
  // it.
  bool expenditureHeaderShown_ = false;
};

// The same test as in Items, above 0, so that no header is printed over an empty section.
bool HasItems(const Row& amounts, std::span<const ProfitItem> items) {
  return std::ranges::any_of(items, [&](const ProfitItem& item) { return amounts.Number(item.column) > 0; });
}

void Computation::Line(ProfitLine::Kind kind, const QString& caption, std::vector<double> amounts) {
  lines_.push_back({.kind = kind, .caption = caption, .amounts = std::move(amounts), .profit = profit_});
}

void Computation::Blank(int lines) {
  for (int i = 0; i < lines; ++i) Line(ProfitLine::Blank);
}

// The subtotal grows by the plain amount whichever way the profit goes. Taking off 500 from 10,000
// leaves a profit of 9,500 and a subtotal higher by 500.
void Computation::Count(int sign, double amount) {
  subtotal_ += amount;
  SetProfit(profit_ + sign * amount);
}

void Computation::Item(int sign, const QString& caption, double amount) {
  Line(ProfitLine::Item, caption, {amount});
  Count(sign, amount);
}

// Amounts of 0 or less are neither shown nor counted. A sub-heading is printed when it differs
// from the last one printed; pointers are compared, not texts, so items of one group must share
// the same string and stand together. An item with a source also carries the AP_OTHER rows it is
// made of.
void Computation::Items(int sign, const Row& amounts, std::span<const ProfitItem> items) {
  const char* above = nullptr;
  for (const ProfitItem& item : items) {
    const double amount = amounts.Number(item.column);
    if (amount <= 0) continue;
    if (item.above && item.above != above) Line(ProfitLine::Text, above = item.above);
    Line(item.source ? ProfitLine::List : ProfitLine::Item, item.caption, {amount});
    if (item.source) lines_.back().details = business_.Rows("AP_OTHER", {{"SOURCE", item.source}});
    Count(sign, amount);
  }
}

void Computation::Section(int sign, const QString& header, const Row& amounts, std::span<const ProfitItem> items) {
  if (!HasItems(amounts, items)) return;
  if (sign == kLess) Blank();
  Line(ProfitLine::Header, header);
  Items(sign, amounts, items);
  CloseSection();
}

// The reset is needed even when no line is printed, or amounts would run on into the next section.
void Computation::CloseSection() {
  if (subtotal_ > 0) Line(ProfitLine::Subtotal, {}, {subtotal_});
  subtotal_ = 0;
}

// The exchange tests and sets the flag in one go, so later calls do nothing. Column heads are left
// out when the appropriations are the first to need the heading, as their lines have a single
// amount.
void Computation::ExpenditureHeader(bool withColumns) {
  if (std::exchange(expenditureHeaderShown_, true)) return;
  Line(ProfitLine::Room);
  Line(ProfitLine::Header, "ADD : Expenditure Not Exclusively For Trade");
  Line(withColumns ? ProfitLine::ColumnHeads : ProfitLine::Blank);
}

void Computation::PrivateShares() {
  for (const PrivateShare& item : kPrivateShares) {
    if (additions_.Number(item.charge) <= 0) continue;
    ExpenditureHeader(true);
    // The stored disallowed amount is what counts; charge and percentage are only shown beside it.
    const double disallowed = additions_.Number(item.disallowed);
    Line(ProfitLine::PrivateShare, item.caption,
         {additions_.Number(item.charge), additions_.Number(item.percent), disallowed});
    Count(kAdd, disallowed);
  }
}

void Computation::MotorExpenses() {
  // Taken over all cars, leased ones included, because those have running expenses as well.
  const double restriction = SumOf(cars_, [this](const Row& car) { return CarRestriction(car, year_.yr1); });
  if (SumOf(cars_, "EXPENSE1") == 0 && restriction == 0) return;
  ExpenditureHeader(true);
  Line(ProfitLine::Text, "    Motor Expenses");
  for (const auto& [slot, line] : CarLines(cars_, "EXPENSE1")) {
    Line(ProfitLine::PrivateShare, {}, {line.charge, line.percent, line.Disallowed()});
    Count(kAdd, line.Disallowed());
  }
  Blank();
  Item(kAdd, year_.yr1 < 1997 ? "    -Sec. 32FA 1976" : "    -S376 TCA 1997", restriction);
}

void Computation::LeasingCharges() {
  if (SumOf(leased_, "LEASE_CHG") == 0) return;
  ExpenditureHeader(true);
  Blank();
  Line(ProfitLine::Text, "    Leasing Charges()");
  for (const auto& [slot, line] : CarLines(leased_, "LEASE_CHG", "LEAS_RES12"))
    Line(ProfitLine::PrivateShare, {}, {line.charge, line.percent, line.Disallowed()});
  // Counted once, car by car, so that each car's own percentage applies and not the one its line
  // shows. The new profit therefore stands only on the last of these lines.
  Count(kAdd, SumOf(leased_, LeasePrivate));
  Blank();
  Item(kAdd, year_.yr1 < 1997 ? "    -Sec.27FA 1973" : "    -S377 TCA 1997", SumOf(leased_, LeaseRestriction));
}

void Computation::Appropriations() {
  if (!HasItems(additions_, kAppropriations)) return;
  ExpenditureHeader(false);
  Line(ProfitLine::Text, "    Profit Appropriations");
  Items(kAdd, additions_, kAppropriations);
}

// The whole lease charge comes off here, while LeasingCharges has added back the part not allowed.
// Of a charge of 4,000 with 1,000 private and 500 restricted, 2,500 is deducted in the end.
void Computation::Deductions() {
  const double leaseCharges = SumOf(leased_, "LEASE_CHG");
  if (leaseCharges > 0 || HasItems(deductions_, kTaxDeductibleItems)) {
    Blank();
    Line(ProfitLine::Header, "LESS : Tax Deductible Items");
    if (leaseCharges > 0) Item(kLess, "    Leasing Charges", leaseCharges);
    Items(kLess, deductions_, kTaxDeductibleItems);
    CloseSection();
  }
  Section(kLess, "LESS : Non Trade Income", deductions_, kNonTradeIncome);
}

// Must follow the deductions, as the relief is limited by the profit reached so far. Equal stocks
// take the second branch, where the decrease is 0 and the clawback comes to 0, so nothing is
// printed.
void Computation::FarmStock(const Row& farm) {
  if (farm.Number("CLOSE_ST") > farm.Number("OPEN_ST")) {
    Blank();
    Line(ProfitLine::Header, "LESS : STOCK RELIEF");
    Item(kLess, "     Relief", StockRelief(farm, year_.end, profit_));
  } else if (const double clawback = StockClawback(farm, year_.end); clawback != 0) {
    Blank();
    Line(ProfitLine::Header, "ADD : STOCK CLAWBACK");
    Item(kAdd, "     Clawback", clawback);
  }
}

void Computation::PartnersSalaries(const Partnership& partnership) {
  if (!partnership.hasPartners) return;
  Blank();
  Line(ProfitLine::Room);
  Line(ProfitLine::Header, "PLUS : Partners Salaries");
  Item(kAdd, "     Partner Salaries", partnership.salaries);
}

void Computation::ScaleToTwelveMonths() {
  const int months = year_.Months();
  if (months <= 12) return;
  // A profit of 30,000 for 15 months becomes 24,000. Periods of 12 months or less are left as they
  // are.
  const double scaled = profit_ * 12 / months;
  Line(ProfitLine::ResultRule);
  Line(ProfitLine::Result, "    " + FormatFixed(profit_) + " x 12/" + FormatFixed(months) + " ", {scaled});
  SetProfit(scaled);
  Line(ProfitLine::ResultRule);
}

void Computation::FarmAverage(const Row& farm) {
  const double remainder = farm.Number("PL_1_PART");
  // Up to four amounts are divided by three, because the remainder fills up a current period
  // shorter than 12 months. 9,000 + 12,000 + 10,000 + 2,000 = 33,000 gives 11,000.
  const double sum = farm.Number("PL_3") + farm.Number("PL_2") + profit_ + remainder;
  Line(ProfitLine::Room);
  Line(ProfitLine::Text, "  Averaging Of Farm Profits");
  Line(ProfitLine::Item, "      Adjusted Profit/Loss - Penultimate Year", {farm.Number("PL_3")});
  Line(ProfitLine::Item, "      Adjusted Profit/Loss - Last Year", {farm.Number("PL_2")});
  Line(ProfitLine::Item, "      Adjusted Profit/Loss - Current Year", {profit_});
  if (remainder != 0) Line(ProfitLine::Item, "      Adjusted Profit/Loss -  Remainder of Year", {remainder});
  Line(ProfitLine::Sum, "      Total", {sum});
  Blank();
  Line(ProfitLine::Result, "    Average for Three Years", {sum / 3});
  SetProfit(sum / 3);
  Line(ProfitLine::ResultRule);
  Blank();
  Line(ProfitLine::Result, "    Adjusted Trading Profit/Loss Farm Average Total", {profit_});
}

ProfitComputation Computation::Run() {
  const std::vector<Row> farms = business_.Rows("AP_FARM");
  const Partnership partnership(business_);
  // Set directly, since SetProfit writes to the last line and there is none yet.
  profit_ = business_.OnlyRow("AP_PROFI").Number("P_PER_AC");
  Line(ProfitLine::Result, "  Profit/Loss per accounts", {profit_});
  Blank(3);

  Section(kAdd, "ADD : Disallowable Items", additions_, kDisallowableItems);
  Section(kAdd, "ADD : Partially Disallowable Items", additions_, kPartiallyDisallowableItems);
  PrivateShares();
  MotorExpenses();
  LeasingCharges();
  Appropriations();
  // Closes the section that the four calls above build together; they count amounts but print no
  // subtotal of their own.
  CloseSection();
  Deductions();
  if (!farms.empty()) FarmStock(farms.front());
  PartnersSalaries(partnership);

  Blank();
  Line(ProfitLine::Result, "  Adjusted Trading Profit/Loss ", {profit_});
  Blank(3);
  Line(ProfitLine::Room);
  ScaleToTwelveMonths();
  // Taken after scaling and before averaging, which overwrites profit_. Without averaging both
  // figures returned are the same.
  const double beforeAveraging = profit_;
  if (!farms.empty()) {
    Blank();
    if (farms.front().Text("AVG_YN") == "Y") FarmAverage(farms.front());
    Line(ProfitLine::ClosingRule);
  }
  // The partners' profit is worked out from the final figure, after any averaging.
  return {std::move(lines_), beforeAveraging, profit_, partnership.PartnersProfit(profit_)};
}
}  // namespace

ProfitComputation ComputeProfit(const Business& business, const AccountingYear& year) {
  return Computation(business, year).Run();
}
