#pragma once

#include "platform/forms/form.h"

struct Setting;

/// Shows a value that was worked out and lets the user override it; nothing after Cancel.
std::optional<QString> ChangeValue(const QString& caption, const QString& computed, const QString& current);

/// Lets the user edit one setting.
void ChangeSetting(const QString& caption, const Setting& setting);

/// Picks one of the client batches; session.SelectedBatch is "" when none was picked.
class TFrmSelectBatch : public Form {
 public:
  TFrmSelectBatch();

 private:
  QListWidget* batches_;
};
