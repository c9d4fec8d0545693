/*
 * Lists and edits the cars that a business owns, the rows of AP_MOTOR with "O" in CAR; the leased
 * cars share the table under another letter. DefaultAdd marks and fills a new row, Check tests the
 * entries, and Compute passes the row to RestrictOwnedCar with the accounting year, since the
 * limit depends on the time.
 */
#include "business/business_entry.h"
#include "business/car_limits.h"
#include "business/profit/car_restrictions.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Owned Motor Vehicle Expenses",
    .table = "AP_MOTOR",
    .scope = Scope::Business,
    .grid = {{"REG_NO", "Car Registration"},
             {"COST", "Cost"},
             {"EXPENSE1", "Relevant Expenses"},
             {"DAT_ACQ", "Date Acquired"},
             {"DAT_GONE", "Date Sold"},
             {"PRIV_PER", "Private Percentage"}},
    .details =
        {
            Edit("REG_NO", "Car Registration:").Upper(),
            Edit("DAT_ACQ", "Date Acquired:"),
            Edit("DAT_GONE", "Date Sold:"),
            Tick("SECONDH", "Second Hand Vehicle"),
        },
    .amounts =
        {
            Edit("EXPENSE1", "Relevant Expenses:"),
            Edit("COST", "Cost:"),
            Edit("PRIV_PER", "Private %").Decimals(0),
            Note("Note : The amount of relevant expenses for the tax year 2001 should be reduced to 74%")
                .From(2001)
                .Until(2001),
        },
};

class TfrmOwnedMotorExpenses : public BusinessEntry {
 public:
  TfrmOwnedMotorExpenses() : BusinessEntry(kSpec, [](const Row& car) { return car.Text("CAR") == "O"; }) {}

 protected:
  // The "O" is what the condition in the constructor looks for. The cost starts at 0, which Check
  // refuses, so the user has to enter one.
  void DefaultAdd(Row& car) override {
    car.Set("CAR", "O");
    car.Set("SECONDH", "N");
    for (const char* amount : {"COST", "EXPENSE1", "PRIV_PER"}) car.Set(amount, 0);
  }

  // The registration is open only for a new car or a row without one. The second-hand tick is open
  // for cars acquired on kSecondHandCountsFrom or later.
  void RowShown(const Row& car) override {
    Enable({"REG_NO"}, IsAdding() || tbl1.IsEmpty("REG_NO"));
    Enable({"SECONDH"}, car.Date("DAT_ACQ") >= kSecondHandCountsFrom);
  }

  // Answers the first fault only. A blank sale date skips the comparison of dates, and a car sold
  // on the day it was acquired passes.
  std::optional<Fault> Check(const Row& car) override {
    if (car.IsEmpty("REG_NO")) return Fault{"Registration Number Cannot be Blank", "REG_NO"};
    if (car.IsEmpty("DAT_ACQ")) return Fault{"Date Acquired Cannot be Blank", "DAT_ACQ"};
    if (!car.IsEmpty("DAT_GONE") && car.Date("DAT_ACQ") > car.Date("DAT_GONE"))
      return Fault{"Date Sold Cannot Precede Date Acquired", "DAT_GONE"};
    if (car.Number("COST") <= 0) return Fault{"Cost Cannot be  <= 0", "COST"};
    return CheckPercentage(car, "PRIV_PER");
  }

  void Compute(Row& car) override { RestrictOwnedCar(car, year); }
};
static const FormClass<TfrmOwnedMotorExpenses> kClass("TfrmOwnedMotorExpenses");
