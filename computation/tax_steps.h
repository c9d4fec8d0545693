#pragma once

#include "common/records.h"

// The rules of the tax computation, each on the figures of a year and a few amounts.

/// How the persons of a computation are taxed.
struct TaxHousehold {
  bool couple = false;  // together: married and assessed jointly, or the assessable spouse widowed in the year
  bool widowed = false;
  bool loneParent = false;
  int age = 0;                // of the elder
  int exemptionChildren = 0;  // for whom the higher exemption is claimed

  bool operator==(const TaxHousehold&) const = default;
};

/// Income up to this is taxed at the standard rate; a couple's band grows with the lower of their incomes.
double StandardRateBand(const TaxHousehold& household, double lowerIncome, const TLiaParaRec& figures);
/// A couple's credit when one of them cares for somebody at home and has little income.
double HomeCarerCredit(double carersIncome, const TLiaParaRec& figures);
double TaxAtStandardRate(double taxable, double band, const TLiaParaRec& figures);
double TaxAtHigherRate(double taxable, double band, const TLiaParaRec& figures);

/// Total income up to this bears no tax.
double ExemptionLimit(const TaxHousehold& household, const TLiaParaRec& figures);
/// Interest from which the bank deducted tax.
struct TaxedDeposits {
  double interest = 0;
  double tax = 0;
};
/// The most tax that an income not far above the exemption limit bears; nothing when it is too far above. Interest that
/// is taxed apart raises the limit, and bears the bank's tax.
std::optional<double> MarginalReliefTax(double totalIncome, double exemptionLimit, const TLiaParaRec& figures,
                                        const TaxedDeposits& apart = {});

/// Interest on home loans that counts, of a first-time buyer or of others.
double HomeInterestRelieved(double interest, bool firstTimeBuyer, const TaxHousehold& household,
                            const TLiaParaRec& figures);
/// What is relieved of an investment in films (section 481 TCA 1997).
double FilmRelief(double invested, const TLiaParaRec& figures);
/// The widowed parent's amount in the first to fifth year after the death.
double BereavedParentAmount(int yearsSinceDeath, const TLiaParaRec& figures);
/// What is credited of the tax paid abroad on one source: no more than the Irish tax on it at the average rate. The
/// rest comes off the income, so the credit is that rate of what was left abroad plus the credit itself.
double ForeignTaxCredit(double foreignTax, double foreignIncome, double averageRate);

/// Pay from across the border bears no tax here, but counts for the rate that all other income bears.
double CrossBorderRelief(double tax, double crossBorderPay, double otherIncome);

/// What class S of social insurance looks at.
struct ClassSIncome {
  double uncharged = 0;     // by any payroll
  double directorsPay = 0;  // which a payroll has charged at class S
  double whole = 0;
};
/// Social insurance of the self-employed, less what a payroll has paid of it.
double ClassSPrsi(const ClassSIncome& income, int age, const TLiaParaRec& figures);
/// Health contribution and levy on income that no payroll has charged; due once a person's whole income, without social
/// welfare payments, is above the year's limit.
double HealthContribution(double income, double wholeIncome, int age, const TLiaParaRec& figures);

struct ReturnDates {
  QDate due{};
  QDate submitted{};
  QDate extended{};  // for returns that are sent online
};
/// For a return that came after its date. The two months of the lower rate run from the day that it was due, whatever
/// the extension.
double LateReturnSurcharge(double tax, const ReturnDates& dates, const TLiaParaRec& figures);
/// An amount of one tax year as it counts in another: in its currency, and for its length.
double AmountInYear(double amount, int fromYr1, int toYr1);
