/*
 * Copies cars between AP_MOTOR, which serves the adjusted profit, and the register of motor
 * vehicles for capital allowances, in either direction. Each way has a utility, whose isPossible
 * objects when there is nothing to copy or when the receiving side has cars already. The transfers
 * themselves append rows without looking for existing ones, so running one without that test could
 * enter cars twice. From the register come the restricted cars, from AP_MOTOR all the owned ones.
 */
#include "business/allowances/registers.h"
#include "business/dialogs.h"
#include "business/transfers.h"
#include "common/dates.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"

namespace {

constexpr const char* kCarsExist = "Cars already exist for this client/company";

/// With the columns that both tables call alike.
Row SameCar(const Row& car) {
  Row same;
  for (const char* column :
       {"REG_NO", "DAT_ACQ", "DAT_GONE", "DATE_PRE", "DATE_POST", "DATE_OTH", "RES_COST", "SECONDH"})
    same.Set(column, car.Get(column));
  return same;
}

/// Says the text when the condition holds.
bool Objects(bool condition, const QString& text) {
  if (condition) ShowMessage(text);
  return condition;
}

const UtilityClass kFromRegisterClass("TfrmAp_TransferFromCA", UtilityClass::Modal, [] {
  // Chosen when the utility is made and copied into its functions, which are called after this one
  // has returned.
  const Business business = Business::Selected();
  const auto isPossible = [business] {
    // The first objection ends the test, so at most one message appears. Leased cars in AP_MOTOR
    // don't stand in the way.
    return !Objects(RestrictedCars(business).empty(), "There are no restricted cars for this client/company") &&
           !Objects(!OwnedCars(business).empty(), kCarsExist);
  };
  return Utility{
      .caption = "Adjusted Profit - Transfer from Capital Allowances",
      .note = {"This Utility Transfers Owned Car Details for This", "Company from the Capital Allowances  Section."},
      .isPossible = isPossible,
      .run = [business] { TransferCarsFromRegister(business); }};
});

const UtilityClass kToRegisterClass("Tfrm_ApTransfertoCA", UtilityClass::Beside, [] {
  const Business business = Business::Selected();
  const auto isPossible = [business] {
    // Asked before the return statement, so that both messages appear when both conditions hold.
    const bool hasNone = Objects(OwnedCars(business).empty(), "There are no owned cars for this client/company");
    return !Objects(!kMotorVehicles.Assets(business).empty(), kCarsExist) && !hasNone;
  };
  return Utility{.caption = "Adjusted Profit - Transfer to Capital Allowances",
                 .note = {"This Utility Transfers Owned Car Details for ", "This Company to the Car Details of the ",
                          "Capital Allowances Section."},
                 .isPossible = isPossible,
                 .run = [business] { TransferCarsToRegister(business); }};
});

}  // namespace

std::vector<Row> RestrictedCars(const Business& business) {
  return RowsWith(kMotorVehicles.Assets(business), IsRestrictedCar);
}

std::vector<Row> OwnedCars(const Business& business) { return business.Rows("AP_MOTOR", {{"CAR", "O"}}); }

void TransferCarsFromRegister(const Business& business) {
  business.TheDatabase()->Together([&] {
    for (const Row& vehicle : RestrictedCars(business)) {
      Row car = SameCar(vehicle);
      car.Set("CAR", "O");
      // A COSTORIG of 0 counts as not filled in: with 0 and a COST of 9,000 the car gets 9,000;
      // with 30,000 and 24,000 it gets 30,000.
      car.Set("COST", vehicle.Get(vehicle.Number("COSTORIG") == 0 ? "COST" : "COSTORIG"));
      car.Set("PRIV_PER", vehicle.Get("PRIV_USE"));
      business.Append("AP_MOTOR", car);
    }
  });
}

void TransferCarsToRegister(const Business& business) {
  business.TheDatabase()->Together([&] {
    for (const Row& car : OwnedCars(business)) {
      // The date alone decides whether the car is gone. DISPOSED and CPDISPOSAL are both set from
      // it, so they agree.
      const bool isGone = IsDateSet(car.Date("DAT_GONE"));
      Row vehicle = SameCar(car);
      vehicle.Set("COST", car.Get("COST"));
      // The same amount as COST, so a transfer back, which prefers COSTORIG, finds the cost again.
      vehicle.Set("COSTORIG", car.Get("COST"));
      vehicle.Set("DATE_GOT", car.Text("DAT_ACQ"));
      vehicle.Set("VAN", false);
      vehicle.Set("PLANT_MACH", "N");
      // Replaces what SameCar copied, so it has to come after it: whatever isn't Y, even an empty
      // entry, becomes N.
      vehicle.Set("SECONDH", car.Text("SECONDH") == "Y" ? "Y" : "N");
      vehicle.Set("PRIV_USE", car.Get("PRIV_PER"));
      vehicle.Set("DISPOSED", isGone ? "Y" : "N");
      vehicle.Set("CPDISPOSAL", isGone ? CompleteDisposal : NoDisposal);
      business.Append(kMotorVehicles.table, vehicle);
    }
  });
}
