#include "shell/menu_window.h"

#include "common/session.h"
#include "platform/forms/icons.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"
#include "platform/print/printing.h"
#include "shell/letter_list.h"
#include "shell/menu_actions.h"
#include "shell/program_window.h"
#include "shell/rights.h"

namespace {

TfrmDemoMenu1* theMenu = nullptr;

constexpr int kItemRole = Qt::UserRole;  // the item's place in its node

QIcon PictureOf(int flag, MenuNode::Kind kind) {
  static const QIcon none = [] {
    QPixmap empty(32, 32);  // keeps the captions of a list in line
    empty.fill(Qt::transparent);
    return QIcon(empty);
  }();
  if (flag == 2) return Icon("tick");
  return flag == 1 && kind == MenuNode::Entry ? Icon("bookmark") : none;
}

QString ShownClient() { return session.CurrentRefNo + '/' + session.CurrentTaxYear; }

QString ToolTipOf(int flag) {
  return flag == 2 ? "Data on file" : flag == 1 ? "Selected, without data so far" : QString();
}

/// As wide as it must be with every branch open, and a scroll bar beside them.
void MakeRoomForCaptions(QTreeWidget& tree) {
  tree.setIndentation(12);
  tree.ensurePolished();
  tree.expandAll();
  const int captions = static_cast<QAbstractItemView&>(tree).sizeHintForColumn(0);
  tree.setMinimumWidth(captions + tree.style()->pixelMetric(QStyle::PM_ScrollBarExtent) + 2 * tree.frameWidth());
  tree.collapseAll();
}

}  // namespace

TfrmDemoMenu1* TfrmDemoMenu1::The() { return theMenu; }

TfrmDemoMenu1::TfrmDemoMenu1()
    : Form("Main menu"), client_(new QLabel), tree_(new QTreeWidget), lists_(new QStackedWidget) {
  theMenu = this;
  client_->setObjectName("lblClient");
  client_->setMargin(6);
  tree_->setObjectName("tvSections");
  tree_->setHeaderHidden(true);
  tree_->installEventFilter(this);
  // A light mark, on which the ticks can be seen.
  setStyleSheet(
      "QTreeView::item, QListView::item { padding: 4px 0 }"
      "QTreeView::item:selected, QListView::item:selected { background: #cfe4f7; color: black }");
  BuildTree();
  MakeRoomForCaptions(*tree_);
  lists_->setMinimumWidth(20 * fontMetrics().averageCharWidth());

  auto* panes = new QSplitter;
  panes->addWidget(tree_);
  panes->addWidget(lists_);
  panes->setStretchFactor(1, 1);
  panes->setSizes({tree_->minimumWidth(), 1});
  auto* layout = new QVBoxLayout(this);
  layout->setContentsMargins(6, 6, 0, 6);
  layout->addWidget(client_);
  layout->addWidget(panes, 1);

  connect(tree_, &QTreeWidget::currentItemChanged, this, [this] { ShowListOf(SelectedNode()); });
  SelectNode("Personal Details");
  RefreshMenu();
}

TfrmDemoMenu1::~TfrmDemoMenu1() {
  if (theMenu == this) theMenu = nullptr;
}

// --- Tree and lists ---

void TfrmDemoMenu1::BuildTree() {
  std::vector<QTreeWidgetItem*> above;
  for (const MenuNode& node : MenuNodes()) {
    above.resize(node.depth);
    auto* line = new QTreeWidgetItem({node.caption});
    above.empty() ? tree_->addTopLevelItem(line) : above.back()->addChild(line);
    above.push_back(line);
    lineOf_[&node] = line;
    if (!node.list.isEmpty()) listOf_[&node] = MakeList(node);
  }
}

QListWidget* TfrmDemoMenu1::MakeList(const MenuNode& node) {
  QListWidget* list = node.kind == MenuNode::Letters ? new LetterList(node.gate.right) : new QListWidget;
  list->setObjectName(node.list);
  list->setIconSize({16, 16});
  list->setWordWrap(true);
  list->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  list->installEventFilter(this);
  connect(list, &QListWidget::itemDoubleClicked, this,
          [this, &node](const QListWidgetItem* item) { RunSelected(node, item); });
  lists_->addWidget(list);
  return list;
}

