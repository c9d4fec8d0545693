// How a FieldSet makes controls and labels of a list of fields, and lays them out.
#include "platform/forms/fieldset.h"
#include "platform/forms/memo.h"
#include "platform/forms/page_tabs.h"

// Widths in characters: a few steps, so that the controls of a panel line up.
static constexpr int kShort = 13, kMedium = 24, kLong = 32, kLabel = 44, kWhole = 64;

// A width in pixels: with an average letter of 7 pixels, 13 characters give 7 * 13 + 12 = 103.
static int WidthOf(const QWidget* widget, int characters) {
  return widget->fontMetrics().averageCharWidth() * characters + 12;
}

static void Limit(QPlainTextEdit* memo, int length) {
  // Setting the shortened text emits textChanged again; that second pass finds the length in order
  // and stops. The cursor has to be moved because setPlainText puts it at the start.
  QObject::connect(memo, &QPlainTextEdit::textChanged, memo, [memo, length] {
    if (memo->toPlainText().size() <= length) return;
    memo->setPlainText(memo->toPlainText().left(length));
    memo->moveCursor(QTextCursor::End);
  });
}

/// Makes capitals of what is typed.
class Capitals : public QValidator {
 public:
  using QValidator::QValidator;
  // The line edit takes over the changed text. Letters are replaced one for one, so the cursor's
  // place stays right, and nothing is ever refused.
  State validate(QString& text, int&) const override {
    for (QChar& letter : text) letter = letter.toUpper();
    return Acceptable;
  }
};

/// One height for every control of a single line, so that the lines of panels side by side meet.
static int LineHeight() {
  // Measured once, at the first call, which needs a running QApplication; a later change of font
  // doesn't alter it.
  static const int height = QComboBox().sizeHint().height();
  return height;
}

/// A control that is a line high, or as much higher as its text needs: a minimum height would let it be squeezed.
template <class Control>
class LineOrMore : public Control {
 public:
  using Control::Control;
  QSize minimumSizeHint() const override { return Control::minimumSizeHint().expandedTo({0, LineHeight()}); }
};

/// What a screen reader calls a control that no label stands for.
static void SetSpokenName(QWidget* control, QStringList words) {
  // Empty and repeated words go, and so do key marks: {"&Sales", "2004", ""} is spoken as "Sales
  // 2004".
  words.removeAll(QString());
  words.removeDuplicates();
  control->setAccessibleName(words.join(' ').remove('&'));
  // A list goes by what it shows.
  if (qobject_cast<QComboBox*>(control)) control->setAccessibleDescription(control->accessibleName());
}

QWidget* FieldSet::Build(const FieldList& fields) {
  auto* panel = new QWidget;
  auto* grid = new QGridLayout(panel);
  Fill(grid, fields);
  // The row after the last one takes up spare height, which keeps the fields together at the top.
  grid->setRowStretch(grid->rowCount(), 1);
  return panel;
}

// The result points into the list passed in, which must outlive it. Fields left out are noted by
// name, so that asking for them later isn't an error.
std::vector<const Field*> FieldSet::OfTheYear(const FieldList& fields) {
  std::vector<const Field*> shown;
  for (const Field& field : fields) {
    if (IsOfTheYear(field))
      shown.push_back(&field);
    else
      PassOver(field);
  }
  return shown;
}

bool FieldSet::IsOfTheYear(const Field& field) const { return field.firstYear <= year_ && year_ <= field.lastYear; }

