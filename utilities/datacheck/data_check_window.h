#pragma once

#include "platform/forms/form.h"
#include "utilities/datacheck/scan.h"

class LogView;
class PathField;

/// The window of the program datacheck: folder and choices above, the log below.
class TfrmDataCheck : public Form, private ScanLog {
 public:
  /// Unattended it shows no box and starts no viewer; what went wrong goes to the error output.
  explicit TfrmDataCheck(bool isUnattended = false);

  /// Scans the folder, saves the log and tells how it went. False when anything failed.
  bool btnScanClick();

 protected:
  void FormCreate() override;
  bool FormCloseQuery() override { return !isScanning_; }

 private:
  QWidget* MakeChoices();
  void FolderChanged();
  void BtnReportClick();
  void SetScanning(bool isScanning);
  QStringList Ticked() const;
  QString LogFileName() const;
  /// "" for what an older table of the practice lacks.
  QString PracticeText(const char* column) const;

  void LogSettings(Scan& scan);
  void LogHeader(Scan& scan);
  /// Answers what went wrong; "" when nothing did.
  QString RunScan();
  void TellOfFault(const QString& text);

  void Line(const QString& text) override;
  void ExtendLastLine(const QString& result) override;
  void Status(const QString& text) override;
  void Progress(int done, int all) override;
  void ProgressInTable(int done, int all) override;
  void Alert(const QString& text) override { TellOfFault(text); }

  const bool isUnattended_;
  bool isScanning_ = false;
  bool hasRunThrough_ = false;  // the last scan
  Row practice_;

  PathField* folder_;
  QLineEdit* practiceName_ = new QLineEdit;
  QLineEdit* logFileName_ = new QLineEdit;
  QLineEdit* logViewer_ = new QLineEdit;
  QWidget* choices_;
  LogView* log_;
  QProgressBar* tableBar_ = new QProgressBar;
  QProgressBar* runBar_ = new QProgressBar;
  QPushButton* report_ = new QPushButton("&Report");
  QPushButton* scan_ = new QPushButton("&Scan");
  QStatusBar* status_ = new QStatusBar;
};
