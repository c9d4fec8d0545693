/*
 * Lets the user key in a rented property and works out its income, capital allowances and losses,
 * with the rules for these as free functions that take a plain row. The form is described by one
 * static table of fields and panels, and its class adds what depends on the row: which kinds of
 * property are offered, which fields are open and which total follows which column. Year limits
 * come from the session. Once a property is saved or deleted, the summary of allowances over the
 * properties is refreshed as well.
 */
#include "entry/income/case5.h"

#include "common/session.h"
#include "entry/income/rental_summary.h"
#include "entry/rental_account.h"
#include "facts/limits.h"
#include "facts/property.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// Adds two fields to the shared rental fields. The note and S23CB go in after the first field and
// DES_AREA just before the last, so a shared list of A, B, INCOME becomes A, note, S23CB, B,
// DES_AREA, INCOME. Both positions need a shared list that is not empty.
static FieldList AccountFields() {
  FieldList list = RentalIncomeFields();
  list.insert(list.begin() + 1, {Note("Add:"), Edit("S23CB", "Clawback of S23 Relief:")});
  list.insert(list.end() - 1, Edit("DES_AREA", "First Claim to S23 Relief:"));  // the income comes last
  return list;
}

// The texts of the panels are also their keys: the values in kPanelOf must match them letter for
// letter. RENTROOM and NOTROOM share one place in time, the first up to 2003 and the second from
// 2004.
static const EntrySpec kSpec{
    .caption = "Case V - Income From Property",
    .table = "PROPERTY",
    .menuColumn = "CASE5",
    .help = 22001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TYPE", "Property Type"},
            {"AD1", "Address"},
            {"INCOME", "Income"},
        },
    .owner = {.items = {{"&Self", "Self"}, {"Sp&ouse", "Spouse"}, {"&Joint", "Joint"}}},
    .details =
        {
            Lines("Address:", {"AD1", "AD2", "AD3"}),
            Pick("TYPE_A", "Classification:", {"Residential", "Industrial", "Other"}).OrNone().From(2004),
            Pick("TYPE", "Property Type:"),
            Choice("INVESTOR", "Owner / Investor", {{"Owner Occupier", "Owner"}, "Investor"}),
            Edit("DAT_ACQ", "Date Acquired:"),
            Edit("COST", "Cost:"),
            Edit("FIX_FIT", "Fixtures and Fittings:"),
            Tick("RENTROOM", "Elect for rent a room relief").Until(2003),
            Tick("NOTROOM", "Elect NOT to avail of Rent a Room Relief").From(2004),
            Box("&Land Details:",
                {
                    Edit("FL_LEASE", "Date of Lease:"),
                    Edit("ACERAGE", "Statute Acerage:"),
                    Choice("FL_LDESC", "Lease Term (Years):", {{"5 - 6", "5 - 7"}, {"7 or more", "Over 7"}}),
                    Tick("FL_EXEM", "Qualifies for Farm Land Exemption"),
                }),
            Box("&Capital Allowances Restriction:",
                {
                    Tick("RESTRICT", "Unrestricted Case V Capital Allowances Against Other Income:"),
                    Button("cmdHelp", "Help"),
                }),
        },
    .amounts =
        {
            Edit("INCOME", "Income:").ReadOnly(),
            Button("cmdRentalIncome", "Rental Income"),
            Button("cmdCapitalAllowances", "Capital Allowances"),
            Button("cmdLosses", "Losses"),
            Button("cmdPropertyIncentives", "Property Incentives"),
            Note("Complete to fulfill reporting requirements on page 22 of the Form 11"),
        },
    .panels =
        {
            {"Case V Rental Income", AccountFields()},
            {"Case V Capital Allowances",
             {
                 Edit("EXCAP_PY", "Prior Year:"),
                 Edit("EXCAP_CY", "Current Year:"),
                 Edit("T_EXCAP1", "Total Capital Allowances:").ReadOnly(),
             }},
            {"Case V Losses",
             {
                 Edit("LOSSES_FWD", "Losses B/Forward:"),
                 Edit("TO1_LOSS", "Total Losses:").ReadOnly(),
             }},
            {"Property based incentives on which relief is due",
             {
                 Edit("INCENTIV", "Claimed:"),
                 Note("Enter the amount claimed in the year, excluding amounts carried forward into the year either as "
                      "losses or capital allowances, and before deducting any amount of unused losses and/or capital "
                      "allowances which will be carried forward to subsequent years."),
             }},
            {"Capital Allowances Restriction",
             {
                 Note("The use of Case V Capital Allowances against Other Income is  Unrestricted in the following "
                      "circumstances:"),
                 Note("1.  Owner Operator or Active Partner"),
                 Note("2.  Hotels in Cavan, Donegal, Letrim Mayo, Monaghan, Roscommon or Sligo apart from Seaside "
                      "Resorts"),
                 Note("3.  Property purchased prior to 02/12/1997 OR"),
                 Note("a. Foundation laid prior to 03/12/1997"),
                 Note("b. 5% of refurbishment work completed"),
                 Note("c. IDA approved project in previous 2 years"),
                 Note("d. Planning permission granted prior to 03/12/1997"),
                 Note("e. Preliminary contracts prior to 02/12/1997 & Planning permission prior to 01/05/1998"),
                 Note("f. IFSC Premises & Planning permission prior to 01/08/1998"),
             }},
        },
    .onlyFor = {{IsLand, {"FL_EXEM"}}, {IsRoomInHome, {"RENTROOM"}}},
};