// Column 0 holds labels and column 1 the controls, which reach into column 2, where spare width
// goes. Wide controls span all three. A new grid already counts one row, so the first field stands
// in row 1.
void FieldSet::Fill(QGridLayout* grid, const FieldList& fields) {
  grid->setColumnStretch(2, 1);
  std::vector<QGridLayout*> tables;
  for (const Field* field : OfTheYear(fields)) {
    int line = grid->rowCount();
    if (field->kind == Field::Kind::Lines) {
      QLabel* label = nullptr;
      for (const Field* part : OfTheYear(field->fields)) {
        QWidget* edit = MakeControl(*part);
        // MakeControl registers its field last, so the back of parts_ is the control just made.
        parts_.back().names.prepend(field->caption);  // all lines answer to the caption
        // The visible label belongs to the first line that the year has; the lines below it get
        // the caption as a spoken name.
        if (label) {
          SetSpokenName(edit, {field->caption});
        } else {
          label = MakeLabel(*field, edit);
          SetLabel(edit, label);
          grid->addWidget(label, line, 0);
        }
        grid->addWidget(edit, line++, 1, 1, 2, Qt::AlignLeft);
      }
      continue;
    }
    QWidget* control = MakeControl(*field);
    if (field->kind == Field::Kind::Table) tables.push_back(static_cast<QGridLayout*>(control->layout()));
    // A line is judged by its first field, so it must have at least one.
    const bool isLine = field->kind == Field::Kind::Line,
               isOfBoxes = isLine && field->fields[0].kind == Field::Kind::Box;
    // This relies on the order of Kind: grids, notes, boxes, tables and pages take the whole
    // width. Buttons and ordinary lines don't; a line that begins with a box does.
    const bool isWide =
        isOfBoxes || (field->kind >= Field::Kind::Grid && field->kind != Field::Kind::Button && !isLine);
    const bool hasOwnCaption = field->kind == Field::Kind::Tick || field->kind == Field::Kind::Button;
    if (isWide || (hasOwnCaption && field->caption.size() > kLabel)) {
      grid->addWidget(control, line, 0, 1, 3);
      continue;
    }
    if (!hasOwnCaption) {
      // With a font 16 pixels high the limit is 2 * 16 + 8 = 40: the label of a taller control
      // stands at its top, other labels in the middle.
      const bool isTall = control->sizeHint().height() > 2 * control->fontMetrics().height() + 8;
      QLabel* label = MakeLabel(*field, control);
      SetLabel(control, label);
      grid->addWidget(label, line, 0, isTall ? Qt::AlignTop : Qt::AlignVCenter);
    }
    grid->addWidget(control, line, 1, 1, 2, Qt::AlignLeft);
  }
  if (tables.empty()) return;
  // The controls of a table stand below those around it.
  tables.push_back(grid);
  int width = 0;
  // Finds the widest entry of column 0 in this grid and the tables directly in it, and gives all
  // of them that width: 80 and 120 both become 120. An item that also covers column 1 is wide and
  // doesn't count.
  for (QGridLayout* one : tables) {
    for (int line = 0; line < one->rowCount(); ++line) {
      const QLayoutItem* item = one->itemAtPosition(line, 0);
      if (item && item != one->itemAtPosition(line, 1)) width = std::max(width, item->sizeHint().width());
    }
  }
  for (QGridLayout* one : tables) one->setColumnMinimumWidth(0, width);
}

void FieldSet::FillTable(QGridLayout* grid, const Field& table) {
  QSet<int> filled;
  for (const Field* field : OfTheYear(table.fields)) {
    // The first line lands in row 1, as an empty grid reports one row. Row 0 stays free for the
    // titles, which are added at the end.
    const int line = grid->rowCount();
    if (field->kind != Field::Kind::Line) {
      grid->addWidget(MakeControl(*field), line, 0, 1, -1);
      continue;
    }
    auto* label = new QLabel(field->caption);
    // The caption is registered as a control of its own, so Relabel and Show reach it by its text.
    Register(*field, label);
    grid->addWidget(label, line, 0);
    for (size_t i = 0; i < field->fields.size(); ++i) {
      const Field& cell = field->fields[i];
      // An empty field is a gap: nothing is made, but the cells after it keep their columns.
      if (cell.column.isEmpty() && cell.caption.isEmpty()) continue;
      if (!IsOfTheYear(cell)) {
        PassOver(cell);
        continue;
      }
      const bool isTick = cell.kind == Field::Kind::Tick;
      QWidget* control = MakeControl(cell);
      const Field& before = field->fields[i > 0 ? i - 1 : 0];
      // A note right before a cell describes it better than the column's title does. For
      // {Note("Sales"), Edit(...)} the edit is spoken with "Sales"; otherwise the title at the
      // same index is used, or nothing if there are too few titles.
      const QString title = before.kind == Field::Kind::Note ? before.caption : table.titles.value(int(i));
      if (cell.kind != Field::Kind::Note) SetSpokenName(control, {field->caption, title, cell.caption});
      grid->addWidget(control, line, int(i) + 1, isTick ? Qt::AlignHCenter : Qt::AlignLeft);
      parts_.back().names.prepend(field->caption);  // the whole line answers to its caption
      filled << int(i) + 1;
    }
  }
  for (int i = 1; i <= table.titles.size(); ++i) {
    // A title is left out when no line has a cell in its column, for instance because the year
    // lacks those fields.
    if (filled.contains(i)) grid->addWidget(new QLabel(table.titles[i - 1]), 0, i, Qt::AlignHCenter);
  }
  grid->setColumnStretch(grid->columnCount(), 1);
}

/// A long caption takes several lines.
static void SetCaption(QLabel* label, const QString& text) {
  label->setText(text);
  // 43 characters make 43 / 44 + 1 = 1 line, 44 make 2 and 100 make 3.
  const int lines = int(text.size()) / kLabel + 1;
  label->setWordWrap(lines > 1);
  // Relabel comes here with labels that may have been fixed for a longer text, so the old limits
  // are lifted first.
  label->setMinimumSize(0, 0);
  label->setMaximumWidth(QWIDGETSIZE_MAX);
  if (lines == 1) return;
  // The text's width is shared among the lines, with some room to spare because words are wrapped
  // whole: 600 pixels in 3 lines give 200 and the extra.
  label->setFixedWidth(label->fontMetrics().horizontalAdvance(text) / lines + WidthOf(label, 5));
  label->setMinimumHeight(label->heightForWidth(label->width()));  // the grid would go by the width of the column
}

