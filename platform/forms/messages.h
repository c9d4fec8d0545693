#pragma once

/// Every message box of the program. Tests put a MessageRecorder in place: it notes the texts and gives the answers.
/// A program without windows, which nobody could answer, writes them to its error output and takes No and Cancel.
void ShowMessage(const QString& text);
void ShowInformation(const QString& text, const QString& title = {});
void ShowError(const QString& text, const QString& title = {});
/// Yes or No.
bool AskYesNo(const QString& text, const QString& title = {});
/// Yes or No; nothing after Cancel.
std::optional<bool> AskYesNoCancel(const QString& text, const QString& title = {});
/// One line of text; nothing after Cancel.
std::optional<QString> AskText(const QString& title, const QString& prompt, const QString& initial = {});

/// While one lives, no box is shown. Texts lists what would have been, in order.
class MessageRecorder {
 public:
  MessageRecorder();
  ~MessageRecorder();
  /// Answers of the next Yes/No questions, in order; without one the answer is No.
  template <std::same_as<bool> Bool>
  MessageRecorder& Answer(Bool yes) {
    yesNo_.push_back(yes);
    return *this;
  }
  /// Answers of the next one-line inputs; without one the answer is Cancel.
  MessageRecorder& Answer(const QString& text);
  QStringList Texts() const { return texts_; }
  /// The texts since the last call.
  QStringList Take();

 private:
  friend struct MessageService;
  MessageRecorder* before_;
  QStringList texts_;
  qsizetype taken_ = 0;
  QList<bool> yesNo_;
  QStringList lines_;
};
