#include "frontends/form11.h"

#include "common/session.h"
#include "common/settings.h"
#include "frontends/supporting_reports.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/forms/sheet_scroller.h"

using namespace fields;

namespace {

const bool kRegistered = [] {
  RegisterForm("TFrmForm11(0)", [] { return TFrmForm11::CreateWithMode(TFrmForm11::Word); });
  RegisterForm("TFrmForm11(1)", [] { return TFrmForm11::CreateWithMode(TFrmForm11::Ros); });
  return true;
}();

const FieldList kOptions{
    Choice("", "Short Notice of Assesment", {"&Yes", "&No"}).Named("rgrpSubmittingComputation"),
    ReturnAddressChoice(),
    Choice("", "Including Expression of Doubt ?", {"Y&es", "N&o"}).Named("rgrpExpreOfDoubt"),
    TaxInspectorChoice(),
    Choice("", "Print forwards or backwards", {"Forward&s", "&Backwards"}).Named("rgrpForwardsBackwards").Until(2001),
    Choice("", "Format", {"Pre-printed Forms", "MS Word Forms"}).Named("RGFormat").Until(2001),
    Tick("", "Section 644A TCA 1997").Named("CB644A"),
    MainResidenceTick(),
};
const QStringList kNotForRos{"rgrpSubmittingComputation",
                             "rgrpReturnAddress",
                             "RGTaxInspec",
                             "rgrpForwardsBackwards",
                             "RGFormat",
                             "CB644A",
                             "CBMainAddress"};

/// An option that PT.INI [FORM11] keeps. One text stands for one choice, anything else for the other.
struct Default {
  const Setting& setting;
  const char* field;
  struct {
    const char* stored;
    const char* choice;
  } one, other;
};
const Default kDefaults[] = {
    {Settings::kDirection, "rgrpForwardsBackwards", {"BACKWARDS", "Backwards"}, {"Forwards", "Forwards"}},
    {Settings::kSubmittingComputation, "rgrpSubmittingComputation", {"YES", "Yes"}, {"NO", "No"}},
    {Settings::kReturnAddress, "rgrpReturnAddress", {"PRACTICE", "Practice"}, {"CLIENT", "Client's"}},
    {Settings::kExpressionOfDoubt, "rgrpExpreOfDoubt", {"YES", "Yes"}, {"NO", "No"}},
    {Settings::kToCollectorGeneral, "RGTaxInspec", {"YES", "Collector General"}, {"NO", "Local"}},
    {Settings::kPreprintedForms, "RGFormat", {"YES", "Pre-printed Forms"}, {"NO", "MS Word Forms"}},
};

}  // namespace

TFrmForm11::TFrmForm11(Mode mode)
    : ReturnDialog((mode == Ros ? "ROS " : "") + (session.CurrentYR1 > 2001
                                                      ? QString("Form 11 %1 Tax Year").arg(session.CurrentYR1)
                                                      : QString("Form 11 2001 Short Tax Year"))),
      mode_(mode) {}

int TFrmForm11::PageCount() const {
  if (session.CurrentYR1 <= 2001) return 10;
  return session.CurrentYR1 < 2004 ? 18 : 22;
}

void TFrmForm11::FormCreate() {
  makeReturn_ = Export<decltype(&F11)>("F11");
  const auto canMake = Export<decltype(&CanMakeF11)>("CanMakeF11");
  if (!makeReturn_ || !canMake) throw std::runtime_error("Form 11 Module Not Installed");
  if (!canMake(session.CurrentTaxYear, mode_ == Ros ? ReturnOutput::Ros : ReturnOutput::Word)) {
    const QString form = mode_ == Ros ? "ROS Form 11" : "Form 11";
    throw std::runtime_error((form + " for " + session.CurrentTaxYear + " is not available yet.").toStdString());
  }

  tabs_ = new QTabWidget;
  auto* layout = new QVBoxLayout(this);
  layout->addWidget(tabs_);
  layout->addWidget(BuildNotice());
  tabs_->addTab(BuildReturn(), mode_ == Ros ? "Revene Online Service" : "Form 11");
  if (mode_ == Word) tabs_->addTab(BuildReports(), "Income Schedules");
  // Enter and Escape press the buttons of the page in front.
  const auto setKeys = [this](int tab) {
    SetDefaultButton(Find<QPushButton>(tab ? "BitBtn2" : "BitBtnPreview"));
    SetCancelButton(Find<QPushButton>(tab ? "BitBtn3" : "bbtnClose"));
  };
  setKeys(0);
  connect(tabs_, &QTabWidget::currentChanged, this, setKeys);
  ReadDefaults();
  ShowWhatIsLacking();
}

void TFrmForm11::ShowWhatIsLacking() {
  if (Param().OutputMode != ReturnOutput::PagesOnly) return ShowNotice();
  ShowNotice({"Choose MS Word Forms to get the return as a document; otherwise Generate only ticks its schedules."});
}

