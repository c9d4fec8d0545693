#pragma once

#include "platform/print/document.h"

// What stands on a page. Places are pixels of 1/96 inch from the corner of a sheet of 794 by 1123.
// `boxes` are names with blanks between them, the client's before the spouse's: columns of the box rows, or marks.

namespace scanned {

inline QStringList NamesOf(const QString& boxes) { return boxes.split(' ', Qt::SkipEmptyParts); }

/// A measure for each box of an item; the last one holds for all further boxes.
class Measures {
 public:
  Measures(int one) : all_{one} {}
  Measures(std::initializer_list<int> all) : all_(all) {}
  int operator[](size_t box) const { return all_[std::min(box, all_.size() - 1)]; }

 private:
  std::vector<int> all_;
};

struct Cell {
  QString box = {};
  int x = 0, y = 0, width = 0;
  QString caption = {};  // its own, such as "Yes"
};

/// A caption, which belongs to the picture, and the boxes beside it. In captions {1}, {2} and {3} stand for the year in
/// which the tax year starts and the two after it.
struct Item {
  enum class Kind {
    Text,
    Amount,  // "None" for 0, nothing for an empty one
    Tick,
    Note,   // a text for which the picture has room but no box
    Words,  // only a text of the picture, which may take several lines
  };

  Kind kind = Kind::Text;
  QString name = {};  // by which a year finds it: that of its first box, unless it is Named
  QString caption = {};
  std::vector<Cell> cells = {};
  double size = 8;  // points
  Place place = Place::Left;
  bool isOfCouple = false;
  bool isCaptionAbove = false;
  bool isInHeading = false;

  Item Named(const QString& text) && { return name = text, std::move(*this); }
  Item Size(double points) && { return size = points, std::move(*this); }
  Item Right() && { return place = Place::Right, std::move(*this); }
  Item Above() && { return isCaptionAbove = true, std::move(*this); }
  Item InHeading() && { return isInHeading = true, std::move(*this); }

  /// The room of one of its cells, as the picture frames it.
  QRectF Frame(const Cell& cell) const;
};
using Items = std::vector<Item>;

// The makers of items. Those in the plural have a box for the client and one for the spouse.
Item Text(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width);
Item Texts(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width = 60);
Item Amount(const QString& caption, const QString& box, int x, int y, int width = 60);
Item Amounts(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width = 60);
Item Tick(const QString& caption, const QString& box, int x, int y, int side = 12);
Item Ticks(const QString& caption, const QString& boxes, Measures x, Measures y, int side = 12);
Item YesNo(const QString& caption, const QString& boxes, Measures x, Measures y);
/// Day, month and year.
Item Date(const QString& caption, const QString& boxes, Measures x, int y);
/// A number with a box for each of its eight characters.
Item Letters(const QString& caption, const QString& stem, Measures x, int y);
Item Note(const QString& boxes, Measures x, int y, int width);
Item Words(const QString& text, int x, int y, int width);
/// To be filled in by hand.
Item Blank(const QString& caption, int x, int y, int width);

/// "TAXNO1 TAXNO2 ... TAXNO8"
QString EightBoxes(const QString& stem);

class PageRun;

/// Where an item stands in another year.
struct Spot {
  QString name;
  Measures x, y;
  Measures width = 0;  // 0 leaves it
};

/// Boxes that belong together, and the routine that fills them in every year.
struct Panel {
  QString heading = {};  // without one it goes on in the frame of the panel before it
  void (*fill)(PageRun& run) = nullptr;
  Items items = {};
  int indent = 0;  // where its captions start, when notes stand at the margin

  // The panel as another year has it. A name that it lacks is an error.
  Panel At(const std::vector<Spot>& spots) &&;
  Panel Moved(int right, int down) &&;
  /// Items take the place of those of their name; others are added.
  Panel With(const Items& others) &&;
  Panel Without(const QString& names) &&;
  /// These items, or all that have amounts of the couple, end at the right of their boxes.
  Panel RightAligned(const QString& names = {}) &&;
  Panel Sized(double points, const QString& names) &&;
  Panel Headed(const QString& text) && { return heading = text, std::move(*this); }
};

}  // namespace scanned
