#pragma once

#include "platform/forms/fieldset.h"
#include "platform/forms/form.h"
#include "windows/scope.h"
#include "windows/unsaved_rows.h"

/// Whose row it is. A few windows have another caption or a third person, keep it in another column, or don't ask.
struct OwnerGroup {
  QString caption = "Details for:";
  Items items = {{"&Self", "Self"}, {"Sp&ouse", "Spouse"}};
  QString column = "SELF";
  bool isShown = true;
};

/// Fields that take the place of the others until their own OK is pressed.
struct PanelSpec {
  QString title;  // by which the window opens it
  FieldList fields;
  QString next = {};       // has the focus afterwards; the window's OK when nothing is said
  bool hasCancel = false;  // it is the first step of adding a row, which can be given up here
};

/// Columns that go with a choice, such as the amount of a payment with the tick that there was one.
struct ChoiceColumns {
  bool (*applies)(const Row&);
  QStringList columns;
};
/// Unticks ticks and clears all else. A column that holds nothing stays as it is: blank, 0 or "N".
void EmptyColumns(Row& row, const QStringList& columns);

/// What an entry window shows, and which rows of which table it edits.
struct EntrySpec {
  QString caption;
  QString table;
  Scope scope = Scope::ClientYear;
  QString order = {};       // an index tag; as the rows were entered when nothing is said
  QString menuColumn = {};  // the section's flag in the MENU row
  int help = 0;
  GridColumns grid = {};
  OwnerGroup owner = {};
  FieldList details = {};  // on the left
  FieldList amounts = {};  // on the right
  std::vector<PanelSpec> panels = {};
  /// Where the choice doesn't apply, its columns are barred, and saving the row empties them: else they would go on
  /// counting where nobody can reach them. In order: what goes with a barred choice is barred too. A column that keeps
  /// its value while it is barred doesn't stand here; RowShown enables it.
  std::vector<ChoiceColumns> onlyFor = {};
  bool runsAutoMode = true;  // closing it opens the next section
  // Notes and small windows that come with it when the main menu opens it.
  void (*before)() = nullptr;
  void (*after)(bool inAutoMode) = nullptr;
};

/// What the entry windows share: the fields of a row, the hooks for what only one window does, editing and deleting, OK
/// and Cancel, and the section's flag. TfrmDataEntry has many rows, TFrmDataEntrySingle the only one.
class EntryForm : public Form {
 public:
  FieldSet& Fields() { return *fields_; }
  const EntrySpec& Spec() const { return spec; }

 protected:
  /// `spec` must outlive the window.
  explicit EntryForm(const EntrySpec& spec);

  // Hooks: what only one window does. Columns set on a `Row&` appear at once.

  /// Another row is shown or a value has changed, by a keystroke too: enable, hide, relabel. `row` is what the controls
  /// show.
  virtual void RowShown(const Row&) {}
  /// Figures that follow the typing; the second form is for windows where it matters in which column.
  virtual void Totals(Row&) {}
  virtual void TotalsAfter(const QString& /*column*/, Row& row) { Totals(row); }
  /// A column has taken over another value, from its control or from code.
  virtual void Changed(const QString& /*column*/, Row&) {}
  /// The user has come to a field, or gone on from it; only while adding or editing.
  virtual void Entered(const QString& /*column*/) {}
  virtual void Left(const QString& /*column*/) {}
  virtual void Clicked(const QString& /*button*/) {}
  /// OK of a panel: adds its figures up, or says what keeps it open.
  virtual std::optional<Fault> PanelDone(const QString& /*title*/, Row&) { return {}; }

  /// A new row, before its key and SELF are set.
  virtual void AfterInsert(Row&) {}
  /// Edit was pressed: False, after a message, when the row can't be changed.
  virtual bool CanEdit();
  virtual void AfterEdit(Row&) {}

  /// OK was pressed: the first fault is shown, and nothing is saved.
  virtual std::optional<Fault> Check(const Row&) { return {}; }
  /// Before that fault is shown: what the window can fill in itself.
  virtual void Refusing(const Fault&, Row&) {}
  /// There was no fault, and the row is about to be saved. Changed and Totals are quiet from here on.
  virtual void Compute(Row&) {}
  /// A window that keeps rows in further tables writes all of them here. All that it saves is one change, with the
  /// section's flag.
  virtual void Save() { tbl1.Post(); }
  virtual void Saved() {}
  /// Cancel was pressed, and the changes are still there.
  virtual void Cancelling() {}

