/*
 * Merges, edits and creates the practice's letter templates. Each of the three ways begins with
 * BuildMergeData, which the kind of letter provides, because the field names, the records and the
 * answer of Lacking come from it. A new template is saved first and then goes through EditTemplate
 * like an existing one.
 */
#include "practice/letters/letter.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/forms/messages.h"
#include "platform/word/deliver.h"
#include "platform/word/letter.h"

/// A merge protects its template. Whoever may write in the folder may then write the template again.
static void ClearReadOnly(const QString& name) {
  const QString path = Paths::Resolve(name);
  QFile file(path);
  // Both are asked, because a group member may be able to write to a file whose owner's bit is
  // missing, as with mode 0464.
  if (QFileInfo(path).isWritable() && (file.permissions() & QFile::WriteOwner)) return;
  const QFile::Permissions writable = file.permissions() | QFile::WriteOwner;
  // Only its owner can do that; another account saves a copy of its own in its place.
  if (!file.setPermissions(writable) && file.open(QFile::ReadOnly)) {
    const QString copy = path + ".new";  // SaveFile replaces no file that is protected
    SaveFile(copy, BytesOfFile(path));
    // On a Windows server the rename isn't even tried. There, as after a rename that failed, the
    // copy is removed before the error is raised, so that no ".new" stays behind.
    if (IsOnWindowsServer(path) || std::rename(QFile::encodeName(copy), QFile::encodeName(path)) != 0) {
      QFile::remove(copy);
      Fail(QFileInfo(path).fileName() + " is write-protected, and only its owner can change that.");
    }
  }
  ShareLikeItsFolder(path);
}

void TLetter::MergeLetters() {
  BuildMergeData();
  // The template's own fields are passed on, so that the user hears only about figures that this
  // letter would print.
  const QString lacking = Lacking(WordDocument::Open(TemplatePath()).MergeFields());
  if (!lacking.isEmpty()) ShowInformation(lacking);
  Merge();
}

void TLetter::EditTemplate() {
  BuildMergeData();
  // The data file is written before the program opens the template, so that it finds the current
  // fields.
  WriteDataFile(TemplateFolder + "\\ds.txt");
  ClearReadOnly(TemplatePath());
  EditDocument(TemplatePath());
}

void TLetter::NewTemplate(const QString& name) {
  // The first character is matched apart because it may not be a dot either: "Year.end" passes,
  // ".end" and an empty name don't.
  static const QRegularExpression kFileName(R"(^[^./\\:*?"<>|][^/\\:*?"<>|]*$)");
  if (!kFileName.match(name).hasMatch()) Fail("A letter's name can't begin with a dot, or hold / \\ : * ? \" < > |");
  // "Reminder" becomes "Reminder.doc", while "Reminder.DOC" stays as it is.
  TemplateName = name.endsWith(".doc", Qt::CaseInsensitive) ? name : name + ".doc";
  if (QFile::exists(Paths::Resolve(TemplatePath()))) Fail("There is already a letter of that name.");

  BuildMergeData();
  QString text = "Write your letter here. Move the fields that it needs into the text, and delete the others.\n";
  for (const QString& field : FieldNames()) text += "\n«" + field + "»";
  MakeSharedFolder(Paths::Resolve(TemplateFolder));
  SetLetter(text).Save(TemplatePath());
  EditTemplate();
}
