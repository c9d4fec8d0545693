#include "returnforms/core/income_left_out.h"

#include "computation/income_totals.h"
#include "facts/abroad.h"
#include "facts/investments.h"
#include "facts/maintenance.h"

namespace {

using enum IncomeReturn;

/// The years in which a return has no place for something; 1998 is 1998-99.
struct Gap {
  IncomeReturn form;
  int from = 0;
  int until = 9999;
};
Gap Until(int year, IncomeReturn form) { return {form, 0, year}; }
Gap From(int year, IncomeReturn form) { return {form, year}; }

struct Income {
  const char* name;
  const char* table;
  Condition rows;
  std::vector<Gap> gaps;

  bool HasPlaceOn(IncomeReturn form, int year) const {
    return std::ranges::none_of(
        gaps, [&](const Gap& gap) { return gap.form == form && year >= gap.from && year <= gap.until; });
  }
};

bool HasMaintenanceAfterTax(const Row& status) {
  const auto record = RecordOf<TMarStatRec>(status);
  return MaintenanceReceivedBy("SELF", record).WasTaxed() || MaintenanceReceivedBy("SPOUSE", record).WasTaxed();
}

/// The test of every kind of row holds this table against the pages.
std::vector<Income> IncomeWithGaps(int year) {
  const Condition payments = "STERLING > 0", gains = "FTAX > 0 or ITAX > 0", gainsAt43 = "NONREL43 > 0 or GAIN43 > 0";
  const Condition ofOlderHolding = AllOf(AnyOf(payments, AnyOf(gains, gainsAt43)),
                                         [year](const Row& holding) { return !IsNewHolding(holding, year); });
  return {
      {"profits of trades and professions", "TRADE", "ADJ_PROFIT > 0", {From(2004, Form12D)}},
      {"balancing charges", "TRADE", "BAL_CHG > 0", {{Form12}, {Form12D}}},
      {"interest from the EU",
       "P_ITI_IN",
       AllOf(AllOf(IsEuInterest, Not(IsSpecialSavings)), "GROSS > 0"),
       {{Form11, 2001, 2004}, {Form12}, {Form12D}, Until(2004, RosFile)}},
      {"interest on loan stock", "P_ITI_IN", AllOf(IsLoanStock, "GROSS > 0"), {From(2005, Form12)}},
      {"profits from dealing in development land", "P_DEVLND", "PROFIT > 0", {From(2005, Form12)}},
      {"patent royalties", "P_INDUC", AllOf(Not(IsOwnPatent), "AMOUNT > 0"), {From(2005, Form12)}},
      {"other profits", "P_PRO_IN", "GROSS > 0", {From(2005, Form12)}},
      {"other earnings", "EARNING", "GROSS > 0", {From(2005, Form12)}},
      {"annuities", "ANNUIT", "GROSS > 0", {Until(1998, Form11)}},
      {"the tax deducted from maintenance received, which is shown net",
       "MAR_STAT",
       HasMaintenanceAfterTax,
       {{Form12}}},
      {"share options", "P_SHARES", "BIK_SHRS > 0", {From(2005, Form12), From(2004, Form12D)}},
      {"shares in lieu of dividends", "P_MAN_CO", AllOf(IsSharesInLieu, "GROSS > 0"), {Until(1998, Form11)}},
      {"pay with cross-border relief", "P_EMPLOY", "TB_REL > 0", {Until(2000, Form11), Until(2002, Form12)}},
      {"relevant payments from life policies and EU funds abroad",
       "P_OC_IN",
       AllOf(IsPolicyOrEuFund, payments),
       {Until(2004, Form12)}},
      {"gains and non-relevant payments from life policies and EU funds abroad",
       "P_OC_IN",
       AllOf(IsPolicyOrEuFund, gains),
       {Until(2000, Form11), {Form12}}},
      {"gains and payments from foreign life policies that are taxed at 43%",
       "P_OC_IN",
       AllOf(IsForeignLifePolicy, gainsAt43),
       {Until(2004, Form11), {Form12}, {Form12D}}},
      {"income from a foreign life policy of an earlier year",
       "P_OC_IN",
       AllOf(IsForeignLifePolicy, ofOlderHolding),
       {{RosFile}}},
      {"income from an EU offshore fund of an earlier year",
       "P_OC_IN",
       AllOf(IsEuOffshoreFund, ofOlderHolding),
       {Until(2003, RosFile)}},
      {"remittances", "REMIT", "INCOME > 0", {Until(2000, Form11)}},
      {"benefits from an employment abroad",
       "REMIT",
       [](const Row& row) { return RemittedBenefits(row) > 0; },
       {Until(2000, Form11), From(2005, Form12)}},
  };
}

}  // namespace

QString NoticeOfIncomeLeftOut(IncomeReturn form, const ClientYear& client) {
  const int year = client.Yr1();
  const TMenuRec menu = LoadMenuRec(client);
  QStringList onForm11, nowhere;
  for (const Income& income : IncomeWithGaps(year)) {
    if (income.HasPlaceOn(form, year)) continue;
    const OrvoQueryPtr rows = income.table == QLatin1String("MAR_STAT")
                                  ? client.Open(income.table)
                                  : OpenSection(income.table, menu, client.database);
    if (CountFiltered(income.rows, rows) > 0) (income.HasPlaceOn(Form11, year) ? onForm11 : nowhere) << income.name;
  }
  QStringList sentences;
  const auto tell = [&](const QStringList& names, const char* advice) {
    if (names.isEmpty()) return;
    sentences << QString("This %1 has no place for, and leaves out: %2. %3")
                     .arg(form == RosFile ? "file" : "form", names.join("; "), advice);
  };
  tell(onForm11, "Form 11 on paper has a place for this income.");
  tell(nowhere, form == Form11 ? "Declare this income to the Revenue in a letter."
                               : "Form 11 on paper has none either: declare this income to the Revenue in a letter.");
  return sentences.join('\n');
}
