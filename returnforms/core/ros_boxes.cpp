/*
 * Supplies the codes and amounts that the ROS file takes from a client's data. The code functions
 * translate texts into numbers. The amounts are sums over one or more tables for a person or the
 * couple. Foreign income and its foreign tax go through SumForeign and SumDividends, which apply
 * exchange rates and split the rows by whether Irish tax was paid, so a change in these two
 * reaches several boxes.
 */
#include "returnforms/core/ros_boxes.h"

#include "common/employment.h"
#include "facts/abroad.h"
#include "facts/children.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/reliefs.h"
#include "facts/trades.h"

namespace {

// Used for both the salary and the year, so that the year comes from a row whose pay is in the
// sum.
const Condition kJobAssist = AllOf(IsPayUnderPaye, ClaimsJobAssist);

// The text must match exactly, in its case too: with the marital codes "Married" gives 2, but
// "married" gives 0, as an unknown text does.
int CodeOf(const QString& text, const std::map<QString, int>& codes) {
  const auto found = codes.find(text);
  return found == codes.end() ? 0 : found->second;
}

// Which foreign deposits and dividends count, beside a condition on their Irish tax.
Condition Deposits(const Condition& taxed) { return AllOf(IsForeignDeposit, taxed); }
Condition Dividends(const Condition& taxed) {
  // Up to 2004 the condition on Irish tax alone decides, so dividends of every kind in P_OC_DIS
  // count.
  return ReturnYear() >= 2005 ? AllOf(IsOtherForeignDividend, taxed) : taxed;
}

double SumDividends(const Amount& amount, const Condition& filter, Who who) {
  return SumByOwnerAtExchangeRate(amount, P_OC_DISQuery, P_RESTQuery, who, filter);
}

/// Of all foreign income the amounts, or else this column.
double SumForeign(const Condition& taxed, Who who, const char* column = nullptr) {
  // The income stands under a different name from table to table, so each call brings its own. A
  // given column replaces them all and must exist in all six tables, as FTAX does.
  const auto sum = [&](const char* amount, RowsRef rows, const Condition& filter) {
    return SumByOwnerAtExchangeRate(column ? column : amount, rows, P_RESTQuery, who, filter);
  };
  return sum("STERLING", P_OC_INQuery, Deposits(taxed)) + sum("TAXABLE", P_OC_TRAQuery, taxed) +
         sum("TAXABLE", P_OC_RIQuery, taxed) + sum("GROSS_INC", P_OC_EMPQuery, taxed) +
         sum("GROSS_INC", P_OC_OTHQuery, taxed) + sum("GROSS", P_OC_DISQuery, Dividends(taxed));
}

}  // namespace

int GetRosMaritalStatusCode(const QString& status) {
  return CodeOf(
      status, {{"Single", 1}, {"Single Parent", 1}, {"Married", 2}, {"Widowed", 3}, {"Divorced", 5}, {"Separated", 6}});
}
// Whatever isn't "Joint" counts as 2, an empty text included.
int GetRosAssessmentCode(const QString& assessment) { return assessment == "Joint" ? 1 : 2; }
// The code is the year's place in the list, counted from 1. indexOf gives -1 for a year that isn't
// there, which becomes 0.
int GetRosAccountsYearCode(const QString& year) { return static_cast<int>(ReturnsWithAccounts().indexOf(year)) + 1; }

int GetRosInsurerCode(const QString& insurer) {
  // In Qt every text starts with an empty one, so without this line a missing name would get the
  // code of the first insurer in the list.
  if (insurer.isEmpty()) return 0;
  for (const auto& [name, code] : kMedicalInsurers) {
    // The user's text has to be the beginning of a listed name, so a shortened name is found too.
    // When it fits several, the first in the list wins.
    if (QString(name).startsWith(insurer)) return code;
  }
  // However else users write the two large ones.
  const QString name = insurer.toUpper();
  // Looks for the short names anywhere and in any case: "my vhi plan" gives 18. The full
  // "Voluntary Health" is compared as it was typed.
  const auto isNamed = [&](const char* part) { return name.contains(part); };
  if (insurer.contains("Voluntary Health") || isNamed("VHI") || isNamed("V H I") || isNamed("V.H.I")) return 18;
  return isNamed("BUPA") ? 1 : 0;
}
int GetRosInsurerCodeFromQuery() { return GetRosInsurerCode(LookupFieldByOwner("BOTH", PMEDICALQuery, "COMP_NAME")); }
int GetRosBikMedicalInsurerCode() {
  return GetRosInsurerCode(LookupFieldByFilter(P_OTHERQuery, "COMP_NAME", "MED_INS = TRUE"));
}