// Each button in the field table needs an entry here, because Clicked looks it up with at(), which
// throws for a name it does not find.
static const std::map<QString, QString> kPanelOf = {
    {"cmdRentalIncome", "Case V Rental Income"},
    {"cmdCapitalAllowances", "Case V Capital Allowances"},
    {"cmdLosses", "Case V Losses"},
    {"cmdPropertyIncentives", "Property based incentives on which relief is due"},
    {"cmdHelp", "Capital Allowances Restriction"},
};

// The hooks share type_ and listed_. type_ remembers the kind the user settled on, so that it can
// come back after a detour through another classification; listed_ saves filling the list of kinds
// again for each row shown.
class TfrmCaseV : public TfrmDataEntry {
 public:
  TfrmCaseV() : TfrmDataEntry(kSpec) {}

 protected:
  // type_ is read back from the row after the defaults are set, so that a change of classification
  // straight after adding already has a kind to look for.
  void AfterInsert(Row& row) override {
    row.Set("TYPE_A", "Other");
    row.Set("TYPE", "Ordinary Rental Property");
    row.Set("FL_EXEM", "N");
    row.Set("INVESTOR", "Investor");
    type_ = row.Get("TYPE");
  }

  void DefaultAdd(Row& row) override {
    for (const char* tick : {"RESTRICT", "RENTROOM", "SECTION23", "NOTROOM"}) row.Set(tick, false);
  }

  // A row without a kind gets the same defaults as a new one before type_ is taken from it. A kind
  // that is already there is left alone, together with its classification.
  void AfterEdit(Row& row) override {
    if (row.IsEmpty("TYPE")) {
      row.Set("TYPE_A", "Other");
      row.Set("TYPE", "Ordinary Rental Property");
    }
    type_ = row.Get("TYPE");
  }

  // Sets the form up for the row. The kinds are listed first, by the classification of the row,
  // and then the fields are opened or closed by its kind. A room in the home has no allowances,
  // losses or fixtures; an owner occupier has no losses either.
  void RowShown(const Row& row) override {
    static const QStringList kRestricted = {"Leased Industrial Building", "Urban Renewal Outside Dublin",
                                            "Urban Renewal in Dublin", "Custom House Docks"};
    const QString type = row.Text("TYPE");
    const bool isRoom = IsRoomInHome(row);
    ListTypes(row.Text("TYPE_A"));
    Enable({"Land Details:"}, IsLand(row));
    Enable({"NOTROOM"}, isRoom);
    Enable({"cmdCapitalAllowances", "FIX_FIT"}, !isRoom);
    Enable({"cmdLosses"}, !isRoom && row.Text("INVESTOR") != "Owner");
    // All three conditions must hold: a year from 1998 on, one of the four kinds above, and a
    // building not acquired in time to escape the limit. A missing date counts as not in time, so
    // the box is then open.
    Enable({"Capital Allowances Restriction:"},
           session.CurrentYR1 >= 1998 && kRestricted.contains(type) && !IsBeforeRestriction(row.Date("DAT_ACQ")));
  }

