#include "common/exchange_rates.h"

#include "common/session.h"
#include "common/sums.h"

double SterlingRate() {
  return GetSterlingExchangeRate(session.CurrentTaxYear, session.CurrentRefNo, session.DBConnectStr);
}

double CountryRate(const QString& country) {
  const double rate = DataSetExchangeRate(country, OpenClientYearQuery("P_REST", session.CurrentRefNo, false,
                                                                       session.DBConnectStr, session.CurrentTaxYear));
  return rate == 0 ? 1 : rate;
}
