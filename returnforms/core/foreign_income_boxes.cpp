/*
 * Adds up the income from abroad of one person or of a couple, and the tax on it, into the figures
 * that the boxes of a return take. The sums run over the global queries that OpenReturnData fills,
 * so a return must be open when they are called. A few private helpers do the adding, and the
 * public functions differ mainly in the tables, columns and row filters that they hand down.
 * Amounts in a foreign currency or in sterling are converted on the way, while Irish tax and
 * remittances are added as they were entered.
 */
#include "returnforms/core/foreign_income_boxes.h"

#include "computation/rents.h"
#include "facts/abroad.h"
#include "facts/property.h"
#include "returnforms/core/uk_boxes.h"

namespace {

// P_OC_IN holds life policies and EU funds beside the deposits. A filter on FTAX alone would let
// those into the sums, so the kind of row is tested as well.
const Condition kDepositsUntaxed = AllOf(IsForeignDeposit, "FTAX = 0");
const Condition kDepositsTaxed = AllOf(IsForeignDeposit, "FTAX > 0");
// No row can meet both conditions, so the taxed and the untaxed boxes never count the same amount
// twice.
constexpr char kUntaxed[] = "FTAX = 0";
constexpr char kTaxed[] = "FTAX > 0";
constexpr char kInjury[] = "P_INJ = TRUE";
constexpr char kNotInjury[] = "P_INJ = FALSE";

// Chooses the column that SumAll adds. Income has a different column in different tables, whereas
// the two taxes are FTAX and ITAX throughout.
enum class Figure { Income, ForeignTax, IrishTax };

/// Over all tables of foreign income. Deposits have a filter of their own.
double SumAll(Figure figure, const Condition& deposits, const Condition& others, Who who, bool withEmployments = true) {
  // The income column that is passed in matters only for Figure::Income; the other two figures
  // ignore it.
  const auto sum = [&](RowsRef rows, const char* income, const Condition& filter) {
    // Has to leave before the conversion: ITAX is in euro already, and an exchange rate would
    // distort it.
    if (figure == Figure::IrishTax) return SumByOwnerFiltered("ITAX", rows, filter, who);
    return SumForeignInEuro(figure == Figure::Income ? income : "FTAX", rows, filter, who);
  };
  // Employments go by the same filter as the other tables, but can be switched off for boxes that
  // must not include them.
  return sum(P_OC_INQuery, "STERLING", deposits) + sum(P_OC_TRAQuery, "TAXABLE", others) +
         sum(P_OC_RIQuery, "TAXABLE", others) + sum(P_OC_OTHQuery, "GROSS_INC", others) +
         sum(P_OC_DISQuery, "GROSS", others) + (withEmployments ? sum(P_OC_EMPQuery, "GROSS_INC", others) : 0);
}
/// Employments have boxes of their own.
double SumTaxedAbroad(Figure figure, Who who) { return SumAll(figure, kDepositsTaxed, kTaxed, who, false); }
// Narrows the one filter to real deposits for P_OC_IN and passes it on unchanged for the rest.
// Employments and pensions are counted, as SumAll includes them unless told otherwise.
double SumAllWhere(const Condition& filter, Figure figure, Who who) {
  return SumAll(figure, AllOf(IsForeignDeposit, filter), filter, who);
}

// The two sides have filters of their own because their columns differ: tax is FTAX in the foreign
// tables and TAX_DEDUC in several British ones. Each side is converted before they are added.
double SumForeignAndUk(const Amount& foreign, RowsRef foreignRows, const Condition& foreignFilter, const Amount& uk,
                       RowsRef ukRows, const Condition& ukFilter, Who who) {
  return SumForeignInEuro(foreign, foreignRows, foreignFilter, who) + SumSterlingInEuro(uk, ukRows, ukFilter, who);
}

// Income and loss stay apart here, so that TaxedRentsAbroad can take a loss from one source off
// the rents from the other.
RentsAbroad RentsFromUk(Who who) {
  return {SumSterlingInEuro("INCOME", P_RENTINQuery, "", who),
          SumSterlingInEuro(RentalLossInUk, P_RENTINQuery, "", who)};
}
RentsAbroad RentsFromOthers(Who who) {
  return {SumForeignInEuro("INCOME", P_OC_RIQuery, "", who), SumForeignInEuro(RentalLossAbroad, P_OC_RIQuery, "", who)};
}

// One filter serves both tables, so it may only name columns that both have, such as P_INJ.
double SumExempt(const Condition& filter, Who who) {
  return SumForeignAndUk("GROSS_INC", FOREXEMTQuery, filter, "GROSS", UKEXEMPTQuery, filter, who);
}
// The sources from the United Kingdom come first in the list, then the foreign ones.
QStringList ExemptSources(const Condition& filter, Who who) {
  QStringList sources;
  for (const ReturnQuery* rows : {&UKEXEMPTQuery, &FOREXEMTQuery})
    sources << LookupFieldByFilterAndOwner(*rows, "SOURCE2", filter, who);
  // An empty name would leave a stray comma when the list is joined.
  sources.removeAll("");
  return sources;
}

}  // namespace

