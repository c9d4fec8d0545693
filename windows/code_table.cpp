/*
 * Gives a table of codes its maintenance window, with a CodeTable supplying the key, words,
 * defaults and client column. When a row is added, its key is checked on entering another field if
 * the table asks for that, again in Check, and once more in Save. A row that has clients is
 * deleted in two steps: Delete notes its key in leaving_, then ViewClick takes the selected row as
 * heir and HandOver moves the clients before it deletes the old row.
 */
#include "windows/code_table.h"

#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"

namespace {

class TfrmCodeTable : public TfrmMaintenance {
 public:
  explicit TfrmCodeTable(const CodeTable& table) : TfrmMaintenance(table.window, table.search), table_(table) {}

 protected:
  void FieldsMade() override {
    // The key can be typed only while adding, so a table with that single field has nothing to
    // edit.
    if (spec.details.size() == 1) Find<QAction>("Edit")->setVisible(false);
  }

  // Adding and editing.

  void DefaultAdd(Row& row) override {
    isKeyChecked_ = false;
    for (const auto& [column, value] : table_.defaults) row.Set(column, value);
  }

  // The key is open only in a new row, and only until it has been accepted.
  void RowShown(const Row&) override { Fields().SetReadOnly({table_.key}, !IsAdding() || isKeyChecked_); }

  void Entered(const QString& column) override {
    // Entering a field other than the key means that the user is done with the key, so it is
    // checked now and, once accepted, not here again.
    if (!table_.checksKeyAtOnce || !IsAdding() || isKeyChecked_ || column == table_.key) return;
    isKeyChecked_ = AcceptKey();
    RowShown(tbl1.Current());
  }

  std::optional<Fault> Check(const Row&) override {
    // The Fault is empty because AcceptKey has already told the user why.
    if (IsAdding() && !AcceptKey()) return Fault{};
    return {};
  }

  void Save() override {
    if (IsAdding() && RecordOfKey(tbl1.Text(table_.key))) Fail(table_.word + " already exists");  // since the check
    tbl1.Post();
  }

  // Deleting.

  void Delete() override {
    const QString key = tbl1.Text(table_.key);
    bool hasClients = false;
    database->Together([&] {
      // A table without a client column has no clients to look for, so its row is deleted at once.
      hasClients = !table_.clientColumn.isEmpty() && ClientsOf(key)->HasRows();
      if (!hasClients) tbl1.Delete();
    });
    if (!hasClients) return;
    ShowMessage(QString("Note that all Clients associated with this %1 must be reassigned to another %1. Select the %1 "
                        "to  which this %1s clients are to be reassigned.")
                    .arg(table_.word));
    // The row to be deleted counts as well, so fewer than 2 means there is no other to take the
    // clients.
    if (tbl1.RowCount() < 2) return ShowMessage("No " + table_.word + "s to assign, Deletion cancelled");
    AskForHeirOf(key);
  }

  void ViewClick() override {
    if (leaving_) {
      const QString heir = tbl1.Text(table_.key);
      // HandOver depends on this check: with the same key on both sides its loop would not end.
      if (heir == *leaving_) return ShowMessage("That is the " + table_.word + " to be deleted. Select another one.");
      HandOver(*leaving_, heir);
      tbl1.Refresh();
      AskForHeirOf({});
    }
    ShowFields();
  }

  void keyPressEvent(QKeyEvent* event) override {
    // Escape gives up the deletion with nothing changed; Enter picks the selected row as the heir.
    if (leaving_ && event->key() == Qt::Key_Escape)
      AskForHeirOf({});
    else if (leaving_ && (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter))
      Try([this] { ViewClick(); });
    else
      TfrmMaintenance::keyPressEvent(event);
  }

 private:
  std::unique_ptr<View> RowsWith(const QString& table, const QString& column, const QString& value) const {
    auto rows = std::make_unique<View>(database, table);
    rows->Restrict({{column, value}});
    rows->Open();
    return rows;
  }
  std::unique_ptr<View> ClientsOf(const QString& key) const { return RowsWith("GENINFO", table_.clientColumn, key); }

  /// 0 when no row has it.
  int RecordOfKey(const QString& key) const {
    // A view of its own leaves tbl1 on the row being added. Each row is compared here so that case
    // and outer blanks don't matter: "ab" finds "AB ".
    View rows(database, spec.table);
    for (rows.Open(); !rows.Eof(); rows.Next()) {
      if (rows.Text(table_.key).trimmed().compare(key, Qt::CaseInsensitive) == 0) return rows.Record();
    }
    return 0;
  }

  /// Whether the new row can have its key. One that is taken ends the adding and shows the row that has it.
  bool AcceptKey() {
    const QString key = tbl1.Text(table_.key);
    if (key.isEmpty()) {
      if (AskYesNo("Cannot enter blank " + table_.keyWord + ". Cancel Add ?"))
        bbtnCancelClick();
      else
        Focus(table_.key);
      return false;
    }
    const int record = RecordOfKey(key);
    if (record == 0) return true;
    ShowMessage(table_.word + " already exists");
    // The adding is ended before tbl1 moves to the row that already has the key.
    bbtnCancelClick();
    tbl1.Refresh();
    tbl1.GoToRecord(record);
    return false;
  }

  /// With a key the window does nothing but wait for the row that takes its clients over; without, it is as before.
  void AskForHeirOf(const std::optional<QString>& key) {
    leaving_ = key;
    for (const char* command : {"Add", "Edit", "Delete", "View"}) Find<QAction>(command)->setEnabled(!key);
    setWindowTitle(key ? QString("Double click on %1 to which deleted %1s clients are to be assigned").arg(table_.word)
                       : spec.caption);
  }

  void HandOver(const QString& key, const QString& heir) {
    database->Together([&] {
      // The heir may have been deleted since it was shown, and the clients would then point to a
      // code that doesn't exist.
      if (!RowsWith(spec.table, table_.key, heir)->HasRows()) Fail(table_.word + ' ' + heir + " is no longer on file.");
      // Each Post takes a client out of the view, which is limited to the old key, so the loop
      // runs until none is left without calling Next.
      for (const auto clients = ClientsOf(key); clients->HasRows();) {
        clients->Edit();
        clients->Set(table_.clientColumn, heir);
        clients->Post();
      }
      if (const auto row = RowsWith(spec.table, table_.key, key); row->HasRows()) row->Delete();
    });
  }

  // Belongs to the CodeTableClass that made the window and must outlive it.
  const CodeTable& table_;
  bool isKeyChecked_ = false;
  std::optional<QString> leaving_;  // the key of the row that is deleted once its clients can be moved
};

}  // namespace

CodeTableClass::CodeTableClass(CodeTable table) : table_(std::move(table)) {
  // The registered function keeps this pointer, so the object must neither move nor go while
  // windows can still be opened.
  RegisterForm(table_.className, [this] { return std::make_unique<TfrmCodeTable>(table_); });
}

Items CodeItems(Database& database, const QString& table, const QString& code, const QString& name) {
  View rows(database.shared_from_this(), table);
  rows.SetIndex(code);
  Items items;
  for (rows.Open(); !rows.Eof(); rows.Next())
    items.emplace_back((rows.Text(code) + "  " + rows.Text(name)).trimmed(), rows.Get(code));
  return items;
}
