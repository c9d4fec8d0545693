#pragma once

#include "common/records.h"
#include "common/who.h"

/// What one of the couple paid to a separated spouse or received from one, as it was entered in MAR_STAT.
struct MaintenancePayment {
  double amount = 0;
  /// The payer kept tax back at the standard rate, as is done unless the regulations of 1983 apply.
  bool isNet = false;

  bool WasTaxed() const { return isNet && amount > 0; }
  double Gross(double standardRate) const { return isNet && standardRate < 1 ? amount / (1 - standardRate) : amount; }
  double Tax(double standardRate) const { return Gross(standardRate) - amount; }
};

/// `who` is "SELF" or "SPOUSE"; anybody else has none.
MaintenancePayment MaintenanceReceivedBy(Who who, const TMarStatRec& status);
/// A tick that was never set, as older tables have it, makes either amount net, although this one's window then labels
/// it gross.
MaintenancePayment MaintenancePaidBy(Who who, const TMarStatRec& status);
