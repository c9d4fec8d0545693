/*
 * Adds up a person's income from the P_ tables, and the tax on it. The helpers at the top fix
 * which column of which table counts, and the public functions choose the filter and the currency.
 * Euro amounts come about in two ways: some functions divide a sterling total by one exchange
 * rate, others leave the conversion to SumSterlingInEuro.
 */
#include "returnforms/core/uk_boxes.h"

#include "facts/abroad.h"

namespace {

/// Trades, rents and other income.
double SumIncome(const Condition& filter, Who who) {
  // The same filter goes to three tables, so it may only name columns that all of them have, such
  // as TAX_DEDUC.
  return SumByOwnerFiltered("TAXABLE", P_TRADEQuery, filter, who) +
         SumByOwnerFiltered("TAXABLE", P_RENTINQuery, filter, who) +
         SumByOwnerFiltered("GROSS_INC", P_OTHERIQuery, filter, who);
}
double SumInterest(const Condition& filter, Who who) {
  return SumByOwnerFiltered("STERLING", P_GB_NIQuery, filter, who);
}
double SumEmployments(const Amount& amount, const Condition& filter, Who who) {
  return SumByOwnerFiltered(amount, P_EMPLOYQuery, filter, who);
}

}  // namespace

double SumUkIncomeInSterling(Who who) { return SumIncome("", who) + SumInterest("", who); }
double SumUkTaxDeducted(Who who) {
  return SumByOwner("TAX_DEDUC", P_TRADEQuery, who) + SumByOwner("TAX_DEDUC", P_RENTINQuery, who) +
         SumByOwner("TAX_DEDUC", P_OTHERIQuery, who);
}
double SumUkTaxIncludingGbNi(Who who) { return SumUkTaxDeducted(who) + SumByOwner("TAX", P_GB_NIQuery, who); }
// The rate is sterling for one euro, so it divides: 800 at a rate of 0.8 are 1000 euro. Interest
// isn't in this sum; CalcUkIncomeNotTaxedAtSourceInEuro takes all of it.
double CalcUkIncomeTaxedAtSourceInEuro(Who who) { return SumIncome("TAX_DEDUC > 0", who) / GetSterlingExchangeRate(); }
double CalcUkIncomeNotTaxedAtSourceInEuro(Who who) {
  return (SumIncome("TAX_DEDUC = 0", who) + SumInterest("", who)) / GetSterlingExchangeRate();
}

double SumUkRentInterestOtherTaxInEuro(Who who) {
  return SumSterlingInEuro("TAX_DEDUC", P_RENTINQuery, "", who) + SumSterlingInEuro("TAX", P_GB_NIQuery, "", who) +
         SumUkOtherIncomeTaxDeductedInEuro(who);
}

// Tax on interest is in TAX, tax on other income in TAX_DEDUC, so each table needs its own filter.
// Between this and SumUkOtherIncomeTaxedInEuro a row counts once, unless its tax is negative.
double SumUkOtherIncomeUntaxedInEuro(Who who) {
  return SumSterlingInEuro("GROSS_INC", P_OTHERIQuery, "TAX_DEDUC = 0", who) +
         SumSterlingInEuro("STERLING", P_GB_NIQuery, "TAX = 0", who);
}
double SumUkOtherIncomeTaxedInEuro(Who who) {
  return SumSterlingInEuro("GROSS_INC", P_OTHERIQuery, "TAX_DEDUC > 0", who) +
         SumSterlingInEuro("STERLING", P_GB_NIQuery, "TAX > 0", who);
}
double SumUkOtherIncomeTaxDeductedInEuro(Who who) { return SumSterlingInEuro("TAX_DEDUC", P_OTHERIQuery, "", who); }
double SumUkInterestIrishTax(Who who) { return SumByOwner("ITAX", P_GB_NIQuery, who); }

// Employments with cross-border relief are left out here, though SumGbNiEmploymentGross counts
// their pay.
QString GetGbNiEmploymentEmployer(Who who) {
  return GetOnlyText("EMPLOYER", P_EMPLOYQuery, AllOf(IsEmploymentAbroad, "TB_REL = 0"), who, "GB/NI Employments");
}
QString GetGbNiPensionPayer(Who who) {
  return GetOnlyText("EMPLOYER", P_EMPLOYQuery, IsPensionAbroad, who, "GB/NI Pensions");
}
double SumGbNiEmploymentGross(Who who) { return SumEmployments("GROSS_INC", IsEmploymentAbroad, who); }
double SumGbNiEmploymentTbRel(Who who) { return SumEmployments("TB_REL", IsEmploymentAbroad, who); }
double SumGbNiEmploymentWithoutRelief(Who who) {
  // Row by row: an employment across the border is stored without gross pay, and must take nothing off the others.
  const auto pay = [](const Row& row) {
    const double gross = row.Number("GROSS_INC");
    // With 30000 gross and 10000 relief in one row, and 0 and 5000 in another, the result is
    // 20000; subtracting the totals would give 15000.
    return gross == 0 ? 0 : gross - row.Number("TB_REL");
  };
  return SumEmployments(pay, IsEmploymentAbroad, who);
}
double SumGbNiEmploymentTaxDeducted(Who who) { return SumEmployments("TAX_DEDUC", IsEmploymentAbroad, who); }
double SumGbNiPensionGross(Who who) { return SumEmployments("GROSS_INC", IsPensionAbroad, who); }
double SumGbNiPensionTaxDeducted(Who who) { return SumEmployments("TAX_DEDUC", IsPensionAbroad, who); }

double SumUkDistributionsGross(Who who) { return SumByOwner("GROSS", P_DISTRIQuery, who); }
double SumUkDistributionsTaxCredit(Who who) { return SumByOwner("TAX_CREDIT", P_DISTRIQuery, who); }
// The credit is taken off the gross amount: 100 with a credit of 10 leaves 90.
double CalcUkDistributionsNet(Who who) { return SumUkDistributionsGross(who) - SumUkDistributionsTaxCredit(who); }
