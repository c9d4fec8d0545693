// Share options, and shares on which the tax is deferred. Zeros are left out here in every year.

#include "common/dates.h"
#include "common/numbers.h"
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/ros/employment.h"

namespace ros {

namespace {

// Puts NeverZero on an amount in one place. Rows of the table made with Flag, Cents or Text don't
// pass through here and must ask for it themselves.
RosAttribute Figure(const QString& name, RosFigure figure) { return Euro(name, std::move(figure)).NeverZero(); }

/// For several shares the box says "Multiple", which a date can't be.
RosFigure OnlyDate(QString (*date)(Who)) {
  // The text is tested before it is passed on, so anything that isn't a valid date leaves the
  // attribute out.
  return [date](Who who) { return If(IsValidDateText(date(who)), date(who)); };
}

// Adds options and shares, because amtchargeperioda has one amount for both.
double IssuedByMarch28(Who who) { return SumShareOptionBikIssuedByMarch28(who) + SumShareBikIssuedByMarch28(who); }
double WholeRelevantTax(Who who) { return CutToWhole(SumShareOptionRelevantTax(who)); }

// Serves the years up to 2003, in which payment of the tax could be deferred; CheckShareOptions
// picks CheckDisposal for later ones.
void CheckDeferral(const RosValues& shares, Findings& findings) {
  const bool hasAmount = shares.IsSet("deferamount");
  findings.If(hasAmount && Exceeds(shares.Amount("deferamount"), shares.Amount("chargeable")),
              "Paye({10509|10510}): Amount of tax to defer payment of cannot exceed chargeable%1");
  // The amounts by period exist only in 2003, so the earlier years are done here.
  if (ReturnYear() < 2003) return;
  // The periods may add up to less than the chargeable amount but not to more: 4000, 3000 and 2000
  // against 8500 are reported.
  const double byPeriod = shares.Sum({"amtchargeperioda", "amtchargeperiod1b", "amtchargeperiodb"});
  findings.If(Exceeds(byPeriod, shares.Amount("chargeable")),
              "Paye({10541|10542}): Amount chargeable to income tax for exercised share options periods greater than "
              "total amount chargeable to Income Tax(%1).");
  // In 2003 the flag and the amount come from different boxes, and an amount of zero is left out,
  // so the flag can stand alone.
  findings.If(shares.IsSet("defer") && !hasAmount,
              "Paye({10543|10544}): Indicator that taxpayer wishes to defer payment/part payment of the Income Tax but "
              "no figure included(%1).");
}

/// Up to 2003 a zero counts as an answer to these, although it isn't written.
void CheckDisposal(const RosValues& shares, Findings& findings) {
  // The chargeable amount and the tax payment each require the other and the disposal as well,
  // while a disposal alone requires nothing. If both are there without a disposal, two findings
  // appear, each with its own numbers.
  if (shares.IsSet("deferredchargeable")) {
    findings.Need(shares.Lacks("disposed"), "Paye.disposed%1({10515|10517})");
    findings.Need(shares.Lacks("amtitpayment"), "Paye.amtitpayment%1({10516|10518})");
  }
  if (shares.IsSet("amtitpayment")) {
    findings.Need(shares.Lacks("deferredchargeable"), "Paye.deferredchargeable%1({10519|10521})");
    findings.Need(shares.Lacks("disposed"), "Paye.disposed%1({10520|10522})");
  }
}

}  // namespace

// Several names change their source with the year, and the rows of one name must not overlap. Up
// to 2002 chargeable and deferamount both come from the deferred shares and amtchargeespp holds
// the total; from 2003 on the total moves to chargeable. The tax due is amtincome, in cents, up to
// 2002 and amtitpayment after that. CheckShareOptions reads these names, so a change of years here
// needs one there.
RosElement ShareOptionsElement() {
  return {"ShareOptions",
          {
              Figure("chargeable", SumDeferredShareBik).Until(2002),
              Figure("chargeable", SumShareBikTotal).From(2003),
              Figure("disposed", SumDeferredSharesDisposed),
              Figure("deferredchargeable", SumDeferredShareChargeableAmount),
              Figure("amtchargeespp", SumShareBikTotal).Until(2002),
              Cents("amtincome", SumDeferredShareTaxDue).Until(2002),
              Flag("defer", [](Who who) { return SumDeferredShareBik(who) > 0; }).NeverZero().Until(2002),
              Flag("defer", HasSharesIssuedByMarch28).OnlyIn(2003),
              Figure("deferamount", [](Who who) { return IfPositive(SumDeferredShareBik(who)); }).Until(2002),
              Figure("deferamount", SumShareBikIssuedByMarch28).OnlyIn(2003),
              Figure("amtchargeperioda", IssuedByMarch28).OnlyIn(2003),
              Figure("amtitpayment", SumDeferredShareTaxDue).From(2003),
              Figure("amtchargeperiod1b", SumShareOptionBikIssuedMarch29ToJune29).OnlyIn(2003),
              Figure("amtchargeperiodb", SumShareBikIssuedFromJune30).OnlyIn(2003),
              Figure("rateoftax", SumShareRelevantTaxIssuedFromJune30).OnlyIn(2003),
              Figure("rateoftax", SumShareOptionRelevantTax).OnlyIn(2004),
              Figure("rateoftax", WholeRelevantTax).From(2005),
              Text("companyname", GetDeferredShareCompany).OnlyIn(2003),
              Text("dateexercised", OnlyDate(GetDeferredShareIssueDate)).From(2003),
              Text("datesale", OnlyDate(GetDeferredShareSaleDate)).From(2003),
              Figure("mvsharesperioda", SumDeferredShareMarketValueAtElection).OnlyIn(2003),
              Figure("mvsharesperiodb", SumDeferredShareMarketValueSold).From(2003),
              Figure("aggnetgains", SumDeferredShareNetGains).From(2003),
          }};
}

void CheckShareOptions(const RosValues& shares, Findings& findings) {
  if (ReturnYear() < 2004)
    CheckDeferral(shares, findings);
  else
    CheckDisposal(shares, findings);

  // In spite of its name, rateoftax is the tax that was paid.
  const double rate = ReturnParam.LiaPara.HIGH_RATE;
  // In 2003 rateoftax covers only the shares issued from June 30, so it is measured against the
  // amount of that period; from 2004 on against the whole. At a rate of 0.4, an amount of 10000
  // allows a tax of 4000.
  const double chargeable = shares.Amount(ReturnYear() < 2004 ? "amtchargeperiodb" : "chargeable");
  // Without a rate the product would be 0 and every tax paid would be reported. Before 2003 there
  // is no rateoftax, so nothing is compared.
  findings.If(rate > 0 && shares.IsSet("rateoftax") && Exceeds(shares.Amount("rateoftax"), chargeable * rate),
              "Paye({10560|10561}): Share Options relevant tax paid greater than amount chargeable x rate of tax(%1).");
}

}  // namespace ros
