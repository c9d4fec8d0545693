/*
 * Fills the fields of a page from a table of box descriptions, and adapts such tables to a form or
 * a tax year. FillBoxes passes the boxes of the return's year to Fill, which gets a figure for
 * each column from ValueOf and hands it to Write, where the format turns it into text. The
 * functions that adapt a box or a panel change a copy and return it, so one shared panel can serve
 * several forms. Years are checked for a whole line, while conditions and formats are carried down
 * into its parts.
 */
#include "returnforms/core/boxes.h"

namespace {

// Rests on the order of Fmt, so a new amount format has to stand no later than BlankRounded.
bool IsAmount(Fmt format) { return format <= Fmt::BlankRounded; }
/// As RoundAmountByMode takes it.
int RoundingOf(Fmt format) {
  switch (format) {
    case Fmt::BlankCut:
      return 1;
    case Fmt::BlankRaised:
      return 3;
    case Fmt::BlankRounded:
      return 4;
    default:
      return 0;
  }
}

Stands PlaceOf(Fmt format) {
  if (format == Fmt::Characters) return Stands::AsCharacters;
  if (format == Fmt::Tick || format == Fmt::TickIf) return Stands::AsTick;
  return format == Fmt::YesNo || format == Fmt::YesNoIf ? Stands::AsYesNo : Stands::Right;
}

// A text counts as 1 as soon as it has anything but blanks, so "0" and "No" are 1 too.
double NumberOf(const BoxValue& value) {
  if (const QString* text = std::get_if<QString>(&value)) return !text->trimmed().isEmpty();
  if (const bool* yes = std::get_if<bool>(&value)) return *yes;
  if (const int* count = std::get_if<int>(&value)) return *count;
  return std::get<double>(value);
}

/// Nothing when the field stays as it was.
std::optional<QString> Format(Fmt format, double number) {
  switch (format) {
    case Fmt::None2:
      return FormatAmountOrNone(number);
    case Fmt::Blank:
    case Fmt::BlankCut:
    case Fmt::BlankRaised:
    case Fmt::BlankRounded:
      return FormatAmountOrBlank(RoundingOf(format), number);
    case Fmt::Count:
      return QString::number(int(number));
    case Fmt::CountNone:
      return FormatCountOrNone(int(number));
    case Fmt::CountBlank:
      return FormatCountOrBlank(int(number));
    case Fmt::CountIf:
      return number >= 1 ? std::optional(QString::number(int(number))) : std::nullopt;
    case Fmt::General:
    case Fmt::Characters:
      return Value(number).Text();
    case Fmt::Tick:
    case Fmt::YesNo:
      return FormatTick(number > 0);
    case Fmt::TickIf:
    case Fmt::YesNoIf:
      break;
  }
  return number > 0 ? std::optional<QString>("X") : std::nullopt;
}

void Write(PageRun& run, const QString& field, Fmt format, const BoxValue& value) {
  const QString* words = std::get_if<QString>(&value);
  if (words && !field.contains('/')) return run.Set(field, *words);
  if (words && format == Fmt::Characters) {
    const QStringList names = field.split('/'), characters = SplitIntoEightBoxes(*words);
    for (int i = 0; i < names.size(); ++i) run.Set(names[i], characters.value(i));
    return;
  }
  const auto write = [&](const QString& name, double number) {
    if (const auto text = Format(format, number)) run.Set(name, *text);
  };
  write(field.section('/', 0, 0), NumberOf(value));
  // The second field of a pair gets the opposite: for 1 it is handed 0, for 0 it is handed 1. With
  // YesNo both fields are written, with YesNoIf only the one that gets the 1.
  if (field.contains('/')) write(field.section('/', 1), NumberOf(value) <= 0);
}

bool IsFilledFor(const Box& box, Who who) {
  return std::ranges::all_of(box.conditions, [&](const BoxFigure& condition) { return condition.Number(who) > 0; });
}

// The source must be a figure, a column figure or a total, as std::get throws for the other two
// kinds; Fill has dealt with those before. An empty result lets Fill write the box's otherwise
// text.
std::optional<BoxValue> ValueOf(const Box& box, int column, Who who) {
  if (!IsFilledFor(box, who)) return {};
  if (const auto* figure = std::get_if<BoxFigure>(&box.source)) return (*figure)(who);
  if (const auto* figure = std::get_if<ColumnFigure>(&box.source)) return figure->of(column);
  double total = 0;
  // With BlankCut, 10.60 and 10.60 make 20, as their own boxes show 10 each, and not 21.
  for (const BoxFigure& part : std::get<TotalOf>(box.source).parts)
    total += RoundAmountByMode(RoundingOf(box.style.format), part.Number(who));
  return total;
}

void Fill(const Box& box, PageRun& run) {
  for (const Box& part : box.parts) Fill(part, run);
  // Has to come before Fields(), which lists the parts' fields as well; the parts are filled by
  // now.
  if (std::holds_alternative<std::monostate>(box.source)) return;
  if (const auto* rule = std::get_if<BoxRule>(&box.source)) {
    // A rule's conditions are asked for the couple, and no otherwise text is written when they
    // fail.
    if (IsFilledFor(box, "BOTH")) (*rule)(run);
    return;
  }
  const QStringList fields = box.Fields();
  for (int column = 0; column < fields.size(); ++column) {
    if (fields[column].isEmpty()) continue;
    // A "-" as spouse isn't empty, so column 0 then asks for "SELF" alone, where an empty one asks
    // for "BOTH".
    const Who who = box.spouse.isEmpty() ? "BOTH" : column == 0 ? "SELF" : "SPOUSE";
    // The otherwise text stands in for a missing figure only. A figure that its format leaves
    // unset, such as 0 with CountIf, doesn't bring it in.
    if (const auto value = ValueOf(box, column, who)) {
      Write(run, fields[column], box.style.format, *value);
    } else if (box.otherwise) {
      for (const QString& field : fields[column].split('/')) run.Set(field, *box.otherwise);
    }
  }
}

bool IsOfYear(const Box& box, int year) { return box.from <= year && year <= box.to; }

template <class Change>
BoxPanel Changed(BoxPanel panel, Change change) {
  for (Box& box : panel.boxes) box = change(box);
  return panel;
}

Box AmountsAs(Fmt format, Box box) {
  if (IsAmount(box.style.format)) box.style.format = format;
  for (Box& part : box.parts) part = AmountsAs(format, part);
  return box;
}

// Empty columns are skipped: "- PAY1/PAY2" gives "PAY1". A Beside line goes by the first field of
// its parts.
QString FirstField(const Box& box) { return box.Fields().join('/').section('/', 0, 0, QString::SectionSkipEmpty); }

auto BeginsWith(const QString& field) {
  return [field](const Box& box) { return FirstField(box) == field; };
}

/// A misspelt field would else go unnoticed.
void RequireBoxes(const QStringList& fields, const BoxPanel& panel) {
  for (const QString& field : fields) {
    // Only its first field names a box, so "TWO2" of "TWO1/TWO2" throws.
    if (std::ranges::none_of(panel.boxes, BeginsWith(field)))
      throw std::logic_error((panel.heading + " has no box " + field).toStdString());
  }
}

}  // namespace

