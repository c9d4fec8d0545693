/*
 * Collects the lines of a report in reading order; nothing is placed on a page until Finish hands
 * them to PageLayout. Lines enter through Add, which stamps them with the latest table and frame.
 * Gap and NewPage only raise flags that the next Add uses up, while Rule and Together mark lines
 * that are already there.
 */
#include "platform/print/writer.h"

#include "platform/print/layout.h"

void PrintFlow::Add(BandKind kind, PrintTexts texts, std::vector<double> amounts) {
  lines_.push_back({kind, int(tables_.size()) - 1, frame_, std::move(texts), std::move(amounts), false,
                    std::exchange(startPage_, false), std::exchange(gap_, false)});
}

void PrintFlow::Title(const QString& text) { Add(BandKind::Title, {text}); }

void PrintFlow::Section(const QString& text) {
  Add(BandKind::Group, {text});
  lines_.back().isSection = true;
}

void PrintFlow::Columns(std::vector<PrintColumn> columns) {
  tables_.push_back(std::move(columns));
  Add(BandKind::Heads, {});
}

void PrintFlow::Group(const QString& text) { Add(BandKind::Group, {text}); }

void PrintFlow::Row(PrintTexts texts, std::vector<double> amounts) {
  Add(BandKind::Row, std::move(texts), std::move(amounts));
}

void PrintFlow::Child(PrintTexts texts) {
  // When nothing is added, a pending gap or page start waits for the next line.
  if (std::ranges::any_of(texts, [](const PrintText& text) { return !text.text.isEmpty(); }))
    Add(BandKind::Child, std::move(texts));
}

void PrintFlow::Lines(const QStringList& texts, int column) {
  for (const QString& text : texts) {
    // Empty texts fill the columns before it: for column 2 the text comes third.
    PrintTexts line(column, PrintText(QString()));
    line.push_back(text);
    Child(std::move(line));
  }
}

void PrintFlow::Total(PrintTexts texts) { Add(BandKind::Total, std::move(texts)); }
void PrintFlow::Note(PrintTexts texts) { Add(BandKind::Note, std::move(texts)); }

void PrintFlow::Text(const QString& text) {
  Add(BandKind::Note, {text});
  lines_.back().isText = true;
}

void PrintFlow::Facts(const PrintFacts& facts) {
  // True while no other Columns came since the last Facts; the block then shares that table and
  // lines up.
  const bool follows = factsTable_ >= 0 && factsTable_ == int(tables_.size()) - 1;
  if (!follows) Columns({{"", Place::Left, "", true}, {""}});
  factsTable_ = int(tables_.size()) - 1;
  // There is a line by now, as Columns has added its heads. Right below those no gap is wanted.
  if (lines_.back().kind == BandKind::Row) Gap();
  Together([&] {
    for (const auto& [caption, value] : facts) Row({{caption, 1, Look::Quiet}, value});
  });
}

void PrintFlow::Together(const std::function<void()>& write) {
  const size_t first = lines_.size();
  write();
  // The last line stays unmarked: of three written here the first two are tied to their successor,
  // and the third may part from what follows.
  for (size_t i = first; i + 1 < lines_.size(); ++i) lines_[i].keepsNext = true;
}

void PrintFlow::Gap() { gap_ = true; }

void PrintFlow::Rule() {
  if (!lines_.empty()) lines_.back().ruled = true;
}

void PrintFlow::NewPage() { startPage_ = true; }

void ReportWriter::StartPages(PageFrame frame) {
  // No line refers to the constructor's empty frame yet, so it can go. Later the list only grows,
  // since lines hold indexes into it.
  if (lines_.empty()) frames_.clear();
  frames_.push_back(std::move(frame));
  frame_ = int(frames_.size()) - 1;
  factsTable_ = -1;
  NewPage();
}

PrintDocument ReportWriter::Finish() const { return PageLayout(*this).Document(); }
