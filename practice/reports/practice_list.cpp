/*
 * Lays out client listings on TFRMREPORTLAYOUT and holds the formatting and prompt helpers that
 * the reports share. The constructor fixes head and columns, Add and Below fill in lines, and
 * ShowList comes last. clientsHeadLines_ decides whether reference and name lead the lines as two
 * columns or stand once above a client's lines, and lastClient_ carries the state between calls.
 */
#include "practice/reports/practice_list.h"

#include "common/tax_years.h"
#include "platform/forms/messages.h"

namespace {

ReportHead HeadOf(const PracticeList::Layout& layout) {
  ReportHead head = PracticeHead(layout.title, layout.heading);
  head.landscape = layout.landscape;
  for (const QString& note : layout.notes) head.facts.emplace_back(head.facts.empty() ? "Note:" : "", note);
  if (layout.footnote.isEmpty()) return head;
  // Copies the footnote, as the layout may be gone by the time a page is finished.
  head.pageTotals = [note = layout.footnote](PrintFlow& foot, const std::vector<double>&) {
    foot.Columns({{""}});
    foot.Row({note});
  };
  return head;
}

}  // namespace

PracticeList::PracticeList(const Layout& layout)
    : TFRMREPORTLAYOUT(layout.title, HeadOf(layout)), clientsHeadLines_(layout.clientsHeadLines) {
  std::vector<PrintColumn> columns = layout.columns;
  if (!clientsHeadLines_)
    columns.insert(columns.begin(), {{layout.referenceCaption, Place::Left, {}, true}, {layout.nameCaption}});
  Columns(columns);
}

void PracticeList::Add(const ::Row& client, PrintTexts texts) {
  const QString refNo = client.Text("REF_NO"), name = client.Text("NAME");
  // Rows of one client must come in succession: references A, A, B give two headings, but A, B, A
  // give three.
  if (!clientsHeadLines_)
    texts.insert(texts.begin(), {PrintText(refNo), PrintText(name)});
  else if (lastClient_ != refNo)
    Group(refNo + "   " + name);
  lastClient_ = refNo;
  Row(std::move(texts));
}

void PracticeList::Below(PrintTexts texts) {
  // The empty cell fills the reference's column, which doesn't exist when clients head their
  // lines.
  if (!clientsHeadLines_) texts.insert(texts.begin(), "");
  Child(std::move(texts));
}

// lastClient_ is set by Add alone, so no value means that nothing was listed.
void PracticeList::ShowList() const { lastClient_ ? Preview() : ShowError(kNoRelevantData); }

PrintText Labelled(const QString& label, const QString& value, int columns) {
  return {value.isEmpty() ? QString() : label + ' ' + value, columns};
}

QString WithCurrency(const QString& taxYear, double amount, const Mask& mask) {
  return CurrencyOfYear(GetCalendarYearOfTaxYear(taxYear)).CurrencySymbol.trimmed() + mask.Text(amount);
}

QString YearInTitle() {
  const int year = session.CurrentYR1;
  // 2000 still gives "2000/2001"; from 2001 on the year stands alone.
  return year > 2000 ? QString::number(year) : QString("%1/%2").arg(year).arg(year + 1);
}

PrintTexts TextsOf(const Row& row, const std::vector<const char*>& columns) {
  PrintTexts texts;
  for (const char* column : columns) texts.emplace_back(row.Text(column));
  return texts;
}

PrintTexts operator+(PrintTexts texts, const PrintTexts& more) {
  texts.insert(texts.end(), more.begin(), more.end());
  return texts;
}

Questions AskReportBy(void (*print)(const ReportBy&), ReportByQuestion::Style style) {
  return [=](ReportPrompt& prompt) {
    const auto* by = prompt.Ask<ReportByQuestion>(style);
    prompt.OnOk([=] { print(by->Answer()); });
  };
}

Questions AskYear(void (*print)(const QString& taxYear), const QString& note) {
  return [=](ReportPrompt& prompt) {
    const auto* year = prompt.Ask<YearQuestion>();
    if (!note.isEmpty()) prompt.Note(note);
    prompt.OnOk([=] { print(year->Answer()); });
  };
}
