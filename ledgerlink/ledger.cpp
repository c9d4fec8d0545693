/*
 * Loads the codes and groups of one folder into a single list, sorted once so that CodeBalance can
 * search it by halves. Sums count a group through its members, not through the balance in its own
 * row.
 */
#include "ledgerlink/ledger.h"

#include "common/numbers.h"
#include "ledgerlink/package.h"

Ledger::Ledger(const QString& folder) {
  const auto add = [this](const Row& row, double balance) {
    const QString description = row.Text("DESCRIP").trimmed();
    codes_.push_back({row.Text("CD"), description.isEmpty() ? "No Description" : description, balance});
  };
  for (const Row& code : ReadPackageTable(folder, "anomcd")) add(code, code.Number("DB") - code.Number("CR"));
  for (const Row& group : ReadPackageTable(folder, "anomgp")) {
    add(group, group.Number("BAL"));
    // An empty entry marks the code as a group even when no member follows, so it sums to 0.
    members_.try_emplace(group.Text("CD"));
  }
  // Stable, so a code comes before a group of the same name, and lower_bound finds the code.
  std::ranges::stable_sort(codes_, std::less(), &NominalCode::code);
  if (members_.empty()) return;
  for (const Row& member : ReadPackageTable(folder, "ANOMDF")) {
    if (members_.contains(member.Text("GP"))) members_[member.Text("GP")] << member.Text("CD");
  }
}

double Ledger::CodeBalance(const QString& code) const {
  const auto found = std::ranges::lower_bound(codes_, code, std::less(), &NominalCode::code);
  return found != codes_.end() && found->code == code ? found->balance : 0;
}

double Ledger::SumBalances(const QStringList& codes) const {
  double sum = 0;
  for (const QString& code : codes) {
    const auto group = members_.find(code);
    for (const QString& counted : group == members_.end() ? QStringList(code) : group->second) {
      sum += CodeBalance(counted);
    }
  }
  return RoundHalfUp(sum, 2);
}
