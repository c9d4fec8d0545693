/*
 * Lets the user enter foreign earnings deductions, one per employment, each with a list of periods
 * abroad, and works out the relief. Compute rewrites the days of each period from its dates,
 * passes them to QualifyingDays and feeds the result to CalcForeignEarningsDeduction. Those
 * calculations touch no table and take the rules of the year as a parameter. A new deduction is
 * posted before the user fills it in, so isNew_ carries from DefaultAdd to Saved or Cancelling
 * whether the row must be deleted on cancel.
 */
#include "entry/reliefs/foreign_earnings.h"

#include "common/employment.h"
#include "common/numbers.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "facts/limits.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Foreign Earnings Deduction",
    .table = "FE_DED",
    .menuColumn = "FE_DED",
    .grid =
        {
            {"SELF", "Self"},
            {"EMPLOYER", "Employer"},
            {"NOQUALDAYS", "Qualifying Days"},
            {"TOTQUALINC", "Specified Income"},
            {"FED", "FED"},
        },
    .details =
        {
            List("EMPLOYER", "Employment :"),
            Note("Please enter all qualifying business periods spent outside of the Republic of Ireland and the UK."),
            Box("Abroad :",
                {
                    RowsOf("FEDEDAYS",
                           {
                               {"DEPDATE", "Departure Date"},
                               {"ARRDATE", "Arrival Date"},
                               {"LOCATION", "Location"},
                               {"QUALDAY", "Days Abroad"},
                           }),
                }),
        },
    .amounts =
        {
            Note("All values must be entered in").Named("Currency"),
            Edit("TOTQUALINC", "Specified Income :"),
            Tick("QUAL", "Were there enough days in a continuous period of 12 months straddling 2 tax years"),
            Edit("NOQUALDAYS", "Qualifying Days :").Decimals(0).ReadOnly(),
            Edit("FED", "FED :").ReadOnly(),
        },
};

/// Each employment has its periods abroad in FEDEDAYS, linked by the number RECID.
class TfrmForEarningDeductions : public TfrmDataEntry {
 public:
  TfrmForEarningDeductions() : TfrmDataEntry(kSpec), periods_(database, "FEDEDAYS") {}

 protected:
  void OpenTables() override {
    periods_.SetMaster(&tbl1, {"RECID"});
    // The list goes by RECID alone, since periods are on file without client and year too.
    periods_.BeforePost = [this] {
      // Compute posts each period again, so an older one without client and year gets them there
      // too.
      for (const char* column : {"REF_NO", "YEAR"}) periods_.Set(column, tbl1.Get(column));
      return true;
    };
    periods_.SetReadOnly(session.DBReadOnly);
    periods_.Open();
    Fields().AddRows("FEDEDAYS", &periods_);
  }

  void FieldsMade() override {
    QStringList employers;
    for (const auto& list : {ListForeignEmployers, ListUKEmployers, ListScheduleEEmployers})
      list(session.TheClientYear(), employers);
    SetItems("EMPLOYER", AsShown(employers));
    Relabel("Currency", "All values must be entered in " + session.CurrentCurrency.CurrencyName);
    // The number of days depends on the year, 67 for 2001 and 90 otherwise, so the wording in
    // kSpec is only a stand-by until the rules are known.
    Relabel("QUAL",
            QString("Were there %1 days in a continuous period of 12 months straddling 2 tax years to qualify for "
                    "relief in %2")
                .arg(rules_.minimumDays)
                .arg(session.CurrentTaxYear));
  }

  /// The row is saved at once, so that periods can be linked to it; Cancel takes both away again.
  void DefaultAdd(Row& row) override {
    // If FE_DED would go on with 7 and FEDEDAYS with 9, the row gets 9, which no left-over period
    // has.
    database->Together([&] {
      // Periods may have outlived their deduction, and would count for the next one with its number.
      row.Set("RECID", std::max(database->NextNumber("FE_DED", "RECID"), database->NextNumber("FEDEDAYS", "RECID")));
      row.Set("QUAL", false);
      tbl1.Post();
    });
    isNew_ = true;
    // The posted row is opened again, so that what the user types goes into that same row.
    tbl1.Edit();
  }

