/*
 * Defines the small Case IV windows, each a static EntrySpec with a registration under a fixed
 * name. Where the fields need no rules of their own, PlainDataEntry takes the spec as its template
 * argument; covenants, royalties and annuities have a class each, for a date warning or a default.
 * No amount is derived from another here: gross and tax are both entered by the user.
 */
#include "common/session.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

// The small schedules of Case IV.

using namespace fields;

static const EntrySpec kDevelopmentLand{
    .caption = "Dealing in Development Land",
    .table = "P_DEVLND",
    .menuColumn = "DEV_LAND",
    .grid = {{"SELF", "Self/Spouse"}, {"NATURE", "Nature of Activity"}, {"PROFIT", "Profit"}},
    .details = {Edit("NATURE", "Activity Nature:")},
    .amounts = {Edit("PROFIT", "Profit:"), Edit("TAX", "Tax Deducted:")},
};
// The template takes the spec itself, not a copy made at run time, so the spec must be a static
// object declared above this line. The quoted name is what the window is registered under, and it
// need not resemble the C++ type.
static const FormClass<PlainDataEntry<kDevelopmentLand>> kDevelopmentLandClass("TfrmDealDevLand");

// The grid and the entry fields are separate lists tied together by column name. A new column
// needs an entry in the grid to be listed and one in the details or amounts to be typed.
static const EntrySpec kEstates{
    .caption = "Income - Administration of Estates",
    .table = "P_INC_AD",
    .menuColumn = "ADMIN_EST",
    .help = 14001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"ESTATE_NAM", "Estate Name"},
            {"SOURCE", "Source Of Income"},
            {"TAX_REF", "Tax Reference"},
            {"GROSS", "Gross Amount"},
            {"TAX", "Tax Deducted"},
        },
    .details =
        {
            Edit("ESTATE_NAM", "Estate Name:"),
            Edit("TAX_REF", "Tax Reference:"),
            Edit("SOURCE", "Source Of Income:"),
        },
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("TAX", "Tax Deducted:")},
};
static const FormClass<PlainDataEntry<kEstates>> kEstatesClass("TFRMADMINESTATE");

// The name DAT_COV is also used in TfrmIncomeCov, to recognise the field, to match its fault and
// to set the focus, so a new name has to be changed there as well.
static const EntrySpec kCovenants{
    .caption = "Income from Covenants",
    .table = "P_INC_RE",
    .menuColumn = "INC_COV",
    .help = 15001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COVE", "Covenantor"},
            {"DAT_COV", "Date of Covenant"},
            {"LENGTH", "Term of Covenant"},
            {"GROSS", "Gross Amount"},
            {"TAX", "Tax Deducted"},
        },
    .details =
        {
            Edit("COVE", "Covenantor:"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
            Edit("DAT_COV", "Date of Covenant:"),
            Edit("LENGTH", "Term of Covenant:").Length(2),
        },
    .amounts = {Edit("GROSS", "Gross Payment:"), Edit("TAX", "Tax Deducted:")},
};
class TfrmIncomeCov : public TfrmDataEntry {
 public:
  TfrmIncomeCov() : TfrmDataEntry(kCovenants) {}

 protected:
  /// Warns only, and once: the covenant can be saved all the same.
  void Left(const QString& column) override {
    if (column != "DAT_COV") return;
    // Text that is no date is reported first, and the comparison with today is skipped for it. A
    // fault of another field is passed over here, as the user has only left this one.
    if (const auto fault = Fields().Problem(); fault && fault->control == column) return ShowMessage("Invalid Date");
    // Today's date itself passes. So does an invalid QDate, which compares as earlier than any
    // valid one.
    if (tbl1.Date("DAT_COV") <= QDate::currentDate()) return;
    // The exchange stores the new date and hands back the one warned of before. If they are equal
    // the user has insisted on it and may go on; without this, the focus set below would bring the
    // same warning at each attempt to leave. Another future date is warned of again.
    if (std::exchange(warnedOf_, tbl1.Date("DAT_COV")) == tbl1.Date("DAT_COV")) return;
    ShowMessage("Date of Covenant cannot be greater than todays date.");
    Focus("DAT_COV");
  }

 private:
  // Starts as an invalid date, which equals no future date, so the first one entered does bring
  // the warning.
  QDate warnedOf_;
};
static const FormClass<TfrmIncomeCov> kCovenantsClass("TfrmIncomeCov");

