/*
 * Keeps the loans in P_BRIDGE, shows and enables fields according to loan type, institution and
 * date, and works out the relief on business loans. Changed keeps the lender's address and the
 * company type in step with what the user picks, while Compute corrects the dependent columns and
 * stores the result of CalcBusinessLoanRelief in RELIEF. The flag wasPreferential_ links the start
 * of an edit with Saved, which reminds the user of a newly ticked preferential loan. The notice on
 * bridging loans is registered at the end and opened by name from Left.
 */
#include "entry/outgoings/loan_interest.h"

#include "common/numbers.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "platform/forms/action_class.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "platform/tables/sql.h"
#include "windows/data_entry.h"
#include "windows/notes.h"

using namespace fields;

// These texts are at once the captions of the choice, the values stored in LOAN and the keys
// compared in kLenders. With a changed wording, rows already stored would match no lender.
static const QString kSociety = "Building Society", kAuthority = "Local Authority", kAgency = "Other Lending Agency";
static const QString kClientDetails = "Client Details:";

/// Who lends: for each kind of institution the practice's list and the field that offers it.
static const struct {
  // The table name does double duty: TakeAddress selects from it, and RowShown uses it as the name
  // of the picker to show. It must therefore equal the text given to Named() in kSpec.
  QString institution;
  QString table;
} kLenders[] = {{kSociety, "BUILD"}, {kAuthority, "LOCAL"}, {kAgency, "FININST"}};

// An empty or unknown TYPE also reads as "Business Investment", since only "O" and "B" are tested.
static Value LoanTypeName(const Row& loan) {
  const QString type = loan.Text("TYPE");
  return type == "O" ? "Mortgage" : type == "B" ? "Bridging Loan" : "Business Investment";
}

// Three pickers write the same column, LEND_NAM, so the column cannot tell them apart. Named()
// gives each its own name, by which RowShown shows the one that fits the institution.
static const EntrySpec kSpec{
    .caption = "Loan Interest",
    .table = "P_BRIDGE",
    .menuColumn = "LO_INT",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"LEND_NAM", "Lender"},
            {"TYPE", "Loan Type", LoanTypeName},
            {"INT_PAID", "Interest Paid"},
            {"FIRST", "First Time Buyer"},
            {"TAKEN", "Date of Loan"},
            {"AMOUNT", "Loan Amount"},
        },
    .details =
        {
            Choice("TYPE",
                   "Loan Type:", {{"Mortgage Loan", "O"}, {"Bridging Loan", "B"}, {"Business Investment", "I"}}),
            Choice("LOAN", "Institution Type:", {{kSociety, kSociety}, {kAuthority, kAuthority}, {kAgency, kAgency}}),
            Pick("LEND_NAM", "Lender:").OrNone().ItemsFrom("BUILD", "DESC").Named("BUILD"),
            Pick("LEND_NAM", "Lender:").OrNone().ItemsFrom("LOCAL", "DESC").Named("LOCAL"),
            Pick("LEND_NAM", "Lender:").OrNone().ItemsFrom("FININST", "DESC").Named("FININST"),
            Lines("Address:", {"LEND_AD1", "LEND_AD2", "LEND_AD3"}),
            Edit("L_AC_NO", "Account Number:"),
            Edit("AMOUNT", "Loan Amount:").Length(7),
            Edit("TAKEN", "Date Loan Taken Out:"),
        },
    .amounts =
        {
            Edit("INT_PAID", "Interest Paid:").Length(7),
            Tick("INTCERTREC", "Interest Certificate Received"),
            Choice("TRS_GRANT", "TRS:", {{"TRS granted", "Y"}, {"TRS not granted", "N"}}),
            Edit("NOACCS", "No. Account Holders:"),
            Tick("FIRST", "First Time Buyer"),
            Tick("JOINT", "Joint Account"),
            Tick("PRELOAN", "Preferential Loan"),
            Choice("CO_TYPE", "Company Type:", {{"Public Quoted", "PU"}, {"Private", "PR"}, {"Partnership", "PA"}}),
            Box(kClientDetails,
                {
                    Tick("FULLTIME", "Full Time Director"),
                    Tick("FULL_EMP", "Full Time Employee"),
                    Tick("MATERINT", "Material Interest (Over 5%)"),
                }),
        },
    .before = ShowBridgingLoanNote,
};

/// Relief on loans for quoted companies was phased out for those taken up to this day, and never given later.
static const QDate kLastQuotedLoan(1992, 1, 29);

