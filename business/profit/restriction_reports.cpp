// What is added back for cars that cost more than the limit of their time: limit by limit, and all together.
#include "business/allowances/register_reports.h"
#include "business/profit/adjusted_profit.h"
#include "platform/forms/messages.h"

namespace {
const QString kNoCars = "No Data On File For Restriction.Press Any Key To Continue.";
constexpr const char* kNoLeases = "No Data On File For Restriction.Press Any Key To Continue";
constexpr const char* kNoLeasesAtAll = "No Data On File For Restrictions.Press Any Key To Continue";

/// A limit on the cost of a car, and the columns of AP_MOTOR that hold a car's figures under it. The two highest limits
/// have no months, and one amount for the expenses or none.
struct CostLimit {
  double pounds, euro;
  const char *months, *oneThird, *expenses, *lease;
  // Null stands for the message kNoCars.
  const char* noLeases = nullptr;
  const char* leaseReport = nullptr;  // where it has a report of its own

  // The row of 16,500 pounds counts as 16,500 up to yr1 2000 and as 20,950.67 from 2001. The year
  // is looked up at each call, so one constant table serves both currencies.
  double Amount() const { return YearOfReport().yr1 < 2001 ? pounds : euro; }
  /// "16,500", "20,950.67"
  QString Caption() const { return Mask(Amount() == std::floor(Amount()) ? "#,##0" : "#,##0.00").Text(Amount()); }
  /// In the title of its reports.
  QString Title() const { return " Subject To The " + (months ? NumberToText(Amount()) : Caption()) + " Restriction"; }
  // Needs the column oneThird, which the 22,000 limit lacks, so callers test for it first. Where
  // expenses is null, oneThird holds the whole amount.
  double Disallowed(const Row& car) const {
    return expenses ? LowerRestriction(car.Number(oneThird), car.Number(expenses)) : car.Number(oneThird);
  }
};

// The summary prints its lines in this order.
constexpr CostLimit kLimits[] = {
    {10000, 12697.38, "DATE_TEN", "FORM9", "FORM10", "LEAS_RES5", kNoLeases},
    {13000, 16506.59, "DATE_THIRT", "FORM11", "FORM12", "LEAS_RES6", kNoLeases},
    {14000, 17776.33, "DATE_FOURT", "FORM13", "FORM14", "LEAS_RES7", kNoLeases},
    {15000, 19046.07, "DATE_FIFT", "FORM15", "FORM16", "LEAS_RES8", kNoLeasesAtAll},
    {15500, 19680.94, "DATE_FIF2", "FORM17", "FORM18", "LEAS_RES9", kNoLeasesAtAll},
    {16000, 20315.80, "DATE_SIXT", "FORM19", "FORM20", "LEAS_RES10", kNoLeasesAtAll},
    {16500, 20950.67, "DATE_AFTER", "FORM7", "FORM8", "LEAS_RES4", kNoLeases},
    {17000, 21585.55, nullptr, "FORM21", nullptr, "LEAS_RES11", nullptr, "TFrmAP_Rep_disallowlease_17000"},
    {22000, 22000, nullptr, nullptr, nullptr, "LEAS_RES12", nullptr, "TFrmAP_Rep_disallowlease_22000"},
};

bool IsOwned(const Row& car) { return car.Text("CAR") == "O"; }

ReportHead Head() { return BusinessHead("ADJUSTED PROFIT"); }

// When no car passes the test, the text noData is shown and no preview opens.
void PreviewCars(const QString& title, std::vector<ReportColumn> columns, const RowTest& isListed,
                 const QString& noData) {
  BusinessReport report(title, "AP_MOTOR", std::move(columns), Head());
  if (report.List(isListed) == 0) return ShowError(noData);
  report.Sheet().Total("Totals");
  report.Preview();
}

// Puts the columns that identify a car before the figures. An owned car shows its cost and any
// other its list price, under one heading.
std::vector<ReportColumn> WithCar(const std::vector<ReportColumn>& figures) {
  std::vector<ReportColumn> columns = {
      {"Registration", "REG_NO"},
      {"Owned\\\nLeased", [](const Row& car) { return IsOwned(car) ? "Owned" : "Leased"; }},
      {"Cost\\\nList Price", [](const Row& car) { return car.Number(IsOwned(car) ? "COST" : "LIST_PRICE"); }, "0.00"}};
  columns.insert(columns.end(), figures.begin(), figures.end());
  return columns;
}

// A limit without months lists the cars with an amount above 0. The others list a car as soon as
// it has months under the limit, even if nothing is disallowed for it.
void PrintMotorExpenses(const CostLimit& limit) {
  const QString title = "Motor Expenses" + limit.Title();
  if (!limit.months)
    return PreviewCars(
        title, WithCar({{"Expenses", limit.oneThird, "00.00", Split::Sum}}),
        [&](const Row& car) { return car.Number(limit.oneThird) > 0; },
        "No Data On File For Restriction. Press Any Key To Continue.");
  PreviewCars(
      title,
      WithCar({{"Relevant\nMonths", limit.months, "0"},
               {"One Third", limit.oneThird, "0.00", Split::Sum, "Restriction"},
               {"Expenses", limit.expenses, "0.00", Split::Sum, "Restriction"},
               {"Actual", [&](const Row& car) { return limit.Disallowed(car); }, "0.00", Split::Sum, "Restriction"}}),
      [&](const Row& car) { return car.Number(limit.months) != 0; }, kNoCars);
}

// Lists a leased car when its disallowed amount under this limit isn't 0; having months under the
// limit isn't enough.
void PrintLeaseCharges(const CostLimit& limit) {
  const char* mask = limit.leaseReport ? "00.00" : "#";
  PreviewCars(
      "Disallowed Lease Charges" + limit.Title(),
      {{"Registration", "REG_NO"},
       {"List Price", "LIST_PRICE", mask, Split::Sum},
       {"Total", "LEASE_CHG", mask, Split::Sum, "Lease Charge"},
       {"Disallowed", limit.lease, mask, Split::Sum, "Lease Charge"}},
      [&](const Row& car) { return IsLeased(car) && car.Number(limit.lease) != 0; },
      limit.noLeases ? limit.noLeases : kNoCars);
}

void PrintSummaryOfRestrictions() {
  const std::vector<Row> cars = Business::Selected().Rows("AP_MOTOR");
  if (cars.empty()) return ShowError("No Relevant Data On File For This Report.Press Any Key To Continue.");
  TFRMREPORTLAYOUT report("Summary of Motor Expenses Restricted", Head());
  report.Title("Summary of Motor Expenses Restricted");
  report.Columns({{""}, {"", Place::Decimal}});
  // ofGroup starts again with each group, while addedBack runs through all of them. Groups of 500,
  // 200 and 100 end with 800 added back.
  double addedBack = 0, ofGroup = 0;
  const auto line = [&](const QString& caption, double amount) {
    report.Row(AmountTexts(caption, {amount}));
    ofGroup += amount;
    addedBack += amount;
  };
  // Prints the group's sum and sets it back to 0 in one step, so that the next group doesn't take
  // it over.
  const auto closeGroup = [&] { report.Total(AmountTexts("", {std::exchange(ofGroup, 0)})); };

  for (const auto& [kind, isOfKind] : {std::pair("Owned", &IsOwned), {"Leased", &IsLeased}}) {
    report.Group(QString("Disallowed Motor Expenses: %1 Cars").arg(kind));
    for (const CostLimit& limit : kLimits) {
      // The restriction is worked out car by car and then added up; working it out from the totals
      // of the columns could give another amount.
      const auto disallowed = [&](const Row& car) { return limit.Disallowed(car); };
      // The 22,000 limit has no amount for motor expenses, so each kind of car gets eight lines,
      // while the leasing charges below get nine.
      if (limit.oneThird) line("Lower of Restrictions (" + limit.Caption() + ")", SumOf(cars, disallowed, isOfKind));
    }
    closeGroup();
  }
  report.Group("Disallowed Leasing Charges");
  for (const CostLimit& limit : kLimits) line(limit.Caption() + " Restriction", SumOf(cars, limit.lease, IsLeased));
  closeGroup();
  report.Gap();
  report.Total(AmountTexts("Total Added Back in Computation", {addedBack}));
  report.Preview();
}

/// SOLD says so only of cars in accounts up to 2000; later ones have the date alone.
void PrintMovements(const QString& kind, bool (*hasMoved)(const Row&), const char* date) {
  // An owned car is listed when hasMoved accepts it or when the given date falls in this
  // accounting year; one of the two is enough. Leased cars stay out.
  const AccountingYear year = Business::Selected().Year();
  PreviewCars(
      "Motor Vehicles Expenses - Current Year " + kind,
      {{"Reg. No.", "REG_NO"},
       Totalled("Cost", "COST"),
       Totalled("Restricted\nCost", "RES_COST"),
       {"Date\nAcquired", "DAT_ACQ"}},
      [&](const Row& car) { return IsOwned(car) && (hasMoved(car) || year.Holds(car.Date(date))); },
      "No Data On File For Current Year " + kind + ".Press Any Key To Continue.");
}

/// The menu names a limit's report with the limit in the currency of the year: "TFrmAP_Rep_MotorExp(20950.67)".
struct LimitReports {
  LimitReports() {
    // The functions made here run after the loop has ended. They refer to the element of kLimits
    // itself, so this has to stay a reference: a copy would be gone by then.
    for (const CostLimit& limit : kLimits) {
      const auto expenses = [&limit] { PrintMotorExpenses(limit); };
      const auto leases = [&limit] { PrintLeaseCharges(limit); };
      if (limit.leaseReport) {
        ReportClass(limit.leaseReport, leases);
        // The name can be fixed because 17,000 is the one limit with both a lease report of its
        // own and an amount for motor expenses. A second such limit would take the same name.
        if (limit.oneThird) ReportClass("TFrmAp_Rep_MotorExp_17000_Restrict", expenses);
        continue;
      }
      // Both names lead to the same report: the limit of 16,500 answers to 16500 and to 20950.67,
      // and Amount picks the currency by the year when the report runs.
      for (const QString& amount : {FormatFixed(limit.pounds, 0), FormatFixed(limit.euro)}) {
        ReportClass(qPrintable("TFrmAP_Rep_MotorExp(" + amount + ")"), expenses);
        ReportClass(qPrintable("TFrmAp_Rep_DisallowLease(" + amount + ")"), leases);
      }
    }
  }
};

// Exists for its constructor, which enters the reports as the program starts. kLimits is a
// compile-time constant and so is ready by then.
const LimitReports kLimitReports;
const ReportClass kSummary("TFRMAP_Rep_MotorExpensesRestrict", PrintSummaryOfRestrictions);
const ReportClass kAdditions("TFrmAP_Rep_MotorExp_Additions",
                             [] { PrintMovements("Additions", CameInYear, "DAT_ACQ"); });
const ReportClass kDisposals("TFrmAp_Rep_MotorExp_Disposals",
                             [] { PrintMovements("Disposals", WentInYear, "DAT_GONE"); });
}  // namespace
