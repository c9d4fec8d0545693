// Trades, professions and partnerships: income, losses, and the review of the short tax year 2001.
#include "reports/frame/schedule_report.h"

namespace {
// Adds the three columns ending in 309. The Losses schedule prints this same sum as S 309 until
// 1997 and as S 382 from 1998.
double Losses382(const Row& row) {
  return row.Number("LOSSES_309") + row.Number("CY_LOSS309") + row.Number("CY_318_309");
}
// The counterpart for the columns ending in 307, headed S 307/318 until 1997 and S 381/392 from
// 1998.
double Losses381(const Row& row) {
  return row.Number("LOSSES_307") + row.Number("CY_LOSS307") + row.Number("CY_318_307");
}
double AgainstCaseI(const Row& row) { return row.Number("CYCLAIM307") + row.Number("CYCLAIM309"); }
// ADJ_PROFIT is held without the artists' exempt income, so that is added back for the column:
// 20000 and 5000 print as 25000.
double ProfitWithArtists(const Row& row) { return row.Number("ADJ_PROFIT") + row.Number("ARTEX"); }

// Returns finished text, because a zero has to read "None". Its column therefore has the mask "#",
// which lets text through as it is, where "0.00" would format a number.
QString UnusedAllowances(const Row& row) {
  const double unused = row.Number("CAP_FWD");
  return unused == 0 ? "None" : FormatFixed(unused);
}

/// Here the letter case of SELF doesn't count.
bool IsClientsTrade(const Row& row) { return row.Text("SELF").compare("Self", Qt::CaseInsensitive) == 0; }

// Prints without counting, so the sheet gathers no sums from trades. PrintTradeIncome adds up its
// own, and the Losses schedule has an empty total function.
void PrintTrade(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Print(row);
  report.Lines({row.Text("COMP_NAM"), row.Text("AD1"), row.Text("AD2"), row.Text("AD3")});
}

void PrintTradeIncome() {
  const std::vector<Row> rows = ReportRows("TRADE");
  if (rows.empty()) return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);
  TFRMREPORTLAYOUT report(
      "Trade Income",
      {.schedule = "Schedule 11.1", .heading = "Income For Period Ended " + YearOfReport().endText, .landscape = true});
  report.Title("Trade Partnership Profession or Vocation Income");
  // The first three columns hold text, which is why the captions of the totals below take 3
  // columns. A column added or moved here also needs a change in sums, in amounts and in those
  // captions.
  ScheduleSheet sheet(report, {{"Description", "TYPE"},
                               {"Period\nEnd", "YEAR_END"},
                               {"Self/\nSpouse", "SELF"},
                               {"Adjusted\nProfit", ProfitWithArtists, "0.00"},
                               {"Balancing\nCharges", "BAL_CHG", "0.00"},
                               {"Capital Allowances\nUsed Against Profit", "C_Y_CLAIM", "0.00"},
                               {"Unused Capital\nAllowances\nB/F From P/Y", UnusedAllowances, "#"},
                               {"S 382\nLosses", Losses382, "0.00"},
                               {"S 381/392\nLosses", Losses381, "0.00"},
                               {"Amount Against\nCase I/II", AgainstCaseI, "0.00"},
                               {"Amount Against\nOther Income", "TOT_LOSS2", "0.00"}});

  // The profit is kept without the artists' income, since the totals of a person include it and
  // the report totals don't.
  struct Person {
    double profit = 0, artists = 0, withheld = 0;
  } self, spouse;
  std::array<double, 7> sums = {};  // from balancing charges on
  for (const Row& row : rows) {
    PrintTrade(sheet, report, row);
    if (!row.IsEmpty("PTAX_REF")) report.Lines({"Tax Ref : " + row.Text("PTAX_REF")});
    if (!row.IsEmpty("CESSDATE")) report.Lines({"Date of Cessation: " + row.Text("CESSDATE")});
    // Whatever isn't the client's counts for the spouse, an empty SELF included.
    Person& person = IsClientsTrade(row) ? self : spouse;
    person.profit += row.Number("ADJ_PROFIT");
    person.artists += row.Number("ARTEX");
    person.withheld += row.Number("NET_CREDIT");
    // The order is that of the columns from Balancing Charges to the last one, as the totals are
    // placed by position alone. The array must be as long as sums, whose size bounds the loop.
    const std::array amounts = {row.Number("BAL_CHG"), row.Number("C_Y_CLAIM"), row.Number("CAP_FWD"),  Losses382(row),
                                Losses381(row),        AgainstCaseI(row),       row.Number("TOT_LOSS2")};
    for (size_t i = 0; i < sums.size(); ++i) sums[i] += amounts[i];
  }

