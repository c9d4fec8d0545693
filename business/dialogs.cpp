/*
 * Builds two kinds of small windows from descriptions: a dialog for a few columns of a row, and a
 * window that runs an action at the press of a button. The dialog works directly on the caller's
 * View, so closing it is the moment when the row is checked or put back. UtilityClass registers a
 * function that asks for the description at each opening and shows the window beside the others or
 * modally.
 */
#include "business/dialogs.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/menu_row.h"

QPushButton* AddButtons(Form& form, const QString& okCaption, bool hasCancel) {
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  QPushButton* ok = MakeButton("bbtnOk", okCaption);
  buttons->addWidget(ok);
  form.SetDefaultButton(ok);
  if (hasCancel) {
    QPushButton* cancel = MakeButton("bbtnCancel", "&Cancel");
    buttons->addWidget(cancel);
    form.SetCancelButton(cancel);
    QObject::connect(cancel, &QPushButton::clicked, &form, &Form::Close);
  }
  // The cast isn't checked at run time, so the form must have a box layout before AddButtons is
  // called.
  static_cast<QBoxLayout*>(form.layout())->addLayout(buttons);
  return ok;
}

namespace {

class RowDialog : public Form {
 public:
  RowDialog(const QString& caption, View& rows, const FieldList& fields,
            std::function<std::optional<Fault>(const Row&)> check)
      : Form(caption),
        rows_(rows),
        before_(rows.Current()),
        fields_(new FieldSet(DatabaseAt(session.DBConnectStr), &rows, session.CurrentYR1, this)),
        check_(std::move(check)) {
    (new QVBoxLayout(this))->addWidget(fields_->Build(fields));
    connect(AddButtons(*this, "OK", false), &QPushButton::clicked, this, &Form::Close);
    fields_->SetLocked(!rows.IsChanging());
    fields_->Focus(fields.front().column);
    setMinimumWidth(fontMetrics().horizontalAdvance(caption) + 140);
  }

 protected:
  void keyPressEvent(QKeyEvent* event) override {
    if (event->key() != Qt::Key_Escape) return Form::keyPressEvent(event);
    // Pending input goes into the row before the old values do, so that it can't land on top of
    // them when FormCloseQuery writes again.
    fields_->Write();
    for (const Column& column : before_.TheColumns()->All()) {
      if (!(rows_.Get(column.name) == before_.Get(column.name))) rows_.Set(column.name, before_.Get(column.name));
    }
    // Holds for this one Close: if `check` keeps the dialog open, the next attempt is an ordinary
    // one again.
    const QScopedValueRollback givenUp(isGivenUp_, true);
    Close();
  }

  bool FormCloseQuery() override {
    fields_->Write();
    // Escape skips the faults of the fields, but `check` still looks at the restored row.
    std::optional<Fault> fault = isGivenUp_ ? std::nullopt : fields_->Problem();
    if (!fault && check_) fault = check_(rows_.Current());
    if (!fault) return true;
    ShowError(fault->text);
    fields_->Focus(fault->control);
    return false;
  }

 private:
  View& rows_;
  const Row before_;
  FieldSet* fields_;
  std::function<std::optional<Fault>(const Row&)> check_;
  bool isGivenUp_ = false;
};

class UtilityWindow : public Form {
 public:
  explicit UtilityWindow(Utility utility) : Form(utility.caption), utility_(std::move(utility)) {
    auto* note = new QLabel(utility_.note.join('\n'));
    note->setTextFormat(Qt::PlainText);
    note->setAlignment(Qt::AlignCenter);
    note->setMargin(12);
    (new QVBoxLayout(this))->addWidget(note, 1);
    QPushButton* ok = AddButtons(*this, utility_.button, true);
    ok->setEnabled(!session.DBReadOnly);
    connect(ok, &QPushButton::clicked, this, [this] {
      if (Try([this] { Run(); }) || utility_.closesOnFault) Close();
    });
    setMinimumWidth(fontMetrics().horizontalAdvance(utility_.caption) + 140);
    resize(sizeHint());
  }

 private:
  /// What was possible when the window opened may not be so any more.
  void Run() {
    // When it is no longer possible, nothing runs and the window closes as after a success. A
    // fault in `run` skips the refresh of the menu.
    if (!utility_.isPossible || utility_.isPossible()) utility_.run();
    RefreshMenu();
  }

  Utility utility_;
};

}  // namespace

void EditInDialog(const char* className, const QString& caption, View& rows, const FieldList& fields,
                  const std::function<std::optional<Fault>(const Row&)>& check) {
  auto dialog = std::make_unique<RowDialog>(caption, rows, fields, check);
  dialog->setObjectName(className);
  OpenModal(std::move(dialog));
}

UtilityClass::UtilityClass(const char* className, Modality modality, const std::function<Utility()>& describe) {
  // The capture copies the pointer and not the text, so `className` must live as long as the
  // registration, as a literal does.
  RegisterForm(className, [=]() -> std::unique_ptr<Form> {
    std::unique_ptr<Form> window;
    try {
      const Utility utility = describe();
      if (!utility.isPossible || utility.isPossible()) window = std::make_unique<UtilityWindow>(utility);
    } catch (const std::exception& fault) {
      ShowError(QString::fromUtf8(fault.what()));
    }
    // A modal window has been opened and closed by the time this returns, so the caller gets null,
    // just as when there is nothing to show.
    if (!window || modality == Beside) return window;
    window->setObjectName(className);
    OpenModal(std::move(window));
    return nullptr;
  });
}
