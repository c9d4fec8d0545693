// Every personal allowance and tax credit of the year, each in the column in which that year gives it.
#include "reports/client/allowances_summary.h"

#include "computation/tax_situation.h"
#include "reports/frame/report_layout.h"

// Looks every item up by name in the claimed items, the reliefs or the credits, lists the lines in
// their printing order and finally drops those with neither amount. The Personal line is never
// dropped, because its allowance is set even when it is zero. PrintSummaryOfAllowances counts on
// that when it erases the first line.
std::vector<AllowanceLine> AllowanceLines(const TaxSituation& situation, double homeCarer) {
  using Line = AllowanceLine;
  const int year = situation.yr1;
  const auto find = [](const char* name, const TaxItems& items) {
    // A name that is not in the list yields a default TaxItem and no error, so a misspelt name
    // here goes unnoticed.
    const auto found = std::ranges::find(items, name, &TaxItem::name);
    return found == items.end() ? TaxItem() : *found;
  };
  const auto claimed = [&](const char* name) { return find(name, situation.claimed).Total(); };
  const auto relieved = [&](const char* name) { return find(name, situation.reliefs).Total(); };
  // Before 2001 a credit stands here as the amount on which the standard rate is given.
  const auto credited = [&](const char* name) {
    // Where the figure is looked up and where it is printed change in different years. In 2000
    // rent paid still comes from the claimed items, yet creditFrom(2000, ...) already puts it in
    // the credit column.
    return year < 2001 ? claimed(name) : find(name, situation.credits).Total();
  };

  // Zero becomes a missing amount, which leaves the column empty and lets the line be dropped at
  // the end.
  const auto shown = [](double amount) { return amount != 0 ? std::optional(amount) : std::nullopt; };
  const auto credit = [&](const char* caption, double amount) { return Line{caption, shown(amount)}; };
  const auto allowance = [&](const char* caption, double amount) { return Line{caption, {}, shown(amount)}; };
  // An allowance in the years before, a credit from then on.
  const auto creditFrom = [&](int first, const char* caption, double amount) {
    // Fills one column only. With first = 1999, Age is an allowance in 1998 and a credit in 1999.
    return year < first ? allowance(caption, amount) : credit(caption, amount);
  };
  // Unlike the helpers above, this keeps a zero as an amount, so such a line survives the clean-up
  // at the end. Only the credit can be missing, namely before 1999.
  const auto both = [&](const char* caption, const char* ofCredit, const char* ofAllowance) {
    return Line{caption, year < 1999 ? std::nullopt : std::optional(credited(ofCredit)), claimed(ofAllowance)};
  };

  Line parent = both("Single/Widowed Parent", "One-parent family", "Single or widowed parent");
  // The allowance may be dereferenced because both() always sets it, while the credit needs a
  // fallback. An emptied line has no amounts and is removed below with the others.
  if (parent.credit.value_or(0) + *parent.allowance <= 0) parent = {};
  // Both amounts are set, so if just one side is adjusted the other still prints as a zero under
  // the two-decimal mask.
  Line adjustments{"Adjustments", claimed("Adjustment of credits"), claimed("Adjustment of allowances"), "0.00"};
  if (*adjustments.credit == 0 && *adjustments.allowance == 0) adjustments = {};
  // Fetched ahead of the list because it also decides the caption of the next line. If nothing is
  // maintained, the first of the two lines disappears and the second must carry the full wording
  // instead of the indented continuation.
  const double maintained = credited("Dependent relative");
  // Kept as an item rather than a total, since the taxpayer and the spouse get separate lines.
  const TaxItem prsi = find("PRSI", situation.claimed);

  std::vector<Line> lines = {
      both("Personal", "Personal", "Personal allowance"),
      parent,
      creditFrom(1999, "Age", credited("Age")),
      {"Blind Person's", shown(credited("Blind person")), shown(claimed("Blind person and guide dog"))},
      creditFrom(2000, "Incapacitated Children", credited("Incapacitated child")),
      creditFrom(2000, "Dependent Relative - Maintained by Taxpayer", maintained),
      creditFrom(2000,
                 maintained != 0 ? "                  - On Whom The Taxpayer Depends"
                                 : "Dependent Relative - On Whom The Taxpayer Depends",
                 credited("Relative on whom the taxpayer depends")),
      allowance("Housekeeper", relieved("Carer of an incapacitated person")),
      creditFrom(2000, "PAYE Taxpayer", RoundHalfEven(credited("PAYE"))),
      creditFrom(2000, "PAYE Spouse", RoundHalfEven(credited("PAYE, spouse"))),
      allowance("PRSI Taxpayer", prsi.self),
      allowance("PRSI Spouse", prsi.spouse),
      creditFrom(2000, "Rent Payable For Private Accommodation", credited("Rent paid")),
      creditFrom(2000, "Service Charges", RoundHalfEven(credited("Service charges"))),
      creditFrom(2000, "College Fees", credited("College fees")),
      allowance("Home Alarms", claimed("Home alarm")),
      allowance("Gifts to Approved Bodies", relieved("Gifts to approved bodies")),
      allowance("Permanent Health Insurance", situation.self.healthInsurance + situation.spouse.healthInsurance),
      creditFrom(2000, "Medical Insurance Relief", credited("Medical insurance")),
      allowance("Unreimbursed Medical Expenses", relieved("Medical expenses")),
      credit("Gifts to Designated Schools", RoundHalfEven(credited("Gifts to schools"))),
      adjustments,
      credit("Home Carers", RoundHalfEven(homeCarer)),
      credit("Trade Union Subscription", RoundHalfEven(credited("Trade union subscription"))),
  };
  std::erase_if(lines, [](const Line& line) { return !line.credit && !line.allowance; });
  return lines;
}

