#pragma once

#include "returnforms/ros/frame/values.h"

namespace ros {

/// What the check of a section found, told in the order of the five-digit codes in the texts.
/// In the check of a person "%1" becomes "self" or "spouse", and "{10705|10706}" the client's or the spouse's part.
class Findings {
 public:
  void If(bool isWrong, const QString& text);
  /// "<label> cannot be empty"
  void Need(bool isMissing, const QString& label) { If(isMissing, label + " cannot be empty"); }
  /// Without a line feed behind it.
  void RunOnIf(bool isWrong, const QString& text);
  /// What is found from now on comes last, in the order in which it is found.
  void EndOrderOfCodes() { isByCode_ = false; }

  void SetPerson(const RosPerson* person) { person_ = person; }
  QString Text() const;

 private:
  std::multimap<int, QString> texts_;
  const RosPerson* person_ = nullptr;
  bool isByCode_ = true;
};

/// Whether a text is a PPS number by its check letter; what follows the letter doesn't count.
bool IsValidPpsNumber(const QString& text);

}  // namespace ros
