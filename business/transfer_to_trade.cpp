#include "business/allowances/registers.h"
#include "business/dialogs.h"
#include "business/profit/adjusted_profit.h"
#include "business/profit/profit_computation.h"
#include "business/transfers.h"
#include "common/numbers.h"
#include "common/trade_rows.h"
#include "entry/income/trades.h"
#include "facts/trades.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"

namespace {

/// From 2005 balancing charges are part of the adjusted profit; before, they come off the pool of allowances.
bool AreChargesProfit(int yr1) { return yr1 >= 2005; }

void ChangeTrades(const Business& business, const std::function<void(Row&)>& change) {
  const auto trades = business.Open("TRADE");
  if (!trades->HasRows())
    Fail(QString("%1 is no trade of the tax year %2 - Transfer Cancelled").arg(business.name, business.client.taxYear));
  std::set<QString> owners;  // each has the whole of it, while the rows of a firm have their shares
  for (int i = 0; i < trades->RowCount(); ++i) {
    trades->MoveTo(i);
    const QString owner = trades->Text("SELF");
    if (trades->Logical("TRADE") && !owners.insert(owner).second) {
      Fail(QString(
               "%1 (%2) has %3 twice in %4, and would be taxed on it twice - Transfer Cancelled. If they are periods "
               "of one trade, enter what one brings forward in the other, and delete the one that has no accounts "
               "this year. Otherwise type the amounts into the trades, or enter one of them under another name.")
               .arg(business.client.refNo, owner, business.name, business.client.taxYear));
    }
    trades->Edit();
    change(trades->Buffer());
    trades->Post();
  }
  MarkTradesOnFile(business.client);  // a trade that was carried forward had only a bookmark
}

/// Uses so much of the pool as the profit allows. What was set against other income stays so as far as the rest goes.
/// Charges that exceed the allowances leave a pool below 0: as a claim below 0 it adds to the profit.
void UseAllowances(Row& trade, int yr1) {
  const double pool = AreChargesProfit(yr1) ? std::max(trade.Number("TOT_CAP"), 0.0) : trade.Number("TOT_CAP");
  const double used = std::min(pool, std::max(ProfitForAllowances(trade), 0.0));
  trade.Set("C_Y_CLAIM", used);
  trade.Set("TOT_CAP2", pool - used);
  if (trade.Number("CAP_S318") > pool - used) {
    trade.Set("CAP_S318", pool - used);
    trade.Set("CY_318_307", pool - used);
    RetotalLosses(trade);
    trade.Set("TOT_LOSS2", std::max(trade.Number("TOT_LOSS2") + std::min(trade.Number("LOSSAVL307"), 0.0), 0.0));
    RetotalLosses(trade);
  }
  trade.Set("CAP_CFWD", pool - used - trade.Number("CAP_S318"));
}

/// Of a smaller claim than profit and pool allow, the user has chosen the amount.
bool IsClaimLimitedByProfit(const Row& trade) {
  const double claim = trade.Number("C_Y_CLAIM");
  return claim >= ProfitForAllowances(trade) && claim < trade.Number("TOT_CAP");
}

/// A smaller claim than the loss on file was chosen, too: the rest is kept for the trade. What a larger one holds
/// beyond it are allowances and earlier losses, and stays as far as these go.
double LossForOtherIncome(const Row& trade, double loss) {
  const auto whole = [&](const char* column) { return CutToWhole(trade.Number(column)); };
  const double beyond = whole("TOT_LOSS2") - whole("CY_LOSS307");
  if (beyond < 0) return std::min(trade.Number("TOT_LOSS2"), loss);
  return loss + std::clamp(whole("LOSSES_307") + whole("CY_318_307") - whole("CYCLAIM307"), 0.0, beyond);
}

/// Up to 2004 a loss, or a part of it, is kept for the trade by moving it to S382. Beside a profit that column holds
/// something else. Answers what is left for S381.
double KeepLossUnderS382(Row& trade, double loss, int yr1) {
  const double kept = trade.Number("CY_LOSS309");
  if (yr1 >= 2005 || kept <= 0 || trade.Number("ADJ_PROFIT") > 0) return loss;
  const double stays = CutToWhole(trade.Number("CY_LOSS307")) > 0 ? std::min(kept, loss) : loss;
  trade.Set("CY_LOSS309", stays);
  return loss - stays;
}

void TakeProfit(Row& trade, double result, int yr1) {
  const double profit = std::max(result, 0.0), loss = KeepLossUnderS382(trade, std::max(-result, 0.0), yr1);
  const bool wasLimited = IsClaimLimitedByProfit(trade);
  trade.Set("ADJ_PRO2", profit);
  trade.Set("ADJ_PROFIT", profit + (AreChargesProfit(yr1) ? trade.Number("BAL_CHG") : 0));
  trade.Set("TOT_LOSS2", LossForOtherIncome(trade, loss));
  trade.Set("CY_LOSS307", loss);
  RetotalLosses(trade);
  if (wasLimited || trade.Number("C_Y_CLAIM") > ProfitForAllowances(trade)) UseAllowances(trade, yr1);
}

/// What falls to the partner of this number. While the client's row names no share, it has the one that was kept.
Value ProfitOfPartner(int partner, const Row& trade, const Row& results, const Business& business) {
  if (partner == 1 && trade.IsEmpty("SHARE_PER")) return results.Get("PTR_ADJ_P");
  if (results.IsEmpty("ADJ_PROF")) return {};
  return RoundHalfUp(Partnership(business, partner, trade).PartnersProfit(results.Number("ADJ_PROF")), 2);
}

/// The profit is taken as it was computed and seen, so it has to be that of the figures on file. Older rows may lack
/// their accounts. A partner's part isn't compared: it may have been kept for another partner.
void RefuseOutdated(const Business& business, const Row& results) {
  if (results.IsEmpty("P_PER_AC") || results.IsEmpty("ADJ_PROF")) return;
  const double profit = ComputeProfit(business, business.Year()).profit;
  if (std::abs(profit - results.Number("ADJ_PROF")) >= 0.01)
    Fail("Figures have changed since the Adjusted Profit was computed. Compute it again - Transfer Cancelled");
}

/// The totals of the registers, by the column of the trade that takes them. A hotel or a milk quota has no register:
/// the column of a kind of asset that the business lacks may hold what was typed for one, and isn't among them.
std::map<QString, double> AllowancesOf(const Business& business) {
  const auto claimed = [](const Row& asset) { return asset.Number("FD_TEMP") + asset.Number("WT_TEMP"); };
  const std::vector<Row> wear = kWearAndTear.StillHeld(business), free = kFreeDepreciation.StillHeld(business);
  const auto claims = [&](const RowTest& kind) { return SumOf(wear, "C_Y_CLAIM", kind) + SumOf(free, claimed, kind); };
  const auto balancing = [&](const char* column) {
    return SumOf(kWearAndTear.Disposed(business), column) + SumOf(kFreeDepreciation.Disposed(business), column) +
           SumOf(kMotorVehicles.Assets(business), column);
  };
  std::map<QString, double> allowances{
      {"P_M_AMT", claims(IsPlant) + SumOf(kMotorVehicles.StillHeld(business), "C_Y_CLAIM")},
      {"BAL_ALL", balancing("BAL_ALL")},
      {"BAL_CHG", balancing("BAL_CHG")}};
  if (!kFarmBuildings.Assets(business).empty())
    allowances["I_B_AMT"] = SumOf(kFarmBuildings.StillHeld(business), claimed);
  const auto hasOther = [&](const AssetRegister& assets) {
    return !std::ranges::all_of(assets.Assets(business), IsPlant);
  };
  if (hasOther(kWearAndTear) || hasOther(kFreeDepreciation)) allowances["O_AMT"] = claims(std::not_fn(IsPlant));
  return allowances;
}

void TakeAllowances(Row& trade, const std::map<QString, double>& allowances, int yr1) {
  if (AreChargesProfit(yr1)) SplitAdjustedProfit(trade);
  const double share = trade.Logical("TRADE") ? 100 : trade.Number("SHARE_PER");
  for (const auto& [column, amount] : allowances) trade.Set(column, RoundHalfUp(CalcPercentage(amount, share), 2));
  const double charges = trade.Number("BAL_CHG");
  trade.Set("CAP_C_Y", trade.Number("P_M_AMT") + trade.Number("I_B_AMT") + trade.Number("O_AMT"));
  trade.Set("TOT_CAP", trade.Number("CAP_FWD") + trade.Number("CAP_C_Y") + trade.Number("BAL_ALL") -
                           (AreChargesProfit(yr1) ? 0 : charges));
  // Before 2005 the trade's window asks for ADJ_PROFIT alone, and what was typed there stays.
  if (AreChargesProfit(yr1))
    trade.Set("ADJ_PROFIT", trade.Number("ADJ_PRO2") + charges);
  else if (trade.IsEmpty("ADJ_PROFIT"))
    trade.Set("ADJ_PROFIT", trade.Number("ADJ_PRO2"));
  UseAllowances(trade, yr1);
}

/// The amounts that a transfer leaves as they are: each may also come from an asset that was deleted since.
QString AllowancesThatStay(const Business& business) {
  const std::map<QString, double> transferred = AllowancesOf(business);
  QString amounts;
  for (const Row& trade : business.Rows("TRADE")) {
    for (const auto& [column, caption] : {std::pair("I_B_AMT", "IBA and/or FBA"), {"O_AMT", "Other"}}) {
      if (transferred.contains(column) || trade.Number(column) == 0) continue;
      amounts += QString("\n%1, %2: %3").arg(trade.Text("SELF"), caption, FormatFixed(trade.Number(column)));
    }
  }
  return amounts.isEmpty() ? "" : "\n\nNo asset is on file for these allowances, so they stay in the trade:" + amounts;
}

QStringList NoteOfTransfer(const QString& what) {
  return {"This Utility Transfers " + what + " for This", "Company to the Case I/II Trade or Case I/II Partnership",
          "Options of the Personal Data Entry Section"};
}

const UtilityClass kProfitClass("Tfrm_TransferToKestra", UtilityClass::Modal, [] {
  const Business business = Business::Selected();
  return Utility{.caption = "Adjusted Profit - Transfer to Kestra - Company " + business.name,
                 .note = NoteOfTransfer("Adjusted Profit"),
                 .run = [business] { TransferProfit(business); },
                 .closesOnFault = true};
});

const UtilityClass kAllowancesClass("TfrmRepCap3002", UtilityClass::Beside, [] {
  const Business business = Business::Selected();
  return Utility{.caption = "Capital Allowances - Transfer to Kestra - Company " + business.name,
                 .note = NoteOfTransfer("Capital Allowances"),
                 .run = [business] {
                   TransferAllowances(business);
                   ShowInformation("Finished Transfering Data." + AllowancesThatStay(business));
                 }};
});

}  // namespace

void TransferProfit(const Business& business) {
  business.TheDatabase()->Together([&] {
    const std::vector<Row> results = business.Rows("AP_PROFI");
    if (results.empty()) Fail("Profit per Accounts has Not been Entered - Transfer Cancelled");
    int partner = 0;
    ChangeTrades(business, [&](Row& trade) {
      const Value result = trade.Logical("TRADE") ? results.front().Get("ADJ_PROF")
                                                  : ProfitOfPartner(++partner, trade, results.front(), business);
      if (result.IsEmpty()) Fail(QString(kProfitNotComputed) + " - Transfer Cancelled");
      RefuseOutdated(business, results.front());
      TakeProfit(trade, result.Number(), business.client.Yr1());
    });
  });
}

void TransferAllowances(const Business& business) {
  business.TheDatabase()->Together([&] {
    const std::map<QString, double> allowances = AllowancesOf(business);
    ChangeTrades(business, [&](Row& trade) { TakeAllowances(trade, allowances, business.client.Yr1()); });
  });
}
