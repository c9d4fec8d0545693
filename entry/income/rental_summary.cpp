/*
 * Works out a year's capital allowances and losses on rents for both spouses, from the properties,
 * last year's summary and the claims already in the row. UpdateFor does the arithmetic for one
 * person and never alters a claim; CutClaims lowers claims that exceed what is there. When
 * properties change, the refresh without arguments runs in a fixed order: release the brought
 * forward figures that the user left alone, calculate, cut, and calculate again. The check reports
 * overclaims instead of cutting them.
 */
#include "entry/income/rental_summary.h"

#include "common/numbers.h"
#include "common/session.h"
#include "common/sums.h"
#include "computation/rents.h"
#include "facts/property.h"
#include "platform/tables/database.h"

static void UpdateFor(Who who, Row& summary, RowSet& properties, const Row& lastYear, int yr1, bool wasCarried) {
  // Columns are addressed by suffix, so the same lines serve both people. The other's suffix is
  // needed for TTSP, the loss that one hands to the other.
  const QString person = who == "SPOUSE" ? "SP" : "", other = who == "SPOUSE" ? "" : "SP";
  const auto get = [&](const char* column) { return summary.Number(column + person); };
  const auto set = [&](const char* column, double amount) { summary.Set(column + person, RoundHalfUp(amount, 2)); };
  // From 2004 buildings that their owner occupies give no allowances here.
  const auto allowance = [yr1](const char* column) {
    return [=](const Row& property) {
      return yr1 >= 2004 && property.Text("INVESTOR") == "Owner" ? 0.0 : property.Number(column);
    };
  };
  const auto bringForward = [&](const char* column, double ofProperties, const char* closing) {
    // The properties' shares are left out only if last year's summary really has a closing figure;
    // without one they are all there is to go by.
    const bool areShares = wasCarried && !lastYear.IsEmpty(closing + person);
    // In pounds, when this is the first year of the euro. What was claimed in excess was never relieved.
    const double left = std::max(lastYear.Number(closing + person), 0.0);
    // With 500 left last year and 200 on the properties this gives 700, or 500 in a carried year.
    const double computed = (yr1 == 2001 ? ConvertPuntAmount(yr1, left) : left) + (areShares ? 0 : ofProperties);
    // The calculated figure is always kept beside the one in use. As long as the two agree,
    // FollowProperties can tell that the user has not changed it.
    summary.Set(column + person + "_2", RoundHalfUp(computed, 2));
    if (summary.IsEmpty(column + person)) set(column, computed);
  };

  // Each figure from here on is read back from the row by later ones, so the order matters: PY and
  // CY before EXCAP, EXCAP before EXCAP2, and that before CF.
  bringForward("PY", SumByOwner(allowance("EXCAP_PY"), properties, who), "CF");
  set("CY", SumByOwner(allowance("EXCAP_CY"), properties, who));
  // If EXCAP is 1,000, EXUSE 500 and EXOTH 100, EXCAP2 is 400; a BB of 100 and no NOT_CF then
  // leave a CF of 300.
  const double used = get("EXUSE") + get("EXOTH");
  set("EXCAP", get("CY") + get("PY"));
  set("C5TOT", used);
  set("CAPALL", used);
  set("EXCAP2", get("EXCAP") - used);
  set("CF", get("EXCAP2") - get("BB") - get("NOT_CF"));

  set("SUR", SumRentsAfterExemption(properties, who, yr1));
  // A loss of 200 on the rents joins 300 brought forward; after a CYC of 100 and a TTSP of 50, LCF
  // is 350. A profit adds nothing to TOTL, but what the other person hands over does.
  bringForward("LFWD", SumByOwner("LOSSES_FWD", properties, who), "LCF");
  set("TOTL", std::max(-SumCaseVRentalIncome(properties, who), 0.0) + summary.Number("TTSP" + other));
  set("LCF", get("LFWD") + get("TOTL") - get("CYC") - get("TTSP"));
  set("LOSS", get("CYC"));
}

void UpdateCaseVCapAllSummary(Row& summary, RowSet& properties, const Row& lastYear, int yr1, bool wasCarried) {
  // The order of the two doesn't matter: the transfer that each reads from the other is a claim,
  // which is not written here.
  for (const Who who : {"SELF", "SPOUSE"}) UpdateFor(who, summary, properties, lastYear, yr1, wasCarried);
}

std::optional<Fault> CheckCaseVCapAllSummary(const Row& summary) {
  if (summary.Number("CF") < 0)
    return Fault{"Cannot use more capital allowances than are available to claim (self).", "EXUSE"};
  if (summary.Number("CFSP") < 0)
    return Fault{"Cannot use more capital allowances than are available to claim (spouse).", "EXUSESP"};
  // Losses are tested only when some are claimed or transferred; the allowances above are tested
  // regardless.
  if (summary.Number("CYC") + summary.Number("TTSP") > 0 && summary.Number("LCF") < 0)
    return Fault{"Cannot use more losses than are available to claim (self).", "CYC"};
  if (summary.Number("CYCSP") + summary.Number("TTSPSP") > 0 && summary.Number("LCFSP") < 0)
    return Fault{"Cannot use more losses than are available to claim (spouse).", "CYCSP"};
  return {};
}

