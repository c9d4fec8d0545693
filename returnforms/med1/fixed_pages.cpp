/*
 * Registers pages 3 and 4 of the claim, which hold printed notes and no boxes. Notes turns a list
 * of headings with their texts into a page and names no fields, since nothing here is filled in.
 */
#include "returnforms/core/return_pages.h"

namespace {

// The last pages of the claim are notes, the same for every year.
const BoxPanels kExpenses{
    {.heading = "Expenses that qualify",
     .note = "Doctors' and consultants' fees, and diagnostic procedures that a practitioner ordered.\n"
             "Drugs and medicines that a practitioner prescribed.\n"
             "Maintenance or treatment in a hospital or an approved nursing home.\n"
             "Medical, surgical and nursing appliances, physiotherapy and orthoptic treatment on prescription.\n"
             "Transport by ambulance.\n"
             "Educational psychological assessment and speech and language therapy for a dependent child.\n"
             "Non-routine dental treatment with the dentist's form MED 2."},
    {.heading = "Expenses that do not qualify",
     .note = "Routine dental treatment: extractions, scaling, fillings, and artificial teeth or dentures.\n"
             "Routine ophthalmic treatment: sight tests, spectacles and contact lenses.\n"
             "Any part that an insurer, a health board or anybody else has refunded or will refund."},
};
// The compiler joins neighbouring pieces in quotes without adding anything, so a piece that runs
// on needs its blank at the end. The account on page 1 is the panel "Account for the refund"
// there.
const BoxPanels kClaiming{
    {.heading = "Making the claim",
     .note = "Claim for a whole tax year, after it has ended. Expenses may be claimed for the year in which they were "
             "incurred or the year in which they were paid."},
    {.heading = "Receipts",
     .note = "Send no receipts with the claim. Keep them for six years: the claim may be chosen for checking."},
    {.heading = "Refund", .note = "A refund goes to the bank account on page 1, or by cheque when none is given."},
};

// The template's name is passed in whole: it is spelled Med1P3.doc here but MED1P1.doc on the
// first page, and some file systems tell such spellings apart.
ReturnPage Notes(int page, const char* name, const char* title, const BoxPanels& notes) {
  return {.form = ReturnForm::Med1, .page = page, .year = "", .templateName = name, .title = title, .panels = notes};
}

const RegisterPages kRegistered{Notes(3, "Med1P3.doc", "Health expenses", kExpenses),
                                Notes(4, "Med1P4.doc", "How to claim", kClaiming)};

}  // namespace