double SumRosJobAssistSalary(Who who) { return SumByOwnerFiltered("GROSS", P_SALPENQuery, kJobAssist, who); }
QString GetRosJobAssistYear(Who who) { return LookupFieldByFilterAndOwner(P_SALPENQuery, "RJA_YEAR", kJobAssist, who); }
double SumRosQueryAmount(Who who) { return SumByOwner("AMOUNT", HOUSE_KQuery, who); }
int CountRosIncapacitatedChildren() { return CountFiltered(IsIncapacitatedChild, P_CHILDRQuery); }
double CalcRosIncapacitatedChildAllowance() {
  // The file wants the relief in tax, not the allowance: with a STAND_RATE of 0.2 an allowance of
  // 1,000 gives 200.
  return SumByOwnerFiltered("ALLOWANCE", P_CHILDRQuery, IsIncapacitatedChild, "BOTH") * ReturnParam.LiaPara.STAND_RATE;
}
// The file takes what is invested, the printed form the share of it that is relieved.
double CalcRosFilmRelief(Who who) {
  const double invested = SumByOwnerFiltered(InvestedAndUnused, P_EXPANDQuery, IsFilmInvestment, who);
  // The limit applies once, to the sum of the rows asked for. With a limit of 50, investments of
  // 40 and 30 give 50 for "BOTH", though 40 and 30 when the two are asked for separately.
  return std::min(invested, ReturnParam.LiaPara.FILM_MAX);
}
double SumRosSeafarerDays(Who who) { return SumByOwnerFiltered("SEA_DAYS", ALLOWANCQuery, IsSeafarerAllowance, who); }
double SumRosSeafarerSalary(Who who) { return SumByOwnerFiltered("SEA_SAL", ALLOWANCQuery, IsSeafarerAllowance, who); }

double SumRosOtherEarningsTax(Who who) { return SumByOwner("TAX", EARNINGQuery, who); }
double SumRosOtherProfitsTax(Who who) { return SumByOwner("TAX", P_PRO_INQuery, who); }
double SumRosAdminEstateIncome(Who who) { return SumByOwner("GROSS", P_INC_ADQuery, who); }
double SumRosAdminEstateTax(Who who) { return SumByOwner("TAX", P_INC_ADQuery, who); }
double SumRosAnnuityTaxDeducted(Who who) {
  return SumByOwner("TAX", ANNUITQuery, who) +
         SumByOwnerFiltered("TAX_DEDUC", P_ITI_INQuery, AllOf(IsLoanStock, Not(IsEuInterest)), who);
}

double SumRosUkTaxDeducted(Who who) {
  return SumByOwner("TAX_DEDUC", P_TRADEQuery, who) + SumByOwner("TAX_DEDUC", P_RENTINQuery, who) +
         SumByOwner("TAX_DEDUC", P_OTHERIQuery, who);
}

double SumRosForeignIncomeNotSubjectTax(Who who) { return SumForeign(HasNoIrishTax, who); }
double SumRosForeignTaxNotSubjectTax(Who who) { return SumForeign(HasNoIrishTax, who, "FTAX"); }
double SumRosForeignIncomeSubjectTax(Who who) { return SumForeign(HasIrishTax, who); }
double SumRosForeignTaxSubjectTax(Who who) {
  const auto uncredited = [](const Row& row) { return row.Number("FTAX") - CreditedTaxOnDividend(row, ReturnYear()); };
  // SumForeign has counted the foreign tax on dividends in full, and this takes off what isn't
  // credited. With FTAX of 15 and a credit of 10, the 15 less the uncredited 5 leaves 10. The
  // dividends must be filtered here just as in SumForeign, or tax would be taken off that was
  // never added.
  return SumForeign(HasIrishTax, who, "FTAX") - SumDividends(uncredited, Dividends(HasIrishTax), who);
}
double SumRosIrishTaxOnForeignIncome(Who who) {
  // Deposits stay outside the loop because they need a further condition. Irish tax is added as it
  // stands, without an exchange rate.
  double tax = SumByOwnerFiltered("ITAX", P_OC_INQuery, Deposits(HasIrishTax), who);
  // Holds pointers because a list of the queries themselves would copy them.
  for (const ReturnQuery* rows : {&P_OC_TRAQuery, &P_OC_RIQuery, &P_OC_EMPQuery, &P_OC_OTHQuery, &P_OC_DISQuery}) {
    tax += SumByOwnerFiltered("ITAX", *rows, HasIrishTax, who);
  }
  return tax;
}

double SumRosUsDividends(Who who) { return SumDividends("GROSS", IsUsDividend, who); }
double SumRosCanadianDividendsTaxed(Who who) {
  return SumDividends("GROSS", AllOf(IsCanadianDividend, HasIrishTax), who);
}
double SumRosCanadianDividendsUntaxed(Who who) {
  return SumDividends("GROSS", AllOf(IsCanadianDividend, HasNoIrishTax), who);
}
// The net amount and the foreign tax below cover Canadian dividends with and without Irish tax,
// while the gross is split into two boxes.
double SumRosCanadianDividendsNet(Who who) { return SumDividends("NETT", IsCanadianDividend, who); }
double SumRosCanadianDividendsForeignTax(Who who) { return SumDividends("FTAX", IsCanadianDividend, who); }
