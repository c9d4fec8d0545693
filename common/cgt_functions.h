#pragma once

#include "common/client_year.h"
#include "common/condition.h"
#include "common/orvo_query.h"

// Capital gains of a client's year, from the rows of DISPOSAL. Every function leaves them unfiltered.
//
// Asset classes (ACLASS): 1 quoted shares, 2 unquoted shares, 3 agricultural land, 4 development land, 5 commercial
// premises, 6 residential premises, 7 shares exchanged, 8 other, 9 foreign life policies, 10 offshore funds. Class 9 is
// taxed at 40% and has figures of its own.
//
// Only claims (CY_CLAIM, BFCLAIM) lower a gain. A loss, also one from the spouse, is there to be claimed or carried on.
//
// `withoutRollover` leaves rolled-over gains that are now chargeable out of the figure, as the ROS returns do.

/// The annual exemption, section 601 TCA 1997, that of the short year, and that of the years before it.
inline constexpr double kCgtExemption = 1270;
inline constexpr double kCgtExemptionOf2001 = 939.61;
inline constexpr double kCgtExemptionInPounds = 1000;

// What a row counts as. These stand here and not in facts/, because the summary is built below that folder.
/// Else the asset was acquired.
bool IsDisposal(const Row& asset);
bool IsDisposalOfForeignLifePolicy(const Row& asset);
bool IsDisposalOfOtherClass(const Row& asset);
bool IsDevelopmentLand(const Row& asset);
/// Within the dates of the tax year.
Condition IsDisposedOfIn(const QString& taxYear, const QString& database);
/// What is claimed of a loss that an earlier year left. It stands on its own row, with the date and rate of that year
/// or, when it was typed for a new client, as an asset without either; so it lowers the first gains of this one,
/// whatever their rate.
double EarlierLossClaimed(const Row& asset);

// By class, for both persons. The first two count only disposals within the tax year.
double SumDisposalConsiderationByClass(const QString& database, RowsRef disposals, int assetClass);
int CountDisposalsByClassInYear(const QString& database, RowsRef disposals, int assetClass);
double SumDisposalAcreageByClass(RowsRef disposals, int assetClass);

double SumGainsExceptForeignLifePolicies(RowsRef disposals, const QString& who);
double SumDisposalGains(RowsRef disposals, const QString& who);
double SumCurrentYearLossesClaimed(RowsRef disposals, const QString& who);
double SumBroughtForwardLossesClaimed(RowsRef disposals, const QString& who);
double SumRolledOverGainsNowChargeable(RowsRef disposals, const QString& who);
/// Also those that stand on an asset which was acquired, as every new entry begins.
double SumCurrentYearLosses(RowsRef disposals, const QString& who);
double SumLossesBroughtForward(RowsRef disposals, const QString& who);
double SumLossesCarriedForward(RowsRef disposals, const QString& who);

/// Gains of every class less the losses claimed, plus rolled-over gains.
double CalcNetGainsBeforeExemption(RowsRef disposals, const QString& who);
double CalcForeignLifePolicyNetGains(RowsRef disposals, const QString& who);
double CalcDevelopmentLandNetGains(RowsRef disposals, const QString& who);
/// What a person has of the year's exemption: nothing beside retirement relief.
double CgtExemptionOf(RowsRef disposals, const QString& who, double exemption);
/// The part of the annual exemption that the net gains use.
double CalcCgtAnnualExemption(RowsRef disposals, const QString& who, bool withoutRollover);
double CalcChargeableGainsAfterExemption(RowsRef disposals, const QString& who, bool withoutRollover);

// The two parts of a year: to 30 September, and from 1 October. 0 for tax years that aren't calendar years.
double CalcNetGainsAtRateInitialPeriod(RowsRef disposals, const QString& who, int rate, const QString& taxYear,
                                       bool withoutRollover);
double CalcNetGainsAtRateLaterPeriod(RowsRef disposals, const QString& who, int rate, const QString& taxYear,
                                     bool withoutRollover);
double SumForeignLifePolicyGainsInitialPeriod(RowsRef disposals, const QString& who, const QString& taxYear);
double SumForeignLifePolicyGainsLaterPeriod(RowsRef disposals, const QString& who, const QString& taxYear);

/// One person's gains of the two parts of a year, by rate.
struct CgtPeriodGains {
  double initial20 = 0, initial40 = 0, later20 = 0, later40 = 0;
};
/// Before the exemption; a part with more claims than gains is negative.
CgtPeriodGains CalcCgtPeriodGains(RowsRef disposals, const QString& who, const QString& taxYear, bool withoutRollover);
/// Takes the exemption off the gains in their order. What one can't bear goes on to the next and leaves it negative.
void ApplyCgtDeductionInOrder(CgtPeriodGains& gains, double exemption);

/// The columns of an asset class in the summary, class 1 first.
struct CgtClassColumns {
  const char *consideration, *count, *area = nullptr;
};
inline constexpr std::array<CgtClassColumns, 10> kCgtClassColumns = {{{"SHARESQ", "NO_SHARESQ"},
                                                                      {"SHARESU", "NO_SHARESU"},
                                                                      {"AGRI", "NO_AGRI", "AGRI_ACRE"},
                                                                      {"DEVELOP", "NO_DEVELOP", "DEV_ACRE"},
                                                                      {"COMMERC", "NO_COMMERC"},
                                                                      {"RESIDENTIA", "NO_RESIDEN"},
                                                                      {"SHARESE", "NO_SHARESE"},
                                                                      {"OTHER", "NO_OTHER"},
                                                                      {"FOREIGN", "NO_FOREIGN"},
                                                                      {"OFFSHOR", "NO_OFFSHOR"}}};

/// Among a client's rows of CGT_SUM for a year. Some databases hold a blank row before the filled one, which counts.
void GoToCgtSummary(RowSet& summaries);
/// From 2005 on the reliefs are entered there. The columns of the client end in "_S", those of the spouse in "_SP".
bool HasRetirementRelief(const Row& summary, const QString& end);
/// From 2005 on the user can type the year's figures there instead, and the returns take them as they stand.
bool HasTypedCgtSummary(const ClientYear& client);
/// Its totals by class of asset.
void SetCgtClasses(Row& summary, const QString& database, RowsRef disposals);
/// Writes the figures of the year into the client's row of CGT_SUM, which is made when it is missing. False, and
/// nothing written, when the client has no rows in DISPOSAL.
bool BuildCgtSummary(const ClientYear& client, View& summary);
/// The same, but the row stays in edit.
bool FillCgtSummary(const ClientYear& client, View& summary);
