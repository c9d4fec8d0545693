/*
 * Lists who has a folder open in one shared file of fixed-size entries, where a session's entry
 * and its lock have the same number. Join() takes the first number whose lock is free, holds that
 * lock as long as file_ lives, and writes user, workstation and time there. List() goes through
 * the entries and leaves out those that nobody has locked.
 */
#include "platform/tables/session_list.h"

namespace {
constexpr int kEntrySize = 160;
}

SessionList::SessionList(const QString& folder) : path_(folder + u"/tables.sessions"_s) { Join(); }

void SessionList::Join() {
  if (file_ && !file_->WasReplaced()) return;
  // Who may only read the folder is not listed.
  if (!QFile::exists(path_) && !QFileInfo(QFileInfo(path_).path()).isWritable()) return;
  file_ = std::make_unique<SharedFile>(path_, 0, SharedFile::Open::OrCreate);
  own_ = 0;
  if (!file_->CanWrite()) return;
  // Tried without waiting: with 0 and 1 taken, this session gets number 2.
  while (!file_->Lock(own_, SharedFile::Kind::Exclusive)) {
    if (++own_ == SharedFile::kMostHolders) throw std::runtime_error("Too many sessions have the tables open.");
  }
  const QString user = qEnvironmentVariable("USER", qEnvironmentVariable("USERNAME", u"user"_s));
  const QStringList entry = {user.left(40), QSysInfo::machineHostName().left(40),
                             QDateTime::currentDateTimeUtc().toString(Qt::ISODate)};
  // Longer text is cut, so entry 3 stays within bytes 480 to 639.
  const QByteArray bytes = entry.join('\t').toUtf8().leftJustified(kEntrySize, ' ', true);
  file_->Write(qint64(own_) * kEntrySize, bytes, bytes.size());
  file_->Send();
}

std::optional<Database::Session> SessionList::Read(int number) const {
  char bytes[kEntrySize];
  // A part of an entry counts as none, which ends the loop in List().
  if (!file_ || file_->Read(qint64(number) * kEntrySize, bytes, kEntrySize) < kEntrySize) return std::nullopt;
  const QStringList parts = QString::fromUtf8(bytes, kEntrySize).trimmed().split('\t');
  return Database::Session{parts.value(0), parts.value(1),
                           QDateTime::fromString(parts.value(2), Qt::ISODate).toLocalTime()};
}

std::vector<Database::Session> SessionList::List() const {
  if (file_) file_->ReadAnew();
  std::vector<Database::Session> list;
  for (int number = 0; auto session = Read(number); ++number) {
    // An entry without its lock was left by a program that has ended.
    if (number == own_ || file_->HolderOf(number)) list.push_back(*session);
  }
  return list;
}

QString SessionList::Name(int number) const {
  if (file_) file_->ReadAnew();
  const auto session = Read(number);
  return session ? u"%1 on %2"_s.arg(session->user, session->workstation) : u"another workstation"_s;
}
