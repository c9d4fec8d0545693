/*
 * Lays out the capital gains panels and works out their figures. HasSummary decides the source:
 * the rows of DISPOSALQuery in earlier years, the columns of CGT_SUMQuery once there is a summary.
 * Most boxes hold a function that is run later for "SELF" or "SPOUSE", so it must carry by value
 * what it needs from the builder. The helpers first turn queries into such functions, then into
 * lines of several boxes, and the panels put the lines together. The functions share the current
 * row of DISPOSALQuery, which OfClass moves.
 */
#include "returnforms/panels/capital_gains.h"

#include "common/cgt_functions.h"
#include "returnforms/core/capital_gains_boxes.h"

namespace {

// Fits a function that also wants the rows to the form of a figure. The query is read when the
// figure is asked for, not when the panel is built.
BoxFigure OfDisposals(double (*figure)(RowsRef, const QString& who)) {
  return [figure](Who who) { return figure(DISPOSALQuery, who); };
}

bool HasSummary() { return ReturnYear() >= 2005; }

// For a column given by its full name. It takes no person, so the couple's totals can use it as
// they are.
BoxFigure Summary(const QString& column) {
  return [column] { return CGT_SUMQuery->FieldByName(column).Number(); };
}
/// The summary's column ends in _S for the client and _SP for the spouse.
Value OfPerson(const char* column, Who who) {
  return CGT_SUMQuery->FieldByName(column + QString(who == "SELF" ? "_S" : "_SP"));
}

double CalcCgtExemptionUsed(Who who) {
  return HasSummary() ? OfPerson("EXEMPT", who).Number() : CalcCgtAnnualExemption(DISPOSALQuery, who, false);
}
/// Whether or not the gains use it.
BoxFigure WholeExemption(double exemption) {
  return [exemption](Who who) { return CgtExemptionOf(DISPOSALQuery, who, exemption); };
}

// Before 2002 the flat exemption is taken off here and the result stops at zero: gains of 1,000
// against an exemption of 1,500 give 0, not a loss of 500.
double CalcNetChargeableGain(Who who) {
  if (ReturnYear() >= 2002) return CalcChargeableGainsAfterExemption(DISPOSALQuery, who, false);
  const double exemption = CgtExemptionOf(DISPOSALQuery, who, kCgtExemptionOf2001);
  return std::max(CalcNetGainsBeforeExemption(DISPOSALQuery, who) - exemption, 0.0);
}

/// That column, in the years that have a summary; else the figure.
BoxFigure SummaryOr(const char* column, const BoxFigure& figure) {
  return Either(
      HasSummary, [column](Who who) { return OfPerson(column, who).Number(); }, figure);
}

struct AssetKind {
  int assetClass;
  const char* caption;
  const char* fields;   // number, consideration, area
  const char* columns;  // of the summary, in the same order
  // First year in which the class has figures and a line; 0 sets no limit.
  int from = 0;
};
// The class must be the position plus one, since NameKindsOfAssets looks up class 7 as kKinds[6].
// A dash keeps the place of a field or column that a kind doesn't have, so that the three parts
// stay aligned.
constexpr AssetKind kKinds[] = {
    {1, "Shares and securities, quoted", "- T10 -", "- SHARESQ -"},
    {2, "Shares and securities, unquoted", "- T11 -", "- SHARESU -"},
    {3, "Agricultural land and buildings", "T3 T12 T21", "NO_AGRI AGRI AGRI_ACRE"},
    {4, "Development land", "T4 T13 T20", "NO_DEVELOP DEVELOP DEV_ACRE"},
    {5, "Commercial premises", "T5 T14 -", "NO_COMMERC COMMERC -"},
    {6, "Residential premises", "T6 T15 -", "NO_RESIDEN RESIDENTIA -"},
    {7, "Shares and securities exchanged", "T7 T16 -", "NO_SHARESE SHARESE -"},
    {8, "Other assets", "T8 T17 -", "NO_OTHER OTHER -"},
    {9, "Foreign life policies", "T9 T18 -", "NO_FOREIGN FOREIGN -"},
    {10, "Offshore funds", "T74 T75 -", "NO_OFFSHOR OFFSHOR -", 2002},
};

/// The functions by class read the tax year from the current row.
template <class Number>
BoxFigure OfClass(Number (*figure)(const QString&, RowsRef, int), const AssetKind& kind) {
  // The kind is copied into the function, which outlives this call. Going to the first row makes
  // the tax year readable wherever an earlier figure left the query. A class that hasn't begun yet
  // gives 0, so a total over all kinds can include it: offshore funds add nothing to a return for
  // 2001.
  return [=] {
    if (DISPOSALQuery) DISPOSALQuery->First();
    return ReturnYear() < kind.from ? 0 : figure(ReturnParam.DataPath, DISPOSALQuery, kind.assetClass);
  };
}

Box LineOf(const AssetKind& kind) {
  const QStringList fields = QString(kind.fields).split(' '), columns = QString(kind.columns).split(' ');
  // The place picks the field and the summary's column together, so both strings of a kind need
  // three parts in the same order. The figures are for the couple, hence no spouse's field.
  const auto box = [&](int place, Fmt format, const BoxFigure& figure) {
    return Box{"", fields[place], "", format, Either(HasSummary, Summary(columns[place]), figure)};
  };
  return From(kind.from, Beside(kind.caption, {box(0, Fmt::Count, OfClass(CountDisposalsByClassInYear, kind)),
                                               box(1, Fmt::BlankCut, OfClass(SumDisposalConsiderationByClass, kind)),
                                               box(2, Fmt::Blank, [kind] {
                                                 return SumDisposalAcreageByClass(DISPOSALQuery, kind.assetClass);
                                               })}));
}

/// The client's and the spouse's box of each of two figures; the fields are in the order of the columns.
std::vector<Box> Pairs(const QString& fields, Fmt firstFormat, const BoxFigure& first, const BoxFigure& second) {
  // Four names are needed. Each box has just the first field filled in, even the spouse's, so For
  // has to fix the person whose figure it shows.
  const QStringList names = fields.split(' ');
  return {{"", names[0], "", firstFormat, For("SELF", first)},
          {"", names[1], "", Fmt::BlankCut, For("SELF", second)},
          {"", names[2], "", firstFormat, For("SPOUSE", first)},
          {"", names[3], "", Fmt::BlankCut, For("SPOUSE", second)}};
}

constexpr char kGainsAndTax[] = "Self: gains|Self: tax|Spouse: gains|Spouse: tax";
Box GainsAndTax(const QString& caption, const QString& fields, const BoxFigure& gains, const BoxFigure& tax) {
  return Beside(caption, Pairs(fields, Fmt::BlankCut, gains, tax));
}

Box Relief(const char* caption, const char* fields, bool (*isClaimed)(Who), double (*consideration)(Who)) {
  return Until(2004, Beside(caption, Pairs(fields, Fmt::Tick, isClaimed, consideration)));
}

/// The tick and the consideration, or neither.
Box ReliefOfSummary(const char* caption, const char* fields, const char* column) {
  const BoxFigure consideration = [column](Who who) { return OfPerson(column, who).Number(); };
  // The amount serves as the condition of the tick too. Boxes 1 and 3 are the considerations of
  // the client and the spouse; each is tied to its own person's amount, so that one claim doesn't
  // bring out the other's box.
  std::vector<Box> boxes = Pairs(fields, Fmt::TickIf, consideration, consideration);
  boxes[1] = OnlyIf(For("SELF", consideration), boxes[1]);
  boxes[3] = OnlyIf(For("SPOUSE", consideration), boxes[3]);
  return From(2005, Beside(caption, boxes));
}

/// There is one box: the spouse's description takes the place of the client's.
void NameOtherReliefOfSummary(PageRun& run) {
  // The order matters, as the later text replaces the earlier. A spouse without an amount writes
  // nothing, and the client's description stays.
  for (const char* who : {"SELF", "SPOUSE"}) {
    if (OfPerson("OTHREL", who).Number() > 0) run.Set("T81", OfPerson("OTHDESC", who).Text());
  }
}

/// Net chargeable gains of the year: those of foreign life policies apart. The exemption that the others don't need
/// goes to these.
struct NetGains {
  double ordinary = 0;
  double foreignPolicies = 0;
};
NetGains CalcNetGains(Who who) {
  const double policies = CalcForeignLifePolicyNetGains(DISPOSALQuery, who);
  // Policies are taken out of the total if they made a gain; a loss on them is not added back to
  // the other gains.
  const double ordinary = CalcNetGainsBeforeExemption(DISPOSALQuery, who) - std::max(policies, 0.0);
  const double exemption = CalcCgtExemptionUsed(who);
  // A loss on the other assets must not enlarge the exemption left over. With an exemption of
  // 1,000, ordinary gains of 400 leave 600, so policy gains of 900 come down to 300; an ordinary
  // loss of 200 leaves 1,000, not 1,200.
  const double unused = std::max(exemption - std::max(ordinary, 0.0), 0.0);
  return {std::max(ordinary - exemption, 0.0), std::max(policies - unused, 0.0)};
}

/// After the annual exemption, which goes against the gains at 20 per cent first.
BoxFigure NetGainsAt(int rate) {
  return [rate](Who who) {
    if (CountByOwner(DISPOSALQuery, "BOTH") == 0) return 0.0;
    // Both rates are needed even for one answer, because what the first doesn't use up of the
    // exemption goes to the second. With an exemption of 1,000, gains of 600 at 20 per cent and
    // 2,000 at 40 become 0 and 1,600.
    double at20 = SumNetGainsAtRate(who, 20), at40 = SumNetGainsAtRate(who, 40);
    ApplyCgtAnnualExemption(who, at20, at40);
    return rate == 20 ? at20 : at40;
  };
}

// The gains of both parts of the year by rate, less the exemption used. Period and HasRefund both
// start from here, so the boxes and the claim for a refund rest on the same figures.
CgtPeriodGains CalcPeriodGains(Who who) {
  CgtPeriodGains gains = CalcCgtPeriodGains(DISPOSALQuery, who, ReturnParam.TaxYear, false);
  ApplyCgtDeductionInOrder(gains, CalcCgtExemptionUsed(who));
  return gains;
}

/// A gain at one rate is offset by a later loss at the same rate: tax was paid on it already.
bool HasRefund(Who who) {
  const CgtPeriodGains gains = CalcPeriodGains(who);
  // The rates are compared separately: 1,000 at 20 per cent early and a loss of 300 at 20 per cent
  // later give a refund, but the same loss at 40 per cent doesn't. An early gain that the
  // exemption has used up doesn't count.
  return (gains.initial20 > 0 && gains.later20 < 0) || (gains.initial40 > 0 && gains.later40 < 0);
}

/// The fields of a part of the year, and its columns of the summary, end in its letter.
BoxPanel Period(const char* heading, const QString& letter, double CgtPeriodGains::*at20, double CgtPeriodGains::*at40,
                double (*policies)(RowsRef, const QString& who, const QString& taxYear)) {
  const auto line = [&](const char* caption, const char* fields, const QString& column, int rate,
                        const BoxFigure& ofAssets) {
    // Puts the column's name together from person, rate and part: "SELF_", "20" and "A" make
    // SELF_20A. Column and letter are copied, as the function runs after Period has returned.
    const auto ofSummary = [=](Who who) { return Summary((who == "SELF" ? "SELF_" : "SP_") + column + letter)(who); };
    const BoxFigure gains = Either(HasSummary, ofSummary, ofAssets);
    // The tax is a percentage of the very gains shown beside it, whichever source they come from.
    // The letter completes the fields: T38_%1 becomes T38_A.
    return GainsAndTax(caption, QString(fields).arg(letter), gains, Percent(rate, gains));
  };
  return {.heading = heading,
          .boxes = {line("Chargeable at 20%", "T38_%1 T42_%1 T39_%1 T43_%1", "20", 20,
                         [at20](Who who) { return CalcPeriodGains(who).*at20; }),
                    line("Chargeable at 40%", "T40_%1 T44_%1 T41_%1 T45_%1", "40", 40,
                         [at40](Who who) { return CalcPeriodGains(who).*at40; }),
                    line("Foreign life policies, chargeable at 40%", "T67_%1 T69_%1 T68_%1 T70_%1", "FOR", 40,
                         [policies](Who who) { return policies(DISPOSALQuery, who, ReturnParam.TaxYear); })},
          .columns = kGainsAndTax};
}

/// Up to two by name. Farm land is named first, and doesn't count towards them.
QString NameKindsOfAssets() {
  constexpr int kFarmLand = 3;
  constexpr std::pair<int, const char*> kNames[] = {{kFarmLand, "Agricultural"},
                                                    {4, "Development land"},
                                                    {1, "Shares (Quoted)"},
                                                    {2, "Shares (Unquoted)"},
                                                    {5, "Commercial Premises"},
                                                    {6, "Residential Premises"},
                                                    {7, "Shares exchanged (Section 913(5) TCA 1997)"},
                                                    {9, "Foreign Life Policies"},
                                                    {10, "Offshore Funds"},
                                                    {8, "Other Assets"}};
  QStringList names;
  int counted = 0;
  for (const auto& [assetClass, name] : kNames) {
    if (OfClass(CountDisposalsByClassInYear, kKinds[assetClass - 1]).Number("BOTH") == 0) continue;
    names << name;
    // Adds 1 for a kind other than farm land, else 0. Farm land with quoted and unquoted shares
    // gives all three names, as two are counted; one more kind gives "Multiple", and then farm
    // land isn't named either.
    counted += assetClass != kFarmLand;
  }
  return counted > 2 ? "Multiple" : names.join(", ");
}

}  // namespace

