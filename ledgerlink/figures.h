#pragma once

#include "ledgerlink/mappings.h"

/// An item that has nominal codes, and what they add up to: debit less credit.
struct ItemBalance {
  LinkItem item{};
  double balance = 0;
};

using TableFigures = std::map<QString, double>;           // by column
using ImportedFigures = std::map<QString, TableFigures>;  // by table

/// What an import writes.
ImportedFigures WorkOutFigures(const std::vector<ItemBalance>& balances);

/// Loans without codes of their own can't be told from an overdraft that an import has put there. What the user should
/// know when that matters, given the trade's accounts as they stood before this import; else nothing.
QString RemarkOnLoans(const std::vector<ItemBalance>& balances, const Row& before);
