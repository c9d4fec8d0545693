#pragma once

#include "platform/forms/fields.h"

/// The panel "Form 12" of some windows: questions that only that form asks, opened by the button cmdForm12.
inline const QString kForm12 = "Form 12";
inline Field Form12Button() { return fields::Button("cmdForm12", kForm12); }
inline Field Form12Note() {
  return fields::Note(
      "The Form 12 has a number of new questions, which are not in the Form 11 / ROS.\nThese can be completed below.\n"
      "Note that this data will not affect the Form 11, ROS or computation.");
}
inline QString PremiumClaimedBefore(int year) {
  return QString("Amount of the %1 premium already claimed in %2").arg(year).arg(year - 1);
}
