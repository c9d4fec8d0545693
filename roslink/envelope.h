#pragma once

#include "platform/xml/xml.h"

/// The SOAP message that carries a document to the service, and where it goes.
class TBaseEnvelope {
 public:
  /// An error that says what to set when the service's address isn't known.
  TBaseEnvelope(const QString& taxYear, const QString& operation);

  QString GetURL() const { return url_; }
  /// For the header SOAPAction, in its quotes.
  QString GetAction() const;
  /// UTF-8, with the root element of this file in its body.
  QByteArray BuildPacket(const QString& inputFile) const;

 private:
  QString url_;
  std::map<QString, QString> values_;  // by the name of the setting that may replace each
};

/// An element around what the body of a SOAP message holds, or around any other document.
XmlElement ContentOf(const XmlElement& message);
/// What a SOAP fault says is wrong; nothing when the message is no fault.
std::optional<QString> FaultOf(const XmlElement& message);
/// The document in UTF-8 without its XML declaration, to stand below another.
QByteArray StripXmlDeclaration(QByteArray document);