QWidget* TFrmForm11::BuildReturn() {
  options_ = new FieldSet(nullptr, nullptr, session.CurrentYR1, this);
  auto* choices = new QWidget;
  auto* sides = new QHBoxLayout(choices);
  sides->setContentsMargins(0, 0, 0, 0);
  if (mode_ == Word) sides->addWidget(BuildPages("Pages", PageCount()));
  sides->addWidget(options_->Build(kOptions), 1, Qt::AlignTop);
  options_->Show(kNotForRos, mode_ == Word);

  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(MakeButton("BitBtnPreview", "&Generate", [this] { Generate(false); }));
  if (mode_ == Word) buttons->addWidget(MakeButton("BitBtnEmail", "&E-mail", [this] { Generate(true); }));
  buttons->addWidget(MakeButton("BttnSetAsDefault", "Set As Default", [this] { SetAsDefault(); }));
  buttons->addWidget(MakeButton("bbtnClose", "C&lose", [this] { Close(); }));

  auto* sheet = new QWidget;
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new SheetScroller(choices), 1);
  if (mode_ == Ros) {
    progress_ = new QProgressBar;
    progress_->setObjectName("ProgressBar2");
    layout->addWidget(progress_);
  }
  layout->addLayout(buttons);
  return sheet;
}

QWidget* TFrmForm11::BuildReports() {
  auto* panel = new QWidget;
  auto* boxes = new QGridLayout(panel);
  boxes->setContentsMargins(0, 0, 0, 0);
  const int lines = int(SupportingReports().size()) / 2;
  int place = 0;
  for (const SupportingReport& report : SupportingReports()) {
    auto* box = new QCheckBox(report.caption);
    box->setObjectName(report.box);
    box->setEnabled(report.IsBuilt());
    if (!report.IsBuilt()) box->setToolTip("This report is not available yet.");
    reports_.push_back(box);
    if (report.flag == &TF11ScheduleFlags::HomeAlarms) {  // only the return asks for it
      box->setParent(panel);
      box->hide();
      continue;
    }
    boxes->addWidget(box, place % lines, place / lines);
    ++place;
  }
  boxes->setHorizontalSpacing(24);
  boxes->setRowStretch(lines, 1);

  progress_ = new QProgressBar;
  progress_->setObjectName("ProgressBar1");
  auto* buttons = new QHBoxLayout;
  buttons->addStretch();
  buttons->addWidget(MakeButton("BitBtn2", "&Generate", [this] { PrintTicked(); }));
  buttons->addWidget(MakeButton("BitBtn3", "C&lose", [this] { Close(); }));

  auto* sheet = new QWidget;
  auto* layout = new QVBoxLayout(sheet);
  layout->addWidget(new QLabel("Income Schedule Reports"));
  layout->addWidget(new SheetScroller(panel), 1);
  layout->addWidget(progress_);
  layout->addLayout(buttons);
  return sheet;
}

void TFrmForm11::ReadDefaults() {
  options_->Put("CBMainAddress", Settings::kMainAddress.Text() == "Checked");
  for (const Default& option : kDefaults) {
    const QString stored = option.setting.Text().toUpper();
    const bool isAlways = option.field == QString("rgrpSubmittingComputation") && stored == "ALWAYS";
    if (isAlways) options_->Enable({option.field}, false);
    if (stored == option.one.stored || isAlways)
      options_->Put(option.field, option.one.choice);
    else if (option.field != QString("RGFormat") || stored == option.other.stored)
      options_->Put(option.field, option.other.choice);
  }
}

void TFrmForm11::SetAsDefault() {
  Settings::kMainAddress.Write(options_->Held("CBMainAddress").Logical() ? "Checked" : "UnChecked");
  for (const Default& option : kDefaults) {
    const QString choice = options_->Held(option.field).Text();
    // "ALWAYS" is the practice's rule; it bars the choice and stays.
    if (choice.isEmpty() || !options_->Control(option.field)->isEnabled()) continue;
    option.setting.Write(choice == option.one.choice ? option.one.stored : option.other.stored);
  }
}

TF11Param TFrmForm11::Param() const {
  TF11Param param = ChosenParam();
  param.ExpressionOfDoubt = IsChosen("rgrpExpreOfDoubt", "Yes");
  param.PrintResidence = options_->Held("CBMainAddress").Logical();
  param.OutputMode = mode_ == Ros                                                         ? ReturnOutput::Ros
                     : session.CurrentYR1 > 2001 || IsChosen("RGFormat", "MS Word Forms") ? ReturnOutput::Word
                                                                                          : ReturnOutput::PagesOnly;
  param.FillSelfAssessment = mode_ == Word && IsChosen("rgrpSubmittingComputation", "Yes");
  param.PrintDirection = IsChosen("rgrpForwardsBackwards", "Backwards");
  param.ElectionTick = options_->Held("CB644A").Logical();
  for (int page = 1; mode_ == Ros && page <= PageCount(); ++page) param.PageSelected[page] = true;
  return param;
}

void TFrmForm11::Generate(bool byEmail) {
  if (byEmail) options_->Put("RGFormat", "MS Word Forms");
  ShowWhatIsLacking();
  TF11Param param = Param();
  PrepareRun(param, byEmail);
  if (mode_ == Word) tabs_->setCurrentIndex(1);
  TF11ScheduleFlags flags;
  makeReturn_(&param, &flags);
  for (size_t i = 0; i < reports_.size(); ++i) {
    const SupportingReport& report = SupportingReports()[i];
    if (report.flag) reports_[i]->setChecked(flags.*report.flag);
  }
}

void TFrmForm11::PrintTicked() {
  const TMenuRec menu = LoadMenuRec(session.TheClientYear());
  QStringList reports;
  for (size_t i = 0; i < reports_.size(); ++i) {
    const SupportingReport& report = SupportingReports()[i];
    const bool hasData = report.flag != &TF11ScheduleFlags::Covenants || menu.DEEDCOV == 2;
    if (reports_[i]->isChecked() && report.IsBuilt() && hasData) reports += report.Reports();
  }
  reports.removeDuplicates();  // two schedules may share a report
  PrintReports(reports, this);
}
