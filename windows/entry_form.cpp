#include "windows/entry_form.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/icons.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"
#include "platform/forms/sheet_scroller.h"
#include "platform/tables/database.h"
#include "windows/menu_row.h"

EntryForm::EntryForm(const EntrySpec& entrySpec)
    : Form(entrySpec.caption),
      spec(entrySpec),
      database(DatabaseAt(session.DBConnectStr)),
      tbl1(database, entrySpec.table),
      fileMenu(AddMenu("&File")),
      editMenu(AddMenu("&Edit")),
      sheets_(new QStackedWidget(this)),
      bbtnOk_(new QPushButton("&OK", this)),
      bbtnCancel_(new QPushButton("Cancel", this)) {
  const auto ofMainWindow = [](auto run) {
    return [run] {
      if (MdiMainWindow* window = MdiMainWindow::The()) run(window);
    };
  };
  AddCommand(fileMenu, "Select", "&Select", ofMainWindow([](auto* main) { main->Select1Click(); }))->setEnabled(false);
  AddCommand(fileMenu, "Close", "&Close", [this] { Close(); });
  fileMenu->addSeparator();
  AddCommand(fileMenu, "Exit", "E&xit", ofMainWindow([](auto* main) { main->Exit1Click(); }));
  AddCommand(nullptr, "Help", "Help", ofMainWindow([this](auto* main) { main->KestraHelpClick(spec.help); }));
}

// Opening.

void EntryForm::FormCreate() {
  const QString refNo = session.CurrentRefNo.trimmed(), year = session.CurrentTaxYear.trimmed();
  if (refNo.isEmpty() || year.isEmpty()) throw std::runtime_error("Client or Tax Year Not Selected. Cannot Proceed");
  View tblGeninfo(database, "GENINFO");
  tblGeninfo.Restrict({{"REF_NO", refNo}});
  tblGeninfo.Open();
  if (!tblGeninfo.HasRows()) throw std::runtime_error(("Client " + refNo + " is not on file").toStdString());

  tbl1.Restrict({{"REF_NO", refNo}, {"YEAR", year}});
  tbl1.SetReadOnly(session.DBReadOnly);
  tbl1.AfterInsert = [this] { AfterInsert(tbl1.Buffer()); };
  tbl1.AfterEdit = [this] { AfterEdit(tbl1.Buffer()); };
  tbl1.Open();
  fields_ = new FieldSet(database, &tbl1, session.CurrentYR1, this);
  OpenTables();

  auto* layout = new QVBoxLayout(this);
  MakeToolBars(layout);
  sheets_->addWidget(MakeFields());
  for (const PanelSpec& panel : spec.panels) sheets_->addWidget(MakePanel(panel));
  layout->addWidget(sheets_, 1);
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(bbtnOk_);
  buttons->addWidget(bbtnCancel_);
  layout->addLayout(buttons);
  sheets_->setObjectName("sheets");
  setMinimumSize(795, 510);
  Connect();
  FieldsMade();
  SetEnabled(false);
  Update();
  ShowFields();
  // Captions have changed while nothing was shown yet.
  for (QWidget* part : findChildren<QWidget*>()) part->updateGeometry();
  resize(sizeHint().expandedTo(minimumSize()));
}

QWidget* EntryForm::MakeFields() {
  FieldList details = spec.details;
  if (spec.owner.isShown && tbl1.TheColumns()->Find(spec.owner.column) >= 0) {
    Field owner = fields::Choice(spec.owner.column, spec.owner.caption, spec.owner.items).Named("dbrgSelf");
    details.insert(details.begin(), owner);
  }
  auto* sides = new QWidget;
  auto* line = new QHBoxLayout(sides);
  line->setContentsMargins(0, 0, 0, 0);
  QWidget* pnlDetailed = fields_->Build(details);
  pnlDetailed->setObjectName("pnlDetailed");
  line->addWidget(pnlDetailed, 1);
  if (!spec.amounts.empty()) {
    QWidget* pnlChange = fields_->Build(spec.amounts);
    pnlChange->setObjectName("pnlChange");
    line->addWidget(pnlChange);
  }
  return new SheetScroller(sides);
}

QWidget* EntryForm::MakePanel(const PanelSpec& panel) {
  auto* sheet = new QGroupBox(panel.title);
  sheet->setObjectName(panel.title);
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new SheetScroller(fields_->Build(panel.fields)), 1);
  auto* ok = new QPushButton("&OK");
  ok->setObjectName("bbtnPanelOk");
  ok->setAutoDefault(true);
  connect(ok, &QPushButton::clicked, this, [this, &panel] { Try([&] { ClosePanel(panel); }); });
  layout->addWidget(ok, 0, Qt::AlignRight);
  return sheet;
}

