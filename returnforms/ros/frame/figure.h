#pragma once

#include <any>
#include <typeindex>

#include "returnforms/core/figures.h"

namespace ros {

/// One of the couple, as box functions and the names of attributes call them.
struct RosPerson {
  Who who;
  QString word;
  bool isSpouse;
};
inline const RosPerson kSelf{"SELF", "self", false};
inline const RosPerson kSpouse{"SPOUSE", "spouse", true};
inline const std::array kCouple{&kSelf, &kSpouse};

/// What was worked out for an entry or a person, of any type. One derived from Row can also be read as that.
struct RosRecord {
  RosRecord() = default;
  template <class Record>
  explicit RosRecord(const Record& record) : held(record) {
    if constexpr (std::derived_from<Record, Row>) row = record;
  }
  std::any held;
  std::optional<Row> row;
};

/// Where the value of an attribute comes from:
///   a function of nothing, of a person (Who), or of a record; a member of a record; a column of an entry's row.
/// A BoxFigure, such as Plus or InEuro make, is always a person's.
/// It gives an amount, a code, a yes or no, a text or a date, or a std::optional of these when it may give none.
class RosFigure {
 public:
  RosFigure(const char* column)
      : of_([column](Who, const RosRecord& record) { return record.row.value().Get(column); }) {}
  template <class Member, class Record>
  RosFigure(Member Record::*member) : record_(typeid(Record)) {
    of_ = [member](Who, const RosRecord& record) {
      return ValueOf(std::invoke(member, std::any_cast<const Record&>(record.held)));
    };
  }
  template <class Function>
  requires requires(Function function) {
    std::function(function);
  } &&(!std::same_as<Function, RosFigure>)RosFigure(Function function) {
    Take(std::function(std::move(function)));
  }

  std::optional<Value> Of(Who who, const RosRecord& record) const { return of_(who, record); }
  bool TakesPerson() const { return takesPerson_; }
  bool Takes(const RosRecord& record) const { return record_ == record.held.type(); }

 private:
  template <class Plain>
  static std::optional<Value> ValueOf(const Plain& plain) {
    return Value(plain);
  }
  template <class Plain>
  static std::optional<Value> ValueOf(const std::optional<Plain>& plain) {
    return plain ? ValueOf(*plain) : std::nullopt;
  }

  static std::optional<Value> ValueOf(const BoxValue& ofBox) {
    return std::visit([](const auto& plain) { return ValueOf(plain); }, ofBox);
  }

  template <class Result>
  void Take(std::function<Result()> function) {
    of_ = [function](Who, const RosRecord&) { return ValueOf(function()); };
  }
  template <class Result>
  void Take(std::function<Result(Who)> function) {
    of_ = [function](Who who, const RosRecord&) { return ValueOf(function(who)); };
    takesPerson_ = true;
  }
  template <class Result>
  void Take(std::function<Result(const Row&)> function) {
    of_ = [function](Who, const RosRecord& record) { return ValueOf(function(record.row.value())); };
  }
  template <class Result, class Record>
  void Take(std::function<Result(const Record&)> function) {
    of_ = [function](Who, const RosRecord& record) {
      return ValueOf(function(std::any_cast<const Record&>(record.held)));
    };
    record_ = typeid(Record);
  }

  std::function<std::optional<Value>(Who, const RosRecord&)> of_;
  bool takesPerson_ = false;
  std::optional<std::type_index> record_;
};

/// The value when the condition holds, else none: the attribute is then left out.
template <class Plain>
std::optional<Plain> If(bool condition, Plain value) {
  return condition ? std::optional(std::move(value)) : std::nullopt;
}
inline std::optional<double> IfPositive(double amount) { return If(amount > 0, amount); }

}  // namespace ros
