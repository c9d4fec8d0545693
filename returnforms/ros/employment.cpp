// Pay, pensions and social welfare, the expenses of the work, and the tax already paid.

#include "returnforms/ros/employment.h"

#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"

namespace ros {

namespace {

/// The file of 2002 has a carer's income here as well as apart.
double WelfareIncome(Who who) {
  // Benefits and, from 2003, the carer's income have attributes of their own and are taken out so
  // as not to count twice. Of a gross 9000 with benefits of 2000 and a carer's 1000, 6000 is left
  // from 2003 and 7000 before.
  const double carers = ReturnYear() < 2003 ? 0 : SumSocialWelfareCarersIncome(who);
  return SumSocialWelfarePensionGross(who) - SumSocialWelfareDisabilityUnemploymentBenefit(who) - carers;
}

/// Up to 2003 it has no category of its own: it stands among the pay, and an answer names its share.
double PublicOfficePay(Who who) {
  if (ReturnYear() >= 2004) return SumPublicSectorEmploymentGross(who);
  return who == kSpouse.who ? RosAnswers().PUBLICSP : RosAnswers().PUBLICSE;
}

/// With lump sums: unlike the paper form, the file has no place of its own for them.
double OtherPay(Who who) {
  const double pay = SumPayeEmploymentGross(who) + SumEmploymentPaymentsChargeable(who);
  // Up to 2003 the answered share is taken out of the pay, because publicoffice declares it too:
  // pay of 50000 with an answer of 12000 leaves 38000. An answer larger than the pay gives 0
  // rather than a negative salary.
  return ReturnYear() >= 2004 ? pay : std::max(pay - PublicOfficePay(who), 0.0);
}

/// Whoever types the relief beside the lump sum needn't tick it for ROS too.
bool ClaimsTopSlicingRelief(Who who) {
  const TROSDATA& answers = RosAnswers();
  // Either sign is enough, so a ticked answer claims the relief even when no amount was entered.
  return (who == kSpouse.who ? answers.SLICESP : answers.SLICESE) || SumTopSlicingRelief(who) > 0;
}

// The values are one person's. The texts keep %1 and pairs of codes in braces, for Findings is
// told whose turn it is before this check runs.
void CheckTax(const RosValues& paye, Findings& findings) {
  const QStringList taxed{"salarypaye", "payepension", "publicoffice"};
  const QString named = "'salarypaye%1','payepension%1','publicoffice%1' ";
  // One of the three kinds of income is enough to carry the deduction.
  findings.If(paye.IsSet("foreignearnings") && !paye.IsAnySet(taxed),
              "Paye({10501|10502}): If Foreign Earnings Deduction > 0, then there must be a value in one of " + named);
  findings.Need(paye.IsSet("slicingrelief") && paye.Lacks("salarypaye"), "Invest.salarypaye%1({10503|10504})");
  // The tax is compared with the three incomes together, not with the pay alone: a salary of 20000
  // and a pension of 5000 bear tax of up to 25000.
  findings.If(Exceeds(paye.Amount("paid"), paye.Sum(taxed)),
              "Paye({10523|10524}): PAYE paid as per P60/P45 cannot be greater than the sum of " + named);
  // A repayment or an underpayment needs the tax paid beside it, and each is told under codes of
  // its own.
  findings.Need(paye.IsSet("repaid") && paye.Lacks("paid"), "Paye.paidself({10525|10526})");
  findings.Need(paye.IsSet("underpaid") && paye.Lacks("paid"), "Paye.paidself({10527|10528})");
}

// Income from work is what counts here: non-PAYE income can carry expenses, whereas a PAYE pension
// can't, the reverse of the list in CheckTax.
void CheckExpenses(const RosValues& paye, Findings& findings) {
  const QStringList earned{"salarypaye", "nonpayeincome", "publicoffice"};
  findings.If(paye.IsSet("expenses") && !paye.IsAnySet(earned),
              "Paye({10505|10506}): If Employment Expenses > 0, then there must be a value in one of "
              "'salarypaye%1','nonpayeincome%1','publicoffice%1' ");
  // The three deductions are added before they are compared. Expenses of 300, allowances of 200
  // and contributions of 600 exceed earnings of 1000, though each would fit by itself.
  findings.If(Exceeds(paye.Sum({"expenses", "allowances", "contributions"}), paye.Sum(earned)),
              "Paye({10529|10530}): The sum of the values returned for the attributes salarypaye%1, publicoffice%1, "
              "nonpayeincome%1 must be greater than or equal to the {sum of values returned for attributes|value "
              "returned for this attribute} expenses%1, allowances%1, contributions%1.");
}

// Being registered as the check of a person, it runs once for self and once for the spouse, and no
// sum mixes the two.
void CheckPaye(RosValues& paye, Findings& findings) {
  CheckTax(paye, findings);
  CheckExpenses(paye, findings);
  CheckShareOptions(paye, findings);
}

// Pay is written in whole euro and tax with its cents. The list is built before main starts, when
// constants of other files may not exist yet, so the elements kept elsewhere are fetched by
// calling functions.
const std::vector<RosElement> kElements{
    {"Employment",
     {
         Euro("salarypaye", OtherPay),
         Euro("publicoffice", PublicOfficePay),
         Euro("payepension", SumOtherPayePensionGross),
         Euro("foreignearnings", CalcForeignEarningsDeductionForPerson).NeverZero().Until(2003),
         Euro("nonpayeincome", SumNonPayeEmploymentAndPensionGross),
         Answer("slicingrelief", ClaimsTopSlicingRelief),
         Euro("farmretirementpension", SumEarlyFarmRetirementPensionGross).From(2003),
     }},
    {"Expenses",
     {
         Euro("expenses", SumEmploymentExpensesPaid),
         Euro("allowances", SumEmploymentCapitalAllowancesClaimed),
         Euro("contributions", SumPensionPremiumsNotDeductedByEmployer),
     }},
    BenefitsInKindElement(),
    ShareOptionsElement(),
    {"PayeTax",
     {
         Cents("paid", SumEmploymentTax),
         Cents("repaid", Status(&TMarStatRec::REPAIDSE, &TMarStatRec::REPAIDSP)),
         Cents("underpaid", Status(&TMarStatRec::UNDERPAYSE, &TMarStatRec::UNDERPAYSP)),
     }},
    {"SocialWelfare",
     {
         Euro("welfareincome", WelfareIncome),
         Euro("benefits", SumSocialWelfareDisabilityUnemploymentBenefit),
         Euro("amtcarersallowance", SumSocialWelfareCarersIncome),
     }},
};

const RegisterRosSection kPaye({.element = {"Paye", {}, kElements}, .checkPerson = CheckPaye});

// Its flags ask whether other elements were filled, so it must come after them; isIndex puts it
// into the second pass of FillSections. The paths have to match the names of the section and its
// elements: renaming one there means changing it here as well. Employ is set by either of its two
// paths.
const RegisterRosSection kIndex({
    .element = {"PayeInterim/PayeSections",
                {
                    Flag("Employ", Has(QStringList{"Paye/Employment", "Paye/PayeTax"})),
                    Flag("Expenses", Has("Paye/Expenses")),
                    Flag("Benefit", Has("Paye/BenefitInKind")),
                    Flag("Share", Has("Paye/ShareOptions")),
                    Flag("Social", Has("Paye/SocialWelfare")),
                }},
    .isIndex = true,
});

}  // namespace

}  // namespace ros
