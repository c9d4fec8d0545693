#pragma once

#include "platform/tables/rowset.h"

class Database;

/// A live view of a table: rows in record order or by an index tag, restricted to some values or to the details of
/// another view's current row; its rows can be changed.
class View : public RowSet {
  Q_OBJECT
 public:
  enum class State { Browse, Edit, Insert };

  View(std::shared_ptr<Database> database, const QString& table);

  /// The order, and for tags such as YEAR04 also the rows. "" is record order.
  void SetIndex(const QString& tag);
  /// Only rows with exactly these values; new rows take them over. REF_NO and YEAR are found through an index.
  void Restrict(std::vector<std::pair<QString, Value>> values);
  /// Only the rows whose columns equal those of the master's current row; follows it, and new rows take them over.
  void SetMaster(RowSet* master, const QStringList& columns);
  void SetReadOnly(bool readOnly);
  void Open();
  void Close();
  bool IsOpen() const;
  /// Reads everything anew; the cursor stays on its record while that still is in the view.
  void Refresh();

  /// By the columns of the index tag: exactly, or the first row not below a partial key.
  bool FindKey(const std::vector<Value>& key);
  bool FindNearest(const std::vector<Value>& key);
  /// The record number, to return to it later; 0 without a row.
  int Record() const;
  bool GoToRecord(int record);

  State TheState() const;
  bool IsChanging() const { return TheState() != State::Browse; }
  /// Locks and re-reads the current row. Without rows it inserts one. Says who is in the way when it is locked.
  void Edit();
  void Insert();
  /// Writes the changed columns only. False when BeforePost refused: the row stays as it was, in edit or insert.
  bool Post();
  void Cancel();
  /// The cursor then stands on the next row.
  void Delete();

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
};
