#pragma once

class SharedFile;

/// While one lives, the practice is being carried forward or checked, and whoever starts a program is told to wait. It
/// ends with its process too. Take it first, then see who is connected: so nobody slips in between.
class MaintenanceLock {
 public:
  /// An error when another program has it.
  explicit MaintenanceLock(const QString& database);
  ~MaintenanceLock();

 private:
  std::unique_ptr<SharedFile> file_;
};

/// Connects to the database, unless another program maintains it just now: the error then tells the user to wait.
void ConnectUnlessMaintained(const QString& database);
