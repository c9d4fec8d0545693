#pragma once

// Tests on the category of a Schedule E row.
bool IsPayeEmployment(const QString& category);
bool IsPayePension(const QString& category);
bool IsNonPayeIncome(const QString& category);
bool IsSocialWelfarePension(const QString& category);

// Add the employers of a client's year to a list: Irish, United Kingdom and other countries.
void ListScheduleEEmployers(const QString& refNo, const QString& taxYear, const QString& database, QStringList& list);
void ListUKEmployers(const QString& refNo, const QString& taxYear, const QString& database, QStringList& list);
void ListForeignEmployers(const QString& refNo, const QString& taxYear, const QString& database, QStringList& list);

/// The share of a car's value that is taxable at a business mileage; 0 when the year has no band for it.
double CarBenefitPercent(int businessMiles, const QString& taxYear, const QString& database);
/// The per cent of earnings up to which pension contributions are relieved at an age.
int PensionReliefPercent(int yr1, int age);
/// The same for PRSA contributions, at least 30 for a person with a specified occupation.
int PrsaAgePercent(const QString& refNo, const QString& taxYear, const QString& who, const QString& database, int age);

/// The medical insurers that a list offers.
QStringList FillMedicalInsurers();
/// The one that a new row starts with.
inline const char* const kUsualMedicalInsurer = "Voluntary Health Insurance (VHI)";
