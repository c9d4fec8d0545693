/*
 * Turns the users of a folder into lines for a log, counting this program as one of them.
 */
#include "utilities/common/other_users.h"

#include "common/orvo_query.h"

QStringList LinesOnOtherUsers(const QString& folder) {
  const QStringList users = GetBDEUserList(folder);
  if (users.size() < 2) return {};
  // Three users give "2 other user(s)", yet all three names follow.
  QStringList lines{QString("Fatal Error: %1 other user(s) are currently logged in;").arg(users.size() - 1)};
  lines << QStringList{"", "USERNAME", "=============="} << users << "";
  lines << "Please ask your SYSTEMS ADMINISTRATOR to clear all other connections prior to running this program";
  return lines;
}
