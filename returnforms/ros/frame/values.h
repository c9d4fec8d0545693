#pragma once

#include "returnforms/ros/frame/figure.h"

namespace ros {

enum class RosKind { Euro, Cents, Code, Text, Flag };

/// An element of a table with the client's figures in it. What its year doesn't have is there too, without values, so
/// that a check can ask for it and a misspelt name is noticed.
struct FilledElement {
  struct Attribute {
    QString key;              // its name in the table
    const RosPerson* person;  // null for one that isn't a person's
    RosKind kind;
    QString name{};  // in the file; empty in a year that doesn't write it
    std::optional<Value> value{};
  };
  QString name{};
  bool stands = false;
  std::vector<Attribute> attributes{};
  std::vector<FilledElement> elements{};
};

/// Less than half a cent, "false", or an empty text.
bool IsZero(const Value& value);
/// By a cent or more: sums of amounts carry noise.
bool Exceeds(double amount, double limit);
inline bool Differs(double one, double other) { return Exceeds(one, other) || Exceeds(other, one); }

/// The values of an element and of those within it, for a check. Attributes are called as in the table, without "self"
/// or "spouse": in the check of a person they are that person's, else both persons' together.
class RosValues {
 public:
  explicit RosValues(FilledElement& element) : elements_{&element} {}

  /// Narrowed to an element within, at any depth: for attributes whose name isn't the only one.
  RosValues In(const QString& path) const;
  RosValues Of(const RosPerson& person) const;
  /// Those of the other one of the couple.
  RosValues OfPartner() const { return Of(person_->isSpouse ? kSelf : kSpouse); }

  /// The element stands in the file.
  bool Has(const QString& path) const { return !Entries(path).empty(); }
  std::vector<RosValues> Entries(const QString& path) const;

  /// 0 when there is none.
  double Amount(const QString& name) const;
  double Sum(const QStringList& names) const;
  QString Text(const QString& name) const;
  /// There, and not zero, false or empty.
  bool IsSet(const QString& name) const;
  bool IsAnySet(const QStringList& names) const;
  /// Not there. A zero that stands is an answer.
  bool Lacks(const QString& name) const;

  /// A zero put here is written. Neither changes which elements stand.
  void Put(const QString& name, double amount);
  void Drop(const QString& name);

 private:
  RosValues() = default;
  std::vector<FilledElement::Attribute*> Find(const QString& name) const;

  std::vector<FilledElement*> elements_;
  const RosPerson* person_ = nullptr;
};

}  // namespace ros
