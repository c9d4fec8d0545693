/*
 * Supplies the parts from which section tables are written, and keeps the register of sections.
 * Each modifier sets a field of a temporary and moves the whole object on, so calls can be chained
 * behind Euro, Text or an element. The filling reads these fields later; nothing is worked out
 * here. RegisterRosSection enters a section under its element's name, and FindRosSection looks it
 * up.
 */
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

std::map<QString, RosSection>& Sections() {
  // Made on the first call, so sections can register during static initialization, whatever the
  // order of their files.
  static std::map<QString, RosSection> sections;
  return sections;
}

}  // namespace

RosAttribute RosAttribute::From(int year) && { return years.from = year, std::move(*this); }
RosAttribute RosAttribute::Until(int year) && { return years.until = year, std::move(*this); }
RosAttribute RosAttribute::OnlyIn(int year) && { return years = {year, year}, std::move(*this); }
RosAttribute RosAttribute::WrittenFrom(int year) && { return writtenIn.from = year, std::move(*this); }
RosAttribute RosAttribute::RenamedIn(int year, const QString& name) && {
  return renamedIn = year, laterName = name, std::move(*this);
}
RosAttribute RosAttribute::ClientUnnamed() && { return isClientUnnamed = true, std::move(*this); }
RosAttribute RosAttribute::NeverZero() && { return zeros = Zeros::LeftOut, std::move(*this); }
RosAttribute RosAttribute::KeepsZero() && { return zeros = Zeros::Stand, std::move(*this); }
RosAttribute RosAttribute::Shows() && { return shows = true, std::move(*this); }
// Empty braces mean the years 0 to 9999, thus every year, while the field's own default ends at 0
// and holds for none.
RosAttribute RosAttribute::Beside() && { return besideIn = {}, std::move(*this); }
RosAttribute RosAttribute::BesideFrom(int year) && { return besideIn = {.from = year}, std::move(*this); }

RosAttribute Euro(const QString& name, RosFigure figure) { return {name, RosKind::Euro, std::move(figure)}; }
RosAttribute Cents(const QString& name, RosFigure figure) { return {name, RosKind::Cents, std::move(figure)}; }
RosAttribute Code(const QString& name, RosFigure figure) { return {name, RosKind::Code, std::move(figure)}; }
RosAttribute Text(const QString& name, RosFigure figure) {
  return {name, RosKind::Text, std::move(figure), Zeros::LeftOut};
}
RosAttribute Flag(const QString& name, RosFigure figure) {
  // Stand is fixed here, so "false" is written even where the section leaves zeros out. It doesn't
  // make the element stand by itself.
  return {name, RosKind::Flag, std::move(figure), Zeros::Stand};
}
RosAttribute Answer(const QString& name, RosFigure figure) { return {name, RosKind::Flag, std::move(figure)}; }

// Attributes A and B come out as Aself, Bself, Aspouse, Bspouse. The figures must be a person's:
// onlyOf isn't looked at for others, which would be filled twice.
RosAttributes PersonByPerson(const RosAttributes& attributes) {
  RosAttributes ordered;
  for (const RosPerson* person : {&kSelf, &kSpouse}) {
    for (RosAttribute attribute : attributes) {
      attribute.onlyOf = person;
      ordered.push_back(std::move(attribute));
    }
  }
  return ordered;
}

RosAttributes operator+(RosAttributes first, const RosAttributes& then) {
  first.insert(first.end(), then.begin(), then.end());
  return first;
}

RosElement::RosElement(const QString& path, RosAttributes attributes, std::vector<RosElement> elements)
    : name(path.section('/', 0, 0)) {
  if (name == path) {
    this->attributes = std::move(attributes);
    this->elements = std::move(elements);
  } else {
    // "A/B/C" makes A with the single element "B/C", which splits again, so the attributes end up
    // in C. Modifiers called afterwards, such as From or ForEach, act on A.
    this->elements.emplace_back(path.section('/', 1), std::move(attributes), std::move(elements));
  }
}

RosElement RosElement::From(int year) && { return years.from = year, std::move(*this); }
RosElement RosElement::Until(int year) && { return years.until = year, std::move(*this); }
RosElement RosElement::Always() && {
  // Years and Unless still go before this, as FillOne applies them last.
  return std::move(*this).AlwaysIf([] { return true; });
}
RosElement RosElement::AlwaysIf(RosFigure condition) && { return alwaysIf = condition, std::move(*this); }
RosElement RosElement::AlsoWith(const QString& sibling) && { return alsoWith = sibling, std::move(*this); }
RosElement RosElement::Unless(RosFigure condition) && { return unless = condition, std::move(*this); }

RosFigure Has(const QStringList& paths) {
  // The parameter type makes RosValues the record of this figure, so the index has to be filled
  // with an entry that holds one.
  return [paths](const RosValues& file) {
    return std::ranges::any_of(paths, [&](const QString& path) { return file.Has(path); });
  };
}

RegisterRosSection::RegisterRosSection(RosSection section) {
  // Copied first, because the section that owns the name is moved from in the next line.
  const QString name = section.element.name;
  // If a name is already taken, emplace keeps the section that was registered first.
  Sections().emplace(name, std::move(section));
}

const RosSection& FindRosSection(const QString& name) {
  const auto found = Sections().find(name);
  if (found == Sections().end()) throw std::logic_error("The ROS file has no section " + name.toStdString() + ".");
  return found->second;
}

}  // namespace ros
