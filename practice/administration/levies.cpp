/*
 * Entry window for the levies of a year, kept in LEVY. Totals() adds up the total in the year of
 * the income levy and then takes what was paid from it to get the balance, which it does in other
 * years too. A figure is worked out only when the columns it needs are filled, so an unfinished
 * row keeps what was typed.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

namespace {

/// The one year with an income levy, and the one whose total is added up; in all others it is typed in.
constexpr int kYearOfIncomeLevy = 1993;

const EntrySpec kSpec{
    .caption = "General Administration Levies",
    .table = "LEVY",
    .grid =
        {
            {"PRSI", "PRSI"},
            {"HEALTH", "Health"},
            {"EMPLOY", "Employer"},
            {"TOTAL", "Total"},
            {"PAID", "Paid"},
            {"BALANCE", "Balance"},
        },
    .details =
        {
            Edit("PRSI", "PRSI:"),
            Edit("HEALTH", "Health:"),
            Edit("EMPLOY", "Employment:"),
            Edit("INCOME", "Income:").From(kYearOfIncomeLevy).Until(kYearOfIncomeLevy),
            Edit("TOTAL", "Total Levies Due:"),
            Edit("PAID", "Paid:"),
            Edit("BALANCE", "Balance:"),
        },
};

bool AreFilled(const Row& levies, const QStringList& columns) {
  return std::ranges::none_of(columns, [&](const QString& column) { return levies.IsEmpty(column); });
}

class TfrmLevies : public TfrmDataEntry {
 public:
  TfrmLevies() : TfrmDataEntry(kSpec) {}

 protected:
  // The balance can be typed while the total or the payment is missing; once both are there
  // Totals() would overwrite it.
  void RowShown(const Row& levies) override { Fields().SetReadOnly({"BALANCE"}, AreFilled(levies, {"TOTAL", "PAID"})); }

  void Totals(Row& levies) override {
    // INCOME is not among the required columns, so leaving it blank doesn't hold up the total.
    if (session.CurrentYR1 == kYearOfIncomeLevy && AreFilled(levies, {"PRSI", "HEALTH", "EMPLOY"}))
      levies.Set("TOTAL",
                 levies.Number("PRSI") + levies.Number("HEALTH") + levies.Number("EMPLOY") + levies.Number("INCOME"));
    // Must follow the total, which may just have changed. A total of 500 with 300 paid leaves 200,
    // and an overpayment gives a negative balance.
    if (AreFilled(levies, {"TOTAL", "PAID"})) levies.Set("BALANCE", levies.Number("TOTAL") - levies.Number("PAID"));
  }
};
const FormClass<TfrmLevies> kClass("TfrmLevies");

}  // namespace
