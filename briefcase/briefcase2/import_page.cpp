/*
 * Lists the briefcase files of a folder beside the clients of the database, and imports the files
 * the user selects. Prepare loads each file once for its reference, name and years, then
 * ListClients marks who is on both sides. ImportClick groups the selected files by client and
 * unpacks each group in one step of a run. The database may be null: files can then be looked at,
 * but not imported.
 */
#include "briefcase/briefcase2/import_page.h"

#include "briefcase/exchange/briefcase_file.h"
#include "platform/forms/icons.h"
#include "platform/forms/messages.h"

namespace {

// What a line knows of its file.
constexpr int kPath = Qt::ToolTipRole, kRefNo = Qt::UserRole, kName = Qt::UserRole + 1;

}  // namespace

ImportPage::ImportPage() {
  files_->setHeaderHidden(true);
  // A double-click selects the file, so it must not fold its years out as well.
  files_->setExpandsOnDoubleClick(false);
  selected_->setSortingEnabled(true);
  connect(files_, &QTreeWidget::itemDoubleClicked, this, &ImportPage::FileDblClick);
  // Deleting a line also takes it out of its list.
  connect(selected_, &QListWidget::itemDoubleClicked, this, [](QListWidgetItem* line) { delete line; });
  QPushButton* all = Button("bbtnSelectAllImport", "All", [this] {
    // Choose doesn't look for duplicates, so the list is emptied before all files are added.
    selected_->clear();
    for (int file = 0; file < files_->topLevelItemCount(); ++file) Choose(files_->topLevelItem(file));
  });
  QPushButton* none = Button("bbtnRemoveAllImport", "All", [this] { selected_->clear(); });
  all->setIcon(Icon("last"));
  none->setIcon(Icon("first"));

  auto* sheet = new QHBoxLayout;
  sheet->addLayout(Titled("Clients in PT Database", {clients_}), 3);
  sheet->addLayout(Titled("Briefcase files in input folder", {files_}), 2);
  sheet->addLayout(Between({all, none}));
  sheet->addLayout(Titled("Selected files (to be imported)", {selected_}), 2);
  Arrange(sheet, Button("bbtnImport", "Import", [this] { ImportClick(); }));
  AddSuspend("bbtnSuspendImport");
}

bool ImportPage::Prepare(std::shared_ptr<Database> database, const QString& filesFolder) {
  database_ = std::move(database);
  const QStringList paths = BriefcaseFilesIn(filesFolder);
  if (paths.isEmpty()) {
    ShowMessage("No briefcase files found in that directory.");
    return false;
  }
  files_->clear();
  selected_->clear();
  // A file that can't be loaded is named under "Skipped:", and the others are still listed.
  for (const QString& path : paths) Attempt(QFileInfo(path).fileName(), [&] { ListFile(path); });
  TellWhoWasLeftOut("Skipped:");
  ListClients();
  return true;
}

void ImportPage::ListFile(const QString& path) {
  // Loaded before the node is made, so a file that fails leaves no node behind.
  const Briefcase briefcase = LoadBriefcase(path);
  auto* file = new QTreeWidgetItem(files_, {briefcase.refNo});
  file->setData(0, kPath, path);
  file->setData(0, kRefNo, briefcase.refNo);
  file->setData(0, kName, briefcase.Name());
  for (const QString& year : briefcase.years.isEmpty() ? QStringList("All Years") : briefcase.years) {
    new QTreeWidgetItem(file, {year});
  }
}

void ImportPage::ListClients() {
  clients_->clear();
  overwrites_ = false;
  if (database_) clients_->Fill(*database_);
  // A client can have several files, and each of them gets the mark.
  QMultiHash<QString, QTreeWidgetItem*> files;
  for (int place = 0; place < files_->topLevelItemCount(); ++place) {
    files.insert(files_->topLevelItem(place)->data(0, kRefNo).toString(), files_->topLevelItem(place));
  }
  for (int client = 0; client < clients_->topLevelItemCount(); ++client) {
    const QString refNo = clients_->RefNoOf(client);
    if (!files.contains(refNo)) continue;
    overwrites_ = true;
    clients_->topLevelItem(client)->setText(0, clients_->topLevelItem(client)->text(0) + " *");
    // The text is built afresh from the reference, so listing again after an import adds no second
    // star.
    for (QTreeWidgetItem* file : files.values(refNo)) file->setText(0, refNo + " *");
  }
}

void ImportPage::FileDblClick(const QTreeWidgetItem* node) {
  if (node->parent()) return ShowMessage("Click on the reference number, not a year to select a client.");
  for (int line = 0; line < selected_->count(); ++line) {
    // Compared by path, so two files of the same client can both be selected.
    if (selected_->item(line)->data(kPath) == node->data(0, kPath)) return ShowMessage("Client already selected.");
  }
  Choose(node);
}

void ImportPage::Choose(const QTreeWidgetItem* file) {
  auto* line = new QListWidgetItem(file->text(0));
  // The line carries its own copy of path, reference and name. The path lies in the tooltip role,
  // so it also shows when the mouse rests on the line.
  for (const int role : {kPath, kRefNo, kName}) line->setData(role, file->data(0, role));
  selected_->addItem(line);
}

void ImportPage::ImportClick() {
  if (!database_) return ShowMessage("No Database selected");
  if (overwrites_ && !AskYesNo("Are you sure you wish to overwrite the clients data on the database ?")) return;
  // Files of one client must reach Unpack together, as it settles which of them supplies which
  // year. Two files of one client and one of another make two steps.
  QMap<QString, QStringList> pathsByClient;
  QStringList others;
  for (const QListWidgetItem* line : selected_->findItems({}, Qt::MatchStartsWith)) {
    const QString refNo = line->data(kRefNo).toString();
    pathsByClient[refNo] << line->data(kPath).toString();
    others << NameBoth(*database_, refNo, line->data(kName).toString());
  }
  // NameBoth gives an empty text where there is nothing to ask, and those are dropped here.
  others.removeAll({});
  others.removeDuplicates();
  if (!others.isEmpty() && !AskYesNo(FirstLines(others) + '\n' + kReplaceSomebodyElse)) return;
  const QList<QStringList> clients = pathsByClient.values();
  QStringList lostValues;  // of clients who came in
  const auto importClient = [&](int client) {
    QStringList names;
    for (const QString& path : clients[client]) names << QFileInfo(path).fileName();
    // Oldest first, because in Unpack the later briefcase prevails. Lost values are added once
    // Unpack has returned, so a client who failed adds none.
    Attempt(names.join(", "), [&] { lostValues += Unpack(*database_, LoadOldestFirst(clients[client])); });
  };
  const bool isDone =
      Run(int(clients.size()), "Do you want to stop the importing of clients at this time?", importClient);
  // Also after a stopped run, since clients imported before the stop may be new to the list.
  ListClients();
  if (!lostValues.isEmpty()) ShowMessage("Left empty or cut:\n" + FirstLines(lostValues));
  if (isDone && leftOut_.isEmpty()) ShowMessage("Done");
  TellWhoWasLeftOut("Not imported:");
}
