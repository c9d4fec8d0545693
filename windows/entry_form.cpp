#include "windows/entry_form.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/icons.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/sheet_scroller.h"
#include "platform/tables/database.h"

EntryForm::EntryForm(const EntrySpec& entrySpec)
    : Form(entrySpec.caption),
      spec(entrySpec),
      database(DatabaseAt(session.DBConnectStr)),
      tbl1(database, entrySpec.table),
      fileMenu(AddMenu("&File")),
      editMenu(AddMenu("&Edit")),
      sheets_(new QStackedWidget(this)),
      bbtnOk_(MakeButton("bbtnOk", "OK", this)),
      bbtnCancel_(MakeButton("bbtnCancel", "Cancel", this)) {
  const auto ofMainWindow = [](auto run) {
    return [run] {
      if (MdiMainWindow* window = MdiMainWindow::The()) run(window);
    };
  };
  // Later, because another client closes this window.
  const auto select = [](auto* main) { QTimer::singleShot(0, main, &MdiMainWindow::Select1Click); };
  AddCommand(fileMenu, "Select", "&Select", ofMainWindow(select))->setEnabled(false);
  AddCommand(fileMenu, "Close", "&Close", [this] { Close(); });
  fileMenu->addSeparator();
  AddCommand(fileMenu, "Exit", "E&xit", ofMainWindow([](auto* main) { main->Exit1Click(); }));
  AddCommand(nullptr, "Help", "Help", ofMainWindow([this](auto* main) { main->KestraHelpClick(spec.help); }));
}

bool EntryForm::IsReadOnly() const { return session.DBReadOnly; }

// Opening.

void EntryForm::FormCreate() {
  RequireSelection(spec.scope);
  if (!spec.order.isEmpty()) tbl1.SetIndex(spec.order);
  tbl1.AfterInsert = [this] { AfterInsert(tbl1.Buffer()); };
  tbl1.AfterEdit = [this] { AfterEdit(tbl1.Buffer()); };
  OpenInScope(tbl1, spec.scope);
  tbl1.SetReadOnly(IsReadOnly());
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
  Connect();
  FieldsMade();
  SetEnabled(false);
  Update();
  ShowFields();
  // Captions have changed while nothing was shown yet.
  for (QWidget* part : findChildren<QWidget*>()) part->updateGeometry();
  resize(sizeHint().expandedTo({795, 510}));  // a small main window makes it smaller, and the fields scroll
}

QWidget* EntryForm::MakeFields() {
  FieldList details = spec.details;
  if (spec.owner.isShown && tbl1.TheColumns()->Find(spec.owner.column) >= 0) {
    Field owner = fields::Choice(spec.owner.column, spec.owner.caption, spec.owner.items).Named("dbrgSelf");
    details.insert(details.begin(), owner);
  }
  QWidget* pnlDetailed = fields_->Build(details);
  pnlDetailed->setObjectName("pnlDetailed");
  if (spec.amounts.empty()) return new SheetScroller(pnlDetailed);
  QWidget* pnlChange = fields_->Build(spec.amounts);
  pnlChange->setObjectName("pnlChange");
  return new SheetPair(pnlDetailed, pnlChange);
}

QWidget* EntryForm::MakePanel(const PanelSpec& panel) {
  auto* sheet = new QGroupBox(panel.title);
  sheet->setObjectName(panel.title);
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new SheetScroller(fields_->Build(panel.fields)), 1);
  QPushButton* ok = MakeButton("bbtnPanelOk", "OK");
  connect(ok, &QPushButton::clicked, this, [this, ok, &panel] {
    if (LeaveFieldFor(ok)) Try([&] { ClosePanel(panel); });
  });
  auto* buttons = new QHBoxLayout;
  layout->addLayout(buttons);
  buttons->addStretch();
  buttons->addWidget(ok);
  if (panel.hasCancel) {
    QPushButton* cancel = MakeButton("bbtnPanelCancel", "Cancel");
    connect(cancel, &QPushButton::clicked, bbtnCancel_, &QPushButton::click);
    buttons->addWidget(cancel);
  }
  return sheet;
}