  /// Delete was pressed: False, after a message, when the row must stay.
  virtual bool CanDelete();
  /// Those of further tables go with it, in one Database::Together.
  virtual void Delete() { tbl1.Delete(); }
  virtual void Deleted() {}

  // After every save and delete, and on closing; not in a session that only reads.
  /// Also as a part of the save, for without the flag the row counts nowhere.
  virtual void SetMenuFlag();
  /// What the rows add up to in other tables.
  virtual void StoreTotals() {}
  /// The window closes: its last questions.
  virtual void Closing() {}

  // For the hooks. Fields are named by their column, boxes and pages by their title.

  /// What changes now is the row's first values or worked out: the user hasn't chosen it.
  bool IsSetByWindow() const { return isUpdating_; }
  void Enable(const QStringList& names, bool on = true) { fields_->Enable(names, on); }
  void Show(const QStringList& names, bool on = true) { fields_->Show(names, on); }
  void Blank(const QStringList& names, bool on = true) { fields_->Blank(names, on); }
  void Relabel(const QString& name, const QString& text) { fields_->Relabel(name, text); }
  void SetItems(const QString& name, const Items& items) { fields_->SetItems(name, items); }
  void Focus(const QString& name);
  void OpenPanel(const QString& title);
  /// Bars what doesn't go with the choices of the row, and empties it there.
  void BarColumns(Row& row);
  /// When `save` throws, the row and those named to Fields().AddRows are in edit again, as they were typed. Where that
  /// needs a folder that is away, they are once OK finds it.
  void KeepTyped(const std::function<void()>& save);

  // The frame.
  /// In a session that only reads, unless the window says otherwise.
  virtual bool IsReadOnly() const;
  void FormCreate() override;
  /// Asks whether to save what was typed.
  bool FormCloseQuery() override;
  void FormClose() override;
  /// While no row is changed: Insert adds, Enter edits, Delete deletes.
  void keyPressEvent(QKeyEvent* event) override;
  /// Before the fields are made: opens further tables and names them to Fields().AddRows.
  virtual void OpenTables() {}
  /// The fields stand, and the window takes its size after this: captions and lists that depend on the tax year.
  virtual void FieldsMade() {}
  virtual void MakeToolBars(QVBoxLayout* layout) = 0;
  /// The fields of the row, or what the window shows when none is looked at.
  virtual void ShowFields() {}
  virtual void ShowSummary() {}
  virtual void EditClick();
  virtual void DeleteClick();
  void bbtnOkClick();
  void bbtnCancelClick();
  /// Brings a row into change, shows its fields and bars the menus.
  void BeginChange(const QString& command, const std::function<void()>& change);

  QAction* AddCommand(QMenu* menu, const QString& name, const QString& text, std::function<void()> run);
  QToolBar* MakeToolBar(const QString& name, const QString& buttonPrefix, const QStringList& commands);

  const EntrySpec& spec;
  std::shared_ptr<Database> database;
  View tbl1;
  QMenu* fileMenu;
  QMenu* editMenu;

 private:
  /// Menus and tool bars are barred while a row is added or edited, the fields while none is.
  void DisableMenus() { SetChanging(true); }
  void EnableMenus() { SetChanging(false); }
  void SetChanging(bool isChanging);
  void SetEnabled(bool isChanging);
  void Update(const QString& changedColumn = {});
  void Refuse(const Fault& fault);
  void SaveRow();
  void BringBackUnsaved();
  bool DeleteRow();
  void MarkSection();
  void CountSection();
  void ClosePanel(const PanelSpec& panel);
  void ShowSheet(QWidget* sheet);
  QWidget* MakeFields();
  QWidget* MakePanel(const PanelSpec& panel);
  void Connect();

  FieldSet* fields_ = nullptr;
  QStackedWidget* sheets_;  // the fields, and the panels that take their place
  QPushButton* bbtnOk_;
  QPushButton* bbtnCancel_;
  std::map<QString, QAction*> commands_;
  bool isChanging_ = false;
  bool isUpdating_ = false;
  bool isQuiet_ = false;                // the window isn't told what changes
  bool isTouched_ = false;              // by the user, since the change began
  std::optional<UnsavedRows> unsaved_;  // until they are back in their edit
};
