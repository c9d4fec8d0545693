/*
 * Gives callers a show and a print function for each of the eight pages of the 2000/01 form. Both
 * hand Form2000(), the page number and the packed arguments to Produce, and they pass the preview
 * value on as received. From page 2 on, the print function also hands over pointers to the
 * caller's bool variables, which the show function leaves out. Pages 6 to 8 need the marital
 * status as well. The printer number is accepted but not used.
 */
#include "plugins/engine/output.h"
#include "plugins/forms.h"

using namespace scanned;

// Page 1 is the one page with a return address. Its arguments are named because the fourth
// position belongs to the marital status, which pages 6 to 8 fill with &marStat.
FORM_EXPORT ShowF11_99_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress, bool prePrinted) {
  Produce(Form2000(), 1,
          {.refNo = refNo, .preview = preview, .isPrePrinted = prePrinted, .returnAddress = returnAddress});
}
// Page 1 has no schedules, so there are no flags to hand over and the call equals that of the show
// function.
FORM_EXPORT PrintF11_99_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress, bool prePrinted) {
  Produce(Form2000(), 1,
          {.refNo = refNo, .preview = preview, .isPrePrinted = prePrinted, .returnAddress = returnAddress});
}

FORM_EXPORT showform11_p2(int /*printer*/, const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 2, {refNo, preview, prePrinted});
}
// The flag travels as a pointer to the caller's own variable, so that variable must live until
// Produce returns. The single flag goes with the single schedule of the page, Schedule::Trade.
FORM_EXPORT printform11_p2(bool& trade, int /*printer*/, const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 2, {refNo, preview, prePrinted}, {&trade});
}

FORM_EXPORT ShowF11_99_3(int /*printer*/, const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 3, {refNo, preview, prePrinted});
}
// Flags reach Produce as plain bool pointers without names, so only their place in the list tells
// them apart. Swapping two of them still compiles but reports under the wrong schedule. Keep the
// list in step with the page's schedules.
FORM_EXPORT PrintF11_99_3(bool& distributions, bool& covenant, bool& patentRoyalties, bool& irishTaxed, bool& annuities,
                          bool& untaxedInState, bool& landProperty, int /*printer*/, const QString& refNo,
                          quint8 preview, bool prePrinted) {
  Produce(Form2000(), 3, {refNo, preview, prePrinted},
          {&distributions, &covenant, &patentRoyalties, &irishTaxed, &annuities, &untaxedInState, &landProperty});
}

FORM_EXPORT showform11_p4(int /*printer*/, const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 4, {refNo, preview, prePrinted});
}
// Here the flags come before the printer number, whereas the show function begins with the printer
// number; callers depend on this order of parameters.
FORM_EXPORT printform11_p4(bool& otherIncome, bool& bik, bool& expensesInEmployment, bool& employments, int /*printer*/,
                           const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 4, {refNo, preview, prePrinted}, {&otherIncome, &bik, &expensesInEmployment, &employments});
}

FORM_EXPORT showform11_p5(int /*printer*/, const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 5, {refNo, preview, prePrinted});
}
FORM_EXPORT printform11_p5(bool& rentsToNonResidents, bool& foreignIncome, bool& gbNi, int /*printer*/,
                           const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 5, {refNo, preview, prePrinted}, {&rentsToNonResidents, &foreignIncome, &gbNi});
}

// The marital status is handed on by address and is const, so the caller keeps ownership and must
// keep it alive during the call.
FORM_EXPORT ShowF11_99_6(const TMarStatRec& marStat, int /*printer*/, const QString& refNo, quint8 preview,
                         bool prePrinted) {
  Produce(Form2000(), 6, {refNo, preview, prePrinted, &marStat});
}
// The marital status belongs to the page's arguments, not to the flags, so the list of flags
// begins with bik.
FORM_EXPORT PrintF11_99_6(const TMarStatRec& marStat, bool& bik, bool& interestPaidInFull, bool& retirementAnnuities,
                          bool& artistExempt, bool& otherCharges, bool& deedsOfCovenant, int /*printer*/,
                          const QString& refNo, quint8 preview, bool prePrinted) {
  Produce(Form2000(), 6, {refNo, preview, prePrinted, &marStat},
          {&bik, &interestPaidInFull, &retirementAnnuities, &artistExempt, &otherCharges, &deedsOfCovenant});
}

FORM_EXPORT showform11_p7(const TMarStatRec& marStat, int /*printer*/, const QString& refNo, quint8 preview,
                          bool prePrinted) {
  Produce(Form2000(), 7, {refNo, preview, prePrinted, &marStat});
}
// The gross income summary comes first among the nine flags because Page7() puts that schedule
// ahead of the shared list.
FORM_EXPORT printform11_p7(const TMarStatRec& marStat, bool& grossIncomeSummary, bool& besFilm, bool& phi,
                           bool& schoolsGifts, bool& thirdLevelGifts, bool& privateColleges, bool& allowancesSummary,
                           bool& dependentRelatives, bool& childAllowances, int /*printer*/, const QString& refNo,
                           quint8 preview, bool prePrinted) {
  Produce(Form2000(), 7, {refNo, preview, prePrinted, &marStat},
          {&grossIncomeSummary, &besFilm, &phi, &schoolsGifts, &thirdLevelGifts, &privateColleges, &allowancesSummary,
           &dependentRelatives, &childAllowances});
}

FORM_EXPORT ShowF11_99_8(const TMarStatRec& marStat, int /*printer*/, const QString& refNo, quint8 preview,
                         bool prePrinted) {
  Produce(Form2000(), 8, {refNo, preview, prePrinted, &marStat});
}
// As on page 7, the first flag belongs to the schedule that Page8() puts in front, here gifts and
// inheritances.
FORM_EXPORT PrintF11_99_8(const TMarStatRec& marStat, bool& giftsInheritances, bool& cgt, bool& employments,
                          bool& homeAlarms, bool& allowancesSummary, int /*printer*/, const QString& refNo,
                          quint8 preview, bool prePrinted) {
  Produce(Form2000(), 8, {refNo, preview, prePrinted, &marStat},
          {&giftsInheritances, &cgt, &employments, &homeAlarms, &allowancesSummary});
}
