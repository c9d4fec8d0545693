#pragma once

#include "business/business.h"

// What is disallowed of the expenses of a car that cost more than the limit of its time: rows of AP_MOTOR.

/// Months in the sense of these rules: days by 30.4, an exact half to the even number.
int EvenMonthsBetween(QDate one, QDate other);

void RestrictOwnedCar(Row& car, const AccountingYear& year);
/// Its running expenses by its list price, and its lease charges by the limit of the day on which it was leased.
void RestrictLeasedCar(Row& car, const AccountingYear& year);
