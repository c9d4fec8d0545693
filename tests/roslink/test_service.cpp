/*
 * Plays an HTTPS server with a certificate made on the spot and, on a second port, a proxy that
 * talks CONNECT, SOCKS4 or SOCKS5. A connection to the proxy is negotiated in plain text by
 * LetThrough; once the way is open the same socket goes to Serve, which starts TLS on it, so
 * nothing is really forwarded. Serve gives each complete request the reply last set by Answer and
 * leaves head, body and way for the test. It all hangs on Qt signals, so the event loop must keep
 * turning.
 */
#include "tests/roslink/test_service.h"

namespace {

QByteArray MakeKeyAndCertificate() {
  QProcess openssl;
  // The key goes to standard output like the certificate, so one PEM text holds both and QSslKey
  // and QSslCertificate each pick out their own block.
  openssl.start("openssl", {"req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-nodes",
                            "-subj", "/CN=127.0.0.1", "-keyout", "-"});
  if (!openssl.waitForFinished() || openssl.exitCode()) throw std::runtime_error("openssl has made no certificate");
  return openssl.readAllStandardOutput();
}

// The name must match in case too. A header that is absent gives an empty value, which counts as
// length 0.
QByteArray HeaderIn(const QByteArray& head, const QString& name) {
  return QRegularExpression(name + ": (.*)\r").match(QString::fromUtf8(head)).captured(1).toUtf8();
}

}  // namespace

void TestService::Listener::incomingConnection(qintptr descriptor) {
  auto* socket = new QSslSocket(this);
  socket->setSocketDescriptor(descriptor);
  Connected(socket);
}

TestService::TestService() {
  const QByteArray both = MakeKeyAndCertificate();
  key_ = QSslKey(both, QSsl::Ec);
  certificate_ = QSslCertificate(both);
  service_.Connected = [this](QSslSocket* socket) { Serve(socket); };
  firewall_.Connected = [this](QSslSocket* socket) {
    QObject::connect(socket, &QSslSocket::readyRead, socket, [this, socket] {
      // This handler stays connected beside the one Serve adds and is called before it; without
      // the test for encryption it would read the request away.
      if (socket->isEncrypted() || !LetThrough(socket, socket->readAll())) return;
      // The client waits for this answer in plain text before it begins its handshake.
      socket->flush();
      Serve(socket);
    });
  };
  if (!service_.listen(QHostAddress::LocalHost) || !firewall_.listen(QHostAddress::LocalHost)) {
    throw std::runtime_error("The test service can't listen");
  }
}

void TestService::Answer(int status, const QByteArray& reply) {
  status_ = status;
  reply_ = reply;
  head = body = way = login_ = {};
}

QByteArray TestService::Message(const QByteArray& content) {
  return "<s:Envelope xmlns:s=\"http://schemas.xmlsoap.org/soap/envelope/\"><s:Body>" + content +
         "</s:Body></s:Envelope>";
}

void TestService::Serve(QSslSocket* socket) {
  QObject::connect(socket, &QSslSocket::readyRead, socket, [this, socket, request = QByteArray()]() mutable {
    request += socket->readAll();
    // Without the blank line indexOf gives -1 and start becomes 3, hence the test for less than 4.
    // A head whose blank line begins at 100 puts the body at 104.
    const qsizetype start = request.indexOf("\r\n\r\n") + 4;
    if (start < 4 || request.size() - start < HeaderIn(request, "Content-Length").toInt()) return;
    head = request.left(start);
    body = request.mid(start);
    if (Received) Received();
    if (status_ == kSilent) return;
    socket->write("HTTP/1.1 " + QByteArray::number(status_) +
                  " So\r\nContent-Length: " + QByteArray::number(reply_.size()) + "\r\n\r\n" + reply_);
  });
  socket->setPrivateKey(key_);
  socket->setLocalCertificate(certificate_);
  socket->setPeerVerifyMode(QSslSocket::VerifyNone);
  socket->startServerEncryption();
}

bool TestService::LetThrough(QSslSocket* socket, const QByteArray& asked) {
  const auto answer = [&](const char* hex) { socket->write(QByteArray::fromHex(hex)); };
  // Adds to what is there, so a proxy reached through a firewall reads "SOCKS5 user:password
  // tunnel".
  const auto pass = [&](const QByteArray& how) { way = (way + ' ' + how).trimmed(); };
  // A greeting begins with 5 as well, but one that offers only "no login" is 05 01 00 and ends
  // there; the fourth byte marks a request for an IPv4 address.
  const bool isSocks5Request = asked.startsWith(QByteArray::fromHex("05 01 00 01"));
  if (asked.startsWith("CONNECT")) {
    // Six characters are "Basic ". Without the header nothing is left to decode and pass trims the
    // rest to "tunnel".
    pass("tunnel " + QByteArray::fromBase64(HeaderIn(asked, "Proxy-Authorization").mid(6)));
    socket->write("HTTP/1.1 200 Connected\r\n\r\n");
    return true;
  }
  if (asked.startsWith('\4') || isSocks5Request) {
    pass(isSocks5Request ? "SOCKS5 " + login_ : QByteArray("SOCKS4"));
    answer(isSocks5Request ? "05 00 00 01 00000000 0000" : "00 5a 0000 00000000");
    // SOCKS4 has the port right after its two leading bytes; SOCKS5 has it after four bytes and
    // the four of the address.
    const quint16 port = qFromBigEndian<quint16>(asked.constData() + (isSocks5Request ? 8 : 2));
    return port != firewall_.serverPort();  // else it is asked for once more, as the proxy
  }
  if (asked.startsWith('\5')) {
    // The first two bytes are skipped because the second counts the methods, and a count of 2
    // would pass for the login method.
    answer(asked.mid(2).contains('\2') ? "05 02" : "05 00");  // a login, when one is offered
  } else if (asked.startsWith('\1')) {
    // The message is 1, a length, the user, a length, the password. For "ann" the length is 3: the
    // user is at 2 to 4 and the password starts at 6.
    login_ = asked.mid(2, asked[1]) + ':' + asked.mid(3 + asked[1]);
    answer("01 00");
  }
  return false;
}
