/*
 * Handles relief for medical expenses with two forms, one for years up to 2001 and one from 2002.
 * The older form compares the best single family member with the whole family in CalcMedicalClaim;
 * the newer one adds up fixed lists of columns in AddUpHealthExpenses. On saving, both post their
 * own row and then put the claim into UNREM_TOT through ChangeMarStat, so the result ends up in
 * the same column whichever form was used. The two calculations work only on the row and year they
 * are given.
 */
#include "entry/reliefs/medical_expenses.h"

#include "common/numbers.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "entry/mar_stat.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/data_entry_single.h"

using namespace fields;

// Up to 2001.

static Field FamilyMember(int number) {
  // Columns are numbered by member: member 3 has EXPEN3, REIN3 and RECIPT3. AfterInsert and
  // CalcMedicalClaim build the same names, so a change to the number of members has to be made
  // there and in kUnreimbursed.
  const QString n = QString::number(number);
  return Line("Family Member " + n + ":",
              {Edit("EXPEN" + n).Length(7), Edit("REIN" + n).Length(7), Tick("RECIPT" + n)});
}

// The three options have no column, as they are worked out and not stored. Their names are the
// keys by which RowShown fills them.
static const EntrySpec kUnreimbursed{
    .caption = "Unreimbursed Medical Expenses",
    .table = "REIN_MED",
    .menuColumn = "UN_MED",
    .owner = {.isShown = false},
    .details =
        {
            Table(
                {"Vouched Expenses:", "Reimbursements:", "Receipts On File"},
                {FamilyMember(1), FamilyMember(2), FamilyMember(3), FamilyMember(4), FamilyMember(5), FamilyMember(6)}),
        },
    .amounts =
        {
            Edit("", "Single Option:").Named("Single Option").ReadOnly(),
            Edit("", "Group Option:").Named("Group Option").ReadOnly(),
            Edit("", "Selected Option:").Named("Selected Option").ReadOnly(),
        },
};

class TfrmUnReimbursedMed : public TFrmDataEntrySingle {
 public:
  TfrmUnReimbursedMed() : TFrmDataEntrySingle(kUnreimbursed) {}

 protected:
  // Merely looking at the form leaves no empty claim behind.
  bool MakesRowOnOpening() const override { return false; }

  void AfterInsert(Row& row) override {
    row.Set("SELF", "Self");
    for (int n = 1; n <= 6; ++n) row.Set("RECIPT" + QString::number(n), "N");
  }

  // The amounts are shown without decimals, and IsGroup compares them rounded as well, so the
  // selected option agrees with the figures on screen. When they are equal, the single option is
  // chosen.
  void RowShown(const Row& row) override {
    const MedicalClaim claim = CalcMedicalClaim(session.CurrentYR1, row);
    Fields().Put("Single Option", FormatFixed(claim.single, 0));
    Fields().Put("Group Option", FormatFixed(claim.group, 0));
    Fields().Put("Selected Option", claim.IsGroup() ? "Group Option" : "Single Option");
  }

  // The claim is worked out from the current row before it is posted, and calculated afresh
  // because the row has no column for it.
  void Save() override {
    const double claim = CalcMedicalClaim(session.CurrentYR1, tbl1.Current()).Selected();
    tbl1.Post();
    ChangeMarStat([&](Row& status) { status.Set("UNREM_TOT", claim); });
  }
};
static const FormClass<TfrmUnReimbursedMed> kUnreimbursedClass("TfrmUnReimbursedMed");

