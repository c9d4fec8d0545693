#include "windows/program.h"

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/forms/waiting.h"
#include "platform/tables/database.h"

Program::Program(int& argc, char** argv, const QString& title) : QApplication(argc, argv) {
  setApplicationName(title);
  Database::SetWaiter(WaitVisibly);
}

bool Program::notify(QObject* receiver, QEvent* event) {
  try {
    return QApplication::notify(receiver, event);
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return false;
  }
}

int Program::RunWindow(const QString& className) { return OpenForm(className) ? exec() : 1; }
