/*
 * Turns the rows of DISPOSAL into one person's gains, claims and exemption, and writes them into a
 * summary row. Plain sums by owner are the base, and the net gains, the exemption and the split by
 * rate and part of the year are built on them. FillCgtSummary runs the whole path: it writes the
 * totals by class, then WritePerson for each spouse. There the exemption has to be known before
 * PersonGains can spread it over the gains. Nothing is kept between calls, so the figures follow
 * from the rows and the tax year passed in.
 */
#include "common/cgt_functions.h"

#include "common/numbers.h"
#include "common/sums.h"
#include "common/tax_years.h"

namespace {

enum class Period { Initial, Later };

/// The disposals of a part of the year; nothing for a tax year that isn't a calendar year.
std::optional<QString> FilterOfPeriod(Period period, const QString& taxYear) {
  const int year = taxYear.toInt();
  // toInt gives 0 for text that isn't wholly a number, such as a year with a slash. Then there is
  // no filter, and the callers answer 0.
  if (!year) return {};
  const char* dates = period == Period::Initial ? "DAT_DIS >= '01/01/%1' and DAT_DIS <= '30/09/%1'"
                                                : "DAT_DIS >= '01/10/%1' and DAT_DIS <= '31/12/%1'";
  // One call fills both dates, because arg replaces every %1: 2005 gives 01/01/2005 to 30/09/2005,
  // both days included.
  return QString(dates).arg(year);
}

// An AMOUNT of 5000 with claims of 1000 and 500 and a ROLLCHG of 200 gives 3700. The result can be
// negative, as nothing is cut off at 0 here.
double NetGain(const Row& row) {
  return row.Number("AMOUNT") - row.Number("CY_CLAIM") - row.Number("BFCLAIM") + row.Number("ROLLCHG");
}

// Claims count here only on rows dated within the part and at the given rate. Those of earlier
// losses are taken off later, in CalcCgtPeriodGains.
double NetGainsAtRate(Period period, RowsRef disposals, const QString& who, int rate, const QString& taxYear,
                      bool withoutRollover) {
  const auto inPeriod = FilterOfPeriod(period, taxYear);
  if (!inPeriod) return 0;
  // NetGain has already added ROLLCHG, so leaving it out means taking it off again.
  const auto netGain = [&](const Row& row) { return NetGain(row) - (withoutRollover ? row.Number("ROLLCHG") : 0); };
  return SumByOwnerFiltered(netGain, disposals,
                            AllOf(IsDisposalOfOtherClass, *inPeriod + " and RATE = " + QString::number(rate)), who);
}

// Adds up AMOUNT itself, so neither claims nor the exemption lower these figures.
double ForeignLifePolicyGains(Period period, RowsRef disposals, const QString& who, const QString& taxYear) {
  const auto inPeriod = FilterOfPeriod(period, taxYear);
  return inPeriod ? SumByOwnerFiltered("AMOUNT", disposals, AllOf(IsDisposalOfForeignLifePolicy, *inPeriod), who) : 0;
}

Condition FilterOfClass(int assetClass) { return AllOf(IsDisposal, QString("ACLASS = %1").arg(assetClass)); }

/// The class's disposals within the tax year, which all rows share.
Condition FilterOfClassInYear(const QString& database, RowsRef disposals, int assetClass) {
  // Without a row there is no YEAR from which to take the dates, and the class alone will do.
  if (!disposals || disposals->RowCount() == 0) return FilterOfClass(assetClass);
  return AllOf(FilterOfClass(assetClass), IsDisposedOfIn(disposals->RowAt(0).Text("YEAR"), database));
}

/// One person's figures of a year.
struct PersonGains {
  double exemption = 0, netGain = 0, foreignPolicyGain = 0;
  CgtPeriodGains periods;

