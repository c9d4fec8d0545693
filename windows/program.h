#pragma once

/// The application object of every program with windows. It tells the user about an error that no window took care of,
/// and goes on; a save that waits for another workstation shows that it does.
class Program : public QApplication {
 public:
  Program(int& argc, char** argv, const QString& title);
  bool notify(QObject* receiver, QEvent* event) override;

  /// For a program that is one window: shows it until it is closed. Answers the program's exit code.
  int RunWindow(const QString& className);
};

QIcon ProgramIcon();
