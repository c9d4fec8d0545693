/*
 * Describes the window for spending on significant buildings and registers it, leaving all
 * behaviour to the base window.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kBuildings{
    .caption = "Significant Buildings",
    .table = "P_SIGNIF",
    .menuColumn = "SIG_BIL",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"ADDRESS1", "Building Address"},
            {"ADDRESS2", ""},
            {"ADDRESS3", ""},
            {"EXPEND", "Expenditure"},
        },
    .details =
        {
            Lines("Building Address:", {"ADDRESS1", "ADDRESS2", "ADDRESS3"}),
        },
    .amounts =
        {
            Edit("EXPEND", "Expenditure:"),
        },
};

// Overrides nothing; a rule for this window alone would go here.
class TfrmSignificantBuildings : public TfrmDataEntry {
 public:
  TfrmSignificantBuildings() : TfrmDataEntry(kBuildings) {}
};
static const FormClass<TfrmSignificantBuildings> kBuildingsClass("TfrmSignificantBuildings");
