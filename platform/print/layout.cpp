/*
 * Turns the lines of a report into finished pages. The constructor measures the columns, finds the
 * room each foot needs and makes the lines into pieces; Document then walks the pieces and keeps
 * together those that must not be parted. While it does, the height reached, the headings in force
 * and the sums of the page are shared state, from which OpenPage repeats the headings and
 * ClosePage makes the foot. Pieces and frames point into the report, so it must outlive the
 * layout. Document moves its result out, so it is meant for a single call.
 */
#include "platform/print/layout.h"

#include "platform/print/typeface.h"

namespace {
constexpr QSizeF kA4(595.28, 841.89);
constexpr double kSmallUsualSize = 8;
constexpr double kFootSize = 7.5;  // of what stands under every page
constexpr double kAboveFoot = 6;
constexpr int kGroupRank = 3;

// The lists may differ in length: {10} and {1, 2} give {11, 2}.
void AddUp(std::vector<double>& sums, const std::vector<double>& amounts) {
  if (sums.size() < amounts.size()) sums.resize(amounts.size());
  for (size_t i = 0; i < amounts.size(); ++i) sums[i] += amounts[i];
}

double HeightOf(const std::vector<PrintBand>& bands) {
  double height = 0;
  for (const PrintBand& band : bands) height += band.height;
  return height;
}

/// A title that is a little too long for one line gets a smaller type.
double TitleSize(const QString& title, double width) {
  for (const double size : {13, 12, 11})
    if (Typeface::Width(title, size, Look::Strong) <= width) return size;
  // Too long even at 11, so it goes back to full size and Across breaks it into lines.
  return 13;
}

/// A line of its own across the page.
PrintBand Across(BandKind kind, const QString& text, double width, double size, Look look) {
  const QStringList parts = Typeface::Wrap(text, width, size, look, 40);
  // The 3 extra points are one above the text, the cell's top, and two below it.
  return {.kind = kind,
          .height = parts.size() * Typeface::Leading(size) + 3,
          .cells = {{parts.join('\n'), 0, 1, width, size, Place::Left, look}}};
}
}  // namespace

double PageLayout::Piece::Height() const { return HeightOf(bands); }

// The lower the number, the higher the heading. Ranks up to kGroupRank are headings: they keep the
// next piece with them and are repeated on a new page.
int PageLayout::Piece::Rank() const {
  switch (line->kind) {
    case BandKind::Title:
      return 0;
    case BandKind::Heads:
      return 1;
    case BandKind::Group:
      return line->isSection ? 2 : kGroupRank;
    default:
      return kGroupRank + 1;
  }
}

// Upright A4 leaves 595.28 - 72 = 523.28 points.
double PageLayout::Frame::Width() const { return size.width() - 2 * kPageMargin; }

/// Finds the columns of every table of a flow; `foot` gives the lines that stand in the same columns at the page's
/// foot.
std::vector<ColumnLayout> PageLayout::Measure(const PrintFlow& flow, const std::function<double(int table)>& width,
                                              double size, const std::function<const PrintFlow*(int table)>& foot) {
  std::vector<std::vector<const PrintTexts*>> texts(flow.tables_.size());
  for (const Line& line : flow.lines_)
    if (line.table >= 0 && line.IsInColumns()) texts[line.table].push_back(&line.texts);
  std::vector<ColumnLayout> columns;
  for (int table = 0; table < int(texts.size()); ++table) {
    // Foot lines without a table of their own will stand in the columns of whichever table is on
    // the page, so they have a say in the widths of each table in their frame.
    if (foot)
      for (const Line& line : foot(table)->lines_)
        if (line.table < 0 && line.IsInColumns()) texts[table].push_back(&line.texts);
    columns.emplace_back(flow.tables_[table], texts[table], width(table), size);
  }
  return columns;
}

