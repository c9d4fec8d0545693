/*
 * Takes one page of a form from the client's data to the screen or the printer. Produce builds a
 * PageRun, lets the panels fill it, lays the result out with SetPage, keeps the boxes and then
 * shows or prints the page. SetPage reads its values through PageRun::Get, so it has to come after
 * Fill. An exception at any of these steps ends up as a message to the user.
 */
#include "plugins/engine/output.h"

#include "common/session.h"
#include "common/settings.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/print/printing.h"
#include "platform/print/typeface.h"

namespace scanned {
namespace {

constexpr int kRefNoLength = 8;
constexpr double kSmallestSize = 6;

QString TextOf(const Item& item, const Value& value) {
  if (value.TheKind() == Value::Kind::Empty) return {};
  const bool isAmount = item.kind == Item::Kind::Amount;
  if (!isAmount && value.TheKind() != Value::Kind::Number) return value.Text();
  // Rounded before the tests, so that 0.004 in an Amount reads "None" and 11.999 reads as 12
  // without decimals.
  const double amount = RoundHalfUp(value.Number(), 2);
  if (isAmount && amount == 0) return "None";
  return FormatFixed(amount, amount == std::trunc(amount) ? 0 : 2);
}

/// A text that is too long for its box is set smaller.
PrintCell SetText(const Item& item, const QString& text, const QRectF& room) {
  // The width at 1 point tells how many points fill the room: 45 points of room for a text 6 wide
  // give 7.5. An item's own size must not be below kSmallestSize, or the bounds of the clamp would
  // be reversed.
  const double fitting = room.width() / Typeface::Width(text, 1, Look::Plain);
  const double size = std::clamp(std::floor(fitting * 10) / 10, kSmallestSize, item.size);
  // At the smallest size a text may still be too long; then only its first line is kept.
  return {.text = Typeface::Wrap(text, room.width(), size, Look::Plain, 1).value(0),
          .left = room.left() - kPageMargin,
          .top = room.top() + Typeface::Ascent(item.size) - Typeface::Ascent(size),
          .width = room.width(),
          .size = size,
          .place = item.place};
}

// The shifts add up, in pixels; the one for plain paper applies to a preview too.
QPoint ShiftOf(const FormYear& form, const FormPage& page, const Request& request) {
  QPoint shift;
  if (form.followsOffsets) shift = {Settings::kPageLeft.Integer(), Settings::kPageTop.Integer()};
  if (request.preview != 1) shift += page.whenPrinted;
  if (!request.isPrePrinted) shift += page.onPlainPaper;
  return shift;
}

QImage LoadPicture(const QString& name) {
  const QString path = Paths::Resolve(name);
  const QImage image(path);
  if (image.isNull()) Fail("The picture of the page, " + QDir::toNativeSeparators(path) + ", is missing or damaged.");
  return image;
}

}  // namespace

PrintDocument SetPage(const PageRun& run, int number, const Request& request) {
  const FormPage& page = run.form.Page(number);
  const QPoint shift = ShiftOf(run.form, page, request);
  // From shifted pixels to points: pixel (100, 200) with a shift of (4, 0) becomes (78, 150). The
  // picture takes the same way, so it moves along with the boxes.
  const auto onSheet = [&](const QRectF& pixels) {
    return QRectF((pixels.topLeft() + shift) * kPointsInPixel, pixels.size() * kPointsInPixel);
  };
  PrintPage sheet{.size = QSizeF(kSheet) * kPointsInPixel,
                  .bands = {},
                  .picture = {LoadPicture(run.form.PictureOf(number)), onSheet({{}, kSheet}), !request.isPrePrinted}};

  Items items = page.items;
  for (const Panel& panel : page.panels) items.insert(items.end(), panel.items.begin(), panel.items.end());
  for (const Item& item : items) {
    PrintBand band;
    for (const Cell& cell : item.cells) {
      const Value value = run.Get(cell.box);
      if (item.kind == Item::Kind::Tick) {
        if (value.Logical()) sheet.ticks.push_back(onSheet(item.Frame(cell)));
      } else if (const QString text = TextOf(item, value); !text.isEmpty()) {
        band.cells.push_back(SetText(item, text, onSheet(QRectF(cell.x, cell.y, cell.width, 0))));
      }
    }
    if (!band.cells.empty()) sheet.bands.push_back(band);
  }
  return {QString("%1, page %2").arg(run.form.title).arg(number), {sheet}};
}

void Produce(const FormYear& form, int number, const Request& request, std::initializer_list<bool*> flags) {
  // Lowered before anything can fail, since they are set only at the very end.
  for (bool* flag : flags) *flag = false;
  try {
    const FormPage& page = form.Page(number);
    // A form with a year of its own overrules the year in the request.
    const ClientYear client{request.refNo.left(kRefNoLength), form.code.isEmpty() ? request.taxYear : form.code,
                            session.DBConnectStr};
    PageRun run(form, client, request.status);
    run.returnsToClient = request.returnAddress == 1;
    run.Fill(page);
    // Laid out before Save, so that a missing picture leaves the box rows on file as they were.
    const PrintDocument document = SetPage(run, number, request);
    run.Save();
    if (request.preview == 1)
      ShowPreview(document, {}, client.refNo);
    else
      PrintDirectly(document);
    size_t place = 0;
    // Flags and schedules are paired by position, so the page must list at least as many schedules
    // as the export has flags.
    for (bool* flag : flags) *flag = run.IsRaised(page.schedules.at(place++));
  } catch (const std::exception& fault) {
    ShowError(QString::fromUtf8(fault.what()));
  }
}

}  // namespace scanned
