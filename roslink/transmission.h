#pragma once

class HttpsPost;
class TBaseEnvelope;
struct WayOut;

/// How an exchange has ended.
struct RosReply {
  enum Outcome { Answered, Refused, Failed, Cancelled };
  Outcome outcome = Cancelled;
  QByteArray text{};  // the service's answer or fault, or a sentence on the failure; UTF-8
};

/// The window in which one exchange with the service runs. It holds up the other windows, because its caller is in the
/// middle of their work; Cancel, Escape and the close box end the exchange.
class TtaxWSBaseDlgFrm : public QDialog {
 public:
  explicit TtaxWSBaseDlgFrm(QWidget* parent);
  /// Shows the window, and returns when the exchange is over.
  RosReply Execute(const QString& inputFile, const QString& taxYear, const QString& operation);

 protected:
  /// Enter doesn't cancel.
  void keyPressEvent(QKeyEvent* event) override;

 private:
  RosReply Exchange(const TBaseEnvelope& envelope, const QByteArray& packet, const WayOut& way);
  /// False when the user has cancelled.
  bool WaitFor(HttpsPost& post);
  void LogWayOut(const WayOut& way);
  void ShowProgressText(const QString& line);

  QProgressBar* bar_ = new QProgressBar;
  QLabel* label_ = new QLabel;
  QStringList log_;
};
