#pragma once

/// The lines of a run, to be read and saved. It keeps the window drawn while the run goes on; the user's input waits.
class LogView : public QPlainTextEdit {
 public:
  explicit LogView(const QString& name);

  void AddLine(const QString& text);
  /// Adds " ... " and a result to the last line, and answers that line.
  QString ExtendLastLine(const QString& result);
  /// Saves all lines under a name as `Paths` takes it; a missing folder is made.
  void Save(const QString& file) const;
  /// Lets the window be drawn, unless it was a moment ago: for long steps that add no line.
  void Draw();

 private:
  QElapsedTimer sinceDrawn_;
};
