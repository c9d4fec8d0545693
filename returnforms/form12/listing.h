#pragma once

#include "returnforms/core/boxes.h"

/// The forms that list income and reliefs for which they have no box. They differ in what that is, and in their room.
enum Listing { kForm12Of2002 = 1, kForm12Of2003 = 2, kForm12Of2004 = 4, kForm12DOf2003 = 8 };

/// What the couple has of these, up to 2003 each with its panel of Form 11. When the lines don't suffice, the last one
/// asks for that form.
BoxPanel OtherIncomeAndReliefs(Listing listing);
