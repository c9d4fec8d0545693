#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/binding.h"
#include "platform/forms/memo.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/scope.h"

namespace {

/// The selected client's note: edited for as long as the window is open, and saved when it closes.
class TFrmClientNote : public Form {
 public:
  TFrmClientNote() : Form("Client Notes"), notes_(DatabaseAt(session.DBConnectStr), "NOTES") {}

 protected:
  void FormCreate() override {
    OpenInScope(notes_, Scope::Client);
    if (!session.DBReadOnly) notes_.Edit();

    auto* memo = new MemoEdit;
    memo->setObjectName("DBMemo1");
    memo->setReadOnly(session.DBReadOnly);
    BindMemo(memo, &notes_, "NOTE");
    QPushButton* close = MakeButton("BitBtn1", "&Close");
    connect(close, &QPushButton::clicked, this, &Form::Close);
    SetCancelButton(close);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(memo);
    layout->addWidget(close, 0, Qt::AlignRight);
    setMinimumSize(478, 296);
    memo->setFocus();
  }

  bool FormCloseQuery() override {
    return Try([this] { notes_.Post(); }) || AskYesNo("The note is not saved. Close all the same ?");
  }
  void FormClose() override { notes_.Cancel(); }

 private:
  View notes_;
};
const FormClass<TFrmClientNote> kClass("TFrmClientNote");

}  // namespace
