/*
 * Checks what is still due of a year's final tax, and what counts as paid and on which day, when
 * one payment may be recorded in two places. Each case lays a few columns over a common pair of
 * rows, one of the tax and one of its administration, and puts both to FinalTaxDue and
 * FinalTaxPaid. The rows are built in memory, so no database is needed.
 */
#include "computation/final_tax.h"

#include <gtest/gtest.h>

namespace {

const QDate kPaidOn(2006, 10, 27), kTypedOn(2006, 11, 2);

/// A row with some columns of another.
Row With(Row row, const Row& others, std::initializer_list<const char*> columns) {
  // Empty columns are skipped, so a case changes only what it names: without a YEAR of its own it
  // keeps 2005.
  for (const char* column : columns)
    if (!others.IsEmpty(column)) row.Set(column, others.Get(column));
  return row;
}

TEST(FinalTax, ABalanceInTaxAdminIsPaidOnceAndOnlyWhereTaxIsDue) {
  const Row whole{{"BAL_AMT", 3600}, {"DATE_BAL", kPaidOn}}, part{{"BAL_AMT", 1000}, {"DATE_BAL", kPaidOn}};
  const struct {
    const char* situation;
    Row tax, admin;  // beside a tax of 10,500 and 6,900 paid in advance
    double due, paid;
    QDate on;
  } kCases[] = {
      {"whole", {}, whole, 0, 3600, kPaidOn},
      {"in part", {}, part, 2600, 1000, kPaidOn},
      {"without its day", {}, {{"BAL_AMT", 3600}}, 3600, 0, {}},
      {"a day alone", {}, {{"BAL_AMT", 0}, {"DATE_BAL", kPaidOn}}, 3600, 0, {}},
      {"typed twice", {{"TAX_PAID", 3600}}, whole, 0, 3600, kPaidOn},
      {"more of it in TAX1", {{"TAX_PAID", 3700}, {"DATFINPAID", kTypedOn}}, whole, -100, 3700, kTypedOn},
      {"a refund came back", {}, {{"PRELIM_P", 11000}, {"BAL_AMT", 500}, {"DATE_BAL", kPaidOn}}, -500, 0, {}},
      {"nothing left after adjustments", {{"ADJUST", -3600}}, whole, 0, 0, {}},
      {"more after adjustments", {{"ADJUST", 400}}, whole, 400, 3600, kPaidOn},
      {"another liability was agreed", {{"AGREELIAB", 4000}}, whole, 400, 3600, kPaidOn},
      {"none was agreed", {{"AGREELIAB", 0}}, whole, 0, 0, {}},
      {"before Tax Admin", {}, {{"YEAR", "2004"}, {"BAL_AMT", 3600}, {"DATE_BAL", kPaidOn}}, 10500, 0, {}},
      {"due as it was before the payment", {{"TAX_DUE", 3600}}, whole, 0, 3600, kPaidOn},
      {"agreed before the payment", {{"AGREELIAB", 3600}, {"TAX_DUE", 3600}}, whole, 0, 3600, kPaidOn},
      {"an amount due that was typed", {{"TAX_DUE", 80}}, whole, 80, 3600, kPaidOn},
  };
  for (const auto& [situation, more, payment, due, paid, on] : kCases) {
    SCOPED_TRACE(situation);
    // The common figures leave 10,000 + 500 - 6,900 = 3,600 to pay. Where TAX_PAID is 3,700, the
    // 3,600 in the other row is not added to it: 100 was paid too much.
    const Row tax = With({{"FIN_TAX", 10000}, {"SURCHARGE", 500}}, more,
                         {"TAX_PAID", "DATFINPAID", "ADJUST", "AGREELIAB", "TAX_DUE"});
    const Row admin =
        With({{"YEAR", "2005"}, {"PRELIM_P", 6900}}, payment, {"YEAR", "PRELIM_P", "BAL_AMT", "DATE_BAL"});
    EXPECT_EQ(FinalTaxDue(tax, admin), due);
    EXPECT_EQ(FinalTaxPaid(tax, admin).amount.Number(), paid);
    EXPECT_EQ(FinalTaxPaid(tax, admin).date.Date(), on);
  }
  // Without a tax row there is no amount at all, which is not the same as 0 due.
  EXPECT_EQ(FinalTaxDue({}, {{"YEAR", "2005"}, {"BAL_AMT", 3600}, {"DATE_BAL", kPaidOn}}), std::nullopt);
}

}  // namespace
