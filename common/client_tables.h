#pragma once

#include "platform/tables/database.h"

/// The tables in which a client can have rows, sorted by name: those with a column REF_NO, GENINFO among them. Not
/// CARRY, the log of what was carried forward, nor the practice's table of defaults. A table that can't be read is an
/// error that names it; those that the caller leaves out aren't opened.
QStringList ClientTables(const Database& database, const std::function<bool(const QString& table)>& isLeftOut = {});

/// Deletes a client's rows from all these tables and from CARRY, or none of them: the error then names the table that
/// is in the way. Refuses a blank reference, and a client who is open on another workstation. `tableDone` is called
/// after each of these tables.
void DeleteClientData(Database& database, const QString& refNo, const std::function<void()>& tableDone = {});