static const QString kBroughtForward[] = {"PY", "PYSP", "LFWD", "LFWDSP"};

static QString YearBefore() { return session.TaxYearTable[TTaxYearTable::kSelected - 1].TAX_YEAR; }
static bool WasCarried() { return session.TheClientYear().FirstRow("CARRY").Logical("STATUS"); }

/// It was archived, or stayed in the office when this one was taken along: what it left can't be worked out again.
static bool IsYearBeforeAway() {
  // Having been carried is not enough; the year before must also have no MENU row left.
  return WasCarried() && session.TheClientYear().InYear(YearBefore()).Open("MENU")->RecordCount() == 0;
}

/// What was brought forward follows the properties until the user puts it right.
static void FollowProperties(Row& summary) {
  if (IsYearBeforeAway()) return;
  // An emptied column is what makes the next calculation fill it again. A figure that differs from
  // its "_2" twin is the user's and stays.
  for (const QString& column : kBroughtForward)
    if (summary.Number(column) == summary.Number(column + "_2")) summary.Clear(column);
}

/// Each claim has what those before it leave. Against rents there can't be more than these, and without a property
/// there is none.
static void CutClaims(Row& summary, bool hasProperties) {
  // Lowers a claim but never raises it, and answers what remains of it so that the next limit can
  // build on that.
  const auto cut = [&](const QString& claim, double left) {
    const double limit = hasProperties ? std::max(left, 0.0) : 0;
    if (summary.Number(claim) > limit) summary.Set(claim, limit);
    return summary.Number(claim);
  };
  // If one person has 100 brought forward and a total of 200 but transfers 500, the transfer is
  // cut to 300 and the other's total falls by 200. That happens before the other's own transfer is
  // looked at.
  for (const auto& [sp, other] : {std::pair<QString, QString>("", "SP"), {"SP", ""}}) {
    const double transferred = summary.Number("TTSP" + sp);
    const double left = cut("TTSP" + sp, summary.Number("LFWD" + sp) + summary.Number("TOTL" + sp));
    summary.Set("TOTL" + other, summary.Number("TOTL" + other) - transferred + left);
  }
  for (const QString sp : {"", "SP"}) {
    double left = summary.Number("EXCAP" + sp);
    // With an EXCAP of 1,000 and rents of 600, an EXUSE of 800 becomes 600. That leaves 400 for
    // EXOTH, and BB gets at most what EXOTH leaves.
    left -= cut("EXUSE" + sp, std::min(left, summary.Number("SUR" + sp)));
    const double otherIncome = cut("EXOTH" + sp, left);
    cut("EXOTH" + sp + "R", otherIncome);
    cut("BB" + sp, left - otherIncome);
    cut("CYC" + sp, RentalLossOnFile(summary, sp == "SP" ? "SPOUSE" : "SELF"));
  }
}

void RefreshCaseVCapAllSummary(Row& summary) {
  const auto rowsOf = [](const QString& table, const QString& taxYear) {
    return session.TheClientYear().InYear(taxYear).Open(table);
  };
  const OrvoQueryPtr properties = rowsOf("PROPERTY", session.CurrentTaxYear);
  const OrvoQueryPtr before = rowsOf("C5CAPALL", YearBefore());
  // The earlier figures are kept, because the update overwrites the "_2" columns in any case.
  const Row known = summary;
  UpdateCaseVCapAllSummary(summary, properties->Rows(), before->Current(), session.CurrentYR1, WasCarried());
  if (!IsYearBeforeAway()) return;
  // Or what is brought forward would look like the user's own figure from now on.
  for (const QString& column : kBroughtForward)
    if (!known.IsEmpty(column + "_2")) summary.Set(column + "_2", known.Get(column + "_2"));
}

void RefreshCaseVCapAllSummary() {
  View summary(DatabaseAt(session.DBConnectStr), "C5CAPALL");
  summary.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
  summary.Open();
  // Counts the properties of both people, as one row holds the summary for the two.
  const bool hasProperties = CountClientYearRows(session.TheClientYear(), "PROPERTY", {}, "BOTH") > 0;
  summary.Edit();
  // Must precede the calculation, which fills brought forward columns only while they are empty.
  FollowProperties(summary.Buffer());
  // Gives CutClaims up to date limits; the second run below brings the closing figures into line
  // with the claims that were cut.
  RefreshCaseVCapAllSummary(summary.Buffer());
  CutClaims(summary.Buffer(), hasProperties);
  RefreshCaseVCapAllSummary(summary.Buffer());
  const auto isLeft = [&](const QString& column) { return summary.Number(column) != 0; };
  // Without properties the row is kept only if one of the brought forward figures isn't zero, so
  // that a later year still finds it.
  if (hasProperties || std::ranges::any_of(kBroughtForward, isLeft))
    summary.Post();
  else
    summary.Delete();
}
