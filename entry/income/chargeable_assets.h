#pragma once

#include "platform/tables/row.h"

/// The cost of a disposed asset raised by the consumer prices since it was acquired. The cost itself without a figure,
/// and when it was sold before a year had passed.
double IndexedCost(const Row& asset, const QString& taxYear, const QString& database);
/// Total losses, and what is carried forward after claims and transfers to the spouse. Whole amounts.
void AddUpLosses(Row& asset, int yr1);
/// Splits a new row between both: halves it, and answers the other person's half. An odd share stays with the first.
Row SplitAsset(Row& asset);
