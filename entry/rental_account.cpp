/*
 * Supplies the account of rents and expenses: its fields, the test for its columns and the profit
 * on property abroad.
 */
#include "entry/rental_account.h"

#include "facts/property.h"

using namespace fields;

bool IsOfRentalAccount(const QString& column) {
  return column == "GROSSRENTR" || std::ranges::find(kRentalExpenses, column) != std::end(kRentalExpenses);
}

// The fields are listed by hand, apart from kRentalExpenses, so a new expense has to be added in
// both places.
FieldList RentalIncomeFields() {
  return {
      Edit("GROSSRENTR", "Gross Rent Receivable:"),
      Note("Less:"),
      Edit("RENT", "Rent:"),
      Edit("RATES", "Rates:"),
      Edit("REPAIRS", "Repairs:"),
      Edit("INSURANCE", "Insurance:"),
      Edit("MANAG_EXPS", "Management Exp.:"),
      Edit("INTEREST", "Interest:"),
      Edit("LETT_EXPS", "Letting Expenses:"),
      Edit("OTHER", "Other:"),
      Edit("INCOME", "Rental Income:").ReadOnly(),
  };
}

void WorkOutProfitAbroad(Row& row) {
  // If expenses exceed the rent by 2,000, both columns get 0, not -2,000.
  const double profit = std::max(0.0, RentAfterExpenses(row));
  row.Set("INCOME", profit);
  row.Set("TAXABLE", profit);
}
