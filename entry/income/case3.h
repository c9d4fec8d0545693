#pragma once

#include "platform/tables/row.h"

/// A source that paid two distributions: its income, capital value and certificate are those of both together.
void AddUpDistributions(Row& row);
