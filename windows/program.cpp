#include "windows/program.h"

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/forms/waiting.h"
#include "platform/tables/database.h"

QIcon ProgramIcon() {
  QPixmap picture(256, 256);
  picture.fill(Qt::transparent);
  QPainter painter(&picture);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(Qt::NoPen);
  painter.setBrush(QColor("#1f5f8b"));
  painter.drawRoundedRect(8, 8, 240, 240, 48, 48);
  painter.setPen(Qt::white);
  QFont font = painter.font();
  font.setPixelSize(132);
  font.setBold(true);
  painter.setFont(font);
  painter.drawText(picture.rect(), Qt::AlignCenter, "PT");
  return picture;
}

Program::Program(int& argc, char** argv, const QString& title) : QApplication(argc, argv) {
  setApplicationName(title);
  setWindowIcon(ProgramIcon());
  Database::SetWaiter(WaitVisibly);
}

bool IsHeldUp(const QObject* receiver, const QEvent* event) {
  // The button's timer goes on, so that its click comes when the modal window has gone.
  const bool isLateClick = event->type() == QEvent::Timer && qobject_cast<const QAbstractButton*>(receiver);
  if (event->type() != QEvent::Shortcut && !isLateClick) return false;
  const QWidget* modal = QApplication::activeModalWidget();
  while (receiver && receiver != modal) receiver = receiver->parent();
  return receiver != modal;
}

bool Program::notify(QObject* receiver, QEvent* event) {
  if (IsHeldUp(receiver, event)) return true;
  try {
    return QApplication::notify(receiver, event);
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return false;
  }
}

int Program::RunWindow(const QString& className) { return OpenForm(className) ? exec() : 1; }
