/*
 * Edits the client's MAR_STAT row, in which marital status, dates, exemptions and credits depend
 * on one another. kSpec lays out the window and TfrmPersonalDetails adds the rules. Changed keeps
 * assessment type, PAYE credits and blind allowance in step while the user types; Check refuses
 * missing or impossible dates, and Refusing then fills in what is known of a change of status;
 * Compute clears outdated entries and works out the allowances. Through all of this, noted_
 * remembers the status and date that the recorded change agreed with, so that a later correction
 * can carry it along.
 */
#include "entry/personal_details.h"

#include "common/family.h"
#include "common/numbers.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "computation/allowances.h"
#include "entry/reliefs/rent_limit.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"
#include "windows/menu_row.h"

using namespace fields;

static const Items kStatuses{"Married", "Single", "Separated", "Single Parent", "Widowed", "Divorced"};
static const Items kAssessments{"Single", "Joint"};
static const Items kExemptions{"Unemployment Assistance", "Farm Assist",
                               "Cert. of Coverage",       "E101",
                               "Ex. from Dept. of S.W.",  "Special Collection System"};
static const QStringList kOfBoth{"Self", "Spouse"};

// The earlier of the two days counts: with a tax year that ended on 31 December 2004, a birth on 5
// January 2005 is too late although that day is past. An invalid date sorts before the valid ones
// in Qt, so a blank date of birth passes and needs a test of its own.
bool IsBornTooLate(QDate born) {
  return born > std::min(QDate::currentDate(), session.TaxYearTable.Selected().END_DATE);
}

/// The column of the day on which the status became what it is; none for a status that has no such day.
static QString DateColumn(const Row& status) {
  // Separated and Divorced share DATE_SEP, so passing from one to the other keeps the date. Single
  // and Single Parent have no column.
  const QString now = status.Text("STAT");
  if (now == "Widowed") return "SP_DOD";
  if (now == "Married") return "DATE_MAR";
  return now == "Separated" || now == "Divorced" ? "DATE_SEP" : "";
}
/// Invalid when it isn't known.
static QDate DateOfStatus(const Row& status) {
  const QString column = DateColumn(status);
  return column.isEmpty() ? QDate() : status.Date(column);
}
static bool IsInTaxYear(QDate date) { return IsInYear(session.TaxYearTable.Selected(), date); }

static bool IsOfCouple(const Row& status) { return HasSpouse(RecordOf<TMarStatRec>(status), session.DBConnectStr); }
static bool IsBlind(const Row& status) { return status.Logical("BLIND"); }
static bool IsBlindCouple(const Row& status) { return IsBlind(status) && IsOfCouple(status); }

