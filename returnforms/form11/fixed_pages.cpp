/*
 * Registers page 2 for each year that YearsOfReturnsFrom(2004) gives, with text panels made for
 * that year. The work is done while the constants of the program are initialised, so no other code
 * has to call it. Nothing it uses may therefore depend on a return being open.
 */
#include "common/tax_years.h"
#include "returnforms/core/return_pages.h"

namespace {

/// Page 2 has no boxes in these years: it tells how to read and file the return.
BoxPanels Notes(int year) {
  const QString inYear = QString::number(year);
  // For 2004 this is 2005, the year of the due date and of the preliminary tax.
  const QString after = QString::number(year + 1);
  // Only the first and third panels use the year. The day of filing, the surcharge rates and the
  // six years are fixed text, so a rule that changes for one year needs a case here.
  return {
      {.heading = "This return",
       .note =
           "It shows the income, charges, reliefs and chargeable gains of the year from 1 January to 31 December " +
           inYear +
           ". The column Self holds what belongs to the person named on page 1, the column Spouse what belongs to the "
           "husband or wife of a couple that is assessed jointly. Amounts are in euro."},
      {.heading = "How to read the boxes",
       .note = "An X means yes. A box that says None, or holds nothing, has nothing to declare.\n"
               "Where a box can name only one source, Multiple or Various stands for several, and the amount is their "
               "total. "
               "The agent gives their details on request."},
      {.heading = "Filing and paying",
       .note = "The return is due on 31 October " + after + ", together with the balance of the tax for " + inYear +
               " and the preliminary tax for " + after + ".\n" +
               "A late return adds a surcharge to the tax: 5 per cent within two months, 10 per cent after that."},
      {.heading = "Expression of doubt",
       .note =
           "Where page 1 has an X for an expression of doubt, a letter must go with the return. It sets out the facts, "
           "the point of law that is in doubt and the treatment that the return gives it."},
      {.heading = "Records",
       .note = "Keep the accounts, certificates, vouchers and other records behind the figures for six years."},
  };
}

// The lambda is called at once; the bool only gives the loop a place to run.
const bool kRegistered = [] {
  // The registering object is a temporary, gone at the end of its statement. A year that is not a
  // number would become 0 in toInt.
  for (const QString& year : YearsOfReturnsFrom(2004)) {
    RegisterPages{{.form = ReturnForm::Form11,
                   .page = 2,
                   .year = year,
                   .templateName = "p2{year}.doc",
                   .title = "Notes on this return",
                   .panels = Notes(year.toInt()),
                   .writesText = true}};
  }
  return true;
}();

}  // namespace
