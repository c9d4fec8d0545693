/*
 * Handles employments, pensions and social welfare income, with their PAYE and PRSI allowances. A
 * row passes through CheckScheduleE and CompleteScheduleE before it is saved; its pension flag is
 * then handed to the benefits in kind of the same employment. Allowances are stored per row and
 * summed per person into MAR_STAT when the window closes, or by RefreshAllowances without a
 * window. Other tables refer to an employment by owner and employer name, so TiedRows decides what
 * may be edited, offered or deleted.
 */
#include "entry/income/schedule_e.h"

#include "common/former_rows.h"
#include "common/session.h"
#include "common/sums.h"
#include "common/tax_years.h"
#include "entry/mar_stat.h"
#include "entry/year_figures.h"
#include "facts/employments.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/data_entry.h"

using namespace categories;
using namespace fields;

static bool IsPaye(const Row& row) { return IsPayeEmployment(row.Text("CATEG")); }
/// The category for pensions that no payroll taxes counts as one here.
static bool IsEmployment(const Row& row) { return IsPaye(row) || IsOutsidePaye(row); }
// Whoever controls the employer as a proprietary director isn't treated as its relative, so the
// question is not put.
static bool CanBeRelated(const Row& row) { return IsEmployment(row) && !IsProprietaryDirectorship(row); }
static bool IsRelated(const Row& row) { return row.Text("REL_FLAG") == "Y"; }
static bool CanBearTax(const Row& row) { return !IsSocialWelfarePayment(row); }
static bool IsNeverPensionable(const Row& row) { return IsSocialWelfarePayment(row) || IsPensionUnderPaye(row); }

// The tests under onlyFor name the rows to which a field applies. What also depends on tied rows
// or on the state of the window is settled in RowShown.
static const EntrySpec kSpec{
    .caption = "Schedule E Income",
    .table = "P_SALPEN",
    .menuColumn = "SCH_E_INC",
    .help = 8001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employer/Source"},
            {"GROSS", "Gross"},
            {"PAY_AMOUNT", "Payment"},
            {"TAX", "Tax"},
            {"PRSI_AMT", "PRSI/Levies"},
            {"P60", "P60"},
        },
    .details =
        {
            Pick("CATEG", "Category:"),
            Pick("SUBCATEG", "Taxable Benefit Type:",
                 {"Old Age Pension", "Retirement Pension", "Survivors Pension", "Orphans Allowance",
                  "Invalidity Pension", "Disability Benefit", "Deserted Wifes Benefit", "Blind Persons Pension",
                  "Social Assist Payment", "Unemployment Benefit", "Pay Related Benefit", "Carers Income"})
                .OrNone(),
            Edit("EMPLOY", "Employer/Source:"),
            Edit("ADDRESS", "Employer Address:"),
            Edit("DESC", "Description Of Office:"),
            Edit("EMPREG", "Employers PAYE Reg. No."),
            Tick("PENSION", "Pensionable Employment"),
            Box("Directorship Details:",
                {
                    Tick("DIRECTOR", "Director"),
                    Edit("SHARE", "% Shareholding:"),
                }),
            Box("Relationship To Employer:",
                {
                    Tick("REL_FLAG", "Related To Employer"),
                    List("REL_NAME", "Relationship:", {"Spouse", "Parent"}),
                    Tick("REL_VAL", "Controlling Director/Sole Trader/Partner"),
                }),
        },
    .amounts =
        {
            Pick("PRSI", "PRSI Class:"),
            Edit("NWEEKS", "Weeks Worked:").Length(2),
            Edit("GROSS", "Gross:"),
            Edit("TAX", "Tax:"),
            Edit("PRSI_AMT", "PRSI:").Length(10),
            Tick("P60", "P60 Received"),
            Edit("PAY_AMOUNT", "Payment Amount:"),
            Edit("DATE_S", "Date Payment Start :"),
            Edit("DATE_E", "Date Payment End :"),
            Box("Other Payments:",
                {
                    Tick("OTH_PAY",
                         "Payments received on Commencement/Cessation of, or change in conditions of an Office or "
                         "Employment or Restrictive Covenants"),
                    List("PAY_TYPE", "Payment Type:",
                         {"Cessation", "Commencement", "Change In Conditions", "Restrictive Covenants"}),
                    Edit("PAY_AMT", "Amount Of Payments:"),
                    Edit("REC_AMT", "Amount Chargeable To Tax:").Length(10),
                    Edit("TSR", "Amount of Top Slicing Relief (TSR) claimed:").Length(10),
                }),
            Tick("RJA", "Revenue Job Assist"),
            Choice("RJA_YEAR", "Year of Claim:", {{"Year 1", 1}, {"Year 2", 2}, {"Year 3", 3}}),
        },
    .onlyFor =
        {
            {IsPaye, {"OTH_PAY"}},
            {HasLumpSum, {"PAY_TYPE", "PAY_AMT", "REC_AMT", "TSR"}},
            {IsEmployment, {"DIRECTOR"}},
            {IsDirectorship, {"SHARE"}},
            {CanBeRelated, {"REL_FLAG"}},
            {IsRelated, {"REL_NAME", "REL_VAL"}},
            {CanBearTax, {"TAX"}},
        },
};

