/*
 * Form for company distributions stored in P_MAN_CO, built on DividendEntry, with the arithmetic
 * and checks in free functions that work on a bare row. A row holds one distribution in NETAMOUNT,
 * TAX_CREDIT and GROSS or, when DIV is Y, up to four in numbered columns, with the plain ones as
 * totals. Edited amounts pass through TotalsAfter to GrossUpDistributions; finishing the panel
 * checks the dates before doing the same. ClassifyDistribution copies and sums the gross amounts
 * as it finds them, so they have to be worked out before it runs.
 */
#include "entry/income/schedule_f.h"

#include "common/session.h"
#include "entry/distributions.h"
#include "platform/forms/registry.h"

using namespace fields;

// These texts are offered in the TYPE list and also compared with the stored column, so rewording
// one would leave rows saved with the old text outside the rules below.
static const QString kOther = "Other", kPatentRoyalty = "Patent Royalty", kExport = "Export Sales",
                     kShannon = "Shannon";

// The lines match by position the names of totals that kSpec passes to DistributionLines, so both
// lists have to change together.
static const DividendColumns kColumns{
    .company = "COMPANY",
    .date = "DAT_D",
    .net = "NETAMOUNT",
    .lines =
        {
            Edit("DIV", "Distribution Date"),
            Edit("NO_SHARES", "Shares").Decimals(0),
            Edit("NETAMOUNT", "Net Amount"),
            Edit("TAX", "Tax Credit"),
            Edit("GROSS", "Gross Amount").ReadOnly(),
        },
    .panel = "Distributions",
};

// EXTYPE is shown under two read-only choices that share its value A or B: AfterInsert starts it
// at A, and ClassifyDistribution sets it from the type.
static const EntrySpec kSpec{
    .caption = "Schedule F Income",
    .table = "P_MAN_CO",
    .menuColumn = "SCH_F",
    .help = 12001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COMPANY", "Company"},
            {"TYPE", "Distribution Type"},
            {"SHARETYPE", "Share Type"},
            {"GROSS", "Gross"},
            {"TAX_CREDIT", "Tax Credit"},
            {"COUN", "Counterfoil "},
        },
    .details =
        {
            List("COMPANY", "Company:"),
            Pick("TYPE", "Distribution Type:",
                 {
                     "Shares in Lieu of Dividends",
                     "Manufacturing - 1982 Prof. Shar.",
                     "Manufacturing - Other",
                     kExport,
                     kShannon,
                     kPatentRoyalty,
                     kOther,
                 }),
            List("SHARETYPE", "Share Type:"),
            Tick("DIV", "More Than One Distribution"),
            Edit("DAT_D", "Date Of Distribution:"),
            Edit("NO_SHARES", "Number Of Shares:").Decimals(0),
            Choice("EXTYPE",
                   "Rules:", {{"Pre 29/01/1992 : Existing Rules", "A"}, {"Post 28/01/1992 : Transitional Rules", "B"}})
                .ReadOnly(),
            Choice("EXTYPE", "Relief:", {{"Pre 29/01/92 : Relief", "A"}, {"Post 28/01/92 : No Relief", "B"}})
                .ReadOnly(),
        },
    .amounts =
        {
            Tick("DWT_NOTAP", "DWT Not Applicable"),
            Edit("NETAMOUNT", "Net Amount:"),
            Edit("TAX_CREDIT", "Tax Credit:"),
            Edit("GROSS", "Gross:").ReadOnly(),
            Tick("COUN", "Counterfoil On File"),
            Tick("ELIGIBLE", "Distribution Re. Eligible Shares"),
            Tick("PUBL_COMP", "From Public Liability Company"),
            Note("For information on share in lieu of dividend/reorganisation and re-structuring ot shares etc... "
                 "Please "
                 "refer to the notes in FT Interactive Information screen in the maintenance section."),
        },
    .panels =
        {
            {
                kColumns.panel,
                {DistributionLines(kColumns.lines, {"", "", "NETAMOUNT", "TAX_CREDIT", "GROSS"})},
                "COUN",
            },
        },
};

class TfrmScheduleF : public DividendEntry {
 public:
  TfrmScheduleF() : DividendEntry(kSpec, kColumns) {}

