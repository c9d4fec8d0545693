/*
 * Builds the items of a page from names and measures, and alters whole panels of them for another
 * year. The makers all go through Make, which lays out one cell for each name. The methods of
 * Panel work on a panel that is given up to them and hand it on, so that calls can be chained;
 * each sees the panel as the calls before it left it. Items are found by name, and the first match
 * counts.
 */
#include "plugins/engine/item.h"

#include "platform/fail.h"

namespace scanned {
namespace {

Item Make(Item::Kind kind, const QString& caption, const QString& boxes, const Measures& x, const Measures& y,
          const Measures& width) {
  // Names need exactly one blank between them. "A B" with x {10, 50} and y 20 gives cells at (10,
  // 20) and (50, 20); without any names there is still one cell, which holds the place and width
  // of Words and Blank.
  const QStringList names = boxes.split(' ');
  Item item{.kind = kind, .name = names[0], .caption = caption};
  for (qsizetype i = 0; i < names.size(); ++i) item.cells.push_back({names[i], x[i], y[i], width[i]});
  return item;
}

Item OfCouple(Item item) {
  item.isOfCouple = true;
  return item;
}

Item Centred(Item item) {
  item.place = Place::Center;
  return item;
}

// Callers use the result without comparing it with the end, so this relies on Fail not returning.
Items::iterator Find(Panel& panel, const QString& name) {
  const auto item = std::ranges::find(panel.items, name, &Item::name);
  if (item == panel.items.end()) Fail("The panel \"" + panel.heading + "\" has no item " + name);
  return item;
}

}  // namespace

QRectF Item::Frame(const Cell& cell) const {
  if (kind == Kind::Tick) return QRectF(cell.x, cell.y, cell.width, cell.width);
  // Text gets 2 pixels more on either side and 1 above. The height follows the size in points: 8
  // gives 12.8, rounded to 13.
  return QRectF(cell.x - 2, cell.y - 1, cell.width + 4, std::round(size * 1.6));
}

Item Text(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width) {
  return Make(Item::Kind::Text, caption, boxes, x, y, width);
}

Item Texts(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width) {
  return OfCouple(Text(caption, boxes, x, y, width));
}

Item Amount(const QString& caption, const QString& box, int x, int y, int width) {
  return Make(Item::Kind::Amount, caption, box, x, y, width);
}

Item Amounts(const QString& caption, const QString& boxes, Measures x, Measures y, Measures width) {
  return OfCouple(Make(Item::Kind::Amount, caption, boxes, x, y, width));
}

Item Tick(const QString& caption, const QString& box, int x, int y, int side) {
  return Make(Item::Kind::Tick, caption, box, x, y, side);
}

Item Ticks(const QString& caption, const QString& boxes, Measures x, Measures y, int side) {
  return OfCouple(Make(Item::Kind::Tick, caption, boxes, x, y, side));
}

Item YesNo(const QString& caption, const QString& boxes, Measures x, Measures y) {
  Item item = Make(Item::Kind::Tick, caption, boxes, x, y, 12);
  // Needs two boxes, "Yes" first, which is also the order of PageRun::MarkYesNo.
  item.cells.at(0).caption = "Yes";
  item.cells.at(1).caption = "No";
  return item;
}

Item Date(const QString& caption, const QString& boxes, Measures x, int y) {
  return Centred(Text(caption, boxes, x, y, {18, 18, 30}));
}

Item Letters(const QString& caption, const QString& stem, Measures x, int y) {
  return Centred(Text(caption, EightBoxes(stem), x, y, 12));
}

Item Note(const QString& boxes, Measures x, int y, int width) { return Make(Item::Kind::Note, {}, boxes, x, y, width); }

Item Words(const QString& text, int x, int y, int width) { return Make(Item::Kind::Words, text, {}, x, y, width); }

Item Blank(const QString& caption, int x, int y, int width) { return Text(caption, {}, x, y, width).Size(14); }

QString EightBoxes(const QString& stem) {
  QStringList names;
  for (int place = 1; place <= 8; ++place) names << stem + QString::number(place);
  return names.join(' ');
}

Panel Panel::At(const std::vector<Spot>& spots) && {
  for (const Spot& spot : spots) {
    std::vector<Cell>& cells = Find(*this, spot.name)->cells;
    for (size_t i = 0; i < cells.size(); ++i) {
      // Places are absolute, one for each cell: x {100, 180} with y 300 puts two boxes side by
      // side on one line.
      cells[i].x = spot.x[i];
      cells[i].y = spot.y[i];
      if (spot.width[i] > 0) cells[i].width = spot.width[i];
    }
  }
  return std::move(*this);
}

Panel Panel::Moved(int right, int down) && {
  for (Item& item : items) {
    for (Cell& cell : item.cells) {
      cell.x += right;
      cell.y += down;
    }
  }
  return std::move(*this);
}

Panel Panel::With(const Items& others) && {
  for (const Item& other : others) {
    const auto same = std::ranges::find(items, other.name, &Item::name);
    // A replacement keeps the position of the old item. The empty name counts like any other, so
    // an unnamed item takes the place of the first unnamed one.
    if (same == items.end())
      items.push_back(other);
    else
      *same = other;
  }
  return std::move(*this);
}

Panel Panel::Without(const QString& names) && {
  // Looked up anew for each name, because erasing makes earlier iterators invalid.
  for (const QString& name : NamesOf(names)) items.erase(Find(*this, name));
  return std::move(*this);
}

Panel Panel::RightAligned(const QString& names) && {
  for (const QString& name : NamesOf(names)) Find(*this, name)->place = Place::Right;
  for (Item& item : items) {
    // Only a call without names gets here with an effect; with names the loop above has done all
    // the work.
    if (names.isEmpty() && (item.isOfCouple || item.kind == Item::Kind::Amount)) item.place = Place::Right;
  }
  return std::move(*this);
}

Panel Panel::Sized(double points, const QString& names) && {
  for (const QString& name : NamesOf(names)) Find(*this, name)->size = points;
  return std::move(*this);
}

}  // namespace scanned
