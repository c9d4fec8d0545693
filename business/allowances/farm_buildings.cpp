/*
 * Lets the user enter and edit the farm buildings of a business in FARM_DB. kSpec describes the
 * grid and the fields, and the form overrides the hooks of BusinessEntry: an edited column goes
 * through TotalsAfter to Recalculate, which proposes the available amounts, Check refuses
 * impossible ones, and Compute works out the claim and the value carried forward. Two flags shared
 * by these hooks tell whether the wear and tear still follows the cost and whether the claim was
 * typed; they are set afresh in DefaultAdd and AfterEdit.
 */
#include "business/allowances/register_entry.h"
#include "common/numbers.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

using namespace fields;

namespace {

// Designated initialisers have to stay in the order in which the members are declared. RATE has no
// choices here because they depend on the year; FieldsMade adds them.
const EntrySpec kSpec{
    .caption = "Farm Buildings",
    .table = "FARM_DB",
    .scope = Scope::Business,
    .grid = {{"FILE_REF", "File Ref"},
             {"DESCRIPT", "Description"},
             {"RESTRICT", "Restriction %"},
             {"RATE", "Wear & Tear Rate"},
             {"COST", "Cost"},
             {"T_WDV", "Tax Forward"},
             {"C_Y_CLAIM", "Current Year Claim"}},
    .details =
        {
            Box("Asset Details",
                {
                    Edit("FILE_REF", "Reference :").Named("edtFile_Ref"),
                    Edit("DESCRIPT", "Description :").Named("edtDescript"),
                    Pick("CATEG", "Category :",
                         {{"Farm Buildings Excl.Dwellings", FarmBuilding},
                          {"Specified Works", SpecifiedWorks},
                          {"Other Works", OtherWorks},
                          {"Fences", Fences},
                          {"Pollution Control", PollutionControl},
                          {"Grouped Asset", GroupedAsset}})
                        .Named("cbCategory"),
                    Edit("PUR_DATE", "Date Of Purchase :").Named("dedtPurchaseDate"),
                    Edit("O_COST", "Original Cost :").Named("edtOriginalCost"),
                    Edit("GRANT", "Grant / Other :").Named("edtGrant"),
                    Edit("COST", "Net Cost :").Named("edtCost"),
                    Tick("IN_USE", "In use in the Current Year?").Named("cbIn_Use"),
                }),
            Box("Wear && Tear",
                {
                    Edit("TAX_WDV", "Available :").Named("edtInput4"),
                    Pick("RATE", "Rate  :").Named("dbcbRate"),
                    Note("").Named("Period"),
                    Note("NOTE: Only accounting periods of 12 months or less are supported"),
                }),
        },
    .amounts =
        {
            Box("Free Depreciation",
                {
                    Edit("RESTRICT", "Rate :").Named("edtInput1").ReadOnly(),
                    Edit("FD_WDV", "Available :").Named("edtInput2"),
                    Edit("FD_TEMP", "Value To Be Claimed :").Named("edtFD_Temp"),
                    Edit("FREE_YR1", "Year 1 :").Named("edtFree_YR1"),
                }),
            Box("Disposals",
                {
                    Tick("DISPOSED", "Disposed / Partially Disposed in Current Year?").Named("cbDisposed"),
                    Pick("CPDISPOSAL", "Asset Disposal :",
                         {{"Complete Disposal", 0}, {"Partial Disposal", kFarmBuildings.partialCode}})
                        .Named("cbDisposal"),
                    Edit("DISP_DATE", "Date Of Disposal :").Named("dedtDateOfDisposal"),
                    Edit("PROCEEDS", "Sales Proceeds :").Named("edtProceeds"),
                    Edit("COSTP", "Cost :").Named("edtCostp"),
                    Edit("AMT_CLAIMP", "Free Depreciation :").Named("edtAmt_Claimp"),
                    Edit("TRANSFERP", "Wear && Tear :").Named("edtTransferp"),
                }),
        },
};

bool Is(const Row& asset, FarmCategory category) { return asset.Integer("CATEG") == category; }
// The other categories have RATE locked in RowShown and set to the standard rate in Recalculate;
// both places have to use this same test.
bool HasChoiceOfRate(const Row& asset) { return Is(asset, FarmBuilding) || Is(asset, PollutionControl); }

// Rounding the difference to cents keeps binary fractions from raising a fault: 0.1 + 0.2 does not
// exceed 0.3, while 100.01 exceeds 100.
bool Exceeds(double amount, double most) { return RoundHalfUp(amount - most, 2) > 0; }

// With a cost of 100 and a TAX_WDV of 60, a year one of 40 passes and 41 is refused; zero or less
// is not checked.
std::optional<Fault> CheckYearOne(const Row& asset) {
  if (asset.Number("FREE_YR1") <= 0 ||
      !Exceeds(asset.Number("FREE_YR1") + asset.Number("TAX_WDV"), asset.Number("COST")))
    return {};
  return Fault{"Sum of Free Depreciation Year 1 and Wear and Tear Available is greater than the Cost of the Asset!",
               "FREE_YR1"};
}

class TfrmRepCap1013 : public BusinessEntry {
 public:
  TfrmRepCap1013() : BusinessEntry(kSpec) {}

