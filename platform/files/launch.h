#pragma once

/// Starts a program of the program folder (or of the system) without waiting. False when it isn't there.
bool StartProgram(const QString& program, const QStringList& arguments = {});
/// Opens a file with the program that the desktop has for it. When there is no such file or program `otherwise` is
/// called, perhaps only after the caller has returned.
void OpenFile(const QString& path, const std::function<void()>& otherwise);

/// While one lives, nothing is started: tests read here what would have been, and say whether it works.
class LaunchRecorder {
 public:
  LaunchRecorder();
  ~LaunchRecorder();
  void Fail(bool fails = true) { fails_ = fails; }
  /// One entry for each start: the program and its arguments, or the file, with blanks between.
  QStringList Started() const { return started_; }

 private:
  friend bool StartProgram(const QString&, const QStringList&);
  friend void OpenFile(const QString&, const std::function<void()>&);
  bool Note(const QString& what);

  LaunchRecorder* before_;
  QStringList started_;
  bool fails_ = false;
};