 protected:
  void FormCreate() override {
    // Tested before the base class sets up the form, because a rate of zero would quietly give no
    // tax and a gross equal to the net.
    if (standardRate_ <= 0)
      throw std::runtime_error(("There are no tax rates on file for " + session.CurrentTaxYear).toStdString());
    DividendEntry::FormCreate();
  }

  void AfterInsert(Row& row) override {
    row.Set("SHARETYPE", "Ordinary");
    row.Set("DWT_NOTAP", false);
    // These ticks hold Y or N as text, unlike the logical DWT_NOTAP, so they are compared as text
    // elsewhere.
    for (const char* tick : {"ELIGIBLE", "PUBL_COMP", "COUN", "DIV"}) row.Set(tick, "N");
    row.Set("NO_SHARES", 0);
    row.Set("EXTYPE", "A");
  }

  void RowShown(const Row& row) override {
    const QString type = row.Text("TYPE");
    const bool isOnlyOne = row.Text("DIV") != "Y", hasDwt = session.CurrentYR1 >= 1999;
    // Tax can be typed exactly where GrossUpDistributions leaves it alone: before 1999, or with
    // DWT_NOTAP ticked. If the two conditions drifted apart, typed tax would be overwritten, or a
    // locked field would stay without a figure.
    const bool typesTax = !hasDwt || row.Logical("DWT_NOTAP");
    Enable({"ELIGIBLE"}, type == kPatentRoyalty);
    Enable({"PUBL_COMP"}, type == kExport || type == kShannon);
    Enable({"DWT_NOTAP"}, hasDwt);
    Enable({"DAT_D", "NO_SHARES", "GROSS"}, isOnlyOne);
    Enable({"TAX_CREDIT"}, isOnlyOne && typesTax);
    Enable({"TAX1", "TAX2", "TAX3", "TAX4"}, typesTax);
    Enable({"Totals:"});
  }

  void TotalsAfter(const QString& column, Row& row) override {
    if (column == "DWT_NOTAP" && row.Logical("DWT_NOTAP")) {  // until then they were worked out
      for (const char* tax : {"TAX_CREDIT", "TAX1", "TAX2", "TAX3", "TAX4"}) row.Set(tax, 0);
    }
    // An amount counts only when it belongs to the form of entry in use, as told by DIV. A change
    // of DWT_NOTAP recalculates either way: when ticked, the taxes have just been zeroed, so gross
    // falls back to net.
    const bool isOfThese = IsOfDistribution(column) == (row.Text("DIV") == "Y");
    if (column == "DWT_NOTAP" || (isOfThese && (column.startsWith("NETAMOUNT") || column.startsWith("TAX"))))
      GrossUpDistributions(row, session.CurrentYR1, standardRate_);
  }

  // EURO is taken as the gross dividend per share: 0.10 on 1000 shares at a rate of 0.20 gives a
  // net of 80, which GrossUpDistributions turns back into tax 20 and gross 100.
  double NetOf(const Row& dividend, double shares) const override {
    return dividend.Number("EURO") * (1 - standardRate_) * shares;
  }

  void Fill(Row& row, const Row& dividend, const QString& number) override {
    if (number.isEmpty()) row.Set("TAX_CREDIT", 0);  // what was typed belonged to another dividend
    DividendEntry::Fill(row, dividend, number);
  }

  std::optional<Fault> PanelDone(const QString&, Row& row) override {
    // A fault returns before anything is recalculated, so the totals change only once the dates
    // pass.
    if (const auto fault = CheckDistributionDates(row)) return fault;
    GrossUpDistributions(row, session.CurrentYR1, standardRate_);
    return {};
  }
  std::optional<Fault> Check(const Row& row) override { return CheckScheduleF(row); }
  void Compute(Row& row) override { ClassifyDistribution(row); }

 private:
  // Copied when the form is constructed, while CurrentYR1 is read at each use, so the two agree
  // only as long as the form's tax year stays current.
  const double standardRate_ = session.CurrentLiaPara.STAND_RATE;
};
static const FormClass<TfrmScheduleF> kClass("TfrmScheduleF");

