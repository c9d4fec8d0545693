#pragma once

#include "platform/tables/row.h"

/// What is ticked of the spouse goes when there is none any more.
inline const QStringList kTicksOfSpouse{"SP_MEDHOLD", "UASP", "SP_INSTATE", "SP_NSTAT", "SP_INC", "NONRES_SP"};

/// The day on which the status became what it is, when it is known; invalid for a status that has no such day.
QDate DateOfStatus(const Row& status);
