/*
 * Adds up benefits in kind from the tables of cars, loans, shares, accommodation and other
 * benefits, and fills the page fields for company cars and the home loan. The narrower totals are
 * made by subtraction: CalcTotalBenefitsInKind includes SumOtherAndAccommodationBik, and the
 * methods for the remainder take out what has a box of its own. A benefit added to a total must
 * therefore also be considered in those remainders. The tax year in ReturnParam decides which PRSA
 * figure is used, whether share options count and which issue dates match.
 */
#include "returnforms/core/benefit_boxes.h"

#include "common/dates.h"
#include "common/formats.h"
#include "common/numbers.h"
#include "computation/employers_prsa.h"
#include "facts/employments.h"
#include "returnforms/core/pension_boxes.h"

namespace {

constexpr char kElected[] = "S128A = TRUE";

/// Shares issued from one day of the tax year to another, given as DD/MM.
QString Issued(const char* from, const char* to) {
  // Both days are included. For 2003, "01/01" and "28/03" give DATE_ISS >= '01/01/2003' and
  // DATE_ISS <= '28/03/2003'. The three periods used below, up to 28/03, from 29/03 to 29/06 and
  // from 30/06, cover the year without gap or overlap, so a change to one end means a change to
  // its neighbour.
  return QString("DATE_ISS >= '%1/%3' and DATE_ISS <= '%2/%3'").arg(from, to, ReturnParam.TaxYear);
}
QString IssuedByMarch28() { return Issued("01/01", "28/03"); }
QString IssuedFromJune30() { return Issued("30/06", "31/12"); }

double SumOther(const Condition& filter, Who who) { return SumByOwnerFiltered("VALUE", P_OTHERQuery, filter, who); }
double SumPrsaTypedElsewhere(Who who) {
  return SumPrsaBesideBenefits(ReturnYear(), PRSAQuery, SSUP_ANNQuery, P_OTHERQuery, who);
}

/// The fields end in "_S" for the client and "_SP" for the spouse.
void FillBikCar(PageRun& run, Who who, const QString& end) {
  // Reads a single row for the owner, which is why FillBikCarFields comes here only when nobody
  // has more than one car.
  const auto text = [&](const char* column) { return LookupFieldByOwner(who, P_CARQuery, column); };
  const auto amount = [&](const char* column) { return TextToNumber(text(column)); };
  run.Set("P420MAM" + end, text("MAKE"));
  run.Set("P420YOM" + end, text("YEARMANU"));
  run.Set("P420OMV" + end, FormatAmountOrNone(amount("MART_VALUE")));
  run.Set("P420TAM" + end, FormatAmountOrNone(amount("A_M_TOTAL")));
  // What remains after the private part: 20,000 in total with 5,000 private gives 15,000.
  run.Set("P420TPM" + end, FormatAmountOrNone(amount("A_M_TOTAL") - amount("A_M_PRIVAT")));

  const std::pair<const char*, const char*> costs[] = {
      {"ROAD_TAX", "ROA"}, {"INSURANCE", "INS"}, {"SERVICE_REPAIR", "REP"}, {"PRIVATE_FUEL", "PRI"}};
  bool bearsCosts = false;
  for (const auto& [field, column] : costs) {
    const bool bearsThis = text(column) == "Y";
    run.Set(field + end, FormatTick(bearsThis));
    bearsCosts |= bearsThis;
  }
  // One cost borne by the employer is enough for the yes box. Just one of the two boxes is ticked,
  // and neither for a person without a car, as this method is then not called.
  run.Set("EMPL_BEAR_COSTS" + end + (bearsCosts ? "_YES" : "_NO"), "X");
}

}  // namespace

double CalcTotalBenefitsInKind(Who who) {
  // Share options belong to this total for 2001 alone; in other years they are left out.
  const double options = ReturnParam.TaxYear == "2001" ? SumByOwner("BIK_SHRS", P_SHARESQuery, who) : 0;
  return SumByOwner("BIK", P_CARQuery, who) + options + SumBikPreferentialLoanBenefit(who) +
         SumOtherAndAccommodationBik(who);
}

