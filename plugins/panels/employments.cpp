/*
 * Fills and lays out the panels on pay, pensions, lump sums, expenses in employment and other
 * income. Each panel pairs a fill function with the items that show its boxes, and the two meet
 * only through the box names, so a name changed in one must be changed in the other. The fill
 * functions pick rows by a test, add them up by person, put the sums in boxes and refer to a
 * schedule where one applies. A pair of names in one string stands for self first and spouse
 * second.
 */
#include "facts/employments.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kSchedule[] = "See Attached Schedule 11.10";

// Each line takes the rows of one category, lists their employers in the payer box and puts their
// gross by person in the amount boxes. The same rows serve both, so a name and its amount cannot
// come from different selections.
void FillEmployments(PageRun& run) {
  const struct {
    bool (*isOfCategory)(const QString& category);
    const char *payer, *gross;
  } lines[] = {{IsPayeEmployment, "P3_13_DESC", "P3_13_S P3_13_SP"},
               {IsSocialWelfarePension, "P3_14_DESC", "P3_14_TAXS P3_14TAXSP"},
               {IsPayePension, "P3_15DESC", "P3_15_S P3_15_SP"},
               {IsNonPayeIncome, "P3_16DESC", "P3_16_S P3_16_SP"}};
  for (const auto& line : lines) {
    const Rows rows = run.RowsOf("P_SALPEN", [&](const Row& row) { return line.isOfCategory(row.Text("CATEG")); });
    run.List({{line.payer}, kSchedule, Schedule::Employments}, rows,
             [](const Row& row) { return Values{row.Get("EMPLOY")}; });
    run.Set(line.gross, SumByPerson(rows, "GROSS", Owner::AnyCase));
  }
  // The payment received is summed from PAY_AMOUNT with a row test of its own, apart from the
  // taxable GROSS that the loop has put in the P3_14 tax boxes.
  const Couple welfare = run.Sum("P_SALPEN", AmountIf("PAY_AMOUNT", IsSocialWelfarePayment), Owner::AnyCase);
  run.Set("P3_14_PAYS P3_14PAYSP", welfare);
  // Only under this year rule do the welfare boxes point to the schedule. With 500 for self and 0
  // for the spouse, self gets the words, the spouse an empty mark, and the schedule is raised.
  if (run.rules.refersToWelfareSchedule) {
    run.Mark("QRLlbPanel12Self", welfare.self > 0 ? "See Schedule 11.10" : "");
    run.Mark("QRLlbPanel12Spouse", welfare.spouse > 0 ? "See Schedule 11.10" : "");
    run.Raise(Schedule::Employments, welfare.self > 0 || welfare.spouse > 0);
  }
  // Tax is taken over the Schedule E rows as a whole, not line by line, so it has a row test
  // separate from the four categories above.
  run.Set("P3_17_S P3_17_SP", run.Sum("P_SALPEN", AmountIf("TAX", IsScheduleEIncome), Owner::AnyCase));
}

// Lists the payments marked in OTH_PAY for each person apart. Both box groups are in the order
// nature, amount, which the values returned for a row must keep.
void FillLumpSums(PageRun& run) {
  const Rows payments = run.RowsOf("P_SALPEN", [](const Row& row) { return IsYes(row, "OTH_PAY"); });
  run.ListForEach(
      {{"P3_18NAT_S P3_18_PAYS", "P3_18NATSP P3_18PAYSP"}, kSchedule, Schedule::Employments, {"None", "None"}},
      payments, [](const Row& row) {
        return Values{row.Get("PAY_TYPE"), row.Number("PAY_AMT")};
      });
  // Under this rule a single payment is enough to raise the schedule, whatever came of the listing
  // above.
  run.Raise(Schedule::Employments, run.rules.attachesEveryLumpSum && !payments.empty());
  // The chargeable amount is summed from REC_AMT without the OTH_PAY test that chose the listed
  // payments.
  run.Set("P3_18_TAXS P3_18TAXSP", run.Sum("P_SALPEN", "REC_AMT", Owner::AnyCase));
}

