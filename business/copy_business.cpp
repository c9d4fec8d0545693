/*
 * Copies the adjusted profit or the registers of assets of the selected business to another
 * client, tax year or business. Two utility windows share CopyUtility, which lets the target be
 * picked, refuses or asks where needed, and then calls the copy function inside Together. The
 * profit copy replaces rows that the target has, whereas the register copy only appends. Each copy
 * function checks its arguments and opens a Together of its own, so from a window one runs inside
 * the other.
 */
#include "business/allowances/carry_registers.h"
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

// ReplaceRows deletes the target's rows before it reads the source's, so a business copied onto
// itself would lose them.
void RefuseSame(const Business& source, const Business& target) {
  if (source == target) Fail("A business cannot be copied onto itself. Pick another client, tax year or business.");
}

const QStringList kProfitTables{"AP_MOTOR", "AP_PART", "AP_PROFI", "AP_FARM", "AP_ADD", "AP_LESS", "AP_OTHER"};
const QStringList kRegisterTables{kWearAndTear.table, kFreeDepreciation.table, kMotorVehicles.table,
                                  kFarmBuildings.table};

/// Those of a table with these values.
void ReplaceRows(const Business& source, const Business& target, const QString& table,
                 const std::vector<std::pair<QString, Value>>& values = {}) {
  // The deletion doesn't depend on the source: where that has no such rows, the target ends up
  // with none. Without `values` all rows that the target has in this table go.
  for (const auto old = target.Open(table, values); old->HasRows();) old->Delete();
  for (const Row& row : source.Rows(table, values)) target.Append(table, row);
}

/// The single row of a table, with the lists that its amounts called "Other" are the sums of.
void ReplaceRow(const Business& source, const Business& target, const QString& table,
                std::initializer_list<int> lists = {}) {
  const std::vector<Row> rows = source.Rows(table);
  // Unlike ReplaceRows, this leaves the target's row and its lists alone when the source has
  // nothing.
  if (rows.empty()) return;
  if (const auto old = target.Open(table); old->HasRows()) old->Delete();
  target.Append(table, rows.front());
  // AP_ADD and AP_LESS keep their lists in one table, so each replaces just its own numbers:
  // copying 1, 2 and 3 must not touch 4 and 5.
  for (const int list : lists) ReplaceRows(source, target, "AP_OTHER", {{"SOURCE", list}});
}

/// The carry forward leaves a profit of 0 before one is typed: that counts once the adjusted profit was worked out.
bool HasProfitPerAccounts(const Business& business) {
  const Row profit = business.OnlyRow("AP_PROFI");
  return profit.Number("P_PER_AC") != 0 || !profit.IsEmpty("ADJ_PROF");
}

/// The window of the salaries makes a row for each partner before any is typed.
bool HasSalaries(const Business& business) { return SumOf(business.Rows("AP_PART"), "DRAWING") != 0; }

std::multiset<double> SalariesOf(const Business& business) {
  std::multiset<double> salaries;
  for (const Row& partner : business.Rows("AP_PART")) salaries.insert(partner.Number("DRAWING"));
  return salaries;
}

/// Each client is partner 1 of their own file: the same salaries stay there in their order.
void CopySalaries(const Business& source, const Business& target) {
  // A source with neither profit nor salaries must not wipe out salaries that the target has.
  if (!HasProfitPerAccounts(source) && !HasSalaries(source) && HasSalaries(target)) return;
  // The comparison ignores order but not repeats. With 300 and 200 in the source and 200 and 300
  // in the target nothing is copied, and the target keeps its own partner 1.
  if (SalariesOf(source) != SalariesOf(target)) ReplaceRows(source, target, "AP_PART");
}

/// Not where nobody has chosen what the trade is.
bool IsPartnership(const Business& business) { return business.OnlyRow("TRADE").Get("TRADE") == Value(false); }

