// Rent paid for the client's home, to be signed.
#include "reports/frame/report_layout.h"

namespace {
void PrintRentPaid() {
  const Row row = ReportRow("MAR_STAT");
  // PREVIOUS is the column printed below as the rent paid. Without a positive amount there is
  // nothing to sign for and no report is opened.
  if (row.Number("PREVIOUS") <= 0) return TFRMREPORTLAYOUT::TellNoData();
  TFRMREPORTLAYOUT report("Rental Income Report", {.schedule = "Schedule  11.R1"});
  // The title turns on the first year: 1995 still has the one for over 55s, 1996 the other.
  report.Title(YearOfReport().yr1 < 1996 ? "Rent Paid  -  Over 55s" : "Rent On Residential Premises");
  report.Facts(Joined(
      {AddressFacts("Address of Premises:", row, {"RENT_AD1", "RENT_AD2", "RENT_AD3"}),
       {{"Date of Tenancy:", row.Text("TEN_DATE")},
        {"Description of Premises:", row.Text("RENT_DESC")},
        {"Rent Paid:", FormatFixed(row.Number("PREVIOUS"))}},
       AddressFacts("Landlord's Address:", row, {"LAD1", "LAD2", "LAD3"}),
       {{"Landlord's Tax Reference:", row.Text("LLTAXNO")}, {"Allowance:", FormatFixed(row.Number("RENT_ALLOW"))}}}));
  // The line breaks leave room above the line for a signature.
  report.Text("\n\nSigned:   __________________________________");
  report.Show();
}

const ReportClass kClass("Tfrmreportrentalincome", PrintRentPaid);
}  // namespace