QLabel* FieldSet::MakeLabel(const Field& field, QWidget* control) {
  auto* label = new QLabel;
  SetCaption(label, field.caption);
  label->setBuddy(control);
  return label;
}

// Containers make their contents before they are registered themselves. Callers rely on this when
// they take the back of parts_, and TurnPage when it looks for the innermost pages.
QWidget* FieldSet::MakeControl(const Field& field) {
  QWidget* control = nullptr;
  switch (field.kind) {
    case Field::Kind::Note: {
      auto* note = new LineOrMore<QLabel>(field.caption);
      note->setWordWrap(true);
      control = note;
      break;
    }
    case Field::Kind::Button: {
      QPushButton* button = MakeButton(field.name, field.caption);
      connect(button, &QPushButton::clicked, this, [this, button, name = field.name] {
        if (LeaveFieldFor(button)) emit Clicked(name);
      });
      control = button;
      break;
    }
    case Field::Kind::Line: {
      control = new QWidget;
      auto* line = new QHBoxLayout(control);
      line->setContentsMargins(0, 0, 0, 0);
      for (const Field* part : OfTheYear(field.fields)) {
        QWidget* inner = MakeControl(*part);
        if (part->kind != Field::Kind::Tick && part->kind < Field::Kind::Grid && !part->caption.isEmpty()) {
          QLabel* label = MakeLabel(*part, inner);
          SetLabel(inner, label);
          line->addWidget(label);
        } else if (part->kind < Field::Kind::Grid) {
          SetSpokenName(inner, {field.caption, part->caption});
        }
        line->addWidget(inner, 0, part->kind == Field::Kind::Box ? Qt::AlignTop : Qt::Alignment());
        // The first control inside stands for the line, so the key of the line's label and focus
        // given to the line lead there.
        if (!control->focusProxy()) control->setFocusProxy(inner);
      }
      line->addStretch();
      break;
    }
    case Field::Kind::Box: {
      auto* box = new QGroupBox(field.caption);
      Fill(new QGridLayout(box), field.fields);
      control = box;
      break;
    }
    case Field::Kind::Table: {
      control = new QWidget;
      auto* grid = new QGridLayout(control);
      grid->setContentsMargins(0, 0, 0, 0);
      FillTable(grid, field);
      break;
    }
    case Field::Kind::Pages: {
      auto* pages = new PageTabs;
      for (const Field* page : OfTheYear(field.fields)) {
        QWidget* sheet = Build(page->fields);
        pages->addTab(sheet, page->caption);
        // A page is registered by its title, so that Show can hide its tab and Focus can find it.
        Register(*page, sheet);
      }
      control = pages;
      break;
    }
    default:
      return MakeBound(field);
  }
  Register(field, control);
  return control;
}