void EntryForm::Connect() {
  connect(bbtnOk_, &QPushButton::clicked, this, [this] {
    if (LeaveFieldFor(bbtnOk_)) Try([this] { bbtnOkClick(); });
  });
  SetDefaultButton(bbtnOk_);
  connect(bbtnCancel_, &QPushButton::clicked, this, [this] {
    Try([this] {
      // What is on file is shown again: while it can't be read, the row stays in its edit.
      if (tbl1.IsChanging() && tbl1.HasRows()) View(database, spec.table).Open();
      bbtnCancelClick();
    });
  });
  SetCancelButton(bbtnCancel_);

  connect(fields_, &FieldSet::Entered, this, [this](const QString& column) {
    // An arrow key gives a radio button the focus after choosing it, though the choice has opened a panel in its place.
    const auto* button = qobject_cast<QRadioButton*>(QApplication::focusWidget());
    if (button && sheets_->currentIndex() > 0 && !button->isVisible()) {
      FocusFirstField(sheets_->currentWidget());
      return;
    }
    if (isChanging_ && !isQuiet_) Try([&] { Entered(column); });
  });
  connect(fields_, &FieldSet::Left, this, [this](const QString& column) {
    if (isChanging_ && !isQuiet_) Try([&] { Left(column); });
  });
  connect(fields_, &FieldSet::Clicked, this, [this](const QString& button) { Try([&] { Clicked(button); }); });
  connect(fields_, &FieldSet::Typed, this, &EntryForm::Update);
  connect(fields_, &FieldSet::Changed, this, [this](const QString& column) {
    if (!isQuiet_) Try([&] { Changed(column, tbl1.Buffer()); });
    Update(column);
  });
  connect(&tbl1, &View::CurrentChanged, this, [this] { Update(); });
}

// While a row is shown.

void EntryForm::Update(const QString& changedColumn) {
  if (isUpdating_) return;  // what is set meanwhile belongs to this update
  const QScopedValueRollback updating(isUpdating_, true);
  Try([&] {
    if (!changedColumn.isEmpty() && tbl1.IsChanging() && !isQuiet_) {
      isTouched_ = true;
      const Row shown = fields_->Draft();
      Row row = shown;
      TotalsAfter(changedColumn, row);
      for (int i = 0; i < row.TheColumns()->Count(); ++i) {
        if (!(row.Get(i) == shown.Get(i))) tbl1.Buffer().Set(i, row.Get(i));
      }
    }
    const Row shown = fields_->Draft();
    Row saved = shown;  // what OK would keep; until then a barred field shows what it holds
    BarColumns(saved);
    RowShown(shown);
  });
}

void EntryForm::ShowSheet(QWidget* sheet) {
  const bool isPanel = sheet != sheets_->widget(0);
  setFocus();  // else the sheet that goes hands the focus on to where it was in the other one
  sheets_->setCurrentWidget(sheet);
  bbtnOk_->setVisible(!isPanel);
  bbtnCancel_->setVisible(!isPanel);
  SetDefaultButton(isPanel ? sheet->findChild<QPushButton*>("bbtnPanelOk") : bbtnOk_);
  SetCancelButton(isPanel ? sheet->findChild<QPushButton*>("bbtnPanelCancel") : bbtnCancel_);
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
  FocusFirstField(panel);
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
  if (next && !next->isVisible()) FocusFirstField(sheets_->widget(0), next);
}

// Menus and tool bars.

void EntryForm::keyPressEvent(QKeyEvent* event) {
  static const std::map<int, QString> kCommands = {
      {Qt::Key_Insert, "Add"}, {Qt::Key_Return, "Edit"}, {Qt::Key_Enter, "Edit"}, {Qt::Key_Delete, "Delete"}};
  const auto key = kCommands.find(event->key());
  const bool isPlain = !(event->modifiers() & ~Qt::KeypadModifier);
  if (isChanging_ || !isPlain || key == kCommands.end()) return Form::keyPressEvent(event);
  const auto command = commands_.find(key->second);
  if (command != commands_.end() && command->second->isEnabled() && !event->isAutoRepeat()) command->second->trigger();
}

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
