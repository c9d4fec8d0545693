/*
 * Makes one return from start to end for each export. The exports hand a fixed Run and the
 * caller's parameters to MakeReturn, which opens the return data, produces the selected pages,
 * tells the user what is missing or left out, and then writes the output. The pages collect their
 * schedule flags and notices in one TF11ScheduleFlags on the way. ROS files come from generators
 * that have registered themselves by tax year.
 */
#include "returnforms/core/f11_main.h"

#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "returnforms/core/assembly.h"
#include "returnforms/core/income_left_out.h"
#include "returnforms/core/missing_rates.h"
#include "returnforms/core/return_pages.h"

namespace {

struct Run {
  ReturnForm form;
  const char* name;  // of the document
  int pages;
  std::set<int> steps;     // the progress bar moves after these pages
  bool alwaysWord = true;  // whatever output the block asks for
};

const Run kForm11{ReturnForm::Form11, "Form-11", 22, {1, 2, 3, 4, 5, 6, 7, 8, 9, 22}, false};
const Run kForm12{ReturnForm::Form12, "FORM-12", 16, {2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 13, 15, 16}, false};
const Run kForm12D{ReturnForm::Form12D, "FORM-12D", 12, {1, 2, 3, 4, 5, 6, 7, 12}};
const Run kMed1{ReturnForm::Med1, "MED-1", 4, {1, 2, 4}};

// The map is built at its first use, because a generator may register from another file's static
// object before the statics here are set up.
std::map<QString, void (*)()>& RosGenerators() {
  static std::map<QString, void (*)()> generators;
  return generators;
}

void WriteRosFile() {
  const auto found = RosGenerators().find(ReturnParam.TaxYear);
  if (found == RosGenerators().end()) return ShowMessage("ROS only works for 2002 and subsequent tax years");
  found->second();
}

void TellOfMissingExchangeRates() {
  const QStringList countries = CountriesWithoutExchangeRate();
  if (countries.isEmpty()) return;
  const bool isFile = ReturnParam.OutputMode == ReturnOutput::Ros;
  ShowMessage("No exchange rate is on file for: " + countries.join(", ") +
              ". The return shows the amounts from there as if they were euro" +
              (isFile ? ", but leaves out those of life policies and EU funds." : "."));
}

/// Also of what the pages have to tell.
void TellOfIncomeLeftOut(ReturnForm form, QStringList notices) {
  // The form is tested before the output, so only Form 11 can count as a ROS file here.
  const IncomeReturn made = form == ReturnForm::Form12                    ? IncomeReturn::Form12
                            : form == ReturnForm::Form12D                 ? IncomeReturn::Form12D
                            : ReturnParam.OutputMode == ReturnOutput::Ros ? IncomeReturn::RosFile
                                                                          : IncomeReturn::Form11;
  notices.prepend(NoticeOfIncomeLeftOut(made, ReturnParam.TheClientYear()));
  notices.removeAll("");
  if (!notices.isEmpty()) ShowMessage(notices.join('\n'));
}

// Takes the parameters by value, so that the changes to the output and the pages below don't reach
// the caller's block.
TF11ScheduleFlags MakeReturn(const Run& run, TF11Param param) {
  static bool running = false;
  // Thrown before the guard exists, so a refused second call neither closes the data of the first
  // run nor clears its mark.
  if (running) throw std::runtime_error("Another return is being made. Please wait until it is finished.");
  if (run.alwaysWord) param.OutputMode = ReturnOutput::Word;
  // A file at this path turns Word output into the merge text, but not for the forms that are
  // always made in Word.
  if (param.OutputMode == ReturnOutput::Word && !run.alwaysWord && QFile::exists(Paths::Resolve("c:\\debugsql"))) {
    param.OutputMode = ReturnOutput::Text;
  }
  // The ROS file is written from the data and not from pages, so the loop below produces none.
  if (param.OutputMode == ReturnOutput::Ros) param.PageSelected.reset();
  const auto progress = [&](ReturnProgress what) {
    if (param.ProgressBar) param.ProgressBar(what);
  };

  running = true;
  // Set up before the data are opened, so that a failure in opening, in a page or in the output
  // also closes them and allows the next run.
  const auto close = qScopeGuard([&] {
    CloseReturnData();
    running = false;
    progress(ReturnProgress::Reset);
  });
  OpenReturnData(param);
  TF11ScheduleFlags flags;
  for (int page = 1; page <= run.pages; ++page) {
    const ReturnPage* found = param.PageSelected[page] ? FindPage(run.form, page, param.TaxYear) : nullptr;
    if (found) ProducePage(*found, flags);
    // Pages that are not selected or not found move the bar too, so a Form 11 run makes 10 steps
    // whatever the choice.
    if (run.steps.contains(page)) progress(ReturnProgress::Step);
  }
  // Before the return opens, which would cover the messages.
  if (param.OutputMode != ReturnOutput::PagesOnly && run.form != ReturnForm::Med1) {
    TellOfMissingExchangeRates();
    TellOfIncomeLeftOut(run.form, flags.notices);
  }
  // The output comes last but still inside the guard, as the generators read the open return data.
  if (param.OutputMode == ReturnOutput::Ros && run.form == ReturnForm::Form11) WriteRosFile();
  if (param.OutputMode == ReturnOutput::Word) AssembleReturnDocument(run.name);
  if (param.OutputMode == ReturnOutput::Text) AssembleReturnText();
  return flags;
}

}  // namespace

// Both pointers must be valid. After an error the caller's flags are as they were, since they are
// assigned only when the run has ended.
void F11(const TF11Param* param, TF11ScheduleFlags* flags) { *flags = MakeReturn(kForm11, *param); }
bool CanMakeF11(const QString& taxYear, ReturnOutput output) {
  if (output == ReturnOutput::Ros) return RosGenerators().contains(taxYear);
  return std::ranges::any_of(RegisteredPages(), [&](const ReturnPage& page) {
    return page.form == ReturnForm::Form11 && page.year == taxYear;
  });
}
void FORM12(const TF11Param* param) { MakeReturn(kForm12, *param); }
void FORM12D(const TF11Param* param) { MakeReturn(kForm12D, *param); }
void MED1(const TF11Param* param) { MakeReturn(kMed1, *param); }
void Test() { ShowMessage("The return library is installed."); }

RegisterRosGenerator::RegisterRosGenerator(const QStringList& years, void (*generate)()) {
  // A later registration for the same year replaces the earlier one.
  for (const QString& year : years) RosGenerators()[year] = generate;
}
