#pragma once

#include <QtNetwork/QSslKey>
#include <QtNetwork/QSslSocket>
#include <QtNetwork/QTcpServer>

/// Plays the Revenue's service on the loopback address, in the test's own event loop, and an office's firewall before
/// it. Nobody vouches for its certificate.
class TestService {
 public:
  TestService();

  QString Host() const { return "127.0.0.1:" + QString::number(service_.serverPort()); }
  /// Made out to 127.0.0.1, and signed by itself.
  QByteArray Certificate() const { return certificate_.toPem(); }
  /// Speaks as a tunnel, SOCKS4 or SOCKS5, whichever it is asked in.
  QString FirewallPort() const { return QString::number(firewall_.serverPort()); }

  static constexpr int kSilent = 0;
  /// What is answered from now on. Forgets the last request.
  void Answer(int status, const QByteArray& reply = {});
  /// A SOAP message with this in its body.
  static QByteArray Message(const QByteArray& content);

  // The last request.
  QByteArray head;
  QByteArray body;
  QByteArray way;  // "SOCKS5 user:password", "tunnel"; empty when it came straight
  std::function<void()> Received;

 private:
  struct Listener : QTcpServer {
    void incomingConnection(qintptr descriptor) override;
    std::function<void(QSslSocket*)> Connected;
  };
  void Serve(QSslSocket* socket);
  /// Answers one message of a firewall's protocol. True when the way is open.
  bool LetThrough(QSslSocket* socket, const QByteArray& asked);

  QSslKey key_;
  QSslCertificate certificate_;
  int status_ = kSilent;
  QByteArray reply_;
  QByteArray login_;
  Listener service_, firewall_;
};
