// The window of the program briefcase: the clients of a folder, Export and import.

#include "briefcase/exchange/briefcase_file.h"
#include "common/maintenance_lock.h"
#include "platform/files/paths.h"
#include "platform/forms/grid.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/forms/save_dialog.h"
#include "windows/path_field.h"

namespace {

const QString kXmlFiles = "XML Briefcase (*.XML)", kArchives = "Compressed Briefcase (*.PTB)";

// Shows the clients of the folder in the path field and moves one at a time to or from a file.
// database_ tells whether a practice is open: clients_ may still hold a closed view of the folder
// before, so the clicks go by database_.
class TfrmBriefcase : public Form {
 public:
  TfrmBriefcase();

 private:
  // Opens the folder that the field shows at the start, through the handler that the constructor
  // has set.
  void FormCreate() override { folder_->Changed(); }
  void OpenFolder();
  void ExportClick();
  void ImportClick();
  /// A path that ends as the chosen type does, of no file that is to stay; "" after Cancel.
  QString AskWhereToSave(const QString& proposed);
  bool Ask(QFileDialog& dialog);

  const Edition edition_ = InstalledEdition();
  QString filesFolder_ = Paths::OwnFolder();
  std::shared_ptr<Database> database_;  // nothing while the folder is no practice's
  // Declared after database_, so it is destroyed before it.
  std::unique_ptr<View> clients_;

  PathField* folder_ = new PathField("DirectoryListBox1");
  Grid* grid_ = new Grid;
  QPlainTextEdit* log_ = new QPlainTextEdit;
};

const FormClass<TfrmBriefcase> kClass("TfrmBriefcase");

TfrmBriefcase::TfrmBriefcase() : Form("Import/Export") {
  QPushButton* exportButton = MakeButton("Button2", "&Export");
  QPushButton* importButton = MakeButton("Button3", "&import");
  importButton->setEnabled(!Database::IsReadOnly());
  grid_->setObjectName("DBGrid1");
  log_->setObjectName("RichEdit1");
  log_->setReadOnly(true);
  log_->hide();

  auto* buttons = new QHBoxLayout;
  if (Database::IsReadOnly()) buttons->addWidget(new QLabel("Read-only: nothing can be imported."));
  buttons->addStretch();
  buttons->addWidget(exportButton);
  buttons->addWidget(importButton);
  auto* layout = new QVBoxLayout(this);
  layout->addWidget(new QLabel("Database Folder"));
  layout->addWidget(folder_);
  layout->addWidget(new QLabel("Client List"));
  layout->addWidget(grid_, 1);
  layout->addLayout(buttons);
  layout->addWidget(log_);
  resize(460, 375);
  grid_->setFocus();

  folder_->Changed = [this] { Try([this] { OpenFolder(); }); };
  connect(exportButton, &QPushButton::clicked, this, [this] { Try([this] { ExportClick(); }); });
  connect(importButton, &QPushButton::clicked, this, [this] { Try([this] { ImportClick(); }); });
}

// Forgets the old practice before it tries the new one. Whatever stops it halfway, a folder that
// is no practice's or an error, leaves database_ empty, and both clicks then refuse to work.
void TfrmBriefcase::OpenFolder() {
  if (clients_) clients_->Close();
  database_.reset();
  if (!IsPracticeFolder(folder_->Folder())) return;
  ConnectUnlessMaintained(folder_->Folder());
  auto database = Database::At(folder_->Folder());
  auto clients = std::make_unique<View>(database, "GENINFO");
  clients->SetIndex("REF_NO");
  clients->Open();
  // The grid gets the new view before the assignment below destroys the old one, so it isn't left
  // with a dead pointer.
  grid_->SetRows(clients.get(), {{"REF_NO", "REF NO"}});
  clients_ = std::move(clients);
  database_ = std::move(database);
}

void TfrmBriefcase::ExportClick() {
  // clients_ is null until a first practice was opened, so database_ must be tested first.
  if (!database_ || !clients_->HasRows()) return ShowMessage("No Client selected");
  const QString refNo = clients_->Text("REF_NO");
  const QString path = AskWhereToSave(ProposedFileName(refNo, edition_));
  if (path.isEmpty()) return;
  SaveBriefcase(Pack(*database_, refNo, {}, edition_), path);
  ShowMessage("Complete");
}

void TfrmBriefcase::ImportClick() {
  if (!AskYesNo("Are you sure you wish to overwrite the clients data on the database ?")) return;
  if (!database_) return ShowMessage("No Database selected");
  QFileDialog dialog(this, "Import", filesFolder_);
  dialog.setFileMode(QFileDialog::ExistingFile);
  dialog.setNameFilters({kXmlFiles, kArchives});
  if (!Ask(dialog)) return;
  const Briefcase briefcase = LoadBriefcase(dialog.selectedFiles().first(), edition_);
  // An empty text means that there is nothing more to ask; otherwise the names are shown, and No
  // returns before Unpack is called.
  const QString names = NameBoth(*database_, briefcase.refNo, briefcase.Name());
  if (!names.isEmpty() && !AskYesNo(names + '\n' + kReplaceSomebodyElse)) return;
  const QStringList lostValues = Unpack(*database_, briefcase);
  // The log is hidden again when nothing was lost, so that no list of an earlier import stays in
  // view.
  log_->setPlainText("Left empty or cut:\n" + lostValues.join('\n'));
  log_->setVisible(!lostValues.isEmpty());
  // Refreshed before the search, as the client may have been new to the database. FindKey goes by
  // REF_NO, the index set in OpenFolder.
  clients_->Refresh();
  clients_->FindKey({briefcase.refNo});
  ShowMessage("Complete");
}

QString TfrmBriefcase::AskWhereToSave(const QString& proposed) {
  SaveDialog dialog(this, "Export", filesFolder_);
  dialog.setAcceptMode(QFileDialog::AcceptSave);
  dialog.setOption(QFileDialog::DontConfirmOverwrite);  // it would ask about a name that isn't the file's yet
  dialog.setNameFilters({kXmlFiles, kArchives});
  dialog.selectFile(proposed);
  if (!Ask(dialog)) return {};
  static const QRegularExpression typed("\\.(xml|ptb)$", QRegularExpression::CaseInsensitiveOption);
  const bool isArchive = dialog.selectedNameFilter() == kArchives;
  const QString extension = isArchive ? ".PTB" : ".XML";
  QString path = dialog.selectedFiles().first();
  // An extension of the other type is replaced, any other ending is kept: with archives chosen,
  // M00012.xml becomes M00012.PTB and M00012.old becomes M00012.old.PTB.
  if (!path.endsWith(extension, Qt::CaseInsensitive)) path = path.remove(typed) + extension;
  path = Paths::Resolve(path);
  const QString name = QFileInfo(path).fileName();
  const bool isReplaced = !isArchive && QFile::exists(path);  // an archive refuses to replace a file
  // No asks again with the same name; Ask has already kept the folder, so the dialog is given that
  // one.
  if (isReplaced && !AskYesNo(name + " already exists.\nDo you want to replace it?")) return AskWhereToSave(name);
  return path;
}

// Remembers the folder for the next dialog, be it for export or import; Cancel leaves it as it
// was.
bool TfrmBriefcase::Ask(QFileDialog& dialog) {
  if (dialog.exec() != QDialog::Accepted) return false;
  filesFolder_ = QFileInfo(dialog.selectedFiles().first()).path();
  return true;
}

}  // namespace
