#pragma once

#include "platform/tables/database.h"

// One firm's menu "Default Rates"; each asks for what it needs.

/// The sterling rate that a tax year proposes to clients who have none yet.
void SetDefaultSterlingRate();
/// Gives a client the practice's default rates (D_REST) of every year and country that the client has none for.
void SetDefaultForeignRates(Database& database);
