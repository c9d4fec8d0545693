/*
 * Turns the row of a car into pairs of caption and text. The general particulars and the Yes or No
 * answers on expenses borne are separate lists, since the answers matter only in the years for
 * which CountsExpensesBorne holds.
 */
#include "reports/client/car_benefit.h"

ReportFacts CarFacts(const Row& car, bool withRunningExpenses) {
  const auto amount = [&](const char* column) { return Mask("0.00").Text(car.Get(column)); };
  ReportFacts facts = {{"Employer : ", car.Text("EMPLOY")},
                       {"Vehicle Type:", car.Text("CAR_TYPE")},
                       {"Recipient :", car.Text("SELF")},
                       {"Benefit In Kind Amount :", amount("BIK")},
                       {"Make & Model :", car.Text("MAKE")},
                       {"Year Of Manufacture :", car.Text("YEARMANU")},
                       {"Original Market Value :", amount("MART_VALUE")},
                       {"Total Annual Mileage :", car.Text("A_M_TOTAL")},
                       {"Total Private Mileage :", car.Text("A_M_PRIVAT")},
                       {"Number of Days Applicable :", car.Text("N_MNTHS")},
                       {"Reimbursements By Client :", amount("REIM")}};
  // Added after the list is built so that, when wanted, it stands between the reimbursements and
  // the days abroad.
  if (withRunningExpenses) facts.emplace_back("Total Running Expenses :", amount("RUN_EXPENS"));
  facts.emplace_back("Days Abroad :", car.Text("DAYSABROAD"));
  return facts;
}

// Goes by the year of the report: 2003 still counts, 2004 does not.
bool CountsExpensesBorne() { return YearOfReport().yr1 < 2004; }

ReportFacts ExpensesBorneFacts(const Row& car, const QString& caption) {
  const auto answer = [&](const char* column) { return car.Logical(column) ? "Yes" : "No"; };
  // The caption has an empty value and so serves as a heading for the indented answers.
  return {{caption, ""},
          {"    Insurance:", answer("INS")},
          {"    Road Tax:", answer("ROA")},
          {"    Private Fuel:", answer("PRI")},
          {"    Repairs:", answer("REP")}};
}
