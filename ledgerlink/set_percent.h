#pragma once

#include "ledgerlink/mappings.h"

/// Asks how much of an item's balance is taken, and stores the answer.
void AskItemPercentage(const Mappings& mappings, const QString& item, const QString& description);
