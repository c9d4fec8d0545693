#pragma once

#include "computation/tax_computation.h"

/// The year that clients are carried from, taxed as its sheet shows it. Each client's is worked out when a rule first
/// asks for it, which few clients need.
class OldYear {
 public:
  /// All amounts are in the money of that year.
  struct Tax {
    TaxSituation situation;
    TaxComputation computation;
  };

  OldYear(QString folder, QString taxYear) : folder_(std::move(folder)), taxYear_(std::move(taxYear)) {}

  /// An error when the year has no tax figures.
  const Tax& Of(const QString& refNo);

 private:
  QString folder_, taxYear_;
  std::map<QString, Tax> clients_;
};
