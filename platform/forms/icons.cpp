/*
 * Paints icons from short texts of coordinates: a name is looked up in a fixed table, and its
 * lines are drawn anew at each of four sizes instead of being scaled from one picture. Nothing is
 * kept, so asking twice for a name paints it twice.
 */
#include "platform/forms/icons.h"

namespace {

/// Lines through points of a field of 24 by 24; a semicolon begins the next line.
struct Drawing {
  const char* name;
  const char* colour;
  const char* lines;
};
constexpr Drawing kDrawings[] = {
    {"add", "#2e7d32", "12,5 12,19; 5,12 19,12"},
    {"edit", "#1565c0", "5,19 6,15 16,5 19,8 9,18 5,19; 14,7 17,10"},
    {"delete", "#c62828", "5,7 19,7; 7,7 8,20 16,20 17,7; 10,7 10,4 14,4 14,7; 10,10 10,17; 14,10 14,17"},
    {"close", "#455a64", "6,6 18,18; 18,6 6,18"},
    {"first", "#455a64", "6,5 6,19; 18,5 10,12 18,19"},
    {"previous", "#455a64", "15,5 8,12 15,19"},
    {"next", "#455a64", "9,5 16,12 9,19"},
    {"last", "#455a64", "18,5 18,19; 6,5 14,12 6,19"},
    {"view", "#455a64", "6,4 18,4 18,20 6,20 6,4; 9,8 15,8; 9,12 15,12; 9,16 13,16"},
    {"summary", "#455a64", "5,6 19,6; 5,11 19,11; 5,16 19,16"},
    {"help", "#455a64", "8,9 8,7 10,5 14,5 16,7 16,9 12,12 12,15; 12,18 12,19"},
    {"tick", "#2e7d32", "5,13 10,18 19,6"},
    {"folder", "#b07d12", "4,19 4,6 10,6 12,9 20,9 20,19 4,19"},
    {"bookmark", "#1565c0", "7,4 17,4 17,20 12,15 7,20 7,4"},
};

QPixmap Draw(const Drawing& drawing, int size) {
  QPixmap picture(size, size);
  // A new pixmap holds undefined pixels until it is filled.
  picture.fill(Qt::transparent);
  QPainter painter(&picture);
  painter.setRenderHint(QPainter::Antialiasing);
  // From here on the painter counts in the table's units. The pen grows with them: its width of 2
  // gives 2 pixels at size 24 and 4 at 48.
  painter.scale(size / 24.0, size / 24.0);
  painter.setPen(QPen(QColor(drawing.colour), 2, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  for (const QString& line : QString(drawing.lines).split(';')) {
    QPolygonF points;
    // The text after a semicolon begins with a space; without SkipEmptyParts that would add an
    // empty point, read as 0,0.
    for (const QString& point : line.split(' ', Qt::SkipEmptyParts))
      points << QPointF(point.section(',', 0, 0).toDouble(), point.section(',', 1).toDouble());
    painter.drawPolyline(points);
  }
  return picture;
}

}  // namespace

QIcon Icon(const QString& name) {
  const auto drawing = std::ranges::find_if(kDrawings, [&](const Drawing& one) { return name == one.name; });
  // An unknown name gives a null icon and no error.
  if (drawing == std::end(kDrawings)) return {};
  QIcon icon;
  for (int size : {16, 24, 32, 48}) icon.addPixmap(Draw(*drawing, size));
  return icon;
}
