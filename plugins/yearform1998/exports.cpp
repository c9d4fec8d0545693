/*
 * Exports a show and a print call for each page of the 1998/99 form, all of them thin wrappers
 * that pass a page number and the caller's choices to Produce. Where a page has schedules, the
 * print call also takes a bool by reference for each and passes on its address, so that Produce
 * can reach the caller's variables. These pointers carry no names, so their order is what ties a
 * flag to its schedule.
 */
#include "plugins/engine/output.h"
#include "plugins/forms.h"

using namespace scanned;

// Only the first page takes a return address. The fields are named here because the address does
// not directly follow the preview setting; the later pages give just reference and preview, by
// position.
FORM_EXPORT showform11_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress) {
  Produce(Form1998(), 1, {.refNo = refNo, .preview = preview, .returnAddress = returnAddress});
}
// Makes the same call as showform11_1. Page 1 lists no schedules, so there are no flags to hand
// back.
FORM_EXPORT printform11_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress) {
  Produce(Form1998(), 1, {.refNo = refNo, .preview = preview, .returnAddress = returnAddress});
}

FORM_EXPORT showform11_2(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 2, {refNo, preview});
}
// The single flag belongs to Schedule::Trade, the one schedule that Page2 of this form lists.
FORM_EXPORT printform11_2(bool& trade, int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 2, {refNo, preview}, {&trade});
}

FORM_EXPORT showform11_3(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 3, {refNo, preview});
}
// Six flags, where the 1999 form has seven: Page3 of this form strikes the annuities from its
// schedules. A flag added here without its schedule would shift the meaning of those after it.
FORM_EXPORT printform11_3(bool& distributions, bool& covenant, bool& patentRoyalties, bool& irishTaxed,
                          bool& untaxedInState, bool& landProperty, int /*printer*/, const QString& refNo,
                          quint8 preview) {
  Produce(Form1998(), 3, {refNo, preview},
          {&distributions, &covenant, &patentRoyalties, &irishTaxed, &untaxedInState, &landProperty});
}

FORM_EXPORT showform11_4(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 4, {refNo, preview});
}
// The flags come before the printer in the signature, but reach Produce as the last argument.
FORM_EXPORT printform11_4(bool& otherIncome, bool& bik, bool& expensesInEmployment, bool& employments, int /*printer*/,
                          const QString& refNo, quint8 preview) {
  Produce(Form1998(), 4, {refNo, preview}, {&otherIncome, &bik, &expensesInEmployment, &employments});
}

FORM_EXPORT showform11_5(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 5, {refNo, preview});
}
FORM_EXPORT printform11_5(bool& rentsToNonResidents, bool& foreignIncome, bool& gbNi, int /*printer*/,
                          const QString& refNo, quint8 preview) {
  Produce(Form1998(), 5, {refNo, preview}, {&rentsToNonResidents, &foreignIncome, &gbNi});
}

FORM_EXPORT showform11_6(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 6, {refNo, preview});
}
// This bik is a separate variable from the one of page 4; each call fills only what its own caller
// passed.
FORM_EXPORT printform11_6(bool& bik, bool& interestPaidInFull, bool& retirementAnnuities, bool& artistExempt,
                          bool& otherCharges, bool& deedsOfCovenant, int /*printer*/, const QString& refNo,
                          quint8 preview) {
  Produce(Form1998(), 6, {refNo, preview},
          {&bik, &interestPaidInFull, &retirementAnnuities, &artistExempt, &otherCharges, &deedsOfCovenant});
}

FORM_EXPORT showform11_7(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 7, {refNo, preview});
}
FORM_EXPORT printform11_7(bool& besFilm, bool& phi, bool& schoolsGifts, bool& thirdLevelGifts, bool& privateColleges,
                          bool& allowancesSummary, bool& dependentRelatives, bool& childAllowances, int /*printer*/,
                          const QString& refNo, quint8 preview) {
  Produce(Form1998(), 7, {refNo, preview},
          {&besFilm, &phi, &schoolsGifts, &thirdLevelGifts, &privateColleges, &allowancesSummary, &dependentRelatives,
           &childAllowances});
}

FORM_EXPORT showform11_8(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1998(), 8, {refNo, preview});
}
// Page 7 has flags for employments' neighbours too: allowancesSummary appears on both pages, so a
// caller that prints both must combine the two answers itself.
FORM_EXPORT printform11_8(bool& cgt, bool& employments, bool& homeAlarms, bool& allowancesSummary, int /*printer*/,
                          const QString& refNo, quint8 preview) {
  Produce(Form1998(), 8, {refNo, preview}, {&cgt, &employments, &homeAlarms, &allowancesSummary});
}
