/*
 * Lists a register's assets in a grid that can't be edited, either those still held or those
 * disposed of. Each entry of kReviews describes one window: its register, which of the two lists
 * it shows, and its columns. At start-up a factory is registered for each entry, and all of them
 * make the same window class, which takes its layout from the entry's spec and its rows from
 * Lists. Some columns show a stored field as it is, others work out their value from the row
 * through a function.
 */
#include "business/allowances/registers.h"
#include "business/list_window.h"
#include "common/session.h"
#include "platform/forms/registry.h"

// For each register the list of the assets with a claim, and that of those disposed of.

namespace {

// A value that is worked out names the column whose look it has.

/// Blank when one of the two is.
GridColumn WithoutPartSold(const char* column, const QString& title) {
  // The lambda keeps only the pointer to the column's name, so pass a literal or something else
  // that lasts. A cost of 1000 with 300 in COSTP shows 700.
  return {column, title, [column](const Row& asset) {
            const bool isBlank = asset.IsEmpty(column) || asset.IsEmpty("COSTP");
            return isBlank ? Value() : asset.Number(column) - asset.Number("COSTP");
          }};
}

/// The figure of what was disposed of: the whole asset's, or the part's.
GridColumn OfDisposal(const AssetRegister& assets, const char* whole, const char* part, const QString& title) {
  // Copies the register and the pointers, and decides for each row as it is shown, so one column
  // can mix whole and part figures.
  return {whole, title, [=](const Row& asset) { return asset.Get(assets.IsPartlyDisposed(asset) ? part : whole); }};
}

// Parts sold may stand in COSTP or in the numbered sets, and SumOfSets reads only the numbered
// ones, so both are taken off. A COST of 30000 with COSTP1 of 8000 and COSTP2 of 7000 leaves
// 15000.
Value CostOfVehiclesLeft(const Row& vehicle) {
  return vehicle.Number("COST") - vehicle.Number("COSTP") - SumOfSets(vehicle, "COSTP");
}

// One window's description, filled by position in kReviews up to the columns.
struct Review {
  const char* className;
  QString caption;
  const AssetRegister& assets;
  enum { Claims, Disposals } of;
  GridColumns columns;

