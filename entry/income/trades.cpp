/*
 * Runs the window for trades and partnerships, and holds the arithmetic, checks and copying behind
 * it as free functions that work on plain rows. Two views move together: tbl1 with the trade and
 * accounts_ with its accounts, which are edited, saved, cancelled and deleted along with it. When
 * a column changes, TotalsAfter recomputes the totals that depend on it, allowances before losses
 * because the first feed the second. CheckTrade then relies on the stored allowance totals but
 * works out those of the losses afresh.
 */
#include "entry/income/trades.h"

#include "common/client_log.h"
#include "common/session.h"
#include "common/trade_rows.h"
#include "entry/income/trade_fields.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/data_entry.h"

class TfrmCaseIandII : public TfrmDataEntry {
 public:
  TfrmCaseIandII() : TfrmDataEntry(kTradeSpec), accounts_(database, "ACCINFO") {}

 protected:
  void OpenTables() override {
    accounts_.SetReadOnly(session.DBReadOnly);
    OpenAccountsOf(tbl1, accounts_, session.TheClientYear());
    // This name is the prefix of the accounts columns in trade_fields.cpp.
    Fields().AddRows("ACCINFO", &accounts_);
  }

  void FormCreate() override {
    TfrmDataEntry::FormCreate();
    AddCommand(editMenu, "CopyRecord", "&Copy Record", [this] { CopyRecord1Click(); })->setEnabled(!session.DBReadOnly);
    const QString yearBefore = session.TaxYearTable[TTaxYearTable::kSelected - 1].TAX_YEAR;
    for (const Field& field : kTradeReview) Relabel(field.column, QString(field.caption).replace("%1", yearBefore));
    if (session.QBDublinMode) Show({"COMP_REF"}, false);
  }

  void FormActivate() override {
    if (tbl1.IsChanging()) return;
    Fields().RefreshLists();
    tbl1.Refresh();
  }

  void DefaultAdd(Row& row) override {
    SetTradeDefaults(row);
    accounts_.Insert();
    EditAccounts(accounts_, session.TheClientYear());
  }

  void AfterEdit(Row&) override { EditAccounts(accounts_, session.TheClientYear()); }

  void RowShown(const Row& row) override {
    Fields().SetReadOnly({"COMP_NAM"}, tbl1.TheState() != View::State::Insert);
    // A TRADE not yet answered is no partnership: it has to be filled and false.
    Enable({"PTAX_REF", "NO_PARTS", "SHARE_PER"}, !row.IsEmpty("TRADE") && !row.Logical("TRADE"));
    Enable({"DLANDINC"}, row.Logical("DLAND"));
    Show({"Apportionment"}, row.Logical("APPORTION"));
    Show({"ACCINFO.TAX_RETURN"}, accounts_.Text("TYPE") == "0");
  }

  void TotalsAfter(const QString& column, Row& row) override {
    static const QStringList kCapital = {"P_M_AMT", "I_B_AMT", "O_AMT",     "CAP_FWD",
                                         "BAL_ALL", "BAL_CHG", "C_Y_CLAIM", "CAP_S318"};
    static const QStringList kLosses = {"LOSSES_307", "LOSSES_309", "CY_LOSS307", "CY_LOSS309",
                                        "CY_318_307", "CY_318_309", "CYCLAIM307", "CYCLAIM309",
                                        "TOT_LOSS2",  "LOSS_CB307", "LOSS_CB309"};
    static const QStringList kWithheld = {"SUFFERED", "REFUNDED"};
    // Read before the allowances are totalled, since that may change it: a CAP_S318 of 500 lands
    // in CY_318_307, and the loss totals have to follow although no loss column was touched.
    const double before = row.Number("CY_318_307");
    if (kCapital.contains(column)) RetotalCapitalAllowances(row, session.CurrentYR1);
    if (kLosses.contains(column) || row.Number("CY_318_307") != before) RetotalLosses(row);
    if (kWithheld.contains(column)) RetotalWithholdingTax(row);
  }

  void Entered(const QString& column) override {
    if (column != "ADJ_PROFIT" || session.CurrentYR1 < 2005) return;
    // Comes before the panel opens, so that a row with only the sum shows its parts there.
    if (tbl1.IsChanging()) SplitAdjustedProfit(tbl1.Buffer());
    OpenPanel("Adjusted Profit");
  }

  void Clicked(const QString& button) override {
    if (button == "cmdPropertyIncentives") OpenPanel("Property Incentives");
  }

  std::optional<Fault> PanelDone(const QString& title, Row& row) override {
    // Replaces whatever was typed into ADJ_PROFIT: from here on it is the sum of the two parts.
    if (title == "Adjusted Profit") row.Set("ADJ_PROFIT", row.Number("ADJ_PRO2") + row.Number("BAL_CHG"));
    return {};
  }

