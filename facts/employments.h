#pragma once

#include "platform/tables/row.h"

/// What CATEG of P_SALPEN holds; the window says which of them a year offers.
namespace categories {
inline const QString kPaye = "Employment - Subject to PAYE tax";
inline const QString kIrishPaye = "Irish Employment - Subject to PAYE tax";
inline const QString kForeignPaye = "Foreign Employment - Subject to PAYE tax";
inline const QString kPublicSector = "Public Sector Employment";
inline const QString kNonPaye = "Employment/Pension (Non - PAYE)";
inline const QString kNonPayeEmployment = "Employment (Non - PAYE)";
inline const QString kNonPayePension = "Pension (Non - PAYE)";
inline const QString kOtherPension = "Other Pension (Subject to PAYE Tax)";
inline const QString kFarmPension = "Early Farm Retirement Pension";
inline const QString kAnnuity = "Annuity Pension payable under RAC \\ PRSA";
inline const QString kSocialWelfare = "Social Welfare Pension";
}  // namespace categories

// Tests on the category of a Schedule E row.
bool IsPayeEmployment(const QString& category);
bool IsPayePension(const QString& category);
bool IsNonPayeIncome(const QString& category);
bool IsSocialWelfarePension(const QString& category);

// Rows of P_SALPEN. Each is of exactly one of these seven kinds, and each kind has its boxes on the returns.
/// From an Irish or a foreign employer, but not from the public sector.
bool IsPayUnderPaye(const Row& row);
bool IsPublicSectorPay(const Row& row);
/// Up to 2003 one category holds such pay and such pensions; it counts as pay.
bool IsPayWithoutPaye(const Row& row);
bool IsPensionWithoutPaye(const Row& row);
bool IsOtherPayePension(const Row& row);
bool IsFarmRetirementPension(const Row& row);
bool IsSocialWelfarePayment(const Row& row);

// Several kinds together.
/// Any of the seven.
bool IsScheduleEIncome(const Row& row);
/// Pay or a pension from which no payroll takes tax.
bool IsOutsidePaye(const Row& row);
/// The early farm retirement pension too.
bool IsPensionUnderPaye(const Row& row);
/// Pay for work, under PAYE or not.
bool IsEmploymentPay(const Row& row);
/// Any pension or social welfare payment.
bool IsPension(const Row& row);

// Social welfare payments are of one of these three kinds.
bool IsDisabilityOrUnemploymentBenefit(const Row& row);
bool IsCarersIncome(const Row& row);
bool IsOtherSocialWelfare(const Row& row);

// What else an employment may be.
/// With a pension scheme; also of benefits in kind and of employments abroad.
bool IsPensionable(const Row& row);
/// Insured as if self-employed, as directors are who own their company.
bool PaysClassS(const Row& row);
/// Pay of teachers, guards and civil servants, beside which other income bears none (Social Welfare Act 1988, section
/// 12): classes B, C and D.
bool IsPayWithoutFurtherPrsi(const Row& row);
bool IsDirectorship(const Row& row);
/// With more than 15% of the shares.
bool IsProprietaryDirectorship(const Row& row);
/// A payment on taking up or leaving the employment.
bool HasLumpSum(const Row& row);
bool ClaimsJobAssist(const Row& row);

// Other benefits in kind, P_OTHER.
/// What the employer paid into a PRSA.
bool IsEmployersPrsa(const Row& row);

// Loans from an employer, P_PRE_LO. One without a type is neither.
bool IsPrincipalResidenceLoan(const Row& row);
bool IsTermLoan(const Row& row);
