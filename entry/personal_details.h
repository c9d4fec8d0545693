#pragma once

#include "platform/tables/row.h"

/// The day on which the status became what it is, when it is known; invalid for a status that has no such day.
QDate DateOfStatus(const Row& status);
