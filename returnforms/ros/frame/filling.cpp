/*
 * Works out the figures of an element's table and marks whether each element stands. FillInto
 * settles how many elements the table makes, FillOne fills one of them, first its attributes, then
 * the elements within it through FillInto again. Scope is passed by value, so what an element sets
 * reaches the elements within it but not those beside it. Elements that don't stand are returned
 * too.
 */
#include "returnforms/ros/frame/filling.h"

#include "common/dates.h"

namespace ros {

namespace {

/// What an element hands down to its figures and to the elements within it.
struct Scope {
  Zeros zeros;
  RosRecord entry{};
  std::array<RosRecord, 2> couple{};
  bool isAsked = true;  // false for what the year doesn't have, or no row: no figure is worked out
  bool isHidden = false;

  const RosRecord& RecordFor(const RosFigure& figure, const RosPerson* person) const {
    // couple[0] speaks for both, as one function makes the two records. Without such a function
    // the pair holds nothing, no figure takes it, and the entry is used.
    return person && figure.Takes(couple[0]) ? couple[person->isSpouse] : entry;
  }
  bool Holds(const std::optional<RosFigure>& condition) const {
    return isAsked && condition && condition->Of("BOTH", entry).value_or(Value()).Logical();
  }
};

Value AsKind(RosKind kind, const Value& value) {
  if (kind == RosKind::Flag) return value.Logical();
  if (kind != RosKind::Text) return value.Number();
  // A date that isn't set becomes an empty value, so it counts as no date at all.
  if (value.TheKind() == Value::Kind::Date && !IsDateSet(value.Date())) return {};
  return value.Text().trimmed();
}

QString NameInFile(const RosAttribute& attribute, const RosPerson* person) {
  // An empty name means the year doesn't write the attribute; FillAttribute then doesn't let it
  // make the element stand.
  if (!attribute.writtenIn.Holds(ReturnYear())) return {};
  QString name = ReturnYear() >= attribute.renamedIn ? attribute.laterName : attribute.name;
  if (!person || (attribute.isClientUnnamed && !person->isSpouse)) return name;
  return name.contains("%1") ? name.replace("%1", person->word) : name + person->word;
}

void FillAttribute(const RosAttribute& attribute, const RosPerson* person, const Scope& scope, FilledElement& element) {
  // Added before anything can return, so the attribute is listed under its first name even without
  // a value.
  auto& filled = element.attributes.emplace_back(FilledElement::Attribute{attribute.name, person, attribute.kind});
  if (!scope.isAsked || !attribute.years.Holds(ReturnYear())) return;
  filled.name = NameInFile(attribute, person);
  const auto figure = attribute.figure.Of(person ? person->who : "BOTH", scope.RecordFor(attribute.figure, person));
  if (!figure) return;

  const Value value = AsKind(attribute.kind, *figure);
  // The attribute's own rule for zeros goes before the section's. A 0 under LeftOut gets no value
  // here, yet Shows can still make the element stand below.
  if (!IsZero(value) || attribute.zeros.value_or(scope.zeros) == Zeros::Stand) filled.value = value;
  const bool counts = !filled.name.isEmpty() && !attribute.besideIn.Holds(ReturnYear());
  element.stands |= counts && (attribute.shows || !IsZero(value));
}

void FillAttributes(const RosAttributes& attributes, const Scope& scope, FilledElement& element) {
  for (const RosAttribute& attribute : attributes) {
    if (!attribute.figure.TakesPerson() && !attribute.figure.Takes(scope.couple[0])) {
      FillAttribute(attribute, nullptr, scope, element);
      continue;
    }
    for (const RosPerson* person : kCouple) {
      if (!attribute.onlyOf || attribute.onlyOf == person) FillAttribute(attribute, person, scope, element);
    }
  }
}

void FillInto(std::vector<FilledElement>& siblings, const RosElement& element, Scope scope);

FilledElement FillOne(const RosElement& element, Scope scope, bool standsAnyway) {
  // Must come before FillAttributes, which tells by the type of these records whether a figure is
  // filled once or for each of the couple.
  if (scope.isAsked && element.personsRecord) {
    scope.couple = {element.personsRecord(kSelf.who), element.personsRecord(kSpouse.who)};
  }
  scope.isHidden |= scope.Holds(element.unless);
  FilledElement filled{element.name, standsAnyway || scope.Holds(element.alwaysIf)};
  FillAttributes(element.attributes, scope, filled);
  for (const RosElement& inner : element.elements) FillInto(filled.elements, inner, scope);
  filled.stands |= std::ranges::any_of(filled.elements, &FilledElement::stands);
  // Comes last, so that neither AlwaysIf nor a standing inner element can bring back one that is
  // hidden or out of its years.
  filled.stands &= scope.isAsked && !scope.isHidden;
  return filled;
}

void FillInto(std::vector<FilledElement>& siblings, const RosElement& element, Scope scope) {
  scope.isAsked &= element.years.Holds(ReturnYear());
  if (scope.isAsked && element.entries) {
    const std::vector<RosRecord> entries = element.entries();
    for (const RosRecord& entry : entries) {
      // An entry stands even if all its figures are 0, unless it is hidden. Its fresh scope drops
      // the couple's records from further out.
      siblings.push_back(FillOne(element, {.zeros = scope.zeros, .entry = entry, .isHidden = scope.isHidden}, true));
    }
    if (!entries.empty()) return;
    // Without entries one element is still made, with its attributes but no values, and it can't
    // stand.
    scope.isAsked = false;
  }
  // Sees only the siblings filled so far, so the one named in AlsoWith has to come earlier in the
  // table.
  const auto isCompany = [&](const FilledElement& one) { return one.stands && one.name == element.alsoWith; };
  siblings.push_back(FillOne(element, scope, std::ranges::any_of(siblings, isCompany)));
}

}  // namespace

std::vector<FilledElement> FillElement(const RosElement& element, Zeros zeros, const RosRecord& entry) {
  std::vector<FilledElement> filled;
  FillInto(filled, element, {.zeros = zeros, .entry = entry});
  return filled;
}

}  // namespace ros
