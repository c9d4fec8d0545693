/*
 * Sets the master user from the command line. SetMasterUser checks the name, has an authorised
 * person log in while security is on, and asks for the new password. Both settings are written
 * only after every check has passed, as a failed one leaves through Fail.
 */
#include "shell/master_user.h"

#include <termios.h>
#include <unistd.h>
#include <iostream>

#include "common/session.h"
#include "common/settings.h"
#include "platform/fail.h"
#include "shell/passwords.h"
#include "shell/rights.h"

namespace {

constexpr int kShortestPassword = 4;

QString Ask(const QString& question, std::istream& typed, std::ostream& shown) {
  shown << qPrintable(question) << ": " << std::flush;
  std::string line;
  // At the end of the input the line stays empty, and an empty password is then refused as too
  // short.
  std::getline(typed, line);
  return QString::fromStdString(line);
}

/// A terminal doesn't show what is typed meanwhile.
QString AskPassword(const QString& name, std::istream& typed, std::ostream& shown) {
  termios before;
  // Fails when the input is a pipe or a file; there is no echo to turn off then.
  const bool isTerminal = tcgetattr(STDIN_FILENO, &before) == 0;
  if (isTerminal) {
    termios quiet = before;
    // ECHONL still shows the Enter key's line break, so the next output starts on a new line.
    quiet.c_lflag = (quiet.c_lflag & ~ECHO) | ECHONL;
    tcsetattr(STDIN_FILENO, TCSANOW, &quiet);
  }
  const QString password = Ask("Password of " + name, typed, shown);
  if (isTerminal) tcsetattr(STDIN_FILENO, TCSANOW, &before);
  return password;
}

void AskWhoAllowsIt(std::istream& typed, std::ostream& shown) {
  const QString name = Ask("Security is on. Name of the present master user or of a supervisor", typed, shown);
  const QString wrong = LogIn(name, AskPassword(name, typed, shown));
  if (!wrong.isEmpty()) Fail(wrong);
  // Reads the session, so it has to follow the login.
  if (!session.IsMasterUser && !IsSupervisor(session.CurrentAccess)) Fail(name + " is no supervisor.");
}

}  // namespace

void SetMasterUser(const QString& name, std::istream& typed, std::ostream& shown) {
  // " anna " is stored as "ANNA"; the length is checked after trimming.
  const QString userId = name.trimmed().toUpper();
  if (userId.isEmpty() || userId.size() > kLongestUserId) {
    Fail(QString("A user's name has 1 to %1 characters.").arg(kLongestUserId));
  }
  if (session.SecurityEnabled) AskWhoAllowsIt(typed, shown);
  const QString password = AskPassword(userId, typed, shown);
  if (password.size() < kShortestPassword) {
    Fail(QString("The password needs at least %1 characters.").arg(kShortestPassword));
  }
  Settings::kMasterUser.Write(userId);
  Settings::kMasterPassword.Write(EncodePassword(password));
}
