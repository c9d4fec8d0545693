#pragma once

#include "platform/tables/row.h"

// Trades, TRADE.
bool HasCeased(const Row& trade);
/// The part of its profit (APP_PRO) or of its accounts (APP_ACC) that belongs to this return; 1 unless apportioned.
double ShareOfTrade(const Row& trade, const char* mark);
/// What it declares as its profit from 2005: that share, and without the balancing charges.
double ApportionedProfit(const Row& trade);
/// What its capital allowances can be set against: of an apportioned profit the share, with all balancing charges.
double ProfitForAllowances(const Row& trade);
/// The part of its claim that an apportionment leaves no profit for. The window holds a claim against the whole only.
double AllowancesApportionedAway(const Row& trade);
/// The allowances that are neither claimed nor set against other income, as far as there is profit for them; in whole
/// euro, as the window counts them.
double AllowancesUnclaimed(const Row& trade);
// What it claims of its losses, but no more than there are: those of the year (section 381 TCA 1997), against other
// income or its own profit, and those brought forward (section 382). Rows that name no losses at all keep their claims.
double LossAgainstOtherIncome(const Row& trade);
double LossOfYearAgainstProfit(const Row& trade);
double LossBroughtForwardClaimed(const Row& trade);
/// The part of the last that earlier years left: up to 2004 a loss of the year may stand there too, and is used first.
double LossOfEarlierYearsClaimed(const Row& trade);
/// The rest of what it claims.
double LossesClaimedInExcess(const Row& trade);
/// What nobody claims of the losses brought forward, as far as the allowances leave profit for it; in whole euro.
double LossBroughtForwardUnclaimed(const Row& trade);
/// In residential development land. The window keeps an amount when the tick is taken away.
bool DealsInLand(const Row& trade);
/// The part of its profit that comes from there.
double DevelopmentLandProfit(const Row& trade);

/// Practices name their own types of business, such as "Dairy Farming".
bool IsFarming(const Row& trade);

/// The earlier returns that its accounts can have gone with, in the order of the Revenue's codes.
QStringList ReturnsWithAccounts();

// Exempt income, EXEMPT.
/// From 2004; before, it stands with the artist's trade.
bool IsArtistsExemption(const Row& row);
bool IsOfWoodlandsOrStallions(const Row& row);
