#include "platform/forms/binding.h"

#include "platform/files/windows1252.h"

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

/// A date as people type it: 31/12/2004, 31-12-2004, 31.12.2004 or 31122004.
static QDate TypedDate(QString text) {
  text.replace('.', '/').replace('-', '/');
  if (!text.contains('/') && text.size() >= 6) text.insert(4, '/').insert(2, '/');
  return TextToDate(text);
}

/// What an amount from a spreadsheet or a letter says, without euro sign, blanks and brackets, and with its minus in
/// front. Empty for other texts.
static QString CopiedAmount(const QString& text) {
  static const QRegularExpression kAmount(
      u"^[€\\s\u00a0]*(-?)[€\\s\u00a0]*((?:[1-9]\\d{0,2}(?:,\\d{3})+|\\d+)(?:\\.\\d*)?|\\.\\d+)[€\\s\u00a0]*$"_s);
  QString amount = text.trimmed();
  if (amount.endsWith('-')) amount = '-' + amount.chopped(1);
  if (amount.startsWith('(') && amount.endsWith(')')) amount = '-' + amount.sliced(1).chopped(1);
  const QRegularExpressionMatch match = kAmount.match(amount);
  return match.captured(1) + match.captured(2);
}

static double TypedNumber(const QString& text) {
  QString amount = CopiedAmount(text);
  if (amount.isEmpty()) amount = text;
  return TextToNumber(amount.remove(','));
}

/// A date or an amount, of which no part means anything by itself.
static bool IsFigure(const Column& column) { return column.type == 'N' || column.type == 'D'; }

/// Whether a column keeps a number but for rounding it to its decimals: it drops those that it has no room for.
static bool HasRoomFor(double number, const Column& column) try {
  constexpr double kHalf = 0.5 + 1e-3;  // doubles lie a little beside their decimal text
  return std::abs(FitTo(column, number).Number() - number) * std::pow(10, column.decimals) <= kHalf;
} catch (const std::exception&) {
  return false;
}

/// Runs what shows a text anew: the same one keeps its mark, and the cursor its place.
static void KeepMark(QLineEdit* edit, const std::function<void()>& show) {
  const QString before = edit->text();
  const int start = edit->selectionStart(), length = edit->selectionLength(), cursor = edit->cursorPosition();
  show();
  if (!edit->hasFocus() || edit->text() != before) return;
  start < 0 ? edit->setCursorPosition(cursor) : edit->setSelection(start, length);
}