  PersonGains(RowsRef disposals, const QString& who, const QString& taxYear, double exemption)
      : exemption(exemption),
        foreignPolicyGain(CalcForeignLifePolicyNetGains(disposals, who)),
        periods(CalcCgtPeriodGains(disposals, who, taxYear, false)) {
    // Only a positive result of class 9 is taken out. With 1000 in all, of which 300 is class 9,
    // the other gains are 700; if class 9 is -300, they stay at 1000.
    const double otherGains = CalcNetGainsBeforeExemption(disposals, who) - std::max(0.0, foreignPolicyGain);
    // With an exemption of 1270 and other gains of 1000, netGain is 0 and 270 comes off the
    // foreign policy gain. Other gains below 0 count as 0 there, so no more than the exemption is
    // passed on.
    netGain = std::max(0.0, otherGains - exemption);
    // What the other gains can't use of the exemption is left for the foreign life policies.
    if (exemption > otherGains) foreignPolicyGain -= exemption - std::max(0.0, otherGains);
    // The periods were worked out before the exemption, so it must be applied exactly once.
    ApplyCgtDeductionInOrder(periods, exemption);
  }
};

// The type is left open because WritePerson passes a View and SetCgtClasses a Row.
void SetNotNegative(auto& summary, const QString& column, double amount) { summary.Set(column, std::max(0.0, amount)); }

/// Writes the columns of one person: those of a year end in _S or _SP, those of its parts begin with SELF or SP.
void WritePerson(View& summary, RowsRef disposals, const QString& who, const QString& taxYear) {
  // Whatever isn't SELF goes to the spouse's columns, so BOTH must not be passed.
  const bool self = who == "SELF";
  const QString end = self ? "_S" : "_SP";
  // The reliefs are read from the same row that is being written, so they must be in it before
  // this runs. Without them, CalcCgtAnnualExemption still looks at the flags on the disposals
  // themselves.
  const double exemption =
      HasRetirementRelief(summary.Current(), end) ? 0 : CalcCgtAnnualExemption(disposals, who, false);
  const PersonGains gains(disposals, who, taxYear, exemption);
  summary.Set("GAIN" + end, SumGainsExceptForeignLifePolicies(disposals, who));
  summary.Set("ROLLO" + end, SumRolledOverGainsNowChargeable(disposals, who));
  summary.Set("LOSS" + end, SumCurrentYearLosses(disposals, who));
  summary.Set("PRIOR" + end, SumLossesBroughtForward(disposals, who));
  summary.Set("EXEMPT" + end, gains.exemption);
  summary.Set("NETGAIN" + end, gains.netGain);
  SetNotNegative(summary, "GAINF" + end, gains.foreignPolicyGain);
  summary.Set("CF" + end, SumLossesCarriedForward(disposals, who));

  // The column names are put together here: for the client, 20A gives SELF_20A for the gain and
  // SELFT_20A for its tax. Parts that the exemption left negative are written as 0.
  const auto setPeriodGain = [&](const char* column, int rate, double gain) {
    const QString start = self ? "SELF" : "SP";
    SetNotNegative(summary, start + "_" + column, gain);
    SetNotNegative(summary, start + "T_" + column, CalcPercentage(gain, rate));
  };
  setPeriodGain("20A", 20, gains.periods.initial20);
  setPeriodGain("40A", 40, gains.periods.initial40);
  setPeriodGain("FORA", 40, SumForeignLifePolicyGainsInitialPeriod(disposals, who, taxYear));
  setPeriodGain("20B", 20, gains.periods.later20);
  setPeriodGain("40B", 40, gains.periods.later40);
  setPeriodGain("FORB", 40, SumForeignLifePolicyGainsLaterPeriod(disposals, who, taxYear));
}

/// The database check turns blanks into 0, so a row of zeros is as blank as any.
bool IsFilled(const Row& summary) {
  const auto holds = [&](const QString& figure) {
    return summary.Number(figure + "_S") != 0 || summary.Number(figure + "_SP") != 0;
  };
  // A typed summary counts as filled even when its figures are all 0.
  return summary.Logical("OVERRIDE") || summary.Number("TOTAL") != 0 ||
         std::ranges::any_of(QStringList{"GAIN", "GAINF", "ROLLO", "LOSS", "PRIOR", "CF"}, holds);
}

}  // namespace