PageLayout::PageLayout(const ReportWriter& report) : report_(report) {
  for (const PageFrame& given : report.frames_) {
    Frame frame{&given, given.landscape ? kA4.transposed() : kA4};
    const auto columns = Measure(
        given.head, [&](int) { return frame.Width(); }, ColumnLayout::kUsualSize);
    for (const Line& line : given.head.lines_)
      for (PrintBand& band : Bands(line, columns, frame.Width())) frame.head.push_back(std::move(band));
    // Changed only after Bands has run, because Bands chooses the form of a line by its kind. Foot
    // does the same.
    for (PrintBand& band : frame.head) band.kind = BandKind::PageHead;
    frames_.push_back(std::move(frame));
  }
  std::vector<int> frameOfTable(report.tables_.size(), 0);
  for (const Line& line : report.lines_) {
    AddUp(frames_[line.frame].amounts, line.amounts);
    // A table belongs to the frame of its captions; one without captions counts as in the first
    // frame.
    if (line.kind == BandKind::Heads) frameOfTable[line.table] = line.frame;
  }
  // The foot is tried with the amounts of all pages, which are the longest.
  std::vector<PrintFlow> feet(frames_.size());
  for (size_t i = 0; i < frames_.size(); ++i)
    if (frames_[i].given->foot) frames_[i].given->foot(feet[i], frames_[i].amounts);
  const auto measure = [&](double size) {
    columns_ = Measure(
        report, [&](int table) { return frames_[frameOfTable[table]].Width(); }, size,
        [&](int table) { return &feet[frameOfTable[table]]; });
  };
  measure(ColumnLayout::kUsualSize);
  // A report looks better in one size of type than in several.
  double smallest = ColumnLayout::kUsualSize;
  for (const ColumnLayout& one : columns_) smallest = std::min(smallest, one.Size());
  // If one table came down to 8.4, all are measured again from 8.4. If one came down to 7.6, all
  // start from 8, and only those that need it get smaller.
  if (smallest < ColumnLayout::kUsualSize) measure(std::max(smallest, kSmallUsualSize));
  // Which table a page will end in is not known yet, so the tallest foot among the tables of a
  // frame is reserved.
  for (int table = 0; table < int(columns_.size()); ++table) {
    Frame& frame = frames_[frameOfTable[table]];
    frame.footHeight = std::max(frame.footHeight, HeightOf(Foot(frame, frame.amounts, table)));
  }
  if (columns_.empty())
    for (Frame& frame : frames_) frame.footHeight = HeightOf(Foot(frame, frame.amounts, -1));
  // Comes last because the bands need the final columns.
  MakePieces();
}

std::vector<PrintBand> PageLayout::Foot(const Frame& frame, const std::vector<double>& amounts, int table) const {
  std::vector<PrintBand> bands;
  if (!frame.given->foot) return bands;
  PrintFlow foot;
  frame.given->foot(foot, amounts);
  const auto own = Measure(
      foot, [&](int) { return frame.Width(); }, kFootSize);
  for (const Line& line : foot.lines_) {
    // With a table on the page, a line without its own table borrows that table's columns; the
    // others use those measured from the foot itself, in smaller type.
    const bool outer = line.table < 0 && table >= 0;
    Line in = line;
    if (outer) in.table = table;
    for (PrintBand& band : Bands(in, outer ? columns_ : own, frame.Width())) bands.push_back(std::move(band));
  }
  for (PrintBand& band : bands) band.kind = BandKind::PageFoot;
  return bands;
}

// Lines outside columns give a band for each text, captions what Heads returns, and other lines a
// single band.
std::vector<PrintBand> PageLayout::Bands(const Line& line, const std::vector<ColumnLayout>& columns,
                                         double width) const {
  std::vector<PrintBand> bands;
  if (!line.IsInColumns() || line.table < 0) {
    const double size = line.isSection ? 11 : line.isText ? 9 : 9.5;
    for (const PrintText& text : line.texts)
      bands.push_back(Across(line.kind, text.text, width,
                             line.kind == BandKind::Title ? TitleSize(text.text, width) : size,
                             line.isText ? Look::Plain : Look::Strong));
  } else if (line.kind == BandKind::Heads) {
    bands = columns[line.table].Heads();
  } else {
    bands = {columns[line.table].Arrange(line.kind, line.texts)};
  }
  if (line.ruled && !bands.empty()) {
    // A band 14 high gets its rule at 16 and ends at 18.
    bands.back().height += 2;
    bands.back().rules.push_back({0, width, bands.back().height, kLightRule});
    bands.back().height += 2;
  }
  return bands;
}

void PageLayout::MakePieces() {
  pieces_.reserve(report_.lines_.size());
  for (const Line& line : report_.lines_) {
    std::vector<PrintBand> bands = Bands(line, columns_, frames_[line.frame].Width());
    const BandKind last = pieces_.empty() ? BandKind::PageHead : pieces_.back().line->kind;
    const bool isTotal = line.kind == BandKind::Total || (line.kind == BandKind::Note && !line.isText);
    // `last` is the kind of the first line in the piece, so a row takes in all the children that
    // follow it, and a total the totals and short notes after it.
    const bool joins = isTotal ? last == BandKind::Total : line.kind == BandKind::Child && last == BandKind::Row;
    if (joins && !line.startsPage && !line.apart) {
      // The piece now ends with this line, so this line decides whether the next piece must
      // follow.
      pieces_.back().keepsNext = line.keepsNext;
      if (line.kind == BandKind::Total) pieces_.back().bands.back().height += 3;
      for (PrintBand& band : bands) pieces_.back().bands.push_back(std::move(band));
      continue;
    }
    // Set on the piece before, so that a total never starts a page without it unless a page break
    // is asked for.
    if (isTotal && !pieces_.empty()) pieces_.back().keepsNext = true;
    Piece piece{.line = &line, .bands = std::move(bands), .amounts = line.amounts};
    piece.keepsNext = line.keepsNext || piece.Rank() <= kGroupRank;
    // A row of several lines stands a little apart from the next.
    const bool apart = last == BandKind::Row && pieces_.back().bands.size() > 1;
    piece.space = line.kind == BandKind::Title ? 12 : line.kind == BandKind::Group ? 7 : isTotal || apart ? 4 : 0;
    // Further lines of a title or group move close to the one above. The rule after these comes
    // last because it only raises: a section gets 9 instead of 7.
    if (line.kind == last && line.kind == BandKind::Title) piece.space = 0;
    if (line.kind == last && line.kind == BandKind::Group && !line.isSection) piece.space = 2;
    if (line.apart || line.isText || line.isSection) piece.space = std::max(piece.space, 9.0);
    pieces_.push_back(std::move(piece));
  }
}

