/*
 * Prints three lists about retirement annuities: clients with earnings but no contract, clients
 * whose relief leaves room for more, and clients who paid more than can be relieved. Contracts
 * come from P_RETIR, and the limits and the relief claimed from COMP_PAR, so a client without a
 * row there is left out of the last two. The third list works on totals in CHG_OUT, which
 * updateChg_OUT first brings up to date for the session's client. For the other clients it takes
 * the totals as they are stored.
 */
#include "facts/employments.h"
#include "facts/reliefs.h"
#include "platform/tables/database.h"
#include "practice/reports/practice_list.h"

// Who could take out a retirement annuity or pay more into one, and who pays more than is relieved. The limits are the
// computation's.

namespace {

// Two lists share these columns and differ in the last amount. Their lines must give a label, five
// amounts in this order, and the partner.
std::vector<PrintColumn> ReliefColumns(const char* last) {
  return {{"Self/\nSpouse"},
          AmountColumn("Max. Potential\nRelief"),
          AmountColumn("Premium\npaid"),
          AmountColumn("Balance\nAvalible"),
          AmountColumn("Amount\nClaimed\nC/Y"),
          AmountColumn(last),
          {"Partner"}};
}

void PrintWithoutContract(const QString& taxYear) {
  const PracticeRows contracts("P_RETIR", taxYear), trades("TRADE", taxYear);
  // What remains are employments that are neither pensionable nor themselves a pension. One of
  // them, like a trade, is enough to make a client relevant.
  const PracticeRows withoutScheme("P_SALPEN", taxYear, AllOf(Not(IsPensionable), Not(IsPension)));
  PracticeList list({.title = "Relevant Clients With No Retirement Annuities " + taxYear,
                     .columns = {{"Partner"}},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients()) {
    // A single contract, whether the client's or the spouse's, keeps the client off the list.
    if ((trades.Has(client) || withoutScheme.Has(client)) && !contracts.Has(client))
      list.Add(client, {client.Text("PART_INIT")});
  }
  list.ShowList();
}

void PrintWithRoomForMore(const QString& taxYear) {
  const PracticeRows contracts("P_RETIR", taxYear), computed("COMP_PAR", taxYear);
  PracticeList list({.title = "Relevant Clients With Potential For Extra Retirement Annuities",
                     .heading = "Tax Year " + taxYear,
                     .columns = ReliefColumns("Unutilised\nRelief"),
                     .referenceCaption = "Ref. No.",
                     .footnote = "NOTE: All amounts shown above are inclusive of contracts for dependants"});
  for (const Row& client : AllClients()) {
    // The limits are the computation's, so nothing can be said about a client for whom it has left
    // no row.
    if (!computed.Has(client)) continue;
    const Row relief = computed.First(client);
    for (const Row& contract : contracts.Of(client)) {
      // The suffix picks the person's columns: "_S" makes RET_AD_S and RET_CL_SD, "_SP" makes
      // RET_AD_SP and RET_CL_SPD.
      const QString owner = contract.Text("SELF"), whose = owner == "Self" ? "_S" : "_SP";
      const double available = relief.Number("RET_AD" + whose), forDependants = relief.Number("RET_CL" + whose + 'D');
      if ((owner == "Self" || owner == "Spouse") && available <= 0) continue;
      // Only the owner is compared, so the sums take in the contracts for that person's
      // dependants, as the footnote says.
      const auto isOwners = [&](const Row& row) { return row.Text("SELF") == owner; };
      const double paid = SumOf(contracts.Of(client), AmountIf("PREM_PAID", isOwners));
      const double broughtForward = SumOf(contracts.Of(client), AmountIf("BAL_RELF", isOwners));
      // With 800 paid, 200 brought forward, 300 claimed, 100 claimed for dependants and 500
      // available, the line shows 800 as paid, a balance of 1000, 400 claimed and 600 unutilised.
      list.Add(client,
               AmountTexts(owner, {relief.Number("RET_P" + whose), paid, paid + broughtForward,
                                   relief.Number("RET_CL" + whose) + forDependants, available + forDependants}) +
                   PrintTexts{client.Text("PART_INIT")});
    }
  }
  list.ShowList();
}

/// A person's contracts, or those for the person's dependants, with their columns in CHG_OUT and COMP_PAR.
struct Contracts {
  const char* label;
  bool isOfClient, isForDependants;
  const char *paidBefore, *paidAfter, *broughtForward;  // the tax year
  const char *limit, *claimed;
  // Stays null for the two groups of dependants, which have no further part to take off;
  // AddUnusedPremiums tests for that before it reads the column.
  const char* limitOfDependants = nullptr;  // which is part of the limit

  // The two flags have four combinations, and kContracts has one entry for each, so a contract
  // falls into exactly one group. Any owner other than "Self" counts as the spouse.
  bool Holds(const Row& contract) const {
    return (contract.Text("SELF") == "Self") == isOfClient && IsForDependants(contract) == isForDependants;
  }
  double Premiums(const Row& totals) const { return totals.Number(paidBefore) + totals.Number(paidAfter); }
};
// The client's own group has to stay first, because AddUnusedPremiums recognises it by its
// address.
constexpr Contracts kContracts[] = {
    {"Self", true, false, "RET_ANN_S", "RET_94_S", "RET_BAL_S", "RET_P_S", "RET_CL_S", "RET_P_SD"},
    {"Self D", true, true, "RET_A_SD", "RET_94_SD", "RET_B_SD", "RET_P_SD", "RET_CL_SD"},
    {"Spouse", false, false, "RET_ANN_SP", "RET_94_SP", "RET_BAL_SP", "RET_P_SP", "RET_CL_SP", "RET_P_SPD"},
    {"Spouse D", false, true, "RET_A_SPD", "RET_94_SPD", "RET_B_SPD", "RET_P_SPD", "RET_CL_SPD"},
};

// A premium without a date can't be placed before or after the tax year, so it is reported by
// amount and contract instead of being summed.
void RequireDate(const Row& contract) {
  if (contract.Date("PREM_DAT").isValid()) return;
  const QString name = QString("%1 %2").arg(contract.Text("NAME"), contract.Text("CONT_NO")).trimmed();
  throw std::runtime_error(QString("The premium of %1 for the retirement annuity \"%2\" has no date.")
                               .arg(FormatFixed(contract.Number("PREM_PAID")), name)
                               .toStdString());
}

/// Sums the selected client's contracts of the selected year up in the client's row of CHG_OUT.
void updateChg_OUT() {
  const ClientYear client = session.TheClientYear();
  const TTaxYearRec& year = session.TaxYearTable.Selected();
  const std::vector<Row> contracts = client.Rows("P_RETIR");
  // All contracts are checked before CHG_OUT is touched, so that a missing date leaves the old
  // totals as they were.
  std::ranges::for_each(contracts, RequireDate);
  const Amount paidBefore =
      AmountIf("PREM_PAID", [&](const Row& row) { return row.Date("PREM_DAT") < year.START_DATE; });
  const Amount paidAfter = AmountIf("PREM_PAID", [&](const Row& row) {
    return DateRange{year.END_DATE, year.F11RETDATE}.Holds(row.Date("PREM_DAT"));
  });
  // The totals of the four groups go into one row and are written together, so that a failure
  // doesn't leave new sums beside old ones.
  DatabaseAt(client.database)->Together([&] {
    const OrvoQueryPtr totals = client.OpenLive("CHG_OUT");
    totals->Edit();
    for (const Contracts& group : kContracts) {
      const auto sum = [&](const Amount& amount) {
        // This adds the group to whatever condition the amount already has, so a premium must pass
        // both the test of its date and that of its owner.
        return SumOf(contracts, AmountIf(amount, [&](const Row& row) { return group.Holds(row); }));
      };
      // Each group is written, also one without contracts; otherwise its figures from an earlier
      // run would stay.
      totals->Set(group.paidBefore, sum(paidBefore));
      totals->Set(group.paidAfter, sum(paidAfter));
      totals->Set(group.broughtForward, sum("BAL_RELF"));
    }
    totals->Post();
  });
}

void AddUnusedPremiums(PracticeList& list, const Row& client, const Row& totals, const Row& relief) {
  // Premiums in any of the four groups are enough to have all four looked at.
  const bool hasPremiums =
      std::ranges::any_of(kContracts, [&](const Contracts& group) { return group.Premiums(totals) > 0; });
  for (const Contracts& group : kContracts) {
    // Without any premiums only the client's own line counts.
    if (!hasPremiums && &group != kContracts) continue;
    const double balance = group.Premiums(totals) + totals.Number(group.broughtForward);
    const double limit = relief.Number(group.limit), claimed = relief.Number(group.claimed);
    // The limit of a person's own contracts includes that of the dependants, who have a line of
    // their own, so their part is taken off.
    const double ofDependants = group.limitOfDependants ? relief.Number(group.limitOfDependants) : 0;
    // With a limit of 1000, 200 of it for dependants, a balance of 900 exceeds the remaining 800
    // by 100 and is listed; a balance of 800 isn't. Rounding to the cent keeps tiny remainders of
    // the subtraction from making a line.
    if (RoundHalfUp(balance - (limit - ofDependants), 2) <= 0) continue;
    // The unused premium is measured against what was claimed and not against the limit: a balance
    // of 900 with 750 claimed shows 150.
    list.Add(client, AmountTexts(group.label, {limit, group.Premiums(totals), balance, claimed, balance - claimed}) +
                         PrintTexts{client.Text("PART_INIT")});
  }
}

void PrintUnutilised(const QString& taxYear) {
  // This writes to the database, so a read-only session goes by the stored totals. It has to come
  // before CHG_OUT is read below, and an undated premium of the selected client ends the report
  // here.
  if (!session.DBReadOnly) updateChg_OUT();
  const PracticeRows computed("COMP_PAR", taxYear);
  PracticeList list({.title = "Clients With Unutilised Retirement Annuities " + taxYear,
                     .columns = ReliefColumns("Unused\nPremium"),
                     .referenceCaption = "Ref. No."});
  for (const auto& [client, totals] : PracticeRows("CHG_OUT", taxYear).All()) {
    if (computed.Has(totals)) AddUnusedPremiums(list, client, totals, computed.First(totals));
  }
  list.ShowList();
}

const PromptedReport kReports[] = {
    {"TfrmreportNoRetirementAnnuities", "Clients with No Retirement Annuities", AskYear(PrintWithoutContract)},
    {"TfrmReportRetirementAnnuities", "Potential For Extra Retirement Annuities",
     AskYear(PrintWithRoomForMore,
             "Figures displayed on this Retirment Annuities report are calculated during the computation.\n\nPlease "
             "ensure that an up to date computation has been run prior to this report.")},
    {"TfrmReportUnutilisedAnnuities", "Unutilised Retirement Annuities", AskYear(PrintUnutilised)},
};

}  // namespace
