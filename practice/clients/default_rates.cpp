#include "practice/clients/default_rates.h"

#include "common/settings.h"
#include "platform/forms/messages.h"
#include "platform/tables/view.h"

static QString Ask(const QString& title, const QString& prompt) {
  return AskText(title, prompt).value_or(QString()).trimmed();
}

void SetDefaultSterlingRate() {
  const QString year = Ask("Enter Tax Year", "YY/YY");
  if (year.isEmpty()) return;
  const QString rate = Ask("Sterling Rate", "Default Sterling Rate " + year);
  if (!rate.isEmpty()) Settings::SterlingRate(year).Write(rate);
}

void SetDefaultForeignRates(Database& database) {
  const QString refNo = Ask("Client Ref No.", "Ref No.").toUpper().left(8);
  if (refNo.isEmpty()) return;
  database.Together([&] {
    View defaults(database.shared_from_this(), "D_REST"), rates(database.shared_from_this(), "P_REST");
    rates.Restrict({{"REF_NO", refNo}});
    rates.Open();
    for (defaults.Open(); !defaults.Eof(); defaults.Next()) {
      if (rates.Locate({{"YEAR", defaults.Get("YEAR")}, {"COUNTRY", defaults.Get("COUNTRY")}})) continue;
      rates.Insert();
      for (const char* column : {"YEAR", "COUNTRY", "CURRENCY", "EXCHANGE"}) rates.Set(column, defaults.Get(column));
      rates.Post();
    }
  });
}
