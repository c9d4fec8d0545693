/*
 * Runs a modal prompt whose result comes back through a reference: Ask owns the flag, the OK
 * handler sets it and closes the window, and Cancel closes it with the flag still false.
 */
#include "windows/password_prompt.h"

bool TfrmPassword::Ask(const QString& expectedPassword) {
  bool accepted = false;
  // The window writes to a local variable of this function, which is read straight afterwards, so
  // OpenModal must not return before the window has closed.
  OpenModal(std::unique_ptr<Form>(new TfrmPassword(expectedPassword, accepted)));
  return accepted;
}

TfrmPassword::TfrmPassword(const QString& expectedPassword, bool& accepted) : Form("Enter password:") {
  auto* typed = new QLineEdit;
  auto* ok = new QPushButton("&Ok");
  auto* cancel = new QPushButton("&Cancel");
  typed->setObjectName("txtPassword");
  typed->setEchoMode(QLineEdit::Password);
  ok->setObjectName("bbtnOk");
  cancel->setObjectName("bbtnCancel");
  auto* layout = new QGridLayout(this);
  layout->addWidget(new QLabel("Enter password: "), 0, 0);
  layout->addWidget(typed, 0, 1, 1, 2);
  layout->addWidget(ok, 1, 1);
  layout->addWidget(cancel, 1, 2);

  SetDefaultButton(ok);
  SetCancelButton(cancel);
  connect(cancel, &QPushButton::clicked, this, &Form::Close);
  connect(ok, &QPushButton::clicked, this, [this, typed, expectedPassword, &accepted] {
    accepted = !expectedPassword.isEmpty() && typed->text() == expectedPassword;
    Close();
  });
}
