/*
 * Runs two windows that share the limits DPD_ALL, DPD_CREDIT and DPD_CEIL: one for a son or
 * daughter on whom the taxpayer depends, one for relatives whom he maintains. Both keep a
 * read-only ALLOWANCE in step with the figures typed and leave the sum to a free function that
 * needs no window. The first measures the taxpayer's own income against the ceiling; the second
 * measures the relative's, and then takes off the share that others contribute.
 */
#include "entry/reliefs/dependent_relatives.h"

#include "common/numbers.h"
#include "common/session.h"
#include "entry/personal_details.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// A son or daughter on whose services an aged or infirm taxpayer depends.

static const EntrySpec kDependentTaxpayer{
    .caption = "Allowances/Reliefs - Relatives on whom Taxpayer Depends",
    .table = "P_DREL_D",
    .menuColumn = "DEP_TAX",
    .grid =
        {
            {"SURNAME", "Surname"},
            {"NAME", "First Name"},
            {"REL_TO_CL", "Relationship "},
            {"INFIRMITY", "Infirmity"},
            {"TP_INCOME", "Tax Payers Income"},
            {"ALLOWANCE", "Allowance"},
        },
    .owner = {.isShown = false},
    .details =
        {
            Edit("SURNAME", "Surname:"),
            Edit("NAME", "First Name:"),
            Pick("REL_TO_CL", "Relationship:", {"Son", "Daughter"}).OrNone(),
            Pick("STAT", "Marital Status:", {"Single", "Widowed", "Single Parent", "Married", "Separated"}).OrNone(),
            Edit("CL_DOB", "Date of Birth:"),
        },
    .amounts =
        {
            Edit("INFIRMITY", "Taxpayers Infirmity:"),
            Edit("TP_INCOME", "Tax Payers Income:"),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
        },
};

class TfrmARDependTaxp : public TfrmDataEntry {
 public:
  TfrmARDependTaxp() : TfrmDataEntry(kDependentTaxpayer) {}

 protected:
  // The allowance starts at 0 although an income of 0 can earn it in full; it appears once
  // TP_INCOME is left or changed.
  void AfterInsert(Row& row) override {
    row.Set("REL_TO_CL", "Son");
    row.Set("STAT", "Single");
    row.Set("TP_INCOME", 0);
    row.Set("ALLOWANCE", 0);
  }

  /// The allowance is claimed once an income is entered, 0 included.
  void Left(const QString& column) override {
    if (column == "TP_INCOME") Claim(tbl1.Buffer());
  }
  void Changed(const QString& column, Row& row) override {
    if (column == "TP_INCOME") Claim(row);
  }

 private:
  static void Claim(Row& row) {
    row.Set("ALLOWANCE", CalcDependentTaxpayerAllowance(row.Number("TP_INCOME"), session.CurrentAllSched));
  }
};
static const FormClass<TfrmARDependTaxp> kDependentTaxpayerClass("TfrmARDependTaxp");

double CalcDependentTaxpayerAllowance(double income, const TAllSchedRec& limits) {
  // Income above the ceiling comes off one for one, down to nothing. With an allowance of 800 and
  // a ceiling of 10,000, an income of 10,300 leaves 500 and one of 10,800 or more leaves 0; up to
  // the ceiling the 800 stays whole.
  return MaxFloat(limits.DPD_ALL + limits.DPD_CREDIT - MaxFloat(income - limits.DPD_CEIL, 0), 0);
}

// A relative whom the taxpayer maintains.

