#pragma once

#include "platform/word/document.h"

/// The data of a merged document: the first row names the fields, each further row is a record. Letters and the pages
/// of the returns are filled through it.
class TMailMergeArray {
 public:
  QString TemplateFolder;
  QString TemplateName;

  void Clear() { rows_.clear(); }
  /// Starts afresh with these fields and no record.
  void SetFieldNames(const QStringList& names);
  QStringList FieldNames() const { return rows_.value(0); }
  void AddRow();
  /// Stores the cleaned value in the last row. Letter case doesn't count; of a name that stands twice, the first column
  /// is meant. A name that no field bears is reported, and nothing is stored.
  void SetValue(const QString& field, const QString& value);
  /// The last row's value; a value never set is "".
  QString GetValue(const QString& field) const;

  int RowCount() const { return int(rows_.size()); }
  int ColumnCount() const { return rows_.isEmpty() ? 0 : int(rows_[0].size()); }
  /// Every value in double quotes, with commas between them.
  QString RowAsText(int row) const { return '"' + rows_.at(row).join("\",\"") + '"'; }
  /// Writes all rows in Windows-1252, one a line and without a line end after the last. Without a name, it takes a new
  /// one in C:\temp. Answers the name.
  QString WriteDataFile(const QString& name = {}) const;

  /// Fills the template, once for each record, each on a new page, and saves the document.
  void MergeAndSave(const QString& name) const;
  /// The same with a new document in C:\temp, which is then shown.
  void Merge() const;

 private:
  int Column(const QString& field) const;
  WordDocument Merged() const;

  QList<QStringList> rows_;
};

/// Without blanks and control characters around it; " " when nothing is left; "-" for every double quote.
QString CleanMergeValue(const QString& value);
