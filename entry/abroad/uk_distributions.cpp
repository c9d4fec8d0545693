/*
 * Enters British dividends, one to a row or up to four in a panel, and keeps the gross amounts and
 * the Irish credit in step with the net and the tax. DividendEntry looks dividends up and writes
 * net amounts, which it gets from NetOf. TotalsAfter and PanelDone pass the row to
 * RetotalUkDistributions with the client's rate, and Compute sets the credit to zero for years
 * after 1998.
 */
#include "entry/abroad/uk_distributions.h"

#include "common/session.h"
#include "entry/abroad/sterling_rate.h"
#include "entry/distributions.h"
#include "platform/forms/registry.h"
#include "shell/program_window.h"

using namespace fields;

// DividendEntry keeps a reference to this, so it has to outlive the windows. It also has to stand
// above kSpec, which reads it while being initialised.
static const DividendColumns kColumns{
    .company = "NAME",
    .date = "DATE",
    .net = "NETT",
    .lines =
        {
            Edit("DIV", "Date"),
            Edit("NO_SHARES", "No. of Shares").Decimals(0),
            Edit("NETT", "Net"),
            Edit("TAX", "Tax Credit").Until(2001),
            Edit("GROSS", "Gross").ReadOnly(),
        },
    .panel = "UK Dividends",
};

static const EntrySpec kSpec{
    .caption = "Case III/IV UK Distributions",
    .table = "P_DISTRI",
    .menuColumn = "UK_DISTRI",
    .help = 25001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"NAME", "Name"},
            {"SHARETYPE", "Type of Shares"},
            {"GROSS", "Gross"},
            {"TAX_CREDIT", "Tax Credit Sterling"},
        },
    .details =
        {
            List("NAME", "Name:"),
            List("SHARETYPE", "Type of Shares:"),
            Edit("TAX_NO", "Tax/Ref. Number:"),
            Tick("DIV", "> 1 Distribution"),
            Edit("NO_SHARES", "Number of Shares:").Decimals(0),
            Edit("DATE", "Date of Distribution:"),
        },
    .amounts =
        {
            Edit("NETT", "Net:"),
            Edit("TAX_CREDIT", "Tax Credit:").Until(2001),
            Edit("GROSS", "Gross:").ReadOnly(),
            Edit("IR_EFF_TC", "Effective Tax Credit:").ReadOnly().Until(1998),
            Tick("COUN_REC", "Counterfoil(s) on File"),
            Tick("REC_REC", "UK Reclaim Received"),
            Tick("RECLAIM", "Reclaim Processed"),
        },
    .panels = {{kColumns.panel, {DistributionLines(kColumns.lines)}}},
    .after = [](bool) { OpenModalForm("TfrmSterlingRate"); },
};

class TfrmUKDISTRIB : public DividendEntry {
 public:
  TfrmUKDISTRIB() : DividendEntry(kSpec, kColumns) {}

 protected:
  void FormActivate() override { SetStatusText(session.CurrentYR1 < 1999 ? EffectiveRateStatus() : "Info"); }
  void FormDeactivate() override { SetStatusText(); }

  void AfterInsert(Row& row) override {
    // A QString here lets `column + number` join text, as in NETT1; two plain character pointers
    // can't be added.
    for (const QString column : {"NO_SHARES", "NETT", "TAX", "GROSS"}) {
      for (const char* number : {"1", "2", "3", "4"}) row.Set(column + number, 0);
    }
    for (const char* column : {"NO_SHARES", "NETT", "TAX_CREDIT", "GROSS", "IR_EFF_TC"}) row.Set(column, 0);
    for (const char* tick : {"DIV", "COUN_REC", "RECLAIM", "REC_REC"}) row.Set(tick, "N");
    row.Set("SHARETYPE", "Ordinary");
  }

  void RowShown(const Row& row) override {
    const bool isOnlyOne = row.Text("DIV") != "Y";
    Show({"NO_SHARES", "DATE"}, isOnlyOne);
    // With several distributions the credit is a sum and isn't typed. NETT stays enabled, because
    // entering it is what opens the panel.
    Enable({"TAX_CREDIT"}, isOnlyOne);
  }

  void TotalsAfter(const QString& column, Row& row) override {
    // TAX_NO begins like the tax columns but is a reference number. A change of NETT2 lets the row
    // take the sums over; a change of NETT itself doesn't, or the sums would overwrite it.
    if (column.startsWith("NETT") || (column.startsWith("TAX") && column != "TAX_NO"))
      RetotalUkDistributions(row, IsOfDistribution(column), EffectiveIrishRate());
  }

  double NetOf(const Row& dividend, double shares) const override { return dividend.Number("STG") * shares; }

  std::optional<Fault> PanelDone(const QString&, Row& row) override {
    RetotalUkDistributions(row, true, EffectiveIrishRate());
    return {};
  }

  void Compute(Row& row) override {
    if (session.CurrentYR1 > 1998) row.Set("IR_EFF_TC", 0);
  }
};
static const FormClass<TfrmUKDISTRIB> kClass("TfrmUKDISTRIB");

// With DIV on "Y", NETT1 80, TAX1 20, NETT2 40 and TAX2 10 give GROSS1 100, GROSS2 50, NETT 120,
// TAX_CREDIT 30 and GROSS 150. At a rate of 0.1 IR_EFF_TC becomes 15.
void RetotalUkDistributions(Row& row, bool hasLineChanged, double effectiveRate) {
  if (hasLineChanged && row.Text("DIV") == "Y") {
    for (const char* number : {"1", "2", "3", "4"})
      row.Set(QString("GROSS") + number, row.Number(QString("NETT") + number) + row.Number(QString("TAX") + number));
    row.Set("NETT", SumOfDistributions(row, "NETT"));
    row.Set("TAX_CREDIT", SumOfDistributions(row, "TAX"));
  }
  row.Set("GROSS", row.Number("NETT") + row.Number("TAX_CREDIT"));
  row.Set("IR_EFF_TC", row.Number("GROSS") * effectiveRate);
}
