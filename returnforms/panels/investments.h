#pragma once

#include "returnforms/core/figures.h"

// Income from Irish investments, and from sources that have no panel of their own.

BoxPanel UntaxedIrishIncome();
BoxPanel TaxedInterest();
BoxPanel SavingsIncentiveAccount();
BoxPanel LoanStockAndRoyalties();
BoxPanel IrishDividends();
/// From settlements, covenants and estates, and maintenance.
BoxPanel IncomeReceived();
/// From 2004 on, when each person's stands in one box.
BoxPanel OtherIncome();

double SumOtherEarningsAndProfits(Who who);
/// Names the kinds of other income of which the person has some; `others` are the earnings and profits.
BoxFigure KindsOfOtherIncome(const BoxFigure& others);
