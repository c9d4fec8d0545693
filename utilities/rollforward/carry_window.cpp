/*
 * Builds the carry-forward window and keeps its choices consistent with each other. A change runs
 * down a chain: OpenFolder fills the lists and calls TypeChanged, which calls FromYearChanged,
 * which sets year_ and calls ShowChoices. Each step reads what the one before it left in the
 * controls, so a change must enter the chain at its own step and run to the end. The last methods
 * pass a run's text and progress on to the log, the status bar and the two progress bars.
 */
#include "utilities/rollforward/carry_window.h"

#include "common/maintenance_lock.h"
#include "common/orvo_query.h"
#include "common/tax_years.h"
#include "platform/forms/registry.h"
#include "utilities/common/log_view.h"
#include "utilities/rollforward/carry_status.h"
#include "windows/path_field.h"

static const FormClass<TfrmCarFor> kClass("TfrmCarFor");

namespace {

constexpr char kNormal[] = "Normal";
constexpr char kPreliminary[] = "Preliminary";

// Gives the first column of each row as text, in the order of the query.
QStringList ValuesOf(const QString& sql, const QString& folder) {
  QStringList values;
  for (const OrvoQueryPtr rows = OpenSQLQuery(sql, folder); !rows->Eof(); rows->Next()) {
    values << rows->Current().Get(0).Text();
  }
  return values;
}

/// "" when the practice doesn't have it.
QString NextTaxYear(const QStringList& years, const QString& code) {
  // Years are matched by calendar year and not by their place in the list, so the list needs no
  // order and a gap is noticed: with 2021 and 2023 only, 2021 has no next year.
  const auto follows = [yr1 = GetCalendarYearOfTaxYear(code)](const QString& year) {
    return GetCalendarYearOfTaxYear(year) == yr1 + 1;
  };
  const auto next = std::ranges::find_if(years, follows);
  return next == years.end() ? QString() : *next;
}

}  // namespace

TfrmCarFor::TfrmCarFor() : Form("Carry Forward"), folder_(new PathField), log_(new LogView("re1")) {
  auto* ok = new QPushButton("OK");
  auto* exit = new QPushButton("Exit");
  const std::pair<QWidget*, const char*> names[] = {
      {all_, "rbtnAll"},          {single_, "rbtnSingle"},    {clients_, "cboClientList"},
      {fromYear_, "cboFromYear"}, {toYear_, "cboToYear"},     {type_, "cboType"},
      {logSql_, "cbLogSQL"},      {profileSql_, "cbProfile"}, {statementBar_, "pb1"},
      {runBar_, "pb2"},           {status_, "sb1"},           {ok, "BitBtnOK"},
      {exit, "BitBtnCANCEL"}};
  for (const auto& [control, name] : names) control->setObjectName(name);

  QWidget* choices = MakeChoices();
  QMenuBar* menu = MakeMenu();
  barredInARun_ = {choices, menu, ok, exit};
  auto* foot = new QHBoxLayout;
  for (QProgressBar* bar : {statementBar_, runBar_}) bar->setTextVisible(false);
  foot->addWidget(statementBar_, 1);
  foot->addWidget(runBar_, 3);
  foot->addWidget(ok);
  foot->addWidget(exit);
  status_->setSizeGripEnabled(false);
  status_->addPermanentWidget(new QLabel("Version 10.0.0.10"));
  auto* layout = new QVBoxLayout(this);
  layout->setMenuBar(menu);
  layout->addWidget(choices);
  layout->addWidget(log_, 1);
  layout->addLayout(foot);
  layout->addWidget(status_);
  resize(860, 600);
  ok->setFocus();

  SetDefaultButton(ok);
  folder_->Changed = [this] { Try([this] { OpenFolder(); }); };
  connect(single_, &QRadioButton::toggled, clients_, &QWidget::setEnabled);
  // The activated signal comes only from a choice by the user, not from setCurrentText or
  // setCurrentIndex. Code that sets a list must therefore call the next step itself, as OpenFolder
  // does with TypeChanged.
  connect(clients_, &QComboBox::activated, single_, [this] { single_->setChecked(true); });
  connect(fromYear_, &QComboBox::activated, this, &TfrmCarFor::FromYearChanged);
  connect(type_, &QComboBox::activated, this, &TfrmCarFor::TypeChanged);
  connect(ok, &QPushButton::clicked, this, &TfrmCarFor::CarryForwardClick);
  connect(exit, &QPushButton::clicked, this, &Form::Close);
}

