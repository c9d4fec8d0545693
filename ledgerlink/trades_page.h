#pragma once

#include "ledgerlink/link_page.h"
#include "ledgerlink/trades.h"

/// "Import Trade": the package's clients with their periods.
class TradesPage : public LinkPage {
 public:
  explicit TradesPage(const ClientYear& client);
  void FillTradesTree(std::vector<TAPTradeRec> periods);

 private:
  /// Null on a client's code.
  const TAPTradeRec* SelectedPeriod() const;
  void Import();

  const ClientYear client_;
  std::vector<TAPTradeRec> periods_;
  QTreeWidget* tree_ = MakeTree("TVTrades");
};