  std::optional<Fault> Check(const Row& row) override {
    return CheckTrade(row, !session.QBDublinMode && !session.QBCorkMode);
  }

  void Compute(Row& row) override {
    // FormCreate hides COMP_REF in this mode, so a new row takes the client's own reference.
    if (session.QBDublinMode && tbl1.TheState() == View::State::Insert) row.Set("COMP_REF", session.CurrentRefNo);
    // 1 January to 31 December is 364 days in a common year, so a full year passes. The message
    // stops nothing.
    if (session.CurrentYR1 >= 2002 && row.Date("YR_BEGIN").daysTo(row.Date("YEAR_END")) < 364)
      ShowInformation("Accounting period is less than 12 months");
  }

  void Save() override { PostTradeWithAccounts(*database, tbl1, accounts_); }

  // The accounts are edited beside the trade, so their changes have to be dropped with it.
  void Cancelling() override { accounts_.Cancel(); }

  void Delete() override {
    database->Together([this] {
      // The accounts go first, while tbl1 still stands on their trade. There may be none.
      if (accounts_.HasRows()) accounts_.Delete();
      tbl1.Delete();
    });
  }

 private:
  void CopyRecord1Click() {
    if (!tbl1.HasRows()) return;
    OpenModalForm("TFrmQuickSelect");
    if (session.QuickSelectRefNo.isEmpty()) return;
    CopyTrade(*database, tbl1.Current(), accounts_.Current(), session.QuickSelectRefNo);
    tbl1.Refresh();
  }

  View accounts_;
};
static const FormClass<TfrmCaseIandII> kClass("TfrmCaseIandII");

void RetotalCapitalAllowances(Row& trade, int yr1) {
  const auto whole = [&](const char* column) { return CutToWhole(trade.Number(column)); };
  const double ofYear = trade.Number("P_M_AMT") + trade.Number("I_B_AMT") + trade.Number("O_AMT");
  // From 2005 balancing charges are part of the adjusted profit.
  const double charges = yr1 <= 2004 ? trade.Number("BAL_CHG") : 0;
  // Cut once: the registers' amounts have cents, and cut one by one they would fall short of the claim of all of them.
  const double pool = CutToWhole(ofYear + trade.Number("CAP_FWD") + trade.Number("BAL_ALL") - charges);
  // A pool of 1000 with 600 claimed against profit leaves 400; a CAP_S318 of 150 then leaves 250
  // to carry forward, and the 150 goes into the losses as CY_318_307.
  const double left = pool - whole("C_Y_CLAIM");
  trade.Set("CAP_C_Y", CutToWhole(ofYear));
  trade.Set("TOT_CAP", pool);
  trade.Set("TOT_CAP2", left);
  trade.Set("CAP_CFWD", left - whole("CAP_S318"));
  trade.Set("CY_318_307", whole("CAP_S318"));
}

void RetotalLosses(Row& trade) {
  const auto whole = [&](const char* column) { return CutToWhole(trade.Number(column)); };
  // Here each amount is cut before adding. With 1000, 500 and 200 the total is 1700; claims of 300
  // against profit and 400 against other income leave 1000 and make UTIL_LOSS 700. Carrying back
  // 250 leaves 750 for LOSS_C_FWD, if the 309 side is empty.
  const double total307 = whole("LOSSES_307") + whole("CY_LOSS307") + whole("CY_318_307");
  const double total309 = whole("LOSSES_309") + whole("CY_LOSS309") + whole("CY_318_309");
  const double left307 = total307 - whole("CYCLAIM307") - whole("TOT_LOSS2");
  const double left309 = total309 - whole("CYCLAIM309");
  trade.Set("TO2LOSS307", total307);
  trade.Set("TO2LOSS309", total309);
  trade.Set("LOSSAVL307", left307);
  trade.Set("LOSSAVL309", left309);
  trade.Set("UTIL_LOSS", whole("CYCLAIM307") + whole("CYCLAIM309") + whole("TOT_LOSS2"));
  trade.Set("LOSS_C_FWD", left307 + left309 - whole("LOSS_CB307") - whole("LOSS_CB309"));
}

void RetotalWithholdingTax(Row& trade) {
  // Cutting each amount first matters: 100.20 less 50.90 gives 100 - 50 = 50, where cutting the
  // difference would give 49.
  trade.Set("NET_CREDIT", CutToWhole(trade.Number("SUFFERED")) - CutToWhole(trade.Number("REFUNDED")));
}

