/*
 * Registers a page of headed blanks for 2004, and for 2005 under AndLater, with nothing worked out
 * from the client's data.
 */
#include "returnforms/core/return_pages.h"

// Room for what the client adds by hand.

namespace {

// The boxes have a caption and an empty field name, and no figure to fill them.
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
     .boxes = {{"Page and heading to which it belongs", ""}, {"Explanation", ""}},
     .columns = ""},
};

// Both registrations read the same table, so a change to it reaches both.
const RegisterPages kRegistered{
    Form11Page(4, "2004", "Further information", kBoxes),
    AndLater(Form11Page(4, "2005", "Further information", kBoxes)),
};

}  // namespace