/// The tables of benefits in kind, whose rows belong to the employment with their owner and employer.
struct BenefitTable {
  const char *name, *amount;  // that earns a PAYE allowance
  const char* employer = "EMPLOY";
};
// A null amount keeps loans out of BenefitsInKind, though they still follow the pension flag and
// tie the employment. Loans also name their employer in LEND_NAM, unlike the others.
static const BenefitTable kBenefits[] = {{"P_CAR", "BIK"},
                                         {"P_OTHER", "VALUE"},
                                         {"P_PRE_LO", nullptr, "LEND_NAM"},
                                         {"P_ACCOM", "ACC_BIK"},
                                         {"P_SHARES", "BIK_SHRS"}};

// The link is the employer's name together with the owner, client and year. There is no separate
// key, so two rows with the same name and owner share their benefits.
static OrvoQueryPtr OpenRowsOf(const Row& employment, const char* table, const char* employerColumn = "EMPLOY") {
  return OpenTableRows(table,
                       {{"REF_NO", session.CurrentRefNo},
                        {"YEAR", session.CurrentTaxYear},
                        {"SELF", employment.Get("SELF")},
                        {employerColumn, employment.Get("EMPLOY")}},
                       session.DBConnectStr, true);
}

/// Benefits are pensionable as their employment is.
static void HandPensionOn(const Row& employment) {
  for (const BenefitTable& table : kBenefits) {
    const OrvoQueryPtr benefits = OpenRowsOf(employment, table.name, table.employer);
    for (; !benefits->Eof(); benefits->Next()) {
      // Only rows that differ are written.
      if (benefits->FieldByName("PENSION") == employment.Get("PENSION")) continue;
      benefits->Edit();
      benefits->Set("PENSION", employment.Get("PENSION"));
      benefits->Post();
    }
  }
}

/// Any window has saved or deleted a row since the program began. Until then closing one leaves MAR_STAT alone: looking
/// at a year must not replace the totals by which its return was made.
static bool scheduleEChanged = false;

class TfrmScheduleE : public TfrmDataEntry {
 public:
  TfrmScheduleE() : TfrmDataEntry(kSpec) {}

 protected:
  // The calculations use the year's rates, so these are required before any row is worked on.
  void OpenTables() override { RequireYearRates(); }

  void FieldsMade() override {
    SetItems("PRSI", ItemsOfYear("PRSI_PAR", "PRSI_CLASS"));
    OfferCategories();
  }

