#pragma once

#include "platform/forms/binding.h"

// What quoted companies paid out, as DVNAMES lists it for each tax year.

/// The companies that a window offers, from the year's list in the program folder. Says so when the file is missing.
Items CompanyNames();
/// The kinds of shares on which the company paid dividends in the year.
Items ShareTypes(const QString& company);
/// The year's dividends on one kind of shares: DIVDATE, and for one share EURO, or STG and the tax TC in sterling.
std::vector<Row> DividendsOn(const QString& company, const QString& shareType);
