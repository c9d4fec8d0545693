/*
 * Asks for an item's percentage in a modal form and stores it on OK. AskItemPercentage reads the
 * present value and passes a callback for storing, so the form itself knows nothing of the tables.
 * A failed check or a failed store skips Close, and the form stays open for another try.
 */
#include "ledgerlink/set_percent.h"

#include "platform/fail.h"
#include "platform/forms/binding.h"
#include "platform/forms/form.h"

namespace {

class TFrmSetPercent : public Form {
 public:
  TFrmSetPercent(const QString& description, int percentage, std::function<void(int)> store)
      : Form("Set Disallowed Percentage"),
        store_(std::move(store)),
        before_(percentage),
        percent_(new QLineEdit(QString::number(percentage))) {
    auto* section = new QLabel(description);
    section->setObjectName("LabelSection");
    section->setStyleSheet("font-weight: bold");
    percent_->setObjectName("EditPercent");
    percent_->setMaxLength(6);
    percent_->selectAll();
    QPushButton* ok = MakeButton("OKBtn", "OK");
    QPushButton* cancel = MakeButton("CancelBtn", "Cancel");
    connect(ok, &QPushButton::clicked, this, [this] { Try([this] { OKBtnClick(); }); });
    connect(cancel, &QPushButton::clicked, this, &Form::Close);
    SetDefaultButton(ok);
    SetCancelButton(cancel);

    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(ok);
    buttons->addWidget(cancel);
    auto* layout = new QFormLayout(this);
    layout->addRow(section);
    layout->addRow("Percentage Disallowed", percent_);
    layout->addRow(buttons);
  }

 private:
  void OKBtnClick() {
    bool isWhole = false;
    const int percentage = percent_->text().toInt(&isWhole);
    // Done ahead of the checks, so the user can correct the entry at once after an error.
    FocusToType(percent_);
    if (!isWhole) Fail('\'' + percent_->text() + "' is not a whole number.");
    // A value above 100 that was stored earlier may be confirmed but not newly entered: with 120
    // before, 120 passes and 130 fails.
    if (percentage > 100 && percentage != before_) Fail('\'' + percent_->text() + "' is more than 100.");
    store_(percentage);
    Close();
  }

  std::function<void(int)> store_;
  const int before_;
  QLineEdit* percent_;
};

}  // namespace

void AskItemPercentage(const Mappings& mappings, const QString& item, const QString& description) {
  // Holds references to the arguments, so the form mustn't use it once this function has returned.
  const auto store = [&](int percentage) { mappings.SetItemPercentage(item, percentage); };
  OpenModal(std::make_unique<TFrmSetPercent>(description, mappings.ItemPercentage(item), store));
}
