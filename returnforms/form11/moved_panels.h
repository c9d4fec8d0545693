#pragma once

#include "returnforms/core/boxes.h"

// Panels of Form 11 that stand on one page in 2004 and on another in 2005.

BoxPanel LoanStockAndRoyalties();  // pages 9 and 10
BoxPanel IrishDividends();         // pages 10 and 9
BoxPanel IncomeReceived();
BoxPanel NewEuOffshoreFunds();  // pages 15 and 14
BoxPanel OtherIncome();         // pages 16 and 15
BoxPanel OtherPayments();
BoxPanel InvestmentsAndGifts();  // pages 18 and 17
