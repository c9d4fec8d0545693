/*
 * Records assets acquired and disposed of, with their indexed cost, reliefs and losses, and keeps
 * the yearly CGT summary in step with them. A save or delete goes to the asset table first and
 * then rebuilds the summary through a second view, unless the user has taken over the summary by
 * its OVERRIDE tick. A new asset held by both spouses is split into two rows on saving. The
 * calculations on a single asset are free functions at the end and work on a plain row.
 */
#include "entry/income/chargeable_assets.h"

#include "common/cgt_functions.h"
#include "common/numbers.h"
#include "common/session.h"
#include "entry/dividends.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "platform/tables/sql.h"
#include "windows/data_entry.h"

using namespace fields;

// Captions of the panels and at the same time the keys by which Clicked opens them. They stand
// above kSpec because it uses them while the statics are being set up.
static const QString kSettings = "Settings", kReliefs = "Reliefs Claimed:", kLosses = "Capital Losses";
// The number of a class is its place in the ACLASS table, counted from 1 in FieldsMade, so this
// holds only while quoted shares are the first row there.
static constexpr int kQuotedShares = 1;

static const EntrySpec kSpec{
    .caption = "Chargeable Assets",
    .table = "DISPOSAL",
    .menuColumn = "CHAR_ASSET",
    .help = 39001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TYPE", "Asset Type"},
            {"DESC", "Description"},
            {"CA_VALUE", "Cost/Value"},
            {"DAT_ACQ", "Date Acquired"},
            {"DAT_DIS", "Date Disposed"},
        },
    .details =
        {
            Tick("", "Both:").Named("Both"),
            Choice("TYPE", "Asset Type:", {"Acquired", "Disposal"}),
            Pick("ACLASS", "Asset Classification:"),
            List("DESC", "Description:"),
            Edit("SORTC", "Sort Code:"),
            Edit("NOOFSH", "No of Shares:").Decimals(0),
            Edit("ACRE", "Acerage:"),
            Edit("CA_VALUE", "Cost/Acquisition Value:"),
            Edit("DAT_ACQ", "Date Acquired:"),
            Tick("INDX", "Indexation:"),
            Edit("INDXC", "Indexed Cost:"),
        },
    .amounts =
        {
            Edit("DAT_DIS", "Disposal Date:"),
            Edit("CONSID", "Consideration On Disposal:"),
            Pick("RATE", "Rate:", {{"20", 20}, {"26", 26}, {"40", 40}}),
            Edit("AMOUNT", "Gain For Year:"),
            Line("", {Button("Settings", "Settings"), Button("Reliefs", "Reliefs"), Button("Losses", "Losses")}),
        },
    .panels =
        {
            {kSettings,
             {
                 Tick("DBCPNAL", "Disposal between Connected Parties not at arms length:"),
                 Tick("ABCPNAL", "Acquisition Between Connected Parties not at arms length:"),
                 Tick("MVCAD", "Was Market Value used to arrive at the cost of acquisition of any assets disposed:"),
             }},
            {kReliefs,
             {
                 Table({},
                       {
                           Line("Previous Gain Rolled-Over:",
                                {Tick("ROLLED"), Note("Now Chargeable:"), Edit("ROLLCHG"), Note("Rate:"),
                                 Pick("RRATE", "", {{"20", 20}, {"26", 26}, {"40", 40}}).OrNone()}),
                           Line("Rollover Relief:",
                                {Tick("ROLLREL"), Note("Consideration Reinvested:"), Edit("ROLLCON")}),
                           Line("PPR Relief:", {Tick("PPRREL"), Note("Consideration:"), Edit("PPRCON")}),
                           Line("Retirement Relief: Within Family",
                                {Tick("RETRWF"), Note("Consideration:"), Edit("RETRWF_C")}),
                           Line("Outside Family:", {Tick("RETROF"), Note("Consideration:"), Edit("RETROF_C")}),
                           Line("Other", {Tick("OTHREL"), Note("Consideration:"), Edit("OTHREL_C"),
                                          Note("Description:"), Edit("OTHDESC")}),
                       }),
                 Edit("EXEMPT", "Reduce Exemption by:"),
             }},
            {kLosses,
             {
                 Edit("LOSS_BFD", "Losses B/Forward:"),
                 Edit("CY_LOSS", "Current Year Loss:"),
                 Edit("CFSPOUSE", "Losses from Spouse :"),
                 Edit("TO_LOSS", "Total Losses:").ReadOnly(),
                 Edit("CFTOSPOUSE", "Losses to Spouse :"),
                 Edit("BFCLAIM", "Losses B/Forward: Claim :").Until(2003),
                 Edit("CY_CLAIM", "Current Year Claim:"),
                 Edit("LOSS_CFD", "Losses Carried Forward:").ReadOnly(),
             }},
        },
    .onlyFor = {{IsDisposal, {"RATE"}}},
};

