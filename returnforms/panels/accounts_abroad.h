#pragma once

#include "returnforms/core/figures.h"

// Offshore funds, foreign life policies and foreign bank accounts.

BoxPanel EuOffshoreFunds();
BoxPanel ForeignLifePolicies();

// Those opened in the year. Up to 2003 a couple has one box for a name and address, from 2004 on each of them.
BoxPanel NewLifePolicies();
BoxPanel NewEuOffshoreFunds();
BoxPanel NewNonEuOffshoreFunds();
BoxPanel NewBankAccounts();