BoxPanel Disposals() {
  BoxPanel panel{.heading = "Disposals in the year", .columns = "Number|Consideration|Hectares"};
  TotalOf total;
  for (const AssetKind& kind : kKinds) {
    panel.boxes.push_back(LineOf(kind));
    // The total is built from the same figures as the lines, so a kind added to the table enters
    // both. From 2005 on the summary's own total takes its place.
    total.parts.push_back(OfClass(SumDisposalConsiderationByClass, kind));
  }
  return With(panel, {{"Total", "- T19 -", "", Fmt::BlankCut, total, 0, 2004},
                      {"Total", "- T19 -", "", Fmt::BlankCut, Summary("TOTAL"), 2005}});
}

BoxPanel KindsOfAssets() {
  return {.heading = "Disposals in the year",
          .boxes = {{"Kinds of assets", "DESC_OTHIN", "", Stands::Left, NameKindsOfAssets}},
          .columns = ""};
}

BoxPanel ConnectedParties() {
  BoxPanel panel{.heading = "Connected parties and market value"};
  const auto add = [&](const char* caption, const char* self, const char* spouse, bool (*ofAssets)(Who),
                       const char* column) {
    // Each question gets two rows with the same fields: one answered from the assets up to 2004,
    // one from the summary after that. The years must adjoin without overlapping.
    panel.boxes.push_back({caption, self, spouse, Fmt::Tick, ofAssets, 0, 2004});
    panel.boxes.push_back(
        {caption, self, spouse, Fmt::TickIf, [column](Who who) { return OfPerson(column, who).Logical(); }, 2005});
  };
  add("Disposal between connected parties, not at arm's length", "T22", "T23", TickConnectedPartyDisposal, "DBCPNAL");
  add("Acquisition between connected parties, not at arm's length", "T24", "T25", TickConnectedPartyAcquisition,
      "ABCPNAL");
  add("Market value used for the cost of an asset", "T26", "T27", TickMarketValueAcquisition, "MVCAD");
  return panel;
}

