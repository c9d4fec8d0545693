#include "common/employment.h"
#include "computation/gathered_year.h"

namespace {

/// Only what the payroll charges to PRSI and health contribution.
bool IsThroughPayroll(const Row& row) { return !IsNonPayeIncome(row.Text("CATEG")); }
bool IsEmployment(const Row& row) {
  const QString category = row.Text("CATEG");
  return IsPayeEmployment(category) || (IsNonPayeIncome(category) && !category.startsWith("Pension"));
}
bool IsInsuredEmployment(const Row& row) {
  return IsPayeEmployment(row.Text("CATEG")) && !row.Text("PRSI").startsWith('S');
}

struct Pay {
  OfCouple<double> throughPayroll, employments, pensionable, insured, carers;
};

Pay GatherPay(const GatheredYear& year) {
  const OrvoQueryPtr rows = year.Open("P_SALPEN");
  const auto sum = [&](bool (*counts)(const Row&)) { return SharesOf(AmountIf("GROSS", counts), rows); };
  return {sum(IsThroughPayroll), sum(IsEmployment),
          sum([](const Row& row) { return IsEmployment(row) && row.Text("PENSION") == "Y"; }), sum(IsInsuredEmployment),
          sum([](const Row& row) { return row.Text("SUBCATEG") == "Carers Income"; })};
}

/// An amount that each person has in the gathered records.
struct Line {
  const char* name;
  double (*amount)(const IncomeRecords&, const char* who);
};

const Line kIncome[] = {
    {"Case I and II: trades and professions", [](auto& r, auto who) { return r.trade.Of(who).adjustedProfit; }},
    {"Case III: Irish interest and dividends", [](auto& r, auto who) { return r.untaxedIrish.Of(who); }},
    {"Case III: United Kingdom", [](auto& r, auto who) { return r.uk.Of(who).Untaxed(); }},
    {"Case III: other countries", [](auto& r, auto who) { return r.foreign.Of(who).Untaxed(); }},
    {"Case III: remittances", [](auto& r, auto who) { return r.remittances.Of(who); }},
    {"Case IV: taxed interest",
     [](auto& r, auto who) { return r.caseIV.Of(who).depositInterest + r.caseIV.Of(who).loanStocks; }},
    {"Case IV: foreign income taxed here",
     [](auto& r, auto who) { return r.uk.Of(who).taxedInterest + r.foreign.Of(who).Taxed(); }},
    {"Case IV: maintenance received", [](auto& r, auto who) { return r.maintenance.Of(who); }},
    {"Case IV: other income",
     [](auto& r, auto who) {
       return r.caseIV.Of(who).Total() - r.caseIV.Of(who).depositInterest - r.caseIV.Of(who).loanStocks;
     }},
    {"Case V: rents", [](auto& r, auto who) { return r.rents.Of(who).income; }},
    {"Schedule E: employments and pensions",
     [](auto& r, auto who) { return r.scheduleE.Of(who).income + r.scheduleE.Of(who).lumpSums; }},
    {"Schedule E: benefits in kind", [](auto& r, auto who) { return r.scheduleE.Of(who).Benefits(); }},
    {"Schedule F: dividends", [](auto& r, auto who) { return r.scheduleF.Of(who).distributions; }},
};

const Line kTradeDeductions[] = {
    {"Capital allowances of trades, less balancing charges",
     [](auto& r, auto who) { return r.trade.Of(who).capitalAllowances - r.trade.Of(who).balancingCharge; }},
    {"Artists' exemption", [](auto& r, auto who) { return r.trade.Of(who).artistsExemption; }},
    {"Losses of trades", [](auto& r, auto who) { return r.trade.Of(who).lossesUsed; }},
    {"Significant buildings", [](auto& r, auto who) { return r.trade.Of(who).significantBuildings; }},
};

const Line kTaxPaid[] = {
    {"Tax credits and withholding tax on dividends", [](auto& r, auto who) { return r.scheduleF.Of(who).tax; }},
    {"Withholding tax on professional fees", [](auto& r, auto who) { return r.trade.Of(who).withholdingTax; }},
    {"Tax deducted from Case IV income", [](auto& r, auto who) { return r.caseIV.Of(who).otherTax; }},
    {"Irish tax deducted from foreign income",
     [](auto& r, auto who) { return r.uk.Of(who).irishTax + r.foreign.Of(who).irishTax; }},
};

template <size_t count>
void AddLines(const GatheredYear& year, const IncomeRecords& records, const Line (&lines)[count], TaxItems& items) {
  for (const Line& line : lines)
    year.Add(items, line.name, line.amount(records, "SELF"), line.amount(records, "SPOUSE"));
}

double SumTradeDeductions(const IncomeRecords& records, const char* who) {
  double sum = 0;
  for (const Line& line : kTradeDeductions) sum += line.amount(records, who);
  return sum;
}

/// What the year's summary of rented property claims.
struct RentalDeductions {
  OfCouple<double> allowances, losses;
};
RentalDeductions GatherRentalDeductions(const GatheredYear& year) {
  if (year.menu.CASE5 <= 0) return {};
  const OrvoQueryPtr summary = year.client.Open("C5CAPALL");
  const auto amount = [&](const char* column) { return summary->FieldByName(column).Number(); };
  return {{amount("CAPALL"), amount("CAPALLSP")}, {amount("LOSS"), amount("LOSSSP")}};
}

void ListDeductions(GatheredYear& year, const IncomeRecords& records, const RentalDeductions& rental) {
  TaxItems& deductions = year.situation.deductions;
  AddLines(year, records, kTradeDeductions, deductions);
  year.Add(deductions, "Capital allowances of rented property", rental.allowances);
  year.Add(deductions, "Rental losses", rental.losses);
  const OfCouple<double> expenses = year.Sum("PEXPENSE", "EXP_PAID"), assets = year.Sum("P_CAPALL", "ALL_CLAMED");
  year.Add(deductions, "Expenses in employment", expenses.self + assets.self, expenses.spouse + assets.spouse);
  // What an employer keeps back for a pension is no part of the pay on file.
  const auto pension = [](const Row& row) {
    return row.Logical("DEDUCT_EMP") ? 0 : std::min(row.Number("PREM_PAID"), row.Number("REST_AMT"));
  };
  year.Add(deductions, "Pension contributions", year.Sum("SSUP_ANN", pension));
  year.Add(deductions, "Foreign earnings", year.Sum("FE_DED", "FED"));
}

void ListTaxPaid(GatheredYear& year, const IncomeRecords& records) {
  const TMarStatRec& marStat = year.marStat;
  TaxItems& paid = year.situation.taxPaid;
  // An underpayment that later credits make good is settled.
  year.Add(paid, "Income tax deducted under PAYE", records.scheduleE.self.tax - marStat.REPAIDSE + marStat.UNDERPAYSE,
           records.scheduleE.spouse.tax - marStat.REPAIDSP + marStat.UNDERPAYSP);
  AddLines(year, records, kTaxPaid, paid);
  year.Add(paid, "Tax paid on share options", year.Sum("P_SHARES", "REL_TAX"));
}

double SumIncome(const IncomeRecords& records, const char* who) {
  double sum = 0;
  for (const Line& line : kIncome) sum += line.amount(records, who);
  return sum;
}

/// What the levies and the limits of reliefs look at.
void FillPerson(TaxPerson& person, const char* who, const IncomeRecords& records, const Pay& pay,
                const RentalDeductions& rental) {
  const TradeFigures& trade = records.trade.Of(who);
  const ScheduleEFigures& office = records.scheduleE.Of(who);
  const double deductions = SumTradeDeductions(records, who);
  const double profit = std::max(0.0, trade.adjustedProfit - deductions);
  const double charged = pay.throughPayroll.Of(who) + office.lumpSums + office.Benefits();
  person.selfEmployedIncome =
      std::max(0.0, SumIncome(records, who) - charged - deductions - rental.allowances.Of(who) - rental.losses.Of(who));
  // An employee's savings and rents bear no class S.
  person.owesClassS = person.owesClassS && (trade.adjustedProfit > 0 || pay.insured.Of(who) == 0);
  person.relevantEarnings = profit + pay.employments.Of(who) - pay.pensionable.Of(who);
  person.earnings = profit + pay.employments.Of(who);
  person.carersPay = pay.carers.Of(who);
  person.depositInterest = records.caseIV.Of(who).depositInterest;
  person.depositTax = records.caseIV.Of(who).depositTax;
  person.standardRateOnly = std::min(trade.developmentLand, profit);
  const UKFigures& uk = records.uk.Of(who);
  const ForeignFigures& foreign = records.foreign.Of(who);
  person.foreignIncome = uk.Untaxed() + uk.taxedInterest + foreign.Untaxed() + foreign.Taxed();
  person.foreignTax = uk.ukTax + foreign.foreignTax;
}

}  // namespace

void GatherIncomeAndDeductions(GatheredYear& year) {
  const IncomeRecords records = GatherIncomeRecords(year.menu, year.client.database);
  const RentalDeductions rental = GatherRentalDeductions(year);
  AddLines(year, records, kIncome, year.situation.income);
  ListDeductions(year, records, rental);
  ListTaxPaid(year, records);
  const Pay pay = GatherPay(year);
  FillPerson(year.situation.self, "SELF", records, pay, rental);
  if (year.withSpouse)
    FillPerson(year.situation.spouse, "SPOUSE", records, pay, rental);
  else
    year.situation.leftOut = SumIncome(records, "SPOUSE");
  year.situation.crossBorderPay =
      records.uk.self.crossBorderPay + (year.withSpouse ? records.uk.spouse.crossBorderPay : 0);
  year.Add(year.situation.credits, "Top slicing relief",
           records.scheduleE.self.topSlicingRelief + (year.withSpouse ? records.scheduleE.spouse.topSlicingRelief : 0));
}