bool IsDisposal(const Row& asset) { return asset.Text("TYPE") == "Disposal"; }
bool IsDisposalOfForeignLifePolicy(const Row& asset) { return IsDisposal(asset) && asset.Number("ACLASS") == 9; }
// An acquired asset is neither this nor a foreign life policy disposal, so the two tests aren't
// opposites.
bool IsDisposalOfOtherClass(const Row& asset) { return IsDisposal(asset) && !IsDisposalOfForeignLifePolicy(asset); }
bool IsDevelopmentLand(const Row& asset) { return asset.Number("ACLASS") == 4; }

// The dates come from the table of tax years, so this also works where the tax year isn't a
// calendar year, unlike FilterOfPeriod.
Condition IsDisposedOfIn(const QString& taxYear, const QString& database) {
  TTaxYearTable years;
  Init_TaxYears(database, taxYear, years);
  return QString("DAT_DIS >= '%1' and DAT_DIS <= '%2'")
      .arg(DateToText(years.Selected().START_DATE))
      .arg(DateToText(years.Selected().END_DATE));
}

// A BFCLAIM of 800 counts in full on an acquired asset, and on a disposal dated in 2004 when the
// calendar year is 2005. On a disposal of 2005 it gives 0, because NetGain takes that claim off
// its own gain; counting it here too would deduct it twice.
double EarlierLossClaimed(const Row& asset) {
  const double claimed = asset.Number("CY_CLAIM") + asset.Number("BFCLAIM");
  if (!IsDisposal(asset)) return claimed;
  const int year = GetCalendarYearOfTaxYear(asset.Text("YEAR"));
  const bool isSoldBefore = !asset.IsEmpty("DAT_DIS") && asset.Date("DAT_DIS").year() < year;
  return isSoldBefore && IsDisposalOfOtherClass(asset) ? claimed : 0;
}

double SumDisposalConsiderationByClass(const QString& database, RowsRef disposals, int assetClass) {
  if (!disposals || disposals->Eof()) return 0;
  return SumByOwnerFiltered("CONSID", disposals, FilterOfClassInYear(database, disposals, assetClass), "BOTH");
}

int CountDisposalsByClassInYear(const QString& database, RowsRef disposals, int assetClass) {
  if (!disposals || disposals->Eof()) return 0;
  return CountFiltered(FilterOfClassInYear(database, disposals, assetClass), disposals);
}

double SumDisposalAcreageByClass(RowsRef disposals, int assetClass) {
  return SumByOwnerFiltered("ACRE", disposals, FilterOfClass(assetClass), "BOTH");
}

double SumGainsExceptForeignLifePolicies(RowsRef disposals, const QString& who) {
  return SumByOwnerFiltered("AMOUNT", disposals, IsDisposalOfOtherClass, who);
}

double SumDisposalGains(RowsRef disposals, const QString& who) {
  return SumByOwnerFiltered("AMOUNT", disposals, IsDisposal, who);
}

double SumCurrentYearLossesClaimed(RowsRef disposals, const QString& who) {
  return SumByOwner("CY_CLAIM", disposals, who);
}

double SumBroughtForwardLossesClaimed(RowsRef disposals, const QString& who) {
  return SumByOwner("BFCLAIM", disposals, who);
}

double SumRolledOverGainsNowChargeable(RowsRef disposals, const QString& who) {
  return SumByOwner("ROLLCHG", disposals, who);
}

double SumCurrentYearLosses(RowsRef disposals, const QString& who) { return SumByOwner("CY_LOSS", disposals, who); }

double SumLossesBroughtForward(RowsRef disposals, const QString& who) { return SumByOwner("LOSS_BFD", disposals, who); }

double SumLossesCarriedForward(RowsRef disposals, const QString& who) { return SumByOwner("LOSS_CFD", disposals, who); }

// Gains come from disposals only, but claims and rolled-over gains from every row of the person. A
// claim on an acquired asset therefore lowers the total, which can fall below 0.
double CalcNetGainsBeforeExemption(RowsRef disposals, const QString& who) {
  return SumDisposalGains(disposals, who) - SumCurrentYearLossesClaimed(disposals, who) -
         SumBroughtForwardLossesClaimed(disposals, who) + SumRolledOverGainsNowChargeable(disposals, who);
}

