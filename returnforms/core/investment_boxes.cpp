/*
 * Works out the return's figures for Irish investment income, other income and maintenance by
 * summing or counting table rows for the owner passed as who. Helpers in the unnamed namespace tie
 * a table to a column and a filter, and the public functions pick the filter that decides which
 * box a row falls in. Maintenance has no table here: it comes from the marital status record and
 * is added to the table sums. Figures are worked out afresh at each call, so the queries and
 * ReturnParam must already hold the client and the year.
 */
#include "returnforms/core/investment_boxes.h"

#include "computation/allowances.h"
#include "facts/investments.h"
#include "facts/maintenance.h"
#include "returnforms/core/allowance_boxes.h"

namespace {

// EU interest sits in the same table and has its own figures below. Without the exclusion in these
// three conditions, a row that met both tests would be declared twice.
const Condition kDeposit = AllOf(IsOrdinaryDeposit, Not(IsEuInterest));
const Condition kLoanStock = AllOf(IsLoanStock, Not(IsEuInterest));
const Condition kSsia = AllOf(IsSsiaAccount, Not(IsEuInterest));

double SumInterest(const char* column, const Condition& filter, Who who) {
  return SumByOwnerFiltered(column, P_ITI_INQuery, filter, who);
}
int CountInterest(const Condition& filter, Who who) { return CountByOwnerFiltered(P_ITI_INQuery, who, filter); }
double SumUntaxedInterest(const Condition& filter, Who who) {
  return SumByOwnerFiltered("INCOME", P_UNTAXQuery, filter, who);
}
double SumDistributions(const Condition& filter, Who who) {
  return SumByOwnerFiltered("GROSS", P_MAN_COQuery, filter, who);
}
// The exclusion of own patents is applied here, so callers pass only their condition on the tax.
double SumRoyalties(const Condition& filter, Who who) {
  return SumByOwnerFiltered("AMOUNT", P_INDUCQuery, AllOf(Not(IsOwnPatent), filter), who);
}

/// From settlements, estates and covenants.
double SumReceived(const char* column, const Condition& filter, Who who) {
  // One column name and one filter serve all three tables, so both must be valid in each. Rows of
  // 100, 50 and 30 give 180.
  return SumByOwnerFiltered(column, P_INC_SEQuery, filter, who) +
         SumByOwnerFiltered(column, P_INC_ADQuery, filter, who) +
         SumByOwnerFiltered(column, P_INC_REQuery, filter, who);
}

// Meant for "SELF" or "SPOUSE". Functions that accept "BOTH" split it before they come here, so a
// new caller must do the same.
MaintenancePayment MaintenanceOf(Who who) { return MaintenanceReceivedBy(who, ReturnParam.MarStat); }

}  // namespace

double SumDepositInterestGross(Who who) { return SumInterest("GROSS", kDeposit, who); }
int CountDepositInterests(Who who) { return CountInterest(kDeposit, who); }
double SumSpecialSavingsInterestIfAgedOrIncapacitated(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  // The test is on the couple and not on who, so one spouse's incapacity or allowance also lets in
  // the other's interest. One positive allowance is enough: 0 + 0 + 200 > 0 qualifies.
  const bool qualifies = status.S_INC || status.SP_INC ||
                         CalcAgeAllowance(status, ReturnParam.AllSched) + SumAllHouseKeeperAllowances() +
                                 SumRelativeDependedOnAllowances() >
                             0;
  return qualifies ? SumInterest("GROSS", IsSpecialSavings, who) : 0;
}
double SumLoanStockInterestGross(Who who) { return SumInterest("GROSS", kLoanStock, who); }
int CountLoanStockInterests(Who who) { return CountInterest(kLoanStock, who); }
// Annuities have a table of their own, so the two parts can't count a row twice: 300 of loan stock
// interest and 120 of annuities give 420.
double SumLoanStockInterestAndAnnuities(Who who) {
  return SumLoanStockInterestGross(who) + SumByOwner("GROSS", ANNUITQuery, who);
}
double SumAnnuitiesGrossSelf() { return SumByOwner("GROSS", ANNUITQuery, "SELF"); }
double SumAnnuitiesGrossSpouse() { return SumByOwner("GROSS", ANNUITQuery, "SPOUSE"); }
double SumAnnuitiesGrossBoth() { return SumByOwner("GROSS", ANNUITQuery, "BOTH"); }
int CountTaxedInterests(Who who) { return CountByOwner(ANNUITQuery, who); }
// Gives the value of a single account even if the owner has several; CountSsiaAccounts uses the
// same condition and tells whether there are more.
QString GetSsiaDateReceived(Who who) { return LookupFieldByFilterAndOwner(P_ITI_INQuery, "DAT_REC", kSsia, who); }
QString GetSsiaLender(Who who) { return LookupFieldByFilterAndOwner(P_ITI_INQuery, "LEND_NAM", kSsia, who); }
int CountSsiaAccounts(Who who) { return CountInterest(kSsia, who); }
double SumEuDepositInterestGross(Who who) { return SumInterest("GROSS", IsEuInterest, who); }
double SumEuDepositInterestTax(Who who) { return SumInterest("TAX_DEDUC", IsEuInterest, who); }

// These four split the untaxed interest by its TYPE code. A row with a code other than 0 to 3
// would reach none of them.
double SumUntaxedGovernmentStockIncome(Who who) { return SumUntaxedInterest("TYPE = 0", who); }
double SumUntaxedExchequerBillIncome(Who who) { return SumUntaxedInterest("TYPE = 1", who); }
double SumUntaxedCreditUnionDividends(Who who) { return SumUntaxedInterest("TYPE = 2", who); }
double SumUntaxedOtherLoansInvestmentsIncome(Who who) { return SumUntaxedInterest("TYPE = 3", who); }

