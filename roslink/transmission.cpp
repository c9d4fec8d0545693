/*
 * Runs one exchange with the service inside a modal window. Execute reads the way out, builds the
 * packet and hands both to Exchange, which posts it and lets WaitFor drive the transfer while the
 * window stays responsive. ReplyOf then sorts the answer into answered or refused, and whatever
 * throws on the way ends in Execute as a failed reply. Each step reports through ShowProgressText,
 * which feeds both the label and the log file.
 */
#include "roslink/transmission.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/forms/form.h"
#include "roslink/envelope.h"
#include "roslink/https_post.h"

namespace {

constexpr int kHttpOk = 200;
constexpr int kHttpServerError = 500;  // with which SOAP sends its faults

// Judges by status and content together. Readable XML with status 500 is a refusal even if FaultOf
// finds nothing, and so is a fault sent with 200. An HTML page with 503 that can't be parsed ends
// in the status message.
RosReply ReplyOf(int status, const QByteArray& answer) {
  const QByteArray text = StripXmlDeclaration(answer);
  std::optional<XmlElement> message;
  try {
    message = ReadXml(text);
  } catch (const std::exception& error) {
    // With any other status the parse error is dropped, because the status reported below tells
    // more.
    if (status == kHttpOk) Fail(u"The answer of the ROS server can't be read. %1"_s.arg(error.what()));
  }
  if (message && (status == kHttpServerError || FaultOf(*message))) return {RosReply::Refused, text};
  if (status != kHttpOk) Fail(u"The ROS server answered with HTTP status %1."_s.arg(status));
  return {RosReply::Answered, text};
}

}  // namespace

TtaxWSBaseDlgFrm::TtaxWSBaseDlgFrm(QWidget* parent) : QDialog(parent) {
  setWindowTitle("Base Web Services");
  setWindowModality(Qt::ApplicationModal);
  bar_->setObjectName("ServicePBar");
  bar_->setTextVisible(false);
  label_->setObjectName("ProgressLbl");
  label_->setTextFormat(Qt::PlainText);
  label_->setWordWrap(true);
  QPushButton* ok = MakeButton("OkBBtn", "&OK");
  ok->setEnabled(false);  // the exchange starts by itself, and only once
  QPushButton* cancel = MakeButton("CancelBBtn", "&Cancel");
  cancel->setAutoDefault(false);
  connect(cancel, &QPushButton::clicked, this, &QDialog::reject);

  auto* layout = new QGridLayout(this);
  layout->addWidget(bar_, 0, 0, 1, 3);
  layout->addWidget(label_, 1, 0);
  layout->addWidget(ok, 1, 1);
  layout->addWidget(cancel, 1, 2);
  layout->setColumnStretch(0, 1);
  setFixedSize(sizeHint().expandedTo({444, 97}));
}

// Enter and the arrows move the focus and are not passed on, so QDialog never presses a button for
// Enter. Escape does reach QDialog, which rejects and so hides the window.
void TtaxWSBaseDlgFrm::keyPressEvent(QKeyEvent* event) {
  const int key = event->key();
  if (key == Qt::Key_Return || key == Qt::Key_Enter || key == Qt::Key_Down || key == Qt::Key_Up)
    focusNextPrevChild(key != Qt::Key_Up);
  else
    QDialog::keyPressEvent(event);
}

RosReply TtaxWSBaseDlgFrm::Execute(const QString& inputFile, const QString& taxYear, const QString& operation) {
  try {
    const WayOut way = ReadWayOut();
    LogWayOut(way);
    const TBaseEnvelope envelope(taxYear, operation);
    return Exchange(envelope, envelope.BuildPacket(inputFile), way);
  } catch (const std::exception& error) {
    ShowProgressText(error.what());
    return {RosReply::Failed, error.what()};
  }
}

RosReply TtaxWSBaseDlgFrm::Exchange(const TBaseEnvelope& envelope, const QByteArray& packet, const WayOut& way) {
  WriteRosDebugCopy(packet, " ROS Request.Xml");
  bar_->setValue(30);
  ShowProgressText("Transmitting data to ROS Server");
  // The window must be visible before WaitFor starts, since its loop takes a hidden window for a
  // cancelled exchange.
  show();
  HttpsPost post({.url = envelope.GetURL(),
                  .headers = {"Content-Type: text/xml; charset=UTF-8", "SOAPAction: " + envelope.GetAction()},
                  .body = packet,
                  .way = way,
                  .acceptsAnyCertificate = IsWebSvcTestMode()});
  // On cancelling, the return destroys `post`, which breaks the connection.
  if (!WaitFor(post)) {
    ShowProgressText("Cancelled");
    return {RosReply::Cancelled};
  }
  ShowProgressText("Data transfer complete");
  bar_->setValue(70);
  ShowProgressText("Processing response from ROS Server");
  WriteRosDebugCopy(post.Answer(), " ROS Reply.Xml");
  return ReplyOf(post.Status(), post.Answer());
}

// Alternates between moving the transfer on and handling window events. Cancel takes effect by
// hiding the window, which ends the loop.
bool TtaxWSBaseDlgFrm::WaitFor(HttpsPost& post) {
  QTimer wakeUp;
  // WaitForMoreEvents sleeps until an event comes; without this timer the transfer would stand
  // still until the user moved the mouse or pressed a key.
  wakeUp.start(std::chrono::milliseconds(10));
  bool wasConnected = false;
  qint64 bytes = 0;
  while (isVisible()) {
    const bool isOver = post.Advance();
    // The exchange sets the flag on the first connected pass, so the bar and the message change
    // once.
    if (post.IsConnected() && !std::exchange(wasConnected, true)) {
      bar_->setValue(50);
      ShowProgressText("Connected to ROS Server");
    }
    if (post.BytesTransferred() != bytes) {
      bytes = post.BytesTransferred();
      ShowProgressText(u"Data transferred: %1"_s.arg(bytes));
    }
    // Tested before events are handled, so an answer that is complete isn't lost to a late Cancel.
    if (isOver) return true;
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  }
  return false;
}

void TtaxWSBaseDlgFrm::LogWayOut(const WayOut& way) {
  const auto number = [](int value) { return QString::number(value); };
  // "user:secret@proxy" becomes "proxy"; a host without "@" stays whole.
  const auto host = [](const Gateway& gateway) { return gateway.host.section('@', -1); };  // without "user:password@"
  ShowProgressText("ProxyServer:" + host(way.proxy) + ";ProxyPort:" + number(way.proxy.port));
  ShowProgressText("FirewallHost:" + host(way.firewall) + ";nFirewallPort:" + number(way.firewall.port) +
                   ";FirewallType:" + number(way.firewallType));
  ShowProgressText("FirewallUser:" + way.firewallUser +
                   ";FirewallPassword:" + (way.firewallPassword.isEmpty() ? "" : "(set)"));
}

// Execute calls this from its own catch block, so a log that can't be written must not throw from
// here.
void TtaxWSBaseDlgFrm::ShowProgressText(const QString& line) {
  label_->setText(line);
  log_ << line;
  try {
    // The whole log is written again for each line, so the file is up to date even if the program
    // ends during the exchange.
    SaveFile(Paths::Resolve("ros_diag.log"), (log_.join("\r\n") + "\r\n").toUtf8());
  } catch (const std::exception& error) {
    qWarning("%s", error.what());  // the exchange matters more than its log
  }
}