static const EntrySpec kDependentRelatives{
    .caption = "Dependent Relatives",
    .table = "P_DREL_M",
    .menuColumn = "DEP_REL",
    .grid =
        {
            {"NAME", "Name"},
            {"SURNAME", "Surname"},
            {"REL_TO_CL", "Relationship"},
            {"TOTAL", "Total Income"},
            {"PENSION", "Pension"},
            {"OTH_INC", "Other Income"},
            {"ALLOWANCE", "Allowance"},
        },
    .owner = {.isShown = false},
    .details =
        {
            Edit("NAME", "Name:"),
            Edit("SURNAME", "Surname:"),
            Edit("REL_TO_CL", "Relationship To Taxpayer:"),
            Edit("REL_DOB", "Date Of Birth:"),
            Edit("INFIRMITY", "Infirmity:"),
            Choice("CLAIMFOR", "Claiming For:",
                   {{"Individual Aged 65 or over", "Over65"},
                    {"Permanently Incapacitated Individual", "PermIncap"},
                    {"Dependant Relative residing within 2km of Claimant", "DepRel"},
                    {"None of the above", "None"}}),
            Lines("Residential Address:", {"ADDRESS1", "ADDRESS2", "ADDRESS3"}),
        },
    .amounts =
        {
            Edit("PENSION", "Pension:"),
            Edit("OTH_INC", "Other Income:"),
            Edit("TOTAL", "Total Income:").ReadOnly(),
            Edit("TP_CONT", "Taxpayer Contribution:"),
            Edit("OTH_CONT", "Others Contribution:"),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
        },
};

class TfrmDependentRelatives : public TfrmDataEntry {
 public:
  TfrmDependentRelatives() : TfrmDataEntry(kDependentRelatives) {}

 protected:
  void DefaultAdd(Row& row) override { row.Set("RESIDE", "N"); }

  void RowShown(const Row& row) override {
    Show({"ADDRESS1", "ADDRESS2", "ADDRESS3"}, row.Text("CLAIMFOR") == "DepRel");
    Enable({"ADDRESS1", "ADDRESS2", "ADDRESS3"}, row.Text("RESIDE") != "Y");
  }

  // TOTAL has to be set first, as the calculation reads it from the row. The rounding matters
  // there: from 2005 an excess over the ceiling costs the whole allowance, even a stray fraction
  // of a cent left by the addition.
  void Totals(Row& row) override {
    row.Set("TOTAL", RoundToCents(row.Number("PENSION") + row.Number("OTH_INC")));
    row.Set("ALLOWANCE", CalcDependentRelativeAllowance(session.CurrentYR1, row, session.CurrentAllSched));
  }

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("NAME")) return Fault{"Relative Name is a Mandatory Field", "NAME"};
    if (row.IsEmpty("SURNAME")) return Fault{"Relative Surname is a Mandatory Field", "SURNAME"};
    if (IsBornTooLate(row.Date("REL_DOB"))) return Fault{"Date Of birth cannot be in the future", "REL_DOB"};
    return {};
  }

  void Compute(Row& row) override {
    Totals(row);
    // RowShown locks the address lines when RESIDE is Y, so an address entered earlier mustn't
    // stay behind in them.
    if (row.Text("RESIDE") != "Y") return;
    for (const char* line : {"ADDRESS1", "ADDRESS2", "ADDRESS3"}) row.Clear(line);
  }
};
static const FormClass<TfrmDependentRelatives> kDependentRelativesClass("TfrmDependentRelatives");

double CalcDependentRelativeAllowance(int yr1, const Row& relative, const TAllSchedRec& limits) {
  double allowance = limits.DPD_ALL + limits.DPD_CREDIT;
  const double above = relative.Number("TOTAL") - limits.DPD_CEIL;
  // An income right at the ceiling keeps the full allowance. One that is 100 above it loses up to
  // 100 before 2005, and everything from 2005 on.
  if (above > 0) allowance = yr1 >= 2005 ? 0 : MaxFloat(allowance - above, 0);
  const double own = relative.Number("TP_CONT"), others = relative.Number("OTH_CONT");
  // With 300 from the taxpayer and 100 from others, three quarters of the allowance remain. If
  // others give nothing it isn't split, even when TP_CONT is 0. The second test prevents a
  // division by zero should the two amounts cancel out.
  if (others != 0 && own + others != 0) allowance *= own / (own + others);
  return RoundToCents(allowance);
}