BoxStyle::BoxStyle(Fmt written) : format(written), place(PlaceOf(written)) {}

double BoxFigure::Number(Who who) const { return NumberOf((*this)(who)); }

QStringList Box::Fields() const {
  // The split drops blanks, so a column without a field needs its "-" to hold its place: "PAY -"
  // gives "PAY" and "". The "-" may go only after that.
  QStringList fields = (self + ' ' + spouse).split(' ', Qt::SkipEmptyParts);
  fields.replaceInStrings("-", "");
  for (const Box& part : parts) fields += part.Fields();
  return fields;
}

Box Beside(const QString& caption, const std::vector<Box>& boxes) {
  return {.caption = caption, .self = "", .parts = boxes};
}

Box Unprinted(Box box) {
  box.isPrinted = false;
  return box;
}
Box Unprinted(const BoxRule& rule) { return Unprinted(Box{.caption = "", .self = "", .source = rule}); }
Box Blanks(const QString& fields) {
  return Unprinted(Box{.caption = "", .self = fields, .source = [] { return QString(); }});
}

Box OneOrMany(const QString& caption, const QString& self, const QString& spouse, int (*count)(Who),
              QString (*name)(Who), int most) {
  const auto text = [=](Who who) { return count(who) > most ? "Multiple" : name(who); };
  // With most at 1, a count of 0 leaves the field unset, 1 gives the name and 2 gives "Multiple".
  return OnlyIf(count, Box{caption, self, spouse, Stands::Left, text});
}

Box CharacterBoxes(const QString& caption, const QString& self, const QString& spouse, const BoxFigure& text,
                   int count) {
  // "TAXNO" with a count of 3 becomes "TAXNO1/TAXNO2/TAXNO3". An empty name stays empty, so that a
  // box without a spouse's field remains the couple's.
  const auto numbered = [count](const QString& field) {
    QStringList names;
    for (int i = 1; i <= count && !field.isEmpty(); ++i) names << field + QString::number(i);
    return names.join('/');
  };
  return {caption, numbered(self), numbered(spouse), Fmt::Characters, text};
}

