#pragma once

#include "platform/print/document.h"

/// A column of a printed table. Its width follows from its captions and texts: numbers never wrap, texts may.
struct PrintColumn {
  QString caption;  // \n starts a new line
  Place place = Place::Left;
  QString over = {};   // a caption above this column and the neighbours that have the same one
  bool tight = false;  // takes no more room than its texts need
  int lines = 20;      // a longer text is shortened with "…"
};

/// One text of a line, and how many columns it takes.
struct PrintText {
  PrintText(const QString& text, int columns = 1, Look look = Look::Plain) : text(text), columns(columns), look(look) {}
  PrintText(const char* text, int columns = 1, Look look = Look::Plain) : PrintText(QString(text), columns, look) {}

  QString text;
  int columns;
  Look look;
};
using PrintTexts = std::vector<PrintText>;

/// Captions and what they name: "Exchange Rate:", "0.7200".
using PrintFacts = std::vector<std::pair<QString, QString>>;

/// Lines of a report in the order in which they are to be read; pages are made of them later.
class PrintFlow {
 public:
  /// Heads what follows; stands again on every page that continues it, with the titles right below it.
  void Title(const QString& text);
  /// The columns of the lines that follow. Their captions stand again on every further page.
  void Columns(std::vector<PrintColumn> columns);
  /// A heading over groups. It stands again on every page that continues it, and is never the last line of one.
  void Section(const QString& text);
  /// A heading over rows, with the same care. Several in a row are the lines of one heading.
  void Group(const QString& text);
  /// `amounts` are added up for the foot of the page on which the row lands.
  void Row(PrintTexts texts, std::vector<double> amounts = {});
  /// A further line of the row above, on the same page; leaves no gap when all its texts are empty.
  void Child(PrintTexts texts);
  /// Child lines for an address and the like, in one column: each only when it isn't empty.
  void Lines(const QStringList& texts, int column = 0);
  /// A line of totals under a rule, on one page with the row above it.
  void Total(PrintTexts texts);
  /// A quieter line under a total: the same in the other currency.
  void Note(PrintTexts texts);
  /// Sentences across the page, a little apart from what stands above them.
  void Text(const QString& text);
  /// A block of captions and their values that stays on one page. Blocks that follow each other line up.
  void Facts(const PrintFacts& facts);
  /// What `write` adds stays on one page, unless it is longer than one.
  void Together(const std::function<void()>& write);
  /// The next line stands apart from the one above.
  void Gap();
  /// A rule under the line above.
  void Rule();
  /// What follows starts on a new page.
  void NewPage();

 protected:
  friend class PageLayout;
  struct Line {
    BandKind kind;
    int table = -1;  // its columns; -1 in a page foot: those of the page's last table
    int frame = -1;
    PrintTexts texts = {};
    std::vector<double> amounts = {};
    bool ruled = false;
    bool startsPage = false;
    bool apart = false;
    bool keepsNext = false;
    bool isSection = false;  // among the groups
    bool isText = false;     // among the notes

    bool IsInColumns() const { return kind != BandKind::Title && kind != BandKind::Group && !isText; }
  };
  void Add(BandKind kind, PrintTexts texts, std::vector<double> amounts = {});

  std::vector<std::vector<PrintColumn>> tables_;
  std::vector<Line> lines_;
  int frame_ = -1;
  int factsTable_ = -1;
  bool startPage_ = false;
  bool gap_ = false;
};

/// The number of the page, for a text in its head or foot.
inline const QString kPageNumber(QChar(0xE000));

/// What surrounds the lines on every page.
struct PageFrame {
  bool landscape = false;
  PrintFlow head = {};
  /// Gets the amounts of the rows on this page. Its lines stand in the columns of the page's last table until it
  /// names its own.
  std::function<void(PrintFlow& foot, const std::vector<double>& amounts)> foot = {};
};

/// Writes a report from its first line to its last, then lays it out on A4 pages.
class ReportWriter : public PrintFlow {
 public:
  explicit ReportWriter(const QString& title) : title_(title), frames_(1) { frame_ = 0; }
  /// What follows starts on a new page with this frame: another report of the same job, or other headings.
  void StartPages(PageFrame frame);
  PrintDocument Finish() const;

 private:
  friend class PageLayout;
  QString title_;
  std::vector<PageFrame> frames_;
};
