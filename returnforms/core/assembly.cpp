/*
 * Joins the selected pages of a return into one Word document or one text, saves it under the
 * client's reference number and shows it. Both ways take their pages from PageFiles, so they agree
 * on selection and order. The page files must have been written beforehand, as nothing here fills
 * them.
 */
#include "returnforms/core/assembly.h"

#include "common/formats.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/word/deliver.h"
#include "platform/word/document.h"
#include "returnforms/core/return_pages.h"

namespace {

/// The pages that were selected and that the form has in this year, in order.
std::vector<QString> PageFiles(const QString& ending) {
  std::vector<QString> files;
  // Pages are numbered from 1, so entry 0 of the selection is skipped.
  for (size_t page = 1; page < ReturnParam.PageSelected.size(); ++page) {
    const QString file = PageFile(int(page), ending);
    if (ReturnParam.PageSelected[page] && QFile::exists(file)) files.push_back(file);
  }
  return files;
}

}  // namespace

void AssembleReturnDocument(const QString& form) {
  std::vector<WordDocument> pages;
  for (const QString& file : PageFiles("doc")) pages.push_back(WordDocument::Open(file));
  const WordDocument master = WordDocument::Open(ReturnParam.TemplatePath + "\\MainF11.doc");
  const QString name = "C:\\temp\\" + form + '-' + CleanFileName(ReturnParam.RefNo) + ".doc";
  DeliverDocument(JoinDocuments(pages, master), name);
  // Mailing refers to the document by name, so it has to come after the delivery under that name.
  if (ReturnParam.SendByEmail) MailDocument(name, form + ' ' + ReturnParam.TaxYear + ", " + ReturnParam.RefNo);
}

void AssembleReturnText() {
  QByteArray text;
  for (const QString& name : PageFiles("txt")) {
    QFile page(name);
    // Stops before anything is saved, so an unreadable page never leads to a text that lacks it.
    if (!page.open(QFile::ReadOnly)) throw std::runtime_error(("Could not read " + name).toStdString());
    const QByteArray data = page.readAll();
    // Each page gets a heading line and ends with an empty line. An empty page adds no line of its
    // own.
    text +=
        "C:\\temp\\" + QFileInfo(name).fileName().toLatin1() + "\r\n" + data + (data.isEmpty() ? "" : "\r\n") + "\r\n";
  }
  const QString name = "C:\\temp\\" + CleanFileName(ReturnParam.RefNo) + ".txt";
  // Only saving needs the resolved path; ShowDocument gets the name as it stands.
  SaveFile(Paths::Resolve(name), text);
  ShowDocument(name, "Could not start Notepad");
}
