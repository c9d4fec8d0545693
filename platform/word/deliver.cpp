#include "platform/word/deliver.h"

#include "platform/files/launch.h"
#include "platform/files/new_file.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/forms/messages.h"

namespace {

constexpr char kSeal[] = "{\\*\\nimbraseal";
/// How our documents begin; the adjusted profit does without \uc1. Word processors begin what they save in other ways.
constexpr const char* kBeginnings[] = {"{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl",
                                       "{\\rtf1\\ansi\\ansicpg1252\\deff0{\\fonttbl"};

/// Where the user finds the file.
QString Whereabouts(const QString& path) { return QDir::toNativeSeparators(Paths::Resolve(path)); }

QString NumberedCopy(const QFileInfo& document) {
  const auto nameOf = [&](int number) {
    return document.completeBaseName() + ' ' + QString::number(number) + '.' + document.suffix();
  };
  const QString copy = Paths::Resolve(CreateNewFile(nameOf, document.path()));
  SaveFile(copy, BytesOfFile(document.filePath()));
  return copy;
}

void Open(const QString& path, const QString& complaint) {
  OpenFile(path, [=] {
    if (!complaint.isEmpty()) ShowMessage(complaint);
    ShowMessage("The document was saved as " + Whereabouts(path) + ", but no program was found to open it.");
  });
}

/// The document with a seal: a last group, which nobody sees, with a checksum of all before it. Any program that saves
/// the document breaks or drops it.
QByteArray Sealed(const QByteArray& rtf) {
  const QByteArray text = rtf.first(rtf.lastIndexOf('}'));
  const QByteArray sum = QCryptographicHash::hash(text, QCryptographicHash::Md5).toHex();
  return text + kSeal + QByteArray::number(sum.first(7).toInt(nullptr, 16)) + "}}";
}

/// Whether nobody has changed the document. Those of older releases have no seal.
bool IsOurs(const QByteArray& rtf) {
  const qsizetype seal = rtf.lastIndexOf(kSeal);
  if (seal >= 0) return rtf == Sealed(rtf.first(seal) + '}');
  return std::ranges::any_of(kBeginnings, [&](const char* beginning) { return rtf.startsWith(beginning); });
}

}  // namespace

void KeepChangedDocument(const QString& path) {
  const QFileInfo document(Paths::Resolve(path));
  if (!document.exists() || IsOurs(BytesOfFile(document.filePath()))) return;
  const QString copy = NumberedCopy(document);
  ShowMessage(document.fileName() + " may have been changed by hand. That version was kept as " + Whereabouts(copy) +
              '.');
}

void DeliverDocument(const WordDocument& document, const QString& path) {
  KeepChangedDocument(path);
  WordDocument(Sealed(document.Rtf())).Save(path);
  ShowDocument(path);
}

bool IsDocumentOpen(const QString& path) {
  const QFileInfo document(Paths::Resolve(path));
  const QString name = document.fileName();
  // Of a long name one of them leaves out the first letter, or two.
  const QStringList marks{".~lock." + name + '#', "~$" + name, "~$" + name.mid(1), "~$" + name.mid(2)};
  return std::ranges::any_of(marks, [&](const QString& mark) { return document.dir().exists(mark); });
}

void ShowDocument(const QString& path, const QString& complaint) {
  Open(IsDocumentOpen(path) ? NumberedCopy(QFileInfo(Paths::Resolve(path))) : path, complaint);
}

void EditDocument(const QString& path) { Open(path, {}); }

void MailDocument(const QString& path, const QString& subject) {
  QStringList command{"xdg-email", "--subject", subject, "--attach", Paths::Resolve(path)};
  // Its way for KDE has Thunderbird leave out the attachment; its way for GNOME doesn't.
  if (qEnvironmentVariable("XDG_CURRENT_DESKTOP").split(':').contains("KDE"))
    command = QStringList{"env", "XDG_CURRENT_DESKTOP=GNOME:KDE"} + command;
  RunProgram(command[0], command.sliced(1), [=] {
    ShowMessage("No mail program was found. Please send the document " + Whereabouts(path) + " yourself.");
  });
}
