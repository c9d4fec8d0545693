#pragma once

/// The countries from which the open return has amounts but for which the client has no exchange rate, so that these
/// count as euro.
QStringList CountriesWithoutExchangeRate();
