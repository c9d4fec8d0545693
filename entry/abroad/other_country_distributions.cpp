/*
 * Enters distributions from companies abroad, either as one payment in the unnumbered columns or
 * as up to four in columns numbered 1 to 4, with their totals in the unnumbered ones. Up to 2003
 * the gross follows net plus foreign tax; from 2004 a gross that was typed stays, and two sets
 * remember which ones were. Compute limits the foreign tax where that applies, after which the row
 * no longer holds what was withheld; the next edit recovers it as gross less net.
 */
#include "entry/abroad/other_country_distributions.h"

#include "common/session.h"
#include "entry/abroad/other_country.h"
#include "entry/distributions.h"
#include "platform/forms/registry.h"

using namespace fields;

static const QString kPanel = "Other Countries Dividends";

// The panel is built from this list and Clicked empties a distribution by it, so a column added
// here reaches both. It has to stand above kSpec, which copies from it while the file's statics
// are initialized in order.
static const FieldList kLines{
    Edit("DIV", "Date"),
    Edit("NO_SHARES", "No. of Shares").Decimals(0),
    Edit("NETT", "Net"),
    Edit("FTAX", "Foreign Tax"),
    Edit("GROSS", "Gross"),
    Edit("ITAX", "Irish Tax"),
    Edit("EFFRATE", "Effective Rate").Length(3).Until(2003),
};

static const EntrySpec kSpec{
    .caption = "Case III/IV Other Countries Distributions",
    .table = "P_OC_DIS",
    .menuColumn = "FOR_DIS",
    .help = 32001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"NAME", "Name of Company"},
            {"NETT", "Net"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
            {"GROSS", "Gross"},
        },
    .details = WithCountry({
        Edit("NAME", "Name of Company:"),
        Edit("SHARETYPE", "Type of Shares:"),
        Choice("SOURCE", "Type:", {{"Canadian", "C"}, {"U.S.", "U"}, {"Other", "O"}}).From(2005),
        Tick("DIV", "More Than 1 Distribution"),
        Edit("NO_SHARES", "Number of Shares:").Decimals(0),
        Edit("DATE", "Date of Distributions:"),
        Line("Effective Rate:", {Edit("EFFRATE").Length(3), Note("%")}).Until(2003),
    }),
    .amounts =
        {
            Edit("NETT", "Net:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("GROSS", "Gross:"),
            Edit("ITAX", "Irish Tax €:"),
            Edit("EFFTAXCRED", "Effective Tax Credit:").ReadOnly().Until(2003),
            Tick("LIMIT", "Limit Tax Credit to 15%"),
            Tick("COUN_REC", "Counterfoil Received"),
        },
    .panels = {{kPanel, {DistributionLines(kLines)}}},
};

/// What was received with the tax on it; `number` is that of one of the four.
static double GrossOf(const Row& row, const QString& number) {
  // An empty number reads the unnumbered columns; "1" with NETT1 85 and FTAX1 15 gives 100.
  return RoundToCents(row.Number("NETT" + number) + row.Number("FTAX" + number));
}

/// Treaties fix the tax that Canada and the U.S. withhold.
static bool HasFixedTax(const Row& row) { return row.Text("SOURCE") == "C" || row.Text("SOURCE") == "U"; }

/// What was withheld, where the net says it: the limit takes its place in the row.
static std::optional<double> WithheldTax(const Row& row) {
  // Only the unnumbered columns are read: gross 100 and net 80 give 20. A net of 0 or one above
  // the gross says nothing about the tax, hence no value rather than 0.
  const double withheld = RoundToCents(row.Number("GROSS") - row.Number("NETT"));
  if (HasFixedTax(row) || row.Number("NETT") == 0 || withheld < 0) return {};
  return withheld;
}

class TfrmOCDISTRIB : public OtherCountryEntry {
 public:
  TfrmOCDISTRIB() : OtherCountryEntry(kSpec) {}

 protected:
  void FormCreate() override {
    OtherCountryEntry::FormCreate();
    // Up to 2003 TotalsAfter overwrites the gross whenever net or tax changes, so typing one would
    // be in vain.
    Fields().SetReadOnly({"GROSS", "GROSS1", "GROSS2", "GROSS3", "GROSS4"}, session.CurrentYR1 <= 2003);
  }

