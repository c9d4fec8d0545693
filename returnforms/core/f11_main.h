#pragma once

#include "returnforms/core/f11_param.h"

// The exports of the return library: the dialogs find them by name. Each makes one return and leaves the caller's block
// as it was. An error, such as a missing template, reaches the caller; nothing of the return then stays behind.
extern "C" {
/// Form 11, and in ROS mode its XML file.
Q_DECL_EXPORT void F11(const TF11Param* param, TF11ScheduleFlags* flags);
/// Whether the library has that year's pages, or its ROS file.
Q_DECL_EXPORT bool CanMakeF11(const QString& taxYear, ReturnOutput output);
Q_DECL_EXPORT void FORM12(const TF11Param* param);
Q_DECL_EXPORT void FORM12D(const TF11Param* param);
Q_DECL_EXPORT void MED1(const TF11Param* param);
/// Shows that the library answers.
Q_DECL_EXPORT void Test();
}

/// Writes the ROS file of some tax years from the open return data. Generators register themselves from their own file.
struct RegisterRosGenerator {
  RegisterRosGenerator(const QStringList& years, void (*generate)());
};
