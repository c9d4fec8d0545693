#pragma once

#include "platform/tables/database.h"
#include "platform/tables/shared_file.h"

/// Who has a folder of tables open. Each session has a number, under which it also holds its locks.
class SessionList {
 public:
  explicit SessionList(const QString& folder);
  /// Enters this session, also once more when the folder was replaced.
  void Join();
  int OwnNumber() const { return own_; }
  std::vector<Database::Session> List() const;
  /// "mary on PC3", to say who is in the way.
  QString Name(int number) const;

 private:
  std::optional<Database::Session> Read(int number) const;

  QString path_;
  std::unique_ptr<SharedFile> file_;
  int own_ = 0;
};