double SumIrishDistributionsNotExempt(Who who) { return SumDistributions(IsTaxableDistribution, who); }
double SumExemptPatentDistributions(Who who) { return SumDistributions(IsExemptPatentDistribution, who); }
// The column is a negative flag: FALSE means that the tax was applied. This function and the next
// split the exempt patent distributions between them.
double SumExemptPatentDistributionsDwtApplied(Who who) {
  return SumDistributions(AllOf(IsExemptPatentDistribution, "DWT_NOTAP = FALSE"), who);
}
double SumExemptPatentDistributionsDwtNotApplied(Who who) {
  return SumDistributions(AllOf(IsExemptPatentDistribution, "DWT_NOTAP = TRUE"), who);
}

double SumPatentRoyalties(Who who) { return SumRoyalties("", who); }
// A royalty goes by its own tax, not by the owner's total: one of 400 with tax of 80 counts here,
// and one of 150 with none counts in the next function.
double SumPatentRoyaltiesTaxed(Who who) { return SumRoyalties("TAX > 0", who); }
double SumPatentRoyaltiesUntaxed(Who who) { return SumRoyalties("TAX = 0", who); }
// Takes no filter, unlike the sums above, so it may include tax on rows that those leave out.
double SumPatentRoyaltyTax(Who who) { return SumByOwner("TAX", P_INDUCQuery, who); }
int CountPatentRoyalties(Who who) { return CountByOwnerFiltered(P_INDUCQuery, who, Not(IsOwnPatent)); }

double SumSettlementIncome(Who who) { return SumByOwner("GROSS", P_INC_SEQuery, who); }
double SumEstateIncome(Who who) { return SumByOwner("GROSS", P_INC_ADQuery, who); }
double SumCovenantIncome(Who who) { return SumByOwner("GROSS", P_INC_REQuery, who); }
int CountSettlementIncomes(Who who) { return CountByOwner(P_INC_SEQuery, who); }
int CountEstateIncomes(Who who) { return CountByOwner(P_INC_ADQuery, who); }
int CountCovenantIncomes(Who who) { return CountByOwner(P_INC_REQuery, who); }

// Adds the maintenance as entered, while the next two functions add its gross, so their total
// needn't equal this one.
double CalcIncomeReceivedUnderDeduction(Who who) { return SumReceived("GROSS", "", who) + MaintenanceOf(who).amount; }
// This function and the next test isNet in opposite ways, so maintenance lands in exactly one of
// them; change both together. With a settlement of 500 taxed, an estate of 200 untaxed and
// maintenance of 300 not net, this gives 500 and the next 200 + 300 = 500.
double CalcTaxedIncomeReceived(Who who) {
  return SumReceived("GROSS", "TAX > 0", who) + (MaintenanceOf(who).isNet ? CalcMaintenanceReceivedGross(who) : 0);
}
double CalcUntaxedIncomeReceived(Who who) {
  return SumReceived("GROSS", "TAX = 0", who) + (MaintenanceOf(who).isNet ? 0 : CalcMaintenanceReceivedGross(who));
}
// Accepts "BOTH", since the maintenance tax is split by person further down. The three functions
// above hand who on unsplit.
double CalcTaxDeductedFromIncomeReceived(Who who) {
  return SumReceived("TAX", "", who) + CalcMaintenanceReceivedTax(who);
}

// Depends on the standard rate in the loaded year's parameters, as does the tax below. It takes
// one person at a time.
double CalcMaintenanceReceivedGross(Who who) { return MaintenanceOf(who).Gross(ReturnParam.LiaPara.STAND_RATE); }
double CalcMaintenanceReceivedTax(Who who) {
  // The split goes one level deep, as each inner call names one person. Each one's tax is worked
  // out from their own maintenance, then added.
  if (who == "BOTH") return CalcMaintenanceReceivedTax("SELF") + CalcMaintenanceReceivedTax("SPOUSE");
  return MaintenanceOf(who).Tax(ReturnParam.LiaPara.STAND_RATE);
}
bool HasMaintenanceReceived(Who who) {
  if (who == "BOTH") return GetMaintenanceReceivedSelf() + GetMaintenanceReceivedSpouse() > 0;
  return MaintenanceOf(who).amount > 0;
}
double GetMaintenanceReceivedSelf() { return ReturnParam.MarStat.MAN_REC; }
double GetMaintenanceReceivedSpouse() { return ReturnParam.MarStat.MANSPREC; }
// One tick has to speak for the couple, so either person's taxed maintenance sets it.
bool TickMaintenanceReceivedNetOfTax(Who who) {
  if (who == "BOTH") return TickMaintenanceReceivedNetOfTax("SELF") || TickMaintenanceReceivedNetOfTax("SPOUSE");
  return MaintenanceOf(who).WasTaxed();
}

double SumOtherEarningsGross(Who who) { return SumByOwner("GROSS", EARNINGQuery, who); }
double SumOtherEarningsTax(Who who) { return SumByOwner("TAX", EARNINGQuery, who); }
double SumOtherProfitsGross(Who who) { return SumByOwner("GROSS", P_PRO_INQuery, who); }
double SumOtherProfitsTax(Who who) { return SumByOwner("TAX", P_PRO_INQuery, who); }
// Development land keeps its figure in PROFIT, where the tables above use GROSS. Column names are
// plain text, so the compiler won't catch a wrong one.
double SumDevelopmentLandDealingProfit(Who who) { return SumByOwner("PROFIT", P_DEVLNDQuery, who); }
double SumDevelopmentLandDealingTax(Who who) { return SumByOwner("TAX", P_DEVLNDQuery, who); }
