/*
 * Previews and prints the pages of the older Form 11s through one library export per page, and
 * collects from the printed pages which schedules they refer to. The rows of kForms hold what
 * differs between the years, so one dialog class serves them all. Some options travel as arguments
 * and others through the client's box row, which must be stored before a page is called. Printing
 * fills flags, these tick boxes on the second panel, and that panel prints the reports.
 */
#include "common/box_rows.h"
#include "common/session.h"
#include "common/settings.h"
#include "frontends/form11_options.h"
#include "frontends/plugin_dialog.h"
#include "frontends/supporting_reports.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/forms/sheet_scroller.h"
#include "platform/print/printing.h"
#include "platform/tables/database.h"
#include "returnforms/core/income_left_out.h"

using namespace fields;

namespace {

// kFlags has one row for each of these pages, so the two change together.
constexpr int kPages = 8;
// The longest row of kFlags, that of page 7, has nine names. This bounds both the array in
// PrintOne and the recursion in CallPage, so a longer row needs a higher number.
constexpr size_t kMostFlags = 9;

struct OldForm11 {
  const char* window;
  int yr1;
  const char* notInstalled;
  std::array<const char*, 2> boxRows;  // the first takes the options
  bool hasNumberedExports;             // showform11_3; else ShowF11_99_3 or showform11_p4
  bool takesStationery;                // and from page 6 on the client's status
};
// Open dialogs and the registered functions refer to these rows and do not copy them, so they must
// last as long as the program.
constexpr OldForm11 kForms[] = {
    {"TfrmFORM11_1997_98", 1998, "98-99 Form 11 Module Not Installed", {"FORM11_1", "FORM11_2"}, true, false},
    {"TfrmFORM11_1999_00", 1999, "99-00 Form 11 Module Not Installed", {"F11199", "F11299"}, false, false},
    {"TfrmFORM11_2000_01", 2000, "00-01 Form 11 Module Not Installed", {"F11199", "F11299"}, false, true}};

/// The boxes that the flags of each page tick, in the order of its export.
const QStringList kFlags[kPages] = {
    {},
    {"TPV"},
    {"Distribution", "Covenant", "PatRoy", "ITI", "ANN", "UntaxedInState", "LandProperty"},
    {"Other", "Bik", "ExpinEmp", "Employments"},
    {"Rpn", "Oc", "Gb"},
    {"Bik", "IPF", "Ra", "Aei", "Och", "Dc"},
    {"IncomeSummary", "INV", "PHI", "Schools", "Gifts", "College", "All", "Dep", "ALC"},
    {"Giftsinherit", "CGT", "Employments", "Alarm", "All"}};
/// Two pages have a flag for these, so that neither may take the other's tick away.
const QStringList kOfTwoPages{"Bik", "Employments", "All"};
/// Forms before these years have neither flag nor box.
const std::map<QString, int> kFirstYear{{"ANN", 1999}, {"IncomeSummary", 2000}, {"Giftsinherit", 2000}};
// PrintSchedules walks this list, so it decides the order of the reports, whatever page ticked
// them.
const QStringList kOrderOfReports{"Distribution", "LandProperty", "UntaxedInState",
                                  "TPV",          "Aei",          "INV",
                                  "PHI",          "Other",        "Oc",
                                  "Gb",           "CGT",          "ITI",
                                  "ALC",          "PatRoy",       "Covenant",
                                  "All",          "Employments",  "Bik",
                                  "ExpinEmp",     "Rpn",          "Dc",
                                  "Och",          "Ra",           "IPF",
                                  "College",      "Gifts",        "Schools",
                                  "Dep",          "ANN",          "Giftsinherit",
                                  "IncomeSummary"};

// The prefix is also cut off again in BuildReports, by the length of BoxOf(""), so it can be
// changed here alone as long as the boxes bear it.
QString BoxOf(const QString& schedule) { return "CheckBox" + schedule; }

FieldList Options() {
  QStringList pages;
  // Preview takes the page number from the text after the space, so the captions must keep the
  // form "Page 3".
  for (int page = 1; page <= kPages; ++page) pages << QString("Page %1").arg(page);
  return {ReturnAddressChoice(),
          DirectionChoice(),
          ComputationChoice("Submitting Computation ?"),
          DoubtChoice(),
          Tick("", "Pre-printed Forms").Named("CheckBoxPrePrintedForms"),
          Pick("", "Select Page Preview", AsShown(pages)).Named("rgrpPageToPreview")};
}

// The index is ignored. It is there so that expanding a pack of indices yields one bool& for each
// flag in a signature.
template <size_t>
using Flag = bool&;

/// Previews and prints Form 11 of 1998-99, 1999-00 or 2000-01, and then the schedules that it refers to.
class OldForm11Dialog : public PluginDialog {
 public:
  // Only the last two digits of the second year are shown: 1999 gives 2000 and so "1999/00".
  explicit OldForm11Dialog(const OldForm11& form)
      : PluginDialog(QString("Form 11 Tax Year %1/%2").arg(form.yr1).arg(QString::number(form.yr1 + 1).right(2))),
        form_(form) {}

