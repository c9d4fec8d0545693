/*
 * Describes three small windows, for trade union subscriptions, sportspersons' retirement relief
 * and other allowances or credits, and registers each under its name. The first two add little or
 * nothing to their base. The third changes with the description chosen: RowShown shows and renames
 * fields to suit it, Changed keeps the type in line with it, and Check applies the yearly limits
 * for shares and seafarers.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "shell/data_entry.h"

using namespace fields;

static const EntrySpec kTradeUnion{
    .caption = "Trade Union Subscription",
    .table = "TRADEU",
    .menuColumn = "TRADEU",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TUNION", "Trade Union"},
            {"ENDEDCURR", "Subscription"},
            {"ENDED2001", "2001 Subscriptions"},
        },
    .details =
        {
            Edit("TUNION", "Trade Union"),
        },
    .amounts =
        {
            Edit("ENDEDCURR", "Trade Union Subscriptions paid in the period ended"),
            Edit("ENDED2001", "Trade Union Subscriptions paid in the period ended 31/12/2001").Until(2002),
            Tick("RELIEF", "Tax relief claimed at source"),
            Tick("CERT", "Certificate On File"),
        },
    .runsAutoMode = false,
};

class TfrmTradeUnionSubscription : public TfrmDataEntry {
 public:
  TfrmTradeUnionSubscription() : TfrmDataEntry(kTradeUnion) {}

 protected:
  // A new row gets a plain false in both ticks rather than an empty value.
  void AfterInsert(Row& row) override {
    row.Set("RELIEF", false);
    row.Set("CERT", false);
  }

  void FieldsMade() override {
    // The end of the tax year comes from the session, which the constant description above can't
    // know, so the label is completed once the fields are there.
    Relabel("ENDEDCURR", "Trade Union Subscriptions paid in the period ended " + session.TaxYearEndText);
  }
};
static const FormClass<TfrmTradeUnionSubscription> kTradeUnionClass("TfrmTradeUnionSubscription");

// Used below as a template argument, which requires an object with static storage.
static const EntrySpec kSportsperson{
    .caption = "Retirement Relief for Sportspersons",
    .table = "SPORTS",
    .menuColumn = "SPORTSP",
    .grid =
        {
            {"SELF", "SELF"},
            {"PROFESSION", "PROFESSION"},
            {"CESSATION", "CESSATION"},
            {"AMOUNT", "AMOUNT"},
        },
    .details =
        {
            Edit("PROFESSION", "Profession/Occupation"),
            Edit("CESSATION", "Date of Cessation"),
        },
    .amounts =
        {
            Tick("PERMAN",
                 "Did you permanently cease to be engaged in a specified occupation/profession listed in Section 23 "
                 "TCA 1997"),
            Tick("CLAIM", "Do you wish to claim relief under s.480A TCA 97"),
            Edit("AMOUNT", "Amount Claimed"),
        },
};
static const FormClass<PlainDataEntry<kSportsperson>> kSportspersonClass("TfrmRetirementReliefSportsperson");

// These texts are both what the list offers and what DESC stores, so rewording one would cut off
// the rows already saved with it. They stand before the description because it copies them while
// the program's constants are being set up, in the order of the file.
static const QString kNewShares = "New Shares in a Company", kSeafarer = "Seafarer Allowance", kOther = "Other";

static const EntrySpec kOtherAllowance{
    .caption = "Other Allowance/Credit",
    .table = "ALLOWANC",
    .menuColumn = "OTH_ALL",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"DESC", "Description"},
            {"AMOUNT", "Amount"},
        },
    .details =
        {
            Pick("DESC", "Description:", {{kNewShares, kNewShares}, {kSeafarer, kSeafarer}, {kOther, kOther}}),
            Choice("TYPE", "Type:", {{"&Allowance", "Allow"}, {"Tax &Credit", "Credit"}}),
            Edit("OTHER", "Other Description"),
        },
    .amounts =
        {
            Edit("SEA_DAYS", "Number of days:"),
            Edit("SEA_SAL", "Salary:"),
            Edit("AMOUNT", "Amount:"),
            Edit("PREVYRS", "Claimed in prev. yrs:"),
            Edit("DATESHARES", "Date Purchased:"),
        },
};

// The column DESC steers this window: its three values decide which fields show, what they are
// called, whether a credit is possible and which limit applies. An empty DESC shows the same
// fields as "Other".
class TfrmOtherAllowanceCredit : public TfrmDataEntry {
 public:
  TfrmOtherAllowanceCredit() : TfrmDataEntry(kOtherAllowance) {}

 protected:
  // The type starts as an allowance, the one choice that is valid for every description.
  void DefaultAdd(Row& row) override { row.Set("TYPE", "Allow"); }

  void RowShown(const Row& row) override {
    const QString what = row.Text("DESC");
    Show({"OTHER"}, what != kNewShares);
    // The column OTHER serves two purposes: it holds the employer's name for a seafarer and a free
    // description otherwise. New shares need neither, so it is hidden for them.
    Relabel("OTHER", what == kSeafarer ? "Employer Name" : "Other Description");
    Show({"SEA_DAYS", "SEA_SAL"}, what == kSeafarer);
    Show({"PREVYRS", "DATESHARES"}, what == kNewShares);
    // The label is set on both branches, since the same field is used again when the user moves to
    // a row of another kind.
    Relabel("AMOUNT", what == kNewShares ? "Total cost of shares:" : "Amount:");
  }

  /// Only what has no name of its own can be a credit.
  void Changed(const QString& column, Row& row) override {
    // Both columns are watched because either can break the rule: choosing "Credit" for a
    // seafarer, or choosing "Seafarer Allowance" on a row that is a credit. In both cases the type
    // goes back to "Allow".
    if ((column == "DESC" || column == "TYPE") && row.Text("DESC") != kOther && row.Text("TYPE") != "Allow")
      row.Set("TYPE", "Allow");
  }

  std::optional<Fault> Check(const Row& row) override {
    const double newShares = session.CurrentAllSched.NEWSHARES, seaLimit = session.CurrentAllSched.SEA_LIMIT;
    // The limit covers all years together. If it is 6,000, then 4,000 now and 2,500 before make
    // 6,500 and are refused, while exactly 6,000 passes.
    if (row.Text("DESC") == kNewShares && row.Number("AMOUNT") + row.Number("PREVYRS") > newShares)
      return Fault{"This years purchase combined with those in previous years cannot add up to more than €" +
                       NumberToText(newShares),
                   "AMOUNT"};
    // The seafarer's limit is for the year alone, so PREVYRS, which is hidden for this
    // description, plays no part.
    if (row.Text("DESC") == kSeafarer && row.Number("AMOUNT") > seaLimit)
      return Fault{"There is a limit of €" + NumberToText(seaLimit) + " per annum.", "AMOUNT"};
    // "Other" has no limit here.
    return {};
  }
};
static const FormClass<TfrmOtherAllowanceCredit> kOtherAllowanceClass("TfrmOtherAllowanceCredit");
