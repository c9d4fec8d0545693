/*
 * Registers one page of Form 11 twice, for 2004 and for 2005, with the same printed boxes. The
 * boxes have captions but no figures, so the fill functions are empty.
 */
#include "returnforms/core/return_pages.h"

// Room for what the client adds by hand.

namespace {

const BoxPanels kBoxes{
    {.heading = "Bank account for a refund of tax",
     .boxes = {{"Name of the account holder", ""}, {"Bank and branch", ""}, {"Sort code and account number", ""}},
     .columns = ""},
    {.heading = "Changes since the last return",
     .boxes = {{"New address, and the date of the move", ""},
               {"Changes in the household", ""},
               {"New or ended sources of income", ""}},
     .columns = ""},
    {.heading = "Whatever else the Revenue should know",
     .boxes = {{"Page and box to which it belongs", ""}, {"Explanation", ""}},
     .columns = ""},
};

void FillF11Page42004(PageRun&) {}
void FillF11Page42005(PageRun&) {}

// Both entries name the same kBoxes, so a change there reaches both years. They differ in the
// template, the fill function and writesText.
const RegisterPages kRegistered{
    {.form = ReturnForm::Form11,
     .page = 4,
     .year = "2004",
     .templateName = "P42004.doc",
     .title = "Further information",
     .fields = "W REFNO TAXNO BCODE",
     .fill = FillF11Page42004,
     .panels = &kBoxes},
    {.form = ReturnForm::Form11,
     .page = 4,
     .year = "2005",
     .templateName = "P42005.doc",
     .title = "Further information",
     .fields = "W REFNO TAXNO BCODE",
     .fill = FillF11Page42005,
     .panels = &kBoxes,
     .writesText = true},
};

}  // namespace