double SumForeignIncomeTaxedAbroadInEuro(Who who) { return SumTaxedAbroad(Figure::Income, who); }
double SumForeignTaxPaidInEuro(Who who) { return SumTaxedAbroad(Figure::ForeignTax, who); }
double SumIrishTaxOnForeignIncomeTaxedAbroad(Who who) { return SumTaxedAbroad(Figure::IrishTax, who); }
// Employments are switched off, as in SumTaxedAbroad, so that the taxed and the untaxed income
// cover the same tables.
double SumForeignIncomeNotTaxedAbroadInEuro(Who who) {
  return SumAll(Figure::Income, kDepositsUntaxed, kUntaxed, who, false);
}
double SumIrishTaxOnForeignIncomeNotTaxedAbroad(Who who) {
  return SumAll(Figure::IrishTax, kDepositsUntaxed, kUntaxed, who);
}
double SumForeignIncomeIrishTax(Who who) { return SumAll(Figure::IrishTax, IsForeignDeposit, HasIrishTax, who); }

double SumForeignIncomeWhereIrishTaxInEuro(Who who) { return SumAllWhere(HasIrishTax, Figure::Income, who); }
double SumForeignTaxWhereIrishTaxInEuro(Who who) { return SumAllWhere(HasIrishTax, Figure::ForeignTax, who); }
double SumForeignIncomeWhereNoIrishTaxInEuro(Who who) { return SumAllWhere(HasNoIrishTax, Figure::Income, who); }
double SumForeignTaxWhereNoIrishTaxInEuro(Who who) { return SumAllWhere(HasNoIrishTax, Figure::ForeignTax, who); }

