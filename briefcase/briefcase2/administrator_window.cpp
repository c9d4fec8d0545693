// The window of the program briefcase2. Its first page asks for the folders and the task; each task has a page.

#include "briefcase/briefcase2/export_page.h"
#include "briefcase/briefcase2/import_page.h"
#include "briefcase/briefcase2/year_pages.h"
#include "common/maintenance_lock.h"
#include "common/settings.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/password_prompt.h"
#include "windows/path_field.h"

namespace {

// The values serve as positions in kTasks and as the ids of the radio buttons, so both lists must
// keep the same order: Import is 2, and kTasks[2] is "optImport".
enum Task { Export, Archive, Import, Scan, Delete };

const struct {
  const char* name = "";
  const char* caption = "";
  const char* meaning = "";
} kTasks[] = {
    {"optExport", "&Export", "Saves clients in the files folder, a briefcase for each."},
    {"optExportDelete", "&Archive", "Saves some of their years there, and deletes those from the database."},
    {"optImport", "&Import", "Brings briefcases of the files folder into the database."},
    {"optScan", "&Scan", "Counts the clients, and the records of each year."},
    {"optDeleteYears", "&Delete Years", "Deletes years of all clients without saving them."},
};

bool KnowsPassword(const Setting& password) {
  if (TfrmPassword::Ask(password.Text())) return true;
  ShowMessage("Password incorrect.");
  return false;
}

// Export and Import pass without a question. For Delete the password is asked for after a Yes,
// since a No ends the condition there.
bool IsAllowed(Task task) {
  switch (task) {
    case Archive:
      return AskYesNo("This operation will delete data from the database. Are you sure you want to proceed?");
    case Scan:
      return KnowsPassword(Settings::kScanPassword);
    case Delete:
      return AskYesNo(
                 "This operation deletes data without first saving it. It should ONLY be used by VEMO employees and no "
                 "responsibility is taken for misuse. Are you sure you want to proceed?") &&
             KnowsPassword(Settings::kDeleteYearsPassword);
    default:
      return true;
  }
}

// The pages are made by the member initialisers, so they exist before the constructor's body lays
// them out.
class TfrmBriefcase2 : public Form {
 public:
  TfrmBriefcase2();

 private:
  void FormCreate() override;
  // Suspend is true when there was a run to stop, so closing is refused while one goes on. The run
  // then ends after its present client, and the user has to close the window again.
  bool FormCloseQuery() override { return !export_->Suspend() && !import_->Suspend(); }
  QWidget* MakeStartPage();
  void NextClick();
  void Show(QWidget* page, const char* defaultButton = nullptr);
  /// Nothing when the folder is no practice's.
  std::shared_ptr<Database> Connect() const;

  PathField* databaseFolder_ = new PathField("DirectoryListBox1");
  PathField* filesFolder_ = new PathField("DirectoryListBox2");
  QButtonGroup* task_ = new QButtonGroup(this);
  QStackedLayout* pages_ = new QStackedLayout;
  ExportPage* export_ = new ExportPage;
  ImportPage* import_ = new ImportPage;
  ScanPage* scan_ = new ScanPage;
  DeleteYearsPage* deleteYears_ = new DeleteYearsPage;
};

const FormClass<TfrmBriefcase2> kClass("TfrmBriefcase2");

TfrmBriefcase2::TfrmBriefcase2() : Form("Import/Export") {
  (new QVBoxLayout(this))->addLayout(pages_);
  QWidget* start = MakeStartPage();
  pages_->addWidget(start);
  // Adding a page to the stacked layout, which already belongs to this window, makes the page a
  // child of the window. GoBack has to be set here because a page knows nothing of the start page.
  for (AdministratorPage* page : QList<AdministratorPage*>{export_, import_, scan_, deleteYears_}) {
    pages_->addWidget(page);
    page->GoBack = [this, start] { Show(start, "cmdNext"); };
  }
  Show(start, "cmdNext");
  resize(880, 560);
}

QWidget* TfrmBriefcase2::MakeStartPage() {
  auto* folders = new QFormLayout;
  folders->addRow("Database Folder", databaseFolder_);
  folders->addRow("Files Folder", filesFolder_);

  auto* tasks = new QGroupBox("Task");
  auto* ofTasks = new QFormLayout(tasks);
  ofTasks->setSpacing(14);
  for (const auto& task : kTasks) {
    auto* button = new QRadioButton(task.caption);
    button->setObjectName(task.name);
    // The id is the distance of the entry from the start of kTasks, which is why the loop takes
    // its entries by reference: a copy would lie elsewhere. The fourth entry, "optScan", gets 3,
    // which is Scan.
    task_->addButton(button, int(&task - kTasks));
    ofTasks->addRow(button, new QLabel(task.meaning));
  }
  // The group is exclusive, so with one button checked from the start checkedId() gives NextClick
  // a Task and not -1.
  task_->button(Export)->setChecked(true);

  QPushButton* next = MakeButton("cmdNext", "&Next");
  connect(next, &QPushButton::clicked, this, [this] { Try([this] { NextClick(); }); });
  auto* page = new QWidget;
  auto* layout = new QVBoxLayout(page);
  layout->setContentsMargins({});
  layout->addLayout(folders);
  layout->addSpacing(10);
  layout->addWidget(tasks);
  layout->addStretch();
  layout->addWidget(next, 0, Qt::AlignRight);
  return page;
}

// A right password leaves at once; whatever else the prompt ends with comes to Fail.
void TfrmBriefcase2::FormCreate() {
  if (TfrmPassword::Ask(Settings::kAdministratorPassword.Text())) return;
  Fail(
      "This program should only be run by a system administrator. Contact VEMO Support if you require the password for "
      "this application.");
}

// Permission is asked for before the folders are looked at, so a refusal opens no database. The
// page is prepared before it is shown.
void TfrmBriefcase2::NextClick() {
  const Task task = Task(task_->checkedId());
  if (!IsAllowed(task)) return;
  const std::shared_ptr<Database> database = Connect();
  const QString files = filesFolder_->Folder();
  // Import may go on without a database: its page then lists the files, and ImportClick refuses to
  // import them. The cases below that dereference the database are therefore reached with one.
  if (!database && task != Import) return ShowMessage("Please select a valid database folder");
  if (task != Scan && task != Delete && !QFileInfo(files).isDir()) {
    return ShowMessage("Please select a valid files folder");
  }
  switch (task) {
    case Export:
    case Archive:
      export_->Prepare(database, files, task == Archive);
      return Show(export_, "bbtnExport");
    case Import:
      // Without briefcase files Prepare has told the user so, and the start page stays.
      if (import_->Prepare(database, files)) Show(import_, "bbtnImport");
      return;
    case Scan:
      scan_->Prepare(*database);
      return Show(scan_);
    case Delete:
      deleteYears_->Prepare(database);
      return Show(deleteYears_);
  }
}

void TfrmBriefcase2::Show(QWidget* page, const char* defaultButton) {
  pages_->setCurrentWidget(page);
  // Scan and Delete Years name no default button. They pass nullptr on, so that the button of the
  // page just left isn't kept as the default.
  SetDefaultButton(defaultButton ? Find<QPushButton>(defaultButton) : nullptr);
}

// The folder is tested first, so neither of the later calls meets one that isn't a practice's.
// NextClick turns the null into a message, except for Import.
std::shared_ptr<Database> TfrmBriefcase2::Connect() const {
  const QString folder = databaseFolder_->Folder();
  if (!IsPracticeFolder(folder)) return {};
  ConnectUnlessMaintained(folder);
  return Database::At(folder);
}

}  // namespace
