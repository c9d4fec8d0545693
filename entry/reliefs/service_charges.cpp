#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

static const EntrySpec kServiceCharges{
    .caption = "Service Charges",
    .table = "SERVICE",
    .menuColumn = "S_CHAR",
    .owner = {.isShown = false},
    .details =
        {
            Edit("AMOUNT", "Amount of Service Charges:"),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
            Tick("RECEIPT", "Receipt on File"),
            Tick("TAGSYS", "Tag System"),
        },
};

/// One row a year. Deleting it only empties it.
class TfrmServiceCharges : public TFrmDataEntrySingle {
 public:
  TfrmServiceCharges() : TFrmDataEntrySingle(kServiceCharges) {}

 protected:
  bool HasDelete() const override { return true; }

  void AfterInsert(Row& row) override {
    row.Set("RECEIPT", "N");
    row.Set("TAGSYS", false);
  }

  void RowShown(const Row&) override { Enable({"TAGSYS"}, session.CurrentYR1 >= 2002); }

  void Totals(Row& row) override {
    const double limit = session.CurrentAllSched.SERVIC_MAX;
    const bool isLimited = row.Logical("TAGSYS") || session.CurrentYR1 < 2002;
    row.Set("ALLOWANCE", isLimited && row.Number("AMOUNT") > limit ? Value(limit) : row.Get("AMOUNT"));
  }

  void Compute(Row& row) override { Totals(row); }

  void Delete() override {
    tbl1.Edit();
    for (const char* column : {"AMOUNT", "ALLOWANCE"}) tbl1.Buffer().Clear(column);
    tbl1.Set("RECEIPT", "N");
    tbl1.Post();
  }
};
static const FormClass<TfrmServiceCharges> kServiceChargesClass("TfrmServiceCharges");
