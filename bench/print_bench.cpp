/*
 * Times the laying out of a listing from fixed text, without a database: 2,000 times a row, two
 * child lines and a rule.
 */
#include "bench/benchmark.h"
#include "platform/print/writer.h"

static const Benchmark kListing("a listing of 2,000 clients with addresses, laid out", 300, [] {
  ReportWriter report("Client Address Listing");
  report.Title("Client Address Listing");
  report.Columns({{"Ref No."}, {"Client Name"}, {"Telephone"}, {"Fee", Place::Decimal}});
  for (int client = 0; client < 2'000; ++client) {
    report.Row({QString::number(client), "Murphy, Seamus and Mary", "01 234 5678", "1234.50"});
    report.Child({"Address:", "The Old Mill, Ballyhaunis", "Co. Mayo"});
    report.Child({"Contact:", "Seamus", "1234567T"});
    report.Rule();
  }
  // Finish is inside the timed part, so what it does counts too.
  report.Finish();
});
