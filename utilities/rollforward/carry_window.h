#pragma once

#include "platform/forms/form.h"
#include "utilities/rollforward/carry_forward.h"

class LogView;
class PathField;

/// The window of the program rollforward: folder, clients and years above, the log below.
class TfrmCarFor : public Form, private RunLog {
 public:
  TfrmCarFor();

 protected:
  void FormCreate() override { OpenFolder(); }
  bool FormCloseQuery() override { return !isRunning_; }

 private:
  // The controls: carry_window.cpp.
  QWidget* MakeChoices();
  QMenuBar* MakeMenu();
  void OpenFolder();
  void TypeChanged();
  void FromYearChanged();
  void ShowChoices();
  Whom Chosen() const;

  void Line(const QString& text) override;
  void Status(const QString& text) override;
  void Progress(int done, int all) override;
  void StatementProgress(int percent) override;

  // What the user starts: carry_window_runs.cpp.
  /// Runs a job on an empty log, with all controls barred. An error is shown and logged.
  void Run(const std::function<void()>& job);
  void CarryForwardClick();
  void UndoSingleClientClick();
  void UndoAllClientsClick();
  void CarryAndTell();
  void UndoAndTell(const Whom& whom, const QString& title);
  bool IsAlone();
  bool ValidateFolder();
  bool ValidateSelection(const Whom& whom);
  bool ConfirmOverwrite(const QString& refNo);
  bool IsUndoAllowed() const;
  QString AskPassword();
  /// Into the log and the status bar.
  void Tell(const QString& text);
  void AddLogLine(const QString& text);
  /// Shows and logs why not, and answers false.
  bool Refuse(const QString& text);

  std::shared_ptr<Database> database_;  // nothing while the folder is no practice's
  QStringList taxYears_;                // of the practice
  CarryYear year_;
  bool isRunning_ = false;

  PathField* folder_;
  QRadioButton* all_ = new QRadioButton("&All Clients");
  QRadioButton* single_ = new QRadioButton("&Single Client");
  QComboBox* clients_ = new QComboBox;
  QComboBox* fromYear_ = new QComboBox;
  QComboBox* toYear_ = new QComboBox;
  QComboBox* type_ = new QComboBox;
  QCheckBox* logSql_ = new QCheckBox("Log SQL");
  QCheckBox* profileSql_ = new QCheckBox("Profile SQL");
  LogView* log_;
  QProgressBar* statementBar_ = new QProgressBar;
  QProgressBar* runBar_ = new QProgressBar;
  QStatusBar* status_ = new QStatusBar;
  QAction* undoSingle_ = nullptr;
  QAction* undoAll_ = nullptr;
  QList<QWidget*> barredInARun_;
};
