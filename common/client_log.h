#pragma once

class View;

/// Marks clients in use in the table LOG, so that one client is open on one workstation at a time. The mark is a row
/// that stays locked while the client is open: when a program dies its lock goes with it, and the client is free.
class TClientLog {
 public:
  explicit TClientLog(const QString& database);
  ~TClientLog();

  /// Takes the client and gives the one before back. False when another workstation has it: nothing changes then.
  bool CheckOut(const QString& refNo);
  void CheckIn();

  /// False on a disc or in a backup that nobody can write.
  static bool CanMark(const QString& database);
  /// Whether another program or workstation has the client open.
  static bool IsInUse(const QString& refNo, const QString& database);
  /// Tells the user that it has, and whose it is.
  static QString InUseText(const QString& refNo, const QString& database);
  /// An error that names those of these clients who are in use; without `clients` of all.
  static void RefuseInUse(const QString& database, const std::optional<QSet<QString>>& clients = {});

 private:
  QString database_;
  std::unique_ptr<View> row_;
};
