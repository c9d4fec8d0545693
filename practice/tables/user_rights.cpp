/*
 * Maintains the users in ACCESS: their names, passwords, portfolios and rights. The window comes
 * in two shapes, chosen by the session's mode, and the one for the Dublin firm has neither
 * portfolios nor the ticks for single rights. Check and CanDelete both ask LeavesNoSupervisor,
 * which reads the stored users through Who, so that no change can leave the practice without
 * someone to look after them. The window can also turn security off for the whole practice.
 */
#include "common/session.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "practice/tables/change_password.h"
#include "shell/password_entry.h"
#include "shell/rights.h"
#include "windows/code_table.h"

using namespace fields;

namespace {

// Builds the part that both shapes share and returns early for the one without portfolios.
EntrySpec UsersSpec(bool hasPortfolios) {
  EntrySpec users{
      .caption = "User Rights",
      .table = "ACCESS",
      .scope = Scope::Practice,
      .order = "USERID",
      .grid = {{"ANAME", "Name"}, {"USERID", "User ID"}},
      .details =
          {
              Edit("ANAME", "User Name:"),
              Edit("USERID", "User ID:").Upper(),
              Button("ButtonPassword", "Set\\Change Password"),
              Tick("DB_RO", "Read-Only Access"),
          },
  };
  if (!hasPortfolios) return users;
  users.grid.insert(users.grid.end(), {{"APRIV", "Portfollio by"}, {"AINIT", "Portfollio"}});
  users.details.push_back(
      Box("Portfolio Access",
          {
              Pick("APRIV", "Level:", {"Partner", "Manager", "Senior", "All"}).Length(30).Named("DBCBLevel"),
              Pick("AINIT", "Portfolio:").Length(30).Named("DBCBPortfolio"),
          }));
  users.amounts = {Box("Access Priviliges", {
                                                Tick("MAINTEN", "Maintenance Section"),
                                                Tick("USERMA", "Client Maintenance"),
                                                Tick("PERSON", "Personal Details Section"),
                                                Tick("APROFIT", "Adjusted Profit Section"),
                                                Tick("CAPITAL", "Capital Allowances Section"),
                                                Tick("GENADM", "General Admin Section"),
                                                Tick("FORMS", "Forms Section"),
                                                Tick("SYSADM", "System Administration Section"),
                                                Tick("SUPERUSER", "Supervisor"),
                                                Tick("ROS", "ROS"),
                                                Tick("EXPO", "Export/Import"),
                                            })};
  return users;
}
// Two lasting objects, because the window tells its shape by the address of its spec.
const EntrySpec kSpec = UsersSpec(true), kSpecOfDublinFirm = UsersSpec(false);

Items PortfoliosOf(Database& database, const QString& level) {
  if (level == "Partner") return CodeItems(database, "PARTNER", "PART_INIT", "PART_NAME");
  if (level == "Manager") return CodeItems(database, "MANAGER", "MAN_INIT", "MAN_NAME");
  if (level == "Senior") return CodeItems(database, "SENIOR", "SEN_INIT", "SEN_NAME");
  // A level that is blank or unknown gets an empty list, so no portfolio can be picked before a
  // level.
  return level == "All" ? Items{"All"} : Items{};
}

bool IsSuperUser(const Row& user) { return user.Logical("SUPERUSER"); }
bool CanLookAfterUsers(const Row& user) { return IsSupervisor(RecordOf<TAccessRec>(user)); }

void TurnSecurityOff() {
  if (!AskYesNo("Are you sure you wish to turn off the security?")) return;
  QFile marker(Paths::Resolve("BRENLOW.DLL"));
  // A marker that is already gone counts as removed; only one that cannot be deleted is a failure.
  if (marker.exists() && !marker.remove()) Fail("Security could not be turned off: " + marker.errorString());
  // Checked after the first marker has gone, as this file keeps security on by itself. The message
  // of success below relies on Fail not returning.
  if (Paths::HasMarker("Talvex.DLL"))
    Fail("Security stays on while the file Talvex.DLL lies in the practice's folder.");
  ShowMessage("All security turned off. Restart the application");
}

class TfrmUserRights1 : public TfrmDataEntry {
 public:
  TfrmUserRights1() : TfrmDataEntry(session.QBDublinMode ? kSpecOfDublinFirm : kSpec) {}

 protected:
  /// Or a supervisor who may only read could never undo that.
  bool IsReadOnly() const override { return false; }

  void FieldsMade() override {
    QAction* off = AddCommand(editMenu, "SecurityOff", "Turn OFF Security", TurnSecurityOff);
    auto* bar = Find<QToolBar>("pnlToolSummary");
    bar->addSeparator();
    bar->addAction(off);
    // The bar has a button for the action only once it has been added, so the name comes last.
    bar->widgetForAction(off)->setObjectName("BtnSecurOFF");
  }

