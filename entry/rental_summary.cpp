/*
 * Works out a client's yearly summary of rents, capital allowances and losses, kept in C5CAPALL.
 * The refresh functions fetch this year's properties and last year's summary and pass them to
 * UpdateCaseVCapAllSummary, which runs UpdateFor for the client and for the spouse. UpdateFor
 * writes columns that its later steps read back, so its order matters. The check looks only at the
 * allowances carried forward, so it needs a summary that has been worked out first.
 */
#include "entry/rental_summary.h"

#include "common/session.h"
#include "common/sums.h"
#include "platform/tables/database.h"

double SumCaseVRentalIncome(RowSet& properties, const QString& who) {
  const auto income = [](const Row& property) {
    const QString type = property.Text("TYPE");
    // Rent a room income drops out unless NOTROOM is ticked; the early retirement scheme drops out
    // in any case.
    const bool isExempt =
        type == "Early Farm Retirement Scheme" || (type == "Rent A Room Relief" && !property.Logical("NOTROOM"));
    return isExempt ? 0.0 : property.Number("INCOME");
  };
  const double sum = SumByOwner(income, properties, who);
  // Leaves the rows at the first one for the next reader, wherever the sum has left them.
  properties.First();
  return sum;
}

/// The yearly exemption by the date and the term of the lease; the largest that applies counts.
static double FarmLandLimit(QDate leased, const QString& term, int yr1) {
  // Both dates of a range are included, and an empty term fits every lease. A lease of May 1997
  // for "Over 7" gets 6000 punts, converted for the year; one of June 1990 falls between the
  // ranges.
  static const struct {
    QDate from, to;
    const char* term;
    double limit;
    bool isPunts;
  } kLimits[] = {
      {{1987, 1, 20}, {1987, 12, 31}, "", 2800, true},        {{1991, 1, 30}, {1996, 1, 22}, "5 - 7", 3000, true},
      {{1991, 1, 30}, {1996, 1, 22}, "Over 7", 4000, true},   {{1996, 1, 23}, {2003, 12, 31}, "5 - 7", 4000, true},
      {{1996, 1, 23}, {2003, 12, 31}, "Over 7", 6000, true},  {{2004, 1, 1}, {2005, 12, 31}, "5 - 7", 7500, false},
      {{2004, 1, 1}, {2005, 12, 31}, "Over 7", 10000, false}, {{2006, 1, 1}, {9999, 12, 31}, "5 - 7", 12000, false},
      {{2006, 1, 1}, {9999, 12, 31}, "Over 7", 15000, false},
  };
  // The basic limit holds when no range fits. An invalid QDate sorts before every valid one, so a
  // lease without a valid date ends up here too.
  double largest = ConvertPuntLimit(yr1, 2000);
  for (const auto& [from, to, ofTerm, limit, isPunts] : kLimits) {
    if (leased < from || leased > to || (*ofTerm && term != ofTerm)) continue;
    largest = std::max(largest, isPunts ? ConvertPuntLimit(yr1, limit) : limit);
  }
  return largest;
}

double SumFarmLandExemption(RowSet& properties, const QString& who, int yr1) {
  double sum = 0;
  for (int i = 0; i < properties.RowCount(); ++i) {
    const Row property = properties.RowAt(i);
    // The owner must match `who` exactly, which leaves out jointly owned land. Only the column is
    // put in upper case, so `who` has to be so already.
    if (property.Text("SELF").toUpper() != who || property.Text("FL_EXEM") != "Y") continue;
    // The limit applies to each property by itself: an income of 9,000 under a limit of 7,500 adds
    // 7,500.
    sum +=
        std::min(property.Number("INCOME"), FarmLandLimit(property.Date("FL_LEASE"), property.Text("FL_LDESC"), yr1));
  }
  return sum;
}

