#include "platform/forms/form.h"

#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"

namespace {

bool IsEnter(const QKeyEvent* event) { return event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter; }

/// Some desktops have Enter press whatever has the focus, and a group box keeps it there. This carries the key on to
/// the form. Not the form itself, which may watch other things in its eventFilter. Held down, Enter counts once in
/// every window: else it would answer a question that has just come up.
class EnterCarrier : public QObject {
 public:
  explicit EnterCarrier(Form* form) : QObject(form), form_(form) { qApp->installEventFilter(this); }

 private:
  bool eventFilter(QObject* receiver, QEvent* event) override {
    const bool isPress = event->type() == QEvent::KeyPress;
    if (!isPress && event->type() != QEvent::KeyRelease) return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    if (!isPress) released_ = IsEnter(key) ? key->timestamp() : 0;
    const auto* control = qobject_cast<QWidget*>(receiver);
    if (!isPress || !IsEnter(key) || !control) return false;
    // Under X11 a repetition is a release and a press of the same moment, and Qt misses many of them.
    const bool isRepetition = key->isAutoRepeat() || (released_ > 0 && key->timestamp() == released_);
    if (isRepetition) return !qobject_cast<const QPlainTextEdit*>(control);  // a note gets its lines
    if (!form_->isAncestorOf(control)) return false;

    const auto* list = qobject_cast<const QComboBox*>(control);
    const bool isPickList = list && !list->isEditable();
    if (isPickList) {
      if (auto* cells = qobject_cast<QAbstractItemView*>(list->parentWidget()->parentWidget()))
        return cells->itemDelegate()->eventFilter(receiver, event), true;  // it ends the editing
    }
    const bool isCarriedOn = isPickList || qobject_cast<const QCheckBox*>(control) ||
                             qobject_cast<const QRadioButton*>(control) || qobject_cast<const QGroupBox*>(control);
    if (isCarriedOn) event->ignore();
    return isCarriedOn;
  }

  static inline quint64 released_ = 0;  // when Enter was, in whatever window, if that was the last key
  const Form* form_;
};

}  // namespace

Form::Form(const QString& caption) {
  setWindowTitle(caption);
  new EnterCarrier(this);
}
Form::~Form() = default;

QMenu* Form::AddMenu(const QString& title) {
  menus_.append(new QMenu(title, this));
  return menus_.last();
}

bool Form::Create() {
  auto* close = new QShortcut(this);
  close->setKeys({QKeySequence("Ctrl+W"), QKeySequence("Ctrl+F4")});
  close->setContext(Qt::WidgetWithChildrenShortcut);
  connect(close, &QShortcut::activated, this, &Form::Close);
  return Try([this] { FormCreate(); });
}

bool Form::Try(const std::function<void()>& step) {
  try {
    step();
    return true;
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()), windowTitle());
    return false;
  }
}

bool Form::Close() {
  auto* frame = qobject_cast<QMdiSubWindow*>(parentWidget());
  return frame ? frame->close() : close();
}

void Form::closeEvent(QCloseEvent* event) {
  if (isClosed_) return event->accept();
  // Minimised, it comes back: its field is left as ever, and what it asks or refuses is on view.
  auto* frame = qobject_cast<QMdiSubWindow*>(parentWidget());
  if (frame && frame->isMinimized()) MdiMainWindow::The()->Activate(this);
  if (!FormCloseQuery()) return event->ignore();
  isClosed_ = true;
  Try([this] { FormClose(); });
  event->accept();
  deleteLater();
  if (frame) frame->deleteLater();
}

void Form::keyPressEvent(QKeyEvent* event) {
  const bool isEnter = IsEnter(event);
  QAbstractButton* button = isEnter ? qobject_cast<QPushButton*>(focusWidget()) : nullptr;
  if (!button) button = isEnter ? defaultButton_ : event->key() == Qt::Key_Escape ? cancelButton_ : nullptr;
  if (button && button->isVisible() && button->isEnabled()) {
    if (!isEnter || LeaveFieldFor(button)) button->click();
  } else {
    QWidget::keyPressEvent(event);
  }
}

QPushButton* MakeButton(const QString& name, const QString& caption, QWidget* parent) {
  auto* button = new QPushButton(caption, parent);
  button->setObjectName(name);
  button->setAutoDefault(true);
  button->setFocusPolicy(Qt::TabFocus);
  return button;
}

bool LeaveFieldFor(QAbstractButton* button) {
  const QWidget* field = button->window()->focusWidget();
  if (field == button || !button->isVisible()) return true;
  button->setFocus();
  return button->isVisible() && button->isEnabled() && button->window()->focusWidget() != field;
}

bool FocusFirstField(QWidget* sheet, QWidget* before) {
  QWidget* start = before ? before : sheet;
  for (QWidget* widget = start->nextInFocusChain(); widget != start; widget = widget->nextInFocusChain()) {
    const bool takesFocus = (widget->focusPolicy() & Qt::TabFocus) && widget->isVisible() && widget->isEnabled();
    const bool turnsPages = qobject_cast<QTabWidget*>(widget) || qobject_cast<QTabBar*>(widget);
    if (!takesFocus || turnsPages || !sheet->isAncestorOf(widget)) continue;
    widget->setFocus(Qt::TabFocusReason);
    return true;
  }
  return false;
}

Form* Open(std::unique_ptr<Form> form) {
  if (!form->Create()) return nullptr;
  Form* shown = form.release();
  if (MdiMainWindow* main = MdiMainWindow::The())
    main->Show(shown);
  else
    shown->show();
  return shown;
}

void OpenModal(std::unique_ptr<Form> form) {
  if (!form->Create()) return;
  Form* shown = form.release();
  shown->setWindowFlag(Qt::Dialog);
  shown->setWindowModality(Qt::ApplicationModal);
  if (!shown->menus_.isEmpty() && shown->layout()) {
    auto* bar = new QMenuBar(shown);
    for (QMenu* menu : shown->menus_) bar->addMenu(menu);
    shown->layout()->setMenuBar(bar);
  }
  QEventLoop untilClosed;
  QObject::connect(shown, &QObject::destroyed, &untilClosed, &QEventLoop::quit);
  shown->show();
  untilClosed.exec();
}
