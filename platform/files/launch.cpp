#include "platform/files/launch.h"

#include <unistd.h>

#include "platform/files/paths.h"

namespace {

LaunchRecorder* current = nullptr;

/// A program beside this one, beside the tables, or the system's; "" when there is none. Who shares the practice's
/// folder could lay others there under the names of ours.
QString FindProgram(QString name) {
#ifndef Q_OS_WIN
  if (name.endsWith(".exe", Qt::CaseInsensitive)) name.chop(4);
#endif
  for (const QFileInfo& beside : QDir(QCoreApplication::applicationDirPath()).entryInfoList(QDir::Files)) {
    if (beside.isExecutable() && beside.fileName().compare(name, Qt::CaseInsensitive) == 0) return beside.filePath();
  }
  if (const QFileInfo theirs(Paths::Resolve(name)); theirs.isFile() && theirs.isExecutable()) return theirs.filePath();
  return QStandardPaths::findExecutable(name);
}

}  // namespace

bool StartProgram(const QString& program, const QStringList& arguments) {
  if (current) return current->Note((QStringList{program} + arguments).join(' '));
  const QString found = FindProgram(program);
  return !found.isEmpty() && QProcess::startDetached(found, arguments, Paths::ProgramFolder());
}

void RunProgram(const QString& program, const QStringList& arguments, const std::function<void()>& otherwise) {
  if (current) return current->Note((QStringList{program} + arguments).join(' ')) ? void() : otherwise();
  // What it opens may run for as long as the document is open, and then ends as that program did.
  const QDeadlineTimer timeToRefuse(std::chrono::seconds(30));
  auto* process = new QProcess;  // without an owner, whose end would close the document
  const auto end = [=](bool hasFailed) {
    if (hasFailed && !timeToRefuse.hasExpired()) QTimer::singleShot(0, otherwise);
    process->deleteLater();
  };
  QObject::connect(process, &QProcess::finished, process, [end](int exitCode) { end(exitCode != 0); });
  process->setStandardInputFile(QProcess::nullDevice());
  process->setProcessChannelMode(QProcess::ForwardedChannels);
  process->setChildProcessModifier([] { setsid(); });
  process->start(program, arguments);
  if (!process->waitForStarted()) end(true);
}

void OpenFile(const QString& path, const std::function<void()>& otherwise) {
  if (current) return current->Note(path) ? void() : otherwise();
  const QString file = Paths::Resolve(path), opener = QStandardPaths::findExecutable("xdg-open");
  if (!QFileInfo::exists(file)) return otherwise();
  if (!opener.isEmpty()) return RunProgram(opener, {file}, otherwise);
  if (!QDesktopServices::openUrl(QUrl::fromLocalFile(file))) otherwise();
}

LaunchRecorder::LaunchRecorder() : before_(std::exchange(current, this)) {}
LaunchRecorder::~LaunchRecorder() { current = before_; }

bool LaunchRecorder::Note(const QString& what) {
  started_ << what;
  return !fails_;
}
