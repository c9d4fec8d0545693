/*
 * Enters employments and pensions from other countries. The shared country window supplies the
 * picker, the currency and the check for a blank country; this one adds the employer and the PAYE
 * allowance. A missing exchange rate doesn't stop a row from being saved but is reported
 * afterwards, and the allowances are worked out anew whenever the window stores its totals.
 */
#include "entry/abroad/other_country.h"
#include "entry/paye_abroad.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Case III/IV Other Countries Employment",
    .table = "P_OC_EMP",
    .menuColumn = "FOR_EMP",
    .help = 34001,
    .grid =
        {
            {"COUNTRY", "Country"},
            {"SELF", "Self/Spouse"},
            {"EMPLOYER", "Employer"},
            {"GROSS_INC", "Gross Amount"},
            {"FTAX", "Foreign Tax"},
            {"ITAX", "Irish Tax"},
            {"CERT", "Certificate "},
        },
    .details = WithCountry({
        Edit("EMPLOYER", "Employer:"),
        Lines("Address:", {"AD1", "AD2", "AD3"}),
        Choice("E_TYPE", "Type of Income", {{"Emplo&yment", "E"}, {"Pe&nsion", "P"}}),
    }),
    .amounts =
        {
            Tick("PENSION", "Pensionable"),
            Tick("PALL", "Entitled to PAYE allowance"),
            Edit("GROSS_INC", "Gross Amount:"),
            Edit("FTAX", "Foreign Tax:"),
            Edit("ITAX", "Irish Tax:"),
            Tick("CERT", "Certificate On File"),
        },
};

class TFRMOTHCOUNTEMPL : public OtherCountryEntry {
 public:
  TFRMOTHCOUNTEMPL() : OtherCountryEntry(kSpec) {}

 protected:
  // Ticks are kept as "Y" or "N", which Saved relies on. PAYE_ALL has no field in this window, so
  // it starts at 0 here.
  void AfterInsert(Row& row) override {
    for (const char* tick : {"PALL", "PENSION", "CERT"}) row.Set(tick, "N");
    for (const char* amount : {"GROSS_INC", "FTAX", "ITAX", "PAYE_ALL"}) row.Set(amount, 0);
    row.Set("E_TYPE", "E");
  }

  std::optional<Fault> Check(const Row& row) override {
    // The shared check goes first, so a row that lacks both is reported for its country before its
    // employer.
    if (const auto fault = OtherCountryEntry::Check(row)) return fault;
    if (row.IsEmpty("EMPLOYER")) return Fault{"Employer cannot be blank", "EMPLOYER"};
    return {};
  }

  void Saved() override {
    const QString country = tbl1.Get("COUNTRY").Text();
    // The rate is only asked about where the allowance is claimed. HasRate wants one above 0, so a
    // rate of 0 on file brings the message too.
    if (tbl1.Get("PALL").Text() == "Y" && !HasRate(country))
      ShowMessage(QString("There is no exchange rate on file for %1: its amounts count as they stand.").arg(country));
  }

  // It takes no row: the allowances are redone as a whole, not just for the employment that was
  // saved.
  void StoreTotals() override { StoreForeignPayeAllowances(); }
};
static const FormClass<TFRMOTHCOUNTEMPL> kClass("TFRMOTHCOUNTEMPL");
