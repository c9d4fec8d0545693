// Dividends from companies in other countries, with the tax credit that they carried up to 2003.
#include "reports/frame/foreign_rates.h"

namespace {
// A row whose DIV is not Y goes to the sheet unchanged. Otherwise it holds up to four payments,
// and those that are filled become rows with the same column names, so that one set of report
// columns serves both.
void PrintHolding(ScheduleSheet& sheet, PrintFlow&, const Row& row) {
  if (row.Text("DIV") != "Y") return sheet.Add(row);
  for (int payment = 1; payment <= 4; ++payment) {
    Row one = PaymentOf(row, payment,
                        {{"DATE", "DIV"},
                         {"NO_SHARES", "NO_SHARES"},
                         {"GROSS", "GROSS"},
                         {"FTAX", "FTAX"},
                         {"ITAX", "ITAX"},
                         {"EFFRATE", "EFFRATE"}});
    // EFFRATE is a percentage: a gross of 200 at 25 gives a credit of 50. The result is still in
    // the foreign currency, and its report column converts it.
    one.Set("EFFTAXCRED", one.Number("GROSS") / 100 * one.Number("EFFRATE"));
    // A date alone or one amount alone is enough to list a payment; an effective rate alone is
    // not.
    const auto isFilled = [&](const char* column) { return one.Number(column) != 0; };
    if (one.Date("DATE").isValid() || std::ranges::any_of(std::array{"NO_SHARES", "GROSS", "FTAX", "ITAX"}, isFilled))
      sheet.Add(one);
  }
}

// Sorting by person and then country keeps the rows of a group together. Foreign amounts are shown
// without a sum, as they may be in different currencies. A row counts as the client's unless SELF
// is exactly Spouse.
const ScheduleReports kReports({
    {.className = "TfrmRepOCDistrib",
     .table = "P_OC_DIS",
     .schedule = "Schedule 11.8C",
     .title = "Income From Distributions Outside Great Britain & Northern Ireland",
     .columns = {{"Company", "NAME"},
                 {"Share Type", "SHARETYPE"},
                 {"Date", "DATE"},
                 {"Holding", "NO_SHARES", "#"},
                 {"{Currency}\nEquivalent", AtCountryRate("GROSS"), "0.00", Split::Sum, "Gross"},
                 {"Foreign\nCurrency", "GROSS", "0.00", Split::None, "Gross"},
                 {"{Currency}\nEquivalent", AtCountryRate("FTAX"), "0.00", Split::Sum, "Foreign Tax"},
                 {"Foreign\nCurrency", "FTAX", "0.00", Split::None, "Foreign Tax"},
                 ReportColumn{"Effective\nTax Credit", AtCountryRate("EFFTAXCRED"), "0.00", Split::Sum}.Until(2003),
                 ReportColumn{"Effective\nRate", "EFFRATE", "0.00"}.Until(2003),
                 {"Irish\nTax {Symbol}", "ITAX", "0.00", Split::Sum}},
     .landscape = true,
     .order = {"SELF", "COUNTRY"},
     .group = CountryAndPerson,
     .isClients = [](const Row& row) { return row.Text("SELF") != "Spouse"; },
     .row = PrintHolding,
     .total = [](ScheduleSheet& sheet) { CountryTotals(sheet, ""); }},
});
}  // namespace