namespace {
double QueryHomeCarerCredit() { return ReportRow("COMP_PAR").Number("HC_CREDIT"); }

void PrintSummaryOfAllowances() {
  const ClientYear client = ReportClient();
  std::vector<AllowanceLine> lines = AllowanceLines(GatherTaxSituation(client), QueryHomeCarerCredit());
  // Takes out the Personal line by its position, so that line has to stay first. This comes before
  // the test for data, so personal amounts alone then do not make a report.
  if (LoadMarStatRec(client).NO_CRED) lines.erase(lines.begin());
  const auto isFilled = [&](std::optional<double> AllowanceLine::*column) {
    return std::ranges::any_of(lines, [&](const AllowanceLine& line) { return IsAmount((line.*column).value_or(0)); });
  };
  if (!isFilled(&AllowanceLine::credit) && !isFilled(&AllowanceLine::allowance))
    return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);

  // From 1999 the credit column is shown even if empty. Before that it needs an amount, which can
  // come from lines such as Blind Person's or Gifts to Designated Schools.
  const bool hasCredits = YearOfReport().yr1 >= 1999 || isFilled(&AllowanceLine::credit);
  TFRMREPORTLAYOUT report("Summary of Allowances", IncomeHead("Schedule 11.43"));
  report.Title("Summary");
  report.Columns({{"Description"}, {hasCredits ? "Tax Credits" : "", Place::Decimal}, {"Allowances", Place::Decimal}});
  double credits = 0, allowances = 0;
  for (const AllowanceLine& line : lines) {
    const auto text = [&](std::optional<double> amount) { return amount ? Mask(line.mask).Text(*amount) : QString(); };
    report.Row({line.caption, text(line.credit), text(line.allowance)});
    credits += line.credit.value_or(0);
    allowances += line.allowance.value_or(0);
  }
  // Rows have three cells in either case. Without credits the caption spans two of them, so that
  // the allowance total still falls under its own column.
  if (hasCredits)
    PrintTotals(report, "Report Totals  ", {credits, allowances});
  else
    PrintTotals(report, {"Report Totals  ", 2}, {allowances});
  report.Show();
}

const ReportClass kClass("TFrmRepSummaryofAllowances", PrintSummaryOfAllowances);
}  // namespace
