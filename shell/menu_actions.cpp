#include "shell/menu_actions.h"

#include "common/session.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/forms/mdimainwindow.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/rights.h"
#include "windows/entry_form.h"
#include "windows/menu_row.h"

namespace {

bool IsProgram(const QString& target) { return target.endsWith(".exe", Qt::CaseInsensitive); }

// --- What is no window ---

bool RunProgram(const QString& program) {
  const QStringList arguments = program == "FilingReader.exe" ? QStringList{session.CurrentTaxYear} : QStringList{};
  if (StartProgram(program, arguments)) return true;
  ShowMessage(QString("%1 is not installed.").arg(program));
  return false;
}

/// The link is a library of its own. Once loaded it stays, because its windows do.
void OpenAccountsProductionLink() {
  if (session.DBReadOnly) {
    ShowMessage("Cannot use the Accounts Production Link because the database is read-only");
    return;
  }
  using OpenGUI = void (*)(const QString& refNo, const QString& taxYear, const QString& businessName,
                           const QString& businessRef, const QString& periodEnd);
  const auto open =
      reinterpret_cast<OpenGUI>(QLibrary::resolve(QCoreApplication::applicationDirPath() + "/ledgerlink", "OpenGUI"));
  if (!open) {
    ShowMessage("Accounts Production Link not Installed");
    return;
  }
  open(session.CurrentRefNo, session.CurrentTaxYear, session.CurrentBusinessName, session.CurrentBusinessRef,
       DateToText(session.BusinessYearEnd));
}

void TurnSecurityOn() {
  if (!SupervisorCanLogIn()) {
    ShowMessage(
        "Nobody could log in and look after the users. Give a supervisor a password and the right to Maintenance first "
        "(Maintenance, User Rights).");
    return;
  }
  SaveFile(Paths::Resolve("BRENLOW.DLL"), {});
  ShowMessage("Security turned on. Restart the application");
}

/// Registers what runs without a window of its own.
struct Action {
  Action(const char* name, void (*run)()) {
    RegisterForm(name, [run]() -> std::unique_ptr<Form> {
      run();
      return nullptr;
    });
  }
};
const Action kLink("LEDGERLINK.DLL", OpenAccountsProductionLink);
const Action kSecurity("BRENLOW.DLL", TurnSecurityOn);

/// A window is open once: a second one would cover it and go on showing what was.
bool ShowOpenWindow(const QString& className) {
  MdiMainWindow* main = MdiMainWindow::The();
  Form* open = main ? main->OpenWindow(className) : nullptr;
  if (open) main->Activate(open);
  return open;
}

bool OpenWithCompanions(const QString& className, bool inAutoMode) {
  std::unique_ptr<Form> form = MakeForm(className);
  if (!form) return false;
  const auto* entry = dynamic_cast<EntryForm*>(form.get());
  const EntrySpec* spec = entry ? &entry->Spec() : nullptr;
  if (spec && spec->before) spec->before();
  if (!Open(std::move(form))) return false;
  if (spec && spec->after) spec->after(inAutoMode);
  return true;
}

bool Refuse(const QString& text) {
  ShowMessage(text);
  return false;
}

}  // namespace

int FlagOf(const MenuItem& item) {
  int flag = 0;
  if (MenuQuery().IsOpen()) {
    for (const QString& column : item.columns) flag = std::max(flag, MenuQuery().FieldByName(column).Integer());
  }
  return flag;
}

bool IsOfYear(const MenuItem& item) {
  return item.listed.Holds(session.CurrentYR1) && item.valid.Holds(session.CurrentYR1);
}

bool MayRun(const MenuNode& node, const MenuItem& item) {
  const Gate& gate = node.gate;
  if (!HasUserRight(gate.right) || (!item.alsoRight.isEmpty() && !HasUserRight(item.alsoRight))) return false;
  if (!gate.years.Holds(session.CurrentYR1)) return Refuse("Not available for this tax year");
  if (gate.selection != Gate::Nothing && !item.withoutClient) {
    if (!(gate.selection == Gate::Client ? ClientAndYearSelected() : ClientYearAndBusinessSelected())) return false;
  }
  if (!item.marker.isEmpty() && !Paths::HasMarker(item.marker)) return Refuse(item.withoutMarker);
  if (!item.valid.Holds(session.CurrentYR1)) return Refuse(item.otherwise);
  if (item.needsData && FlagOf(item) != 2) {
    ShowError("No Relevant Data on File for this Report");
    return false;
  }
  return true;
}

bool RunItem(const MenuItem& item, bool inAutoMode) {
  if (IsProgram(item.target)) return RunProgram(item.target);
  try {
    return ShowOpenWindow(item.target) || OpenWithCompanions(item.target, inAutoMode);
  } catch (const std::exception& error) {
    ShowError(error.what(), item.caption);
    return false;
  }
}
