// What the couple sold and gained. The rates are called 20 and 40 up to 2003, lowrt and highrt from 2004.

#include "common/formats.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/ros/declared_gains.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

// A row carries both the attribute names of a class and the codes of its findings. The names are
// those used up to 2003, and the checks look values up by them in every year; the later names are
// for the file and the messages.
struct AssetClass {
  int number;
  const char *count, *consideration;
  // The codes of the findings that one of the two is missing
  int withoutConsideration = 0, withoutCount = 0;
  // Land has acres, and one finding for all three.
  const char *acres = nullptr, *incomplete = nullptr;
};
// Sorted by the codes of the findings and not by number. Assets takes over this order for the
// attributes.
const AssetClass kClasses[] = {
    {3, "agricultural", "agriaggconsid", 0, 0, "agriculturalacreage",
     "CapitalGains(11103): Some, but not all fields for Agricultural Land / Buildings have been completed."},
    {4, "developmentland", "devaggconsid", 0, 0, "developmentlandacreage",
     "CapitalGains(11104): Some, but not all fields for Development Land have been completed."},
    {1, "sharesquoted", "sharesquotedaggconsid", 11105, 11106},
    {2, "sharesunquoted", "sharesunquotedaggconsid", 11107, 11108},
    {5, "commercial", "commercialaggconsid", 11109, 11110},
    {6, "residential", "residentialaggconsid", 11112, 11113},
    {7, "sharesexchanged", "sharesexchangedaggconsid", 11114, 11115},
    {9, "foreignlife", "foreignlifeaggconsid", 11116, 11118},
    {10, "offshorefunds40", "offshorefunds40aggconsid", 11119, 11120},
    {8, "otherassets", "otherassetsaggconsid", 11121, 11122},
};

// charge20 becomes chargelowrt, and offshorefunds40aggconsid becomes offshorefundshighrtaggconsid;
// a name with neither number comes back unchanged.
QString From2004(QString name) { return name.replace("20", "lowrt").replace("40", "highrt"); }
QString InYear(const QString& name) { return ReturnYear() < 2004 ? name : From2004(name); }
/// A text on the two rates, "%2" and "%3", in the words of the year.
QString OnRates(QString text) {
  const bool isEarly = ReturnYear() < 2004;
  // Uses replace because arg fills the lowest number first and would use up %1, which has to stay
  // in the text.
  return text.replace("%2", isEarly ? "20%" : "lower rate").replace("%3", isEarly ? "40%" : "higher rate");
}

RosAttribute Figure(const QString& name, RosFigure figure) {
  // The tables below are built when the program starts, before a return is open, so both names are
  // given and the year decides later. InYear would settle it too early.
  return Euro(name, std::move(figure)).NeverZero().RenamedIn(2004, From2004(name));
}
RosAttribute OfPeriod(const QString& name, double CgtPeriodGains::*period) {
  return Figure(name, [period](const DeclaredGains& gains) { return gains.periods.*period; }).WrittenFrom(2003);
}

RosAttributes Assets() {
  RosAttributes assets;
  for (const AssetClass& one : kClasses) {
    // Makes a function that looks up the disposals when it is asked, not while the list is built.
    // It can hold on to the row by reference, as kClasses lives as long as the program.
    const auto sold = [&one](auto member) { return [&one, member] { return DisposalsOf(one.number).*member; }; };
    RosAttribute count = Code(one.count, sold(&DeclaredDisposals::count)).RenamedIn(2004, From2004(one.count));
    // 9999 is a year that no return reaches, so BesideFrom has no effect for the two classes with
    // acres; for the others it starts in 2005.
    assets.push_back(std::move(count).NeverZero().BesideFrom(one.acres ? 9999 : 2005));
    assets.push_back(Figure(one.consideration, sold(&DeclaredDisposals::consideration)));
    if (!one.acres) continue;
    // Acres aren't money; Cents and Euro stand here for the way the number is written, which
    // changes in 2004.
    assets.push_back(Cents(one.acres, sold(&DeclaredDisposals::acres)).NeverZero().Until(2003));
    assets.push_back(Euro(one.acres, sold(&DeclaredDisposals::acres)).From(2004));
  }
  return assets + RosAttributes{Figure("totalconsid", TotalConsideration)};
}

