/*
 * Has the Revenue's service work out the open return and deals with the reply. Request and reply
 * pass through two files in a temporary folder; Send brings the reply back as bytes, which
 * FetchRosCalculation saves, searches for the liability and shows as a page. The order matters:
 * the old reply is removed first, and the liability is kept only once the service has answered and
 * the reply has been read and saved.
 */
#include "returnforms/ros/calculation.h"

#include "common/numbers.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/tables/database.h"
#include "returnforms/ros/frame/page.h"
#include "returnforms/ros/frame/upload_file.h"
#include "roslink/envelope.h"
#include "roslink/ros_web_service.h"

namespace ros {

namespace {

struct Exchange {
  bool isAnswered = false;
  QByteArray reply{};  // or why there is none
};

/// Nothing when the user has cancelled.
std::optional<Exchange> Send(const XmlElement& document, int year) {
  const QTemporaryDir folder(Paths::WorkFolder() + "/ros");
  if (!folder.isValid()) Fail("The folder for the request could not be made: " + folder.errorString() + '.');
  const QString request = folder.filePath("ROSFile.xml");
  // Declared after the folder, so that it is closed before the folder is removed with its
  // contents. The bytes are read out before either happens.
  QFile reply(folder.filePath("_ROSComp.xml"));
  SaveFile(request, WriteXml(document));
  const bool isAnswered =
      RosWebService(0, request.toUtf8(), reply.fileName().toUtf8(), QByteArray::number(year), "returnforms/Calculate");
  // A cancelled request is known by its having left no reply file; a refused one leaves a file
  // with the reason.
  if (!reply.open(QFile::ReadOnly)) return {};
  return Exchange{isAnswered, reply.readAll()};
}

QString ReasonOfFailure(const QByteArray& reply) {
  constexpr int kMostShown = 1000, kMostLines = 20;  // so that the box stays on the screen
  const QString text = QString::fromUtf8(reply).trimmed();
  // Plain text is the message itself; only XML is searched for a fault.
  if (!text.startsWith('<')) return text;
  const QString fault = FaultOf(ReadXml(reply)).value_or("");
  return "ROS has refused the return:\n" +
         (fault.isEmpty() ? text : fault).left(kMostShown).section('\n', 0, kMostLines - 1);
}

/// The last one that is a number which the 12 characters of ROS_P8 can hold.
std::optional<double> LiabilityIn(const QByteArray& reply) {
  // The closing quote has to match the opening one, so a number that is too long is passed over
  // and not cut. "1234.50" is taken, "1,234.50" is not, because of its comma.
  static const QRegularExpression stated(R"(\btotalliability=(["'])([-+.\d]{1,12})\1)");
  std::optional<double> liability;
  for (const QRegularExpressionMatch& found : stated.globalMatch(QString::fromUtf8(reply))) {
    bool isNumber = false;
    if (const double amount = found.captured(2).toDouble(&isNumber); isNumber) liability = amount;
  }
  return liability;
}

/// Answers what the page says of it.
QString KeepLiability(std::optional<double> liability) {
  if (!liability) return "The reply states no total liability that can be kept.";
  const QString stated = "Total liability: " + FormatFixed(*liability, 2);
  if (Database::IsReadOnly("COMP_PAR")) return stated + ". It is not kept, because the database is read-only.";
  DatabaseAt(ReturnParam.DataPath)->Together([&] {
    const OrvoQueryPtr row = ReturnParam.TheClientYear().OpenLive("COMP_PAR");
    row->Edit();
    row->Set("ROS_P8", *liability);
    row->Post();
  });
  return stated;
}

}  // namespace

void FetchRosCalculation(const RosYear& year) {
  const QString path = year.Folder() + "\\ROSComp.xml";
  QFile::remove(Paths::Resolve(path));  // the last one may be another client's

  const RosDocument document = BuildRosDocument(year);
  const std::optional<Exchange> exchange = Send(document.root, year.year);
  if (!exchange) return;
  // Comes before the failure below, so the user sees the findings even when the return is refused.
  if (!document.findings.trimmed().isEmpty()) Notice(document.findings);
  if (!exchange->isAnswered) Fail(ReasonOfFailure(exchange->reply));

  const XmlElement computation = ContentOf(ReadXml(exchange->reply));
  SaveRosXml(path, exchange->reply, "ros-comp.xsl");
  const QString remark = KeepLiability(LiabilityIn(exchange->reply));
  const QString title = QString("ROS Computation %1: ").arg(year.year) + ReturnParam.RefNo;
  ShowRosPage("ROSComp", RosPage(computation, title, remark, document.findings));
}

}  // namespace ros
