#include "platform/forms/mdimainwindow.h"

#include "platform/forms/form.h"
#include "platform/forms/sheet_scroller.h"

static MdiMainWindow* theMainWindow = nullptr;

namespace {

/// Puts the keyboard where it last was in a window.
void FocusContent(QWidget* form, QWidget* last) {
  if (last && last->isVisible() && last->isEnabled())
    last->setFocus();
  else if (!FocusFirstField(form))
    form->setFocus();
}

/// The frame of a window hands the focus on to it. Else it would look active and take no keys.
class Frame : public QMdiSubWindow {
 public:
  /// What the area has on view for it. Its bars take some, also those that another window has given it.
  QSize Room() const {
    const QMdiArea* area = mdiArea();
    const QSize least = LeastSize(), all = area->size();
    const int bar = style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    const bool hasRight = least.height() > all.height() || area->verticalScrollBar()->isVisible();
    const bool hasBelow = least.width() > all.width() || area->horizontalScrollBar()->isVisible();
    return all - QSize(hasRight ? bar : 0, hasBelow ? bar : 0);
  }
  /// The area scrolls to what it has no room for.
  void Fit(const QSize& wanted) {
    const bool isFirst = !fitted_.isValid();
    resize(wanted.boundedTo(Room()).expandedTo(LeastSize()));
    fitted_ = size();
    if (isFirst && fitted_.boundedTo(Room()) != fitted_) opened_ = fitted_;
  }

 protected:
  /// One that is larger than the area goes by what it shows at the time: a sheet may fit where the list doesn't.
  bool eventFilter(QObject* watched, QEvent* event) override {
    if (event->type() == QEvent::LayoutRequest && watched == widget() && opened_.isValid()) {
      if (isMaximized())
        resize(mdiArea()->viewport()->size().expandedTo(minimumSizeHint()));
      else if (size() == fitted_)
        Fit(opened_);  // and not as the user has made it
    }
    return QMdiSubWindow::eventFilter(watched, event);
  }
  void focusInEvent(QFocusEvent* event) override {
    QMdiSubWindow::focusInEvent(event);
    const bool isPassing = event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason;
    if (!isPassing && widget() && widget()->isVisible()) FocusContent(widget(), widget()->focusWidget());
  }

 private:
  QSize LeastSize() const {
    return widget()->minimumSizeHint().expandedTo(widget()->minimumSize()).grownBy(contentsMargins());
  }

  QSize opened_;  // where it was larger than the area
  QSize fitted_;
};

/// Qt takes a window that is scrolled aside for one that needs the bars, though it would fit.
class WindowArea : public QMdiArea {
 public:
  using QMdiArea::QMdiArea;

 protected:
  void resizeEvent(QResizeEvent* event) override {
    Recount([&] { QMdiArea::resizeEvent(event); });
  }
  bool viewportEvent(QEvent* event) override {
    bool isDone = false;
    const auto pass = [&] { isDone = QMdiArea::viewportEvent(event); };
    event->type() == QEvent::ChildRemoved ? Recount(pass) : pass();
    return isDone;
  }
  void scrollContentsBy(int dx, int dy) override {
    if (!isStill_) QMdiArea::scrollContentsBy(dx, dy);
  }

 private:
  /// With all windows in their places; but where all are on view, they stay.
  void Recount(const std::function<void()>& count) {
    const QPoint scrolled(horizontalScrollBar()->value(), verticalScrollBar()->value());
    isStill_ = QRect({}, maximumViewportSize()).contains(viewport()->childrenRect());
    horizontalScrollBar()->setValue(0);
    verticalScrollBar()->setValue(0);
    isStill_ = false;
    count();
    horizontalScrollBar()->setValue(scrolled.x());
    verticalScrollBar()->setValue(scrolled.y());
  }

  bool isStill_ = false;
};

}  // namespace

MdiMainWindow* MdiMainWindow::The() { return theMainWindow; }

MdiMainWindow::MdiMainWindow() : area_(new WindowArea(this)), windowMenu_(new QMenu("&Window", this)) {
  theMainWindow = this;
  setCentralWidget(area_);
  area_->setActivationOrder(QMdiArea::ActivationHistoryOrder);  // closing a window goes back to the one before
  area_->setHorizontalScrollBarPolicy(Qt::ScrollBarAsNeeded);
  area_->setVerticalScrollBarPolicy(Qt::ScrollBarAsNeeded);
  connect(area_, &QMdiArea::subWindowActivated, this, [this] { BringForward(ActiveForm()); });
  KeepFocusOnView();

  arranging_ = {windowMenu_->addAction("Tile &Horizontal", this, [this] { Tile(Qt::Horizontal); }),
                windowMenu_->addAction("Tile &Vertical", this, [this] { Tile(Qt::Vertical); }),
                windowMenu_->addAction("&Cascade", area_, &QMdiArea::cascadeSubWindows),
                windowMenu_->addAction("&Arrange All", area_, &QMdiArea::tileSubWindows)};
  windowMenu_->addSeparator();
  connect(windowMenu_, &QMenu::aboutToShow, this, &MdiMainWindow::ListWindows);
}

