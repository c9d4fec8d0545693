#pragma once

#include "platform/forms/fieldset.h"
#include "platform/forms/form.h"

/// Puts OK, and Cancel that closes the window, below what its layout holds. Answers OK.
QPushButton* AddButtons(Form& form, const QString& okCaption, bool hasCancel);

/// A few columns of a row that is being changed, and OK. Escape leaves the row as it was; however else it is closed,
/// the row holds what was typed, and while `check` finds a fault it stays open. The fields of a row that isn't being
/// changed are barred.
void EditInDialog(const char* className, const QString& caption, View& rows, const FieldList& fields,
                  const std::function<std::optional<Fault>(const Row&)>& check = {});

/// A window that says what it will do, and does so at the press of a button. A session that only reads can't press it.
struct Utility {
  QString caption;
  QStringList note = {};
  QString button = "OK";
  /// False, after a message, when there is nothing to do.
  std::function<bool()> isPossible = {};
  std::function<void()> run = {};
  /// After a fault it stays open for another try, unless what is missing can't be entered while it is.
  bool closesOnFault = false;
};

/// Registers a utility under its class name. `describe` is asked whenever it opens.
struct UtilityClass {
  enum Modality { Beside, Modal };
  UtilityClass(const char* className, Modality modality, const std::function<Utility()>& describe);
};
