#include "windows/report_prompt.h"

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

namespace {

constexpr int kWidth = 440;

/// Asks its questions once it stands, so that a table that can't be read is told like any fault of a window.
class RegisteredPrompt : public ReportPrompt {
 public:
  RegisteredPrompt(const QString& caption, std::function<void(ReportPrompt&)> ask)
      : ReportPrompt(caption), ask_(std::move(ask)) {}

 protected:
  void FormCreate() override {
    ask_(*this);
    QWidget *ok = Find("bbtnOk"), *cancel = Find("bbtnCancel");
    setTabOrder(previousInFocusChain(), ok);
    setTabOrder(ok, cancel);
  }

 private:
  std::function<void(ReportPrompt&)> ask_;
};

}  // namespace

ReportPrompt::ReportPrompt(const QString& caption)
    : Form(caption), rows_(new QFormLayout), cancel_(MakeButton("bbtnCancel", "&Cancel")) {
  QPushButton* ok = MakeButton("bbtnOk", "&OK");
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(ok);
  buttons->addWidget(cancel_);
  auto* layout = new QVBoxLayout(this);
  layout->addStrut(kWidth);
  layout->addLayout(rows_, 1);
  layout->addLayout(buttons);
  SetDefaultButton(ok);
  SetCancelButton(cancel_);
  connect(ok, &QPushButton::clicked, this, &ReportPrompt::Ok);
  connect(cancel_, &QPushButton::clicked, this, &Form::Close);
}

void ReportPrompt::Place(QWidget* control, const QString& name, const QString& label) {
  control->setObjectName(name);
  if (label.isEmpty())
    rows_->addRow(control);
  else
    rows_->addRow(label, control);
}

void ReportPrompt::Note(const QString& text) {
  auto* note = Add<QLabel>("lblNote");
  note->setText(text);
  note->setWordWrap(true);
  note->setFrameShape(QFrame::StyledPanel);
  note->setMargin(8);
}

void ReportPrompt::Enable(QWidget* control, bool enabled) {
  control->setEnabled(enabled);
  if (QWidget* label = rows_->labelForField(control)) label->setEnabled(enabled);
}

void ReportPrompt::Relabel(QWidget* control, const QString& label) {
  qobject_cast<QLabel*>(rows_->labelForField(control))->setText(label);
}

void ReportPrompt::OnLeaving(QWidget* control, std::function<void()> left) {
  auto isRunning = std::make_shared<bool>(false);  // its message moves the focus too
  connect(qApp, &QApplication::focusChanged, control, [=, this](QWidget* from, QWidget* to) {
    if (*isRunning || from != control || !to || to == cancel_ || !isAncestorOf(to) || !to->isVisible()) return;
    const QScopedValueRollback running(*isRunning, true);
    left();
  });
}

bool ReportPrompt::Refuse(QWidget* control, const QString& fault) {
  ShowError(fault);
  control->setFocus();
  return false;
}

void ReportPrompt::Ok() {
  for (const auto& isAnswered : checks_)
    if (!isAnswered()) return;
  if (Try(report_) && !staysOpen_) Close();
}

PromptedReport::PromptedReport(const char* className, const char* caption, std::function<void(ReportPrompt&)> ask) {
  RegisterForm(className, [=]() -> std::unique_ptr<Form> { return std::make_unique<RegisteredPrompt>(caption, ask); });
}
