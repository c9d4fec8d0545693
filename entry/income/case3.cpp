/*
 * Provides the window for untaxed Irish income, where a source has either one distribution or two.
 * The DIS tick switches between a single set of fields and two boxes. With two, the single columns
 * become totals that AddUpDistributions makes from the boxes, on saving or when the tick is taken
 * away. The window also remembers whether lines of a distribution were typed since the last change
 * of the tick, which decides if unticking adds them up.
 */
#include "entry/income/case3.h"

#include "entry/distributions.h"
#include "platform/forms/registry.h"

using namespace fields;

// LEND_NAM has two controls, a list of names from GOV_ST for interest and a plain field for a
// dividend. They need different names because RowShown shows one and hides the other, while both
// write the same column.
static const EntrySpec kSpec{
    .caption = "Case III Untaxed Irish Income",
    .table = "P_UNTAX",
    .menuColumn = "CASE3_IRE",
    .help = 7001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"LEND_NAM", "Source"},
            {"ACCNO", "Account Number"},
            {"NOM_VAL", "Capital Value"},
            {"INCOME", "Income"},
            {"CERT_REC", "Certificate"},
        },
    .details =
        {
            Choice("DIV", "Income Type:", {{"Interest", false}, {"Dividend", true}}).Named("dbrgIncomeType"),
            Pick("TYPE", "Type:",
                 {
                     {"Government Stocks", 0},
                     {"Exchequer Bills", 1},
                     {"Credit Union Dividends", 2},
                     {"Other Loans & Investments", 3},
                 })
                .Named("cbTYPE"),
            List("LEND_NAM", "Source:").ItemsFrom("GOV_ST", "NAME").Named("Interest from"),
            Edit("LEND_NAM", "Source:").Named("Dividend from"),
            Lines("Address:", {"LEND_AD1", "LEND_AD2", "LEND_AD3"}),
            Edit("ACCNO", "Account Number:"),
            Tick("DIS", "More Than One Distribution").Named("dbckP_UntaxDis"),
        },
    .amounts =
        {
            Edit("INCOME", "Income:"),
            Edit("DAT_REC", "Date Of Distribution:"),
            Edit("NOM_VAL", "Capital Value:"),
            Tick("CERT_REC", "Certificate Received"),
            Box("First Distribution:",
                {
                    Edit("INCOME1", "Income:"),
                    Edit("DIV1", "Date Of Distribution:"),
                    Edit("CAP_VAL1", "Capital Value:"),
                    Tick("CERT1", "Certificate Received"),
                }),
            Box("Second Distribution:",
                {
                    Edit("INCOME2", "Income:"),
                    Edit("DIV2", "Date Of Distribution:"),
                    Edit("CAP_VAL2", "Capital Value:"),
                    Tick("CERT2", "Certificate Received"),
                }),
        },
};

class TfrmCase3 : public TfrmDataEntry {
 public:
  TfrmCase3() : TfrmDataEntry(kSpec) {}

 protected:
  void DefaultAdd(Row& row) override {
    row.Set("DIV", false);
    row.Set("TYPE", 0);
    for (const char* tick : {"DIS", "CERT_REC", "CERT1", "CERT2"}) row.Set(tick, "N");
  }

  void RowShown(const Row& row) override {
    const bool isDividend = row.Logical("DIV"), hasTwo = row.Text("DIS") == "Y";
    Show({"Interest from"}, !isDividend);
    Show({"Dividend from"}, isDividend);
    Enable({"ACCNO"}, !isDividend);
    // With two distributions the single fields hold totals, so they are hidden rather than open to
    // typing. The second box is only disabled when there is one distribution, while the first box
    // disappears.
    Show({"INCOME", "DAT_REC", "NOM_VAL", "CERT_REC"}, !hasTwo);
    Show({"First Distribution:"}, hasTwo);
    Enable({"Second Distribution:"}, hasTwo);
  }

  // Typing in one row must not count for the next one edited.
  void AfterEdit(Row&) override { areLinesTyped_ = false; }

  void Changed(const QString& column, Row& row) override {
    // The address lines LEND_AD1 to LEND_AD3 belong to the source and not to a distribution, so
    // they must not set the flag.
    if (IsOfDistribution(column) && !column.startsWith("LEND_AD")) areLinesTyped_ = true;
    if (column != "DIS") return;
    const bool hasTwo = row.Text("DIS") == "Y", holdAny = row.Number("INCOME1") != 0 || row.Number("INCOME2") != 0;
    // Runs while both boxes are still as typed, before FollowTick gets the row. Incomes of 300 and
    // 200 leave a single income of 500; if both are zero, nothing is added up.
    if (!hasTwo && areLinesTyped_ && holdAny) AddUpDistributions(row);  // else only saving does
    FollowTick(row, hasTwo, "INCOME", {{"INCOME", "INCOME"}},
               {{"DAT_REC", "DIV"}, {"NOM_VAL", "CAP_VAL"}, {"CERT_REC", "CERT"}});
    areLinesTyped_ = false;
  }

  // While two distributions are ticked, the totals are made afresh from the boxes and replace what
  // the hidden single columns held.
  void Compute(Row& row) override {
    if (row.Text("DIS") == "Y") AddUpDistributions(row);
  }

 private:
  bool areLinesTyped_ = false;  // since the tick was set
};
static const FormClass<TfrmCase3> kClass("TfrmCase3");

// The certificate counts as received only if both are: "Y" with "N", or with an empty one, gives
// "N". Capital values of 1,000 and 1,500 give 2,500. The date is left alone, as two dates have no
// sum.
void AddUpDistributions(Row& row) {
  row.Set("INCOME", row.Number("INCOME1") + row.Number("INCOME2"));
  row.Set("NOM_VAL", row.Number("CAP_VAL1") + row.Number("CAP_VAL2"));
  row.Set("CERT_REC", row.Text("CERT1") == "Y" && row.Text("CERT2") == "Y" ? "Y" : "N");
}
