/*
 * Builds Word templates out of the boxes that are registered for the pages of a return.
 * WriteTemplates passes the pages that have panels to LayOutTemplate, which turns printed boxes
 * into form lines and lets SetFormPage make the document. Nothing is kept from one page to the
 * next.
 */
#include "returnforms/core/templates.h"

#include "platform/word/form_page.h"
#include "platform/word/letter.h"

namespace {

// Throws std::out_of_range for a place that isn't in the table, so a new value of Stands needs a
// row here.
FormLine::Kind KindOf(Stands place) {
  static const std::map<Stands, FormLine::Kind> kinds{
      {Stands::Left, FormLine::Text},     {Stands::Centre, FormLine::Short},
      {Stands::Right, FormLine::Amount},  {Stands::AsTick, FormLine::Tick},
      {Stands::AsYesNo, FormLine::YesNo}, {Stands::AsCharacters, FormLine::Characters}};
  return kinds.at(place);
}

FormLine LineOf(const Box& box) {
  FormLine line{box.caption, box.Fields(), KindOf(box.style.place)};
  // A part adds its kind once for each of its fields, so one with two fields adds it twice.
  for (const Box& part : box.parts) line.kinds.insert(line.kinds.end(), part.Fields().size(), KindOf(part.style.place));
  return line;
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
  // Whole names are compared below, so TAXNO1 doesn't also count as TAXNO, as it would in a search
  // of the unsplit text.
  const QStringList fields = page.fields.split(' ', Qt::SkipEmptyParts);
  FormPage form{.form = (NameOf(page.form) + ' ' + page.year).trimmed(), .title = page.title, .page = page.page};
  if (fields.contains("TAXNO1")) form.reference.emplace_back("PPS No.", PpsNumberInBoxes().self);
  for (const auto& [caption, field] : {std::pair("PPS No.", "TAXNO"), {"Client", "REFNO"}, {"Client", "REF_NO"}}) {
    if (fields.contains(field)) form.reference.emplace_back(caption, field);
  }
  if (fields.contains("BCODE")) form.barcodeField = "BCODE";
  // Comes second so that a page's own barcode field wins over BCODE.
  if (!page.barcodeField.isEmpty()) form.barcodeField = page.barcodeField;

  for (const BoxPanel& panel : page.panels) {
    FormPanel shown{.heading = panel.heading, .note = panel.note};
    // Qt splits an empty text into one empty entry, so without this check a panel without boxes
    // could still get a column.
    if (!panel.boxes.empty()) shown.columns = panel.columns.split('|');
    for (const Box& box : panel.boxes) {
      if (box.isPrinted) shown.lines.push_back(LineOf(box));
    }
    form.panels.push_back(shown);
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
    if (!page.panels.empty()) write(page.templateName, LayOutTemplate(page));
  }
  write("MainF11.doc", SetLetter(""));
}
