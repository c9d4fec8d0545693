/*
 * Form for Irish and EU interest on deposits and loan stock, stored in P_ITI_IN. For an Irish row
 * the tax is worked out from the gross by TaxOn; for an EU row the user types the tax withheld,
 * and foreignTax_ remembers it while the source is switched. Loan stock may have two
 * distributions, entered in a panel and added up into the plain columns by AddUpInterest. Compute
 * then works out the Irish tax once more, since the gross or the rate can change without
 * TotalsAfter seeing it.
 */
#include "entry/income/taxed_interest.h"

#include "common/session.h"
#include "entry/distributions.h"
#include "facts/investments.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/notes.h"

using namespace fields;

// Both the title of the panel in kSpec and the key by which Entered opens it.
static constexpr char kDistributions[] = "Irish Taxed Interest Distributions";

// The number is the suffix of the four columns: "1" gives INCOME1, TAX1, DIV1 and CERT1. Tax is
// read-only because TotalsAfter derives it from the income.
static Field Distribution(const QString& caption, const QString& number) {
  return Line(caption, {
                           Edit("INCOME" + number),
                           Edit("TAX" + number).ReadOnly(),
                           Edit("DIV" + number),
                           Tick("CERT" + number),
                       });
}

static Value InterestType(const Row& row) { return row.Logical("LOAN_ST") ? "Loan Stock" : "Deposit interest"; }
// Loan stock has no account, so its cell stays empty instead of reading Other.
static Value AccountType(const Row& row) {
  if (row.Logical("LOAN_ST")) return {};
  return IsSpecialSavings(row) ? "Special Savings" : "Other";
}

// LEND_NAM has two lists, one for building societies and one for other institutions. They edit the
// same column, so each has a name of its own by which RowShown picks the one to show.
static const EntrySpec kSpec{
    .caption = "CASE IV - EU/Irish Taxed Interest",
    .table = "P_ITI_IN",
    .menuColumn = "IRE_TAXED",
    .help = 13001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"LOAN", "Type of Institution"},
            {"LEND_NAM", "Institution Name"},
            {"GROSS", "Gross"},
            {"TAX_DEDUC", "Tax Deducted"},
            {"INTERTYPE", "Interest Type", InterestType},
            {"ACCOUNTTYPE", "Account Type", AccountType},
        },
    .owner = {.items = {{"&Self", "Self"}, {"S&pouse", "Spouse"}}},
    .details =
        {
            Choice("EU_IRL", "Source", {{"Irish", "I"}, {"EU", "E"}}),
            Choice("LOAN", "Institution", {"&Building Society", "Other &Agencies"}),
            List("LEND_NAM", "Institution:").ItemsFrom("BUILD", "DESC").Named("DBComboBoxBuild_Soc"),
            List("LEND_NAM", "Institution:").ItemsFrom("FININST", "DESC").Named("DBComboBoxFin_Ins"),
            Lines("Address:", {"LEND_AD1", "LEND_AD2", "LEND_AD3"}),
            Choice("LOAN_ST", "Interest Type", {{"&Loan Stock", true}, {"&Deposit Interest", false}}),
            Choice("SPEC_SAV", "Account Type", {{"Spe&cial Savings", true}, {"&Other ", false}}),
            Tick("SSIA_ACC", "SSIA Account"),
            Edit("ACCNO", "Account Number:"),
            Edit("ACC_BAL", "Account Balance:"),
            Tick("DIV", "More Than One Distribution"),
        },
    .amounts =
        {
            Edit("GROSS", "Gross:"),
            Edit("TAX_DEDUC", "Tax Deducted:"),
            Edit("DAT_REC", "Date Interest Received:"),
            Tick("CERT", "Certificate On File"),
        },
    .panels = {{kDistributions,
                {Table({"Gross", "Tax Deducted", "Date Received", "Cert Received (Y/N)"},
                       {Distribution("First:", "1"), Distribution("Second:", "2")})}}},
    .after = [](bool) { ShowIrishTaxNote(); },
};

class TFRMIRISHTAXINTEREST : public TfrmDataEntry {
 public:
  TFRMIRISHTAXINTEREST() : TfrmDataEntry(kSpec) {}

