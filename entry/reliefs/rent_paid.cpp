/*
 * Describes and runs the window for the rent a client pays on a home, and works out the relief on
 * it. The fields come from a table of descriptions handed to the base window, and the overrides
 * set defaults, open or close fields, check the row and fill in the allowance. The allowance goes
 * through RentLimit, which picks a limit from the session's yearly figures by status and age. The
 * record lies in MAR_STAT along with the client's status, so deleting empties columns and keeps
 * the row.
 */
#include "common/numbers.h"
#include "common/session.h"
#include "entry/reliefs/rent_limit.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Rent Paid On Residential Premises",
    .table = "MAR_STAT",
    .menuColumn = "RENT_PAY",
    .owner = {.isShown = false},
    .details =
        {
            Box("Premises:",
                {
                    Pick("RENT_DESC", "Description:", {"House", "Apartment", "Bedsitter", "Flat", "Other"}),
                    Lines("Address:", {"RENT_AD1", "RENT_AD2", "RENT_AD3"}),
                    Edit("R_PHONE", "Phone:"),
                    Edit("R_EMAIL", "Email:"),
                    Tick("USE_RENT", "Use Rental Address for correspondance"),
                }),
            Box("Tenancy:",
                {
                    Pick("TENANCY", "Description:", {"Weekly", "Fortnightly", "Monthly", "Yearly"}),
                    Edit("TEN_DATE", "Date Commenced:"),
                    Edit("TEN_EDATE", "Date Ended:"),
                    Pick("RENT_TYPE", "Payable to:", {"Private Landlord", "Business", "Agent", "Non-res Landlord"})
                        .OrNone(),
                }),
            Box("Landlord Details:",
                {
                    Edit("LNAME", "Name:"),
                    Lines("Address:", {"LAD1", "LAD2", "LAD3"}),
                    Edit("LLTAXNO", "Tax Reference:"),
                }),
        },
    .amounts =
        {
            Edit("PREVIOUS", "Rent Paid:"),
            Edit("RENT_ALLOW", "Allowance:").ReadOnly(),
            Tick("SPPAY", "Paid by Spouse"),
            Box("Other Residents:",
                {
                    Tick("OTH_RES", "Other Residents In Premises"),
                    Table({"Name:", "Relationship:"},
                          {
                              Line("1", {Edit("RES1"), Edit("REL1")}),
                              Line("2", {Edit("RES2"), Edit("REL2")}),
                          }),
                    Edit("NO_RP_TEN", "Number of Rent Paying Tenants:"),
                }),
            Box("Employer Details",
                {
                    Edit("EMP_REG_NO", "Registered No.:"),
                    Edit("EMP_UNITNO", "Unit No.:"),
                }),
            Box("Bank Details",
                {
                    Edit("SORT_CODE", "Sort code.:"),
                    Edit("ACCOUNT", "Account No.:"),
                }),
        },
};
// One list serves both RowShown, which opens or closes these fields, and Compute, which empties
// them, so the two can't drift apart.
static const QStringList kResidents{"RES1", "REL1", "RES2", "REL2"};

class TfrmRentPaid : public TFrmDataEntrySingle {
 public:
  TfrmRentPaid() : TFrmDataEntrySingle(kSpec) {}

 protected:
  bool HasDelete() const override { return true; }

  void AfterEdit(Row& row) override {
    // Everything but "Y" becomes "N" here, a blank included, while the lines below fill in a
    // default only where nothing is stored yet.
    if (row.Text("OTH_RES") != "Y") row.Set("OTH_RES", "N");
    if (row.IsEmpty("LLAGENCY")) row.Set("LLAGENCY", false);
    if (row.IsEmpty("RENT_DESC")) row.Set("RENT_DESC", "House");
    if (row.IsEmpty("TENANCY")) row.Set("TENANCY", "Weekly");
  }

  void RowShown(const Row& row) override { Enable(kResidents, row.Text("OTH_RES") == "Y"); }

  void Totals(Row& row) override {
    // The spouse's age and the SPPAY tick make a difference only for the status "Married".
    const double limit = RentLimit(session.MaritalStatus, session.ClientAge, session.SpouseAge, row.Logical("SPPAY"),
                                   session.CurrentAllSched);
    // With a limit of 1,500, rent of 1,000 gives an allowance of 1,000 and rent of 2,000 gives
    // 1,500.
    row.Set("RENT_ALLOW", MinFloat(row.Number("PREVIOUS"), limit));
  }

  std::optional<Fault> Check(const Row& row) override {
    // Only the first address line is demanded. The fault carries the column's name along with its
    // text.
    if (row.IsEmpty("RENT_AD1")) return Fault{"Premises Address is a Mandatory Field", "RENT_AD1"};
    return {};
  }

  void Compute(Row& row) override {
    Totals(row);
    // Without other residents their names are emptied, so that those typed before the tick was
    // taken away don't stay in the row.
    if (row.Text("OTH_RES") == "Y") return;
    for (const QString& column : kResidents) row.Clear(column);
  }

  /// The row holds the client's whole status: only what belongs to the rent is emptied.
  void Delete() override {
    // The row is put into editing before its buffer changes, and Post closes the edit; keep the
    // three steps in this order.
    tbl1.Edit();
    // A rent column added to the window is emptied only if it is named here too.
    for (const char* column :
         {"RENT_AD1", "RENT_AD2", "RENT_AD3", "RENT_DESC", "TENANCY", "TEN_DATE", "OTH_RES", "PREVIOUS", "LAD1", "LAD2",
          "LAD3", "RENT_ALLOW", "RES1", "REL1", "RES2", "REL2", "LLTAXNO", "NO_RP_TEN"})
      tbl1.Buffer().Clear(column);
    tbl1.Post();
  }
};
static const FormClass<TfrmRentPaid> kClass("TfrmRentPaid");

double RentLimit(const QString& maritalStatus, int clientAge, int spouseAge, bool spousePays,
                 const TAllSchedRec& limits) {
  // The age that counts is the payer's. For a client of 50 and a spouse of 57, the limit is
  // O55_BOTH if the spouse pays and U55_BOTH if not. Exactly 55 counts as over.
  if (maritalStatus == "Married") return (spousePays ? spouseAge : clientAge) >= 55 ? limits.O55_BOTH : limits.U55_BOTH;
  if (maritalStatus == "Widowed") return clientAge >= 55 ? limits.O55_WIDOW : limits.U55_WIDOW;
  // Every status but the exact words "Married" and "Widowed" ends here, an empty one too.
  return clientAge >= 55 ? limits.O55_SINGLE : limits.U55_SINGLE;
}
