/*
 * Supplies the reports on foreign income with exchange rates and with the totals that depend on
 * them. The rates are read for the client of the report, shown as facts in the head, and used
 * again when the totals are converted. The totals functions work on the sums a ScheduleSheet has
 * gathered, so they come after its rows.
 */
#include "reports/frame/foreign_rates.h"

#include "common/exchange_rates.h"

double SterlingRateOfReport() { return GetSterlingExchangeRate(ReportClient()); }

// The first row with exactly this country counts. An empty result means there is no such row,
// which callers can tell from a rate of 1.
std::optional<double> FindCountryRate(const QString& country) {
  for (const Row& rate : ReportRows("P_REST"))
    if (rate.Text("COUNTRY") == country) return RateOrOne(rate.Number("EXCHANGE"));
  return {};
}

// An unlisted country gets 1, which leaves its amounts unconverted.
double CountryRateOfReport(const QString& country) { return FindCountryRate(country).value_or(1); }

// Reads the table itself, so that a missing row shows as "Not Defined" and not as some rate.
static ReportFacts RateFacts(const std::function<QString(double)>& format) {
  const std::vector<Row> rates = ReportRows("STERLING");
  return {{"Exchange Rate:", rates.empty() ? "Not Defined" : format(rates.front().Number("EXCHANGE"))}};
}

ReportFacts SterlingFacts() {
  return RateFacts([](double rate) { return FormatFixed(rate, 4); });
}

ReportFacts StoredSterlingFacts() { return RateFacts(NumberToText); }

QString IrishEquivalent() {
  return YearOfReport().currency.CurrencyTitle + " Equivalent " + YearOfReport().currency.CurrencySymbol;
}

void SterlingTotals(ScheduleSheet& sheet, const QString& caption, const QString& equivalent) {
  const double rate = SterlingRateOfReport();
  // Each total is followed at once by its converted note, so the order of these calls is the order
  // on the page.
  for (const auto& [name, whose] : {std::pair("Self ", ScheduleSheet::Self),
                                    {"Spouse ", ScheduleSheet::Spouse},
                                    {"Report ", ScheduleSheet::Both}}) {
    sheet.Total(name + caption, whose);
    sheet.Note(equivalent, whose, rate);
  }
  // Two conversions in one rate, from sterling to the year's currency and on to the other: 0.8 and
  // 0.5 give 0.4.
  if (HasOtherCurrency())
    sheet.Note(YearOfReport().currency.EquivalentCaption, ScheduleSheet::Both, rate * YearOfReport().otherRate);
}

// Here the persons get no converted line; the other currency is given for both together.
void CountryTotals(ScheduleSheet& sheet, const QString& blank) {
  sheet.Total(WithSymbol("Self Totals" + blank), ScheduleSheet::Self);
  sheet.Total(WithSymbol("Spouse Totals" + blank), ScheduleSheet::Spouse);
  sheet.Total(WithSymbol("Report Totals" + blank), ScheduleSheet::Both);
  if (HasOtherCurrency())
    sheet.Note(YearOfReport().currency.EquivalentCaption, ScheduleSheet::Both, YearOfReport().otherRate);
}

QString CountryAndPerson(const Row& row) { return row.Text("COUNTRY").toUpper() + " :  " + row.Text("SELF").toUpper(); }

void PrintAccount(ScheduleSheet& sheet, const Row& row, QDate intermediariesSince) {
  const QDate opened = row.Date("DAT_ACC_OP");
  // An account without a valid opening date counts as having no intermediary.
  const bool hasIntermediary = opened.isValid() && opened >= intermediariesSince;
  // The columns are cleared in a copy before anything is printed, so they vanish from the row and
  // from the address lines below it, while the account's own address remains.
  Row shown = row;
  if (!hasIntermediary)
    for (const char* column : {"INIT_AMT", "INT_NAME", "INT_ADD1", "INT_ADD2", "INT_ADD3"}) shown.Clear(column);
  sheet.Add(shown);
  for (const auto& [address, intermediary] : {std::pair("AD1", "INT_ADD1"), {"AD2", "INT_ADD2"}, {"AD3", "INT_ADD3"}})
    sheet.Below(shown.Text(address), shown.Text(intermediary));
}
