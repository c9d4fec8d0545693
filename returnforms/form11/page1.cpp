/*
 * Lays out page 1 of Form 11, with one list of panels for every year it registers. Shared panels
 * give the taxpayer, tax office, agent and declaration, and some get further rows here. The
 * registrations differ only in year and template name.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/addresses.h"

// Who makes the return, and where it goes.

namespace {

// Rows with an empty label continue the business address. The two ticks ignore the person they are
// given because they speak for the whole return: disposals are counted for "BOTH", and a single
// one is enough.
const BoxPanels kBoxes{
    With(TaxpayerAndResidence(), {{"Telephone", "TEL", "", Stands::Left, OfResidence("PHONE")},
                                  {"Business address", "BusAdd1", "", Stands::Left, TextOf(TRADEQuery, "AD1")},
                                  {"", "BusAdd2", "", Stands::Left, TextOf(TRADEQuery, "AD2")},
                                  {"", "BusAdd3", "", Stands::Left, TextOf(TRADEQuery, "AD3")},
                                  {"", "BusAdd4"}}),
    With(TaxOffice({"Office of the Revenue Commissioners,", nullptr, "Collector-General’s Division,", "PO Box 354,",
                    "Limerick", ""}),
         {CollectionDistrict()}),
    TaxAgent(),
    {.heading = "This return",
     .boxes = {{"Contains an expression of doubt", "EXPDOUBT", "", Fmt::Tick,
                [](Who) { return ReturnParam.ExpressionOfDoubt; }},
               {"Contains chargeable gains", "CGT", "", Fmt::Tick,
                [](Who) { return CountByOwner(DISPOSALQuery, "BOTH") > 0; }}},
     .columns = ""},
    Declaration(),
};

// Reads kBoxes, which must therefore stand before kRegistered: constants of one file are
// initialised in the order they are written.
ReturnPage Page1(const char* year, const char* name) {
  return {.form = ReturnForm::Form11,
          .page = 1,
          .year = year,
          .templateName = name,
          .title = "Income tax return",
          .fields = "W TAXNO REF_NO BCODE",
          .panels = kBoxes,
          .writesText = true};
}

// Any other year shares the template of 2001; the later of the two lays it out.
const RegisterPages kRegistered{Page1("", "f1101p1.doc"), Page1("2001", "f1101p1.doc"),
                                AndLater(Page1("2002", "P1{year}.doc"))};

}  // namespace