 protected:
  void FieldsMade() override {
    // 33.33 is what is stored for the choice shown as 33.333; the calculation turns exactly that
    // number back into 33.333.
    SetItems("RATE", {{NumberToText(StandardRate()), StandardRate()}, {"33.333", 33.33}});
    Relabel(
        "Period",
        QString("Accounting Period:\nStart Date: %1   EndDate: %2").arg(DateToText(year.start), DateToText(year.end)));
  }

  void DefaultAdd(Row& asset) override {
    valueFollowsCost_ = true;
    isClaimTyped_ = false;
    asset.Set("IN_USE", "Y");
    asset.Set("DISPOSED", "N");
    asset.Set("PUR_DATE", year.start);
    SetToZero(asset, {"CATEG", "COST", "TAX_WDV", "FD_WDV", "FD_TEMP", "FREE_YR1", "CPDISPOSAL"});
    Recalculate(asset);
  }

  /// What follows from the cost of a new asset goes on doing so, until another figure is typed.
  void AfterEdit(Row& asset) override {
    // With the flags this way round, Recalculate replaces neither a stored TAX_WDV by the full
    // cost nor a stored FD_TEMP by a proposal.
    valueFollowsCost_ = false;
    isClaimTyped_ = true;
    Recalculate(asset);
    if (!IsNewAsset(asset)) return;
    // Works out on a copy what would be proposed and compares: if 7,500 is proposed, a stored
    // 7,500 goes on following the cost, while 5,000 counts as typed. FD_TEMP is cleared first so
    // that, where nothing is proposed, a stored claim is compared with 0.
    Row proposed = asset;
    SetToZero(proposed, {"FD_TEMP"});
    RecalculateFarmBuilding(proposed, year, false);
    isClaimTyped_ = proposed.Number("FD_TEMP") != asset.Number("FD_TEMP");
    // New pollution control has the cost less its free part in TAX_WDV, so it cannot be recognised
    // by being equal to the cost.
    valueFollowsCost_ = Is(asset, PollutionControl) || asset.Number("TAX_WDV") == asset.Number("COST");
  }

  void RowShown(const Row& asset) override {
    const bool isPollution = Is(asset, PollutionControl), isWorkedOut = isPollution && IsNewAsset(asset);
    Enable({"FILE_REF"}, IsAdding());
    Enable({"RATE"}, HasChoiceOfRate(asset));
    // RecalculateFarmBuilding rewrites both for new pollution control, so anything typed there
    // would be lost.
    Fields().SetReadOnly({"TAX_WDV", "FD_WDV"}, isWorkedOut);
    // An amount already present keeps its field open though the percentage is 0, so that it can be
    // changed or cleared.
    Enable({"FD_WDV"}, asset.Number("RESTRICT") > 0 || asset.Number("FD_WDV") != 0);
    Enable({"FD_TEMP"}, asset.Number("FD_WDV") > 0 || tbl1.Number("FD_TEMP") != 0);
    Enable({"FREE_YR1"}, isPollution && !IsNewAsset(asset) && asset.Date("PUR_DATE") > QDate(1998, 4, 6));
    Enable({"DISP_DATE", "PROCEEDS"}, IsDisposed(asset));
    Enable({"CPDISPOSAL"}, IsDisposed(asset) && Is(asset, GroupedAsset));
    Enable({"COSTP", "AMT_CLAIMP", "TRANSFERP"}, kFarmBuildings.IsPartlyDisposed(asset));
  }

  void TotalsAfter(const QString& column, Row& asset) override {
    static const QStringList kDecisive = {"CATEG", "PUR_DATE", "COST", "O_COST", "GRANT", "RATE"};
    if (column == "TAX_WDV") valueFollowsCost_ = false;
    if (column == "FD_TEMP") isClaimTyped_ = true;
    // COST is derived before Recalculate runs below: 10,000 less a grant of 2,000 gives 8,000, on
    // which the rest is based.
    if (column == "O_COST" || column == "GRANT") asset.Set("COST", asset.Number("O_COST") - asset.Number("GRANT"));
    // RowShown opens this choice for grouped assets only, so another category goes back to
    // complete disposal here.
    if (column == "CATEG" && !Is(asset, GroupedAsset)) asset.Set("CPDISPOSAL", 0);
    if (column == "DISPOSED" && IsDisposed(asset) && asset.IsEmpty("DISP_DATE")) asset.Set("DISP_DATE", year.start);
    if (!kDecisive.contains(column)) return;
    // What was proposed for a new asset goes with what it was proposed for.
    if (Proposes(asset) && !isClaimTyped_ && asset.Number("FD_TEMP") > 0) SetToZero(asset, {"FD_WDV", "FD_TEMP"});
    // Comes after the clearing, so new pollution control gets both amounts again from its new
    // figures, while for other categories they stay 0.
    Recalculate(asset);
  }

