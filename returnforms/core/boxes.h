#pragma once

#include "common/formats.h"
#include "platform/word/mail_merge_array.h"
#include "returnforms/core/f11_calc.h"

/// A page while it is filled.
struct PageRun {
  TMailMergeArray& table;
  TF11ScheduleFlags& flags;

  void Set(const QString& field, const QString& value) const { table.SetValue(field, value); }
  /// Before the return opens.
  void TellUser(const QString& notice) const { flags.notices << notice; }
};

/// How a number, or a yes or no, is written into its box. "If" leaves the field unset where the other writes a blank.
enum class Fmt {
  // Amounts, which must come first.
  None2,         // two decimals, "None" for nothing
  Blank,         // blank for nothing, else two decimals
  BlankCut,      // the same, cut to whole euro
  BlankRaised,   // raised to whole euro
  BlankRounded,  // rounded to whole euro
  // Other numbers
  Count,  // a whole number, "0" too
  CountNone,
  CountBlank,
  CountIf,
  General,  // as many decimals as it has, and its sign
  // Yes or no
  Tick,
  TickIf,
  YesNo,  // a pair of ticks, whose fields have a stroke between them: "TWO1/TWO2"
  YesNoIf,
  Characters,  // of a text: one in each of up to eight fields, which have strokes between them
};

/// Where something stands in its column.
enum class Stands {
  Left,    // names and notes, which may run over several lines
  Centre,  // dates and single words
  Right,   // numbers
  AsTick,
  AsYesNo,
  AsCharacters,
};

/// A format, from which the place follows; or for texts, and for what a rule writes, the place alone.
struct BoxStyle {
  BoxStyle(Fmt written);
  BoxStyle(Stands where) : place(where) {}

  Fmt format = Fmt::General;
  Stands place;
};

/// A text stands in its box as it is, whatever the format; only a pair of ticks takes it for yes, and "" for no.
using BoxValue = std::variant<double, int, bool, QString>;

/// The figure of a box for a person, or from a function without arguments the same one for everybody.
class BoxFigure : public std::function<BoxValue(Who)> {
 public:
  template <std::invocable<Who> Function>
  BoxFigure(Function figure) : function(std::move(figure)) {}
  template <std::invocable Function>
  BoxFigure(Function figure) : function([figure](Who) { return figure(); }) {}

  /// Yes is 1, and so is a text that isn't empty.
  double Number(Who who) const;
};
/// A rule of a box's own, which sets its fields itself.
using BoxRule = std::function<void(PageRun&)>;
/// The figures of a box whose columns aren't persons, from column 0 on; nothing for a column that has none.
struct ColumnFigure {
  std::function<std::optional<BoxValue>(int column)> of;
};
/// The sum of amounts, each rounded as the box's format rounds, so that it agrees with their own boxes.
struct TotalOf {
  std::vector<BoxFigure> parts;
};

/// A line of a return. Pages are filled from these in the order of their table; their field names and their templates
/// follow from them.
struct Box {
  QString caption;
  /// The client's field. Several, with blanks between them, are the fields of the panel's columns, "-" a column without
  /// one; without any, the box is filled in by hand.
  QString self;
  /// Without the spouse's field, or a "-" for it, the box is the couple's: its figure is asked for "BOTH".
  QString spouse{};
  BoxStyle style = Stands::Left;
  /// Without one, the box is set by the rule of another.
  std::variant<std::monostate, BoxFigure, BoxRule, ColumnFigure, TotalOf> source{};
  int from = 0;  // the tax years that have it
  int to = 9999;

  // Set by OnlyIf, Otherwise, Beside and Unprinted.
  std::vector<BoxFigure> conditions{};
  std::optional<QString> otherwise{};
  std::vector<Box> parts{};
  bool isPrinted = true;

  /// One for each column; "" for a column without.
  QStringList Fields() const;
};

struct BoxPanel {
  QString heading;
  std::vector<Box> boxes{};
  QString columns = "Self|Spouse";
  QString note{};  // below the heading
};
using BoxPanels = std::vector<BoxPanel>;

/// Boxes side by side in one line, each with its own format and figure; their own captions don't count.
Box Beside(const QString& caption, const std::vector<Box>& boxes);
/// A box that is filled but has no line in our templates, as it only repeats another; or a rule for the boxes of
/// others.
Box Unprinted(Box box);
Box Unprinted(const BoxRule& rule);
/// Unprinted fields that always hold a blank.
Box Blanks(const QString& fields);
/// The name that goes with a person's rows of a kind: "Multiple" for more than `most`, and the box never set for none.
Box OneOrMany(const QString& caption, const QString& self, const QString& spouse, int (*count)(Who),
              QString (*name)(Who), int most = 1);

/// A number of the Revenue or of a bank, with a character in each of its fields: for "TAXNO" in TAXNO1 to TAXNO8.
Box CharacterBoxes(const QString& caption, const QString& self, const QString& spouse, const BoxFigure& text,
                   int count = 8);
/// The first eight characters; "" for those that the text lacks.
QStringList SplitIntoEightBoxes(const QString& text);

/// A box or a panel that only this tax year has, or only the years from or up to it.
Box OnlyIn(int year, Box box);
BoxPanel OnlyIn(int year, BoxPanel panel);
Box From(int year, Box box);
BoxPanel From(int year, BoxPanel panel);
Box Until(int year, Box box);
BoxPanel Until(int year, BoxPanel panel);

/// A box or a panel that is filled for a person only if the figure is above 0 for that person.
Box OnlyIf(const BoxFigure& condition, Box box);
BoxPanel OnlyIf(const BoxFigure& condition, BoxPanel panel);
/// What a box shows where it isn't filled, by OnlyIf or for a column without a figure. Else it is left as it is.
Box Otherwise(const QString& text, Box box);

// A shared panel as one form has it.
/// With all amounts in this format. Counts, ticks and what rules write stay as they are.
BoxPanel AmountsAs(Fmt format, BoxPanel panel);
BoxPanels AmountsAs(Fmt format, BoxPanels panels);
/// With further boxes at its end.
BoxPanel With(BoxPanel panel, const std::vector<Box>& boxes);
/// Less the boxes that begin with one of these fields, which have blanks between them.
BoxPanel Without(const QString& fields, BoxPanel panel);
/// These boxes alone, under another heading if one is given.
BoxPanel Only(const QString& fields, BoxPanel panel, const QString& heading = {});
/// With each of these boxes in the place of those that begin with the same field.
BoxPanel Replacing(BoxPanel panel, const std::vector<Box>& boxes);
/// With the boxes that it has in this tax year, whatever the year of the page.
BoxPanel AsIn(int year, BoxPanel panel);

/// The boxes that a tax year has, without panels that have none left.
BoxPanels PanelsOfYear(BoxPanels panels, int year);
/// The names of all fields, each once.
QStringList FieldsOf(const BoxPanels& panels);
/// Sets the fields of every box that the return's year has.
void FillBoxes(const BoxPanels& panels, PageRun& run);