  void DefaultAdd(Row& user) override {
    for (const Column& column : user.TheColumns()->All()) {
      // Goes by the column type and not by a list of names, so a right added to the table later
      // also starts as false for a new user, and none is left blank.
      if (column.type == 'L') user.Set(column.name, false);
    }
  }

  void RowShown(const Row& user) override {
    // The portfolios on offer depend on the user's level, so each row shown needs its own list.
    if (HasPortfolios()) SetItems("AINIT", PortfoliosOf(*database, user.Text("APRIV")));
  }

  void Changed(const QString& column, Row& user) override {
    // Initials chosen under the old level belong to another table, so they are dropped. "All" has
    // just one portfolio, which is filled in at once.
    if (column == "APRIV") user.Set("AINIT", user.Text("APRIV") == "All" ? "All" : "");
  }

  /// The new password is part of the row that is being changed: saved with it, or given up with it.
  void Clicked(const QString&) override {
    // The window has a single button, so its name is not looked at. An empty answer means Cancel
    // and leaves the old password in place.
    if (const QString password = AskNewPassword(); !password.isEmpty()) tbl1.Buffer().Set("PASSWORD", password);
  }

  std::optional<Fault> Check(const Row& user) override {
    const QString id = user.Text("USERID").toUpper();
    // Case does not count: "jb" is refused if another user is "JB".
    const auto hasSameId = [&](const Row& other) { return other.Text("USERID").toUpper() == id; };
    // Only another user counts, or a stored user would clash with himself. A blank ID is passed
    // over here and gets its own message further down.
    if (!id.isEmpty() && Who(hasSameId).another) return Fault{"User ID already exists", "USERID"};
    if (HasPortfolios() && user.IsEmpty("AINIT"))
      return Fault{"You much select a portfolio", user.IsEmpty("APRIV") ? "APRIV" : "AINIT"};
    // Reached only with a portfolio but no level, since a missing portfolio is reported above and
    // sends the user to the level first if that is blank too.
    if (HasPortfolios() && user.IsEmpty("APRIV")) return Fault{"You much select a portfolio level", "APRIV"};
    if (id.isEmpty()) return Fault{"You much enter a User ID", "USERID"};
    // The password has no field of its own, so the fault points to the button that sets it.
    if (user.IsEmpty("PASSWORD")) return Fault{"This user has no password", "ButtonPassword"};
    if (LeavesNoSupervisor(user))
      return Fault{"The only super User Account must stay a Supervisor with the Maintenance Section"};
    return {};
  }

  bool CanDelete() override {
    if (!TfrmDataEntry::CanDelete()) return false;
    // An empty row stands for the user once deleted, who then holds no right.
    if (!LeavesNoSupervisor(Row{})) return true;
    ShowMessage("Cannot delete this record as it is the only super User Account");
    return false;
  }

 private:
  // Compares addresses, not contents, so the base must keep a reference to the very spec that the
  // constructor chose.
  bool HasPortfolios() const { return &spec == &kSpec; }

  struct Found {
    bool current = false;
    bool another = false;
  };
  /// Of whom something holds, as the users are on file.
  Found Who(const std::function<bool(const Row&)>& holds) const {
    Found found;
    // Reads the table through its own view, which leaves the window on its row.
    View users(database, "ACCESS");
    for (users.Open(); !users.Eof(); users.Next()) {
      // The choice in brackets picks the flag that is set. The current user is known by his record
      // number, so a changed ID does not matter.
      if (holds(users.Current())) (users.Record() == tbl1.Record() ? found.current : found.another) = true;
    }
    return found;
  }

  /// Whether the last supervisor would be gone, or locked out, if the current user became this one.
  bool LeavesNoSupervisor(const Row& changed) const {
    // Each of the two rights is judged by itself. If A alone is a supervisor, taking that away
    // gives current true, another false and a changed row that fails, so it is refused; with B as
    // a second supervisor it passes. A right that the current user does not hold on file never
    // stops a change.
    return std::ranges::any_of(std::array{IsSuperUser, CanLookAfterUsers}, [&](auto holds) {
      const Found found = Who(holds);
      return found.current && !found.another && !holds(changed);
    });
  }
};

// The constant exists so that the registration runs when the program starts.
const bool kIsRegistered = [] {
  RegisterForm("TfrmUserRights1", []() -> std::unique_ptr<Form> {
    // In this mode the user has to log in again first, and without that no window is made. This
    // condition is why the form is registered by a function here.
    if (session.QBDublinMode && !LogInAgain("USERRIGHTS")) return nullptr;
    return std::make_unique<TfrmUserRights1>();
  });
  return true;
}();

}  // namespace
