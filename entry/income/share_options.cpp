/*
 * Two forms for shares received through an employment: one on P_SHARES, and one on D_SHARES that
 * inherits its fields and behaviour and adds disposal and election amounts. Both take the company
 * from the chosen employment and work BIK_SHRS out from value and cost. Paying the deferred tax
 * completes and checks the row being edited, then moves it from D_SHARES to P_SHARES and refreshes
 * the allowances and menu that depend on it.
 */
#include "common/session.h"
#include "entry/employments.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/menu_row.h"

using namespace fields;

// Shares that an employer gives below their value, and those whose tax was deferred, which have more columns and move
// to the others when the tax is paid.

static EntrySpec SharesSpec() {
  return {
      .caption = "BIK Share Options",
      .table = "P_SHARES",
      .menuColumn = "BIK_SH_OPT",
      .help = 9001,
      .grid =
          {
              {"SELF", "Self/Spouse"},
              {"EMPLOY", "Employer"},
              {"COMPANY", "Company"},
              {"DATE_ISS", "Date Of Issue"},
              {"M_V_SHRS", "Market Value"},
              {"COST_SHRS", "Cost"},
              {"BIK_SHRS", "BIK Amount"},
          },
      .details =
          {
              Pick("EMPLOY", "Employment:"),
              Edit("COMPANY", "Company:").ReadOnly(),
              Edit("DATE_ISS", "Date Of Issue / Exercise:"),
          },
      .amounts =
          {
              MoneyNote(),
              Edit("NO_SHARES", "Number Of Shares:").Decimals(0).Length(7),
              Edit("M_V_SHRS", "Market Value:"),
              Edit("COST_SHRS", "Cost:"),
              Edit("BIK_SHRS", "BIK Amount:").ReadOnly(),
              Edit("REL_TAX", "Relevant Tax on Share Options:").Length(7),
          },
      .before = ShowBikNote,
  };
}

static EntrySpec DeferredSpec() {
  // Starts from a full copy, so a field added to the share options appears on the deferred form
  // too, and D_SHARES needs its column.
  EntrySpec spec = SharesSpec();
  spec.caption = "Deferred Payment BIK Shares";
  spec.table = "D_SHARES";
  spec.menuColumn = "DESHARE";
  spec.help = 11001;
  // The captions of the two boxes, here and below, are also the names by which RowShown shows and
  // hides them.
  const FieldList details = {
      Tick("DISPOSAL", "Disposal"),
      Box("Options Previously Deferred",
          {
              Edit("SH_DISP", "Number of Shares Disposed:"),
              Edit("CHG_AMT", "Chargeable Amount:"),
              Edit("TAX_DUE", "Income Tax Due:"),
          }),
  };
  const FieldList amounts = {
      Tick("S128A", "S.128A (4A) TCA 97 Election"),
      Box("Election",
          {
              Edit("S_VALUE1", "MV at 06/02/2002 or date of sale if prior to 31/12/2002"),
              Edit("S_VALUE2", "MV of shares sold in TAX YEAR"),
              Edit("S_NETGAIN", "Net Gains"),
              Edit("S_DATE", "Date of Sale"),
          }),
      Button("PayTax", "&Pay Tax"),
  };
  spec.details.insert(spec.details.end(), details.begin(), details.end());
  spec.amounts.insert(spec.amounts.end(), amounts.begin(), amounts.end());
  return spec;
}

class TfrmBIKShare : public BenefitForm {
 public:
  TfrmBIKShare() : TfrmBIKShare(kSpec) {}

 protected:
  // Lets the deferred form pass its own table and fields while it keeps this class's behaviour.
  explicit TfrmBIKShare(const EntrySpec& spec) : BenefitForm(spec) {}

  void DefaultAdd(Row& row) override {
    BenefitForm::DefaultAdd(row);
    // COMPANY is read-only and mirrors EMPLOY, so it is set wherever the employment is: in a new
    // row, on a change and again in Compute.
    row.Set("COMPANY", row.Get("EMPLOY"));
    for (const char* amount : {"NO_SHARES", "M_V_SHRS", "COST_SHRS"}) row.Set(amount, 0);
  }

