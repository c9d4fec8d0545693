#pragma once

#include "platform/tables/row.h"

namespace foreign_income {

/// A table of income from countries other than the United Kingdom, and its column with the amount before tax.
struct Kind {
  const char* table;
  const char* gross;
  bool isEarned = false;

  bool operator==(const Kind& other) const { return std::string_view(table) == other.table; }
};
inline constexpr Kind kInterest{"P_OC_IN", "STERLING"};
inline constexpr Kind kTrades{"P_OC_TRA", "TAXABLE", true};
inline constexpr Kind kRents{"P_OC_RI", "TAXABLE"};
inline constexpr Kind kDistributions{"P_OC_DIS", "GROSS"};
inline constexpr Kind kEmployments{"P_OC_EMP", "GROSS_INC", true};
inline constexpr Kind kOther{"P_OC_OTH", "GROSS_INC"};
inline constexpr Kind kAll[] = {kInterest, kTrades, kRents, kDistributions, kEmployments, kOther};

}  // namespace foreign_income

// Any income from the United Kingdom or another country that has these columns.
/// FTAX and ITAX where they are taxes: of a policy or a fund in the EU they aren't.
double ForeignTaxOf(const Row& row);
double IrishTaxOf(const Row& row);
bool HasForeignTax(const Row& row);
/// A paying agent here has deducted tax, which makes it Case IV; all else is Case III.
bool HasIrishTax(const Row& row);
bool HasNoIrishTax(const Row& row);

// Employments and pensions, P_EMPLOY and P_OC_EMP.
bool IsPensionAbroad(const Row& row);
bool IsEmploymentAbroad(const Row& row);
/// An employment with a pension scheme.
bool IsPensionableAbroad(const Row& row);
/// What a British one paid, in the year's currency; under cross-border relief only the salary that it is claimed on.
double UkPay(const Row& row, double sterlingRate);

// Interest from the United Kingdom, P_GB_NI.
/// Else it is from company stock.
bool IsDepositInUk(const Row& row);

// Rents. Their profits are on file, which a loss leaves at 0.
/// The loss on a property in the United Kingdom, P_RENTIN.
double RentalLossInUk(const Row& row);
/// The same in another country, P_OC_RI, where the returns leave out the expenses of a property without rent.
double RentalLossAbroad(const Row& row);

// Accounts, funds and policies, P_OC_IN. Each row is of one of these four kinds.
bool IsForeignBankAccount(const Row& row);
/// In a member state that has no windows of its own, by the name of the country: FROM_EU means the OECD, too.
bool IsDepositInEu(const Row& row);
bool IsForeignLifePolicy(const Row& row);
bool IsEuOffshoreFund(const Row& row);
bool IsNonEuOffshoreFund(const Row& row);
/// Opened in that calendar year, as the files for ROS have it: up to 2004 a later date counts too.
bool IsNewHolding(const Row& row, int year);
/// In the EU or outside.
bool IsOffshoreFund(const Row& row);
/// Bank accounts and funds outside the EU, which the returns show among the other income from abroad.
bool IsForeignDeposit(const Row& row);
/// Their FTAX and ITAX are no taxes, but payments that aren't made yearly and gains.
bool IsPolicyOrEuFund(const Row& row);

// Distributions, P_OC_DIS. From 2005 those of two countries have boxes of their own.
bool IsUsDividend(const Row& row);
bool IsCanadianDividend(const Row& row);
bool IsOtherForeignDividend(const Row& row);
/// What counts of the tax that was withheld: up to 2003 the window asks for the rate up to which it does.
double CreditedTaxOnDividend(const Row& row, int year);

// Remittances, REMIT.
bool IsRemittedPay(const Row& row);
bool IsOtherRemittance(const Row& row);
/// The car and all other benefits in kind of the row.
double RemittedBenefits(const Row& row);
