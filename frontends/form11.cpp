/*
 * Gathers the choices for a Form 11, hands them as one TF11Param to an exported function, and
 * turns the schedule flags that come back into ticks on a second tab, from which the supporting
 * reports are printed. Word mode has page boxes and that second tab; Ros mode has neither, and
 * asks for all pages. FormCreate must find the exports first, then build the tabs, and only then
 * read the defaults, because these are put into fields that have to exist. Param reads the choices
 * both for the notice and for the run, so the two agree.
 */
#include "frontends/form11.h"

#include "common/session.h"
#include "common/settings.h"
#include "frontends/form11_options.h"
#include "frontends/supporting_reports.h"
#include "platform/forms/messages.h"
#include "platform/forms/page_tabs.h"
#include "platform/forms/registry.h"
#include "platform/forms/sheet_scroller.h"

using namespace fields;

namespace {

// Runs before main, as the initialiser of a static. The number in the window's name selects the
// mode, so one class serves both windows.
const bool kRegistered = [] {
  RegisterForm("TFrmForm11(0)", [] { return TFrmForm11::CreateWithMode(TFrmForm11::Word); });
  RegisterForm("TFrmForm11(1)", [] { return TFrmForm11::CreateWithMode(TFrmForm11::Ros); });
  return true;
}();

const FieldList kOptions{
    ComputationChoice("Short Notice of Assesment"),
    ReturnAddressChoice(),
    DoubtChoice(),
    TaxInspectorChoice(),
    DirectionChoice().Until(2001),
    Choice("", "Format", {"Pre-printed Forms", "MS Word Forms"}).Named("RGFormat").Until(2001),
    Tick("", "Section 644A TCA 1997").Named("CB644A"),
    MainResidenceTick(),
};
// These fields are built in both modes and only hidden for Ros, so Param can read them by name
// either way. The expression of doubt is the one choice that stays in view there.
const QStringList kNotForRos{"rgrpSubmittingComputation",
                             "rgrpReturnAddress",
                             "RGTaxInspec",
                             "rgrpForwardsBackwards",
                             "RGFormat",
                             "CB644A",
                             "CBMainAddress"};

// Only choices that the shared table of defaults knows can stand here. CBMainAddress has a setting
// of its own, and CB644A is not kept at all.
const QStringList kKeptOptions{"rgrpForwardsBackwards", "rgrpSubmittingComputation",
                               "rgrpReturnAddress",     "rgrpExpreOfDoubt",
                               "RGTaxInspec",           "RGFormat"};

}  // namespace

TFrmForm11::TFrmForm11(Mode mode)
    : ReturnDialog((mode == Ros ? "ROS " : "") + (session.CurrentYR1 > 2001
                                                      ? QString("Form 11 %1 Tax Year").arg(session.CurrentYR1)
                                                      : QString("Form 11 2001 Short Tax Year"))),
      mode_(mode) {}

// Gives 10 pages up to 2001, 18 for 2002 and 2003, and 22 from 2004. Both the page boxes and the
// pages that Param selects for Ros depend on it.
int TFrmForm11::PageCount() const {
  if (session.CurrentYR1 <= 2001) return 10;
  return session.CurrentYR1 < 2004 ? 18 : 22;
}

void TFrmForm11::FormCreate() {
  makeReturn_ = Export<decltype(&F11)>("F11");
  const auto canMake = Export<decltype(&CanMakeF11)>("CanMakeF11");
  // Both exports are checked before any widget is made, so a failure leaves nothing half built and
  // makeReturn_ is set whenever Generate can be pressed.
  if (!makeReturn_ || !canMake) throw std::runtime_error("Form 11 Module Not Installed");
  if (!canMake(session.CurrentTaxYear, mode_ == Ros ? ReturnOutput::Ros : ReturnOutput::Word)) {
    const QString form = mode_ == Ros ? "ROS Form 11" : "Form 11";
    throw std::runtime_error((form + " for " + session.CurrentTaxYear + " is not available yet.").toStdString());
  }

  tabs_ = new PageTabs;
  auto* layout = new QVBoxLayout(this);
  layout->addWidget(tabs_);
  layout->addWidget(BuildNotice());
  tabs_->addTab(BuildReturn(), mode_ == Ros ? "Revene Online Service" : "Form 11");
  if (mode_ == Word) tabs_->addTab(BuildReports(), "Income Schedules");
  // Enter and Escape press the buttons of the page in front.
  const auto setKeys = [this](int tab) {
    // Tab 0 is the return, any other the schedules. Ros mode has tab 0 only, so the buttons that
    // BuildReports makes are not looked for there.
    SetDefaultButton(Find<QPushButton>(tab ? "BitBtn2" : "BitBtnPreview"));
    SetCancelButton(Find<QPushButton>(tab ? "BitBtn3" : "bbtnClose"));
  };
  // The first tab became current while it was added, before the signal was connected, so its keys
  // have to be set by hand.
  setKeys(0);
  connect(tabs_, &QTabWidget::currentChanged, this, setKeys);
  ReadDefaults();
  ShowWhatIsLacking();
}

// Only Word mode up to 2001 can give PagesOnly, when the format is not MS Word Forms. This relies
// on Param and so on options_, which is why FormCreate calls it last.
void TFrmForm11::ShowWhatIsLacking() {
  if (Param().OutputMode != ReturnOutput::PagesOnly) return ShowNotice();
  ShowNotice({"Choose MS Word Forms to get the return as a document; otherwise Generate only ticks its schedules."});
}

