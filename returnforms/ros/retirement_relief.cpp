/*
 * Builds the RetirementAnnuityRelief element, with PRSA details, totals and an entry for each
 * claimant. ReliefOf gathers one person's figures: what was claimed, the maximum, and its division
 * between PRSAs and annuities. The element takes its totals from there, while Claimants runs it
 * for both of the couple to choose the entries and to give notice of a missing computation. The
 * helpers from Own to ForEither turn functions that take a person into figures for the tables. In
 * 2005 the single AmountPaid gives way to separate elements for annuities, PRSAs and schemes
 * abroad.
 */
#include "returnforms/ros/retirement_relief.h"

#include "common/dates.h"
#include "common/employment.h"
#include "common/numbers.h"
#include "returnforms/core/pension_boxes.h"

namespace ros {

namespace {

/// One person's relief for retirement annuities and PRSAs.
struct PensionRelief {
  Who who;
  bool isClaimed = false;
  // Set when there is no maximum to work with; Claimants turns it into a notice.
  bool lacksComputation = false;
  bool isSpecified = false;  // a profession with early retirement
  int percent = 0;           // of the earnings
  // What was claimed before the maximum cuts it; prsa below is what remains, and is empty rather
  // than 0 when nothing does. Several figures test for that.
  double prsaClaimed = 0;
  std::optional<double> prsa{};
  // These three only when something was paid
  std::optional<double> maximum{}, annuities{}, earnings{};