  void AfterInsert(Row& row) override {
    const int rate = session.CurrentYR1 <= 2003 ? 15 : 0;
    for (const char* number : {"", "1", "2", "3", "4"}) {
      for (const QString column : {"NO_SHARES", "NETT", "FTAX", "GROSS", "ITAX"}) row.Set(column + number, 0);
      row.Set(QString("EFFRATE") + number, rate);
    }
    // The set outlives the row it was filled for; a gross typed there must not stop this row's
    // gross from following.
    hasTypedGross_.clear();
    row.Set("COUN_REC", "N");
    row.Set("DIV", "N");
    row.Set("SOURCE", "O");
    row.Set("LIMIT", false);
  }

  void AfterEdit(Row& row) override {
    // Undoes the limit for editing: with gross 100 and net 80 on file beside a limited tax of 15,
    // the tax becomes 20 again. It must precede the loop, which would otherwise compare 100 with
    // 80 + 15 and take the gross for a typed one.
    if (const auto withheld = WithheldTax(row); withheld && row.Logical("LIMIT")) row.Set("FTAX", *withheld);
    for (const char* number : {"", "1", "2", "3", "4"}) NoteTypedGross(row, number);
  }

  void RowShown(const Row& row) override {
    OtherCountryEntry::RowShown(row);
    // With several distributions the unnumbered taxes are sums from the panel and so are closed to
    // typing; for Canada and the U.S. net and foreign tax are closed throughout, as
    // LimitForeignTax sets the tax.
    const bool isOnlyOne = row.Text("DIV") != "Y", hasFixedTax = HasFixedTax(row);
    Show({"NO_SHARES", "DATE", "Effective Rate:"}, isOnlyOne);
    Enable({"ITAX"}, isOnlyOne);
    Enable({"FTAX"}, isOnlyOne && !hasFixedTax);
    Enable({"NETT", "LIMIT"}, !hasFixedTax);
    Enable({"NETT1", "NETT2", "NETT3", "NETT4", "FTAX1", "FTAX2", "FTAX3", "FTAX4"}, !hasFixedTax);
  }

  void Changed(const QString& column, Row& row) override {
    if (column == "DIV") {
      const bool hasSeveral = row.Text("DIV") == "Y";
      for (const QString number : {"", "1"}) {  // a row from elsewhere may lack its gross
        const double gross = GrossOf(row, number);
        if (hasSeveral && row.Number("GROSS" + number) == 0 && gross != 0) row.Set("GROSS" + number, gross);
      }
      // The missing grosses have to be filled in before this, since GROSS is among the columns
      // handed over.
      FollowTick(row, hasSeveral, "GROSS", {{"NETT", "NETT"}, {"FTAX", "FTAX"}, {"GROSS", "GROSS"}, {"ITAX", "ITAX"}},
                 {{"EFFRATE", "EFFRATE"}, {"DATE", "DIV"}, {"NO_SHARES", "NO_SHARES"}});
      if (hasSeveral) grossOfFormerType_.insert("1");  // another distribution may be typed over this one
    }
    if (column != "SOURCE" || session.CurrentYR1 < 2005) return;
    // A new type brings the limit with it from 2005, the first year in which the type can be
    // chosen.
    row.Set("LIMIT", true);
    if (HasFixedTax(row)) row.Clear("NETT");
    // The typed grosses stay for now, but each gives way to net plus tax as soon as its net is
    // typed.
    grossOfFormerType_ = hasTypedGross_;
  }

  // Keeps gross and credit in step with what was just changed. For type Other in 2005, NETT2 80
  // and FTAX2 20 make GROSS2 100; once GROSS2 is typed as 110, a later change of FTAX2 leaves it
  // at 110.
  void TotalsAfter(const QString& column, Row& row) override {
    const QString number = IsOfDistribution(column) ? column.right(1) : QString();
    const bool isNetOrTax = column.startsWith("NETT") || column.startsWith("FTAX");
    if (column == "GROSS" + number) NoteTypedGross(row, number);
    // This comes before the test below, so that the very net that ends a former type's gross
    // already recalculates it.
    if (column == "NETT" + number && grossOfFormerType_.remove(number)) hasTypedGross_.remove(number);
    const bool follows = session.CurrentYR1 <= 2003 || (!hasTypedGross_.contains(number) && !HasFixedTax(row));
    if (isNetOrTax && follows) row.Set("GROSS" + number, GrossOf(row, number));
    if (isNetOrTax || column.startsWith("GROSS") || column.startsWith("EFFRATE") || column == "DIV")
      WorkOutEffectiveCredit(row);
  }

