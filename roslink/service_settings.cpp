/*
 * Gathers from the settings what an exchange with the service needs: the way out through proxy and
 * firewall, the host, the test switch and the debug copies. The practice's values pass through
 * OfEdition, which picks the edition's variant of a setting, while TWebSvcSettings reads the
 * user's own from a registry-like key. Nothing is kept here between calls.
 */
#include "roslink/service_settings.h"

#include "common/edition.h"
#include "common/settings.h"
#include "platform/files/paths.h"
#include "platform/files/usersettings.h"

namespace {

/// Where both programs lie in the folder, ours counts.
Setting OfEdition(const Setting& setting) {
  return IsCorporationEdition() && !Paths::HasMarker("KESTRA2000.exe") ? OfCorporationEdition(setting) : setting;
}

Gateway ReadGateway(const Setting& host, const Setting& port, int usualPort) {
  // A port of 0 or less counts as not given, so 0 with a usual port of 1080 yields 1080.
  const int given = OfEdition(port).Integer();
  return {OfEdition(host).Text().trimmed(), given > 0 ? given : usualPort};
}

bool IsRosDebugOn() { return OfEdition(Settings::kRosDebug).Is("1"); }

QString GetWebSvcFolder() {
  const QString folder = OfEdition(Settings::kRosDebugFolder).Text();
  // WriteRosDebugCopy appends the file name directly, so a folder that was set gets its closing
  // backslash here; the initial value is used as it stands.
  return folder.isEmpty() ? Settings::kRosDebugFolder.initial : folder + '\\';
}

}  // namespace

WayOut ReadWayOut() {
  constexpr int kHttpPort = 80, kSocksPort = 1080;
  WayOut way;
  way.firewallType = OfEdition(Settings::kFirewallType).Integer();
  // This only decides the port for an empty setting: type 5 falls back to 1080, type 4 to 80.
  const bool isSocks = QList{2, 3, 5, 6}.contains(way.firewallType);
  way.proxy = ReadGateway(Settings::kProxyServer, Settings::kProxyPort, kHttpPort);
  way.firewall = ReadGateway(Settings::kFirewallHost, Settings::kFirewallPort, isSocks ? kSocksPort : kHttpPort);
  way.firewallUser = OfEdition(Settings::kFirewallUser).Text();
  if (!way.firewallUser.isEmpty()) way.firewallPassword = OfEdition(Settings::kFirewallPassword).Text();
  return way;
}

QString RosServer() { return OfEdition(Settings::kRosServer).Text().trimmed(); }

QString TWebSvcSettings::ReadValue(const QString& name) const {
  const QString key = R"(\Software\Orvo\IrishPersonalTax\WebServices)";
  return UserSettings(subKey_.isEmpty() ? key : key + '\\' + subKey_).Read(name);
}

bool IsWebSvcTestMode() { return TWebSvcSettings().ReadValue("IsTest") == "1"; }

// Not by SaveFile, which would open it to everybody in the practice's folder.
void WriteRosDebugCopy(const QByteArray& message, const QString& name) {
  if (!IsRosDebugOn()) return;
  QFile copy(Paths::Resolve(GetWebSvcFolder() + name));
  // The owner-only permissions apply only when the file is created, so an old copy has to go
  // first. If it can't be removed, NewOnly makes the open fail and nothing is written.
  copy.remove();
  if (copy.open(QFile::WriteOnly | QFile::NewOnly, QFile::ReadOwner | QFile::WriteOwner)) copy.write(message + "\r\n");
}
