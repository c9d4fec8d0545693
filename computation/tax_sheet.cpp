/*
 * Lays a finished computation out as the sheet that the client gets. MakeTaxSheet reads the names,
 * the practice and the years from the tables, then hands one Lines object to ShowIncome, ShowTax,
 * ShowBalance and, for the self-assessed, ShowNextYear. Each of them appends its rows, so the
 * order of the calls is the order on the sheet. Most amounts are taken ready from the computation;
 * only a few sums are made here, and TaxSavedByInvesting computes the tax a second time on a
 * changed copy. Nothing is written back to the tables.
 */
#include "computation/tax_sheet.h"

#include "common/dates.h"
#include "common/numbers.h"
#include "common/orvo_query.h"
#include "common/settings.h"
#include "common/tax_years.h"
#include "computation/allowances.h"

namespace {

// Zero gives an empty cell, so that a person without the item has a blank column. Totals go
// through SheetAmount directly and show their zero.
QString AmountOrBlank(double amount) { return amount ? SheetAmount(amount) : QString(); }

/// The lines of the sheet. A couple has a column each and one for both; for one person sums stand beside their items.
class Lines {
 public:
  // Must agree with the columns that MakeTaxSheet sets: three for a couple, two for one person.
  explicit Lines(bool couple) : couple_(couple) {}

  // A row may have fewer figures than the sheet has columns: headings, labels and texts have none,
  // and a sum for the household has one.
  void Add(FigureLine::Kind kind, const QString& caption, const QStringList& figures = {}) {
    lines_.push_back({kind, caption, figures});
  }
  void AddOne(FigureLine::Kind kind, const QString& caption, double amount) {
    // For one person an item of 500 becomes two figures, 500 and a blank, which moves it to the
    // inner column. Sums, and all amounts on a couple's sheet, are passed as a single figure.
    const bool inner = !couple_ && kind == FigureLine::Item;
    Add(kind, caption, inner ? QStringList{SheetAmount(amount), {}} : QStringList{SheetAmount(amount)});
  }
  void AddEach(FigureLine::Kind kind, const TaxItem& item) {
    // For a couple, 300 for the client and nothing for the spouse gives 300, a blank and 300. For
    // one person only the total is shown.
    if (couple_)
      Add(kind, item.name, {AmountOrBlank(item.self), AmountOrBlank(item.spouse), SheetAmount(item.Total())});
    else
      AddOne(kind, item.name, item.Total());
  }
  void AddItems(const TaxItems& items) {
    for (const TaxItem& item : items) AddEach(FigureLine::Item, item);
  }
  /// Amounts that belong to the household, in the last column alone.
  void AddTotals(const TaxItems& items) {
    for (const TaxItem& item : items) AddOne(FigureLine::Item, item.name, item.Total());
  }
  // Moves the rows out and leaves the object empty, so it has to come after the last Add.
  std::vector<FigureLine> Take() { return std::move(lines_); }