double CalcForeignLifePolicyNetGains(RowsRef disposals, const QString& who) {
  return SumByOwnerFiltered(NetGain, disposals, IsDisposalOfForeignLifePolicy, who);
}

double CalcDevelopmentLandNetGains(RowsRef disposals, const QString& who) {
  return SumByOwnerFiltered(NetGain, disposals, AllOf(IsDisposal, IsDevelopmentLand), who);
}

// One disposal with either flag is enough to take away the exemption for all of the person's
// gains. Flags on acquired assets don't matter.
double CgtExemptionOf(RowsRef disposals, const QString& who, double exemption) {
  const auto isRelieved = [](const Row& asset) {
    return IsDisposal(asset) && (asset.Logical("RETRWF") || asset.Logical("RETROF"));
  };
  return CountByOwnerFiltered(disposals, who, isRelieved) > 0 ? 0 : exemption;
}

double CalcCgtAnnualExemption(RowsRef disposals, const QString& who, bool withoutRollover) {
  const double rolledOver = withoutRollover ? SumRolledOverGainsNowChargeable(disposals, who) : 0;
  const double netGains = CalcNetGainsBeforeExemption(disposals, who) - rolledOver;
  // Exemption already entered on the disposals uses up part of the year's amount: 200 in EXEMPT
  // leaves 1070 of 1270. Under retirement relief this can go below 0, which the last line cuts
  // off.
  const double available =
      CgtExemptionOf(disposals, who, kCgtExemption) - SumByOwnerFiltered("EXEMPT", disposals, IsDisposal, who);
  // Net gains of 1000 use 1000 of 1270, those of 5000 use all of it, and a net loss uses nothing.
  return std::max(0.0, std::min(available, netGains));
}

// Gains of 5000 leave 3730 after 1270. A net loss of 400 stays at -400, since it uses no
// exemption. The rollover flag must reach both terms, or the exemption would be measured against
// other gains than those it lowers.
double CalcChargeableGainsAfterExemption(RowsRef disposals, const QString& who, bool withoutRollover) {
  const double rolledOver = withoutRollover ? SumRolledOverGainsNowChargeable(disposals, who) : 0;
  return CalcNetGainsBeforeExemption(disposals, who) - rolledOver -
         CalcCgtAnnualExemption(disposals, who, withoutRollover);
}

double CalcNetGainsAtRateInitialPeriod(RowsRef disposals, const QString& who, int rate, const QString& taxYear,
                                       bool withoutRollover) {
  return NetGainsAtRate(Period::Initial, disposals, who, rate, taxYear, withoutRollover);
}

double CalcNetGainsAtRateLaterPeriod(RowsRef disposals, const QString& who, int rate, const QString& taxYear,
                                     bool withoutRollover) {
  return NetGainsAtRate(Period::Later, disposals, who, rate, taxYear, withoutRollover);
}

double SumForeignLifePolicyGainsInitialPeriod(RowsRef disposals, const QString& who, const QString& taxYear) {
  return ForeignLifePolicyGains(Period::Initial, disposals, who, taxYear);
}

double SumForeignLifePolicyGainsLaterPeriod(RowsRef disposals, const QString& who, const QString& taxYear) {
  return ForeignLifePolicyGains(Period::Later, disposals, who, taxYear);
}

CgtPeriodGains CalcCgtPeriodGains(RowsRef disposals, const QString& who, const QString& taxYear, bool withoutRollover) {
  CgtPeriodGains gains{.initial20 = CalcNetGainsAtRateInitialPeriod(disposals, who, 20, taxYear, withoutRollover),
                       .initial40 = CalcNetGainsAtRateInitialPeriod(disposals, who, 40, taxYear, withoutRollover),
                       .later20 = CalcNetGainsAtRateLaterPeriod(disposals, who, 20, taxYear, withoutRollover),
                       .later40 = CalcNetGainsAtRateLaterPeriod(disposals, who, 40, taxYear, withoutRollover)};
  // These claims aren't in the four figures yet. They are shared out in the order of the list,
  // whatever the rate.
  double left = SumByOwner(EarlierLossClaimed, disposals, who);
  for (double* gain : {&gains.initial20, &gains.initial40, &gains.later20, &gains.later40}) {
    // With 1500 left and gains of 1000 and 800, the first falls to 0 and the second to 300. A
    // negative part bears nothing and is passed over.
    const double borne = std::min(left, std::max(0.0, *gain));
    *gain -= borne;
    left -= borne;
  }
  // Claims that no gain could bear end up here, so that the four parts still add up to the right
  // net figure. With 1500 left and a single gain of 1000 in initial20, it ends at -500.
  gains.initial20 -= left;
  return gains;
}

