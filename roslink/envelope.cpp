/*
 * Puts a document into a SOAP message for the ROS service and takes apart the messages that come
 * back. The constructor settles the address first, derives the names and namespaces from its host,
 * and then lets settings replace them; GetAction and BuildPacket just read the result. For an
 * answer, FaultOf searches what ContentOf has unwrapped. StripXmlDeclaration stands apart and
 * works on raw bytes.
 */
#include "roslink/envelope.h"

#include "platform/fail.h"
#include "platform/files/windows1252.h"
#include "roslink/service_settings.h"

namespace {

constexpr char kOperationNamespace[] = "";  // is replaced by the key's own value, which has no name

/// Form 11 of 2003 has version 4, and every later year one more.
QString GetVersionSuffix(const QString& taxYear) {
  // A text that isn't four digits long counts as 0 and is lifted to 2003, which gives /v4. For
  // 2005 the result is /v6.
  const int year = taxYear.size() == 4 ? taxYear.toInt() : 0;
  return QString("/v%1").arg(std::max(year, 2003) - 1999);
}

std::map<QString, QString> Defaults(const QString& host, const QString& taxYear, const QString& operation) {
  const QString service = "http://" + host + "/schemas/service";
  return {{"Method", "form11" + GetVersionSuffix(taxYear)},
          {"MethodURI", service},
          {"Operation", operation},
          {kOperationNamespace, service + '/'},
          {"SoapEnvelope", "http://schemas.xmlsoap.org/soap/envelope/"},
          {"SoapEncoding", "http://schemas.xmlsoap.org/soap/encoding/"},
          {"SoapInstance", "http://www.w3.org/2001/XMLSchema-instance"},
          {"SoapSchema", "http://www.w3.org/2001/XMLSchema"}};
}

QString ServiceUrl(const QString& ownAddress) {
  QString address = ownAddress.isEmpty() ? RosServer() : ownAddress;
  if (address.isEmpty()) {
    Fail("The address of the ROS server is not set. Enter its host name in PT.INI, section [ROS], after Server=");
  }
  if (!address.contains("://")) address.prepend("https://");
  if (!address.startsWith("https://", Qt::CaseInsensitive))
    Fail("Nothing was sent: the address of the ROS server must begin with https://, or anybody could read the return");
  if (address.endsWith('/')) address.chop(1);
  return address + "/service";
}

XmlElement LoadInputRoot(const QString& path) {
  QFile file(path);
  if (!file.open(QFile::ReadOnly)) Fail(u"%1 could not be read: %2."_s.arg(path, file.errorString()));
  return ReadXml(file.readAll());
}

/// Whatever prefix the service gives its elements.
bool IsNamed(const XmlElement& element, const char* name) { return element.name.section(':', -1) == name; }

// Looks at direct children and returns the first match. The pointer leads into the parent, so it
// is good just as long as the parent lives unchanged.
const XmlElement* ChildNamed(const XmlElement& parent, const char* name) {
  const auto found = std::ranges::find_if(parent.children, [&](const XmlElement& one) { return IsNamed(one, name); });
  return found == parent.children.end() ? nullptr : &*found;
}

}  // namespace

TBaseEnvelope::TBaseEnvelope(const QString& taxYear, const QString& operation) {
  const TWebSvcSettings own("Computation");
  const bool overrides = own.ReadValue("Override") == "1";
  // A blank URL among the settings comes out empty here, and ServiceUrl then falls back on
  // RosServer().
  url_ = ServiceUrl(overrides ? TWebSvcSettings().ReadValue("URL").trimmed() : QString());
  // Has to follow the address, because its host becomes part of the default namespaces.
  values_ = Defaults(QUrl(url_).host(), taxYear, operation);
  if (!overrides) return;
  for (auto& [name, value] : values_) {
    // The keys of the map are the names of the settings. A setting that is missing or holds
    // nothing but spaces leaves the default in place.
    if (const QString set = own.ReadValue(name).simplified(); !set.isEmpty()) value = set;
  }
}

QString TBaseEnvelope::GetAction() const { return '"' + values_.at("MethodURI") + '#' + values_.at("Method") + '"'; }

// The file is read anew on each call, and its root element becomes the one child of the body.
QByteArray TBaseEnvelope::BuildPacket(const QString& inputFile) const {
  const XmlElement operation{.name = "Operation",
                             .attributes = {{"xmlns", values_.at(kOperationNamespace)}, {"Id", "MsgOperation"}},
                             .text = values_.at("Operation")};
  const XmlElement header{.name = "SOAP-ENV:Header", .children = {operation}};
  const XmlElement body{
      .name = "SOAP-ENV:Body", .attributes = {{"Id", "MsgBody"}}, .children = {LoadInputRoot(inputFile)}};
  return WriteXml({.name = "SOAP-ENV:Envelope",
                   .attributes = {{"xmlns:SOAP-ENV", values_.at("SoapEnvelope")},
                                  {"xmlns:SOAP-ENC", values_.at("SoapEncoding")},
                                  {"xmlns:xsi", values_.at("SoapInstance")},
                                  {"xmlns:xsd", values_.at("SoapSchema")}},
                   .children = {header, body}});
}

XmlElement ContentOf(const XmlElement& message) {
  // An envelope without a body is treated like any other document: it becomes the single child
  // itself. Callers thus always find the content one level down.
  const XmlElement* body = IsNamed(message, "Envelope") ? ChildNamed(message, "Body") : nullptr;
  return {.name = "Body", .children = body ? body->children : std::vector{message}};
}

std::optional<QString> FaultOf(const XmlElement& message) {
  // Must be kept in a variable, because fault and reason point into it. Since a bare document is
  // wrapped too, a Fault without an envelope is found as well.
  const XmlElement content = ContentOf(message);
  const XmlElement* fault = ChildNamed(content, "Fault");
  if (!fault) return {};
  const XmlElement* reason = ChildNamed(*fault, "faultstring");
  // Without a faultstring the text of the fault itself is used, which may be empty. Even then the
  // result is set and so still reports a fault.
  return (reason ? reason->text : fault->text).trimmed();
}

QByteArray StripXmlDeclaration(QByteArray document) {
  // A byte order mark outranks what the declaration says. The text is turned into UTF-8 first,
  // since the search for "?>" below would miss it in UTF-16.
  if (const auto byMark = QStringConverter::encodingForData(document)) {
    document = QString(QStringDecoder(*byMark).decode(document)).toUtf8();
  }
  const qsizetype end = document.indexOf("?>");
  // When there is no "?>" the end is -1, the declaration comes out empty and the document is
  // returned whole. The same happens when the first "?>" closes something other than an XML
  // declaration.
  const QByteArray declaration = document.left(std::max<qsizetype>(end, 0)).trimmed().toLower();
  if (!declaration.startsWith("<?xml")) return document;
  document.remove(0, end + 2);
  // Both names are read as Windows-1252, which has the same printable characters as ISO-8859-1 and
  // more in the range 0x80 to 0x9F.
  const bool isWestern = declaration.contains("iso-8859-1") || declaration.contains("windows-1252");
  return isWestern ? FromWindows1252(document).toUtf8() : document;
}
