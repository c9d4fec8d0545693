/*
 * Shows and edits the practice's own details, a single row of PRACTICE. The base window does the
 * work from the spec, and the class adds the list of partners and settles when editing is
 * possible.
 */
#include "platform/forms/registry.h"
#include "windows/code_table.h"
#include "windows/data_entry_single.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Maintain Practice Details",
    .table = "PRACTICE",
    .scope = Scope::Practice,
    .details =
        {
            Edit("PRACTICE", "Practice:").ReadOnly().Named("dbedPractice"),
            Lines("Address:", {"PRACTAD1", "PRACTAD2", "PRACTAD3"}),
            Edit("PRACTPHONE", "Telephone:").Named("dbedPhone"),
            Pick("SEN_INIT", "Senior Partner:").Length(30).OrNone(),
            Edit("TAIN", "Identification No. (Tain):").ReadOnly().Named("dbedTain"),
        },
};

class TfrmPractice : public TFrmDataEntrySingle {
 public:
  TfrmPractice() : TFrmDataEntrySingle(kSpec) {}

 protected:
  // The window must not add a row just because it was opened.
  bool MakesRowOnOpening() const override { return false; }
  void FieldsMade() override {
    Find<QAction>("Edit")->setEnabled(!IsReadOnly());
    ListPartners();
  }
  // Filled again on activation, so that a partner added in another window meanwhile can be picked.
  void FormActivate() override { ListPartners(); }

 private:
  // The column is called SEN_INIT, but the initials offered for it are those of partners, not of
  // seniors.
  void ListPartners() { SetItems("SEN_INIT", CodeItems(*database, "PARTNER", "PART_INIT", "PART_NAME")); }
};
const FormClass<TfrmPractice> kClass("TfrmPractice");

}  // namespace
