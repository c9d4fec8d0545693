#pragma once

#include "facts/children.h"

/// The completed years of a child on the first day of the tax year.
int ChildAge(int yr1, QDate born);
