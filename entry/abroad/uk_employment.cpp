/*
 * Enters British pay and pensions, where the type of income decides which fields apply. Changed
 * sets the PAYE tick when that type is switched, and allowanceOfEmployment_ keeps the tick of the
 * employment meanwhile; AfterInsert and AfterEdit give it a value for the row at hand. Compute
 * then lets CompleteUkEmployment work out the allowance and clear amounts that don't belong to the
 * type.
 */
#include "entry/abroad/uk_employment.h"

#include "common/exchange_rates.h"
#include "common/session.h"
#include "entry/abroad/sterling_rate.h"
#include "entry/paye_abroad.h"
#include "facts/abroad.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Case III/IV UK Employment/Pension",
    .table = "P_EMPLOY",
    .menuColumn = "UK_EMP",
    .help = 27001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOYER", "Employer/Source"},
            {"AD1", "Address"},
            {"GROSS_INC", "Gross Amount"},
            {"TAX_DEDUC", "Tax Paid"},
            {"CERT", "P60 Received"},
        },
    .owner = {.items = {{"Se&lf", "Self"}, {"Sp&ouse", "Spouse"}}},
    .details =
        {
            Edit("EMPLOYER", "Employer:"),
            Lines("Address:", {"AD1", "AD2", "AD3"}),
            Choice("E_TYPE", "Type of Income", {{"Emplo&yment", "E"}, {"Pe&nsion", "P"}}),
            Choice("P_TYPE", "Pension Type", {{"Gove&rnment", "G"}, {"Other", "O"}}),
            Choice("G_TYPE", "Type of Government Pension",
                   {
                       {"&DHSS", "DH"},
                       {"&Survivors Contributory Pension", "SU"},
                       {"Death &Benefit by way of survivors pension", "DE"},
                   }),
        },
    .amounts =
        {
            Tick("PALL", "Entitled to PAYE Allowance"),
            Tick("PENSION", "Pensionable"),
            Tick("CBR", "Claim cross border relief"),
            Edit("GROSS_INC", "Gross Amount:"),
            Edit("TAX_DEDUC", "Tax Paid:"),
            Edit("TB_REL", "Salary on which you are claiming trans border relief:"),
            Tick("CERT", "P60 Received"),
        },
    .after = ShowRatePanel,
};

// Whatever isn't "P", an empty type too, counts as employment.
static bool IsPension(const Row& row) { return row.Text("E_TYPE") == "P"; }

class TfrmUKEMPLPENS : public SterlingEntry {
 public:
  TfrmUKEMPLPENS() : SterlingEntry(kSpec) {}

 protected:
  void AfterInsert(Row& row) override {
    row.Set("E_TYPE", "E");
    // The pension types are disabled for an employment, but their defaults matter after a switch:
    // with "G" here, choosing "Pension" ticks the PAYE allowance.
    row.Set("P_TYPE", "G");
    row.Set("G_TYPE", "DH");
    for (const char* tick : {"PALL", "PENSION", "CERT"}) row.Set(tick, "N");
    row.Set("CBR", false);
    allowanceOfEmployment_ = "N";
  }

  // A row that is already a pension doesn't tell what the tick was for an employment, so switching
  // it gives "N".
  void AfterEdit(Row& row) override { allowanceOfEmployment_ = IsPension(row) ? Value("N") : row.Get("PALL"); }

  void RowShown(const Row& row) override {
    // A pension may still have CBR set until Compute clears it. Leaving it out here shows the
    // ordinary amounts at once.
    const bool isPension = IsPension(row), isCrossBorder = row.Logical("CBR") && !isPension;
    Relabel("EMPLOYER", isPension ? "Source:" : "Employer:");
    Enable({"P_TYPE"}, isPension);
    Enable({"G_TYPE"}, isPension && row.Text("P_TYPE") == "G");
    Enable({"PENSION", "TAX_DEDUC"}, !isPension);
    Show({"GROSS_INC", "TAX_DEDUC"}, !isCrossBorder);
    Show({"TB_REL"}, isCrossBorder);
    // Who is taxed for a part of the year only has no such relief.
    const TMarStatRec& status = session.CurrentMarStat;
    Enable({"CBR"}, !isPension && !(row.Text("SELF") == "Spouse" ? status.SPLITYRSP : status.SPLITYRS));
  }

  void Changed(const QString& column, Row& row) override {
    if (column == "E_TYPE" && !IsPension(row)) return row.Set("PALL", allowanceOfEmployment_);
    if ((column != "E_TYPE" && column != "P_TYPE") || !IsPension(row)) return;
    if (column == "E_TYPE") {
      // The tick has to be kept before it is overwritten below. An employment with "Y" that
      // becomes an "Other" pension gets "N", and "Y" again when it is switched back. PENSION isn't
      // kept and stays "N".
      allowanceOfEmployment_ = row.Get("PALL");
      row.Set("PENSION", "N");
    }
    // Of the others no tax is deducted there, without which there is no credit.
    row.Set("PALL", row.Text("P_TYPE") == "G" ? "Y" : "N");
  }

  std::optional<Fault> Check(const Row& row) override {
    if (!row.IsEmpty("EMPLOYER")) return {};
    return Fault{IsPension(row) ? "Source Cannot be Blank" : "Employer Cannot be Blank", "EMPLOYER"};
  }

  void Compute(Row& row) override { CompleteUkEmployment(row, SterlingRate(), session.CurrentLiaPara.PAYE_ALL); }

  void StoreTotals() override { StoreUkPayeAllowances(); }

 private:
  Value allowanceOfEmployment_;  // the tick as it was before "Pension" was chosen
};
static const FormClass<TfrmUKEMPLPENS> kClass("TfrmUKEMPLPENS");

void CompleteUkEmployment(Row& employment, double sterlingRate, double payeAllowance) {
  // This has to come before the amounts are cleared at the end. A pension with CBR, TB_REL 9000
  // and no GROSS_INC gets GROSS_INC 9000; CBR goes off, so TB_REL is then set to 0.
  if (IsPension(employment)) {
    // Only pay has that relief. What was entered as such has its amount there.
    if (employment.Logical("CBR") && employment.Number("GROSS_INC") == 0)
      employment.Set("GROSS_INC", employment.Get("TB_REL"));
    employment.Set("CBR", false);
    employment.Set("TAX_DEDUC", 0);
  }
  const bool hasAllowance = employment.Text("PALL") == "Y";
  // The allowance is at most the pay: 3000 against pay of 1000 gives 1000. UkPay gets the row
  // while its amounts are still there.
  employment.Set("PAYE_ALL", hasAllowance ? std::min(payeAllowance, UkPay(employment, sterlingRate)) : 0);
  if (employment.Logical("CBR")) {
    employment.Set("GROSS_INC", 0);
    employment.Set("TAX_DEDUC", 0);
  } else {
    employment.Set("TB_REL", 0);
  }
}
