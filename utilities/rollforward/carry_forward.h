#pragma once

#include "platform/tables/database.h"
#include "utilities/common/run_log.h"
#include "utilities/rollforward/carry_year.h"

/// Whom a run is for: one client's reference, or all clients.
using Whom = std::optional<QString>;
inline constexpr std::nullopt_t kAllClients = std::nullopt;

/// Whether a run would find anybody in the old year. Among all clients, those who were carried don't count.
bool HasAnybodyToCarry(Database& database, const CarryYear& year, const Whom& whom);
/// Whether carrying this client would overwrite something.
bool ExistsInNewYear(Database& database, const CarryYear& year, const QString& refNo);

// Both are whole or not at all; an error names the table that is in the way.

/// One client's new year is replaced. Among all clients, whoever has data in it is left out and named in the log.
void CarryForward(Database& database, const CarryYear& year, const Whom& whom, RunLog& log);
/// Deletes the new year of those who were carried into it, and of nobody else. Refuses while one of them is open.
void UndoCarryForward(Database& database, const CarryYear& year, const Whom& whom, RunLog& log);
