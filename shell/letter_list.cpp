/*
 * Lists the letter templates and starts the work on them through TheLetterFunctions, which another
 * part of the program fills in. Merge and the menu's Add and Edit go through Run, which checks the
 * tax year, shows errors and lists the folder again. The checked one of the two menu choices,
 * Current Client or Batch, decides for whom Merge writes.
 */
#include "shell/letter_list.h"

#include "common/session.h"
#include "common/settings.h"
#include "platform/files/paths.h"
#include "platform/forms/icons.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/rights.h"
#include "windows/small_dialogs.h"

LetterFunctions& TheLetterFunctions() {
  // Created on the first call, so it can be filled in from anywhere at any time. Calling a
  // function that is still empty throws std::bad_function_call, which Run shows as an error.
  static LetterFunctions functions;
  return functions;
}

LetterList::LetterList(const QString& right)
    : forCurrentClient_(new QAction("&Current Client", this)), forBatch_(new QAction("&Batch", this)) {
  auto* whom = new QActionGroup(this);
  for (QAction* choice : {forCurrentClient_, forBatch_}) {
    choice->setCheckable(true);
    whom->addAction(choice);
  }
  forCurrentClient_->setChecked(true);
  // `triggered` comes from the user's choice and not from setChecked. By then Batch is already
  // checked, so without the right or a batch the check goes back, and the group unchecks Batch.
  connect(forBatch_, &QAction::triggered, this, [this, right] {
    const bool mayPick = HasUserRight(right);
    if (mayPick) OpenModalForm("TFrmSelectBatch");
    if (!mayPick || session.SelectedBatch.isEmpty()) forCurrentClient_->setChecked(true);
  });

  const auto add = [this, right](const QString& text, std::function<void()> step) {
    auto* action = new QAction(text, this);
    // The right is looked up at each click, so a change of user counts at once.
    connect(action, &QAction::triggered, this, [right, step] {
      if (HasUserRight(right)) step();
    });
    addAction(action);
  };
  setContextMenuPolicy(Qt::ActionsContextMenu);
  add("&Add", [this] { Run([](const QString&) { TheLetterFunctions().NewTemplate(); }, false); });
  add("&Edit", [this] { Run([](const QString& letter) { TheLetterFunctions().EditTemplate(letter); }, true); });
  add("&Set Signature", [] { ChangeSetting("Signature", Settings::kSignature); });
  auto* separator = new QAction(this);
  separator->setSeparator(true);
  addActions({separator, forCurrentClient_, forBatch_});
}

void LetterList::showEvent(QShowEvent* event) {
  ListTemplates();
  QListWidget::showEvent(event);
}

void LetterList::ListTemplates() {
  const QString selected = currentItem() ? currentItem()->text() : QString();
  clear();
  for (const QString& name : QDir(Paths::Resolve("letters")).entryList({"*.doc"}, QDir::Files, QDir::Name)) {
    auto* line = new QListWidgetItem(Icon("view"), name, this);
    // The first file is chosen to begin with, as count() is 1 just after it is added; the earlier
    // selection replaces it if that file still exists.
    if (name == selected || count() == 1) setCurrentItem(line);
  }
}

void LetterList::Merge() {
  Run(
      [this](const QString& letter) {
        TheLetterFunctions().Merge(letter, forBatch_->isChecked() ? session.SelectedBatch : QString());
      },
      true);
}

void LetterList::Run(const std::function<void(const QString&)>& step, bool needsLetter) {
  if (needsLetter && !currentItem()) return;
  if (session.CurrentTaxYear.isEmpty()) {
    ShowMessage("Year not selected.");
    return;
  }
  try {
    step(currentItem() ? currentItem()->text() : QString());
  } catch (const std::exception& error) {
    ShowError(error.what(), "Letters");
  }
  // Done after a failure too, since the step may have added files before it threw.
  ListTemplates();
}
