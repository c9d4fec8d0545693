#include "common/formats.h"
#include "common/numbers.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/cgt_figures.h"

// Capital gains tax by part of the year and rate. For 2004 worked out from the assets, with the reliefs; for 2005 taken
// from the summary, with the gains and losses.

namespace {

BoxFigure Gains(double CgtPeriodGains::*part) {
  return [part](Who who) { return CalcPeriodGains(who).*part; };
}

BoxFigure Percent(const BoxFigure& gains, int rate) {
  return [=](Who who) { return CalcPercentage(std::get<double>(gains(who)), rate); };
}

BoxFigure InitialPolicies() {
  return [](Who who) { return SumForeignLifePolicyGainsInitialPeriod(DISPOSALQuery, who, ReturnParam.TaxYear); };
}
BoxFigure LaterPolicies() {
  return [](Who who) { return SumForeignLifePolicyGainsLaterPeriod(DISPOSALQuery, who, ReturnParam.TaxYear); };
}

/// The boxes of one part of the year; their fields end in `part`.
struct PeriodFields {
  const char* gains20[2];
  const char* gains40[2];
  const char* tax20[2];
  const char* tax40[2];
  const char* policies[2];
  const char* policyTax[2];
};
constexpr PeriodFields kInitial{{"T38_A", "T39_A"}, {"T40_A", "T41_A"}, {"T42_A", "T43_A"},
                                {"T44_A", "T45_A"}, {"T67_A", "T68_A"}, {"T69_A", "T70_A"}};
constexpr PeriodFields kLater{{"T38_B", "T39_B"}, {"T40_B", "T41_B"}, {"T42_B", "T43_B"},
                              {"T44_B", "T45_B"}, {"T67_B", "T68_B"}, {"T69_B", "T70_B"}};

BoxPanel Period(const QString& heading, const PeriodFields& fields, const BoxFigure& gains20, const BoxFigure& gains40,
                const BoxFigure& policies) {
  const auto box = [](const char* caption, const char* const(&names)[2], const BoxFigure& figure) {
    return Box{caption, names[0], names[1], Fmt::Blank2, figure};
  };
  return {
      .heading = heading,
      .boxes = {box("Chargeable at 20%", fields.gains20, gains20), box("Tax due", fields.tax20, Percent(gains20, 20)),
                box("Chargeable at 40%", fields.gains40, gains40), box("Tax due", fields.tax40, Percent(gains40, 40)),
                box("Foreign life policies, chargeable at 40%", fields.policies, policies),
                box("Tax due", fields.policyTax, Percent(policies, 40))}};
}

const char* const kInitialHeading = "Net gains from 1 January to 30 September";
const char* const kLaterHeading = "Net gains from 1 October to 31 December";

const BoxPanels kBoxes2004{
    {.heading = "Reliefs claimed",
     .boxes = {{"Principal private residence", "T52", "T56", Fmt::Tick, TickPprRelief},
               {"Consideration", "T60", "T64", Fmt::Blank2, SumPprReliefConsideration},
               {"Retirement relief, within the family", "T53", "T57", Fmt::Tick, TickRetirementReliefWithinFamily},
               {"Consideration", "T61", "T65", Fmt::Blank2, SumRetirementReliefWithinFamilyConsideration},
               {"Retirement relief, outside the family", "T54", "T58", Fmt::Tick, TickRetirementReliefOutsideFamily},
               {"Consideration", "T62", "T66", Fmt::Blank2, SumRetirementReliefOutsideFamilyConsideration},
               {"Rollover relief", "- T55", "", Fmt::Tick,
                BoxRule([](PageRun& run) { run.Set("T55", FormatTick(TickRolloverRelief("SPOUSE"))); })},
               {"Consideration reinvested", "T59", "T63", Fmt::Blank2, SumRolloverConsiderationReinvested},
               {"Other relief: consideration", "T84", "T85", Fmt::Blank2, SumOtherReliefConsideration},
               {"Other relief: description", "T81", "", Fmt::Text,
                [] { return GetDisposalOtherReliefDescription("BOTH"); }}}},
    Period(kInitialHeading, kInitial, Gains(&CgtPeriodGains::initial20), Gains(&CgtPeriodGains::initial40),
           InitialPolicies()),
    Period(kLaterHeading, kLater, Gains(&CgtPeriodGains::later20), Gains(&CgtPeriodGains::later40), LaterPolicies()),
    {.heading = "Refund",
     .boxes = {{"Claim for a refund of capital gains tax paid", "T80", "", Fmt::Tick,
                [] { return HasCgtRefund(CalcPeriodGains("SELF")) || HasCgtRefund(CalcPeriodGains("SPOUSE")); }}},
     .columns = ""},
};

const BoxPanels kBoxes2005{
    {.heading = "Gains and losses",
     .boxes = {{"Chargeable gains, without foreign life policies", "T28", "T29", Fmt::Blank2,
                CgtSummary("GAIN_S", "GAIN_SP")},
               {"Gains rolled over before, now chargeable", "T46", "T47", Fmt::Blank2,
                CgtSummary("ROLLO_S", "ROLLO_SP")},
               {"Losses of the year", "T30", "T31", Fmt::Blank3, CgtSummary("LOSS_S", "LOSS_SP")},
               {"Unused losses of earlier years", "T32", "T33", Fmt::Blank3, CgtSummary("PRIOR_S", "PRIOR_SP")},
               {"Personal exemption", "T34", "T35", Fmt::Blank2, CgtSummary("EXEMPT_S", "EXEMPT_SP")},
               {"Net chargeable gain, without foreign life policies", "T36", "T37", Fmt::Blank2,
                CgtSummary("NETGAIN_S", "NETGAIN_SP")},
               {"Chargeable gain on foreign life policies", "T36_A", "T37_A", Fmt::Blank2,
                CgtSummary("GAINF_S", "GAINF_SP")},
               {"Unused losses to carry forward", "CF_S", "CF_SP", Fmt::Blank3, CgtSummary("CF_S", "CF_SP")}}},
    Period(kInitialHeading, kInitial, CgtSummary("SELF_20A", "SP_20A"), CgtSummary("SELF_40A", "SP_40A"),
           CgtSummary("SELF_FORA", "SP_FORA")),
    Period(kLaterHeading, kLater, CgtSummary("SELF_20B", "SP_20B"), CgtSummary("SELF_40B", "SP_40B"),
           CgtSummary("SELF_FORB", "SP_FORB")),
    {.heading = "Refund",
     .boxes = {{"Claim for a refund of capital gains tax paid", "T80", "", Fmt::Tick,
                [] { return CGT_SUMQuery->FieldByName("REFUND").Logical(); }}},
     .columns = ""},
};

void FillF11Page212004(PageRun& run) {
  if (FillsSelfAssessmentPage()) FillBoxes(kBoxes2004, run);
}

void FillF11Page212005(PageRun& run) { FillBoxes(kBoxes2005, run); }

const RegisterPages kRegistered{
    Form11Page(21, "2004", "Capital gains tax",
               "W REFNO TAXNO BCODE T52 T53 T54 T55 T56 T57 T58 T59 T60 T61 T62 T63 T64 T65 T66 T38_A T39_A "
               "T40_A T41_A T42_A T43_A T44_A T45_A T67_A T68_A T69_A T70_A T38_B T39_B T40_B T41_B T42_B T43_B "
               "T44_B T45_B T67_B T68_B T69_B T70_B T80 T81 T84 T85",
               FillF11Page212004, kBoxes2004),
    Form11Page(21, "2005", "Capital gains tax",
               "W REFNO TAXNO BCODE T38_A T39_A T40_A T41_A T42_A T43_A T44_A T45_A T67_A T68_A T69_A T70_A "
               "T38_B T39_B T40_B T41_B T42_B T43_B T44_B T45_B T67_B T68_B T69_B T70_B T80 T28 T29 T30 T31 T32 "
               "T33 T34 T35 T36 T37 T36_A T37_A CF_S CF_SP T46 T47",
               FillF11Page212005, kBoxes2005),
};

}  // namespace
