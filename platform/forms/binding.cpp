/*
 * Ties the controls of a window to columns of the current row, in both directions. Show reads the
 * row and hands the value to Put, which has Display fill the control. A change by the user goes
 * through Take, which marks it as pending, and Write then stores what Held returns: at once for
 * ticks, choices and picked items, and when the view sends Posting for typed text. Each kind of
 * control supplies its own Held and Display, and Problem where its text can be wrong.
 */
#include "platform/forms/binding.h"

#include "platform/files/windows1252.h"
#include "platform/forms/typed_line.h"

// The length counts the space after each word: words of 30 and 31 letters share a line of exactly
// 62, while 30 and 32 are parted. A word longer than a line is left whole.
QString Wrapped(const QString& caption) {
  constexpr int kLine = 62;
  QString wrapped;
  qsizetype length = 0;
  for (const QString& word : caption.split(' ')) {
    const bool fits = length + word.size() <= kLine;
    if (length > 0) wrapped += fits ? ' ' : '\n';
    length = fits ? length + word.size() + 1 : word.size() + 1;
    wrapped += word;
  }
  return wrapped;
}

Binding::Binding(QWidget* control, RowSet* rows, const QString& column)
    : QObject(control), control_(control), rows_(rows) {
  // Without rows the control stands alone: Show and Write leave it as it is, and a change only
  // sends Typed.
  if (!rows) return;
  column_ = (*rows->TheColumns())[rows->TheColumns()->At(column)];
  connect(rows, &RowSet::CurrentChanged, this, &Binding::Show);
  if (auto* view = qobject_cast<View*>(rows)) {
    connect(view, &View::StateChanged, this, &Binding::Show);
    connect(view, &View::Posting, this, &Binding::Write);
    connect(view, &View::ColumnChanged, this, [this](const QString& changed) {
      if (changed == column_.name) Show();
    });
  }
}

// Null also for rows that are no view, which can be shown but not changed here.
View* Binding::ChangingView() const {
  auto* view = qobject_cast<View*>(rows_);
  return view && view->IsChanging() ? view : nullptr;
}

void Binding::Show() {
  if (rows_) Put(isBlank_ ? Value() : rows_->Get(column_.name));
}

// Blanking changes only what is in view: Put marks nothing as pending, so the row keeps its value.
void Binding::SetBlank(bool on) {
  if (on == isBlank_) return;
  isBlank_ = on;
  Show();
}

void Binding::Put(const Value& value) {
  // Filling a control sends the same signals as typing does. Take ignores them while this is set;
  // otherwise each value shown would count as a change by the user.
  const QScopedValueRollback displaying(isDisplaying_, true);
  isPending_ = false;
  Display(value);
}

void Binding::Write() {
  // Text with a problem stays pending and in view, so that it can still be corrected.
  if (!isPending_ || !Problem().isEmpty()) return;
  if (View* view = ChangingView()) {
    isPending_ = false;
    view->Set(column_.name, Held());
  }
  // The control now takes the form of the stored value: 5 typed for a column with two decimals
  // becomes 5.00. When no view is being changed, this puts the row's value back over what was
  // typed.
  Show();
}

void Binding::Take(bool atOnce) {
  if (isDisplaying_) return;
  isPending_ = rows_;
  if (atOnce && rows_)
    Write();
  else
    emit Typed();
}

namespace {

// A line for text, a figure or a date. Typed text stays pending until the view posts.
class EditBinding : public Binding {
 public:
  // Negative `decimals` means the column's own. Without a `length` the column's width limits the
  // text, or else what the edit already allows. A figure takes `length` as given, since there it
  // limits whole digits and not characters.
  EditBinding(QLineEdit* edit, RowSet* rows, const QString& column, int decimals, int length)
      : Binding(edit, rows, column),
        edit_(edit),
        decimals_(decimals < 0 ? TheColumn().decimals : decimals),
        limit_(length > 0 || IsFigure(TheColumn()) ? length
               : TheColumn().width > 0             ? TheColumn().width
                                                   : edit->maxLength()),
        line_(new TypedLine(edit, this)) {
    if (IsFigure(TheColumn())) line_->TakeFigures();
    if (TheColumn().type == 'N') {
      edit->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    } else if (TheColumn().type == 'D') {
      edit->setPlaceholderText("dd/mm/yyyy");
      connect(edit, &QLineEdit::textEdited, this, &EditBinding::SetSlashes);
    }
    connect(edit, &QLineEdit::textChanged, this, [this] { Take(false); });
    // Left to each derived class: while Binding's constructor runs, a call of Display wouldn't
    // reach the derived one, and its members wouldn't exist yet.
    Show();
  }

