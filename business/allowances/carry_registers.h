#pragma once

#include "platform/tables/row.h"

// Each makes an asset of one register what the next year begins with: the values that the last one closed with, and no
// claim. False: it was disposed of, and stays behind.

/// Plant that was new goes on claiming by when it was bought; without a date, in `oldYear`.
bool CarryWearAndTear(Row& asset, const QString& oldYear);
bool CarryFreeDepreciation(Row& asset);
bool CarryFarmBuilding(Row& asset);
bool CarryMotorVehicle(Row& vehicle);