 protected:
  void AfterInsert(Row& row) override {
    row.Set("EU_IRL", "I");
    row.Set("LOAN", "Building Society");
    for (const char* flag : {"LOAN_ST", "SPEC_SAV", "SSIA_ACC"}) row.Set(flag, false);
    for (const char* tick : {"DIV", "CERT", "CERT1", "CERT2", "JOINT"}) row.Set(tick, "N");
    for (const char* amount :
         {"ACC_BAL", "GROSS", "TOT_GROSS", "TAX_DEDUC", "TOT_TAX", "INCOME1", "INCOME2", "TAX1", "TAX2"})
      row.Set(amount, 0);
    row.Set("DAT_REC", session.TaxYearEndText);
    // Otherwise tax typed for an earlier row would turn up when this one is switched to EU.
    foreignTax_ = 0;
  }

  // An Irish row's stored tax was worked out, not typed, so it isn't remembered: switching such a
  // row to EU starts from zero.
  void AfterEdit(Row& row) override { foreignTax_ = IsEuInterest(row) ? row.Get("TAX_DEDUC") : Value(0); }

  void RowShown(const Row& row) override {
    const bool isEU = row.Text("EU_IRL") == "E", isSociety = row.Text("LOAN") == "Building Society";
    const bool isStock = row.Logical("LOAN_ST");
    Show({"DBComboBoxBuild_Soc"}, !isEU && isSociety);
    Show({"DBComboBoxFin_Ins"}, !isEU && !isSociety);
    // The address is locked when Changed has filled it from the list; for an EU or unlisted
    // institution the user types it.
    Fields().SetReadOnly({"LEND_AD1", "LEND_AD2", "LEND_AD3"}, !isEU && Institution(row).has_value());
    Show({"SPEC_SAV"}, !isStock && !isEU);
    Show({"ACCNO"}, !isStock);
    Show({"ACC_BAL"}, IsSpecialSavings(row));
    Show({"DIV"}, isStock);
    // With two distributions, dates and certificates are entered for each in the panel.
    Enable({"DAT_REC", "CERT"}, !HasTwo(row));
    Relabel("DAT_REC", row.Logical("SSIA_ACC") ? "Date Account Opened:" : "Date Interest Received:");
    Relabel("TAX_DEDUC", isEU ? "Foreign Withholding Tax" : "Tax Deducted:");
    Fields().SetReadOnly({"TAX_DEDUC"}, !isEU);
  }

  void TotalsAfter(const QString& column, Row& row) override {
    // An EU row is left out, or a change of gross would overwrite the tax typed by the user. For
    // an Irish row, a gross of 250 at 0.20 gives 50.
    if (column == "GROSS" && row.Text("EU_IRL") == "I") row.Set("TAX_DEDUC", TaxOn(row, "GROSS"));
    if (column == "INCOME1") row.Set("TAX1", TaxOn(row, "INCOME1"));
    if (column == "INCOME2") row.Set("TAX2", TaxOn(row, "INCOME2"));
  }

  void Changed(const QString& column, Row& row) override {
    if (column == "LEND_NAM") {
      const auto institution = Institution(row);
      // An institution that isn't listed clears the address, so that the previous one's doesn't
      // stay beside the new name.
      for (const QString line : {"1", "2", "3"})
        row.Set("LEND_AD" + line, institution ? institution->Get("ADDR" + line) : Value());
    }
    if (column == "TAX_DEDUC" && IsEuInterest(row)) foreignTax_ = row.Get("TAX_DEDUC");
    // Say 30 was typed for an EU row with a gross of 200: switching to Irish shows 40 at a rate of
    // 0.20, and switching back brings the 30 again. The line above stores tax only for EU rows, so
    // the 40 doesn't replace it.
    if (column == "EU_IRL") row.Set("TAX_DEDUC", IsEuInterest(row) ? foreignTax_ : TaxOn(row, "GROSS"));
    // These columns decide whether the account is a special savings one and whose age counts.
    // CheckAge may cancel the row; DIV isn't among them, so the step below doesn't run after that.
    if (QStringList{"SPEC_SAV", "LOAN_ST", "EU_IRL", "SELF"}.contains(column)) CheckAge(row);
    if (column == "DIV") {
      const bool hasTwo = row.Text("DIV") == "Y";
      // A new row begins with the end of the year, which isn't the date of a first distribution without one.
      const bool isDateOfNewRow = hasTwo && row.IsEmpty("DIV1") && row.Number("GROSS") == row.Number("INCOME1") &&
                                  row.Date("DAT_REC") == TextToDate(session.TaxYearEndText);
      // The date is a pair apart so that it can be left out. That happens while DIV1 is empty,
      // gross equals INCOME1 (both 0 in a new row) and DAT_REC is still the default; a date the
      // user has entered is passed on.
      FollowTick(row, hasTwo, "INCOME", {{"GROSS", "INCOME"}, {"CERT", "CERT"}},
                 isDateOfNewRow ? ColumnPairs{} : ColumnPairs{{"DAT_REC", "DIV"}});
    }
  }

