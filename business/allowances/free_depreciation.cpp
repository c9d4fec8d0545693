/*
 * Lets the user enter and edit the assets in FREE_DB, which have to be bought before 1 April 1992.
 * Saving takes two rounds of Check: OK validates the row, fills the claim panel and is held back;
 * the panel's OK goes through PanelDone, which sets isClaiming_ and calls bbtnOkClick again, so
 * that this time Check lets the row through. Compute hands the amount typed in the panel to
 * ComputeFreeDepreciation. A disposed asset skips the panel.
 */
#include "business/allowances/register_entry.h"
#include "common/numbers.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

using namespace fields;

namespace {

// Stands before kSpec, which takes the panel's title from it: objects in one file are initialised
// in the order of their definition.
const QString kClaimPanel = "Claim";
const QDate kAbolished(1992, 4, 1);

// The claim panel shows DESCRIPT, COST and the two available amounts a second time, so those
// fields carry names of their own. Fields without a column hold text that Check puts there or that
// the user types.
const EntrySpec kSpec{
    .caption = "Free Depreciation",
    .table = "FREE_DB",
    .scope = Scope::Business,
    .grid = {{"FILE_REF", "File Ref"},
             {"DESCRIPT", "Description"},
             {"RESTRICT", "Restriction"},
             {"RATE", "Wear & Tear Rate"},
             {"COST", "Adjusted Cost"},
             {"COSTORIG", "Original Cost"},
             {"T_WDV", "Tax WDV Forward"}},
    .details =
        {
            Edit("COMP_NAM", "Company Reference").ReadOnly(),
            Edit("FILE_REF", "Asset Referrence"),
            Edit("DESCRIPT", "Description"),
            Edit("COST", "Adjusted Cost Net of Grants"),
            Edit("COSTORIG", "Original Cost"),
            Edit("PUR_DATE", "Date Of Purchase"),
            Tick("PLANT_MACH", "Asset classed as Plant && Machinery Y/N"),
            Edit("PRIV_USE", "% Private Use"),
            List("RESTRICT", "Rate of Free Depreciation", {"0", "25", "50", "75", "100"}),
            List("RATE", "Rate of Wear and Tear"),
            Edit("AMT_CLAIM", "Free Depreciation available"),
            Edit("TRANSFER", "Wear and Tear Available"),
        },
    .amounts =
        {
            Edit("SLCOST_WT", "WDV at 06/04/96 Wear && Tear"),
            Edit("SLCOST_FD", "WDV at 06/04/96 Initial Allowance/Free Dep."),
            DisposalChoice(),
            Edit("DISP_DATE", "Date Of Disposal"),
            Edit("PROCEEDS", "Sales Proceeds"),
            Edit("COSTP", "Cost of Asset"),
            Edit("AMT_CLAIMP", "Free Depreciation Avalible"),
            Edit("TRANSFERP", "Wear &&Tear Avalible"),
            Edit("PROCEEDSP", "Sales Proceeds"),
        },
    .panels = {{.title = kClaimPanel,
                .fields =
                    {
                        Edit("REF_NO", "Reference Number").ReadOnly(),
                        Edit("DESCRIPT", "Description").Named("ClaimDescription").ReadOnly(),
                        Edit("COST", "Cost").Named("ClaimCost").ReadOnly(),
                        Edit("", "WDV At 06/04/96").Named("ValueOf1996").ReadOnly(),
                        Edit("AMT_CLAIM", "Available Free Depreciation :").Named("ClaimFree").ReadOnly(),
                        Edit("TRANSFER", "Wear and Tear Available").Named("ClaimWear").ReadOnly(),
                        Edit("", "Current Year Claim").Named("Proposed").ReadOnly(),
                        Edit("", "Depreciation value to be claimed").Named("Wanted"),
                        Note("Without a value the current year claim is made, as wear and tear."),
                    },
                .hasCancel = true}},
};

// 31 March 1992 is the last day that passes.
std::optional<Fault> CheckDateOfPurchase(const Row& asset) {
  if (asset.Date("PUR_DATE") < kAbolished) return {};
  return Fault{
      "Assets Purchased On or After 01.04.92 must be entered under\nthe Assets Qualifying for Wear & Tear option",
      "PUR_DATE"};
}

/// OK first shows what can be claimed; the OK of that panel saves the asset.
class TfrmFreeDeprec : public BusinessEntry {
 public:
  TfrmFreeDeprec() : BusinessEntry(kSpec) {}

 protected:
  void FormCreate() override {
    BusinessEntry::FormCreate();
    ShowMessage(
        "Fixed Asset Details - Free Depreciation\n\n"
        "This Option is used to record details of new\nassets purchased before 01/04/1992");
  }

  void FieldsMade() override {
    SetItems("RATE", WithPracticeRates({"10", {"12.50", 12.5}, "25", "50"}, database));
    // The cast is unchecked, so the three names have to belong to line edits.
    for (const char* name : {"ValueOf1996", "Proposed", "Wanted"})
      static_cast<QLineEdit*>(Fields().Control(name))->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  }

  void DefaultAdd(Row& asset) override {
    for (const char* flag : {"DISPOSED", "ROLL_OVER", "PLANT_MACH", "NEW_SH", "INIT_ALL"}) asset.Set(flag, "N");
    SetToZero(asset, {"CPDISPOSAL", "PRIV_USE"});
  }

