/*
 * Turns tax-year codes, "98/99" or "2004", into calendar years, dates and index names, and loads
 * the years around a chosen one from the database. A code of five characters counts as the older
 * form with the slash. GetCurrentCompTitle reads the table in the session, so that one has to be
 * filled first.
 */
#include "common/tax_years.h"

#include "common/last_year.h"
#include "common/orvo_query.h"
#include "common/session.h"

void Init_TaxYears(const QString& database, const QString& taxYear, TTaxYearTable& table) {
  if (taxYear.isEmpty()) throw std::invalid_argument("No year selected");
  // Emptied before the search, so a year that isn't found leaves no entries of an earlier one.
  table = {};
  const OrvoQueryPtr years = OpenWholeTable(TTaxYearRec::kTable, database);
  if (!years->Rows().Locate({{"TAX_YEAR", taxYear}})) return;
  // The year of entry 1: with 2001 selected it is 1996, and 2001 itself comes to entry 6.
  const int firstYear = years->FieldByName("YR1").Integer() - TTaxYearTable::kSelected + 1;
  for (years->First(); !years->Eof(); years->Next()) {
    const int entry = years->FieldByName("YR1").Integer() - firstYear + 1;
    if (entry >= 1 && entry <= TTaxYearTable::kEntries) table[entry] = RecordOf<TTaxYearRec>(years->Current());
  }
}

bool IsInYear(const TTaxYearRec& year, QDate date) {
  return date.isValid() && year.START_DATE <= date && date <= year.END_DATE;
}

QString GetCurrentCompTitle() { return session.TaxYearTable.Selected().COMP_TITLE; }

QString GetYearIndexName(const QString& taxYear) {
  if (taxYear.isEmpty()) throw std::invalid_argument("No year selected");
  return "YEAR" + taxYear.mid(taxYear.size() == 5 ? 0 : 2, 2);
}

int GetCalendarYearOfTaxYear(const QString& taxYear) {
  if (taxYear.size() != 5) return taxYear.toInt();
  const int year = taxYear.left(2).toInt();
  // "95/96" gives 1995 and "00/01" gives 2000.
  return year + (year >= 95 ? 1900 : 2000);
}

// 2002 gives 6 April 1998, and so does 2003, where the limit of 1998 replaces 1997; 2005 gives 6
// April 1999.
QDate FirstDayOfFirstTimeBuyers(int yr1) {
  // Five tax years; the Finance Act 2003 made them seven, but not for those whose fifth was over by 2002.
  return yr1 < 2003 ? QDate(yr1 - 4, 4, 6) : QDate(std::max(yr1 - 6, 1998), 4, 6);
}

QStringList ListTaxYears(const QString& database) {
  QStringList years;
  const OrvoQueryPtr rows = OpenWholeTable("NEW_DIRS", database);
  for (; !rows->Eof(); rows->Next()) years << rows->FieldByName("YEAR").Text();
  return years;
}

QStringList YearsOfReturnsFrom(int first) {
  QStringList years;
  for (int year = first; year <= kLastYearOfReturns; ++year) years << QString::number(year);
  return years;
}