  void DefaultAdd(Row& row) override {
    // Forgets the row edited last; otherwise its ties would lock the owner and employer of the new
    // one and shorten its categories.
    tied_ = {};
    OfferCategories();
    // Relies on CategoriesOfYear putting the ordinary PAYE category first in every year.
    row.Set("CATEG", CategoriesOfYear(session.CurrentYR1, false).front().value);
    row.Set("PENSION", "Y");
    for (const char* tick : {"P60", "DIRECTOR", "OTH_PAY", "REL_FLAG", "REL_VAL", "RJA"}) row.Set(tick, "N");
    for (const char* amount : {"TAX", "REC_AMT", "PAY_AMOUNT", "GROSS", "RJA_YEAR"}) row.Set(amount, 0);
    // The tax year 2001 was a short one, so a full year's work has fewer weeks.
    row.Set("NWEEKS", session.CurrentTaxYear == "2001" ? kShortYearWeeks : 52);
    row.Set("SHARE", "0");
  }

  /// What is tied to the employment would lose it if it changed its name or its owner.
  void AfterEdit(Row& row) override {
    // Has to come before the categories are offered, as their list depends on whether
    // superannuation is tied to the row.
    tied_ = FindTiedRows(row);
    OfferCategories();
    // Anything but a "Y" becomes a clear "N" with year 0, so that the tick and the year agree.
    if (row.Text("RJA") != "Y") SetJobAssist(row, 0);
    // There was no tick to take away: should the row become an employment, it begins as a new one does.
    if (IsNeverPensionable(row)) row.Set("PENSION", "Y");
  }

  void RowShown(const Row& row) override;

  void Changed(const QString& column, Row& row) override {
    // A tick starts with year 1 and its removal resets the year to 0. The user can then pick year
    // 2 or 3, which doesn't come through here.
    if (column == "RJA" && !IsSetByWindow()) SetJobAssist(row, row.Text("RJA") == "Y" ? 1 : 0);
  }

  std::optional<Fault> Check(const Row& row) override { return CheckScheduleE(row); }
  // Benefits are summed from their tables each time, since they count towards the PAYE allowance
  // but aren't stored in this row.
  void Compute(Row& row) override { CompleteScheduleE(row, BenefitsInKind(row), session.CurrentLiaPara); }
  void Save() override {
    // The row is posted first, so that the benefits receive the pension flag as it was finally
    // stored.
    tbl1.Post();
    HandPensionOn(tbl1.Current());
    scheduleEChanged = true;
  }

  bool CanDelete() override {
    if (!TfrmDataEntry::CanDelete()) return false;
    // With a second row for the same employment, nothing tied to it loses its owner, so the
    // deletion may go ahead.
    if (FindSecondEntry()) return true;
    const TiedRows tied = FindTiedRows(tbl1.Current());
    // Only the first kind found is named; the user may meet the next one after removing it.
    const char* what = tied.benefits         ? "BIK"
                       : tied.expenses       ? "Expenses"
                       : tied.superannuation ? "Superannuation"
                                             : nullptr;
    if (what) ShowInformation(QString("Record Cannot be Deleted - Associated %1 Entries").arg(what));
    return !what;
  }
  void Delete() override {
    database->Together([this] {
      // Found before the deletion, because the search compares other rows with the current one.
      const std::optional<Row> second = FindSecondEntry();
      tbl1.Delete();
      // The remaining row may have a different pension flag, and from now on the benefits follow
      // that one.
      if (second) HandPensionOn(*second);
    });
    scheduleEChanged = true;
  }

  void StoreTotals() override {
    if (!scheduleEChanged) return;
    // The flag is shared by all windows of this class, so the change may have been made through
    // another one. It is never set back: once something has changed, each later closing stores the
    // totals.
    tbl1.Refresh();
    ChangeMarStat([this](Row& marStat) { SumAllowances(tbl1, session.CurrentLiaPara.PAYE_ALL, marStat); });
  }

