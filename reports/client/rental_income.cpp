// Income from land and property in the State: the properties, and what was spent on them.
#include "facts/property.h"
#include "reports/frame/schedule_report.h"

namespace {
// Farmland is left out altogether, and land only when it is an exempt farm lease. An exempt lease
// entered under another type is still listed, and the note below the totals is for such rows.
bool IsListed(const Row& row) {
  const QString type = row.Text("TYPE");
  return type != "Farmland" && !(type == "Land" && IsExemptFarmLease(row));
}

bool IsInDesignatedArea(const Row& row) {
  // Static, so the list is built at the first call and kept for the rows that follow.
  static const QStringList kTypes = {"Leased Industrial Building", "Urban Renewal Outside Dublin",
                                     "Urban Renewal in Dublin", "Custom House Docks"};
  return kTypes.contains(row.Text("TYPE")) && row.Number("EXCAP_OTH") > 0;
}

void PrintCaseVRentalIncome() {
  std::vector<Row> listed;
  bool hasRows = false;
  for (const Row& row : ReportRows("PROPERTY")) {
    if (IsListed(row)) listed.push_back(row);
    hasRows = hasRows || IsListed(row) || IsInDesignatedArea(row);
  }
  const std::vector<Row> allowances = ReportRows("C5CAPALL");
  const bool hasAllowances = !allowances.empty();
  // Allowances alone are enough for a report; the sheet of properties then has no rows above them.
  if (!hasRows && !hasAllowances) return TFRMREPORTLAYOUT::TellNoData();

  TFRMREPORTLAYOUT report("Case V Rental Income", {.schedule = "Schedule 11.2a",
                                                   .heading = "Income for Period ended " + YearOfReport().endText});
  report.Title("Income From Land and Property in the State");
  ScheduleSheet sheet(report, {{"Address", "AD1"},
                               {"Type", "TYPE"},
                               {"Self/\nSpouse", "SELF"},
                               {"Date\nAcquired", "DAT_ACQ"},
                               {"Income", "INCOME", "0.00", Split::Sum},
                               {"Losses", "TO1_LOSS", "0.00", Split::Sum}});
  bool hasExemption = false;
  for (const Row& row : listed) {
    // The row carries the first line of the address, so the other two must be printed straight
    // after it.
    sheet.Add(row);
    report.Lines({row.Text("AD2"), row.Text("AD3")});
    // Remembered over all rows, so that the note appears once however many exempt leases there
    // are.
    hasExemption = hasExemption || IsExemptFarmLease(row);
  }
  sheet.Totals("Report Totals  ");
  if (hasExemption)
    report.Note(
        {{"NOTE  The above Income Figures are displayed before the deduction of the Farm Land Exemption (Sec 10 FA 85)",
          6}});

  if (hasAllowances) {
    report.Title("Summary Case V Capital Allowances");
    // These headings must keep the order of the columns read below: PY, EXUSE, EXOTH, BB and CF.
    report.Columns({{"Self/\nSpouse"},
                    {"Prior\nYear", Place::Decimal},
                    {"Set Against\nThis Income", Place::Decimal},
                    {"Used Against\nOther Income", Place::Decimal},
                    {"To Prior Year", Place::Decimal},
                    {"Carried\nFoward", Place::Decimal}});
    // The suffix completes the column name: PY is read for Self and PYSP for Spouse. Both are
    // taken from the first row of C5CAPALL, which exists because hasAllowances was checked.
    for (const auto& [name, suffix] : {std::pair("Self", ""), {"Spouse", "SP"}}) {
      PrintTexts texts = {name};
      for (const QString column : {"PY", "EXUSE", "EXOTH", "BB", "CF"})
        texts.push_back(FormatFixed(allowances.front().Number(column + suffix)));
      report.Row(std::move(texts));
    }
  }
  report.Show();
}

// Shows one statement for all taxable properties together: every figure is the sum of a column
// over them, and no property is listed by itself.
void PrintRentalIncomeAndExpenditure() {
  // An entry here is both printed as a line and added to the total expenses.
  const std::pair<const char*, const char*> expenditure[] = {{"Rent", "RENT"},
                                                             {"Rates", "RATES"},
                                                             {"Repairs", "REPAIRS"},
                                                             {"Insurance", "INSURANCE"},
                                                             {"Management Expenses", "MANAG_EXPS"},
                                                             {"Interest", "INTEREST"},
                                                             {"Letting Expenses", "LETT_EXPS"},
                                                             {"Other", "OTHER"},
                                                             {"Designated Area Relief", "DES_AREA"}};
  // The filter is applied as the rows are read, so rent that is not taxable enters none of the
  // sums.
  const std::vector<Row> properties = ReportRows("PROPERTY", IsTaxableRent);
  if (properties.empty()) return TFRMREPORTLAYOUT::TellNoData();
  const auto sum = [&](const char* column) { return SumOf(properties, column); };

  TFRMREPORTLAYOUT report("Rental Income And Expenditure", {.schedule = "Schedule 11.2a"});
  report.Title("Rental Income and Expenditure for the Period Ended " + YearOfReport().endText);
  report.Columns({{""}, {"", Place::Decimal}});
  report.Row({"Gross Rent", NumberToText(sum("GROSSRENTR"))});
  report.Group("Less Expenditure");
  double total = 0;
  for (const auto& [caption, column] : expenditure) {
    report.Row({caption, NumberToText(sum(column))});
    total += sum(column);
  }
  // Net income is the sum of the INCOME column as stored. It is not worked out from the gross rent
  // and the expenses printed above, so a change to the list of expenditure does not alter it.
  const double income = sum("INCOME");
  report.Total({"Total Expenses", NumberToText(total)});
  report.Total({"Net Rental Income/(Loss)", NumberToText(income)});
  // Repeats the net income as the report total and asks for the other currency in all cases, not
  // by the year.
  PrintTotals(report, "Report Totals  ", {income}, OtherCurrency::Always);
  report.Show();
}

// Two reports share this source file; each is registered under its own class name with the
// function that prints it.
const ReportClass kCaseV("TFrmRepCaseVRentalIncome", PrintCaseVRentalIncome);
const ReportClass kExpenditure("TFrmRepRentalIncomeAndExp", PrintRentalIncomeAndExpenditure);
}  // namespace