// The spouse's figures sit in columns beside the client's, so no owner is shown. From and Until
// limit a part of the window to certain tax years; the Marital Status page starts in 2004, which
// is why Check and Compute treat earlier years differently. In onlyFor, the spouse's certificate
// and guide dog need both the blind tick and a spouse.
static const EntrySpec kSpec{
    .caption = "Personal Details",
    .table = "MAR_STAT",
    .menuColumn = "PER_DETAIL",
    .help = 5001,
    .owner = {.isShown = false},
    .details =
        {
            Line("Marital Status:", {Pick("STAT", "", kStatuses), Pick("TYPE_ASS", "Assessment Type:", kAssessments),
                                     Edit("CL_DOB", "Date of Birth:")}),
            Line("",
                 {
                     Box("Spouse:",
                         {
                             Edit("SP_DOB", "Date of Birth:"),
                             Edit("SP_NAME", "Name:"),
                             Edit("MAIDEN", "Maiden Name:"),
                             Edit("SP_DOD", "Date of Death:"),
                             Edit("SP_RSINO", "Spouse PPS Number if different from Taxpayer:"),
                         }),
                     Box("Marital Details:",
                         {
                             Edit("DATE_MAR", "Date of Marriage:"),
                             Edit("DATE_SEP", "Date of Separation:"),
                             Tick("CLAIM_NO1", "First Claim for Marriage Allowance"),
                             Tick("MAINT_SP", "Wholly maintaining spouse"),
                         }),
                 }),
            Pages(
                {
                    Box("Blind Allowance",
                        {
                            Tick("BLIND", "Eligible for Blind Allowance"),
                            Tick("PMED_CERT", "Client Medical Certificate Received"),
                            Tick("SMED_CERT", "Spouse Medical Certificate Received"),
                            Line("Guide dog:", {Tick("GUIDEDOG_S", "Self"), Tick("GUIDDOG_SP", "Spouse")}),
                            Edit("BLIND_ALLO", "Blind Allowance :").ReadOnly(),
                            Edit("BLIND_CRED", "Blind Credit :").ReadOnly(),
                        }),
                    Box("PRSI Exemption",
                        {
                            Table(kOfBoth,
                                  {
                                      Line("Type of Payment:", {Pick("SEEXEMTYPE", "", kExemptions).OrNone(),
                                                                Pick("SPEXEMTYPE", "", kExemptions).OrNone()}),
                                      Line("From:", {"SEEXEMFROM", "SPEXEMFROM"}),
                                      Line("To:", {"SEEXEMTO", "SPEXEMTO"}),
                                      Line("Claim PRSI Exemption:", {Tick("SECLAIMEXE"), Tick("SPCLAIMEXE")}),
                                      Line("Claim Levy Exemption:", {Tick("SECLAIMLEV"), Tick("SPCLAIMLEV")}),
                                      Line("State Reason:", {"LEVY_S", "LEVY_SP"}),
                                  }),
                        }),
                    Box("Settings",
                        {
                            Table(
                                kOfBoth,
                                {
                                    Line("Medical  Card Holder:", {Tick("S_MEDHOLD"), Tick("SP_MEDHOLD")}),
                                    Line("In receipt of Unemployment Assistance:", {Tick("UAS"), Tick("UASP")})
                                        .Until(2004),
                                    Line("Not Domiciled in State:", {Tick("S_INSTATE"), Tick("SP_INSTATE")}),
                                    Line(
                                        "Irish Citizen Not Ordinarily Resident in State:",
                                        {Tick("S_NSTAT"), Tick("SP_NSTAT")}),
                                    Line(
                                        "Permanently Incapacitated by Reason of Physical or Mental Infirmity:",
                                        {Tick("S_INC"), Tick("SP_INC")}),
                                    Line("Exclude Marginal Relief", {Tick("EXCL_MARG")}),
                                    Line("Non-Resident:", {Tick("NONRES_S"), Tick("NONRES_SP")}),
                                    Line("Exclude PAYE Credit", {Tick("NOT_PAYES"), Tick("NOT_PAYESP")}),
                                    Line("Exclude Personal Credit", {Tick("NO_CRED")}),
                                    Line("Claiming Split-Year Treatment:", {Tick("SPLITYRS"), Tick("SPLITYRSP")}),
                                }),
                        }),
                    Box("Home Carer",
                        {
                            Choice("DEPPERSON", "A Dependent Person :",
                                   {{"Resides with You", 0},
                                    {"Resides within 2 kilometers of your home", 1},
                                    {"Neither", 2}}),
                            Edit("HCARE", "Prior Year credit :"),
                            Note("Please enter prior year Home Carer Allowance equivalent in euro and adjusted for the "
                                 "short tax year.\nIn order to make a claim under s.466A (7) TCA 1997"),
                        })
                        .Until(2004),
                    Box("Allowance Adjustment",
                        {
                            Note("Please Enter Amount of Decrease/Increase"),
                            Edit("ALL_ADJ", "AdJustment to Personal Allowances"),
                            Edit("TCR_ADJ", "AdJustment to Personal Tax Credits"),
                            Table(
                                kOfBoth,
                                {
                                    Line("PAYE Tax refunded : (for this tax year)", {"REPAIDSE", "REPAIDSP"}),
                                    Line(
                                        "PAYE Tax underpaid : (amount collected by reducing your tax credits)",
                                        {"UNDERPAYSE", "UNDERPAYSP"}),
                                }),
                        }),
                    Box("Marital Status",
                        {
                            Tick("MARTIALCHA", "A change in marital circumstances occurred within the tax year."),
                            Edit("DNEWSTATUS", "Date Of new Status:"),
                            Pick("PRESTATUS", "Select Previous Marital Status:", kStatuses),
                            Pick("PREVASSES", "Previous Assesment Type :", kAssessments),
                            Tick("WERE_ASSES", "Indicate if you were the assesable spouse"),
                        })
                        .From(2004),
                    Box("Allowances", {Memo("ALLOW", "Further details for Allowances")}),
                    Box("Bank Details", {Edit("SORT_CODE", "Sort Code:"), Edit("ACCOUNT", "Account No:")}),
                }),
        },
    .onlyFor =
        {
            {IsOfCouple, kTicksOfSpouse},
            {IsBlind, {"PMED_CERT", "GUIDEDOG_S"}},
            {IsBlindCouple, {"SMED_CERT", "GUIDDOG_SP"}},
        },
};

