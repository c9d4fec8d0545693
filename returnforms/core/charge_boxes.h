#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for what a person pays to others by obligation: maintenance, deeds of covenant and other charges.

// Maintenance of a separated spouse. Gross is with the tax that was deducted.
double GetMaintenancePaid(Who who);
QString GetMaintenancePaymentDate(Who who);
bool IsMaintenancePaidNetOfTax(Who who);
double CalcMaintenancePaidGross(Who who);

// Other annual payments
double SumOtherOutgoingsGross(Who who);
double SumOtherOutgoingsGrossTaxDeducted(Who who);
double SumOtherOutgoingsGrossNotTaxDeducted(Who who);
QString GetOtherOutgoingDate(Who who);
double SumPaymentsToNonResidentsGross(Who who);

// Deeds of covenant
int CountCovenants(Who who);
double SumCovenantPayments(Who who);
double SumCovenantsForPersonsOver65(Who who);
double SumCovenantsForIncapacitatedPersons(Who who);
double SumCovenantsForIncapacitatedMinors(Who who);
/// The first such minor is not the person's own child.
bool CovenantsToMinorOfOthers(Who who);
QString GetCovenantee(Who who);
QString GetCovenantDate(Who who);
QString GetCovenantRelation(Who who);

// All of these together
double CalcTotalChargesPaid(Who who);
inline double SumChargesPaidTaxDeducted(Who who) { return SumOtherOutgoingsGrossTaxDeducted(who); }
double CalcChargesPaidNotTaxDeducted(Who who);
bool TickChargesPaidNetOfTax(Who who);

/// A person's charges in one line.
struct TOtherCharges {
  QString Kind;
  QString Payee;
  QString Address;
  QString Amount;
  QString Relation;  // of who is paid under a deed of covenant
};
/// "Various" for several.
TOtherCharges GetOtherChargesDetails(Who who);
