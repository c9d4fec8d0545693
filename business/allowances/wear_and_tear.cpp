/*
 * Sets up two entry windows for wear and tear on assets, each a spec of columns and controls with
 * a class of hooks around it. StartAsset fills a new row for both. After that TotalsAfter carries
 * a changed column over to those that depend on it, RowShown opens or closes controls to suit the
 * row, Check looks for faults, and Compute hands the row and the accounting year to the claim
 * functions. The older window learns from ticks such as NEW_SH when an asset was bought, the 2003
 * window from DATEAQ.
 */
#include "business/allowances/register_entry.h"
#include "common/numbers.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

// Two windows share ASSET_DB: an asset without a date of acquisition belongs to the first.

using namespace fields;

namespace {

// Shared by Left, which only warns, and Check, which adds a second line to it.
const QString kValueAboveCost = "Tax Written Down Value may not be greater than the Cost";

// RATE has no choices here because FieldsMade fills them in from code and the database. The
// amounts hold two sets of disposal controls, PROCEEDS for a whole asset and COSTP, TAX_WDVP and
// PROCEEDSP for a part, and RowShown shows one set at most.
const EntrySpec kSpec{
    .caption = "Assets Qualifying for Wear & Tear",
    .table = "ASSET_DB",
    .scope = Scope::Business,
    .grid = {{"FILE_REF", "File Ref."},
             {"DESCRIPT", "Description"},
             {"RATE", "W/T Rate"},
             {"COST", "Adjusted Cost"},
             {"COSTORIG", "Original Cost"},
             {"SLCOST_WT", "Tax WDV 06/04/1996"},
             {"TAXWDV_FWD", "Tax WDV Forward"},
             {"TAX_WDV", "Tax WDV"},
             {"PRIV_USE", "% Private Use"}},
    .details =
        {
            Edit("COMP_NAM", "Company").ReadOnly(),
            Edit("FILE_REF", "Asset Reference").Upper(),
            Edit("DESCRIPT", "Description"),
            Tick("NEW_SH", "Asset Bought During the Current year"),
            Tick("PLANT_MACH", "Asset Classed as Plant Machinery"),
            Tick("POST1_4_92", "Asset Bought on or After 01/04/1992"),
            Tick("POST2001", "Asset Bought on or After 01/01/2001"),
            Line("", {Tick("POOL", "Pooling Election"), Edit("POOLTWDV", "TWDV @ 1/1/2001")}).From(2002),
            Choice("DEP_TYP", "Deprecation Type", {{"Reducing Balance", 0}, {"Straight Line", 1}}),
            List("RATE", "Rate of Wear && Tear Claimed"),
        },
    .amounts =
        {
            Edit("COST", "Adjusted Cost Net of Grants"),
            Edit("COSTORIG", "Original Cost of Asset"),
            Edit("TAX_WDV", "Tax WDV Forward"),
            Edit("SLCOST_WT", "Tax WDV 06/04/1996")
                .Hint("Plant bought before 01/04/1992 that isn't on a straight line claims on this value"),
            Edit("PRIV_USE", "% Private Use").Decimals(0),
            DisposalChoice(),
            Edit("PROCEEDS", "Sales Proceeds"),
            Edit("COSTP", "Cost"),
            Edit("TAX_WDVP", "WDV Forward"),
            Edit("PROCEEDSP", "Sales Proceeds"),
        },
};

// A disposal is complete or none here, so the columns of a part disposal have no controls. The
// amounts are read-only because Compute works them out anew from the details.
const EntrySpec kSpec2003{
    .caption = "Wear and Tear",
    .table = "ASSET_DB",
    .scope = Scope::Business,
    .grid = {{"FILE_REF", "Asset Ref."},
             {"DESCRIPT", "Description"},
             {"RATE", "W/T Rate"},
             {"COST", "Adjusted Cost"},
             {"COSTORIG", "Orig. Cost"},
             {"TAXWDV_FWD", "Tax WDV Forward"}},
    .details =
        {
            Edit("COMP_NAM", "Company").ReadOnly(),
            Edit("FILE_REF", "Asset Reference").Upper(),
            Edit("DESCRIPT", "Description"),
            Edit("DATEAQ", "Date Asset Aquired"),
            Pick("RATE", "Rate of Wear && Tear Claimed", {{"12.5", kEighthsRate}}),
            Edit("COST", "Adjusted Cost Net of Grants"),
            Edit("COSTORIG", "Original Cost of Asset"),
            Edit("TAX_WDV", "Tax WDV"),
            Edit("PRIV_USE", "% Private Use").Decimals(0),
            Choice("DISPOSED", "Disposed in Current Year", {{"No", "N"}, {"Complete", "Y"}}),
            Edit("PROCEEDS", "Sales Proceeds"),
            Tick("ROLL_OVER", "Claiming Rollover"),
        },
    .amounts =
        {
            Edit("C_Y_CLAIM", "Current Year Claim:").ReadOnly(),
            Edit("BAL_ALL", "Balancing Allowance:").ReadOnly(),
            Edit("BAL_CHG", "Balancing Charge:").ReadOnly(),
            Edit("TAXWDV_FWD", "Tax WDV Forward:").ReadOnly(),
        },
};

// Puts a value in every flag and amount that the hooks read, so that a new row starts as not
// bought this year, not disposed of, and at zero.
void StartAsset(Row& asset, double rate, const char* isPlant) {
  for (const char* flag : {"NEW_SH", "POST1_4_92", "POST2001", "DISPOSED"}) asset.Set(flag, "N");
  asset.Set("PLANT_MACH", isPlant);
  asset.Set("RATE", rate);
  SetToZero(asset, {"CPDISPOSAL", "COST", "COSTORIG", "SLCOST_WT", "TAX_WDV", "PRIV_USE", "PROCEEDS", "COSTP",
                    "TAX_WDVP", "PROCEEDSP"});
}

class TfrmWearTear : public BusinessEntry {
 public:
  // An unset QDate sorts before every valid one, so this test also passes assets without a date.
  // The window has no control for DATEAQ, so what is added here stays in its own list.
  TfrmWearTear() : BusinessEntry(kSpec, [](const Row& asset) { return asset.Date("DATEAQ") < QDate(2002, 1, 1); }) {}

