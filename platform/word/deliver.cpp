#include "platform/word/deliver.h"

#include "platform/files/launch.h"
#include "platform/files/paths.h"

bool MailDocument(const QString& path, const QString& subject) {
  // A subject never reads as an option: it is the value of one.
  return StartProgram("xdg-email", {"--subject", subject, "--attach", Paths::Resolve(path)});
}
