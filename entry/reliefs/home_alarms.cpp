/*
 * Runs the entry form for home alarm relief, where the alarm is for the client or for a relative.
 * The age rule is applied in three places: DefaultAdd picks the first value, AfterEdit corrects a
 * row opened for editing, and Changed turns back a choice of Self. RowShown enables the relative's
 * box to match, and Compute blanks its columns when they don't apply. A separate action, opened by
 * name from the spec, shows a note on who qualifies.
 */
#include "common/session.h"
#include "platform/forms/action_class.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// Serves both as the title of the box and as the key by which RowShown enables it. It must stay
// above kHomeAlarms, which copies it during static initialisation.
static const QString kRelative = "Relative's Details:";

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
    .after = [](bool) { OpenModalForm("TfrmHomeAlarmsNote"); },
};

/// Relief is for people aged 65 or over: the client, or a relative.
class TfrmHomeAlarms : public TfrmDataEntry {
 public:
  TfrmHomeAlarms() : TfrmDataEntry(kHomeAlarms) {}

 protected:
  void DefaultAdd(Row& row) override { row.Set("FOR_WHOM", IsClientOldEnough() ? "Self" : "Relative"); }

  // A row entered as Self is switched to Relative if the client is under 65 by the session's age.
  void AfterEdit(Row& row) override {
    if (!IsClientOldEnough()) row.Set("FOR_WHOM", "Relative");
  }

  // An empty FOR_WHOM enables the box too; only Self disables it.
  void RowShown(const Row& row) override { Enable({kRelative}, row.Text("FOR_WHOM") != "Self"); }

  // Should setting the value lead to another call, that call ends at once, since the row no longer
  // says Self.
  void Changed(const QString& column, Row& row) override {
    if (column != "FOR_WHOM" || row.Text("FOR_WHOM") != "Self" || IsClientOldEnough()) return;
    ShowInformation("Self must be Aged 65 or Over");
    row.Set("FOR_WHOM", "Relative");
  }

  // Details typed before a switch to Self would otherwise stay in the row behind a disabled box.
  void Compute(Row& row) override {
    if (row.Text("FOR_WHOM") != "Self") return;
    for (const char* column : {"REL_NAME", "REL_ADD1", "REL_ADD2", "REL_ADD3", "RELTAXREF"}) row.Clear(column);
  }

 private:
  // A client of exactly 65 qualifies.
  static bool IsClientOldEnough() { return session.ClientAge >= 65; }
};
static const FormClass<TfrmHomeAlarms> kHomeAlarmsClass("TfrmHomeAlarms");

static const ActionClass kNoteClass("TfrmHomeAlarmsNote", [] {
  ShowInformation(
      "A qualifying individual, in this case, should be aged 65 or over and be living alone for the greater part of "
      "the year in which the expenditure is incurred.",
      "Qualifying Individuals for Home Alarms Relief");
});
