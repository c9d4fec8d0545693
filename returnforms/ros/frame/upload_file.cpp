/*
 * Makes the file to upload and shows it as a page. MakeRosFile builds the document, SaveRosXml
 * writes it with its stylesheet beside it, and ShowRosPage opens a readable copy. The client's
 * name and reference name both the file and the page.
 */
#include "returnforms/ros/frame/upload_file.h"

#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/word/deliver.h"
#include "returnforms/ros/frame/page.h"

namespace ros {

namespace {

// Takes out what Windows doesn't allow in file names, control characters included.
QString WithoutForbidden(QString name) { return name.remove(QRegularExpression(R"([/\\:*?"<>|\x00-\x1f])")); }

/// "Murphy, Ann (MURPHY01)"
QString FileName() {
  const QString reference = WithoutForbidden(ReturnParam.RefNo).remove('\'');
  if (IsRosTrialRun()) return reference;
  const auto name = [](const char* column) {
    return WithoutForbidden(FirstOf(GENINFOQuery, column).value_or(Value()).Text());
  };
  return name("SURNAME") + ", " + name("CHRISTIAN") + " (" + reference + ')';
}

}  // namespace

void MakeRosFile(const RosYear& year) {
  const QString name = FileName();
  const QString path = year.Folder() + '\\' + name + ".f11";
  // Goes before the building, so that if this fails no earlier file is left to be taken for the
  // new one.
  QFile::remove(Paths::Resolve(path));

  const RosDocument document = BuildRosDocument(year);
  QByteArray xml = WriteXml(document.root);
  // Closing tags get a line of their own too.
  if (year.hasLineForEachTag) xml.replace('<', "\n<");
  // For 2005 the version is 6 and the stylesheet form11_v6.xsl.
  SaveRosXml(path, xml, QString("form11_v%1.xsl").arg(year.Version()));

  if (!document.findings.trimmed().isEmpty()) Notice(document.findings);
  const QString title = QString("Form 11 %1: ").arg(year.year) + name;
  const QString place = "The file to upload is " + QDir::toNativeSeparators(Paths::Resolve(path));
  ShowRosPage(name, RosPage(document.root, title, place, document.findings));
}

void SaveRosXml(const QString& path, const QByteArray& xml, const QString& stylesheet) {
  const QString file = Paths::Resolve(path);
  const QDir folder = QFileInfo(file).dir();
  MakeSharedFolder(folder.path());  // if it can't be made, saving says why
  // A stylesheet already in the folder is kept, so a change to RosStylesheet shows only where the
  // old one is gone.
  if (!folder.exists(stylesheet)) SaveFile(folder.filePath(stylesheet), RosStylesheet().toUtf8());
  // The href is a bare name, which a browser looks for beside the XML file.
  SaveFile(file, "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<?xml-stylesheet type=\"text/xsl\" href=\"" +
                     stylesheet.toUtf8() + "\"?>\r\n" + xml + "\r\n");
}

void ShowRosPage(const QString& name, const QString& page) {
  const QString file = Paths::Resolve("C:\\temp\\" + name + ".html");
  SaveFile(file, page.toUtf8());
  ShowDocument(file, "Could not find Internet Explorer");
}

}  // namespace ros