 private:
  bool couple_;
  std::vector<FigureLine> lines_;
};

// Income is shown gross and then net only when there are deductions; without them the total income
// follows its items directly.
void ShowIncome(Lines& lines, const TaxSituation& situation, const TaxComputation& tax) {
  lines.Add(FigureLine::Heading, "Income");
  lines.AddItems(situation.income);
  if (!tax.deductions.empty()) {
    lines.AddEach(FigureLine::Sum, SumOf(situation.income, "Gross income"));
    lines.Add(FigureLine::Label, "Less");
    lines.AddItems(tax.deductions);
  }
  // The sign tells the direction: 300 stands in the client's column, and -300 stands as 300 in the
  // spouse's. The total stays blank, because moving a deduction between the two doesn't change
  // their sum.
  if (const double moved = tax.movedToClient) {
    const QString amount = SheetAmount(std::abs(moved));
    lines.Add(FigureLine::Item, "What is left of these, against the other's income",
              {moved > 0 ? amount : "", moved < 0 ? amount : "", ""});
  }
  lines.AddEach(FigureLine::Sum, tax.totalIncome);
  // This pay is still part of the taxable income here; the relief for it comes off the tax in
  // ShowTax. When it is the only reason for this block, the label "Less reliefs" is left out, but
  // the taxable income is still shown.
  const double abroad = situation.CrossBorderPay();
  if (abroad) lines.AddOne(FigureLine::Item, "Pay from across the border, relieved below", abroad);
  if (!tax.reliefs.empty() || !situation.allowances.empty() || abroad) {
    if (!tax.reliefs.empty() || !situation.allowances.empty())
      lines.Add(FigureLine::Label, "Less reliefs at the highest rate paid");
    lines.AddItems(tax.reliefs);
    lines.AddTotals(situation.allowances);
    // Read from the computation rather than added up from the rows above, so that the sheet can't
    // differ from what was taxed.
    lines.AddOne(FigureLine::Sum, "Taxable income", tax.taxable);
  }
}

// Gives a caption in which ShowTax fills in the exemption limit, so each variant must keep its %1.
// Full exemption is tested first and wins over deposits taxed apart.
QString ReliefOfLowIncome(const TaxComputation& tax) {
  if (tax.exempt) return "Exempt: income is not above %1";
  if (tax.depositsApart.interest) return "Marginal relief: limit %1, deposit interest taxed apart";
  return "Marginal relief: income is not far above the exemption limit of %1";
}

void ShowTax(Lines& lines, const TaxComputation& tax) {
  lines.Add(FigureLine::Heading, "Tax");
  // Needed twice: for the sum of the bands, and to find credits that exceed the tax.
  double byBands = 0;
  for (const TaxBand& band : tax.bands) {
    lines.AddOne(FigureLine::Item, QString("%1 at %2").arg(SheetAmount(band.income), SheetPercent(band.rate)),
                 band.tax);
    byBands += band.tax;
  }
  // With a single band this sum would only repeat the item above it.
  if (tax.bands.size() > 1) lines.AddOne(FigureLine::Sum, "Tax by bands", byBands);
  if (!tax.credits.empty()) {
    lines.Add(FigureLine::Label, "Less tax credits");
    lines.AddTotals(tax.credits);
    // Credits of 1,500 against 1,200.50 by bands leave 299.50 unused. Rounding comes before the
    // comparison, so that a tiny remainder of floating-point arithmetic doesn't bring up the
    // sentence.
    if (const double unused = RoundHalfUp(SumOf(tax.credits).Total() - byBands, 2); unused > 0)
      lines.Add(FigureLine::Text,
                QString("The credits exceed the tax by %1, which is not paid out.").arg(SheetAmount(unused)));
  }
  if (tax.marginalRelief) {
    lines.AddOne(FigureLine::Item, ReliefOfLowIncome(tax).arg(SheetAmount(tax.exemptionLimit)), tax.marginalRelief);
    // Explains the difference only when the income measured against the limit is lower than the
    // total income printed above.
    if (tax.exemptionIncome < tax.totalIncome.Total())
      lines.Add(FigureLine::Text, QString("For this limit pension premiums, charges, gifts and interest on home loans "
                                          "come off the income, which leaves %1.")
                                      .arg(SheetAmount(tax.exemptionIncome)));
  }
  if (tax.crossBorderRelief) lines.AddOne(FigureLine::Item, "Relief for work across the border", tax.crossBorderRelief);
  lines.AddOne(FigureLine::Sum, "Income tax", tax.incomeTax);
  lines.AddItems(tax.levies);
  if (tax.leviesOlderLosses)
    lines.Add(FigureLine::Text, "Losses of earlier years lower neither PRSI nor the health contribution.");
  // Without levies the liability is the income tax that has just been shown.
  if (!tax.levies.empty())
    lines.AddOne(FigureLine::Sum, "Liability of the year", tax.incomeTax + SumOf(tax.levies).Total());
}

// Amounts are printed without their sign, so the captions have to say which way they go.
void ShowBalance(Lines& lines, const TaxSituation& situation, const TaxComputation& tax) {
  const double preliminary = situation.preliminaryTax;
  if (!tax.taxPaid.empty()) {
    lines.Add(FigureLine::Label, "Less tax already paid");
    lines.AddItems(tax.taxPaid);
    // The net tax gets its own row only when a surcharge or preliminary tax stands between it and
    // the result; otherwise the result would repeat it.
    if (tax.surcharge || preliminary)
      lines.AddOne(FigureLine::Sum, tax.netTax < 0 ? "Overpaid" : "Net tax", std::abs(tax.netTax));
  }
  if (tax.surcharge)
    lines.AddOne(FigureLine::Item,
                 situation.surchargedPaye ? "Surcharge for the late return, on the tax before PAYE"
                                          : "Surcharge for the late return",
                 tax.surcharge);
  // Preliminary tax comes off net tax that is due, but goes the same way as an overpayment. With
  // 200 overpaid and 500 paid in advance, "Less" would be the wrong word.
  if (preliminary)
    lines.AddOne(FigureLine::Item, tax.netTax < 0 ? "Preliminary tax paid as well" : "Less preliminary tax paid",
                 preliminary);
  // A balance of exactly zero is shown as "Balance due".
  lines.AddOne(FigureLine::Result, tax.balance < 0 ? "Refund due" : "Balance due", std::abs(tax.balance));
}

/// How the tax of one year becomes the base of a later one, where their length or their money differs.
QString Conversion(int fromYr1, int toYr1) {
  // A converted limit reflects both the currency and the length of a year, a converted amount the
  // currency alone, so their quotient is the length.
  const auto length = [](int yr1) { return ConvertPuntLimit(yr1, 1e6) / ConvertPuntAmount(yr1, 1e6); };
  // From a full year to one of length 0.74 the scale is 0.74, "times 0.74". The other way it is
  // 1.35135, whose reciprocal rounds to 0.74, "divided by 0.74". Rounding to five places also
  // makes years of equal length give 1, which adds no text.
  const double scale = RoundHalfUp(length(toYr1) / length(fromYr1), 5);
  QString text;
  if (scale < 1) text = QString(", times %1 for the short year").arg(scale);
  if (scale > 1) text = QString(", divided by %1 for a full year").arg(RoundHalfUp(1 / scale, 2));
  if (CurrencyOfYear(fromYr1).CurrencyName != CurrencyOfYear(toYr1).CurrencyName) text += ", in euro";
  return text;
}

/// What relief for films and the business expansion scheme took off the tax, where it is no pay that bears it again.
double TaxSavedByInvesting(const TaxSituation& situation, const TaxComputation& tax) {
  // Compares both persons' self-employed income together with the relief of both; when the income
  // doesn't cover it, no saving is reported.
  if (situation.self.selfEmployedIncome + situation.spouse.selfEmployedIncome <
      tax.film.Total() + tax.enterpriseScheme.Total())
    return 0;
  // The tax is computed again on a copy without either investment, for both persons. If that makes
  // the net tax 5,000 instead of 4,200, the relief saved 800.
  TaxSituation without = situation;
  for (TaxPerson* person : {&without.self, &without.spouse}) person->film = person->enterpriseScheme = 0;
  return RoundHalfUp(ComputeTax(without).netTax - tax.netTax, 2);
}

/// What the client may pay in advance for the next year.
void ShowNextYear(Lines& lines, const ClientYear& client, const TTaxYearTable& years, const TaxSituation& situation,
                  const TaxComputation& tax) {
  const TTaxYearRec &next = years[TTaxYearTable::kSelected + 1], &last = years[TTaxYearTable::kSelected - 1];
  // A share of no tax, or of an overpayment, is no payment, and without a next year in the table
  // there is neither a due date nor a title.
  if (next.TAX_YEAR.isEmpty() || tax.netTax <= 0) return;
  const TLiaParaRec& figures = situation.figures;
  // Words the conversion that the amount beside it has gone through, so that the client can follow
  // the arithmetic.
  const auto shareOf = [&](double share, const TTaxYearRec& year) {
    return QString("%1 of the tax of %2%3").arg(SheetPercent(share), year.COMP_TITLE, Conversion(year.YR1, next.YR1));
  };
  lines.Add(FigureLine::Heading,
            QString("Preliminary tax for %1, due %2").arg(next.COMP_TITLE, FormatLongDate(next.PT_DATE)));
  // The net tax is first turned into the next year's money and length, and only then is the share
  // taken.
  lines.AddOne(FigureLine::Item, shareOf(figures.PT_PREV, years.Selected()),
               AmountInYear(tax.netTax, situation.yr1, next.YR1) * figures.PT_PREV);
  // Earlier tax is asked for as seen from the next year, so its year before last is the one before
  // the selected year, the same as "last" in the caption. It comes in the next year's money
  // already and needs no AmountInYear. Where DirectDebitBase gives nothing, the option is left
  // out.
  if (const auto debit = DirectDebitBase(LoadEarlierTax(client.InYear(next.TAX_YEAR)).yearBefore))
    lines.AddOne(FigureLine::Item, QString("or %1, by direct debit").arg(shareOf(figures.PT_PREPREV, last)),
                 *debit * figures.PT_PREPREV);
  if (const double saved = TaxSavedByInvesting(situation, tax); saved > 0)
    lines.Add(FigureLine::Text, QString("By law relief for films and the business expansion scheme doesn't count here: "
                                        "add %1 to the tax of %2.")
                                    .arg(SheetAmount(saved), years.Selected().COMP_TITLE));
  lines.Add(FigureLine::Text, QString("%1 of the tax of %2 itself is enough too, once that is known.")
                                  .arg(SheetPercent(figures.PT_CURR), next.COMP_TITLE));
}

// A death in the year itself is tested first, because it needs a wording of its own whatever STAT
// says. For a married client any TYPE_ASS but "Single" reads as assessed jointly.
QString StatusText(const TMarStatRec& marStat, const TaxHousehold& household, const QString& database) {
  if (CalcYearsWidowed(marStat, database) == 0)
    return household.couple ? "Widowed in the year, the assessable spouse"
                            : "Widowed in the year, not the assessable spouse";
  if (marStat.STAT != "Married") return marStat.STAT;
  return marStat.TYPE_ASS == "Single" ? "Married, assessed as a single person" : "Married, assessed jointly";
}

/// The name by which a column of the sheet calls somebody.
QString ColumnName(const QString& name, const QString& otherwise) {
  // "Mary Ann" gives "Mary", which keeps the column narrow; a blank name gives the fallback.
  const QString first = name.trimmed().section(' ', 0, 0);
  return first.isEmpty() ? otherwise : first;
}

}  // namespace