QWidget* TfrmCarFor::MakeChoices() {
  auto* clients = new QGroupBox("Clients");
  auto* ofClients = new QVBoxLayout(clients);
  for (QWidget* control : QList<QWidget*>{all_, single_, clients_}) ofClients->addWidget(control);
  clients_->setPlaceholderText("Choose a client");
  clients_->setEnabled(false);

  auto* years = new QGroupBox("Tax years");
  auto* ofYears = new QFormLayout(years);
  ofYears->addRow("T&ype:", type_);
  ofYears->addRow("&From:", fromYear_);
  ofYears->addRow("To:", toYear_);
  type_->addItems({kPreliminary, kNormal});
  // The year carried to follows from the other two choices, so it is shown but can't be picked.
  toYear_->setEnabled(false);

  auto* logging = new QGroupBox("Log");
  auto* ofLogging = new QVBoxLayout(logging);
  for (QCheckBox* box : {logSql_, profileSql_}) {
    box->setChecked(true);
    ofLogging->addWidget(box);
  }
  ofLogging->addStretch();

  auto* where = new QFormLayout;
  where->addRow("&Database folder:", folder_);
  auto* choices = new QWidget;
  auto* layout = new QGridLayout(choices);
  layout->setContentsMargins({});
  layout->addLayout(where, 0, 0, 1, 3);
  layout->addWidget(clients, 1, 0);
  layout->addWidget(years, 1, 1);
  layout->addWidget(logging, 1, 2);
  return choices;
}

QMenuBar* TfrmCarFor::MakeMenu() {
  QMenu* utilities = AddMenu("&Utilities");
  // Both actions start without a text, because TypeChanged words them for the chosen type.
  undoSingle_ = utilities->addAction(QString(), this, &TfrmCarFor::UndoSingleClientClick);
  undoAll_ = utilities->addAction(QString(), this, &TfrmCarFor::UndoAllClientsClick);
  auto* bar = new QMenuBar;
  bar->addMenu(utilities);
  return bar;
}

void TfrmCarFor::OpenFolder() {
  const QString folder = folder_->Folder();
  // The database is let go first and set again only after the lists are read. If a step between
  // them throws, database_ stays null and does not point to the folder opened before.
  database_.reset();
  clients_->clear();
  fromYear_->clear();
  toYear_->clear();
  if (IsPracticeFolder(folder)) {
    ConnectUnlessMaintained(folder);
    clients_->addItems(ValuesOf("SELECT REF_NO FROM GENINFO WHERE REF_NO <> '' ORDER BY upper(REF_NO)", folder));
    taxYears_ = ListTaxYears(folder);
    for (const QString& year : taxYears_) {
      // Only a year with a successor can be carried from. Of 2022, 2023 and 2024, the first two
      // are offered.
      if (!NextTaxYear(taxYears_, year).isEmpty()) fromYear_->addItem(year);
    }
    database_ = DatabaseAt(folder);
  }
  // Adding items to an empty list selects the first one; -1 undoes that, so that no client is
  // chosen unasked.
  clients_->setCurrentIndex(-1);
  fromYear_->setCurrentText(kCurrentYear);
  type_->setCurrentText(kNormal);
  all_->setChecked(true);
  TypeChanged();
}

void TfrmCarFor::TypeChanged() {
  const bool isPreliminary = type_->currentText() == kPreliminary;
  const QString undo = isPreliminary ? "Undo PRELIMINARY Carry Forward for " : "Undo Carry Forward for ";
  undoSingle_->setText(undo + "&Single Client");
  undoAll_->setText(undo + "&All Clients");
  // A preliminary run starts from the current year only. The year is set before FromYearChanged
  // reads it, and the list is then locked.
  if (isPreliminary) fromYear_->setCurrentText(kCurrentYear);
  fromYear_->setEnabled(!isPreliminary);
  FromYearChanged();
}

void TfrmCarFor::FromYearChanged() {
  const QString from = fromYear_->currentText(), next = NextTaxYear(taxYears_, from);
  year_ = {};
  // Even a preliminary run needs the next year to exist, although it goes to kPreliminaryYear.
  // Without one, year_ stays empty and so does the year shown as the target.
  if (next.isEmpty())
    fromYear_->setCurrentIndex(-1);
  else
    year_ = {from, type_->currentText() == kPreliminary ? kPreliminaryYear : next};
  toYear_->clear();
  toYear_->addItem(year_.to);
  ShowChoices();
  // Must follow ShowChoices, which decides whether all_ is enabled. A preliminary run with no
  // client chosen falls back to all clients, if that is allowed.
  if (year_.IsPreliminary() && clients_->currentIndex() < 0 && all_->isEnabled()) all_->setChecked(true);
}

void TfrmCarFor::ShowChoices() {
  // All clients can be carried only from the current year, and only while the status has no true
  // row for all of them; undoing them all writes a false one and so allows it again. The test of
  // database_ comes first because the status is read through it.
  const bool mayCarryAll =
      database_ && year_.from == kCurrentYear && !CarryStatus(*database_, year_).AllClientsCarried();
  all_->setEnabled(mayCarryAll);
  if (!mayCarryAll) single_->setChecked(true);
}

// The list counts only while single_ is checked; a client still selected there is ignored when
// all_ is chosen.
Whom TfrmCarFor::Chosen() const { return single_->isChecked() ? Whom(clients_->currentText()) : kAllClients; }

void TfrmCarFor::Line(const QString& text) { log_->AddLine(text); }

void TfrmCarFor::Status(const QString& text) { status_->showMessage(text); }

void TfrmCarFor::Progress(int done, int all) {
  // The maximum goes first because QProgressBar ignores a value outside its range. After a run of
  // 10 steps, step 50 of 200 would not show if the maximum were still 10.
  runBar_->setMaximum(all);
  runBar_->setValue(done);
}

void TfrmCarFor::StatementProgress(int percent) { statementBar_->setValue(percent); }
