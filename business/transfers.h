#pragma once

#include "business/business.h"

// Figures on their way from a business's tables to other ones. Each is saved whole or not at all.

/// The adjusted profit goes into the trade; a loss into its losses of the year. The rows of a partnership are those of
/// the partners 1, 2 and so on, and each takes its own share and salary.
void TransferProfit(const Business& business);
/// The claims of the four registers, or the client's share of them, go into the trade and are used against its profit.
void TransferAllowances(const Business& business);

/// Those of the register of vehicles whose cost is limited.
std::vector<Row> RestrictedCars(const Business& business);
/// Those of the adjusted profit that aren't leased.
std::vector<Row> OwnedCars(const Business& business);
void TransferCarsFromRegister(const Business& business);
void TransferCarsToRegister(const Business& business);

// Copies answer what the user should know, if anything.

/// Salaries, the single rows and their lists replace those of the target, and so do the cars in the file of another
/// partner. Elsewhere cars are added, or take the place of the same ones. A source without a profit per accounts takes
/// no car away, and no salaries when it has none.
QString CopyAdjustedProfit(const Business& source, const Business& target);
/// The assets are added to those of the target. In a later year they begin with the values that are left.
QString CopyRegisters(const Business& source, const Business& target);
