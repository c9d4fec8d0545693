// Income from the United Kingdom up to 2004, in euro.

#include "returnforms/ros/uk_income.h"

#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

void CheckUk(RosValues& uk, Findings& findings) {
  CheckPensionAndPayAbroad(uk, "employuktax", findings);
  // The two taxes are held against the gross amount together. With a rentgross of 1000, taxes of
  // 700 and 400 make 1100 and give the finding, though either alone would pass.
  findings.If(Exceeds(uk.Sum({"rentuktax", "rentukirishtaxnonref"}), uk.Amount("rentgross")),
              "Uk({10709|10710}): UK Tax deducted on UK Rents etc. (foreign Tax deducted), %1, cannot be greater than "
              "UK and Irish tax paid on it");
  // This looks at the sign of one amount alone: the finding comes when rentuknetref is below 0,
  // and no tax box is read.
  findings.If(Exceeds(0, uk.Amount("rentuknetref")),
              "Uk({10741|10742}): UK Tax deducted on UK Rents etc. (no foreign Tax was deducted), %1, cannot be "
              "greater than UK and Irish tax paid on it");
}

// The attribute employgross stands here twice with limits that don't overlap, so a year gets one
// of them: without the relief up to 2003, the gross amount from 2004 on.
const std::vector<RosElement> kElements{
    {"Dividends", {Euro("ukdividend", InEuro(CalcUkDistributionsNet))}},
    {"Pension",
     {Euro("pensiongross", InEuro(SumGbNiPensionGross)), Euro("pensionuktax", InEuro(SumGbNiPensionTaxDeducted))}},
    {"UKEmployment",
     {
         Euro("employgross", InEuro(SumGbNiEmploymentWithoutRelief)).Until(2003),
         Euro("employgross", InEuro(SumGbNiEmploymentGross)).From(2004),
         Cents("employuktax", InEuro(SumGbNiEmploymentTaxDeducted)),
         Euro("transborder", InEuro(SumGbNiEmploymentTbRel)).NeverZero(),
     }},
    {"Rents",
     {
         Euro("rentgross", CalcUkIncomeTaxedAtSourceInEuro),
         Cents("rentuktax", InEuro(SumRosUkTaxDeducted)),
         Euro("rentuknetref", CalcUkIncomeNotTaxedAtSourceInEuro),
         Cents("rentukirishtaxnonref", SumUkInterestIrishTax),
     }},
};

// This must stay below kElements, since the objects of a file are initialized from top to bottom
// and this one is built from that list.
const RegisterRosSection kUk({.element = {"Uk", {}, kElements}, .checkPerson = CheckUk});

}  // namespace

void CheckPensionAndPayAbroad(const RosValues& section, const char* payTax, Findings& findings) {
  // The gross pension is asked for as soon as tax on it is set. The tax on pay below has no such
  // demand and is just compared.
  if (section.IsSet("pensionuktax")) {
    findings.Need(section.Lacks("pensiongross"), "Uk.pensiongross%1({10701|10703})");
    findings.If(Exceeds(section.Amount("pensionuktax"), section.Amount("pensiongross")),
                "{|Uk(10704): }UK Tax deducted on UK Pensions, %1, cannot be greater than Gross amount of UK "
                "pensions{(10702)|}");
  }
  findings.If(Exceeds(section.Amount(payTax), section.Amount("employgross")),
              "Uk({10705|10706}): UK Tax deducted on UK salary, %1, cannot be greater than Gross amount of UK salary");
}

}  // namespace ros
