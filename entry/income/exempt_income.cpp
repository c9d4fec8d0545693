/*
 * Three data entry windows for exempt income: at home, in the UK, and in other countries. Each is
 * a specification of its table, grid and fields handed to a base class, which does the rest; the
 * classes add only what depends on the year or on the row. The two windows for income from abroad
 * share their wording and the rule that the tax field appears only for a personal injury. Their
 * amounts sit in differently named columns, GROSS and GROSS_INC.
 */
#include "common/session.h"
#include "entry/abroad/other_country.h"
#include "entry/abroad/sterling_rate.h"
#include "platform/forms/registry.h"

using namespace fields;

// The grid and the field both use SOURCE, but its choices are missing here because they depend on
// the tax year; FormCreate supplies them.
static const EntrySpec kIrish{
    .caption = "Exempt Income",
    .table = "EXEMPT",
    .menuColumn = "EXEMPT",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE", "Source of Earning"},
            {"PROFIT", "Profit"},
            {"LOSS", "Loss"},
        },
    .details =
        {
            Pick("SOURCE", "Source of Earning:"),
        },
    .amounts =
        {
            Edit("PROFIT", "Profit / Gain:"),
            Edit("LOSS", "Loss:"),
        },
};

class TfrmExemptIncome : public TfrmDataEntry {
 public:
  TfrmExemptIncome() : TfrmDataEntry(kIrish) {}

 protected:
  void FormCreate() override {
    // The base comes first, so that the SOURCE field can be given its items afterwards.
    TfrmDataEntry::FormCreate();
    Items sources = {"Artists Exemption", "Stallion Fees", "Woodlands", "Greyhound Stud Fees", "Patent Income"};
    // This removes by position, so the artists' entry has to stay first in the list above. For
    // 2003 the choices begin with "Stallion Fees"; for 2004 all five are offered.
    if (session.CurrentYR1 <= 2003) sources.erase(sources.begin());  // that of the artist's trade counts
    SetItems("SOURCE", sources);
  }
};
static const FormClass<TfrmExemptIncome> kIrishClass("TfrmExemptIncome");

// What is exempt abroad is described; only a payment for a personal injury can have been taxed.

static const QString kNature = "Nature of the income and why it is not taxable in Ireland:";
static const QString kPersonalInjury = "Exempt Income from Personal Injury";

static const EntrySpec kUk{
    .caption = "UK Exempt Income",
    .table = "UKEXEMPT",
    .menuColumn = "UK_EXEM",
    .help = 29001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SOURCE2", "Source of Earning"},
            {"GROSS", "Income"},
        },
    .details =
        {
            Memo("SOURCE2", kNature).Length(100),
            Tick("P_INJ", kPersonalInjury),
        },
    .amounts =
        {
            Edit("GROSS", "Income:"),
            Edit("TAX", "Tax:"),
        },
    .after = ShowRatePanel,
};

class TfrmUKExemptIncome : public TfrmDataEntry {
 public:
  TfrmUKExemptIncome() : TfrmDataEntry(kUk) {}

 protected:
  // A new row gets a definite "no", which also means that it starts without the tax field.
  void AfterInsert(Row& row) override { row.Set("P_INJ", false); }
  // Decided anew for each row shown, as the tick can differ from one row to the next.
  void RowShown(const Row& row) override { Show({"TAX"}, row.Logical("P_INJ")); }
};
static const FormClass<TfrmUKExemptIncome> kUkClass("TfrmUKExemptIncome");

// WithCountry wraps the fields given here, which is how this window comes by the country that its
// grid lists first.
static const EntrySpec kOtherCountry{
    .caption = "Case III/IV Other Countries Exempt Income",
    .table = "FOREXEMT",
    .menuColumn = "FOR_EXEM",
    .help = 36001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"SOURCE2", "Source of Income"},
            {"GROSS_INC", "Gross Income"},
        },
    .details = WithCountry({
        Memo("SOURCE2", kNature).Length(100),
        Tick("P_INJ", kPersonalInjury),
    }),
    .amounts =
        {
            Edit("GROSS_INC", "Amount:"),
            Edit("TAX", "Tax:"),
        },
};

class TfrmForeignExemptIncome : public OtherCountryEntry {
 public:
  TfrmForeignExemptIncome() : OtherCountryEntry(kOtherCountry) {}

 protected:
  void AfterInsert(Row& row) override { row.Set("P_INJ", false); }
  void RowShown(const Row& row) override {
    // The base class has its own work for a shown row; the tax field is settled after it, so the
    // rule here has the last word.
    OtherCountryEntry::RowShown(row);
    Show({"TAX"}, row.Logical("P_INJ"));
  }
};
static const FormClass<TfrmForeignExemptIncome> kOtherCountryClass("TfrmForeignExemptIncome");
