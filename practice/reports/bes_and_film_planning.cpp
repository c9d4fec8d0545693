/*
 * Prints who has invested under the business expansion scheme or in films, and who could still
 * invest under the scheme. The two lists of investments share PrintInvestments and go through
 * P_EXPAND. The two lists of candidates go through the clients with taxable income in COMP_PAR and
 * judge client and spouse separately, each as an Investor. One takes persons without any relief so
 * far, the other those whose relief is still below their limit.
 */
#include "facts/reliefs.h"
#include "practice/reports/practice_list.h"

// Who has invested under the business expansion scheme or in films, and who could.

namespace {

// The kind of investment and the COMP_PAR column with its relief must belong together. The layout
// is taken by value, because the columns are filled in here while title and heading are the
// caller's.
void PrintInvestments(const QString& taxYear, const Condition& kind, const char* claimed, PracticeList::Layout layout,
                      const char* amountCaption) {
  const PracticeRows computed("COMP_PAR", taxYear);
  layout.referenceCaption = "Ref. No.";
  layout.columns = {{"Company"},
                    {"Fund"},
                    AmountColumn(amountCaption),
                    AmountColumn("Unused\nRelief"),
                    AmountColumn("Amount Claimed\nIn Current Yr"),
                    {"Partner"}};
  PracticeList list(layout);
  // Entries without an amount are left out.
  for (const auto& [client, row] : PracticeRows("P_EXPAND", taxYear, AllOf(kind, "AMOUNT > 0")).All()) {
    // The amount and the unused relief are those of the single investment, while the amount
    // claimed comes from the computation, outside P_EXPAND.
    list.Add(client, {row.Text("COMPANY"), row.Text("TYPE") == "Designated Fund" ? "YES" : "No",
                      TwoDecimals(row.Get("AMOUNT")), TwoDecimals(row.Get("BAL_RELF")),
                      TwoDecimals(computed.First(row).Get(claimed)), client.Text("PART_INIT")});
  }
  list.ShowList();
}

void PrintBesContributions(const QString& taxYear) {
  PrintInvestments(taxYear, IsBesInvestment, "BES_AMT", {.title = "BES Contributions Report " + taxYear}, "Amount");
}

void PrintFilmInvestments(const QString& taxYear) {
  PrintInvestments(taxYear, IsFilmInvestment, "FIL_AMT",
                   {.title = "Film Investments Report", .heading = "Tax Year " + taxYear}, "Amount\nInvested");
}

/// What the computation found for the client ("_S") or the spouse ("_SP").
struct Investor {
  // The suffix completes both column names, so "_S" reads BESREL_S and STATINC_S.
  Investor(const Row& computed, const QString& whose)
      : relief(computed.Number("BESREL" + whose)), income(computed.Number("STATINC" + whose)) {}
  // The two tests exclude each other, since one needs relief and the other none. Without income a
  // person passes neither.
  bool CouldStart() const { return relief <= 0 && income > 0; }
  // The lower of income and limit is the ceiling. With a limit of 25000, relief of 10000 leaves
  // room at an income of 40000 but none at an income of 10000.
  bool CouldAdd(double limit) const { return relief > 0 && relief < std::min(income, limit); }

  double relief, income;
};

std::vector<ClientsRow> ClientsWithTaxableIncome(const QString& taxYear) {
  return PracticeRows("COMP_PAR", taxYear, "TAXINC > 0").All();
}

// For those who have invested nothing yet: what 25,000 pounds come to in the selected year, to the cent. All others,
// and the computation, go by BES_MAX, which is rounded from 2002 on.
void PrintPotentialInvestors(const QString& taxYear) {
  const double limit = ConvertPuntLimit(session.CurrentYR1, 25000);
  const auto room = [&](const Investor& person) {
    // A person can't invest more than the income: 12000 under a limit of 25000 shows 12000. The
    // text is empty for someone who doesn't qualify, as the line may be there for the other
    // person's sake.
    return person.CouldStart() ? Shortest(std::min(person.income, limit)) : QString();
  };
  PracticeList list({.title = "Potential BES Clients Report " + taxYear,
                     .columns = {AmountColumn("Self"), AmountColumn("Spouse")},
                     .referenceCaption = "Ref. No."});
  for (const auto& [client, computed] : ClientsWithTaxableIncome(taxYear)) {
    const Investor self(computed, "_S"), spouse(computed, "_SP");
    if (self.CouldStart() || spouse.CouldStart()) list.Add(client, {room(self), room(spouse)});
  }
  list.ShowList();
}

void PrintWithRoomForMore(const QString& taxYear) {
  const double limit = LoadLiaParaRec(taxYear, session.DBConnectStr).BES_MAX;
  const auto figures = [&](const Investor& person) {
    const double most = std::min(person.income, limit);
    // Relief of 10000 with an income of 40000 and a limit of 25000 gives 10000, 25000 and 15000.
    // The first text is empty for a person without room, but there are always three, so that the
    // spouse's figures stay under their own captions.
    return PrintTexts{person.CouldAdd(limit) ? Shortest(person.relief) : QString(), Shortest(most),
                      Shortest(RoundHalfUp(most - person.relief, 2))};
  };
  std::vector<PrintColumn> columns;
  // Self comes before Spouse, and the captions stand in the order in which figures gives its
  // texts.
  for (const char* whose : {"Self", "Spouse"}) {
    for (const char* caption : {"Actual", "Maximum\nPotential", "Potential\nAdditional"})
      columns.push_back(AmountColumn(caption, whose));
  }
  PracticeList list(
      {.title = "Clients With potential For Extra BES " + taxYear, .columns = columns, .referenceCaption = "Ref. No."});
  for (const auto& [client, computed] : ClientsWithTaxableIncome(taxYear)) {
    const Investor self(computed, "_S"), spouse(computed, "_SP");
    // The client's three texts are printed even if only the spouse has room. A spouse without room
    // adds nothing, and the line ends early.
    if (self.CouldAdd(limit) || spouse.CouldAdd(limit))
      list.Add(client, figures(self) + (spouse.CouldAdd(limit) ? figures(spouse) : PrintTexts()));
  }
  list.ShowList();
}

constexpr char kNote[] =
    "Figures displayed on the BES reports are calculated during the computation.\n\nPlease ensure that an up to date "
    "computation has been run prior tp producing this report.";

const PromptedReport kReports[] = {
    {"TfrmBESContributions", "BES Contributions Report", AskYear(PrintBesContributions)},
    {"TfrmReportFilmInvestments", "Film Investments Report", AskYear(PrintFilmInvestments)},
    {"TfrmReportPotentialBES", "Potential BES Clients", AskYear(PrintPotentialInvestors, kNote)},
    {"TfrmReportPotentialExtraBES", "Potential For Extra BES", AskYear(PrintWithRoomForMore, kNote)},
};

}  // namespace
