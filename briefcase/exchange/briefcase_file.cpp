/*
 * Turns a client's rows, held as an XML document, into a file and back. The extension alone
 * decides between plain XML and an archive, and both kinds share one text form. Loading checks the
 * document before it answers, so callers get a whole briefcase or an exception. Saving into a
 * folder first loads what lies under the wanted name, to decide whether it may be replaced.
 */
#include "briefcase/exchange/briefcase_file.h"

#include <sstream>

#include "briefcase/archive/zlb_archive.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/windows1252.h"

namespace {

// Many times the largest client, who has some 200. A few kilobytes can unpack to more than there is memory for.
constexpr qsizetype kMostRows = 60'000;

bool IsArchive(const QString& path) { return path.endsWith(".PTB", Qt::CaseInsensitive); }

// A lone entry is taken whatever it is called, so a renamed archive still opens; among several,
// the one named like the file is wanted.
QString ReadArchive(const QString& path) {
  TZLBArchive archive;
  archive.CheckCRC = true;
  archive.OpenArchive(path);
  // The entry keeps the name that the file had first.
  return FromWindows1252(archive.EntryCount() == 1 ? archive.ExtractToStream(0)
                                                   : archive.ExtractByName(QFileInfo(path).fileName()));
}

QString ReadXmlFile(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) Fail(QString("Unable to open file (%1)").arg(path));
  const QByteArray bytes = file.readAll();
  // A byte order mark decides the encoding, else UTF-8 is tried. Bytes that don't decode make the
  // whole file count as Windows-1252.
  QStringDecoder decode(QStringConverter::encodingForData(bytes).value_or(QStringConverter::Utf8));
  const QString text = decode(bytes);
  return decode.hasError() ? FromWindows1252(bytes) : text;
}

bool MayReplace(const Briefcase& briefcase, const QString& path) {
  if (!(QFile::permissions(path) & QFile::WriteOwner)) return false;
  try {
    const Briefcase older = LoadBriefcase(path);
    // Goes by the years that have rows: a briefcase with rows of 2003 and 2004 may replace one of
    // 2003, but not one of 2002 and 2003.
    return older.refNo == briefcase.refNo && briefcase.YearsHeld().contains(older.YearsHeld());
  } catch (const std::runtime_error&) {
    return false;  // nobody knows what it was
  }
}

}  // namespace

QString TextOf(const Briefcase& briefcase) {
  std::ostringstream text;
  briefcase.document.save(text, "\t", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
  // Other readers would take a bare return for a part of the file's line ends, and drop it.
  return QString::fromStdString(text.str()).replace('\r', "&#13;");
}

void SaveBriefcase(const Briefcase& briefcase, const QString& path) {
  if (!IsArchive(path)) {
    return SaveFile(path, "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n" + TextOf(briefcase).toUtf8());
  }
  TZLBArchive archive;
  archive.CreateArchive(path);
  archive.AddStream(path, ToWindows1252(TextOf(briefcase)));
}

Briefcase LoadBriefcase(const QString& path, const Edition& edition) {
  const QByteArray text = (IsArchive(path) ? ReadArchive(path) : ReadXmlFile(path)).toUtf8();
  // By default pugixml turns returns into line feeds and drops text of blanks alone. Values and
  // comments must come back as they were saved, since DeleteArchivedYears compares the texts.
  constexpr unsigned kMemosAsTheyAre = (pugi::parse_default & ~pugi::parse_eol) | pugi::parse_ws_pcdata_single;
  Briefcase briefcase;
  const bool isXml = briefcase.document.load_buffer(text.constData(), size_t(text.size()),
                                                    kMemosAsTheyAre | pugi::parse_comments, pugi::encoding_utf8);
  // Searches at every depth, so a second such element inside the first is refused too. Without a
  // match, REFNO reads as empty text.
  const pugi::xpath_node_set roots =
      briefcase.document.select_nodes(("//" + std::string(edition.BriefcaseRootName)).c_str());
  const pugi::xml_node root = roots.first().node();
  briefcase.refNo = Value(root.attribute("REFNO").value()).Text();
  if (!isXml || roots.size() != 1 || root != briefcase.document.document_element() || briefcase.refNo.isEmpty()) {
    Fail("This is not a Nimbra Briefcase file");
  }
  qsizetype rows = 0;
  for (const pugi::xml_node table : root.children()) rows += std::ranges::distance(table.children());
  if (rows > kMostRows) Fail("The briefcase has more rows than a client can have.");
  // Commas and blanks both separate: "2003, 2004" gives two years. Without YEARS the list is
  // empty, which stands for all.
  briefcase.years = QString(root.attribute("YEARS").value()).replace(',', ' ').split(' ', Qt::SkipEmptyParts);
  return briefcase;
}

std::vector<Briefcase> LoadOldestFirst(QStringList paths) {
  // The number in a name only settles a tie: the first file may have been replaced since the second was saved.
  std::ranges::sort(paths, {}, [](const QString& path) {
    const QFileInfo file(path);
    return std::pair(file.lastModified(), file.completeBaseName());
  });
  std::vector<Briefcase> briefcases;
  for (const QString& path : paths) briefcases.push_back(LoadBriefcase(path));
  return briefcases;
}

QString ProposedFileName(const QString& refNo, const Edition& edition) {
  // A'B/1 becomes AB1 here, but A-B-1 in SaveBriefcaseIn.
  static const QRegularExpression dropped(R"(['/\\:*?<>|])");
  return QString("%1-%2.xml").arg(edition.BriefcaseRootName, QString(refNo).remove(dropped).replace('"', '-'));
}

QString SaveBriefcaseIn(const QString& folder, const Briefcase& briefcase) {
  static const QRegularExpression unfit(R"(['/\\"])");
  const QString name =
      folder + '/' + kPersonalTax.BriefcaseRootName + '-' + briefcase.refNo.trimmed().replace(unfit, "-");
  // Two references can end in one name, as A/1 and A'1 both give A-1. MayReplace compares the
  // stored ones, so the second client's file gets " (2)".
  for (int number = 1;; ++number) {
    const QString path = Paths::Resolve(name + (number > 1 ? QString(" (%1)").arg(number) : QString()) + ".XML");
    if (QFile::exists(path) && !MayReplace(briefcase, path)) continue;
    SaveBriefcase(briefcase, path);
    return path;
  }
}

void ProtectBriefcase(const QString& path) {
  // MayReplace goes by the write permission, so a file that keeps it could still be replaced.
  if (!SetReadOnly(path)) Fail(path + " can't be write-protected.");
}

QStringList BriefcaseFilesIn(const QString& folder) {
  // QDir's name filters ignore case, so the .XML files of SaveBriefcaseIn are found too.
  QFileInfoList files = QDir(folder).entryInfoList({QString(kPersonalTax.BriefcaseRootName) + "*.xml"}, QDir::Files);
  // By the name without extension: a numbered file follows the one that it made room for.
  std::ranges::sort(files, {}, &QFileInfo::completeBaseName);
  QStringList paths;
  for (const QFileInfo& file : files) paths << file.filePath();
  return paths;
}
