#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for interest on loans, medical insurance and permanent health insurance.

// Home loans, bridging loans among them. "WithoutTrs" stands for those without tax relief at source.
double SumHomeLoanInterest(Who who);
double SumHomeLoanInterestWithTrs(Who who);
double SumHomeLoanInterestWithoutTrs(Who who);
/// The same without bridging loans, for the form on which these have a box of their own.
double SumLoanInterestWithoutTrs(Who who);
int CountHomeLoans(Who who);
int CountHomeLoansWithoutTrs(Who who);
QString GetHomeLoanDate(Who who);
QString GetHomeLoanDateWithoutTrs(Who who);
QString GetHomeLoanAccountNumber(Who who);
QString GetHomeLoanAccountNumberWithoutTrs(Who who);
QString GetHomeLoanLenderName(Who who);
QString GetHomeLoanLenderNameWithoutTrs(Who who);
bool IsFirstTimeBuyer(Who who);
bool IsFirstTimeBuyerWithoutTrs(Who who);
bool IsJointHomeLoan(Who who);
bool IsJointHomeLoanWithoutTrs(Who who);
bool HasPreferentialLoanWithoutTrs(Who who);
// These too are of the loans without tax relief at source.
double SumHomeLoanAmount(Who who);
QString GetLoanAccountHolders(Who who);

// Bridging loans alone, without tax relief at source
QString GetBridgingLoanDate(Who who);
double SumBridgingLoanInterestPaid(Who who);

// Loans to invest in a private company or a partnership
double SumBusinessInvestmentLoanInterest(Who who);
double SumBusinessInvestmentLoanAmount(Who who);
int CountBusinessInvestmentLoans(Who who);
QString GetBusinessInvestmentLoanDate(Who who);
inline QString GetBusinessInvestmentLoanTakenDate(Who who) { return GetBusinessInvestmentLoanDate(who); }
bool HasPreferentialLoan(Who who);
QString GetBusinessInvestmentLenderName(Who who);
QString GetBusinessInvestmentLenderAddress(Who who);

// Insurance
QString GetMedicalInsurerName(Who who);
double SumMedicalInsuranceNetPremiums(Who who);
double SumMedicalInsurancePremiumsPaid(Who who);
double SumMedicalInsuranceEmployerPremiums(Who who);
double SumMedicalInsurancePremiumsIncludingEmployer(Who who);
double SumPermanentHealthInsurancePremiums(Who who);
/// For several policies a note, and the schedule goes with the return.
QString GetPermanentHealthInsurer(TF11ScheduleFlags& flags, Who who);
