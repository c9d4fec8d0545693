/*
 * Lets the user enter the register of motor vehicles: a specification lays out the fields, and a
 * class derived from BusinessEntry adds the behaviour. Its overrides show and enable fields to
 * match the row, check it, and compute its claim with ComputeMotorVehicle. Cars sold out of a row
 * are entered in a separate panel, as numbered columns that ComputeDisposalSets works out while
 * they are typed. The vehicle type has no column of its own; it is derived from the VAN and TAXI
 * flags when a row is shown and turned back into them when it is changed.
 */
#include "business/allowances/register_entry.h"
#include "business/car_limits.h"
#include "platform/forms/registry.h"

using namespace fields;

namespace {

// Used both as the panel's key in kSpec and to open it. It has to stand before kSpec, whose static
// initialiser reads it.
const QString kSetsPanel = "Vehicles Disposed Of";

// Makes one line per set, with the set's number at the end of each column name; Left knows the
// panel's columns by that digit.
Field DisposalSets() {
  FieldList lines;
  for (int set = 1; set <= kDisposalSets; ++set) {
    const QString number = QString::number(set);
    lines.push_back(
        Line(number, {Edit("COSTP" + number), Edit("DACQP" + number), Edit("WDVP" + number), Edit("A_PROCDSP" + number),
                      Edit("BAL_CHGP" + number).ReadOnly(), Tick("ROLLOVERP" + number), Tick("SECONDH" + number)}));
  }
  return Table({"Cost Of Vehicle", "Date Aquired", "WDV Forward", "Sales Proceeds", "Balancing Charge",
                "Claim Rollover", "Second hand"},
               lines);
}

const EntrySpec kSpec{
    .caption = "Motor Vehicles",
    .table = "MOTOR_DB",
    .scope = Scope::Business,
    .grid = {{"REG_NO", "Car Reg"},
             {"COST", "Adjusted Cost"},
             {"COSTORIG", "Original Cost"},
             {"DAT_ACQ", "Date Acquired"},
             {"DAT_GONE", "Date Sold"},
             {"PRIV_USE", "Private Use %"}},
    .details =
        {
            Edit("REG_NO", "Registration"),
            Choice("", "Vehicle Type", {"Unrestricted Vehicle", "Restricted Vehicle", "Taxi"}).Named("VehicleType"),
            Edit("DAT_ACQ", "Date Aquired "),
            Tick("SECONDH", "Second hand Vehicle"),
            Edit("COST", "Adjusted Cost Net of Grants"),
            Edit("COSTORIG", "Original Cost"),
            Edit("WDV", "Written Down Value"),
            Edit("PRIV_USE", "% Private Use"),
            DisposalChoice(),
            Line("", {Box("Complete", {Edit("DAT_GONE", "Date of Disposal"), Edit("A_PROCDS", "Sales Proceeds")}),
                      Box("Partial", {Edit("COSTP", "Cost"), Edit("WDVP", "Written Down Value Forward"),
                                      Edit("A_PROCDSP", "Sales Proceeds"), Button("Sets", "Vehicles...")})}),
        },
    .panels = {{kSetsPanel, {DisposalSets()}}},
};

const char* TypeOf(const Row& vehicle) {
  // With neither flag set the vehicle counts as restricted, which is how a newly added one starts.
  // The texts must match the choices in kSpec and the tests in Changed.
  return vehicle.Logical("TAXI") ? "Taxi" : vehicle.Logical("VAN") ? "Unrestricted Vehicle" : "Restricted Vehicle";
}

class TfrmCapMotor : public BusinessEntry {
 public:
  TfrmCapMotor() : BusinessEntry(kSpec) {}

 protected:
  void DefaultAdd(Row& vehicle) override {
    vehicle.Set("CPDISPOSAL", NoDisposal);
    for (const char* type : {"VAN", "TAXI"}) vehicle.Set(type, false);
    for (const char* flag : {"DISPOSED", "SECONDH"}) vehicle.Set(flag, "N");
    for (int set = 1; set <= kDisposalSets; ++set) {
      for (const char* flag : {"ROLLOVERP", "SECONDH"}) vehicle.Set(flag + QString::number(set), "N");
    }
  }

