/*
 * Registers the window for company cars as a benefit in kind, and a note on PAYE and PRSI. The car
 * window has little logic of its own: its fields, defaults, mileage handling and benefit come from
 * shared vehicle functions, which it calls from the hooks of BenefitForm. What is particular to an
 * employee's car is the choice of employment, put in front of the shared fields.
 */
#include "entry/employments.h"
#include "entry/income/car_benefit.h"
#include "platform/forms/registry.h"

using namespace fields;

// The first list is taken by value and extended, so the caller's lists stay as they are. Its
// fields come first, which puts the employment above those of the vehicle.
static FieldList Joined(FieldList fields, const FieldList& more) {
  fields.insert(fields.end(), more.begin(), more.end());
  return fields;
}

static const EntrySpec kSpec{
    .caption = "BIK Motor Vehicle",
    .table = "P_CAR",
    .menuColumn = "BIK_CAR",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employment"},
            {"MAKE", "Make & Model"},
            {"A_M_TOTAL", "Annual Mileage"},
            {"A_M_PRIVAT", "Private Mileage"},
            {"BIK", "BIK Amount"},
        },
    .details = Joined({Pick("EMPLOY", "Employment:")}, VehicleFields()),
    .amounts = Joined({MoneyNote()}, VehicleAmounts()),
    .before = ShowBikNote,
};

class TfrmBIKMotorVehicle : public BenefitForm {
 public:
  TfrmBIKMotorVehicle() : BenefitForm(kSpec) {}

 protected:
  void DefaultAdd(Row& row) override {
    // The general defaults go in first; those of the vehicle are added to the same row and win
    // where both set a column.
    BenefitForm::DefaultAdd(row);
    SetVehicleDefaults(row);
  }
  void RowShown(const Row& row) override {
    BenefitForm::RowShown(row);
    ShowVehicle(Fields(), row);
  }
  void Left(const QString& column) override {
    // Leaving the field also happens while merely looking at a row; only a row being changed has a
    // buffer to work on.
    if (column == "A_M_PRIVAT" && tbl1.IsChanging()) LeavePrivateMileage(tbl1.Buffer());
  }
  // The benefit is always derived from the other columns, so a value put into BIK by hand would
  // not last.
  void Totals(Row& row) override { row.Set("BIK", CarBenefit(row)); }
  void Compute(Row& row) override { CompleteVehicle(row); }
};
static const FormClass<TfrmBIKMotorVehicle> kClass("TfrmBIKMotorVehicle");

/// Shown before the windows of benefits.
class TfrmNOTEBIK : public Form {
 public:
  TfrmNOTEBIK() : Form("PAYE & PRSI Note") {
    auto* note = new QLabel(
        "Application of PAYE/PRSI to Benefits\n\n"
        "For Tax Year 2004 and on, PAYE/PRSI should now\nbe included on the P.60.\n\n"
        "This section should only be completed if PAYE/PRSI\nhas not been collected through the payroll.");
    note->setAlignment(Qt::AlignCenter);
    note->setFont(QFont("Times New Roman", 12, QFont::Bold));
    note->setStyleSheet("color: navy; background: white; padding: 8px");
    auto* ok = new QPushButton("OK");
    ok->setObjectName("bbtnOk");
    connect(ok, &QPushButton::clicked, this, &Form::Close);
    SetDefaultButton(ok);
    // Closing is the only answer to the note, so one button serves as both default and cancel.
    SetCancelButton(ok);
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(24, 20, 24, 16);
    layout->setSpacing(16);
    layout->addWidget(note);
    layout->addWidget(ok, 0, Qt::AlignHCenter);
  }
};
static const FormClass<TfrmNOTEBIK> kNoteClass("TfrmNOTEBIK");
