/*
 * Builds a window from a function that adds questions, and lets its report run only when they are
 * answered. FormCreate calls that function, which fills the rows, the checks and the report, and
 * then adds the buttons. OK goes through LeaveFieldFor, then the checks in the order they were
 * added, then the report.
 */
#include "windows/report_prompt.h"

#include "platform/forms/binding.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

constexpr int kLeastWidth = 440;

ReportPrompt::ReportPrompt(const QString& caption, Questions ask)
    : Form(caption), ask_(std::move(ask)), rows_(new QFormLayout) {
  auto* layout = new QVBoxLayout(this);
  // In a vertical layout a strut sets the least width, not a height.
  layout->addStrut(kLeastWidth);
  layout->addLayout(rows_, 1);
}

void ReportPrompt::FormCreate() {
  ask_(*this);
  // Made after the questions, so that the focus comes to them last.
  cancel_ = MakeButton("bbtnCancel", "&Cancel");
  QPushButton* ok = MakeButton("bbtnOk", "&OK");
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(ok);
  buttons->addWidget(cancel_);
  static_cast<QVBoxLayout*>(layout())->addLayout(buttons);
  SetDefaultButton(ok);
  SetCancelButton(cancel_);
  connect(ok, &QPushButton::clicked, this, [this, ok] {
    if (LeaveFieldFor(ok)) Ok();
  });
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

void ReportPrompt::Show(QWidget* control, bool shown) {
  rows_->setRowVisible(control, shown);
  layout()->invalidate();
  // A frame inside the main window doesn't grow by itself.
  if (QWidget* frame = parentWidget()) frame->resize(frame->size().expandedTo(frame->sizeHint()));
}

void ReportPrompt::Enable(QWidget* control, bool enabled) {
  control->setEnabled(enabled);
  if (QWidget* label = rows_->labelForField(control)) label->setEnabled(enabled);
}

void ReportPrompt::Relabel(QWidget* control, const QString& label) {
  // Only for a control placed with a label; for one without, labelForField answers null.
  qobject_cast<QLabel*>(rows_->labelForField(control))->setText(label);
}

void ReportPrompt::OnLeaving(QWidget* control, std::function<void()> left) {
  auto isRunning = std::make_shared<bool>(false);  // its message moves the focus too
  connect(qApp, &QApplication::focusChanged, control, [=, this](QWidget* from, QWidget* to) {
    // From the control to itself it goes by way of the frame, when that is clicked or a button that takes no focus.
    const bool isLeft = from == control && to && to != control && to != cancel_ && isAncestorOf(to) && to->isVisible();
    if (*isRunning || !isLeft) return;
    const QScopedValueRollback running(*isRunning, true);
    left();
  });
}

bool ReportPrompt::Refuse(QWidget* control, const QString& fault) {
  ShowError(fault);
  FocusToType(control);
  return false;
}

void ReportPrompt::Ok() {
  // The first check that fails ends the round, so the user gets one message at a time.
  for (const auto& isAnswered : checks_)
    if (!isAnswered()) return;
  if (Try(report_) && !staysOpen_) Close();
}

PromptedReport::PromptedReport(const char* className, const char* caption, Questions ask) {
  // The caption is kept as a pointer and read at each opening, so it must live as long as the
  // registration, as a literal does.
  RegisterForm(className, [=]() -> std::unique_ptr<Form> { return std::make_unique<ReportPrompt>(caption, ask); });
}
