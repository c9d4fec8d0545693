/*
 * Builds modal dialogs on one shared layout, where a callback runs on OK and decides whether the
 * form closes. The two functions that change a value run their dialog themselves and write from
 * that callback, while the batch dialog leaves its answer in the session. Cancel closes without
 * the callback.
 */
#include "windows/small_dialogs.h"

#include "common/session.h"
#include "common/settings.h"
#include "platform/forms/binding.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/batch_files.h"

static const FormClass<TFrmSelectBatch> kBatchClass("TFrmSelectBatch");

namespace {

/// A dialog with OK and Cancel below its fields; `accept` runs before it closes on OK, and keeps it open with false.
void LayOut(Form* form, QFormLayout* fields, const std::function<bool()>& accept) {
  auto* ok = new QPushButton("&OK");
  auto* cancel = new QPushButton("&Cancel");
  ok->setObjectName("bbtnOk");
  cancel->setObjectName("bbtnCancel");
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(ok);
  buttons->addWidget(cancel);
  auto* layout = new QVBoxLayout(form);
  layout->addLayout(fields);  // before the buttons, so that the first field has the keyboard
  layout->addLayout(buttons);
  form->SetDefaultButton(ok);
  form->SetCancelButton(cancel);
  QObject::connect(cancel, &QPushButton::clicked, form, &Form::Close);
  // Copies accept, since the click comes after this function has returned and a reference could
  // dangle.
  QObject::connect(ok, &QPushButton::clicked, form, [form, accept] {
    if (accept()) form->Close();
  });
}

}  // namespace

void ChangeValue(const QString& caption, const QString& computed, View& row, const QString& column) {
  auto form = std::make_unique<Form>("Change value");
  form->setObjectName("TfrmChangeValue");
  auto* shown = new QLineEdit(computed);
  shown->setReadOnly(true);
  shown->setFocusPolicy(Qt::NoFocus);
  auto* edit = new QLineEdit;
  edit->setObjectName("edtOverride");
  Binding* typed = BindEdit(edit, &row, column);  // it takes and refuses what any field of the column does
  edit->selectAll();
  auto* fields = new QFormLayout;
  fields->addRow(caption, shown);
  fields->addRow("O&verride:", edit);
  LayOut(form.get(), fields, [typed] {
    // Written before Problem is asked, so that the verdict is about the text as it now stands.
    typed->Write();
    const QString problem = typed->Problem();
    if (problem.isEmpty()) return true;
    ShowError(problem);
    FocusToType(typed->Control());
    return false;
  });
  OpenModal(std::move(form));
}

void ChangeSetting(const QString& caption, const Setting& setting) {
  auto form = std::make_unique<Form>(caption);
  form->setObjectName("TFrmChangeSetting");
  auto* edit = new QLineEdit(setting.Text());
  edit->setObjectName("edtValue");
  edit->setMinimumWidth(320);
  edit->selectAll();
  auto* fields = new QFormLayout;
  fields->addRow("&" + setting.key + ":", edit);
  // Captures by reference, so this relies on OpenModal returning only once the dialog has closed.
  LayOut(form.get(), fields, [&] {
    try {
      setting.Write(edit->text());
    } catch (const std::exception& error) {
      ShowError(error.what());
    }
    return true;
  });
  OpenModal(std::move(form));
}

TFrmSelectBatch::TFrmSelectBatch() : Form("Select a client batch"), batches_(new QListWidget) {
  // Cleared first, so that Cancel leaves no earlier pick behind.
  session.SelectedBatch.clear();
  batches_->setObjectName("lstBatches");
  batches_->addItems(ListBatches());
  // OK at once takes the first batch; an empty list has no current item, and the selection stays
  // empty.
  batches_->setCurrentRow(0);
  const auto pick = [this] {
    if (batches_->currentItem()) session.SelectedBatch = BatchTable(batches_->currentItem()->text());
    return true;
  };
  auto* fields = new QFormLayout;
  fields->addRow(batches_);
  LayOut(this, fields, pick);
  // A double click goes through the OK button, so it picks and closes the same way. LayOut must
  // run first, as it makes and names that button.
  connect(batches_, &QListWidget::itemDoubleClicked, Find<QPushButton>("bbtnOk"), &QPushButton::click);
}