  Value Held() const override {
    const QString text = edit_->text().trimmed();
    if (text.isEmpty()) return {};
    if (TheColumn().type == 'N') return TypedNumber(text);
    if (TheColumn().type == 'D') return TypedDate(text);
    // Brought into the form in which a table will return it, so that row and table don't differ.
    return InWindows1252(text);
  }

  QString Problem() const override {
    const QString text = edit_->text().trimmed();
    if (TheColumn().type == 'N') return line_->ProblemOfAmount(limit_);
    // An empty date is no problem; Held makes an empty value of it.
    if (TheColumn().type != 'D' || text.isEmpty() || TypedDate(text).isValid()) return {};
    return QString("'%1' is not a valid date").arg(text);
  }

 protected:
  void Display(const Value& value) override {
    const bool isNumber = TheColumn().type == 'N' && !value.IsEmpty();
    const QString text = isNumber ? QString::number(value.Number(), 'f', decimals_) : value.Text();
    line_->Show([&] {
      // A stored text of 34 characters under a limit of 30 raises the limit to 34. Otherwise the
      // edit would cut it, and the next change would store the cut text.
      if (!IsFigure(TheColumn())) edit_->setMaxLength(std::max(limit_, int(text.size())));
      edit_->setText(text);
      edit_->setCursorPosition(0);
    });
    // SetSlashes compares with this, and setText doesn't send textEdited, so it must be kept up to
    // date here.
    length_ = text.size();
  }

 private:
  /// The slashes come by themselves, also for a dash or a dot.
  void SetSlashes(const QString& typed) {
    // Only for a single character added at the end. Whoever deletes a slash or changes the middle
    // is left alone.
    const bool isTypedAtEnd = typed.size() == length_ + 1 && edit_->cursorPosition() == typed.size();
    if (isTypedAtEnd) {
      QString text = typed;
      // "31" becomes "31/", "31/12" becomes "31/12/", and "1-" becomes "1/". The look at text[2]
      // keeps "1/1/2" from getting a slash within its year. A slash typed after one that came by
      // itself is dropped below.
      if (!text.back().isDigit())
        text.back() = '/';
      else if (text.size() == 2 || (text.size() == 5 && text[2] == '/'))
        text += '/';
      if (text.endsWith("//")) text.chop(1);
      if (text != typed) edit_->setText(text);
    }
    length_ = edit_->text().size();
  }

  QLineEdit* edit_;
  int decimals_;
  int limit_;  // of characters, or of an amount's whole digits
  TypedLine* line_;
  qsizetype length_ = 0;
};

// Spaces at either end are kept, unlike in an edit.
class MemoBinding : public Binding {
 public:
  MemoBinding(QPlainTextEdit* memo, RowSet* rows, const QString& column) : Binding(memo, rows, column), memo_(memo) {
    memo->setTabChangesFocus(true);
    connect(memo, &QPlainTextEdit::textChanged, this, [this] { Take(false); });
    Show();
  }
  Value Held() const override { return InWindows1252(memo_->toPlainText()); }

 protected:
  void Display(const Value& value) override { memo_->setPlainText(value.Text()); }

 private:
  QPlainTextEdit* memo_;
};

// A column of type L, or a tick without rows, holds true or false; other columns hold "Y" or "N",
// and there anything but "Y" is shown without a tick.
class TickBinding : public Binding {
 public:
  TickBinding(QCheckBox* tick, RowSet* rows, const QString& column) : Binding(tick, rows, column), tick_(tick) {
    connect(tick, &QCheckBox::toggled, this, [this] { Take(true); });
    Show();
  }
  Value Held() const override {
    if (!Rows() || TheColumn().type == 'L') return tick_->isChecked();
    return tick_->isChecked() ? "Y" : "N";
  }

 protected:
  void Display(const Value& value) override {
    tick_->setChecked(!Rows() || TheColumn().type == 'L' ? value.Logical() : value.Text() == "Y");
  }