// Before 2001 the excess is 100. If two members bear 500 and 300, single is 400 and group is 800 -
// 200 = 600, so the group option wins. If one member alone bears 500, single is 400 and group only
// 300, so the single option wins.
MedicalClaim CalcMedicalClaim(int yr1, const Row& expenses) {
  // Section 469 TCA 1997.
  const double excess = yr1 < 2001 ? 100 : yr1 == 2001 ? 127 * kShortYearShare : 127;
  // The family as a whole bears two excesses, however many members have expenses, so they are
  // taken off at the start. Single starts at 0, which keeps it from going negative.
  MedicalClaim claim{0, -2 * excess};
  for (int member = 1; member <= 6; ++member) {
    const QString n = QString::number(member);
    const double borne = expenses.Number("EXPEN" + n) - expenses.Number("REIN" + n);
    // A member without expenses comes to minus the excess and so never replaces the best so far.
    claim.single = MaxFloat(claim.single, borne - excess);
    // A member reimbursed for more than was spent lowers the group's total.
    claim.group += borne;
  }
  // The floor can be applied only after the loop, since the total starts below 0 and may still
  // rise.
  claim.group = MaxFloat(claim.group, 0);
  return claim;
}

// From 2002.

static const QStringList kExpenses{"SERVICES", "PHYSIO",    "PRESCRIBED", "DIAGNOSTIC", "ORTHOPTIC",  "APPLICANCE",
                                   "DENTAL",   "EDUCATION", "SPEECH",     "HOSPITAL",   "NURSINGHME", "OTHERAMT"};
// An amount field added to kHealth enters the totals only if its column is named here or in
// kExpenses. ANNUALDE is typed in by the user but is deducted just like the sums received.
static const QStringList kDeductions{"SUMPUBLIC", "SUMVHI", "SUMOTHER", "ANNUALDE"};

// The read-only fields are filled by AddUpHealthExpenses. OTHERAMT counts as an expense, while
// OTHER beside it is only its description. Nothing on the nursing home page enters a total; the
// cost of the home is NURSINGHME on the first page.
static const EntrySpec kHealth{
    .caption = "Health Expenses",
    .table = "HEALTHEX",
    .menuColumn = "UN_MED",
    .owner = {.isShown = false},
    .details =
        {
            Pages(
                {
                    Box("EXPENSES",
                        {
                            Edit("SERVICES", "Services of a Practitioner"),
                            Edit("PHYSIO", "Physiotherapy"),
                            Edit("PRESCRIBED", "Prescribed Drugs/Medicines"),
                            Edit("DIAGNOSTIC", "Diagnostic Procedures (X-Ray, etc.)"),
                            Edit("ORTHOPTIC", "Orthoptic or similar treatment"),
                            Edit("APPLICANCE", "Expenses incurred on any medical/surgical/nursing applicance"),
                            Edit("DENTAL", "Qualifying Dental Expenses"),
                            Edit("EDUCATION", "Educational and Psychological Assesment for a dependent child"),
                            Edit("SPEECH", "Speech and Langauge Therapy services for a dependent child"),
                            Edit("HOSPITAL", "Maintenance or treatment in a hospital"),
                            Edit("NURSINGHME", "Maintenance or treatment in an Approved Nursing Home"),
                            Line("Other Qualifying Expenses (insert detail)", {Edit("OTHERAMT"), Edit("OTHER")}),
                        }),
                    Box("DEPENDENTS",
                        {
                            Table({"Name", "Relationship to you"},
                                  {
                                      Line("1", {Edit("NAME1"), Edit("RELATION1")}),
                                      Line("2", {Edit("NAME2"), Edit("RELATION2")}),
                                      Line("3", {Edit("NAME3"), Edit("RELATION3")}),
                                      Line("4", {Edit("NAME4"), Edit("RELATION4")}),
                                  }),
                            Edit("TOTALEXP", "Total Expenses").ReadOnly(),
                            Note("Sums Received or Recevieable in respect of any medical expenses"),
                            Edit("SUMPUBLIC", "(i) From any Public or Local Authority e.g. Health Board"),
                            Edit("SUMVHI", "(ii) Under any policy of insurance e.g. VHI, BUPA"),
                            Edit("SUMOTHER", "(III) Otherwise e.g. Compensation claim"),
                            Edit("ANNUALDE", "Annual Deduction"),
                            Edit("TOTDEDUC", "Total Deduction").ReadOnly(),
                            Edit("RELIEFAMT", "Amount on which relief is claimed").ReadOnly(),
                            Edit("SORT_CODE", "Sort code.:"),
                            Edit("ACCOUNT", "Account No.:"),
                        }),
                    Box("NURSING HOME",
                        {
                            Box("Maintenance or treatment in an approved nursing home",
                                {
                                    Edit("NAME", "Nursing Home Name"),
                                    Memo("ADDRESS1", "Nursing Home Address"),
                                }),
                            Box("Dependent Details",
                                {
                                    Edit("DEPSOURCE", "Dependent Source of Income"),
                                    Edit("ANNUALINC", "Annual Income"),
                                    Edit("REL_DOB", "DOB"),
                                    Edit("REL_PPS", "PPSN"),
                                }),
                        }),
                }),
        },
    .runsAutoMode = false,
};

