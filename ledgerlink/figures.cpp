#include "ledgerlink/figures.h"

#include "business/profit/profit_items.h"
#include "common/numbers.h"

namespace {

/// What a figure makes of a balance.
enum class Side {
  AsBooked,    // a credit is negative
  Amount,      // on whichever side it stands
  Reversed,    // a debit is negative
  OnlyDebit,   // a credit counts nothing
  OnlyCredit,  // a debit counts nothing
};

struct FigureRule {
  const char* table;
  const char* column;  // null for all of the table
  Side side;
};

// Every other figure is taken as booked. A loss on a disposal is no deduction, nor is a provision that has grown.
constexpr FigureRule kRules[] = {
    {"ACCINFO", "SALES", Side::Amount},         {"ACCINFO", "GMS", Side::Amount},
    {"ACCINFO", "OTHER", Side::Amount},         {"ACCINFO", "TRADINGPRO", Side::Amount},
    {"ACCINFO", "CASHBANK", Side::OnlyDebit},  // an overdraft goes to the loans
    {"ACCINFO", "LOANS", Side::Amount},         {"ACCINFO", "CDEBIT", Side::OnlyDebit},
    {"ACCINFO", "CCREDIT", Side::OnlyCredit},   {"ACCINFO", "ACCURALS", Side::Amount},
    {"ACCINFO", "TAXCREDIT", Side::Amount},     {"ACCINFO", "NETPROFIT", Side::OnlyCredit},
    {"ACCINFO", "NETLOSS", Side::OnlyDebit},    {"AP_PROFI", "P_PER_AC", Side::Reversed},
    {"AP_LESS", "DISP_FA_P", Side::OnlyCredit}, {"AP_LESS", "DISP_INV_P", Side::OnlyCredit},
    {"AP_LESS", "BAD_GEN_D", Side::OnlyCredit}, {"AP_LESS", "OTH_GEN_D", Side::OnlyCredit},
    {"AP_LESS", nullptr, Side::Amount},
};

Side SideOf(const LinkItem& item) {
  for (const FigureRule& rule : kRules) {
    if (item.table == rule.table && (!rule.column || item.column == rule.column)) return rule.side;
  }
  return Side::AsBooked;
}

double Taken(Side side, double balance) {
  if (side == Side::Amount) return std::abs(balance);
  if (side == Side::Reversed) return -balance;
  if (side == Side::OnlyDebit) return std::max(0.0, balance);
  return side == Side::OnlyCredit ? std::max(0.0, -balance) : balance;
}

double ShareOf(const LinkItem& item, double amount) { return RoundHalfUp(CalcPercentage(amount, item.percentage), 2); }

/// The additions show a private share with the whole charge and the percentage beside it.
void AddChargeAndPercentage(TableFigures& additions, const LinkItem& item, double charge) {
  for (const PrivateShare& share : kPrivateShares) {
    if (item.column != share.disallowed) continue;
    additions[share.charge] = charge;
    additions[share.percent] = item.percentage;
  }
}

const ItemBalance* OfAccounts(const std::vector<ItemBalance>& balances, const char* column) {
  const auto found = std::ranges::find_if(
      balances, [&](const ItemBalance& one) { return one.item.table == "ACCINFO" && one.item.column == column; });
  return found == balances.end() ? nullptr : &*found;
}

std::optional<double> OverdraftIn(const std::vector<ItemBalance>& balances) {
  const ItemBalance* bank = OfAccounts(balances, "CASHBANK");
  if (!bank || bank->balance >= 0) return {};
  return ShareOf(bank->item, -bank->balance);
}

}  // namespace

ImportedFigures WorkOutFigures(const std::vector<ItemBalance>& balances) {
  ImportedFigures figures;
  for (const auto& [item, balance] : balances) {
    const double amount = Taken(SideOf(item), balance);
    figures[item.table][item.column] = ShareOf(item, amount);
    if (item.table == "AP_ADD") AddChargeAndPercentage(figures[item.table], item, amount);
  }
  if (const auto overdraft = OverdraftIn(balances)) figures["ACCINFO"]["LOANS"] += *overdraft;
  return figures;
}

QString RemarkOnLoans(const std::vector<ItemBalance>& balances, const Row& before) {
  const double loans = before.Number("LOANS");
  if (loans == 0 || OfAccounts(balances, "LOANS") || !OfAccounts(balances, "CASHBANK")) return {};
  const QString remark = "The loans have no nominal code, so %1. Please check them in the trade's accounts.";
  if (const auto overdraft = OverdraftIn(balances)) {
    if (*overdraft == loans) return {};
    return remark.arg("the overdraft of " + FormatFixed(*overdraft) + " has replaced their " + FormatFixed(loans));
  }
  const bool mayHaveBeenOverdrawn = !before.IsEmpty("CASHBANK") && before.Number("CASHBANK") == 0;
  if (!mayHaveBeenOverdrawn) return {};
  return remark.arg("they stay at " + FormatFixed(loans) + ", which may be the overdraft of an earlier import");
}
