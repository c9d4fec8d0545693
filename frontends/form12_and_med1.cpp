/*
 * Runs the short returns from one dialog class, with a table row for what sets each apart: its
 * caption, its export, its pages and whether it is a claim. FormCreate finds the export, builds
 * the page boxes and options and sets their starting choices; Generate reads them into a TF11Param
 * and passes it on. A claim has neither a notice nor a residence tick, so code that touches either
 * must test isClaim first.
 */
#include "common/session.h"
#include "frontends/return_dialog.h"
#include "platform/forms/registry.h"
#include "platform/forms/sheet_scroller.h"
#include "returnforms/core/f11_main.h"

// Form 12, Form 12D and MED 1 have one dialog: pages, the addresses of page 1, and the buttons.

namespace {

struct ShortReturn {
  const char* window;
  const char* caption;
  const char* exportName;
  const char* whenMissing;
  // A function and not a number, because the table is set up at program start, while the count can
  // depend on the year that is selected when the window opens.
  int (*pageCount)();
  /// A claim goes from the practice to the local office, names no residence, and takes nothing from the computation.
  bool isClaim = false;
  bool beginsWithAllPages = true;
};

// Gives 8 pages up to 2003, 10 for 2004 alone, and 16 from 2005.
int PagesOfForm12() { return session.CurrentYR1 < 2004 ? 8 : session.CurrentYR1 < 2005 ? 10 : 16; }

const ShortReturn kReturns[] = {
    {.window = "TFrmMed1",
     .caption = "Form MED 1, Health Expenses - Claim for Relief",
     .exportName = "MED1",
     .whenMissing = "MED 1 Module Not Installed",
     .pageCount = [] { return 4; },
     .isClaim = true},
    {.window = "TFrmForm12",
     .caption = "Form 12 - Tax Return (Employees and Pensioners)",
     .exportName = "FORM12",
     .whenMissing = "Form 12 Module Not Installed",
     .pageCount = PagesOfForm12},
    {.window = "TFrmForm12D",
     .caption = "Form 12 - Tax Return  (Directors)",
     .exportName = "FORM12D",
     .whenMissing = "Form 12 Module Not Installed",
     .pageCount = [] { return 12; },
     .beginsWithAllPages = false},
};

class ShortReturnDialog : public ReturnDialog {
 public:
  explicit ShortReturnDialog(const ShortReturn& form) : ReturnDialog(form.caption), form_(form) {}

 protected:
  void FormCreate() override {
    // All exports named in the table are called through the type of FORM12, so each must have that
    // same signature.
    makeReturn_ = Export<decltype(&FORM12)>(form_.exportName);
    if (!makeReturn_) throw std::runtime_error(form_.whenMissing);

    progress_ = new QProgressBar;
    progress_->setObjectName("ProgressBar1");
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new SheetScroller(BuildChoices()), 1);
    if (!form_.isClaim) layout->addWidget(BuildNotice());
    layout->addWidget(progress_);
    layout->addLayout(BuildButtons());
    if (!form_.isClaim) ShowNotice();
  }
  /// The choices are too low to need a bar at their right.
  QSize sizeHint() const override {
    return ReturnDialog::sizeHint() - QSize(style()->pixelMetric(QStyle::PM_ScrollBarExtent), 0);
  }

 private:
  QWidget* BuildChoices() {
    FieldList options{ReturnAddressChoice(), TaxInspectorChoice()};
    // Generate reads this tick only under the same condition, since a claim has no such field.
    if (!form_.isClaim) options.push_back(MainResidenceTick());
    options_ = new FieldSet(nullptr, nullptr, session.CurrentYR1, this);
    auto* choices = new QWidget;
    auto* sides = new QHBoxLayout(choices);
    sides->setContentsMargins(0, 0, 0, 0);
    sides->addWidget(BuildPages("Select Pages :", form_.pageCount(), form_.beginsWithAllPages));
    sides->addWidget(options_->Build(options), 1, Qt::AlignTop);
    // The fields exist only after Build, so the choices are set here. They do not come from the
    // settings: each opening starts with the same ones.
    options_->Put("rgrpReturnAddress", form_.isClaim ? "Practice" : "Client's");
    options_->Put("RGTaxInspec", form_.isClaim ? "Local" : "Collector General");
    return choices;
  }

  QLayout* BuildButtons() {
    QPushButton* generate = MakeButton("BitBtnPreview", "&Generate", [this] { Generate(false); });
    QPushButton* close = MakeButton("bbtnClose", "C&lose", [this] { Close(); });
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(generate);
    buttons->addWidget(MakeButton("BitBtnEmail", "&E-mail", [this] { Generate(true); }));
    buttons->addWidget(close);
    SetDefaultButton(generate);
    SetCancelButton(close);
    return buttons;
  }

  void Generate(bool byEmail) {
    TF11Param param = ChosenParam();
    // The residence is filled in after PrepareRun but still before the export is called, which
    // takes the parameters by pointer.
    PrepareRun(param, byEmail);
    if (!form_.isClaim) {
      param.PrintResidence = options_->Held("CBMainAddress").Logical();
      ShowNotice();
    }
    makeReturn_(&param);
  }

  // Refers to a row of kReturns, which outlives every dialog.
  const ShortReturn& form_;
  decltype(&FORM12) makeReturn_ = nullptr;
};

const bool kRegistered = [] {
  // Registers one window for each row, so a further short return of this kind needs only a new
  // row.
  for (const ShortReturn& form : kReturns)
    RegisterForm(form.window, [&form] { return std::make_unique<ShortReturnDialog>(form); });
  return true;
}();

}  // namespace