void SplitAdjustedProfit(Row& trade) {
  // A sum of 5000 with charges of 800 gives 4200, which PanelDone adds up to 5000 again. An
  // ADJ_PRO2 already filled is left alone.
  if (trade.IsEmpty("ADJ_PRO2") && !trade.IsEmpty("ADJ_PROFIT"))
    trade.Set("ADJ_PRO2", trade.Number("ADJ_PROFIT") - trade.Number("BAL_CHG"));
}

// Reports the first rule broken, with the column it concerns.
std::optional<Fault> CheckTrade(const Row& trade, bool needsReference) {
  if (trade.IsEmpty("YR_BEGIN") || trade.IsEmpty("YEAR_END"))
    return Fault{"Accounting Period Dates are Mandatory Fields", "YR_BEGIN"};
  if (needsReference && trade.IsEmpty("COMP_REF")) return Fault{"Business Reference is a Mandatory Field", "COMP_REF"};
  if (trade.IsEmpty("COMP_NAM")) return Fault{"Business Name is a Mandatory Field", "COMP_NAM"};
  const qint64 days = trade.Date("YR_BEGIN").daysTo(trade.Date("YEAR_END"));
  if (days < 0 || days > 366) return Fault{"Incorrect accounting period", "YR_BEGIN"};
  if (trade.Logical("APPORTION") && trade.Number("APP_AMT") > 1)
    return Fault{"\"Apportion By\" is a part of 1: enter 0.75 for 75%", "APP_AMT"};
  if (trade.Number("C_Y_CLAIM") > trade.Number("ADJ_PROFIT"))
    return Fault{"Amount Used against Profit cannot exceed Adjusted Profit", "C_Y_CLAIM"};
  const auto whole = [&](const char* column) { return CutToWhole(trade.Number(column)); };
  if (whole("TOT_CAP2") < 0)
    return Fault{"Claiming capital allowances in excess of actual capital allowances", "C_Y_CLAIM"};
  if (whole("CAP_CFWD") < 0 || whole("TOT_CAP2") < whole("CAP_S318"))
    return Fault{"Amount used s381/392 cannot exceed current year capital allowances.", "CAP_S318"};
  Row losses = trade;
  RetotalLosses(losses);  // a row that was carried forward may have none of the totals
  if (losses.Number("TO2LOSS307") < whole("TOT_LOSS2"))
    return Fault{"Losses claimed against other income are in excess of total losses.", "TOT_LOSS2"};
  // Catches claims that fit one by one but not together: of 1700, 400 against other income passes
  // the check above, but with a CYCLAIM307 of 1500 it leaves -200.
  for (const QString section : {"307", "309"}) {
    if (losses.Number("LOSSAVL" + section) < 0)
      return Fault{"Losses claimed against profits are in excess of total losses.", "CYCLAIM" + section};
  }
  return {};
}

/// Profit and allowances go into every row of a business: the owner of two would be taxed twice.
static void RefuseSecond(const Row& trade, const QString& folder) {
  std::vector<std::pair<QString, Value>> business;
  // These four columns tell one business of one owner in one year from another, so the copy must
  // have its new REF_NO and SELF by now.
  for (const char* column : {"REF_NO", "YEAR", "COMP_NAM", "SELF"}) business.emplace_back(column, trade.Get(column));
  if (OpenTableRows("TRADE", business, folder)->RecordCount() == 0) return;
  Fail(QString("%1 (%2) has %3 in %4 already, and would be taxed on it twice. Change it there, or delete it first.")
           .arg(trade.Text("REF_NO"), trade.Text("SELF"), trade.Text("COMP_NAM"), trade.Text("YEAR")));
}

void CopyTrade(Database& database, const Row& trade, const Row& accounts, const QString& refNo) {
  Row copy = trade, accountsCopy = accounts;
  if (refNo == trade.Text("REF_NO")) copy.Set("SELF", trade.Text("SELF") == "Self" ? "Spouse" : "Self");
  copy.Set("REF_NO", refNo);
  accountsCopy.Set("REF_NO", refNo);
  // A trade without accounts comes with an empty row, so the year is taken from the trade.
  accountsCopy.Set("YEAR", trade.Text("YEAR"));
  if (accounts.IsEmpty("TYPE")) accountsCopy.Set("TYPE", "2");

  database.Together([&] {
    TClientLog::RefuseInUse(database.Folder(), {{refNo}});
    RefuseSecond(copy, database.Folder());
    // Both copies get the same new number; with the old one the copy would still point to the
    // accounts of its original.
    const int number = NextAccountsNumber(database);
    copy.Set("ACCID", number);
    accountsCopy.Set("ACCID", number);
    database.Append("TRADE", copy);
    database.Append("ACCINFO", accountsCopy);
    MarkTradesOnFile({refNo, trade.Text("YEAR"), database.Folder()});
  });
}
