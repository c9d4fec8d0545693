/*
 * Fills the health expenses claim from the single row of HEALTHEXQuery. Two tables pair each box
 * with a column of that row; BoxesOf turns a table into boxes and adds its total, and
 * ReliefInWholeEuro goes through both tables again for the amount claimed. Items added to a table
 * therefore reach the boxes, the totals from 2004 on and the relief together.
 */
#include "returnforms/panels/health_expenses.h"

namespace {

// An entry with two texts uses the field's name for the column too: DENTAL reads DENTAL, but DIAG
// reads DIAGNOSTIC.
struct Item {
  const char* caption;
  const char* field;
  const char* column = field;
};
// APPL is physiotherapy and APPLIANCE the appliances. The column names are looked up exactly as
// spelled here.
constexpr Item kExpenses[] = {
    {"Services of a practitioner", "SERVICES"},
    {"Prescribed drugs and medicines", "PRESCRIBED"},
    {"Diagnostic procedures", "DIAG", "DIAGNOSTIC"},
    {"Orthoptic or similar treatment", "ORTHO", "ORTHOPTIC"},
    {"Physiotherapy", "APPL", "PHYSIO"},
    {"Medical, surgical or nursing appliance", "APPLIANCE", "APPLICANCE"},
    {"Qualifying dental expenses", "DENTAL"},
    {"Educational psychological assessment of a child", "EDU", "EDUCATION"},
    {"Speech and language therapy for a child", "SPEECH"},
    {"Hospital", "HOS", "HOSPITAL"},
    {"Approved nursing home", "NURSE", "NURSINGHME"},
    {"Other qualifying expenses", "OTHERAMT"},
};
constexpr Item kDeductions[] = {
    {"From a public or local authority", "SUMPUBLIC"},
    {"Under a policy of insurance", "SUMVHI"},
    {"Otherwise", "SUMOTHER"},
    {"Annual deduction", "ANNUALDE"},
};

/// With their total.
std::vector<Box> BoxesOf(std::span<const Item> items, Fmt format, const Item& total) {
  std::vector<Box> boxes;
  TotalOf sum;
  for (const Item& item : items) {
    boxes.push_back({item.caption, item.field, "", format, HealthAmount(item.column)});
    sum.parts.push_back(HealthAmount(item.column));
  }
  // The same field twice: the stored total up to 2003, the sum of the parts from 2004 on.
  boxes.push_back({total.caption, total.field, "", format, HealthAmount(total.column), 0, 2003});
  boxes.push_back({total.caption, total.field, "", format, sum, 2004});
  return boxes;
}

// Rounds each item before adding it, since a sum of rounded amounts can differ from the rounded
// sum. Expenses and deductions use different modes.
double ReliefInWholeEuro() {
  double relief = 0;
  for (const Item& item : kExpenses) relief += RoundAmountByMode(3, HealthAmount(item.column).Number("BOTH"));
  for (const Item& item : kDeductions) relief -= RoundAmountByMode(2, HealthAmount(item.column).Number("BOTH"));
  return relief;
}

// Reads the row without a test for null, so its box must stay behind HasHealthExpenses. The comma
// appears only if there is an address.
QString NursingHome() {
  const QString address = HEALTHEXQuery->FieldByName("ADDRESS1").Text().trimmed();
  return HEALTHEXQuery->FieldByName("NAME").Text().trimmed() + (address.isEmpty() ? "" : ", " + address);
}

}  // namespace

bool HasHealthExpenses() { return HEALTHEXQuery != nullptr; }

Box HealthText(const char* caption, const char* field, const char* column) {
  return OnlyIf(HasHealthExpenses, {caption, field, "", Stands::Left, TextOf(HEALTHEXQuery, column)});
}

// Keeps only the pointer to the column's name, so pass a literal or a text that lasts as long.
// Without a claim the amount is 0.
BoxFigure HealthAmount(const char* column) {
  return [column] { return HasHealthExpenses() ? HEALTHEXQuery->FieldByName(column).Number() : 0; };
}

// The nursing home has two boxes up to 2003 and a joint one from 2005 on; for 2004 it has none.
BoxPanel HealthExpenses() {
  return With({.heading = "Expenses",
               .boxes = BoxesOf(kExpenses, Fmt::BlankRaised, {"Total expenses", "TOTALEXP"}),
               .columns = ""},
              {Until(2003, HealthText("Name of the nursing home", "NAME", "NAME")),
               Until(2003, HealthText("Address of the nursing home", "ADDRESS1", "ADDRESS1")),
               OnlyIf(HasHealthExpenses,
                      {"Name and address of the nursing home", "NURSE_NAME", "", Stands::Left, NursingHome, 2005}),
               HealthText("Kind of the other expenses", "OTHER", "OTHER")});
}

BoxPanel HealthDeductions() {
  return With(
      {.heading = "Less sums received or receivable, and the annual deduction",
       .boxes = BoxesOf(kDeductions, Fmt::BlankCut, {"Total deduction", "TOTDEDUC"}),
       .columns = ""},
      {{"Amount on which relief is claimed", "RELIEFAMT", "", Fmt::BlankCut, HealthAmount("RELIEFAMT"), 0, 2003},
       {"Amount on which relief is claimed", "RELIEFAMT", "", Fmt::BlankCut, ReliefInWholeEuro, 2004}});
}
