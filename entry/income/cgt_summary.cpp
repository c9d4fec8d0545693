/*
 * Keeps the yearly summary of capital gains, which is either worked out from the chargeable assets
 * or typed in by the user. The OVERRIDE column decides between the two: it opens the pages with
 * worked-out figures for typing, and it tells Changed and Compute whether to fill them from the
 * assets. Deleting the record builds it again at once. The gathering of the figures itself is done
 * by shared functions that take the client's year and the open table.
 */
#include "common/cgt_functions.h"
#include "common/session.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/data_entry_single.h"

using namespace fields;

// These titles are used both as captions of pages and as keys in kWorkedOut, which is how RowShown
// and ForgetTyped find the pages. They must stand above kSpec, since statics in a file are set up
// in the order in which they are written.
static const QString kDisposals = "Details of Disposals", kGains = "Gains / Losses";
static const QString kInitialPeriod = "01/01 to 30/09", kLaterPeriod = "01/10 to 31/12";
static const QStringList kOfBoth{"Self", "Spouse"};

static Field Both(const QString& caption, const QString& self, const QString& spouse) {
  return Line(caption, {Edit(self), Edit(spouse)});
}

/// The gains of a part of the year by rate; `part` is the last letter of their columns.
static Field Period(const QString& title, const QString& part) {
  // The part completes each column name: "A" gives SELF_20A and SELFT_20A, "B" gives SELF_20B and
  // SELFT_20B. The empty note is named PeriodA or PeriodB, and FieldsMade gives it its text once
  // the year is known.
  return Box(title,
             {
                 Note("").Named("Period" + part),
                 Table({"Self", "Tax due", "Spouse", "Tax due"},
                       {
                           Line("Chargeable @ 20% ", {Edit("SELF_20" + part), Edit("SELFT_20" + part),
                                                      Edit("SP_20" + part), Edit("SPT_20" + part)}),
                           Line("Chargeable @ 40% ", {Edit("SELF_40" + part), Edit("SELFT_40" + part),
                                                      Edit("SP_40" + part), Edit("SPT_40" + part)}),
                           Line("Foreign Life Policies @ 40% ", {Edit("SELF_FOR" + part), Edit("SELFT_FOR" + part),
                                                                 Edit("SP_FOR" + part), Edit("SPT_FOR" + part)}),
                       }),
             });
}

// The one test for who owns the figures: true means the user, false means the assets.
static bool IsTypedOver(const Row& summary) { return summary.Logical("OVERRIDE"); }

// The set of pages has to stay the first entry in the details, because ForgetTyped reaches the
// pages through front(). The page with the OVERRIDE tick must stay out of kWorkedOut; otherwise
// the tick would be closed along with the figures and could not be set.
static const EntrySpec kSpec{
    .caption = "CGT Summary",
    .table = "CGT_SUM",
    .help = 39001,
    .owner = {.isShown = false},
    .details =
        {
            Pages({
                Box("CGT",
                    {
                        Tick("OVERRIDE", "Allow me to input the data for CGT directly in this screen."),
                        Note("This screen contains a summary of the assets disposed entered in the CGT screen. It allows "
                             "you to override the figures entered in the Chargeable Assets screen"),
                        Note("Warning: If you choose to change the data on this screen YOU must ensure that the data "
                             "entered is correct for the Form 11 / ROS."),
                        Note("The data will be copied EXACTLY onto the Form 11 / ROS. If you are unsure, turn the tickbox "
                             "above off and the data will be taken from the Chargeable Assets screen."),
                    }),
                Box(kDisposals,
                    {
                        Table({"# Disposals", "Consideration", "Hectares"},
                              {
                                  Line("Shares/Securities - Quoted", {"NO_SHARESQ", "SHARESQ"}),
                                  Line("Shares/Securities - UnQuoted", {"NO_SHARESU", "SHARESU"}),
                                  Line("Agricultural Land/Buildings", {"NO_AGRI", "AGRI", "AGRI_ACRE"}),
                                  Line("Development Land", {"NO_DEVELOP", "DEVELOP", "DEV_ACRE"}),
                                  Line("Foreign Life Policies", {"NO_FOREIGN", "FOREIGN"}),
                                  Line("Offshore Funds", {"NO_OFFSHOR", "OFFSHOR"}),
                                  Line("Commercial Premises", {"NO_COMMERC", "COMMERC"}),
                                  Line("Residential Premises", {"NO_RESIDEN", "RESIDENTIA"}),
                                  Line("Shares/Securities exchanged", {"NO_SHARESE", "SHARESE"}),
                                  Line("Other", {"NO_OTHER", "OTHER"}),
                                  Line("Total", {"", Edit("TOTAL").ReadOnly()}),
                              }),
                    }),
                Box("Settings",
                    {
                        Table(kOfBoth,
                              {
                                  Line("Disposal between Connected Parties not at arms length:",
                                       {Tick("DBCPNAL_S"), Tick("DBCPNAL_SP")}),
                                  Line("Acquisition between Connected Parties not at arms length:",
                                       {Tick("ABCPNAL_S"), Tick("ABCPNAL_SP")}),
                                  Line("Was Market Value used to arrive at the cost of acquisition of any assets "
                                       "disposed:",
                                       {Tick("MVCAD_S"), Tick("MVCAD_SP")}),
                              }),
                    }),
                Box("Reliefs",
                    {
                        Table(kOfBoth,
                              {
                                  Both("PPR Relief (Consideration):", "PPR_S", "PPR_SP"),
                                  Both("Retirement Relief: Within Family (Consideration):", "RETRWF_S", "RETRWF_SP"),
                                  Both("Outside Family (Consideration):", "RETROF_S", "RETROF_SP"),
                                  Both("Other Description", "OTHDESC_S", "OTHDESC_SP"),
                                  Both("Consideration:", "OTHREL_S", "OTHREL_SP"),
                              }),
                    }),
                Box(kGains,
                    {
                        Table(kOfBoth,
                              {
                                  Both("Chargeable Gain/s (excluding Foreign Life Policies)", "GAIN_S", "GAIN_SP"),
                                  Both("Previous Gain/s Rolled-over (now chargeable)", "ROLLO_S", "ROLLO_SP"),
                                  Both("Net Loss/es", "LOSS_S", "LOSS_SP"),
                                  Both("Unused Loss/es from prior year(s)", "PRIOR_S", "PRIOR_SP"),
                                  Both("Personal Exemption", "EXEMPT_S", "EXEMPT_SP"),
                                  Both("Net Chargeable Gain (excluding Foreign Life Policies)", "NETGAIN_S",
                                       "NETGAIN_SP"),
                                  Both("Chargeable Gain on Foreign Life Policies", "GAINF_S", "GAINF_SP"),
                                  Both("Unused Loss/es for carry forward", "CF_S", "CF_SP"),
                              }),
                        Tick("REFUND", "If you are claiming a refund of Capital Gains Tax paid, tick this box"),
                    }),
                Period(kInitialPeriod, "A"),
                Period(kLaterPeriod, "B"),
            }),
        },
    .onlyFor = {{IsTypedOver, {"REFUND"}}},
};

