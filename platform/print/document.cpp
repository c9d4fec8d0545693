/*
 * Turns a laid-out report into compact JSON and back, and gives its texts as plain lines. Values
 * are written as arrays without names, so what ToJson writes and what the reading functions ask
 * for must agree in order and count. Save and Load wrap the pages in an object with a format
 * number and the title. While the pages are read, the first value that does not fit throws, and
 * Load turns that into a message naming the file.
 */
#include "platform/print/document.h"

#include "platform/files/save.h"

namespace {
constexpr int kFormat = 1;

QJsonArray ToJson(const PrintBand& band) {
  QJsonArray cells, rules;
  // Enums are saved as their numbers, so putting a new value in the middle of BandKind, Place or
  // Look would change the meaning of reports already saved.
  for (const PrintCell& c : band.cells)
    cells.append(QJsonArray{c.text, c.left, c.top, c.width, c.size, int(c.place), int(c.look)});
  for (const PrintRule& r : band.rules) rules.append(QJsonArray{r.left, r.right, r.top, r.weight});
  return {int(band.kind), band.top, band.height, cells, rules};
}

QJsonArray ToJson(const QRectF& place) { return {place.x(), place.y(), place.width(), place.height()}; }

QJsonArray ToJson(const PrintPage& page) {
  QJsonArray bands, ticks;
  for (const PrintBand& band : page.bands) bands.append(ToJson(band));
  // A page without picture and ticks has three elements, one with either has five; PageFromJson
  // tells them apart by that length.
  if (page.picture.image.isNull() && page.ticks.empty()) return {page.size.width(), page.size.height(), bands};
  for (const QRectF& tick : page.ticks) ticks.append(ToJson(tick));
  QBuffer png;
  page.picture.image.save(&png, "PNG");
  const QJsonArray picture{QString::fromLatin1(png.data().toBase64()), ToJson(page.picture.place),
                           int(page.picture.isOnPaper)};
  return {page.size.width(), page.size.height(), bands, picture, ticks};
}

/// Reads what ToJson wrote; anything else is an error, so that a damaged file never reaches the painter.
class Reader {
 public:
  // A value that is no array becomes an empty one here and so fails the count as well.
  explicit Reader(const QJsonValue& value, int count) : values_(value.toArray()) {
    if (values_.size() != count) throw std::runtime_error("damaged");
  }
  QString Text() { return Next(&QJsonValue::isString).toString(); }
  double Number() {
    const double number = Next(&QJsonValue::isDouble).toDouble();
    // Written as a negation so that NaN would fail too.
    if (!(std::abs(number) < 1e5)) throw std::runtime_error("damaged");
    return number;
  }
  // `last` must be the highest value of the enum. For Place::Decimal, 0 to 3 pass, while -1, 1.5
  // and 4 are damage.
  template <class Enum>
  Enum Choice(Enum last) {
    const double number = Number();
    if (number < 0 || number > int(last) || number != std::floor(number)) throw std::runtime_error("damaged");
    return Enum(int(number));
  }
  QJsonArray Array() { return Next(&QJsonValue::isArray).toArray(); }

 private:
  // Each call moves on by one element, so the order of the calls is the file format.
  QJsonValue Next(bool (QJsonValue::*is)() const) {
    const QJsonValue value = values_.at(place_++);
    if (!(value.*is)()) throw std::runtime_error("damaged");
    return value;
  }
  QJsonArray values_;
  int place_ = 0;
};

PrintBand BandFromJson(const QJsonValue& value) {
  Reader reader(value, 5);
  // Braces evaluate their elements from left to right, which keeps these reads in the order of
  // writing; arguments in parentheses would not promise that.
  PrintBand band{reader.Choice(BandKind::PageFoot), reader.Number(), reader.Number(), {}, {}};
  for (const QJsonValue& cell : reader.Array()) {
    Reader r(cell, 7);
    band.cells.push_back(
        {r.Text(), r.Number(), r.Number(), r.Number(), r.Number(), r.Choice(Place::Decimal), r.Choice(Look::Quiet)});
  }
  for (const QJsonValue& rule : reader.Array()) {
    Reader r(rule, 4);
    band.rules.push_back({r.Number(), r.Number(), r.Number(), r.Number()});
  }
  return band;
}

QRectF PlaceFromJson(const QJsonValue& value) {
  Reader reader(value, 4);
  return {reader.Number(), reader.Number(), reader.Number(), reader.Number()};
}

PrintPicture PictureFromJson(const QJsonValue& value) {
  Reader reader(value, 3);
  const QByteArray png = QByteArray::fromBase64(reader.Text().toLatin1());
  const PrintPicture picture{QImage::fromData(png, "PNG"), PlaceFromJson(reader.Array()), reader.Number() != 0};
  // A page with ticks but no picture was saved with empty image data, which is fine; data that
  // cannot be decoded is not.
  if (picture.image.isNull() && !png.isEmpty()) throw std::runtime_error("damaged");
  return picture;
}

PrintPage PageFromJson(const QJsonValue& value) {
  const bool isForm = value.toArray().size() > 3;
  Reader reader(value, isForm ? 5 : 3);
  PrintPage page;
  page.size = {reader.Number(), reader.Number()};
  // PageView divides by the page size, so nought must not get through.
  if (page.size.width() < 72 || page.size.height() < 72) throw std::runtime_error("damaged");
  for (const QJsonValue& band : reader.Array()) page.bands.push_back(BandFromJson(band));
  if (!isForm) return page;
  page.picture = PictureFromJson(reader.Array());
  for (const QJsonValue& tick : reader.Array()) page.ticks.push_back(PlaceFromJson(tick));
  return page;
}
}  // namespace

QString PrintBand::Text() const {
  QStringList texts;
  // A text that was broken into lines reads as one again.
  for (const PrintCell& cell : cells) texts << QString(cell.text).replace('\n', ' ');
  while (!texts.isEmpty() && texts.last().isEmpty()) texts.removeLast();
  return texts.join(" | ");
}

QStringList PrintDocument::Lines(std::optional<BandKind> kind) const {
  QStringList lines;
  for (const PrintPage& page : pages)
    for (const PrintBand& band : page.bands)
      if (!kind || band.kind == *kind) lines << band.Text();
  return lines;
}

void PrintDocument::Save(const QString& path) const {
  QJsonArray all;
  for (const PrintPage& page : pages) all.append(ToJson(page));
  const QJsonObject report{{"report", kFormat}, {"title", title}, {"pages", all}};
  SaveFile(path, QJsonDocument(report).toJson(QJsonDocument::Compact));
}

PrintDocument PrintDocument::Load(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly))
    throw std::runtime_error(QString("%1 could not be opened: %2").arg(path, file.errorString()).toStdString());
  const QJsonObject object = QJsonDocument::fromJson(file.readAll()).object();
  // Stands before the try block, or the catch below would replace this message. A file that is not
  // JSON gives 0 here and fails the next check instead.
  if (object["report"].toInt() > kFormat)
    throw std::runtime_error(QString("%1 was saved by a newer version of this program.").arg(path).toStdString());
  try {
    if (object["report"].toInt() != kFormat) throw std::runtime_error("damaged");
    PrintDocument document{object["title"].toString(), {}};
    for (const QJsonValue& value : object["pages"].toArray()) document.pages.push_back(PageFromJson(value));
    return document;
  } catch (const std::runtime_error&) {
    throw std::runtime_error(QString("%1 is not a saved report, or it is damaged.").arg(path).toStdString());
  }
}
