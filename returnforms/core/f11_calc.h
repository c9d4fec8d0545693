#pragma once

#include "common/sums.h"
#include "returnforms/core/get_data.h"

// What the functions behind the boxes of a return share. Each box function answers for one person from the open return
// data, as an amount in euro, a count, a yes or no, or a text.

/// The tax year of the return, to compare with: ReturnYear() < 2005.
inline int ReturnYear() { return ReturnParam.TaxYear.toInt(); }
/// The lines of an address in one: blanks between them, empty ones left out.
QString JoinLines(QStringList lines);

/// The rows that pass, in their order; none of a query that isn't open.
std::vector<Row> RowsOf(const ReturnQuery& query, const std::function<bool(const Row&)>& passes = {});

/// What an amount in sterling is divided by to be in euro; 1 when the client has no rate.
double GetSterlingExchangeRate();
inline double SterlingToEuro(double amount) { return amount / GetSterlingExchangeRate(); }
/// Amounts in sterling, added up in euro.
double SumSterlingInEuro(const Amount& amount, RowsRef rows, const Condition& filter, Who who);
/// Amounts in the currencies of their rows' countries, added up in euro by the client's rates.
double SumForeignInEuro(const Amount& amount, RowsRef rows, const Condition& filter, Who who);
/// The person reaches this age by the end of the tax year. False without a date of birth, and of a spouse who died
/// before that year.
bool IsOlderThan(Who who, int years);
/// The field's text when all rows that pass the filter agree on it, else "".
QString GetUniformFieldValue(const QString& field, RowsRef rows, const QString& filter);
/// The column of the person's only row that passes the filter. Several rows give the text that says so, none "".
QString GetOnlyText(const QString& column, RowsRef rows, const Condition& filter, Who who,
                    const QString& several = "Multiple");

/// The bar code of a page: PPS number, tax year and a check character between stars.
QString GetBarcodeText();
/// The check character of a Code 39 text: the sum of its signs' values modulo 43.
QString CalcCode39CheckCharacter(const QString& text);
