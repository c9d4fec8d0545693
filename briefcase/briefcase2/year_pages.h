#pragma once

#include "briefcase/briefcase2/administrator_page.h"

/// Shows how many clients, years and rows a practice has.
class ScanPage : public AdministratorPage {
 public:
  ScanPage();
  void Prepare(Database& database);

 private:
  ClientYearsTree* clients_ = Named<ClientYearsTree>("treeClientsScan");
  QPlainTextEdit* counts_ = Named<QPlainTextEdit>("memoScan");
};

/// Deletes years of all clients without saving them.
class DeleteYearsPage : public AdministratorPage {
 public:
  DeleteYearsPage();
  void Prepare(std::shared_ptr<Database> database);

 private:
  void DeleteYearsClick();

  YearChecklist* years_ = Named<YearChecklist>("chkLBYears2");
};
