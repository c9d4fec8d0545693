#pragma once

#include "platform/tables/database.h"

// What an administrator does with whole tax years.

/// How many rows all clients have in each of the practice's years, and in "Other" ones.
std::vector<std::pair<QString, int>> CountYears(Database& database);

/// Deletes these years of everybody, whole or not at all. No years: nothing. An error while any client is open.
void DeleteYears(Database& database, const QStringList& years);

/// Deletes the years of a client that this file was made of, and protects it; nothing when it was made of all. An
/// error, and nothing is deleted, when the client is open or the file doesn't hold exactly what he has now.
void DeleteArchivedYears(Database& database, const QString& briefcaseFile);
