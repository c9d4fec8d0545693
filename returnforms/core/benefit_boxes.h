#pragma once

#include "returnforms/core/boxes.h"

// Boxes for benefits in kind: cars, loans, shares and others.

double CalcTotalBenefitsInKind(Who who);

// Accommodation (P_ACCOM) and other benefits (P_OTHER), with what an employer paid into a PRSA
double SumOtherAndAccommodationBik(Who who);
/// Without medical insurance and what has the box of a PRSA.
double SumOtherAndAccommodationBikNonMedical(Who who);
double SumMedicalInsuranceBik(Who who);
double SumOtherBikShares(Who who);
/// Each once, whether it is typed here, with the PRSA, or in both windows.
double SumBikEmployerPrsaContributions(Who who);
/// Those that have a box of their own. Up to 2004 one that is typed here alone stands with the remaining benefits.
double SumEmployersPrsa(Who who);
/// All benefits but shares and PRSAs.
double SumRemainingBenefits(Who who);

// Company cars and vans (P_CAR)
int CountBikCars(Who who);
double SumBikCarBenefit(Who who);
double SumBikVanBenefit(Who who);
double SumCarBikReimbursements(Who who);
/// Each person's car with the costs that the employer bears. When somebody has several, a note takes the place of both,
/// and the schedule goes with the return.
void FillBikCarFields(PageRun& run);

// Preferential loans from an employer (P_PRE_LO)
int CountBikPreferentialLoans(Who who);
bool HasBikPreferentialLoan(Who who);
double SumBikPreferentialLoanBenefit(Who who);
double SumPreferentialLoanValue(Who who);
double SumPreferentialLoanInterestPaid(Who who);
/// The per cent of the first loan, for a joint one too.
double SumPreferentialLoanInterestRate(Who who);
QString GetPreferentialLoanType(Who who);
/// The loan on the couple's home: S19 to S25, S41 and S42.
void FillPrincipalResidencePreferentialLoan(PageRun& run);

// Share options (P_SHARES)
double SumShareOptionBikMarkedPension(Who who);
double SumShareOptionRelevantTax(Who who);
double SumShareOptionBikIssuedByMarch28(Who who);
double SumShareOptionBikIssuedMarch29ToJune29(Who who);
double SumShareBikIssuedFromJune30(Who who);
double SumShareRelevantTaxIssuedFromJune30(Who who);
/// With the shares below.
double SumShareBikTotal(Who who);

// Shares with deferred payment or a restriction (D_SHARES)
bool HasSharesIssuedByMarch28(Who who);
double SumShareBikIssuedByMarch28(Who who);
double SumDeferredShareRelevantTaxIssuedFromJune30(Who who);
/// A row goes from year to year until its tax is paid, but is chargeable only in the year of its exercise.
double SumDeferredShareBik(Who who);
double SumDeferredShareTaxDue(Who who);
double SumDeferredShareChargeableAmount(Who who);
int SumDeferredSharesDisposed(Who who);
// Only those with an election under section 128A; "Multiple" for several.
QString GetDeferredShareIssueDate(Who who);
QString GetDeferredShareSaleDate(Who who);
QString GetDeferredShareCompany(Who who);
double SumDeferredShareMarketValueAtElection(Who who);
double SumDeferredShareMarketValueSold(Who who);
double SumDeferredShareNetGains(Who who);
