#pragma once

#include "windows/entry_form.h"

// The running totals of a trade. They are whole euro: fractions are cut off.

/// `yr1` is the calendar year in which the tax year starts.
void RetotalCapitalAllowances(Row& trade, int yr1);
void RetotalLosses(Row& trade);
void RetotalWithholdingTax(Row& trade);

/// From 2005 the adjusted profit is ADJ_PRO2 and the balancing charges. Fills ADJ_PRO2 where a row has only their sum,
/// as those of older databases do.
void SplitAdjustedProfit(Row& trade);

/// What keeps a trade from being saved. A practice may do without business references.
std::optional<Fault> CheckTrade(const Row& trade, bool needsReference);

/// Copies a trade with its accounts to a client, in the same tax year; a copy for the same client belongs to the other
/// one of the couple. Ticks the client's section. A trade without accounts is given empty ones.
void CopyTrade(Database& database, const Row& trade, const Row& accounts, const QString& refNo);
