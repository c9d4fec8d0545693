#pragma once

#include "briefcase/briefcase2/administrator_page.h"

/// Imports briefcases that lie in a folder.
class ImportPage : public AdministratorPage {
 public:
  ImportPage();
  /// False when the folder has no such files; the user has been told.
  bool Prepare(std::shared_ptr<Database> database, const QString& filesFolder);

 private:
  void ListFile(const QString& path);
  /// Lists the practice's clients, and marks on both sides those who also have a file.
  void ListClients();
  void FileDblClick(const QTreeWidgetItem* node);
  void Choose(const QTreeWidgetItem* file);
  void ImportClick();

  bool overwrites_ = false;

  ClientYearsTree* clients_ = Named<ClientYearsTree>("treeClientsImport");
  QTreeWidget* files_ = Named<QTreeWidget>("treeFileClients");
  QListWidget* selected_ = Named<QListWidget>("lstSelectedClients");
};
