#pragma once

/// Starts one of our programs, or one of the program folder or the system, without waiting. False when it isn't there.
bool StartProgram(const QString& program, const QStringList& arguments = {});
/// Starts one of the desktop's helpers, which say only by their exit code that they have no program for it. Then, and
/// when it isn't there, `otherwise` is called, perhaps only after the caller has returned.
void RunProgram(const QString& program, const QStringList& arguments, const std::function<void()>& otherwise);
/// Opens a file with the program that the desktop has for it. When there is no such file or program `otherwise` is
/// called likewise.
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
  friend void RunProgram(const QString&, const QStringList&, const std::function<void()>&);
  friend void OpenFile(const QString&, const std::function<void()>&);
  bool Note(const QString& what);

  LaunchRecorder* before_;
  QStringList started_;
  bool fails_ = false;
};
