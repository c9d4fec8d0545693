/*
 * Lets the user choose a practice's folder and repairs, runs the scan and shows what it tells. The
 * choice of a folder settles the log's name, the practice's row and whether a scan may start. A
 * scan then locks the controls, takes the ticked boxes with it and calls back into this window for
 * lines, status and progress; afterwards the log is saved and the outcome told. The fault text and
 * hasRunThrough_ carry that outcome from RunScan to btnScanClick. Unattended, the same path is
 * taken without message boxes or viewer.
 */
#include "utilities/datacheck/data_check_window.h"

#include <cstdio>

#include "common/maintenance_lock.h"
#include "common/orvo_query.h"
#include "common/version.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "utilities/common/log_view.h"
#include "windows/path_field.h"
#include "windows/program.h"

static const FormClass<TfrmDataCheck> kClass("TfrmDataCheck");

namespace {

constexpr char kUsualViewer[] = "WRITE.EXE";

// The name serves twice: as the object name by which Ticked finds the box again, and as the choice
// handed to Scan.
struct ScanBox {
  const char* name;
  const char* caption;
  bool isTicked;
};
constexpr ScanBox kBoxes[] = {
    {"cbFixFloats", "Fix Floating Point Fields", true},
    {"cbFixBooleans", "Fix Boolean Fields", true},
    {"cbInvalidDates", "Fix Invalid Dates", false},
    {"cbRedundantYears", "Del Redundant Years", true},
    {"cbOrphans", "Del Orphans", false},
    {"chkLogData", "Log Data", true},
    {"cbLocalCopy", "Copy DB Local", false},
};

bool HasPractice(const QString& folder) {
  // An empty folder is refused first, as the path would otherwise become "/PRACTICE.DBF".
  return !folder.isEmpty() && QFileInfo(Paths::Resolve(folder + "/PRACTICE.DBF")).isFile();
}

bool IsWindows() { return QOperatingSystemVersion::currentType() == QOperatingSystemVersion::Windows; }

QString WindowsVersionText() {
  if (!IsWindows()) return QSysInfo::prettyProductName() + " detected";
  const auto version = QOperatingSystemVersion::current();
  const QString number = QString("%1.%2").arg(version.majorVersion()).arg(version.minorVersion());
  return version.majorVersion() == 5 ? "Microsoft Windows 2000 (" + number + ") detected"
                                     : "Microsoft Windows Version " + number + " detected";
}

QString FailuresText(const QStringList& failures) {
  constexpr int kMostNamed = 10;
  if (failures.isEmpty()) return {};
  // Twelve failures are counted as 12, but only the first ten are named, followed by ", ...".
  const QString names = failures.mid(0, kMostNamed).join(", ") + (failures.size() > kMostNamed ? ", ..." : "");
  return QString("Complete, but %1 table(s) or file(s) failed: %2").arg(failures.size()).arg(names);
}

}  // namespace

// MakeChoices runs among the initialisers and already lays out folder_ and the three line edits.
// Members are initialised in the order in which the class declares them, so those four must stay
// declared before choices_.
TfrmDataCheck::TfrmDataCheck(bool isUnattended)
    : Form(QString("Database Integrity Check Version ") + kVersion),
      isUnattended_(isUnattended),
      folder_(new PathField("edKestraDir")),
      choices_(MakeChoices()),
      log_(new LogView("RichEdit2")) {
  const std::pair<QWidget*, const char*> names[] = {{practiceName_, "edtPractice"},
                                                    {logFileName_, "edLogFileName"},
                                                    {logViewer_, "edLogViewer"},
                                                    {tableBar_, "ProgressBar1"},
                                                    {runBar_, "ProgressBar2"},
                                                    {report_, "BtnReport"},
                                                    {scan_, "btnScan"},
                                                    {status_, "StatusBar1"}};
  for (const auto& [control, name] : names) control->setObjectName(name);

  auto* foot = new QHBoxLayout;
  for (QProgressBar* bar : {tableBar_, runBar_}) bar->setTextVisible(false);
  foot->addWidget(tableBar_, 1);
  foot->addWidget(runBar_, 3);
  foot->addWidget(report_);
  foot->addWidget(scan_);
  status_->setSizeGripEnabled(false);
  auto* layout = new QVBoxLayout(this);
  layout->addWidget(choices_);
  layout->addWidget(log_, 1);
  layout->addLayout(foot);
  layout->addWidget(status_);
  resize(750, 570);
  setWindowState(Qt::WindowMaximized);
  scan_->setFocus();

  folder_->Changed = [this] { FolderChanged(); };
  connect(report_, &QPushButton::clicked, this, &TfrmDataCheck::BtnReportClick);
  connect(scan_, &QPushButton::clicked, this, &TfrmDataCheck::btnScanClick);
}