// True for a mortgage whose date lies in the range, both end days included; a missing date gives
// false. RowShown uses it to enable the tick and Compute to reset it, so the two cannot disagree.
static bool CanBeFirstTimeBuyer(const Row& loan) {
  const QDate taken = loan.Date("TAKEN");
  return loan.Text("TYPE") == "O" && taken.isValid() && taken >= FirstDayOfFirstTimeBuyers(session.CurrentYR1) &&
         taken <= session.TaxYearTable[7].END_DATE;
}

class TfrmLoanInterest : public TfrmDataEntry {
 public:
  TfrmLoanInterest() : TfrmDataEntry(kSpec) {}

 protected:
  // The flag is cleared along with the ticks, so that a new loan saved with PRELOAN ticked brings
  // the reminder even if the row edited before it was preferential.
  void DefaultAdd(Row& row) override {
    row.Set("LOAN", kSociety);
    row.Set("TYPE", "O");
    row.Set("TRS_GRANT", "Y");
    for (const char* tick : {"FULLTIME", "FULL_EMP", "MATERINT", "FIRST", "INTCERTREC", "JOINT", "PRELOAN"})
      row.Set(tick, "N");
    wasPreferential_ = false;
  }

  // Notes the state of the tick when editing begins, so that Saved can tell a new tick from one
  // that was already there.
  void AfterEdit(Row& row) override { wasPreferential_ = row.Text("PRELOAN") == "Y"; }

  void RowShown(const Row& row) override {
    // An empty LOAN shows the building society picker, the same institution that DefaultAdd gives
    // to a new row.
    const QString type = row.Text("TYPE"), institution = row.IsEmpty("LOAN") ? kSociety : row.Text("LOAN");
    for (const auto& lender : kLenders) Show({lender.table}, lender.institution == institution);
    // Once the lender and the first address line are filled, the Tab key passes over the address.
    Fields().SkipByTab({"Address:"}, !row.IsEmpty("LEND_NAM") && !row.IsEmpty("LEND_AD1"));
    const bool isBusiness = type == "I";
    Enable({"FIRST"}, CanBeFirstTimeBuyer(row));
    Enable({"TRS_GRANT"}, !isBusiness);
    Enable({"NOACCS"}, type != "B" && !isBusiness);
    Enable({"CO_TYPE"}, isBusiness);
    // The details matter only for quoted companies and loans up to 29 January 1992, the same limit
    // as in CalcBusinessLoanRelief. The date needs its own test for being empty: an invalid QDate
    // sorts before valid ones and would pass the comparison.
    Enable({kClientDetails},
           isBusiness && row.Text("CO_TYPE") == "PU" && !row.IsEmpty("TAKEN") && row.Date("TAKEN") <= kLastQuotedLoan);
  }

  // A company type belongs to business loans only. Switching to "I" proposes "PU" but keeps a type
  // that is already there; switching to another loan type clears it.
  void Changed(const QString& column, Row& row) override {
    if (column == "LEND_NAM") TakeAddress(row);
    if (column != "TYPE") return;
    if (row.Text("TYPE") != "I")
      row.Clear("CO_TYPE");
    else if (row.IsEmpty("CO_TYPE"))
      row.Set("CO_TYPE", "PU");
  }

