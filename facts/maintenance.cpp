/*
 * Reads one spouse's maintenance from the status record as an amount and a net flag. Only a "Y" in
 * the tick makes it gross, and for payments made a small "y" does too.
 */
#include "facts/maintenance.h"

MaintenancePayment MaintenanceReceivedBy(Who who, const TMarStatRec& status) {
  if (who == "SELF") return {status.MAN_REC, status.REC_MAINT != "Y"};
  if (who == "SPOUSE") return {status.MANSPREC, status.REC_SPMAI1 != "Y"};
  return {};
}

MaintenancePayment MaintenancePaidBy(Who who, const TMarStatRec& status) {
  if (who == "SELF") return {status.MAN_PAID, status.MAINT1.toUpper() != "Y"};
  if (who == "SPOUSE") return {status.MANSPPAID, status.SPMAINT1.toUpper() != "Y"};
  return {};
}
