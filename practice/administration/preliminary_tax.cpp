/*
 * Entry window for a client's preliminary and final tax, with a row of TAX1 for each tax year. The
 * selected option decides the preliminary amount, and that amount, the payments and the TAXADMIN
 * row of the same year lead to the final tax due. Most edits run through TakeOption() or
 * SetTaxDue(), which leave an amount alone when there is no reason to replace it. Bases from
 * earlier years have to be in the row before an option is taken, since the option may rest on
 * them.
 */
#include "common/session.h"
#include "common/tax_years.h"
#include "computation/final_tax.h"
#include "computation/tax_results.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/code_table.h"

using namespace fields;

namespace {

/// An amount that no column holds.
Field Figure(const QString& name, const QString& caption) {
  // With an empty column name nothing is stored. RowShown() finds the box by its name and writes
  // the text into it.
  return Edit("", caption).Length(10).ReadOnly().Named(name);
}

// The scope is the client and not the year, so the grid shows the tax years side by side. The
// owner is hidden, in line with DefaultAdd(), which leaves SELF blank.
const EntrySpec kSpec{
    .caption = "Preliminary and Final Tax",
    .table = "TAX1",
    .scope = Scope::Client,
    .grid =
        {
            {"YEAR", "Tax Year"},
            {"PTAX_PAID", "Preliminary Tax Paid"},
            {"DATE_PRE", "Preliminary Paid"},
            {"TAX_PAID", "Final Tax Paid"},
            {"TAX_DUE", "Final Tax Due"},
            {"DATFINPAID", "Date Final Paid"},
            {"DATE_REF", "Date Refund Received"},
        },
    .owner = {.isShown = false},
    .details =
        {
            Box("Notice Of Preliminary Tax",
                {
                    Pick("YEAR", "Tax Year").Named("DBCyear"),
                    Edit("NDATE_RECE", "Noticed Recieved"),
                    Edit("NEST_AMOUN", "Amount per Notice"),
                    Edit("NDATE_NOTF", "Client Notified"),
                }),
            Box("Preliminary Tax",
                {
                    Edit("PRE_TAX", "Manual Calculation"),
                    Edit("DISPLAC90", "90% Current").ReadOnly(),
                    Edit("NDISPLACED", "100% Previous").ReadOnly(),
                    Edit("DISPL105E", "105% Pre-preceding").ReadOnly(),
                    Pick("USE100", "Selected Option").Length(30),
                    Edit("PTAX_PAID", "Preliminary Payable").ReadOnly(),
                    Edit("DATE_PRE", "Preliminary Tax Paid"),
                }),
        },
    .amounts =
        {
            Box("Final Tax",
                {
                    Edit("FIN_TAX", "Computation Net Tax").ReadOnly(),
                    Edit("SURCHARGE", "Surcharge").ReadOnly(),
                    Figure("Computation", "Computation"),
                    Figure("PreliminaryPaid", "Preliminary paid"),
                    Figure("FinalTaxPayable", "Final Tax Payable P8/R8"),
                    Edit("TAX_PAID", "Final Tax paid"),
                    Edit("ADJUST", "Adjustments"),
                    Edit("TAX_DUE", "Final Tax Due"),
                    Edit("AGREELIAB", "Agreed Liability").Named("dbedAgreeLiab"),
                    Edit("DATFINPAID", "Date Final Tax Paid"),
                    Edit("DATE_CLM", "Claim Submitted"),
                    Edit("DATE_REF", "Refund Received"),
                    Edit("DATEASSREC", "Date Final Assessment Rec"),
                    Edit("DATECLBILL", "Date Client Billed"),
                }),
        },
};

const QString kYearIsTaken = "Entry already on file for Tax Year";

/// The tax year's payments in Tax Admin, which stand beside the row.
Row AdminOf(const Row& tax) { return session.TheClientYear().InYear(tax.Text("YEAR")).FirstRow("TAXADMIN"); }

/// The options that follow the tax of earlier years. A computation fills them only in rows that exist by then.
void FetchEarlierBases(Row& tax) {
  if (tax.IsEmpty("YEAR")) return;
  // Uses the year of the row, which may be another than the one open in the session.
  const ClientYear year = session.TheClientYear().InYear(tax.Text("YEAR"));
  // Fills only empty columns, so a base that is already there survives. Whoever wants fresh values
  // must clear the columns first, as Changed() does.
  for (const auto& [column, base] : BasesOfEarlierYears(year, LoadLiaParaRec(year.taxYear, year.database)))
    if (tax.IsEmpty(column)) tax.Set(column, base);
}

// Without a result the present amount stays. TakeAgreedLiability() differs in this: it empties the
// column.
void SetTaxDue(Row& tax, std::optional<double> due) {
  if (due) tax.Set("TAX_DUE", *due);
}

/// Once it is taken back the computation counts again, and without one nothing is known to be due.
void TakeAgreedLiability(Row& tax) {
  const std::optional<double> due = WorkOutTaxDue(tax, AdminOf(tax));
  tax.Set("TAX_DUE", due ? Value(*due) : Value());
}

void TakeOption(Row& tax) {
  const std::optional<double> amount = PreliminaryTaxByOption(tax);
  // No amount counts as zero here. If the option still gives what the row holds, say 1200 against
  // 1200, nothing is touched, the tax due included.
  if (amount.value_or(0) == tax.Number("PTAX_PAID")) return;
  const Row admin = AdminOf(tax);
  // Has to be asked before PTAX_PAID changes. Afterwards a due amount worked out from the old
  // figure would no longer agree and would pass for a typed one. An empty amount doesn't count as
  // typed.
  const bool isTyped = !tax.IsEmpty("TAX_DUE") && !IsTaxDueWorkedOut(tax, admin);
  tax.Set("PTAX_PAID", amount ? Value(*amount) : Value());
  if (!isTyped) SetTaxDue(tax, WorkOutTaxDue(tax, admin));
}

/// A date without an amount: what was paid is known only by the manual one, unless the final tax has a payment or an
/// adjustment, which may be the same money.
bool IsManualAmountPaid(const Row& tax, const Row& admin) {
  return tax.Text("USE100") == "M" && !tax.IsEmpty("DATE_PRE") && PreliminaryTaxPaid(tax, admin) == 0 &&
         tax.Number("ADJUST") == 0 && FinalTaxPaid(tax, admin).amount.Number() == 0;
}

class TfrmPrelimTax : public TfrmDataEntry {
 public:
  TfrmPrelimTax() : TfrmDataEntry(kSpec) {}