  void Left(const QString& column) override {
    if (column == "TYPE" && tbl1.Text("TYPE") == "B") OpenForm("TfrmBridgeLoan_Note");
  }

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("LOAN")) return Fault{"Institution Type is Undefined", "LOAN"};
    if (row.IsEmpty("TYPE")) return Fault{"Loan Type is Undefined", "TYPE"};
    if (row.IsEmpty("TAKEN")) return Fault{"Date Loan Taken Out is a Mandatory Field", "TAKEN"};
    return {};
  }

  void Compute(Row& row) override {
    // RowShown merely disables the tick. Without this reset, a "Y" set before the type or date was
    // changed would be stored although the loan no longer qualifies.
    if (!CanBeFirstTimeBuyer(row)) row.Set("FIRST", "N");
    if (row.Text("TYPE") != "I") row.Clear("CO_TYPE");
    row.Set("RELIEF", CalcBusinessLoanRelief(session.CurrentYR1, row));
  }

  /// A new joint loan is stored for both; afterwards each person's row goes its own way.
  void Save() override {
    // State and tick are read before Post(), because once posted the row no longer counts as being
    // inserted. An edited joint loan therefore gets no second copy.
    const bool isNewJoint = tbl1.TheState() == View::State::Insert && tbl1.Text("JOINT") == "Y";
    tbl1.Post();
    if (!isNewJoint) return;
    // The copy is taken after posting and differs from the stored row in SELF alone. It goes
    // straight to the database, so tbl1 has to be refreshed to show it.
    Row other = tbl1.Current();
    other.Set("SELF", other.Text("SELF") == "Self" ? "Spouse" : "Self");
    database->Append("P_BRIDGE", other);
    tbl1.Refresh();
  }

  void Saved() override {
    // Only the step from unticked to ticked brings the reminder; saving a loan that was
    // preferential already stays silent.
    if (tbl1.Text("PRELOAN") == "Y" && !wasPreferential_)
      ShowInformation("Remember to input Loan details in Preferential Loan section");
    wasPreferential_ = false;
  }

 private:
  // An emptied lender empties the address too. A lender that is not found in the institution's
  // table leaves the address as it stands, so one typed by hand is kept.
  void TakeAddress(Row& row) {
    if (row.IsEmpty("LEND_NAM")) {
      for (const char* line : {"LEND_AD1", "LEND_AD2", "LEND_AD3"}) row.Clear(line);
      return;
    }
    for (const auto& lender : kLenders) {
      if (lender.institution != row.Text("LOAN")) continue;
      // DESC is a reserved word in SQL, hence the quotes round the column name.
      const auto found = Select(*database, "select ADDR1, ADDR2, ADDR3 from " + lender.table + " where \"DESC\" = ?",
                                {row.Get("LEND_NAM")});
      if (!found->HasRows()) continue;
      row.Set("LEND_AD1", found->Get("ADDR1"));
      row.Set("LEND_AD2", found->Get("ADDR2"));
      row.Set("LEND_AD3", found->Get("ADDR3"));
    }
  }

  bool wasPreferential_ = false;
};
static const FormClass<TfrmLoanInterest> kClass("TfrmLoanInterest");

// Works in steps: other loan types give 0, and companies that are not quoted give the interest in
// full. Only quoted ones go on to the tests of year, date and the client's role.
double CalcBusinessLoanRelief(int yr1, const Row& loan) {
  if (loan.Text("TYPE") != "I") return 0;
  const double paid = loan.Number("INT_PAID");
  if (loan.Text("CO_TYPE") != "PU") return paid;
  const QDate taken = loan.Date("TAKEN"), lastStep(1990, 4, 6);
  // What passes is yr1 1995 with a loan dated from 6 April 1990 to 29 January 1992, both days
  // included. A missing date sorts before the first day and gives 0.
  if (yr1 != 1995 || taken > kLastQuotedLoan || taken < lastStep) return 0;  // 95/96 was the last year with any relief

  const auto is = [&loan](const char* column) { return loan.Text(column) == "Y"; };
  constexpr double kShare = 0.4;
  // This pair must be tested first, because the next line would accept it too and apply the cap.
  // Here there is no cap: 5,000 paid on a loan of 1991 gives 2,000.
  if (is("FULLTIME") && is("MATERINT")) return taken > lastStep ? paid * kShare : 0;
  // The cap applies to the interest before the share is taken. With a limit of 2,400, interest of
  // 3,000 gives 960 and interest of 1,000 gives 400.
  if (is("FULLTIME") || is("MATERINT") || is("FULL_EMP")) return MinFloat(paid, ConvertPuntLimit(yr1, 2400)) * kShare;
  return 0;
}

static const QString kBridgingNote = R"(In the case of bridging loan interest, The onus is on the user to enter
only the amount allowable for the selected tax year. Section 32 FA 1974
provides relief for Bridging Loan Interest paid for a period of twelve
months from the date the loan was taken out.

Steps to be taken incalculating interest Relief under Section 32 FA 1974 

      -Ascertain the Bridging Loan interest payable in the twelve month 
      period from the date the loan was taken out.

      -Ascertain the first year for which a claim for Mortage Interest was
      under section 496. This will determine the qualifying interest and
      whetheror not the de-minimis exclusion applies.

      -Calculate the maximum allowable interest in the normal way as if
      no other interest was payable.

      -Where a period of twelve months straddles two tax years, the maximum
      amount allowable should be apportioned. The amount allowable for the
      selected tax year should be entered on the main tax screen. The remainder
      should be noted for next year's income tax.)";

// The name must stay the one that Left passes to OpenForm.
static const ActionClass kNoteClass("TfrmBridgeLoan_Note",
                                    [] { ShowInformation(kBridgingNote, "Bridging Loan Notice"); });
