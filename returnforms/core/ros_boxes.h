#pragma once

#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/investment_boxes.h"

// What the files for the Revenue Online Service hold and the paper forms don't: its codes, and figures of its own.
// Those of lettings are in rental_boxes.h, those of the third and later trades in trade_boxes.h.

// The codes of texts; 0 for one that has none
int GetRosMaritalStatusCode(const QString& status);
/// 2 for whatever isn't "Joint".
int GetRosAssessmentCode(const QString& assessment);
/// "1998/1999" up to "2004".
int GetRosAccountsYearCode(const QString& year);
/// Of a medical insurer, whose name may be cut short.
int GetRosInsurerCode(const QString& insurer);
/// Of the couple's first medical insurance.
int GetRosInsurerCodeFromQuery();
/// Of the first one that an employer pays for.
int GetRosBikMedicalInsurerCode();

// Persons and allowances
inline bool IsRosProprietaryDirector(Who who) { return CountDirectorshipsOver15Percent(who) > 0; }
double SumRosJobAssistSalary(Who who);
QString GetRosJobAssistYear(Who who);
/// Paid for the care of an incapacitated person.
double SumRosQueryAmount(Who who);
int CountRosIncapacitatedChildren();
double CalcRosIncapacitatedChildAllowance();
double CalcRosFilmRelief(Who who);
double SumRosSeafarerDays(Who who);
double SumRosSeafarerSalary(Who who);

// Irish income and the tax deducted from it
double SumRosOtherEarningsTax(Who who);
double SumRosOtherProfitsTax(Who who);
double SumRosAdminEstateIncome(Who who);
double SumRosAdminEstateTax(Who who);
double SumRosAnnuityTaxDeducted(Who who);
inline double SumRosNonOwnPatentRoyalties(Who who) { return SumPatentRoyalties(who); }

/// In sterling.
double SumRosUkTaxDeducted(Who who);

// Foreign income in euro, by whether Irish tax was deducted; from 2005 on without dividends from the US and Canada,
// which are apart
double SumRosForeignIncomeNotSubjectTax(Who who);
double SumRosForeignTaxNotSubjectTax(Who who);
double SumRosForeignIncomeSubjectTax(Who who);
double SumRosForeignTaxSubjectTax(Who who);
double SumRosIrishTaxOnForeignIncome(Who who);
double SumRosUsDividends(Who who);
double SumRosCanadianDividendsTaxed(Who who);
double SumRosCanadianDividendsUntaxed(Who who);
double SumRosCanadianDividendsNet(Who who);
double SumRosCanadianDividendsForeignTax(Who who);
