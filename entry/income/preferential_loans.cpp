/*
 * Values a loan that an employer gave at a low rate, and holds its data entry window. The loan's
 * type selects one of two specified rates for the year; the benefit is the interest at that rate
 * less what was paid. The window recalculates through SetLoanBenefit both while totals are shown
 * and when the row is completed, so the screen and the stored row follow one formula. Home loans
 * also get a figure for mortgage interest relief and may belong to a first time buyer.
 */
#include "entry/income/preferential_loans.h"

#include "common/session.h"
#include "common/tax_years.h"
#include "entry/employments.h"
#include "facts/employments.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "BIK Preferential Loan",
    .table = "P_PRE_LO",
    .menuColumn = "BIK_LOAN",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"LEND_NAM", "Employment"},
            {"VALUE", "Value Of Loan"},
            {"RATES_INT", "Interest Rate"},
            {"INT_PAID", "Interest Paid"},
            {"INTCERTREC", "Certificate"},
            {"BIK_AMT", "BIK Amount"},
        },
    .details =
        {
            Pick("LEND_NAM", "Employment:"),
            Choice("LO_TYPE", "Loan Type:", {{"Principal Private Residence", "Principal"}, {"Other", "Term Loan"}}),
            Edit("L_AC_NO", "Loan Account Number:"),
            Edit("TAKEN", "Date Of Loan:"),
            Tick("FIRST", "First Time Buyer"),
        },
    .amounts =
        {
            MoneyNote(),
            Edit("N_MNTHS", "Number Of Months:").Length(2),
            Edit("VALUE", "Value Of Loan:"),
            Edit("RATES_INT", "Interest Rate:").Length(5),
            Edit("INT_PAID", "Interest Paid:"),
            Tick("INTCERTREC", "Interest Certificate Recieved"),
            Edit("BIK_AMT", "BIK Amount:").ReadOnly(),
        },
    .before = ShowBikNote,
};

// Anything that isn't a term loan counts as a home loan; there is no third kind.
static bool IsHomeLoan(const Row& loan) { return !IsTermLoan(loan); }

double SpecifiedRate(const Row& loan, const TBikParaRec& rates) {
  return IsHomeLoan(loan) ? rates.RT_PPR : rates.RT_OTH;
}

class TfrmBIKPrefLoan : public BenefitForm {
 public:
  TfrmBIKPrefLoan() : BenefitForm(kSpec, "LEND_NAM") {}

 protected:
  void DefaultAdd(Row& row) override {
    BenefitForm::DefaultAdd(row);
    // This is the stored value of the choice, not its caption "Principal Private Residence".
    row.Set("LO_TYPE", "Principal");
    row.Set("N_MNTHS", MonthsOfYear());
    for (const char* tick : {"FIRST", "INTCERTREC"}) row.Set(tick, "N");
    for (const char* amount : {"VALUE", "RATES_INT", "INT_PAID", "LO_RATE"}) row.Set(amount, 0);
  }

  void RowShown(const Row& row) override {
    BenefitForm::RowShown(row);
    Enable({"TAKEN"}, IsHomeLoan(row));
    const QDate last = session.TaxYearTable[TTaxYearTable::kSelected + 1].END_DATE;
    // The loan must lie in a window of dates: from the first day allowed for the selected year up
    // to the end of the year after it, both included.
    Enable({"FIRST"}, CanBeFirstTimeBuyer(row, session.CurrentYR1) && row.Date("TAKEN") <= last);
  }

  void Totals(Row& row) override { SetLoanBenefit(row, SpecifiedRate(row, session.CurrentBikPara)); }

  std::optional<Fault> Check(const Row& row) override {
    // Faults are collected rather than returned one by one, so the user hears of all of them
    // together.
    std::vector<Fault> faults;
    if (row.IsEmpty("LEND_NAM")) faults.push_back({"Employment is a Mandatory Field", "LEND_NAM"});
    // Rates are kept as fractions and typed as percentages. The rounding removes binary noise:
    // 0.29 * 100 comes out slightly below 29, and a typed 29 would be refused as too high.
    const double rate = RoundHalfUp(SpecifiedRate(row, session.CurrentBikPara) * 100, 6);
    if (row.Number("RATES_INT") > rate)
      faults.push_back({"There is no BIK attached to rates over " + FormatFixed(rate) + " %", "RATES_INT"});
    CheckMonths(row, "N_MNTHS", faults);
    return TellAll(faults);
  }

  void Compute(Row& row) override {
    // The field may be disabled and still hold a "Y" from before the type or date was changed.
    if (!CanBeFirstTimeBuyer(row, session.CurrentYR1)) row.Set("FIRST", "N");
    SetLoanBenefit(row, SpecifiedRate(row, session.CurrentBikPara));
  }
};
static const FormClass<TfrmBIKPrefLoan> kClass("TfrmBIKPrefLoan");

void SetLoanBenefit(Row& loan, double specifiedRate) {
  const double paid = loan.Number("INT_PAID");
  // 100,000 at 0.05 for 12 months is 5,000; with 2,000 paid the benefit is 3,000. For 6 months it
  // would be 500.
  const double benefit = RoundHalfUp(loan.Number("VALUE") * specifiedRate * loan.Number("N_MNTHS") / 12 - paid, 2);
  // Paying more than the specified interest gives no negative benefit: 6,000 paid in that example
  // makes 0.
  loan.Set("BIK_AMT", MaxFloat(benefit, 0));
  // Reads the benefit just stored, so it has to come second. With 2,000 paid and a benefit of
  // 3,000 the interest counted is 5,000; a term loan gets 0.
  loan.Set("MOR_RELF", IsHomeLoan(loan) ? MaxFloat(paid + loan.Number("BIK_AMT"), 0) : 0);
}

bool CanBeFirstTimeBuyer(const Row& loan, int yr1) {
  return IsHomeLoan(loan) && loan.Date("TAKEN") >= FirstDayOfFirstTimeBuyers(yr1);
}
