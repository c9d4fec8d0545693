/*
 * Registers an entry form for payments to non-residents that consists of its layout alone, without
 * starting values, checks or calculations of its own.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// The tax deducted is typed in, not worked out from the gross amount. The grid shows only the
// first of the three address lines.
static const EntrySpec kNonResidents{
    .caption = "Non Resident Payments",
    .table = "P_PAY_RE",
    .menuColumn = "NON_RES",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TYPE", "Nature Of Payment"},
            {"NAME", "Recipient"},
            {"AD1", "Recipient Address"},
            {"GROSS", "Amount Paid"},
            {"TAX_DEDUC", "Tax Deducted"},
        },
    .details =
        {
            Edit("TYPE", "Nature Of Payment:"),
            Edit("NAME", "Recipient:"),
            Lines("Recipient Address:", {"AD1", "AD2", "AD3"}),
        },
    .amounts =
        {
            Edit("GROSS", "Amount Paid:"),
            Edit("TAX_DEDUC", "Tax Deducted:"),
        },
};

class TfrmNonResidentPayments : public TfrmDataEntry {
 public:
  TfrmNonResidentPayments() : TfrmDataEntry(kNonResidents) {}
};
static const FormClass<TfrmNonResidentPayments> kNonResidentsClass("TfrmNonResidentPayments");
