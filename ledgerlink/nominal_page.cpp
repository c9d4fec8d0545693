/*
 * Runs the page on which nominal codes are mapped to items and the import is started. ShowPeriod
 * fills or empties the tree and the grid; the menu actions then change the tables through
 * mappings_ and bring the item's branch up to date with RefreshItemCodes. TVMappingsChange follows
 * the selection in the tree and enables just the actions that fit it. The handlers rely on that:
 * they use SelectedItem without testing it for null.
 */
#include "ledgerlink/nominal_page.h"

#include "common/numbers.h"
#include "ledgerlink/nominal_import.h"
#include "ledgerlink/set_percent.h"
#include "platform/forms/form.h"
#include "platform/forms/icons.h"

namespace {

// FillMappingTree stores the code as data because the node's text is the description, which can't
// identify the item.
QString ItemCodeOf(const QTreeWidgetItem* item) { return item->data(0, Qt::UserRole).toString(); }

QStringList CodesShown(const QTreeWidgetItem* item) {
  QStringList codes;
  for (int i = 0; i < item->childCount(); ++i) codes << item->child(i)->text(0);
  return codes;
}

QLayout* Heading(const QString& title, const QString& hint) {
  auto* note = new QLabel(hint);
  note->setStyleSheet("color: #666666");
  auto* line = new QHBoxLayout;
  line->addWidget(new QLabel(title), 1);
  line->addWidget(note);
  return line;
}

}  // namespace

// The tree and the grid are declared ahead of the four actions and initialized in the class, so
// they exist when AddToMenu attaches actions to them. ShowPeriod comes last, as it uses the
// actions too; it leaves the page barred until a period arrives.
NominalPage::NominalPage(const LinkedTrade& trade)
    : trade_(trade),
      mappings_(trade.client.database),
      percentage_(AddToMenu(tree_, "Percentage Disallowed", &NominalPage::PercentageDisallowed1Click)),
      delete_(AddToMenu(tree_, "Delete", &NominalPage::Delete1Click)),
      deleteAll_(AddToMenu(tree_, "Delete All", &NominalPage::DeleteAll1Click)),
      addTo_(AddToMenu(grid_, "Add To", &NominalPage::AddTo1Click)) {
  setObjectName("TSMapNominalCodes");
  SetUpGrid();
  connect(tree_, &QTreeWidget::currentItemChanged, this, Guarded([this] { TVMappingsChange(); }));

  auto* layout = new QVBoxLayout(this);
  layout->addLayout(Heading("Mappings", "The same for all clients"));
  layout->addWidget(tree_, 1);
  layout->addLayout(Heading("Orvo Accounts Production Nominal Codes", "Right-click to add to the item"));
  layout->addWidget(grid_, 1);
  layout->addLayout(MakeButtons());
  ShowPeriod({});
}

void NominalPage::SetUpGrid() {
  grid_->setObjectName("StringGrid1");
  grid_->setHorizontalHeaderLabels({"Code", "Description", "Balance"});
  grid_->horizontalHeader()->setSectionResizeMode(1, QHeaderView::Stretch);
  grid_->horizontalHeader()->setHighlightSections(false);
  grid_->verticalHeader()->hide();
  grid_->verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 6);
  grid_->setSelectionBehavior(QAbstractItemView::SelectRows);
  grid_->setEditTriggers(QAbstractItemView::NoEditTriggers);
  // Tab then leaves the grid for the next control instead of walking through its cells.
  grid_->setTabKeyNavigation(false);
}

QLayout* NominalPage::MakeButtons() {
  wanted_->setObjectName("EditNominal");
  QPushButton* find = MakeButton("Button1", "Fi&nd");
  QPushButton* import = MakeButton("SpeedButton3", "&Import");
  connect(find, &QPushButton::clicked, this, &NominalPage::FindCode);
  connect(wanted_, &QLineEdit::returnPressed, this, &NominalPage::FindCode);
  // period_ has a value whenever this can be clicked, since ShowPeriod disables the whole page
  // without one.
  connect(import, &QPushButton::clicked, this, [this] { ImportNominalValues(trade_, *period_); });
  // The label shows a trade's name, and QLabel would otherwise treat a name that looks like markup
  // as rich text.
  target_->setTextFormat(Qt::PlainText);

  auto* search = new QGroupBox("Nominal Code");
  auto* searchLine = new QHBoxLayout(search);
  searchLine->addWidget(wanted_);
  searchLine->addWidget(find);
  auto* importing = new QVBoxLayout;
  importing->addStretch();
  importing->addWidget(target_, 0, Qt::AlignRight);
  importing->addWidget(import, 0, Qt::AlignRight);
  auto* line = new QHBoxLayout;
  line->addWidget(search);
  line->addLayout(importing, 1);
  return line;
}

// The action is owned by the list and shown in its context menu, in the order of the calls.
// Guarded turns an exception from the handler into a message, so it doesn't escape into Qt's event
// loop.
QAction* NominalPage::AddToMenu(QWidget* list, const QString& caption, void (NominalPage::*run)()) {
  auto* action = new QAction(caption, list);
  connect(action, &QAction::triggered, this, Guarded([this, run] { (this->*run)(); }));
  list->addAction(action);
  list->setContextMenuPolicy(Qt::ActionsContextMenu);
  return action;
}

// What is shown.

