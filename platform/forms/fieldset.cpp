// How a FieldSet finds its controls again, and follows what the user does with them. fieldset_layout.cpp makes them.
#include "platform/forms/fieldset.h"

#include "platform/forms/page_tabs.h"
#include "platform/forms/sheet_scroller.h"
#include "platform/tables/database.h"

// Keeps the registered parts in one list and works on them by name: a call looks its names up
// through Find, then changes the control, its label or its binding. Column changes of the views
// come in through Follow, which refreshes bound controls before Changed goes out. Focus changes
// come in through FollowFocus, which writes the control that was left, then emits Left and
// Entered; the event filter holds this back while the mouse is down on a tick or option. Rows of
// other tables must be added before fields that name them are built.
static Items WithNone(Items items, bool isOptional) {
  if (isOptional) items.insert(items.begin(), Item(QString()));
  return items;
}

QColor BarredTextColor() {
  const bool isDark = QApplication::palette().color(QPalette::Window).lightnessF() < 0.5;
  return isDark ? "#cccccc" : "#333333";
}

FieldSet::FieldSet(std::shared_ptr<Database> database, RowSet* rows, int year, QObject* parent)
    : QObject(parent), database_(std::move(database)), rows_(rows), year_(year) {
  connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* now) { FollowFocus(now); });
  Follow(rows, {});
  for (const auto& [keys, step] : {std::pair("Ctrl+PgDown", 1), std::pair("Ctrl+PgUp", -1)}) {
    if (auto* window = qobject_cast<QWidget*>(parent))
      new QShortcut(
          QKeySequence(keys), window, this, [this, by = step] { TurnPage(by); }, Qt::WidgetWithChildrenShortcut);
  }
}

void FieldSet::AddRows(const QString& table, RowSet* rows) {
  otherRows_[table] = rows;
  Follow(rows, table + '.');
}

// Rows that aren't a View are passed over here, so they are missing from Views() and their column
// changes aren't announced. The prefix makes "SALES" of the table ACCINFO go out as
// "ACCINFO.SALES"; the window's own columns go out bare.
void FieldSet::Follow(RowSet* rows, const QString& prefix) {
  auto* view = qobject_cast<View*>(rows);
  if (!view) return;
  views_.push_back(view);
  connect(view, &View::ColumnChanged, this, [this, view, prefix](const QString& column) {
    for (const Part& part : parts_) {  // who hears of it finds the controls in step
      if (part.binding && part.binding->Rows() == view && part.binding->TheColumn().name == column)
        part.binding->Show();
    }
    emit Changed(prefix + column);
  });
}

void FieldSet::RefreshLists() {
  for (const auto& [list, field] : lists_) ::SetItems(list, ItemsOf(field));
}

// Duplicates go before the sort and are told apart by case, so "Bank" and "BANK" both stay. The
// empty choice is put in after sorting, which keeps it at the top.
Items FieldSet::ItemsOf(const Field& field) const {
  if (field.itemTable.isEmpty()) return WithNone(field.items, field.isOptional);
  View table(database_, field.itemTable);
  table.Open();
  QStringList texts;
  for (int i = 0; i < table.RowCount(); ++i) texts << table.RowAt(i).Text(field.itemColumn);
  texts.removeDuplicates();
  texts.sort(Qt::CaseInsensitive);
  return WithNone(fields::AsShown(texts), field.isOptional);
}

// The pointers stay valid while further parts are added, because parts_ is a list and not a
// vector. Several parts may answer to one name. A name that the year lacks gives an empty result,
// so loops over it do nothing.
std::vector<FieldSet::Part*> FieldSet::Find(const QString& name) {
  std::vector<Part*> found;
  for (Part& part : parts_) {
    if (part.names.contains(name, Qt::CaseInsensitive)) found.push_back(&part);
  }
  if (found.empty() && !passedOver_.contains(name))
    throw std::runtime_error(QString("The window has no field %1").arg(name).toStdString());
  return found;
}

void FieldSet::SetLocked(bool locked) {
  isLocked_ = locked;
  for (const Part& part : parts_) ApplyEnabled(part);
}

void FieldSet::ApplyEnabled(const Part& part) {
  // Labels, notes and page tabs aren't touched by the lock. A label follows isEnabled alone: with
  // the lock on, a bound control that is otherwise enabled is barred while its caption keeps its
  // normal colour.
  const bool canBeLocked =
      part.binding || qobject_cast<Grid*>(part.control) || qobject_cast<QPushButton*>(part.control);
  part.control->setEnabled(part.isEnabled && !(isLocked_ && canBeLocked));
  if (part.label) part.label->setEnabled(part.isEnabled);
}

void FieldSet::Enable(const QStringList& names, bool on) {
  for (const QString& name : names) {
    for (Part* part : Find(name)) {
      part->isEnabled = on;
      ApplyEnabled(*part);
    }
  }
}

