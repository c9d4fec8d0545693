#pragma once

// Short explanations that the main menu and some windows show. Each waits until it is read; those that come with a
// window come once while the program runs.

void ShowIrishTaxNote();
void ShowForeignInterestNote();
void ShowBridgingLoanNote();
/// Called whenever a car's private mileage is left: shown once for each figure and year.
void showBIK_Note(const QString& privateMileage, const QString& taxYear);
void ShowFarmAdjustments();