std::optional<int> RateOfRolledOver(const DeclaredGains& gains) {
  // A rate such as "22.5" is not a whole number and gives nothing; CheckPersonsGains then asks for
  // rateoftax if there is a rolled over gain.
  return If(gains.rolledOver > 0 && IsIntegerText(GetCgtRate()), GetCgtRate().toInt());
}

void CheckClass(const AssetClass& one, const RosValues& gains, Findings& findings) {
  const bool isCounted = gains.IsSet(one.count), isPaid = gains.IsSet(one.consideration);
  // Passes when all three are set or none is. Count and consideration without acres make the
  // second comparison true.
  if (one.acres) return findings.If(isCounted != isPaid || isPaid != gains.IsSet(one.acres), one.incomplete);
  const QString label = "CapitalGains.%1(%2)";
  findings.Need(isCounted && !isPaid, label.arg(InYear(one.consideration)).arg(one.withoutConsideration));
  findings.Need(isPaid && !isCounted, label.arg(InYear(one.count)).arg(one.withoutCount));
}

void CheckDisposals(RosValues& gains, Findings& findings) {
  QStringList counted;
  for (const AssetClass& one : kClasses) {
    CheckClass(one, gains, findings);
    if (gains.IsSet(one.count)) counted << one.count;
  }
  findings.If(counted.contains("foreignlife") && !gains.IsSet("charge40"),
              OnRates("CapitalGains(11117): No of disposals - Foreign Life Policies entered but not for Chargeable at "
                      "%3."));
  // Has to come before the two removals below: sharesexchanged together with otherassets would
  // otherwise shrink to otherassets alone and be reported.
  findings.If(counted == QStringList("otherassets"),
              "CapitalGains(11160): ROS may not accept this file, all disposals have an asset classification of "
              "\"Other\".");

  // ROS doesn't take these two for disposals.
  counted.removeOne("sharesexchanged");
  counted.removeOne("offshorefunds40");
  const bool hasSupport =
      gains.IsAnySet({"lossforward", "exemption", "charge20", "charge40", "rolloverreliefamount",
                      "residentreliefamount", "retirementrelieffamilyamount", "retirementreliefnonfam",
                      "retirementreliefotheramount", "disposalconnectparties", "orgacq", "mktacq"});
  // With sharesexchanged as the only class counted, the list is empty by now, so an exemption is
  // reported as if there were no disposals.
  findings.If(hasSupport && counted.isEmpty(),
              "CapitalGains(11101): No disposals entered but a supporting field has been entered.");
}

void CheckSums(const RosValues& gains, Findings& findings) {
  const double gain = gains.Amount("gain"), chargeable = gains.Amount("chargeablegain");
  const double deducted = gains.Sum({"exemption", "lossforward"});
  // From 2005 the two checks that count deductions are dropped, and only the one on the accounting
  // periods is left.
  const bool countsDeductions = ReturnYear() < 2005;
  // With a gain of 10,000, an exemption of 1,270 and a lossforward of 730, the chargeable gain has
  // to be 8,000.
  findings.If(countsDeductions && gain > 0 && Differs(gain, chargeable + deducted),
              OnRates("CapitalGains({11127|11128}): Amount of Net Gain, %1, must be equal to the sum of the attributes "
                      "'Chargeable at %2', 'Chargeable at %3', 'Personal Exemption' and 'Losses Brought Forward'."));
  // What follows compares chargeablegain with other figures, so it needs one; the check above is
  // made without it as well.
  if (!gains.IsSet("chargeablegain")) return;

  const QString equal = OnRates(
      "Chargeable Gain (%1) must be equal to the sum of \"Chargeable Gain taxed at %2\" and \"Chargeable Gain taxed at "
      "%3\"");
  const double left = gain - deducted - gains.OfPartner().Sum({"loss", "lossforward"});
  findings.If(countsDeductions && Differs(chargeable, left), "CapitalGains({11151|11154}): " + equal + '.');
  findings.If(Differs(chargeable, gains.Sum({"chargegaina20", "chargegaina40", "chargegainb20", "chargegainb40"})),
              "CapitalGains({11152|11155}): " + equal + " for both accounting periods.");
}

