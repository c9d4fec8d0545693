/*
 * Shows and edits the Case V capital allowances and losses of a client as one record, with a set
 * of columns for each spouse. The figures are worked out by a shared refresh routine, which runs
 * when the window is created, on a copy while the entry is checked, and on the row itself in
 * Compute. Amounts brought forward are not simply typed in: entering such a field offers the
 * calculated value and moves on to the next claim.
 */
#include "common/session.h"
#include "entry/income/rental_summary.h"
#include "facts/limits.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"
#include "windows/small_dialogs.h"

using namespace fields;

/// The claims of one person; the spouse's columns end in SP.
static Field ClaimsOf(const QString& title, const QString& sp) {
  // The columns are put together from a stem and the ending, so EXOTH gives EXOTH and EXOTHSP. The
  // restricted part adds its R after the ending, as in EXOTHSPR, which Left relies on to find the
  // total.
  const FieldList allowances = {
      Edit("PY" + sp, "Prior Year:"),
      Edit("CY" + sp, "Current Year:").ReadOnly(),
      Edit("EXCAP" + sp, "Total Capital Allowances:").ReadOnly(),
      Edit("EXUSE" + sp, "Amount Used Against Case V Income:"),
      Line("Amount Used Against Other Income:",
           {
               Edit("EXOTH" + sp, "Total:").Hint("TOTAL Capital Allowances including amount restricted"),
               Edit("EXOTH" + sp + "R", "Restricted:").Hint("Amount to whch 2 409A TCA97 applies restriction to 31750"),
           }),
      Edit("C5TOT" + sp, "Total Used Against Current Year:").ReadOnly(),
      Edit("EXCAP2" + sp, "Amount Available for Set Off:").ReadOnly(),
      Edit("BB" + sp, "Amount Brought Back for Prior Year:"),
      Edit("CF" + sp, "Capital Allowances to be Carried Forward:").ReadOnly(),
  };
  const FieldList losses = {
      Edit("LFWD" + sp, "Losses B/Forward:"),
      Edit("TOTL" + sp, "Total Losses:").ReadOnly(),
      Edit("CYC" + sp, "Current Year Claim:"),
      Edit("TTSP" + sp, "Transfer to Spouse :"),
      Edit("LCF" + sp, "Losses Carried Forward:").ReadOnly(),
  };
  return Box(title, {Pages({Box("Capital Allowances", {Box("Case V Capital Allowances", allowances)}),
                            Box("Losses", {Box("Case V Losses", losses)})})});
}

static Field SummaryOf(const QString& caption, const QString& sp) {
  return Line(caption, {Edit("SUR" + sp).ReadOnly(), Edit("CAPALL" + sp).ReadOnly(), Edit("LOSS" + sp).ReadOnly()});
}

static const EntrySpec kSpec{
    .caption = "Case V Capital Allowances",
    .table = "C5CAPALL",
    .help = 22001,
    .owner = {.isShown = false},
    .details =
        {
            Table({"Surplus :", "Capital Allowances :", "Losses :"},
                  {SummaryOf("Self :", ""), SummaryOf("Spouse :", "SP")}),
            Pages({ClaimsOf("Self", ""), ClaimsOf("Spouse", "SP")}),
        },
};

// The lead-in shared by the messages of Left and Check, so that both name the field in the same
// way.
static const QString kRestrictedPart = "Amount Used Against Other Income: Restricted: ";

/// What is brought forward from the year before, and the field that comes after it.
static const std::map<QString, QString> kBroughtForward = {
    {"PY", "EXUSE"}, {"PYSP", "EXUSESP"}, {"LFWD", "CYC"}, {"LFWDSP", "CYCSP"}};

// For the amounts brought forward, a column ending in _2 holds the calculated figure beside the
// one in use. RowShown marks the field where the two differ, and Entered offers the calculated
// one.
class TFrmCaseVCapAll : public TFrmDataEntrySingle {
 public:
  TFrmCaseVCapAll() : TFrmDataEntrySingle(kSpec) {}

 protected:
  void FormCreate() override {
    TFrmDataEntrySingle::FormCreate();
    // The refresh writes to the table, so it is left out when the database is open for reading
    // only; the record is then shown as it was stored.
    if (session.DBReadOnly) return;
    Try([this] {
      tbl1.Edit();
      RefreshCaseVCapAllSummary(tbl1.Buffer());
      tbl1.Post();
    });
  }

  /// Edit begins with the first claim, not with the question about what is brought forward.
  void EditClick() override {
    // The flag is put back however EditClick ends, so later visits to the field do ask the
    // question.
    const QScopedValueRollback beginning(isBeginning_, true);
    TFrmDataEntrySingle::EditClick();
  }

  void RowShown(const Row& row) override {
    for (const auto& [column, next] : kBroughtForward)
      Fields().Mark({column}, row.Number(column) != row.Number(column + "_2"));
  }

  void Entered(const QString& column) override {
    const auto found = kBroughtForward.find(column);
    if (found == kBroughtForward.end() || session.DBReadOnly) return;
    // While editing begins, the focus passes over the field without a question. With PY first in
    // line, it lands on EXUSE.
    if (isBeginning_) return Focus(found->second);
    // The calculated amount is offered for the column, and the focus then moves on, so the cursor
    // does not stay here and call up the question again.
    ChangeValue("Case V Prior Year Calculated", FormatFixed(tbl1.Number(column + "_2")), tbl1, column);
    Focus(found->second);
  }

  void Left(const QString& column) override {
    if (column != "EXOTHR" && column != "EXOTHSPR") return;
    // Taking off the final R gives the column of the total: EXOTHR becomes EXOTH and EXOTHSPR
    // becomes EXOTHSP.
    const QString total = QString(column).chopped(1);
    if (tbl1.Number(column) > kRestrictedAllowancesLimitOfSummary)
      ShowError(kRestrictedPart + "is limited to " + NumberToText(kRestrictedAllowancesLimitOfSummary));
    else if (tbl1.Number(column) > tbl1.Number(total))
      ShowError(kRestrictedPart + "Cannot exceed the Total");
    else
      return;
    // Reached only after one of the two errors, since an accepted amount has already returned. It
    // brings the user back to the amount to be corrected.
    Focus(column);
  }

  // The plain comparisons come first, for self and then spouse, and the first failure is the one
  // reported. A surplus of 5,000 with 6,000 used against it is refused; equal amounts pass.
  std::optional<Fault> Check(const Row& row) override {
    for (const QString sp : {"", "SP"}) {
      if (row.Number("EXUSE" + sp) > row.Number("SUR" + sp))
        return Fault{"Cannot offset Capital Allowances in excess of Rental Income", "EXUSE" + sp};
      if (row.Number("EXOTH" + sp + "R") > row.Number("EXOTH" + sp))
        return Fault{kRestrictedPart + "Cannot exceed the Total", "EXOTH" + sp + "R"};
    }
    // The row may not be changed here, so the summary is worked out on a copy and the checks see
    // up-to-date totals.
    Row summary = row;
    RefreshCaseVCapAllSummary(summary);
    return CheckCaseVCapAllSummary(summary);
  }

  void Compute(Row& row) override { RefreshCaseVCapAllSummary(row); }

 private:
  bool isBeginning_ = false;
};
static const FormClass<TFrmCaseVCapAll> kClass("TFrmCaseVCapAll");
