/*
 * Supplies the pieces that the reports on the registers have in common: choosing between whole and
 * part figures, two standard layouts, and the notice about a short accounting period. The layouts
 * print at once, while WholeOrPart returns a function to be called for each row.
 */
#include "business/allowances/register_reports.h"

#include "common/dates.h"

// Captures by value, so the result holds its own copy of the register and of both functions and
// can outlive this call.
Shown WholeOrPart(const AssetRegister& assets, Shown whole, Shown part) {
  return [=](const Row& asset) { return assets.IsPartlyDisposed(asset) ? part(asset) : whole(asset); };
}

void PrintFixedAssetRegister(const AssetRegister& assets, const QString& title) {
  BusinessReport report(title, assets.table,
                        {kAssetReference, kAssetDescription, Totalled("Adjusted\nCost", Less("COST", "COSTP")),
                         Totalled("Original\nCost", Less("COSTORIG", "COSTP"))});
  report.List([&](const Row& asset) { return assets.IsStillHeld(asset); });
  report.ShowWithTotals();
}

void PrintNetClaims(const QString& title, const std::vector<std::pair<QString, double>>& lines, double total) {
  TFRMREPORTLAYOUT report(title, BusinessHead());
  report.Title(title);
  report.Columns({{""}, {"", Place::Decimal}});
  for (const auto& [caption, amount] : lines) report.Row(AmountTexts(caption, {amount}, "#"));
  PrintTotals(report, "Report Totals ", {total}, OtherCurrency::OfTheYear, "#");
  report.Show();
}

// A van sold in part gives its COSTP, a restricted car the sum of COSTP1 to COSTP5, and a vehicle
// not sold in part 0.
double OfPartSold(const Row& vehicle, const QString& column) {
  if (!kMotorVehicles.IsPartlyDisposed(vehicle)) return 0;
  return IsRestrictedCar(vehicle) ? SumOfSets(vehicle, column) : vehicle.Number(column);
}

// Empty when either date is unset or the period's share by months is no smaller than the short
// year's, so callers print a notice only when there is a value.
std::optional<int> MonthsOfShortPeriod() {
  const Business business = Business::Selected();
  const Row trade = business.OnlyRow("TRADE");
  const AccountingYear year{trade.Date("YR_BEGIN"), trade.Date("YEAR_END"), business.client.Yr1()};
  // In the short tax year nine months cut nothing further.
  if (!IsDateSet(year.start) || !IsDateSet(year.end) || year.ByMonths(1) >= year.ShortYearShare()) return {};
  return year.Months();
}

void PrintShortPeriodNotice(PrintFlow& report) {
  if (const std::optional<int> months = MonthsOfShortPeriod())
    report.Text(QString("Please note that as the accounting period has a span of %1 Months\n"
                        "Wear and Tear claims have been time apportioned by the fraction %1 /12")
                    .arg(*months));
}