BoxPanel CapitalGainsReliefs() {
  constexpr char kResidence[] = "Principal private residence", kWithin[] = "Retirement relief, within the family",
                 kOutside[] = "Retirement relief, outside the family",
                 kRollover[] = "Rollover relief, on the consideration reinvested", kOther[] = "Other relief";
  // Relief ends in 2004 by itself, and the limits put around it narrow that further. Rollover
  // relief has one line up to 2003 and another in 2004, without a field for the client's tick;
  // from 2005 on it has none. The lines of the summary reuse the fields of the earlier ones.
  return {
      .heading = "Reliefs claimed",
      .boxes = {Relief(kResidence, "T52 T60 T56 T64", TickPprRelief, SumPprReliefConsideration),
                Relief(kWithin, "T53 T61 T57 T65", TickRetirementReliefWithinFamily,
                       SumRetirementReliefWithinFamilyConsideration),
                Relief(kOutside, "T54 T62 T58 T66", TickRetirementReliefOutsideFamily,
                       SumRetirementReliefOutsideFamilyConsideration),
                Until(2003,
                      Relief(kRollover, "T51 T59 T55 T63", TickRolloverRelief, SumRolloverConsiderationReinvested)),
                OnlyIn(2004,
                       Relief(kRollover, "- T59 T55 T63", TickRolloverRelief, SumRolloverConsiderationReinvested)),
                OnlyIn(2003, Relief(kOther, "T82 T84 T83 T85", TickOtherRelief, SumOtherReliefConsideration)),
                OnlyIn(2004, Relief(kOther, "- T84 - T85", TickOtherRelief, SumOtherReliefConsideration)),
                {"Kind of the other relief", "T81", "", Stands::Left, GetDisposalOtherReliefDescription, 2003, 2004},
                ReliefOfSummary(kResidence, "T52 T60 T56 T64", "PPR"),
                ReliefOfSummary(kWithin, "T53 T61 T57 T65", "RETRWF"),
                ReliefOfSummary(kOutside, "T54 T62 T58 T66", "RETROF"),
                ReliefOfSummary(kOther, "- T84 - T85", "OTHREL"),
                {"Kind of the other relief", "T81", "", Stands::Left, NameOtherReliefOfSummary, 2005}},
      .columns = "Self|Consideration|Spouse|Consideration"};
}