  // Picks the one total that depends on the changed column. All columns beginning with EXCAP_ lead
  // to the allowances, so a new column of that prefix is caught as well; S23CB and DES_AREA are
  // named since they are added to the account here.
  void TotalsAfter(const QString& column, Row& row) override {
    if (column.startsWith("EXCAP_"))
      RetotalPropertyAllowances(row);
    else if (column == "LOSSES_FWD")
      RetotalPropertyLosses(row, session.CurrentYR1);
    else if (IsOfRentalAccount(column) || column == "S23CB" || column == "DES_AREA")
      UpdateRentalIncome(row);
  }

  void Changed(const QString& column, Row& row) override {
    static const QStringList kWithoutOtherIncome = {"Principal Private Residence",
                                                    "Ordinary Rental Property",
                                                    "Section 23 Property",
                                                    "Land",
                                                    "Farm Land",
                                                    "Lease Premiums",
                                                    "Easements",
                                                    "Section 21 Property"};
    // From 2004 the classification decides which kinds may be chosen. The remembered kind is kept
    // if the new list has it, otherwise the first of the list is taken. With "Land" remembered,
    // "Residential" gives "Urban Renewal Outside Dublin", and going back to "Other" gives "Land"
    // again.
    if (column == "TYPE_A" && session.CurrentYR1 >= 2004) {
      // Puts type_ back at the end of the block, so that a kind filled in by the program does not
      // replace the one the user chose, even if setting TYPE leads to Changed being called again.
      const QScopedValueRollback chosen(type_);
      const Items types = PropertyTypes(row.Text("TYPE_A"));
      const bool isOffered = std::ranges::find(types, type_, &Item::value) != types.end();
      row.Set("TYPE", isOffered ? type_ : types.front().value);
    }
    if (column == "TYPE") type_ = row.Get("TYPE");
    // These kinds have no allowances to set against other income, so an amount left over from an
    // earlier kind is taken out of the row.
    if (column == "TYPE" && row.Number("EXCAP_OTH") != 0 && kWithoutOtherIncome.contains(row.Text("TYPE")))
      row.Set("EXCAP_OTH", 0);
  }

  // The limit is applied on leaving the field, when the entry is complete. An emptied date does
  // not trigger it, although RestrictPropertyAllowances itself treats a missing date as
  // restricted.
  void Left(const QString& column) override {
    if (column == "RESTRICT" || (column == "DAT_ACQ" && !tbl1.IsEmpty("DAT_ACQ")))
      RestrictPropertyAllowances(tbl1.Buffer(), session.CurrentYR1);
  }

  void Clicked(const QString& button) override { OpenPanel(kPanelOf.at(button)); }

  // The classification is asked for only from 2004, the year in which its field first appears.
  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("TYPE")) return Fault{"Property Type is a Mandatory Field", "TYPE"};
    if (session.CurrentYR1 >= 2004 && row.IsEmpty("TYPE_A"))
      return Fault{"Property Classification is a Mandatory Field", "TYPE_A"};
    return {};
  }

  /// An exempt lease has at least five years.
  void Compute(Row& row) override {
    // Fills the gap only: a term that was chosen, such as "Over 7", stays.
    if (IsExemptFarmLease(row) && row.IsEmpty("FL_LDESC")) row.Set("FL_LDESC", "5 - 7");
  }

  void Saved() override { RefreshCaseVCapAllSummary(); }
  void Deleted() override { RefreshCaseVCapAllSummary(); }

 private:
  void ListTypes(const QString& classification) {
    // Before 2004 the classification is ignored and the empty key asks for the full list, whatever
    // TYPE_A holds.
    const QString wanted = session.CurrentYR1 >= 2004 ? classification : QString();
    // listed_ starts without a value, which differs even from an empty classification. So the
    // first row shown fills the list, also before 2004; a plain empty string would compare equal
    // and leave it unfilled.
    if (listed_ == wanted) return;
    SetItems("TYPE", PropertyTypes(wanted));
    listed_ = wanted;
  }

  std::optional<QString> listed_;  // the classification whose types are offered
  Value type_;                     // as it was chosen, also while a classification without it is passed over
};
static const FormClass<TfrmCaseV> kClass("TfrmCaseV");