void TfrmDemoMenu1::FillList(const MenuNode& node, QListWidget* list) {
  if (node.kind == MenuNode::Letters) return;
  const bool isSameClient = shownClient_ == ShownClient();
  const QString before = isSameClient && list->currentItem() ? list->currentItem()->text() : QString();
  const QSignalBlocker quiet(list->selectionModel());  // a screen reader would take each list for the one in use
  list->clear();
  QListWidgetItem* current = nullptr;  // where the user was, else the first that can be opened
  for (size_t place = 0; place < node.items.size(); ++place) {
    const MenuItem& item = node.items[place];
    if (!item.listed.Holds(session.CurrentYR1)) continue;
    auto* line = new QListWidgetItem(PictureOf(FlagOf(item), node.kind), item.caption, list);
    line->setData(kItemRole, static_cast<int>(place));
    line->setToolTip(ToolTipOf(FlagOf(item)));
    line->setData(Qt::AccessibleDescriptionRole, line->toolTip());
    if (item.caption == before || (!current && IsOfYear(item))) current = line;
  }
  list->setCurrentItem(current);
}

const MenuNode& TfrmDemoMenu1::SelectedNode() const {
  const auto found =
      std::ranges::find_if(lineOf_, [&](const auto& line) { return line.second == tree_->currentItem(); });
  return found == lineOf_.end() ? MenuNodes().front() : *found->first;
}

void TfrmDemoMenu1::ShowListOf(const MenuNode& node) {
  const MenuNode* shown = &node;
  while (shown->list.isEmpty()) ++shown;  // its first child follows it
  QListWidget* list = listOf_.at(shown);
  lists_->setCurrentWidget(list);
  list->scrollToItem(list->currentItem());
}

void TfrmDemoMenu1::SelectNode(const QString& caption) {
  if (const MenuNode* node = FindMenuNode(caption)) tree_->setCurrentItem(lineOf_.at(node));
}

bool TfrmDemoMenu1::eventFilter(QObject* object, QEvent* event) {
  if (event->type() != QEvent::KeyPress) return Form::eventFilter(object, event);
  const int key = static_cast<QKeyEvent*>(event)->key();
  const bool runs = key == Qt::Key_Space || key == Qt::Key_Return || key == Qt::Key_Enter;
  auto* list = qobject_cast<QListWidget*>(object);
  if (list && runs) {
    const auto node = std::ranges::find_if(listOf_, [&](const auto& entry) { return entry.second == list; });
    RunSelected(*node->first, list->currentItem());
  } else if (list && key == Qt::Key_Left) {
    tree_->setFocus();
  } else if (object == tree_ && (runs || (key == Qt::Key_Right && !tree_->currentItem()->childCount()))) {
    lists_->currentWidget()->setFocus();
  } else {
    return Form::eventFilter(object, event);
  }
  return true;
}

void TfrmDemoMenu1::RunSelected(const MenuNode& node, const QListWidgetItem* line) {
  if (!line) return;
  if (node.kind == MenuNode::Letters) {
    if (HasUserRight(node.gate.right)) static_cast<LetterList*>(line->listWidget())->Merge();
    return;
  }
  const MenuItem& item = node.items.at(line->data(kItemRole).toInt());
  if (FindMenuNode(item.target))
    SelectNode(item.target);
  else if (MayRun(node, item))
    RunItem(item);
}

// --- The client's ticks ---

void TfrmDemoMenu1::RefreshMenu() {
  if (!session.CurrentRefNo.isEmpty()) {
    OpenMenuRow(session.CurrentRefNo, session.CurrentTaxYear);
    StoreGroupFlags();
  }
  for (const auto& [node, list] : listOf_) FillList(*node, list);
  ShowListOf(SelectedNode());
  ShowClient();
}

void TfrmDemoMenu1::StoreGroupFlags() {
  for (const MenuNode& node : MenuNodes()) {
    if (node.groupColumn.isEmpty()) continue;
    int highest = 0;
    for (const MenuItem& item : node.items) highest = std::max(highest, FlagOf(item));
    SetMenuIndicator(node.groupColumn, highest);
  }
}

