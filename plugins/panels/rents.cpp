/*
 * Works out the rents, capital allowances and losses of the client and the spouse. When the
 * summary row of C5CAPALL holds rental claims, the figures come from it; otherwise they are built
 * from the rows of PROPERTY. FillRents and FillRentalAllowances make that choice separately but
 * with the same test, HasRentalClaims, and they must keep agreeing, or the two panels would show
 * figures from different sources. Net rents from the properties go through one of two splits
 * between the couple, by column or by person.
 */
#include "computation/rents.h"
#include "facts/limits.h"
#include "facts/property.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kForward[] = "QRLabelSection5CapAllFWDSelf QRLabelSection5CapAllFWDSpouse";
constexpr char kOfYear[] = "QRLabelSection5CapAllYearSelf QRLabelSection5CapAllYearSpouse";
constexpr char kLosses[] = "QRLabellossesFwdSelf QRLabellossesFwdSpouse";
constexpr char kClientSetsOff[] = "QRImageCapAllAgainstOtherIncomeYesSelf QRImageCapAllAgainstOtherIncomeNoSelf";
constexpr char kSpouseSetsOff[] = "QRImageCapAllAgainstOtherIncomeYesSpouse QRImageCapAllAgainstOtherIncomeNoSpouse";

// Nothing is computed for fees here; the boxes are only emptied.
void FillFees(PageRun& run) { run.Clear("D8_F8_S D8_F8_SP"); }

/// Joint rents stand wholly in one column.
Couple RentsByColumn(const Rows& properties, int yr1) {
  // A person's leases together have the largest of their limits.
  const Rows leases = RowsWith(properties, [](const Row& row) { return IsYes(row, "FL_EXEM"); });
  Couple limit;
  for (const Row& lease : leases) {
    // The reference picks the limit of the lease's owner, so the next line raises only that
    // person's limit. Leases with limits of 2000 and 4000 give 4000, not 6000.
    double& own = IsClients(lease) ? limit.self : limit.spouse;
    own = std::max(own, FarmLeaseLimit(lease, yr1));
  }
  // A loss on the leases counts as zero here, so nothing is taken out as exempt and the whole loss
  // stays in the rents.
  const Couple fromLeases = SumByPerson(leases, "INCOME").AtLeast(0);
  // The leases are taken out and only their excess over the limit is put back. With rents of
  // 10000, of which 6000 from leases, and a limit of 4000, the result is 10000 - 6000 + 2000 =
  // 6000.
  return SumByPerson(properties, "INCOME") - fromLeases + (fromLeases - limit).AtLeast(0);
}

/// Joint rents are halved. Rooms in the home aren't among them.
Couple RentsByPerson(const ClientYear& client) {
  const OrvoQueryPtr properties = client.Open("PROPERTY");
  return {SumRentsAfterExemption(properties, "SELF", client.Yr1()),
          SumRentsAfterExemption(properties, "SPOUSE", client.Yr1())};
}

/// From the claims in the properties' own rows, where tables of older releases have them. A person's loss must find
/// their half of joint rents.
Couple NetIncomeOfProperties(const ClientYear& client, const Rows& properties) {
  const auto isLoss = [](const Row& property) { return property.Number("INCOME") < 0; };
  // The split by person needs at least one loss, and every property must be taxable rent. One
  // property that isn't sends all of them through RentsByColumn. With no properties any_of is
  // false, so that path is taken too.
  const bool isByPerson = std::ranges::any_of(properties, isLoss) && std::ranges::all_of(properties, IsTaxableRent);
  const Couple rents = isByPerson ? RentsByPerson(client) : RentsByColumn(properties, client.Yr1());
  // The year's claims are taken off after the split, whichever way it was made, so the result can
  // be negative.
  return rents - SumByPerson(properties, "CY_CLAIM");
}

Couple OfSummary(const Row& summary, const QString& column) {
  // The spouse's column has the client's name with "SP" added, as in CAPALL and CAPALLSP.
  return {summary.Number(column), summary.Number(column + "SP")};
}

