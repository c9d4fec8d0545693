/*
 * Shows the rows of a RowSet as a table and, when editing is on, writes typed cells back through
 * its View. GridModel reads the row set directly and redraws on its signals, Cells judges the text
 * of an open cell, and Grid keeps the marked line and the current row in step. Typed text goes
 * from the line edit into the view's record by GridModel::Set; Grid::Save then posts that record
 * when the mark changes lines or the focus leaves. SetRows has to run before SetEditable, which
 * uses the model without a check.
 */
#include "platform/forms/grid.h"

#include "platform/forms/binding.h"
#include "platform/forms/messages.h"
#include "platform/tables/sql.h"

namespace {

/// Runs a step that changes rows; the user is told when it fails.
bool Try(const std::function<bool()>& step) {
  try {
    // A false from the step itself passes through without a message; only an exception is shown
    // here.
    return step();
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return false;
  }
}

bool IsInserting(const RowSet* rows) {
  // A null pointer or a row set that is no View gives null here, so both count as not inserting.
  // keyPressEvent relies on that in a grid that can't be edited.
  const auto* view = qobject_cast<const View*>(rows);
  return view && view->TheState() == View::State::Insert;
}

class GridModel : public QAbstractTableModel {
 public:
  GridModel(RowSet* rows, const GridColumns& columns, QObject* parent)
      : QAbstractTableModel(parent),
        rows_(rows),
        columns_(columns),
        count_(rows->RowCount()),
        typed_(RowsInMemory(rows->TheColumns(), {})) {
    connect(rows, &RowSet::RowsChanged, this, &GridModel::Reset);
    connect(rows, &RowSet::CurrentChanged, this, &GridModel::Redraw);
    if (auto* view = qobject_cast<View*>(rows)) connect(view, &View::ColumnChanged, this, &GridModel::Redraw);
  }

  void SetEditable(bool editable, bool hasEmptyLine) {
    isEditable_ = editable;
    hasEmptyLine_ = hasEmptyLine;
    Reset();
  }

  int rowCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : count_ + hasEmptyLine_; }
  int columnCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : int(columns_.size()); }

  QVariant headerData(int section, Qt::Orientation orientation, int role) const override {
    if (orientation == Qt::Vertical) return {};
    if (role == Qt::DisplayRole) return columns_[section].title;
    return role == Qt::TextAlignmentRole ? AlignmentOf(section) : QVariant();
  }

  QVariant data(const QModelIndex& index, int role) const override {
    if (role == Qt::DisplayRole || role == Qt::EditRole) return TextOf(index);
    return role == Qt::TextAlignmentRole ? AlignmentOf(index.column()) : QVariant();
  }

  Qt::ItemFlags flags(const QModelIndex& index) const override {
    const bool canEdit = isEditable_ && !columns_[index.column()].value && !columns_[index.column()].isReadOnly;
    return QAbstractTableModel::flags(index) | (canEdit ? Qt::ItemIsEditable : Qt::NoItemFlags);
  }

  bool setData(const QModelIndex& index, const QVariant& value, int role) override {
    // Set returns nothing, so the comma makes success true even when the text was unchanged. Open
    // cells bypass this and call Set directly, because their error must stay with the cell.
    return role == Qt::EditRole && Try([&] { return Set(index, value.toString()), true; });
  }

  void Set(const QModelIndex& index, const Value& value) {
    // The cast holds only over a View, so a grid over another kind of row set must not be made
    // editable.
    auto* view = static_cast<View*>(rows_);
    if (value.Text() == TextOf(index)) return;
    if (index.row() < count_) view->MoveTo(index.row());
    if (!view->IsChanging()) index.row() == count_ ? view->Insert() : view->Edit();
    view->Set(columns_[index.column()].column, value);
  }

  /// Makes a line edit a field of the column that keeps what is typed to itself.
  void Bind(QLineEdit* edit, int section) const { BindEdit(edit, typed_.get(), columns_[section].column); }

 private:
  Column ColumnAt(int section) const {
    const ColumnList columns = rows_->TheColumns();
    const int place = columns->Find(columns_[section].column);
    return place < 0 ? Column{.name = {}, .type = 0} : (*columns)[place];
  }
  QVariant AlignmentOf(int section) const {
    return int((ColumnAt(section).type == 'N' ? Qt::AlignRight : Qt::AlignLeft) | Qt::AlignVCenter);
  }
  // The line at count_ has no row in the set: it shows the record being inserted, or blanks when
  // there is none.
  QString TextOf(const QModelIndex& index) const {
    if (index.row() == count_ && !IsInserting(rows_)) return {};
    const Row row = index.row() == count_ ? rows_->Current() : rows_->RowAt(index.row());
    const GridColumn& shown = columns_[index.column()];
    const Value value = shown.value ? shown.value(row) : row.Get(shown.column);
    const Column column = ColumnAt(index.column());
    // Comes before the type is looked at, so an empty logical value stays blank instead of reading
    // "No".
    if (value.IsEmpty()) return {};
    if (column.type == 'L') return value.Logical() ? "Yes" : "No";
    return column.type == 'N' ? QString::number(value.Number(), 'f', column.decimals) : value.Text();
  }
  void Reset() {
    beginResetModel();
    count_ = rows_->RowCount();
    endResetModel();
  }
  void Redraw() {
    // The count can differ here without RowsChanged having come first. Repainting cells can't add
    // or remove lines, so that takes a reset.
    if (rows_->RowCount() != count_) return Reset();
    const int lines = rowCount({});
    if (lines > 0) emit dataChanged(index(0, 0), index(lines - 1, int(columns_.size()) - 1));
  }

  RowSet* rows_;
  GridColumns columns_;
  // The row count as last told to the table, and so also the index of the empty line. It changes
  // only inside a reset, which keeps the table's indexes in line with it.
  int count_;
  // Cells are bound to this set, which has the same columns, so typing reaches the real record
  // only through Set.
  std::unique_ptr<RowSet> typed_;
  bool isEditable_ = false;
  bool hasEmptyLine_ = false;
};