/// The pages whose figures are worked out unless they are typed over.
static const QStringList kWorkedOut{kDisposals, kGains, kInitialPeriod, kLaterPeriod};

// Collects the columns of nested fields from the top down. A box, table or line without a column
// adds nothing itself but is still searched, so the line for GAIN_S and GAIN_SP yields these two
// names in that order.
static QStringList ColumnsOf(const FieldList& fields) {
  QStringList columns;
  for (const Field& field : fields) {
    if (!field.column.isEmpty()) columns << field.column;
    columns << ColumnsOf(field.fields);
  }
  return columns;
}

// Unlike the usual entry forms it has a single record, found by GoToCgtSummary. The same record is
// also written by the window of the chargeable assets, so both have to respect OVERRIDE.
class TfrmCGTSummary : public TFrmDataEntrySingle {
 public:
  TfrmCGTSummary() : TFrmDataEntrySingle(kSpec) {}

 protected:
  // Deleting is allowed because it amounts to starting afresh: Delete builds the summary again
  // from the assets.
  bool HasDelete() const override { return true; }

  void OpenTables() override { GoToCgtSummary(tbl1); }

  void FieldsMade() override {
    // The first arg call fills %1 and %2 together, and the second fills both places of %3 with the
    // year. For 2005 the first text ends in "1 January 2005 to 30 September 2005".
    const QString text = "In respect of net chargeable gains that arose in the period %1 %3 to %2 %3";
    Relabel("PeriodA", text.arg("1 January", "30 September").arg(session.CurrentYR1));
    Relabel("PeriodB", text.arg("1 October", "31 December").arg(session.CurrentYR1));
  }

  // A new summary starts out as worked out, so typing has to be chosen.
  void AfterInsert(Row& row) override { row.Set("OVERRIDE", false); }

  // Only the listed pages open and close. Settings and Reliefs are not among them, so this line
  // leaves them as they are in either case.
  void RowShown(const Row& row) override { Enable(kWorkedOut, IsTypedOver(row)); }

  /// Without the override the figures are those of the chargeable assets again.
  void Changed(const QString& column, Row& row) override {
    // Acts only when the tick is taken off while the record is being changed, because filling
    // writes into the table. Setting the tick changes no figure: the user starts from those that
    // were worked out.
    if (column == "OVERRIDE" && !IsTypedOver(row) && tbl1.IsChanging()) FillCgtSummary(session.TheClientYear(), tbl1);
  }

  /// Returns take the gains of the assets from here, and may be made before the window opens again.
  void Delete() override {
    // The new summary can only be built once the old record is gone. Both steps go to Together as
    // one piece of work, so that the client is not left with the first alone.
    database->Together([this] {
      tbl1.Delete();
      BuildCgtSummary(session.TheClientYear(), tbl1);
    });
  }

  // Either takes the figures from the assets or, when they are typed, adds up the one figure the
  // user cannot type, TOTAL.
  void Compute(Row& row) override {
    if (!IsTypedOver(row)) {
      // Retirement relief takes the exemption away. Without any asset nothing replaces what was typed.
      if (!FillCgtSummary(session.TheClientYear(), tbl1)) ForgetTyped(row);
      return;
    }
    // Adds the considerations only, not the numbers of disposals or the hectares. Quoted shares of
    // 10,000 and land of 5,000 give 15,000, and an empty amount adds nothing to speak of beyond
    // what Number returns for it.
    double total = 0;
    for (const char* kind :
         {"SHARESQ", "SHARESU", "AGRI", "DEVELOP", "FOREIGN", "OFFSHOR", "COMMERC", "RESIDENTIA", "SHARESE", "OTHER"})
      total += row.Number(kind);
    row.Set("TOTAL", total);
  }

 private:
  // Empties the columns of the pages in kWorkedOut only. The columns are read from the field
  // table, so a field added to one of these pages is covered without a change here, while
  // Settings, Reliefs and OVERRIDE keep their values.
  static void ForgetTyped(Row& row) {
    for (const Field& page : kSpec.details.front().fields)
      if (kWorkedOut.contains(page.caption)) EmptyColumns(row, ColumnsOf(page.fields));
  }
};
static const FormClass<TfrmCGTSummary> kClass("TfrmCGTSummary");
