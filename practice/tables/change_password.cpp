/*
 * Lets the user type a new password twice in a modal window and answers it encoded. The window
 * writes into the caller's string through a reference, and only after the checks have passed, so
 * that string stays empty if the user gives up.
 */
#include "practice/tables/change_password.h"

#include "platform/forms/binding.h"
#include "platform/forms/form.h"
#include "platform/forms/messages.h"
#include "shell/passwords.h"

namespace {

class TFrmChangePassWord : public Form {
 public:
  // The string must outlive the window, which keeps a reference to it and no copy.
  explicit TFrmChangePassWord(QString& stored) : Form("Change Password"), stored_(stored) {
    QPushButton* ok = MakeButton("bbtnOk", "OK");
    QPushButton* cancel = MakeButton("bbtnCancel", "Cancel");
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(ok);
    buttons->addWidget(cancel);
    auto* layout = new QFormLayout(this);
    layout->addRow("&New Password:", password_);
    layout->addRow("&Retype New Password:", again_);
    layout->addRow(buttons);
    SetDefaultButton(ok);
    SetCancelButton(cancel);
    connect(ok, &QPushButton::clicked, this, [this] { Try([this] { bbtnOkClick(); }); });
    connect(cancel, &QPushButton::clicked, this, &Form::Close);
  }

 private:
  static QLineEdit* MakeMasked(const QString& name) {
    auto* edit = new QLineEdit;
    edit->setObjectName(name);
    edit->setEchoMode(QLineEdit::Password);
    edit->setMinimumWidth(200);
    return edit;
  }

  void bbtnOkClick() {
    const QString password = password_->text();
    // Lengths of 4 to 15 pass, both ends included; 3 and 16 are refused. Only the first check that
    // fails is reported.
    if (password.size() < 4) {
      ShowMessage("Your password must be at least 4 characters long");
    } else if (password.size() > 15) {
      ShowMessage("Your password cannot be greater then 15 charcters long");
    } else if (password.toUpper() != again_->text().toUpper()) {
      // Case is left out of the comparison, so "Abcd" and "aBCD" agree, and the spelling in the
      // first field is the one encoded. After a mismatch both fields are emptied, while a wrong
      // length leaves them to be corrected.
      ShowMessage("the passwords do not match , try retyping them again");
      password_->clear();
      again_->clear();
    } else {
      stored_ = EncodePassword(password);
      Close();
      // Leaves before the focus is moved, which is meant for a refused password.
      return;
    }
    FocusToType(password_);
  }

  QString& stored_;
  // Both fields are made before the constructor's body runs, and the layout there gives them their
  // parent.
  QLineEdit* password_ = MakeMasked("editPassword");
  QLineEdit* again_ = MakeMasked("editRetype");
};

}  // namespace

QString AskNewPassword() {
  QString stored;
  OpenModal(std::make_unique<TFrmChangePassWord>(stored));
  return stored;
}