MdiMainWindow::~MdiMainWindow() {
  disconnect(area_, &QMdiArea::subWindowActivated, nullptr, nullptr);  // the windows that are still open go after this
  if (theMainWindow == this) theMainWindow = nullptr;
}

void MdiMainWindow::Show(Form* form) {
  const Qt::WindowFlags flags = form->windowFlags();
  const bool hasOwnFrame = flags.testFlag(Qt::CustomizeWindowHint);
  const QPointer<QWidget> first = form->focusWidget();
  auto* frame = new Frame;
  frame->setWidget(form);
  area_->addSubWindow(frame, hasOwnFrame ? flags & ~Qt::WindowType_Mask : Qt::WindowFlags());
  if (first) first->setFocus();  // a new parent took it away
  frame->setAttribute(Qt::WA_DeleteOnClose);
  frame->setWindowIcon(windowIcon());
  for (QAction* action : frame->systemMenu()->actions())
    action->setShortcuts(QList<QKeySequence>());  // the form has them
  QSize wanted = form->testAttribute(Qt::WA_Resized) ? form->size() : form->sizeHint();
  const QSize border = frame->sizeHint() - form->sizeHint();
  if (wanted.width() + border.width() > area_->width())
    wanted.setHeight(area_->height());  // what can't go beside goes below
  frame->Fit(wanted.expandedTo(form->minimumSize()) + border);
  const QPoint middle = QRect({}, frame->Room().expandedTo(frame->size())).center() - frame->rect().center();
  frame->move(hasOwnFrame ? middle : QPoint());
  frame->show();
  Activate(form);
  if (first && first->isVisible()) first->setFocus();
}

Form* MdiMainWindow::OpenWindow(const QString& name) const {
  for (const QMdiSubWindow* frame : area_->subWindowList()) {
    auto* form = qobject_cast<Form*>(frame->widget());
    if (form && !form->isClosed_ && form->objectName() == name) return form;
  }
  return nullptr;
}

void MdiMainWindow::Activate(Form* form) {
  auto* frame = qobject_cast<QMdiSubWindow*>(form->parentWidget());
  if (!frame) return;
  if (frame->isMinimized()) frame->showNormal();  // it knows best where the keyboard was
  QWidget* last = form->focusWidget();
  area_->setActiveSubWindow(frame);
  FocusContent(form, last);
  QMetaObject::invokeMethod(
      form, [form] { BringOnView(form->focusWidget()); }, Qt::QueuedConnection);
}

Form* MdiMainWindow::ActiveForm() const {
  const QMdiSubWindow* frame = area_->currentSubWindow();
  return frame ? qobject_cast<Form*>(frame->widget()) : nullptr;
}

void MdiMainWindow::Tile(Qt::Orientation orientation) {
  QList<QMdiSubWindow*> frames = area_->subWindowList();
  frames.removeIf([](const QMdiSubWindow* frame) { return frame->isMinimized(); });
  const QSize all = area_->viewport()->size();
  const int count = std::max<int>(1, frames.size());
  const bool isRows = orientation == Qt::Horizontal;
  const QSize each = isRows ? QSize(all.width(), all.height() / count) : QSize(all.width() / count, all.height());
  for (int i = 0; i < frames.size(); ++i) {
    frames[i]->showNormal();
    frames[i]->setGeometry({isRows ? QPoint(0, i * each.height()) : QPoint(i * each.width(), 0), each});
  }
}

void MdiMainWindow::SetArrangingEnabled(bool enabled) {
  for (QAction* action : arranging_) action->setEnabled(enabled);
}

static QString Title(const QAction* menu) { return menu->text().remove('&'); }

void MdiMainWindow::BringForward(Form* form) {
  if (form == front_) return;
  if (front_) {
    for (QMenu* menu : front_->Menus()) menuBar()->removeAction(menu->menuAction());
    front_->Try([this] { front_->FormDeactivate(); });
  }
  front_ = form;
  for (const auto& [menu, title] : std::exchange(replaced_, {})) {
    menu->setText(title);
    menu->setVisible(true);
  }

  const QList<QAction*> own = menuBar()->actions();
  QStringList taken;
  if (form)
    for (QMenu* menu : form->Menus()) {
      menuBar()->insertAction(own.value(0), menu->menuAction());
      taken << Title(menu->menuAction());
    }
  for (QAction* menu : own) {
    if (!taken.contains(Title(menu))) continue;
    replaced_.emplace_back(menu, menu->text());
    menu->setText(Title(menu));  // also a hidden menu would answer to its letter
    menu->setVisible(false);
    for (QAction* item : menu->menu()->actions()) {  // their keys work all the same
      if (!item->shortcut().isEmpty()) addAction(item);
    }
  }
  if (form) form->Try([form] { form->FormActivate(); });
}

void MdiMainWindow::ListWindows() {
  for (QAction* action : windowMenu_->actions().mid(arranging_.size() + 1)) delete action;
  for (QMdiSubWindow* frame : area_->subWindowList()) {
    QAction* action = windowMenu_->addAction(frame->windowTitle(), [this, frame] { area_->setActiveSubWindow(frame); });
    action->setCheckable(true);
    action->setChecked(frame == area_->currentSubWindow());
  }
}
