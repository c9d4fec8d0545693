/*
 * Shows retirement annuity contracts, their premiums, the relief claimed and the dates of birth of
 * older contributors. The rows of P_RETIR feed the list of insurers, the premium sums and the
 * ticks for single premiums, while the relief comes from the tax computation's row in COMP_PAR.
 * Until that row exists the relief stays blank. The rules of the release decide how the ticks are
 * set and who is old enough to have a date of birth shown.
 */
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kClientsBirth[] = "P631DOB_S1 P631DOB_S2 P631DOB_S3";
constexpr char kSpousesBirth[] = "P631DOBSP1 P631DOBSP2 P631DOBSP3";

bool IsSinglePremium(const Row& contract) { return contract.Text("SING_PREM") == "Y"; }

void FillPremiums(PageRun& run, const Rows& contracts) {
  const QDate yearEnd = run.TaxYear().last;
  // The second period starts the day after the tax year and ends on the next 31 January: a year
  // ending on 5 April 1999 gives 6 April 1999 to 31 January 2000.
  const Period untilDue{yearEnd.addDays(1), QDate(yearEnd.year() + 1, 1, 31)};
  const auto fill = [&](const char* boxes, const char* tick, const ::Amount& amount, const RowTest& counts) {
    run.Set(boxes, SumByPerson(contracts, amount), NoneUnlessPositive);
    // Under the joint rule all three ticks get the same answer, and only a sole contract with a
    // single premium sets them. Otherwise one single premium among the contracts that count for
    // the box is enough.
    run.Mark(tick, run.rules.ticksPremiumsTogether ? contracts.size() == 1 && IsSinglePremium(contracts[0])
                                                   : std::ranges::any_of(RowsWith(contracts, counts), IsSinglePremium));
  };
  // A premium without a date counts as paid in the year. One dated on the last day belongs here,
  // one dated the day after goes to the next box, and one dated after 31 January goes to neither.
  const RowTest isOfYear = [&](const Row& row) { return row.IsEmpty("PREM_DAT") || row.Date("PREM_DAT") <= yearEnd; };
  const RowTest isAfterYear = [&](const Row& row) { return untilDue.Holds(row.Date("PREM_DAT")); };
  fill("P6311998_S P6311998SP", "QRImageP631_1", AmountIf("PREM_PAID", isOfYear), isOfYear);
  fill("P6311999_S P6311999SP", "QRImageP631_2", AmountIf("PREM_PAID", isAfterYear), isAfterYear);
  // The amount sums the whole BAL_RELF column; the test on it serves only the tick, so that a
  // contract without a balance can't set it.
  fill("P631PREV_S P631PREVSP", "QRImageP631_3", "BAL_RELF", [](const Row& row) { return row.Number("BAL_RELF") > 0; });
}

void FillRetirementAnnuities(PageRun& run) {
  const Rows contracts = run.RowsOf("P_RETIR");
  run.List({{"P631NAME P631OCCUP"}, "See Attached Schedule 11.16", Schedule::RetirementAnnuities}, contracts,
           [](const Row& row) {
             return Values{row.Get("NAME"), row.Get("OCCUPATION")};
           });
  FillPremiums(run, contracts);

  const Row claims = run.client.FirstRow("COMP_PAR");
  // Each person's relief is the sum of two columns. It is shown only if COMP_PAR has rows.
  const Couple claimed{claims.Number("RET_CL_S") + claims.Number("RET_CL_SD"),
                       claims.Number("RET_CL_SP") + claims.Number("RET_CL_SPD")};
  // Blank until the tax is computed: "None" would give the relief up.
  if (run.client.Rows("COMP_PAR").empty())
    run.Clear("P631AMT_S P631AMT_SP");
  else
    run.Set("P631AMT_S P631AMT_SP", claimed, NoneUnlessPositive);

  // Older people may pay in more.
  const QDate spousesBirth = run.client.isWithoutSpouse ? QDate() : run.status.SP_DOB;
  // The boxes get an empty date when there are no contracts, when the person was born on or after
  // the limit, or when the client has no spouse, which clears what stood there.
  for (const auto& [boxes, birth] : {std::pair(+kClientsBirth, run.status.CL_DOB), {kSpousesBirth, spousesBirth}})
    run.SetEach(boxes, PartsOf(!contracts.empty() && birth < run.rules.annuitantsBornBefore ? birth : QDate()));
}

}  // namespace

Panel RetirementAnnuities() {
  return {"31. Retirement annuities (tick beside a single premium)",
          FillRetirementAnnuities,
          {Text("Non-pensionable occupation", "P631OCCUP", 296, 360, 211),
           Text("Insurance company or trust scheme", "P631NAME", 24, 396, 300).Above(),
           Texts("Premiums paid up to 5 April {2}", "P6311998_S P6311998SP", {350, 464}, {451, 449}),
           Tick("Single", "QRImageP631_1", 421, 449).Above(),
           Texts("Premiums paid from 6 April {2} to 31 January {3}", "P6311999_S P6311999SP", {350, 464}, 465),
           Tick("", "QRImageP631_2", 421, 465),
           Texts("Premiums brought forward without relief", "P631PREV_S P631PREVSP", {350, 464}, 513),
           Tick("", "QRImageP631_3", 421, 513), Texts("Relief claimed", "P631AMT_S P631AMT_SP", {570, 663}, 532),
           Date("Date of birth: self", kClientsBirth, {109, 141, 175}, 565),
           Date("Spouse", kSpousesBirth, {337, 370, 400}, 565)}};
}

}  // namespace scanned