void CheckPersonsGains(RosValues& gains, Findings& findings) {
  findings.Need(gains.IsAnySet({"charge20", "charge40"}) && gains.Lacks("gain"), "CapitalGains.gain%1({11125|11126})");
  // rateoftax is in the file only up to 2003, so it isn't asked for later.
  findings.Need(ReturnYear() < 2004 && gains.IsSet("previousgainsrolledover") && gains.Lacks("rateoftax"),
                "CapitalGains.rateoftax%1({11130|11132})");
  CheckSums(gains, findings);
  // The test for a gain above 0 keeps out a person with neither gain nor exemption, whose two
  // amounts would be equal too.
  const bool isAllExempt = gains.Amount("gain") > 0 && !Differs(gains.Amount("gain"), gains.Amount("exemption"));
  // With gain and exemption both at 1,270 nothing is chargeable, and Figure leaves a zero out, so
  // the 0 is put in here. It comes after the checks, which thus see the values without it.
  if (isAllExempt && gains.Lacks("charge20")) gains.Put("charge20", 0);
}

const RosAttributes kParties{
    Flag("disposalconnectparties", &DeclaredGains::soldToConnected),
    Flag("orgacq", &DeclaredGains::boughtFromConnected),
    Flag("mktacq", &DeclaredGains::atMarketValue),
};

const RosAttributes kGains{
    Euro("gain", &DeclaredGains::gain).KeepsZero(),
    Figure("loss", &DeclaredGains::loss),
    Figure("lossforward", &DeclaredGains::lossForward).BesideFrom(2005),
    Figure("losscarriedforward", &DeclaredGains::lossCarriedForward).From(2004).BesideFrom(2005),
    Figure("exemption", &DeclaredGains::exemption),
    Figure("charge20", &DeclaredGains::atLowRate),
    Figure("charge40", &DeclaredGains::atHighRate),
    Figure("previousgainsrolledover", &DeclaredGains::rolledOver),
    Figure("foreignlife40", &DeclaredGains::ofLifePolicies).ClientUnnamed(),
    Code("rateoftax", RateOfRolledOver).Until(2003),
    Figure("chargeablegain", &DeclaredGains::Chargeable).WrittenFrom(2003),
    OfPeriod("chargegaina20", &CgtPeriodGains::initial20),
    OfPeriod("chargegaina40", &CgtPeriodGains::initial40),
    OfPeriod("chargegainb20", &CgtPeriodGains::later20),
    OfPeriod("chargegainb40", &CgtPeriodGains::later40),
};

// withinFamily goes under retirementrelieffamilyamount up to 2003 and under retirementreliefnonfam
// from 2004, so the years of the two rows must not overlap.
const RosAttributes kReliefs{
    Figure("rolloverreliefamount", SumRolloverConsiderationReinvested).ClientUnnamed().Until(2002),
    Figure("residentreliefamount", &DeclaredGains::forResidence).ClientUnnamed(),
    Figure("retirementrelieffamilyamount", &DeclaredGains::withinFamily).ClientUnnamed().Until(2003),
    Figure("retirementreliefnonfam", &DeclaredGains::withinFamily).From(2004),  // in spite of its name
    Figure("retirementreliefotheramount", &DeclaredGains::outsideFamily).ClientUnnamed(),
    Text("otherspecify", OtherReliefDescription).From(2003).Beside(),
    Figure("amountconsideration", &DeclaredGains::forOtherRelief).From(2003),
};

// The conditions on the year are functions for the same reason that Figure takes two names: the
// list exists before the year is known.
const std::vector<RosElement> kElements{
    {"AssetDescription", Assets()},
    RosElement{"DisposalDetails", kParties}.Unless([] { return ReturnYear() >= 2005; }),
    RosElement{"AcquisitionDetails", kGains}.AlsoWith("AssetDescription"),
    // Up to 2004 the Revenue gets it with every file, be it empty.
    RosElement{"Reliefs", kReliefs}.AlwaysIf([] { return ReturnYear() < 2005; }),
};

// GainsOf works out the DeclaredGains that the member pointers in the tables above are read from.
const RegisterRosSection kCapitalGains({
    .element = RosElement{"CapitalGains", {}, kElements}.WorkedOutBy(GainsOf),
    .checkPerson = CheckPersonsGains,
    .check = CheckDisposals,
});

}  // namespace

}  // namespace ros
