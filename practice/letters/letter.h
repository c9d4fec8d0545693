#pragma once

#include "platform/word/mail_merge_array.h"

/// The practice's letters: templates in the folder "letters" beside the program, filled for some clients.
class TLetter : public TMailMergeArray {
 public:
  TLetter() { TemplateFolder = "letters"; }
  virtual ~TLetter() = default;

  QStringList SelectedClients;

  /// Names the fields, and adds a record for each selected client.
  virtual void BuildMergeData() = 0;
  /// What the records lack for a template with these fields; the user hears of it before the letters are made.
  virtual QString Lacking(const QStringList& /*fields*/) const { return {}; }
  /// Writes the template for all of them into one document, and shows it.
  void MergeLetters();
  /// Opens the template with the desktop's program. Beside it lies ds.txt, from which that program offers the fields.
  void EditTemplate();
  /// The same with a new template that holds every field once. A name that is taken is an error.
  void NewTemplate(const QString& name);

 private:
  QString TemplatePath() const { return TemplateFolder + '\\' + TemplateName; }
};
