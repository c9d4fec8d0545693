#pragma once

/// Hears what a long job does. The job needs no window; a window shows what it hears.
class RunLog {
 public:
  virtual ~RunLog() = default;

  virtual void Line(const QString& text) = 0;
  /// What is being done just now; the next one replaces it.
  virtual void Status(const QString& /*text*/) {}
  virtual void Progress(int /*done*/, int /*all*/) {}

  /// Runs one step on the tables, which answers how many rows it touched. `text` describes the step to the reader of
  /// the log as SQL; the text itself is never run.
  int Statement(const QString& text, const std::function<int()>& step);

  bool logsStatements = true;
  bool timesStatements = true;

 protected:
  virtual void StatementProgress(int /*percent*/) {}
};

/// The present date and time as the logs write them: "31/12/2005 14:05:09".
QString LogTime();
