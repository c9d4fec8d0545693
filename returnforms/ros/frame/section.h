#pragma once

#include "returnforms/ros/frame/findings.h"
#include "returnforms/ros/frame/sources.h"

namespace ros {

// The table of a section: elements, their attributes in writing order, and the figure of each. See ../README.md.

/// What becomes of 0 and "false" in an element that stands.
enum class Zeros { Stand, LeftOut };

struct RosYears {
  int from = 0;
  int until = 9999;
  bool Holds(int year) const { return from <= year && year <= until; }
};

/// One attribute, or the client's and the spouse's when the figure is a person's. These are named "...self" and
/// "...spouse"; "%1" in the name stands for that word where it isn't the last.
struct RosAttribute {
  QString name;
  RosKind kind;
  RosFigure figure;
  std::optional<Zeros> zeros{};  // else as its section has them
  RosYears years{};
  RosYears writtenIn{};
  RosYears besideIn{.until = 0};
  bool shows = false;
  bool isClientUnnamed = false;
  const RosPerson* onlyOf = nullptr;
  QString laterName{};
  int renamedIn = 9999;

  RosAttribute From(int year) &&;
  RosAttribute Until(int year) &&;
  RosAttribute OnlyIn(int year) &&;
  /// Earlier years check the figure but don't write it.
  RosAttribute WrittenFrom(int year) &&;
  /// Checks keep to the first name.
  RosAttribute RenamedIn(int year, const QString& name) &&;
  /// The client's attribute has the bare name.
  RosAttribute ClientUnnamed() &&;

  RosAttribute NeverZero() &&;
  RosAttribute KeepsZero() &&;
  /// Makes its element stand whenever the figure gives a value, even 0 or an empty text.
  RosAttribute Shows() &&;
  /// Is written beside others, but doesn't make its element stand.
  RosAttribute Beside() &&;
  RosAttribute BesideFrom(int year) &&;
};
using RosAttributes = std::vector<RosAttribute>;

RosAttribute Euro(const QString& name, RosFigure figure);
RosAttribute Cents(const QString& name, RosFigure figure);
/// A count or a code.
RosAttribute Code(const QString& name, RosFigure figure);
/// A text or a date; an empty one is never written.
RosAttribute Text(const QString& name, RosFigure figure);
/// "true" or "false" in every year.
RosAttribute Flag(
    const QString& name, RosFigure figure = [] { return false; });
/// A flag whose "false" is left out where zeros are.
RosAttribute Answer(const QString& name, RosFigure figure);

/// All of the client's attributes, then all of the spouse's.
RosAttributes PersonByPerson(const RosAttributes& attributes);
RosAttributes operator+(RosAttributes first, const RosAttributes& then);

/// An element stands in the file when one of its figures isn't zero, or when an element within it stands.
struct RosElement {
  /// "Outer/Inner" puts the element into one that holds nothing else.
  RosElement(const QString& path, RosAttributes attributes, std::vector<RosElement> elements = {});

  RosElement From(int year) &&;
  RosElement Until(int year) &&;
  RosElement Always() &&;
  RosElement AlwaysIf(RosFigure condition) &&;
  /// Stands also when this earlier one beside it does.
  RosElement AlsoWith(const QString& sibling) &&;
  /// Doesn't stand, whatever it holds. Checks still see its figures.
  RosElement Unless(RosFigure condition) &&;

  /// Stands once for each record, which its figures take.
  template <class Function>
  RosElement ForEach(Function records) && {
    entries = [records] {
      std::vector<RosRecord> all;
      for (const auto& record : records()) all.emplace_back(record);
      return all;
    };
    return std::move(*this);
  }
  /// Works a record out once for each of the couple; a figure that takes it is a person's.
  template <class Record>
  RosElement WorkedOutBy(Record (*recordOf)(Who)) && {
    personsRecord = [recordOf](Who who) { return RosRecord(recordOf(who)); };
    return std::move(*this);
  }

  QString name;
  RosAttributes attributes;
  std::vector<RosElement> elements;
  RosYears years;
  std::optional<RosFigure> alwaysIf, unless;
  QString alsoWith;
  std::function<std::vector<RosRecord>()> entries;
  std::function<RosRecord(Who)> personsRecord;
};

/// Says what doesn't fit together, and may change a value before it is written.
using RosCheck = void (*)(RosValues&, Findings&);

struct RosSection {
  RosElement element;
  RosCheck checkPerson = nullptr;  // runs for the client, then for the spouse
  RosCheck check = nullptr;        // runs after these
  std::optional<Zeros> zeros{};    // else as its year has them
  /// Says what the client has and the section has no place for, whether it stands or not.
  void (*notice)() = nullptr;
  /// Above the findings of each entry; "%1" is its number.
  QString heading{};
  /// Says which elements stand in the other sections, and is filled after them.
  bool isIndex = false;
};

/// The figure of an index: whether one of these elements stands, such as "Paye/ShareOptions".
RosFigure Has(const QStringList& paths);
inline RosFigure Has(const char* path) { return Has(QStringList(path)); }

/// A section registers itself from its own file, under the name of its element.
struct RegisterRosSection {
  explicit RegisterRosSection(RosSection section);
};
/// An error when there is none.
const RosSection& FindRosSection(const QString& name);

}  // namespace ros
