#pragma once

#include "common/records.h"

/// The most rent that gives relief, by the client's status and the payer's age: 55 or over, or younger.
double RentLimit(const QString& maritalStatus, int clientAge, int spouseAge, bool spousePays,
                 const TAllSchedRec& limits);
