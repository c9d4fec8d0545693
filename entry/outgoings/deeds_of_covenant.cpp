/*
 * Shows and edits the deeds of covenant in P_COVE, and stores with each the relief it earns. The
 * user picks a relationship and a beneficiary; Compute passes the row to CovenantRelief, which
 * looks the pair up in a table and gives the word kept in RELIEF.
 */
#include "entry/outgoings/deeds_of_covenant.h"

#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const Items kBeneficiaries{
    {"Persons Aged 65 Or Over", "Persons Aged 65 or Over"},
    {"Incapacitated Person", "Incapacitated Person"},
    {"Incapacitated Minor", "Incapacitated Minor"},
};
// Each pair is the caption and then the stored text. CovenantRelief compares the stored text
// exactly, capitals included, so "Persons Aged 65 or Over" must keep its small "or", and the long
// university caption is stored as "University".
static const Items kBeneficiariesTo2001{
    {"Persons Aged 65 Or Over", "Persons Aged 65 or Over"},
    {"Incapacitated Person", "Incapacitated Person"},
    {"University / Natural Sciences / Human Rights Promotion", "University"},
    {"Incapacitated Minor", "Incapacitated Minor"},
};

static const EntrySpec kCovenants{
    .caption = "Deeds of Covenant",
    .table = "P_COVE",
    .menuColumn = "DEEDCOV",
    .grid =
        {
            {"SELF", "Paid By"},
            {"COVENTEE", "Covenantee"},
            {"AMOUNT", "Gross Amount"},
            {"DATE_D", "Date of Deed"},
            {"DOB", "Date of Birth"},
            {"RELAT", "Beneficiary"},
        },
    .owner = {.caption = "Paid By:"},
    .details =
        {
            Edit("DATE_D", "Date of Deed:"),
            Edit("COVENTEE", "Covenantee:"),
            Lines("Covenantee Address:", {"AD1", "AD2", "AD3"}),
        },
    .amounts =
        {
            Choice("RELATION", "&Relationship with Covenantee:",
                   {{"Parent", "Parent"}, {"Grandparent", "Grandparent"}, {"Other", "Other"}}),
            Choice("RELAT", "&Beneficiary:", kBeneficiariesTo2001).Until(2001),
            Choice("RELAT", "&Beneficiary:", kBeneficiaries).From(2002),
            Edit("AMOUNT", "Gross Amount:"),
        },
};

class TfrmDeedsOfCovenant : public TfrmDataEntry {
 public:
  TfrmDeedsOfCovenant() : TfrmDataEntry(kCovenants) {}

 protected:
  void DefaultAdd(Row& row) override {
    row.Set("RELATION", "Other");
    // Together with "Other" above, this default earns "FIVE" if left as it is.
    row.Set("RELAT", "Persons Aged 65 or Over");
  }

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("DATE_D")) return Fault{"The Date of Deed must be Input", "DATE_D"};
    return {};
  }

  void Compute(Row& row) override { row.Set("RELIEF", CovenantRelief(row)); }
};
static const FormClass<TfrmDeedsOfCovenant> kCovenantsClass("TfrmDeedsOfCovenant");

QString CovenantRelief(const Row& deed) {
  struct Rule {
    const char* relation;
    QStringList beneficiaries;
    const char* relief;
  };
  // No pair of relation and beneficiary occurs twice, so the order of the rules does not matter. A
  // new beneficiary has to be listed under each relation that is to give relief.
  static const Rule kRules[] = {
      {"Parent", {"Adult", "Persons Aged 65 or Over", "Adult Child"}, "FIVE"},
      {"Parent", {"Incapacitated Adult Child"}, "FULL"},
      {"Grandparent", {"Adult Grandchild"}, "FIVE"},
      {"Grandparent", {"Incapacitated Grandchild"}, "FULL"},
      {"Other", {"Adult", "Persons Aged 65 or Over", "University"}, "FIVE"},
      {"Other", {"Incapacitated Person"}, "FULL"},
  };
  for (const Rule& rule : kRules) {
    if (deed.Text("RELATION") == rule.relation && rule.beneficiaries.contains(deed.Text("RELAT"))) return rule.relief;
  }
  // Reached when no rule fits both columns: "Incapacitated Minor" is in none of them, and
  // "University" counts only with "Other".
  return " ";
}