QWidget* FieldSet::MakeBound(const Field& field) {
  // "ACCINFO.SALES" gives the table "ACCINFO" and the column "SALES"; "LEND_NAM" gives an empty
  // table, which means the window's own rows.
  const QString table = field.column.section('.', 0, -2);
  const QString column = field.column.section('.', -1);
  if (field.kind == Field::Kind::Grid) {
    auto* grid = new Grid;
    // A grid's column is the name of its table. at() throws if AddRows hasn't been called for it,
    // as it does below for a bound column of another table.
    grid->SetRows(otherRows_.at(field.column), field.gridColumns);
    grid->SetEditable(!field.isReadOnly);
    const int bar = grid->style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    // Wide enough for the columns at their present widths, a vertical scroll bar and the frame on
    // both sides.
    grid->setMinimumWidth(grid->horizontalHeader()->length() + bar + 2 * grid->frameWidth());
    Register(field, grid);
    return grid;
  }
  // Without a column there are no rows, and the binding keeps the value itself. No column will
  // announce a change then, so its Typed goes out as Changed, under the field's own name.
  RowSet* rows = column.isEmpty() ? nullptr : table.isEmpty() ? rows_ : otherRows_.at(table);
  QWidget* control = nullptr;
  Binding* binding = nullptr;
  switch (field.kind) {
    case Field::Kind::Memo: {
      auto* memo = new MemoEdit;
      memo->setMinimumSize(WidthOf(memo, kLong), memo->fontMetrics().lineSpacing() * 4 + 10);
      memo->setMaximumHeight(memo->fontMetrics().lineSpacing() * 8);
      binding = BindMemo(memo, rows, column);
      if (field.length > 0) Limit(memo, field.length);
      control = memo;
      break;
    }
    case Field::Kind::Tick: {
      auto* tick = new LineOrMore<QCheckBox>(Wrapped(field.caption));
      binding = BindTick(tick, rows, column);
      control = tick;
      break;
    }
    case Field::Kind::Choice: {
      auto* choice = new LineOrMore<ChoiceBox>;
      choice->SetItems(ItemsOf(field));
      binding = BindChoice(choice, rows, column);
      control = choice;
      break;
    }
    case Field::Kind::List:
    case Field::Kind::Pick: {
      auto* list = new LineOrMore<QComboBox>;
      list->setEditable(field.kind == Field::Kind::List);
      binding = BindList(list, rows, column, ItemsOf(field));
      if (field.isUpper && list->isEditable()) list->setValidator(new Capitals(list));
      const int width = std::max(binding->TheColumn().width, field.length) + 4;
      // Widths go up in steps of 24, 32, 44 and 64: a column of 20 makes 24 and gets 24, one of 30
      // makes 34 and gets 32, one of 40 makes 44 and gets 44.
      const int characters = width <= kMedium ? kMedium : width <= 36 ? kLong : width <= kWhole ? kLabel : kWhole;
      // The width of a number says nothing about the texts that stand for it.
      list->setSizeAdjustPolicy(binding->TheColumn().type == 'N' ? QComboBox::AdjustToContents
                                                                 : QComboBox::AdjustToMinimumContentsLengthWithIcon);
      list->setMinimumWidth(WidthOf(list, characters));
      // The field is copied because the lists it came from may be gone when RefreshLists reads the
      // table again.
      if (!field.itemTable.isEmpty()) lists_.push_back({list, field});
      control = list;
      break;
    }
    default: {
      auto* edit = new LineOrMore<QLineEdit>;
      binding = BindEdit(edit, rows, column, field.decimals, field.length);
      if (field.isUpper) edit->setValidator(new Capitals(edit));
      const Column& shown = binding->TheColumn();
      const int width = rows ? shown.width : field.length;
      // Numbers and dates are short whatever their width. Texts get 13 characters up to a width of
      // 10, 24 up to 20, and 32 beyond; the rest scrolls within the edit.
      const bool isShort = shown.type != 'C' || width <= 10;
      edit->setFixedWidth(WidthOf(edit, isShort ? kShort : width <= 20 ? kMedium : kLong));
      control = edit;
    }
  }
  if (rows)
    connect(binding, &Binding::Typed, this, [this, name = field.column] { emit Typed(name); });
  else
    connect(binding, &Binding::Typed, this, [this, name = field.name] { emit Changed(name); });
  Register(field, control, binding);
  WatchClicksOn(control);
  // Must follow Register, since it works on the part just added.
  if (field.isReadOnly) SetPartReadOnly(parts_.back(), true);
  return control;
}

// The order of names matters: the first becomes the object name, and the last is what Left,
// Entered and Problem report. From Note on, the caption is a name too, without its key mark.
void FieldSet::Register(const Field& field, QWidget* control, Binding* binding) {
  QStringList names = {field.name, field.column};
  if (field.kind >= Field::Kind::Note) names << QString(field.caption).remove('&');
  names.removeAll(QString());
  control->setObjectName(names.value(0));
  if (!field.hint.isEmpty()) control->setToolTip(field.hint);
  parts_.push_back({.names = names, .control = control, .binding = binding, .isOptional = field.isOptional});
}

// Does nothing unless the control has been registered before.
void FieldSet::SetLabel(QWidget* control, QLabel* label) {
  for (Part& part : parts_) {
    if (part.control == control) part.label = label;
  }
}

// Goes down into the contents, so a box left out takes its fields' names along. A column that
// another field of the year shows is still found, because Find looks among the parts first.
void FieldSet::PassOver(const Field& field) {
  for (const QString& name : {field.name, field.column, QString(field.caption).remove('&')}) passedOver_ << name;
  for (const Field& part : field.fields) PassOver(part);
}

void FieldSet::Relabel(const QString& name, const QString& text) {
  // The text goes wherever the part shows it: the label beside it, or a note, button, tick or box
  // itself. Only the label beside it is measured anew for several lines.
  for (Part* part : Find(name)) {
    if (auto* label = qobject_cast<QLabel*>(part->label)) SetCaption(label, text);
    if (auto* note = qobject_cast<QLabel*>(part->control)) note->setText(text);
    if (auto* button = qobject_cast<QAbstractButton*>(part->control)) button->setText(Wrapped(text));
    if (auto* box = qobject_cast<QGroupBox*>(part->control)) box->setTitle(text);
  }
}
