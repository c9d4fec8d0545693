#include "returnforms/core/ros_boxes.h"

#include "common/employment.h"

namespace {

constexpr char kJobAssist[] = "CATEG = 'Employment - Subject to PAYE tax' and RJA = 'Y'";
constexpr char kSeafarer[] = "DESC = 'Seafarer Allowance'";
constexpr char kIncapacitated[] = "INCKID = 'Y'";

int CodeOf(const QString& text, const std::map<QString, int>& codes) {
  const auto found = codes.find(text);
  return found == codes.end() ? 0 : found->second;
}

// Which foreign deposits and dividends count, beside a condition on their Irish tax.
QString Deposits(const QString& taxed) {
  return taxed + " and (TYPE = 'Foreign Bank Account' or (TYPE = 'Offshore Fund' and FROM_EU <> TRUE))";
}
QString Dividends(const QString& taxed) {
  return ReturnParam.TaxYear.toInt() > 2004 ? taxed + " and SOURCE <> 'U' and SOURCE <> 'C'" : taxed;
}

double SumDividends(const Amount& amount, const QString& filter, Who who) {
  return SumByOwnerAtExchangeRate(amount, P_OC_DISQuery, P_RESTQuery, who, filter);
}

/// Of all foreign income the amounts, or else this column.
double SumForeign(const char* taxed, Who who, const char* column = nullptr) {
  const auto sum = [&](const char* amount, RowsRef rows, const QString& filter) {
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
int GetRosAssessmentCode(const QString& assessment) { return assessment == "Joint" ? 1 : 2; }
int GetRosAccountsYearCode(const QString& year) {
  return CodeOf(
      year, {{"1998/1999", 1}, {"1999/2000", 2}, {"2000/2001", 3}, {"2001", 4}, {"2002", 5}, {"2003", 6}, {"2004", 7}});
}

int GetRosInsurerCode(const QString& insurer) {
  if (insurer.isEmpty()) return 0;
  for (const auto& [name, code] : kMedicalInsurers) {
    if (QString(name).startsWith(insurer)) return code;
  }
  // However else users write the two large ones.
  const QString name = insurer.toUpper();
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
int CountRosIncapacitatedChildren() { return CountFiltered(kIncapacitated, P_CHILDRQuery); }
double CalcRosIncapacitatedChildAllowance() {
  return SumByOwnerFiltered("ALLOWANCE", P_CHILDRQuery, kIncapacitated, "BOTH") * ReturnParam.LiaPara.STAND_RATE;
}
double CalcRosFilmRelief(Who who) {
  return std::min(31750.0, SumByOwnerFiltered("AMOUNT", P_EXPANDQuery, "CATEG = 'FILM'", who));
}
double SumRosSeafarerDays(Who who) { return SumByOwnerFiltered("SEA_DAYS", ALLOWANCQuery, kSeafarer, who); }
double SumRosSeafarerSalary(Who who) { return SumByOwnerFiltered("SEA_SAL", ALLOWANCQuery, kSeafarer, who); }

double SumRosOtherEarningsTax(Who who) { return SumByOwner("TAX", EARNINGQuery, who); }
double SumRosOtherProfitsTax(Who who) { return SumByOwner("TAX", P_PRO_INQuery, who); }
double SumRosAdminEstateIncome(Who who) { return SumByOwner("GROSS", P_INC_ADQuery, who); }
double SumRosAdminEstateTax(Who who) { return SumByOwner("TAX", P_INC_ADQuery, who); }
double SumRosAnnuityTaxDeducted(Who who) {
  return SumByOwner("TAX", ANNUITQuery, who) +
         SumByOwnerFiltered("TAX_DEDUC", P_ITI_INQuery, "EU_IRL <> 'E' and LOAN_ST = TRUE", who);
}
double SumRosNonOwnPatentRoyalties(Who who) { return SumByOwnerFiltered("AMOUNT", P_INDUCQuery, "OWN_PAT = 'N'", who); }

double SumRosUkTaxDeducted(Who who) {
  return SumByOwner("TAX_DEDUC", P_TRADEQuery, who) + SumByOwner("TAX_DEDUC", P_RENTINQuery, who) +
         SumByOwner("TAX_DEDUC", P_OTHERIQuery, who);
}

double SumRosForeignIncomeNotSubjectTax(Who who) { return SumForeign("ITAX = 0", who); }
double SumRosForeignTaxNotSubjectTax(Who who) { return SumForeign("ITAX = 0", who, "FTAX"); }
double SumRosForeignIncomeSubjectTax(Who who) { return SumForeign("ITAX > 0", who); }
double SumRosForeignTaxSubjectTax(Who who) {
  // The effective credit of a dividend takes the place of its tax.
  const auto difference = [](const Row& row) {
    const double credit = row.Number("EFFTAXCRED");
    return credit > 0 ? credit - row.Number("FTAX") : 0;
  };
  return SumForeign("ITAX > 0", who, "FTAX") + SumDividends(difference, Dividends("ITAX > 0"), who);
}
double SumRosIrishTaxOnForeignIncome(Who who) {
  double tax = SumByOwnerFiltered("ITAX", P_OC_INQuery, Deposits("ITAX > 0"), who);
  for (const ReturnQuery* rows : {&P_OC_TRAQuery, &P_OC_RIQuery, &P_OC_EMPQuery, &P_OC_OTHQuery, &P_OC_DISQuery}) {
    tax += SumByOwnerFiltered("ITAX", *rows, "ITAX > 0", who);
  }
  return tax;
}

double SumRosUsDividends(Who who) { return SumDividends("GROSS", "SOURCE = 'U'", who); }
double SumRosCanadianDividendsTaxed(Who who) { return SumDividends("GROSS", "ITAX > 0 and SOURCE = 'C'", who); }
double SumRosCanadianDividendsUntaxed(Who who) { return SumDividends("GROSS", "ITAX = 0 and SOURCE = 'C'", who); }
double SumRosCanadianDividendsNet(Who who) { return SumDividends("NETT", "SOURCE = 'C'", who); }
double SumRosCanadianDividendsForeignTax(Who who) { return SumDividends("FTAX", "SOURCE = 'C'", who); }
