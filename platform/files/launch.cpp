#include "platform/files/launch.h"

#include "platform/files/paths.h"

namespace {

LaunchRecorder* current = nullptr;

/// A program beside the tables, beside this program, or the system's; "" when there is none.
QString FindProgram(QString name) {
#ifndef Q_OS_WIN
  if (name.endsWith(".exe", Qt::CaseInsensitive)) name.chop(4);
#endif
  if (const QFileInfo ours(Paths::Resolve(name)); ours.isFile() && ours.isExecutable()) return ours.filePath();
  for (const QFileInfo& beside : QDir(QCoreApplication::applicationDirPath()).entryInfoList(QDir::Files)) {
    if (beside.isExecutable() && beside.fileName().compare(name, Qt::CaseInsensitive) == 0) return beside.filePath();
  }
  return QStandardPaths::findExecutable(name);
}

}  // namespace

bool StartProgram(const QString& program, const QStringList& arguments) {
  if (current) return current->Note((QStringList{program} + arguments).join(' '));
  const QString found = FindProgram(program);
  return !found.isEmpty() && QProcess::startDetached(found, arguments, Paths::ProgramFolder());
}

bool OpenFile(const QString& path) {
  if (current) return current->Note(path);
  const QFileInfo file(Paths::Resolve(path));
  return file.exists() && QDesktopServices::openUrl(QUrl::fromLocalFile(file.absoluteFilePath()));
}

LaunchRecorder::LaunchRecorder() : before_(std::exchange(current, this)) {}
LaunchRecorder::~LaunchRecorder() { current = before_; }

bool LaunchRecorder::Note(const QString& what) {
  started_ << what;
  return !fails_;
}
