#pragma once

#include "common/formats.h"
#include "platform/word/mail_merge_array.h"
#include "returnforms/core/f11_calc.h"

/// A page while it is filled.
struct PageRun {
  TMailMergeArray& table;
  TF11ScheduleFlags& flags;

  void Set(const QString& field, const QString& value) const { table.SetValue(field, value); }
};

/// How a figure is written into its box.
enum class Fmt {
  None2,  // two decimals, "None" for nothing
  Blank0,
  Blank1,
  Blank2,
  Blank3,
  Blank4,  // blank for nothing, else by the rounding mode of that number
  CountNone,
  CountBlank,
  CountIf,  // a count; for none "None", blank, or a box never set
  Text,     // names and notes, which may need two lines
  Short,    // dates and words
  Tick,
  TickIf,  // "X"; else blank, or a box never set
};

/// The figure of a box for one person, or one for the couple from a function without arguments.
class BoxFigure : public std::function<std::variant<double, int, bool, QString>(Who)> {
 public:
  template <std::invocable<Who> Function>
  BoxFigure(Function figure) : function(std::move(figure)) {}
  template <std::invocable Function>
  BoxFigure(Function figure) : function([figure](Who) { return figure(); }) {}
};
/// A box with a rule of its own, which sets its fields itself.
using BoxRule = std::function<void(PageRun&)>;

/// A box of a return. Pages are filled from these in the order of their table, and their templates are laid out by
/// them.
struct Box {
  const char* caption;
  /// The client's field. Several, with blanks between them, are the fields of the panel's columns, "-" a column without
  /// one; without any, the box is filled in by hand.
  const char* self;
  const char* spouse = "";
  Fmt format = Fmt::Text;
  std::variant<std::monostate, BoxFigure, BoxRule> source = {};
  int from = 0;  // the tax years that have it
  int to = 9999;
};

struct BoxPanel {
  QString heading;
  std::vector<Box> boxes = {};
  QString columns = "Self|Spouse";
  QString note = {};  // below the heading
};
using BoxPanels = std::vector<BoxPanel>;

/// The name that goes with a person's rows of a kind: "Multiple" for more than `most`, and the box never set for none.
Box OneOrMany(const char* caption, const char* self, const char* spouse, int (*count)(Who), QString (*name)(Who),
              int most = 1);

/// A box or a panel that only this tax year has.
Box OnlyIn(int year, Box box);
BoxPanel OnlyIn(int year, BoxPanel panel);

/// The sum of amounts that are each rounded up to whole euro, as their own boxes show them.
template <std::invocable<Who>... Figures>
constexpr auto SumRaised(Figures... figures) {
  return [=](Who who) -> double { return (RoundAmountByMode(3, figures(who)) + ...); };
}

/// Sets the fields of every box that the return's year has.
void FillBoxes(const BoxPanels& panels, PageRun& run);
