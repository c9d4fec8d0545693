#pragma once

#include "platform/forms/form.h"

class Database;

/// The client batches: each is a table "BATCH" and its name in the folder BATCH beside the program, with a row for each
/// of its clients.
std::shared_ptr<Database> BatchFolder();
/// The names of the batches, and the table of one.
QStringList ListBatches();
QString BatchTable(const QString& name);

/// Keeps the client batches: a tick puts a client into the selected one.
class TfrmbatchFiles : public Form {
 public:
  TfrmbatchFiles();

 protected:
  void FormCreate() override;

 private:
  void ListAll(const QString& selected = {});
  void ShowMembers();
  void Toggle(const QListWidgetItem* client);
  void Narrow(const QString& text);
  void NewClick();
  void DeleteClick();

  QListWidget* batches_;
  QListWidget* clients_;
  QLabel* count_;
};
