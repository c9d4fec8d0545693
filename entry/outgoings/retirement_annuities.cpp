/*
 * Provides the entry form for retirement annuity premiums in P_RETIR. FieldsMade puts the tax year
 * into the captions, since the static spec cannot know it. The member premium_ carries the premium
 * from the start of an edit to Check, which asks the user to run the computation again when the
 * amount has changed.
 */
#include "common/session.h"
#include "entry/form12.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Retirement Annuities",
    .table = "P_RETIR",
    .menuColumn = "RE_ANNUE",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"OCCUPATION", "Occupation"},
            {"PREM_DAT", "Date of Premium"},
            {"PREM_PAID", "Premium Paid"},
            {"BAL_RELF", "Balance Unused Relief"},
            {"REL_NEXT", "Next Year"},
        },
    .details =
        {
            Edit("OCCUPATION", "Occupation:"),
            List("NAME", "Insurance Company/ Trust Scheme:").ItemsFrom("LIFE", "DESC"),
            Edit("CONT_NO", "Contract/Scheme No.:"),
            Tick("DEPEND", "Contract for Dependants"),
            Tick("SING_PREM", "Single Premium Policy"),
            Tick("SPECPROFF", "Specified Profession").From(1999),
            Tick("PRSA", "Personal Retirement Savings Account"),
        },
    .amounts =
        {
            Edit("PREM_DAT", "Date of Premium:"),
            Edit("PREM_PAID", "Premium Paid in tax year :"),
            Edit("BAL_RELF", "Balance of Unused Relief (from Prior Year) :"),
            Edit("REL_NEXT", "Relief (from next year) :"),
            Form12Button(),
            Note("To ensure that the correct up to date retirement annuities figure appears on the Form 11 run the "
                 "computation"),
        },
    .panels =
        {
            {kForm12,
             {
                 Form12Note(),
                 Edit("RAC_NET", "RAC Contributions relieved under net pay arrangement"),
                 Edit("RAC_CLA", "Amount of the premium already claimed"),
             }},
        },
};

class TfrmRetirementAnnuities : public TfrmDataEntry {
 public:
  TfrmRetirementAnnuities() : TfrmDataEntry(kSpec) {}

 protected:
  void FieldsMade() override {
    // For "2005" the caption becomes "Paid from 01/01/2006 to 31/10/2006". A code such as "99/00"
    // is no number, so `next` is not used and the caption of the spec stays.
    bool isNumber = false;
    const int next = session.CurrentTaxYear.toInt(&isNumber) + 1;
    if (isNumber) Relabel("REL_NEXT", QString("Paid from 01/01/%1 to 31/10/%1").arg(next));
    Relabel("RAC_NET", QString("RAC Contributions relieved under net pay arrangement in %1").arg(session.CurrentYR1));
    Relabel("RAC_CLA", PremiumClaimedBefore(session.CurrentYR1));
  }

  void DefaultAdd(Row& row) override {
    for (const char* tick : {"DEPEND", "SPECPROFF", "PRSA"}) row.Set(tick, false);
    // SING_PREM holds the text "N", whereas the three ticks above hold logical values.
    row.Set("SING_PREM", "N");
  }

  void Clicked(const QString&) override { OpenPanel(kForm12); }

  // Takes the premium on file as the value to compare with, before the user can change it.
  void AfterEdit(Row& row) override { premium_ = row.Number("PREM_PAID"); }

  std::optional<Fault> Check(const Row& row) override {
    // The return takes the relief from the computation, which knows the old premium only.
    if (tbl1.TheState() == View::State::Edit && row.Number("PREM_PAID") != premium_) {
      // The message is a notice and does not stop the save. Check may run again, for instance
      // after a missing date, so the new premium is remembered first. Going from 1,000 to 1,200
      // tells the user once; a further change to 1,300 tells them again.
      premium_ = row.Number("PREM_PAID");
      ShowMessage(
          "To ensure that the correct Retirement Annuities figure appears on the Form 11 please run the Computation");
    }
    if (row.IsEmpty("PREM_DAT")) return Fault{"Date of Premium is a Mandatory Field", "PREM_DAT"};
    return {};
  }

 private:
  double premium_ = 0;  // of which the user has been told, or which was on file
};
static const FormClass<TfrmRetirementAnnuities> kClass("TfrmRetirementAnnuities");
