// The program briefcase: takes one client out of a practice as a file, and brings him in again.
//   briefcase 1 2 [readonly]    as the main program starts it; "readonly" for a user who may change nothing
#include "common/session.h"
#include "common/settings.h"
#include "platform/tables/database.h"
#include "windows/program.h"

int main(int argc, char** argv) {
  Program program(argc, argv, "Import/Export");
  const QStringList arguments = QApplication::arguments().mid(1);
  // Once security is on, the main program says who may come here.
  if (IsSecurityOn() && arguments.size() < 2) return 0;
  return program.RunWindow("TfrmBriefcase", [&] {
    Database::SetReadOnly(arguments.contains("readonly") || Settings::kReadOnly.Is("true"));
  });
}
