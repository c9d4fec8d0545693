#pragma once

#include "platform/tables/database.h"

/// A client database of its own for one test, gone with the object.
class TestDatabase {
 public:
  enum Kind {
    New,            // as a new practice has it: no clients, the figures of all tax years
    Demonstration,  // with the demonstration practice
  };
  explicit TestDatabase(Kind kind = New);

  QString Folder() const { return folder_.path(); }
  /// A client's year with these rows, given by table, as the entry windows leave them: also MAR_STAT (unless given,
  /// "Married" for who has entries of a spouse, but assessed as single) and the marks of the sections in MENU. A new
  /// client comes into GENINFO too.
  ///   database.AddClient("SMITH01", "2004", {{"P_SALPEN", {{"EMPLOY", "Shop"}, {"GROSS", 30000}}}});
  void AddClient(const QString& refNo, const QString& taxYear, std::vector<std::pair<QString, Row>> rows = {});

  Database* operator->() const { return database_.get(); }
  Database& operator*() const { return *database_; }

 private:
  QTemporaryDir folder_;
  std::shared_ptr<Database> database_;
};
