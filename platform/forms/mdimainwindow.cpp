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
 protected:
  void focusInEvent(QFocusEvent* event) override {
    QMdiSubWindow::focusInEvent(event);
    const bool isPassing = event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason;
    if (!isPassing && widget() && widget()->isVisible()) FocusContent(widget(), widget()->focusWidget());
  }
};

}  // namespace

MdiMainWindow* MdiMainWindow::The() { return theMainWindow; }

MdiMainWindow::MdiMainWindow() : area_(new QMdiArea(this)), windowMenu_(new QMenu("&Window", this)) {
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
  // The area scrolls to what it has no room for, and its bars take some.
  const QSize least = form->minimumSizeHint().expandedTo(form->minimumSize()).grownBy(frame->contentsMargins());
  const QSize all = area_->size();
  const int bar = style()->pixelMetric(QStyle::PM_ScrollBarExtent);
  const bool hasRight = least.height() > all.height() || area_->verticalScrollBar()->isVisible();
  const bool hasBelow = least.width() > all.width() || area_->horizontalScrollBar()->isVisible();
  const QSize room = all - QSize(hasRight ? bar : 0, hasBelow ? bar : 0);
  frame->resize((wanted.expandedTo(form->minimumSize()) + border).boundedTo(room).expandedTo(least));
  const QPoint middle = QRect({}, room.expandedTo(frame->size())).center() - frame->rect().center();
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
  QWidget* last = form->focusWidget();
  if (frame->isMinimized()) frame->showNormal();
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