 private:
  void FormCreate() override {
    // The name comes from the first year, such as yearform1998. The library is loaded before
    // anything is built, as each page call depends on it.
    LoadLibrary(QString("yearform%1").arg(form_.yr1), form_.notInstalled);
    BuildFileMenu();
    panels_ = new QStackedWidget;
    panels_->addWidget(BuildReturn());
    panels_->addWidget(BuildReports());
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(BuildClient());
    layout->addWidget(panels_, 1);
    layout->addWidget(BuildNotice());
    // The options and both panels must exist by now: ReadOptions fills the fields, and ShowPanel
    // looks up buttons on either panel.
    ReadOptions();
    ShowWhatIsLeftOut();
    ShowPanel(false);
  }

  static QWidget* Panel(const char* name, QWidget* contents, const QList<QPushButton*>& buttons) {
    auto* panel = new QWidget;
    panel->setObjectName(name);
    auto* layout = new QVBoxLayout(panel);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(new SheetScroller(contents), 1);
    auto* line = new QHBoxLayout;
    line->addStretch();
    for (QPushButton* button : buttons) line->addWidget(button);
    layout->addLayout(line);
    return panel;
  }

  QWidget* BuildReturn() {
    options_ = new FieldSet(nullptr, nullptr, form_.yr1, this);
    auto* choices = new QWidget;
    auto* sides = new QHBoxLayout(choices);
    sides->setContentsMargins(0, 0, 0, 0);
    sides->addWidget(BuildPageBoxes(kPages));
    sides->addWidget(options_->Build(Options()), 1, Qt::AlignTop);
    return Panel("pnlreturnforms", choices,
                 {MakeButton("bbtnPreview", "P&review", [this] { Preview(); }),
                  MakeButton("BitBtn1", "&Print", [this] { Print(); }),
                  MakeButton("BitBtn2", "&Select", [this] { SelectClient(); }),
                  MakeButton("bbtnClose", "C&lose", [this] { Close(); })});
  }

  QWidget* BuildReports() {
    auto* group = new QGroupBox("Income Schedule Reports");
    // Leaves out the boxes of schedules that this year's form does not have. "CheckBoxANN" is cut
    // to "ANN", which Has refuses for 1998.
    schedules_ = new ScheduleBoxes(
        [this](const SupportingReport& report) { return Has(QString(report.box).mid(BoxOf("").size())); });
    (new QVBoxLayout(group))->addWidget(schedules_);
    return Panel("pnlReports", group,
                 {MakeButton("BitBtnPrintReports", "&Print", [this] { PrintSchedules(); }),
                  MakeButton("BitBtnCloseReports", "C&ancel", [this] { ShowPanel(false); }),
                  MakeButton("BitBtn4", "C&lose", [this] { Close(); })});
  }

