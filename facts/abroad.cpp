/*
 * Answers questions about single rows of foreign income: what kind a row is, and what tax, pay,
 * loss or benefit it counts for. The functions keep no state and build on each other, so a change
 * to a basic test such as IsOffshoreFund reaches the deposits, the policies and through them the
 * taxes.
 */
#include "facts/abroad.h"

#include "facts/employments.h"
#include "facts/property.h"

static double TaxIn(const char* column, const Row& row) {
  // The column list may be absent, so it is tested before it is searched. TYPE is read only where
  // the table has it; elsewhere the tax column counts as it stands.
  const bool hasType = row.TheColumns() && row.TheColumns()->Find("TYPE") >= 0;  // not every table has the column
  return hasType && IsPolicyOrEuFund(row) ? 0 : row.Number(column);
}
double ForeignTaxOf(const Row& row) { return TaxIn("FTAX", row); }
double IrishTaxOf(const Row& row) { return TaxIn("ITAX", row); }
bool HasForeignTax(const Row& row) { return ForeignTaxOf(row) > 0; }
bool HasIrishTax(const Row& row) { return IrishTaxOf(row) > 0; }
bool HasNoIrishTax(const Row& row) { return !HasIrishTax(row); }

bool IsPensionAbroad(const Row& row) { return row.Text("E_TYPE") == "P"; }
// Everything but "P" is an employment, a blank included.
bool IsEmploymentAbroad(const Row& row) { return !IsPensionAbroad(row); }
bool IsPensionableAbroad(const Row& row) { return IsEmploymentAbroad(row) && IsPensionable(row); }
double UkPay(const Row& row, double sterlingRate) {
  // The rate is sterling per unit of the year's currency: at 0.8, pay of 8,000 becomes 10,000. It
  // must not be 0.
  return row.Number(row.Logical("CBR") ? "TB_REL" : "GROSS_INC") / sterlingRate;
}

bool IsDepositInUk(const Row& row) { return row.Text("CO_STOCK") == "N"; }

double RentalLossInUk(const Row& row) { return std::max(0.0, -RentAfterExpenses(row)); }
// Without gross rent the loss is 0, however high the expenses.
double RentalLossAbroad(const Row& row) { return row.Number("GROSSRENTR") > 0 ? RentalLossInUk(row) : 0; }

bool IsForeignBankAccount(const Row& row) { return row.Text("TYPE") == "Foreign Bank Account"; }
bool IsDepositInEu(const Row& row) {
  // The whole name has to match, in upper or lower case. One country is listed twice, as HOLLAND
  // and NETHERLANDS, because either may be on file.
  static const QStringList kMemberStates{"AUSTRIA", "BELGIUM",  "CYPRUS",    "CZECH REPUBLIC", "DENMARK", "ESTONIA",
                                         "FINLAND", "FRANCE",   "GERMANY",   "GREECE",         "HOLLAND", "HUNGARY",
                                         "ITALY",   "LATVIA",   "LITHUANIA", "LUXEMBOURG",     "MALTA",   "NETHERLANDS",
                                         "POLAND",  "PORTUGAL", "SLOVAKIA",  "SLOVENIA",       "SPAIN",   "SWEDEN"};
  return IsForeignBankAccount(row) && kMemberStates.contains(row.Text("COUNTRY"), Qt::CaseInsensitive);
}
bool IsForeignLifePolicy(const Row& row) { return row.Text("TYPE") == "Foreign Life Policy"; }
bool IsEuOffshoreFund(const Row& row) { return IsOffshoreFund(row) && row.Logical("FROM_EU"); }
bool IsNonEuOffshoreFund(const Row& row) { return IsOffshoreFund(row) && !row.Logical("FROM_EU"); }
bool IsNewHolding(const Row& row, int year) {
  const int opened = row.Date("DAT_ACC_OP").year();
  // An account opened in 2006 counts as new for 2004 but not for 2005. An invalid date has the
  // year 0 and so never counts.
  return year < 2005 ? opened >= year : opened == year;
}
bool IsOffshoreFund(const Row& row) { return row.Text("TYPE") == "Offshore Fund"; }
// This and IsPolicyOrEuFund share out the four kinds between them, so no row is in both.
bool IsForeignDeposit(const Row& row) { return IsForeignBankAccount(row) || IsNonEuOffshoreFund(row); }
bool IsPolicyOrEuFund(const Row& row) { return IsForeignLifePolicy(row) || IsEuOffshoreFund(row); }

bool IsUsDividend(const Row& row) { return row.Text("SOURCE") == "U"; }
bool IsCanadianDividend(const Row& row) { return row.Text("SOURCE") == "C"; }
// Takes every source but "U" and "C", an empty one too.
bool IsOtherForeignDividend(const Row& row) { return !IsUsDividend(row) && !IsCanadianDividend(row); }
double CreditedTaxOnDividend(const Row& row, int year) {
  const double tax = row.Number("FTAX"), limit = row.Number("EFFTAXCRED");
  // A tax of 300 with a limit of 200 counts as 200 in 2003 and as 300 in 2004. A limit of 0 means
  // that none was given.
  return year <= 2003 && limit > 0 ? std::min(tax, limit) : tax;
}

bool IsRemittedPay(const Row& row) { return row.Logical("EMP_FLAG"); }
bool IsOtherRemittance(const Row& row) { return !IsRemittedPay(row); }
double RemittedBenefits(const Row& row) {
  double sum = 0;
  // A further benefit column has to be named here to be counted.
  for (const char* column : {"BIK_OTH", "BIK_OTH1", "BIK_OTH2", "BIK_OTH3", "BIK_OTH4", "BIK_OTH5", "BIK"})
    sum += row.Number(column);
  return sum;
}