double CalcIncomeTaxedAbroadInEuro(Who who) {
  return SumForeignIncomeTaxedAbroadInEuro(who) + CalcUkIncomeTaxedAtSourceInEuro(who);
}
// The British tax and tax credits are in sterling, and the rate is sterling for one euro, so they
// are divided by it. At a rate of 0.80, tax of 60 and credits of 20 come to 80 / 0.80 = 100 euro.
double CalcTaxPaidAbroadInEuro(Who who) {
  return SumForeignTaxPaidInEuro(who) +
         (SumUkTaxDeducted(who) + SumUkDistributionsTaxCredit(who)) / GetSterlingExchangeRate();
}
double SumForeignTradeProfitsUntaxedInEuro(Who who) {
  return SumForeignAndUk("TAXABLE", P_OC_TRAQuery, kUntaxed, "TAXABLE", P_TRADEQuery, "TAX_DEDUC = 0", who);
}
double SumForeignTradeProfitsTaxedInEuro(Who who) {
  return SumForeignAndUk("TAXABLE", P_OC_TRAQuery, kTaxed, "TAXABLE", P_TRADEQuery, "TAX_DEDUC > 0", who);
}
// Rows without tax add nothing to a sum of tax, so the British side needs no filter.
double SumForeignTradeTaxDeductedInEuro(Who who) {
  return SumForeignAndUk("FTAX", P_OC_TRAQuery, kTaxed, "TAX_DEDUC", P_TRADEQuery, "", who);
}
double SumForeignGrossRentsInEuro(Who who) {
  return SumForeignAndUk("GROSSRENTR", P_OC_RIQuery, "", "GROSSRENTR", P_RENTINQuery, "", who);
}
double SumForeignRentTaxDeductedInEuro(Who who) {
  return SumForeignAndUk("FTAX", P_OC_RIQuery, "", "TAX_DEDUC", P_RENTINQuery, "", who);
}
double SumForeignRentalExpensesInEuro(Who who) {
  return SumForeignAndUk(RentalExpenses, P_OC_RIQuery, "GROSSRENTR > 0", RentalExpenses, P_RENTINQuery, "", who);
}
// The order of the arguments decides which rents the result is for: the first pair belongs to the
// box, and the second is there for its loss. Swapping them gives the other box.
double SumUkRentsLessLossesInEuro(Who who) { return TaxedRentsAbroad(RentsFromUk(who), RentsFromOthers(who)); }
double SumForeignRentsLessLossesInEuro(Who who) { return TaxedRentsAbroad(RentsFromOthers(who), RentsFromUk(who)); }
double SumUkRentInterestOtherIncomeInEuro(Who who) {
  return SumUkRentsLessLossesInEuro(who) + SumSterlingInEuro("STERLING", P_GB_NIQuery, "", who) +
         SumSterlingInEuro("GROSS_INC", P_OTHERIQuery, "", who);
}
// Keep the tables and filters in step with SumForeignTaxTotalInEuro and GetForeignIncomeSources,
// or the tax and the sources would belong to other income than this total. The rents come after
// losses, so a loss on British rents can lower the total although those rents aren't part of it.
double SumForeignIncomeTotalInEuro(Who who) {
  return SumForeignAndUk("TAXABLE", P_OC_TRAQuery, "", "TAXABLE", P_TRADEQuery, "", who) +
         SumForeignInEuro("GROSS_INC", P_OC_OTHQuery, "", who) + SumForeignInEuro("STERLING", P_OC_INQuery, "", who) +
         SumForeignRentsLessLossesInEuro(who) + SumForeignInEuro("GROSS", P_OC_DISQuery, IsOtherForeignDividend, who) +
         SumRemittancesNotEmployment(who);
}
// Goes through the tables of SumForeignIncomeTotalInEuro, except remittances, for which no tax is
// read. Rows of P_OC_IN give their tax through ForeignTaxOf instead of a plain column.
double SumForeignTaxTotalInEuro(Who who) {
  return SumForeignAndUk("FTAX", P_OC_TRAQuery, "", "TAX_DEDUC", P_TRADEQuery, "", who) +
         SumForeignInEuro("FTAX", P_OC_OTHQuery, "", who) + SumForeignInEuro(ForeignTaxOf, P_OC_INQuery, "", who) +
         SumForeignInEuro("FTAX", P_OC_RIQuery, "", who) +
         SumForeignInEuro("FTAX", P_OC_DISQuery, IsOtherForeignDividend, who);
}
QString GetForeignIncomeSources(Who who) {
  QStringList sources = {
      LookupFieldByOwner(who, P_TRADEQuery, "DESC"),
      LookupFieldByOwner(who, P_OC_INQuery, "NAME"),
      LookupFieldByOwner(who, P_OC_TRAQuery, "DESC"),
      LookupFieldByOwner(who, P_OC_RIQuery, "AD1"),
      LookupFieldByOwner(who, P_OC_OTHQuery, "SOURCE"),
      LookupFieldByFilterAndOwner(P_OC_DISQuery, "NAME", IsOtherForeignDividend, who),
      LookupFieldByFilterAndOwner(REMITQuery, "DESC_REM", IsOtherRemittance, who),
  };
  // Tables without a name must go before the count. If only one of the seven look-ups finds a
  // name, that name is returned; two or more give "Multiple", and none gives an empty text.
  sources.removeAll("");
  return sources.size() > 1 ? "Multiple" : sources.join("");
}
QString GetForeignIncomeCountry() { return GetOnlyText("COUNTRY", P_RESTQuery, "", "BOTH", "Various"); }

