#pragma once

#include "platform/forms/form.h"

struct Setting;
class View;

/// Shows a value that was worked out, and lets the user override it in this column of the row that is being changed.
void ChangeValue(const QString& caption, const QString& computed, View& row, const QString& column);

/// Lets the user edit one setting.
void ChangeSetting(const QString& caption, const Setting& setting);

/// Picks one of the client batches; session.SelectedBatch is "" when none was picked.
class TFrmSelectBatch : public Form {
 public:
  TFrmSelectBatch();

 private:
  QListWidget* batches_;
};
