/*
 * Holds records as rows of text below a row of field names, and either writes them as a quoted
 * data file or merges them into a template. Values go into the last row by field name, so
 * SetFieldNames comes first, then AddRow before the values of each record. Merging fills the
 * template once for each record and joins the letters when there are several.
 */
#include "platform/word/mail_merge_array.h"

#include "platform/fail.h"
#include "platform/files/new_file.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/windows1252.h"
#include "platform/forms/messages.h"
#include "platform/word/deliver.h"

QString CleanMergeValue(const QString& value) {
  const auto shows = [](QChar sign) { return sign > ' '; };
  const auto first = std::find_if(value.begin(), value.end(), shows);
  // The search from the back stops at first, so a value of blanks alone gives first == last and
  // becomes " ". Inner blanks stay.
  const auto last = std::find_if(value.rbegin(), std::make_reverse_iterator(first), shows).base();
  return first == last ? QString(" ") : QString(first, last - first).replace('"', '-');
}

void TMailMergeArray::SetFieldNames(const QStringList& names) { rows_ = {names}; }

void TMailMergeArray::AddRow() { rows_ << QStringList(ColumnCount(), ""); }

// Before SetFieldNames there are no columns, so any name is reported and gives -1.
int TMailMergeArray::Column(const QString& field) const {
  for (int column = 0; column < ColumnCount(); ++column) {
    if (rows_[0][column].compare(field, Qt::CaseInsensitive) == 0) return column;
  }
  ShowMessage('"' + field + "\" Field Does Not Exist!");
  return -1;
}

void TMailMergeArray::SetValue(const QString& field, const QString& value) {
  if (const int column = Column(field); column >= 0) rows_.last()[column] = CleanMergeValue(value);
}

QString TMailMergeArray::GetValue(const QString& field) const {
  const int column = Column(field);
  return column < 0 ? "" : rows_.last()[column];
}

QString TMailMergeArray::WriteDataFile(const QString& name) const {
  const QString used = !name.isEmpty() ? name : CreateNewFile([](int) {
    return "VEMO" + QString::number(QRandomGenerator::global()->bounded(8888)) + ".CZX";
  });
  QStringList lines;
  for (int row = 0; row < RowCount(); ++row) lines << RowAsText(row);
  SaveFile(Paths::Resolve(used), ToWindows1252(lines.join("\r\n")));
  // The name as given or created, not the resolved path.
  return used;
}

WordDocument TMailMergeArray::Merged() const {
  const QString path = TemplateFolder + '\\' + TemplateName;
  const WordDocument form = WordDocument::Open(path);
  if (!IsDocumentOpen(path)) SetReadOnly(Paths::Resolve(path));  // who is writing it must be able to save
  // Row 0 holds the field names, so a single row means no record.
  if (RowCount() < 2) Fail("There is no record to write \"" + TemplateName + "\" for.");
  std::vector<WordDocument> letters;
  for (const QStringList& values : rows_.sliced(1)) letters.push_back(form.Merge({rows_[0], values}));
  return letters.size() == 1 ? letters[0] : JoinDocuments(letters);
}

void TMailMergeArray::MergeAndSave(const QString& name) const { Merged().Save(name); }

void TMailMergeArray::Merge() const {
  const WordDocument document = Merged();
  const QString title = QFileInfo(TemplateName).completeBaseName();
  const QString name = CreateNewFile([&](int number) { return title + ' ' + QString::number(number) + ".doc"; });
  document.Save(name);
  ShowDocument(name);
}
