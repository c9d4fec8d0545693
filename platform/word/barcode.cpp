#include "platform/word/barcode.h"

namespace {

/// Bars and gaps of a sign in turn, five bars and four gaps: w is wide, n narrow.
const std::map<char, const char*> kSigns{
    {'0', "nnnwwnwnn"}, {'1', "wnnwnnnnw"}, {'2', "nnwwnnnnw"}, {'3', "wnwwnnnnn"}, {'4', "nnnwwnnnw"},
    {'5', "wnnwwnnnn"}, {'6', "nnwwwnnnn"}, {'7', "nnnwnnwnw"}, {'8', "wnnwnnwnn"}, {'9', "nnwwnnwnn"},
    {'A', "wnnnnwnnw"}, {'B', "nnwnnwnnw"}, {'C', "wnwnnwnnn"}, {'D', "nnnnwwnnw"}, {'E', "wnnnwwnnn"},
    {'F', "nnwnwwnnn"}, {'G', "nnnnnwwnw"}, {'H', "wnnnnwwnn"}, {'I', "nnwnnwwnn"}, {'J', "nnnnwwwnn"},
    {'K', "wnnnnnnww"}, {'L', "nnwnnnnww"}, {'M', "wnwnnnnwn"}, {'N', "nnnnwnnww"}, {'O', "wnnnwnnwn"},
    {'P', "nnwnwnnwn"}, {'Q', "nnnnnnwww"}, {'R', "wnnnnnwwn"}, {'S', "nnwnnnwwn"}, {'T', "nnnnwnwwn"},
    {'U', "wwnnnnnnw"}, {'V', "nwwnnnnnw"}, {'W', "wwwnnnnnn"}, {'X', "nwnnwnnnw"}, {'Y', "wwnnwnnnn"},
    {'Z', "nwwnwnnnn"}, {'-', "nwnnnnwnw"}, {'.', "wwnnnnwnn"}, {' ', "nwwnnnwnn"}, {'*', "nwnnwnwnn"},
    {'$', "nwnwnwnnn"}, {'/', "nwnwnnnwn"}, {'+', "nwnnnwnwn"}, {'%', "nnnwnwnwn"}};

constexpr int kTwipsPerModule = 15;  // a narrow bar: a quarter of a millimetre
constexpr int kDotsPerModule = 10;   // fine enough for any printer
/// The picture is low, grey and stretched to its height, as some programs write it anew dot by dot when they save it.
/// A single line could fade where it is stretched.
constexpr int kLines = 8;

}  // namespace

QByteArray Code39Picture(const QString& text, int height) {
  std::vector<int> widths;  // in modules, bars and gaps in turn
  for (const QChar sign : text.trimmed().toUpper()) {
    const auto found = kSigns.find(sign.toLatin1());
    if (found == kSigns.end()) continue;
    if (!widths.empty()) widths.push_back(1);
    for (const char* bar = found->second; *bar; ++bar) widths.push_back(*bar == 'w' ? 3 : 1);
  }
  const int modules = std::accumulate(widths.begin(), widths.end(), 0);
  if (modules == 0) return {};

  QImage image(modules * kDotsPerModule, kLines, QImage::Format_Grayscale8);
  // Dot by dot and line by line: QPainter would start threads for every bar.
  uchar* dot = image.scanLine(0);
  bool bar = true;
  for (const int width : widths) {
    dot = std::fill_n(dot, width * kDotsPerModule, bar ? 0 : 255);
    bar = !bar;
  }
  for (int line = 1; line < image.height(); ++line) {
    std::copy_n(image.constScanLine(0), image.bytesPerLine(), image.scanLine(line));
  }

  QByteArray png;
  QBuffer buffer(&png);
  image.save(&buffer, "PNG");
  return "{\\pict\\pngblip\\picw" + QByteArray::number(image.width()) + "\\pich" + QByteArray::number(image.height()) +
         "\\picwgoal" + QByteArray::number(modules * kTwipsPerModule) + "\\pichgoal" + QByteArray::number(height) +
         '\n' + png.toHex() + '}';
}
