/*
 * Describes two list windows, one for payments to non-residents and one for significant buildings,
 * and registers both with the form registry. What sets them apart is data: an EntrySpec names the
 * table, the menu column, the grid and the entry fields, and a small class hands it to
 * TfrmDataEntry, which runs the window. Neither class overrides a method, so no check or
 * calculation is added here.
 */
#include "platform/forms/registry.h"
#include "shell/data_entry.h"

using namespace fields;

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

// The grid gives each of the three address lines a column of its own, where the one for
// non-residents shows just the first.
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

class TfrmSignificantBuildings : public TfrmDataEntry {
 public:
  TfrmSignificantBuildings() : TfrmDataEntry(kBuildings) {}
};
static const FormClass<TfrmSignificantBuildings> kBuildingsClass("TfrmSignificantBuildings");
