#pragma once

#include "platform/tables/database.h"
#include "utilities/common/run_log.h"

/// Hears what a scan does. `Progress` counts the tables.
class ScanLog : public RunLog {
 public:
  /// Adds " ... " and a result to the last line.
  virtual void ExtendLastLine(const QString& result) = 0;
  virtual void ProgressInTable(int /*done*/, int /*all*/) {}
  /// What whoever sits at the screen should hear at once.
  virtual void Alert(const QString& /*text*/) {}
};

/// Somebody else has the folder open. The log has named them all.
struct NotAlone : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// One pass over a practice's folder, and what its steps work with. Tables are named with or without ".DBF".
class Scan {
 public:
  /// `ticked` holds the names of the window's boxes that are. Nothing is touched yet.
  Scan(QString folder, QStringList ticked, ScanLog& log);

  /// All steps in their order. An error when the scan couldn't begin or go on; one of a single table is in `Failures`.
  void Run();
  /// The tables and files that something went wrong with.
  const QStringList& Failures() const { return failures_; }

  // The four kinds of line. Only a finding is added whatever "Log Data" says.
  /// With date and time; the status bar shows it too.
  void LogLine(const QString& text);
  void ExtendLastLine(const QString& result);
  void PlainLine(const QString& text);
  void Finding(const QString& text);
  ScanLog& Log() { return log_; }

  const QString& Folder() const { return folder_; }
  /// The real path of something in the folder, whatever its letter case.
  QString PathOf(const QString& name) const;
  Database& TheDatabase() { return *database_; }
  /// The folder with an empty copy of every table, the figures of the tax years in them.
  QString ReferenceFolder() const;
  Database& Reference();
  /// The tables that are scanned, by file name in upper case.
  QStringList ListReferenceTables() const;

  /// Runs a piece of work on a table, unless that is damaged. When it fails the table is named, the answer is false,
  /// and the scan goes on.
  bool Try(const QString& table, const std::function<void()>& work);
  /// The same as one change of the first table, which needs the others too.
  bool TryTogether(const QStringList& tables, const std::function<void()>& work);
  /// The same for every table of the reference folder.
  void EachTable(const std::function<void(const QString& table)>& work);
  /// Names a table or a file, and why.
  void Failed(const QString& name, const QString& why);
  /// From now on no step touches the table.
  void LeaveAlone(const QString& table, const QString& why);

  /// For a change of structure and rows that must be whole or undone: `change` works on a private copy of the source's
  /// table, which then takes the place of the practice's.
  void ReplaceByCopy(const QString& table, Database& source, const std::function<void(Database& copy)>& change);

 private:
  void CheckAlone();

  QString folder_;
  QStringList ticked_;
  ScanLog& log_;
  bool logsData_;
  std::shared_ptr<Database> database_, reference_;
  QStringList failures_, damaged_;
  std::set<QString> told_;  // of failures, so that one cause gives one line
};

/// A step registers itself from its own file; the README lists the places.
struct ScanStep {
  ScanStep(int place, std::function<void(Scan&)> run);
  /// One that runs only when that box is ticked.
  ScanStep(int place, const char* box, std::function<void(Scan&)> run);
};