 protected:
  // The base comes first: it loads the business and its year, and without them the window doesn't
  // open and the message would be pointless.
  void FormCreate() override {
    BusinessEntry::FormCreate();
    ShowMessage(
        "Fixed Asset Details - Wear and Tear Claims\n\nThis Option is used to record details of second\nhand assets "
        "purchased before 01/04/1992 and all\nassets purchased on or after 01/04/1992\n\n"
        "Use Wear Tear 2003 for assets purchased on or after 04/12/2002.");
  }

  // Each choice pairs the text shown with the number that RATE stores. Both results of
  // RateOfTicks, 15 and 20, have to be among them.
  void FieldsMade() override {
    Items rates;
    for (const double rate : {10.0, 12.5, 15.0, 20.0, 25.0}) rates.push_back({FormatFixed(rate), rate});
    SetItems("RATE", WithPracticeRates(rates, database));
  }

  // The rate is worked out before StartAsset sets the flags. DEP_TYP starts as Reducing Balance,
  // so a new row passes the test for an empty type in Check.
  void DefaultAdd(Row& asset) override {
    StartAsset(asset, RateOfTicks(asset), "N");
    asset.Set("DEP_TYP", 0);
  }

  // The reference can be typed only while adding, which is also the only time that Left looks for
  // duplicates. TAX_WDV is closed for a new asset because it follows COST, and PRIV_USE opens for
  // plant alone because the claim ignores it for other assets.
  void RowShown(const Row& asset) override {
    const bool isPart = kWearAndTear.IsPartlyDisposed(asset);
    Enable({"FILE_REF"}, IsAdding());
    Enable({"SLCOST_WT", "PRIV_USE"}, IsPlant(asset));
    Enable({"POOLTWDV"}, asset.Logical("POOL"));
    Fields().SetReadOnly({"TAX_WDV"}, IsNewAsset(asset));
    Show({"PROCEEDS"}, IsDisposed(asset) && !isPart);
    Show({"COSTP", "TAX_WDVP", "PROCEEDSP"}, isPart);
    // The cast isn't checked, so CPDISPOSAL must stay a ChoiceBox, with its buttons in the order
    // of the disposal constants.
    static_cast<ChoiceBox*>(Fields().Control("CPDISPOSAL"))
        ->Buttons()[PartialDisposal]
        ->setEnabled(CanBeSoldInPart(asset));
  }

