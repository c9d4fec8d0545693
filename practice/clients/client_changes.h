#pragma once

#include "platform/tables/database.h"

/// The change log, CHGLOG: whether a client was edited here since the practice-management package last took it, and
/// which version the package last reported. A client without an entry counts as changed, with version 0.
class TClientChanges {
 public:
  explicit TClientChanges(std::shared_ptr<Database> database) : database_(std::move(database)) {}

  bool IsChanged(const QString& refNo) const;
  void SetChanged(const QString& refNo) { Store(refNo, "CHANGED", true); }
  void ClearChanged(const QString& refNo) { Store(refNo, "CHANGED", false); }
  int GetVersion(const QString& refNo) const;
  void SetVersion(const QString& refNo, int version) { Store(refNo, "VERSION", version); }

 private:
  void Store(const QString& refNo, const char* column, const Value& value);

  std::shared_ptr<Database> database_;
};
