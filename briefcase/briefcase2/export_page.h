/*
 * Declares the page on which clients are picked from a list, optionally with some years, and saved
 * to files while a text box reports progress. Prepare comes before the page is shown, because the
 * clicks work on the database, folder and mode it sets.
 */
#pragma once

#include "briefcase/briefcase2/administrator_page.h"

/// Exports clients, a file for each. Archiving also deletes the years that were saved.
class ExportPage : public AdministratorPage {
 public:
  ExportPage();
  void Prepare(std::shared_ptr<Database> database, const QString& filesFolder, bool isArchiving);

 private:
  QLayout* MakeLists();
  QLayout* MakeYearsAndStatistics();
  /// To the other list.
  void Move(const QList<QListWidgetItem*>& lines);
  void SelectExistClick();
  void ExportClick();
  // Empty years stand for whole clients, and then nothing is deleted.
  void Export(const QStringList& years);
  void ShowStatistics(int done, int all);

  QString filesFolder_;
  bool isArchiving_ = false;
  // Start of the run that saves, from which ShowStatistics measures.
  QDateTime started_;

  QListWidget* all_ = Named<QListWidget>("lbAllClients");
  QListWidget* selected_ = Named<QListWidget>("lbSelectedClients");
  QLabel* allCount_ = Named<QLabel>("lblAllCount");
  QLabel* selectedCount_ = Named<QLabel>("lblSelectedCount");
  QCheckBox* byYear_ = Named<QCheckBox>("chkSelectByYear", "Select By &Year");
  QCheckBox* batchDelete_ = Named<QCheckBox>("chkBatchDelete", "Batch Delete");
  YearChecklist* years_ = Named<YearChecklist>("lstYears");
  QPlainTextEdit* statistics_ = Named<QPlainTextEdit>("memoStats");
  QPushButton* export_ = Button("bbtnExport", "Export", [this] { ExportClick(); });
};