 private:
  QCheckBox* tick_;
};

// Compares the stored values, not the captions; of two equal ones the first counts. -1 when there
// is none, which a QComboBox takes as no choice.
int PlaceOf(const QComboBox* list, const Value& value) {
  for (int i = 0; i < list->count(); ++i) {
    if (list->itemData(i).toString() == value.Text()) return i;
  }
  return -1;
}

// An editable list takes a caption or free text; any other takes only its items, but can still
// show a stored value that isn't among them.
class ListBinding : public Binding {
 public:
  ListBinding(QComboBox* list, RowSet* rows, const QString& column) : Binding(list, rows, column), list_(list) {
    if (list->isEditable()) {
      list->setInsertPolicy(QComboBox::NoInsert);
      line_ = new TypedLine(list->lineEdit(), this);
      if (rows && !IsFigure(TheColumn())) list->lineEdit()->setMaxLength(TheColumn().width);
      if (TheColumn().type == 'N') list->setCompleter(nullptr);  // it would make 50 of 5
      connect(list, &QComboBox::currentTextChanged, this, [this] { Take(false); });
      // Picking an item changes the text first, so Write finds it pending and stores it without
      // waiting for Posting.
      connect(list, &QComboBox::activated, this, &Binding::Write);
    } else {
      QPalette palette = list->palette();
      // A stored value that the list lacks is shown as the placeholder, and should look like any
      // other value instead of a grey hint.
      palette.setBrush(QPalette::PlaceholderText, palette.text());
      list->setPalette(palette);
      connect(list, &QComboBox::currentIndexChanged, this, [this] { Take(true); });
    }
    Show();
  }

  Value Held() const override {
    const QString typed = InWindows1252(list_->currentText());
    // Typing a caption in full counts as picking it, in upper or lower case, and gives the item's
    // value.
    const int place = list_->isEditable() ? list_->findText(typed, Qt::MatchFixedString) : list_->currentIndex();
    const QString text = place >= 0 ? list_->itemData(place).toString() : typed.trimmed();
    // With nothing picked the row's own value is returned, so that one the list lacks isn't
    // replaced by an empty one.
    if (place < 0 && !list_->isEditable()) return Rows() ? Rows()->Get(TheColumn().name) : Value();
    return TheColumn().type == 'N' && !text.isEmpty() ? Value(TypedNumber(text)) : Value(text);
  }

  QString Problem() const override {
    // A caption of the list needs no check as a number, since its item supplies the value.
    const bool isTyped =
        line_ && TheColumn().type == 'N' && list_->findText(list_->currentText(), Qt::MatchFixedString) < 0;
    return isTyped ? line_->ProblemOfAmount(0) : QString();
  }

 protected:
  void Display(const Value& value) override {
    const int place = PlaceOf(list_, value);
    if (place < 0) list_->setPlaceholderText(value.Text());
    if (!line_) return list_->setCurrentIndex(place);
    line_->Show([&] {
      list_->setCurrentIndex(place);
      // After setCurrentIndex, because going to -1 empties the line.
      if (place < 0) list_->setEditText(value.Text());
    });
  }

 private:
  QComboBox* list_;
  TypedLine* line_ = nullptr;  // of an editable list
};

class ChoiceBinding : public Binding {
 public:
  ChoiceBinding(ChoiceBox* choice, RowSet* rows, const QString& column)
      : Binding(choice, rows, column), choice_(choice) {
    connect(choice, &ChoiceBox::Changed, this, [this] { Take(true); });
    Show();
  }
  Value Held() const override { return choice_->Chosen(); }

 protected:
  void Display(const Value& value) override { choice_->Choose(value); }

 private:
  ChoiceBox* choice_;
};

}  // namespace

Binding* BindEdit(QLineEdit* edit, RowSet* rows, const QString& column, int decimals, int length) {
  return new EditBinding(edit, rows, column, decimals, length);
}
Binding* BindMemo(QPlainTextEdit* memo, RowSet* rows, const QString& column) {
  return new MemoBinding(memo, rows, column);
}
Binding* BindTick(QCheckBox* tick, RowSet* rows, const QString& column) { return new TickBinding(tick, rows, column); }
Binding* BindList(QComboBox* list, RowSet* rows, const QString& column, const Items& items) {
  // Before the binding is made, whose first Show looks for the row's value among the items.
  SetItems(list, items);
  return new ListBinding(list, rows, column);
}
Binding* BindChoice(ChoiceBox* choice, RowSet* rows, const QString& column) {
  return new ChoiceBinding(choice, rows, column);
}

void SetItems(QComboBox* list, const Items& items) {
  // The stored text stays in view while the list around it changes.
  const QString shown = list->currentIndex() < 0 ? list->placeholderText() : list->currentData().toString();
  const QString typed = list->isEditable() ? list->currentText() : QString();
  // Emptying and filling the list would otherwise reach the binding as changes by the user.
  const QSignalBlocker quiet(list);
  const auto fill = [&] {
    list->clear();
    for (const Item& item : items) list->addItem(item.caption, item.value.Text());
    // Looked up by value, since its place may be another now. One that is missing stays as the
    // placeholder, from which the next call can find it again.
    const int place = PlaceOf(list, shown);
    list->setPlaceholderText(shown);
    list->setCurrentIndex(place);
    if (list->isEditable()) list->setEditText(typed);
  };
  list->isEditable() ? KeepMark(list->lineEdit(), fill) : fill();
}

