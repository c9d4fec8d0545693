/*
 * Describes the panels for the accounts of trades, from the accounting period to the notes. The
 * class Lines builds the panels of amounts: its calls add the boxes of a figure, in one version
 * for the years up to 2003 and another from 2004 on, and pass the value through OfAccounts, which
 * checks whether the column has accounts and whether their figures belong on this return. Dates,
 * ticks and notes are put together from ColumnBox and the small functions before the panels.
 * Values are functions that a box keeps, so they hold copies of what they need.
 */
#include "returnforms/form11/accounts_panels.h"

#include "facts/trades.h"
#include "returnforms/panels/trade_columns.h"

namespace {

// How the Revenue gets the accounts of a trade (column TYPE), if not by the figures of this return.
constexpr char kWithEarlierReturn[] = "0";
// Not enough by itself to leave the figures out: HasFiguresHere also looks at TRADE of the
// column's first trade.
constexpr char kOnPaperByPartnership[] = "1";
constexpr char kOnPaperForTurnover[] = "4";

// Settles three things: whether a partnership's figures are blanked from 2005 on, whether Figure
// takes only a share of an amount, and how Signed formats its tick.
enum class Part { ProfitAndLoss, Other };

/// The text on which all accounts of a column agree, else "".
QString CommonText(const TradeColumn& column, const char* name) {
  // Has to come before front(), which must not be called on an empty list.
  if (column.accounts.empty()) return "";
  const QString text = column.accounts.front().Text(name);
  return std::ranges::all_of(column.accounts, [&](const Row& row) { return row.Text(name) == text; }) ? text : "";
}

double Sum(const TradeColumn& column, const char* name) {
  double sum = 0;
  for (const Row& accounts : column.accounts) sum += accounts.Number(name);
  return sum;
}

/// Accounts marked as a partnership's are here all the same when the trade is none; from 2005 on, without their profit
/// and loss account.
bool HasFiguresHere(const TradeColumn& column, Part part) {
  // The type counts from 2003 on, the year in which the boxes that report it begin.
  if (ReturnYear() < 2003) return true;
  // One account with "0" and one with "4" have no common type, so their figures are shown.
  const QString type = CommonText(column, "TYPE");
  // With this type and TRADE set, sales show in 2004 and are blank in 2005, while the balance
  // sheet shows in both years.
  if (type == kOnPaperByPartnership)
    return column.First().Logical("TRADE") && (ReturnYear() < 2005 || part == Part::Other);
  return type != kWithEarlierReturn && type != kOnPaperForTurnover;
}

// The last column counts even when it is empty; its amounts are then sums of nothing, 0.
bool HasAccounts(const TradeColumn& column) { return column.isLast || !column.accounts.empty(); }

/// Blank where the figures aren't here, and nothing where there are no accounts.
ColumnValue OfAccounts(const ColumnValue& value, Part part = Part::Other) {
  // Captures by value, since OfAccounts has returned by the time the box asks for its value.
  return [=](const TradeColumn& column) -> std::optional<BoxValue> {
    if (!HasAccounts(column)) return {};
    return HasFiguresHere(column, part) ? value(column) : QString();
  };
}

/// Adds lines to a panel of the three columns.
class Lines {
 public:
  explicit Lines(const char* heading, Part part = Part::Other)
      : panel_{.heading = heading, .columns = kTradeColumns}, part_(part) {}
  // Lets a chain of calls be returned as a panel. It gives a copy, as the Lines object itself is a
  // temporary.
  operator BoxPanel() const { return panel_; }

