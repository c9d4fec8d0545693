// Annuities and other charges, and the maintenance that the client and the spouse paid.
#include "facts/maintenance.h"
#include "platform/forms/messages.h"
#include "reports/frame/schedule_report.h"

namespace {
/// Where MAR_STAT holds a person's maintenance.
struct Maintenance {
  const char *whose, *appliesIncome, *payee;
};
constexpr Maintenance kMaintenance[] = {{"Self", "MAINT2", "MSNAME"}, {"Spouse", "SPMAINT2", "MSPNAME"}};

/// The maintenance as rows like those of the other outgoings. What was paid after tax is raised by the standard rate.
std::vector<Row> MaintenanceRows(const Row& marStat) {
  const double rate = LoadLiaParaRec(YearOfReport().code, session.DBConnectStr).STAND_RATE;
  std::vector<Row> rows;
  bool lacksRate = false;
  for (const Maintenance& one : kMaintenance) {
    const MaintenancePayment paid = MaintenancePaidBy(QString(one.whose).toUpper(), RecordOf<TMarStatRec>(marStat));
    if (paid.amount <= 0 || (paid.isNet && !marStat.Logical(one.appliesIncome))) continue;
    Row& row = rows.emplace_back(Row{{"SELF", one.whose},
                                     {"TYPE", "Gross Maintenance Paid"},
                                     {"PAIDTO", marStat.Get(one.payee)},
                                     {"GROSS", paid.Gross(rate)}});
    if (paid.Tax(rate) > 0)
      row.Set("TAX_DEDUC", FormatFixed(paid.Tax(rate)));
    else if (paid.isNet)
      lacksRate = true;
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
  for (const Row& row : MaintenanceRows(ReportRow("MAR_STAT"))) sheet.Add(row);
  sheet.Totals("Report Totals ");
  report.Show();
}

const ReportClass kClass("TFrmRepOtherOutgoings", PrintOtherOutgoings);
}  // namespace