Binding::Binding(QWidget* control, RowSet* rows, const QString& column)
    : QObject(control), control_(control), rows_(rows) {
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

View* Binding::ChangingView() const {
  auto* view = qobject_cast<View*>(rows_);
  return view && view->IsChanging() ? view : nullptr;
}

void Binding::Show() {
  if (rows_) Put(isBlank_ ? Value() : rows_->Get(column_.name));
}

void Binding::SetBlank(bool on) {
  if (on == isBlank_) return;
  isBlank_ = on;
  Show();
}

void Binding::Put(const Value& value) {
  const QScopedValueRollback displaying(isDisplaying_, true);
  isPending_ = false;
  Display(value);
}

void Binding::Write() {
  if (!isPending_ || !Problem().isEmpty()) return;
  if (View* view = ChangingView()) {
    isPending_ = false;
    view->Set(column_.name, Held());
  }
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

/// Takes amounts and dates as they are typed, and one that is pasted without what stands around it. No part of a figure
/// is refused by itself, as what is typed around it would become another one.
class FigureValidator : public QValidator {
 public:
  FigureValidator(QLineEdit* edit, bool isDate)
      : QValidator(edit), isDate_(isDate), typed_(isDate ? "\\A[0-9/.-]*\\z" : "\\A[0-9.,()-]*\\z") {
    edit->installEventFilter(this);
  }

  State validate(QString& text, int& cursor) const override {
    if (typed_.match(text).hasMatch()) return Acceptable;
    const QString figure = isDate_ ? text.trimmed().left(10) : CopiedAmount(text);  // without the time of day
    const bool isFigure = !figure.isEmpty() && typed_.match(figure).hasMatch();
    if (isTyping_ || !isFigure) return Invalid;  // a typed character never takes others away
    cursor += int(figure.size() - text.size());  // what stands behind it stays there
    text = figure;
    return Acceptable;
  }

  bool eventFilter(QObject*, QEvent* event) override {
    isTyping_ = event->type() == QEvent::KeyPress && !static_cast<QKeyEvent*>(event)->matches(QKeySequence::Paste);
    return false;
  }

 private:
  bool isDate_;
  QRegularExpression typed_;
  bool isTyping_ = false;
};

/// The line in which a field's text is typed. It marks what the next text is to take the place of: a figure typed
/// before, into or behind another one would become a third.
class TypedLine : public QObject {
 public:
  TypedLine(QLineEdit* edit, Binding* field) : QObject(edit), edit_(edit), field_(field) {
    edit->installEventFilter(this);
    connect(edit, &QLineEdit::selectionChanged, this,
            [this] { isMarked_ = edit_->hasSelectedText() && edit_->selectedText() == edit_->text(); });
    connect(edit, &QLineEdit::textChanged, this, [this](const QString& text) {
      if (isMarked_ || !text.startsWith(shown_)) shown_.clear();
    });
  }

  /// Runs what shows the column's value. Another one than before is marked when the keyboard is there already.
  void Show(const std::function<void()>& show) {
    const QString before = edit_->text();
    KeepMark(edit_, show);
    shown_ = edit_->text();
    if (!edit_->hasFocus() || shown_ == before) return;
    edit_->selectAll();
    isNew_ = QApplication::mouseButtons();
  }

  /// What is wrong with a typed amount. `length` limits its whole digits when it is above 0.
  QString ProblemOfAmount(int length) const {
    const QString text = edit_->text().trimmed();
    if (text == shown_ || text.isEmpty()) return {};
    const Column& column = field_->TheColumn();
    const QString amount = CopiedAmount(text).remove(',');  // not 1234,56, which is neither 123,456 nor 1,234
    const qsizetype digits = amount.section('.', 0, 0).remove('-').size();
    const bool isTooLong = (length > 0 && digits > length) || !HasRoomFor(TypedNumber(text), column);
    // 950 behind 1200.00 is no part of its cents.
    const bool hasMoreDecimals = amount.section('.', 1).size() > column.decimals;
    const bool goesOn = hasMoreDecimals && shown_.contains('.') && text.startsWith(shown_);
    return amount.isEmpty() || isTooLong || goesOn ? QString("'%1' is not a valid amount").arg(text) : QString();
  }

 private:
  bool eventFilter(QObject*, QEvent* event) override {
    switch (event->type()) {
      case QEvent::FocusOut:
        wasMarked_ = isMarked_;
        isNew_ = false;
        return false;
      case QEvent::FocusIn: {  // back from a title bar, a heading, or a window that was minimised
        const bool isBack = static_cast<QFocusEvent*>(event)->reason() == Qt::OtherFocusReason;
        if (isBack && (wasMarked_ || IsFigureOnFile())) edit_->selectAll();
        return false;
      }
      case QEvent::MouseButtonPress:
      case QEvent::MouseButtonDblClick:
        Press(static_cast<QMouseEvent*>(event));
        return true;
      case QEvent::MouseMove:
        return isHeld_;  // a hand that trembles marks no part
      case QEvent::MouseButtonRelease: {
        isHeld_ = false;
        const Qt::MouseButton button = static_cast<QMouseEvent*>(event)->button();
        if (!std::exchange(givesWay_, false) || button == Qt::RightButton) return false;
        // Qt would put the mark in place of what the user has marked in another program, to paste it here.
        return button == Qt::LeftButton || PasteOver(event);
      }
      case QEvent::Drop:
        return IsZero() && PasteOver(event);
      default:
        return false;
    }
  }

  void Press(QMouseEvent* press) {
    const bool isDouble = press->type() == QEvent::MouseButtonDblClick && press->button() == Qt::LeftButton;
    // The menu of a right click pastes where the cursor happens to be.
    const bool isForMenu = press->button() == Qt::RightButton && IsFigureOnFile() && !edit_->hasSelectedText();
    givesWay_ = (std::exchange(isNew_, false) && !field_->IsPending()) || IsZero();
    edit_->event(press);
    if (givesWay_ || isForMenu || (isDouble && IsFigure(field_->TheColumn()))) edit_->selectAll();
    isHeld_ = isMarked_;
  }

  /// Has what a middle click or drop pastes take the place of the text, if it can be pasted.
  bool PasteOver(QEvent* paste) {
    const QString shown = edit_->text();
    field_->Put({});  // which isn't typing
    edit_->event(paste);
    if (edit_->text().isEmpty()) field_->Put(shown);
    return true;
  }

  /// Nobody is typing it.
  bool IsFigureOnFile() const { return IsFigure(field_->TheColumn()) && !field_->IsPending(); }
  bool IsZero() const {
    const bool isAmount = field_->TheColumn().type == 'N' && !edit_->text().isEmpty() && !edit_->isReadOnly();
    return isAmount && IsFigureOnFile() && TypedNumber(edit_->text()) == 0;
  }

  QLineEdit* edit_;
  Binding* field_;
  QString shown_;           // as long as the text still begins with it
  bool isMarked_ = false;   // all of it
  bool wasMarked_ = false;  // when the keyboard went elsewhere
  bool isNew_ = false;      // it was shown by the press that is about to arrive
  bool givesWay_ = false;   // to what is typed after this click
  bool isHeld_ = false;     // the mark, while a button is down
};

class EditBinding : public Binding {
 public:
  EditBinding(QLineEdit* edit, RowSet* rows, const QString& column, int decimals, int length)
      : Binding(edit, rows, column),
        edit_(edit),
        decimals_(decimals < 0 ? TheColumn().decimals : decimals),
        limit_(length > 0 || IsFigure(TheColumn()) ? length
               : TheColumn().width > 0             ? TheColumn().width
                                                   : edit->maxLength()),
        line_(new TypedLine(edit, this)) {
    if (TheColumn().type == 'N') {
      edit->setValidator(new FigureValidator(edit, false));
      edit->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    } else if (TheColumn().type == 'D') {
      edit->setValidator(new FigureValidator(edit, true));
      edit->setPlaceholderText("dd/mm/yyyy");
      connect(edit, &QLineEdit::textEdited, this, &EditBinding::SetSlashes);
    }
    connect(edit, &QLineEdit::textChanged, this, [this] { Take(false); });
    Show();
  }

  Value Held() const override {
    const QString text = edit_->text().trimmed();
    if (text.isEmpty()) return {};
    if (TheColumn().type == 'N') return TypedNumber(text);
    if (TheColumn().type == 'D') return TypedDate(text);
    return InWindows1252(text);
  }

  QString Problem() const override {
    const QString text = edit_->text().trimmed();
    if (TheColumn().type == 'N') return line_->ProblemOfAmount(limit_);
    if (TheColumn().type != 'D' || text.isEmpty() || TypedDate(text).isValid()) return {};
    return QString("'%1' is not a valid date").arg(text);
  }

 protected:
  void Display(const Value& value) override {
    const bool isNumber = TheColumn().type == 'N' && !value.IsEmpty();
    const QString text = isNumber ? QString::number(value.Number(), 'f', decimals_) : value.Text();
    line_->Show([&] {
      if (!IsFigure(TheColumn())) edit_->setMaxLength(std::max(limit_, int(text.size())));
      edit_->setText(text);
      edit_->setCursorPosition(0);
    });
    length_ = text.size();
  }

 private:
  /// The slashes come by themselves, also for a dash or a dot.
  void SetSlashes(const QString& typed) {
    const bool isTypedAtEnd = typed.size() == length_ + 1 && edit_->cursorPosition() == typed.size();
    if (isTypedAtEnd) {
      QString text = typed;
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

int PlaceOf(const QComboBox* list, const Value& value) {
  for (int i = 0; i < list->count(); ++i) {
    if (list->itemData(i).toString() == value.Text()) return i;
  }
  return -1;
}

class ListBinding : public Binding {
 public:
  ListBinding(QComboBox* list, RowSet* rows, const QString& column) : Binding(list, rows, column), list_(list) {
    if (list->isEditable()) {
      list->setInsertPolicy(QComboBox::NoInsert);
      line_ = new TypedLine(list->lineEdit(), this);
      if (rows && !IsFigure(TheColumn())) list->lineEdit()->setMaxLength(TheColumn().width);
      if (TheColumn().type == 'N') list->setCompleter(nullptr);  // it would make 50 of 5
      connect(list, &QComboBox::currentTextChanged, this, [this] { Take(false); });
      connect(list, &QComboBox::activated, this, &Binding::Write);
    } else {
      QPalette palette = list->palette();
      palette.setBrush(QPalette::PlaceholderText, palette.text());
      list->setPalette(palette);
      connect(list, &QComboBox::currentIndexChanged, this, [this] { Take(true); });
    }
    Show();
  }

  Value Held() const override {
    const QString typed = InWindows1252(list_->currentText());
    const int place = list_->isEditable() ? list_->findText(typed, Qt::MatchFixedString) : list_->currentIndex();
    const QString text = place >= 0 ? list_->itemData(place).toString() : typed.trimmed();
    if (place < 0 && !list_->isEditable()) return Rows() ? Rows()->Get(TheColumn().name) : Value();
    return TheColumn().type == 'N' && !text.isEmpty() ? Value(TypedNumber(text)) : Value(text);
  }

  QString Problem() const override {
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
  const QSignalBlocker quiet(list);
  const auto fill = [&] {
    list->clear();
    for (const Item& item : items) list->addItem(item.caption, item.value.Text());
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
  if (auto* edit = list ? list->lineEdit() : qobject_cast<QLineEdit*>(control)) edit->selectAll();
}

/// The group's name, its label, is the question that the buttons answer.
static QAccessibleInterface* AsGroup(const QString& className, QObject* object) {
  if (className != ChoiceBox::staticMetaObject.className()) return nullptr;
  return new QAccessibleWidget(static_cast<QWidget*>(object), QAccessible::Grouping);
}

ChoiceBox::ChoiceBox(QWidget* parent) : QWidget(parent), buttons_(new QButtonGroup(this)) {
  QAccessible::installFactory(AsGroup);
  connect(buttons_, &QButtonGroup::idToggled, this, [this](int id, bool isOn) {
    if (!isOn) return;
    LeadFocusTo(buttons_->button(id));
    emit Changed();
  });
}

void ChoiceBox::SetItems(const Items& items) {
  const Value chosen = Chosen();
  qDeleteAll(buttons_->buttons());
  delete layout();
  items_ = items;
  int length = 0;
  for (const Item& item : items) length += item.caption.size() + 5;
  auto* line = new QBoxLayout(length > 60 ? QBoxLayout::TopToBottom : QBoxLayout::LeftToRight, this);
  line->setContentsMargins(0, 0, 0, 0);
  for (size_t i = 0; i < items.size(); ++i) {
    if (items[i].value.Text() == items[i].caption && items[i].caption.contains('&'))
      items_[i].value = QString(items[i].caption).remove('&');
    auto* button = new QRadioButton(Wrapped(items[i].caption), this);
    button->installEventFilter(this);
    buttons_->addButton(button, int(i));
    line->addWidget(button);
  }
  line->addStretch();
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
  buttons_->setExclusive(false);
  if (auto* chosen = buttons_->checkedButton()) chosen->setChecked(false);
  buttons_->setExclusive(true);
  if (!items_.empty()) LeadFocusTo(buttons_->button(0));
}

void ChoiceBox::LeadFocusTo(QAbstractButton* button) {
  for (QAbstractButton* one : Buttons()) one->setFocusPolicy(one == button ? Qt::StrongFocus : Qt::ClickFocus);
  setFocusProxy(button);
  if (button->isChecked() && isAncestorOf(QApplication::focusWidget())) button->setFocus();
}

/// An arrow key whose choice was refused would leave the focus on a button without the dot.
bool ChoiceBox::eventFilter(QObject* watched, QEvent* event) {
  QAbstractButton* chosen = buttons_->checkedButton();
  if (event->type() != QEvent::FocusIn || !chosen || watched == chosen) return false;
  const Qt::FocusReason reason = static_cast<QFocusEvent*>(event)->reason();
  if (reason == Qt::MouseFocusReason || reason == Qt::ShortcutFocusReason) return false;  // about to be chosen
  chosen->setFocus(reason);
  return true;
}
