/*
 * Shows a register's claims, balancing amounts and net figure in a read-only window. One window
 * class serves every entry of kSummaries, and an entry supplies the register, the caption and the
 * totals to show. When the module starts, a factory is registered for each entry under its class
 * name. FormCreate makes one box per total and AddUp fills them, the object name being the only
 * link between the two. Activation adds everything up again from the rows.
 */
#include "business/allowances/claims.h"
#include "business/dialogs.h"
#include "common/numbers.h"
#include "platform/forms/registry.h"
#include "windows/scope.h"

// For each register the totals of the year, and what they come to.

namespace {

// Entries are filled by position, so the order of these fields matters: kCharges passes an empty
// counts only to reach isCharge.
struct Total {
  const char* caption;
  const char* name;
  Amount amount;
  RowTest counts = {};
  bool isCharge = false;
};

struct Summary {
  const char* className;
  QString caption;
  const AssetRegister& assets;
  std::vector<Total> totals;
  const char* netName = "EditShCap";
};

Total Claims(const Amount& amount, const RowTest& counts = {}) {
  return {"Total of Wear and Tear Claims:", "EditC_Y_Claim", amount, counts};
}
const Total kAllowances{"Total Balancing Allowance:", "EditBal_All", "BAL_ALL"};
const Total kCharges{"Total Balancing Charges:", "EditBal_Chg", "BAL_CHG", {}, true};

// Splits the held assets into two groups that can't overlap, so an asset's FD_TEMP goes under free
// depreciation or under initial allowance, not both.
RowTest HeldWithInitialAllowance(bool has) {
  return
      [has](const Row& asset) { return kFreeDepreciation.IsStillHeld(asset) && TakesInitialAllowance(asset) == has; };
}
bool IsBuildingHeld(const Row& asset) { return kFarmBuildings.IsStillHeld(asset); }

// Windows and factories keep references into this array, so it has to last as long as the program.
const Summary kSummaries[] = {
    {"TfrmWEARTEARSUMMARYNETCLAIMS",
     "Assets Qualifying for Wear & Tear - Summary of Net Claims ",
     kWearAndTear,
     {Claims("C_Y_CLAIM"), kAllowances, kCharges}},
    {"TfrmFreeDepreciationSummaryofNetClaims",
     "Assets Qualifying for Free Depreciation - Summary of Net Claims ",
     kFreeDepreciation,
     {Claims(WearAndTearOfFreeAsset),
      {"Total Free Depreciation:", "EditFree_Dep", "FD_TEMP", HeldWithInitialAllowance(false)},
      {"Total Initial Allowance:", "EditInit_All", "FD_TEMP", HeldWithInitialAllowance(true)},
      kAllowances,
      kCharges}},
    {"TfrmSummaryofNetClaimsMotorVehicles",
     "Motor Vehicles - Summary of Net Claims ",
     kMotorVehicles,
     {Claims("C_Y_CLAIM", [](const Row& vehicle) { return vehicle.IsEmpty("DAT_GONE"); }), kAllowances, kCharges},
     "EditNetClaim"},
    {"TfrmFarmBuildingsSummaryofNetClaims",
     "Farm Buildings - Summary of Net Claims ",
     kFarmBuildings,
     {Claims("WT_TEMP", IsBuildingHeld), {"Total of Free Depreciation:", "EditFree_Dep", "FD_TEMP", IsBuildingHeld}}},
};

class NetClaimsWindow : public Form {
 public:
  explicit NetClaimsWindow(const Summary& summary) : summary_(summary) {}

 protected:
  // The boxes must be in place before AddUp runs, because it looks each one up by name.
  void FormCreate() override {
    RequireSelection(Scope::Business);
    business_ = Business::Selected();
    setWindowTitle(summary_.caption + business_.name);
    auto* lines = new QFormLayout;
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(lines);
    layout->addStretch();
    for (const Total& total : summary_.totals) lines->addRow(total.caption, MakeFigure(total.name));
    lines->addRow("<b>Net Claims:</b>", MakeFigure(summary_.netName));
    QPushButton* close = AddButtons(*this, "&Close", false);
    connect(close, &QPushButton::clicked, this, &Form::Close);
    SetCancelButton(close);
    AddUp();
    // Leaves room for the whole title beside the window's buttons; the height of 0 keeps the one
    // from the size hint.
    resize(sizeHint().expandedTo({fontMetrics().horizontalAdvance(windowTitle()) + 160, 0}));
  }

  void FormActivate() override {
    Try([this] { AddUp(); });
  }

 private:
  static QLineEdit* MakeFigure(const char* name) {
    auto* edit = new QLineEdit;
    edit->setObjectName(name);
    edit->setReadOnly(true);
    edit->setFocusPolicy(Qt::ClickFocus);
    edit->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    edit->setFixedWidth(edit->fontMetrics().averageCharWidth() * 16);
    return edit;
  }

  // Charges are shown as positive figures but lower the net: claims of 500, allowances of 100 and
  // charges of 150 come to 450.
  void AddUp() {
    const std::vector<Row> assets = summary_.assets.Assets(business_);
    double net = 0;
    for (const Total& total : summary_.totals) {
      const double sum = SumOf(assets, total.amount, total.counts);
      Find<QLineEdit>(total.name)->setText(FormatFixed(sum));
      net += total.isCharge ? -sum : sum;
    }
    Find<QLineEdit>(summary_.netName)->setText(FormatFixed(net));
  }

  const Summary& summary_;
  Business business_;
};

// Exists for its side effect at start-up. It must stay below kSummaries, since objects in one
// source file are initialised in order.
[[maybe_unused]] const bool kAreRegistered = [] {
  for (const Summary& summary : kSummaries)
    RegisterForm(summary.className, [&summary] { return std::make_unique<NetClaimsWindow>(summary); });
  return true;
}();

}  // namespace
