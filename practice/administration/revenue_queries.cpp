#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Query from Revenue",
    .table = "QUERYREV",
    .grid =
        {
            {"Q_DATE", "Query Date"},
            {"R_DATE", "Reply Date"},
            {"C_P_REPLY", "Complete/Partial/None"},
            {"QUERANT", "Respondant Name"},
            {"NOTE", "Details"},
        },
    .details =
        {
            Edit("Q_DATE", "Query Date:"),
            Edit("R_DATE", "Reply Date:"),
            List("C_P_REPLY", "Complete/Partial/None:", {"Complete", "Partial", "None"}),
            Edit("QUERANT", "Respondant Name:"),
            Edit("NOTE", "Details:"),
        },
};
static const FormClass<PlainDataEntry<kSpec>> kClass("TfrmQueryFromRev");
