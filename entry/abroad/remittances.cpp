/*
 * Enters income remitted from an employment, along with benefits in kind. The row has three pages:
 * the remittance, up to six other benefits, and a motor vehicle whose defaults, display and
 * calculation come from the shared vehicle functions. The window's own part is to call those at
 * the right moments and to put the vehicle's benefit into BIK.
 */
#include "entry/income/car_benefit.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static Value SumOtherBenefits(const Row& row) {
  double sum = 0;
  for (const char* column : {"BIK_OTH", "BIK_OTH1", "BIK_OTH2", "BIK_OTH3", "BIK_OTH4", "BIK_OTH5"})
    sum += row.Number(column);
  return sum;
}

// The employer is typed on the first page and merely repeated on the other two.
static const EntrySpec kSpec{
    .caption = "Remittances",
    .table = "REMIT",
    .menuColumn = "REMIT",
    .help = 38001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employment"},
            {"BIK", "BIK Amount"},
            {"BIK_OTH", "BIK Other", SumOtherBenefits},
            {"INCOME", "Income"},
        },
    .details =
        {
            Pages(
                {
                    Box("Remittances",
                        {
                            Edit("DESC_REM", "Description:"),
                            Edit("EMPLOY", "Employer:"),
                            Edit("INCOME", "Income:"),
                            Tick("EMP_FLAG", "Employment"),
                        }),
                    Box("BIK Other",
                        {
                            Edit("EMPLOY", "Employer:").ReadOnly(),
                            Table({"Description", "BIK"},
                                  {
                                      Line("1.", {"DESC_OTH", "BIK_OTH"}),
                                      Line("2.", {"DESC_OTH1", "BIK_OTH1"}),
                                      Line("3.", {"DESC_OTH2", "BIK_OTH2"}),
                                      Line("4.", {"DESC_OTH3", "BIK_OTH3"}),
                                      Line("5.", {"DESC_OTH4", "BIK_OTH4"}),
                                      Line("6.", {"DESC_OTH5", "BIK_OTH5"}),
                                  }),
                        }),
                    Box("BIK Motor Vehicles",
                        {
                            Edit("EMPLOY", "Employer:").ReadOnly(),
                            Line("", {Box("Vehicle", VehicleFields()), Box("Benefit", VehicleAmounts())}),
                        }),
                }),
        },
};

class TfrmRemittances : public TfrmDataEntry {
 public:
  TfrmRemittances() : TfrmDataEntry(kSpec) {}

 protected:
  // The vehicle's defaults come first, then the one tick that is the window's own.
  void DefaultAdd(Row& row) override {
    SetVehicleDefaults(row);
    row.Set("EMP_FLAG", false);
  }
  void RowShown(const Row& row) override { ShowVehicle(Fields(), row); }
  void Left(const QString& column) override {
    // The function is handed the row being edited, so leaving the field while merely looking does
    // nothing.
    if (column == "A_M_PRIVAT" && tbl1.IsChanging()) LeavePrivateMileage(tbl1.Buffer());
  }
  // BIK is overwritten by the car benefit at each calculation; the other benefits are not part of
  // it.
  void Totals(Row& row) override { row.Set("BIK", CarBenefit(row)); }
  void Compute(Row& row) override { CompleteVehicle(row); }
};
static const FormClass<TfrmRemittances> kClass("TfrmRemittances");
