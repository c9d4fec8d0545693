#pragma once

#include "platform/forms/fields.h"

/// Whether the column is the rent or one of its expenses in a rental account.
bool IsOfRentalAccount(const QString& column);

// Property abroad has its account in a panel of its own.

inline const char kRentalIncome[] = "Rental Income";
FieldList RentalIncomeFields();
/// Rental income and taxable profit; a loss abroad counts as nothing.
void WorkOutProfitAbroad(Row& row);
