#include "entry/rental_account.h"

using namespace fields;

static const char* const kExpenses[] = {"RENT",       "RATES",    "REPAIRS",   "INSURANCE",
                                        "MANAG_EXPS", "INTEREST", "LETT_EXPS", "OTHER"};

bool IsOfRentalAccount(const QString& column) {
  return column == "GROSSRENTR" || std::find(std::begin(kExpenses), std::end(kExpenses), column) != std::end(kExpenses);
}

double RentAfterExpenses(const Row& row) {
  double rent = row.Number("GROSSRENTR");
  for (const char* expense : kExpenses) rent -= row.Number(expense);
  return rent;
}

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
  const double profit = std::max(0.0, RentAfterExpenses(row));
  row.Set("INCOME", profit);
  row.Set("TAXABLE", profit);
}
