// Annuities and other charges, and the maintenance that the client and the spouse paid.
#include "platform/forms/messages.h"
#include "reports/frame/schedule_report.h"

namespace {
/// Where MAR_STAT holds a person's maintenance.
struct Maintenance {
  // All but whose are names of columns. The first two are flags: paidGross says that the amount
  // needs no raising, and appliesIncome lets an amount count without that.
  const char *whose, *paidGross, *appliesIncome, *amount, *payee;
};
constexpr Maintenance kMaintenance[] = {{"Self", "MAINT1", "MAINT2", "MAN_PAID", "MSNAME"},
                                        {"Spouse", "SPMAINT1", "SPMAINT2", "MANSPPAID", "MSPNAME"}};

/// The maintenance as rows like those of the other outgoings. What was paid after tax is raised by the standard rate.
std::vector<Row> MaintenanceRows(const Row& marStat) {
  const double rate = LoadLiaParaRec(YearOfReport().code, session.DBConnectStr).STAND_RATE;
  std::vector<Row> rows;
  bool lacksRate = false;
  for (const Maintenance& one : kMaintenance) {
    const double paid = marStat.Number(one.amount);
    // An amount counts if it is positive and at least one of the two flags is set.
    if (paid <= 0 || !(marStat.Logical(one.paidGross) || marStat.Logical(one.appliesIncome))) continue;
    // The reference holds until the next row is added, so it may be used in this turn of the loop
    // alone.
    Row& row = rows.emplace_back(Row{
        {"SELF", one.whose}, {"TYPE", "Gross Maintenance Paid"}, {"PAIDTO", marStat.Get(one.payee)}, {"GROSS", paid}});
    // With both flags set, paidGross decides and the amount stays as it was entered.
    if (marStat.Logical(one.paidGross)) continue;
    // The rate is a fraction, and at 1 the division below would be by zero. The row is kept with
    // the amount paid, and the flag leaves the message until after the loop, so that it appears
    // once for both persons.
    if (rate <= 0 || rate >= 1) {
      lacksRate = true;
      continue;
    }
    // A payment of 800 at a rate of 0.2 becomes a gross of 1000 with tax of 200.
    const double gross = paid / (1 - rate);
    row.Set("GROSS", gross);
    row.Set("TAX_DEDUC", FormatFixed(gross - paid));
  }
  if (lacksRate)
    ShowMessage(
        QString("There is no standard rate on file for %1. Maintenance is shown as it was paid, without its tax.")
            .arg(YearOfReport().code));
  return rows;
}

void PrintOtherOutgoings() {
  const std::vector<Row> outgoings = ReportRows("P_OTH_OU");
  if (outgoings.empty() && ReportRows("MAR_STAT").empty()) return TFRMREPORTLAYOUT::TellNoData();
  TFRMREPORTLAYOUT report("Other Outgoings", {.schedule = "Schedule 11.21"});
  report.Title("Other Outgoings e.g Annuities/Maintenance Payments");
  ScheduleSheet sheet(report, {{"Type of\nPayment", "TYPE"},
                               {"To Whom\nPaid", "PAIDTO"},
                               {"Tax\nDeducted", "TAX_DEDUC", "#"},
                               {"Gross Amount", "GROSS", "0.00", Split::SelfSpouse}});
  for (const Row& row : outgoings) sheet.Add(row);
  // Maintenance goes into the same sheet as the other outgoings and before the totals, so that it
  // is counted in them.
  for (const Row& row : MaintenanceRows(ReportRow("MAR_STAT"))) sheet.Add(row);
  sheet.Totals("Report Totals ");
  report.Show();
}

const ReportClass kClass("TFrmRepOtherOutgoings", PrintOtherOutgoings);
}  // namespace
