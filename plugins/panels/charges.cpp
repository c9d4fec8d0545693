/*
 * Fills the boxes for covenants, for maintenance with other charges, and for exempt artists.
 * FillCharges brings several sources into one description and one pair of amounts: what
 * FillMaintenance answers, the rows of P_OTH_OU and, on forms with that rule, the covenants. On
 * such forms it empties the boxes that FillCovenants writes, so it has to run after FillCovenants
 * where both are used; otherwise the covenants would stand in two places.
 */
#include "facts/maintenance.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// The order is that of the values in FillCovenants.
constexpr char kCovenantee[] = "P529NAME P529DOD P529ADDR P529_RELAT";
constexpr char kCovenanted[] = "P529_GRA_S P529_GRASP";
constexpr char kCovenantNote[] = "See attached Schedule 11.20";
constexpr char kPayee[] = "P530_NAME P530_ADDR P530_RELAT";

void FillCovenants(PageRun& run) {
  const Rows deeds = run.RowsOf("P_COVE");
  run.List({{kCovenantee}, kCovenantNote, Schedule::DeedsOfCovenant}, deeds, [](const Row& deed) {
    return Values{deed.Get("COVENTEE"), deed.Get("DATE_D"), Joined(deed, "AD1 AD2 AD3"),
                  deed.Get(deed.Text("RELATION") == "Other" ? "RELATION" : "RELAT")};
  });
  // Sums all the deeds, also when the list gives way to the note.
  run.Set(kCovenanted, SumByPerson(deeds, "AMOUNT"));
}

/// Names the payee when only one of the two pays. Answers the amounts before tax.
Couple FillMaintenance(PageRun& run) {
  const TMarStatRec& status = run.status;
  const double rate = run.Figures().STAND_RATE;
  const MaintenancePayment client = MaintenancePaidBy("SELF", status), spouse = MaintenancePaidBy("SPOUSE", status);
  const bool clientPays = client.amount > 0, spousePays = spouse.amount > 0;
  // Cleared first, so that no name stays when both pay or neither does.
  run.Clear(kPayee);
  if (clientPays && !spousePays)
    run.SetEach(kPayee, {status.MSNAME, Joined({status.MSADD1, status.MSADD2, status.MSADD3}), status.MSRELAT});
  if (spousePays && !clientPays)
    run.SetEach(kPayee, {status.MSPNAME, Joined({status.MSPADD1, status.MSPADD2, status.MSPADD3}), status.MSPRELAT});
  // One tick serves both: it is set as soon as tax was taken off either payment.
  run.Mark("QRImageP503Tax_Deducted", client.WasTaxed() || spouse.WasTaxed());
  return {client.Gross(rate), spouse.Gross(rate)};
}

void FillCharges(PageRun& run) {
  const Couple maintenance = FillMaintenance(run);
  const Rows others = run.RowsOf("P_OTH_OU");
  // The form has room for one payee, so payments by both need the schedule even without other
  // charges.
  const bool hasSchedule = !others.empty() || (maintenance.self > 0 && maintenance.spouse > 0);
  run.Raise(Schedule::OtherCharges, hasSchedule);
  // Only maintenance paid by one person is named directly. With nothing to report the text stays
  // empty.
  QString kind = hasSchedule ? "See attached Schedule 11.21" : maintenance.IsZero() ? "" : "Maintenance";
  Couple gross = maintenance + SumByPerson(others, "GROSS", Owner::AllButSpouse);

  if (run.rules.hasCovenantsAmongCharges) {
    // Done even when there are no covenants, since these forms state them only among the charges.
    run.Clear(Joined({kCovenantee, kCovenanted}));
    // Covenants join the amounts and the text only when the two together have paid something.
    if (const Couple covenants = run.Sum("P_COVE", "AMOUNT", Owner::AllButSpouse); covenants.Both() > 0) {
      gross = gross + covenants;
      kind += QString(",") + kCovenantNote;
      run.Raise(Schedule::DeedsOfCovenant);
      run.Raise(Schedule::OtherCharges, !maintenance.IsZero());  // the rest of the amount
    }
  }
  run.Set("P530_TOP", kind);
  // One amount for each person over all the kinds: maintenance of 100, other charges of 50 and
  // covenants of 30 are written as 180 where the rule applies, else as 150.
  run.Set("P530_GRA_S P530_GRASP", gross);
}

void FillArtists(PageRun& run) {
  // The same rows decide on the reference and make up the amounts, so the two can't disagree.
  const Rows artists = run.RowsOf("TRADE", [](const Row& trade) { return trade.Number("ARTEX") > 0; });
  run.Refer("P633_DESC", "See Attached Schedule 11.1", Schedule::ArtistExempt, !artists.empty());
  run.Set("P633AMT_S P633AMT_SP", SumByPerson(artists, "ARTEX"));
}

}  // namespace

// Shares kCovenanted with the code that fills and clears these boxes, which keeps the names equal.
Panel Covenants() {
  return {"29. Payments under deeds of covenant",
          FillCovenants,
          {Text("Date of the deed", "P529DOD", 126, 66, 80), Text("Paid to", "P529NAME", 125, 83, 382),
           Text("Address", "P529ADDR", 99, 102, 408), Amounts("Gross amount", kCovenanted, {570, 663}, 137),
           Text("Relationship", "P529_RELAT", 259, 153, 248)}};
}

Panel Charges() {
  return {
      "30. Maintenance and other charges",
      FillCharges,
      {Text("Type of payment", "P530_TOP", 123, 210, 384), Text("Paid to", "P530_NAME", 125, 227, 382),
       Text("Address", "P530_ADDR", 101, 248, 406), Amounts("Gross amount", "P530_GRA_S P530_GRASP", {570, 663}, 285),
       Tick("Tax was deducted", "QRImageP503Tax_Deducted", 145, 321)}};
}

Panel Artists() {
  return {"33. Exempt income of artists",
          FillArtists,
          {Note("P633_DESC", 377, 1022, 170), Amounts("Exempt amount", "P633AMT_S P633AMT_SP", {570, 663}, 1035)}};
}

}  // namespace scanned