void FieldSet::Show(const QStringList& names, bool on) {
  for (const QString& name : names) {
    for (Part* part : Find(name)) {
      // A page of a tab widget sits in a stack, and the stack sits in the tab widget. Such a page
      // is hidden through its tab, since the stack itself decides which page is visible.
      QWidget* stack = part->control->parentWidget();
      auto* pages = stack ? qobject_cast<QTabWidget*>(stack->parentWidget()) : nullptr;
      if (pages)
        pages->setTabVisible(pages->indexOf(part->control), on);
      else
        part->control->setVisible(on);
      if (part->label) part->label->setVisible(on);
    }
  }
}

void FieldSet::SetPartReadOnly(Part& part, bool on) {
  auto* edit = qobject_cast<QLineEdit*>(part.control);
  // Controls other than line edits are disabled instead, with darker or lighter text so that they
  // can still be read. This shares isEnabled with Enable(), so the later of the two calls wins.
  if (!edit) {
    QPalette readable = part.control->palette();
    readable.setColor(QPalette::Disabled, QPalette::ButtonText, BarredTextColor());
    readable.setColor(QPalette::Disabled, QPalette::Text, BarredTextColor());
    if (on) part.control->setPalette(readable);
    part.isEnabled = !on;
    return ApplyEnabled(part);
  }
  QPalette palette;
  if (on) palette.setBrush(QPalette::Base, palette.window());
  edit->setPalette(palette);
  edit->setReadOnly(on);
  // A read-only line edit stays enabled: a click still gets into it, for instance to copy its
  // text, but Tab passes it by.
  edit->setFocusPolicy(on ? Qt::ClickFocus : Qt::StrongFocus);
}

void FieldSet::SetReadOnly(const QStringList& names, bool on) {
  for (const QString& name : names) {
    for (Part* part : Find(name)) SetPartReadOnly(*part, on);
  }
}

void FieldSet::SkipByTab(const QStringList& names, bool on) {
  for (const QString& name : names) {
    for (Part* part : Find(name)) part->control->setFocusPolicy(on ? Qt::ClickFocus : Qt::StrongFocus);
  }
}

void FieldSet::Mark(const QStringList& names, bool on) {
  QPalette palette;
  if (on) palette.setColor(QPalette::Text, Qt::red);
  for (const QString& name : names) {
    for (Part* part : Find(name)) part->control->setPalette(palette);
  }
}

void FieldSet::Blank(const QStringList& names, bool on) {
  for (const QString& name : names) {
    for (Part* part : Find(name)) part->binding->SetBlank(on);
  }
}

void FieldSet::SetItems(const QString& name, const Items& items) {
  for (Part* part : Find(name)) {
    if (auto* list = qobject_cast<QComboBox*>(part->control)) ::SetItems(list, WithNone(items, part->isOptional));
    // Choices get the items as given, without the empty one that an optional list has. Their new
    // buttons need the event filter again.
    if (auto* choice = qobject_cast<ChoiceBox*>(part->control)) {
      choice->SetItems(items);
      WatchClicksOn(choice);
    }
    // Typed text that is still waiting to be written would be lost if the column's value were
    // shown over it.
    if (part->binding && !part->binding->IsPending()) part->binding->Show();
  }
}

void FieldSet::Focus(const QString& name) {
  QWidget* control = Control(name);
  if (!control) return;
  // Climbs to the top of the window and turns every set of pages on the way, so that a control on
  // a page within a page comes into view.
  for (QWidget* inner = control; inner->parentWidget(); inner = inner->parentWidget()) {
    QWidget* stack = inner->parentWidget();
    if (auto* pages = dynamic_cast<PageTabs*>(stack->parentWidget())) pages->TurnTo(inner);
  }
  BringOnView(control);  // the focus may be there already
  FocusToType(control);
}

void FieldSet::TurnPage(int step) {
  PageTabs* turned = nullptr;
  // The layout registers inner pages before outer ones, so the first that holds the focus is the
  // innermost. If none holds it, the last visible one in the list is turned.
  for (const Part& part : parts_) {  // pages within a page come before the pages around them
    auto* pages = dynamic_cast<PageTabs*>(part.control);
    if (!pages || !pages->isVisible()) continue;
    turned = pages;
    if (pages->isAncestorOf(QApplication::focusWidget())) break;
  }
  if (!turned)  // the fields may stand on one of the window's own pages
    turned = dynamic_cast<PageTabs*>(parent()->findChild<QTabWidget*>(QString(), Qt::FindDirectChildrenOnly));
  if (turned) turned->TurnBy(step);
}

QWidget* FieldSet::Control(const QString& name) const {
  const auto found = const_cast<FieldSet*>(this)->Find(name);
  return found.empty() ? nullptr : found[0]->control;
}