 private:
  /// Another row for the current employment, to which what is tied to it then belongs.
  std::optional<Row> FindSecondEntry() {
    for (int i = 0; i < tbl1.RowCount(); ++i) {
      const Row row = tbl1.RowAt(i);
      const auto isSame = [&](const char* column) { return row.Get(column) == tbl1.Get(column); };
      // The other row must itself be an employment; a social welfare payment with the same name
      // can't take over benefits or expenses.
      if (i != tbl1.Position() && isSame("SELF") && isSame("EMPLOY") && IsEmployment(row)) return row;
    }
    return {};
  }

  void OfferCategories() { SetItems("CATEG", CategoriesOfYear(session.CurrentYR1, tied_.superannuation)); }

  // Sets both columns together, with year 0 standing for no claim.
  static void SetJobAssist(Row& row, int year) {
    row.Set("RJA", year ? "Y" : "N");
    row.Set("RJA_YEAR", year);
  }

  TiedRows tied_;  // to the row that is being edited
};
static const FormClass<TfrmScheduleE> kClass("TfrmScheduleE");

// What applies to which row.

/// Only part of these payments is taxable.
static bool IsTaxedInPart(const Row& row) { return IsDisabilityOrUnemploymentBenefit(row); }

void TfrmScheduleE::RowShown(const Row& row) {
  const bool isEmployment = IsEmployment(row), isSocialWelfare = IsSocialWelfarePayment(row);
  // The owner and employer are what the tied rows are found by, so changing either here would cut
  // the link.
  Fields().SetReadOnly({"SELF", "EMPLOY"}, tied_.benefits || tied_.expenses || tied_.superannuation);
  Enable({"SUBCATEG", "DATE_S", "DATE_E"}, isSocialWelfare);
  // For other rows CompleteScheduleE fills in this amount itself.
  Enable({"PAY_AMOUNT"}, IsTaxedInPart(row));
  Enable({"PRSI", "PRSI_AMT", "P60"}, !isSocialWelfare);
  Enable({"DESC"}, IsPaye(row));
  Enable({"NWEEKS"}, isEmployment);
  // While superannuation is tied to the employment, its pension flag can't be changed.
  Enable({"PENSION"}, isEmployment && !tied_.superannuation);
  // The stored flag may say "Y" for a row that isn't an employment; blanking keeps the user from
  // seeing a tick that doesn't apply.
  Blank({"PENSION"}, !isEmployment);
  Enable({"RJA_YEAR"}, row.Text("RJA") == "Y");
}

// The first entry is the default of a new row and must remain the PAYE category. The choices
// change in 2004, when income outside PAYE is divided into employment and pension, and in 2006,
// when annuities are added: without superannuation 2005 has eight categories and 2006 nine.
Items CategoriesOfYear(int yr1, bool hasSuperannuation) {
  const QString paye = yr1 < 2006 ? kPaye : kIrishPaye;
  // An employment with superannuation must not turn into a social welfare payment or other
  // pension, so these are not offered.
  if (hasSuperannuation) {
    if (yr1 < 2004) return {paye, kNonPaye, kFarmPension};
    return {paye, kNonPayeEmployment, kNonPayePension, kPublicSector, kForeignPaye};
  }
  if (yr1 < 2004) return {paye, kSocialWelfare, kOtherPension, kNonPaye, kFarmPension};
  Items items = {paye, kSocialWelfare, kOtherPension};
  if (yr1 >= 2006) items.push_back(kAnnuity);
  items.insert(items.end(), {kNonPayeEmployment, kNonPayePension, kFarmPension, kPublicSector, kForeignPaye});
  return items;
}

// OK.

