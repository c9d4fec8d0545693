/*
 * Shows what will be sent or written for the selected client and year and, on Generate, runs the
 * return in its calculation mode. FormCreate makes the progress bar that Generate later hands on,
 * and nothing runs until the button is pressed.
 */
#include "common/session.h"
#include "frontends/return_param.h"
#include "platform/forms/registry.h"
#include "returnforms/core/f11_main.h"
#include "windows/scope.h"

namespace {

// The first year that gets the text on the calculation service: 2005 does, 2004 gets the one on
// the file. It decides only the note, as Generate passes on the same options for every year.
constexpr int kFirstYearComputed = 2005;

/// Asks the Revenue for their own computation of the selected client's liability.
class TFrmROSComputation : public Form {
 public:
  TFrmROSComputation() : Form("ROS Computation") {}

 protected:
  void FormCreate() override {
    // Comes before the note, whose text depends on the selected year.
    RequireSelection(Scope::ClientYear);
    auto* note = new QLabel(
        session.CurrentYR1 >= kFirstYearComputed
            ? "Generate sends the return to the Revenue's calculation service and shows what they compute. "
              "This does not file the return.\n\n"
              "The boxes for the client's name and for both PPS numbers stay empty. All else is sent: the address, "
              "the client's reference, and every other name in the return, such as those of dependants and of the "
              "people with health expenses."
            : "The Revenue computes returns from 2005 on. For this year Generate only writes the return as a file. "
              "It takes the place of the one from ROS Form 11, without its expression of doubt.");
    note->setWordWrap(true);
    progress_ = new QProgressBar;
    progress_->setObjectName("ProgressBar2");
    QPushButton* generate = MakeButton("BitBtnPreview", "&Generate");
    QPushButton* close = MakeButton("bbtnClose", "C&lose");
    close->setToolTip("Finished Printing Form 11 so close Window");
    // Generate runs within Try because making the return can throw; closing needs no such wrapper.
    connect(generate, &QPushButton::clicked, this, [this] { Try([this] { Generate(); }); });
    connect(close, &QPushButton::clicked, this, &Form::Close);
    SetDefaultButton(generate);
    SetCancelButton(close);

    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(generate);
    buttons->addWidget(close);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(note, 1, Qt::AlignTop);
    layout->addWidget(progress_);
    layout->addLayout(buttons);
    setMinimumSize(460, 150);
  }

 private:
  void Generate() {
    // Read anew at each press, so the return follows the session as it is then.
    TF11Param param = ParamOfSession();
    param.OutputMode = ReturnOutput::Ros;
    param.RosCalculation = true;
    param.PrintResidence = true;
    param.FillSelfAssessment = true;
    // This dialog has no page ticks, so every page is selected.
    param.PageSelected.set();
    param.ProgressBar = ProgressOn(progress_);
    TF11ScheduleFlags flags;
    // The call needs somewhere to put the schedule flags, but this dialog doesn't read them
    // afterwards.
    F11(&param, &flags);
  }

  QProgressBar* progress_ = nullptr;
};
const FormClass<TFrmROSComputation> kClass("TFrmROSComputation");

}  // namespace
