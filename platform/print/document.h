#pragma once

/// Where a text stands in its room. Decimal puts the numbers of a column one under another by their decimal points.
enum class Place { Left, Center, Right, Decimal };
enum class Look { Plain, Strong, Quiet };

/// One text on a page, already broken into lines. Measures are points (1/72 inch) from the corner of its band.
struct PrintCell {
  QString text = {};
  double left = 0, top = 0, width = 0;
  double size = 9;
  Place place = Place::Left;
  Look look = Look::Plain;

  bool operator==(const PrintCell&) const = default;
};

/// A rule as thin as this is grey.
inline constexpr double kLightRule = 0.3;

struct PrintRule {
  double left = 0, right = 0, top = 0, weight = 0.5;

  bool operator==(const PrintRule&) const = default;
};

enum class BandKind { PageHead, Title, Heads, Group, Row, Child, Total, Note, PageFoot };

/// One line of a report: the texts of a row, of the column heads, of a total.
struct PrintBand {
  BandKind kind = BandKind::Row;
  double top = 0, height = 0;
  std::vector<PrintCell> cells = {};
  std::vector<PrintRule> rules = {};

  /// "Hill Farm | 1000.00 |  | 200.00": its texts in order, without the empty ones at the end.
  QString Text() const;
  bool operator==(const PrintBand&) const = default;
};

/// White around everything on a page.
inline constexpr double kPageMargin = 36;

/// A form under the texts of a page.
struct PrintPicture {
  QImage image = {};
  QRectF place = {};      // in points from the corner of the page
  bool isOnPaper = true;  // false for stationery that bears the form already: only the screen shows it

  bool operator==(const PrintPicture&) const = default;
};

struct PrintPage {
  QSizeF size;  // in points
  std::vector<PrintBand> bands;
  PrintPicture picture = {};
  std::vector<QRectF> ticks = {};  // in points from the corner of the page

  bool IsLandscape() const { return size.width() > size.height(); }
  bool operator==(const PrintPage&) const = default;
};

/// A report as it will be seen: preview, printer, PDF and saved file all show this and nothing else.
struct PrintDocument {
  QString title;
  std::vector<PrintPage> pages;

  /// The texts of its bands, page after page; of one kind only when it is given.
  QStringList Lines(std::optional<BandKind> kind = {}) const;

  /// Errors say what could not be written or read, and why.
  void Save(const QString& path) const;
  static PrintDocument Load(const QString& path);
  bool operator==(const PrintDocument&) const = default;
};

/// What saved reports end in.
inline constexpr const char* kReportExtension = ".report";
