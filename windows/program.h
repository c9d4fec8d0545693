#pragma once

/// The application object of every program with windows. It tells the user about an error that no window took care of,
/// and goes on; a save that waits for another workstation shows that it does.
class Program : public QApplication {
 public:
  Program(int& argc, char** argv, const QString& title);
  bool notify(QObject* receiver, QEvent* event) override;

  /// For a program that is one window: shows it until it is closed. A fault in what comes `before` is told, and ends
  /// the program. Answers its exit code.
  int RunWindow(const QString& className, const std::function<void()>& before = {});
};

/// Whether an event would work a window that a modal one holds up, and might free it under its own message. Qt keeps
/// keys from such a window, but neither the shortcuts typed ahead nor the click that follows a moment after an Alt
/// letter.
bool IsHeldUp(const QObject* receiver, const QEvent* event);

/// Adds the user's folders, memory sticks and servers to the list at the side of Qt's own file dialog.
void OfferPlaces(QFileDialog& dialog);

QIcon ProgramIcon();