// Gains of 1000 and 500 with an exemption of 1270 become -270 and 230. The -270 has been carried
// on and also stays in its field, so the parts must be cut off at 0 before they are used or added
// up.
void ApplyCgtDeductionInOrder(CgtPeriodGains& gains, double exemption) {
  double left = -exemption;
  for (double* gain : {&gains.initial20, &gains.initial40, &gains.later20, &gains.later40}) {
    *gain += left;
    // This also carries on a part that was negative before: with no exemption, -500 and 800 become
    // -500 and 300.
    left = std::min(*gain, 0.0);
  }
}

// If no row is filled, the position stays where it was.
void GoToCgtSummary(RowSet& summaries) {
  for (int position = 0; position < summaries.RowCount(); ++position) {
    if (IsFilled(summaries.RowAt(position))) return summaries.MoveTo(position);
  }
}

bool HasRetirementRelief(const Row& summary, const QString& end) {
  return summary.Number("RETRWF" + end) > 0 || summary.Number("RETROF" + end) > 0;
}

bool HasTypedCgtSummary(const ClientYear& client) {
  const auto isTyped = [](const Row& summary) { return summary.Logical("OVERRIDE"); };
  // The year is tested first, so the rows of earlier years aren't read at all.
  return client.Yr1() >= 2005 && std::ranges::any_of(client.Rows("CGT_SUM"), isTyped);
}

void SetCgtClasses(Row& summary, const QString& database, RowsRef disposals) {
  double total = 0;
  for (int i = 0; i < int(kCgtClassColumns.size()); ++i) {
    const CgtClassColumns& columns = kCgtClassColumns[i];
    // The place in kCgtClassColumns decides the class: index 0 is class 1 and fills SHARESQ. An
    // entry put in the middle would shift all those after it.
    const double consideration = SumDisposalConsiderationByClass(database, disposals, i + 1);
    // The total takes the amounts before they are cut off at 0: classes of -100 and 500 show 0 and
    // 500, but TOTAL is 400.
    total += consideration;
    SetNotNegative(summary, columns.consideration, consideration);
    summary.Set(columns.count, CountDisposalsByClassInYear(database, disposals, i + 1));
    if (columns.area) summary.Set(columns.area, SumDisposalAcreageByClass(disposals, i + 1));
  }
  SetNotNegative(summary, "TOTAL", total);
}

// Replaces the figures in the row, typed ones included, so the caller must decide beforehand
// whether it may be built.
bool FillCgtSummary(const ClientYear& client, View& summary) {
  const OrvoQueryPtr disposals = client.Open("DISPOSAL");
  // This comes before Edit, so that a client without disposals doesn't leave the summary in edit.
  if (!disposals->RecordCount()) return false;
  summary.Edit();
  // A new row has no keys yet; without them it would belong to no client or year.
  if (summary.TheState() == View::State::Insert) {
    summary.Set("REF_NO", client.refNo);
    summary.Set("YEAR", client.taxYear);
  }
  // Writes straight into the buffer of the row, so it has to follow Edit.
  SetCgtClasses(summary.Buffer(), client.database, disposals);
  WritePerson(summary, disposals, "SELF", client.taxYear);
  WritePerson(summary, disposals, "SPOUSE", client.taxYear);
  return true;
}

// Also false when Post fails, and Post isn't tried when there was nothing to fill.
bool BuildCgtSummary(const ClientYear& client, View& summary) {
  return FillCgtSummary(client, summary) && summary.Post();
}
