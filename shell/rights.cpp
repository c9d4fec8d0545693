/*
 * Logs users in and answers what they may do. LogIn checks the name and password and then puts the
 * user, the access record and the master flag into the session; HasUserRight, PortfolioCondition
 * and ApplyReadOnly work from these. While security is off, or for the master user, rights and
 * portfolios let everything through. The functions that end in "Selected" look only at the chosen
 * client, year and business.
 */
#include "shell/rights.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "platform/files/windows1252.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "shell/passwords.h"

namespace {

// Keys must be in upper case, since HasUserRight converts the section before it searches. Each
// value points to the flag in the access record; a section that isn't listed here is refused to
// ordinary users while security is on.
const std::map<QString, bool TAccessRec::*>& Sections() {
  static const std::map<QString, bool TAccessRec::*> sections{
      {"MAINTENACE", &TAccessRec::MAINTEN},
      {"USERMAINTENANCE", &TAccessRec::USERMA},
      {"USERRIGHTS", &TAccessRec::SUPERUSER},
      {"PERSONAL", &TAccessRec::PERSON},
      {"SYSADM", &TAccessRec::SYSADM},
      {"FORMS", &TAccessRec::FORMS},
      {"GENADM", &TAccessRec::GENADM},
      {"APROFIT", &TAccessRec::APROFIT},
      {"CAPITAL", &TAccessRec::CAPITAL},
      {"ROS", &TAccessRec::ROS},
      {"EXPO", &TAccessRec::EXPO},
  };
  return sections;
}

QString MasterPassword() { return Settings::kMasterPassword.Text(); }

/// The user's name as it is on file. Older files have "?" for a letter with a stroke: ŁK is there beside LK.
QString NameOnFile(const QString& typed) {
  const QString name = InWindows1252(typed), master = MasterUser().toUpper();
  // Typed ŁK becomes ?K here. A name without such letters gives the same text as above, so the
  // choice below makes no difference to it.
  const QString older = InWindows1252(QString(typed).replace(QRegularExpression("[ŁĐĦŦ]"), "?"));
  const bool isOlder = older == master || !LoadAccessRec(older, session.DBConnectStr).USERID.isEmpty();
  // The older spelling is taken only if it is the master user or has a row in ACCESS, and a name
  // that equals the master user's as typed goes before it.
  return isOlder && name != master ? older : name;
}

/// Replaces a password form that can be turned back, now that the password is known.
void StoreAnew(const QString& userId, const QString& password) {
  try {
    RunSQL(session.DBConnectStr, "UPDATE ACCESS SET PASSWORD = ? WHERE USERID = ?", {EncodePassword(password), userId});
  } catch (const std::exception&) {
    // The row is being edited, or the folder can only be read: the next login tries again.
  }
}

}  // namespace

bool HasUserRight(const QString& section) {
  if (!session.SecurityEnabled || session.IsMasterUser) return true;
  if (session.CurrentAccess.USERID.isEmpty()) {
    ShowMessage("User not found");
    return false;
  }
  const auto found = Sections().find(section.toUpper());
  if (found != Sections().end() && session.CurrentAccess.*found->second) return true;
  ShowMessage("You do not have access to this section");
  return false;
}

bool ClientAndYearSelected() {
  if (!session.CurrentRefNo.trimmed().isEmpty() && !session.CurrentTaxYear.trimmed().isEmpty()) return true;
  ShowMessage("Client or Tax Year Not Selected");
  return false;
}

bool ClientYearAndBusinessSelected() {
  // Ends after the first message, so the user isn't told about the business while the client or
  // year is missing.
  if (!ClientAndYearSelected()) return false;
  if (!session.CurrentBusinessName.trimmed().isEmpty()) return true;
  ShowMessage("Business Not Selected");
  return false;
}

// Without a stored master password the name is empty, too, and LogIn then takes nobody for the
// master user.
QString MasterUser() { return MasterPassword().isEmpty() ? QString() : Settings::kMasterUser.Text(); }

bool IsSupervisor(const TAccessRec& user) { return user.SUPERUSER && user.MAINTEN; }

// The text is made to follow an AND in a query: "1" lets every row through, "0" none. A user with
// APRIV "Partner" and AINIT "AB" gets "PART_INIT = ?" with the value AB. The values must be bound
// in the place where the condition stands, which is why IsOnFile puts its own value before them.
std::pair<QString, std::vector<Value>> PortfolioCondition() {
  const TAccessRec& user = session.CurrentAccess;
  if (!session.SecurityEnabled || session.IsMasterUser || user.APRIV == "All") return {"1", {}};
  if (session.QBDublinMode && !user.USERID.isEmpty() && user.APRIV.isEmpty()) return {"1", {}};  // it has no portfolios
  const std::map<QString, QString> columns{{"Partner", "PART_INIT"}, {"Manager", "MAN_INIT"}, {"Senior", "SEN_INIT"}};
  const auto column = columns.find(user.APRIV);
  // An APRIV that is none of the three, an empty one included, opens no client at all.
  if (column == columns.end()) return {"0", {}};
  return {column->second + " = ?", {user.AINIT}};
}

QString LogIn(const QString& userId, const QString& password) {
  const QString name = NameOnFile(userId.trimmed().toUpper());
  TAccessRec access;
  // The master user is recognised before ACCESS is read, so a row with the same name there is
  // never used for the login.
  const bool isMasterUser = !name.isEmpty() && name == MasterUser().toUpper();
  if (isMasterUser) {
    if (!PasswordMatches(password, MasterPassword())) return "Invalid User Password";
  } else {
    access = LoadAccessRec(name, session.DBConnectStr);
    if (name.isEmpty() || access.USERID.isEmpty()) return "Invalid User Name";
    if (!PasswordMatches(password, access.PASSWORD)) return "Invalid User Password";
    // Only after the password has matched, because the new form is made from what was typed.
    if (IsOldPasswordForm(access.PASSWORD)) StoreAnew(access.USERID, password);
  }
  // The session is changed only from here on: a failed attempt returns earlier and leaves the
  // present user as is.
  session.CurrentUserId = name;
  session.IsMasterUser = isMasterUser;
  session.CurrentAccess = access;
  // Nothing needs the stored form after the check, so the session doesn't keep it.
  session.CurrentAccess.PASSWORD.clear();
  // Has to follow the new access record, whose DB_RO it reads.
  ApplyReadOnly();
  return {};
}

bool SupervisorCanLogIn() {
  // The same two rights as in IsSupervisor. Rows without a password don't count, since
  // PasswordMatches refuses an empty stored form.
  return !MasterUser().isEmpty() ||
         OpenSQLQuery("SELECT USERID FROM ACCESS WHERE SUPERUSER AND MAINTEN AND PASSWORD <> ''", session.DBConnectStr)
                 ->RecordCount() > 0;
}

void ApplyReadOnly() {
  // One of the three is enough. The user's own flag counts only while security is on.
  session.DBReadOnly = session.IsFolderReadOnly || Settings::kReadOnly.Is("true") ||
                       (session.SecurityEnabled && session.CurrentAccess.DB_RO);
  Database::SetReadOnly(session.DBReadOnly, {"LOG", "ACCESS"});
}
