/*
 * Fills three kinds of income: patent royalties, income under settlements and maintenance, and
 * company distributions. Each fill step reads its tables, sums gross amounts by person and names
 * the schedule with the details. Settlements gather several sources into one list and one tax
 * figure, so the running totals must be complete before anything is written. The rules of the
 * release decide how distributions are divided among the boxes.
 */
#include "facts/investments.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

void FillPatentRoyalties(PageRun& run) {
  // The client's own patents are left out of the amounts received and the gross, but not of the
  // tax below, which reads the table again without this test.
  const Rows royalties = run.RowsOf("P_INDUC", std::not_fn(IsOwnPatent));
  const Couple gross = SumByPerson(royalties, "AMOUNT");
  run.Refer("P3_10SCHED", "See attached Schedule 11.47", Schedule::PatentRoyalties, !royalties.empty());
  // The amount received is the gross less its tax: 1000 with 240 deducted shows 760. If an exempt
  // royalty had 100 deducted, the tax box shows 340, so the two boxes needn't add up to the gross.
  run.Set("P3_10_IN_S P3_10_INSP", gross - SumByPerson(royalties, "TAX"));
  // What was deducted from an exempt royalty is repaid.
  run.Set("P3_10TAX_S P3_10TAXSP", SumByPerson(run.RowsOf("P_INDUC"), "TAX"));
  run.Set("P3_10TOT_S P3_10TOTSP", gross);
}

void FillSettlements(PageRun& run) {
  const TMarStatRec& status = run.status;
  const Couple received{status.MAN_REC, status.MANSPREC};
  Couple gross = MaintenanceReceived(status, run.Figures().STAND_RATE);
  // The tax on maintenance is what grossing up added: if 760 received is grossed up to 1000, the
  // tax starts at 240.
  double tax = (gross - received).Both();

  Rows sources;
  if (received.self > 0) sources.push_back({{"TYPE", "Maintenance"}, {"WHOM", status.REC_MSNAME}});
  // Maintenance gets at most one line in the list. The spouse's payer is named only if the client
  // receives nothing.
  if (received.self <= 0 && received.spouse > 0)
    sources.push_back({{"TYPE", "Maintenance"}, {"WHOM", status.REC_MSPNAM}});
  // Each entry gives a table, the type shown on the page and the column that names the source,
  // which is "COVE" for covenants.
  for (const auto& [table, type, whom] : {std::array{"P_INC_SE", "Irish Settlement", "SOURCE"},
                                          {"P_INC_AD", "Estate", "SOURCE"},
                                          {"P_INC_RE", "Covenant", "COVE"}}) {
    const Rows rows = run.RowsOf(table);
    for (const Row& row : rows) sources.push_back({{"TYPE", type}, {"WHOM", row.Get(whom)}});
    gross = gross + SumByPerson(rows, "GROSS", Owner::AnyCase);
    // The page has a single tax box, so the tax isn't kept by person as the gross is.
    tax += SumOf(rows, "TAX");
  }
  // This must follow the loop, since the list takes its lines from all the sources gathered above,
  // maintenance first.
  run.List({{"P3_11_TYPE P3_11_WHOM"}, "See attached Schedule 11.6a", Schedule::Covenant}, sources,
           [](const Row& source) {
             return Values{source.Get("TYPE"), source.Get("WHOM")};
           });
  run.Set("P3_11_GR_S P3_11_GRSP", gross);
  run.Set("P3_11_TAX", tax);
}

// The type must match a listed kind exactly, apart from spaces at its ends. A dividend of any
// other kind is left out of the gross and the tax credits.
bool IsDividend(const Row& row) {
  static const QStringList kinds{"Manufacturing - 1982 Prof. Shar.", "Manufacturing - Other", "Export Sales", "Shannon",
                                 "Other"};
  return kinds.contains(row.Text("TYPE").trimmed());
}
bool IsOutOfRoyalties(const Row& row) { return row.Text("TYPE") == "Patent Royalty" && IsTaxableDistribution(row); }

void FillDistributions(PageRun& run) {
  const Rows rows = run.RowsOf("P_MAN_CO");
  const auto sum = [&](const char* column, const RowTest& kind) {
    return SumByPerson(RowsWith(rows, kind), column, Owner::AnyCase);
  };
  run.Refer("P3_12_SCHE", "See Attached Schedule 11.5A", Schedule::Distributions, !rows.empty());
  // With tax credits, distributions out of royalties are part of the gross; without them they have
  // their own boxes, and shares in lieu join the gross. Dividends of 500 and royalty distributions
  // of 200 show as 700 in the first case, and as 500 and 200 in the second if there are no such
  // shares.
  if (run.rules.asksTaxCredits) {
    run.Set("P3_12_GR_S P3_12_GRSP", sum("GROSS", IsDividend) + sum("GROSS", IsOutOfRoyalties));
    run.Set("P3_12_TX_S P3_12_TXSP", sum("TAX_CREDIT", IsDividend) + sum("TAX_CREDIT", IsOutOfRoyalties));
  } else {
    run.Set("P3_12_GR_S P3_12_GRSP", sum("GROSS", IsDividend) + sum("GROSS", IsSharesInLieu));
    run.Set("P3_12PAT_S P3_12PATSP", sum("GROSS", IsOutOfRoyalties));
  }
}

}  // namespace

Panel PatentRoyalties() {
  return {"10. Patent royalties that are not exempt",
          FillPatentRoyalties,
          {Note("P3_10SCHED", 308, 740, 200).InHeading(),
           Amounts("Amount received", "P3_10_IN_S P3_10_INSP", {349, 445}, 787),
           Amounts("Tax deducted", "P3_10TAX_S P3_10TAXSP", {349, 445}, 804),
           Amounts("Gross amount", "P3_10TOT_S P3_10TOTSP", {572, 663}, 821)}};
}

Panel Settlements() {
  return {"11. Income under settlements, estates, covenants and maintenance agreements",
          FillSettlements,
          {Text("Type of income", "P3_11_TYPE", 220, 892, 270), Text("From whom", "P3_11_WHOM", 220, 911, 270),
           Amounts("Gross amount", "P3_11_GR_S P3_11_GRSP", {574, 665}, 929),
           Amount("Tax deducted", "P3_11_TAX", 357, 947)}};
}

Panel Distributions() {
  return {
      "12. Distributions of companies resident in the State",
      FillDistributions,
      {Amounts("Gross amount", "P3_12_GR_S P3_12_GRSP", {574, 665}, 986),
       Amounts("Distributions out of patent royalties that are not exempt", "P3_12PAT_S P3_12PATSP", {574, 665}, 1003),
       Note("P3_12_SCHE", 108, 1048, 200)}};
}

}  // namespace scanned
