#include "returnforms/core/rental_boxes.h"

namespace {

constexpr char kRentals[] = "TYPE <> 'Rent A Room Relief'";
constexpr char kLettings[] = "(TYPE <> 'Rent A Room Relief' or NOTROOM = TRUE) and INVESTOR <> 'Owner'";
constexpr char kRosRentals[] = "TYPE <> 'Rent A Room Relief' or NOTROOM = TRUE";

int Count(const QString& filter, Who who) { return CountByOwnerFiltered(PROPERTYQuery, who, filter); }
double Sum(const Amount& amount, const QString& filter, Who who) {
  return SumByOwnerFiltered(amount, PROPERTYQuery, filter, who);
}

double Expenses(const Row& row) {
  return row.Number("RENT") + row.Number("RATES") + row.Number("INSURANCE") + row.Number("MANAG_EXPS") +
         row.Number("LETT_EXPS");
}
/// All that is taken off the rents but the exemption of farm land.
double Costs(const Row& row) {
  return Expenses(row) + row.Number("REPAIRS") + row.Number("INTEREST") + row.Number("OTHER") + row.Number("DES_AREA");
}

/// Each lease bears its limit, by its length and date; together they exempt no more than the income from the land.
double FarmLeaseExemption(const char* properties, Who who) {
  const std::pair<const char*, double> limits[] = {{"FL_LDESC = '5 - 7' and FL_LEASE <= '31/12/2003'", 5079},
                                                   {"FL_LDESC <> '5 - 7' and FL_LEASE <= '31/12/2003'", 7618},
                                                   {"FL_LDESC = '5 - 7' and FL_LEASE > '31/12/2003'", 7500},
                                                   {"FL_LDESC <> '5 - 7' and FL_LEASE > '31/12/2003'", 10000}};
  double limit = 0;
  for (const auto& [leases, each] : limits) limit += each * Count(QString("FL_EXEM = 'Y' and ") + leases, who);
  const double exempt = std::min(limit, Sum("INCOME", QString("FL_EXEM = 'Y' and (%1)").arg(properties), who));
  return ReturnParam.TaxYear == "2001" ? exempt * 0.74 : exempt;  // a year of nine months
}

/// The summary is one row, with columns of their own for the client and the spouse.
double OfSummary(const char* client, const char* spouse, Who who) {
  const auto sum = [](const char* column) { return SumByOwner(column, C5CAPALLQuery, "BOTH"); };
  return (who != "SPOUSE" ? sum(client) : 0) + (who != "SELF" ? sum(spouse) : 0);
}

}  // namespace

int CountRentalProperties(Who who) { return Count(kRentals, who); }
double SumRentalGrossRents(Who who) { return Sum("GROSSRENTR", kRentals, who); }
double SumRentalRentRatesInsuranceAndExpenses(Who who) { return Sum(Expenses, kRentals, who); }
double SumRentalRepairs(Who who) { return Sum("REPAIRS", kRentals, who); }
double SumRentalInterest(Who who) { return Sum("INTEREST", kRentals, who); }
double SumRentalOtherExpenses(Who who) { return Sum("OTHER", kRentals, who); }
double SumRentalDesignatedAreaAllowance(Who who) { return Sum("DES_AREA", kRentals, who); }
double CalcRentalFarmLeaseExemption(Who who) { return FarmLeaseExemption(kRentals, who); }
double CalcRentalDeductions(Who who) { return CalcRentalFarmLeaseExemption(who) + Sum(Costs, kRentals, who); }
double CalcRentalNetProfit(Who who) { return SumRentalGrossRents(who) - CalcRentalDeductions(who); }

int CountLettings(Who who) { return Count(kLettings, who); }
int CountLettingsWithIncentives(Who who) { return Count(QString("(%1) and INCENTIV > 0").arg(kRosRentals), who); }
double SumLettingGrossRents(Who who) { return Sum("GROSSRENTR", kLettings, who); }
double SumLettingSection23Clawback(Who who) { return Sum("S23CB", kLettings, who); }
double SumLettingGrossRentsWithSection23Clawback(Who who) {
  return SumLettingGrossRents(who) + Sum("S23CB", "TYPE <> 'Rent A Room Relief' and INVESTOR <> 'Owner'", who);
}
double SumLettingRentRatesInsuranceAndExpenses(Who who) { return Sum(Expenses, kLettings, who); }
double SumLettingRepairs(Who who) { return Sum("REPAIRS", kLettings, who); }
double SumLettingInterest(Who who) { return Sum("INTEREST", kLettings, who); }
double SumLettingOtherExpenses(Who who) { return Sum("OTHER", kLettings, who); }
double SumLettingDesignatedAreaAllowance(Who who) { return Sum("DES_AREA", kLettings, who); }
double CalcLettingFarmLeaseExemption(Who who) { return FarmLeaseExemption(kRosRentals, who); }
double CalcLettingDeductions(Who who) { return CalcRentalFarmLeaseExemption(who) + Sum(Costs, kLettings, who); }
double CalcLettingNetProfit(Who who) {
  return SumLettingGrossRents(who) + SumLettingSection23Clawback(who) - CalcLettingDeductions(who);
}

