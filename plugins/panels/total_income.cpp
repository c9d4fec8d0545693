/*
 * Adds up the total income of the client and the spouse from the tables that the client's menu
 * marks as in use. Most sources go through the kSources table, which says what to sum and how to
 * treat it; foreign income, farm leases, manufacturers' dividends and maintenance need their own
 * sums and are added afterwards. Rows that kSources leaves out or counts as zero may be picked up
 * by those later sums, so the two sides must change together or income is counted twice or lost.
 * Rounding comes last.
 */
#include "common/exchange_rates.h"
#include "common/numbers.h"
#include "common/schema.h"
#include "facts/abroad.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/limits.h"
#include "facts/property.h"
#include "plugins/panels/figures.h"

namespace scanned {
namespace {

/// UK distributions count gross for the client, and without their credit for the spouse.
double UkDistribution(const Row& row) { return row.Number("GROSS") - (IsClients(row) ? 0 : row.Number("TAX_CREDIT")); }

/// But for dividends of manufacturers, which have a relief.
double IrishDistribution(const Row& row) {
  const QString type = row.Text("TYPE");
  if (type == "Other") return row.Number("GROSS_A") + row.Number("GROSS_B");
  // Without the "B" these rows give 0 here. ManufacturersDividends adds two of the manufacturing
  // types later, less their relief, so counting them here would double them.
  if (type == "Shannon" || type.startsWith("Manufacturing")) return row.Text("EXTYPE") == "B" ? row.Number("GROSS") : 0;
  return type == "Export Sales" || (type == "Patent Royalty" && IsTaxableDistribution(row)) ? row.Number("GROSS") : 0;
}

struct Source {
  const char* table;
  ::Amount amount;
  // Sterling sums are divided by the exchange rate, Benefit sums count only for a client with
  // employments, and AlwaysClients puts both people's amounts in the client's column.
  enum { Plain, Sterling, Benefit, AlwaysClients } kind = Plain;
};
// A row without a kind is Plain. Exempt farm leases are filtered out of PROPERTY here because
// TaxableLeases adds their excess over the limit.
const Source kSources[] = {
    {"TRADE", "ADJ_PROFIT"},
    {"P_UNTAX", "INCOME"},
    {"P_GB_NI", "STERLING", Source::Sterling},
    {"P_DISTRI", UkDistribution, Source::Sterling},
    {"P_TRADE", "TAXABLE", Source::Sterling},
    {"P_EMPLOY", "GROSS_INC", Source::Sterling},
    {"P_RENTIN", "TAXABLE", Source::Sterling},
    {"P_OTHERI", "GROSS_INC", Source::Sterling},
    {"P_ITI_IN", AmountIf("GROSS", std::not_fn(IsSpecialSavings))},
    {"P_DEVLND", "PROFIT"},
    {"P_INC_SE", "GROSS", Source::AlwaysClients},
    {"P_INC_AD", "GROSS"},
    {"P_INC_RE", "GROSS"},
    {"P_INDUC", AmountIf("AMOUNT", std::not_fn(IsOwnPatent))},
    {"P_PRO_IN", "GROSS"},
    {"EARNING", "GROSS"},
    {"PROPERTY", AmountIf("INCOME", std::not_fn(IsExemptFarmLease))},
    {"P_SALPEN", AmountIf("GROSS", IsScheduleEIncome)},
    {"P_CAR", "BIK", Source::Benefit},
    {"P_OTHER", "VALUE", Source::Benefit},
    {"P_PRE_LO", "BIK_AMT", Source::Benefit},
    {"P_ACCOM", "ACC_BIK", Source::Benefit},
    {"P_SHARES", "BIK_SHRS", Source::Benefit},
    {"P_MAN_CO", IrishDistribution},
};

/// A client with UK income has a rate on file afterwards, where the table lets itself be changed.
void RepairSterlingRate(const ClientYear& client) {
  // Only a std::runtime_error is swallowed; other exceptions still reach the caller.
  try {
    EnsureSterlingRow(client);
  } catch (const std::runtime_error&) {
    // The page counts at 1 all the same.
  }
}

/// The limit is that of each one's last lease.
Couple TaxableLeases(const Rows& properties, int yr1) {
  const Rows leases = RowsWith(properties, IsExemptFarmLease);
  Couple limit;
  // Each lease overwrites its owner's limit, so the order of the rows matters: limits of 4000 and
  // then 3000 leave 3000.
  for (const Row& lease : leases) (IsClients(lease) ? limit.self : limit.spouse) = FarmLeaseLimit(lease, yr1);
  // Income of 5000 against a limit of 3000 adds 2000; leases below the limit add nothing.
  return (SumByPerson(leases, "INCOME") - limit).AtLeast(0);
}

/// Half of them is exempt, up to a limit.
Couple ManufacturersDividends(const Rows& distributions, const char* type, double limit) {
  const auto isRelieved = [type](const Row& row) { return row.Text("TYPE") == type && row.Text("EXTYPE") != "B"; };
  const Couple gross = SumByPerson(distributions, AmountIf("GROSS", isRelieved));
  // The limit applies to each person. With a limit of 400, dividends of 1000 have half, 500, cut
  // to 400 and leave 600 taxable; dividends of 600 leave 300.
  return gross - (gross / 2).AtMost(limit);
}

}  // namespace

Couple TotalIncome(const PageRun& run) {
  const Row menu = run.client.FirstRow("MENU");
  const auto isMarked = [&](const QString& section) { return menu.Integer(section) != 0; };
  const auto rowsOf = [&](const char* table) {
    // A table counts only if all its menu columns are marked; otherwise it yields no rows and adds
    // nothing. A table without menu columns is read regardless.
    return std::ranges::all_of(Schema::MenuColumnsOf(table), isMarked) ? run.RowsOf(table) : Rows();
  };
  // This has to run before the rate is read on the next line, so that a newly added row can be
  // found.
  if (isMarked("CASE3_UK")) RepairSterlingRate(run.client);
  const double sterling = GetSterlingExchangeRate(run.client);
  // Any row of P_SALPEN will do, even one that IsScheduleEIncome keeps out of the sum.
  const bool isEmployed = !rowsOf("P_SALPEN").empty();

  Couple total;
  for (const Source& source : kSources) {
    if (source.kind == Source::Benefit && !isEmployed) continue;
    // The rate is in sterling for one unit of the home currency, hence the division: 800 at a rate
    // of 0.8 becomes 1000.
    const Couple sum =
        SumByPerson(rowsOf(source.table), source.amount) / (source.kind == Source::Sterling ? sterling : 1);
    total = total + (source.kind == Source::AlwaysClients ? Couple{sum.Both(), 0} : sum);
  }
  // Each kind of foreign income is converted row by row through AtCountryRate, not by one rate for
  // the whole sum as with sterling.
  for (const foreign_income::Kind& kind : foreign_income::kAll)
    total = total + SumByPerson(rowsOf(kind.table), AtCountryRate(run, kind.gross));

  const TLiaParaRec figures = run.Figures();
  total = total + TaxableLeases(rowsOf("PROPERTY"), run.client.Yr1()) +
          ManufacturersDividends(rowsOf("P_MAN_CO"), "Manufacturing - 1982 Prof. Shar.", figures.MAN_REL1) +
          ManufacturersDividends(rowsOf("P_MAN_CO"), "Manufacturing - Other", figures.MAN_REL2);
  // The spouse's maintenance counts only when the client pays or receives some.
  if (isMarked("CASE4") && (run.status.MAN_PAID != 0 || run.status.MAN_REC != 0))
    total = total + MaintenanceReceived(run.status, figures.STAND_RATE);
  // Rounding the finished totals instead of each source keeps small differences from adding up.
  return {RoundHalfUp(total.self, 2), RoundHalfUp(total.spouse, 2)};
}

}  // namespace scanned
