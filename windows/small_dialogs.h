#pragma once

#include "platform/forms/form.h"

/// Shows a value that was worked out and lets the user override it; nothing after Cancel.
std::optional<QString> ChangeValue(const QString& caption, const QString& computed, const QString& current);

/// Edits one value of an INI file.
void ChangeSetting(const QString& caption, const QString& iniFile, const QString& section, const QString& key,
                   const QString& otherwise = {});

/// Picks one of the client batches; session.SelectedBatch is "" when none was picked.
class TFrmSelectBatch : public Form {
 public:
  TFrmSelectBatch();

 private:
  QListWidget* batches_;
};
