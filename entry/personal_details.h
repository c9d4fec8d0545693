#pragma once

#include "platform/tables/row.h"

/// What is ticked of the spouse goes when there is none any more.
inline const QStringList kTicksOfSpouse{"SP_MEDHOLD", "UASP", "SP_INSTATE", "SP_NSTAT", "SP_INC", "NONRES_SP"};

/// After the selected tax year, or still to come: the year was mistyped.
bool IsBornTooLate(QDate born);
