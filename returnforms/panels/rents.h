#pragma once

#include "returnforms/core/figures.h"

// Let property as Form 11 asks for it up to 2003, and Forms 12 and 12D up to 2004, with amounts to the cent.

BoxPanel Rents();
Box RentARoomClaim();
BoxPanel RentalAllowancesAndLosses();

/// From the year's summary, as the returns from 2004 on have them.
BoxPanel RentalAllowancesInWholeEuro();
