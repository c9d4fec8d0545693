#include "reports/frame/foreign_rates.h"

#include "common/sums.h"

static OrvoQueryPtr ClientYear(const char* table) {
  return OpenClientYearQuery(table, session.CurrentRefNo, false, session.DBConnectStr, session.CurrentTaxYear);
}

static ReportFacts RateFacts(const std::function<QString(double)>& format) {
  const auto rates = ClientYear("STERLING");
  const bool known = rates->RecordCount() > 0;
  return {{"Exchange Rate:", known ? format(rates->FieldByName("EXCHANGE").Number()) : "Not Defined"}};
}

ReportFacts SterlingFacts() {
  return RateFacts([](double rate) { return FormatFixed(rate, 4); });
}

ReportFacts StoredSterlingFacts() { return RateFacts(NumberToText); }

QString IrishEquivalent() {
  return session.CurrentCurrency.CurrencyTitle + " Equivalent " + session.CurrentCurrency.CurrencySymbol;
}

void SterlingTotals(ScheduleSheet& sheet, const QString& caption, const QString& equivalent) {
  const double rate = SterlingRate();
  for (const auto& [name, whose] : {std::pair("Self ", ScheduleSheet::Self),
                                    {"Spouse ", ScheduleSheet::Spouse},
                                    {"Report ", ScheduleSheet::Both}}) {
    sheet.Total(name + caption, whose);
    sheet.Note(equivalent, whose, rate);
  }
  if (HasOtherCurrency())
    sheet.Note(session.CurrentCurrency.EquivalentCaption, ScheduleSheet::Both, rate * session.CurrencyRate);
}

void CountryTotals(ScheduleSheet& sheet, const QString& blank) {
  sheet.Total(WithSymbol("Self Totals" + blank), ScheduleSheet::Self);
  sheet.Total(WithSymbol("Spouse Totals" + blank), ScheduleSheet::Spouse);
  sheet.Total(WithSymbol("Report Totals" + blank), ScheduleSheet::Both);
  if (HasOtherCurrency())
    sheet.Note(session.CurrentCurrency.EquivalentCaption, ScheduleSheet::Both, session.CurrencyRate);
}

QString CountryAndPerson(const Row& row) { return row.Text("COUNTRY").toUpper() + " :  " + row.Text("SELF").toUpper(); }

void PrintAccount(ScheduleSheet& sheet, const Row& row, QDate intermediariesSince) {
  const QDate opened = row.Date("DAT_ACC_OP");
  const bool hasIntermediary = opened.isValid() && opened >= intermediariesSince;
  Row shown = row;
  if (!hasIntermediary)
    for (const char* column : {"INIT_AMT", "INT_NAME", "INT_ADD1", "INT_ADD2", "INT_ADD3"}) shown.Clear(column);
  sheet.Add(shown);
  for (const auto& [address, intermediary] : {std::pair("AD1", "INT_ADD1"), {"AD2", "INT_ADD2"}, {"AD3", "INT_ADD3"}})
    sheet.Below(shown.Text(address), shown.Text(intermediary));
}
