#pragma once

#include "ledgerlink/link_page.h"
#include "ledgerlink/mappings.h"
#include "ledgerlink/trades.h"

/// "Nominal Codes": the items with their codes above, the ledger of the selected business's period below.
class NominalPage : public LinkPage {
 public:
  explicit NominalPage(const LinkedTrade& trade);
  /// Without a period the page is empty, and barred.
  void ShowPeriod(const std::optional<TAPTradeRec>& period);
  bool HasPeriod() const { return period_.has_value(); }

 private:
  /// The three levels of the tree.
  enum NodeKind { SectionNode = QTreeWidgetItem::UserType, ItemNode, CodeNode };

  void SetUpGrid();
  QLayout* MakeButtons();
  QAction* AddToMenu(QWidget* list, const QString& caption, void (NominalPage::*run)());
  void FillMappingTree();
  void RefreshItemCodes(QTreeWidgetItem* item);
  void FillCodeGrid();

  bool IsOn(NodeKind kind) const { return tree_->currentItem() && tree_->currentItem()->type() == kind; }
  /// The selected item, or that of the selected code.
  QTreeWidgetItem* SelectedItem() const;
  void TVMappingsChange();
  void AddTo1Click();
  void Delete1Click();
  void DeleteAll1Click();
  void PercentageDisallowed1Click();
  void FindCode();

  const LinkedTrade trade_;
  const Mappings mappings_;
  std::optional<TAPTradeRec> period_;
  QTreeWidget* tree_ = MakeTree("TVMappings");
  QTableWidget* grid_ = new QTableWidget(0, 3);
  QLineEdit* wanted_ = new QLineEdit;
  QLabel* target_ = new QLabel;
  QAction *percentage_, *delete_, *deleteAll_, *addTo_;
};