// Names the control of one fault in Check, by which Refusing recognises it. Another fault on the
// same control would set off the same filling in.
static const QString kStatusBefore = "PRESTATUS";

class TfrmPersonalDetails : public TFrmDataEntrySingle {
 public:
  TfrmPersonalDetails() : TFrmDataEntrySingle(kSpec) {}

 protected:
  // Takes down the state of the row before the user changes it. hasNumberOnFile_ is fixed here so
  // that emptying SP_RSINO doesn't lock the field, and noted_ is reset so that nothing stays from
  // an earlier edit.
  void AfterEdit(Row& row) override {
    if (row.IsEmpty("DEPPERSON")) row.Set("DEPPERSON", 2);
    hasNumberOnFile_ = !row.IsEmpty("SP_RSINO");
    assessment_ = row.Text("STAT") == "Married" ? row.Text("TYPE_ASS") : "Single";
    noted_ = {};
    NoteStatus(row);
  }

  void RowShown(const Row& row) override {
    const QString status = row.Text("STAT");
    const bool isMarried = status == "Married", isWidowed = status == "Widowed";
    const bool isApart = status == "Separated" || status == "Divorced";
    const bool hasSpouse = IsOfCouple(row);
    Enable({"TYPE_ASS"}, isMarried);
    Enable({"SP_DOB", "SP_NAME", "DATE_MAR"}, isMarried || isWidowed || isApart);
    Enable({"CLAIM_NO1", "MAIDEN", "NOT_PAYESP"}, hasSpouse);
    Enable({"SP_RSINO"}, hasSpouse || hasNumberOnFile_);  // returns name a late spouse
    Enable({"SP_DOD"}, isWidowed);
    Enable({"DATE_SEP", "MAINT_SP"}, isApart);

    if (session.CurrentYR1 <= 1997) Enable({"GUIDEDOG_S", "GUIDDOG_SP"}, false);
    Enable({"TCR_ADJ"}, session.CurrentYR1 > 1998);
  }

  void Changed(const QString& column, Row& row) override {
    // Either date may just have been typed, so they are compared after each change. Once they have
    // agreed, noted_ keeps that date even when one of them is corrected.
    NoteStatus(row);
    const bool isMarried = row.Text("STAT") == "Married";
    if (column == "TYPE_ASS" && isMarried) assessment_ = row.Text("TYPE_ASS");
    // Married and Joint, then Single, gives Single; back on Married, assessment_ restores Joint.
    // Passing over other statuses in the list thus loses nothing.
    if (column == "STAT") row.Set("TYPE_ASS", isMarried ? assessment_ : "Single");
    if (column == "NOT_PAYES") ExcludePaye(row, column, {"UKALL_S", "OCALL_S", "TPALL"});
    if (column == "NOT_PAYESP") ExcludePaye(row, column, {"UKALL_SP", "OCALL_SP", "SPALL"});
    // STAT and SP_DOD belong here because the spouse's certificate and guide dog count only while
    // there is a spouse.
    static const QStringList kBlind{"STAT", "SP_DOD", "BLIND", "PMED_CERT", "SMED_CERT", "GUIDEDOG_S", "GUIDDOG_SP"};
    if (kBlind.contains(column)) ClaimBlindAllowance(row);
  }

