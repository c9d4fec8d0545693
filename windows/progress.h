#pragma once

/// "Please Wait" with a bar, shown for as long as it lives. The user can do nothing meanwhile.
///   TFrmProgress progress(clients.RowCount());
///   for (; !clients.Eof(); clients.Next(), progress.Step()) ...
class TFrmProgress : public QWidget {
 public:
  explicit TFrmProgress(int maximum, int minimum = 0);
  /// Cheap enough to be called for every row: the window is drawn only a few times a second.
  void Step(int delta = 1);

 private:
  void Draw();

  QProgressBar* bar_;
  int position_;
  QElapsedTimer sinceDrawn_;
};
