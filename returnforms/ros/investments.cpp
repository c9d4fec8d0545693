// Irish interest that was taxed at source, and distributions.

#include "returnforms/core/investment_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

// Two accounts that bore no interest give nothing here, not 2.
std::optional<int> AccountsWithInterest(Who who) {
  return If(SumDepositInterestGross(who) > 0, CountDepositInterests(who));
}

// The file has one flag for the couple, so the interest of either is enough.
bool ClaimsRefund() {
  const auto interest = SumSpecialSavingsInterestIfAgedOrIncapacitated;
  return interest(kSelf.who) + interest(kSpouse.who) > 0;
}

void CheckInvest(RosValues& invest, Findings& findings) {
  // Other elements of this section have an "amount" too. Without the narrowing, savings interest
  // or distributions alone would demand a number of accounts.
  const RosValues deposits = invest.In("RetentionTax");
  findings.Need(deposits.IsSet("amount") && deposits.Lacks("noaccount"), "Invest.noaccount%1({10401|10402})");
}

const RosAttributes kSsia = RosAttributes{Flag("ssia", [](Who who) { return CountSsiaAccounts(who) > 0; })} +
                            PersonByPerson({Text("bankname", GetSsiaLender), Text("dtacctopen", GetSsiaDateReceived)});

// The years of the two noaccount lines don't overlap. Until 2003 accounts are counted with or
// without interest, from 2004 on only if there was some.
const std::vector<RosElement> kElements{
    {"RetentionTax",
     {
         Code("noaccount", CountDepositInterests).Until(2003),
         Code("noaccount", AccountsWithInterest).From(2004),
         Euro("amount", SumDepositInterestGross),
     }},
    RosElement{"SSIA", kSsia}.Until(2002),
    {"SavingAccounts",
     {Flag("dirtrefund", ClaimsRefund).NeverZero(), Euro("amount", SumSpecialSavingsInterestIfAgedOrIncapacitated)}},
    {"GrossDistributions", {Euro("amount", SumIrishDistributionsNotExempt)}},
};

const RegisterRosSection kInvest({.element = {"Invest", {}, kElements}, .checkPerson = CheckInvest});

}  // namespace

}  // namespace ros
