/*
 * Declares each person's exempt income as a table of elements, in which From and Until limit an
 * attribute to certain years and Net makes one figure of a profit and a loss.
 */
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// A loss shows as negative income up to this year, and later not at all.
RosFigure Net(double (*profit)(Who), double (*loss)(Who), int negativeUntil) {
  return [=](Who who) {
    const double net = profit(who) - loss(who);
    // The year is read when the figure is asked for, not when the table is built. A profit of 300
    // and a loss of 500 give -200 up to negativeUntil and 0 afterwards.
    return ReturnYear() <= negativeUntil ? net : std::max(0.0, net);
  };
}

// The income named incomeelse begins in 2004 but may be negative only until 2003, so its losses
// never show; the other three can be negative in 2004 alone.
const std::vector<RosElement> kElements{
    RosElement{"Distributions",
               {Euro("distribution", SumExemptPatentDistributionsDwtApplied),
                Euro("otherdistribution", [](Who) { return 0; })}}
        .Until(2003),
    {"Artists", {Euro("artincome", SumArtistsExemptIncome)}},
    {"OtherExempt",
     {
         Euro("otherexempt", SumExemptPatentDistributionsDwtNotApplied).Until(2003),
         Euro("stallionfee", Net(SumStallionFeesProfit, SumStallionFeesLoss, 2004)).From(2004),
         Euro("woodland", Net(SumWoodlandsProfit, SumWoodlandsLoss, 2004)).From(2004),
         Euro("greyhoundfee", Net(SumGreyhoundStudFeesProfit, SumGreyhoundStudFeesLoss, 2004)).From(2004),
         Euro("incomeelse", Net(SumPatentIncomeExemptProfit, SumPatentIncomeExemptLoss, 2003)).From(2004),
     }},
};

const RegisterRosSection kExempt({.element = {"Exempt", {}, kElements}});

}  // namespace

}  // namespace ros