void EntryForm::Connect() {
  bbtnOk_->setObjectName("bbtnOk");
  bbtnOk_->setAutoDefault(true);
  connect(bbtnOk_, &QPushButton::clicked, this, [this] { Try([this] { bbtnOkClick(); }); });
  SetDefaultButton(bbtnOk_);
  bbtnCancel_->setObjectName("bbtnCancel");
  bbtnCancel_->setAutoDefault(true);
  connect(bbtnCancel_, &QPushButton::clicked, this, [this] { Try([this] { bbtnCancelClick(); }); });
  SetCancelButton(bbtnCancel_);

  connect(fields_, &FieldSet::Entered, this, [this](const QString& column) {
    if (isChanging_) Try([&] { Entered(column); });
  });
  connect(fields_, &FieldSet::Left, this, [this](const QString& column) {
    if (isChanging_) Try([&] { Left(column); });
  });
  connect(fields_, &FieldSet::Clicked, this, [this](const QString& button) { Try([&] { Clicked(button); }); });
  connect(fields_, &FieldSet::Typed, this, &EntryForm::Update);
  connect(fields_, &FieldSet::Changed, this, [this](const QString& column) {
    Try([&] { Changed(column, tbl1.Buffer()); });
    Update(column);
  });
  connect(&tbl1, &View::CurrentChanged, this, [this] { Update(); });
}

// While a row is shown.

/// The next control of a sheet that can be entered.
static void FocusAfter(QWidget* before, QWidget* sheet) {
  for (QWidget* widget = before->nextInFocusChain(); widget != before; widget = widget->nextInFocusChain()) {
    const bool takesFocus = (widget->focusPolicy() & Qt::TabFocus) && widget->isVisible() && widget->isEnabled();
    if (takesFocus && sheet->isAncestorOf(widget)) return widget->setFocus(Qt::TabFocusReason);
  }
}

void EntryForm::Update(const QString& changedColumn) {
  if (isUpdating_) return;  // what is set meanwhile belongs to this update
  const QScopedValueRollback updating(isUpdating_, true);
  Try([&] {
    if (!changedColumn.isEmpty() && tbl1.IsChanging()) {
      const Row shown = fields_->Draft();
      Row row = shown;
      TotalsAfter(changedColumn, row);
      for (int i = 0; i < row.TheColumns()->Count(); ++i) {
        if (!(row.Get(i) == shown.Get(i))) tbl1.Buffer().Set(i, row.Get(i));
      }
    }
    RowShown(fields_->Draft());
  });
}

void EntryForm::ShowSheet(QWidget* sheet) {
  const bool isPanel = sheet != sheets_->widget(0);
  setFocus();  // else the sheet that goes hands the focus on to where it was in the other one
  sheets_->setCurrentWidget(sheet);
  bbtnOk_->setVisible(!isPanel);
  bbtnCancel_->setVisible(!isPanel);
  SetDefaultButton(isPanel ? sheet->findChild<QPushButton*>("bbtnPanelOk") : bbtnOk_);
}

void EntryForm::Focus(const QString& name) {
  const QWidget* control = fields_->Control(name);
  for (int i = 0; control && i < sheets_->count(); ++i) {
    QWidget* sheet = sheets_->widget(i);
    if (sheet->isAncestorOf(control) && sheet != sheets_->currentWidget()) ShowSheet(sheet);
  }
  fields_->Focus(name);
}

void EntryForm::OpenPanel(const QString& title) {
  auto* panel = sheets_->findChild<QGroupBox*>(title, Qt::FindDirectChildrenOnly);
  if (!panel) throw std::runtime_error(("The window has no panel " + title).toStdString());
  if (panel == sheets_->currentWidget()) return;
  ShowSheet(panel);
  FocusAfter(panel, panel);
}

void EntryForm::ClosePanel(const PanelSpec& panel) {
  fields_->Write();
  if (tbl1.IsChanging()) {
    if (const auto fault = PanelDone(panel.title, tbl1.Buffer())) return Refuse(*fault);
  }
  ShowSheet(sheets_->widget(0));
  if (panel.next.isEmpty()) return bbtnOk_->setFocus();
  Focus(panel.next);
  QWidget* next = fields_->Control(panel.next);
  if (next && !next->isVisible()) FocusAfter(next, sheets_->widget(0));
}

// Changing a row.

static int windowsChanging = 0;  // of this kind

void EntryForm::SetChanging(bool isChanging) {
  windowsChanging += int(isChanging) - int(isChanging_);
  session.MenusEnabled = windowsChanging == 0;
  if (MdiMainWindow* main = MdiMainWindow::The()) main->SetArrangingEnabled(session.MenusEnabled);
  SetEnabled(isChanging);
}

