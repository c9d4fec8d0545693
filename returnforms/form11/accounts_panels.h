#pragma once

#include "returnforms/core/boxes.h"

// Extracts from the accounts of the trades, one column beside the other. From 2003 on a column is blank when the
// Revenue gets its accounts in another way.

/// With how the Revenue gets the accounts, if not by these figures.
BoxPanel AccountingPeriods();

// The trading and profit and loss account
BoxPanel TradingIncome();
BoxPanel TradingAccount();
BoxPanel TradingExpenses();

BoxPanel CapitalAccount();
BoxPanel BalanceSheet();
BoxPanel ProfitOrLoss();
BoxPanel ProfitAdjustments();

// Up to 2003
BoxPanel NotesToAccounts();
BoxPanel DetailsOfNotes();
