/*
 * Fills and lays out the panels on income from the United Kingdom and other countries, accounts
 * and funds opened abroad, and rents paid to non-residents. Income passes through FromUk or
 * FromOtherCountries, which convert it and return gross and foreign tax together; the fill
 * functions then set net, tax and gross boxes from that one result and refer to a schedule if
 * there is any. Year rules decide whether UK tax is shown apart, which also moves UK pay from one
 * panel to another. The panels on accounts and funds share a test on the opening date.
 */
#include "common/exchange_rates.h"
#include "facts/abroad.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kUkNote[] = "See attached Sch. 11.7";
constexpr char kForeignNote[] = "See attached Sch. 11.8";
constexpr int kBehindNotes = 212;

/// Before tax, and the tax that the other country took.
struct Taxed {
  // Both start empty, so a default Taxed can serve as the start of a running total.
  Couple gross = {}, tax = {};

  Couple Net() const { return gross - tax; }
  // Tests for other than zero, not above zero, so a loss calls for the schedule too. Tax alone is
  // also enough.
  bool IsAny() const { return !gross.IsZero() || !tax.IsZero(); }
  Taxed operator+(const Taxed& other) const { return {gross + other.gross, tax + other.tax}; }
};

// Gross and tax are added up over the same rows and then divided by the sterling rate. At a rate
// of 0.8, sterling 400 becomes 500. The results are already converted and must not be divided
// again.
Taxed FromUk(const PageRun& run, const char* table, const ::Amount& gross, const char* tax,
             const RowTest& passes = {}) {
  const Rows rows = run.RowsOf(table, passes);
  const double rate = GetSterlingExchangeRate(run.client);
  return {SumByPerson(rows, gross) / rate, SumByPerson(rows, tax) / rate};
}

// Divides P_EMPLOY between panels 22 and 23 when UK tax is shown apart.
bool IsUkPay(const Row& row) { return row.Text("E_TYPE") == "E"; }

void FillUkDistributions(PageRun& run) {
  const Taxed income = FromUk(run, "P_DISTRI", "GROSS", "TAX_CREDIT");
  run.Set("P421AMT_S P421AMT_SP", income.Net());
  // The rule affects this box only: net and gross are set alike in either case.
  run.Set("P421UKT_S P421UKT_SP", run.rules.showsUkTaxApart ? income.tax : Couple());
  run.Set("P421TOT_S P421TOT_SP", income.gross);
  run.Refer("P421_DESC", kUkNote, Schedule::GB_NI, income.IsAny());
}

// When UK tax is shown apart, this panel takes the rows that are not UK pay, and FillOtherUkIncome
// takes the rest, so each row of P_EMPLOY counts once. Otherwise pay and pensions abroad stand
// here together and the other panel leaves the table alone. A change to one row test needs the
// matching change in the other.
void FillUkPensions(PageRun& run) {
  const bool isApart = run.rules.showsUkTaxApart;
  const Taxed income = FromUk(run, "P_EMPLOY", "GROSS_INC", "TAX_DEDUC", [&](const Row& row) {
    return isApart ? !IsUkPay(row) : IsUkPay(row) || IsPensionAbroad(row);
  });
  // With gross 1000 and tax 200, the amount is 800 and the total 1000 when tax is shown apart;
  // otherwise the amount is 1000 and the total an empty Couple. The tax box gets 200 in both
  // cases.
  run.Set("P422AMT_S P422AMT_SP", isApart ? income.Net() : income.gross);
  run.Set("P422UKT_S P422UKT_SP", income.tax);
  run.Set("P422TOT_S P422TOT_SP", isApart ? income.gross : Couple());
  run.Refer("P422DESC", kUkNote, Schedule::GB_NI, income.IsAny());
}

void FillOtherUkIncome(PageRun& run) {
  // Rows with a negative ITAX are left out of the gross. The test belongs to this amount only and
  // does not bear on the TAX column.
  const ::Amount interest = AmountIf("STERLING", [](const Row& row) { return row.Number("ITAX") >= 0; });
  // The sources can be added because FromUk has converted each of them first.
  Taxed income = FromUk(run, "P_GB_NI", interest, "TAX") + FromUk(run, "P_TRADE", "TAXABLE", "TAX_DEDUC") +
                 FromUk(run, "P_RENTIN", "TAXABLE", "TAX_DEDUC") + FromUk(run, "P_OTHERI", "GROSS_INC", "TAX_DEDUC");
  // UK pay joins this panel only when FillUkPensions has left it out.
  if (run.rules.showsUkTaxApart) income = income + FromUk(run, "P_EMPLOY", "GROSS_INC", "TAX_DEDUC", IsUkPay);
  run.Set("P423AMT_S P423AMT_SP", income.Net());
  run.Set("P423UKT_S P423UKT_SP", income.tax);
  run.Set("P423TOT_S P423TOT_SP", income.gross);
  run.Refer("P423DESC", kUkNote, Schedule::GB_NI, income.IsAny());
}

