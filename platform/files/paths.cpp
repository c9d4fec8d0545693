/*
 * Turns names into real paths. Resolve sends the user's settings and paths on a drive below
 * OwnFolder and other relative names below ProgramFolder, and AsOnDisk then corrects the letter
 * case. The program folder is settled once and kept in Folder(); SetProgramFolder also puts it
 * into the environment, which child processes inherit.
 */
#include "platform/files/paths.h"

namespace {

constexpr char kFolderVariable[] = "NIMBRA_FOLDER";
constexpr auto kOwnerOnly = QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner;

QString& Folder() {
  static QString folder;
  return folder;
}

/// The path as it is written on disk, part by part; parts that don't exist stay as they are.
QString AsOnDisk(const QString& path) {
  const QFileInfo info(path);
  // Climbs until a part exists, then corrects the names on the way back down. As an exact match
  // ends the search at once, it wins over an entry that differs only in case.
  if (info.exists() || info.isRoot()) return path;
  const QDir folder(AsOnDisk(info.path()));
  for (const QString& entry : folder.entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot)) {
    if (entry.compare(info.fileName(), Qt::CaseInsensitive) == 0) return folder.filePath(entry);
  }
  return folder.filePath(info.fileName());
}

/// A drive has no counterpart but a folder of ours, so its folders are made when they are first needed.
QString OnDrive(QChar letter, const QString& path) {
  static const QRegularExpression aboveTheRoot("^(/\\.\\.(?=/|$))+");
  const QString root = Paths::OwnFolder() + '/' + letter.toUpper();
  // Leading ".." parts are cut, so "C:..\..\a" becomes "/a" and stays within the folder of its
  // drive.
  const QString below = QDir::cleanPath('/' + path).remove(aboveTheRoot);
  const QString real = AsOnDisk(QDir::cleanPath(root + below));
  // The root of a drive and its temp folder are made themselves; of another path only the parent
  // is, as the last part may be a file.
  const bool isFolder = below.size() <= 1 || below.compare("/temp", Qt::CaseInsensitive) == 0;
  QDir().mkpath(isFolder ? real : QFileInfo(real).path());
  return real;
}

/// The folder of one run. Its lock file tells the next run whether a folder left behind still has an owner.
class RunFolder {
 public:
  RunFolder() {
    const QString base = QDir::tempPath() + "/nimbra-pt-";
    RemoveLeftovers();
    path_ = base + QUuid::createUuid().toString(QUuid::Id128);
    // The lock comes before the folder: leftovers are found by their lock files, so a folder
    // without one would stay forever.
    lock_ = std::make_unique<QLockFile>(path_ + ".lock");
    // With 0 a lock never expires by age, however long a run lasts; one whose process has ended
    // can still be taken over.
    lock_->setStaleLockTime(0);
    if (!lock_->tryLock(0) || !QDir().mkdir(path_, kOwnerOnly)) {
      throw std::runtime_error("Cannot create a work folder in " + QDir::tempPath().toStdString());
    }
  }
  // Members are destroyed after this body, so the lock is held until the folder is gone.
  ~RunFolder() { QDir(path_).removeRecursively(); }
  const QString& Path() const { return path_; }

 private:
  static void RemoveLeftovers() {
    for (const QFileInfo& left : QDir(QDir::tempPath()).entryInfoList({"nimbra-pt-*.lock"}, QDir::Files)) {
      QLockFile lock(left.filePath());
      lock.setStaleLockTime(0);
      if (lock.tryLock(0)) QDir(left.path() + '/' + left.completeBaseName()).removeRecursively();
    }
  }

  QString path_;
  std::unique_ptr<QLockFile> lock_;
};

}  // namespace

QString Paths::ProgramFolder() {
  if (Folder().isEmpty()) {
    const QString named = qEnvironmentVariable(kFolderVariable);
    Folder() = QDir::cleanPath(named.isEmpty() ? QCoreApplication::applicationDirPath() : QDir(named).absolutePath());
  }
  return Folder();
}

void Paths::SetProgramFolder(const QString& folder) {
  Folder() = QDir::cleanPath(QDir(folder).absolutePath());
  qputenv(kFolderVariable, QFile::encodeName(Folder()));
}

bool Paths::IsShared(const QString& path) {
  if (path.startsWith(ProgramFolder() + '/')) return true;  // where a link may lead to another disk
  // The parent is resolved, since the file itself may not exist yet. The slashes keep "/srv/ptold"
  // from counting as part of "/srv/pt".
  return QFileInfo(path).dir().canonicalPath().append('/').startsWith(QDir(ProgramFolder()).canonicalPath() + '/');
}

QString Paths::OwnFolder() {
  const QString folder = QDir::homePath() + "/nimbra-pt";
  if (!QFileInfo::exists(folder)) QDir().mkdir(folder, kOwnerOnly);
  return folder;
}

QString Paths::Resolve(const QString& name) {
  static const QStringList kOwnSettings{"vemo.ini", "VEMOLetter.ini"};
  if (kOwnSettings.contains(name, Qt::CaseInsensitive)) return AsOnDisk(OwnFolder() + '/' + name);
#ifdef Q_OS_WIN
  return QDir::cleanPath(QDir(ProgramFolder()).absoluteFilePath(QDir::fromNativeSeparators(name)));
#else
  static const QRegularExpression drive("^[A-Za-z]:");
  static const QRegularExpression ourselves("^\\.\\./kestra2000(?=/|$)", QRegularExpression::CaseInsensitiveOption);
  QString path = QString(name).replace('\\', '/');
  // "C:\temp\a.doc" arrives as the letter C and "/temp/a.doc", and ends up as C/temp/a.doc in the
  // user's own folder.
  if (drive.match(path).hasMatch()) return OnDrive(path[0], path.mid(2));
  // "../kestra2000/PT.INI" becomes "./PT.INI", and so is found in the program folder whatever that
  // is called.
  path.replace(ourselves, ".");
  return AsOnDisk(QDir::cleanPath(path.startsWith('/') ? path : ProgramFolder() + '/' + path));
#endif
}

bool Paths::HasMarker(const QString& name) { return QFileInfo::exists(Resolve(name)); }

QString Paths::WorkFolder() {
  static const RunFolder folder;
  return folder.Path();
}
