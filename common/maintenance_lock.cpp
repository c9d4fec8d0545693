/*
 * Keeps programs out of a database while another one maintains it, by an exclusive lock on a file
 * beside the tables. The maintaining program holds the lock as long as its object lives; a
 * connecting one only asks whether somebody holds it.
 */
#include "common/maintenance_lock.h"

#include "common/orvo_query.h"
#include "platform/fail.h"
#include "platform/tables/database.h"
#include "platform/tables/shared_file.h"

namespace {

constexpr int kLock = 0;
const QString kWait = u"The database is being carried forward or checked. Please wait until that has finished."_s;

QString LockFile(const QString& database) { return DatabaseAt(database)->Folder() + "/tables.maintenance"; }

}  // namespace

MaintenanceLock::MaintenanceLock(const QString& database)
    : file_(std::make_unique<SharedFile>(LockFile(database), 0, SharedFile::Open::OrCreate)) {
  if (!file_->CanWrite()) Fail(u"The folder of the tables can only be read."_s);
  if (!file_->Lock(kLock, SharedFile::Kind::Exclusive)) Fail(kWait);
}

MaintenanceLock::~MaintenanceLock() = default;

void ConnectUnlessMaintained(const QString& database) {
  const QString path = LockFile(database);
  // A missing file counts as unlocked and isn't made just for asking.
  if (QFile::exists(path) && SharedFile(path, 0).HolderOf(kLock)) Fail(kWait);
}