// Adds up every kind of foreign income, taking either the rows with Irish tax or those without.
// Since the test is whether the tax is other than zero, the two calls with true and false split
// the rows with no overlap.
Taxed FromOtherCountries(const PageRun& run, bool withIrishTax) {
  Taxed income;
  for (const foreign_income::Kind& kind : foreign_income::kAll) {
    const Rows rows = run.RowsOf(kind.table, [&](const Row& row) { return (IrishTaxOf(row) != 0) == withIrishTax; });
    // The rate depends on the country of the row, so each amount is converted before it is added,
    // unlike sterling, where one rate can be applied to the sum.
    income = income + Taxed{SumByPerson(rows, AtCountryRate(run, kind.gross)),
                            SumByPerson(rows, AtCountryRate(run, ForeignTaxOf))};
  }
  return income;
}

void FillForeignIncomeWithIrishTax(PageRun& run) {
  const Taxed income = FromOtherCountries(run, true);
  Couple irishTax;
  // Taxed holds only the foreign tax, so Irish tax is added up separately, and without conversion
  // at a country's rate. Rows without it add zero, so no row test is needed.
  for (const foreign_income::Kind& kind : foreign_income::kAll) irishTax = irishTax + run.Sum(kind.table, IrishTaxOf);
  run.Set("P524AMT_S P524AMT_SP", income.Net());
  run.Set("P524FTAX_S P524FTAXSP", income.tax);
  run.Set("P524ITAX_S P524ITAXSP", irishTax);
  run.Set("P524TOT_S P524TOT_SP", income.gross);
  run.Refer("P524DESC", kForeignNote, Schedule::ForeignIncome, income.IsAny());
}

// Takes the rows that FillForeignIncomeWithIrishTax leaves. Both panels refer to the same
// schedule, each from its own note.
void FillOtherForeignIncome(PageRun& run) {
  const Taxed income = FromOtherCountries(run, false);
  run.Set("P525AMT_S P525AMT_SP", income.Net());
  run.Set("P525FTAX_S P525FTAXSP", income.tax);
  run.Set("P525TOT_S P525TOTSP", income.gross);
  run.Refer("P525DESC", kForeignNote, Schedule::ForeignIncome, income.IsAny());
}

// Keeps the rows whose opening date lies in the tax year of the run; accounts opened in another
// year are not reported by the two panels that use this.
Rows OpenedInYear(const PageRun& run, const char* table) {
  return run.RowsOf(table, [&](const Row& row) { return run.TaxYear().Holds(row.Date("DAT_ACC_OP")); });
}

// No schedules give "None". The entries "11.7A, 11.7B" and "11.8" would give "See attached
// Schedules 11.7A, 11.7B, 11.8".
QString NoteOn(const QStringList& schedules) {
  return schedules.isEmpty() ? "None" : "See attached Schedules " + schedules.join(", ");
}

// British accounts count by being opened in the year, foreign ones are named only if they are bank
// accounts. One box holds the note for both.
void FillAccountsAbroad(PageRun& run) {
  const Rows british = OpenedInYear(run, "P_GB_NI"), foreign = OpenedInYear(run, "P_OC_IN");
  QStringList schedules;
  if (!british.empty()) schedules << "11.7A, 11.7B";
  if (std::ranges::any_of(foreign, IsForeignBankAccount)) schedules << run.rules.foreignAccountSchedules;
  run.Set("P526DEPHOL", NoteOn(schedules));
  run.Raise(Schedule::GB_NI, !british.empty());
  // Any foreign row opened in the year raises the schedule, bank account or not. This covers the
  // offshore funds as well, for which FillOffshoreFunds writes a note but raises nothing itself.
  run.Raise(Schedule::ForeignIncome, !foreign.empty());
}

void FillOffshoreFunds(PageRun& run) {
  QStringList schedules;
  if (std::ranges::any_of(OpenedInYear(run, "P_OC_IN"), IsOffshoreFund)) schedules << run.rules.foreignAccountSchedules;
  run.Set("P527NAM_AD", NoteOn(schedules));
}