double SumOtherAndAccommodationBik(Who who) {
  return SumByOwner("VALUE", P_OTHERQuery, who) + SumByOwner("ACC_BIK", P_ACCOMQuery, who) + SumPrsaTypedElsewhere(who);
}
double SumOtherAndAccommodationBikNonMedical(Who who) {
  // SumEmployersPrsa decides by year what is taken out, so this stays in step with the PRSA box.
  // Rounding removes the tiny remainders that subtracting doubles can leave.
  return RoundToCents(SumOtherAndAccommodationBik(who) - SumMedicalInsuranceBik(who) - SumEmployersPrsa(who));
}
double SumMedicalInsuranceBik(Who who) { return SumOther("MED_INS = TRUE", who); }
double SumOtherBikShares(Who who) { return SumOther("SHARES = TRUE", who); }
// Contributions entered among the other benefits come from the first part. The second adds only
// those that are found elsewhere, so one entered in both places counts once.
double SumBikEmployerPrsaContributions(Who who) { return SumOther(IsEmployersPrsa, who) + SumPrsaTypedElsewhere(who); }
double SumEmployersPrsa(Who who) {
  return ReturnYear() < 2005 ? SumPrsaEmployerContributionsTotal(who) : SumBikEmployerPrsaContributions(who);
}
// Medical insurance stays in this figure, as do cars and loans, unlike in
// SumOtherAndAccommodationBikNonMedical.
double SumRemainingBenefits(Who who) {
  return RoundToCents(CalcTotalBenefitsInKind(who) - SumOtherBikShares(who) - SumEmployersPrsa(who));
}

int CountBikCars(Who who) { return CountByOwner(P_CARQuery, who); }
double SumBikCarBenefit(Who who) { return SumByOwnerFiltered("BIK", P_CARQuery, "CAR_TYPE = 'Car'", who); }
// Whatever is not 'Car' counts as a van, so a further vehicle type would land here.
double SumBikVanBenefit(Who who) { return SumByOwnerFiltered("BIK", P_CARQuery, "CAR_TYPE <> 'Car'", who); }
double SumCarBikReimbursements(Who who) { return SumByOwner("REIM", P_CARQuery, who); }

void FillBikCarFields(PageRun& run) {
  // One person with several cars is enough to replace the details of both, because the note runs
  // across the client's and the spouse's field.
  if (CountBikCars("SELF") > 1 || CountBikCars("SPOUSE") > 1) {
    run.flags.BenefitsInKind = true;
    run.Set("P420MAM_S", "See Attached");
    run.Set("P420MAM_SP", "Schedule 11.11");
    // The other details are blanked, so that no car's data stands beside the note. The cost ticks
    // are not touched on this path.
    for (const char* field : {"P420YOM", "P420OMV", "P420TAM", "P420TPM"}) {
      for (const char* end : {"_S", "_SP"}) run.Set(QString(field) + end, " ");
    }
    return;
  }
  if (CountBikCars("SELF")) FillBikCar(run, "SELF", "_S");
  if (CountBikCars("SPOUSE")) FillBikCar(run, "SPOUSE", "_SP");
}

int CountBikPreferentialLoans(Who who) { return CountByOwner(P_PRE_LOQuery, who); }
bool HasBikPreferentialLoan(Who who) { return CountBikPreferentialLoans(who) > 0; }
double SumBikPreferentialLoanBenefit(Who who) { return SumByOwner("BIK_AMT", P_PRE_LOQuery, who); }
double SumPreferentialLoanValue(Who who) { return SumByOwner("VALUE", P_PRE_LOQuery, who); }
double SumPreferentialLoanInterestPaid(Who who) { return SumByOwner("INT_PAID", P_PRE_LOQuery, who); }
double SumPreferentialLoanInterestRate(Who who) {
  // Looked up and not summed, since percentages of several loans can't be added.
  return TextToNumber(LookupFieldByOwner(who, P_PRE_LOQuery, "RATES_INT"));
}
QString GetPreferentialLoanType(Who who) { return LookupFieldByOwner(who, P_PRE_LOQuery, "LO_TYPE"); }

void FillPrincipalResidencePreferentialLoan(PageRun& run) {
  // S42 and S41 are the two answers: S42 alone when there is no such loan, S41 together with the
  // details when there is.
  if (!CountFiltered(IsPrincipalResidenceLoan, P_PRE_LOQuery)) {
    run.Set("S42", "X");
    return;
  }
  const auto text = [](const char* column, Who who = "BOTH") {
    return LookupFieldByFilterAndOwner(P_PRE_LOQuery, column, IsPrincipalResidenceLoan, who);
  };
  run.Set("S19", text("LEND_NAM"));
  run.Set("S20", text("L_AC_NO"));
  run.Set("S21", text("TAKEN"));
  // Both, as the page may have ticked the other one for a home loan.
  const bool isFirstTimeBuyer = text("FIRST").toUpper() == "Y";
  // Anything but "Y" in either case, a blank included, counts as no.
  run.Set("S22", FormatTick(isFirstTimeBuyer));
  run.Set("S23", FormatTick(!isFirstTimeBuyer));
  run.Set("S41", "X");
  // The details above are read once for the couple, but the relief is looked up for each person.
  run.Set("S24", FormatAmountOrNone(TextToNumber(text("MOR_RELF", "SELF"))));
  run.Set("S25", FormatAmountOrNone(TextToNumber(text("MOR_RELF", "SPOUSE"))));
}

