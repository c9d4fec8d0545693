/*
 * Puts messages and questions to the user, or to a recorder that stands in for one. Show and
 * AskText first ask CanShow, which notes the text with the current recorder or, where nobody could
 * see a box, writes it to the error output. With a recorder, the answers then come from its queues
 * and not from the box's result.
 */
#include "platform/forms/messages.h"

// As a friend it reaches the recorder's private queues. Its functions don't check for null, so
// they may be called only while a recorder is set.
struct MessageService {
  static inline MessageRecorder* recorder = nullptr;

  static void Note(const QString& text) { recorder->texts_ << text; }
  // Each question uses up one answer: after a single Answer(true) the first gets Yes, the second
  // No.
  static bool TakeYesNo() { return !recorder->yesNo_.isEmpty() && recorder->yesNo_.takeFirst(); }
  static std::optional<QString> TakeLine() {
    if (recorder->lines_.isEmpty()) return {};
    return recorder->lines_.takeFirst();
  }
};

namespace {

/// Whether somebody can see and answer a box. If not, its text has been noted or written out.
bool CanShow(const QString& text) {
  if (MessageService::recorder) {
    MessageService::Note(text);
    return false;
  }
  // In a program with a mere QCoreApplication the cast gives null; on the offscreen platform boxes
  // exist, but nobody sees them.
  if (qobject_cast<QApplication*>(QCoreApplication::instance()) && QGuiApplication::platformName() != "offscreen") {
    return true;
  }
  std::fputs(qPrintable(text + '\n'), stderr);
  return false;
}

int Show(QMessageBox::Icon icon, const QString& text, const QString& title, QMessageBox::StandardButtons buttons,
         QMessageBox::StandardButton pressedByEnter = QMessageBox::Ok) {
  // NoButton equals neither Yes nor Cancel, so both questions read it as No.
  if (!CanShow(text)) return QMessageBox::NoButton;
  constexpr int kMostShown = 2'000;  // a box that names hundreds of clients would have its buttons below the screen
  const bool isLong = text.size() > kMostShown;
  QMessageBox box(icon, title.isEmpty() ? QGuiApplication::applicationDisplayName() : title,
                  isLong ? text.left(kMostShown) + " ..." : text, buttons, QApplication::activeWindow());
  box.setDefaultButton(pressedByEnter);  // else every desktop has its own
  box.setTextFormat(Qt::PlainText);
  if (isLong) box.setDetailedText(text);
  return box.exec();
}

}  // namespace

void ShowMessage(const QString& text) { Show(QMessageBox::NoIcon, text, {}, QMessageBox::Ok); }

void ShowInformation(const QString& text, const QString& title) {
  Show(QMessageBox::Information, text, title, QMessageBox::Ok);
}

void ShowError(const QString& text, const QString& title) { Show(QMessageBox::Critical, text, title, QMessageBox::Ok); }

bool AskYesNo(const QString& text, const QString& title) {
  const int answer = Show(QMessageBox::Question, text, title, QMessageBox::Yes | QMessageBox::No, QMessageBox::No);
  return MessageService::recorder ? MessageService::TakeYesNo() : answer == QMessageBox::Yes;
}

/// Asked before changes would be lost: Enter saves them.
std::optional<bool> AskYesNoCancel(const QString& text, const QString& title) {
  const int answer = Show(QMessageBox::Question, text, title, QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel,
                          QMessageBox::Yes);
  // A recorder can't answer Cancel here: its queue holds only bools, and an empty one means No.
  if (MessageService::recorder) return MessageService::TakeYesNo();
  if (answer == QMessageBox::Cancel) return {};
  return answer == QMessageBox::Yes;
}

std::optional<QString> AskText(const QString& title, const QString& prompt, const QString& initial) {
  if (!CanShow(prompt)) return MessageService::recorder ? MessageService::TakeLine() : std::nullopt;
  bool accepted = false;
  const QString text =
      QInputDialog::getText(QApplication::activeWindow(), title, prompt, QLineEdit::Normal, initial, &accepted);
  // Tells an empty line that was accepted from Cancel.
  return accepted ? std::optional(text) : std::nullopt;
}

// Recorders nest: each remembers the one before and puts it back, so they must end in reverse
// order.
MessageRecorder::MessageRecorder() : before_(std::exchange(MessageService::recorder, this)) {}
MessageRecorder::~MessageRecorder() { MessageService::recorder = before_; }

MessageRecorder& MessageRecorder::Answer(const QString& text) {
  lines_ << text;
  return *this;
}

// With three texts and taken_ at 1, it becomes 3 and the last two are returned.
QStringList MessageRecorder::Take() { return texts_.mid(std::exchange(taken_, texts_.size())); }