QWidget* TfrmDataCheck::MakeChoices() {
  auto* logo = new QLabel;
  logo->setObjectName("imageLogo");
  logo->setPixmap(ProgramIcon().pixmap(96, 96));

  practiceName_->setReadOnly(true);
  logViewer_->setText(kUsualViewer);
  auto* texts = new QFormLayout;
  texts->addRow("Database:", practiceName_);
  texts->addRow("&Path To Nimbra PT:", folder_);
  texts->addRow("&Log File Name:", logFileName_);
  texts->addRow("Log &Viewer:", logViewer_);

  auto* choices = new QWidget;
  auto* layout = new QHBoxLayout(choices);
  auto* boxes = new QVBoxLayout;
  layout->setContentsMargins({});
  layout->setSpacing(16);
  layout->addWidget(logo, 0, Qt::AlignTop);
  layout->addLayout(texts, 1);
  layout->addLayout(boxes);
  texts->setSpacing(6);
  boxes->setSpacing(0);
  for (const auto& [name, caption, isTicked] : kBoxes) {
    auto* box = new QCheckBox(caption);
    box->setObjectName(name);
    box->setChecked(isTicked);
    boxes->addWidget(box);
  }
  // No step goes by these two: the log's header only names them.
  for (const char* name : {"cbOrphans", "cbLocalCopy"}) choices->findChild<QCheckBox*>(name)->setEnabled(false);
  choices->findChild<QCheckBox*>("cbLocalCopy")->hide();
  return choices;
}

void TfrmDataCheck::FormCreate() {
  FolderChanged();
  const QString warning = "Please ensure ALL users are LOGGED OUT of KESTRA2000 before running this program";
  Line(LogTime() + "  " + (isUnattended_ ? "" : warning));
  if (!isUnattended_) QTimer::singleShot(0, this, [warning] { ShowMessage(warning); });  // once the window stands
}

void TfrmDataCheck::FolderChanged() {
  const QString folder = folder_->Folder();
  folder_->SetFolder(folder);
  logFileName_->setText(QDir::toNativeSeparators(QDir(folder).filePath("DATACHK.LOG")));
  scan_->setEnabled(HasPractice(folder));
  // Emptied before the new folder is read, so that a failed reading can't leave the former
  // practice's name in the window or in the log's header.
  practice_ = {};
  status_->clearMessage();
  try {
    if (HasPractice(folder)) {
      ConnectUnlessMaintained(folder);
      practice_ = OpenWholeTable("PRACTICE", folder)->Current();
    }
  } catch (const std::exception& error) {
    status_->showMessage(QString::fromUtf8(error.what()));  // no reason not to scan
  }
  practiceName_->setText(PracticeText("PRACTICE"));
}

QString TfrmDataCheck::PracticeText(const char* column) const {
  const ColumnList& columns = practice_.TheColumns();
  // A row that was never read has no columns at all, which gives "" just as a missing column does.
  return columns && columns->Find(column) >= 0 ? practice_.Text(column) : QString();
}

// Goes by the tick alone, not by whether a box is enabled. It has to, since the log's header and
// the saving ask for it while SetScanning holds all the boxes disabled.
QStringList TfrmDataCheck::Ticked() const {
  QStringList ticked;
  for (const ScanBox& box : kBoxes) {
    if (Find<QCheckBox>(box.name)->isChecked()) ticked << box.name;
  }
  return ticked;
}

QString TfrmDataCheck::LogFileName() const { return logFileName_->text().trimmed(); }

void TfrmDataCheck::BtnReportClick() {
  // Resolved in the same way as in LogView::Save, so that a name without a full path leads to the
  // file that was saved.
  const QString viewer = logViewer_->text().trimmed(), file = Paths::Resolve(LogFileName());
  if (!QFileInfo(file).isFile()) return ShowError("There is no log " + LogFileName() + " yet.");
  // Elsewhere than on Windows a program of that name is no viewer.
  const bool leavesItToDesktop =
      viewer.isEmpty() || (!IsWindows() && !viewer.compare(kUsualViewer, Qt::CaseInsensitive));
  // Holds its own copy of the name, so it doesn't depend on this method's variables if it is
  // called later.
  const auto complain = [file] {
    ShowError("The log " + file + " could not be shown. Name a program that can in Log Viewer.");
  };
  if (leavesItToDesktop) return OpenFile(file, complain);
  if (!StartProgram(viewer, {file})) complain();
}

// --- The scan ---

bool TfrmDataCheck::btnScanClick() {
  // Asked again although the button is disabled without that file: the unattended program calls
  // this method directly, and the file may have gone since the folder was chosen.
  if (!HasPractice(folder_->Folder())) {
    TellOfFault("There is no PRACTICE.DBF in " + folder_->Folder() + '.');
    return false;
  }
  SetScanning(true);
  QString fault = RunScan();
  bool isSaved = false;
  try {
    // Reached after a scan that broke off, too, so that the lines up to the fault are kept on
    // file.
    if (Ticked().contains("chkLogData")) {
      log_->Save(LogFileName());
      isSaved = true;
    }
  } catch (const std::exception& error) {
    // A failure to save is added below the scan's own fault; trimming removes the newline when
    // there was none.
    fault = (fault + '\n' + QString::fromUtf8(error.what())).trimmed();
  }
  SetScanning(false);

  if (!fault.isEmpty())
    TellOfFault(fault);
  else if (!isUnattended_)
    ShowMessage("Complete");
  // Shown only when this run's log was saved, or an older file of that name could come up. Tables
  // that failed don't prevent it, but a scan that broke off does.
  if (isSaved && hasRunThrough_ && !isUnattended_) BtnReportClick();
  return fault.isEmpty();
}