int CountRosRentalProperties(Who who) { return Count(kRosRentals, who); }
double SumRosGrossRents(Who who) { return Sum("GROSSRENTR", kRosRentals, who); }
double SumRosRentalExpenses(Who who) { return Sum(Expenses, kRosRentals, who); }
double SumRosRentalRepairs(Who who) { return Sum("REPAIRS", kRosRentals, who); }
double SumRosRentalInterest(Who who) { return Sum("INTEREST", kRosRentals, who); }
double SumRosRentalOtherExpenses(Who who) { return Sum("OTHER", kRosRentals, who); }
double SumRosRentalDesignatedArea(Who who) { return Sum("DES_AREA", kRosRentals, who); }
double SumRosRentalDeductions(Who who) { return CalcRosFarmLandLeaseExemption(who) + Sum(Costs, kRosRentals, who); }
double CalcRosNetRents(Who who) { return SumRosGrossRents(who) - SumRosRentalDeductions(who); }

double SumRentARoomIncome(Who who) { return Sum("INCOME", "TYPE = 'Rent A Room Relief'", who); }
double SumRentARoomIncomeKept(Who who) { return Sum("INCOME", "TYPE = 'Rent A Room Relief' and NOTROOM = FALSE", who); }
bool HasRentARoomElectedOut(Who who) { return Count("TYPE = 'Rent A Room Relief' and NOTROOM = TRUE", who) > 0; }

double SumPropertyAcreage(Who who) { return SumByOwner("ACERAGE", PROPERTYQuery, who); }
double SumLetLandArea(Who who) { return Sum("ACERAGE", "TYPE = 'Land' or TYPE = 'Farm Land'", who); }

double SumPropertyExcessUsedUnrestricted(Who who) {
  return Sum("EXCAP_OTH", "RESTRICT = TRUE or DAT_ACQ < '02/12/1997'", who);
}
double SumPropertyExcessUsedRestricted(Who who) {
  return Sum("EXCAP_OTH", "RESTRICT = FALSE and DAT_ACQ > '02/12/1997'", who);
}
bool HasRentalExcessAllowanceUsed(Who who) { return SumByOwner("EXCAP_OTH", PROPERTYQuery, who) > 0; }
double SumRentalExcessAllowanceCurrentYear(Who who) { return SumByOwner("EXCAP_CY", PROPERTYQuery, who); }
double SumRentalExcessAllowancePriorYear(Who who) {
  const bool isUsed = SumRentalExcessUsed(who) > 0 || OfSummary("EXUSE", "EXUSESP", who) > 0;
  return isUsed ? SumByOwner("EXCAP_PY", PROPERTYQuery, who) : 0;
}

double SumRentalLossesClaimedCurrentYear(Who who) { return OfSummary("CYC", "CYCSP", who); }
double SumRentalCapitalAllowanceCurrentYear(Who who) { return OfSummary("CY", "CYSP", who); }
double SumRentalCapitalAllowancePriorYear(Who who) { return OfSummary("PY", "PYSP", who); }
double SumRentalCapitalAllowanceCarriedForward(Who who) { return OfSummary("CF", "CFSP", who); }
double SumRentalExcessUsed(Who who) { return OfSummary("EXOTH", "EXOTHSP", who); }
double SumRentalExcessUsedRestricted(Who who) { return OfSummary("EXOTHR", "EXOTHSPR", who); }
double SumRentalExcessUsedUnrestricted(Who who) {
  return SumRentalExcessUsed(who) - SumRentalExcessUsedRestricted(who);
}
double SumRentalExcessAllowanceTotal(Who who) { return OfSummary("EXCAP2", "EXCAP2SP", who); }
double SumRentalLossesForward(Who who) { return OfSummary("LFWD", "LFWDSP", who); }