std::optional<Fault> CheckScheduleE(const Row& row) {
  // The tests run in this order and the first failure is returned, so the user is told of one
  // fault at a time.
  const QString category = row.Text("CATEG");
  // The payment is the whole and GROSS its taxable part: 5,000 paid with 4,000 gross is accepted,
  // and so are equal amounts, but not 4,000 paid with 5,000 gross.
  if (IsTaxedInPart(row) && row.Number("PAY_AMOUNT") < row.Number("GROSS"))
    return Fault{"Gross Amount must not exceed Payment Amount", "GROSS"};
  if (IsSocialWelfarePension(category) && row.IsEmpty("SUBCATEG"))
    return Fault{"Taxable Benefit Type is a Mandatory Field", "SUBCATEG"};
  if (row.IsEmpty("EMPLOY")) return Fault{"Employer/Source is a Mandatory Field", "EMPLOY"};
  if ((IsPayeEmployment(category) || IsNonPayeIncome(category)) && row.IsEmpty("PRSI"))
    return Fault{"PRSI Class is a Mandatory Field", "PRSI"};
  // Both ends are allowed. For anyone but a director the share isn't tested, as it is reset to 0
  // on completion.
  if (row.Text("DIRECTOR") == "Y" && (row.Integer("SHARE") < 0 || row.Integer("SHARE") > 100))
    return Fault{"Valid Shareholding is in the range 0 to 100", "SHARE"};
  return {};
}

/// An employee of the spouse has no PAYE allowance, one of a parent only with enough earnings.
static double AllowanceOfRelative(const Row& row, double allowance, const TLiaParaRec& rates) {
  if (!IsPayeEmployment(row.Text("CATEG")) || row.Text("REL_FLAG") != "Y") return allowance;
  if (row.Text("REL_NAME") == "Spouse") return 0;
  if (row.Text("REL_NAME") != "Parent") return allowance;
  // Earnings equal to the limit are enough.
  if (row.Number("GROSS") < rates.CHLD_PAYE) return 0;
  // A zero here can come from a proprietary directorship, which SetAllowances leaves without PAYE
  // allowance; the parent's employee then gets the full amount. An allowance above zero is kept,
  // even if it is below the maximum.
  return allowance == 0 ? rates.PAYE_ALL : allowance;
}

static void SetAllowances(Row& row, double benefits, const TLiaParaRec& rates) {
  const QString prsi = row.Text("PRSI");
  const double gross = row.Number("GROSS");
  // A class qualifies if an A or an H occurs anywhere in it. Outside PAYE, and for proprietary
  // directors, this allowance stays uncapped by the earnings and there is no PAYE allowance.
  double prsiAllowance = prsi.contains('A') || prsi.contains('H') ? rates.PRSI_ALL : 0, payeAllowance = 0;
  if (!IsOutsidePaye(row) && !IsProprietaryDirectorship(row)) {
    prsiAllowance = MinFloat(prsiAllowance, gross);
    // The PRSI allowance comes off first, so it must already be capped. If the limits are 1,000
    // for PRSI and 2,000 for PAYE, a gross of 1,500 gives 1,000 and 500; a gross of 800 with
    // benefits of 300 gives 800 and 300.
    payeAllowance = MinFloat(gross + benefits - prsiAllowance, rates.PAYE_ALL);
  }
  row.Set("PRSI_ALL", prsiAllowance);
  row.Set("PAYE_ALL", AllowanceOfRelative(row, payeAllowance, rates));
}

void CompleteScheduleE(Row& row, double benefits, const TLiaParaRec& rates) {
  const bool isSocialWelfare = IsSocialWelfarePayment(row);
  if (row.Text("DIRECTOR") != "Y") row.Set("SHARE", "0");
  // Also undoes the "Y" that AfterEdit puts into rows that can't be pensionable, so it never
  // reaches the table for them.
  if (row.Text("PENSION") != "Y" || IsNeverPensionable(row)) row.Set("PENSION", "N");
  // A welfare payment that is taxable in full has a payment equal to its gross amount. For a row
  // that isn't social welfare the column is 0.
  if (!IsTaxedInPart(row)) row.Set("PAY_AMOUNT", isSocialWelfare ? row.Number("GROSS") : 0);
  SetAllowances(row, benefits, rates);
}

