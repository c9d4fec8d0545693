#pragma once

#include "common/records.h"

// The short tax year 2001, from 6 April to 31 December.
/// What it gets of a yearly amount or limit.
inline constexpr double kShortYearShare = 0.74;
inline constexpr int kShortYearMonths = 9;
inline constexpr int kShortYearWeeks = 39;
inline constexpr int kShortYearDays = 270;
/// In the place of a year's 5,000 miles in an employer's car.
inline constexpr int kShortYearMiles = 3700;

/// Fills the table from TAXYEARS around a tax year, which becomes entry 6; years that aren't there are empty. An empty
/// code is an error.
void Init_TaxYears(const QString& database, const QString& taxYear, TTaxYearTable& table);
bool IsInYear(const TTaxYearRec& year, QDate date);
/// The title of the selected tax year: "1998/1999", "2004".
QString GetCurrentCompTitle();
/// The index tag that holds a tax year's rows: YEAR98 for "98/99", YEAR04 for "2004".
QString GetYearIndexName(const QString& taxYear);
/// The calendar year in which a tax year starts: 1998 for "98/99", 2004 for "2004".
int GetCalendarYearOfTaxYear(const QString& taxYear);
/// Whoever took the first home loan from this day on is still a first-time buyer in the tax year.
QDate FirstDayOfFirstTimeBuyers(int yr1);
/// The tax years set up in the database, oldest first.
QStringList ListTaxYears(const QString& database);
/// The tax years from this one, 2001 or later, to the last with returns.
QStringList YearsOfReturnsFrom(int first);