double SumForeignOtherIncomeUntaxedInEuro(Who who) {
  return SumForeignInEuro("GROSS_INC", P_OC_OTHQuery, kUntaxed, who) +
         SumForeignInEuro("GROSS", P_OC_DISQuery, AllOf(IsOtherForeignDividend, kUntaxed), who) +
         SumForeignInEuro("STERLING", P_OC_INQuery, kDepositsUntaxed, who);
}
// Matches SumForeignOtherIncomeUntaxedInEuro table by table, so a row changes from that box to
// this one once its FTAX is above zero.
double SumForeignOtherIncomeTaxedInEuro(Who who) {
  return SumForeignInEuro("GROSS_INC", P_OC_OTHQuery, kTaxed, who) +
         SumForeignInEuro("GROSS", P_OC_DISQuery, AllOf(IsOtherForeignDividend, kTaxed), who) +
         SumForeignInEuro("STERLING", P_OC_INQuery, kDepositsTaxed, who);
}
// Dividends and deposits are filtered by kind only, since rows without foreign tax add nothing
// here.
double SumForeignOtherIncomeForeignTaxInEuro(Who who) {
  return SumForeignInEuro("FTAX", P_OC_OTHQuery, kTaxed, who) +
         SumForeignInEuro("FTAX", P_OC_DISQuery, IsOtherForeignDividend, who) +
         SumForeignInEuro("FTAX", P_OC_INQuery, IsForeignDeposit, who);
}
// Takes the dividends that the boxes for other income leave out. ITAX is in euro, so nothing is
// converted.
double SumUsCanadianDividendIrishTax(Who who) {
  return SumByOwnerFiltered("ITAX", P_OC_DISQuery, Not(IsOtherForeignDividend), who);
}

double SumRemittancesEmployment(Who who) { return SumByOwnerFiltered("INCOME", REMITQuery, IsRemittedPay, who); }
double SumRemittancesNotEmployment(Who who) { return SumByOwnerFiltered("INCOME", REMITQuery, IsOtherRemittance, who); }
double SumRemittanceBenefitsInKind(Who who) { return SumByOwner(RemittedBenefits, REMITQuery, who); }
// Reads INCOME over all rows instead of adding the two sums above, so each row counts once,
// whatever its kind.
double SumRemittances(Who who) { return SumByOwner("INCOME", REMITQuery, who) + SumRemittanceBenefitsInKind(who); }

// Names a single source, or uses a general text when there are more. One employment and one
// remittance already make two, and give "Foreign Employments".
QString GetForeignEmploymentEmployer(Who who) {
  const int employments = CountByOwnerFiltered(P_OC_EMPQuery, who, IsEmploymentAbroad);
  const int remittances = CountByOwnerFiltered(REMITQuery, who, IsRemittedPay);
  if (employments + remittances > 1) return "Foreign Employments";
  // At most one entry is left at this point, so if it is a remittance there is no employer to look
  // up.
  if (remittances) return "Remittances Foreign Income";
  return LookupFieldByFilterAndOwner(P_OC_EMPQuery, "EMPLOYER", IsEmploymentAbroad, who);
}
// Employments and pensions share P_OC_EMP. Each of the functions on that table filters by kind, or
// pay and pensions would get into each other's boxes.
double SumForeignEmploymentGrossInEuro(Who who) {
  return SumForeignInEuro("GROSS_INC", P_OC_EMPQuery, IsEmploymentAbroad, who);
}
double SumForeignEmploymentTaxInEuro(Who who) {
  return SumForeignInEuro("FTAX", P_OC_EMPQuery, IsEmploymentAbroad, who);
}
QString GetForeignPensionPayer(Who who) {
  return GetOnlyText("EMPLOYER", P_OC_EMPQuery, IsPensionAbroad, who, "Foreign Pensions");
}
double SumForeignPensionGrossInEuro(Who who) {
  return SumForeignInEuro("GROSS_INC", P_OC_EMPQuery, IsPensionAbroad, who);
}
double SumForeignPensionTaxInEuro(Who who) { return SumForeignInEuro("FTAX", P_OC_EMPQuery, IsPensionAbroad, who); }

double SumForeignExemptIncomeInEuro(Who who) { return SumExempt("", who); }
QString GetForeignExemptIncomeSource(Who who) {
  // Counts rows and not names, so two rows with the same source still give "Multiple".
  if (CountByOwner(UKEXEMPTQuery, who) + CountByOwner(FOREXEMTQuery, who) > 1) return "Multiple";
  return ExemptSources("", who).join("");
}
double SumForeignExemptIncomeNotInjuryInEuro(Who who) { return SumExempt(kNotInjury, who); }
// Lists the sources one by one, unlike GetForeignExemptIncomeSource, which gives up at the second
// row.
QString GetForeignExemptIncomeSourcesNotInjury(Who who) { return ExemptSources(kNotInjury, who).join(", "); }
double SumForeignExemptInjuryIncome(Who who) { return SumExempt(kInjury, who); }
double SumForeignExemptInjuryTax(Who who) {
  return SumForeignAndUk("TAX", FOREXEMTQuery, kInjury, "TAX", UKEXEMPTQuery, kInjury, who);
}