  /// `olderFormat` is that of the years up to 2003.
  Lines& Figure(const char* caption, const char* fields, const char* name, Fmt olderFormat = Fmt::None2) {
    // The part is copied, as a captured `this` would point to a temporary that is gone. Of `name`
    // only the pointer is kept, so it must be a literal or live as long as the box.
    const auto amount = [name, part = part_](const TradeColumn& column) {
      // The share is that of the column's first trade, so it isn't applied to the last column,
      // which several trades may share. Elsewhere a share of 0.5 turns sales of 1000 into 500.
      const bool isApportioned = ReturnYear() >= 2005 && part == Part::ProfitAndLoss && !column.isLast;
      return Sum(column, name) * (isApportioned ? ShareOfTrade(column.First(), "APP_ACC") : 1);
    };
    return Amount(caption, fields, amount, olderFormat);
  }

  /// An amount without its sign, and a line for that: up to 2003 with plus or minus, then with a tick.
  Lines& Signed(const char* caption, const QString& fields, const char* name, const char* signFields,
                Fmt olderFormat = Fmt::None2) {
    // The sign is dropped after adding: -300 and 100 give 200, and the sign boxes below take the
    // same sum of -200.
    Amount(
        caption, fields, [name](const TradeColumn& column) { return std::abs(Sum(column, name)); }, olderFormat);
    const auto sign = [name](const TradeColumn& column) { return GetAmountSign(Sum(column, name)); };
    const auto isNegative = [name](const TradeColumn& column) { return Sum(column, name) < 0; };
    // "F16 F41 F66" becomes "F16_A F41_A F66_A": join puts the suffix before each blank, and the
    // last name gets its own.
    const QString tickFields = fields.split(' ').join("_A ") + "_A";
    // The years of the two sign boxes must change where those in Amount do, or a year would have
    // the amount in one version and its sign in the other.
    panel_.boxes.push_back(ColumnBox("Its sign", signFields, Stands::AsTick, OfAccounts(sign, part_), 0, 2003));
    const bool isAlwaysSet = part_ == Part::Other;
    const Box tick = ColumnBox("The amount is negative", tickFields, isAlwaysSet ? Fmt::Tick : Fmt::TickIf,
                               OfAccounts(isNegative, part_), 2004);
    panel_.boxes.push_back(isAlwaysSet ? Otherwise("", tick) : tick);
    return *this;
  }

 private:
  Lines& Amount(const char* caption, const QString& fields, const ColumnValue& amount, Fmt olderFormat) {
    const ColumnValue value = OfAccounts(amount, part_);
    // Both boxes name the same fields, so their years must not overlap. The older format has no
    // effect from 2004 on.
    panel_.boxes.push_back(Otherwise("None", ColumnBox(caption, fields, olderFormat, value, 0, 2003)));
    panel_.boxes.push_back(ColumnBox(caption, fields, Fmt::BlankRounded, value, 2004));
    return *this;
  }

  BoxPanel panel_;
  Part part_;
};

/// A date of the accounting period, which several trades don't have in common.
ColumnValue Period(const char* name) {
  return [name](const TradeColumn& column) -> std::optional<BoxValue> {
    if (!HasAccounts(column)) return {};
    // The dates come from the row of the trade; its accounts only decide whether there is a value.
    return column.IsShared() ? "" : column.First().Text(name);
  };
}

std::optional<BoxValue> EarlierReturn(const TradeColumn& column) {
  if (CommonText(column, "TYPE") != kWithEarlierReturn) return {};
  // Accounts that name different returns have no common text, so the box is then blank.
  return CommonText(column, "TAX_RETURN");
}
// The other side of HasFiguresHere: the same type with TRADE set shows figures in 2003 and 2004
// instead of this tick.
bool IsPartnershipOnPaper(const TradeColumn& column) {
  return !column.First().Logical("TRADE") && CommonText(column, "TYPE") == kOnPaperByPartnership;
}
bool IsOnPaperForTurnover(const TradeColumn& column) { return CommonText(column, "TYPE") == kOnPaperForTurnover; }

/// Notes can't be added up: they are those of a column's only trade.
ColumnValue Note(const char* name, bool isText = false) {
  // OfAccounts is outermost, so notes are blanked together with the figures. They are Part::Other
  // and stay where only the profit and loss account is blanked.
  return OfAccounts(OfSingleTrade([=](const TradeColumn& column) -> BoxValue {
    const std::optional<Row> accounts = AccountsOf(column.First());
    if (isText) return accounts ? accounts->Text(name) : "";
    // The optional is tested first, so a trade without accounts gives no tick and Logical isn't
    // called on nothing.
    return accounts && accounts->Logical(name);
  }));
}

}  // namespace

