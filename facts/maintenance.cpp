#include "facts/maintenance.h"

ReceivedMaintenance MaintenanceReceivedBy(const QString& who, const TMarStatRec& status) {
  if (who == "SELF") return {status.MAN_REC, status.REC_MAINT != "Y"};
  if (who == "SPOUSE") return {status.MANSPREC, status.REC_SPMAI1 != "Y"};
  return {};
}
