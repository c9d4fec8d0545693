#pragma once

#include "platform/tables/rowset.h"

class Database;
class TableFile;

/// A live view of a table: rows in record order or by an index tag, restricted to some values or to the details of
/// another view's current row; its rows can be changed.
class View : public RowSet, private RowOwner {
  Q_OBJECT
 public:
  enum class State { Browse, Edit, Insert };

  View(std::shared_ptr<Database> database, const QString& table);
  ~View() override;
  ColumnList TheColumns() const override;

  /// The order, and for tags such as YEAR04 also the rows. "" is record order.
  void SetIndex(const QString& tag);
  /// Only rows with exactly these values; new rows take them over. REF_NO and YEAR are found through an index.
  void Restrict(std::vector<std::pair<QString, Value>> values);
  /// Only the rows whose columns equal those of the master's current row; follows it, and new rows take them over.
  void SetMaster(RowSet* master, const QStringList& columns);
  void SetReadOnly(bool readOnly);
  void Open();
  void Close();
  /// A closed view reads as one without rows.
  bool IsOpen() const { return file_ != nullptr; }
  /// Reads everything anew; the cursor stays on its record while that still is in the view.
  void Refresh();

  /// By the columns of the index tag: exactly, or the first row not below a partial key.
  bool FindKey(const std::vector<Value>& key);
  bool FindNearest(const std::vector<Value>& key);
  /// The record number, to return to it later; 0 without a row.
  int Record() const;
  bool GoToRecord(int record);

  State TheState() const { return state_; }
  bool IsChanging() const { return TheState() != State::Browse; }
  /// Locks and re-reads the current row. Without rows it inserts one. Says who is in the way when it is locked.
  void Edit();
  /// Which other workstation has the current row in edit, such as "mary on PC3"; "" when none has.
  QString EditedBy() const;
  void Insert();
  /// Writes the changed columns only. False when BeforePost refused: the row stays as it was, in edit or insert.
  bool Post();
  void Cancel();
  /// The cursor then stands on the next row.
  void Delete();

  /// A change as it stands, or where the cursor is without one.
  struct Change {
    State state;
    int record;  // 0 of a new row
    Row original, values;
    std::optional<int> origin;
    std::set<int> columns;  // that were set
  };
  Change TheChange() const;
  /// Goes on with a change as it stood, also when it was saved since and then undone. In a row that is on file it sets
  /// only what had been set.
  void Resume(const Change& change);

  /// The row being edited or inserted, for rules that change it.
  Row& Buffer();
  void Set(QAnyStringView column, const Value& value) { Buffer().Set(column, value); }

  // What the owner of the view adds to these steps.
  std::function<void()> AfterInsert;
  std::function<void()> AfterEdit;
  std::function<bool()> BeforePost;
  std::function<void()> AfterPost;
  std::function<void()> BeforeDelete;

 signals:
  void StateChanged();
  /// A post begins, before BeforePost: a control that holds more than its column writes it now.
  void Posting();
  /// A column of the row got another value, from a control or from code.
  void ColumnChanged(const QString& column);

 private:
  using Values = std::vector<std::pair<QString, Value>>;

  std::vector<int> AllRows() const override;
  Row ReadRow(int row) const override;
  Row ReadCurrent(int row) const override;
  bool IsNew() const override { return state_ == State::Insert; }
  bool IsBeingChanged() const override { return IsChanging(); }
  /// Posts what was changed, as moving to another row does.
  bool LeaveRow() override;
  void LookAnew() override;
  bool AreRowsGone() const override;
  int Origin() const override;
  void BeforeSet() override;
  void AfterSet(int place) override;

  /// What all rows of the view have in common.
  Values Common() const;
  void FollowMaster();
  /// The values of the master's row; none while it has no row.
  std::vector<Value> MasterKey() const;
  void CheckChangeable() const;
  void Enter(State state, Row row);
  void Leave();
  /// Changes the current row on file; shows what is there when that isn't the row that was read.
  void OnFile(const std::function<void()>& change);
  bool Find(const std::vector<Value>& key, bool exactly);

  std::shared_ptr<Database> database_;
  QString table_;
  std::shared_ptr<TableFile> file_;  // while open
  QStringList order_;                // the columns of the index tag
  QString yearCode_;
  Values restriction_;
  QPointer<RowSet> master_;
  QStringList masterColumns_;
  bool hasMaster_ = false;
  mutable std::vector<Value> masterKey_;  // when the rows were read
  bool isReadOnly_ = false;

  State state_ = State::Browse;
  int locked_ = kNone;     // the record being edited
  Row original_;           // as it was read then
  std::set<int> changed_;  // its columns that were set
  int posted_ = 0;         // the record that the new row became
  mutable int edition_ = 0;
  mutable quint64 version_ = 0;       // of the table when the rows were read
  mutable QStringList rowsDependOn_;  // the columns that decide on rows and order
};