// Works with two tables: tbl1 holds the assets and summary_ the figures of the year made from
// them. Assets are always written first, since the summary is built from what is stored.
class TfrmChargeableAssets : public TfrmDataEntry {
 public:
  TfrmChargeableAssets() : TfrmDataEntry(kSpec), summary_(database, "CGT_SUM") {}

 protected:
  void OpenTables() override {
    // The view is narrowed to the client and tax year before it is opened, so summaries of other
    // clients or years are not reached through it.
    summary_.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
    summary_.SetReadOnly(session.DBReadOnly);
    summary_.Open();
  }

  void FieldsMade() override {
    Items classes;
    const auto names = Select(*database, "select \"DESC\" from ACLASS order by rowid");
    // The size is read before the entry is added, so the first name gets 1, the second 2, and so
    // on. These numbers are what ACLASS stores, so the order by rowid must not change.
    for (; !names->Eof(); names->Next()) classes.push_back({names->Text("DESC"), int(classes.size()) + 1});
    SetItems("ACLASS", classes);
  }

  void DefaultAdd(Row& row) override {
    for (const char* amount :
         {"CA_VALUE", "CONSID", "AMOUNT", "ACRE", "INDXC", "LOSS_BFD", "CY_LOSS", "TO_LOSS", "CY_CLAIM", "LOSS_CFD",
          "ROLLCHG", "ROLLCON", "PPRCON", "RETRWF_C", "RETROF_C", "OTHREL_C", "NOOFSH", "RRATE"})
      row.Set(amount, 0);
    for (const char* tick : {"INDX", "DBCPNAL", "ABCPNAL", "MVCAD", "ROLLED", "ROLLREL", "PPRREL", "RETRWF", "RETROF"})
      row.Set(tick, false);
    row.Set("ACLASS", 1);
    row.Set("TYPE", "Acquired");
    // The tick belongs to no column and is held by the form alone, so it has to be cleared here;
    // otherwise it could carry over from the asset added before.
    Fields().Put("Both", false);
  }

  // The indexed cost can be typed only while INDX is off, because Index would overwrite it. The
  // tick for both spouses is open only during an insert, the one state in which Save splits an
  // asset.
  void RowShown(const Row& row) override {
    Enable({"DAT_DIS", "CONSID", "AMOUNT"}, IsDisposal(row));
    Enable({"INDXC"}, !row.Logical("INDX"));
    Enable({"OTHDESC"}, row.Logical("OTHREL"));
    Enable({"Both"}, tbl1.TheState() == View::State::Insert);
  }

  void Entered(const QString& column) override {
    // Company names are offered only for quoted shares, and are fetched when the field is entered,
    // so a class changed just before is taken into account.
    if (column == "DESC" && tbl1.Integer("ACLASS") == kQuotedShares) SetItems("DESC", CompanyNames());
  }

  void Changed(const QString& column, Row& row) override {
    // Only the tick and the disposal date bring the index up to date at once. A changed cost or
    // acquisition date is taken up by Compute, which calls Index again.
    if (column == "INDX" || column == "DAT_DIS") Index(row);
  }

  void Totals(Row& row) override { AddUpLosses(row, session.CurrentYR1); }

  void Clicked(const QString& button) override {
    if (button == "Losses") return OpenPanel(kLosses);
    // From 2005 the settings and reliefs are kept in the summary window, so the user is sent
    // there. Losses are dealt with above and open in any year.
    if (session.CurrentYR1 >= 2005) return ShowMessage("Enter details in CGT Summary screen");
    OpenPanel(button == "Settings" ? kSettings : kReliefs);
  }

  std::optional<Fault> Check(const Row& row) override {
    // An acquisition needs neither rate nor disposal date, so it passes without further checks.
    if (!IsDisposal(row)) return {};
    if (row.IsEmpty("RATE")) return Fault{"Rate is a Mandatory Field in the case of a Disposal", "RATE"};
    if (row.IsEmpty("DAT_DIS")) return Fault{"Disposal Date is a Mandatory Field in the case of a Disposal", "DAT_DIS"};
    return {};
  }

  void Compute(Row& row) override {
    Index(row);
    // A date left over from a time when the row was a disposal is removed.
    if (row.Text("TYPE") == "Acquired") row.Clear("DAT_DIS");
  }

