// All income from other countries in the year's currency, with the rates at which it was converted.
#include "facts/abroad.h"
#include "platform/forms/messages.h"
#include "reports/frame/foreign_rates.h"

namespace {
// Pairs the name shown under Type with the kind that knows its table and its gross column. The
// items are listed in this order.
constexpr std::pair<const char*, foreign_income::Kind> kKinds[] = {
    {"Interest", foreign_income::kInterest}, {"Distribution", foreign_income::kDistributions},
    {"Trade", foreign_income::kTrades},      {"Employment", foreign_income::kEmployments},
    {"Rental", foreign_income::kRents},      {"Other", foreign_income::kOther}};

/// The rows of all kinds in the same columns. Those of a country without a rate stay in its currency, with a message.
std::vector<Row> ConvertedItems() {
  std::vector<Row> items;
  for (const auto& [name, kind] : kKinds) {
    for (const Row& row : ReportRows(kind.table)) {
      // The rate is looked up for each row, so a country without one brings up the message once
      // for each of its rows.
      const std::optional<double> rate = FindCountryRate(row.Text("COUNTRY"));
      if (!rate) ShowInformation("ERROR : Cannot find Country in Exchange rate table :" + row.Text("COUNTRY"));
      // Foreign amounts are divided by the rate, which is thus the foreign currency for one unit
      // of the year's own: 150 at a rate of 1.5 becomes 100. Irish tax is taken as it stands.
      items.push_back({{"TYPE", name},
                       {"COUNTRY", row.Get("COUNTRY")},
                       {"SELF", row.Get("SELF")},
                       {"GROSS", row.Number(kind.gross) / rate.value_or(1)},
                       {"FOR_TAX", ForeignTaxOf(row) / rate.value_or(1)},
                       {"IRE_TAX", IrishTaxOf(row)}});
    }
  }
  return items;
}

// Reads the sums that the sheet has gathered, so it must run after the last row is added. They
// come in the order of the summed columns, gross, foreign tax and Irish tax, and the headings here
// must keep to that order.
void PrintTotalsByPerson(PrintFlow& report, const ScheduleSheet& sheet) {
  // A rate of 1 leaves the sums as they are; the other currency uses the same line with its own
  // rate as the divisor.
  const auto line = [&](const QString& caption, ScheduleSheet::Whose whose, double rate) {
    PrintTexts texts = {caption, whose == ScheduleSheet::Self ? "Self" : "Spouse"};
    for (const double sum : sheet.Sums(whose)) texts.push_back(FormatFixed(sum / rate));
    return texts;
  };
  report.Title("Totals");
  report.Columns(
      {{""}, {"Recipient"}, {"Gross", Place::Decimal}, {"Foreign Tax", Place::Decimal}, {"Irish Tax", Place::Decimal}});
  report.Total(line(WithSymbol("Report Totals "), ScheduleSheet::Self, 1));
  // The caption is empty because this line continues the one for Self.
  report.Total(line("", ScheduleSheet::Spouse, 1));
  if (!HasOtherCurrency()) return;
  const ReportYear year = YearOfReport();
  report.Note(line(year.currency.EquivalentCaption, ScheduleSheet::Self, year.otherRate));
  report.Note(line("", ScheduleSheet::Spouse, year.otherRate));
}

void PrintOtherCountriesSummary() {
  // The conversion comes before the report is opened, so its messages about missing rates appear
  // first.
  const std::vector<Row> items = ConvertedItems();
  if (items.empty()) return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);
  TFRMREPORTLAYOUT report("Other Countries Summary", IncomeHead("Schedule 11.8"));
  report.Title("Income From Outside the Great Britian & Northern Ireland");
  ScheduleSheet sheet(report, {{"Type", "TYPE"},
                               {"Country", "COUNTRY"},
                               {"Recipient", "SELF"},
                               {"Gross", "GROSS", "0.00", Split::Sum},
                               {"Foreign Tax", "FOR_TAX", "0.00", Split::Sum},
                               {"Irish Tax", "IRE_TAX", "0.00", Split::Sum}});
  for (const Row& item : items) sheet.Add(item);
  PrintList(report, "Rates of Foreign Exchange", ReportRows("P_REST"),
            {{"Country", "COUNTRY"}, {"Currency", "CURRENCY"}, {"Rate", "EXCHANGE", "0.0000"}});
  PrintTotalsByPerson(report, sheet);
  report.Show();
}

const ReportClass kClass("TFrmRepOtherCountriesSummary", PrintOtherCountriesSummary);
}  // namespace
