#include "windows/program.h"

#include "platform/files/places.h"
#include "platform/forms/messages.h"
#include "platform/forms/mouse.h"
#include "platform/forms/registry.h"
#include "platform/forms/waiting.h"
#include "platform/tables/database.h"

namespace {

bool IsSet(const char* variable) { return !qEnvironmentVariableIsEmpty(variable); }

/// Wayland keeps a dialog in front only of its parent, and ours have none; X11 keeps it in front of the whole program.
/// It is asked for only as long as this lives, so that the programs that open documents choose for themselves.
struct PreferX11 {
  PreferX11() {
    if (isNeeded) qputenv("QT_QPA_PLATFORM", "xcb;wayland");
  }
  ~PreferX11() {
    if (isNeeded) qunsetenv("QT_QPA_PLATFORM");
  }

  const bool isNeeded = IsSet("DISPLAY") && IsSet("WAYLAND_DISPLAY") && !IsSet("QT_QPA_PLATFORM");
};

}  // namespace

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

Program::Program(int& argc, char** argv, const QString& title) : QApplication((PreferX11(), argc), argv) {
  setApplicationName(title);
  setWindowIcon(ProgramIcon());
  Database::SetWaiter(WaitVisibly);
  new MouseRules(this);
  // GTK's file dialog, which most desktops show, stays in front only of its parent: a click on another window would
  // hide both. KDE's own stays in front of all.
  if (!qgetenv("XDG_CURRENT_DESKTOP").contains("KDE")) setAttribute(Qt::AA_DontUseNativeDialogs);
}

void OfferPlaces(QFileDialog& dialog) {
  auto* const list = dialog.findChild<QListView*>("sidebar");
  if (!list) return;  // the desktop's own dialog, which has them
  const QList<QUrl> usersOwn = dialog.sidebarUrls();
  QList<QUrl> places;
  for (const QString& folder : PlacesForFiles()) places << QUrl::fromLocalFile(folder);
  places.removeIf([&](const QUrl& place) { return usersOwn.contains(place); });
  dialog.setSidebarUrls(usersOwn + places);
  list->setMinimumWidth(std::min(list->sizeHintForColumn(0) + 2 * list->frameWidth(), dialog.width() / 3));
  // Qt remembers the list for all its programs: that stays the user's own.
  QObject::connect(&dialog, &QDialog::finished, &dialog, [&dialog, places] {
    QList<QUrl> left = dialog.sidebarUrls();
    left.removeIf([&](const QUrl& place) { return places.contains(place); });
    dialog.setSidebarUrls(left);
  });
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
    auto* const dialog = event->type() == QEvent::Show ? qobject_cast<QFileDialog*>(receiver) : nullptr;
    if (dialog) OfferPlaces(*dialog);
    return QApplication::notify(receiver, event);
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return false;
  }
}

int Program::RunWindow(const QString& className, const std::function<void()>& before) {
  try {
    if (before) before();
    return OpenForm(className) ? exec() : 1;
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return 1;
  }
}