void FillExpenses(PageRun& run) {
  Couple total;
  // The first entry is spelled as std::array so that the type of the whole list can be deduced;
  // the others follow it. An expense added here enters the total by itself.
  for (const auto& [boxes, table, column] : {std::array{"P419EXP_S P419EXP_SP", "PEXPENSE", "EXP_PAID"},
                                             {"P419CAP_S P419CAP_SP", "P_CAPALL", "ALL_CLAMED"},
                                             {"P419SUP_S P419SUP_SP", "SSUP_ANN", "PREM_PAID"}}) {
    const Couple sum = run.Sum(table, column, Owner::AnyCase);
    run.Set(boxes, sum, FixedOrNone);
    total = total + sum;
  }
  // With expenses of 300, allowances of 50 and contributions of 20 for self, the total box gets
  // 370 and the note refers to the schedule. Two zero totals leave the reference off.
  run.Set("P419TOT_S P419TOT_SP", total, FixedOrNone);
  run.Refer("P4_19_DESC", "See attached Schedule 11.10b", Schedule::ExpensesInEmployment, total.Both() > 0);
}

void FillOtherIncome(PageRun& run) {
  const Couple income = StoreOtherIncome(run);
  // Each person is tested apart, because a sum of both could hide an income: 100 for self and -300
  // for the spouse still needs the schedule.
  run.Refer("DESC_OTHIN", "See Attached Schedule 11.9", Schedule::OtherIncome, income.self > 0 || income.spouse > 0);
}

}  // namespace

Panel Employments() {
  return {"Employments, directorships and pensions",
          FillEmployments,
          {Text("13. Employment under PAYE: employer", "P3_13_DESC", 224, 114, 195),
           Amounts("Gross amount", "P3_13_S P3_13_SP", {579, 667}, 112, 65),
           Amounts("14. Social welfare pension: payment received", "P3_14_PAYS P3_14PAYSP", {350, 453}, 162),
           Amounts("Taxable amount of that pension", "P3_14_TAXS P3_14TAXSP", {575, 667}, 178, 55),
           Text("15. Other pension under PAYE: payer", "P3_15DESC", 224, 194, 195),
           Amounts("Gross amount", "P3_15_S P3_15_SP", {575, 667}, 194, 55),
           Text("16. Pay or pension outside PAYE: payer", "P3_16DESC", 224, 213, 195),
           Amounts("Gross amount", "P3_16_S P3_16_SP", {575, 667}, 213, 55),
           Amounts("17. Tax deducted under PAYE", "P3_17_S P3_17_SP", {576, 667}, 231, 55)}};
}

// The amount stands above the nature here, while the fill function lists the nature first. The
// order of items and that of listed values are independent.
Panel LumpSums() {
  return {"18. Other payments from an employer",
          FillLumpSums,
          {Texts("Amount", "P3_18_PAYS P3_18PAYSP", {301, 453}, 299),
           Texts("Nature of the payment", "P3_18NAT_S P3_18NATSP", {235, 379}, 315, {126, 134}),
           Amounts("Amount chargeable", "P3_18_TAXS P3_18TAXSP", {574, 667}, 331)}};
}

// These are Texts and not Amounts because FillExpenses writes them through FixedOrNone.
Panel EmploymentExpenses() {
  return {"19. Expenses in employment",
          FillExpenses,
          {Texts("Expenses", "P419EXP_S P419EXP_SP", {356, 450}, 375),
           Texts("Capital allowances", "P419CAP_S P419CAP_SP", {356, 450}, 393),
           Texts("Superannuation contributions", "P419SUP_S P419SUP_SP", {356, 450}, 409),
           Note("P4_19_DESC", 141, 439, 350).Size(9), Texts("Total", "P419TOT_S P419TOT_SP", {575, 667}, 439)}};
}

// The amount boxes are filled by StoreOtherIncome, which FillOtherIncome calls for its result as
// well.
Panel OtherIncome() {
  return {"Income from sources not shown elsewhere",
          FillOtherIncome,
          {Note("DESC_OTHIN", 32, 985, 400), Amounts("Gross amount", "OTHERIN_S OTHERIN_SP", {576, 687}, 987)}};
}

}  // namespace scanned