BoxPanel GainsAndLossesClaimed() {
  const BoxFigure gains = OfDisposals(SumDisposalGains), losses = OfDisposals(SumCurrentYearLossesClaimed),
                  earlierLosses = OfDisposals(SumBroughtForwardLossesClaimed);
  // The exemption shown is no more than the gains left to use it: gains of 900 and losses of 200
  // leave 700 of an exemption of 1,000. In 2002 losses of earlier years come off as well, and from
  // 2003 on CalcCgtExemptionUsed decides.
  const BoxFigure exemption = ChangingIn(
      2002, Least(WholeExemption(kCgtExemptionOf2001), Less(gains, losses)),
      ChangingIn(2003, Least(WholeExemption(kCgtExemption), Less(gains, losses, earlierLosses)), CalcCgtExemptionUsed));
  return {
      .heading = "Gains and losses",
      .boxes = {{"Chargeable gains", "T28", "T29", Fmt::BlankCut, gains},
                {"Losses of the year claimed", "T30", "T31", Fmt::BlankRaised, losses},
                {"Losses of earlier years claimed", "T32", "T33", Fmt::BlankRaised, earlierLosses},
                {"Personal exemption", "T34", "T35", Fmt::BlankCut, exemption},
                {"Net chargeable gain, with rolled-over gains", "T36", "T37", Fmt::BlankCut, CalcNetChargeableGain}}};
}