QString TfrmDataCheck::RunScan() {
  Scan scan(folder_->Folder(), Ticked(), *this);
  LogSettings(scan);
  log_->clear();
  QElapsedTimer timer;
  timer.start();
  scan.LogLine("Scan started at " + LogTime());
  LogHeader(scan);
  // Becomes true only once Run has returned, so both early returns below leave it false.
  hasRunThrough_ = false;
  try {
    scan.Run();
  } catch (const NotAlone& error) {
    // Returned as it stands, without the words "broken off", by which the general case below would
    // introduce it.
    return QString::fromUtf8(error.what());
  } catch (const std::exception& error) {
    const QString fault = "The scan was broken off: " + QString::fromUtf8(error.what());
    scan.LogLine(fault);
    return fault;
  }
  hasRunThrough_ = true;
  // Tables that failed don't end a run. They are named in the log, the closing lines still follow,
  // and the caller gets the text as a fault.
  const QString fault = FailuresText(scan.Failures());
  if (!fault.isEmpty()) scan.LogLine(fault);
  scan.LogLine("Scan ended at " + LogTime());
  // The milliseconds are added to midnight to be written as a time: 3,725,000 give "01:02:05".
  scan.LogLine("Scan ran for " + QTime(0, 0).addMSecs(int(timer.elapsed())).toString("HH:mm:ss"));
  return fault;
}

/// Our tables need no settings of an engine, so nothing is done here.
void TfrmDataCheck::LogSettings(Scan& scan) {
  QStringList lines{"Setting MAXFILEHANDLES to 200", "Setting FOURDIGITYEAR to TRUE",
                    "Settings Completed Successfully"};
  if (!isUnattended_)
    lines << ""
          << "NET_DIR=" + scan.Folder() << "PRIV_DIR=" + QDir::tempPath() << "";
  for (const QString& line : lines) scan.LogLine(line);
}

void TfrmDataCheck::LogHeader(Scan& scan) {
  const auto state = [this](const char* box) { return QString(Ticked().contains(box) ? "True" : "False"); };
  const QStringList lines{
      WindowsVersionText(),
      QString("Version:  Version ") + kVersion,
      "TAIN:     " + PracticeText("TAIN"),
      "DATABASE: " + PracticeText("PRACTICE"),
      "ADDRESS:  " + PracticeText("PRACTAD1"),
      "          " + PracticeText("PRACTAD2"),
      "          " + PracticeText("PRACTAD3"),
      "PHONE:    " + PracticeText("PRACTPHONE"),
      "Path To Nimbra PT: " + QDir::toNativeSeparators(scan.Folder()),
      "Log File Name: " + LogFileName(),
      "Log Viewer: " + logViewer_->text(),
      "Fix Floating Point Fields: " + state("cbFixFloats"),
      "Fix Floating Boolean Fields: " + state("cbFixBooleans"),
      "Fix Invalid Dates: " + state("cbInvalidDates"),
      "Del Orphan Records: " + state("cbOrphans"),
      "Del Redundant Years: " + state("cbRedundantYears"),
      "LOCAL DB COPY: " + state("cbLocalCopy"),
  };
  for (const QString& line : lines) scan.LogLine(line);
}

void TfrmDataCheck::SetScanning(bool isScanning) {
  // FormCloseQuery refuses to close while this is set. Drawing handles events in the middle of a
  // run, and the scan still writes to this window.
  isScanning_ = isScanning;
  // The folder can't be changed while choices_ is disabled, so the scan button may be enabled
  // again afterwards without another look for PRACTICE.DBF.
  for (QWidget* control : QList<QWidget*>{choices_, report_, scan_}) control->setEnabled(!isScanning);
  for (QProgressBar* bar : {tableBar_, runBar_}) bar->reset();
}

void TfrmDataCheck::TellOfFault(const QString& text) {
  if (isUnattended_)
    fprintf(stderr, "%s\n", qPrintable(text));
  else
    ShowError(text);
}

// --- What the scan tells ---

void TfrmDataCheck::Line(const QString& text) { log_->AddLine(text); }

// The status bar gets the whole line, the table's name included, and not just the result.
void TfrmDataCheck::ExtendLastLine(const QString& result) { Status(log_->ExtendLastLine(result)); }

void TfrmDataCheck::Status(const QString& text) { status_->showMessage(text); }

void TfrmDataCheck::Progress(int done, int all) {
  // The bars keep their usual range of 0 to 100, so the count becomes a percentage: 3 of 12 gives
  // 25. The second number must not be 0.
  runBar_->setValue(100 * done / all);
  log_->Draw();
}

void TfrmDataCheck::ProgressInTable(int done, int all) {
  // Widened because 100 * done leaves the range of int from 21,474,837 rows on. An empty table
  // must not be reported, as it would divide by 0; FillBlanks keeps to that by calling from within
  // a row.
  tableBar_->setValue(int(qint64(100) * done / all));
  log_->Draw();
}
