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
  Database* operator->() const { return database_.get(); }
  Database& operator*() const { return *database_; }

 private:
  QTemporaryDir folder_;
  std::shared_ptr<Database> database_;
};
