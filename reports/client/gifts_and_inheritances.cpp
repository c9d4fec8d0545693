// Gifts and inheritances that the client and the spouse received.
#include "reports/frame/schedule_report.h"

namespace {
constexpr int kGift = 1, kInheritance = 2;

double SumReceived(int type, bool byClient) {
  // Both the kind and the recipient must match, so the four sums below never share a row.
  const auto counts = [&](const Row& row) { return row.Integer("TYPE") == type && IsClients(row) == byClient; };
  return SumOf(ReportRows("INHEIRT", counts), "AMOUNT");
}

// The threshold is a test, not a deduction: against 2000, a sum of 3000 counts in full and one of
// 1500 counts as nothing.
double AtLeast(double sum, double threshold) { return sum >= threshold ? sum : 0; }

double SumSelfInheritances() { return SumReceived(kInheritance, true); }
double SumSpouseInheritances() { return SumReceived(kInheritance, false); }
double SumSelfGiftsAtLeast(double threshold) { return AtLeast(SumReceived(kGift, true), threshold); }
double SumSpouseGiftsAtLeast(double threshold) { return AtLeast(SumReceived(kGift, false), threshold); }

void PrintGiftsAndInheritances() {
  const std::vector<Row> rows = ReportRows("INHEIRT");
  if (rows.empty()) return TFRMREPORTLAYOUT::TellNoData();
  TFRMREPORTLAYOUT report("Gifts and Inheritances", {.schedule = "Schedule 11.GI"});
  PrintList(report, "Gifts and Inheritances", rows,
            {{"Whom", "SELF"},
             {"Description", "DESCRIP"},
             {"Type", [](const Row& row) { return row.Integer("TYPE") == kGift ? "Gift" : "Inheritance"; }},
             {"Relationship to Disponer", "RELATION"},
             {"Amount", "AMOUNT", "0.00"}});
  // With a threshold of 0, gifts count whatever their size, so the total covers gifts and
  // inheritances of both persons.
  const double total =
      SumSelfGiftsAtLeast(0) + SumSpouseGiftsAtLeast(0) + SumSelfInheritances() + SumSpouseInheritances();
  // The caption spans the four columns before the amount.
  PrintTotals(report, {"Report Totals ", 4}, {total});
  report.Show();
}

const ReportClass kClass("TFRMREPGiftsAndInherit", PrintGiftsAndInheritances);
}  // namespace