/// Another partner's file has the firm's cars and no others. Any other business has cars of its own.
void CopyCars(const Business& source, const Business& target) {
  const bool isSameFirm = target.name == source.name && target.client.taxYear == source.client.taxYear &&
                          IsPartnership(source) && IsPartnership(target);
  if (isSameFirm && HasProfitPerAccounts(source)) return ReplaceRows(source, target, "AP_MOTOR");
  // A car is known by CAR and REG_NO together, and the target's other cars stay. If two source
  // cars share both values, each round deletes the former copies before it appends the pair, so
  // they don't double.
  for (const Row& car : source.Rows("AP_MOTOR"))
    ReplaceRows(source, target, "AP_MOTOR", {{"CAR", car.Get("CAR")}, {"REG_NO", car.Get("REG_NO")}});
}

/// `question` is asked before the copy meets rows that the target has in these tables.
Utility CopyUtility(const QString& what, const QStringList& tables, const QString& question,
                    QString (*copy)(const Business&, const Business&)) {
  // Fixed when the window is described and captured by value, so a later change of selection can't
  // make the note untrue.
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
    QString remark;
    source.TheDatabase()->Together([&] {
      refuseInUse();  // somebody may have opened the client meanwhile
      remark = copy(source, target);
    });
    // Shown after Together has returned, so that no message waits for an answer inside it.
    if (!remark.isEmpty()) ShowInformation(remark);
  };
  return {.caption = "Copy " + what,
          .note = {QString("%1 of %2, %3").arg(what, source.name, source.client.taxYear),
                   "Copy asks for the client, tax year and business to copy to."},
          .button = "Copy",
          .run = pickAndCopy};
}

const UtilityClass kProfitClass("TFrmCopyAP", UtilityClass::Beside, [] {
  return CopyUtility("Adjusted Profit", kProfitTables,
                     "%1 (%2) has an adjusted profit already. Replace its figures and salaries, and update its cars?",
                     CopyAdjustedProfit);
});
const UtilityClass kAllowancesClass("TFrmCopyCapAll", UtilityClass::Beside, [] {
  return CopyUtility("Capital Allowances", kRegisterTables, "%1 (%2) has assets already. Add the copied ones?",
                     CopyRegisters);
});

}  // namespace

QString CopyAdjustedProfit(const Business& source, const Business& target) {
  RefuseSame(source, target);
  source.TheDatabase()->Together([&] {
    CopyCars(source, target);
    CopySalaries(source, target);
    for (const char* table : {"AP_PROFI", "AP_FARM"}) ReplaceRow(source, target, table);
    // These are the list numbers that `source` has in kWorkedOut for the columns of AP_ADD, and
    // below for those of AP_LESS. The two places must agree.
    ReplaceRow(source, target, "AP_ADD", {1, 2, 3});
    ReplaceRow(source, target, "AP_LESS", {4, 5});
  });
  const QString& refNo = target.client.refNo;
  // Within one client's file partner 1 stays the same person, so only a copy to another client
  // needs the remark.
  if (refNo == source.client.refNo || !HasSalaries(source)) return {};
  return QString(
             "Look at the Partner Salaries of %1, %2: %1 is partner 1 there, so that client's salary must come first.")
      .arg(refNo, target.client.taxYear);
}

QString CopyRegisters(const Business& source, const Business& target) {
  RefuseSame(source, target);
  const auto carryWearAndTear = [&](Row& asset) { return CarryWearAndTear(asset, source.client.taxYear); };
  const std::tuple<QString, QString, std::function<bool(Row&)>> registers[] = {
      {kWearAndTear.table, "FILE_REF", carryWearAndTear},
      {kFreeDepreciation.table, "FILE_REF", CarryFreeDepreciation},
      {kMotorVehicles.table, "REG_NO", CarryMotorVehicle},
      {kFarmBuildings.table, "FILE_REF", CarryFarmBuilding}};
  const bool isLater = target.client.Yr1() > source.client.Yr1();
  QStringList disposed;
  source.TheDatabase()->Together([&] {
    for (const auto& [table, name, carry] : registers) {
      for (Row& asset : source.Rows(table)) {
        // `carry` changes the asset in place for the later year and answers false for one that was
        // disposed of, which is then only named in the message. It isn't called for the same or an
        // earlier tax year: there every asset is copied as it stands, disposed of or not.
        if (isLater && !carry(asset))
          disposed << asset.Text(name);
        else
          target.Append(table, asset);
      }
    }
  });
  if (disposed.isEmpty()) return {};
  return QString("Not copied, as they were disposed of in %1: %2").arg(source.client.taxYear, disposed.join(", "));
}