BoxPanel GainsOfYear() {
  return {.heading = "Net gains by rate",
          .boxes = {GainsAndTax("Chargeable at 20%", "T38 T42 T39 T43", NetGainsAt(20), Percent(20, NetGainsAt(20))),
                    GainsAndTax("Chargeable at 40%", "T40 T44 T41 T45", NetGainsAt(40), Percent(40, NetGainsAt(40))),
                    From(2002, GainsAndTax("Foreign life policies, chargeable at 40%", "T67 T69 T68 T70",
                                           SumForeignLifePolicyGains, Percent(40, SumForeignLifePolicyGains)))},
          .columns = kGainsAndTax};
}

BoxPanel RolledOverGains() {
  // Same boxes under both captions; the wording alone depends on the year.
  const auto nowChargeable = [](const char* caption) {
    return GainsAndTax(caption, "T46 T48 T47 T49", OfDisposals(SumRolledOverGainsNowChargeable), SumRolledOverGainTax);
  };
  return {.heading = "Gains rolled over before",
          .boxes = {Until(2002, nowChargeable("Now chargeable")),
                    From(2003, nowChargeable("Now chargeable, contained in the net gains above")),
                    {"Rate of tax, per cent", "T50", "", Stands::Centre, GetCgtRate}},
          .columns = kGainsAndTax};
}