  std::optional<Fault> Check(const Row& row) override {
    // A negative income would pass straight through to FED, as the calculation is capped only from
    // above.
    if (row.Number("TOTQUALINC") < 0) return Fault{"Total Qualyifying Income cannot be less than 0", "TOTQUALINC"};
    return {};
  }

  void Compute(Row& row) override {
    // A period still being typed has to be posted before the loop moves through the rows and edits
    // them.
    if (periods_.IsChanging()) periods_.Post();
    std::vector<int> stays;
    for (periods_.First(); !periods_.Eof(); periods_.Next()) {
      stays.push_back(DaysAbroad(periods_.Date("DEPDATE"), periods_.Date("ARRDATE")));
      periods_.Edit();
      periods_.Set("QUALDAY", stays.back());
      periods_.Post();
    }
    const int days = QualifyingDays(stays, row.Logical("QUAL"), rules_);
    row.Set("NOQUALDAYS", days);
    row.Set("FED", CalcForeignEarningsDeduction(row.Number("TOTQUALINC"), days, rules_));
  }

  void Saved() override { isNew_ = false; }

  // For a deduction that was saved before, only the unfinished period is dropped. For a new one
  // the edit is cancelled first and then the row from DefaultAdd is deleted with its periods; the
  // exchange clears the flag, so this happens once.
  void Cancelling() override {
    if (periods_.IsChanging()) periods_.Cancel();
    if (!std::exchange(isNew_, false)) return;
    tbl1.Cancel();
    Delete();
  }

  // Periods go first: periods_ follows the current row of tbl1, and would no longer find them once
  // that row is gone.
  void Delete() override {
    database->Together([&] {
      while (periods_.HasRows()) periods_.Delete();
      tbl1.Delete();
    });
  }

 private:
  // Read once when the form is made, so the label and the calculation go by the same rules.
  const ForeignEarningsRules rules_ = ForeignEarningsRulesOf(session.CurrentYR1);
  View periods_;
  // True from the early post in DefaultAdd until the row is saved or cancelled.
  bool isNew_ = false;
};
static const FormClass<TfrmForEarningDeductions> kClass("TfrmForEarningDeductions");

// Section 823 TCA 1997.
ForeignEarningsRules ForeignEarningsRulesOf(int yr1) {
  // Years without a rule below keep the defaults of the struct: 90 days, a year of 365 and stays
  // from 11 days.
  ForeignEarningsRules rules{.ceiling = ForeignEarningsLimit(yr1)};
  if (yr1 <= 1999) rules.minimumPeriod = 15;
  // The minimum and the divisor of the deduction shrink together for the short year.
  if (yr1 == 2001) rules.minimumDays = 67, rules.daysOfYear = kShortYearDays;
  return rules;
}

// Neither the day of departure nor that of arrival counts: 1 March to 12 March is 11 days apart
// and gives 10. The same day would give -1, which is raised to 0, as are dates in the wrong order;
// a missing date gives 0 as well.
int DaysAbroad(QDate departure, QDate arrival) {
  return departure.isValid() && arrival.isValid() ? std::max(int(departure.daysTo(arrival)) - 1, 0) : 0;
}

// With a minimum period of 11 and 90 days needed, stays of 12, 10 and 80 give 92, as the 10 is
// dropped. Stays of 12 and 10 leave 12, which is too few and gives 0, or 12 if the minimum was
// reached across years.
int QualifyingDays(const std::vector<int>& stays, bool isReachedAcrossYears, const ForeignEarningsRules& rules) {
  int days = 0;
  for (const int stay : stays) days += stay >= rules.minimumPeriod ? stay : 0;
  days = std::min(days, rules.daysOfYear);
  return isReachedAcrossYears || days >= rules.minimumDays ? days : 0;
}

// An income of 40,000 with 92 days of 365 gives 10,082.19, unless the ceiling is lower.
double CalcForeignEarningsDeduction(double income, int qualifyingDays, const ForeignEarningsRules& rules) {
  return RoundToCents(MinFloat(income * qualifyingDays / rules.daysOfYear, rules.ceiling));
}
