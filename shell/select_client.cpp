#include "shell/select_client.h"

#include "common/last_year.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "platform/forms/registry.h"
#include "shell/open_client.h"

static const FormClass<TfrmSelectAClient> kSelectClass("TfrmSelectAClient");
static const FormClass<TFrmQuickSelect> kQuickClass("TFrmQuickSelect");

/// The selected tax year, else the latest one with returns that any client has data for: whoever was carried has data
/// in the year after it, too. A new practice begins with a year that it can make returns of.
static QString YearToWorkOn() {
  if (!session.CurrentTaxYear.isEmpty()) return session.CurrentTaxYear;
  QString year = QString::number(kLastYearOfReturns);
  const OrvoQueryPtr used = OpenSQLQuery("SELECT DISTINCT \"YEAR\" FROM MENU", session.DBConnectStr);
  for (const QString& one : ListTaxYears(session.DBConnectStr)) {
    if (GetCalendarYearOfTaxYear(one) <= kLastYearOfReturns && used->Rows().Locate({{"YEAR", one}})) year = one;
  }
  return year;
}

TfrmSelectAClient::TfrmSelectAClient() : ClientPicker("Select a client", YearToWorkOn()) {}

bool TfrmSelectAClient::Take(const ClientChoice& choice) {
  return OpenClientYear(false, choice.refNo, choice.taxYear, choice.businessName);
}

TFrmQuickSelect::TFrmQuickSelect() : ClientPicker("Pick a client", {}) { session.QuickSelectRefNo.clear(); }

bool TFrmQuickSelect::Take(const ClientChoice& choice) {
  session.QuickSelectRefNo = choice.refNo;
  session.QuickSelectBusinessName = choice.businessName;
  session.QuickSelectTaxYear = choice.taxYear;
  return true;
}
