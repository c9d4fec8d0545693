/*
 * Runs one entry form for three kinds of allowance: new shares, seafarers and anything else. The
 * description in DESC drives it: RowShown shows and labels the fields that fit, Changed keeps the
 * type in step, and Check applies the limit of that kind from the session's schedule.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// These texts are both shown and stored in DESC, so rewording one would leave rows already saved
// unrecognised.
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

class TfrmOtherAllowanceCredit : public TfrmDataEntry {
 public:
  TfrmOtherAllowanceCredit() : TfrmDataEntry(kOtherAllowance) {}

 protected:
  void DefaultAdd(Row& row) override { row.Set("TYPE", "Allow"); }

  // OTHER has two uses: the employer's name for a seafarer, and the description for anything else.
  // An empty DESC is treated like the latter.
  void RowShown(const Row& row) override {
    const QString what = row.Text("DESC");
    Show({"OTHER"}, what != kNewShares);
    Relabel("OTHER", what == kSeafarer ? "Employer Name" : "Other Description");
    Show({"SEA_DAYS", "SEA_SAL"}, what == kSeafarer);
    Show({"PREVYRS", "DATESHARES"}, what == kNewShares);
    Relabel("AMOUNT", what == kNewShares ? "Total cost of shares:" : "Amount:");
  }

  /// Only what has no name of its own can be a credit.
  void Changed(const QString& column, Row& row) override {
    // Watching both columns catches either order: picking Credit and then a named kind, or the
    // reverse, ends as an allowance.
    if ((column == "DESC" || column == "TYPE") && row.Text("DESC") != kOther && row.Text("TYPE") != "Allow")
      row.Set("TYPE", "Allow");
  }

  std::optional<Fault> Check(const Row& row) override {
    const double newShares = session.CurrentAllSched.NEWSHARES, seaLimit = session.CurrentAllSched.SEA_LIMIT;
    // The limit for shares spans the years: with a limit of 30,000 and 20,000 claimed before,
    // 10,000 passes and 10,001 is refused.
    if (row.Text("DESC") == kNewShares && row.Number("AMOUNT") + row.Number("PREVYRS") > newShares)
      return Fault{"This years purchase combined with those in previous years cannot add up to more than €" +
                       NumberToText(newShares),
                   "AMOUNT"};
    // Only the amount is held against the limit; days and salary play no part. The kind "Other"
    // has no limit here.
    if (row.Text("DESC") == kSeafarer && row.Number("AMOUNT") > seaLimit)
      return Fault{"There is a limit of €" + NumberToText(seaLimit) + " per annum.", "AMOUNT"};
    return {};
  }
};
static const FormClass<TfrmOtherAllowanceCredit> kOtherAllowanceClass("TfrmOtherAllowanceCredit");
