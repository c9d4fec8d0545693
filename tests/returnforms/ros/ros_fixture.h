#pragma once

#include "platform/forms/messages.h"
#include "returnforms/ros/years.h"
#include "tests/returnforms/box_fixture.h"

/// The ROS document of a client, read element by element.
struct RosFixture : BoxFixture {
  MessageRecorder messages;
  ros::RosDocument document;
  QStringList notices;

  /// Every call is about a new client.
  void Build(int year, const Rows& rows) {
    refNo = QString("CLIENT%1").arg(++clients_);
    taxYear = QString::number(year);
    Add("GENINFO", {{"SURNAME", "Murphy"}, {"CHRISTIAN", "Ann"}, {"TAXNO", "1234567T"}});
    Open(rows);
    ReturnParam.OutputMode = ReturnOutput::Ros;
    document = ros::BuildRosDocument(ros::FindRosYear(year));
    notices = messages.Take();
  }

  /// "a=1 b=2", or "none" for an element that doesn't stand. "Trade#2/Losses" is the second trade's.
  std::string At(const QString& path) const {
    const XmlElement* element = Find(path);
    if (!element) return "none";
    QStringList attributes;
    for (const auto& [name, value] : element->attributes) attributes << name + '=' + value;
    return attributes.join(' ').toStdString();
  }
  /// The values of some of its attributes; "-" for one that is left out.
  std::string At(const QString& path, const QString& names) const {
    const XmlElement* element = Find(path);
    QStringList values;
    for (const QString& name : names.split(' ')) values << (element ? element->Attribute(name).value_or("-") : "-");
    return values.join(' ').toStdString();
  }
  std::string Within(const QString& path) const {
    QStringList names;
    if (const XmlElement* element = Find(path)) {
      for (const XmlElement& child : element->children) names << child.name;
    }
    return names.join(' ').toStdString();
  }
  /// Of the findings, in their order.
  std::string Codes() const {
    QStringList codes;
    const QRegularExpression code(R"(\((\d{5})\))");
    for (auto found = code.globalMatch(document.findings); found.hasNext();) codes << found.next().captured(1);
    return codes.join(' ').toStdString();
  }

 private:
  const XmlElement* Find(const QString& path) const {
    const XmlElement* element = &document.root;
    for (const QString& step : path.split('/', Qt::SkipEmptyParts)) {
      int left = std::max(1, step.section('#', 1).toInt());
      const auto found = std::ranges::find_if(
          element->children, [&](const XmlElement& one) { return one.name == step.section('#', 0, 0) && --left == 0; });
      if (found == element->children.end()) return nullptr;
      element = &*found;
    }
    return element;
  }

  int clients_ = 0;
};

/// The row with some more values.
inline Row With(Row row, std::initializer_list<std::pair<const char*, Value>> values) {
  for (const auto& [column, value] : values) row.Set(column, value);
  return row;
}
inline const Row kMarried{{"STAT", "Married"}, {"TYPE_ASS", "Joint"}};
