/*
 * Three windows for trade, rental and other income from abroad, each little more than a table of
 * fields over the shared country window. Trade and rental also mend a row without a country when
 * it is viewed. Rental keeps an account in a panel of its own, and changes to it lead to a new
 * profit.
 */
#include "common/session.h"
#include "entry/abroad/other_country.h"
#include "entry/rental_account.h"
#include "platform/forms/registry.h"

using namespace fields;

/// Rows of old files may lack their country; whoever looks at one is asked for it.
class MendedEntry : public OtherCountryEntry {
 protected:
  using OtherCountryEntry::OtherCountryEntry;

  // Check returns a fault or nothing, so a row in order is simply shown, as is one in a read-only
  // database or an empty table. A row with a blank country is opened for editing and OK is pressed
  // at once, so that the window's usual handling of a fault asks for the country.
  void ViewClick() override {
    if (session.DBReadOnly || !tbl1.HasRows() || !Check(tbl1.Current())) return ShowFields();
    EditClick();
    bbtnOkClick();
  }
};

// The amount is kept in TAXABLE, as in the rental table, whereas other income uses GROSS_INC.
static const EntrySpec kTrade{
    .caption = "Case III/IV Other Countries Trade",
    .table = "P_OC_TRA",
    .menuColumn = "FOR_TRADE",
    .help = 33001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"DESC", "Description"},
            {"AD1", "Address"},
            {"TAXABLE", "Gross Amount"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
        },
    .details = WithCountry({
        Edit("DESC", "Description:"),
        Lines("Address:", {"AD1", "AD2", "AD3"}),
    }),
    .amounts =
        {
            Edit("TAXABLE", "Gross Amount:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("ITAX", "Irish Tax:"),
        },
};

class TfrmOTHCOUNTTRADE : public MendedEntry {
 public:
  TfrmOTHCOUNTTRADE() : MendedEntry(kTrade) {}
};
static const FormClass<TfrmOTHCOUNTTRADE> kTradeClass("TfrmOTHCOUNTTRADE");

// TAXABLE is the profit here, though the grid heads it as the gross amount; the panel holds the
// account behind it.
static const EntrySpec kRental{
    .caption = "Case III/IV Other Countries Rental",
    .table = "P_OC_RI",
    .menuColumn = "FOR_RENT",
    .help = 35001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"AD1", "Address 1"},
            {"AD2", "Address 2"},
            {"TAXABLE", "Gross Amount"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
        },
    .details = WithCountry({
        Lines("Address:", {"AD1", "AD2", "AD3"}),
    }),
    .amounts =
        {
            Edit("TAXABLE", "Profit:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("ITAX", "Irish Tax:"),
        },
    .panels = {{kRentalIncome, RentalIncomeFields(), "FTAX"}},
};

class TfrmOCRENTAL : public MendedEntry {
 public:
  TfrmOCRENTAL() : MendedEntry(kRental) {}

 protected:
  void Entered(const QString& column) override {
    // Entering the profit leads to the account it is worked out from.
    if (column == "TAXABLE") OpenPanel(kRentalIncome);
  }
  void TotalsAfter(const QString& column, Row& row) override {
    // Only columns of the account count, so typing a tax doesn't set off the calculation of the
    // profit.
    if (IsOfRentalAccount(column)) WorkOutProfitAbroad(row);
  }
};
static const FormClass<TfrmOCRENTAL> kRentalClass("TfrmOCRENTAL");

static const EntrySpec kOther{
    .caption = "Case III/IV Other Countries Other Income",
    .table = "P_OC_OTH",
    .menuColumn = "FOR_OTH",
    .help = 37001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Income"},
            {"GROSS_INC", "Gross Income"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
        },
    .details = WithCountry({
        Edit("SOURCE", "Source of Income:"),
        Lines("Address:", {"AD1", "AD2", "AD3"}),
    }),
    .amounts =
        {
            Edit("GROSS_INC", "Gross Amount:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("ITAX", "Irish Tax:"),
        },
};

// Derives from OtherCountryEntry directly, so viewing a row without a country doesn't open it for
// editing.
class TFRMOTHCOUNTINT : public OtherCountryEntry {
 public:
  TFRMOTHCOUNTINT() : OtherCountryEntry(kOther) {}
};
static const FormClass<TFRMOTHCOUNTINT> kOtherClass("TFRMOTHCOUNTINT");