class TFrmHealthExpenses : public TFrmDataEntrySingle {
 public:
  TFrmHealthExpenses() : TFrmDataEntrySingle(kHealth) {}

 protected:
  bool HasDelete() const override { return true; }

  // Uses the same function as Compute, so the totals on screen and those saved can't differ in
  // method.
  void Totals(Row& row) override { AddUpHealthExpenses(row); }

  // The first fault found is the one reported, so a missing deduction hides a drug expense over
  // the limit.
  std::optional<Fault> Check(const Row& row) override {
    const double deduction = row.Number("ANNUALDE"), drugLimit = session.CurrentAllSched.DRUG_L;
    if (deduction <= 0) return Fault{"Annual Deduction is required", "ANNUALDE"};
    // For 2004 a deduction of 200 is accepted, for 2005 it is refused. Comparing doubles exactly
    // works here, as both whole numbers are held without rounding.
    if (session.CurrentYR1 > 2004 && deduction != 125 && deduction != 250)
      return Fault{"Annual Deduction must be 125 or 250", "ANNUALDE"};
    // Drug expenses equal to the limit pass.
    if (row.Number("PRESCRIBED") > drugLimit)
      return Fault{"Drug expenses cannot be greater than " + FormatFixed(drugLimit), "PRESCRIBED"};
    return {};
  }

  void Compute(Row& row) override { AddUpHealthExpenses(row); }

  // Relies on RELIEFAMT having been brought up to date by Compute, whereas the older form
  // calculates its claim at this point.
  void Save() override {
    const double claim = tbl1.Number("RELIEFAMT");
    tbl1.Post();
    ChangeMarStat([&](Row& status) { status.Set("UNREM_TOT", claim); });
  }

  // The claim in UNREM_TOT is a copy, so it has to be set to 0 along with the deletion, or it
  // would outlive the expenses it came from.
  void Delete() override {
    database->Together([&] {
      ChangeMarStat([](Row& status) { status.Set("UNREM_TOT", 0); });
      tbl1.Delete();
    });
  }

  /// Without a row the flag stays as it is.
  void SetMenuFlag() override {
    if (tbl1.HasRows()) TFrmDataEntrySingle::SetMenuFlag();
  }
};
static const FormClass<TFrmHealthExpenses> kHealthClass("TFrmHealthExpenses");

// Expenses of 1,500.50 with 300 from insurance and an annual deduction of 125 give a TOTDEDUC of
// 425 and a RELIEFAMT of 1,075.50. When the deductions are higher than the expenses, relief is 0.
void AddUpHealthExpenses(Row& row) {
  // Each sum is rounded to cents, so that tiny binary remainders from the adding don't reach the
  // row.
  const auto sum = [&row](const QStringList& columns) {
    double total = 0;
    for (const QString& column : columns) total += row.Number(column);
    return RoundToCents(total);
  };
  const double expenses = sum(kExpenses), deductions = sum(kDeductions);
  row.Set("TOTALEXP", expenses);
  row.Set("TOTDEDUC", deductions);
  // The difference of two rounded amounts can carry such a remainder again, hence the second
  // rounding.
  row.Set("RELIEFAMT", MaxFloat(RoundToCents(expenses - deductions), 0));
}
