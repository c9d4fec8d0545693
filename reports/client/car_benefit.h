#pragma once

#include "reports/frame/report_layout.h"

// The particulars of a company car, from a row of P_CAR or REMIT.

/// Employer, vehicle, benefit and mileage.
ReportFacts CarFacts(const Row& car, bool withRunningExpenses);
/// Whether cars are still taxed by the expenses that the employer bears: up to 2003.
bool CountsExpensesBorne();
/// Which of them the employer bears, under this caption.
ReportFacts ExpensesBorneFacts(const Row& car, const QString& caption);