FigureSheet MakeTaxSheet(const ClientYear& client, const TaxSituation& situation, const TaxComputation& tax,
                         bool preliminary) {
  const OrvoQueryPtr person = OpenTableRows("GENINFO", {{"REF_NO", client.refNo}}, client.database);
  const OrvoQueryPtr practice = OpenWholeTable("PRACTICE", client.database);
  const TMarStatRec marStat = LoadMarStatRec(client);
  TTaxYearTable years;
  Init_TaxYears(client.database, client.taxYear, years);
  const TTaxYearRec& year = years.Selected();
  // The one source for the number of columns: it goes to Lines and also chooses the headings
  // below.
  const bool couple = situation.household.couple;

  Lines lines(couple);
  ShowIncome(lines, situation, tax);
  ShowTax(lines, tax);
  ShowBalance(lines, situation, tax);
  if (situation.isSelfAssessed) ShowNextYear(lines, client, years, situation, tax);
  // Notes stand last, below the advice for the next year if there is any.
  for (const QString& note : tax.notes) lines.Add(FigureLine::Text, note);

  const auto text = [](const OrvoQueryPtr& row, const char* column) { return row->FieldByName(column).Text(); };
  QStringList address{text(practice, "PRACTAD1"), text(practice, "PRACTAD2"), text(practice, "PRACTAD3"),
                      text(practice, "PRACTPHONE")};
  // Blank parts are dropped before joining, or the letterhead would show commas with nothing
  // between them.
  address.removeAll("");
  // Chosen by the first calendar year of the tax year. The heading for one person is derived from
  // this same text, so the two can't disagree.
  const QString inMoney = situation.yr1 <= 2000 ? "Irish pounds" : "euro";
  return {.letterhead = text(practice, "PRACTICE"),
          .address = address.join(", "),
          .title = QString(preliminary ? "Preliminary income tax computation %1" : "Income tax computation %1")
                       .arg(year.COMP_TITLE),
          .subtitle = QString("Year ended %1, amounts in %2").arg(FormatLongDate(year.END_DATE), inMoney),
          .particulars = {{"Client", text(person, "NAME")},
                          {"PPS number", text(person, "TAXNO")},
                          {"Status", StatusText(marStat, situation.household, client.database)}},
          .columns = couple ? QStringList{ColumnName(text(person, "CHRISTIAN"), "Client"),
                                          ColumnName(marStat.SP_NAME, "Spouse"), "Total"}
                            : QStringList{"", inMoney == "euro" ? "Euro" : "IR£"},
          .lines = lines.Take(),
          .footer = QString("%1, %2, %3").arg(text(person, "NAME"), client.refNo, FormatLongDate(QDate::currentDate())),
          .font = Settings::kComputationFont.Text()};
}
