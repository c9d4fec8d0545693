/*
 * Works out what one person gained and lost in the return year, and what the couple disposed of.
 * The year picks the source: before 2005 the figures come from the single disposals, from 2005
 * mostly from the current row of CGT_SUMQuery. Both ways send gain and loss through
 * SetGainLessLoss, and both net the parts of the year before cutting off what is below 0. The
 * queries are shared with the rest of the program, and DisposalsOf moves the cursor of
 * DISPOSALQuery.
 */
#include "returnforms/ros/declared_gains.h"

#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/ros/frame/values.h"

namespace ros {

namespace {

// It reads the row on which the summary stands and doesn't move the cursor.
Value Summary(const QString& column) { return CGT_SUMQuery->FieldByName(column); }

/// The file has a gain or a loss: what is left of the larger.
void SetGainLessLoss(DeclaredGains& gains, double gain, double loss) {
  // The smaller is taken from both, so at most one stays above 0. A gain of 500 and a loss of 200
  // become 300 and 0; a gain of 200 and a loss of 500 become 0 and 300.
  if (gain > 0 && loss > 0) {
    const double both = std::min(gain, loss);
    gain -= both;
    loss -= both;
  }
  // A gain of 0 is declared only when the loss is 0 too. With 0 and 300 the gain stays empty,
  // which is not the same as 0.
  gains.gain = If(gain > 0 || !Differs(gain, loss), gain);
  gains.loss = std::max(0.0, loss);
}

/// A loss of one part of the year goes against the other's gain at the same rate.
CgtPeriodGains Netted(CgtPeriodGains periods) {
  // The references change the copy that Netted received. The exchange empties the losing part as
  // it is added: 100 and -30 become 70 and 0, while 100 and -150 become -50 and 0. After that the
  // second line finds nothing to do.
  const auto net = [](double& initial, double& later) {
    if (initial > 0 && later < 0) initial += std::exchange(later, 0);
    if (later > 0 && initial < 0) later += std::exchange(initial, 0);
  };
  // The rates are netted apart, so a loss at 20 never lowers a gain at 40.
  net(periods.initial20, periods.later20);
  net(periods.initial40, periods.later40);
  return periods;
}

CgtPeriodGains WithoutLosses(CgtPeriodGains periods) {
  // Pointers let the loop write into the four members of the copy.
  for (double* gain : {&periods.initial20, &periods.initial40, &periods.later20, &periods.later40}) {
    *gain = std::max(0.0, *gain);
  }
  return periods;
}

// The order matters: losses are netted first, then the exemption is applied, and only then are
// negative parts dropped. With 1000 in the initial part and -300 in the later one at the same
// rate, the exemption meets 700; had the loss been dropped first, it would meet 1000.
CgtPeriodGains PeriodsOfDisposals(Who who, double exemption, bool withoutRollover) {
  CgtPeriodGains periods = Netted(CalcCgtPeriodGains(DISPOSALQuery, who, ReturnParam.TaxYear, withoutRollover));
  ApplyCgtDeductionInOrder(periods, exemption);
  return WithoutLosses(periods);
}

// Earlier losses are used only against a gain. A gain of 1000 with losses of 200 this year and 300
// before leaves 500 and nothing forward; without a gain the 200 is the year's loss and the 300
// goes forward whole.
void SetGainUntil2003(DeclaredGains& gains, Who who) {
  const double gain = SumDisposalGains(DISPOSALQuery, who);
  const double current = SumCurrentYearLossesClaimed(DISPOSALQuery, who);
  const double earlier = SumBroughtForwardLossesClaimed(DISPOSALQuery, who);
  SetGainLessLoss(gains, gain, gain > 0 ? current + earlier : current);
  gains.lossForward = gain > 0 ? 0 : std::max(0.0, earlier);
}

// Earlier losses are added back to the gain unless they exceed the current ones. With a gain of
// 100, current losses of 500 and earlier ones of 200, the gain rises to 300 and a loss of 200
// remains. The earlier losses are also declared whole in lossForward, whether there is a gain or
// not.
void SetGainOf2004(DeclaredGains& gains, Who who) {
  const double current = SumCurrentYearLossesClaimed(DISPOSALQuery, who);
  const double earlier = SumLossesBroughtForward(DISPOSALQuery, who);
  const double addedBack = Exceeds(earlier, current) ? 0 : earlier;
  SetGainLessLoss(gains, SumGainsExceptForeignLifePolicies(DISPOSALQuery, who) + addedBack, current);
  gains.lossForward = std::max(0.0, earlier);
}

// The amounts by rate and the periods are calculated separately here, whereas FromSummary adds up
// the periods to get the rates.
void SetChargeable(DeclaredGains& gains, Who who) {
  double low = SumNetGainsAtRate(who, 20), high = SumNetGainsAtRate(who, 40);
  ApplyCgtAnnualExemption(who, low, high);
  gains.atLowRate = std::max(0.0, low);
  gains.atHighRate = std::max(0.0, high);
  gains.periods = PeriodsOfDisposals(who, gains.exemption, true);
}

DeclaredGains FromDisposals(Who who) {
  DeclaredGains gains{.lossCarriedForward = SumLossesCarriedForward(DISPOSALQuery, who),
                      .exemption = CalcCgtAnnualExemption(DISPOSALQuery, who, true),
                      .rolledOver = SumRolledOverGainsNowChargeable(DISPOSALQuery, who),
                      .ofLifePolicies = SumForeignLifePolicyGains(who),
                      .forResidence = SumPprReliefConsideration(who),
                      .withinFamily = SumRetirementReliefWithinFamilyConsideration(who),
                      .outsideFamily = SumRetirementReliefOutsideFamilyConsideration(who),
                      .forOtherRelief = SumOtherReliefConsideration(who),
                      .soldToConnected = TickConnectedPartyDisposal(who),
                      .boughtFromConnected = TickConnectedPartyAcquisition(who),
                      .atMarketValue = TickMarketValueAcquisition(who)};
  // GainsOf comes here only for years before 2005, so the other branch stands for 2004 alone.
  if (ReturnYear() < 2004)
    SetGainUntil2003(gains, who);
  else
    SetGainOf2004(gains, who);
  // The exemption must already be in gains, since the periods are worked out with it.
  SetChargeable(gains, who);
  return gains;
}

DeclaredGains FromSummary(Who who) {
  const bool isSpouse = who == kSpouse.who;
  // The owner is a suffix in the columns of the whole year and a prefix in those of its parts:
  // EXEMPT_SP and SP_20A for the spouse, EXEMPT_S and SELF_20A for self.
  const auto ofYear = [&](const QString& start) { return Summary(start + (isSpouse ? "_SP" : "_S")); };
  const auto ofPart = [&](const QString& end) { return Summary((isSpouse ? "SP_" : "SELF_") + end).Number(); };
  // A summary that was worked out has no part below 0, so only the disposals show a loss that is to be netted.
  const bool isWorkedOut =
      CGT_SUMQuery->RecordCount() > 0 && !Summary("OVERRIDE").Logical() && CountByOwner(DISPOSALQuery, "BOTH") > 0;
  // A summary that was worked out takes its periods from the disposals again, with the summary's
  // own exemption. Otherwise its four parts are netted as they stand, and no exemption is applied
  // to them.
  const CgtPeriodGains periods =
      isWorkedOut ? PeriodsOfDisposals(who, ofYear("EXEMPT").Number(), false)
                  : WithoutLosses(Netted({ofPart("20A"), ofPart("40A"), ofPart("20B"), ofPart("40B")}));
  DeclaredGains gains{.lossForward = std::max(0.0, ofYear("PRIOR").Number()),
                      .lossCarriedForward = ofYear("CF").Number(),
                      .exemption = ofYear("EXEMPT").Number(),
                      .atLowRate = periods.initial20 + periods.later20,
                      .atHighRate = periods.initial40 + periods.later40,
                      .periods = periods,
                      .rolledOver = ofYear("ROLLO").Number(),
                      .ofLifePolicies = ofPart("FORA") + ofPart("FORB"),
                      .forResidence = ofYear("PPR").Number(),
                      .withinFamily = ofYear("RETRWF").Number(),
                      .outsideFamily = ofYear("RETROF").Number(),
                      .forOtherRelief = ofYear("OTHREL").Number(),
                      .soldToConnected = ofYear("DBCPNAL").Logical(),
                      .boughtFromConnected = ofYear("ABCPNAL").Logical(),
                      .atMarketValue = ofYear("MVCAD").Logical()};
  SetGainLessLoss(gains, ofYear("GAIN").Number(), ofYear("LOSS").Number());
  return gains;
}

}  // namespace

DeclaredGains GainsOf(Who who) { return ReturnYear() < 2005 ? FromDisposals(who) : FromSummary(who); }

// Classes count from 1. From 2005 a number outside the table makes at() throw.
DeclaredDisposals DisposalsOf(int assetClass) {
  if (ReturnYear() >= 2005) {
    // A class without a column for its area is given 0 acres.
    const CgtClassColumns& columns = kCgtClassColumns.at(assetClass - 1);
    return {Summary(columns.count).Integer(), Summary(columns.consideration).Number(),
            columns.area ? Summary(columns.area).Number() : 0};
  }
  // The first two read the tax year from the current row; each leaves the cursor on the first.
  if (DISPOSALQuery) DISPOSALQuery->First();
  // Items in braces are evaluated from left to right, so the acreage is summed after the two that
  // need the cursor on the first row.
  return {CountDisposalsByClassInYear(ReturnParam.DataPath, DISPOSALQuery, assetClass),
          SumDisposalConsiderationByClass(ReturnParam.DataPath, DISPOSALQuery, assetClass),
          SumDisposalAcreageByClass(DISPOSALQuery, assetClass)};
}

double TotalConsideration() {
  if (ReturnYear() >= 2005) return Summary("TOTAL").Number();
  double total = 0;
  // The table of summary columns also sets the number of classes for the years that have no
  // summary.
  for (int assetClass = 1; assetClass <= std::ssize(kCgtClassColumns); ++assetClass) {
    total += DisposalsOf(assetClass).consideration;
  }
  return total;
}

QString OtherReliefDescription() {
  // Before 2005 one call answers for the couple; later each person's text has its own column.
  if (ReturnYear() < 2005) return GetDisposalOtherReliefDescription("BOTH");
  return JoinFilled({Summary("OTHDESC_S").Text(), Summary("OTHDESC_SP").Text()}, " ");
}

}  // namespace ros
