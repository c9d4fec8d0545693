#include "platform/forms/grid.h"

#include "platform/forms/messages.h"

namespace {

class GridModel : public QAbstractTableModel {
 public:
  GridModel(RowSet* rows, const GridColumns& columns, QObject* parent)
      : QAbstractTableModel(parent), rows_(rows), columns_(columns) {
    connect(rows, &RowSet::RowsChanged, this, &GridModel::Reset);
    connect(rows, &RowSet::CurrentChanged, this, &GridModel::Redraw);
    if (auto* view = qobject_cast<View*>(rows)) {
      connect(view, &View::StateChanged, this, &GridModel::Redraw);
      connect(view, &View::ColumnChanged, this, &GridModel::Redraw);
    }
    count_ = rows->RowCount();
  }

  bool isEditable = false;

  int rowCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : count_; }
  int columnCount(const QModelIndex& parent) const override { return parent.isValid() ? 0 : int(columns_.size()); }

  QVariant headerData(int section, Qt::Orientation orientation, int role) const override {
    if (orientation == Qt::Vertical) return {};
    if (role == Qt::DisplayRole) return columns_[section].title;
    if (role == Qt::TextAlignmentRole)
      return IsNumber(section) ? int(Qt::AlignRight | Qt::AlignVCenter) : int(Qt::AlignLeft | Qt::AlignVCenter);
    return {};
  }

  QVariant data(const QModelIndex& index, int role) const override {
    if (role == Qt::DisplayRole || role == Qt::EditRole) return TextOf(index);
    if (role == Qt::TextAlignmentRole && IsNumber(index.column())) return int(Qt::AlignRight | Qt::AlignVCenter);
    return {};
  }

  Qt::ItemFlags flags(const QModelIndex& index) const override {
    const auto flags = QAbstractTableModel::flags(index);
    return isEditable && !columns_[index.column()].value ? flags | Qt::ItemIsEditable : flags;
  }

  bool setData(const QModelIndex& index, const QVariant& text, int role) override {
    auto* view = qobject_cast<View*>(rows_);
    if (!view || role != Qt::EditRole || text.toString() == TextOf(index)) return false;
    const Column* column = ColumnAt(index.column());
    Value value = text.toString();
    if (column->type == 'N') value = TextToNumber(text.toString());
    if (column->type == 'D') value = TextToDate(text.toString());
    if (value.IsEmpty() && !text.toString().trimmed().isEmpty()) {
      ShowError(QString("'%1' is not a valid date").arg(text.toString()));
      return false;
    }
    try {
      if (!view->IsChanging()) view->Edit();
      view->Set(column->name, value);
    } catch (const std::exception& error) {
      ShowError(QString::fromUtf8(error.what()));
      return false;
    }
    return true;
  }

 private:
  const Column* ColumnAt(int section) const {
    const ColumnList columns = rows_->TheColumns();
    const int place = columns->Find(columns_[section].column);
    return place < 0 ? nullptr : &(*columns)[place];
  }
  bool IsNumber(int section) const {
    const Column* column = ColumnAt(section);
    return column && column->type == 'N';
  }
  QString TextOf(const QModelIndex& index) const {
    const Row row = index.row() == rows_->Position() ? rows_->Current() : rows_->RowAt(index.row());
    const GridColumn& shown = columns_[index.column()];
    const Value value = shown.value ? shown.value(row) : row.Get(shown.column);
    const Column* column = ColumnAt(index.column());
    if (!column || column->type != 'N' || value.IsEmpty()) return value.Text();
    return QString::number(value.Number(), 'f', column->decimals);
  }
  void Reset() {
    beginResetModel();
    count_ = rows_->RowCount();
    endResetModel();
  }
  void Redraw() {
    if (rows_->RowCount() != count_) return Reset();
    if (count_ > 0) emit dataChanged(index(0, 0), index(count_ - 1, int(columns_.size()) - 1));
  }

  RowSet* rows_;
  GridColumns columns_;
  int count_ = 0;
};

}  // namespace

Grid::Grid(QWidget* parent) : QTableView(parent) {
  setSelectionBehavior(SelectRows);
  setSelectionMode(SingleSelection);
  setEditTriggers(NoEditTriggers);
  setAlternatingRowColors(true);
  setTabKeyNavigation(false);
  setWordWrap(false);
  verticalHeader()->hide();
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
  horizontalHeader()->setHighlightSections(false);
  horizontalHeader()->setStretchLastSection(true);
}

void Grid::SetRows(RowSet* rows, const GridColumns& columns) {
  rows_ = rows;
  delete model();
  setModel(new GridModel(rows, columns, this));
  connect(rows, &RowSet::CurrentChanged, this, &Grid::FollowCursor);
  connect(rows, &RowSet::RowsChanged, this, &Grid::FollowCursor);
  FollowCursor();
}

void Grid::SetEditable(bool editable) {
  static_cast<GridModel*>(model())->isEditable = editable;
  setEditTriggers(editable ? AllEditTriggers : NoEditTriggers);
  setSelectionBehavior(editable ? SelectItems : SelectRows);
  setTabKeyNavigation(editable);
}

void Grid::FollowCursor() {
  isFollowing_ = true;
  const int column = std::max(currentIndex().column(), 0);
  if (rows_->Position() != currentIndex().row()) setCurrentIndex(model()->index(rows_->Position(), column));
  isFollowing_ = false;
}

void Grid::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  QTableView::currentChanged(current, previous);
  if (isFollowing_ || !current.isValid() || current.row() == rows_->Position()) return;
  if (Save())
    rows_->MoveTo(current.row());
  else
    FollowCursor();
}

bool Grid::Save() {
  auto* view = qobject_cast<View*>(rows_);
  if (editTriggers() == NoEditTriggers || !view || !view->IsChanging()) return true;
  try {
    return view->Post();
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return false;
  }
}

void Grid::keyPressEvent(QKeyEvent* event) {
  auto* view = qobject_cast<View*>(rows_);
  const bool isLastLine = rows_->Position() == rows_->RowCount() - 1;
  if (event->key() == Qt::Key_Down && editTriggers() != NoEditTriggers && view && isLastLine) {
    if (Save()) view->Insert();
  } else {
    QTableView::keyPressEvent(event);
  }
}

void Grid::focusOutEvent(QFocusEvent* event) {
  QTableView::focusOutEvent(event);
  if (event->reason() != Qt::PopupFocusReason && state() != EditingState) Save();
}
