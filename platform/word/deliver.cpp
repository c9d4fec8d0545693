#include "platform/word/deliver.h"

#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"

namespace {

/// Where the user finds the file.
QString Whereabouts(const QString& path) { return QDir::toNativeSeparators(Paths::Resolve(path)); }

}  // namespace

void ShowDocument(const QString& path, const QString& complaint) {
  OpenFile(path, [=] {
    if (!complaint.isEmpty()) ShowMessage(complaint);
    ShowMessage("The document was saved as " + Whereabouts(path) + ", but no program was found to open it.");
  });
}

void MailDocument(const QString& path, const QString& subject) {
  if (!StartProgram("xdg-email", {"--subject", subject, "--attach", Paths::Resolve(path)})) {
    ShowMessage("No mail program was found. Please send the document " + Whereabouts(path) + " yourself.");
  }
}
