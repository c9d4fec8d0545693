#pragma once

#include "platform/print/columns.h"

/// Puts the lines of a report on pages. A row with its further lines is never cut, a heading never ends a page, and
/// totals keep the row above them.
class PageLayout {
 public:
  explicit PageLayout(const ReportWriter& report);
  PrintDocument Document();

 private:
  using Line = PrintFlow::Line;
  /// Lines that stay together.
  struct Piece {
    const Line* line;  // the first one
    double space = 0;  // above it, but not at the top of a page
    std::vector<PrintBand> bands = {};
    std::vector<double> amounts = {};
    bool keepsNext = false;
    double Height() const;
    /// 0 for a title, then captions, sections and groups; other lines are below all of them.
    int Rank() const;
  };
  struct Frame {
    const PageFrame* given;
    QSizeF size = {};
    std::vector<PrintBand> head = {};
    std::vector<double> amounts = {};  // of all rows in this frame
    double footHeight = 0;
    double Width() const;
  };

  static std::vector<ColumnLayout> Measure(const PrintFlow& flow, const std::function<double(int table)>& width,
                                           double size, const std::function<const PrintFlow*(int table)>& foot = {});
  std::vector<PrintBand> Foot(const Frame& frame, const std::vector<double>& amounts, int table) const;
  std::vector<PrintBand> Bands(const Line& line, const std::vector<ColumnLayout>& columns, double width) const;
  void MakePieces();

  bool Fits(double height) const;
  void OpenPage(const Piece& next);
  void ClosePage();
  void NoteHeading(const Piece& piece);
  void Put(const Piece& piece);
  void Put(PrintBand band);

  const ReportWriter& report_;
  std::vector<Frame> frames_;
  std::vector<ColumnLayout> columns_;
  std::vector<Piece> pieces_;

  PrintDocument document_;
  Frame* frame_ = nullptr;
  int table_ = -1;
  double y_ = 0;
  bool empty_ = true;                   // the page has only what stands on every page
  std::vector<double> amounts_;         // of the rows on this page
  std::vector<const Piece*> headings_;  // they stand again on the next page: titles first, groups last
};
