#include "returnforms/core/templates.h"

#include "platform/word/form_page.h"
#include "platform/word/letter.h"

namespace {

FormLine::Kind KindOf(Fmt format) {
  switch (format) {
    case Fmt::Text:
      return FormLine::Text;
    case Fmt::Short:
      return FormLine::Short;
    case Fmt::Tick:
    case Fmt::TickIf:
      return FormLine::Tick;
    default:
      return FormLine::Amount;
  }
}

QString NameOf(ReturnForm form) {
  const std::map<ReturnForm, QString> names{{ReturnForm::Form11, "Form 11"},
                                            {ReturnForm::Form12, "Form 12"},
                                            {ReturnForm::Form12D, "Form 12D"},
                                            {ReturnForm::Med1, "MED 1"}};
  return names.at(form);
}

}  // namespace

WordDocument LayOutTemplate(const ReturnPage& page) {
  const QStringList fields = page.fields.split(' ', Qt::SkipEmptyParts);
  FormPage form{.form = (NameOf(page.form) + ' ' + page.year).trimmed(), .title = page.title, .page = page.page};
  for (const auto& [caption, field] : {std::pair("PPS No.", "TAXNO"), {"Client", "REFNO"}, {"Client", "REF_NO"}}) {
    if (fields.contains(field)) form.reference.emplace_back(caption, field);
  }
  if (fields.contains("BCODE")) form.barcodeField = "BCODE";

  const int year = page.year.toInt();
  for (const BoxPanel& panel : *page.panels) {
    FormPanel shown{.heading = panel.heading, .columns = panel.columns.split('|'), .note = panel.note};
    for (const Box& box : panel.boxes) {
      if (year < box.from || year > box.to) continue;
      QStringList columns = QString(box.self).split(' ', Qt::SkipEmptyParts);
      columns.replaceInStrings("-", "");
      if (*box.spouse) columns << box.spouse;
      shown.lines.push_back({box.caption, columns, KindOf(box.format)});
    }
    if (panel.boxes.empty()) shown.columns.clear();
    if (panel.boxes.empty() || !shown.lines.empty()) form.panels.push_back(shown);
  }
  return SetFormPage(form);
}

void WriteTemplates(const QString& folder) {
  const auto write = [&](const QString& name, const WordDocument& document) {
    QFile::remove(folder + '/' + name);  // a template that was merged is read-only
    document.Save(folder + '/' + name);
  };
  QDir().mkpath(folder);
  for (const ReturnPage& page : RegisteredPages()) {
    if (page.panels) write(page.templateName, LayOutTemplate(page));
  }
  write("MainF11.doc", SetLetter(""));
}
