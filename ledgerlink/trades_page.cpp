/*
 * Shows codes with the end dates of their periods below them, and imports the period that is
 * picked. FillTradesTree stores in each date's node its place in periods_; SelectedPeriod turns
 * the current node back into that period, both to enable the button and to feed Import.
 */
#include "ledgerlink/trades_page.h"

#include "ledgerlink/nominal_import.h"
#include "platform/forms/form.h"
#include "platform/forms/icons.h"
#include "windows/menu_row.h"

TradesPage::TradesPage(const ClientYear& client) : client_(client) {
  setObjectName("TSImportTrade");
  QPushButton* import = MakeButton("SpeedButton1", "&Import");
  import->setEnabled(false);
  connect(import, &QPushButton::clicked, this, Guarded([this] { Import(); }));
  connect(tree_, &QTreeWidget::currentItemChanged, import, [this, import] { import->setEnabled(SelectedPeriod()); });

  auto* layout = new QVBoxLayout(this);
  layout->addWidget(new QLabel("Code"));
  layout->addWidget(tree_);
  layout->addWidget(import, 0, Qt::AlignRight);
  setFocusProxy(tree_);
}

void TradesPage::FillTradesTree(std::vector<TAPTradeRec> periods) {
  tree_->clear();
  periods_ = std::move(periods);
  const QIcon ofClient = Icon("folder"), ofPeriod = Icon("view");
  QTreeWidgetItem* client = nullptr;
  // Periods of one code share a node only as neighbours: codes A, A, B give two nodes, but A, B, A
  // three.
  for (int place = 0; const TAPTradeRec& period : periods_) {
    if (!client || client->text(0) != period.Code()) {
      client = new QTreeWidgetItem(tree_, {period.Code()});
      client->setIcon(0, ofClient);
    }
    auto* node = new QTreeWidgetItem(client, {DateToText(period.End())});
    node->setIcon(0, ofPeriod);
    node->setData(0, Qt::UserRole, place++);
  }
}

const TAPTradeRec* TradesPage::SelectedPeriod() const {
  const QTreeWidgetItem* node = tree_->currentItem();
  // A code's node holds no place, and toInt() would make that 0, the first period.
  return node && node->parent() ? &periods_.at(node->data(0, Qt::UserRole).toInt()) : nullptr;
}

void TradesPage::Import() {
  // The button is enabled only while this isn't null. The copy stays valid even if periods_ is
  // filled again.
  const TAPTradeRec period = *SelectedPeriod();
  const LinkedTrade trade = ImportTrade(client_, period, periods_);
  RefreshMenu();
  ImportNominalValues(trade, period);
  if (trade.namesakes.isEmpty()) return;
  const QString remark =
      "The trades of %1 and %2 had one name, and so one adjusted profit. Import the accounts of %2, too. Then check "
      "the "
      "adjustments and assets of %3: some may belong to another.";
  ShowInformation(
      remark.arg(period.Code(), trade.namesakes.join(" and "), AsTradeName(client_.database, period.Name())));
}