 protected:
  void FieldsMade() override {
    SetItems("YEAR", AsShown(ListTaxYears(session.DBConnectStr)));
    SetItems("USE100", CodeItems(*database, "SELOPT", "SEL_REF", "SEL_NAME"));
    // These names must match those given to Figure() in kSpec, because the boxes are looked up by
    // name.
    for (const char* figure : {"Computation", "PreliminaryPaid", "FinalTaxPayable"})
      Find<QLineEdit>(figure)->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    // The window covers several years, so it starts at the row of the year open in the session.
    tbl1.Locate({{"YEAR", session.CurrentTaxYear}});
  }

  // The row stands for the client as a whole; IsYearTaken() likewise looks for the year without
  // regard to an owner.
  void DefaultAdd(Row& tax) override { tax.Clear("SELF"); }

  /// A computation may have changed the option's amount since; what has been paid stays what it was.
  void AfterEdit(Row& tax) override {
    // The order matters: bases first, as the option may be one of them, then the option's amount,
    // then the tax due that follows from it.
    FetchEarlierBases(tax);
    const Row admin = AdminOf(tax);
    if (IsPreliminaryTaxOld(tax) || IsManualAmountPaid(tax, admin)) TakeOption(tax);
    SetTaxDue(tax, FinalTaxDue(tax, admin));
  }

