/*
 * Enters interest from bank accounts, life policies and offshore funds abroad, all in the same
 * columns of one table. What a column means depends on the type and, for a fund, on whether it is
 * in the EU, EEA or OECD; each time a row is shown, the labels are chosen anew from those two.
 * Leaving the opening date can bring up the panel for the first deposit.
 */
#include "entry/abroad/accounts_abroad.h"
#include "entry/abroad/other_country.h"
#include "platform/forms/registry.h"
#include "windows/notes.h"

using namespace fields;

// These texts are the values stored in TYPE as well as the terms of comparison below; a changed
// one would make rows on file fall back to the labels of an account.
static const QString kAccount = "Foreign Bank Account", kPolicy = "Foreign Life Policy", kFund = "Offshore Fund";

static const EntrySpec kSpec{
    .caption = "Case III/IV Other Country Interest",
    .table = "P_OC_IN",
    .menuColumn = "FOR_INT",
    .help = 31001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"NAME", "Source of Income"},
            {"STERLING", "Gross Amount"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
            {"CERT_REC", "Cert Received (Y/N)"},
        },
    .owner = {.items = {{"&Self", "Self"}, {"S&pouse", "Spouse"}}},
    .details = WithCountry({
        Choice("TYPE", "Type of Interest:",
               {{"Foreign &Bank Account", kAccount}, {"Fo&reign Life Policy", kPolicy}, {"&Offshore Fund", kFund}}),
        Tick("FROM_EU", "From In EU, EEA, OECD"),
        Edit("NAME", "Source of Income:"),
        Lines("Address:", {"AD1", "AD2", "AD3"}),
        Edit("ACCNO", "Account Number:"),
        Edit("DAT_ACC_OP", "Date Account Opened:"),
        Edit("DAT_ACC_CL", "Date Account Closed:"),
        Edit("TERMS", "Terms of the policy:"),
    }),
    .amounts =
        {
            Edit("STERLING", "Gross Amount:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("ITAX", "Irish Tax €:"),
            Edit("NONREL43", "Non Rel Payment @ 43%:"),
            Edit("GAIN43", "Gain @ 43%:"),
            Tick("CERT_REC", "Certificate Received"),
            Tick("REPAY", "Repayment Claim Processed"),
        },
    .panels = {{kInitialDeposit, InitialDepositFields(), "DAT_ACC_CL"}},
    .after = [](bool) { ShowForeignInterestNote(); },
};

/// What the amounts are depends on the kind of holding.
struct Labels {
  const char* name;
  const char* sterling;
  const char* ftax;
  const char* itax;
  const char* deposit;
};
// The same texts as in kSpec, needed again to undo the labels of another type.
static constexpr Labels kOfAccount{
    "Source of Income:", "Gross Amount:", "Foreign Tax:", "Irish Tax €:", "Initial Deposit....."};
// For a policy FTAX and ITAX hold a payment and a gain, not taxes; the amounts at 43% have columns
// of their own.
static constexpr Labels kOfPolicy{"Person who commenced Policy:", "Rel Payment @ 20%:", "Non Rel Payment @ 23%:",
                                  "Gain @ 23%:", "Annual Premium Payment..."};
// Here too FTAX and ITAX are no taxes, so code that reads these columns has to look at the type
// first.
static constexpr Labels kOfEuFund{
    "Source of Income:", "Relevant Payment:", "Non Relevant Payment:", "Gain:", "Amount of Capital Invested..."};
static constexpr Labels kOfOtherFund{"Source of Income:", "Gross Amount:", "Foreign Tax:", "Irish Tax €:",
                                     "Amount Of Payment in Acquiring Material Interest..."};

// FROM_EU matters for a fund alone. An empty or unfamiliar type gets the labels of an account.
static const Labels& LabelsOf(const Row& row) {
  const QString type = row.Text("TYPE");
  if (type == kPolicy) return kOfPolicy;
  if (type == kFund) return row.Logical("FROM_EU") ? kOfEuFund : kOfOtherFund;
  return kOfAccount;
}

class TFRMOTHCOUNTINTER : public OtherCountryEntry {
 public:
  TFRMOTHCOUNTINTER() : OtherCountryEntry(kSpec) {}

 protected:
  void FormCreate() override {
    OtherCountryEntry::FormCreate();
    setMinimumWidth(860);  // room for the labels of a life policy
  }

  void AfterInsert(Row& row) override {
    row.Set("TYPE", kAccount);
    row.Set("FROM_EU", false);
    row.Set("CERT_REC", "N");
    row.Set("REPAY", "N");
  }

  void AfterEdit(Row& row) override {
    // Rows on file may have this blank; it becomes a definite no once the row is edited.
    if (row.IsEmpty("FROM_EU")) row.Set("FROM_EU", false);
  }

  void RowShown(const Row& row) override {
    OtherCountryEntry::RowShown(row);
    // All five labels are set for each row, since those of the row shown before would otherwise
    // stay.
    const Labels& labels = LabelsOf(row);
    Relabel("NAME", labels.name);
    Relabel("STERLING", labels.sterling);
    Relabel("FTAX", labels.ftax);
    Relabel("ITAX", labels.itax);
    Relabel("INIT_AMT", labels.deposit);
    const bool isAccount = row.Text("TYPE") == kAccount;
    Relabel("DAT_ACC_OP", isAccount ? "Date Account Opened:" : "Material Interest Acquired:");
    Show({"DAT_ACC_CL"}, isAccount);
    // Only a policy has amounts at the 43% rate.
    Show({"NONREL43", "GAIN43"}, row.Text("TYPE") == kPolicy);
  }

  void Changed(const QString& column, Row& row) override {
    // The tick is set just at the moment of choosing: it can be taken off afterwards, and it stays
    // when the type is changed again.
    if (column == "TYPE" && row.Text("TYPE") == kPolicy) row.Set("FROM_EU", true);
  }

  void Left(const QString& column) override {
    // An account opened on 01/06/1992 itself counts, one of 31/05/1992 doesn't. The type isn't
    // asked for, so the panel opens for policies and funds too, with the deposit labelled to suit.
    if (column == "DAT_ACC_OP" && NeedsInitialDeposit(tbl1.Get("DAT_ACC_OP").Date())) OpenPanel(kInitialDeposit);
  }
};
static const FormClass<TFRMOTHCOUNTINTER> kClass("TFRMOTHCOUNTINTER");
