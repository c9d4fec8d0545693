#pragma once

#include "shell/menu_items.h"

/// The highest flag among the item's sections: 0 nothing, 1 selected, 2 data on file.
int FlagOf(const MenuItem& item);
/// Whether the item belongs to the selected year's list and runs in that year.
bool IsOfYear(const MenuItem& item);
/// Asks for rights, client, year and whatever else the item needs; says what is missing.
bool MayRun(const MenuNode& node, const MenuItem& item);
/// Starts the item, with the notes and small windows that belong to it. False when no window was opened.
bool RunItem(const MenuItem& item, bool inAutoMode = false);
