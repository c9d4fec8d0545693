// From 2005 on one section has the income from the United Kingdom and from all other countries, in euro.

#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/ros/foreign_holdings.h"
#include "returnforms/ros/uk_income.h"

namespace ros {

namespace {

double Pensions(Who who) { return SumForeignPensionGrossInEuro(who) + SterlingToEuro(SumGbNiPensionGross(who)); }
double TaxOnPensions(Who who) {
  return SumForeignPensionTaxInEuro(who) + SterlingToEuro(SumGbNiPensionTaxDeducted(who));
}
double Pay(Who who) {
  return SterlingToEuro(SumGbNiEmploymentGross(who)) + SumForeignEmploymentGrossInEuro(who) +
         SumRemittancesEmployment(who) + SumRemittanceBenefitsInKind(who);
}
double TaxOnPay(Who who) {
  return SumForeignEmploymentTaxInEuro(who) + SterlingToEuro(SumGbNiEmploymentTaxDeducted(who));
}
double NetRents(Who who) {
  return std::max(0.0, SumForeignGrossRentsInEuro(who) - SumForeignRentalExpensesInEuro(who));
}
double OtherUntaxed(Who who) {
  return SumForeignOtherIncomeUntaxedInEuro(who) + SumRemittancesNotEmployment(who) +
         SumUkOtherIncomeUntaxedInEuro(who);
}
double OtherTaxed(Who who) { return SumForeignOtherIncomeTaxedInEuro(who) + SumUkOtherIncomeTaxedInEuro(who); }
double TaxOnOther(Who who) {
  return SumForeignOtherIncomeForeignTaxInEuro(who) + SumUkOtherIncomeTaxDeductedInEuro(who);
}
double IrishTax(Who who) { return SumUkInterestIrishTax(who) + SumForeignIncomeIrishTax(who); }

void CheckUkForeign(RosValues& section, Findings& findings) {
  CheckPensionAndPayAbroad(section, "employforeigntax", findings);
}

const std::vector<RosElement> kElements{
    {"Dividends", {Euro("ukdividend", InEuro(CalcUkDistributionsNet))}},
    {"Pension", {Euro("pensiongross", Pensions), Cents("pensionuktax", TaxOnPensions)}},
    {"ForeignEmployment",
     {Euro("employgross", Pay), Cents("employforeigntax", TaxOnPay),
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
     {Euro("intgrossnotaxded", OtherUntaxed), Euro("intgrosstaxded", OtherTaxed), Cents("intaxded", TaxOnOther)}},
    {"IrishTaxDedEncashment", {Euro("irishtaxdedencash", IrishTax)}},
    {"ForeignIncomeExempt",
     {Euro("foreignincomeexempt", SumForeignExemptIncomeInEuro),
      Text("natureofexemption", [] { return GetForeignExemptIncomeSource("BOTH"); })}},
    ForeignHoldingsElement(),
};

const RegisterRosSection kUkForeign({
    .element = {"UkForeign", {}, kElements},
    .checkPerson = CheckUkForeign,
    .check = CheckForeignHoldings,
});

}  // namespace

}  // namespace ros