QStringList SplitIntoEightBoxes(const QString& text) {
  QStringList characters;
  for (int i = 0; i < 8; ++i) characters << text.mid(i, 1);
  return characters;
}

Box OnlyIn(int year, Box box) { return From(year, Until(year, std::move(box))); }
BoxPanel OnlyIn(int year, BoxPanel panel) { return From(year, Until(year, std::move(panel))); }

Box From(int year, Box box) {
  // Years only ever narrow: From 2001 on a box that begins in 2003 leaves 2003.
  box.from = std::max(box.from, year);
  return box;
}
BoxPanel From(int year, BoxPanel panel) {
  return Changed(std::move(panel), [year](const Box& box) { return From(year, box); });
}

Box Until(int year, Box box) {
  box.to = std::min(box.to, year);
  return box;
}
BoxPanel Until(int year, BoxPanel panel) {
  return Changed(std::move(panel), [year](const Box& box) { return Until(year, box); });
}

Box OnlyIf(const BoxFigure& condition, Box box) {
  box.conditions.insert(box.conditions.begin(), condition);  // the outer one is asked first
  // Fill asks a part for its own conditions, not for those of its line.
  for (Box& part : box.parts) part = OnlyIf(condition, part);
  return box;
}
BoxPanel OnlyIf(const BoxFigure& condition, BoxPanel panel) {
  return Changed(std::move(panel), [&](const Box& box) { return OnlyIf(condition, box); });
}

Box Otherwise(const QString& text, Box box) {
  box.otherwise = text;
  for (Box& part : box.parts) part = Otherwise(text, part);
  return box;
}

BoxPanel AmountsAs(Fmt format, BoxPanel panel) {
  return Changed(std::move(panel), [format](const Box& box) { return AmountsAs(format, box); });
}

BoxPanels AmountsAs(Fmt format, BoxPanels panels) {
  for (BoxPanel& panel : panels) panel = AmountsAs(format, std::move(panel));
  return panels;
}

BoxPanel With(BoxPanel panel, const std::vector<Box>& boxes) {
  panel.boxes.insert(panel.boxes.end(), boxes.begin(), boxes.end());
  return panel;
}

BoxPanel Without(const QString& fields, BoxPanel panel) {
  RequireBoxes(fields.split(' '), panel);
  for (const QString& field : fields.split(' ')) std::erase_if(panel.boxes, BeginsWith(field));
  return panel;
}

BoxPanel Only(const QString& fields, BoxPanel panel, const QString& heading) {
  const QStringList kept = fields.split(' ');
  RequireBoxes(kept, panel);
  std::erase_if(panel.boxes, [&](const Box& box) { return !kept.contains(FirstField(box)); });
  if (!heading.isEmpty()) panel.heading = heading;
  return panel;
}

BoxPanel Replacing(BoxPanel panel, const std::vector<Box>& boxes) {
  for (const Box& box : boxes) {
    const QString field = FirstField(box);
    RequireBoxes({field}, panel);
    // An index, since erasing invalidates iterators. It is that of the first match, so nothing
    // before it is erased and it still holds: A, B, B, C with a new B becomes A, B, C.
    const auto place = std::ranges::find_if(panel.boxes, BeginsWith(field)) - panel.boxes.begin();
    std::erase_if(panel.boxes, BeginsWith(field));
    panel.boxes.insert(panel.boxes.begin() + place, box);
  }
  return panel;
}

BoxPanel AsIn(int year, BoxPanel panel) {
  std::erase_if(panel.boxes, [year](const Box& box) { return !IsOfYear(box, year); });
  // The limits go once the year has chosen the boxes, or FillBoxes would drop them on a page of
  // another year.
  for (Box& box : panel.boxes) box.from = 0, box.to = 9999;
  return panel;
}

BoxPanels PanelsOfYear(BoxPanels panels, int year) {
  BoxPanels kept;
  for (BoxPanel& panel : panels) {
    const bool lostSome = std::erase_if(panel.boxes, [year](const Box& box) { return !IsOfYear(box, year); });
    // A panel that had no boxes to begin with is kept; only one emptied by the year goes.
    if (!lostSome || !panel.boxes.empty()) kept.push_back(std::move(panel));
  }
  return kept;
}

QStringList FieldsOf(const BoxPanels& panels) {
  QStringList fields;
  for (const BoxPanel& panel : panels) {
    for (const Box& box : panel.boxes) fields += box.Fields().join('/').split('/', Qt::SkipEmptyParts);
  }
  fields.removeDuplicates();
  return fields;
}

void FillBoxes(const BoxPanels& panels, PageRun& run) {
  for (const BoxPanel& panel : panels) {
    for (const Box& box : panel.boxes) {
      if (IsOfYear(box, ReturnYear())) Fill(box, run);
    }
  }
}
