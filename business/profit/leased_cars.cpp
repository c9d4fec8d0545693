/*
 * Lists and edits the leased cars of a business in AP_MOTOR, a table shared with the owned cars
 * and split by the column CAR. A new row is marked "L", Check refuses incomplete or negative
 * entries, and Compute hands the row to RestrictLeasedCar with the accounting year and then looks
 * for a registration that is already listed.
 */
#include "business/business_entry.h"
#include "business/profit/car_restrictions.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Adjusted Profit - Leased Motor Vehicle Expenses",
    .table = "AP_MOTOR",
    .scope = Scope::Business,
    .grid = {{"REG_NO", "Car Reg"},
             {"LIST_PRICE", "List Price"},
             {"EXPENSE1", "Relevant Expenses"},
             {"LEASE_CHG", "Lease Charge"},
             {"DATE_AGREE", "Date of Agreement"},
             {"DATE_LEAS", "Date Leased"},
             {"DATE_END", "Date Ended"},
             {"DATE_FIRST", "Date of First Rental in AP"}},
    .details =
        {
            Edit("REG_NO", "Car Registration:").Upper(),
            Edit("DATE_AGREE", "Date of Agreement:"),
            Edit("DATE_LEAS", "Date Leased:"),
            Edit("DATE_END", "Date Ended:"),
            Edit("DATE_FIRST", "Date First Rental Paid In Ac Period:"),
        },
    .amounts =
        {
            Edit("LIST_PRICE", "List Price:"),
            Edit("EXPENSE1", "Relevant Expenses:"),
            Edit("LEASE_CHG", "Lease Charge:"),
            Edit("PRIV_PER", "Private %:").Decimals(0),
            Note("Note : The amount of relevant expenses and lease charge for the tax year 2001 should be reduced to "
                 "74%")
                .From(2001)
                .Until(2001),
        },
};

class TfrmLeasedCars : public BusinessEntry {
 public:
  // The condition and the mark set in DefaultAdd must stay the same letter, or a new car would
  // drop out of its own list.
  TfrmLeasedCars() : BusinessEntry(kSpec, [](const Row& car) { return car.Text("CAR") == "L"; }) {}

 protected:
  void DefaultAdd(Row& car) override { car.Set("CAR", "L"); }
  // A registration can be typed for a new car or where the row has none yet; after that it is
  // fixed.
  void RowShown(const Row&) override { Enable({"REG_NO"}, IsAdding() || tbl1.IsEmpty("REG_NO")); }

  // Answers the first fault found, with the column it belongs to, so the order here is the order
  // in which the user meets them. DATE_END may stay blank, and expenses and lease charge may be 0,
  // but the list price must be above 0.
  std::optional<Fault> Check(const Row& car) override {
    if (car.IsEmpty("DATE_AGREE")) return Fault{"Date of agreement Cannot be Blank", "DATE_AGREE"};
    if (car.IsEmpty("DATE_LEAS")) return Fault{"Date Leased Cannot be Blank", "DATE_LEAS"};
    if (car.IsEmpty("DATE_FIRST")) return Fault{"Date First Rental Paid Cannot be Blank", "DATE_FIRST"};
    if (car.IsEmpty("REG_NO")) return Fault{"Registration Number Cannot be Blank", "REG_NO"};
    if (car.Number("LIST_PRICE") <= 0) return Fault{"List Price Cannot be  <= 0", "LIST_PRICE"};
    if (car.Number("EXPENSE1") < 0) return Fault{"Relevant Expenses Cannot be negative", "EXPENSE1"};
    if (car.Number("LEASE_CHG") < 0) return Fault{"Lease Charges Cannot be negative", "LEASE_CHG"};
    return CheckPercentage(car, "PRIV_PER");
  }

  void Compute(Row& car) override {
    RestrictLeasedCar(car, year);
    // Only a warning: a car may have been leased twice in a year.
    const int before = IsAdding() ? tbl1.RowCount() : tbl1.Position();
    // A new car is compared with all rows of the table, an edited one only with those before its
    // position, which leaves out the row itself. The first match ends the search, so there is one
    // message at most.
    for (int i = 0; i < before; ++i) {
      if (tbl1.RowAt(i).Text("REG_NO") == car.Text("REG_NO")) return ShowMessage("Registration Number Already On File");
    }
  }
};
static const FormClass<TfrmLeasedCars> kClass("TfrmLeasedCars");