Couple NetIncomeOfSummary(const Row& summary) {
  const Couple rents = OfSummary(summary, "SUR");
  return rents -
         Couple{RentalLossAllowed(summary, "SELF", rents.self), RentalLossAllowed(summary, "SPOUSE", rents.spouse)};
}

void FillRents(PageRun& run) {
  const Rows properties = run.RowsOf("PROPERTY");
  run.List({{"LOCN_PROP PROP_TYPE ACERAGE"}, "See attached Schedule 11.2a", Schedule::LandProperty}, properties,
           [](const Row& row) {
             // Acreage is shown for land only; for other property an empty value keeps the third
             // place of the line filled, which the three boxes need.
             return Values{Joined(row, "AD1 AD2 AD3"), row.Get("TYPE"), IsLand(row) ? row.Get("ACERAGE") : Value()};
           });

  const Row summary = run.client.FirstRow("C5CAPALL");
  // One flag rules both figures, so that net income and allowances come from the same source.
  const bool inSummary = HasRentalClaims(summary);
  const Couple net = inSummary ? NetIncomeOfSummary(summary) : NetIncomeOfProperties(run.client, properties);
  const Couple allowances =
      inSummary ? OfSummary(summary, "CAPALL")
                : SumByPerson(properties, "EXCAP_USE", Owner::AnyCase) + SumByPerson(properties, "EXCAP_OTH");
  // Negative amounts show as zero: a net of -800 becomes 0 for that person and doesn't reduce the
  // other's figure.
  run.Set("D7_F7_S D7_F7_SP", net.AtLeast(0));
  run.Set("T7_S7_S T7_S7_SP", allowances.AtLeast(0));
}

void FillRentalAllowances(PageRun& run) {
  const Row summary = run.client.FirstRow("C5CAPALL");
  // Takes two column names because the summary and the properties call the same claim differently.
  // The summary needs only the client's column; OfSummary finds the spouse's.
  const auto claimed = [&](const char* inSummary, const char* inProperties) {
    return HasRentalClaims(summary) ? OfSummary(summary, inSummary) : run.Sum("PROPERTY", inProperties);
  };
  const auto show = [&](const char* labels, Couple amounts) {
    // Zero and negative amounts both show as "none".
    const auto shown = [](double amount) { return amount > 0 ? Value(amount) : Value("none"); };
    run.MarkEach(labels, {shown(amounts.self), shown(amounts.spouse)});
  };
  show(kForward, claimed("PY", "EXCAP_PY"));
  show(kOfYear, claimed("CY", "EXCAP_CY"));
  show(kLosses, claimed("LFWD", "LOSSES_FWD"));
  const Couple setOff = claimed("EXOTH", "EXCAP_OTH");
  // The answer is Yes only for an amount above zero, and each person has a separate pair of boxes.
  run.MarkYesNo(kClientSetsOff, setOff.self > 0);
  run.MarkYesNo(kSpouseSetsOff, setOff.spouse > 0);
}

}  // namespace

Panel Fees() {
  return {"4. Fees and commissions", FillFees, {Amounts("Amount of the year", "D8_F8_S D8_F8_SP", {570, 658}, 132)}};
}

Panel Rents() {
  return {"5. Rents and other income from land and property in the State",
          FillRents,
          {Text("Location", "LOCN_PROP", 202, 196, 350), Text("Type of property", "PROP_TYPE", 202, 247, 220),
           Text("Acreage of land", "ACERAGE", 204, 267, 60), Amounts("Net income", "D7_F7_S D7_F7_SP", {577, 666}, 300),
           Amounts("Capital allowances used", "T7_S7_S T7_S7_SP", {577, 666}, 320)}};
}

Panel RentalAllowances() {
  // The panel has no title of its own.
  return {{},
          FillRentalAllowances,
          {Texts("Capital allowances brought forward", kForward, {352, 456}, 218, 49),
           Texts("Capital allowances of the year", kOfYear, {352, 456}, 234, 49),
           YesNo("Excess allowances set against other income", kClientSetsOff, {363, 398}, 284),
           YesNo("", kSpouseSetsOff, {467, 501}, {287, 286}),
           Texts("Losses brought forward", kLosses, {352, 456}, {305, 306}, 49)}};
}

}  // namespace scanned
