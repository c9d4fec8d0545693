#include "platform/files/launch.h"

#include <unistd.h>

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

/// The desktop's opener says only by its exit code that it has no program for a file, and says so at once. When it
/// has one, it may run for as long as the document is open.
bool RunOpener(const QString& opener, const QString& file) {
  constexpr int kMillisecondsToRefuse = 3000;
  auto* process = new QProcess;  // without an owner, whose end would close the document
  QObject::connect(process, &QProcess::stateChanged, process, [process](QProcess::ProcessState state) {
    if (state == QProcess::NotRunning) process->deleteLater();
  });
  process->setStandardInputFile(QProcess::nullDevice());
  process->setProcessChannelMode(QProcess::ForwardedChannels);
  process->setChildProcessModifier([] { setsid(); });
  process->start(opener, {file});
  if (!process->waitForStarted()) return false;
  return !process->waitForFinished(kMillisecondsToRefuse) || process->exitCode() == 0;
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
  if (!file.exists()) return false;
  const QString opener = QStandardPaths::findExecutable("xdg-open");
  return opener.isEmpty() ? QDesktopServices::openUrl(QUrl::fromLocalFile(file.absoluteFilePath()))
                          : RunOpener(opener, file.absoluteFilePath());
}

LaunchRecorder::LaunchRecorder() : before_(std::exchange(current, this)) {}
LaunchRecorder::~LaunchRecorder() { current = before_; }

bool LaunchRecorder::Note(const QString& what) {
  started_ << what;
  return !fails_;
}