  // The first test that fails ends the check, so later ones can rely on it: when DateOfStatus is
  // read, a widowed client has a date of death.
  std::optional<Fault> Check(const Row& row) override {
    const QString status = row.Text("STAT");
    if (row.IsEmpty("CL_DOB")) return Fault{"Date of Birth is a Mandatory Field", "CL_DOB"};
    if (status == "Married" && row.IsEmpty("SP_DOB"))
      return Fault{"Spouse Date of Birth is a Mandatory Field", "SP_DOB"};
    // Limited to the statuses with a date of their own, the same for which RowShown opens SP_DOB.
    // For Single the field is locked, and the user couldn't correct a wrong date left in it.
    if (!DateColumn(row).isEmpty() && IsBornTooLate(row.Date("SP_DOB")))
      return Fault{"Spouse Date Of birth cannot be in the future", "SP_DOB"};
    if (IsBornTooLate(row.Date("CL_DOB"))) return Fault{"Date Of birth cannot be in the future", "CL_DOB"};
    if (status == "Widowed" && row.IsEmpty("SP_DOD"))
      return Fault{"Date Of spouse's death cannot be blank if status is widowed", "SP_DOD"};
    const QDate began = DateOfStatus(row);
    if (began > session.TaxYearTable.Selected().END_DATE)
      return Fault{QString("Marital Status began on %1, after the end of the tax year").arg(DateToText(began)),
                   DateColumn(row)};

    // The change to another status is another change.
    const bool isOfOldStatus = HasOutdatedChange(row) && row.Text("STAT") != noted_.status;
    // Say a marriage of 10 May 2005 is recorded as the change, and the status then becomes
    // Separated from 20 August. noted_ still holds Married and 10 May, so the record is of the old
    // status and the user is asked again. Had only the marriage been corrected to 12 May, the
    // status would agree, and Compute would move the date without asking.
    const bool isTold = row.Logical("MARTIALCHA") && !row.IsEmpty("DNEWSTATUS") && !isOfOldStatus;
    if (session.CurrentYR1 < 2004 || isTold || !IsInTaxYear(began)) return {};
    return Fault{
        "Marital Status has changed during the tax year, you must also enter the details into the Marital Status area.",
        kStatusBefore};
  }

  // Fills in the tick, the date and Married as the status before, except for a new marriage, whose
  // previous status only the user knows. Old entries go first if the change was unticked or is
  // outdated; that has to be asked before DNEWSTATUS is overwritten, because HasOutdatedChange
  // compares it. With tick and date set, the next Check takes the change as told.
  void Refusing(const Fault& fault, Row& row) override {
    if (fault.control != kStatusBefore) return;
    if (!row.Logical("MARTIALCHA") || HasOutdatedChange(row)) ForgetChange(row);
    row.Set("MARTIALCHA", true);
    row.Set("DNEWSTATUS", DateOfStatus(row));
    if (row.Text("STAT") != "Married") row.Set(kStatusBefore, "Married");
  }

