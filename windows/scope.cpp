/*
 * Turns a scope into column values read from the session's current selection, and filters views by
 * them. OpenInScope applies that key to the view it is given, and RequireSelection uses it in turn
 * to look the client up in GENINFO. Under Practice the key is empty and the check passes at once.
 */
#include "windows/scope.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/tables/database.h"

std::vector<std::pair<QString, Value>> KeyOf(Scope scope) {
  std::vector<std::pair<QString, Value>> key;
  if (scope != Scope::Practice) key.emplace_back("REF_NO", session.CurrentRefNo.trimmed());
  if (scope == Scope::ClientYear || scope == Scope::Business)
    key.emplace_back("YEAR", session.CurrentTaxYear.trimmed());
  if (scope == Scope::Business) key.emplace_back("COMP_NAM", session.CurrentBusinessName);
  return key;
}

void RequireSelection(Scope scope) {
  if (scope == Scope::Practice) return;
  const QString refNo = session.CurrentRefNo.trimmed();
  if (refNo.isEmpty() || session.CurrentTaxYear.trimmed().isEmpty())
    Fail("Client or Tax Year Not Selected. Cannot Proceed");
  if (scope == Scope::Business && session.CurrentBusinessName.trimmed().isEmpty()) Fail("Business Not Selected");
  // Looked up by REF_NO alone, also for a year or a business, so a selected client without a row
  // is caught here.
  View client(DatabaseAt(session.DBConnectStr), "GENINFO");
  OpenInScope(client, Scope::Client);
  if (!client.HasRows()) Fail("Client " + refNo + " is not on file");
}

void OpenInScope(View& rows, Scope scope) {
  std::vector<std::pair<QString, Value>> key = KeyOf(scope);
  for (auto& [column, value] : key) {
    if (column == "YEAR" && rows.TheColumns()->Find("TAXYR") >= 0) column = "TAXYR";  // as ROSDATA calls it
  }
  rows.Restrict(key);
  rows.SetReadOnly(session.DBReadOnly);
  rows.Open();
}