  bool IsSpouses() const { return who == kSpouse.who; }
};

double PrsaPaid(Who who) { return SumPensionEmployerPrsaContributions(who) + SumPrsaContributions(who); }
double PrsaClaimed(Who who) {
  if (ReturnYear() < 2005) return SumPrsaTotalClaimed(who);
  // The same three parts are declared one by one in PRSAPaid.
  return PrsaPaid(who) + SumPrsaReliefNextYear(who) + SumPrsaUnusedReliefBalance(who);
}
double MigrantPensionTotal(Who who) { return SumMigrantPensionPremiums(who) + SumMigrantPensionPaidNextYear(who); }

/// From 2005 on also where the computation keeps that of a person without any contract, who may have one by now.
double ComputedMaximum(Who who) {
  if (ReturnYear() < 2005) return GetRetirementAnnuityReliefMaximum(who);
  const bool hasContract = CountNonPrsaRetirementAnnuities(who) + CountPrsaRetirementAnnuities(who) > 0;
  // The larger of the two wins, and a missing computation counts as 0. A stored 0 with a contract
  // worth 4000 gives 4000; without a contract only the stored figure counts.
  return std::max(FirstOf(COMP_PARQuery, who == kSpouse.who ? "PRSA_SP" : "PRSA_S").value_or(0).Number(),
                  hasContract ? GetRetirementAnnuityReliefMaximum(who) : 0);
}

bool HasComputedMaximum(Who who) {
  // A stored zero counts as computed here, an empty field doesn't.
  return COMP_PARQuery && !COMP_PARQuery->FieldByName(who == kSpouse.who ? "RET_P_SP" : "RET_P_S").IsEmpty();
}

bool HasSpecifiedProfession(Who who) {
  // The mark on a PRSA counts only up to 2004, the one on a retirement contract in every year.
  const bool isNamedWithPrsa = ReturnYear() < 2005 && CountByOwnerFiltered(PRSAQuery, who, "SPECIFIED = TRUE") > 0;
  return isNamedWithPrsa || CountByOwnerFiltered(P_RETIRQuery, who, "SPECPROFF = TRUE") > 0;
}

int PercentOfEarnings(Who who, bool isSpecified) {
  const TF11Param& param = ReturnParam;
  const QDate born = who == kSpouse.who ? param.MarStat.SP_DOB : param.MarStat.CL_DOB;
  return PrsaAgePercent(CalcAgeInYears(born, param.AllSched.AGE_TEST), isSpecified, param.LiaPara);
}

PensionRelief ReliefOf(Who who) {
  PensionRelief relief{.who = who, .prsaClaimed = std::max(0.0, PrsaClaimed(who))};
  // Without a PRSA claim or another contract, only premiums to a scheme abroad can make an entry,
  // and only from 2005 on. The percentage then stays 0 and the amounts stay empty.
  if (relief.prsaClaimed <= 0 && CountNonPrsaRetirementAnnuities(who) == 0) {
    relief.isClaimed = ReturnYear() >= 2005 && MigrantPensionTotal(who) > 0;
    return relief;
  }
  relief.isClaimed = true;
  relief.isSpecified = HasSpecifiedProfession(who);
  relief.percent = PercentOfEarnings(who, relief.isSpecified);

  const double paid = SumRetirementAnnuityToRelieve(who);
  double maximum = ComputedMaximum(who);
  PensionShares shares = ShareMaximum(maximum, relief.prsaClaimed, paid);
  relief.lacksComputation = maximum <= 0;
  if (ReturnYear() < 2004) {
    // These years declare what the computation granted for annuities, and work back from it to the earnings.
    shares = {relief.prsaClaimed, GetNetRelevantEarnings(who)};
    // With a maximum of 6000, annuities of 4000 and a PRSA claim of 3000, the PRSA is cut to 2000.
    // Without a stored computation it keeps its 3000, and the maximum below becomes 7000.
    if (HasComputedMaximum(who)) shares.prsa = std::min(shares.prsa, std::max(0.0, maximum - shares.annuities));
    maximum = shares.prsa + shares.annuities;
    // Relief granted for annuities shows that a computation was made, and with nothing paid or
    // claimed none is needed.
    relief.lacksComputation &= shares.annuities <= 0 && (paid > 0 || relief.prsaClaimed > 0);
  } else {
    // Pay with a pension scheme counts for PRSAs alone.
    shares.annuities = std::min(shares.annuities, GetRetirementAnnuityReliefAllowed(who));
  }
  relief.prsa = IfPositive(shares.prsa);
  // The three remaining amounts stay empty, so no earnings are declared for somebody who neither
  // paid for annuities nor has PRSA relief.
  if (paid <= 0 && !relief.prsa) return relief;
  relief.maximum = maximum;
  relief.annuities = shares.annuities;
  // Works back from relief to earnings: a maximum of 6000 at 20 percent gives 30000.
  relief.earnings = maximum * 100 / relief.percent;
  return relief;
}

std::vector<PensionRelief> Claimants() {
  std::vector<PensionRelief> claimants;
  for (const RosPerson* person : kCouple) {
    const PensionRelief relief = ReliefOf(person->who);
    // This comes before the choice below, so the notice also appears for a person who gets no
    // entry, and twice if both lack a computation.
    if (relief.lacksComputation) {
      Notice(
          "Retirement Annuities / Net Relevant Earnings figure not calculated (zero). Please run the computation and "
          "re-generate ROS file BEFORE submitting!");
    }
    const bool isGranted = relief.prsa || relief.annuities > 0;
    // In 2004 relief must have been granted for an entry; in the other years a claim is enough,
    // even if the maximum leaves nothing of it. Empty annuities compare as not greater than 0.
    if (ReturnYear() == 2004 ? isGranted : relief.isClaimed) claimants.push_back(relief);
  }
  return claimants;
}

// The figure of a box for the person of a relief: always, and beside a PRSA
RosFigure Own(double (*box)(Who)) {
  return [box](const PensionRelief& relief) { return box(relief.who); };
}
template <class Result>
RosFigure WithPrsa(Result (*box)(Who)) {
  return [box](const PensionRelief& relief) { return If(relief.prsa.has_value(), box(relief.who)); };
}
// Caps a part at the PRSA relief allowed: 2500 with 2000 allowed is declared as 2000.
RosFigure UpToPrsa(double (*box)(Who)) {
  return [box](const PensionRelief& relief) {
    return If(relief.prsa.has_value(), std::min(box(relief.who), relief.prsa.value_or(0)));
  };
}
// The figure takes no person, so one tick by either of the couple sets the flag for both.
RosFigure ForEither(bool (*tick)(Who)) {
  return [tick] { return tick(kSelf.who) || tick(kSpouse.who); };
}

bool ClaimsPrsa(const PensionRelief& relief) { return relief.prsa.has_value(); }
bool EmployerContributes(const PensionRelief& relief) {
  return relief.prsa && SumPrsaEmployerContributionsTotal(relief.who) > 0;
}
std::optional<double> PrsaOfThisYear(const PensionRelief& relief) {
  // The rest after next year's payments, so that both together make up the relief allowed. Of 2000
  // with 500 for next year, 1500 remain; with 2500 for next year, 0 remain here and UpToPrsa
  // declares 2000.
  const double rest = relief.prsa.value_or(0) - SumPrsaNextYearPaymentsClaimed(relief.who);
  return If(relief.prsa.has_value(), std::max(0.0, rest));
}
std::optional<double> PrsaTotalClaimed(const PensionRelief& relief) {
  return If(relief.prsa.has_value(), relief.prsaClaimed);
}
std::vector<RosElement> EarningsAndPayments() {
  const RosAttributes paidUntil2004{
      Euro("amountpaid2001", Own(SumRetirementAnnuityPremiumsPaid)).RenamedIn(2004, "amountpaidcurrentyr"),
      Euro("amountpaid2002", Own(SumRetirementAnnuityReliefNextYear)).RenamedIn(2004, "amountpaidnextyr"),
      Euro("amountpaidprior", Own(SumRetirementAnnuityReliefBalance)),
      Euro("totalrelief", &PensionRelief::annuities),
      Euro("prsaamountpaid2001", PrsaOfThisYear).RenamedIn(2004, "prsaamountpaidcurrentyr"),
      Euro("prsaamountpaid2002", UpToPrsa(SumPrsaNextYearPaymentsClaimed)).RenamedIn(2004, "prsaamountpaidnextyr"),
      Euro("prsatotalrelief", &PensionRelief::prsa),
  };
  const RosAttributes annuities{
      Euro("amtracpaidcurrentyr", Own(SumRetirementAnnuityPremiumsPaid)),
      Euro("amtracpaidnextyr", Own(SumRetirementAnnuityReliefNextYear)),
      Flag("onceoffpayment"),
      Euro("amtracpaidprior", Own(SumRetirementAnnuityReliefBalance)),
      Euro("totalracclaimed", &PensionRelief::annuities),
  };
  const RosAttributes prsas{
      Euro("amtprsapaid", WithPrsa(PrsaPaid)),
      Text("provider", WithPrsa(GetPrsaOrPensionProvider)),
      Euro("amtprsapaidnext", UpToPrsa(SumPrsaReliefNextYear)),
      Euro("amtprsapaidprior", UpToPrsa(SumPrsaUnusedReliefBalance)),
      Euro("totalprsaclaimed", PrsaTotalClaimed),
      Euro("totalprsaallowable", &PensionRelief::prsa),
  };
  const RosAttributes schemesAbroad{
      Euro("amteupensionpaid", Own(SumMigrantPensionPremiums)),
      Euro("amteupensionpaidnext", Own(SumMigrantPensionPaidNextYear)),
      Euro("totaleupensionrclaimed", Own(MigrantPensionTotal)),
  };
  // All the earnings attributes carry the same figure, the one worked back from the maximum.
  return {
      {"RelevantEarnings",
       {Euro("selfempincome", &PensionRelief::earnings), Euro("relevantearning", &PensionRelief::earnings)}},
      {"NetRelevantEarnings",
       {Euro("netearnings", &PensionRelief::earnings), Euro("netrelearningsdue", &PensionRelief::earnings).From(2005)}},
      {"MaximumRelief",
       {Code("percentmaxrelief", &PensionRelief::percent), Flag("specified", &PensionRelief::isSpecified),
        Euro("maxrelief", &PensionRelief::maximum)}},
      RosElement{"AmountPaid", paidUntil2004}.Until(2004),
      RosElement{"RACPaid", annuities}.From(2005),
      RosElement{"PRSAPaid", prsas}.From(2005),
      RosElement{"EUPension", schemesAbroad}.From(2005),
  };
}

}  // namespace

PensionShares ShareMaximum(double maximum, double prsaClaimed, double annuitiesPaid) {
  const double prsa = std::min(prsaClaimed, maximum);
  // The PRSA share can't exceed the maximum, so the rest is never negative; the floor of 0 is for
  // a negative amount paid. A maximum of 5000 against 3000 for PRSAs and 4000 for annuities gives
  // 3000 and 2000.
  return {prsa, std::max(0.0, std::min(annuitiesPaid, maximum - prsa))};
}

RosElement RetirementReliefElement() {
  const RosAttributes certificates{
      Flag("retmtprsa1", ForEither(TickPrsa1)).Until(2004),
      Flag("retmtprsanet", ForEither(TickPrsa1NetPay)).Until(2004),
      Flag("retmtprsaavc", ForEither(TickPrsa2AvcNetPay)).Until(2004),
  };
  const RosAttributes prsa{
      Flag("retmtclaimrelief", ClaimsPrsa).Until(2004),
      Flag("retmtmember", [](Who who) { return SumPrsaPremiumsPaid(who) > 0; }).Until(2004),
      Text("retmtnameprov", WithPrsa(GetPrsaContributionProvider)).Until(2004),
      Text("retmtdatecontri", WithPrsa(GetPrsaStartDate)).Until(2004),
      Euro("retmtcontriamt", WithPrsa(SumPrsaDeductedFromSalary)).Until(2004),
      Flag("retmtempcontri", EmployerContributes).Until(2004),
      Euro("retmtstamt", WithPrsa(SumPrsaEmployerContributionsTotal)).Until(2004),
  };
  const RosAttributes totals{Euro("retmtamt", &PensionRelief::annuities), Euro("retmtprsaamt", &PensionRelief::prsa)};
  // The figures of an entry read the PensionRelief that Claimants supplies, whereas the totals
  // beside it get theirs from ReliefOf through WorkedOutBy.
  RosElement entry{"RetirementReliefDtls", {Flag("spouse", &PensionRelief::IsSpouses)}, EarningsAndPayments()};
  return RosElement{
      "RetirementAnnuityRelief", certificates + PersonByPerson(prsa) + totals, {std::move(entry).ForEach(Claimants)}}
      .WorkedOutBy(ReliefOf);
}

}  // namespace ros
