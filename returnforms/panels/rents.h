#pragma once

#include "returnforms/core/figures.h"

// Let property as the returns up to 2003 ask for it, with amounts to the cent.

BoxPanel Rents();
Box RentARoomClaim();
/// Up to 2002 from the properties, in 2003 from the year's summary.
BoxPanel RentalAllowancesAndLosses();

/// From the year's summary, as the returns from 2004 on have them.
BoxPanel RentalAllowancesInWholeEuro();
