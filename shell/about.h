#pragma once

#include "platform/forms/form.h"

/// What the program is and for whom it is licensed. Also stands in front while the program starts.
class TfrmAbout : public Form {
 public:
  TfrmAbout();
  /// Shows it for a moment; any key or click ends it.
  static void ShowSplash();
};

/// Tells each user once what a new version brings.
void ShowVersionNote();
