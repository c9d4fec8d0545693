#include "roslink/ros_web_service.h"

#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "roslink/transmission.h"

bool RosWebService(quintptr window, const char* inputXmlFile, const char* outputXmlFile, const char* taxYear,
                   const char* operation) {
  try {
    const QString output = Paths::Resolve(outputXmlFile);
    if (QFile::exists(output) && !QFile::remove(output)) return false;  // it would be taken for this reply
    TtaxWSBaseDlgFrm dialog(window ? QWidget::find(window) : QApplication::activeWindow());
    const RosReply reply = dialog.Execute(Paths::Resolve(inputXmlFile), taxYear, operation);
    if (reply.outcome != RosReply::Cancelled) SaveFile(output, reply.text);
    return reply.outcome == RosReply::Answered;
  } catch (const std::exception& error) {
    qWarning("%s", error.what());  // the file that would say it is what can't be written
    return false;
  }
}