  void Left(const QString& column) override {
    if (column == "FREE_YR1") RefuseOnLeaving(CheckYearOne(tbl1.Current()));
  }

  std::optional<Fault> Check(const Row& asset) override {
    const QString start = DateToText(year.start), end = DateToText(year.end);
    if (asset.IsEmpty("PUR_DATE")) return Fault{"The date of purchase must be entered", "PUR_DATE"};
    if (asset.Date("PUR_DATE") > year.end) {
      return Fault{
          "This purchase is after the end of the current Accounting Year! The accounting period ends on " + end + ".",
          "PUR_DATE"};
    }
    if (IsDisposed(asset) && !year.Holds(asset.Date("DISP_DATE"))) {
      return Fault{"This disposal does not fall within the current Accounting Year! The accounting period is from " +
                       start + " to " + end + ".",
                   "DISP_DATE"};
    }
    if (asset.IsEmpty("RATE")) return Fault{"The rate must be entered", "RATE"};
    const std::vector<Fault> faults = FaultsOfAmounts(asset);
    // The empty case has to leave here, as size() - 1 would wrap around below. Only one fault can
    // be returned, so the others are shown first.
    if (faults.empty()) return {};
    for (const Fault& fault : std::span(faults).first(faults.size() - 1)) ShowError(fault.text);
    return faults.back();
  }

  void Compute(Row& asset) override {
    ComputeFarmBuilding(asset, year);
    if (!kFarmBuildings.IsStillHeld(asset)) ShowInformation("You may not claim against this asset as it is disposed!");
  }

 private:
  // Depends on the start of the accounting year and not on the date of purchase: a start on 26
  // January 1994 gives 10, the day after gives 15.
  double StandardRate() const { return year.start < QDate(1994, 1, 27) ? 10 : 15; }

  /// What is on file keeps its values when it turns out to be older.
  bool Proposes(const Row& asset) const { return IsAdding() || year.Holds(asset.Date("PUR_DATE")); }

  // RATE and TAX_WDV are set before RecalculateFarmBuilding, which reads them and, for new
  // pollution control, then lowers TAX_WDV by the free part. An asset being added with a purchase
  // before the year gets 0 here, leaving the value for the user to type.
  void Recalculate(Row& asset) const {
    if (!HasChoiceOfRate(asset)) asset.Set("RATE", StandardRate());
    if (valueFollowsCost_ && Proposes(asset))
      asset.Set("TAX_WDV", year.Holds(asset.Date("PUR_DATE")) ? asset.Number("COST") : 0);
    RecalculateFarmBuilding(asset, year, isClaimTyped_);
  }

  // Collects the faults instead of stopping at the first, so one check can report several. With a
  // cost of 100, a wear and tear of 60 and a free depreciation of 50 pass singly, but their sum of
  // 110 is a fault.
  std::vector<Fault> FaultsOfAmounts(const Row& asset) const {
    const double cost = asset.Number("COST"), wear = asset.Number("TAX_WDV"), free = asset.Number("FD_WDV");
    std::vector<Fault> faults;
    if (Exceeds(wear, cost))
      faults.push_back({"Wear and Tear Available is Greater than the Cost of the Asset!", "TAX_WDV"});
    // Asked while adding only, since an asset on file would find its own reference in the table.
    if (IsAdding() && IsAmong(business.client.Rows(spec.table), "FILE_REF", asset.Text("FILE_REF")))
      faults.push_back({"This File Reference Is Already In Use!", "FILE_REF"});
    if (Exceeds(wear + free, cost)) {
      faults.push_back(
          {"Sum of Wear and Tear Available and Free Depreciation Available is greater than the Cost of the Asset!",
           "TAX_WDV"});
    }
    if (Exceeds(asset.Number("FD_TEMP"), free))
      faults.push_back({"Free Depreciation Claimed is greater than Free Depreciation Available!", "FD_TEMP"});
    return faults;
  }

  bool valueFollowsCost_ = false;  // until the user types the wear and tear that is available
  // While true, RecalculateFarmBuilding leaves FD_TEMP as it is.
  bool isClaimTyped_ = false;
};
const FormClass<TfrmRepCap1013> kClass("TfrmRepCap1013");

}  // namespace
