// Maintenance that the client and the spouse received.
#include "reports/frame/report_layout.h"

namespace {
/// Where MAR_STAT holds what a person received; the address has three numbered lines.
struct Received {
  // The address member is not a whole column name but the part before the line number.
  const char *whose, *payer, *address, *relationship, *amount;
};
constexpr Received kReceived[] = {{"Self", "REC_MSNAME", "REC_MSADD", "REC_MSRELA", "MAN_REC"},
                                  {"Spouse", "REC_MSPNAM", "REC_MSPAD", "REC_MSPREL", "MANSPREC"}};

void PrintMaintenanceReceived() {
  const std::vector<Row> rows = ReportRows("MAR_STAT");
  if (rows.empty()) return TFRMREPORTLAYOUT::TellNoData();
  // The columns of both persons are in one row, so the first row is enough.
  const Row& row = rows.front();
  TFRMREPORTLAYOUT report("Maintenance Received", IncomeHead("Schedule 11.42a"));
  report.Title("Maintenance Received");
  report.Columns({{"Received From"}, {"Address"}, {"Relationship"}, {"Amount", Place::Decimal}});
  double total = 0;
  for (const Received& one : kReceived) {
    const double amount = row.Number(one.amount);
    total += amount;
    // A person without a positive amount gets no group, though the total line below is printed in
    // any case.
    if (amount <= 0) continue;
    const auto address = [&](int line) { return row.Text(one.address + QString::number(line)); };
    report.Group(one.whose);
    report.Row({row.Text(one.payer), address(1), row.Text(one.relationship), FormatFixed(amount)});
    report.Lines({address(2), address(3)}, 1);
  }
  // The caption takes 3 of the 4 columns, so that the total falls under Amount.
  PrintTotals(report, {"Report Totals  ", 3}, {total});
  report.Show();
}

const ReportClass kClass("TFRMREPMaintenanceRec", PrintMaintenanceReceived);
}  // namespace