Value FieldSet::Held(const QString& name) const {
  const auto found = const_cast<FieldSet*>(this)->Find(name);
  return found.empty() || !found[0]->binding ? Value() : found[0]->binding->Held();
}

void FieldSet::Put(const QString& name, const Value& value) {
  for (Part* part : Find(name)) {
    if (part->binding && !part->binding->Rows()) part->binding->Put(value);
  }
}

// Starts from the stored row and lays sound typed text over it, without writing anything. With
// "31/02/2004" typed in a date, the draft keeps the date that the column has.
Row FieldSet::Draft() const {
  Row row = rows_->Current();
  for (const Part& part : parts_) {
    const Binding* binding = part.binding;
    if (binding && binding->Rows() == rows_ && binding->IsPending() && binding->Problem().isEmpty())
      row.Set(binding->TheColumn().name, binding->Held());
  }
  return row;
}

std::optional<Fault> FieldSet::Problem() const {
  // What is barred or hidden, and not just on another page, can't be mended, and doesn't apply.
  const auto isOffered = [this](const QWidget* control) {
    const bool isEnabled = control->isEnabled();
    for (; control && control != parent(); control = control->parentWidget()) {
      if (control->isHidden() && !qobject_cast<QStackedWidget*>(control->parentWidget())) return false;
    }
    return isEnabled;
  };
  for (const Part& part : parts_) {
    // The last name is the column, or the control's own name without one, as group captions are
    // put in front: {"Address:", "LEND_AD1"} gives "LEND_AD1".
    if (part.binding && !part.binding->Problem().isEmpty() && isOffered(part.control))
      return Fault{part.binding->Problem(), part.names.last()};
  }
  return {};
}

void FieldSet::Write() {
  for (const Part& part : parts_) {
    if (part.binding) part.binding->Write();
  }
}

void FieldSet::WatchClicksOn(QWidget* control) {
  if (qobject_cast<QCheckBox*>(control)) control->installEventFilter(this);
  for (auto* option : control->findChildren<QRadioButton*>()) option->installEventFilter(this);
}

/// The field before a tick or option is left only when the click is whole: a message on leaving it would swallow it.
bool FieldSet::eventFilter(QObject* watched, QEvent* event) {
  // Qt delivers FocusIn before it emits focusChanged, so pressed_ is set by the time FollowFocus
  // hears of the new focus and lets it wait.
  if (event->type() == QEvent::FocusIn && static_cast<QFocusEvent*>(event)->reason() == Qt::MouseFocusReason)
    pressed_ = static_cast<QAbstractButton*>(watched);
  if (event->type() != QEvent::MouseButtonRelease || watched != pressed_) return false;
  // Emptied first, or FollowFocus would turn back at once. The pointer is guarded because writing
  // the earlier field can run code that deletes this button.
  const QPointer<QAbstractButton> button = std::exchange(pressed_, nullptr);
  const bool isClick = button->isDown();
  // With the button up, Qt's own handling of this release makes no second click. isClick has kept
  // whether the mouse was still over it.
  button->setDown(false);
  FollowFocus(button);
  if (!button) return true;  // its options were made anew
  // A widget counts as its own ancestor here, which covers a tick; an option is found below its
  // choice box. If the focus was sent elsewhere meanwhile, the click is dropped.
  const bool isStillThere = entered_ && entered_->isAncestorOf(button) && button->isVisible();
  if (isClick && isStillThere) button->click();
  return !button;
}

void FieldSet::FollowFocus(QWidget* now) {
  if (now && now == pressed_) return;
  pressed_ = nullptr;
  // A message or another window takes the focus without the control being left.
  const auto* window = qobject_cast<QWidget*>(parent());
  if (!now || !window || !(now == window || window->isAncestorOf(now))) return;
  // Climbs from the focused widget to the registered control around it: from an option to its
  // choice box, from a cell editor to its grid. Moving within one of these isn't leaving it.
  const auto ownerOf = [&](QWidget* widget) -> Part* {
    for (; widget; widget = widget->parentWidget()) {
      for (Part& part : parts_) {
        if (part.control == widget && (part.binding || qobject_cast<Grid*>(widget))) return &part;
      }
    }
    return nullptr;
  };
  Part* part = ownerOf(now);
  QWidget* before = entered_;
  if (before == (part ? part->control : nullptr)) return;
  // Set before anything is written, because writing or a listener to Left may move the focus and
  // bring control back here. Entered then goes out only if this control is still the current one.
  entered_ = part ? part->control : nullptr;
  if (Part* left = ownerOf(before)) {
    if (left->binding) left->binding->Write();
    emit Left(left->names.last());
  }
  if (part && entered_ == part->control) emit Entered(part->names.last());
}
