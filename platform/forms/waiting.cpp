#include "platform/forms/waiting.h"

bool WaitVisibly(const QString& why, const std::function<bool()>& tryAgain) {
  QProgressDialog window(why + "\nYour change is saved as soon as that is over.", "&Give Up", 0, 0,
                         QApplication::activeWindow());
  window.setWindowTitle("Waiting");
  window.setWindowModality(Qt::ApplicationModal);
  window.show();
  // No event is handled after the try that succeeds: it might begin a change of its own.
  while (!tryAgain()) {
    QApplication::processEvents();
    if (!window.isVisible()) return false;
  }
  return true;
}
