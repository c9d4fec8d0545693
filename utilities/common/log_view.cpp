/*
 * Keeps the lines of a run in a read-only text widget and lets the window be drawn from inside the
 * run. Adding or extending a line ends in Draw, which limits how often events are handled; Save
 * writes whatever the widget holds.
 */
#include "utilities/common/log_view.h"

#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/files/windows1252.h"

LogView::LogView(const QString& name) {
  setObjectName(name);
  setReadOnly(true);
  setLineWrapMode(NoWrap);
  setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
  sinceDrawn_.start();
}

void LogView::AddLine(const QString& text) {
  appendPlainText(text);
  Draw();
}

QString LogView::ExtendLastLine(const QString& result) {
  QTextCursor end(document());
  end.movePosition(QTextCursor::End);
  end.insertText(" ... " + result);
  Draw();
  return document()->lastBlock().text();
}

void LogView::Save(const QString& file) const {
  const QString path = Paths::Resolve(file);
  MakeSharedFolder(QFileInfo(path).path());
  // The plain text has no newline after its last line, so one is added before each becomes CR LF.
  SaveFile(path, ToWindows1252(toPlainText().append('\n').replace('\n', "\r\n")));
}

void LogView::Draw() {
  constexpr int kMillisecondsBetweenDrawings = 50;
  verticalScrollBar()->setValue(verticalScrollBar()->maximum());
  if (!sinceDrawn_.hasExpired(kMillisecondsBetweenDrawings)) return;
  QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
  // Started anew after the events, so that their own time doesn't count towards the 50 ms.
  sinceDrawn_.start();
}
