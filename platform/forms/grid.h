#pragma once

#include "platform/tables/view.h"

/// A column of a grid: a column of its rows, or a value worked out for each row.
struct GridColumn {
  QString column;
  QString title;
  std::function<Value(const Row&)> value = {};
  bool isReadOnly = false;  // also in an editable grid
};
using GridColumns = std::vector<GridColumn>;

/// Shows rows; the marked line is the current row. An editable grid changes the rows of a view: its last line is empty
/// and takes a new row, a line is saved when another one is entered or the grid is left, Ctrl+Del deletes it. An open
/// cell takes and refuses what any field of its column does; what is refused keeps it open.
class Grid : public QTableView {
  Q_OBJECT
 public:
  explicit Grid(QWidget* parent = nullptr);
  void SetRows(RowSet* rows, const GridColumns& columns);
  /// Without `takesRows` there is no empty line, and none is deleted.
  void SetEditable(bool editable, bool takesRows = true);
  /// Saves the line that is being changed, with what stands in an open cell; false when it was refused.
  bool Save();
  bool IsCellOpen() const { return state() == EditingState; }
  /// Closes an open cell and forgets what was typed in it.
  void DropCell();
  /// Not where letters are typed into cells.
  void keyboardSearch(const QString& letters) override;

 protected:
  void mousePressEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void focusInEvent(QFocusEvent* event) override;
  void focusOutEvent(QFocusEvent* event) override;
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) override;

 private:
  /// The first column after this one that can be typed in; -1 when there is none.
  int NextEditable(int column) const;
  void GoToNextLine();
  /// Takes over what stands in a cell that is open; false when it was refused.
  bool CloseCell(const QModelIndex& place);
  View* EditedView() const;
  void FollowCursor();

  RowSet* rows_ = nullptr;
  bool isEditable_ = false;
  bool takesRows_ = false;
  bool isFollowing_ = false;
};