  for (const auto& [name, person] : {std::pair("Self:", self), {"Spouse:", spouse}}) {
    // The total matches the printed column, and the note below it tells how much of that is
    // exempt: 25000, then less 5000. Both persons get their three lines, with zeros for one who
    // has no trade.
    report.Total({{name, 3}, FormatFixed(person.profit + person.artists)});
    report.Note({{"Less Artists Exempt Income:", 3}, FormatFixed(person.artists)});
    report.Note({{"Withholding Tax", 3}, FormatFixed(person.withheld)});
  }
  // Builds a line across all eleven columns: the caption over three, the profit, then the seven
  // sums. Amounts are divided by the rate, so 1 leaves them in the year's currency. The profit
  // here is without artists' income: 20000 where the line of the person says 25000.
  const auto line = [&](const QString& caption, double rate) {
    PrintTexts texts = {{caption, 3}, FormatFixed((self.profit + spouse.profit) / rate)};
    for (const double sum : sums) texts.push_back(FormatFixed(sum / rate));
    return texts;
  };
  const double withheld = self.withheld + spouse.withheld;
  const QString other = YearOfReport().currency.EquivalentCaption;
  report.Total(line(WithSymbol("Report Totals "), 1));
  if (HasOtherCurrency()) report.Note(line(other, YearOfReport().otherRate));
  report.Total({{"Withholding Tax", 3}, FormatFixed(withheld)});
  // The tax withheld has no column of its own, so it is converted apart from the line above, by
  // the same rate.
  if (HasOtherCurrency()) report.Note({{other, 3}, FormatFixed(withheld / YearOfReport().otherRate)});
  report.Show();
}

/// What the short tax year 2001 changed, for all trades of each person.
void PrintReviewOfIncomeTax() {
  const QString year = YearOfReport().code;
  const std::pair<const char*, QString> lines[] = {
      {"ADJPROF_01", year + " adjusted profit for the corresponding period"},
      {"PROFASS_01", "Profits assessed in " + year + " year of assessment"},
      {"ADDINC_01", "Additional Income Assessable " + year},
      {"ADDTAX_01", "Additional Income Tax Due"}};
  // There is no check for missing trades here: without any, the four lines and the total are
  // printed with zeros.
  TFRMREPORTLAYOUT report("Review of Income Tax", IncomeHead("Schedule 11.1B"));
  report.Title("Review of Income Tax");
  report.Columns({{"Detail"}, {"Self", Place::Decimal}, {"Spouse", Place::Decimal}, {"Total", Place::Decimal}});
  // Reads TRADE anew for each column and owner. The owner must match exactly, letter case
  // included, unlike in IsClientsTrade.
  const auto sum = [](const char* column, const char* owner) {
    return SumOf(ReportRows("TRADE", [&](const Row& row) { return row.Text("SELF") == owner; }), column);
  };
  double allSelf = 0, allSpouse = 0;
  const auto texts = [](const QString& caption, double self, double spouse) {
    return PrintTexts{caption, NumberToText(self), NumberToText(spouse), NumberToText(self + spouse)};
  };
  // The totals add up all four lines, income and tax alike, per person. The last column is worked
  // out from the two others in texts.
  for (const auto& [column, caption] : lines) {
    const double self = sum(column, "Self"), spouse = sum(column, "Spouse");
    report.Row(texts(caption, self, spouse));
    allSelf += self;
    allSpouse += spouse;
  }
  report.Total(texts("Report Totals ", allSelf, allSpouse));
  report.Show();
}

const ReportClass kIncome("TFRMREPORTTRADEINCOME", PrintTradeIncome);
const ReportClass kReview("TfrmRepReviewOfIncomeTax", PrintReviewOfIncomeTax);

// The two loss columns are listed twice with years that don't overlap, so that a report has one
// pair of them under the section numbers of its year.
const ScheduleReports kReports({
    {.className = "TFRMREPORTTRADEINCOMELOSSES",
     .table = "TRADE",
     .schedule = "Schedule 11.1",
     .title = "Losses",
     .columns = {{"Description", "TYPE"},
                 {"Self/\nSpouse", "SELF"},
                 ReportColumn{"S 309\nLosses", Losses382, "0.00"}.Until(1997),
                 ReportColumn{"S 307/318\nLosses", Losses381, "0.00"}.Until(1997),
                 ReportColumn{"S 382\nLosses", Losses382, "0.00"}.From(1998),
                 ReportColumn{"S 381/392\nLosses", Losses381, "0.00"}.From(1998),
                 {"Other Income\nOffset", [](const Row& row) { return row.Number("TOT_LOSS2") > 0 ? "Y" : "N"; }},
                 {"Amount Against\nCase I/II", AgainstCaseI, "0.00"},
                 {"Amount Against\nOther Income", "TOT_LOSS2", "0.00"}},
     .noData = kNoRelevantData,
     .row = PrintTrade,
     .total = [](ScheduleSheet&) {}},
});
}  // namespace
