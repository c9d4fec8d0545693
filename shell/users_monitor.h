#pragma once

#include "platform/forms/form.h"

/// Who has the database open. Keeps itself up to date and writes the list to monitor.txt beside the program.
class TfrmUsersMonitor : public Form {
 public:
  TfrmUsersMonitor();

 private:
  void ReadUsers();

  QTableWidget* users_;
  QString written_;
};