double SumShareOptionBikMarkedPension(Who who) {
  return SumByOwnerFiltered("BIK_SHRS", P_SHARESQuery, "PENSION = 'Y'", who);
}
double SumShareOptionRelevantTax(Who who) { return SumByOwner("REL_TAX", P_SHARESQuery, who); }
// Reads the share options in P_SHARESQuery. SumShareBikIssuedByMarch28 has nearly the same name
// and the same dates, but reads D_SHARESQuery.
double SumShareOptionBikIssuedByMarch28(Who who) {
  return SumByOwnerFiltered("BIK_SHRS", P_SHARESQuery, IssuedByMarch28(), who);
}
double SumShareOptionBikIssuedMarch29ToJune29(Who who) {
  return SumByOwnerFiltered("BIK_SHRS", P_SHARESQuery, Issued("29/03", "29/06"), who);
}
double SumShareBikIssuedFromJune30(Who who) {
  return SumByOwnerFiltered("BIK_SHRS", P_SHARESQuery, IssuedFromJune30(), who);
}
double SumShareRelevantTaxIssuedFromJune30(Who who) {
  return SumByOwnerFiltered("REL_TAX", P_SHARESQuery, IssuedFromJune30(), who);
}
double SumDeferredShareRelevantTaxIssuedFromJune30(Who who) {
  return SumByOwnerFiltered("REL_TAX", D_SHARESQuery, IssuedFromJune30(), who);
}
// The two tables are added, but only the deferred shares are checked for the year of exercise.
double SumShareBikTotal(Who who) { return SumDeferredShareBik(who) + SumByOwner("BIK_SHRS", P_SHARESQuery, who); }

bool HasSharesIssuedByMarch28(Who who) { return CountByOwnerFiltered(D_SHARESQuery, who, IssuedByMarch28()) > 0; }
double SumShareBikIssuedByMarch28(Who who) {
  return SumByOwnerFiltered("BIK_SHRS", D_SHARESQuery, IssuedByMarch28(), who);
}
double SumDeferredShareBik(Who who) {
  const auto isOfThisYear = [](const Row& option) {
    const QDate exercised = option.Date("DATE_ISS");
    // A row without a date counts as this year's. If ReturnYearStart is 1 January 2004, an
    // exercise on 15 June 2003 is left out and one on 1 January 2004 is kept.
    return !IsDateSet(exercised) || exercised >= ReturnYearStart;
  };
  return SumByOwnerFiltered("BIK_SHRS", D_SHARESQuery, isOfThisYear, who);
}
// Has no test of the year, unlike the benefit above, so tax still due on rows from earlier years
// is included.
double SumDeferredShareTaxDue(Who who) { return SumByOwner("TAX_DUE", D_SHARESQuery, who); }
double SumDeferredShareChargeableAmount(Who who) { return SumByOwner("CHG_AMT", D_SHARESQuery, who); }
// The conversion drops any fraction of a share: 10.9 becomes 10.
int SumDeferredSharesDisposed(Who who) { return int(SumByOwner("SH_DISP", D_SHARESQuery, who)); }

// The texts and sums from here on share one filter. When several elections turn a text into
// "Multiple", the sums cover all of them.
QString GetDeferredShareIssueDate(Who who) { return GetOnlyText("DATE_ISS", D_SHARESQuery, kElected, who); }
QString GetDeferredShareSaleDate(Who who) { return GetOnlyText("S_DATE", D_SHARESQuery, kElected, who); }
QString GetDeferredShareCompany(Who who) { return GetOnlyText("COMPANY", D_SHARESQuery, kElected, who); }
double SumDeferredShareMarketValueAtElection(Who who) {
  return SumByOwnerFiltered("S_VALUE1", D_SHARESQuery, kElected, who);
}
double SumDeferredShareMarketValueSold(Who who) { return SumByOwnerFiltered("S_VALUE2", D_SHARESQuery, kElected, who); }
double SumDeferredShareNetGains(Who who) { return SumByOwnerFiltered("S_NETGAIN", D_SHARESQuery, kElected, who); }
