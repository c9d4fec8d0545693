/*
 * Declares the entry windows for British rents, trades and other income, each as a description of
 * its fields with a small class on top of SterlingEntry. Their `after` step is ShowRatePanel. The
 * windows for trade and other income add no behaviour of their own, whereas the rental one opens a
 * panel for its account and works the profit out from what is entered there.
 */
#include "entry/abroad/sterling_rate.h"
#include "entry/rental_account.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kRental{
    .caption = "Case III/IV UK Rental",
    .table = "P_RENTIN",
    .menuColumn = "UK_RENT",
    .help = 28001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"AD1", "Address 1"},
            {"AD2", "Address 2"},
            {"AD3", "Address 3"},
            {"TAXABLE", "Gross Amount"},
            {"TAX_DEDUC", "Tax Paid"},
        },
    .details =
        {
            Lines("Address of Property:", {"AD1", "AD2", "AD3"}),
        },
    .amounts =
        {
            Edit("TAXABLE", "Profit:"),
            Edit("TAX_DEDUC", "Tax Paid:"),
        },
    .panels = {{kRentalIncome, RentalIncomeFields(), "TAX_DEDUC"}},
    .after = ShowRatePanel,
};

class TfrmUKRental : public SterlingEntry {
 public:
  TfrmUKRental() : SterlingEntry(kRental) {}

 protected:
  void Entered(const QString& column) override {
    // The profit is a result of the rental account, so going to its field leads to the panel where
    // the account is filled in.
    if (column == "TAXABLE") OpenPanel(kRentalIncome);
  }
  void TotalsAfter(const QString& column, Row& row) override {
    // Columns outside the account don't start the calculation, so a change of one of them leaves
    // the profit as it stands.
    if (IsOfRentalAccount(column)) WorkOutProfitAbroad(row);
  }
};
static const FormClass<TfrmUKRental> kRentalClass("TfrmUKRental");

// There is no panel here, so TAXABLE is typed directly, unlike the rental profit that has the same
// column name.
static const EntrySpec kTrade{
    .caption = "Case III/IV UK Trade",
    .table = "P_TRADE",
    .menuColumn = "UK_TRADE",
    .help = 26001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"DESC", "Description"},
            {"AD1", "Address 1"},
            {"AD2", "Address 2"},
            {"AD3", "Address 3"},
            {"TAXABLE", "Gross Amount"},
            {"TAX_DEDUC", "Tax Paid"},
        },
    .details =
        {
            Edit("DESC", "Description:"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
        },
    .amounts =
        {
            Edit("TAXABLE", "Gross Amount:"),
            Edit("TAX_DEDUC", "Tax Paid:"),
        },
    .after = ShowRatePanel,
};

class TfrmUKTRADE : public SterlingEntry {
 public:
  TfrmUKTRADE() : SterlingEntry(kTrade) {}
};
static const FormClass<TfrmUKTRADE> kTradeClass("TfrmUKTRADE");

// The amount is in GROSS_INC, not in TAXABLE as for rents and trades. Code that handles these
// tables together has to tell them apart.
static const EntrySpec kOther{
    .caption = "Case III/IV UK Other Income",
    .table = "P_OTHERI",
    .menuColumn = "UK_OTHER",
    .help = 30001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Income"},
            {"AD1", "Address 1"},
            {"AD2", "Address 2"},
            {"AD3", "Address 3"},
            {"GROSS_INC", "Gross Amount"},
            {"TAX_DEDUC", "Tax Paid"},
        },
    .details =
        {
            Edit("SOURCE", "Source:"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
        },
    .amounts =
        {
            Edit("GROSS_INC", "Gross Amount:"),
            Edit("TAX_DEDUC", "Tax Paid:"),
        },
    .after = ShowRatePanel,
};

class TfrmUKOther : public SterlingEntry {
 public:
  TfrmUKOther() : SterlingEntry(kOther) {}
};
static const FormClass<TfrmUKOther> kOtherClass("TfrmUKOther");