  void ReadOptions() {
    ReadForm11Defaults(*options_,
                       {"rgrpForwardsBackwards", "rgrpSubmittingComputation", "rgrpReturnAddress", "rgrpExpreOfDoubt"});
    options_->Put("rgrpPageToPreview", "Page 1");
    // Only the form of 2000-01 takes stationery, and only where the marker file exists. Otherwise
    // the tick is hidden and also cleared, so that IsPrePrinted gives false whatever the setting
    // says.
    const bool hasStationery = form_.takesStationery && Paths::HasMarker("PreStock.dll");
    options_->Show({"CheckBoxPrePrintedForms"}, hasStationery);
    options_->Put("CheckBoxPrePrintedForms", hasStationery && Settings::kPreprintedForms.Is("YES"));
    // Connected after the tick has been set, so that loading it cannot write the setting back.
    // From then on each change is kept at once, unless the database is read-only.
    connect(options_, &FieldSet::Changed, this, [this](const QString& name) {
      if (name == "CheckBoxPrePrintedForms" && !session.DBReadOnly)
        Try([this] { Settings::kPreprintedForms.Write(IsPrePrinted() ? "YES" : "NO"); });
    });
  }

  /// In the window and not in a message, which would come again with every page that is previewed.
  void ShowWhatIsLeftOut() {
    ShowNotice(NoticeOfIncomeLeftOut(IncomeReturn::Form11, session.TheClientYear()).split('\n', Qt::SkipEmptyParts));
  }

  // The bool doubles as the index of the panel: false is the return, added first, and true the
  // reports. Enter and Escape follow the panel in front, and Escape on the reports goes back
  // instead of closing.
  void ShowPanel(bool reports) {
    panels_->setCurrentIndex(reports);
    EnablePrinting(!reports);
    SetDefaultButton(Find<QPushButton>(reports ? "BitBtnPrintReports" : "bbtnPreview"));
    SetCancelButton(Find<QPushButton>(reports ? "BitBtnCloseReports" : "bbtnClose"));
  }

  // A schedule without an entry in kFirstYear belongs to every form. "ANN" has 1999, so it is
  // there for 1999 and 2000 but not for 1998.
  bool Has(const QString& schedule) const {
    return !kFirstYear.contains(schedule) || kFirstYear.at(schedule) <= form_.yr1;
  }
  bool IsPrePrinted() const { return options_->Held("CheckBoxPrePrintedForms").Logical(); }

  /// The pages read them from the client's box row.
  void RecordOptions() {
    // Preview and Print therefore call this before the first page; otherwise a page would show the
    // options of an earlier run.
    DatabaseAt(session.DBConnectStr)->Together([this] {
      StoreBoxes(session.TheClientYear(), form_.boxRows[0],
                 {{"EXPREDOUBT", IsChosen("rgrpExpreOfDoubt", "Yes")},
                  {"SUBCOMP", IsChosen("rgrpSubmittingComputation", "Yes")}});
      StoreBoxes(session.TheClientYear(), form_.boxRows[1], {});
    });
  }

  // The names must match the exports letter by letter. Showing page 4 asks for showform11_4 in the
  // form of 1998-99 and for showform11_p4 in the later ones, where page 3 is ShowF11_99_3.
  QString ExportOf(int page, bool isShown) const {
    if (form_.hasNumberedExports) return QString(isShown ? "showform11_%1" : "printform11_%1").arg(page);
    if (page == 1 || page == 3 || page == 6 || page == 8)
      return QString(isShown ? "ShowF11_99_%1" : "PrintF11_99_%1").arg(page);
    return QString(isShown ? "showform11_p%1" : "printform11_p%1").arg(page);
  }