  void Compute(Row& row) override {
    const QString status = row.Text("STAT");
    // The change follows its corrected date. If that falls outside the tax year the tick goes, and
    // the step after this one then drops the rest of the change, so it has to come second.
    if (HasOutdatedChange(row)) {
      const QDate date = DateOfStatus(row);
      row.Set("MARTIALCHA", IsInTaxYear(date));
      row.Set("DNEWSTATUS", date);
    }
    if (!row.Logical("MARTIALCHA")) ForgetChange(row);
    // The columns cleared here are never the one that DateColumn names for the status, so
    // DateOfStatus still finds its date below.
    row.Clear(status == "Married" ? "DATE_SEP" : "DATE_MAR");
    if (status != "Widowed") row.Clear("SP_DOD");
    // Before 2004 the window has no page for the change, so Check lets it pass and the user is
    // sent to another screen.
    if (session.CurrentYR1 < 2004 && IsInTaxYear(DateOfStatus(row)))
      ShowMessage(
          "Marital Status has changed during the tax year, you must also enter the details into the ROS data screen.");

    const TAllSchedRec& limits = session.CurrentAllSched;
    const auto person = RecordOf<TMarStatRec>(row);
    ClaimBlindAllowance(row);
    row.Set("AGE_ALLOW", CalcAgeAllowance(person, limits));
    // RENT_ALLOW is the lower of the limit and PREVIOUS: a limit of 2,000 gives 1,500 against
    // 1,500, and 2,000 against 2,600.
    const double rentLimit = RentLimit(GetMaritalStatus(person), CalcClientAge(person, limits),
                                       CalcSpouseAge(person, limits), person.SPPAY, limits);
    row.Set("RENT_ALLOW", MinFloat(rentLimit, row.Number("PREVIOUS")));
  }

  // CL_DOB decides because Check demands it whatever the status.
  void SetMenuFlag() override { SetMenuIndicator(spec.menuColumn, tbl1.IsEmpty("CL_DOB") ? 1 : 2); }

 private:
  /// By the ticks that OK would keep. The others stay until then: the status may only have been passed over.
  void ClaimBlindAllowance(Row& row) {
    // BarColumns works on a copy, and only the two amounts come back. On the row itself, the
    // spouse's ticks would be lost as soon as the user passed over Single in the list.
    Row kept = row;
    BarColumns(kept);
    CalcBlindAllowance(kept, session.CurrentAllSched);
    for (const char* amount : {"BLIND_ALLO", "BLIND_CRED"}) row.Set(amount, kept.Get(amount));
  }

  /// A change that has the date of the status goes with it. One with a date of its own is the user's.
  void NoteStatus(const Row& row) {
    // Two blank dates are equal too and leave an invalid date in noted_, which is why
    // HasOutdatedChange asks for a valid one.
    if (row.Date("DNEWSTATUS") == DateOfStatus(row)) noted_ = {row.Text("STAT"), DateOfStatus(row)};
  }
  /// Status or date were put right since.
  bool HasOutdatedChange(const Row& row) const {
    return row.Logical("MARTIALCHA") && noted_.date.isValid() && row.Date("DNEWSTATUS") == noted_.date &&
           DateOfStatus(row) != noted_.date;
  }

  static void ForgetChange(Row& row) {
    // MARTIALCHA is left to the caller: in Compute it is already off, and Refusing turns it on
    // afterwards.
    for (const char* column : {"DNEWSTATUS", "PRESTATUS", "PREVASSES"}) row.Clear(column);
    row.Set("WERE_ASSES", false);
  }

  /// The credit was worked out by the windows of the employments, and only they can bring it back.
  static void ExcludePaye(Row& row, const QString& tick, const QStringList& credits) {
    // Ticking sets the credits to 0 at once. Taking the tick away leaves them as they are and
    // tells the user where to work them out again.
    if (!row.Logical(tick))
      return ShowMessage(
          "The PAYE Credit is calculated in the Schedule E / Foreign & UK Employment screens. Edit these "
          "screens to re-calculate the PAYE credit.");
    for (const QString& credit : credits) row.Set(credit, 0);
  }

  struct {
    QString status;
    QDate date;
  } noted_;  // when the change last had the date of the status
  bool hasNumberOnFile_ = false;
  QString assessment_;  // of the marriage, while another status is chosen
};
static const FormClass<TfrmPersonalDetails> kClass("TfrmPersonalDetails");
