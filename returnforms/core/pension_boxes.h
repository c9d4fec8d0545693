#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for retirement annuities, PRSAs and pension contributions. A PRSA may be on file among the retirement annuities
// (P_RETIR), in a table of its own up to 2004 (PRSA), or with the pension contributions (SSUP_ANN), where contributions
// to a foreign scheme that the person brought along are marked as a migrant member's.

// Retirement annuities, without PRSAs unless the name says so
int CountNonPrsaRetirementAnnuities(Who who);
int CountPrsaRetirementAnnuities(Who who);
double SumRetirementAnnuityPremiumsPaid(Who who);
double SumRetirementAnnuityReliefNextYear(Who who);
double SumRetirementAnnuityReliefBalance(Who who);
/// All three together.
double SumRetirementAnnuityToRelieve(Who who);
double SumRetirementAnnuityNetPay(Who who);
double SumRetirementAnnuityClaimed(Who who);
QString GetRetirementAnnuityOccupation(Who who);
bool TickSinglePremiumRetirementAnnuity(Who who);
inline bool TickSinglePremiumRetirementAnnuityS13(Who who) { return TickSinglePremiumRetirementAnnuity(who); }
bool TickSinglePremiumReliefBalance(Who who);
/// One of a couple with such contracts was born before 6 April 1972.
bool HasRetirementAnnuityHolderBornBefore1972();

// PRSAs up to 2004, with the pension contributions
double SumPrsaPremiumsPaid(Who who);
/// To the provider or through the employer.
double SumPrsaPaidByPerson(Who who);
double SumPrsaTotalClaimed(Who who);
double SumPrsaNextYearPaymentsClaimed(Who who);
double SumPrsaEmployerContributionsTotal(Who who);
double SumPrsaPaidDirectly(Who who);
double SumPrsaPriorYearUnrelieved(Who who);
double SumPrsaDeductedFromSalary(Who who);
bool HasPrsaEmployerContributionS66(Who who);
inline bool HasPrsaEmployerContributionS72(Who who) { return SumPrsaEmployerContributionsTotal(who) > 0; }
QString GetPrsaStartDate(Who who);
QString GetPrsaContributionProvider(Who who);
bool TickPrsa1(Who who);
bool TickPrsa1NetPay(Who who);
bool TickPrsa2AvcNetPay(Who who);

// PRSAs from 2005: among the retirement annuities and the pension contributions
double SumPrsaContributions(Who who);
double SumPrsaUnusedReliefBalance(Who who);
double SumPrsaReliefNextYear(Who who);
QString GetPrsaOrPensionProvider(Who who);
double SumPrsaNetPayDeductions(Who who);

// Pension contributions
double SumPensionOccupationalContributions(Who who);
double SumPensionEmployerPrsaContributions(Who who);
double SumPensionPremiumsNotDeductedByEmployer(Who who);
double SumMigrantPensionPremiums(Who who);
double SumMigrantPensionPaidNextYear(Who who);
bool TickPrsa1Certificate(Who who);
bool TickPrsa1NetPayCertificate(Who who);
bool TickPrsa2AvcNetPayCertificate(Who who);
double SumPrsaClaimed(Who who);
double SumAvcNetPay(Who who);
double SumAvcClaimed(Who who);
double SumAvcClaimedPreviousYear(Who who);

// As the tax computation left them
double GetRetirementAnnuityReliefMaximum(Who who);
double GetNetRelevantEarnings(Who who);
double SumRetirementAnnuityReliefClaimed(Who who);
/// The most that is claimed for them, also for one that was entered after the computation. Beside a PRSA or a contract
/// for dependants, which share the maximum, only the computation knows what is left.
double GetRetirementAnnuityReliefAllowed(Who who);