  /// Calls a page's export, which has an argument for each of `count` flags.
  template <size_t... I>
  void CallPage(int page, quint8 preview, [[maybe_unused]] bool* flags, [[maybe_unused]] size_t count) {
    // Turns the count known at run time into a pack of indices known at compile time. Each step
    // adds the next index until there are `count` of them: 3 flags end with 0, 1, 2 and so pass
    // flags[0] to flags[2]. The outer test stops the compiler from making ever longer packs.
    if constexpr (sizeof...(I) < kMostFlags) {
      if (sizeof...(I) < count) return CallPage<I..., sizeof...(I)>(page, preview, flags, count);
    }
    const QString name = ExportOf(page, preview == kPreview), refNo = session.CurrentRefNo;
    // Becomes 1 for the client's address and 0 for any other choice.
    const int address = IsChosen("rgrpReturnAddress", "Client's");
    // The types are spelled out because they must be those of the export itself; the compiler
    // cannot check them against a name looked up at run time. Page 1 has the address and no flags.
    // Elsewhere the flags come before the printer, and in 2000-01 the client's status comes before
    // the flags from page 6 on.
    if (page == 1 && form_.takesStationery)
      Call<int, const QString&, quint8, int, bool>(name, kPrinter, refNo, preview, address, IsPrePrinted());
    else if (page == 1)
      Call<int, const QString&, quint8, int>(name, kPrinter, refNo, preview, address);
    else if (!form_.takesStationery)
      Call<Flag<I>..., int, const QString&, quint8>(name, flags[I]..., kPrinter, refNo, preview);
    else if (page < 6)
      Call<Flag<I>..., int, const QString&, quint8, bool>(name, flags[I]..., kPrinter, refNo, preview, IsPrePrinted());
    else
      Call<const TMarStatRec&, Flag<I>..., int, const QString&, quint8, bool>(name, session.CurrentMarStat, flags[I]...,
                                                                              kPrinter, refNo, preview, IsPrePrinted());
  }

  void Preview() override {
    ShowWhatIsLeftOut();
    RecordOptions();
    // "Page 3" gives 3. The exports that show a page take no flags, so the pack stays empty, the
    // null pointer is not read, and a preview leaves the ticks alone.
    CallPage(options_->Held("rgrpPageToPreview").Text().section(' ', 1).toInt(), kPreview, nullptr, 0);
  }

  void PrintOne(int page) {
    QStringList schedules = kFlags[page - 1];
    // An older export has no argument for a schedule that came later, so the name must go before
    // the flags are counted. Page 3 has seven names, but six in 1998: without "ANN",
    // "UntaxedInState" moves from flag 5 to flag 4.
    schedules.removeIf([this](const QString& schedule) { return !Has(schedule); });
    bool flags[kMostFlags] = {};
    CallPage(page, kPrint, flags, schedules.size());
    for (qsizetype i = 0; i < schedules.size(); ++i) {
      // A schedule of a single page follows its flag both ways. For one of two pages only a set
      // flag counts: if page 4 ticks "Bik" and page 6 does not report it, the tick stays.
      if (flags[i] || !kOfTwoPages.contains(schedules[i])) schedules_->Box(BoxOf(schedules[i]))->setChecked(flags[i]);
    }
  }

  void Print() override {
    ShowWhatIsLeftOut();
    std::vector<int> pages = TickedPages();
    // Only the order of the calls changes: pages 1, 3 and 6 are printed as 6, 3, 1.
    if (IsChosen("rgrpForwardsBackwards", "Backwards")) std::ranges::reverse(pages);
    if (pages.empty())
      ShowMessage("No Pages Selected");
    else
      RecordOptions();
    // Without pages, or when no printer is chosen, nothing is printed, but the schedules still
    // come up, so they can be ticked by hand and printed on their own.
    if (!pages.empty() && ChoosePrinter(this)) {
      // The batch is opened before the first page and printed after the last, so it spans all the
      // page calls.
      PrintBatch batch(windowTitle());
      for (const int page : pages) PrintOne(page);
      batch.Print();
    }
    ShowPanel(true);
  }

  void PrintSchedules() {
    QStringList reports;
    for (const QString& schedule : kOrderOfReports) reports += schedules_->ReportsIfTicked(BoxOf(schedule));
    reports.removeDuplicates();  // two schedules may share a report
    PrintReports(reports, this);
    ShowPanel(false);
  }

  const OldForm11& form_;
  QStackedWidget* panels_ = nullptr;
  ScheduleBoxes* schedules_ = nullptr;
};

const bool kRegistered = [] {
  // Each row becomes a window of its own. The lambda may hold a reference to the row because
  // kForms is static.
  for (const OldForm11& form : kForms)
    RegisterForm(form.window, [&form] { return std::make_unique<OldForm11Dialog>(form); });
  return true;
}();

}  // namespace
