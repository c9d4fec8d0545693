/*
 * Puts a search bar above the list of an entry window and keeps it in step with the table's index.
 * MakeToolBars builds one box for each search order; choosing an order runs UseOrder, which shows
 * that order's box and switches the index, and typing runs Search, which moves the table's current
 * row. ShowSummary brings the bar back in the first order, while ShowFields hides it and returns
 * to the window's own order. The position in search_.orders is the key that boxes_, the choices in
 * orders_ and UseOrder share.
 */
#include "windows/maintenance.h"

#include "platform/files/windows1252.h"

void TfrmMaintenance::MakeToolBars(QVBoxLayout* layout) {
  TfrmDataEntry::MakeToolBars(layout);
  Find<QAction>("Select")->setEnabled(true);
  bar_ = new QWidget;
  auto* line = new QHBoxLayout(bar_);
  line->setContentsMargins(0, 0, 0, 0);
  line->addWidget(new QLabel(search_.label));
  Items captions;
  for (const SearchOrder& order : search_.orders) {
    // The number beside the caption is the size of boxes_ before this order's box is added, so the
    // first order gets 0 and the second 1, as UseOrder needs.
    captions.emplace_back(order.caption, int(boxes_.size()));
    boxes_.push_back(MakeSearchBox(order));
    line->addWidget(boxes_.back());
  }
  line->addStretch();
  layout->insertWidget(layout->indexOf(&Summary()), bar_);

  orders_ = new ChoiceBox(bar_);
  orders_->setObjectName("rgrpSearchOrder");
  orders_->setToolTip("Choose the field to search on");
  orders_->SetItems(captions);
  connect(orders_, &ChoiceBox::Changed, this, [this] { Try([this] { UseOrder(orders_->Chosen().Integer()); }); });
  if (captions.size() > 1)
    AddToSearchBar("Search Order:", orders_);
  else
    orders_->hide();
}

void TfrmMaintenance::AddToSearchBar(const QString& label, QWidget* control) {
  auto* line = static_cast<QHBoxLayout*>(bar_->layout());
  // The last item is the stretch, and inserting before it keeps the controls to the left. With a
  // label, one box and the stretch, the spacing goes in at 2, the title at 3 and the control at 4.
  line->insertSpacing(line->count() - 1, 12);
  auto* title = new QLabel(label);
  title->setBuddy(control);
  line->insertWidget(line->count() - 1, title);
  line->insertWidget(line->count() - 1, control);
}

QWidget* TfrmMaintenance::MakeSearchBox(const SearchOrder& order) {
  auto* edit = new QLineEdit;
  QWidget* box = edit;
  if (order.items) {
    auto* list = new QComboBox;
    list->setLineEdit(edit);
    list->setInsertPolicy(QComboBox::NoInsert);
    list->addItems(order.items());
    box = list;
  }
  box->setObjectName(order.box);
  box->setAccessibleName("Search for " + QString(order.caption).remove('&'));
  box->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);  // it gives way where the bar is full
  box->setMaximumWidth(fontMetrics().averageCharWidth() * 24);
  connect(edit, &QLineEdit::textChanged, this,
          [this, &order](const QString& text) { Try([&] { Search(order, InWindows1252(text.trimmed())); }); });
  return box;
}

void TfrmMaintenance::UseOrder(int chosen) {
  for (int i = 0; i < int(boxes_.size()); ++i) {
    auto* list = qobject_cast<QComboBox*>(boxes_[i]);
    QLineEdit* edit = list ? list->lineEdit() : static_cast<QLineEdit*>(boxes_[i]);
    // Clearing would otherwise start a search for the empty text, which matches the first row and
    // would move the table there.
    const QSignalBlocker notTyped(edit);
    edit->clear();
    boxes_[i]->setVisible(i == chosen);
  }
  tbl1.SetIndex(search_.orders[chosen].tag);
  boxes_[chosen]->setFocus();
}

/// The first row that begins with the text in whatever letter case, else the one before which the text would stand.
void TfrmMaintenance::Search(const SearchOrder& order, const QString& text) {
  for (int i = 0; i < tbl1.RowCount(); ++i) {
    if (tbl1.RowAt(i).Text(order.column).startsWith(text, Qt::CaseInsensitive)) return tbl1.MoveTo(i);
  }
  // Only the first letter is raised: "murphy" is looked up as "Murphy", and the rest stays as
  // typed.
  tbl1.FindNearest({text.left(1).toUpper() + text.mid(1)});
}

void TfrmMaintenance::ShowFields() {
  if (bar_->isAncestorOf(QApplication::focusWidget())) setFocus();  // the bar would hand it on to another window
  bar_->hide();
  if (!tbl1.IsChanging()) tbl1.SetIndex(spec.order);
  TfrmDataEntry::ShowFields();
}

void TfrmMaintenance::ShowSummary() {
  TfrmDataEntry::ShowSummary();
  bar_->show();
  // With the signal blocked, UseOrder runs once from here, whether or not Choose changes the
  // choice.
  const QSignalBlocker notChosen(orders_);
  orders_->Choose(0);
  UseOrder(0);
}

void TfrmMaintenance::FormActivate() {
  if (!tbl1.IsChanging()) tbl1.Refresh();
}

void TfrmMaintenance::keyPressEvent(QKeyEvent* event) {
  const bool isDown = event->key() == Qt::Key_Down;
  if (!bar_->isVisible() || !(isDown || event->key() == Qt::Key_Up)) return TfrmDataEntry::keyPressEvent(event);
  Try([&] { isDown ? tbl1.Next() : tbl1.Prior(); });
}