  void RowShown(const Row& tax) override {
    const auto show = [this](const char* figure, double amount) {
      Fields().Put(figure, QString::number(amount, 'f', 2));
    };
    // These figures go to the boxes and not into the row. A computed tax of 5000 with a surcharge
    // of 250 shows as 5250.00.
    show("Computation", tax.Number("FIN_TAX") + tax.Number("SURCHARGE"));
    const Row admin = AdminOf(tax);
    show("PreliminaryPaid", PreliminaryTaxPaid(tax, admin));
    show("FinalTaxPayable", FinalTaxPayable(tax, admin).value_or(0));
    // A negative amount due is a refund: at -120 the claim and refund dates appear and the date of
    // payment is hidden. Zero counts as no refund.
    const bool isRefund = tax.Number("TAX_DUE") < 0;
    Show({"DATFINPAID"}, !isRefund);
    Show({"DATE_CLM", "DATE_REF"}, isRefund);
  }

  void TotalsAfter(const QString& column, Row& tax) override {
    // A manual amount selects "M" by itself only while no option is chosen and no preliminary
    // amount is set. That must happen before the test for TakeOption() below, which then sees the
    // "M" and takes the amount in the same pass.
    const bool isNoneChosen = tax.IsEmpty("USE100") && tax.Number("PTAX_PAID") == 0;
    if (column == "PRE_TAX" && isNoneChosen) tax.Set("USE100", "M");
    if (column == "USE100" || (column == "PRE_TAX" && tax.Text("USE100") == "M")) TakeOption(tax);
    if (column == "DATE_PRE") SetTaxDue(tax, FinalTaxDue(tax, AdminOf(tax)));
    if (column == "TAX_PAID" || column == "ADJUST") SetTaxDue(tax, WorkOutTaxDue(tax, AdminOf(tax)));
    if (column == "AGREELIAB") TakeAgreedLiability(tax);
  }

  /// The way from a payment to its date leads through this box: an amount due that was typed since stays.
  void Entered(const QString& column) override {
    if (column != "AGREELIAB" || !tbl1.IsChanging()) return;
    // Once a final payment is entered, passing through the box changes nothing. Before that, an
    // agreed liability settles the amount due again.
    if (!tbl1.IsEmpty("AGREELIAB") && tbl1.Number("TAX_PAID") == 0) TakeAgreedLiability(tbl1.Buffer());
  }

  void Changed(const QString& column, Row& tax) override {
    if (column != "YEAR") return;
    if (!tax.IsEmpty("YEAR") && IsYearTaken()) {
      ShowError(kYearIsTaken);
      // With the year cleared, FetchEarlierBases() returns at once, so the row doesn't pick up
      // bases of the refused year.
      tax.Clear("YEAR");
    }
    // Taken before the bases are cleared, to tell afterwards whether the new year changes the
    // option's amount.
    const std::optional<double> before = PreliminaryTaxByOption(tax);
    // The bases belong to the former year, and FetchEarlierBases() would skip them if they were
    // still filled.
    for (const char* base : {"NDISPLACED", "DISPL105E"}) tax.Clear(base);
    FetchEarlierBases(tax);
    // If the option's base goes from 3000 to 3400 with the new year, the preliminary amount
    // follows. With a payment date it stays, since it then records what was paid.
    if (tax.IsEmpty("DATE_PRE") && PreliminaryTaxByOption(tax) != before) TakeOption(tax);
  }

  std::optional<Fault> Check(const Row& tax) override {
    if (tax.IsEmpty("YEAR")) return Fault{"Tax Year cannot be blank", "YEAR"};
    if (tbl1.TheState() == View::State::Insert && IsYearTaken()) return Fault{kYearIsTaken, "YEAR"};  // computed since
    return {};
  }

 private:
  bool IsYearTaken() const {
    // A separate view does the search, so the window's own table keeps its position.
    View rows(database, "TAX1");
    OpenInScope(rows, Scope::Client);
    // Finding the row that is being edited doesn't count as taken, so an existing row can keep its
    // year.
    return rows.Locate({{"YEAR", tbl1.Get("YEAR")}}) && rows.Record() != tbl1.Record();
  }
};
const FormClass<TfrmPrelimTax> kClass("TfrmPrelimTax");

}  // namespace