// Where figures are blank in the later panels, these boxes tell how the accounts are sent. The
// tick for a partnership ends with 2004; the box for its tax reference begins in 2005.
BoxPanel AccountingPeriods() {
  return {.heading = "Accounts",
          .boxes = {ColumnBox("Accounting period from", "F3 F28 F53", Stands::Centre, Period("YR_BEGIN")),
                    ColumnBox("Accounting period to", "F4 F29 F54", Stands::Centre, Period("YEAR_END")),
                    ColumnBox("Tax reference of the partnership", "TH22 TH22_B TH22_C", Stands::Centre,
                              PartnershipReference, 2005),
                    ColumnBox("Accounts came with the return for", "ACC_1 ACC_2 ACC_3", Stands::Centre, EarlierReturn,
                              2003),
                    ColumnBox("Accounts of a partnership, sent on paper", "ACC_4 ACC_5 ACC_6", Fmt::TickIf,
                              IsPartnershipOnPaper, 2003, 2004),
                    ColumnBox("Turnover above the limit, accounts sent on paper", "ACC_7 ACC_8 ACC_9", Fmt::TickIf,
                              IsOnPaperForTurnover, 2003)},
          .columns = kTradeColumns};
}

// Part::ProfitAndLoss, as in the next two panels, makes these figures subject to the trade's share
// from 2005 on.
BoxPanel TradingIncome() {
  return Lines("Income", Part::ProfitAndLoss)
      .Figure("Sales, receipts, turnover", "F5 F30 F55", "SALES")
      .Figure("Receipts from Government agencies (GMS etc.)", "F6 F31 F56", "GMS")
      .Figure("Other income, including tax-exempt income", "F7 F32 F57", "OTHER");
}

BoxPanel TradingAccount() {
  return Lines("Trading account", Part::ProfitAndLoss)
      .Figure("Purchases", "F8 F33 F58", "PURCHASES")
      .Figure("Gross trading profit", "F9 F34 F59", "TRADINGPRO");
}

// Provisions can be negative, so they have a sign: in F78 to F80 up to 2003, in F16_A, F41_A and
// F66_A from 2004 on.
BoxPanel TradingExpenses() {
  return Lines("Expenses and deductions", Part::ProfitAndLoss)
      .Figure("Salaries, wages and staff costs", "F10 F35 F60", "SALARIES")
      .Figure("Sub-contractors", "F11 F36 F61", "SUBCONT")
      .Figure("Consultancy and professional fees", "F12 F37 F62", "CONSULTANT")
      .Figure("Motor, travel and subsistence", "F13 F38 F63", "SUBSIST")
      .Figure("Repairs and renewals", "F14 F39 F64", "REPAIR")
      .Figure("Depreciation, goodwill and capital write-off", "F15 F40 F65", "WRITEOFF")
      .Signed("Provisions, including bad debts", "F16 F41 F66", "BADDEBTS", "F78 F79 F80")
      .Figure("Other expenses (total)", "F17 F42 F67", "EXPENSES");
}

// Keeps the default part, so the amounts aren't apportioned and stay when a partnership's profit
// and loss account is blanked.
BoxPanel CapitalAccount() {
  return Lines("Capital account")
      .Figure("Cash or capital introduced", "F18 F43 F68", "CAPITAL")
      .Figure("Drawings (net of tax and pension contributions)", "F19 F44 F69", "DRAWINGS")
      .Signed("Closing capital balance", "F20 F45 F70", "CLOSINGBAL", "F81 F82 F83");
}