  void Entered(const QString& column) override {
    // With two distributions the gross is their sum, so entering it leads to the panel where the
    // parts are typed.
    if (column == "GROSS" && HasTwo(tbl1.Current())) OpenPanel(kDistributions);
  }

  void Left(const QString& column) override {
    const double most = session.CurrentLiaPara.SSA_MAX_S;
    // A balance equal to the limit passes; above it the user is sent back to the field.
    if (column != "ACC_BAL" || tbl1.Number("ACC_BAL") <= most) return;
    ShowError("ERROR: for a special savings acount balance cannot exceed" + NumberToText(most));
    Focus("ACC_BAL");
  }

  std::optional<Fault> PanelDone(const QString&, Row& row) override {
    AddUpInterest(row);
    return {};
  }

  std::optional<Fault> Check(const Row& row) override {
    // The typed tax is rounded before the comparison, so that fractions of a cent can't fail it:
    // on a gross of 100 at 0.20, 20.00 passes and 20.01 is refused.
    if (row.Text("EU_IRL") == "E" && RoundToCents(row.Number("TAX_DEDUC")) > TaxOn(row, "GROSS"))
      return Fault{"Tax deducted cannot be greater than gross x standard rate", "TAX_DEDUC"};
    return {};
  }

  void Compute(Row& row) override {
    // Needed because AddUpInterest sets the gross but not the tax, and a change of SPEC_SAV or
    // LOAN_ST can alter the rate with the gross unchanged.
    if (row.Text("EU_IRL") == "I") row.Set("TAX_DEDUC", TaxOn(row, "GROSS"));
  }

 private:
  // DIV alone isn't enough: its tick is hidden for deposits but may still hold Y from when the row
  // was loan stock.
  static bool HasTwo(const Row& row) { return row.Logical("LOAN_ST") && row.Text("DIV") == "Y"; }

  static double TaxOn(const Row& row, const char* column) {
    const TLiaParaRec& year = session.CurrentLiaPara;
    return RoundToCents(row.Number(column) * InterestTaxRate(row, year.STAND_RATE, year.SSA_RATE));
  }

  /// The institution's row in the list of its kind; nothing when it isn't listed.
  std::optional<Row> Institution(const Row& interest) const {
    View list(database, interest.Text("LOAN") == "Building Society" ? "BUILD" : "FININST");
    list.Restrict({{"DESC", interest.Get("LEND_NAM")}});
    list.Open();
    // An empty name counts as not listed, even if the list has a row without a description.
    if (interest.IsEmpty("LEND_NAM") || !list.HasRows()) return {};
    return list.Current();
  }

  void CheckAge(const Row& row) {
    const bool isSpouse = row.Text("SELF") == "Spouse";
    const TMarStatRec& couple = session.CurrentMarStat;
    const bool isAgeKnown = (isSpouse ? couple.SP_DOB : couple.CL_DOB).isValid();
    const int age = isSpouse ? session.SpouseAge : session.ClientAge;
    // An unknown date of birth passes, as the age then means nothing. Someone of 18 is accepted,
    // someone of 17 refused, and the refusal cancels the whole entry, not just the choice that led
    // to it.
    if (!IsSpecialSavings(row) || !isAgeKnown || age >= 18) return;
    ShowError("ERROR : Persons under 18 cannot have a special savings account");
    bbtnCancelClick();
  }

  Value foreignTax_;  // as it was typed: the Irish tax is worked out, and shown in the same field
};
static const FormClass<TFRMIRISHTAXINTEREST> kClass("TFRMIRISHTAXINTEREST");

// The rates are arguments, so the choice can be made without the session.
double InterestTaxRate(const Row& interest, double standardRate, double specialSavingsRate) {
  return IsSpecialSavings(interest) ? specialSavingsRate : standardRate;
}

void AddUpInterest(Row& interest) {
  // One certificate of the two is enough to mark the whole row.
  interest.Set("CERT", interest.Text("CERT1") == "Y" || interest.Text("CERT2") == "Y" ? "Y" : "N");
  // Replaces whatever gross was there: 120 and 80 give 200. TAX_DEDUC is left to the caller.
  interest.Set("GROSS", interest.Number("INCOME1") + interest.Number("INCOME2"));
}
