// The program briefcase2: an administrator exports, archives and imports many clients, counts and deletes years.
#include "common/settings.h"
#include "platform/tables/database.h"
#include "windows/program.h"

int main(int argc, char** argv) {
  Program program(argc, argv, "Import/Export");
  return program.RunWindow("TfrmBriefcase2", [] { Database::SetReadOnly(Settings::kReadOnly.Is("true")); });
}