static const EntrySpec kRoyalties{
    .caption = "Non-Exempt Patent Royalties",
    .table = "P_INDUC",
    .menuColumn = "NON_X_PAT",
    .help = 16001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source Of Income"},
            {"OWN_PAT", "Own Patent "},
            {"AMOUNT", "Amount"},
            {"TAX", "Tax"},
        },
    .details =
        {
            Edit("SOURCE", "Source of Income:"),
            Tick("OWN_PAT", "Invention devised solely or jointly by Taxpayer"),
        },
    .amounts = {Edit("AMOUNT", "Amount:"), Edit("TAX", "Tax:")},
};
class TFRMNONEXPATROY : public TfrmDataEntry {
 public:
  TFRMNONEXPATROY() : TfrmDataEntry(kRoyalties) {}

 protected:
  // Gives the tick a definite "N" from the start, so a row where the user never touches it still
  // holds an answer.
  void AfterInsert(Row& row) override { row.Set("OWN_PAT", "N"); }
};
static const FormClass<TFRMNONEXPATROY> kRoyaltiesClass("TFRMNONEXPATROY");

// The owner is not shown, so the grid starts with the child's names and has no SELF column, unlike
// the other specs here. The grid puts the first name first and the details the surname; the order
// is free in both, as each entry names its column.
static const EntrySpec kSettlements{
    .caption = "Settlements on Children (Re. Sec. S794-S798)",
    .table = "P_INC_SE",
    .menuColumn = "SET_ON_CH",
    .help = 17001,
    .grid =
        {
            {"NAME", "Child's First Name"},
            {"SURNAME", "Child's Surname"},
            {"SOURCE", "Source of Income"},
            {"GROSS", "Gross"},
            {"TAX", "Tax"},
        },
    .owner = {.isShown = false},
    .details =
        {
            Edit("SURNAME", "Child's Surname:"),
            Edit("NAME", "Child's First Name:"),
            Edit("SOURCE", "Source of Income:"),
        },
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("TAX", "Tax Deducted:")},
};
static const FormClass<PlainDataEntry<kSettlements>> kSettlementsClass("TFRMSEONCHILD");

// SOURCE, GROSS and TAX recur in other specs, but each spec binds them to its own table, so a
// caption or field changed here leaves the other windows as they are.
static const EntrySpec kOtherProfits{
    .caption = "Other Profits",
    .table = "P_PRO_IN",
    .menuColumn = "OTH_PROF",
    .help = 18001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Income"},
            {"GROSS", "Gross Amount"},
            {"TAX", "Tax Deducted"},
        },
    .details = {Edit("SOURCE", "Source of Income:")},
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("TAX", "Tax Deducted:")},
};
static const FormClass<PlainDataEntry<kOtherProfits>> kOtherProfitsClass("TFRMOTHERPROFITS");

static const EntrySpec kOtherEarnings{
    .caption = "Other Earnings",
    .table = "EARNING",
    .menuColumn = "OTH_EARN",
    .help = 19001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Earning"},
            {"NATURE", "Nature of Earning"},
            {"GROSS", "Gross Amount"},
            {"TAX", "Tax Deducted"},
        },
    .details = {Edit("SOURCE", "Source of Earning:"), Edit("NATURE", "Nature of Earning:")},
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("TAX", "Tax Deducted:")},
};
static const FormClass<PlainDataEntry<kOtherEarnings>> kOtherEarningsClass("TFRMOTHEREARNINGS");

// DATE_ANN does not start empty: TfrmAnnuities fills it in for a new row.
static const EntrySpec kAnnuities{
    .caption = "Annuities",
    .table = "ANNUIT",
    .menuColumn = "CASE4_ANNU",
    .help = 21001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Income"},
            {"DESCRIPT", "Description"},
            {"DATE_ANN", "Date"},
            {"GROSS", "Gross Amount"},
            {"TAX", "Tax Deducted"},
        },
    .details =
        {
            Edit("SOURCE", "Source of Income:"),
            Edit("DESCRIPT", "Description:"),
            Edit("DATE_ANN", "Date:"),
        },
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("TAX", "Tax Deducted:")},
};
class TfrmAnnuities : public TfrmDataEntry {
 public:
  TfrmAnnuities() : TfrmDataEntry(kAnnuities) {}

 protected:
  // The date starts as the last day of the session's year, so 2005 gives 31 December 2005. It is
  // only a default, since the field stays open to the user.
  void AfterInsert(Row& row) override { row.Set("DATE_ANN", QDate(session.CurrentYR1, 12, 31)); }
};
static const FormClass<TfrmAnnuities> kAnnuitiesClass("TfrmAnnuities");
