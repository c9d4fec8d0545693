#pragma once

#include "common/records.h"
#include "common/sums.h"

// A client's income of a tax year by schedule, from the rows of the schedules that the MENU record marks; the record
// also says whose year it is. Joint rows count half for each of a couple. Amounts from abroad are in the year's
// currency: divided by the exchange rate on file, or by 1 where there is none.

/// The figures of the client and of the spouse.
template <class Figures>
struct OfCouple {
  Figures self{};
  Figures spouse{};
  const Figures& Of(Who who) const { return who == "SPOUSE" ? spouse : self; }
};

/// The client's rows of a table; null when the section of the table isn't marked.
OrvoQueryPtr OpenSection(const QString& table, const TMenuRec& menu, const ClientYear& client);
inline OrvoQueryPtr OpenSection(const char* table, const TMenuRec& menu, const QString& database) {
  return OpenSection(table, menu, ClientYearOf(menu, database));
}
OfCouple<double> SharesOf(const Amount& amount, RowsRef rows);

struct TradeFigures {
  double adjustedProfit = 0;
  double capitalAllowances = 0;  // used against the profit
  double balancingCharge = 0;    // by which charges exceed the allowances; the figure above is below 0 by it
  double withholdingTax = 0;     // on professional services, less refunds
  double apportionedAway = 0;    // the part of the profit that isn't declared for the year
  double developmentLand = 0;    // part of the profit that comes from residential development land
  double lossesUsed = 0;         // against the profit, and then against other income
  double olderLosses = 0;        // the part of that which earlier years left
  double lossesCut = 0;          // claimed against more profit than there is
  double lossesSetOff = 0;       // the part that is claimed against other income
  double lossesOfCeased = 0;     // the part of that whose trade ended in the year
  double significantBuildings = 0;
};
using TTradeTotalsRec = OfCouple<TradeFigures>;

/// A person's part of one account, employment or holding on which tax was paid abroad.
struct TaxedAbroad {
  double income = 0;
  double tax = 0;
  bool isRent = false;
};

struct UKFigures {
  double trade = 0;
  double employment = 0;
  double pensions = 0;
  double taxedInterest = 0;  // from which Irish tax was deducted: Case IV, all else is Case III
  double untaxedInterest = 0;
  double distributions = 0;
  double rents = 0;
  double rentalLosses = 0;  // in no total
  double other = 0;
  double ukTax = 0;
  double irishTax = 0;
  double crossBorderPay = 0;  // relieved as a whole, and in no total
  double pensionable = 0;     // the part of this and of other pay that has a pension scheme
  std::vector<TaxedAbroad> taxedAbroad{};

  double Untaxed() const { return trade + employment + pensions + untaxedInterest + distributions + rents + other; }
};
using TUKIncomeTotalsRec = OfCouple<UKFigures>;

struct ForeignFigures {
  // Trade and employment, then everything else; first the rows without Irish tax, which are Case III.
  double untaxedEarned = 0;
  double untaxedOther = 0;
  double taxedEarned = 0;
  double taxedOther = 0;
  double employment = 0;    // the part of the earned income that isn't trade
  double pensions = 0;      // the part of that which isn't pay
  double pensionable = 0;   // the part of the pay that has a pension scheme
  double rents = 0;         // a part of the other income
  double taxedRents = 0;    // those with Irish tax
  double rentalLosses = 0;  // in no total
  double foreignTax = 0;
  double irishTax = 0;
  // From life policies and funds in the EU.
  double relevantPayments = 0;     // a part of the other income
  double policyGains = 0;          // with the payments that aren't made yearly; in no total
  double personalPolicyGains = 0;  // the same of policies whose holder chooses the assets
  std::vector<TaxedAbroad> taxedAbroad{};

  double Untaxed() const { return untaxedEarned + untaxedOther; }
  double Taxed() const { return taxedEarned + taxedOther; }
};
using TForeignIncomeTotalsRec = OfCouple<ForeignFigures>;

struct CaseIVFigures {
  double developmentLand = 0;
  double settlements = 0;  // on children: all of them the client's
  double estates = 0;
  double covenants = 0;
  double loanStocks = 0;
  double depositInterest = 0;
  double euInterest = 0;      // a part of that
  double specialSavings = 0;  // taxed for good at their own rate, and in no total
  double otherProfits = 0;
  double patentRoyalties = 0;  // all of them, with
  double ownPatents = 0;       // those for one's own inventions, which are exempt
  double otherEarnings = 0;
  double annuities = 0;
  double depositTax = 0;
  double otherTax = 0;

