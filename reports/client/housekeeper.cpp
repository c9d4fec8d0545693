// People employed to take care of an incapacitated person: a page to be signed for each.
#include "reports/frame/report_layout.h"

namespace {
// Prints one person's page: the particulars, what the employment cost, what was reimbursed, the
// amount left and a line for the signature. The page break comes first, so that each signature
// stands with the particulars it covers.
void PrintHousekeeper(PrintFlow& report, const Row& row) {
  const auto amount = [&](const char* column) { return FormatFixed(row.Number(column)); };
  report.NewPage();
  report.Title("Employed Person Taking Care of Incapacitated Person");
  // Three lists are joined so that the address stands among the particulars, between the name and
  // the tax reference.
  report.Facts(Joined({{{"Incapacitated Person:", row.Text("SELF")}, {"Name of Employed Person:", row.Text("NAME")}},
                       AddressFacts("Address:", row, {"AD1", "AD2", "AD3"}),
                       {{"Income Tax Reference:", row.Text("I_TAX_REF")},
                        {"Date Employment Commenced:", row.Text("DATE_EMPL")},
                        {"Relationship:", row.Text("RELA")},
                        {"Resident with Taxpayer:", row.Text("RESIDE")}}}));
  report.Group("Amount Borne on Housekeeper");
  report.Facts({{"Salary:", amount("SALERY")},
                {"Maintenance:", amount("MAINT")},
                {"P.R.S.I.:", amount("PRSI")},
                {"Other:", amount("OTHE")}});
  report.Group("Reimbursements");
  report.Facts({{"Department of State:", amount("DEP")}, {"Other:", amount("ROTHER")}});
  // Read from the row as stored; it is not worked out here from the costs and reimbursements
  // printed above it.
  report.Facts({{"Amount Ultimately Borne:", amount("AMOUNT")}});
  report.Text("\n\nSigned   __________________________________");
}

void PrintHousekeepers() {
  const std::vector<Row> rows = ReportRows("HOUSE_K");
  // Checked before the layout is made, so a client without such employees gets only the message.
  if (rows.empty()) return TFRMREPORTLAYOUT::TellNoData();
  TFRMREPORTLAYOUT report("Housekeeper", {.schedule = "Schedule 11.HK1"});
  for (const Row& row : rows) PrintHousekeeper(report, row);
  report.Show();
}

const ReportClass kClass("TFRMREPHOUSEKEEPER", PrintHousekeepers);
}  // namespace
