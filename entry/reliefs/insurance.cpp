/*
 * Defines the entry forms for medical insurance and permanent health insurance, which share only
 * their base class. In the first, IsRelievedAtSource decides by the session's year which premium
 * matters: the grid switches from PREM_PAID to EMP_PREM, and the PREM_PAID field is disabled. Its
 * labels get their dates once the fields exist. The second form sets starting values and insists
 * on a company.
 */
#include "common/dates.h"
#include "common/employment.h"
#include "common/session.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

/// From 2003 relief is given at source: only what the employer paid is still entered.
static bool IsRelievedAtSource() { return session.CurrentYR1 >= 2003; }

// The third item of the PREM_PAID column is a function that picks the value to show, so from 2003
// the employer's premium appears under the same heading. The captions of the three amounts are
// only beginnings, which FieldsMade replaces with dated ones.
static const EntrySpec kMedicalInsurance{
    .caption = "Medical Insurance",
    .table = "PMEDICAL",
    .menuColumn = "MED_INS",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COMP_NAME", "Insurance Company"},
            {"POLNO", "Policy Number"},
            {"PREM_PAID", "Premium Paid",
             [](const Row& row) { return row.Get(IsRelievedAtSource() ? "EMP_PREM" : "PREM_PAID"); }},
            {"CERT_REC", "Certificate On File"},
        },
    .details =
        {
            List("COMP_NAME", "Company Name:"),
            Edit("POLNO", "Policy Number:"),
            Tick("CERT_REC", "Certificate On File"),
        },
    .amounts =
        {
            Edit("PREM_PAID", "Premium Paid in the Period Ended"),
            Edit("EMP_PREM", "Premium Paid by your employer in the period"),
            Note("If you are an employer and have paid Medical Insurace premiums to an authorised insurer "
                 "on behalf of your employees"),
            Edit("NET_PREM", "Premium paid as a perquisite in the period"),
        },
};

class TfrmMedicalInsurance : public TfrmDataEntry {
 public:
  TfrmMedicalInsurance() : TfrmDataEntry(kMedicalInsurance) {}

 protected:
  void FieldsMade() override {
    SetItems("COMP_NAME", AsShown(FillMedicalInsurers()));

    const TTaxYearRec& year = session.TaxYearTable.Selected();
    // Indexes count relative to the selected year here, so kSelected - 1 is the year before it.
    // PREM_PAID is labelled with the end of that earlier year, while the other two premiums cover
    // the selected year.
    const TTaxYearRec& yearBefore = session.TaxYearTable[TTaxYearTable::kSelected - 1];
    const QString period = FormatLongDate(year.START_DATE) + " to " + FormatLongDate(year.END_DATE);
    Relabel("PREM_PAID", "Premium Paid in the Period Ended " + FormatLongDate(yearBefore.END_DATE));
    Relabel("EMP_PREM", "Premium Paid by your employer in the period " + period);
    Relabel("NET_PREM", "Premium paid as a perquisite in the period " + period);
    // The field is only disabled; a premium already in the row is not cleared here.
    Enable({"PREM_PAID"}, !IsRelievedAtSource());
  }

  void DefaultAdd(Row& row) override {
    row.Set("COMP_NAME", "Voluntary Health Ins. Co.");
    row.Set("CERT_REC", "N");
  }

  // This is a reminder only: the row is already saved, and nothing is written to the BIK section
  // from here.
  void Saved() override {
    if (tbl1.Number("EMP_PREM") > 0) ShowMessage("Remember to input the premium details in the Schedule E BIK section");
  }
};
static const FormClass<TfrmMedicalInsurance> kMedicalInsuranceClass("TfrmMedicalInsurance");

// The companies offered come from the DESC column of the LIFE table, not from the insurers listed
// for medical insurance.
static const EntrySpec kPHI{
    .caption = "Permanent Health Insurance",
    .table = "PPER_INS",
    .menuColumn = "PHI",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COMPANY", "Insurance Company"},
            {"POLICY", "Policy Number"},
            {"PREM_PAID", "Premium Paid"},
            {"REV_AGR", "Revenue Approved"},
            {"POLI_FILE", "Policy On File"},
        },
    .details =
        {
            List("COMPANY", "Insurance Company:").ItemsFrom("LIFE", "DESC"),
            Edit("POLICY", "Policy Number:"),
        },
    .amounts =
        {
            Edit("PREM_PAID", "Premium Paid:"),
            Tick("REV_AGR", "Revenue Approved Policy"),
            Tick("POLI_FILE", "Policy On File"),
        },
};

class TfrmPHI : public TfrmDataEntry {
 public:
  TfrmPHI() : TfrmDataEntry(kPHI) {}

 protected:
  // The policy is taken as approved by Revenue but not yet on file until the user says otherwise.
  void DefaultAdd(Row& row) override {
    row.Set("REV_AGR", "Y");
    row.Set("POLI_FILE", "N");
  }

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("COMPANY")) return Fault{"Insurance Company is a Mandatory field", "COMPANY"};
    return {};
  }
};
static const FormClass<TfrmPHI> kPHIClass("TfrmPHI");
