#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for trades and professions (table TRADE) and for exempt profits (table EXEMPT). The panels of a return show one
// trade after another: they walk TRADEQuery, so what moves it says where it stands afterwards.

int CountTrades();
/// Of the trade on which TRADEQuery stands. For 2001 of all trades, each scaled to the short tax year; TRADEQuery then
/// stands past the last one.
double CalcTradeAdjustedProfit();
double SumTradeCurrentYearLossClaims(Who who);
bool TickFarmer(Who who);
/// Said with the trade itself, or with the first asset of its register.
bool PoolsPlant(const Row& trade);

// A return has room for two trades and the totals of all others. These leave TRADEQuery on the third trade.
/// Rounded to a whole number, a half to the even one.
double SumTradeFieldFromThirdTrade(const QString& column);
/// 1 when they are the client's, 2 when they are the spouse's, 0 when both have some.
int GetLaterTradesOwner();
/// None of them is a trade of its own.
bool AreExtraTradesProfessions();

/// The person's own trades from the second or the third on. Leaves TRADEQuery on the first.
int CountLaterTrades(Who who, int from);

// Exempt profits and losses
double SumArtistsExemptIncome(Who who);
double SumStallionFeesProfit(Who who);
double SumStallionFeesLoss(Who who);
double SumWoodlandsProfit(Who who);
double SumWoodlandsLoss(Who who);
double SumGreyhoundStudFeesProfit(Who who);
double SumGreyhoundStudFeesLoss(Who who);
double SumPatentIncomeExemptProfit(Who who);
double SumPatentIncomeExemptLoss(Who who);
