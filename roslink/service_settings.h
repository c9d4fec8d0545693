#pragma once

/// A machine through which the office reaches the outside.
struct Gateway {
  QString host{};  // empty when there is none
  int port = 0;
};

/// The way from this office to the service.
struct WayOut {
  Gateway proxy{};
  Gateway firewall{};
  int firewallType = 0;  // 1 and 4 a tunnel, 2 and 5 SOCKS4, 3 and 6 SOCKS5; with any other the firewall isn't used
  QString firewallUser{};
  QString firewallPassword{};
};
WayOut ReadWayOut();

/// The service's host as the practice has set it; empty until then.
QString RosServer();

/// What the person at this workstation has set. A value that is missing reads as empty.
class TWebSvcSettings {
 public:
  /// Without a sub-key it reads the main key.
  explicit TWebSvcSettings(const QString& subKey = {}) : subKey_(subKey) {}
  QString ReadValue(const QString& name) const;

 private:
  QString subKey_;
};

/// A test server's certificate is accepted although nobody vouches for it.
bool IsWebSvcTestMode();

/// While the practice asks for it, keeps a message under this name where only its user can read it. Never fails.
void WriteRosDebugCopy(const QByteArray& message, const QString& name);