  void Changed(const QString& column, Row& row) override {
    BenefitForm::Changed(column, row);
    if (column == "EMPLOY") row.Set("COMPANY", row.Get("EMPLOY"));
  }

  // A cost above the value gives zero, not a negative benefit: 5000 less 3000 is 2000, 5000 less
  // 6000 is 0. The number of shares plays no part, so value and cost are those of the whole
  // holding.
  void Totals(Row& row) override { row.Set("BIK_SHRS", MaxFloat(row.Number("M_V_SHRS") - row.Number("COST_SHRS"), 0)); }

  /// Whether the employment is pensionable may have changed since it was chosen.
  void Compute(Row& row) override {
    // The employments are read again before TakePension uses them. Company and benefit are derived
    // anew too, so the row agrees with its inputs however they were set.
    ReadEmployments();
    TakePension(row);
    row.Set("COMPANY", row.Get("EMPLOY"));
    Totals(row);
  }

 private:
  static const inline EntrySpec kSpec = SharesSpec();
};
static const FormClass<TfrmBIKShare> kClass("TfrmBIKShare");

class TfrmBIKDeferedShare : public TfrmBIKShare {
 public:
  TfrmBIKDeferedShare() : TfrmBIKShare(kSpec) {}

 protected:
  void DefaultAdd(Row& row) override {
    TfrmBIKShare::DefaultAdd(row);
    for (const char* tick : {"S128A", "DISPOSAL"}) row.Set(tick, false);
    for (const char* amount : {"SH_DISP", "CHG_AMT", "TAX_DUE"}) row.Set(amount, 0);
  }

  void RowShown(const Row& row) override {
    TfrmBIKShare::RowShown(row);
    Show({"Options Previously Deferred"}, row.Logical("DISPOSAL"));
    Show({"Election"}, row.Logical("S128A"));
  }

  void Changed(const QString& column, Row& row) override {
    TfrmBIKShare::Changed(column, row);
    // Past this line a tick has just been taken off by the user. Its box is about to be hidden,
    // and amounts left in it would stay in the row unseen.
    if (IsSetByWindow() || row.Logical(column)) return;
    if (column == "DISPOSAL") {
      for (const char* amount : {"SH_DISP", "CHG_AMT", "TAX_DUE"}) row.Set(amount, 0);
    } else if (column == "S128A") {
      for (const char* amount : {"S_VALUE1", "S_VALUE2", "S_NETGAIN"}) row.Set(amount, 0);
    }
  }

  /// The tax is paid: from now on the row is one of the share options.
  void Clicked(const QString&) override {
    // Without a row being added or edited there is nothing to pay. The button's name is ignored
    // because PayTax is the one button in the spec; a second would need a test here.
    if (!tbl1.IsChanging()) return;
    Fields().Write();
    // Thrown before either table is touched, so a faulty row stays as it was, still being edited.
    if (const auto fault = Fields().Problem()) throw std::runtime_error(fault->text.toStdString());
    Compute(tbl1.Buffer());
    // Taken after Compute, so that it holds the final figures, and as a copy, because the row is
    // deleted below.
    const Row deferred = tbl1.Current();
    Row paid(database->ColumnsOf("P_SHARES"));
    // The columns of P_SHARES decide what moves; those that only D_SHARES has, such as DISPOSAL,
    // are left behind.
    for (const Column& column : paid.TheColumns()->All()) paid.Set(column.name, deferred.Get(column.name));
    KeepTyped([&] {
      // These steps belong together: the append alone would leave the shares in both tables, the
      // delete alone in neither.
      database->Together([&] {
        database->Append("P_SHARES", paid);
        tbl1.Delete();
        OpenMenuRow(session.CurrentRefNo, session.CurrentTaxYear);
        SetMenuIndicator("BIK_SH_OPT", 2);  // else neither computation nor return would read the row
      });
    });
    // Ends the editing of a row that has moved away, before the allowances and the menu are
    // brought up to date with the new state.
    bbtnCancelClick();
    RefreshAllowances();
    SetMenuFlag();
    RefreshMenu();
  }

 private:
  static const inline EntrySpec kSpec = DeferredSpec();
};
static const FormClass<TfrmBIKDeferedShare> kDeferredClass("TfrmBIKDeferedShare");