  void TotalsAfter(const QString& column, Row& asset) override {
    // The original cost follows only while adding. An asset entered at 1,000 and later edited to
    // 800 keeps a COSTORIG of 1,000.
    if (column == "COST" && IsAdding()) asset.Set("COSTORIG", asset.Get("COST"));
    if ((column == "COST" || column == "NEW_SH") && IsNewAsset(asset)) asset.Set("TAX_WDV", asset.Get("COST"));
    // A rate picked by hand is replaced when one of these ticks changes. NEW_SH counts only in a
    // year of fifths, since otherwise it has no effect on RateOfTicks.
    if (column == "POST1_4_92" || column == "POST2001" || column == "POOL" || (column == "NEW_SH" && IsYearOfFifths()))
      asset.Set("RATE", RateOfTicks(asset));
    // RowShown merely disables the button for a part disposal, so a choice made before the tick
    // has to be moved to a complete one here.
    if (column == "POST1_4_92" && !CanBeSoldInPart(asset) && kWearAndTear.IsPartlyDisposed(asset))
      asset.Set("CPDISPOSAL", CompleteDisposal);
    if (column == "CPDISPOSAL") FollowDisposalChoice(asset);
  }

  void Left(const QString& column) override {
    const Row& asset = tbl1.Current();
    if (column == "TAX_WDV" && IsValueAboveCost(asset)) RefuseOnLeaving(Fault{kValueAboveCost, "TAX_WDV"});
    // A row already on file would find its own reference, so the search is for new rows only.
    if (column != "FILE_REF" || !IsAdding()) return;
    // Both are warnings only. A reference is looked for in all of the client's businesses.
    if (asset.IsEmpty("FILE_REF")) RefuseOnLeaving(Fault{"Asset reference cannot be blank"});
    // IsAmong answers false for empty text, so a blank reference gets just the message above.
    if (IsAmong(business.client.Rows(spec.table), "FILE_REF", asset.Text("FILE_REF")))
      RefuseOnLeaving(Fault{"Record Is Already On File"});
  }

  // Tests the value against the cost again because leaving the control with a wrong value was only
  // warned about. The first fault found is the one reported.
  std::optional<Fault> Check(const Row& asset) override {
    if (IsValueAboveCost(asset)) return Fault{kValueAboveCost + "\nAny key to Continue....", "TAX_WDV"};
    if (asset.IsEmpty("DEP_TYP"))
      return Fault{"You must select a deprecation type (Reducing Balance / Straight Line)", "DEP_TYP"};
    return CheckPercentage(asset, "PRIV_USE");
  }

  void Compute(Row& asset) override {
    // Has to run before the messages: for a new asset it sets TAX_WDV to COST, so one that cost
    // 5,000 isn't reported as lacking a value.
    ComputeWearAndTear(asset, year);
    // What is on file without a value is written off; a new entry rather lacks what it claims on.
    if (IsAdding() && asset.Number("COST") > 0 && asset.Number("TAX_WDV") == 0 && !asset.Logical("POOL"))
      ShowMessage(
          "This asset claims no Wear and Tear.\nEnter its Tax WDV Forward, or tick that it was bought in the current "
          "year.");
    else if (LacksValueOf1996(asset, year))
      ShowMessage(
          "This asset claims no Wear and Tear.\nEnter its Tax WDV of 06/04/1996, or tick when it was bought: since "
          "01/04/1992\nplant claims on its cost.");
    AskAboutRollOver(asset, RollOverOf::Plant);
  }