const char* const kRefusal = "refusal";  // of an open cell: why it can't be left

class Cells : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem& option, const QModelIndex& index) const override {
    // The default factory makes a QLineEdit for a string, and the model gives text for numbers and
    // logicals too, so the cast holds.
    auto* edit = static_cast<QLineEdit*>(QStyledItemDelegate::createEditor(parent, option, index));
    static_cast<const GridModel*>(index.model())->Bind(edit, index.column());
    return edit;
  }
  void setEditorData(QWidget* edit, const QModelIndex& index) const override {
    auto* field = edit->findChild<Binding*>();
    // A redraw of the model also refreshes open cells; text typed but not yet stored must outlast
    // it.
    if (!field->IsPending()) field->Put(index.data().toString());
  }
  void setModelData(QWidget* edit, QAbstractItemModel* model, const QModelIndex& index) const override {
    const auto* field = edit->findChild<Binding*>();
    QString refusal = field->Problem();
    // An error is kept on the cell instead of shown, so that Grid::closeEditor can hold the cell
    // open and then tell the user.
    try {
      if (refusal.isEmpty() && field->IsPending()) static_cast<GridModel*>(model)->Set(index, field->Held());
    } catch (const std::exception& error) {
      refusal = QString::fromUtf8(error.what());
    }
    // Written on success as well, so a corrected cell loses its earlier refusal.
    edit->setProperty(kRefusal, refusal);
  }

 protected:
  bool eventFilter(QObject* edit, QEvent* event) override {
    // Whoever has looked a figure up in another program clicks here to type it, in place of what is marked.
    if (event->type() == QEvent::FocusOut) wasAway_ = !QApplication::focusWindow();
    if (event->type() == QEvent::KeyPress) wasAway_ = false;
    // Only the first press after the return is swallowed; the next one finds wasAway_ false and
    // sets the cursor as usual.
    if (event->type() == QEvent::MouseButtonPress) isLost_ = std::exchange(wasAway_, false);
    if (isLost_ && (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseMove)) return true;
    if (event->type() != QEvent::FocusOut) return QStyledItemDelegate::eventFilter(edit, event);
    const QPointer<QWidget> cell(static_cast<QWidget*>(edit));
    const bool isLeft = IsLeft(cell, static_cast<QFocusEvent*>(event)->reason());
    // The base class would commit and close the cell on losing focus, so it gets the event only
    // when the cell is really left. Closing may destroy the editor, hence the QPointer.
    const bool isDone = isLeft && QStyledItemDelegate::eventFilter(edit, event);
    // Refused, it would lose its mark. After the message the window may not be active yet.
    return isDone || (isLeft && cell && cell->window()->focusWidget() == cell);
  }

 private:
  /// Not for another program, a message or a menu. A press on another cell closes this one itself.
  static bool IsLeft(const QWidget* edit, Qt::FocusReason reason) {
    const QWidget* now = QApplication::focusWidget();
    const bool isPress = reason == Qt::MouseFocusReason && now && now->isAncestorOf(edit);
    return now && now->window() == edit->window() && reason != Qt::MenuBarFocusReason && !isPress;
  }

  bool wasAway_ = false;  // in another program, and has done nothing here since
  bool isLost_ = false;   // the click after that, which leaves mark and cursor alone, also while the hand trembles
};

}  // namespace