  void RowShown(const Row& vehicle) override {
    Fields().Put("VehicleType", TypeOf(vehicle));
    Enable({"REG_NO"}, IsAdding());
    // Tidy resets SECONDH to N for anything acquired from 2001, so the question is hidden there.
    Show({"SECONDH"}, vehicle.Date("DAT_ACQ").year() < 2001);
    Enable({"DAT_GONE", "A_PROCDS"}, !kMotorVehicles.IsStillHeld(vehicle));
    Enable({"COSTP", "WDVP", "A_PROCDSP"}, kMotorVehicles.IsPartlyDisposed(vehicle) && !IsRestrictedCar(vehicle));
    Enable({"Sets"}, HasDisposalSets(vehicle));
    for (int set = 1; set <= kDisposalSets; ++set) {
      const QString number = QString::number(set);
      Enable({"SECONDH" + number}, vehicle.Date("DACQP" + number) >= kSecondHandCountsFrom);
    }
  }

  void Changed(const QString& column, Row& vehicle) override {
    // Without this, filling VehicleType while a row is shown could be taken for a choice by the
    // user.
    if (IsSetByWindow() || !tbl1.IsChanging()) return;
    if (column == "VehicleType") {
      const QString type = Fields().Held(column).Text();
      // Both flags are written at every choice, so that going from one type to another leaves no
      // old flag; a restricted vehicle clears both.
      vehicle.Set("VAN", type == "Unrestricted Vehicle");
      vehicle.Set("TAXI", type == "Taxi");
    }
    if (column == "CPDISPOSAL") {
      FollowDisposalChoice(vehicle);
      if (kMotorVehicles.IsStillHeld(vehicle)) vehicle.Clear("DAT_GONE"), vehicle.Set("A_PROCDS", 0);
      if (HasDisposalSets(vehicle)) OpenPanel(kSetsPanel);
    }
  }

  /// The value of a new vehicle is its cost. Only in months that last year's accounts share does it tell what is new.
  void TotalsAfter(const QString& column, Row& vehicle) override {
    const QDate acquired = vehicle.Date("DAT_ACQ");
    const bool isShared = year.Holds(acquired) && !year.HoldsAlone(acquired);
    // Runs for each change of COST, so it replaces a WDV that was typed earlier.
    if (column == "COST" && isShared && (IsAdding() || CameInYear(vehicle))) vehicle.Set("WDV", vehicle.Get("COST"));
  }

  void Clicked(const QString&) override { OpenPanel(kSetsPanel); }

  /// Each line of the panel shows its charge as soon as it is typed.
  void Left(const QString& column) override {
    if (column == "REG_NO") RefuseOnLeaving(CheckRegistration(tbl1.Current()));
    if (column.back().isDigit() && tbl1.IsChanging()) ComputeDisposalSets(tbl1.Buffer(), year);
  }

  std::optional<Fault> PanelDone(const QString&, Row& vehicle) override {
    ComputeDisposalSets(vehicle, year);
    return {};
  }

  std::optional<Fault> Check(const Row& vehicle) override {
    if (const auto fault = CheckRegistration(vehicle)) return fault;
    if (IsAdding() && vehicle.IsEmpty("DAT_ACQ")) return Fault{"Date Acquired Cannot be Blank", "DAT_ACQ"};
    if (vehicle.Date("DAT_ACQ") < year.start && vehicle.Number("WDV") > vehicle.Number("COST"))
      return Fault{"The Written Down Value cannot be Greater than the Cost", "WDV"};
    if (!kMotorVehicles.IsStillHeld(vehicle)) {
      if (const auto fault = CheckDateOfDisposal(vehicle, "DAT_GONE", year)) return fault;
    }
    if (vehicle.IsEmpty("WDV")) return Fault{"Written down value is a Mandatory Field", "WDV"};
    return CheckPercentage(vehicle, "PRIV_USE");
  }

  void Compute(Row& vehicle) override {
    ComputeMotorVehicle(vehicle, year);
    // ComputeMotorVehicle takes roll over from the ticks of the sets when there are any, and
    // writes N to ROLL_OVER otherwise, so the question for the vehicle as a whole comes after it.
    if (!HasDisposalSets(vehicle)) AskAboutRollOver(vehicle, RollOverOf::Vehicle);
  }

 private:
  std::optional<Fault> CheckRegistration(const Row& vehicle) const {
    // Looked up only while adding, since a saved row would find its own number in the table.
    if (!IsAdding() || !IsAmong(business.Rows(spec.table), "REG_NO", vehicle.Text("REG_NO"))) return {};
    return Fault{"Registration Number Already On File", "REG_NO"};
  }
};
const FormClass<TfrmCapMotor> kClass("TfrmCapMotor");

}  // namespace
