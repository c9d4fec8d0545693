#include "business/allowances/registers.h"
#include "business/dialogs.h"
#include "business/transfers.h"
#include "common/client_log.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"

namespace {

void RefuseSame(const Business& source, const Business& target) {
  if (source == target) Fail("A business cannot be copied onto itself. Pick another client, tax year or business.");
}

const QStringList kProfitTables{"AP_MOTOR", "AP_PART", "AP_PROFI", "AP_FARM", "AP_ADD", "AP_LESS", "AP_OTHER"};
const QStringList kRegisterTables{kWearAndTear.table, kFreeDepreciation.table, kMotorVehicles.table,
                                  kFarmBuildings.table};

void AddRows(const Business& source, const Business& target, const QString& table) {
  for (const Row& row : source.Rows(table)) target.Append(table, row);
}

/// The single row of a table, with the lists that its amounts called "Other" are the sums of.
void ReplaceRow(const Business& source, const Business& target, const QString& table,
                std::initializer_list<int> lists = {}) {
  const std::vector<Row> rows = source.Rows(table);
  if (rows.empty()) return;
  if (const auto old = target.Open(table); old->HasRows()) old->Delete();
  target.Append(table, rows.front());
  for (const int list : lists) {
    for (const auto old = target.Open("AP_OTHER", {{"SOURCE", list}}); old->HasRows();) old->Delete();
    for (const Row& item : source.Rows("AP_OTHER", {{"SOURCE", list}})) target.Append("AP_OTHER", item);
  }
}

/// `question` is asked before the copy meets rows that the target has in these tables.
Utility CopyUtility(const QString& what, const QStringList& tables, const QString& question,
                    void (*copy)(const Business&, const Business&)) {
  const Business source = Business::Selected();
  const auto pickAndCopy = [=] {
    OpenModalForm("TFrmQuickSelect");
    if (session.QuickSelectRefNo.isEmpty()) return;
    const Business target{{session.QuickSelectRefNo, session.QuickSelectTaxYear, source.client.database},
                          session.QuickSelectBusinessName};
    const QString whose = QString("%1, %2").arg(target.client.refNo, target.client.taxYear);
    if (target.name.isEmpty()) Fail(whose + " has no business to copy to. Enter the trade first.");
    RefuseSame(source, target);
    const auto refuseInUse = [&] { TClientLog::RefuseInUse(target.client.database, {{target.client.refNo}}); };
    refuseInUse();
    const bool hasRows = std::ranges::any_of(tables, [&](const QString& table) { return !target.Rows(table).empty(); });
    if (hasRows && !AskYesNo(question.arg(target.name, whose))) return;
    source.TheDatabase()->Together([&] {
      refuseInUse();  // somebody may have opened the client meanwhile
      copy(source, target);
    });
  };
  return {.caption = "Copy " + what,
          .note = {QString("%1 of %2, %3").arg(what, source.name, source.client.taxYear),
                   "Copy asks for the client, tax year and business to copy to."},
          .button = "Copy",
          .run = pickAndCopy};
}

const UtilityClass kProfitClass("TFrmCopyAP", UtilityClass::Beside, [] {
  return CopyUtility("Adjusted Profit", kProfitTables,
                     "%1 (%2) has an adjusted profit already. Replace its figures, and add to its cars and salaries?",
                     CopyAdjustedProfit);
});
const UtilityClass kAllowancesClass("TFrmCopyCapAll", UtilityClass::Beside, [] {
  return CopyUtility("Capital Allowances", kRegisterTables, "%1 (%2) has assets already. Add the copied ones?",
                     CopyRegisters);
});

}  // namespace

void CopyAdjustedProfit(const Business& source, const Business& target) {
  RefuseSame(source, target);
  source.TheDatabase()->Together([&] {
    for (const char* table : {"AP_MOTOR", "AP_PART"}) AddRows(source, target, table);
    for (const char* table : {"AP_PROFI", "AP_FARM"}) ReplaceRow(source, target, table);
    ReplaceRow(source, target, "AP_ADD", {1, 2, 3});
    ReplaceRow(source, target, "AP_LESS", {4, 5});
  });
}

void CopyRegisters(const Business& source, const Business& target) {
  RefuseSame(source, target);
  source.TheDatabase()->Together([&] {
    for (const QString& table : kRegisterTables) AddRows(source, target, table);
  });
}