 private:
  /// What is bought in these accounts gets a fifth a year.
  bool IsYearOfFifths() const { return year.start >= QDate(2001, 1, 1) && year.start < kEighthsFrom; }
  // Gives 20 when one of the three conditions holds, else 15. With accounts that start on 1 July
  // 2000, NEW_SH alone leaves 15, while POST2001 or POOL still gives 20.
  double RateOfTicks(const Row& asset) const {
    const bool isNew = IsNewAsset(asset) && IsYearOfFifths();
    return isNew || asset.Text("POST2001") == "Y" || asset.Logical("POOL") ? 20 : 15;
  }
  static bool CanBeSoldInPart(const Row& asset) { return asset.Text("POST1_4_92") != "Y"; }
  // A new asset is exempt because Compute overwrites its TAX_WDV with the cost, so an old figure
  // there mustn't block it. A value equal to the cost passes.
  static bool IsValueAboveCost(const Row& asset) {
    return !IsNewAsset(asset) && asset.Number("TAX_WDV") > asset.Number("COST");
  }
};

// Works out from DATEAQ what the older window asks for in ticks. The claim is always at
// kEighthsRate of COST, whatever RATE holds: 8,000 at 12.5% gives 1,000 for twelve months, limited
// to the value left.
class TfrmWearTear2003 : public BusinessEntry {
 public:
  TfrmWearTear2003()
      : BusinessEntry(kSpec2003, [](const Row& asset) { return asset.Date("DATEAQ") >= kEighthsFrom; }) {}

 protected:
  void DefaultAdd(Row& asset) override { StartAsset(asset, kEighthsRate, "Y"); }

  void RowShown(const Row& asset) override {
    Enable({"FILE_REF"}, IsAdding());
    Enable({"PROCEEDS", "ROLL_OVER"}, IsDisposed(asset));
    // In months shared with the accounts of the year before, the asset may have been written down
    // already, so its value stays open for typing there.
    Fields().SetReadOnly({"TAX_WDV"}, year.HoldsAlone(asset.Date("DATEAQ")));
  }

  void TotalsAfter(const QString& column, Row& asset) override {
    const QDate bought = asset.Date("DATEAQ");
    // With last accounts to 31 March and these from 1 January to 31 December, a purchase of 10 May
    // is new in any case. One of 10 February is new only while adding or when Compute has marked
    // it so in NEW_SH.
    const bool isNew = year.HoldsAlone(bought) || (year.Holds(bought) && (IsAdding() || IsNewAsset(asset)));
    if (column == "COST" && isNew) asset.Set("TAX_WDV", asset.Get("COST"));
  }

  std::optional<Fault> Check(const Row& asset) override {
    // Keeps the row within this window's own filter. A missing date sorts before the limit and is
    // refused too.
    if (asset.Date("DATEAQ") < kEighthsFrom)
      return Fault{"The date aquired cannot before " + DateToText(kEighthsFrom), "DATEAQ"};
    return CheckPercentage(asset, "PRIV_USE");
  }

  void Compute(Row& asset) override {
    // Sets NEW_SH and TAX_WDV from the date first, so the message below appears only if the value
    // is still zero after that.
    ComputeWearAndTear2003(asset, year);
    // As in the older register.
    if (IsAdding() && asset.Number("COST") > 0 && asset.Number("TAX_WDV") == 0 && !IsDisposed(asset))
      ShowMessage(
          "This asset claims no Wear and Tear.\nEnter its Tax WDV, since it was bought before the accounts of this "
          "year.");
  }
};

// These stand below the specs because objects in one file are initialised in order, and both specs
// must exist before a window can be made from them.
const FormClass<TfrmWearTear> kClass("TfrmWearTear");
const FormClass<TfrmWearTear2003> kClass2003("TfrmWearTear2003");

}  // namespace
