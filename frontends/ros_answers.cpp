/*
 * Describes a data entry window on one table and registers it; the base class gets the whole
 * description when it is constructed. The only behaviour added here is on Cancel, where closing is
 * put off with a zero timer until control is back in the event loop.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

namespace {

// The names in capitals are columns of ROSDATA and must stay as spelled, whatever they seem to
// say: UICOVTAXSP holds the tick on artists' exemption and UICOVTAXSE the one on partnership
// accounts. Until gives the last year in which something is asked, so Until(2003) drops it from
// 2004 on.
const EntrySpec kSpec{
    .caption = "ROS",
    .table = "ROSDATA",
    .details =
        {
            // From 2004 on this is asked with the personal details.
            Box("Marital Status",
                {
                    Tick("MARTIALCHA", "A change in marital circumstances occurred within the tax year."),
                    Edit("DNEWSTATUS", "Date Of new Status:"),
                    Pick("PRESTATUS", "Select Previous Marital Status:",
                         {"Married", "Single", "Separated", "Single Parent", "Widowed", "Divorced"})
                        .OrNone(),
                    List("PREVASSES", "Previous Assesment Type :", {"Single", "Joint"}),
                    Tick("WERE_ASSES", "Indicate if you were the assesable spouse"),
                })
                .Named("pnlMaritalStatus")
                .Until(2003),
            Table({"Self", "Spouse"},
                  {
                      Line("Slicing Relief :", {Tick("SLICESE"), Tick("SLICESP")}),
                      Line("Tax Deducted from Maint :", {Tick("UIOTHTAXSE"), Tick("MAINTDEDSP")}),
                      Line("First Claim For Maintenance", {Tick("FIRSTMAINT")}),
                      Line("Public Office Salary :", {"PUBLICSE", "PUBLICSP"}).Until(2003),
                      Line("Case 5 Clawback :", {"CLAWSE", "CLAWSP"}).Until(2004),
                  }),
            Memo("DOUBTDET", "Details of Uncertainty if expressing doubt :"),
            Tick("UICOVTAXSP", "Do not include trade data if artists exemption income exists")
                .Named("dbcArtistsExemption")
                .Until(2003),
            Tick("UICOVTAXSE", "If Case I/II income is from partnership, indicate that accounts submitted manually.")
                .Until(2002),
        },
};

/// What only the Revenue's online service asks about a client's year.
class TFrmROSDATA : public TFrmDataEntrySingle {
 public:
  // The description lives as long as the program, so it outlasts every window made from it.
  TFrmROSDATA() : TFrmDataEntrySingle(kSpec) {}

 protected:
  /// Cancel closes the window too, once the changes are given up.
  void Cancelling() override { QTimer::singleShot(0, this, &Form::Close); }
};
// Stands after kSpec on purpose: objects of one file are initialised in the order of their
// definition, so the description is ready before the class is registered.
const FormClass<TFrmROSDATA> kClass("TFrmROSDATA");

}  // namespace
