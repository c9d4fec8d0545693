/*
 * Lays out the 1999/00 return as data: a list of eight pages, each with its schedules, its
 * reference item and its panels. Form1999() joins that list to the title, year code, boxes and
 * picture and hands out one shared object. No rules are set here, so that member of FormYear keeps
 * its default.
 */
#include "plugins/forms.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// Position gives the pages their order. The first entry names its members because it leaves out
// the schedules; the other seven are positional (schedules, items, panels), so a member put ahead
// of these in FormPage would shift their values.
std::vector<FormPage> Pages() {
  return {
      {.items = {Reference(353, 25)}, .panels = {Taxpayer(), Declaration(), Agent()}, .whenPrinted = {5, 7}},
      {{Schedule::Trade}, {Reference(396, 30)}, {Trades(), SecondTrade(), WithholdingTax()}},
      {kSchedulesOfPage3,
       {Reference(397, 31)},
       {Fees(), Rents(), UntaxedInterest(), DepositInterest(), LoanStocks(), PatentRoyalties(), Settlements(),
        Distributions()}},
      {kSchedulesOfPage4,
       {Reference(397, 31)},
       {Employments(), LumpSums(), EmploymentExpenses(), Benefits(), Cars(), PreferentialLoans(), OtherIncome()}},
      {kSchedulesOfPage5,
       {Reference(375, 38)},
       {UkDistributions(), UkPensions(), OtherUkIncome(), ForeignIncomeWithIrishTax(), OtherForeignIncome(),
        AccountsAbroad(), OffshoreFunds(), RentsToNonResidents()}},
      {kSchedulesOfPage6,
       {Reference(375, 33)},
       {Covenants(), Charges(), RetirementAnnuities(), HomeLoans(), InvestmentLoans(), Artists()}},
      {kSchedulesOfPage7,
       {Reference(344, 36)},
       {Status(), EndOfMarriage(), Ages(), BlindPersons(), DependentRelatives(), Children(), Housekeeper(),
        MedicalExpenses(), MedicalInsurance(), PermanentHealthInsurance(), BesAndFilm(), FeesAndGifts()}},
      {kSchedulesOfPage8,
       {Reference(320, 32)},
       {PayeAllowance(), OtherAllowances(), Directorships(), Farming(), UnemploymentAssistance(), Residence(),
        MedicalCard(), Disposals(), Acquisitions(), SelfAssessment()}},
  };
}

}  // namespace

// The form is built on the first call, and the reference stays valid until the program ends.
const FormYear& Form1999() {
  static const FormYear form{.title = "Form 11 1999/00",
                             .code = "99/00",
                             .boxes = {"F11199", "F11299"},
                             .picture = "F1199#.BMP",
                             .pages = Pages()};
  return form;
}

}  // namespace scanned
