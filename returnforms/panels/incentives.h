#pragma once

#include "returnforms/core/figures.h"

// Reliefs for buildings under incentive schemes.

/// Of the client and the spouse together. The forms differ in the middle of the fields of the two schemes of 2005.
BoxPanels PropertyIncentives(const char* hostels = "HOST", const char* guestHouses = "GEST");
/// For the person's own home, under all schemes.
double SumOwnerOccupierRelief(Who who);
