#include "common/session.h"

#include "common/dates.h"
#include "common/family.h"
#include "common/orvo_query.h"
#include "common/tax_years.h"

Session session;

void Session::SelectClientYear(const QString& refNo, const QString& taxYear) {
  Session next = *this;  // taken over only once everything could be read
  next.CurrentRefNo = refNo;
  next.CurrentTaxYear = taxYear;
  Init_TaxYears(DBConnectStr, taxYear, next.TaxYearTable);
  const TTaxYearRec& year = next.TaxYearTable.Selected();
  next.CurrentYR1 = year.YR1;
  next.TaxYearStartText = DateToText(year.START_DATE);
  next.TaxYearEndText = DateToText(year.END_DATE);
  next.F11ReturnDateText = DateToText(year.F11RETDATE);
  next.CurrentCurrency = CurrencyOfYear(year.YR1);
  next.CurrencyRate = CurrencyRateOfYear(year.YR1);
  next.CurrentLiaPara = LoadLiaParaRec(taxYear, DBConnectStr);
  next.CurrentAllSched = LoadAllSchedRec(taxYear, DBConnectStr);
  next.CurrentBikPara = LoadBikParaRec(taxYear, DBConnectStr);
  EnsureMarStatRow(next.TheClientYear());
  next.ReloadMarStat();
  next.SelectBusiness({});
  *this = std::move(next);
}

void Session::ReloadMarStat() {
  CurrentMarStat = LoadMarStatRec(TheClientYear());
  MaritalStatus = GetMaritalStatus(CurrentMarStat);
  ClientAge = CalcAgeInYears(CurrentMarStat.CL_DOB, CurrentAllSched.AGE_TEST);
  SpouseAge = CalcAgeInYears(CurrentMarStat.SP_DOB, CurrentAllSched.AGE_TEST);
}

void Session::SelectBusiness(const QString& name) {
  CurrentBusinessName = name;
  CurrentBusinessRef.clear();
  BusinessYearStart = BusinessYearEnd = {};
  if (name.isEmpty()) return;
  const OrvoQueryPtr trades = TheClientYear().Open("TRADE");
  if (!trades->Rows().Locate({{"COMP_NAM", name}})) return;
  CurrentBusinessRef = trades->FieldByName("COMP_REF").Text();
  BusinessYearStart = trades->FieldByName("YR_BEGIN").Date();
  BusinessYearEnd = trades->FieldByName("YEAR_END").Date();
}