Grid::Grid(QWidget* parent) : QTableView(parent) {
  setSelectionBehavior(SelectRows);
  setSelectionMode(SingleSelection);
  setEditTriggers(NoEditTriggers);
  setItemDelegate(new Cells(this));
  setAlternatingRowColors(true);
  // With no cell open, Tab goes on to the next control of the form; in an open cell closeEditor
  // handles it.
  setTabKeyNavigation(false);
  setWordWrap(false);
  verticalHeader()->hide();
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
  horizontalHeader()->setFixedHeight(fontMetrics().height() + 10);
  horizontalHeader()->setHighlightSections(false);
  horizontalHeader()->setStretchLastSection(true);
}

void Grid::SetRows(RowSet* rows, const GridColumns& columns) {
  rows_ = rows;
  setModel(new GridModel(rows, columns, this));
  const int longest = columns.size() > 6 ? 16 : 28;  // many columns share the room
  for (int i = 0; i < int(columns.size()); ++i) {
    const int place = rows->TheColumns()->Find(columns[i].column);
    // Widths count in characters: a column of 40 gets 28, or 16 when there are more than six
    // columns, and one of 3 gets 10. A column not in the set counts as 16. A wider title wins.
    const int length = place < 0 ? 16 : std::clamp((*rows->TheColumns())[place].width, 10, longest);
    const int title = horizontalHeader()->fontMetrics().horizontalAdvance(columns[i].title);
    setColumnWidth(i, std::max(fontMetrics().averageCharWidth() * length, title) + 20);
  }
  // Connected after the model's own slots, so the model has its new count before the mark is
  // placed.
  connect(rows, &RowSet::CurrentChanged, this, &Grid::FollowCursor);
  FollowCursor();
}

void Grid::SetEditable(bool editable, bool takesRows) {
  isEditable_ = editable;
  takesRows_ = editable && takesRows;
  static_cast<GridModel*>(model())->SetEditable(editable, takesRows_);
  setEditTriggers(editable ? DoubleClicked | EditKeyPressed | AnyKeyPressed : NoEditTriggers);
  setSelectionBehavior(editable ? SelectItems : SelectRows);
  // The model's reset has cleared the current index; this puts the mark back.
  FollowCursor();
}

View* Grid::EditedView() const { return isEditable_ ? qobject_cast<View*>(rows_) : nullptr; }

void Grid::FollowCursor() {
  const int line = IsInserting(rows_) ? rows_->RowCount() : std::max(rows_->Position(), 0);
  if (line == currentIndex().row()) return;
  // Tells currentChanged that the row set moved first, so it neither saves nor moves the row set
  // again.
  const QScopedValueRollback following(isFollowing_, true);
  const bool scrolls = hasAutoScroll(), isClicked = isVisible() && QApplication::mouseButtons();
  setAutoScroll(scrolls && !isClicked);  // what is clicked stays under the pointer
  setCurrentIndex(model()->index(line, std::max(currentIndex().column(), 0)));
  setAutoScroll(scrolls);
}

void Grid::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  // A refused cell stays open, so the mark returns to it.
  if (!CloseCell(previous)) {
    const QScopedValueRollback following(isFollowing_, true);
    return setCurrentIndex(previous);
  }
  QTableView::currentChanged(current, previous);
  if (isFollowing_ || !current.isValid() || current.row() == previous.row()) return;
  // Kept as plain numbers because Save can reset the model, after which the index is no longer
  // valid.
  const int line = current.row(), column = current.column();
  const QScopedValueRollback following(isFollowing_, true);
  if (!Save()) return FollowCursor();
  // The empty line has no row to move to; the row set stays where it is until something is typed
  // there.
  if (line < rows_->RowCount()) rows_->MoveTo(line);
  setCurrentIndex(model()->index(line, column));  // saving read the rows anew, and the mark went back to the saved one
}

bool Grid::Save() {
  View* view = EditedView();
  // The cell closes first, since that is what stores its text and may begin the change IsChanging
  // asks about. True also means there was nothing to save.
  return !view || (CloseCell(currentIndex()) && (!view->IsChanging() || Try([view] { return view->Post(); })));
}

