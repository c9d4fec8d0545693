#include "returnforms/panels/self_assessment.h"

#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/figures.h"

namespace {

bool IsAssessed() { return ReturnParam.FillSelfAssessment && HasFinalTax(); }

double PreliminaryTax() { return TAX1Query->FieldByName(ReturnYear() < 2005 ? "PTAX_PAID" : "PRELIM_P").Number(); }
double BalanceOverpaid() { return std::max(0.0, PreliminaryTax() + CalcFinalTaxOverpaid() - CalcFinalTaxDue()); }

Box Assessed(const char* caption, const char* field, const BoxFigure& amount, int from = 0) {
  return Otherwise("", OnlyIf(IsAssessed, {caption, field, "", Fmt::BlankRaised, amount, from}));
}

}  // namespace

BoxPanel SelfAssessment() {
  const BoxFigure due = CalcFinalTaxDue, nothing = Always(0.0);
  return {.heading = "Self-assessment",
          .boxes = {Assessed("Income tax, PRSI and levies due for the year", "T1", due),
                    Assessed("Preliminary tax paid", "T71", Either(due, PreliminaryTax, nothing), 2002),
                    Assessed("Balance payable", "T72", Either(due, Less(due, PreliminaryTax), nothing), 2002),
                    Assessed("Tax overpaid for the year", "T2", CalcFinalTaxOverpaid),
                    Assessed("Preliminary tax paid, where no tax is due", "T71B", Either(due, nothing, PreliminaryTax),
                             2002),
                    Assessed("Balance overpaid", "T73", BalanceOverpaid, 2002)},
          .columns = ""};
}
