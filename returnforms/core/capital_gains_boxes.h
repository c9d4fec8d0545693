#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for capital gains, beside the figures of common/cgt_functions.h, and for the final tax.

double SumForeignLifePolicyGains(Who who);
/// Gains taxed at this per cent, less the losses used; without foreign life policies.
double SumNetGainsAtRate(Who who, int rate);
QString GetCgtRate();
/// On gains rolled over before and now chargeable. A joint one counts in full for each of a couple.
double SumRolledOverGainTax(Who who);
/// Takes the person's annual exemption off the gains at one rate. What they can't bear goes off those at the other, and
/// leaves the first negative.
void ApplyCgtAnnualExemption(Who who, double& gains, double& gainsAtOtherRate);

// Considerations on which a relief is claimed, and whether it is
double SumRetirementReliefOutsideFamilyConsideration(Who who);
double SumRetirementReliefWithinFamilyConsideration(Who who);
double SumOtherReliefConsideration(Who who);
double SumPprReliefConsideration(Who who);
double SumRolloverConsiderationReinvested(Who who);
bool TickRetirementReliefOutsideFamily(Who who);
bool TickRetirementReliefWithinFamily(Who who);
bool TickOtherRelief(Who who);
bool TickPprRelief(Who who);
bool TickRolloverRelief(Who who);
/// "Various" for several.
QString GetDisposalOtherReliefDescription(Who who);

bool TickMarketValueAcquisition(Who who);
bool TickConnectedPartyAcquisition(Who who);
bool TickConnectedPartyDisposal(Who who);

// The final tax of the year's computation
/// False while the tax has never been computed.
bool HasFinalTax();
double CalcFinalTaxDue();
double CalcFinalTaxOverpaid();
