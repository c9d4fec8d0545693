/*
 * Registers a plain entry form for payments kept in P_OTH_OU; kOther describes its fields, and the
 * class adds only the starting values of a new row to what TfrmDataEntry does.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kOther{
    .caption = "Outgoings and Charges - Other Outgoings",
    .table = "P_OTH_OU",
    .menuColumn = "OTHER",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TYPE", "Nature of Payment"},
            {"PAIDTO", "Paid To"},
            {"GROSS", "Gross Paid"},
            {"TAX_DEDUC", "Tax Deducted"},
        },
    .details =
        {
            Edit("TYPE", "Nature of Payment:"),
            Edit("PAIDTO", "Paid To:"),
            Edit("DATE", "Date of Payment:"),
        },
    .amounts =
        {
            Edit("GROSS", "Gross Paid:"),
            Tick("TAX_DEDUC", "Tax Deducted"),
        },
};

class Tfrmotheroutg : public TfrmDataEntry {
 public:
  Tfrmotheroutg() : TfrmDataEntry(kOther) {}

 protected:
  // Gives both amount fields a definite value, so a row saved untouched holds "N" and 0 rather
  // than blanks.
  void AfterInsert(Row& row) override {
    row.Set("TAX_DEDUC", "N");
    row.Set("GROSS", 0);
  }
};
static const FormClass<Tfrmotheroutg> kOtherClass("Tfrmotheroutg");
