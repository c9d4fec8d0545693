/*
 * Counts steps and redraws the bar when 50 milliseconds have passed or the maximum is reached.
 * Step moves position_, and Draw hands it to the bar and restarts the clock.
 */
#include "windows/progress.h"

TFrmProgress::TFrmProgress(int maximum, int minimum)
    : QWidget(QApplication::activeWindow(),
              Qt::Tool | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowDoesNotAcceptFocus),
      bar_(new QProgressBar),
      position_(minimum) {
  setWindowTitle("Please Wait");
  setAttribute(Qt::WA_ShowWithoutActivating);
  bar_->setObjectName("ProgressBar1");
  bar_->setRange(minimum, maximum);
  bar_->setMinimumWidth(320);
  (new QVBoxLayout(this))->addWidget(bar_);
  show();
  Draw();
}

void TFrmProgress::Step(int delta) {
  constexpr int kMillisecondsBetweenDrawings = 50;
  // With a maximum of 100, a step of 10 from 95 stops at 100.
  position_ = std::min(position_ + delta, bar_->maximum());
  if (position_ == bar_->maximum() || sinceDrawn_.hasExpired(kMillisecondsBetweenDrawings)) Draw();
}

void TFrmProgress::Draw() {
  bar_->setValue(position_);
  // The caller's loop keeps the event loop from running, so the window is painted from here.
  QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
  sinceDrawn_.start();
}
