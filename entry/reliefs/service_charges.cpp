/*
 * Shows the year's service charges and works out what is allowed of them. Totals and Compute both
 * take the figure from ServiceChargesAllowance, so the read-only field follows one rule.
 */
#include "entry/reliefs/service_charges.h"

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

  // Before 2002 the limit applies whatever the tick says, so the tick is open only from that year
  // on.
  void RowShown(const Row&) override { Enable({"TAGSYS"}, session.CurrentYR1 >= 2002); }

  void Totals(Row& row) override {
    row.Set("ALLOWANCE", ServiceChargesAllowance(row, session.CurrentYR1, session.CurrentAllSched));
  }

  void Compute(Row& row) override { Totals(row); }

  void Delete() override {
    tbl1.Edit();
    for (const char* column : {"AMOUNT", "ALLOWANCE"}) tbl1.Buffer().Clear(column);
    // The receipt goes back to the "N" that a new row starts with, instead of being left blank.
    tbl1.Set("RECEIPT", "N");
    tbl1.Post();
  }
};
static const FormClass<TfrmServiceCharges> kServiceChargesClass("TfrmServiceCharges");

Value ServiceChargesAllowance(const Row& charges, int yr1, const TAllSchedRec& limits) {
  // With a limit of 200, charges of 300 give 200 in 2001, 300 in 2003 without a tag system and 200
  // in 2003 with one.
  const bool isLimited = charges.Logical("TAGSYS") || yr1 < 2002;
  // An amount within the limit is passed on as the Value it is, not as a number.
  return isLimited && charges.Number("AMOUNT") > limits.SERVIC_MAX ? Value(limits.SERVIC_MAX) : charges.Get("AMOUNT");
}
