// Reports on the register of motor vehicles: additions, disposals, the year's claims and their summary.
#include "business/allowances/register_reports.h"
#include "platform/forms/messages.h"

namespace {
const QString kTitle = "Restricted & Unrestricted Motor Vehicles - Capital Allowances - ";

bool IsStillHeld(const Row& vehicle) { return kMotorVehicles.IsStillHeld(vehicle); }

void PrintAdditions() {
  BusinessReport report(kTitle + "Additions", kMotorVehicles.table,
                        {{"Registration", "REG_NO"},
                         {"Date\nAcquired", "DAT_ACQ"},
                         Totalled("Original\nCost", "COSTORIG"),
                         Totalled("Adjusted\nCost", "COST"),
                         Totalled("Restricted\nCost", "RES_COST"),
                         Totalled("Allowable\nCost", "COSTALOW")});
  report.List(CameInYear);
  report.ShowWithTotals();
}

/// A vehicle with the figures of the part that was sold in the place of its own.
Row AsPartSold(const Row& vehicle) {
  // Works on a copy, so the register's row keeps its own figures. BAL_ALL and BAL_CHG stay, as
  // they already are those of the part and its sets.
  Row part = CopyToPrint(vehicle);
  for (const QString column : {"COST", "WDV", "A_PROCDS"}) part.Set(column, OfPartSold(vehicle, column + "P"));
  // These have no counterpart for the part sold, and the figures of the whole row would mislead
  // beside it.
  for (const char* column : {"COSTORIG", "COSTALOW"}) part.Clear(column);
  return part;
}

/// Of the restricted cars that were sold out of a row, the first; empty columns when none is named.
Row FirstCarSold(const Row& part) {
  // Builds a row out of each numbered set in turn, under the column names that the report prints,
  // and stops at the first with a cost or proceeds.
  for (int set = 1; set <= kDisposalSets; ++set) {
    const Row car = PaymentOf(part, set,
                              {{"DAT_ACQ", "DACQP"},
                               {"COST", "COSTP"},
                               {"WDV", "WDVP"},
                               {"A_PROCDS", "A_PROCDSP"},
                               {"BAL_ALL", "BAL_ALLP"},
                               {"BAL_CHG", "BAL_CHGP"}});
    if (car.Number("COST") != 0 || car.Number("A_PROCDS") != 0) return car;
  }
  return {{"REG_NO", part.Get("REG_NO")}};
}

void PrintDisposal(ScheduleSheet& sheet, const Row& vehicle) {
  if (!kMotorVehicles.IsPartlyDisposed(vehicle)) return sheet.Add(vehicle);
  const Row part = AsPartSold(vehicle);
  // The line shown and the row counted differ for restricted cars: the line is the first car sold,
  // while the totals take the figures of the whole part.
  sheet.Print(HasDisposalSets(vehicle) ? FirstCarSold(part) : part);
  sheet.Count(part);
}

void PrintDisposals() {
  const std::vector<Row> trades = ReportRows("TRADE");
  // Comes before front(), which is undefined on an empty vector; the first row gives the
  // accounting year.
  if (trades.empty()) return ShowError(kNoData);
  const AccountingYear year{trades.front().Date("YR_BEGIN"), trades.front().Date("YEAR_END")};
  BusinessReport report("Restricted & Unrestricted Motor Vehicles Capital Allowances - Disposals", kMotorVehicles.table,
                        {{"Vehicle", "REG_NO"},
                         {"Purchase\nDate", "DAT_ACQ"},
                         Totalled("Original\nCost", "COSTORIG"),
                         Totalled("Adjusted\nCost", "COST"),
                         Totalled("Allowable\nCost", "COSTALOW"),
                         Totalled("Tax W.D.V.", "WDV"),
                         Totalled("Proceeds", "A_PROCDS"),
                         Totalled("Balancing\nAllowances", "BAL_ALL"),
                         Totalled("Balancing\nCharges", "BAL_CHG")});
  // With a roll over, a date of disposal within the year is enough to be listed, even without
  // IsDisposed. The two lists can't overlap, as one needs ClaimsRollOver and the other its
  // opposite.
  const std::vector<Row> rolled = RowsWith(report.TableRows(), [&](const Row& vehicle) {
    return ClaimsRollOver(vehicle) &&
           (IsDisposed(vehicle) || (!vehicle.IsEmpty("DAT_GONE") && year.Holds(vehicle.Date("DAT_GONE"))));
  });
  const std::vector<Row> others =
      RowsWith(report.TableRows(), [](const Row& vehicle) { return IsDisposed(vehicle) && !ClaimsRollOver(vehicle); });
  if (rolled.empty() && others.empty()) return report.TellNoData();
  report.Section("Disposals Claiming Roll Over.");
  for (const Row& vehicle : rolled) PrintDisposal(report.Sheet(), vehicle);
  report.Section("Disposals Not Claiming Roll Over.");
  for (const Row& vehicle : others) PrintDisposal(report.Sheet(), vehicle);
  // The sums are complete only after both loops. As the rows went to the sheet directly, the
  // totals are printed here too, and plain Show ends the report.
  PrintTotals(report, {"Report Totals ", 2}, report.Sheet().Sums(), OtherCurrency::Always, "#");
  report.Show();
}

// TAXI is tested first, as in RateOfVehicle, so a taxi is shown as such whatever IsRestrictedCar
// says.
const char* KindOf(const Row& vehicle) {
  return vehicle.Logical("TAXI") ? "Taxi" : IsRestrictedCar(vehicle) ? "Restricted" : "Unrestricted";
}

QString RateOf(const Row& vehicle) { return NumberToText(RateOfVehicle(vehicle)) + '%'; }

auto WithoutPartSold(const QString& column) {
  // The copy of column made by [=] matters, as the caller's string is a temporary. With a COST of
  // 10000 of which 4000 was sold, 6000 is shown.
  return [=](const Row& vehicle) { return vehicle.Number(column) - OfPartSold(vehicle, column + "P"); };
}

// C_Y_CLAIM is stored net of private use while both values are gross, so opening value less claim
// need not equal closing value. The part sold is taken off at the start because the closing value
// leaves it out as well.
void PrintCurrentYearClaims() {
  const ReportYear year = YearOfReport();
  BusinessReport report(kTitle + "Current Year Claims", kMotorVehicles.table,
                        {{"Vehicle", "REG_NO"},
                         {"Purchase\nDate", "DAT_ACQ"},
                         {"Type", KindOf},
                         {"Rate", RateOf},
                         {"Adjusted\nCost", WithoutPartSold("COST"), "#"},
                         {"Allowable\nCost", "COSTALOW", "#"},
                         Totalled("WDV at\n" + year.startText, WithoutPartSold("WDV")),
                         Totalled("Current\nYear Claim", "C_Y_CLAIM"),
                         Totalled("WDV at\n" + year.endText, "WDV_FD")});
  report.List(IsStillHeld);
  report.ShowWithTotals();
}

void PrintSummaryOfNetClaims() {
  const std::vector<Row> vehicles = kMotorVehicles.Assets(Business::Selected());
  if (vehicles.empty()) return TFRMREPORTLAYOUT::TellNoData();
  // Claims count the vehicles still held, balances all vehicles. The net can be negative: claims
  // of 5000 and allowances of 1000 against charges of 7000 give -1000.
  const double claims = SumOf(vehicles, "C_Y_CLAIM", IsStillHeld);
  const double allowances = SumOf(vehicles, "BAL_ALL"), charges = SumOf(vehicles, "BAL_CHG");
  const double net = claims + allowances - charges;
  PrintNetClaims(kTitle + "Summary of Net Claims",
                 {{"Total of Wear and Tear Claims :", claims},
                  {"Total Balancing Allowance :", allowances},
                  {"Total Balancing Charges :", charges},
                  {"Net Claims :", net}},
                 net);
}

// Each pairs a class name with its report during static initialisation; nothing here calls the
// print functions otherwise.
const ReportClass kAdditions("TfrmRepCap2010", PrintAdditions);
const ReportClass kDisposals("TfrmRepCap2011", PrintDisposals);
const ReportClass kClaims("TfrmRepCap2012", PrintCurrentYearClaims);
const ReportClass kSummary("TfrmRepCap2013", PrintSummaryOfNetClaims);
}  // namespace