  /// A loss lowers interest on loan stocks too, but no income of another kind (section 383 TCA 1997).
  double AllButInterest() const {
    return std::max(std::min(0.0, -loanStocks), developmentLand + settlements + estates + covenants + otherProfits +
                                                    patentRoyalties - ownPatents + otherEarnings + annuities);
  }
  double Total() const { return AllButInterest() + loanStocks + depositInterest; }
};
using TCaseIVTotalsWithAnnuitiesRec = OfCouple<CaseIVFigures>;

struct MaintenanceFigures {
  double gross = 0;
  double tax = 0;  // that the payer kept back
};

struct RentalFigures {
  double income = 0;  // after the exemption of leased farm land, not below 0
};
using TRentalTotalsRec = OfCouple<RentalFigures>;

struct ScheduleEFigures {
  double income = 0;    // all employments and pensions
  double lumpSums = 0;  // the taxable part of what was paid on taking up or leaving an office
  double topSlicingRelief = 0;
  double tax = 0;
  double cars = 0;
  double accommodation = 0;
  double loans = 0;
  double shareOptions = 0;
  double otherBenefits = 0;
  double pensionableBenefits = 0;  // the part of all five that comes from employments with a pension scheme

  double Benefits() const { return cars + accommodation + loans + shareOptions + otherBenefits; }
};
using TScheduleETotalsRec = OfCouple<ScheduleEFigures>;

struct ScheduleFFigures {
  double distributions = 0;  // gross, shares in lieu of dividends included; without exempt patent royalties
  double tax = 0;            // tax credits, or the withholding tax that took their place
};
using TScheduleFTotalsWithSharesRec = OfCouple<ScheduleFFigures>;

TTradeTotalsRec GatherTradeTotals(const TMenuRec& menu, const QString& database);
OfCouple<double> GatherUntaxedIrishTotals(const TMenuRec& menu, const QString& database);
TUKIncomeTotalsRec GatherUKIncomeTotals(const TMenuRec& menu, const QString& database);
TForeignIncomeTotalsRec GatherForeignIncomeTotals(const TMenuRec& menu, const QString& database);
TCaseIVTotalsWithAnnuitiesRec GatherCaseIVTotals(const TMenuRec& menu, const QString& database);
TRentalTotalsRec GatherRentalTotals(const TMenuRec& menu, const QString& database);
TScheduleETotalsRec GatherScheduleETotals(const TMenuRec& menu, const QString& database);
TScheduleFTotalsWithSharesRec GatherScheduleFTotals(const TMenuRec& menu, const QString& database);
/// What a person not domiciled here brought into the country: income, and benefits in kind. From the REMIT rows.
double SumRemittedIncome(RowsRef remittances, Who who);
double SumRemittedBik(RowsRef remittances, Who who);
OfCouple<MaintenanceFigures> GatherMaintenanceReceived(const TMenuRec& menu, const QString& database);

/// All of these together.
struct IncomeRecords {
  TTradeTotalsRec trade;
  OfCouple<double> untaxedIrish;
  TUKIncomeTotalsRec uk;
  TForeignIncomeTotalsRec foreign;
  OfCouple<double> remittances;
  TCaseIVTotalsWithAnnuitiesRec caseIV;
  OfCouple<MaintenanceFigures> maintenance;
  TRentalTotalsRec rents;
  TScheduleETotalsRec scheduleE;
  TScheduleFTotalsWithSharesRec scheduleF;
};
IncomeRecords GatherIncomeRecords(const TMenuRec& menu, const QString& database);

/// A person's gross income as the income summary sets it out.
struct IncomeBySchedule {
  double caseI_II = 0;
  double caseIII = 0;
  double caseIV = 0;
  double caseV = 0;
  double scheduleE = 0;
  double scheduleF = 0;

  double Total() const { return caseI_II + caseIII + caseIV + caseV + scheduleE + scheduleF; }
};
OfCouple<IncomeBySchedule> GatherIncome(const TMenuRec& menu, const QString& database);

/// The total income of a client's year: of the client, of the spouse and of both. Only the marks of the MENU record
/// count, not its key.
double CalcTotalIncomeSelf(const ClientYear& client, const TMenuRec& menu);
double CalcTotalIncomeSpouse(const ClientYear& client, const TMenuRec& menu);
double CalcTotalIncome(const ClientYear& client, const TMenuRec& menu);
