/*
 * Enters British interest, either from company stock or from a deposit, as CO_STOCK says. Interest
 * from stock is kept as two payments in a panel, and the row's totals are their sums; a deposit
 * has its totals typed directly. Payments come from the user, from totals that stood alone, or
 * from the year's dividends once a type is chosen. AddUpPayments has to follow a change of the
 * payments, or the totals fall behind.
 */
#include "common/session.h"
#include "entry/abroad/accounts_abroad.h"
#include "entry/abroad/sterling_rate.h"
#include "entry/dividends.h"
#include "facts/abroad.h"
#include "platform/forms/registry.h"
#include "windows/notes.h"

using namespace fields;

// The title is also the key by which the panel is opened and by which PanelDone recognises it, so
// these places have to share it.
static const QString kStockPanel = "Interest From Company Stock";

static void AskRate(bool inAutoMode) {
  ShowForeignInterestNote();
  OpenModalForm(inAutoMode ? "TfrmNOTEUKINTEREST" : "TfrmSterlingRate");
}

static const EntrySpec kSpec{
    .caption = "Case III/IV UK Interest",
    .table = "P_GB_NI",
    .menuColumn = "UK_INTER",
    .help = 24001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"NAME", "Income Source"},
            {"STERLING", "Gross Amount"},
            {"TAX", "UK Tax Withheld"},
            {"ITAX", "Irish Tax Deducted"},
            {"CERT_REC", "Certificate Received"},
        },
    .details =
        {
            Choice("CO_STOCK", "Type of Interest", {{"F&rom Company Stock", "Y"}, {"Other", "N"}}),
            List("NAME", "Source:"),
            List("TYPE", "Type :"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
            Edit("NOM_VAL", "Nominal Value:"),
            Edit("DAT_ACQ", "Date Acquired:"),
            Edit("ACCNO", "Account/Reference Number:"),
            Edit("DAT_ACC_OP", "Date A/C Opened:"),
            Edit("DAT_ACC_CL", "Date A/C Closed:"),
        },
    .amounts =
        {
            Edit("STERLING", "Gross Amount:"),
            Edit("TAX", "UK Tax Witheld:"),
            Edit("ITAX", "Irish Tax Deducted:"),
            Tick("CERT_REC", "Certificate Received"),
            Tick("REPAY", "Repayment Claim Processed"),
        },
    .panels =
        {
            {
                kStockPanel,
                {Table({"Gross", "UK Tax", "Irish Tax", "Cert Received ?"},
                       {
                           Line("1:", {"GROSS1", "TAX1", "ITAX1", Tick("CERT1")}),
                           Line("2:", {"GROSS2", "TAX2", "ITAX2", Tick("CERT2")}),
                       })},
                "CERT_REC",
            },
            {kInitialDeposit, InitialDepositFields(), "DAT_ACC_CL"},
        },
    .after = AskRate,
};

static bool IsOfStock(const Row& row) { return !IsDepositInUk(row); }

static void AddUpPayments(Row& row) {
  row.Set("STERLING", row.Number("GROSS1") + row.Number("GROSS2"));
  row.Set("TAX", row.Number("TAX1") + row.Number("TAX2"));
  row.Set("ITAX", row.Number("ITAX1") + row.Number("ITAX2"));
  // One certificate is enough: CERT1 "Y" and CERT2 "N" give "Y".
  row.Set("CERT_REC", row.Text("CERT1") == "Y" || row.Text("CERT2") == "Y" ? "Y" : "N");
}

/// A row that has only totals keeps them when its payments are looked at.
static void MakeFirstPaymentOfTotals(Row& row) {
  // A single amount other than zero shows that the row has payments of its own, which must not be
  // overwritten by totals.
  for (const char* payment : {"GROSS1", "GROSS2", "TAX1", "TAX2", "ITAX1", "ITAX2"}) {
    if (row.Number(payment) != 0) return;
  }
  // Without this, closing the panel would add up empty payments and wipe the totals. STERLING 300
  // and TAX 60 become GROSS1 300 and TAX1 60, which add up to the same totals again.
  row.Set("GROSS1", row.Get("STERLING"));
  row.Set("TAX1", row.Get("TAX"));
  row.Set("ITAX1", row.Get("ITAX"));
  if (row.Text("CERT_REC") == "Y") row.Set("CERT1", "Y");
}

class TFRMUKINTEREST : public SterlingEntry {
 public:
  TFRMUKINTEREST() : SterlingEntry(kSpec) {}

 protected:
  void FormCreate() override {
    SterlingEntry::FormCreate();
    SetItems("NAME", CompanyNames());
  }

  void AfterInsert(Row& row) override {
    row.Set("CO_STOCK", "Y");
    for (const char* tick : {"REPAY", "CERT_REC", "CERT1", "CERT2"}) row.Set(tick, "N");
    for (const char* payment : {"GROSS1", "GROSS2", "TAX1", "TAX2", "ITAX1", "ITAX2"}) row.Set(payment, 0);
  }

  void AfterEdit(Row& row) override {
    // A row without a type gets the one that new rows start with, so that one of the two choices
    // is set.
    if (row.IsEmpty("CO_STOCK")) row.Set("CO_STOCK", "Y");
  }

  void RowShown(const Row& row) override {
    Show({"NOM_VAL", "DAT_ACQ"}, IsOfStock(row));
    Show({"ACCNO", "DAT_ACC_OP", "DAT_ACC_CL"}, !IsOfStock(row));
  }

  void Entered(const QString& column) override {
    // The types depend on the company, so they are read again on entering the field. The companies
    // themselves are read once, when the window is created.
    if (column == "TYPE") SetItems("TYPE", ShareTypes(tbl1.Get("NAME").Text()));
    if (!QStringList({"STERLING", "TAX", "ITAX"}).contains(column) || !IsOfStock(tbl1.Current())) return;
    // A row that is just being looked at isn't written to; the panel then opens with its payments
    // as they are.
    if (tbl1.IsChanging()) MakeFirstPaymentOfTotals(tbl1.Buffer());
    OpenPanel(kStockPanel);
  }

  void Left(const QString& column) override {
    const bool isOpened = column == "DAT_ACC_OP" && NeedsInitialDeposit(tbl1.Get("DAT_ACC_OP").Date());
    // The date alone isn't enough: the initial deposit is asked for when the row is a deposit as
    // well.
    if (isOpened && !IsOfStock(tbl1.Current())) OpenPanel(kInitialDeposit);
  }

  std::optional<Fault> PanelDone(const QString& title, Row& row) override {
    // The other panel is about the initial deposit and has no part in these totals.
    if (title == kStockPanel) AddUpPayments(row);
    return {};
  }

  void Changed(const QString& column, Row& row) override {
    if (column != "TYPE") return;
    const std::vector<Row> dividends = DividendsOn(row.Text("NAME"), row.Text("TYPE"));
    // When nothing is listed for the company and type, the amounts that were typed stay.
    if (dividends.empty()) return;
    // The zeros clear the second payment, which could still be that of a type chosen before. A
    // single dividend with STG 5 and TC 1 gives GROSS1 5, GROSS2 0, STERLING 5 and TAX 1.
    const Row second = dividends.size() > 1 ? dividends[1] : Row{{"STG", 0}, {"TC", 0}};
    row.Set("GROSS1", dividends[0].Number("STG"));
    row.Set("TAX1", dividends[0].Number("TC"));
    row.Set("GROSS2", second.Number("STG"));
    row.Set("TAX2", second.Number("TC"));
    AddUpPayments(row);
  }
};
static const FormClass<TFRMUKINTEREST> kClass("TFRMUKINTEREST");
