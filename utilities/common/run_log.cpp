/*
 * Runs a step handed in as a function and writes its text, row count and time to the log.
 */
#include "utilities/common/run_log.h"

int RunLog::Statement(const QString& text, const std::function<int()>& step) {
  static const std::map<QString, QString> kDone{
      {"SELECT", "SELECTED"}, {"INSERT", "INSERTED"}, {"DELETE", "DELETED"}, {"UPDATE", "UPDATED"}};
  StatementProgress(0);
  if (logsStatements) Line(text);
  QElapsedTimer timer;
  timer.start();
  const int rows = step();
  const QString seconds = QTime::fromMSecsSinceStartOfDay(int(timer.elapsed())).toString("ss.zzz");
  StatementProgress(100);
  // The first six letters choose the closing line, in either case of letters: "delete from X" with
  // 3 rows gives "3 ROWS DELETED.", and a text with another beginning gets none.
  if (const auto done = kDone.find(text.left(6).toUpper()); done != kDone.end()) {
    Line(QString("%1 ROWS %2.").arg(rows).arg(done->second) +
         (timesStatements ? QString("   Profile :: Time Elapsed %1 seconds").arg(seconds) : QString()));
  }
  StatementProgress(0);
  return rows;
}

QString LogTime() { return QDateTime::currentDateTime().toString("dd/MM/yyyy HH:mm:ss"); }
