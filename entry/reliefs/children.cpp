/*
 * Records the client's children in P_CHILDR and works out the allowance for an incapacitated one.
 * The owner choice of the data entry window serves another purpose here: it holds INCKID, and
 * RowShown picks the visible fields by the answer. Changed fills in age and address, Compute sets
 * the allowance, and Closing stores one claim for increased exemption, for the children together,
 * in the MAR_STAT row.
 */
#include "entry/reliefs/children.h"

#include "common/numbers.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "entry/mar_stat.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Allowances & Reliefs - Children",
    .table = "P_CHILDR",
    .menuColumn = "Q_CHIL",
    .grid =
        {
            {"SURNAME", "Surname"},
            {"NAME", "First Name"},
            {"KID_AGE", "Age"},
            {"KID_INC", "Annual Income"},
            {"INCKID", "Incapacitated"},
            {"ALLOWANCE", "Allowance"},
        },
    .owner = {.caption = "Incapacitated", .items = {{"&Yes", "Y"}, {"&No", "N"}}, .column = "INCKID"},
    .details =
        {
            Edit("SURNAME", "Child's Surname:"),
            Edit("NAME", "Child's First Name:"),
            Edit("KID_DOB", "Date of Birth:"),
            Edit("KID_AGE", "Age:"),
            Edit("SCH_NAME", "Educational Establishment:"),
            Edit("INFIRMITY", "Infirmity:"),
            Edit("DAT_INF", "Date of Infirmity:"),
            Tick("RESIDE", "Child Resident with Client"),
            Lines("Residential Address:", {"KID_AD1", "KID_AD2", "KID_AD3"}),
        },
    .amounts =
        {
            Edit("KID_INC", "Annual Income:"),
            Edit("SOURCE", "Source of Income:"),
            Edit("MAINT_COST", "Cost of Maintenance:"),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
        },
};

static Row Client() {
  return OpenTableRows("GENINFO", {{"REF_NO", session.CurrentRefNo}}, session.DBConnectStr)->Current();
}

class TfrmCHILDREN : public TfrmDataEntry {
 public:
  TfrmCHILDREN() : TfrmDataEntry(kSpec) {}

 protected:
  bool CanAdd() override {
    ShowMessage("Only qualifying children, as defined should be included (TCA 1997 S462)");
    return true;
  }

  void AfterInsert(Row& row) override {
    for (const char* amount : {"KID_INC", "KID_AGE", "ALLOWANCE", "MAINT_COST"}) row.Set(amount, 0);
    row.Set("INCKID", "N");
    row.Set("RESIDE", "N");
    row.Set("SURNAME", Client().Text("SURNAME"));
  }

  void RowShown(const Row& row) override {
    const bool isIncapacitated = IsIncapacitatedChild(row);
    Show({"INFIRMITY", "DAT_INF", "RESIDE", "SOURCE", "MAINT_COST", "ALLOWANCE"}, isIncapacitated);
    Show({"KID_AD1", "KID_AD2", "KID_AD3"}, isIncapacitated && row.Text("RESIDE") == "Y");
    // Ticking RESIDE copies the client's address into these lines, so Tab passes over them when
    // there is one to copy.
    Fields().SkipByTab({"KID_AD1", "KID_AD2", "KID_AD3"}, hasAddress_);
    Fields().SkipByTab({"KID_AGE"}, !row.IsEmpty("KID_DOB"));
    Relabel("SCH_NAME", isIncapacitated ? "School Attended:" : "Educational Establishment:");
  }

  void Changed(const QString& column, Row& row) override {
    if (column == "KID_DOB" && !row.IsEmpty("KID_DOB"))
      row.Set("KID_AGE", ChildAge(session.CurrentYR1, row.Date("KID_DOB")));
    if (column == "RESIDE" && row.Text("RESIDE") == "Y") {
      const Row client = Client();
      row.Set("KID_AD1", client.Text("ADDRESS"));
      row.Set("KID_AD2", client.Text("ADDRESS2"));
      row.Set("KID_AD3", client.Text("ADDRESS3"));
    }
  }

  void Compute(Row& row) override {
    row.Set("ALLOWANCE", CalcIncapacitatedChildAllowance(row, session.CurrentAllSched));
  }

  // Asked at each closing, and the answer replaces the EXEMPTION stored before, a No included.
  void Closing() override {
    const bool claims = AskYesNo("Does the Taxpayer wish to claim Increased Exemption for these children ?");
    ChangeMarStat([&](Row& status) { status.Set("EXEMPTION", claims); });
  }

 private:
  // Read once, when the window is made, whereas Changed calls Client() again for the address it
  // copies.
  const bool hasAddress_ = !Client().IsEmpty("ADDRESS");  // which a resident child takes over
};
static const FormClass<TfrmCHILDREN> kClass("TfrmCHILDREN");

// Counts up to 1 January of yr1. For 2005, a child born on 15 June 2000 gets 2005 - 2000 - 1 = 4,
// one born on 1 January 2000 gets 5, and one born in June 2005 gets 0 instead of -1. An invalid
// date has the year 0 in Qt and would come out at 2004, hence the test for a blank date in
// Changed.
int ChildAge(int yr1, QDate born) { return std::max(yr1 - born.year() - (born.dayOfYear() == 1 ? 0 : 1), 0); }