  void Entered(const QString& column) override {
    // With several distributions the amounts belong in the panel, whose totals PanelDone writes
    // back here.
    if ((column == "NETT" || column == "GROSS") && tbl1.Get("DIV").Text() == "Y") OpenPanel(kPanel);
  }

  void Clicked(const QString& button) override {
    // The last character of the button's name is the number of the distribution to empty.
    if (tbl1.IsChanging()) EmptyDistribution(tbl1.Buffer(), kLines, button.right(1));
  }

  std::optional<Fault> PanelDone(const QString&, Row& row) override {
    AddUpForeignDistributions(row, session.CurrentYR1);
    return {};
  }

  void Compute(Row& row) override {
    // The limit is a share of the gross, so a gross left at 0 would bring the foreign tax down to
    // 0 as well.
    if (row.Number("GROSS") == 0) row.Set("GROSS", GrossOf(row, {}));  // a row from elsewhere may lack it
    LimitForeignTax(row);
    WorkOutEffectiveCredit(row);
    if (session.CurrentYR1 < 2005) row.Set("SOURCE", "O");
  }

 private:
  /// From 2004 a gross that is neither missing nor the sum was typed, and stays.
  void NoteTypedGross(const Row& row, const QString& number) {
    // A gross looked at anew counts for the present type, whatever it was typed for.
    grossOfFormerType_.remove(number);
    const double gross = row.Number("GROSS" + number);
    // Both sides are compared in cents, lest a rounding remainder pass for a typed amount: 100
    // beside 85 + 15 is the sum, 110 is typed.
    if (gross == 0 || RoundToCents(gross) == GrossOf(row, number))
      hasTypedGross_.remove(number);
    else
      hasTypedGross_.insert(number);
  }

  QSet<QString> hasTypedGross_;      // "" for the only distribution, else its number
  QSet<QString> grossOfFormerType_;  // of these, those that give way once a net is typed; the tax alone is no gross
};
static const FormClass<TfrmOCDISTRIB> kClass("TfrmOCDISTRIB");

void AddUpForeignDistributions(Row& row, int yr1) {
  const double gross = SumOfDistributions(row, "GROSS");
  for (const char* column : {"NETT", "FTAX", "ITAX"}) row.Set(column, SumOfDistributions(row, column));
  // Net and tax are read back as the totals just set: 170 and 30 make 200 up to 2003, whatever the
  // single grosses add up to.
  row.Set("GROSS", yr1 > 2003 ? gross : row.Number("NETT") + row.Number("FTAX"));
  WorkOutEffectiveCredit(row);
}

// With several distributions the unnumbered gross and rate are left out, since each distribution
// may have a rate of its own.
void WorkOutEffectiveCredit(Row& row) {
  const auto creditOf = [&](const QString& number) {
    return CalcPercentage(row.Number("GROSS" + number), row.Number("EFFRATE" + number));
  };
  row.Set("EFFTAXCRED",
          row.Text("DIV") == "Y" ? creditOf("1") + creditOf("2") + creditOf("3") + creditOf("4") : creditOf(""));
}

// Canada and the U.S. have no withheld tax to compare with, so theirs is exactly 15%: a gross of
// 100 gives 15, and for Canada a net of 85. For type Other the lower amount counts: gross 100 with
// net 90 keeps 10, with net 80 it gets 15.
void LimitForeignTax(Row& row) {
  const auto limit = [&row](const QString& number) {
    const double gross = row.Number("GROSS" + number), most = gross * 0.15;
    const double tax = std::min(most, WithheldTax(row).value_or(most));
    row.Set("FTAX" + number, tax);
    if (row.Text("SOURCE") == "C") row.Set("NETT" + number, gross - tax);
    row.Set("GROSS" + number, gross);  // in a window of an early year it has followed the tax
  };
  if (row.Logical("LIMIT") || HasFixedTax(row)) limit({});
  // For type Other only the unnumbered amounts are limited; the single distributions keep the tax
  // that was typed.
  if (!HasFixedTax(row) || row.Text("DIV") != "Y") return;
  for (const char* number : {"1", "2", "3", "4"}) limit(number);
}
