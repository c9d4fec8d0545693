#include "common/exchange_rates.h"

#include "common/session.h"
#include "common/sums.h"

double SterlingRate() { return GetSterlingExchangeRate(session.TheClientYear()); }

double CountryRate(const QString& country) {
  const double rate = DataSetExchangeRate(country, session.TheClientYear().Open("P_REST"));
  return rate == 0 ? 1 : rate;
}
