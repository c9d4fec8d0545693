#pragma once

#include "platform/tables/row.h"

/// The columns of MENU that an entry marks: its section's, and its group's if it has one. Without an entry, all that
/// those of the table can mark.
QStringList MarksOf(const QString& table, const Row* entry = nullptr);
