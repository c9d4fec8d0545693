#pragma once

#include "platform/forms/form.h"

/// The login.
class TfrmPasswordEntry : public Form {
 public:
  TfrmPasswordEntry();

 private:
  void OkClick();

  QLineEdit* userId_;
  QLineEdit* password_;
};

/// Whether a user is logged in or none is needed; asks for the login if need be. Closing it without logging in ends
/// the program.
bool EnsureLoggedIn();
/// Asks who is at the workstation, also while security is off, and whether that user has the right to a section.
bool LogInAgain(const QString& section);
