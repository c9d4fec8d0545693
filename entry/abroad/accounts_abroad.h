#pragma once

#include "platform/forms/fields.h"

// Bank accounts abroad: the Revenue asks for the first deposit, and through whom the account was opened.

inline const char kInitialDeposit[] = "Initial Deposit";
/// The panel that asks for them.
FieldList InitialDepositFields();
/// Whether it does; only for accounts opened since 01/06/1992.
inline bool NeedsInitialDeposit(QDate opened) { return opened >= QDate(1992, 6, 1); }
