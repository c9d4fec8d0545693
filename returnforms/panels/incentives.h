#pragma once

#include "returnforms/core/figures.h"
#include "returnforms/core/incentive_boxes.h"

// Reliefs for buildings under incentive schemes.

/// Of the client and the spouse together. The forms differ in the middle of the fields of the two schemes of 2005.
BoxPanels PropertyIncentives(const char* hostels = "HOST", const char* guestHouses = "GEST");
