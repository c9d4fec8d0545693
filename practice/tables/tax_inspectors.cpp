/*
 * Describes the window that maintains the tax inspectors in TAXINSP. There is no behaviour here
 * beyond the description, which CodeTableClass turns into a window. Rows are told apart by
 * TI_CODE, but are ordered and searched by location, and a new row starts with a general name for
 * the inspector.
 */
#include "windows/code_table.h"

using namespace fields;

// The named members must stay in the order in which their structs declare them, or this does not
// compile. A column has to be added to the grid and to the details separately, as each has its own
// order.
static const CodeTableClass kTaxInspectors({
    .className = "TfrmTaxInspector",
    .window =
        {
            .caption = "Maintain Table of Tax Inspectors",
            .table = "TAXINSP",
            .scope = Scope::Practice,
            .order = "TI_LOCN",
            .grid =
                {
                    {"TI_CODE", "Reference"},
                    {"GCD", "GCD"},
                    {"TI_LOCN", "Location"},
                    {"TI_NAME", "Name"},
                    {"TI_ADDR1", "Address 1"},
                    {"TI_ADDR2", "Address 2"},
                    {"TI_ADDR3", "Address 3"},
                    {"TI_ADDR4", "Address 4"},
                },
            .details =
                {
                    Edit("TI_CODE", "Reference:").Upper().Named("editReference"),
                    Edit("TI_LOCN", "Location:").Named("editLocation"),
                    Edit("TI_NAME", "Name:").Named("editTIName"),
                    Lines("Address:", {"TI_ADDR1", "TI_ADDR2", "TI_ADDR3", "TI_ADDR4"}),
                    Edit("GCD", "GCD:").Named("EditGCD"),
                },
        },
    .search = {"Search for Location:", {{"&Location", "TI_LOCN", "TI_LOCN", "editSearchLocation"}}},
    .key = "TI_CODE",
    .keyWord = "initials",
    .word = "Tax Inspector",
    .clientColumn = "TI_CODE",
    .defaults = {{"TI_NAME", "Inspector of Taxes"}},
});
