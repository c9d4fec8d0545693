/*
 * Shared arithmetic and row access for the box functions: sums in euro, an age test, one text
 * drawn from several rows, and the bar code. They work on the open return data, through
 * ReturnParam and the queries, so their answers hold for the return that is open at the time.
 */
#include "returnforms/core/f11_calc.h"

#include "common/exchange_rates.h"

QString JoinLines(QStringList lines) {
  lines.removeAll("");
  return lines.join(' ');
}

double GetSterlingExchangeRate() { return GetSterlingExchangeRate(ReturnParam.TheClientYear()); }

double SumSterlingInEuro(const Amount& amount, RowsRef rows, const Condition& filter, Who who) {
  return SumByOwnerFiltered(amount, rows, filter, who) / GetSterlingExchangeRate();
}

double SumForeignInEuro(const Amount& amount, RowsRef rows, const Condition& filter, Who who) {
  return SumByOwnerAtExchangeRate(amount, rows, P_RESTQuery, who, filter);
}

bool IsOlderThan(Who who, int years) {
  const TMarStatRec& status = ReturnParam.MarStat;
  if (who == "SPOUSE" &&
      (ReturnParam.IsWithoutSpouse || (status.SP_DOD.isValid() && status.SP_DOD.year() < status.YEAR.toInt())))
    return false;
  const QDate born = who == "SELF" ? status.CL_DOB : who == "SPOUSE" ? status.SP_DOB : QDate();
  // For 2005 and 65 years the limit is 1 January 1941, so somebody born on 31 December 1940 still
  // passes.
  return born.isValid() && born < QDate(status.YEAR.toInt() - years + 1, 1, 1);
}

QString GetUniformFieldValue(const QString& field, RowsRef rows, const QString& filter) {
  if (!rows) return "";
  rows->SetFilter(filter);
  rows->SetFiltered(true);
  QString common = rows->Get(field).Text();
  for (rows->First(); !rows->Eof(); rows->Next()) {
    // Once blank, common stays blank: a later row can only match the blank or blank it again.
    if (rows->Get(field).Text() != common) common = "";
  }
  // The query is shared, so the filter must not stay behind for its next reader.
  rows->SetFiltered(false);
  rows->SetFilter("");
  return common;
}

QString GetOnlyText(const QString& column, RowsRef rows, const Condition& filter, Who who, const QString& several) {
  return CountByOwnerFiltered(rows, who, filter) > 1 ? several : LookupFieldByFilterAndOwner(rows, column, filter, who);
}

QString GetBarcodeText() {
  const QString code = GENINFOQuery->FieldByName("TAXNO").Text() + ReturnParam.TaxYear;
  return '*' + code + CalcCode39CheckCharacter(code) + '*';
}

QString CalcCode39CheckCharacter(const QString& text) {
  static const QString signs = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
  qsizetype total = 0;
  // A sign's value is its place in the list, and an unknown sign adds 0. "A1" gives 10 + 1 = 11,
  // so "B".
  for (const QChar sign : text.toUpper()) total += std::max<qsizetype>(0, signs.indexOf(sign));
  return signs[total % signs.size()];
}

std::vector<Row> RowsOf(const ReturnQuery& query, const std::function<bool(const Row&)>& passes) {
  std::vector<Row> rows;
  for (int i = 0; query && i < query->RecordCount(); ++i) {
    Row row = query->Rows().RowAt(i);
    if (!passes || passes(row)) rows.push_back(std::move(row));
  }
  return rows;
}
