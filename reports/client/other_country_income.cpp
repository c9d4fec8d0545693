// Income from other countries, in their currencies and in the year's own at the client's rate for each country.
#include "facts/abroad.h"
#include "reports/frame/foreign_rates.h"

namespace {
/// Foreign and Irish columns of an amount and the tax on it.
std::vector<ReportColumn> WithAmounts(std::vector<ReportColumn> columns, const char* gross) {
  // The amounts go after the caller's own columns. The converted ones are summed and the foreign
  // ones are not, since sums across currencies would mean nothing.
  columns.insert(columns.end(), {{"{Currency}\nEquivalent", AtCountryRate(gross), "0.00", Split::Sum, "Gross"},
                                 {"Foreign\nCurrency", gross, "0.00", Split::None, "Gross"},
                                 {"{Currency}\nEquivalent", AtCountryRate("FTAX"), "0.00", Split::Sum, "Foreign Tax"},
                                 {"Foreign\nCurrency", "FTAX", "0.00", Split::None, "Foreign Tax"},
                                 {"Irish\nTax {Symbol}", "ITAX", "0.00", Split::Sum}});
  return columns;
}

// Capitals bring together a country that was entered in different ways: France and FRANCE give the
// same group.
QString Country(const Row& row) { return row.Text("COUNTRY").toUpper(); }

void TotalByPerson(ScheduleSheet& sheet) { CountryTotals(sheet, " "); }

// Interest has further columns to the right of the amounts, so these are added after WithAmounts
// has put its own in place. STERLING is used here as the gross amount in the foreign currency,
// whatever its name suggests.
std::vector<ReportColumn> InterestColumns() {
  std::vector<ReportColumn> columns = WithAmounts({{"Source", "NAME"}}, "STERLING");
  columns.insert(
      columns.end(),
      {{"Date\nOpened", "DAT_ACC_OP"}, {"Initial\nAmount", "INIT_AMT", "0.00"}, {"Intermediary", "INT_NAME"}});
  return columns;
}

/// What a policy or an EU fund has in the columns of the taxes stands below it, and in no total.
void PrintHolding(ScheduleSheet& sheet, PrintFlow&, const Row& row) {
  // The taxes are cleared in a copy of the row, because the lines below it still need the amounts
  // that were entered.
  const bool hasGains = IsPolicyOrEuFund(row);
  Row shown = row;
  if (hasGains)
    for (const char* column : {"FTAX", "ITAX"}) shown.Set(column, 0);
  // QDate takes year, month and day, so this is 6 January 1992. The account has to be printed
  // before the lines that stand below it.
  PrintAccount(sheet, shown, QDate(1992, 1, 6));
  if (!hasGains) return;
  // A zero prints nothing. An ITAX of 250 gives the line "Gain in foreign currency: 250.00".
  for (const auto& [column, caption] : {std::pair("FTAX", "Non relevant payment"), {"ITAX", "Gain"}})
    if (const double amount = row.Number(column))
      sheet.Below(QString("%1 in foreign currency: %2").arg(caption, FormatFixed(amount)));
}

// Stands above kReports because objects in one source file are initialized in the order of their
// definitions, and kReports copies this column.
const ReportColumn kRecipient = {"Recipient", "SELF"};

// Where there is a group, the order begins with the country so that its rows come together.
// Interest has the person in its group as well and therefore no recipient column; the other
// reports name the recipient in a column.
const ScheduleReports kReports({
    {.className = "TfrmRepOCInterest",
     .table = "P_OC_IN",
     .schedule = "Schedule 11.8A",
     .title = "Income From Interest Outside Great Britain & Northern Ireland",
     .columns = InterestColumns(),
     .landscape = true,
     .order = {"COUNTRY", "SELF"},
     .group = CountryAndPerson,
     .row = PrintHolding,
     .total = TotalByPerson},

    {.className = "TfrmRepOCTrade",
     .table = "P_OC_TRA",
     .schedule = "Schedule 11.8F",
     .title = "Income From Trade Outside Great Britain & Northern Ireland",
     .columns = WithAmounts({{"Trade", "DESC"}, kRecipient}, "TAXABLE"),
     .row = PrintWithAddress,
     .total = TotalByPerson},

    {.className = "TfrmRepOCEmploy",
     .table = "P_OC_EMP",
     .schedule = "Schedule 11.8G",
     .title = "Income From Employment Outside Great Britain & Northern Ireland",
     .columns = WithAmounts({{"Employer", "EMPLOYER"}, kRecipient}, "GROSS_INC"),
     .order = {"COUNTRY"},
     .group = Country,
     .row = PrintWithAddress,
     .total = TotalByPerson},

    {.className = "TfrmRepOCRental",
     .table = "P_OC_RI",
     .schedule = "Schedule 11.8E",
     .title = "Rental Income From Outside Great Britain & Northern Ireland",
     .columns = WithAmounts({{"Address", "AD1"}, kRecipient}, "TAXABLE"),
     .order = {"COUNTRY"},
     .group = Country,
     .row = PrintProperty,
     .total = TotalByPerson},

    {.className = "TfrmRepOCMisc",
     .table = "P_OC_OTH",
     .schedule = "Schedule 11.8H",
     .title = "Miscellaneous Income From Outside Great Britain & Northern Ireland",
     .columns = WithAmounts({{"Source", "SOURCE"}, kRecipient}, "GROSS_INC"),
     .order = {"COUNTRY"},
     .group = Country,
     .row = PrintWithAddress,
     .total = TotalByPerson},
});
}  // namespace