void NominalPage::ShowPeriod(const std::optional<TAPTradeRec>& period) {
  // Set first, because HasPeriod and FillCodeGrid read it below.
  period_ = period;
  setEnabled(HasPeriod());
  tree_->clear();
  grid_->setRowCount(0);
  target_->setText(HasPeriod() ? trade_.name + ", " + DateToText(trade_.end) : "");
  // Called directly, as clearing a tree that has no current item sends no signal, and the actions
  // would keep their old state.
  TVMappingsChange();
  if (!HasPeriod()) return;
  // Comes before the grid and outside the try block, so when the books can't be read the mappings
  // are still there to edit, above an empty grid.
  FillMappingTree();
  try {
    FillCodeGrid();
  } catch (const std::exception& error) {
    ShowError("The Client MUST NOT be open in accounts Productions \n\n" + QString(error.what()));
  }
}

void NominalPage::FillMappingTree() {
  std::vector<LinkItem> items = mappings_.Items();
  // Brings the items of a section together whatever its case, since the loop starts a new node at
  // each change of section. "Income" and "INCOME" share one node, titled as the first of them is
  // spelt. Being stable, the sort keeps the table's order within a section.
  std::ranges::stable_sort(items, std::less(), [](const LinkItem& item) { return item.section.toUpper(); });
  const QIcon ofSection = Icon("folder"), ofItem = Icon("summary");
  QTreeWidgetItem* section = nullptr;
  for (const LinkItem& item : items) {
    if (!section || section->text(0).toUpper() != item.section.toUpper()) {
      section = new QTreeWidgetItem(tree_, {item.section}, SectionNode);
      section->setIcon(0, ofSection);
    }
    auto* node = new QTreeWidgetItem(section, {item.description}, ItemNode);
    node->setIcon(0, ofItem);
    node->setData(0, Qt::UserRole, item.code);
    RefreshItemCodes(node);
  }
}

void NominalPage::RefreshItemCodes(QTreeWidgetItem* item) {
  const QStringList codes = mappings_.MappedCodes(ItemCodeOf(item));
  // This runs each time an item is selected; leaving equal lists alone keeps the existing nodes
  // and with them the selection.
  if (codes == CodesShown(item)) return;
  // takeChildren hands the nodes over to the caller, so they have to be deleted here.
  qDeleteAll(item->takeChildren());
  for (const QString& code : codes) (new QTreeWidgetItem(item, {code}, CodeNode))->setIcon(0, Icon("view"));
}

void NominalPage::FillCodeGrid() {
  const Ledger ledger(period_->Folder());
  grid_->setRowCount(int(ledger.Codes().size()));
  for (int row = 0; const NominalCode& code : ledger.Codes()) {
    auto* balance = new QTableWidgetItem(FormatFixed(code.balance));
    balance->setTextAlignment(Qt::AlignRight | Qt::AlignVCenter);
    grid_->setItem(row, 0, new QTableWidgetItem(code.code));
    grid_->setItem(row, 1, new QTableWidgetItem(code.description));
    grid_->setItem(row++, 2, balance);
  }
}

// What the user does.

QTreeWidgetItem* NominalPage::SelectedItem() const {
  // A code's node hangs directly below its item. On a section, or with nothing selected, the
  // answer is null.
  if (IsOn(CodeNode)) return tree_->currentItem()->parent();
  return IsOn(ItemNode) ? tree_->currentItem() : nullptr;
}

void NominalPage::TVMappingsChange() {
  const bool isOnItem = IsOn(ItemNode);
  percentage_->setEnabled(SelectedItem());
  delete_->setEnabled(IsOn(CodeNode));
  deleteAll_->setEnabled(isOnItem);
  addTo_->setEnabled(isOnItem);
  // A single ampersand in a menu caption marks a shortcut key, so "Light & heat" is passed as
  // "Light && heat" to appear as written.
  addTo_->setText(isOnItem ? "Add To " + SelectedItem()->text(0).replace('&', "&&")
                           : "Please Select an Item to Add The Nominal to");
  // Picks up what a colleague has changed in the item's codes since the tree was filled.
  if (isOnItem) RefreshItemCodes(SelectedItem());
}

void NominalPage::AddTo1Click() {
  QStringList codes;
  // selectedRows gives the index in column 0 for each row, which is where the code stands.
  for (const QModelIndex& row : grid_->selectionModel()->selectedRows()) codes << row.data().toString();
  QTreeWidgetItem* item = SelectedItem();
  mappings_.AddMappings(ItemCodeOf(item), codes);
  RefreshItemCodes(item);
  item->setExpanded(true);
}

void NominalPage::Delete1Click() {
  // Read before the selection moves: that calls TVMappingsChange, which may already replace the
  // item's nodes.
  const QString code = tree_->currentItem()->text(0);
  QTreeWidgetItem* item = SelectedItem();
  tree_->setCurrentItem(item);  // before the node that is selected goes
  mappings_.DeleteMappings(ItemCodeOf(item), {code});
  RefreshItemCodes(item);
}

void NominalPage::DeleteAll1Click() {
  QTreeWidgetItem* item = SelectedItem();
  if (!AskYesNo("Are you sure you wish to delete all the codes for this item ?")) return;
  // Deletes the codes on screen, which are those the user was asked about. One that a colleague
  // has added meanwhile stays, and appears with the refresh.
  mappings_.DeleteMappings(ItemCodeOf(item), CodesShown(item));
  RefreshItemCodes(item);
}

void NominalPage::PercentageDisallowed1Click() {
  AskItemPercentage(mappings_, ItemCodeOf(SelectedItem()), SelectedItem()->text(0));
}

// Compares whole codes, without regard to case or outer spaces: " a100 " finds "A100", but "A10"
// doesn't. The first match is selected; without one the selection stays as it was.
void NominalPage::FindCode() {
  for (int row = 0; row < grid_->rowCount(); ++row) {
    if (grid_->item(row, 0)->text().compare(wanted_->text().trimmed(), Qt::CaseInsensitive) != 0) continue;
    grid_->setCurrentCell(row, 0, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    return;
  }
}