static void UpdateFor(const QString& who, Row& summary, RowSet& properties, const Row& lastYear, int yr1) {
  // The suffix picks the person's columns: "CF" is CF for the client and CFSP for the spouse.
  const QString person = who == "SPOUSE" ? "SP" : "", other = who == "SPOUSE" ? "" : "SP";
  const auto get = [&](const char* column) { return summary.Number(column + person); };
  // Amounts are rounded before they are stored, so the steps that read them back go on with the
  // rounded figures.
  const auto set = [&](const char* column, double amount) { summary.Set(column + person, RoundHalfUp(amount, 2)); };
  // From 2004 buildings that their owner occupies give no allowances here.
  const auto allowance = [yr1](const char* column) {
    return [=](const Row& property) {
      return yr1 >= 2004 && property.Text("INVESTOR") == "Owner" ? 0.0 : property.Number(column);
    };
  };
  // The column with _2 takes the computed figure each time, the plain one only while it is empty.
  // If 500 is computed and the user has put in 450, PY_2 gets 500, PY stays 450 and the sums below
  // use 450.
  const auto bringForward = [&](const char* column, double computed) {
    summary.Set(column + person + "_2", RoundHalfUp(computed, 2));
    if (summary.IsEmpty(column + person)) set(column, computed);
  };

  bringForward("PY", SumByOwner(allowance("EXCAP_PY"), properties, who) + lastYear.Number("CF" + person));
  set("CY", SumByOwner(allowance("EXCAP_CY"), properties, who));
  // With 300 for this year, 200 brought forward and 400 used, EXCAP is 500 and EXCAP2 is 100; CF
  // is that less BB and NOT_CF. Using 600 makes CF negative, which the check reports.
  const double used = get("EXUSE") + get("EXOTH");
  set("EXCAP", get("CY") + get("PY"));
  set("C5TOT", used);
  set("CAPALL", used);
  set("EXCAP2", get("EXCAP") - used);
  set("CF", get("EXCAP2") - get("BB") - get("NOT_CF"));

  // One figure feeds both sides: a net of -800 gives a SUR of 0 and adds 800 to TOTL.
  const double net = SumCaseVRentalIncome(properties, who) - SumFarmLandExemption(properties, who, yr1);
  set("SUR", std::max(net, 0.0));
  // TTSP leaves the losses of the person who has it and joins the other's TOTL. With 200 brought
  // forward, a TOTL of 800, a CYC of 150 and a TTSP of 100, LCF is 750.
  bringForward("LFWD", SumByOwner("LOSSES_FWD", properties, who) + lastYear.Number("LCF" + person));
  set("TOTL", std::max(-net, 0.0) + summary.Number("TTSP" + other));
  set("LCF", get("LFWD") + get("TOTL") - get("CYC") - get("TTSP"));
  set("LOSS", get("CYC"));
}

void UpdateCaseVCapAllSummary(Row& summary, RowSet& properties, const Row& lastYear, int yr1) {
  // Of the other person's columns only TTSP is read, and UpdateFor never writes it, so neither
  // pass depends on the other.
  for (const char* who : {"SELF", "SPOUSE"}) UpdateFor(who, summary, properties, lastYear, yr1);
}

std::optional<Fault> CheckCaseVCapAllSummary(const Row& summary) {
  // The fault shows up in CF but points to EXUSE, one of the amounts used that bring it down.
  if (summary.Number("CF") < 0)
    return Fault{"Cannot use more capital allowances than are available to claim (self).", "EXUSE"};
  if (summary.Number("CFSP") < 0)
    return Fault{"Cannot use more capital allowances than are available to claim (spouse).", "EXUSESP"};
  return {};
}

void RefreshCaseVCapAllSummary(Row& summary) {
  const auto rowsOf = [](const QString& table, const QString& taxYear) {
    return OpenClientYearQuery(table, session.CurrentRefNo, false, session.DBConnectStr, taxYear);
  };
  const OrvoQueryPtr properties = rowsOf("PROPERTY", session.CurrentTaxYear);
  // The entry before the selected one in the table of tax years supplies the figures brought
  // forward.
  const OrvoQueryPtr before = rowsOf("C5CAPALL", session.TaxYearTable[TTaxYearTable::kSelected - 1].TAX_YEAR);
  UpdateCaseVCapAllSummary(summary, properties->Rows(), before->Current(), session.CurrentYR1);
}

void RefreshCaseVCapAllSummary() {
  View summary(DatabaseAt(session.DBConnectStr), "C5CAPALL");
  // The view is narrowed to the client and year before it opens, so the edit below falls on that
  // summary.
  summary.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
  summary.Open();
  summary.Edit();
  RefreshCaseVCapAllSummary(summary.Buffer());
  summary.Post();
}
