#pragma once

#include "windows/entry_form.h"

// A car or other vehicle that an employer provides. The rows of P_CAR and REMIT hold it in the same columns, and the
// windows of both show it by the same fields and rules.

FieldList VehicleFields();
FieldList VehicleAmounts();
void SetVehicleDefaults(Row& row);
/// Enables and labels the fields by the type of vehicle.
void ShowVehicle(FieldSet& fields, const Row& row);
/// The user has gone on from the private mileage.
void LeavePrivateMileage(Row& row);

/// The taxable benefit by the rates of the selected tax year. A vehicle without days keeps the benefit it has.
double CarBenefit(const Row& row);
/// Sets the benefit, and the annual mileage where only the private one is known.
void CompleteVehicle(Row& row);
