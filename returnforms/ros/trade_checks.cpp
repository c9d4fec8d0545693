/*
 * Checks the values of one trade and reports what is missing or contradictory. CheckTrade runs
 * four groups of checks one after another: claims, choice of accounts, turnover and extract. They
 * read the same values and add to the same findings, and a finding in one group doesn't keep the
 * next from running. Some codes in the messages are not written out but counted up from a first
 * number, so the order of the names in those lists is part of the result.
 */
#include "returnforms/ros/trade.h"

namespace ros {

namespace {

/// With the codes from 10250 on, in this order.
const std::pair<const char*, const char*> kNeverNegative[] = {
    {"sales", "Sales"},
    {"govnreceipts", "Receipts from Goverment Agencies"},
    {"purchases", "Purchases"},
    {"tradeprofit", "Gross Trading Profits"},
    {"otherincome", "Other Income"},
    {"staffcosts", "Salaries"},
    {"subcontractors", "Sub-contractors"},
    {"consproffees", "Consultancy, Professional fees"},
    {"motortravelsubsist", "Motor, Travel and Subsistence"},
    {"repairsrenewals", "Repairs / Renewals"},
    {"depreciation", "Depreciation"},
    {"expensesother", "Other expenses"},
    {"capitalintroduced", "Capital Introduced"},
    {"drawings", "Drawings"},
    {"stock", "Stock"},
    {"debtors", "Debtors"},
    {"bankcredit", "Bank \\ Loans \\ Overdraft (Credit)"},
    {"bankdebit", "Cash \\ Bank (Debit)"},
    {"clientaccbalancecredit", "Client Account Balances (Credit)"},
    {"clientaccbalancedebit", "Client Account Balances (Debit)"},
    {"creditorsaccruals", "Creditors and Accruals"},
    {"taxcreditors", "Tax creditors"},
    {"profit", "Profit"},
    {"loss", "Loss"},
    {"motorexpenseless250", "Motor Expenses"},
    {"donation", "Donations"},
    {"lightheatphoneless250", "Light / heat / phone"},
    {"gainssaleassets", "Net gain on sale of fixed \\ chargeable assets"},
    {"losssaleassets", "Net loss on sale of fixed \\ chargeable assets"},
};

/// Their codes count up from the first.
void NeedAll(const RosValues& trade, int code, const QStringList& names, Findings& findings) {
  // The code rises for a name that is present too, so a name's code doesn't depend on what else is
  // missing. From 10215 on, partnershipppsn has 10215, accountsfrom 10216 and accountsto 10217.
  for (const QString& name : names) findings.Need(trade.Lacks(name), QString("Trade.%1(%2)").arg(name).arg(code++));
}

// A trade whose accounts value is missing matches no code, whatever Amount would give for it.
bool HasCode(const RosValues& trade, RosAccounts code) {
  return !trade.Lacks("accounts") && trade.Amount("accounts") == int(code);
}

void CheckClaims(const RosValues& trade, Findings& findings) {
  if (!trade.IsSet("profitdevelop")) NeedAll(trade, 10209, {"tradedes"}, findings);
  // The ceiling for both checks below. With a profityear of 5000 and balcharges of 1000 it is
  // 6000, so an unusedcap of 6500 gives finding 10211.
  const double assessable = trade.Sum({"profityear", "balcharges"});
  findings.If(trade.IsSet("unusedcap") && Exceeds(trade.Amount("unusedcap"), assessable),
              "Trade(10211): Unused capital allowances cannot exceed sum of Profit assessable and Balancing Charge");
  // Loss and allowances share one ceiling. With 6000 assessable, an unusedcap of 4500 passes the
  // check above, but a priorloss of 2000 beside it makes 6500 and gives this finding. From 2005 on
  // it isn't made.
  findings.If(
      ReturnYear() < 2005 && trade.IsSet("priorloss") && Exceeds(trade.Sum({"priorloss", "unusedcap"}), assessable),
      "Trade(10212): Unused losses from a prior period cannot exceed the sum of the attribute balcharges and the "
      "attribute profityear minus the attribute unusedcap");
  findings.If(Exceeds(trade.Amount("additionalincometax"), trade.Amount("additionalincome")),
              "Trade(10214): Additional Income Tax Due cannot exceed the attribute Additional Income");
}

void CheckChoice(const RosValues& trade, Findings& findings) {
  if (HasCode(trade, kOfPartnership))
    NeedAll(trade, 10215, {"partnershipppsn", "accountsfrom", "accountsto"}, findings);
  if (HasCode(trade, kSubmittedBefore)) {
    // These two take 10218 and 10219.
    NeedAll(trade, 10218, {"accountssubmittedfrom", "accountssubmittedto"}, findings);
  }
  // Asked whatever the code is, because the number can be returned with codes other than
  // kOfPartnership.
  findings.If(trade.IsSet("partnershipppsn") && !IsValidPpsNumber(trade.Text("partnershipppsn")),
              "Trade(10226): PPSN number for partner not valid.");
}

void CheckTurnover(const RosValues& trade, Findings& findings) {
  const QStringList turnover{"sales", "govnreceipts", "otherincome"};
  // Before 2004 it is the presence of the extract that calls for a turnover, from 2004 on the code
  // of the accounts.
  const bool needsTurnover = ReturnYear() < 2004 ? trade.Has("AccScrnLess250") : HasCode(trade, kExtract);
  findings.If(needsTurnover && !trade.IsAnySet(turnover),
              "Trade(10222): One of Sales or Receipts from Government Agencies or Other Income must be returned with a "
              "value");
  // The findings below ask for the code that such a trade already has. The check for a missing
  // turnover has to stand above this line.
  if (HasCode(trade, kLargeTurnover)) return;

  const QString exceeds =
      " exceeds €13,000,000, therefore the attribute accounts in the element AccountChoice must have a value of 4.";
  // RosTrade::AccountsCode looks at the sales alone. Receipts and other income can therefore lift
  // this sum above kMostTurnover while the code is still kExtract.
  const bool isLarge = Exceeds(trade.Sum(turnover), kMostTurnover);
  findings.If(isLarge, "Trade(10221): The sum of the sales, govnreceipts and otherincome" + exceeds);
  // Before 2004 code 10223 is about the profit. Later it tests the same sum as 10221, so a large
  // turnover gives both findings.
  if (ReturnYear() < 2004)
    findings.If(Exceeds(trade.Amount("profit"), kMostTurnover), "Trade(10223): The profit" + exceeds);
  else
    findings.If(isLarge, "Trade(10223): The turnover" + exceeds);
}

void CheckExtract(const RosValues& trade, Findings& findings) {
  if (trade.Has("AccScrnLess250")) {
    // The eight names take 10201 to 10208, right below the 10209 of CheckClaims. Another name in
    // this list would run into that code.
    NeedAll(trade, 10201,
            {"accperiodbfrom", "accperiodbto", "staffcosts", "subcontractors", "motortravelsubsist", "drawings",
             "bankdebit", "bankcredit"},
            findings);
  }
  findings.If(trade.IsSet("profit") && trade.IsSet("loss"),
              "Trade(10225): A value cannot be returned for both profit AND loss.");
  // Counted for every entry, negative or not: sales has 10250, profit 10272 and losssaleassets
  // 10278. An entry put in the middle of kNeverNegative would shift the codes of those after it.
  // The closingbalance and the assets of the extract are not in the list, so they may be negative.
  int code = 10250;
  for (const auto& [name, caption] : kNeverNegative) {
    findings.RunOnIf(Exceeds(0, trade.Amount(name)),
                     QString("Trade Accounts(%1): %2 cannot be less than zero.").arg(code++).arg(caption));
  }
}

}  // namespace

void CheckTrade(RosValues& trade, Findings& findings) {
  CheckClaims(trade, findings);
  CheckChoice(trade, findings);
  CheckTurnover(trade, findings);
  CheckExtract(trade, findings);
}

}  // namespace ros
