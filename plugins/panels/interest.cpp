/*
 * Fills and lays out the panels on untaxed interest, deposit interest, and loan stocks with
 * annuities. All three list lenders through the same pair of helpers, Lenders for the boxes and
 * ListLenders for the rows, on three lines of a name and two amounts. Totals are added up from the
 * rows and not from the lines, so they hold even if a list is too long. Boxes that a listing
 * writes may be set again afterwards, so the listing has to come first.
 */
#include "facts/investments.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

/// Three lines, each a lender with the amount in its person's column.
Listing Lenders(const QString& stem, const QString& note, Schedule schedule) {
  // The unused values follow the order of the boxes on a line: nothing for the lender, "None" for
  // each person's amount.
  Listing listing{.note = note, .schedule = schedule, .unused = {"", "None", "None"}};
  for (int line = 1; line <= 3; ++line) listing.lines << QString("%1_%2 %1_%2S %1_%2SP").arg(stem).arg(line);
  return listing;
}

// Adding up a single row places its amount in the column of its owner, and the other column gets
// what NoneIfZero makes of zero. The result of the listing is passed on, so that a caller can act
// when the rows do not fit.
bool ListLenders(PageRun& run, const Listing& listing, const Rows& rows, const char* amount) {
  return run.List(listing, rows, [&](const Row& row) {
    const Couple sum = SumByPerson({row}, amount);
    return Values{row.Get("LEND_NAM"), NoneIfZero(sum.self), NoneIfZero(sum.spouse)};
  });
}

void FillUntaxedInterest(PageRun& run) {
  const Rows rows = run.RowsOf("P_UNTAX");
  // If the list fails to fit, the first line takes the sum of all the rows instead. This must
  // follow the attempt, which uses the same boxes.
  if (!ListLenders(run, Lenders("P3_6", "See attached Schedule 11.3", Schedule::UntaxedInState), rows, "INCOME"))
    run.Set("P3_6_1S P3_6_1SP", SumByPerson(rows, "INCOME"));
}

/// Only the aged and the incapacitated can reclaim the tax on special savings, so nobody else returns them.
bool ReturnsSpecialSavings(const PageRun& run) {
  // One ground is enough, whichever spouse it concerns. The two tables are read only if the status
  // has not already settled the question.
  return run.status.AGE_ALLOW > 0 || run.status.S_INC || run.status.SP_INC ||
         run.Sum("HOUSE_K", "ALLOWANCE").Both() > 0 || run.Sum("P_DREL_D", "ALLOWANCE").Both() > 0;
}

// Ordinary deposits are listed and totalled, while special savings only get a sum, which is
// replaced by an empty Couple if the client does not return them.
void FillDepositInterest(PageRun& run) {
  const Rows deposits = run.RowsOf("P_ITI_IN", IsOrdinaryDeposit);
  ListLenders(run, Lenders("P3_7", "See attached Schedule 11.4A", Schedule::IrishTaxed), deposits, "GROSS");
  run.Set("P3_7_TOTS P3_7_TOTSP", SumByPerson(deposits, "GROSS"));
  const Couple special = run.Sum("P_ITI_IN", AmountIf("GROSS", IsSpecialSavings));
  run.Set("P3_8_S P3_8_SP", ReturnsSpecialSavings(run) ? special : Couple());
}

void FillLoanStocks(PageRun& run) {
  using Annuities = YearRules::Annuities;
  const Rows stocks = run.RowsOf("P_ITI_IN", IsLoanStock);
  const Listing listing = Lenders("P3_9", "See attached Schedule 11.4B", Schedule::IrishTaxed);
  // Without stocks the listing still runs, on no rows, so that its unused values can apply. Only
  // stocks in a year that does not list them go straight to the overflow.
  if (run.rules.listsLoanStocks || stocks.empty())
    ListLenders(run, listing, stocks, "GROSS");
  else
    run.Overflow(listing);

  // Where annuities are not asked for, the empty rows make their sum zero and keep both the
  // schedule and the note away, with no further test of that rule.
  const Rows annuities = run.rules.annuities == Annuities::NotAsked ? Rows() : run.RowsOf("ANNUIT");
  const Couple annuitiesGross = SumByPerson(annuities, "GROSS");
  run.Raise(Schedule::Annuities, !annuities.empty());
  // Under NotedAboveZero negative sums are raised to zero first, so that one person cannot cancel
  // the other: -100 and 80 count as 80, not -20. Other years need only a row. The note takes the
  // first line when no stock is there, otherwise the second.
  if (run.rules.annuities == Annuities::NotedAboveZero ? annuitiesGross.AtLeast(0).Both() > 0 : !annuities.empty())
    run.Set(stocks.empty() ? "P3_9_1" : "P3_9_2", "See attached Schedule 11.4C");
  run.Set("P3_9_TOTS P3_9_TOTSP", SumByPerson(stocks, "GROSS") + annuitiesGross);
}

}  // namespace

// Three separate Texts are used for the amounts because each line has its own pair of boxes, while
// the lenders share one item with three heights.
Panel UntaxedInterest() {
  return {"6. Untaxed interest and dividends arising in the State",
          FillUntaxedInterest,
          {Text("Source", "P3_6_1 P3_6_2 P3_6_3", 40, {424, 443, 461}, 420).Above(),
           Texts("Amount", "P3_6_1S P3_6_1SP", {572, 663}, 424), Texts("Amount", "P3_6_2S P3_6_2SP", {572, 663}, 441),
           Texts("Amount", "P3_6_3S P3_6_3SP", {572, 663}, 458)}};
}

// Question 8 has no panel of its own; its boxes are filled by FillDepositInterest along with those
// of question 7. The first source line starts further right and is narrower than the next two.
Panel DepositInterest() {
  return {"7. Irish deposit interest from which tax was deducted",
          FillDepositInterest,
          {Text("Source", "P3_7_1 P3_7_2 P3_7_3", {88, 40, 40}, {564, 581, 599}, {210, 258}),
           Texts("Gross", "P3_7_1S P3_7_1SP", {351, 448}, 564), Texts("Gross", "P3_7_2S P3_7_2SP", {351, 448}, 581),
           Texts("Gross", "P3_7_3S P3_7_3SP", {351, 448}, 599),
           Amounts("Total gross interest", "P3_7_TOTS P3_7_TOTSP", {572, 663}, 614),
           Amounts("8. Special savings accounts of the aged or incapacitated: gross interest", "P3_8_S P3_8_SP",
                   {572, 663}, 631)}};
}

// The source lines can hold a lender, or the note on annuities, and the total covers both stocks
// and annuities.
Panel LoanStocks() {
  return {
      "9. Loan stocks, annuities and other taxed income",
      FillLoanStocks,
      {Text("Source", "P3_9_1 P3_9_2 P3_9_3", {65, 56, 56}, {666, 684, 701}, {233, 242}),
       Texts("Gross", "P3_9_1S P3_9_1SP", {348, 445}, 666), Texts("Gross", "P3_9_2S P3_9_2SP", {348, 445}, 684),
       Texts("Gross", "P3_9_3S P3_9_3SP", {348, 445}, 701), Amounts("Total", "P3_9_TOTS P3_9_TOTSP", {573, 663}, 722)}};
}

}  // namespace scanned
