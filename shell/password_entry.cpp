/*
 * Asks for a user name and password and tells callers whether somebody is logged in. The dialog
 * hands back no result of its own: LogIn writes the user into the session, and EnsureLoggedIn and
 * LogInAgain look at session.CurrentUserId once the modal form has closed. An id that is still
 * empty means that the user gave up.
 */
#include "shell/password_entry.h"

#include "common/session.h"
#include "platform/forms/binding.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/rights.h"

// OpenModalForm finds the window by this name, so it must agree with the calls below.
static const FormClass<TfrmPasswordEntry> kClass("TfrmPasswordEntry");

TfrmPasswordEntry::TfrmPasswordEntry() : Form("Log in"), userId_(new QLineEdit), password_(new QLineEdit) {
  auto* ok = new QPushButton("&OK");
  auto* cancel = new QPushButton("&Cancel");
  userId_->setObjectName("edtUserId");
  userId_->setMaxLength(kLongestUserId);
  password_->setObjectName("edtPassword");
  password_->setEchoMode(QLineEdit::Password);
  ok->setObjectName("bbtnOk");
  cancel->setObjectName("bbtnCancel");

  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(ok);
  buttons->addWidget(cancel);
  auto* layout = new QFormLayout(this);
  layout->addRow("&User ID:", userId_);
  layout->addRow("&Password:", password_);
  layout->addRow(buttons);

  setMinimumWidth(320);

  SetDefaultButton(ok);
  SetCancelButton(cancel);
  connect(ok, &QPushButton::clicked, this, &TfrmPasswordEntry::OkClick);
  connect(cancel, &QPushButton::clicked, this, &Form::Close);
}

void TfrmPasswordEntry::OkClick() {
  const QString wrong = LogIn(userId_->text(), password_->text());
  if (wrong.isEmpty()) {
    Close();
    return;
  }
  ShowMessage(wrong);
  password_->clear();
  // Compared word for word with the answer of LogIn: if that text changes there, the cursor goes
  // to the password even when the name was wrong.
  FocusToType(wrong == "Invalid User Name" ? userId_ : password_);
}

bool EnsureLoggedIn() {
  if (!session.SecurityEnabled || !session.CurrentUserId.isEmpty()) return true;
  OpenModalForm("TfrmPasswordEntry");
  if (!session.CurrentUserId.isEmpty()) return true;
  if (MdiMainWindow* main = MdiMainWindow::The()) main->Exit1Click();
  return false;
}

// The former user is logged out first, so cancelling leaves nobody logged in. The id is tested
// before the right, because HasUserRight says yes to everybody while security is off.
bool LogInAgain(const QString& section) {
  session.CurrentUserId.clear();
  session.CurrentAccess = {};
  session.IsMasterUser = false;
  OpenModalForm("TfrmPasswordEntry");
  return !session.CurrentUserId.isEmpty() && HasUserRight(section);
}
