#include "platform/files/places.h"

#include <fcntl.h>
#include <mntent.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <future>
#include <thread>

namespace {
constexpr std::chrono::milliseconds kPatience(300);

/// Sticks and servers, without asking any of them.
QStringList ConnectedFolders() {
  static const QRegularExpression places(u"^/(media|run/media|mnt)/"_s), server(u"^//|:"_s);
  QStringList folders;
  FILE* const mounts = setmntent("/proc/self/mounts", "r");
  while (const mntent* mount = mounts ? getmntent(mounts) : nullptr) {
    const QString folder = QFile::decodeName(mount->mnt_dir);
    if (folder.contains(places) || QFile::decodeName(mount->mnt_fsname).contains(server)) folders << folder;
  }
  if (mounts) endmntent(mounts);
  // Those that GNOME's file manager has connected.
  std::error_code none;
  std::filesystem::directory_iterator share(qgetenv("XDG_RUNTIME_DIR").toStdString() + "/gvfs", none);
  for (; share != std::filesystem::directory_iterator(); share.increment(none)) {
    folders << QFile::decodeName(share->path().c_str());
  }
  return folders;
}

bool CanBeOpened(const QByteArray& folder) {
  struct statx status;  // from the server itself: what the system remembers says nothing of one that is away
  return statx(AT_FDCWD, folder, AT_STATX_FORCE_SYNC, STATX_TYPE, &status) == 0 && access(folder, R_OK | X_OK) == 0;
}
}  // namespace

QStringList PlacesForFiles() {
  QStringList folders;
  for (const auto place :
       {QStandardPaths::DesktopLocation, QStandardPaths::DocumentsLocation, QStandardPaths::DownloadLocation}) {
    folders << QStandardPaths::writableLocation(place);
  }
  folders += ConnectedFolders();
  folders.removeDuplicates();

  // Each is asked in a thread of its own: one that asks a server which is away may never come back.
  std::map<QString, std::future<bool>> answers;
  for (const QString& folder : folders) {
    std::packaged_task<bool()> ask([name = QFile::encodeName(folder)] { return CanBeOpened(name); });
    answers[folder] = ask.get_future();
    std::thread(std::move(ask)).detach();
  }
  const auto end = std::chrono::steady_clock::now() + kPatience;
  folders.removeIf([&](const QString& folder) {
    std::future<bool>& answer = answers[folder];
    return answer.wait_until(end) != std::future_status::ready || !answer.get();
  });
  return folders;
}
