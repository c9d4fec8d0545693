#pragma once

#include "platform/forms/form.h"

/// Asks for one password that the caller expects. Letter case counts; an empty one is never accepted.
class TfrmPassword : public Form {
 public:
  /// Shows the prompt; whether the expected password was typed.
  static bool Ask(const QString& expectedPassword);

 private:
  TfrmPassword(const QString& expectedPassword, bool& accepted);
};