bool PageLayout::Fits(double height) const {
  // With a foot of 20 points, upright A4 can be filled down to 841.89 - 36 - 20 - 6 = 779.89.
  return y_ + height <= frame_->size.height() - kPageMargin - frame_->footHeight - kAboveFoot;
}

// Takes a copy, so heads and repeated headings keep their placeholder for the next page. The page
// is already in the document when this runs, so the count is its own number.
void PageLayout::Put(PrintBand band) {
  band.top = y_;
  y_ += band.height;
  for (PrintCell& cell : band.cells) cell.text.replace(kPageNumber, QString::number(document_.pages.size()));
  document_.pages.back().bands.push_back(std::move(band));
}

void PageLayout::OpenPage(const Piece& next) {
  // Must come before the frame changes, since the old page needs its own foot and sums.
  ClosePage();
  Frame* frame = &frames_[next.line->frame];
  if (std::exchange(frame_, frame) != frame) headings_.clear();
  document_.pages.push_back({frame_->size, {}});
  y_ = kPageMargin;
  for (const PrintBand& band : frame_->head) Put(band);
  for (const Piece* piece : headings_) {
    // A group repeats the title, captions and section above it, but not the group it replaces; a
    // row repeats them all. Stopping at the first match works because headings_ is sorted by rank.
    if (piece->Rank() >= next.Rank()) break;
    y_ += piece->space;
    for (const PrintBand& band : piece->bands) Put(band);
  }
  empty_ = true;
}

void PageLayout::ClosePage() {
  if (!frame_) return;
  const std::vector<PrintBand> foot = Foot(*frame_, amounts_, table_);
  // Placed from the bottom up, so a foot lower than the room reserved still ends at the margin.
  y_ = frame_->size.height() - kPageMargin - HeightOf(foot);
  for (const PrintBand& band : foot) Put(band);
  amounts_.clear();
}

/// A heading ends those of its rank and below, unless it is a further line of the title or group right above it.
void PageLayout::NoteHeading(const Piece& piece) {
  const int rank = piece.Rank();
  if (rank > kGroupRank) return;
  // Neighbours in pieces_ are neighbours in memory. Two title lines in a row are both kept, while
  // a title further down clears everything.
  const bool continues = (rank == 0 || rank == kGroupRank) && !headings_.empty() && headings_.back() + 1 == &piece &&
                         headings_.back()->Rank() == rank;
  if (!continues) std::erase_if(headings_, [&](const Piece* heading) { return heading->Rank() >= rank; });
  headings_.push_back(&piece);
}

void PageLayout::Put(const Piece& piece) {
  const BandKind kind = piece.line->kind;
  NoteHeading(piece);
  // Document opens a page before it gets here, so the foot of the page left behind still uses the
  // table of its last piece.
  table_ = piece.line->table;
  if (!empty_ || kind == BandKind::Title) y_ += piece.space;
  for (const PrintBand& band : piece.bands) {
    if (!empty_ && !Fits(band.height)) OpenPage(piece);  // only a piece longer than a page gets here
    Put(band);
    empty_ = false;
  }
  // Added after the bands, so a piece that runs over several pages counts on the one where it
  // ends.
  AddUp(amounts_, piece.amounts);
}

PrintDocument PageLayout::Document() {
  document_ = {report_.title_, {}};
  for (size_t i = 0; i < pieces_.size();) {
    size_t end = i + 1;
    double height = pieces_[i].space + pieces_[i].Height();
    // A title, captions, a group and its first row form one run and move together.
    while (end < pieces_.size() && pieces_[end - 1].keepsNext && !pieces_[end].line->startsPage) {
      height += pieces_[end].space + pieces_[end].Height();
      ++end;
    }
    // On a page that is still empty a run goes in even if it is too tall, as another page would
    // offer no more room; Put then cuts it where needed.
    if (!frame_ || pieces_[i].line->startsPage || (!empty_ && !Fits(height))) OpenPage(pieces_[i]);
    for (; i < end; ++i) Put(pieces_[i]);
  }
  if (!frame_) {  // nothing but a head
    // A report without lines still gets one page, in its last frame. This line only tells OpenPage
    // which frame to use.
    const Line nothing{.kind = BandKind::Title, .frame = int(frames_.size()) - 1};
    OpenPage({.line = &nothing});
  }
  ClosePage();
  return std::move(document_);
}
