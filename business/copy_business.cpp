#include "business/allowances/registers.h"
#include "business/dialogs.h"
#include "business/transfers.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"

namespace {

void CopyTables(const Business& source, const Business& target, const QStringList& added, const QStringList& replaced) {
  if (source == target) Fail("A business cannot be copied onto itself. Pick another client, tax year or business.");
  source.TheDatabase()->Together([&] {
    for (const QString& table : added) {
      for (const Row& row : source.Rows(table)) target.Append(table, row);
    }
    for (const QString& table : replaced) {
      const std::vector<Row> rows = source.Rows(table);
      if (rows.empty()) continue;
      if (const auto old = target.Open(table); old->HasRows()) old->Delete();
      target.Append(table, rows.front());
    }
  });
}

Utility CopyUtility(const QString& what, void (*copy)(const Business&, const Business&)) {
  const Business source = Business::Selected();
  const auto pickAndCopy = [source, copy] {
    OpenModalForm("TFrmQuickSelect");
    if (session.QuickSelectRefNo.isEmpty() || session.QuickSelectBusinessName.isEmpty()) return;
    copy(source, {{session.QuickSelectRefNo, session.QuickSelectTaxYear, source.client.database},
                  session.QuickSelectBusinessName});
  };
  return {.caption = "Copy " + what,
          .note = {QString("%1 of %2, %3").arg(what, source.name, source.client.taxYear),
                   "Copy asks for the client, tax year and business to copy to."},
          .button = "Copy",
          .run = pickAndCopy};
}

const UtilityClass kProfitClass("TFrmCopyAP", UtilityClass::Beside,
                                [] { return CopyUtility("Adjusted Profit", CopyAdjustedProfit); });
const UtilityClass kAllowancesClass("TFrmCopyCapAll", UtilityClass::Beside,
                                    [] { return CopyUtility("Capital Allowances", CopyRegisters); });

}  // namespace

void CopyAdjustedProfit(const Business& source, const Business& target) {
  CopyTables(source, target, {"AP_MOTOR", "AP_PART"}, {"AP_PROFI", "AP_FARM", "AP_ADD", "AP_LESS"});
}

void CopyRegisters(const Business& source, const Business& target) {
  CopyTables(source, target, {kWearAndTear.table, kFreeDepreciation.table, kMotorVehicles.table, kFarmBuildings.table},
             {});
}
