#include "common/formats.h"
#include "common/numbers.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/cgt_figures.h"

// Disposals of the year by kind of asset. For 2004 they come from the assets themselves, with the gains and losses; for
// 2005 from the summary, with the reliefs.

namespace {

struct AssetKind {
  int assetClass;
  const char* caption;
  const char* fields;   // number, consideration, hectares
  const char* columns;  // of the summary, in the same order
};
constexpr AssetKind kKinds[] = {
    {1, "Shares and securities, quoted", "- T10", "- SHARESQ"},
    {2, "Shares and securities, unquoted", "- T11", "- SHARESU"},
    {3, "Agricultural land and buildings", "T3 T12 T21", "NO_AGRI AGRI AGRI_ACRE"},
    {4, "Development land", "T4 T13 T20", "NO_DEVELOP DEVELOP DEV_ACRE"},
    {5, "Commercial premises", "T5 T14", "NO_COMMERC COMMERC"},
    {6, "Residential premises", "T6 T15", "NO_RESIDEN RESIDENTIA"},
    {7, "Shares and securities exchanged", "T7 T16", "NO_SHARESE SHARESE"},
    {8, "Other assets", "T8 T17", "NO_OTHER OTHER"},
    {9, "Foreign life policies", "T9 T18", "NO_FOREIGN FOREIGN"},
    {10, "Offshore funds", "T74 T75", "NO_OFFSHOR OFFSHOR"},
};

double Consideration(int assetClass) {
  return RoundAmountByMode(2, SumDisposalConsiderationByClass(ReturnParam.DataPath, DISPOSALQuery, assetClass));
}

Box BoxOf(const AssetKind& kind) {
  const auto fill = [kind](PageRun& run) {
    const QStringList fields = QString(kind.fields).split(' '), columns = QString(kind.columns).split(' ');
    const bool isSummary = ReturnParam.TaxYear == "2005";
    const auto figure = [&](int place, auto compute) {
      return isSummary ? CGT_SUMQuery->FieldByName(columns[place]).Number() : double(compute());
    };
    if (fields[0] != "-")
      run.Set(fields[0], QString::number(figure(0, [&] {
                return CountDisposalsByClassInYear(ReturnParam.DataPath, DISPOSALQuery, kind.assetClass);
              })));
    run.Set(fields[1],
            FormatAmountOrBlank(isSummary ? 2 : 1, figure(1, [&] { return Consideration(kind.assetClass); })));
    if (fields.size() > 2)
      run.Set(fields[2], FormatAmountOrBlank(
                             4, figure(2, [&] { return SumDisposalAcreageByClass(DISPOSALQuery, kind.assetClass); })));
  };
  return {kind.caption, kind.fields, "", Fmt::Short, BoxRule(fill)};
}

double TotalConsideration() {
  if (ReturnParam.TaxYear == "2005") return CGT_SUMQuery->FieldByName("TOTAL").Number();
  double total = 0;
  for (const AssetKind& kind : kKinds) total += Consideration(kind.assetClass);
  return total;
}

std::vector<Box> Disposals() {
  std::vector<Box> boxes;
  for (const AssetKind& kind : kKinds) boxes.push_back(BoxOf(kind));
  boxes.push_back({"Total", "- T19", "", Fmt::Short,
                   BoxRule([](PageRun& run) { run.Set("T19", FormatAmountOrBlank(1, TotalConsideration())); })});
  return boxes;
}

/// Net chargeable gains of the year: those of foreign life policies apart. The exemption that the others don't need
/// goes to these.
struct NetGains {
  double ordinary = 0;
  double foreignPolicies = 0;
};
NetGains CalcNetGains(Who who) {
  const double policies = CalcForeignLifePolicyNetGains(DISPOSALQuery, who);
  const double ordinary = CalcNetGainsBeforeExemption(DISPOSALQuery, who) - MaxFloat(policies, 0);
  const double exemption = CalcCgtAnnualExemption(DISPOSALQuery, who, false);
  const double unused = MaxFloat(exemption - MaxFloat(ordinary, 0), 0);
  return {MaxFloat(ordinary - exemption, 0), MaxFloat(policies - unused, 0)};
}

template <class Function>
BoxFigure OfDisposals(Function function) {
  return [function](Who who) { return function(DISPOSALQuery, who); };
}

/// A tick of the summary, set only when it is given.
BoxFigure IsTicked(const char* ofClient, const char* ofSpouse) {
  return [=](Who who) { return CGT_SUMQuery->FieldByName(who == "SELF" ? ofClient : ofSpouse).Logical(); };
}

/// A relief of the summary: the tick and the consideration, or neither.
Box Relief(const char* caption, const char* fields, const char* columns) {
  const auto fill = [=](PageRun& run) {
    const QStringList names = QString(fields).split(' ');
    int place = 0;
    for (const QString& column : QString(columns).split(' ')) {
      const double amount = CGT_SUMQuery->FieldByName(column).Number();
      if (amount > 0) run.Set(names[place], "X");
      if (amount > 0) run.Set(names[place + 1], FormatAmountOrBlank(2, amount));
      place += 2;
    }
  };
  return {caption, fields, "", Fmt::Short, BoxRule(fill), 2005};
}

void OtherRelief(PageRun& run) {
  for (const auto& [field, amount, text] :
       {std::tuple("T84", "OTHREL_S", "OTHDESC_S"), std::tuple("T85", "OTHREL_SP", "OTHDESC_SP")}) {
    const double claimed = CGT_SUMQuery->FieldByName(amount).Number();
    if (claimed <= 0) continue;
    run.Set(field, FormatAmountOrBlank(2, claimed));
    run.Set("T81", CGT_SUMQuery->FieldByName(text).Text());
  }
}

const BoxPanels kBoxes2004{
    {.heading = "Disposals in the year", .boxes = Disposals(), .columns = "Number|Consideration|Hectares"},
    {.heading = "Connected parties and market value",
     .boxes = {{"Disposal between connected parties, not at arm's length", "T22", "T23", Fmt::Tick,
                TickConnectedPartyDisposal},
               {"Acquisition between connected parties, not at arm's length", "T24", "T25", Fmt::Tick,
                TickConnectedPartyAcquisition},
               {"Market value used for the cost of an asset", "T26", "T27", Fmt::Tick, TickMarketValueAcquisition}}},
    {.heading = "Gains and losses",
     .boxes = {{"Chargeable gains, without foreign life policies", "T28", "T29", Fmt::Blank2,
                OfDisposals(SumGainsExceptForeignLifePolicies)},
               {"Gains rolled over before, now chargeable", "T46", "T47", Fmt::Blank2,
                OfDisposals(SumRolledOverGainsNowChargeable)},
               {"Losses of the year", "T30", "T31", Fmt::Blank3, OfDisposals(SumCurrentYearLosses)},
               {"Unused losses of earlier years", "T32", "T33", Fmt::Blank3, OfDisposals(SumLossesBroughtForward)},
               {"Personal exemption", "T34", "T35", Fmt::Blank2,
                [](Who who) { return CalcCgtAnnualExemption(DISPOSALQuery, who, false); }},
               {"Net chargeable gain, without foreign life policies", "T36", "T37", Fmt::Blank2,
                [](Who who) { return CalcNetGains(who).ordinary; }},
               {"Chargeable gain on foreign life policies", "T36_A", "T37_A", Fmt::Blank2,
                [](Who who) { return CalcNetGains(who).foreignPolicies; }},
               {"Unused losses to carry forward", "CF_S", "CF_SP", Fmt::Blank3, OfDisposals(SumLossesCarriedForward)}}},
};

const BoxPanels kBoxes2005{
    {.heading = "Disposals in the year", .boxes = Disposals(), .columns = "Number|Consideration|Hectares"},
    {.heading = "Connected parties and market value",
     .boxes = {{"Disposal between connected parties, not at arm's length", "T22", "T23", Fmt::TickIf,
                IsTicked("DBCPNAL_S", "DBCPNAL_SP")},
               {"Acquisition between connected parties, not at arm's length", "T24", "T25", Fmt::TickIf,
                IsTicked("ABCPNAL_S", "ABCPNAL_SP")},
               {"Market value used for the cost of an asset", "T26", "T27", Fmt::TickIf,
                IsTicked("MVCAD_S", "MVCAD_SP")}}},
    {.heading = "Reliefs claimed",
     .boxes = {Relief("Principal private residence", "T52 T60 T56 T64", "PPR_S PPR_SP"),
               Relief("Retirement relief, within the family", "T53 T61 T57 T65", "RETRWF_S RETRWF_SP"),
               Relief("Retirement relief, outside the family", "T54 T62 T58 T66", "RETROF_S RETROF_SP"),
               {"Other relief", "- T84 - T85", "", Fmt::Short, BoxRule(OtherRelief)}},
     .columns = "Self|Consideration|Spouse|Consideration"},
    {.heading = "Other relief claimed", .boxes = {{"Description", "T81"}}, .columns = ""},
};

void FillF11Page202004(PageRun& run) {
  if (FillsSelfAssessmentPage()) FillBoxes(kBoxes2004, run);
}

void FillF11Page202005(PageRun& run) { FillBoxes(kBoxes2005, run); }

const RegisterPages kRegistered{
    Form11Page(20, "2004", "Chargeable gains",
               "W REFNO TAXNO BCODE T3 T4 T5 T6 T7 T8 T9 T10 T11 T12 T13 T14 T15 T16 T17 T18 T19 T20 T21 T22 "
               "T23 T24 T25 T26 T27 T28 T29 T30 T31 T32 T33 T34 T35 T36 T37 T46 T47 T74 T75 T36_A T37_A CF_S "
               "CF_SP",
               FillF11Page202004, kBoxes2004),
    Form11Page(20, "2005", "Chargeable gains",
               "W REFNO TAXNO BCODE T3 T4 T5 T6 T7 T8 T9 T10 T11 T12 T13 T14 T15 T16 T17 T18 T19 T20 T21 T22 "
               "T23 T24 T25 T26 T27 T74 T75 T52 T53 T54 T55 T56 T57 T58 T59 T60 T61 T62 T63 T64 T65 T66 T81 T84 "
               "T85",
               FillF11Page202005, kBoxes2005),
};

}  // namespace
