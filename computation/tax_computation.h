#pragma once

#include "computation/income_totals.h"
#include "computation/tax_steps.h"

// As the sheet writes them: "1,234.50", "42%".
QString SheetAmount(double amount);
QString SheetPercent(double rate);

/// Amounts of the client and of the spouse, and what they are.
struct TaxItem {
  QString name;
  double self = 0;
  double spouse = 0;

  double Total() const { return self + spouse; }
};
using TaxItems = std::vector<TaxItem>;
TaxItem SumOf(const TaxItems& items, const QString& name = {});

/// Pension premiums that a person wants relief for.
struct PensionPremiums {
  double annuity = 0;
  double dependants = 0;     // of annuity contracts for dependants
  double prsaContracts = 0;  // entered among the annuity contracts
  double prsa = 0;
  double schemes = 0;  // into employers' schemes: deducted already, and within the same limits
  double schemesAboveLimit = 0;
  bool anyContract = false;
  bool specifiedOccupation = false;

  double ToRelieve() const { return annuity + dependants + prsaContracts + prsa; }
};

/// What a person's tax depends on beside the amounts that are listed.
struct TaxPerson {
  int age = 0;
  double selfEmployedIncome = 0;  // what no payroll has charged to PRSI and health contribution
  double directorsPay = 0;        // which a payroll has charged at class S
  double olderLosses = 0;         // of earlier years, which lower the income tax, but neither of these two
  double socialWelfare = 0;
  double crossBorderPay = 0;   // in no total, but it counts for limits and rates
  double maintenancePaid = 0;  // gross; it bears PRSI, but no health contribution
  bool owesClassS = false;
  bool owesHealth = false;
  double relevantEarnings = 0;  // from trades and employments without a pension scheme
  double earnings = 0;          // these and all other employments
  PensionPremiums premiums;
  double covenants = 0;        // relieved up to a share of total income
  double healthInsurance = 0;  // against loss of income
  double enterpriseScheme = 0;
  double film = 0;
  double standardRateOnly = 0;  // income that never bears more: from deposits, policies and development land
  double tradeLossesCut = 0;    // claimed, but above the income that they can go against
  double rentalLossesCut = 0;
  double lossesSetOff = 0;    // of trades, against other income
  double lossesOfCeased = 0;  // the part of that which no later year can use
  double depositTax = 0;
  bool depositTaxRefundable = false;
  std::vector<TaxedAbroad> taxedAbroad;
  double carersPay = 0;  // doesn't count against the home carer's credit
};

/// A client's year before it is taxed.
struct TaxSituation {
  int yr1 = 0;
  TLiaParaRec figures;
  QStringList missingFigures;  // columns of LIA_PARA without a figure for the year
  TaxHousehold household;
  TaxPerson self;
  TaxPerson spouse;

  TaxItems income;      // gross, by schedule and case
  TaxItems deductions;  // allowances, losses and expenses that make gross income total income
  TaxItems reliefs;     // at the highest rate paid, without those that the computation limits
  TaxItems allowances;  // personal allowances, likewise
  TaxItems credits;     // off the tax
  TaxItems claimed;     // what the year's allowances and credits are given for, before the standard rate
  bool caresAtHome = false;
  double earlierCarerCredit = 0;  // of the year before, which may be kept
  bool exemption = true;          // for low incomes, and
  bool marginalRelief = true;     // for those a little above
  TaxedDeposits deposits;         // those that raise the exemption limit
  double charges = 0;             // also gifts and home loan interest: what lowers the income held against it
  double leftOut = 0;             // income of a spouse who is assessed alone
  TaxItems otherTax;              // that no credit lowers: at rates of its own, or deducted from payments to others
  TaxItems taxPaid;               // at source, and given back when it was too much

  bool isSelfAssessed = false;        // has more than pay and pensions under PAYE, and
  bool isSurelySelfAssessed = false;  // so much that the Revenue can't have taxed it through the pay
  ReturnDates returnDates;            // none for others: they owe no return, and no preliminary tax
  double surchargedPaye = 0;          // where there is a proprietary director, PAYE doesn't lower the surcharge
  double preliminaryTax = 0;          // paid
  QStringList notes;                  // on what the figures leave out

  double CrossBorderPay() const { return self.crossBorderPay + spouse.crossBorderPay; }
  double LossesSetOff() const { return self.lossesSetOff + spouse.lossesSetOff; }
};

struct TaxBand {
  double income = 0;
  double rate = 0;
  double tax = 0;
};

/// Relief for pension premiums of a person.
struct PensionRelief {
  double maximum = 0;  // of the year; PRSA premiums make all employments count
  double maximumDependants = 0;
  double annuity = 0;  // granted
  double dependants = 0;
  double prsaContracts = 0;
  double prsa = 0;

  double Granted() const { return annuity + dependants + prsaContracts + prsa; }
};
PensionRelief RelievePensions(const TaxPerson& person, const TLiaParaRec& figures);
/// Premiums above the limits of the year. They can be relieved in the next one.
double UnrelievedPensions(const TaxPerson& person, const TLiaParaRec& figures);

/// The tax of a year, line by line as it is printed.
struct TaxComputation {
  TaxItems deductions;       // those of the situation, and foreign tax that isn't credited
  double movedToClient = 0;  // deductions for which the spouse has no income; below 0 the other way
  double unusedLosses = 0;   // of trades, for which there was no other income
  TaxItem totalIncome;
  TaxItems reliefs;
  PensionRelief pensionSelf;
  PensionRelief pensionSpouse;
  TaxItem covenants;
  double healthInsuranceLimit = 0;
  TaxItem enterpriseScheme;
  TaxItem film;
  double taxable = 0;
  std::vector<TaxBand> bands;
  TaxItems credits;
  double homeCarerCredit = 0;
  double exemptionLimit = 0;
  double exemptionIncome = 0;  // held against it
  bool exempt = false;
  double marginalRelief = 0;    // by which it lowers the tax
  TaxedDeposits depositsApart;  // where taxing them apart decided on that
  double crossBorderRelief = 0;
  double incomeTax = 0;
  TaxItems levies;    // and the other tax
  TaxItems taxPaid;   // with what is credited of foreign and deposit tax
  double netTax = 0;  // below 0 when overpaid
  double surcharge = 0;
  double balance = 0;
  bool leviesOlderLosses = false;  // on income that losses of earlier years took out of the total
  QStringList notes;
};
TaxComputation ComputeTax(const TaxSituation& situation);