void TfrmDemoMenu1::ShowClient() {
  const QString shown = ShownClient();
  if (session.CurrentRefNo.isEmpty()) {
    client_->setText("<b>No client selected</b><br>File, Select opens one.");
  } else {
    const QString name =
        OpenSQLQuery("SELECT NAME FROM GENINFO WHERE REF_NO = ?", session.DBConnectStr, {session.CurrentRefNo})
            ->FieldByName("NAME")
            .Text();
    QStringList details{session.CurrentRefNo, "tax year " + session.CurrentTaxYear};
    if (!session.CurrentBusinessName.isEmpty()) details << session.CurrentBusinessName;
    if (session.DBReadOnly) details << "read-only";
    client_->setText(QString("<b>%1</b><br>%2").arg(name.toHtmlEscaped(), details.join(" · ").toHtmlEscaped()));
  }
  if (shown == shownClient_) return;
  shownClient_ = shown;
  EndAutoMode();
  SelectNode("Personal Details");
  tree_->setFocus();
}

// --- Auto mode ---

std::vector<TfrmDemoMenu1::Entry> TfrmDemoMenu1::EntriesOf(const MenuNode& node) {
  std::vector<Entry> entries;
  for (const MenuItem& item : node.items) {
    if (const MenuNode* below = FindMenuNode(item.target))
      std::ranges::copy(EntriesOf(*below), std::back_inserter(entries));
    else
      entries.push_back({&node, &item});
  }
  return entries;
}

std::vector<TfrmDemoMenu1::Entry> TfrmDemoMenu1::EntriesOf(MenuNode::Kind kind) {
  std::vector<Entry> entries;
  for (const MenuNode& node : MenuNodes()) {
    const bool isInAnother = std::ranges::any_of(MenuNodes(), [&](const MenuNode& other) {
      return std::ranges::any_of(other.items, [&](const MenuItem& item) { return item.target == node.caption; });
    });
    if (node.kind == kind && !isInAnother) std::ranges::copy(EntriesOf(node), std::back_inserter(entries));
  }
  return entries;
}

void TfrmDemoMenu1::Auto1Click() {
  if (!HasUserRight("PERSONAL") || !ClientAndYearSelected()) return;
  if (autoPlace_ >= 0) {
    ShowMessage("AutoMode already active");
    return;
  }
  const MenuNode& node = SelectedNode();
  if (node.kind == MenuNode::Reports) {
    PrintTicked(node);
  } else if (node.kind == MenuNode::Entry) {
    autoEntries_ = EntriesOf(MenuNode::Entry);
    const MenuItem* first = EntriesOf(node).front().item;
    autoPlace_ = std::ranges::find(autoEntries_, first, &Entry::item) - autoEntries_.begin();
    OpenFrom(autoPlace_);
  } else {
    ShowMessage("Auto Mode not applicable for this section");
  }
}

void TfrmDemoMenu1::AutoMode() {
  if (autoPlace_ < 0) return;
  // Not before the window that asks for it is gone.
  QTimer::singleShot(0, this, [this] {
    if (autoPlace_ >= 0) OpenFrom(autoPlace_ + 1);
  });
}

void TfrmDemoMenu1::OpenFrom(qsizetype place) {
  for (autoPlace_ = place; autoPlace_ < std::ssize(autoEntries_); ++autoPlace_) {
    const MenuItem& item = *autoEntries_[autoPlace_].item;
    if (item.inAuto && FlagOf(item) > 0 && IsOfYear(item) && RunItem(item, true)) return;
  }
  EndAutoMode();
}

void TfrmDemoMenu1::PrintTicked(const MenuNode& node) {
  RefreshMenu();
  session.BatchPrinting = true;
  const auto done = qScopeGuard([] { session.BatchPrinting = false; });
  PrintBatch batch("Reports on " + session.CurrentRefNo);
  for (const Entry& entry : node.list.isEmpty() ? EntriesOf(MenuNode::Reports) : EntriesOf(node)) {
    if (FlagOf(*entry.item) == 2) RunItem(*entry.item);
  }
  if (batch.Print()) ShowMessage("Printing completed");
}

// --- What other windows call ---

bool CloseClientWindows(const QWidget* asking) {
  if (!session.MenusEnabled) {
    ShowMessage("Save or cancel the record that is being edited first.");
    return false;
  }
  if (theMenu) theMenu->EndAutoMode();
  const MdiMainWindow* main = MdiMainWindow::The();
  const QList<QMdiSubWindow*> frames = main ? main->Area()->subWindowList() : QList<QMdiSubWindow*>();
  const auto isGone = [&](QMdiSubWindow* frame) { return frame->widget() == asking || frame->close(); };
  if (!std::ranges::all_of(frames, isGone)) return false;
  SetStatusText();  // a sterling rate that was saved on closing shows there
  return true;
}
