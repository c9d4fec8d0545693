/*
 * Registers the windows for service charges, college fees and home alarms, and a note on alarms
 * that is no window but a message. Each window pairs a static EntrySpec, which names its table,
 * columns and fields, with a small class that sets defaults, enables fields and derives columns.
 * Service charges keep a single row, the other two a grid of rows. The year, the client's age and
 * the relief limit come from the shared session.
 */
#include "common/session.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/data_entry.h"
#include "shell/data_entry_single.h"

using namespace fields;

// Service charges.

static const EntrySpec kServiceCharges{
    .caption = "Service Charges",
    .table = "SERVICE",
    .menuColumn = "S_CHAR",
    .owner = {.isShown = false},
    .details =
        {
            Edit("AMOUNT", "Amount of Service Charges:"),
            Edit("ALLOWANCE", "Allowance:").ReadOnly(),
            Tick("RECEIPT", "Receipt on File"),
            Tick("TAGSYS", "Tag System"),
        },
};

/// One row a year. Deleting it only empties it.
class TfrmServiceCharges : public TFrmDataEntrySingle {
 public:
  TfrmServiceCharges() : TFrmDataEntrySingle(kServiceCharges) {}

 protected:
  bool HasDelete() const override { return true; }

  void AfterInsert(Row& row) override {
    row.Set("RECEIPT", "N");
    // RECEIPT holds the text "Y" or "N", but TAGSYS a logical value, which Totals reads with
    // Logical.
    row.Set("TAGSYS", false);
  }

  // Before 2002 the limit applies whatever the tag says, so the tick would make no difference.
  void RowShown(const Row&) override { Enable({"TAGSYS"}, session.CurrentYR1 >= 2002); }

  // The allowance is the amount, cut to the session's limit for a tagged charge and for any charge
  // before 2002. With a limit of 200, an amount of 300 then allows 200; from 2002 on, without the
  // tag, it allows the full 300.
  void Totals(Row& row) override {
    const double limit = session.CurrentAllSched.SERVIC_MAX;
    const bool isLimited = row.Logical("TAGSYS") || session.CurrentYR1 < 2002;
    row.Set("ALLOWANCE", isLimited && row.Number("AMOUNT") > limit ? Value(limit) : row.Get("AMOUNT"));
  }

  void Compute(Row& row) override { Totals(row); }

  // Empties the row in place, so the year keeps its one row. The allowance goes with the amount it
  // is derived from, and the receipt returns to the default of AfterInsert.
  void Delete() override {
    tbl1.Edit();
    for (const char* column : {"AMOUNT", "ALLOWANCE"}) tbl1.Buffer().Clear(column);
    tbl1.Set("RECEIPT", "N");
    tbl1.Post();
  }
};
static const FormClass<TfrmServiceCharges> kServiceChargesClass("TfrmServiceCharges");

// College fees.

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
  // The owner is not shown, so it is derived from the student: "Self" and "Spouse" pass over
  // unchanged, and the fees of a child go to "Self".
  void Compute(Row& row) override { row.Set("SELF", row.Text("TOWHOM") == "Child" ? "Self" : row.Text("TOWHOM")); }
};
static const FormClass<TfrmCollegeFees> kCollegeFeesClass("TfrmCollegeFees");

// Home alarms.

static const QString kRelative = "Relative's Details:";

// kRelative is both the caption of the box and the name by which RowShown enables it, so both must
// use the constant. It has to stay above this spec, as the statics of one source file are built in
// order.
static const EntrySpec kHomeAlarms{
    .caption = "Home Alarms",
    .table = "ALARM",
    .menuColumn = "H_ALARM",
    .grid =
        {
            {"FOR_WHOM", "Installed for"},
            {"REL_NAME", "Relative's Name"},
            {"COST", "Cost"},
            {"RELTAXREF", "Relative's Tax Ref."},
            {"I_NAME", "Installer's Name"},
            {"INSTAXREF", "Installer's Tax Ref."},
        },
    .owner = {.isShown = false},
    .details =
        {
            Choice("FOR_WHOM", "Installed for:", {{"Self", "Self"}, {"Relative", "Relative"}}),
            Box(kRelative,
                {
                    Edit("REL_NAME", "Name:"),
                    Lines("Address:", {"REL_ADD1", "REL_ADD2", "REL_ADD3"}),
                    Edit("RELTAXREF", "Tax Reference:"),
                }),
        },
    .amounts =
        {
            Box("Installer's Details:",
                {
                    Edit("I_NAME", "Name:"),
                    Lines("Address:", {"I_ADD1", "I_ADD2", "I_ADD3"}),
                    Edit("INSTAXREF", "Tax Reference:"),
                }),
            Edit("COST", "Cost:"),
        },
};

/// Relief is for people aged 65 or over: the client, or a relative.
class TfrmHomeAlarms : public TfrmDataEntry {
 public:
  TfrmHomeAlarms() : TfrmDataEntry(kHomeAlarms) {}

 protected:
  void DefaultAdd(Row& row) override { row.Set("FOR_WHOM", IsClientOldEnough() ? "Self" : "Relative"); }

  // Covers a row that already says "Self" for a client under 65, where the user need not touch the
  // column and Changed would have nothing to turn back.
  void AfterEdit(Row& row) override {
    if (!IsClientOldEnough()) row.Set("FOR_WHOM", "Relative");
  }

  void RowShown(const Row& row) override { Enable({kRelative}, row.Text("FOR_WHOM") != "Self"); }

  void Changed(const QString& column, Row& row) override {
    if (column != "FOR_WHOM" || row.Text("FOR_WHOM") != "Self" || IsClientOldEnough()) return;
    ShowInformation("Self must be Aged 65 or Over");
    row.Set("FOR_WHOM", "Relative");
  }

  // RowShown only disables the relative's box, so details typed before a switch to "Self" are
  // still in the row and are dropped here.
  void Compute(Row& row) override {
    if (row.Text("FOR_WHOM") != "Self") return;
    for (const char* column : {"REL_NAME", "REL_ADD1", "REL_ADD2", "REL_ADD3", "RELTAXREF"}) row.Clear(column);
  }

 private:
  // An age of exactly 65 is enough, 64 is not.
  static bool IsClientOldEnough() { return session.ClientAge >= 65; }
};
static const FormClass<TfrmHomeAlarms> kHomeAlarmsClass("TfrmHomeAlarms");

// The constant exists only to run the registration at start-up. The factory shows its text and
// returns no form, so whoever opens this name must accept null.
static const bool kIsNoteRegistered = [] {
  RegisterForm("TfrmHomeAlarmsNote", []() -> std::unique_ptr<Form> {
    ShowInformation(
        "A qualifying individual, in this case, should be aged 65 or over and be living alone for the greater part of "
        "the year in which the expenditure is incurred.",
        "Qualifying Individuals for Home Alarms Relief");
    return nullptr;
  });
  return true;
}();