QWidget* TFrmForm11::BuildReturn() {
  options_ = new FieldSet(nullptr, nullptr, session.CurrentYR1, this);
  auto* choices = new QWidget;
  auto* sides = new QHBoxLayout(choices);
  sides->setContentsMargins(0, 0, 0, 0);
  // Without these boxes Ros mode has no pages to read from the window; Param selects them all
  // instead.
  if (mode_ == Word) sides->addWidget(BuildPages("Pages", PageCount()));
  sides->addWidget(options_->Build(kOptions), 1, Qt::AlignTop);
  options_->Show(kNotForRos, mode_ == Word);

  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(MakeButton("BitBtnPreview", "&Generate", [this] { Generate(false); }));
  if (mode_ == Word) buttons->addWidget(MakeButton("BitBtnEmail", "&E-mail", [this] { Generate(true); }));
  QPushButton* setAsDefault = MakeButton("BttnSetAsDefault", "Set As Default", [this] { SetAsDefault(); });
  setAsDefault->setEnabled(!session.DBReadOnly);
  buttons->addWidget(setAsDefault);
  buttons->addWidget(MakeButton("bbtnClose", "C&lose", [this] { Close(); }));

  auto* sheet = new QWidget;
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new SheetScroller(choices), 1);
  if (mode_ == Ros) {
    // Each mode makes just one bar for progress_. In Word mode BuildReports makes it, because
    // Generate turns to that tab before the run.
    progress_ = new QProgressBar;
    progress_->setObjectName("ProgressBar2");
    layout->addWidget(progress_);
  }
  layout->addLayout(buttons);
  return sheet;
}

QWidget* TFrmForm11::BuildReports() {
  // Made in Word mode only, so schedules_ stays null for Ros and must not be used there.
  schedules_ = new ScheduleBoxes;
  progress_ = new QProgressBar;
  progress_->setObjectName("ProgressBar1");
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(MakeButton("BitBtn2", "&Generate", [this] { PrintTicked(); }));
  buttons->addWidget(MakeButton("BitBtn3", "C&lose", [this] { Close(); }));

  auto* sheet = new QWidget;
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new QLabel("Income Schedule Reports"));
  layout->addWidget(new SheetScroller(schedules_), 1);
  layout->addWidget(progress_);
  layout->addLayout(buttons);
  return sheet;
}

void TFrmForm11::ReadDefaults() {
  // The comparison is exact: any text but "Checked", an empty one included, takes the tick away.
  // SetAsDefault writes the same spelling.
  options_->Put("CBMainAddress", Settings::kMainAddress.Text() == "Checked");
  ReadForm11Defaults(*options_, kKeptOptions);
}

void TFrmForm11::SetAsDefault() {
  Settings::kMainAddress.Write(options_->Held("CBMainAddress").Logical() ? "Checked" : "UnChecked");
  WriteForm11Defaults(*options_, kKeptOptions);
}

// Starts from what ReturnDialog reads and adds what Form 11 alone has. It changes nothing in the
// window, so it can be called at any time once the options are built.
TF11Param TFrmForm11::Param() const {
  TF11Param param = ChosenParam();
  param.ExpressionOfDoubt = IsChosen("rgrpExpreOfDoubt", "Yes");
  param.PrintResidence = options_->Held("CBMainAddress").Logical();
  // Ros mode wins over everything. In Word mode 2003 gives Word without a look at RGFormat, while
  // for 2001 the choice decides between Word and PagesOnly.
  param.OutputMode = mode_ == Ros                                                         ? ReturnOutput::Ros
                     : session.CurrentYR1 > 2001 || IsChosen("RGFormat", "MS Word Forms") ? ReturnOutput::Word
                                                                                          : ReturnOutput::PagesOnly;
  // The mode is tested too, because the hidden choice may still hold "Yes" from the defaults in
  // Ros mode.
  param.FillSelfAssessment = mode_ == Word && IsChosen("rgrpSubmittingComputation", "Yes");
  param.PrintDirection = IsChosen("rgrpForwardsBackwards", "Backwards");
  param.ElectionTick = options_->Held("CB644A").Logical();
  // Pages count from 1. In Word mode the loop ends at once and the pages that were chosen stand:
  // for 2004 in Ros mode it selects 1 to 22.
  for (int page = 1; mode_ == Ros && page <= PageCount(); ++page) param.PageSelected[page] = true;
  return param;
}

void TFrmForm11::Generate(bool byEmail) {
  // An e-mail needs a document. The format is set before the notice and the parameters are worked
  // out, or both would still follow the old choice.
  if (byEmail) options_->Put("RGFormat", "MS Word Forms");
  ShowWhatIsLacking();
  TF11Param param = Param();
  PrepareRun(param, byEmail);
  // Brings the tab with the progress bar and the schedule boxes to the front before the run
  // starts.
  if (mode_ == Word) tabs_->setCurrentIndex(1);
  TF11ScheduleFlags flags;
  makeReturn_(&param, &flags);
  if (mode_ == Ros) return;  // a file has no schedules
  for (const SupportingReport& report : SupportingReports()) {
    // A flag sets its box both ways, so a new run also removes ticks that no longer apply. Reports
    // without a flag keep the tick that the user gave them.
    if (report.flag) schedules_->Box(report.box)->setChecked(flags.*report.flag);
  }
}

// Prints by the boxes as they stand now, so ticks that the user changed after Generate count.
void TFrmForm11::PrintTicked() {
  const TMenuRec menu = LoadMenuRec(session.TheClientYear());
  QStringList reports;
  for (const SupportingReport& report : SupportingReports()) {
    // Covenants need more than a tick: with DEEDCOV at 1, for example, the report is left out even
    // when its box is ticked. Every other report depends on its box alone.
    const bool hasData = report.flag != &TF11ScheduleFlags::Covenants || menu.DEEDCOV == 2;
    if (hasData) reports += schedules_->ReportsIfTicked(report.box);
  }
  reports.removeDuplicates();  // two schedules may share a report
  PrintReports(reports, this);
}