// Fmt::General on the last two lines matters up to 2003 only; after that they are rounded like the
// others.
BoxPanel BalanceSheet() {
  return Lines("Balance sheet")
      .Figure("Stock, work in progress and finished goods", "F21 F46 F71", "STOCK")
      .Figure("Debtors and prepayments", "F22 F47 F72", "DEBTORS")
      .Figure("Cash and bank (debit)", "F23 F48 F73", "CASHBANK")
      .Figure("Bank, loans and overdraft (credit)", "F24 F49 F74", "LOANS")
      .Figure("Client account balances (debit)", "F25 F50 F75", "CDEBIT")
      .Figure("Client account balances (credit)", "F26 F51 F76", "CCREDIT")
      .Figure("Creditors and accruals", "F27 F52 F77", "ACCURALS")
      .Figure("Tax creditors", "S1 S20 S39", "TAXCREDIT", Fmt::General)
      .Signed("Net assets", "S2 S21 S40", "NETASSETS", "S65 S66 S67", Fmt::General);
}

// Profit and loss are separate columns of the accounts, so neither line needs a sign.
BoxPanel ProfitOrLoss() {
  return Lines("Profit or loss")
      .Figure("Net profit per accounts", "S3 S22 S41", "NETPROFIT", Fmt::General)
      .Figure("Net loss per accounts", "S4 S23 S42", "NETLOSS", Fmt::General);
}

// NETLOSS2 is the loss on assets, not to be mixed up with NETLOSS, the loss of the accounts in
// ProfitOrLoss.
BoxPanel ProfitAdjustments() {
  return Lines("Adjustments")
      .Figure("Motor expenses", "S5 S24 S43", "MOTOREXP")
      .Figure("Donations and entertainment", "S6 S25 S44", "DONATIONS")
      .Figure("Light, heat and phone", "S7 S26 S45", "LIGHTHEAT")
      .Figure("Net gain on the sale of fixed or chargeable assets", "S8 S27 S46", "NETGAIN")
      .Figure("Net loss on the sale of fixed or chargeable assets", "S9 S28 S47", "NETLOSS2");
}

// A column shared by several trades gets no ticks, because Note doesn't combine their accounts.
BoxPanel NotesToAccounts() {
  return {
      .heading = "Notes to the accounts",
      .boxes = {ColumnBox("Reservation: acceptance of management assurances", "S10 S29 S48", Fmt::Tick, Note("ACCEPT")),
                ColumnBox("Reservation: accounting breakdown", "S11 S30 S49", Fmt::Tick, Note("BREAKDOWN")),
                ColumnBox("Reservation: cash transactions not substantiated", "S12 S31 S50", Fmt::Tick,
                          Note("SUBSTAN")),
                ColumnBox("Other reservation in the accountant's report", "S13 S32 S51", Fmt::Tick, Note("OTHERNOTES")),
                ColumnBox("Change of policy: depreciation of fixed assets", "S14 S33 S52", Fmt::Tick, Note("DEPREC")),
                ColumnBox("Change of policy: stocks and work in progress", "S15 S34 S53", Fmt::Tick, Note("STOCKS")),
                ColumnBox("Change of policy: property development", "S16 S35 S54", Fmt::Tick, Note("PROPERTY")),
                ColumnBox("Other change of accounting policies", "S17 S36 S55", Fmt::Tick, Note("OTHERCHNG")),
                ColumnBox("Change in the nature of the business", "S18 S37 S56", Fmt::Tick, Note("CHANGE"))},
      .columns = kTradeColumns};
}

BoxPanel DetailsOfNotes() {
  // One value serves all three boxes; OfTrades picks the column by an index that starts at 0.
  const ColumnValue details = Note("DETAILS", true);
  return {.heading = "Details of the notes",
          .boxes = {{"First trade", "S19", "", Stands::Left, OfTrades(details, 0)},
                    {"Second trade", "S38", "", Stands::Left, OfTrades(details, 1)},
                    {"Third trade", "S57", "", Stands::Left, OfTrades(details, 2)}},
          .columns = ""};
}