BoxPanel GainsAndLosses() {
  // The exemption isn't wrapped in SummaryOr because CalcCgtExemptionUsed chooses between summary
  // and assets itself. T28 to T37 are also the fields of GainsAndLossesClaimed, which fills T30 to
  // T33 with the losses claimed instead.
  return {.heading = "Gains and losses",
          .boxes = {{"Chargeable gains, without foreign life policies", "T28", "T29", Fmt::BlankCut,
                     SummaryOr("GAIN", OfDisposals(SumGainsExceptForeignLifePolicies))},
                    {"Gains rolled over before, now chargeable", "T46", "T47", Fmt::BlankCut,
                     SummaryOr("ROLLO", OfDisposals(SumRolledOverGainsNowChargeable))},
                    {"Losses of the year", "T30", "T31", Fmt::BlankRaised,
                     SummaryOr("LOSS", OfDisposals(SumCurrentYearLosses))},
                    {"Unused losses of earlier years", "T32", "T33", Fmt::BlankRaised,
                     SummaryOr("PRIOR", OfDisposals(SumLossesBroughtForward))},
                    {"Personal exemption", "T34", "T35", Fmt::BlankCut, CalcCgtExemptionUsed},
                    {"Net chargeable gain, without foreign life policies", "T36", "T37", Fmt::BlankCut,
                     SummaryOr("NETGAIN", [](Who who) { return CalcNetGains(who).ordinary; })},
                    {"Chargeable gain on foreign life policies", "T36_A", "T37_A", Fmt::BlankCut,
                     SummaryOr("GAINF", [](Who who) { return CalcNetGains(who).foreignPolicies; })},
                    {"Unused losses to carry forward", "CF_S", "CF_SP", Fmt::BlankRaised,
                     SummaryOr("CF", OfDisposals(SumLossesCarriedForward))}}};
}

BoxPanel GainsOfInitialPeriod() {
  return Period("Net gains from 1 January to 30 September", "A", &CgtPeriodGains::initial20, &CgtPeriodGains::initial40,
                SumForeignLifePolicyGainsInitialPeriod);
}

BoxPanel GainsOfLaterPeriod() {
  return Period("Net gains from 1 October to 31 December", "B", &CgtPeriodGains::later20, &CgtPeriodGains::later40,
                SumForeignLifePolicyGainsLaterPeriod);
}

BoxPanel CapitalGainsRefund() {
  const auto isClaimed = [] {
    // The summary's tick can only be set where the user types the gains themselves.
    const bool isTyped = HasSummary() && CGT_SUMQuery->FieldByName("OVERRIDE").Logical();
    // There is one box for the couple: a refund due to either person ticks it.
    return isTyped ? CGT_SUMQuery->FieldByName("REFUND").Logical() : HasRefund("SELF") || HasRefund("SPOUSE");
  };
  return {.heading = "Refund",
          .boxes = {{"Claim for a refund of capital gains tax paid", "T80", "", Fmt::Tick, isClaimed}},
          .columns = ""};
}