void EntryForm::SetEnabled(bool isChanging) {
  isChanging_ = isChanging;
  for (QMenu* menu : Menus()) menu->menuAction()->setEnabled(!isChanging);
  for (QToolBar* bar : findChildren<QToolBar*>()) {
    bar->setEnabled(!isChanging);
    for (QToolButton* button : bar->findChildren<QToolButton*>()) button->setDown(false);
  }
  bbtnOk_->setEnabled(isChanging && !session.DBReadOnly);
  bbtnCancel_->setEnabled(isChanging);
  fields_->SetLocked(!isChanging);
  // The fields of a row that is only looked at are barred, and yet there to be read.
  QPalette palette;
  palette.setColor(QPalette::Disabled, QPalette::PlaceholderText, Qt::transparent);
  if (!isChanging) {
    for (const auto role : {QPalette::Text, QPalette::WindowText, QPalette::ButtonText})
      palette.setColor(QPalette::Disabled, role, QColor("#333333"));
  }
  sheets_->setPalette(palette);
}

void EntryForm::BeginChange(const QString& command, const std::function<void()>& change) {
  if (!session.DBReadOnly) {
    try {
      const QScopedValueRollback updating(isUpdating_, true);
      change();
    } catch (...) {
      tbl1.Cancel();
      throw;
    }
    Update();
  }
  ShowFields();
  DisableMenus();
  for (QToolBar* bar : findChildren<QToolBar*>()) {
    if (auto* button = qobject_cast<QToolButton*>(bar->widgetForAction(commands_.at(command)))) button->setDown(true);
  }
  FocusAfter(sheets_, sheets_);
}

bool EntryForm::CanEdit() {
  if (!tbl1.HasRows()) ShowMessage("No Record Selected");
  return tbl1.HasRows();
}

void EntryForm::EditClick() {
  if (CanEdit()) BeginChange("Edit", [this] { tbl1.Edit(); });
}

void EntryForm::Refuse(const Fault& fault) {
  if (!fault.text.isEmpty()) ShowError(fault.text);
  if (!fault.control.isEmpty()) Focus(fault.control);
}

void EntryForm::bbtnOkClick() {
  if (tbl1.IsChanging()) {
    fields_->Write();
    if (const auto fault = fields_->Problem()) return Refuse(*fault);
    if (const auto fault = Check(tbl1.Current())) return Refuse(*fault);
    Compute(tbl1.Buffer());
    Save();
    if (tbl1.IsChanging()) return;  // refused quietly
  }
  EnableMenus();
  ShowFields();
  Saved();
}

void EntryForm::bbtnCancelClick() {
  Cancelling();
  tbl1.Cancel();
  EnableMenus();
  ShowFields();
}

bool EntryForm::CanDelete() {
  if (!tbl1.HasRows()) ShowMessage("No Record Selected");
  return tbl1.HasRows();
}

void EntryForm::DeleteClick() {
  if (session.DBReadOnly || !CanDelete()) return;
  ShowFields();
  DisableMenus();
  const bool isDeleted = AskYesNo("Are you sure you want to delete this record ?") && Try([this] { Delete(); });
  EnableMenus();
  ShowSummary();
  if (isDeleted) Deleted();
}

// Closing.

void EntryForm::SetMenuFlag() { UpdateMenuIndicator(spec.menuColumn, tbl1); }

void EntryForm::FormClose() {
  if (isChanging_) bbtnCancelClick();
  if (!session.DBReadOnly) Closing();
  if (spec.menuColumn.isEmpty()) return;
  SetMenuFlag();
  RefreshMenu();
  if (spec.runsAutoMode) AutoMode();
}

// Menus and tool bars.

QAction* EntryForm::AddCommand(QMenu* menu, const QString& name, const QString& text, std::function<void()> run) {
  auto* action = new QAction(Icon(name.toLower()), text, this);
  action->setObjectName(name);
  connect(action, &QAction::triggered, this, [this, run] { Try(run); });
  if (menu) menu->addAction(action);
  return commands_[name] = action;
}

QToolBar* EntryForm::MakeToolBar(const QString& name, const QString& buttonPrefix, const QStringList& commands) {
  static const QStringList kPictureSaysIt = {"First", "Previous", "Next", "Last"};
  auto* bar = new QToolBar;
  bar->setObjectName(name);
  bar->setIconSize({20, 20});
  for (const QString& command : commands) {
    QAction* action = commands_.at(command);
    if (command == "First" || command == "Close") bar->addSeparator();
    bar->addAction(action);
    auto* button = qobject_cast<QToolButton*>(bar->widgetForAction(action));
    button->setObjectName(buttonPrefix + command);
    button->setToolButtonStyle(kPictureSaysIt.contains(command) ? Qt::ToolButtonIconOnly
                                                                : Qt::ToolButtonTextBesideIcon);
  }
  return bar;
}
