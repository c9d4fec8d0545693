// From 2005 on one section has the income from the United Kingdom and from all other countries, in euro.

#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/ros/foreign_holdings.h"
#include "returnforms/ros/uk_income.h"

namespace ros {

namespace {

// InEuro converts the figures that aren't in euro yet. Those that already have it in their name
// are added as they are, since wrapping them would convert twice.
const BoxFigure kPensions = Plus(SumForeignPensionGrossInEuro, InEuro(SumGbNiPensionGross));
const BoxFigure kTaxOnPensions = Plus(SumForeignPensionTaxInEuro, InEuro(SumGbNiPensionTaxDeducted));
// Remittances from employment count as pay here, the others go into kOtherUntaxed. A remittance
// figure added to both would be declared twice.
const BoxFigure kPay = Plus(InEuro(SumGbNiEmploymentGross), SumForeignEmploymentGrossInEuro, SumRemittancesEmployment,
                            SumRemittanceBenefitsInKind);
const BoxFigure kTaxOnPay = Plus(SumForeignEmploymentTaxInEuro, InEuro(SumGbNiEmploymentTaxDeducted));
const BoxFigure kOtherUntaxed =
    Plus(SumForeignOtherIncomeUntaxedInEuro, SumRemittancesNotEmployment, SumUkOtherIncomeUntaxedInEuro);
// Income that was taxed is kept apart from kOtherUntaxed, and the tax on it goes into kTaxOnOther,
// so the three must cover the same sources.
const BoxFigure kOtherTaxed = Plus(SumForeignOtherIncomeTaxedInEuro, SumUkOtherIncomeTaxedInEuro);
const BoxFigure kTaxOnOther = Plus(SumForeignOtherIncomeForeignTaxInEuro, SumUkOtherIncomeTaxDeductedInEuro);
// Irish tax has an element of its own and isn't part of the foreign tax on the same income.
const BoxFigure kIrishTax = Plus(SumUkInterestIrishTax, SumForeignIncomeIrishTax);

// A loss counts as 0: rents of 5000 with expenses of 6000 give no profit, though rentgross and
// rentsexpenses still tell both. It is worked out for one person at a time, so the loss of one
// doesn't lower the profit of the other.
double NetRents(Who who) {
  return std::max(0.0, SumForeignGrossRentsInEuro(who) - SumForeignRentalExpensesInEuro(who));
}

// The name passed on must be the one that ForeignEmployment has below, since asking for an
// attribute that the section lacks throws.
void CheckUkForeign(RosValues& section, Findings& findings) {
  CheckPensionAndPayAbroad(section, "employforeigntax", findings);
}

// The sums above must stay above: within a file such constants are set up in the order they are
// written, and this list takes them in while it is built. Taxes are told in cents, except for
// irishtaxdedencash, which is in euro like the incomes. The exempt income is told for each person,
// but its nature is one text asked for both.
const std::vector<RosElement> kElements{
    {"Dividends", {Euro("ukdividend", InEuro(CalcUkDistributionsNet))}},
    {"Pension", {Euro("pensiongross", kPensions), Cents("pensionuktax", kTaxOnPensions)}},
    {"ForeignEmployment",
     {Euro("employgross", kPay), Cents("employforeigntax", kTaxOnPay),
      Euro("transborder", InEuro(SumGbNiEmploymentTbRel))}},
    {"ForeignRents",
     {
         Euro("rentgross", SumForeignGrossRentsInEuro),
         Euro("rentsexpenses", SumForeignRentalExpensesInEuro),
         Euro("netprofitrent", NetRents),
         Cents("renttaxded", SumForeignRentTaxDeductedInEuro),
     }},
    {"EUDepositInterest", {Euro("eudirtamt", SumEuDepositInterestGross), Cents("eudirttax", SumEuDepositInterestTax)}},
    {"USDividends", {Euro("subusdividends", SumRosUsDividends)}},
    {"CanadianDividends",
     {Euro("subcandivsamt", SumRosCanadianDividendsTaxed), Euro("canadiandiv", SumRosCanadianDividendsUntaxed)}},
    {"IncomeForeignTrade",
     {
         Euro("foreigntradenotax", SumForeignTradeProfitsUntaxedInEuro),
         Euro("foreigntradetaxded", SumForeignTradeProfitsTaxedInEuro),
         Cents("foreigntaxded", SumForeignTradeTaxDeductedInEuro),
     }},
    {"IntRoyaltiesAnnuities",
     {Euro("intgrossnotaxded", kOtherUntaxed), Euro("intgrosstaxded", kOtherTaxed), Cents("intaxded", kTaxOnOther)}},
    {"IrishTaxDedEncashment", {Euro("irishtaxdedencash", kIrishTax)}},
    {"ForeignIncomeExempt",
     {Euro("foreignincomeexempt", SumForeignExemptIncomeInEuro),
      Text("natureofexemption", [] { return GetForeignExemptIncomeSource("BOTH"); })}},
    ForeignHoldingsElement(),
};

// The pension and pay are checked with the values of one person, the foreign holdings with those
// of the couple together.
const RegisterRosSection kUkForeign({
    .element = {"UkForeign", {}, kElements},
    .checkPerson = CheckUkForeign,
    .check = CheckForeignHoldings,
});

}  // namespace

}  // namespace ros
