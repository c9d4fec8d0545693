/*
 * Answers a check's questions about the filled elements through pointers to them, so that Put and
 * Drop change the figures that the elements themselves hold. In and Of return narrowed copies that
 * still point into the same elements, and Find, on which the reading and writing of attributes
 * rests, searches what the narrowing has left. A name that matches nothing throws, while one that
 * matches without a value reads as zero, empty or lacking. The elements must outlive the RosValues
 * made from them, and their vectors must not grow in the meantime.
 */
#include "returnforms/ros/frame/values.h"

#include "common/numbers.h"

namespace ros {

namespace {

// Goes depth first and leaves out the element it starts from, which is why Find collects from that
// one separately.
void VisitWithin(FilledElement& element, const std::function<void(FilledElement&)>& visit) {
  for (FilledElement& inner : element.elements) {
    visit(inner);
    VisitWithin(inner, visit);
  }
}

[[noreturn]] void Unknown(const QString& name) {
  throw std::logic_error("A check of the ROS file asks for " + name.toStdString() + ", which its section lacks.");
}

}  // namespace

bool IsZero(const Value& value) {
  if (value.TheKind() == Value::Kind::Number) return !Differs(value.Number(), 0);
  return value.TheKind() == Value::Kind::Logical ? !value.Logical() : value.IsEmpty();
}

// The difference is rounded before it is compared: 100.004 against 100 gives 0.00 and doesn't
// exceed, 100.006 gives 0.01 and does.
bool Exceeds(double amount, double limit) { return RoundHalfUp(amount - limit, 2) > 0; }

RosValues RosValues::In(const QString& path) const {
  RosValues within = *this;
  // Each name is looked for at any depth below the matches of the one before, so a path may skip
  // levels.
  for (const QString& name : path.split('/')) {
    std::vector<FilledElement*> found;
    for (FilledElement* element : within.elements_) {
      VisitWithin(*element, [&](FilledElement& inner) {
        if (inner.name == name) found.push_back(&inner);
      });
    }
    if (found.empty()) Unknown(path);
    within.elements_ = std::move(found);
  }
  return within;
}

RosValues RosValues::Of(const RosPerson& person) const {
  RosValues persons = *this;
  persons.person_ = &person;
  return persons;
}

std::vector<RosValues> RosValues::Entries(const QString& path) const {
  std::vector<RosValues> entries;
  const RosValues named = In(path);
  for (FilledElement* element : named.elements_) {
    // In also finds elements that don't stand, so Has is false for those and throws for an unknown
    // name. An entry starts without a person, even if Of had narrowed these values.
    if (element->stands) entries.emplace_back(*element);
  }
  return entries;
}

std::vector<FilledElement::Attribute*> RosValues::Find(const QString& name) const {
  std::vector<FilledElement::Attribute*> found;
  const auto collect = [&](FilledElement& element) {
    for (FilledElement::Attribute& attribute : element.attributes) {
      // What belongs to nobody in particular stays in for either person.
      const bool isPartners = person_ && attribute.person && attribute.person != person_;
      if (attribute.key == name && !isPartners) found.push_back(&attribute);
    }
  };
  for (FilledElement* element : elements_) {
    collect(*element);
    VisitWithin(*element, collect);
  }
  if (found.empty()) Unknown(name);
  return found;
}

double RosValues::Amount(const QString& name) const {
  double sum = 0;
  for (const auto* attribute : Find(name)) sum += attribute->value.value_or(Value()).Number();
  return sum;
}

double RosValues::Sum(const QStringList& names) const {
  double sum = 0;
  for (const QString& name : names) sum += Amount(name);
  return sum;
}

QString RosValues::Text(const QString& name) const {
  for (const auto* attribute : Find(name)) {
    if (attribute->value) return attribute->value->Text();
  }
  return {};
}

bool RosValues::IsSet(const QString& name) const {
  return std::ranges::any_of(Find(name), [](const auto* one) { return one->value && !IsZero(*one->value); });
}

bool RosValues::IsAnySet(const QStringList& names) const {
  // Counts instead of stopping at the first hit, so that a misspelt name throws even when one
  // before it is set.
  return std::ranges::count_if(names, [this](const QString& name) { return IsSet(name); }) > 0;
}

bool RosValues::Lacks(const QString& name) const {
  return std::ranges::none_of(Find(name), [](const auto* one) { return one->value.has_value(); });
}

void RosValues::Put(const QString& name, double amount) {
  // Clears the other lines too, since Amount would add their old values to the new one. Without Of
  // that takes both persons' values, and the amount lands on one line.
  Drop(name);
  // An attribute may have a line for each of several years: the amount must count once.
  const auto lines = Find(name);
  // If this year writes none of the lines, the first one holds the amount, so that later checks
  // still read it.
  const auto written = std::ranges::find_if(lines, [](const auto* line) { return !line->name.isEmpty(); });
  (written == lines.end() ? lines.front() : *written)->value = Value(amount);
}

void RosValues::Drop(const QString& name) {
  for (auto* attribute : Find(name)) attribute->value.reset();
}

}  // namespace ros