void GrossUpDistributions(Row& row, int yr1, double standardRate) {
  const auto grossUp = [&](const QString& net, const QString& tax, const QString& gross) {
    // Net is what remains after tax, hence the division: net 80 at 0.20 gives 80 * 0.20 / 0.80 =
    // 20. The rate must stay below 1. In the other cases the tax already in the row is kept and
    // only the gross follows.
    if (yr1 > 1998 && !row.Logical("DWT_NOTAP"))
      row.Set(tax, RoundHalfUp(row.Number(net) * standardRate / (1 - standardRate), 2));
    row.Set(gross, row.Number(net) + row.Number(tax));
  };
  if (row.Text("DIV") != "Y") return grossUp("NETAMOUNT", "TAX_CREDIT", "GROSS");
  for (const char* number : {"1", "2", "3", "4"})
    grossUp(QString("NETAMOUNT") + number, QString("TAX") + number, QString("GROSS") + number);
  // Totals add up the rounded lines instead of taxing the total again: four nets of 10.01 at 0.20
  // give 4 * 2.50 = 10.00, where 40.04 taxed at once would give 10.01. The numbered tax columns
  // start with TAX, but their total is TAX_CREDIT.
  row.Set("NETAMOUNT", SumOfDistributions(row, "NETAMOUNT"));
  row.Set("TAX_CREDIT", SumOfDistributions(row, "TAX"));
  row.Set("GROSS", row.Number("NETAMOUNT") + row.Number("TAX_CREDIT"));
}

// The first date still belongs to the old rules, so 28/01/1992 is refused and 29/01/1992 accepted.
// The second already belongs to the new period, so 03/12/1997 counts as since.
static const QDate kLastOfOldRules(1992, 1, 28), kNewCredit(1997, 12, 3);

std::optional<Fault> CheckScheduleF(const Row& row) {
  if (row.IsEmpty("COMPANY")) return Fault{"Company Name is a Mandatory Field", "COMPANY"};
  if (row.IsEmpty("TYPE")) return Fault{"Distribution Type is a Mandatory Field", "TYPE"};
  // With several distributions the plain date isn't used, and PanelDone checks the numbered ones.
  // The type Other needs no date here.
  if (row.Text("DIV") == "Y" || row.Text("TYPE") == kOther) return {};
  if (row.IsEmpty("DAT_D")) return Fault{"'' is not a valid date", "DAT_D"};
  if (row.Date("DAT_D") <= kLastOfOldRules) return Fault{"Distribution Date must be later than 28/01/1992", "DAT_D"};
  return {};
}

std::optional<Fault> CheckDistributionDates(const Row& row) {
  for (const char* date : {"DIV1", "DIV2", "DIV3", "DIV4"}) {
    // An empty date passes, because fewer than four distributions may be filled in.
    if (row.Text("TYPE") != kOther && !row.IsEmpty(date) && row.Date(date) <= kLastOfOldRules)
      return Fault{"Distribution Date must be later than 28/01/1992", date};
  }
  return {};
}

void ClassifyDistribution(Row& row) {
  const bool isOther = row.Text("TYPE") == kOther;
  row.Set("EXTYPE", isOther ? "A" : "B");
  // Copying the single distribution into the first numbered set lets the sums below read the same
  // columns whatever DIV says. The amounts of the other three are zeroed, so leftovers from a time
  // when DIV was Y can't be counted. Tax is copied apart because its plain column has another
  // name.
  if (row.Text("DIV") != "Y") {  // the first of the four is then the only one
    row.Set("DIV1", row.Get("DAT_D"));
    row.Set("TAX1", row.Get("TAX_CREDIT"));
    for (const QString column : {"NO_SHARES", "NETAMOUNT", "GROSS"}) row.Set(column + "1", row.Get(column));
    for (const QString column : {"NO_SHARES", "NETAMOUNT", "TAX", "GROSS"}) {
      for (const char* number : {"2", "3", "4"}) row.Set(column + number, 0);
    }
  }
  double before = 0, since = 0;
  for (const char* number : {"1", "2", "3", "4"}) {
    // A line without a date therefore falls into the earlier sum.
    const bool isSince = row.Date(QString("DIV") + number) >= kNewCredit;  // not without a date
    (isSince ? since : before) += row.Number(QString("GROSS") + number);
  }
  // For the type Other, a gross of 100 on 02/12/1997 and 50 on 03/12/1997 give GROSS_B 100 and
  // GROSS_A 50. Other types get zero in both.
  row.Set("GROSS_A", isOther ? since : 0);
  row.Set("GROSS_B", isOther ? before : 0);
}
