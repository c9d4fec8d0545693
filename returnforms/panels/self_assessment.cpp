/*
 * Fills the boxes for the tax of the year, the preliminary tax and the balance between them. Each
 * amount goes through Assessed, which ties it to one shared condition. The tax itself comes from
 * the computation and the payment from TAX1Query, so both must be there before the boxes are
 * filled.
 */
#include "returnforms/panels/self_assessment.h"

#include "computation/final_tax.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/figures.h"

namespace {

bool IsAssessed() { return ReturnParam.FillSelfAssessment && HasFinalTax(); }

/// From 2005 on TAX1Query holds Tax Admin. The payment may also stand under Preliminary and Final Tax.
double PreliminaryTax() {
  if (ReturnYear() < 2005) return TAX1Query->FieldByName("PTAX_PAID").Number();
  return PreliminaryTaxPaid(ReturnParam.TheClientYear().FirstRow("TAX1"), TAX1Query->Current());
}
// With 5,000 paid, 4,200 due and nothing overpaid, 800 is left. With 3,000 paid the difference is
// -1,200, and the floor of 0 keeps it out of the box.
double BalanceOverpaid() { return std::max(0.0, PreliminaryTax() + CalcFinalTaxOverpaid() - CalcFinalTaxDue()); }

void TellOfUndatedPayment(PageRun& run) {
  // The order matters: unless the tax is assessed, nothing stands on the form as paid, and the
  // queries needn't be read.
  if (!IsAssessed() || PreliminaryTax() <= 0 || !TAX1Query->FieldByName("DATE_PRE").IsEmpty()) return;
  run.TellUser(
      "The preliminary tax stands on this form as paid, but has no date of payment. If it was not paid, correct the "
      "form.");
}

Box Assessed(const char* caption, const char* field, const BoxFigure& amount, int from = 0) {
  return Otherwise("", OnlyIf(IsAssessed, {caption, field, "", Fmt::BlankRaised, amount, from}));
}

}  // namespace

BoxPanel SelfAssessment() {
  // The tax due is also the condition: above 0 it sends the preliminary tax to T71, at 0 to T71B.
  // With 4,200 due and 3,000 paid, T71 shows 3,000, T72 shows 1,200 and T71B gets nothing.
  const BoxFigure due = CalcFinalTaxDue, nothing = Always(0.0);
  return {.heading = "Self-assessment",
          .boxes = {Assessed("Income tax, PRSI and levies due for the year", "T1", due),
                    Assessed("Preliminary tax paid", "T71", Either(due, PreliminaryTax, nothing), 2002),
                    Assessed("Balance payable", "T72", Either(due, Less(due, PreliminaryTax), nothing), 2002),
                    Assessed("Tax overpaid for the year", "T2", CalcFinalTaxOverpaid),
                    Assessed("Preliminary tax paid, where no tax is due", "T71B", Either(due, nothing, PreliminaryTax),
                             2002),
                    Assessed("Balance overpaid", "T73", BalanceOverpaid, 2002),
                    From(2002, Until(2004, Unprinted(TellOfUndatedPayment)))},
          .columns = ""};
}