void FocusToType(QWidget* control) {
  control->setFocus(Qt::OtherFocusReason);
  const auto* list = qobject_cast<QComboBox*>(control);
  // All is selected so that typing replaces it. A list that isn't editable has no line and only
  // gets the focus.
  if (auto* edit = list ? list->lineEdit() : qobject_cast<QLineEdit*>(control)) edit->selectAll();
}

/// The group's name, its label, is the question that the buttons answer.
static QAccessibleInterface* AsGroup(const QString& className, QObject* object) {
  // Qt asks this for other classes too; null leaves them to their usual interface.
  if (className != ChoiceBox::staticMetaObject.className()) return nullptr;
  return new QAccessibleWidget(static_cast<QWidget*>(object), QAccessible::Grouping);
}

ChoiceBox::ChoiceBox(QWidget* parent) : QWidget(parent), buttons_(new QButtonGroup(this)) {
  QAccessible::installFactory(AsGroup);
  connect(buttons_, &QButtonGroup::idToggled, this, [this](int id, bool isOn) {
    // A new choice toggles two buttons, the old one off and the new one on. Only the second
    // counts, so Changed comes once, and not at all when a choice is cleared.
    if (!isOn) return;
    LeadFocusTo(buttons_->button(id));
    emit Changed();
  });
}

void ChoiceBox::SetItems(const Items& items) {
  // Read before items_ is replaced, because the checked button's id is a place in the old items.
  const Value chosen = Chosen();
  qDeleteAll(buttons_->buttons());
  delete layout();
  items_ = items;
  int length = 0;
  for (const Item& item : items) length += item.caption.size() + 5;
  // Captions of 20, 20 and 10 letters count as 65 and go below each other; two of 10 count as 30
  // and stay side by side.
  auto* line = new QBoxLayout(length > 60 ? QBoxLayout::TopToBottom : QBoxLayout::LeftToRight, this);
  line->setContentsMargins(0, 0, 0, 0);
  for (size_t i = 0; i < items.size(); ++i) {
    // An item whose value is just its caption must not store the mark of the shortcut key: "&Yes"
    // stands for "Yes".
    if (items[i].value.Text() == items[i].caption && items[i].caption.contains('&'))
      items_[i].value = QString(items[i].caption).remove('&');
    auto* button = new QRadioButton(Wrapped(items[i].caption), this);
    button->installEventFilter(this);
    buttons_->addButton(button, int(i));
    line->addWidget(button);
  }
  line->addStretch();
  // Putting the earlier choice back is no change by the user. Only this box is silenced; its
  // button group still leads the focus to the right button.
  const QSignalBlocker quiet(this);
  Choose(chosen);
}

Value ChoiceBox::Chosen() const {
  const int id = buttons_->checkedId();
  return id < 0 ? Value() : items_[id].value;
}

void ChoiceBox::Choose(const Value& value) {
  for (size_t i = 0; i < items_.size(); ++i) {
    if (items_[i].value.Text() == value.Text()) return buttons_->button(int(i))->setChecked(true);
  }
  // An exclusive group doesn't let its checked button be unchecked, so this is lifted for a
  // moment.
  buttons_->setExclusive(false);
  if (auto* chosen = buttons_->checkedButton()) chosen->setChecked(false);
  buttons_->setExclusive(true);
  // With nothing chosen, Tab still needs a button to stop at.
  if (!items_.empty()) LeadFocusTo(buttons_->button(0));
}

void ChoiceBox::LeadFocusTo(QAbstractButton* button) {
  // The Tab key stops at one button of the group only; the others take the focus by a click.
  for (QAbstractButton* one : Buttons()) one->setFocusPolicy(one == button ? Qt::StrongFocus : Qt::ClickFocus);
  setFocusProxy(button);
  // Moves the focus only within the box, so that showing another row doesn't draw it away from
  // another control.
  if (button->isChecked() && isAncestorOf(QApplication::focusWidget())) button->setFocus();
}

/// An arrow key whose choice was refused would leave the focus on a button without the dot.
bool ChoiceBox::eventFilter(QObject* watched, QEvent* event) {
  QAbstractButton* chosen = buttons_->checkedButton();
  // The chosen button must keep the focus that is handed to it below.
  if (event->type() != QEvent::FocusIn || !chosen || watched == chosen) return false;
  const Qt::FocusReason reason = static_cast<QFocusEvent*>(event)->reason();
  if (reason == Qt::MouseFocusReason || reason == Qt::ShortcutFocusReason) return false;  // about to be chosen
  chosen->setFocus(reason);
  return true;
}
