/*
 * Records what a housekeeper costs and derives the amount borne and the allowance. The form leaves
 * the arithmetic to CalcHousekeeperAllowance, reached from Totals and, through it, from Compute,
 * so both write the same figures. The limit comes from the session's schedule for the current year
 * and is passed in, which keeps the calculation free of session state.
 */
#include "entry/reliefs/housekeeper.h"

#include "common/numbers.h"
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "House Keeper / Incapacitated Person",
    .table = "HOUSE_K",
    .menuColumn = "H_KEEPER",
    .owner = {.caption = "Incapacitated Person:", .items = {"&Self", "Sp&ouse", "Relative"}},
    .details =
        {
            Edit("NAME", "Name:"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
            Edit("I_TAX_REF", "Housekeeper Income Tax Reference:"),
            Edit("DATE_EMPL", "Date Employment Commenced:"),
            Edit("RELA", "Relationship To Taxpayer:"),
            Tick("RESIDE", "Resident With Taxpayer"),
            Tick("HK1", "Form HK1 Completed"),
        },
    .amounts =
        {
            Edit("SALERY", "Salary:"),
            Edit("MAINT", "Maintenance:"),
            Edit("PRSI", "PRSI:"),
            Edit("OTHE", "Other:"),
            Edit("DEP", "Reimbursements Dept Of State:"),
            Edit("ROTHER", "Reimbursements Other:"),
            Edit("AMOUNT", "Amount Ultimately Borne:").ReadOnly(),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
        },
};

class TfrmHouseKeeper : public TFrmDataEntrySingle {
 public:
  TfrmHouseKeeper() : TFrmDataEntrySingle(kSpec) {}

 protected:
  // Opening the form alone creates no row for a client without a housekeeper.
  bool MakesRowOnOpening() const override { return false; }

  void AfterInsert(Row& row) override {
    row.Set("SELF", "Self");
    row.Set("RESIDE", "N");
    row.Set("HK1", "N");
    row.Set("RELATIVE", false);
  }

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("NAME")) return Fault{"Housekeeper Name is a Mandatory Field", "NAME"};
    return {};
  }

  void Totals(Row& row) override { CalcHousekeeperAllowance(row, session.CurrentAllSched.HOUSE_REST); }
  void Compute(Row& row) override { Totals(row); }
};
static const FormClass<TfrmHouseKeeper> kClass("TfrmHouseKeeper");

// A salary of 12,000 and PRSI of 1,300 less a reimbursement of 2,000 give an AMOUNT of 11,300;
// with a limit of 10,000 the ALLOWANCE is 10,000. Reimbursements above the costs leave AMOUNT
// negative.
void CalcHousekeeperAllowance(Row& row, double limit) {
  double borne = 0;
  for (const char* cost : {"SALERY", "MAINT", "PRSI", "OTHE"}) borne += row.Number(cost);
  for (const char* reimbursement : {"DEP", "ROTHER"}) borne -= row.Number(reimbursement);
  borne = RoundToCents(borne);
  row.Set("AMOUNT", borne);
  // The lower bound turns a negative amount into an allowance of 0. The limit must not be below 0,
  // as std::clamp is undefined when its bounds are reversed.
  row.Set("ALLOWANCE", std::clamp(borne, 0.0, limit));
}