// Repeats only the allowance step for each employment of the year, with benefits read afresh, and
// then stores the totals at once. It doesn't depend on scheduleEChanged, so MAR_STAT is updated
// even if no window has saved a row.
void RefreshAllowances() {
  RequireYearRates();
  const OrvoQueryPtr employments = session.TheClientYear().OpenLive("P_SALPEN");
  if (employments->Eof()) return;  // only abroad
  DatabaseAt(session.DBConnectStr)->Together([&] {
    for (; !employments->Eof(); employments->Next()) {
      employments->Edit();
      SetAllowances(employments->LiveRows().Buffer(), BenefitsInKind(employments->Current()), session.CurrentLiaPara);
      employments->Post();
    }
  });
  ChangeMarStat([&](Row& marStat) { SumAllowances(employments->Rows(), session.CurrentLiaPara.PAYE_ALL, marStat); });
}

// Other tables.

void SumAllowances(const RowSet& employments, double payeLimit, Row& marStat) {
  struct Person {
    const char *owner, *prsiClass, *prsiAllowance, *payeAllowance, *hasNoPayeAllowance;
  };
  // PRSI and PAYE are treated differently: for PRSI the single highest allowance counts, for PAYE
  // the sum up to the limit. PAYE allowances of 1,500 and 1,000 with a limit of 2,000 give 2,000.
  for (const Person& person : {Person{"Self", "TCAT", "TALL", "TPALL", "NOT_PAYES"},
                               Person{"Spouse", "SCAT", "SALL", "SPALL", "NOT_PAYESP"}}) {
    QString prsiClass;
    double highest = 0, sum = 0;
    for (int i = 0; i < employments.RowCount(); ++i) {
      const Row row = employments.RowAt(i);
      if (row.Text("SELF") != person.owner) continue;
      sum += row.Number("PAYE_ALL");
      // Comes after the sum, which needs every row of the person. Between equal allowances the
      // first row's class stays, and without any allowance above zero the class is left empty.
      if (row.Number("PRSI_ALL") <= highest) continue;
      highest = row.Number("PRSI_ALL");
      prsiClass = row.Text("PRSI");
    }
    marStat.Set(person.prsiClass, prsiClass);
    marStat.Set(person.prsiAllowance, highest);
    // The mark in MAR_STAT that a person has no PAYE allowance overrides whatever the rows add up
    // to.
    const bool hasAllowance = sum > 0 && !marStat.Logical(person.hasNoPayeAllowance);
    marStat.Set(person.payeAllowance, hasAllowance ? MinFloat(sum, payeLimit) : 0);
  }
}

double BenefitsInKind(const Row& employment) {
  double sum = 0;
  // The rows are already limited to the employment's owner, so "BOTH" adds them all without
  // counting anyone else's.
  for (const BenefitTable& table : kBenefits)
    if (table.amount) sum += SumByOwner(table.amount, OpenRowsOf(employment, table.name, table.employer), "BOTH");
  return sum;
}

TiedRows FindTiedRows(const Row& employment) {
  const auto has = [&](const char* table, const char* employer = "EMPLOY") {
    return OpenRowsOf(employment, table, employer)->RecordCount() > 0;
  };
  // Benefit tables whose section has ended by the selected year are passed over, so rows remaining
  // there neither lock the employment nor prevent its deletion.
  const auto isShown = [](const BenefitTable& table) { return !HasSectionEnded(table.name, session.CurrentYR1); };
  return {
      .benefits = std::ranges::any_of(
          kBenefits, [&](const BenefitTable& table) { return isShown(table) && has(table.name, table.employer); }),
      .expenses = has("PEXPENSE") || has("P_CAPALL"),
      .superannuation = has("SSUP_ANN"),
  };
}
