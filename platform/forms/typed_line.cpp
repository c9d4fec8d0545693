#include "platform/forms/typed_line.h"

#include "platform/forms/binding.h"

QDate TypedDate(QString text) {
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

/// What stands in front of the time of day, of a spreadsheet's next cell, or of the mark that ends a sentence or a part
/// of it. Behind 02/09/19, the rest of an old date, the copied one is still to come.
static QString CopiedDate(const QString& text) {
  static const QRegularExpression kRest(",?\\s+\\d+:|(?<=\\d{4})[,;:.)]*([\\t\\r\\n]|$)");
  return text.trimmed().section(kRest, 0, 0);
}

double TypedNumber(const QString& text) {
  QString amount = CopiedAmount(text);
  if (amount.isEmpty()) amount = text;
  return TextToNumber(amount.remove(','));
}

bool IsFigure(const Column& column) { return column.type == 'N' || column.type == 'D'; }

/// Whether a column keeps a number but for rounding it to its decimals: it drops those that it has no room for.
static bool HasRoomFor(double number, const Column& column) try {
  constexpr double kHalf = 0.5 + 1e-3;  // doubles lie a little beside their decimal text
  return std::abs(FitTo(column, number).Number() - number) * std::pow(10, column.decimals) <= kHalf;
} catch (const std::exception&) {
  return false;
}

/// Whether a figure holds the digits and the point of another one, in their order.
static bool HasDigitsOf(const QString& figure, const QString& other) {
  qsizetype place = 0;
  return std::ranges::all_of(
      other, [&](QChar letter) { return letter == '-' || (place = figure.indexOf(letter, place) + 1) > 0; });
}

void KeepMark(QLineEdit* edit, const std::function<void()>& show) {
  const QString before = edit->text();
  const int start = edit->selectionStart(), length = edit->selectionLength(), cursor = edit->cursorPosition();
  show();
  if (!edit->hasFocus() || edit->text() != before) return;
  start < 0 ? edit->setCursorPosition(cursor) : edit->setSelection(start, length);
}

namespace {

/// Takes amounts and dates as they are typed, and one that is pasted without what stands around it. No part of a figure
/// is refused by itself, as what is typed around it would become another one.
class FigureValidator : public QValidator {
 public:
  FigureValidator(QLineEdit* edit, bool isDate)
      : QValidator(edit), isDate_(isDate), typed_(isDate ? "\\A[0-9/.-]*(?<!\\d{4}\\.)\\z" : "\\A[0-9.,()-]*\\z") {
    edit->installEventFilter(this);
  }

  State validate(QString& text, int& cursor) const override {
    if (typed_.match(text).hasMatch()) return Acceptable;
    const QString figure = isDate_ ? CopiedDate(text.left(cursor)) + text.mid(cursor) : CopiedAmount(text);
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

}  // namespace

TypedLine::TypedLine(QLineEdit* edit, Binding* field) : QObject(edit), edit_(edit), field_(field) {
  edit->installEventFilter(this);
  connect(edit, &QLineEdit::selectionChanged, this,
          [this] { isMarked_ = edit_->hasSelectedText() && edit_->selectedText() == edit_->text(); });
  connect(edit, &QLineEdit::textChanged, this, [this](const QString& text) {
    if (isMarked_ || text.isEmpty()) shown_.clear();
    behind_ = text.size() - edit_->cursorPosition();
  });
}

void TypedLine::TakeFigures() { edit_->setValidator(new FigureValidator(edit_, field_->TheColumn().type == 'D')); }

void TypedLine::Show(const std::function<void()>& show) {
  const QString before = edit_->text();
  KeepMark(edit_, show);
  shown_ = edit_->text();
  if (!edit_->hasFocus() || shown_ == before) return;
  edit_->selectAll();
  isNew_ = QApplication::mouseButtons();
}

bool TypedLine::LooksAsShown(const QString& amount) const {
  // Where a part of the old one was deleted, the rest belongs to the new one.
  if (shown_.isEmpty() || !HasDigitsOf(amount, shown_)) return false;
  // 95 behind the point of 1200.00 leaves its zeros over; nothing else may be.
  const QString rest = amount.section('.', 1).mid(field_->TheColumn().decimals);
  const bool hasMoreCents = rest.count('0') < rest.size() || (shown_.contains('.') && rest.size() > behind_);
  const bool isLonger = amount.size() > shown_.size() && amount.contains('.') == shown_.contains('.');
  const double number = TypedNumber(amount);
  return hasMoreCents || (isLonger && number != 0 && number == TypedNumber(shown_));
}

QString TypedLine::ProblemOfAmount(int length) const {
  const QString text = edit_->text().trimmed();
  if (text == shown_ || text.isEmpty()) return {};
  const Column& column = field_->TheColumn();
  const QString amount = CopiedAmount(text).remove(',');  // not 1234,56, which is neither 123,456 nor 1,234
  const qsizetype digits = amount.section('.', 0, 0).remove('-').size();
  const bool isTooLong = (length > 0 && digits > length) || !HasRoomFor(TypedNumber(text), column);
  return amount.isEmpty() || isTooLong || LooksAsShown(amount) ? QString("'%1' is not a valid amount").arg(text)
                                                               : QString();
}

bool TypedLine::eventFilter(QObject*, QEvent* event) {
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
      if (!edit_->isEnabled()) return false;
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

void TypedLine::Press(QMouseEvent* press) {
  const bool isDouble = press->type() == QEvent::MouseButtonDblClick && press->button() == Qt::LeftButton;
  // The menu of a right click pastes where the cursor happens to be.
  const bool isForMenu = press->button() == Qt::RightButton && IsFigureOnFile() && !edit_->hasSelectedText();
  givesWay_ = (std::exchange(isNew_, false) && !field_->IsPending()) || IsZero();
  edit_->event(press);
  if (givesWay_ || isForMenu || (isDouble && IsFigure(field_->TheColumn()))) edit_->selectAll();
  isHeld_ = isMarked_;
}

bool TypedLine::PasteOver(QEvent* paste) {
  const QString shown = edit_->text();
  field_->Put({});  // which isn't typing
  edit_->event(paste);
  if (edit_->text().isEmpty()) field_->Put(shown);
  return true;
}

bool TypedLine::IsFigureOnFile() const { return IsFigure(field_->TheColumn()) && !field_->IsPending(); }

bool TypedLine::IsZero() const {
  const QString text = edit_->text();
  const bool isAmount = field_->TheColumn().type == 'N' && !text.isEmpty();
  return (isAmount ? TypedNumber(text) == 0 : text == "0") && !edit_->isReadOnly() && !field_->IsPending();
}