// The clawback adds to the income and the first claim reduces it. Rent after expenses of 10,000
// with S23CB 500 and DES_AREA 2,000 gives 8,500. The result may be negative, as nothing here stops
// at zero.
void UpdateRentalIncome(Row& property) {
  property.Set("INCOME",
               RoundHalfUp(RentAfterExpenses(property) + property.Number("S23CB") - property.Number("DES_AREA"), 2));
}

// Each amount is cut to whole euro before it is added, so the total agrees with the cut parts.
// With 1,000 from the prior year and 500 from this one, 600 used and 200 set against other income,
// T_EXCAP1 is 1,500 and T_EXCAP2 is 700; 100 brought back then leaves EXCAP_CF at 600.
void RetotalPropertyAllowances(Row& property) {
  const auto whole = [&](const char* column) { return CutToWhole(property.Number(column)); };
  const double total = whole("EXCAP_PY") + whole("EXCAP_CY");
  const double left = total - whole("EXCAP_USE") - whole("EXCAP_OTH");
  property.Set("T_EXCAP1", total);
  property.Set("T_EXCAP2", left);
  property.Set("EXCAP_CF", left - whole("EXCAP_BB"));
}

// The amounts count only up to 2002. For later years each of them is taken as 0, so both totals
// are written as 0 whatever the row holds.
void RetotalPropertyLosses(Row& property, int yr1) {
  const auto whole = [&](const char* column) { return yr1 <= 2002 ? CutToWhole(property.Number(column)) : 0; };
  const double total = whole("LOSSES_FWD") + whole("CY_LOSS") + whole("OTHPROPL");
  property.Set("TO1_LOSS", total);
  property.Set("LOSS_CFWD", total - whole("CY_CLAIM") - whole("OTHPROPU"));
}

// The day itself still counts as before: 2 December 1997 is true and 3 December is false. Without
// a valid date the answer is false, so the limit applies.
bool IsBeforeRestriction(QDate acquired) { return acquired.isValid() && acquired <= QDate(1997, 12, 2); }

void RestrictPropertyAllowances(Row& property, int yr1) {
  const double limit = RestrictedAllowancesLimitOfProperty(yr1);
  // A ticked RESTRICT means unrestricted, as its caption says, so it ends the method just as an
  // early date does.
  if (property.Logical("RESTRICT") || IsBeforeRestriction(property.Date("DAT_ACQ"))) return;
  // Only lowers the amount. With a limit of 31,750, an entry of 40,000 becomes 31,750 and one of
  // 20,000 stays.
  if (property.Number("EXCAP_OTH") > limit) property.Set("EXCAP_OTH", limit);
}

// The order within a list matters: the form takes the first kind when the remembered one is not
// offered.
Items PropertyTypes(const QString& classification) {
  static const std::map<QString, Items> kTypes = {
      {"",
       {"Principal Private Residence", "Ordinary Rental Property", "Section 23 Property", "Land", "Farm Land",
        "Lease Premiums", "Easements", "Section 21 Property", "Leased Industrial Building",
        "Urban Renewal Outside Dublin", "Urban Renewal in Dublin", "Custom House Docks", "Rent A Room Relief"}},
      {"Residential",
       {"Urban Renewal Outside Dublin", "Urban Renewal in Dublin", "Custom House Docks", "Town Renewal",
        "Seaside Resort", "Rural Renewal Scheme", "Living over the Shop", "Park and Ride", "Student Accomodation"}},
      {"Industrial",
       {"Urban Renewal Outside Dublin", "Urban Renewal in Dublin", "Town Renewal", "Seaside Resort",
        "Rural Renewal Scheme", "Multi-Story Car Parks", "Living over the Shop", "Enterprise Areas", "Park and Ride",
        "Hotels", "Holiday Cottages", "Holiday Hostels", "Guest Homes", "Nursing Homes", "Housing for Elderly/Infirm",
        "Convalescent Homes", "Qualifying Private Hospitals", "Qualifying Sports Clinics", "ChildCare Building"}},
      {"Other",
       {"Ordinary Rental Property", "Rent A Room Relief", "Land", "Farm Land", "Lease Premiums", "Easements",
        "Leased Industrial Building", "Principal Private Residence", "Section 21 Property", "Section 23 Property"}},
  };
  // A classification that is not in the table gets the full list, so the result is never empty and
  // callers may use front().
  const auto found = kTypes.find(classification);
  return found == kTypes.end() ? kTypes.at("") : found->second;
}
