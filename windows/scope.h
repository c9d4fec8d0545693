#pragma once

#include "platform/tables/view.h"

/// Whose rows a window shows.
enum class Scope {
  ClientYear,  // the selected client's, of the selected tax year
  Client,      // the selected client's, of every year
  Business,    // the selected business's, of the selected tax year
  Practice,    // all; nothing needs to be selected
};

/// The columns that all rows of the scope have in common, with their values.
std::vector<std::pair<QString, Value>> KeyOf(Scope scope);
/// Throws a sentence for the user unless what the scope needs is selected, and the client on file.
void RequireSelection(Scope scope);
/// Opens a view on the rows of the scope, to be read only in a session that only reads. New rows take the key over.
void OpenInScope(View& rows, Scope scope);
