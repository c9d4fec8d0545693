/*
 * Lists college fees paid for the client, the spouse or a child. The student is chosen in TOWHOM,
 * so the usual owner choice is hidden and Compute derives SELF from the student.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kCollegeFees{
    .caption = "College Fees",
    .table = "COLLEG",
    .menuColumn = "COL_FEE",
    .grid =
        {
            {"TOWHOM", "Student"},
            {"COLLEGE", "College Name"},
            {"COURSE", "Course Title"},
            {"FEE_AMOUNT", "Fees Paid"},
        },
    .owner = {.isShown = false},
    .details =
        {
            Choice("TOWHOM", "Student:", {{"&Self", "Self"}, {"Sp&ouse", "Spouse"}, {"&Child", "Child"}}),
            Edit("NAME", "Childs Name:"),
            Edit("COLLEGE", "College Name:"),
            Lines("Address:", {"ADDRESS1", "ADDRESS2", "ADDRESS3"}),
        },
    .amounts =
        {
            Edit("COURSE", "Course Title:"),
            Edit("TYPE", "Course Type:"),
            Edit("YRS", "Course Duration (Number of Years):"),
            Edit("FEE_AMOUNT", "Fees Paid:"),
        },
};

class TfrmCollegeFees : public TfrmDataEntry {
 public:
  TfrmCollegeFees() : TfrmDataEntry(kCollegeFees) {}

 protected:
  void DefaultAdd(Row& row) override { row.Set("TOWHOM", "Self"); }
  void RowShown(const Row& row) override { Show({"NAME"}, row.Text("TOWHOM") == "Child"); }
  // Child gives Self, so a child's fees go to the client; Self and Spouse are taken over as they
  // stand. SELF has no control in this window, so without this step it wouldn't follow a change of
  // student.
  void Compute(Row& row) override { row.Set("SELF", row.Text("TOWHOM") == "Child" ? "Self" : row.Text("TOWHOM")); }
};
static const FormClass<TfrmCollegeFees> kCollegeFeesClass("TfrmCollegeFees");
