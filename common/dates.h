#pragma once

/// "01 January 2004"
QString FormatLongDate(QDate date);
/// DD.MM.YYYY, with the time behind it unless that is midnight.
QString DateTimeToDotted(const QDateTime& time);
/// True for a text of at least ten characters that is a date.
bool IsDateText(const QString& text);
/// The same, and the date isn't 30/12/1899.
bool IsValidDateText(const QString& text);
/// False for no date and for 30/12/1899.
bool IsDateSet(QDate date);

/// The days between two dates, in either order, in months of 30.4 days and rounded.
int MonthsBetween(QDate one, QDate other);
/// Completed years at a date; 0 for a date of birth that is missing or lies before 1900.
int CalcAgeInYears(QDate dateOfBirth, QDate at);