  // Built from the members above it, so it has to stay last: members are initialised in the order
  // they are declared.
  EntrySpec spec{.caption = caption, .table = assets.table, .scope = Scope::Business, .grid = columns};
  // An asset disposed of in part passes both tests and appears in the claims list as well as the
  // disposals list.
  bool Lists(const Row& asset) const { return of == Claims ? assets.IsStillHeld(asset) : IsDisposed(asset); }
};

// The claims reviews come first, then the disposals reviews. A column with two texts shows the
// field it names; with a function as third item it shows that function's result and borrows only
// the field's look. The windows hold references to these entries, so they must not be moved or
// destroyed while the program runs.
const Review kReviews[] = {
    {"TfrmWEARANDTEARCLAIMSREVIEW",
     "Assets Qualifying for Wear & Tear - Claims Review ",
     kWearAndTear,
     Review::Claims,
     {{"DESCRIPT", "Description"},
      {"COSTORIG", "Original Cost "},
      WithoutPartSold("COST", "Adjusted Cost"),
      {"TAXWDV_FWD", "Tax WDV Forward"},
      {"C_Y_CLAIM", "C.Y. Claim"}}},
    {"TfrmCLAIMSREVIEWASSQUALFREEDEP",
     "Assets Qualifying for Free Depreciation - Claims Review ",
     kFreeDepreciation,
     Review::Claims,
     {{"DESCRIPT", "Description"},
      WithoutPartSold("COSTORIG", "Original Cost"),
      WithoutPartSold("COST", "Adjusted Cost"),
      {"T_WDV", "Tax WDV"},
      {"C_Y_CLAIM", "Current Year Claim"}}},
    {"TfrmMotorVehiclesClaimsReview",
     "Motor Vehicles - Claims Review ",
     kMotorVehicles,
     Review::Claims,
     {{"REG_NO", "Reg. No."},
      {"COST", "Adjusted Cost", CostOfVehiclesLeft},
      {"COSTALOW", "Allowable Cost"},
      {"DAT_ACQ", "Date Acquired"},
      {"WDV_FD", "Tax WDV"},
      {"C_Y_CLAIM", "Current Year Claim"}}},
    {"TfrmFarmBuildingsClaimsReview",
     "Farm Buildings - Claims Review ",
     kFarmBuildings,
     Review::Claims,
     {{"FILE_REF", "File Ref"},
      {"DESCRIPT", "Description"},
      {"COST", "Cost"},
      {"T_WDV", "Tax WDV"},
      {"C_Y_CLAIM", "Current Year Claim"}}},

    {"TfrmWearTearDisposalsReview",
     "Assets Qualifying for Wear & Tear - Disposals Review ",
     kWearAndTear,
     Review::Disposals,
     {{"DESCRIPT", "Description"},
      OfDisposal(kWearAndTear, "COSTORIG", "COSTP", "Original Cost"),
      OfDisposal(kWearAndTear, "COST", "COSTP", "Adjusted Cost"),
      OfDisposal(kWearAndTear, "TAX_WDV", "TAX_WDVP", "Tax W.D.V."),
      OfDisposal(kWearAndTear, "PROCEEDS", "PROCEEDSP", "Proceeds"),
      {"BAL_ALL", "Balance Allow."},
      {"BAL_CHG", "Balance Charge"}}},
    {"TfrmFreeDepreciationDisposalsReview",
     " Assets Qualifying for Free Depreciation - Disposals Review ",
     kFreeDepreciation,
     Review::Disposals,
     {{"DESCRIPT", "Description"},
      OfDisposal(kFreeDepreciation, "COSTORIG", "COSTP", "Original Cost"),
      OfDisposal(kFreeDepreciation, "COST", "COSTP", "Adjusted Cost"),
      {"TAX_WDV", "Tax W.D.V."},
      OfDisposal(kFreeDepreciation, "PROCEEDS", "PROCEEDSP", "Proceeds"),
      {"BAL_ALL", "Balance Allow."},
      {"BAL_CHG", "Balance Charge"}}},
    {"TfrmMotorVehiclesDisposalsReview",
     "Motor Vehicles - Disposals Review ",
     kMotorVehicles,
     Review::Disposals,
     {{"REG_NO", "Reg. No."},
      {"DISPCOST", "Actual Cost"},
      {"DAT_ACQ", "Date Acquired"},
      {"WDV", "Tax W.D.V."},
      {"WDVP", "DISPOSAL WDV"},
      {"ACTPROCEED", "Actual Proceeds"},
      {"BAL_ALL", "Balance Allow."},
      {"BAL_CHG", "Balance Charge"}}},
    {"TfrmFarmBuildingsDisposalsReview",
     "Farm Buildings - Disposals Review ",
     kFarmBuildings,
     Review::Disposals,
     {{"FILE_REF", "File Ref."},
      {"DESCRIPT", "Description"},
      OfDisposal(kFarmBuildings, "COST", "COSTP", "Cost"),
      OfDisposal(kFarmBuildings, "TAX_WDV", "AMT_TRANS", "Tax W.D.V."),
      OfDisposal(kFarmBuildings, "PROCEEDS", "PROCEEDSP", "Proceeds")}},
};

// Has no logic of its own for any register; a new review needs only another entry in kReviews.
class TfrmCapitalAllowanceSummary : public ListWindow {
 public:
  explicit TfrmCapitalAllowanceSummary(const Review& review)
      : ListWindow(review.spec, Editing::None, [&review](const Row& asset) { return review.Lists(asset); }) {
    setWindowTitle(review.caption + session.CurrentBusinessName);
  }

 protected:
  // Reads the list again on each activation, so changes made in another window show up on return.
  void FormActivate() override {
    Try([this] { tbl1.Refresh(); });
  }
};

[[maybe_unused]] const bool kAreRegistered = [] {
  // The lambda's reference is to the array element, not to something local to the loop, so it
  // still holds when the window is opened later.
  for (const Review& review : kReviews)
    RegisterForm(review.className, [&review] { return std::make_unique<TfrmCapitalAllowanceSummary>(review); });
  return true;
}();

}  // namespace
