#include "returnforms/core/boxes.h"

namespace {

/// Nothing when the box stays as it was.
std::optional<QString> Format(Fmt format, const std::variant<double, int, bool, QString>& figure) {
  const double amount = std::visit(
      [](const auto& value) {
        if constexpr (std::is_same_v<decltype(value), const QString&>)
          return 0.0;
        else
          return double(value);
      },
      figure);
  switch (format) {
    case Fmt::None2:
      return FormatAmountOrNone(amount);
    case Fmt::Blank0:
    case Fmt::Blank1:
    case Fmt::Blank2:
    case Fmt::Blank3:
    case Fmt::Blank4:
      return FormatAmountOrBlank(int(format) - int(Fmt::Blank0), amount);
    case Fmt::CountNone:
      return FormatCountOrNone(int(amount));
    case Fmt::CountBlank:
      return FormatCountOrBlank(int(amount));
    case Fmt::CountIf:
      return amount >= 1 ? std::optional(QString::number(int(amount))) : std::nullopt;
    case Fmt::Tick:
      return FormatTick(amount != 0);
    case Fmt::TickIf:
      return amount != 0 ? std::optional<QString>("X") : std::nullopt;
    case Fmt::Text:
    case Fmt::Short:
      break;
  }
  return std::get<QString>(figure);
}

}  // namespace

Box OneOrMany(const char* caption, const char* self, const char* spouse, int (*count)(Who), QString (*name)(Who),
              int most) {
  const auto fill = [=](PageRun& run) {
    for (const auto& [field, who] : {std::pair(self, "SELF"), std::pair(spouse, "SPOUSE")}) {
      if (const int found = count(who)) run.Set(field, found > most ? "Multiple" : name(who));
    }
  };
  return {caption, self, spouse, Fmt::Text, BoxRule(fill)};
}

Box OnlyIn(int year, Box box) {
  box.from = box.to = year;
  return box;
}

BoxPanel OnlyIn(int year, BoxPanel panel) {
  for (Box& box : panel.boxes) box = OnlyIn(year, box);
  return panel;
}

void FillBoxes(const BoxPanels& panels, PageRun& run) {
  const int year = ReturnParam.TaxYear.toInt();
  for (const BoxPanel& panel : panels) {
    for (const Box& box : panel.boxes) {
      if (year < box.from || year > box.to) continue;
      if (const auto* rule = std::get_if<BoxRule>(&box.source)) (*rule)(run);
      const auto* figure = std::get_if<BoxFigure>(&box.source);
      if (!figure) continue;
      for (const auto& [field, who] : {std::pair(box.self, "SELF"), std::pair(box.spouse, "SPOUSE")}) {
        if (!*field) continue;
        if (const auto text = Format(box.format, (*figure)(who))) run.Set(field, *text);
      }
    }
  }
}
