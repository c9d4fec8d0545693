/*
 * Works out the boxes for let properties by counting and summing rows of PROPERTYQuery, and reads
 * the year's allowances and losses from C5CAPALLQuery. Rentals, lettings and ROS rentals are three
 * parallel families that run through the same helpers, mainly with kRentals, IsLetting and
 * kRosRentals as their conditions. In each family the net is the income less the deductions, and
 * the deductions are the costs plus the exemption for leased farm land. RentalAccountOf chooses
 * between the first and the third by the return's year.
 */
#include "returnforms/core/rental_boxes.h"

#include "common/numbers.h"
#include "common/tax_years.h"
#include "computation/rents.h"
#include "facts/limits.h"
#include "facts/property.h"

namespace {

const Condition kRentals = Not(IsRoomInHome);
// Differs from kRentals in the rooms let in the home: those without the relief belong here, while
// kRentals leaves out such rooms altogether.
const Condition kRosRentals = Not(HasRentARoomRelief);

int Count(const Condition& filter, Who who) { return CountByOwnerFiltered(PROPERTYQuery, who, filter); }
double Sum(const Amount& amount, const Condition& filter, Who who) {
  return SumByOwnerFiltered(amount, PROPERTYQuery, filter, who);
}

// These five columns share one box. Repairs, interest, other costs and the designated area have
// boxes of their own and are added in Costs instead.
double Expenses(const Row& row) {
  return row.Number("RENT") + row.Number("RATES") + row.Number("INSURANCE") + row.Number("MANAG_EXPS") +
         row.Number("LETT_EXPS");
}
/// All that is taken off the rents but the exemption of farm land.
double Costs(const Row& row) {
  // Deductions and net profit are built on this sum, so a new kind of cost has to be added here as
  // well as to its own box, or the boxes no longer add up to the deductions.
  return Expenses(row) + row.Number("REPAIRS") + row.Number("INTEREST") + row.Number("OTHER") + row.Number("DES_AREA");
}

/// The forms go by the limits of a full year in whole euro, and for older leases by those of 1996. The short year has
/// its share of them.
double LimitOfLease(const Row& property) {
  // The later of the two dates counts: a lease of 1990 is treated as one of 23 January 1996, one
  // of 2000 keeps its date. An invalid date sorts first in Qt and so becomes 1996 too.
  const QDate leased = std::max(property.Date("FL_LEASE"), QDate(1996, 1, 23));
  // Any text other than "5 - 7", even an empty one, is taken as a lease of over 7 years.
  const QString length = property.Text("FL_LDESC") == "5 - 7" ? "5 - 7" : "Over 7";
  // The year is fixed at 2002, so before the short year's share the limit depends on the lease
  // alone. Rounding comes first, and the share that is taken for 2001 isn't rounded again.
  const double limit = RoundHalfUp(FarmLeaseLimit(leased, length, 2002));
  return ReturnParam.TaxYear == "2001" ? limit * kShortYearShare : limit;
}

double FarmLeaseExemption(const Condition& properties, Who who) {
  // LimitOfLease is handed over as a function because the limit differs with the date and length
  // of each property's lease.
  return ExemptOfFarmLeases(PROPERTYQuery, AllOf(IsExemptFarmLease, properties), LimitOfLease, who);
}

/// The summary is one row, with columns of their own for the client and the spouse.
double OfSummary(const char* client, const char* spouse, Who who) {
  const auto sum = [](const char* column) { return SumByOwner(column, C5CAPALLQuery, "BOTH"); };
  // The person is chosen by column, which is why the rows are summed as "BOTH". With 70 in CY and
  // 30 in CYSP, "SELF" gives 70, "SPOUSE" 30 and "BOTH" 100.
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
// The exemption counts as a deduction and leaves the gross rents as they are. Costs of 3,000 and
// an exemption of 2,000 make 5,000.
double CalcRentalDeductions(Who who) { return CalcRentalFarmLeaseExemption(who) + Sum(Costs, kRentals, who); }
// Nothing stops the result at 0: rents of 4,000 with deductions of 5,000 give -1,000, a loss.
double CalcRentalNetProfit(Who who) { return SumRentalGrossRents(who) - CalcRentalDeductions(who); }

int CountLettings(Who who) { return Count(IsLetting, who); }
int CountLettingsWithIncentives(Who who) { return Count(AllOf(kRosRentals, "INCENTIV > 0"), who); }
double SumLettingGrossRents(Who who) { return Sum("GROSSRENTR", IsLetting, who); }
double SumLettingSection23Clawback(Who who) { return Sum("S23CB", IsLetting, who); }
double SumLettingGrossRentsWithSection23Clawback(Who who) {
  return SumLettingGrossRents(who) + Sum("S23CB", AllOf(kRentals, IsLetting), who);
}
double SumLettingRentRatesInsuranceAndExpenses(Who who) { return Sum(Expenses, IsLetting, who); }
double SumLettingRepairs(Who who) { return Sum("REPAIRS", IsLetting, who); }
double SumLettingInterest(Who who) { return Sum("INTEREST", IsLetting, who); }
double SumLettingOtherExpenses(Who who) { return Sum("OTHER", IsLetting, who); }
double SumLettingDesignatedAreaAllowance(Who who) { return Sum("DES_AREA", IsLetting, who); }
double CalcLettingFarmLeaseExemption(Who who) { return FarmLeaseExemption(kRosRentals, who); }
double CalcLettingDeductions(Who who) { return CalcRentalFarmLeaseExemption(who) + Sum(Costs, IsLetting, who); }
double CalcLettingNetProfit(Who who) {
  // Here the section 23 clawback is income, unlike in the net of rentals and of ROS. Rents of
  // 8,000, a clawback of 1,000 and deductions of 3,000 give 6,000.
  return SumLettingGrossRents(who) + SumLettingSection23Clawback(who) - CalcLettingDeductions(who);
}

int CountRosRentalProperties(Who who) { return Count(kRosRentals, who); }
double SumRosGrossRents(Who who) { return Sum("GROSSRENTR", kRosRentals, who); }
double SumRosRentalExpenses(Who who) { return Sum(Expenses, kRosRentals, who); }
double SumRosRentalRepairs(Who who) { return Sum("REPAIRS", kRosRentals, who); }
double SumRosRentalInterest(Who who) { return Sum("INTEREST", kRosRentals, who); }
double SumRosRentalOtherExpenses(Who who) { return Sum("OTHER", kRosRentals, who); }
double SumRosRentalDesignatedArea(Who who) { return Sum("DES_AREA", kRosRentals, who); }
// The exemption comes from CalcLettingFarmLeaseExemption, which also goes by kRosRentals, so both
// parts cover the same properties.
double SumRosRentalDeductions(Who who) { return CalcRosFarmLandLeaseExemption(who) + Sum(Costs, kRosRentals, who); }
double CalcRosNetRents(Who who) { return SumRosGrossRents(who) - SumRosRentalDeductions(who); }

// Repairs, interest, designated area and farm lease are details of the deductions and already
// contained in them. Whoever adds them to the deductions counts them twice.
RentalAccount RentalAccountOf(Who who) {
  if (ReturnYear() < 2004) {
    // The values are matched to the fields of RentalAccount by position. As they are all doubles,
    // a changed order still compiles and puts amounts in the wrong fields.
    return {SumRentalGrossRents(who),
            CalcRentalDeductions(who),
            SumRentalRepairs(who),
            SumRentalInterest(who),
            SumRentalDesignatedAreaAllowance(who),
            CalcRentalFarmLeaseExemption(who),
            CalcRentalNetProfit(who),
            Sum("S23CB", kRentals, who)};
  }
  return {SumRosGrossRents(who),     SumRosRentalDeductions(who),     SumRosRentalRepairs(who),
          SumRosRentalInterest(who), SumRosRentalDesignatedArea(who), CalcRosFarmLandLeaseExemption(who),
          CalcRosNetRents(who),      Sum("S23CB", kRosRentals, who)};
}
int CountPropertiesOfRentalAccount(Who who) {
  // Must switch at the same year as RentalAccountOf, or the count would belong to other properties
  // than the amounts.
  return ReturnYear() < 2004 ? CountRentalProperties(who) : CountRosRentalProperties(who);
}

bool LetsRoom(Who who) { return Count(ElectsForRentARoom, who) > 0; }
double SumRentARoomIncome(Who who) { return Sum("INCOME", IsRoomInHome, who); }
double SumRentARoomIncomeKept(Who who) { return Sum("INCOME", HasRentARoomRelief, who); }
// A room in the home that still meets kRosRentals is one without the relief.
bool HasRentARoomElectedOut(Who who) { return Count(AllOf(IsRoomInHome, kRosRentals), who) > 0; }

double SumPropertyAcreage(Who who) { return SumByOwner("ACERAGE", PROPERTYQuery, who); }
double SumLetLandArea(Who who) { return Sum("ACERAGE", IsLand, who); }

double SumPropertyExcessUsedUnrestricted(Who who) {
  // An early acquisition is enough by itself: a property of 1995 belongs here even when RESTRICT
  // is FALSE.
  return Sum("EXCAP_OTH", "RESTRICT = TRUE or DAT_ACQ < '02/12/1997'", who);
}
double SumPropertyExcessUsedRestricted(Who who) {
  return Sum("EXCAP_OTH", "RESTRICT = FALSE and DAT_ACQ > '02/12/1997'", who);
}
bool HasRentalExcessAllowanceUsed(Who who) { return SumByOwner("EXCAP_OTH", PROPERTYQuery, who) > 0; }
double SumRentalExcessAllowanceCurrentYear(Who who) { return SumByOwner("EXCAP_CY", PROPERTYQuery, who); }
double SumRentalExcessAllowancePriorYear(Who who) {
  // Either column shows use. With 500 in EXCAP_PY the result is 0 while EXCAP_OTH and EXCAP_USE
  // are both 0, and the whole 500 as soon as one of them is above 0, however little was used.
  const bool isUsed = HasRentalExcessAllowanceUsed(who) || SumByOwner("EXCAP_USE", PROPERTYQuery, who) > 0;
  return isUsed ? SumByOwner("EXCAP_PY", PROPERTYQuery, who) : 0;
}
double SumPropertyLossesClaimed(Who who) { return SumByOwner("CY_CLAIM", PROPERTYQuery, who); }

bool HasRentalClaimsInSummary() { return !RowsOf(C5CAPALLQuery, HasRentalClaims).empty(); }
double SumRentalLossesClaimedCurrentYear(Who who) { return OfSummary("CYC", "CYCSP", who); }
double SumRentalCapitalAllowanceCurrentYear(Who who) { return OfSummary("CY", "CYSP", who); }
double SumRentalCapitalAllowancePriorYear(Who who) { return OfSummary("PY", "PYSP", who); }
double SumRentalCapitalAllowanceCarriedForward(Who who) { return OfSummary("CF", "CFSP", who); }
double SumRentalExcessUsed(Who who) { return OfSummary("EXOTH", "EXOTHSP", who); }
double SumRentalExcessUsedRestricted(Who who) { return OfSummary("EXOTHR", "EXOTHSPR", who); }
double SumRentalExcessUsedUnrestricted(Who who) {
  // Taken as the remainder, so that the two parts add up to the whole: 900 used with 250
  // restricted leaves 650.
  return SumRentalExcessUsed(who) - SumRentalExcessUsedRestricted(who);
}
double SumRentalExcessAllowanceTotal(Who who) { return OfSummary("EXCAP2", "EXCAP2SP", who); }
double SumRentalLossesForward(Who who) { return OfSummary("LFWD", "LFWDSP", who); }
