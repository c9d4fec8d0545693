// How a trade's accounts reach the Revenue, and the extract from them.

#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/ros/trade.h"

namespace ros {

namespace {

/// A column of the first accounts that the trade has.
Value OfFirstAccounts(const RosTrade& trade, const char* column) {
  // A business without accounts is passed over, so the first one that has any decides, even when
  // it stands second or third. When none has accounts the result is an empty Value.
  for (const RosBusiness& business : trade.businesses) {
    if (business.accounts) return business.accounts->Get(column);
  }
  return {};
}

/// The sum over the trade's accounts; nothing for a business without any.
std::optional<double> AccountsTotal(const RosTrade& trade, const char* column) {
  // A business without accounts adds 0, and the share is applied once to the whole sum, not to the
  // single amounts.
  double sum = 0;
  for (const RosBusiness& business : trade.businesses) sum += business.accounts ? business.accounts->Number(column) : 0;
  // A trade without a code gives nothing rather than 0. That is a single business without
  // accounts. Several businesses have a code in any case, so they give 0 even when none of them
  // has accounts.
  return If(trade.AccountsCode().has_value(), sum * trade.ShareOfAccounts());
}

// Each figure keeps the pointer to its column's name, not a copy of the text. The names must
// therefore outlive the attributes, as string literals do.
RosAttributes Amounts(std::initializer_list<std::pair<const char*, const char*>> namesAndColumns) {
  RosAttributes amounts;
  for (const auto& [name, column] : namesAndColumns) {
    amounts.push_back(Euro(name, [column = column](const RosTrade& trade) { return AccountsTotal(trade, column); }));
  }
  return amounts;
}

RosAttributes Ticks(std::initializer_list<std::pair<const char*, const char*>> namesAndColumns) {
  RosAttributes ticks;
  for (const auto& [name, column] : namesAndColumns) {
    // A business without accounts counts as not ticked, and the column is not read for it.
    const auto isTicked = [column = column](const RosBusiness& one) {
      return one.accounts && one.accounts->Logical(column);
    };
    // One ticked business is enough for the whole trade. The test is copied into the figure,
    // because the figure is called long after this loop has ended.
    ticks.push_back(Flag(name, [=](const RosTrade& trade) { return std::ranges::any_of(trade.businesses, isTicked); }));
  }
  return ticks;
}

/// The first or the last day of the accounts: of every trade, or only of those with this code.
RosFigure Period(const char* column, std::optional<RosAccounts> onlyWith = {}) {
  // The column and the code are captured by value, since the returned function outlives this call.
  // A trade without a code equals no wanted code and so gives no date.
  return [=](const RosTrade& trade) {
    // The dates are those of the trade's First() alone. Unlike the amounts, they are not gathered
    // from the other businesses.
    return If(!onlyWith || trade.AccountsCode() == int(*onlyWith), trade.First().Date(column));
  };
}

// AccountsCode gives kSubmittedBefore just for a single business with type 0, and it reads the
// type from 2004 on. For earlier years the result is therefore empty.
std::optional<int> YearOfSubmission(const RosTrade& trade) {
  if (trade.AccountsCode() != kSubmittedBefore) return {};
  return GetRosAccountsYearCode(OfFirstAccounts(trade, "TAX_RETURN").Text());
}

// This goes by the TRADE tick and not by the code. From 2004 on, a single business without the
// tick and with type 3, say, is no kOfPartnership, yet its number is still given.
std::optional<QString> PartnershipNumber(const RosTrade& trade) {
  return If(trade.IsSingle() && !trade.First().Logical("TRADE"), trade.First().Text("PTAX_REF"));
}

// Such accounts state a profit or a loss, but no zero beside it; neither is a profit of 0.
bool StatesResult(const RosTrade& trade) {
  // A trade with no code compares unequal to both, so it states no result.
  return trade.AccountsCode() == kOfPartnership || trade.AccountsCode() == kExtract;
}
std::optional<double> Profit(const RosTrade& trade) {
  const std::optional profit = AccountsTotal(trade, "NETPROFIT");
  // With a profit of 0 and a loss of 500 the profit is left out and the loss stands alone. With 0
  // and 0 the loss is not above 0, so the profit of 0 is kept. For other codes both amounts go out
  // as they are.
  return StatesResult(trade) && profit == 0 && AccountsTotal(trade, "NETLOSS") > 0 ? std::nullopt : profit;
}
std::optional<double> Loss(const RosTrade& trade) {
  const std::optional loss = AccountsTotal(trade, "NETLOSS");
  // The counterpart of Profit, but with >= where that has >. With 0 and 0 it is the loss that
  // goes, so exactly one of the two remains. A loss of 0 beside a negative profit is kept.
  return StatesResult(trade) && loss == 0 && AccountsTotal(trade, "NETPROFIT") >= 0 ? std::nullopt : loss;
}

/// Those of the third trade say which business they are about.
std::optional<QString> Notes(const RosTrade& trade) {
  std::optional<QString> notes;
  // Counted up before use, so the first business of the list is number 3.
  int number = 2;
  for (const RosBusiness& business : trade.businesses) {
    // This must come before the accounts are looked at: a business without accounts still uses up
    // its number, and the later ones keep theirs.
    ++number;
    if (!business.accounts) continue;
    QString note = business.accounts->Text("DETAILS");
    if (trade.isThird && !note.isEmpty()) note = QString("Trade %1 additional notes : ").arg(number) + note + '.';
    // The notes are joined without a separator. In the third trade A and B become "Trade 3
    // additional notes : A.Trade 4 additional notes : B." Accounts with empty details still turn
    // nothing into an empty text.
    notes = notes.value_or("") + note;
  }
  return notes;
}

// A trade has one code at most, so of the two pairs of dates at most one is filled: the submitted
// ones for kSubmittedBefore, the others for kOfPartnership.
RosAttributes Choice() {
  return {
      Text("accountssubmittedto", Period("YEAR_END", kSubmittedBefore)),
      Text("accountssubmittedfrom", Period("YR_BEGIN", kSubmittedBefore)),
      Code("accounts", &RosTrade::AccountsCode).Shows(),
      Code("accountsyear", YearOfSubmission),
      Text("partnershipppsn", PartnershipNumber).Shows(),
      Text("accountsfrom", Period("YR_BEGIN", kOfPartnership)),
      Text("accountsto", Period("YEAR_END", kOfPartnership)),
  };
}

// The result hangs on the code and not on the paper, so accounts of a partnership that are on
// paper still state their profit or loss while the adjustments go.
std::vector<RosElement> ResultAndAdjustments() {
  const RosAttributes adjustments = Amounts({{"motorexpenseless250", "MOTOREXP"},
                                             {"donation", "DONATIONS"},
                                             {"lightheatphoneless250", "LIGHTHEAT"},
                                             {"gainssaleassets", "NETGAIN"},
                                             {"losssaleassets", "NETLOSS2"}});
  return {RosElement{"ProfitLess250", {Euro("profit", Profit), Euro("loss", Loss)}}.AlwaysIf(StatesResult),
          RosElement{"Adjustments", adjustments}.Unless(&RosTrade::IsOnPaper)};
}

std::vector<RosElement> NotesToAccounts() {
  const RosAttributes reservations = Ticks({{"manageassure", "ACCEPT"},
                                            {"accbreakdown", "BREAKDOWN"},
                                            {"unsubstantiated", "SUBSTAN"},
                                            {"accountantother", "OTHERNOTES"}});
  const RosAttributes policies = Ticks({{"depreciationnote", "DEPREC"},
                                        {"stocksnote", "STOCKS"},
                                        {"propertydevelop", "PROPERTY"},
                                        {"policyother", "OTHERCHNG"}});
  return {RosElement{"ReserveAccountReport", reservations}.Until(2003),
          RosElement{"ChangeAccountPolicy", policies}.Until(2003),
          RosElement{"ChangeNatureActivity", Ticks({{"changebusactivity", "CHANGE"}})}.Until(2003),
          {"AdditionalNote", {Text("additionalnotetext", Notes).Shows()}}};
}

// The period is asked for without a code here, so it is given for whatever code the trade has,
// unlike the dates in Choice.
RosAttributes Extract() {
  return RosAttributes{Text("accperiodbfrom", Period("YR_BEGIN")).Shows(), Text("accperiodbto", Period("YEAR_END"))} +
         Amounts({{"sales", "SALES"},
                  {"govnreceipts", "GMS"},
                  {"purchases", "PURCHASES"},
                  {"tradeprofit", "TRADINGPRO"},
                  {"otherincome", "OTHER"},
                  {"staffcosts", "SALARIES"},
                  {"subcontractors", "SUBCONT"},
                  {"consproffees", "CONSULTANT"},
                  {"motortravelsubsist", "SUBSIST"},
                  {"repairsrenewals", "REPAIR"},
                  {"depreciation", "WRITEOFF"},
                  {"provisionbaddebts", "BADDEBTS"},
                  {"expensesother", "EXPENSES"},
                  {"capitalintroduced", "CAPITAL"},
                  {"drawings", "DRAWINGS"},
                  {"closingbalance", "CLOSINGBAL"},
                  {"stock", "STOCK"},
                  {"debtors", "DEBTORS"},
                  {"bankcredit", "LOANS"},
                  {"bankdebit", "CASHBANK"},
                  {"clientaccbalancecredit", "CCREDIT"},
                  {"clientaccbalancedebit", "CDEBIT"},
                  {"creditorsaccruals", "ACCURALS"},
                  {"taxcreditors", "TAXCREDIT"},
                  {"assets", "NETASSETS"}});
}

}  // namespace

// The order of the tests is the rule: the partnership comes before the turnover, and the turnover
// before accounts submitted earlier. A single business with type 0 and sales above kMostTurnover
// is thus kLargeTurnover, not kSubmittedBefore.
std::optional<int> RosTrade::AccountsCode() const {
  // For several businesses neither type, turnover nor year is looked at.
  if (!IsSingle()) return AreExtraTradesProfessions() ? kOfPartnership : kExtract;
  const std::optional<Row>& accounts = businesses.front().accounts;
  // Without accounts there is no code, which in turn empties the totals and the dates that depend
  // on one.
  if (!accounts) return {};
  // The type that is chosen with the accounts counts from 2004 on.
  const QString type = ReturnYear() >= 2004 ? accounts->Text("TYPE") : "";
  // Before 2004 the missing TRADE tick is enough; from 2004 on type 1 must be chosen as well.
  if (!First().Logical("TRADE") && (ReturnYear() < 2004 || type == "1")) return kOfPartnership;
  if (accounts->Number("SALES") > kMostTurnover || type == "4") return kLargeTurnover;
  // Before 2004 the type is blank here, so what reaches this line is always kExtract.
  return type == "0" ? kSubmittedBefore : kExtract;
}

// The type is read from the accounts whatever the year, whereas AccountsCode ignores it before
// 2004. Before 2003 the user's answer can take its place, but without kOfPartnership neither of
// them counts.
bool RosTrade::IsOnPaper() const {
  const bool isAnswered = ReturnYear() < 2003 && RosAnswers().UICOVTAXSE;
  return AccountsCode() == kOfPartnership && (OfFirstAccounts(*this, "TYPE").Text() == "1" || isAnswered);
}

// Paper accounts lose the notes and the extract as a whole. The choice stays, and so does the
// element with the result, which drops its adjustments by itself.
std::vector<RosElement> TradeAccountsElements() {
  return {{"AccountChoices/AccountChoice", Choice()},
          {"AdjProfitLess250", {}, ResultAndAdjustments()},
          RosElement{"AccScrnNotes", {}, NotesToAccounts()}.Unless(&RosTrade::IsOnPaper),
          RosElement{"AccScrnLess250/AccScrnLess250Info", Extract()}.Unless(&RosTrade::IsOnPaper)};
}

}  // namespace ros