  void Save() override {
    // State and tick are read before Post, because the split must halve the very buffer that Post
    // writes. The second half is stored next, and only then is the summary updated, so that it
    // counts both.
    const bool isForBoth = tbl1.TheState() == View::State::Insert && Fields().Held("Both").Logical();
    std::optional<Row> other;
    if (isForBoth) other = SplitAsset(tbl1.Buffer());
    tbl1.Post();
    if (other) database->Append("DISPOSAL", *other);
    UpdateSummary();
    if (!isForBoth) return;
    // The second row was appended past tbl1, so the table is read again to show it, and the cursor
    // goes to the last row.
    tbl1.Refresh();
    tbl1.Last();
  }

  void Delete() override {
    database->Together([&] {
      tbl1.Delete();
      ReadSummary();
      // As long as assets remain, the summary is built again from them. With the last one gone it
      // is deleted, unless the user keyed it in, in which case it stays.
      if (tbl1.HasRows())
        UpdateSummary();
      else if (summary_.HasRows() && !summary_.Logical("OVERRIDE"))
        summary_.Delete();
    });
  }

 private:
  static void Index(Row& row) {
    // Without the tick, or for an acquisition, INDXC is left as it stands, so a typed amount is
    // kept.
    if (row.Logical("INDX") && IsDisposal(row))
      row.Set("INDXC", IndexedCost(row, session.CurrentTaxYear, session.DBConnectStr));
  }

  void ReadSummary() {
    // The summary window writes to the same table through its own view, so the rows are read again
    // before OVERRIDE is looked at or a record is built on.
    summary_.Refresh();
    GoToCgtSummary(summary_);
  }

  /// The figures of the year follow its assets unless the user keys them in.
  void UpdateSummary() {
    ReadSummary();
    if (!summary_.Logical("OVERRIDE")) BuildCgtSummary(session.TheClientYear(), summary_);
  }

  View summary_;
};
static const FormClass<TfrmChargeableAssets> kClass("TfrmChargeableAssets");

double IndexedCost(const Row& asset, const QString& taxYear, const QString& database) {
  const QDate sold = asset.Date("DAT_DIS");
  // An asset held for less than a year is not indexed. Acquired on 10 March 2001 and sold on 9
  // March 2002, it keeps its cost; sold on 10 March 2002, it is indexed. Without a valid disposal
  // date this test is skipped.
  if (sold.isValid() && sold < asset.Date("DAT_ACQ").addYears(1)) return RoundHalfUp(asset.Number("CA_VALUE"));
  const Value factor = SelectValue(*DatabaseAt(database),
                                   "select CPIINDEX from CPI where \"YEAR\" = ? and FROMDATE <= ? and TODATE >= ?",
                                   {taxYear, asset.Get("DAT_ACQ"), asset.Get("DAT_ACQ")});
  // The factor is that of the tax year for the period in which the asset was acquired. A cost of
  // 10,000 with a factor of 1.5 gives 15,000; where no factor is found the cost stays as it is.
  return RoundHalfUp(asset.Number("CA_VALUE") * (factor.IsEmpty() ? 1 : factor.Number()));
}

// Amounts are rounded one by one before adding. Losses of 1,000 brought forward, 500 of this year
// and 200 from the spouse make 1,700. With 300 passed to the spouse, 400 claimed and BFCLAIM 100,
// 900 is carried forward up to 2003 and 1,000 from 2004, when BFCLAIM no longer counts.
void AddUpLosses(Row& asset, int yr1) {
  const auto whole = [&asset](const char* column) { return RoundHalfUp(asset.Number(column)); };
  const double total = whole("LOSS_BFD") + whole("CY_LOSS") + whole("CFSPOUSE");
  const double claimed = whole("CFTOSPOUSE") + whole("CY_CLAIM") + (yr1 <= 2003 ? whole("BFCLAIM") : 0);
  asset.Set("TO_LOSS", total);
  asset.Set("LOSS_CFD", total - claimed);
}

// Changes the given asset into one half and returns the other, which the caller has to store. An
// odd share stays with the given asset: of 7 shares it keeps 4 and the other gets 3.
Row SplitAsset(Row& asset) {
  const int shares = asset.Integer("NOOFSH");
  asset.Set("NOOFSH", shares - shares / 2);
  for (const char* half : {"CA_VALUE", "INDXC", "ACRE", "CONSID", "AMOUNT"}) asset.Set(half, asset.Number(half) / 2);
  // Copied after the halving, so both rows carry the halved amounts. What is set below differs
  // between them: the owner, the number of shares and the entries that stay with the first asset
  // alone.
  Row other = asset;
  other.Set("SELF", asset.Text("SELF") == "Self" ? "Spouse" : "Self");
  other.Set("NOOFSH", shares / 2);
  for (const char* own : {"OTHREL", "OTHDESC", "EXEMPT", "BFCLAIM", "CFSPOUSE", "CFTOSPOUSE"}) other.Clear(own);
  return other;
}