  void RowShown(const Row& asset) override {
    const bool isPart = kFreeDepreciation.IsPartlyDisposed(asset);
    Show({"PRIV_USE"}, IsPlant(asset));
    Enable({"RESTRICT", "AMT_CLAIM", "TRANSFER"}, asset.Date("PUR_DATE") < kAbolished);
    // Locked where FixedRateOfPlant gives a rate, since TotalsAfter would put that rate back after
    // the next edit.
    Enable({"RATE"}, asset.Date("PUR_DATE") < kAbolished && !FixedRateOfPlant(asset, year));
    Show({"DISP_DATE", "PROCEEDS"}, IsDisposed(asset) && !isPart);
    Show({"COSTP", "AMT_CLAIMP", "TRANSFERP", "PROCEEDSP"}, isPart);
  }

  void TotalsAfter(const QString& column, Row& asset) override {
    // Overwrites COSTORIG with each change of COST, so an original cost that differs has to be
    // typed after it.
    if (column == "COST") asset.Set("COSTORIG", asset.Number("COST"));
    if (column == "CPDISPOSAL") FollowDisposalChoice(asset);
    // Not tied to a column, so a fixed rate replaces RATE whichever field was edited, RATE
    // included.
    if (const auto rate = FixedRateOfPlant(asset, year)) asset.Set("RATE", *rate);
  }

  void Left(const QString& column) override {
    if (column == "FILE_REF") RefuseOnLeaving(CheckReference(tbl1.Current()));
    if (column == "PUR_DATE") RefuseOnLeaving(CheckDateOfPurchase(tbl1.Current()));
  }

  std::optional<Fault> Check(const Row& asset) override {
    if (const auto fault = CheckReference(asset)) return fault;
    if (const auto fault = CheckDateOfPurchase(asset)) return fault;
    if (asset.Number("COST") < RoundHalfUp(asset.Number("AMT_CLAIM") + asset.Number("TRANSFER"), 2))
      return Fault{"Free Depreciation plus Wear and Tear value cannot \nbe greater than Cost", "AMT_CLAIM"};
    if (const auto fault = CheckPercentage(asset, "PRIV_USE")) return fault;
    // A disposed asset leaves here with a check of its date, so the claim panel is not opened for
    // it.
    if (!kFreeDepreciation.IsStillHeld(asset)) return CheckDateOfDisposal(asset, "DISP_DATE", year);
    // True in the second round, started by PanelDone; without this exit the panel would open again
    // instead of the row being saved.
    if (isClaiming_) return {};
    Fields().Put("ValueOf1996", FormatFixed(asset.Number("SLCOST_FD") + asset.Number("SLCOST_WT"), 0));
    Fields().Put("Proposed", FormatFixed(ProposedClaim(asset, year)));
    // Only what was typed is claimed as free depreciation, or where nothing is proposed.
    const bool wasTyped = asset.Number("FD_TEMP") > 0 || ProposedClaim(tbl1.TheChange().original, year) == 0;
    const double claim = asset.Number("C_Y_CLAIM");
    Fields().Put("Wanted", wasTyped && claim > 0 ? FormatFixed(claim) : QString());
    OpenPanel(kClaimPanel);
    // A fault without text is not the same as the empty optional returned above: it holds back the
    // save while the panel is open.
    return Fault{};
  }

  std::optional<Fault> PanelDone(const QString&, Row&) override {
    // Nothing typed counts as 0 and passes, while the -1 for unreadable text and a typed negative
    // amount are both refused here.
    if (Wanted().value_or(0) < 0)
      return Fault{"'" + Fields().Held("Wanted").Text() + "' is not a valid amount", "Wanted"};
    // The rollback resets the flag when this method is left, by an exception too, so the next OK
    // shows the panel again.
    const QScopedValueRollback claiming(isClaiming_, true);
    bbtnOkClick();
    return {};
  }

  void Compute(Row& asset) override {
    if (!kFreeDepreciation.IsStillHeld(asset)) ShowMessage("You May Not Claim Against This Asset as it is Disposed");
    // The question is passed as a function, so it is put to the user only if
    // ComputeFreeDepreciation calls it.
    ComputeFreeDepreciation(asset, year, Wanted(),
                            [] { return AskYesNo("Do you wish to claim the Minimum  (Y/N). . ."); });
    AskAboutRollOver(asset, RollOverOf::Plant);
  }

 private:
  std::optional<Fault> CheckReference(const Row& asset) const {
    // An asset on file would find its own reference, so the table is searched only while adding.
    if (!IsAdding() || !IsAmong(business.Rows(spec.table), "FILE_REF", asset.Text("FILE_REF"))) return {};
    return Fault{"Asset Reference already exists", "FILE_REF"};
  }

  /// Nothing when nothing was typed; below 0 for what is no amount.
  std::optional<double> Wanted() {
    const QString text = Fields().Held("Wanted").Text();
    if (text.isEmpty()) return {};
    bool isNumber = false;
    const double amount = QLocale(QLocale::English).toDouble(text, &isNumber);  // 1,234.56, and not 1234,56
    // For 12.345 the distance to the nearest cent is 0.005 and the amount is refused; the margin
    // of 1e-6 lets the binary fraction of 12.34 through.
    const bool isInCents = std::abs(amount - RoundHalfUp(amount, 2)) < 1e-6;    // else it was typed behind another one
    return isNumber && isInCents ? amount : -1;
  }

  bool isClaiming_ = false;
};
const FormClass<TfrmFreeDeprec> kClass("TfrmFreeDeprec");

}  // namespace
