/*
 * Exports a show and a print call for each page of the 1999 form and passes them on to Produce
 * with the page number. The exported names follow two patterns, ShowF11_99_ for some pages and
 * showform11_p for others; callers find a function by its exact name, so the mixture has to stay.
 * As in the 1998 exports, the print calls of pages with schedules hand over the addresses of the
 * caller's flags, matched by position alone.
 */
#include "plugins/engine/output.h"
#include "plugins/forms.h"

using namespace scanned;

// The first page alone carries a return address, and so names its fields; the other pages fill
// reference and preview by position.
FORM_EXPORT ShowF11_99_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress) {
  Produce(Form1999(), 1, {.refNo = refNo, .preview = preview, .returnAddress = returnAddress});
}
// The same call as the one for showing. Page 1 passes no flags.
FORM_EXPORT PrintF11_99_1(int /*printer*/, const QString& refNo, quint8 preview, int returnAddress) {
  Produce(Form1999(), 1, {.refNo = refNo, .preview = preview, .returnAddress = returnAddress});
}

// The letter p before the page number sets this name apart from showform11_2, which leads to the
// 1998 form with the same parameters. Mixing up the two would compile and produce the wrong year.
FORM_EXPORT showform11_p2(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 2, {refNo, preview});
}
// The reference must be bound to a variable that outlives the call, as its address goes to
// Produce.
FORM_EXPORT printform11_p2(bool& trade, int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 2, {refNo, preview}, {&trade});
}

FORM_EXPORT ShowF11_99_3(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 3, {refNo, preview});
}
// Has one flag more than the 1998 call: annuities, between irishTaxed and untaxedInState. The two
// signatures are not interchangeable, since every argument from there on stands one place later.
FORM_EXPORT PrintF11_99_3(bool& distributions, bool& covenant, bool& patentRoyalties, bool& irishTaxed, bool& annuities,
                          bool& untaxedInState, bool& landProperty, int /*printer*/, const QString& refNo,
                          quint8 preview) {
  Produce(Form1999(), 3, {refNo, preview},
          {&distributions, &covenant, &patentRoyalties, &irishTaxed, &annuities, &untaxedInState, &landProperty});
}

FORM_EXPORT showform11_p4(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 4, {refNo, preview});
}
// Takes the same flags in the same order as page 4 of 1998, so the two differ only in the form
// they name.
FORM_EXPORT printform11_p4(bool& otherIncome, bool& bik, bool& expensesInEmployment, bool& employments, int /*printer*/,
                           const QString& refNo, quint8 preview) {
  Produce(Form1999(), 4, {refNo, preview}, {&otherIncome, &bik, &expensesInEmployment, &employments});
}

FORM_EXPORT showform11_p5(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 5, {refNo, preview});
}
FORM_EXPORT printform11_p5(bool& rentsToNonResidents, bool& foreignIncome, bool& gbNi, int /*printer*/,
                           const QString& refNo, quint8 preview) {
  Produce(Form1999(), 5, {refNo, preview}, {&rentsToNonResidents, &foreignIncome, &gbNi});
}

FORM_EXPORT ShowF11_99_6(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 6, {refNo, preview});
}
// The braces repeat the order of the parameters. Swapping two names in either list still compiles,
// as all are bool, but gives the caller the answer for another schedule.
FORM_EXPORT PrintF11_99_6(bool& bik, bool& interestPaidInFull, bool& retirementAnnuities, bool& artistExempt,
                          bool& otherCharges, bool& deedsOfCovenant, int /*printer*/, const QString& refNo,
                          quint8 preview) {
  Produce(Form1999(), 6, {refNo, preview},
          {&bik, &interestPaidInFull, &retirementAnnuities, &artistExempt, &otherCharges, &deedsOfCovenant});
}

FORM_EXPORT showform11_p7(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 7, {refNo, preview});
}
// The longest list of flags, and the easiest in which to lose the order: childAllowances has to
// remain last in both the signature and the braces.
FORM_EXPORT printform11_p7(bool& besFilm, bool& phi, bool& schoolsGifts, bool& thirdLevelGifts, bool& privateColleges,
                           bool& allowancesSummary, bool& dependentRelatives, bool& childAllowances, int /*printer*/,
                           const QString& refNo, quint8 preview) {
  Produce(Form1999(), 7, {refNo, preview},
          {&besFilm, &phi, &schoolsGifts, &thirdLevelGifts, &privateColleges, &allowancesSummary, &dependentRelatives,
           &childAllowances});
}

FORM_EXPORT ShowF11_99_8(int /*printer*/, const QString& refNo, quint8 preview) {
  Produce(Form1999(), 8, {refNo, preview});
}
// The flag allowancesSummary is also a parameter of the call for page 7. Each call receives its
// own reference, so passing one variable to both leaves the outcome to the later call.
FORM_EXPORT PrintF11_99_8(bool& cgt, bool& employments, bool& homeAlarms, bool& allowancesSummary, int /*printer*/,
                          const QString& refNo, quint8 preview) {
  Produce(Form1999(), 8, {refNo, preview}, {&cgt, &employments, &homeAlarms, &allowancesSummary});
}
