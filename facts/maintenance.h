#pragma once

#include "common/records.h"

/// What one of the couple received from a separated spouse, as it was entered in MAR_STAT.
struct ReceivedMaintenance {
  double amount = 0;
  /// The payer kept tax back at the standard rate, as is done unless the regulations of 1983 apply.
  bool isNet = false;

  double Gross(double standardRate) const { return isNet && standardRate < 1 ? amount / (1 - standardRate) : amount; }
  double Tax(double standardRate) const { return Gross(standardRate) - amount; }
};

/// `who` is "SELF" or "SPOUSE"; anybody else has none.
ReceivedMaintenance MaintenanceReceivedBy(const QString& who, const TMarStatRec& status);
