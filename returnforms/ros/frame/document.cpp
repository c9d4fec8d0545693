/*
 * Builds the XML document of a year's return together with the text of its findings.
 * BuildRosDocument loads the answers, fills all sections into one element, checks and writes them
 * one after another, and checks the whole at the end. A section is checked before it is written
 * because a check may still put a value into it. The findings gather in the document as the
 * sections pass, so their order is that of the year's list.
 */
#include "returnforms/ros/frame/document.h"

#include "common/numbers.h"
#include "returnforms/ros/frame/filling.h"

namespace ros {

namespace {

/// ROS refuses longer numbers. They are written all the same, and told.
QString AmountToText(double amount, int decimals, int mostCharacters, Findings& findings) {
  const QString text = FormatFixed(amount, decimals);
  // The limit counts characters, so a sign and the decimal point take up room: with two decimals
  // and a limit of 9, 999999.99 fits and 1000000.00 doesn't.
  findings.If(text.size() > mostCharacters,
              QString("Error: Numeric field '%1' greater than %2 characters").arg(text).arg(mostCharacters));
  return text;
}

QString TextOf(RosKind kind, const Value& value, Findings& findings) {
  if (kind == RosKind::Euro) return AmountToText(value.Number(), 0, 8, findings);
  if (kind == RosKind::Cents) return AmountToText(value.Number(), 2, 9, findings);
  if (kind == RosKind::Flag) return value.Logical() ? "true" : "false";
  return kind == RosKind::Code ? QString::number(value.Integer()) : value.Text();
}

XmlElement Write(const FilledElement& element, Findings& findings) {
  XmlElement written{element.name};
  for (const FilledElement::Attribute& attribute : element.attributes) {
    // An attribute without a value is left out, not written blank; one without a name is left out
    // too.
    if (!attribute.value || attribute.name.isEmpty()) continue;
    written.attributes.emplace_back(attribute.name, TextOf(attribute.kind, *attribute.value, findings));
  }
  for (const FilledElement& inner : element.elements) {
    // An inner element that doesn't stand takes all that is within it along.
    if (inner.stands) written.children.push_back(Write(inner, findings));
  }
  return written;
}

Findings Check(FilledElement& element, RosCheck checkPerson, RosCheck check) {
  Findings findings;
  for (const RosPerson* person : kCouple) {
    RosValues values = RosValues(element).Of(*person);
    // The person must be set before the check runs, as its texts don't say whose values they
    // concern.
    findings.SetPerson(person);
    if (checkPerson) checkPerson(values, findings);
  }
  RosValues values(element);
  // From here the findings concern the couple, so the spouse mustn't remain set.
  findings.SetPerson(nullptr);
  if (check) check(values, findings);
  findings.EndOrderOfCodes();
  return findings;
}

/// All sections within one element, the indexes last.
FilledElement FillSections(const RosYear& year) {
  FilledElement file;
  // The second pass lets the indexes look at everything the first has filled. It doesn't settle
  // the order in the document, which WriteSection takes from the year's list.
  for (const bool isIndex : {false, true}) {
    for (const QString& name : year.sections) {
      const RosSection& section = FindRosSection(name);
      if (section.isIndex != isIndex) continue;
      if (section.notice) section.notice();
      // A section's own rule on zeros goes before the year's. Its elements are added after the
      // call, so while it is filled it sees only the sections before it.
      auto filled = FillElement(section.element, section.zeros.value_or(year.zeros), RosRecord(RosValues(file)));
      std::ranges::move(filled, std::back_inserter(file.elements));
    }
  }
  return file;
}

void WriteSection(const RosSection& section, FilledElement& file, RosDocument& document) {
  int number = 0;
  for (FilledElement& element : file.elements) {
    // A section may have filled several elements of its name, and each is checked and written by
    // itself.
    if (element.name != section.element.name || !element.stands) continue;
    Findings findings = Check(element, section.checkPerson, section.check);
    document.root.children.push_back(Write(element, findings));
    const QString text = findings.Text();
    // Elements without findings are counted too, so a heading gives the element's place in the
    // document: if only the second of three lacks something, it says 2.
    ++number;
    if (!text.isEmpty() && !section.heading.isEmpty()) document.findings += '\n' + section.heading.arg(number) + '\n';
    document.findings += text;
  }
  // What follows must not be read as standing under the last heading.
  if (!section.heading.isEmpty()) document.findings += '\n';
}

}  // namespace

RosDocument BuildRosDocument(const RosYear& year) {
  // The answers come first, because figures and flags read them while the sections are filled.
  LoadRosAnswers();
  RosDocument document{{"returnforms",
                        {{"formversion", year.Version()},
                         {"currency", "E"},
                         {"periodstart", DateToText(QDate(year.year, 1, 1))},
                         {"periodend", DateToText(QDate(year.year, 12, 31))},
                         {"shortnoarequested", ReturnParam.FillSelfAssessment ? "true" : "false"},
                         {"language", "E"},
                         {"product", "Orvo Nimbra PT"}}},
                       {}};
  FilledElement file = FillSections(year);
  for (const QString& name : year.sections) WriteSection(FindRosSection(name), file, document);
  // The XML is already written here, so a value that this check puts into the file no longer
  // reaches it.
  document.findings += Check(file, year.checkPerson, nullptr).Text();
  // This stands last so that the attribute holds all the findings. It goes to the first section
  // written, so there must be at least one.
  if (year.carriesFindings) document.root.children.front().attributes.emplace_back("ERROR_STRING", document.findings);
  return document;
}

}  // namespace ros