// Lists nature, name and joined address in the order of the three boxes. The gross is added up
// over all the rents, so it does not depend on whether they fit in the list.
void FillRentsToNonResidents(PageRun& run) {
  const Rows rents = run.RowsOf("P_PAY_RE");
  run.List({{"P528TYPEOP P528NAME P528ADDRES"}, "See attached Schedule 11.19", Schedule::RentsToNonResidents}, rents,
           [](const Row& row) {
             return Values{row.Get("TYPE"), row.Get("NAME"), Joined(row, "AD1 AD2 AD3")};
           });
  run.Set("P528_GRA_S P528_GRASP", SumByPerson(rents, "GROSS"));
}

}  // namespace

// The net boxes are shown twice, once as the amount and once as the total. The second item is
// given a name of its own, P421TOT_S, to tell it from the first.
Panel UkDistributions() {
  return {"21. Distributions from Great Britain and Northern Ireland",
          FillUkDistributions,
          {Note("P421_DESC", 26, 140, 180), Amounts("Net of tax credit", "P421AMT_S P421AMT_SP", {349, 447}, 153, 62),
           Amounts("Total, net of tax credit", "P421AMT_S P421AMT_SP", {574, 662}, 169, 65).Named("P421TOT_S")},
          kBehindNotes};
}

Panel UkPensions() {
  return {"22. UK employments and pensions",
          FillUkPensions,
          {Note("P422DESC", 26, 234, 180), Amounts("Amount", "P422AMT_S P422AMT_SP", {352, 447}, 230, 62),
           Amounts("UK tax deducted", "P422UKT_S P422UKT_SP", {352, 447}, 248, 62),
           Amounts("Gross amount", "P422AMT_S P422AMT_SP", {574, 662}, 267, 65).Named("P422TOT_S")},
          kBehindNotes};
}

Panel OtherUkIncome() {
  return {"23. Other UK income",
          FillOtherUkIncome,
          {Note("P423DESC", 26, 331, 180), Amounts("Net of UK tax", "P423AMT_S P423AMT_SP", {352, 447}, 324, 62),
           Amounts("UK tax deducted", "P423UKT_S P423UKT_SP", {352, 447}, 342, 62),
           Amounts("Gross amount", "P423TOT_S P423TOT_SP", {574, 662}, 359, 65)},
          kBehindNotes};
}

// The spouse's boxes are not named on one pattern: P524AMT_SP has an underscore where P524FTAXSP
// has none. The names are therefore written out and must match those in the fill function letter
// by letter.
Panel ForeignIncomeWithIrishTax() {
  return {"24. Foreign income from which Irish tax was deducted",
          FillForeignIncomeWithIrishTax,
          {Note("P524DESC", 26, 426, 172), Amounts("Net of foreign tax", "P524AMT_S P524AMT_SP", {352, 447}, 419),
           Amounts("Foreign tax deducted", "P524FTAX_S P524FTAXSP", {352, 447}, 436),
           Amounts("Irish tax deducted", "P524ITAX_S P524ITAXSP", {352, 447}, 456),
           Amounts("Gross amount", "P524TOT_S P524TOT_SP", {574, 662}, 473)},
          kBehindNotes};
}

Panel OtherForeignIncome() {
  return {"25. Foreign income from which no Irish tax was deducted",
          FillOtherForeignIncome,
          {Note("P525DESC", 26, 555, 180), Amounts("Net of foreign tax", "P525AMT_S P525AMT_SP", {352, 447}, 548),
           Amounts("Foreign tax deducted", "P525FTAX_S P525FTAXSP", {352, 447}, 566),
           Amounts("Gross amount", "P525TOT_S P525TOTSP", {574, 662}, 583)},
          kBehindNotes};
}

// The single box holds the words made by NoteOn, so it refers to schedules or says "None" and does
// not name a bank.
Panel AccountsAbroad() {
  return {"26. Accounts opened outside the State in the year",
          FillAccountsAbroad,
          {Text("Held with", "P526DEPHOL", 89, 670, 423)}};
}

Panel OffshoreFunds() {
  return {"27. Offshore funds acquired in the year", FillOffshoreFunds, {Text("Fund", "P527NAM_AD", 89, 845, 420)}};
}

// The address box takes three columns joined into one line, so it needs no item for each part.
Panel RentsToNonResidents() {
  return {"28. Payments to non-residents",
          FillRentsToNonResidents,
          {Text("Nature of payment", "P528TYPEOP", 122, 992, 308), Text("Paid to", "P528NAME", 122, 1009, 390),
           Text("Address", "P528ADDRES", 91, 1028, 408),
           Amounts("Gross amount", "P528_GRA_S P528_GRASP", {578, 662}, 1051)}};
}

}  // namespace scanned
