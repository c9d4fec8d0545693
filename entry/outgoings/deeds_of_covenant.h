#pragma once

#include "platform/tables/row.h"

/// The relief that a deed of covenant attracts: "FULL", "FIVE" (per cent of income), or none: " ".
QString CovenantRelief(const Row& deed);