bool Grid::CloseCell(const QModelIndex& place) {
  if (QWidget* cell = indexWidget(place)) {
    commitData(cell);
    closeEditor(cell, QAbstractItemDelegate::NoHint);
  }
  // closeEditor leaves a refused cell in place, so an editor still here means refusal.
  return !indexWidget(place);
}

void Grid::DropCell() {
  // This hint passes by the refusal check, and nothing is committed, so the typed text is lost.
  if (QWidget* cell = indexWidget(currentIndex())) closeEditor(cell, QAbstractItemDelegate::RevertModelCache);
}

void Grid::keyboardSearch(const QString& letters) {
  // In an editable cell letters are input, and a search would carry the mark to another line.
  if (!(currentIndex().flags() & Qt::ItemIsEditable)) QTableView::keyboardSearch(letters);
}

void Grid::mousePressEvent(QMouseEvent* event) {
  if (!CloseCell(currentIndex())) return;
  // Below the lines, the empty one is meant. It comes only when a new one before it is saved.
  if (takesRows_ && rowAt(event->pos().y()) < 0) {
    if (!Save()) return;
    setCurrentIndex(model()->index(model()->rowCount() - 1, std::max(columnAt(event->pos().x()), 0)));
  }
  QTableView::mousePressEvent(event);
}

int Grid::NextEditable(int column) const {
  while (++column < model()->columnCount()) {
    if (model()->flags(model()->index(0, column)) & Qt::ItemIsEditable) return column;
  }
  return -1;
}

void Grid::GoToNextLine() {
  // Both are read before Save, which ends the insert and may reorder the lines. After a new record
  // the mark goes to the last line, wherever the saved one landed; otherwise it goes one down and
  // stops at the end.
  const bool isNew = IsInserting(rows_);
  const int next = currentIndex().row() + 1;
  if (!Save()) return;
  const int last = model()->rowCount() - 1;
  setCurrentIndex(model()->index(isNew ? last : std::min(next, last), std::max(NextEditable(-1), 0)));
}

void Grid::closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) {
  const QString refusal = editor->property(kRefusal).toString();
  if (!refusal.isEmpty() && hint != QAbstractItemDelegate::RevertModelCache) {
    FocusToType(editor);
    return ShowError(refusal);
  }
  const bool isTab = hint == QAbstractItemDelegate::EditNextItem;
  // Asked before the base class closes the editor, which can itself move the focus.
  const bool isLeft = !isAncestorOf(QApplication::focusWidget());
  // Qt's own step to the next item is held back, because Tab here skips columns that can't be
  // edited. With columns 0 and 2 editable, Tab in 0 opens 2, and Tab in 2 saves and marks the next
  // line.
  QTableView::closeEditor(editor, isTab ? QAbstractItemDelegate::NoHint : hint);
  // Enter closes a cell late. Tab may have opened the next one by then, and Qt 6.8 takes that for closed, too.
  if (indexWidget(currentIndex())) setState(EditingState);
  if (isLeft) {
    Save();
  } else if (isTab) {
    const int column = NextEditable(currentIndex().column());
    if (column < 0) return GoToNextLine();
    setCurrentIndex(currentIndex().siblingAtColumn(column));
    edit(currentIndex());
  }
}

void Grid::keyPressEvent(QKeyEvent* event) {
  View* view = EditedView();
  const bool isDown = event->key() == Qt::Key_Down;
  // Qt numbers Home, End, the arrows and the page keys in one run, so a range covers them.
  const bool isMove = event->key() >= Qt::Key_Home && event->key() <= Qt::Key_PageDown;
  if (isMove && !CloseCell(currentIndex())) return;
  if (isDown && IsInserting(view)) return GoToNextLine();
  const bool isDelete = event->key() == Qt::Key_Delete && event->modifiers() == Qt::ControlModifier;
  if (!isDelete || !view || !takesRows_) return QTableView::keyPressEvent(event);
  // An untouched empty line has nothing to delete; a record begun there has.
  const bool hasRow = currentIndex().row() < view->RowCount() || view->IsChanging();
  if (hasRow && AskYesNo("Delete record?")) Try([view] { return view->Delete(), true; });
}

/// A click on a heading or scroll bar leaves a cell open, and what is typed next belongs into it.
void Grid::focusInEvent(QFocusEvent* event) {
  QTableView::focusInEvent(event);
  if (QWidget* cell = indexWidget(currentIndex())) cell->setFocus();
}

void Grid::focusOutEvent(QFocusEvent* event) {
  QTableView::focusOutEvent(event);
  // Opening a cell takes the focus from the grid as well, and saving then would close it at once.
  if (event->reason() != Qt::PopupFocusReason && state() != EditingState) Save();
}
