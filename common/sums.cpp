/*
 * Works out what rows amount to for one person of a couple. Two rules carry it: ShareOf weighs a
 * row for sums, while IsOf merely says whether it counts, in full. Rows are visited by index, and
 * filters are set through Filtered, which lifts them again when the function returns. The
 * functions that take a ClientYear open a query of their own and then use the same helpers. Null
 * rows behave like an empty list.
 */
#include "common/sums.h"

#include "common/exchange_rates.h"
#include "common/without_spouse.h"
#include "platform/tables/database.h"

namespace {

constexpr Who kSelf = "SELF", kSpouse = "SPOUSE", kBoth = "BOTH", kRelative = "RELATIVE", kJoint = "JOINT";

bool Belongs(const Row& row, const char* self) { return row.Text("SELF") == self; }
bool IsOneOfCouple(Who who) { return who == kSelf || who == kSpouse; }
bool IsOwn(Who who, const Row& row) { return IsOneOfCouple(who) && Belongs(row, who == kSelf ? "Self" : "Spouse"); }

/// How much of a row is the person's when a Joint row is halved.
double ShareOf(Who who, const Row& row) {
  // Has to come before the test for BOTH, which would otherwise take the row whole. Such a row of
  // 1000 gives 500 for SELF and for BOTH, and 0 for SPOUSE; a Joint row of 1000 gives 500, 1000
  // and 500.
  if (Belongs(row, kClientsHalf)) return who == kSelf || who == kBoth ? 0.5 : 0;
  if (who == kBoth) return 1;
  if (who == kRelative) return Belongs(row, "Relative");
  if (!IsOneOfCouple(who)) return 0;
  return IsOwn(who, row) ? 1 : Belongs(row, "Joint") ? 0.5 : 0;
}

/// Whether a row is the client's or the spouse's, Joint rows included; for anybody else every row is.
bool IsOf(Who who, const Row& row) {
  return !IsOneOfCouple(who) || IsOwn(who, row) || Belongs(row, "Joint") ||
         (who == kSelf && Belongs(row, kClientsHalf));
}

/// Goes through the rows without moving the cursor, on which a window may be standing.
template <class Visitor>
void ForEachRow(RowsRef rows, Visitor&& visit) {
  if (!rows) return;
  // The count is taken once, so a visitor must not add, delete or refilter rows.
  const int count = rows->RowCount();
  for (int i = 0; i < count; ++i) visit(rows->RowAt(i));
}

/// The rows that pass a filter, for as long as it lives; then the filter is gone and the cursor on the first row.
class Filtered {
 public:
  Filtered(RowsRef rows, const Condition& filter) : rows_(rows) {
    if (!rows_) return;
    rows_->SetFilter(filter.For(rows_->TheColumns()));
    rows_->SetFilter(QString());
    rows_->SetFiltered(true);
  }
  ~Filtered() {
    if (!rows_) return;
    rows_->SetFiltered(false);
    rows_->SetFilter(Condition::Test());
  }
  Filtered(const Filtered&) = delete;

 private:
  RowsRef rows_;
};

double SumShares(const Amount& amount, RowsRef rows, Who who) {
  double sum = 0;
  ForEachRow(rows, [&](const Row& row) {
    // The amount isn't worked out at all for rows of which the person has no share.
    if (const double share = ShareOf(who, row)) sum += amount(row) * share;
  });
  return sum;
}

int CountRows(RowsRef rows, Who who) {
  int count = 0;
  ForEachRow(rows, [&](const Row& row) { count += IsOf(who, row); });
  return count;
}

/// The column in the first row that is the person's.
QString FirstText(RowsRef rows, const QString& column, Who who) {
  for (int i = 0; rows && i < rows->RowCount(); ++i)
    if (const Row row = rows->RowAt(i); IsOf(who, row)) return row.Text(column);
  return {};
}

QString JoinTexts(const QString& column, RowsRef rows, Who who, const QString& separator) {
  QStringList texts;
  ForEachRow(rows, [&](const Row& row) {
    // IsOwn leaves out Joint rows, and for anyone but SELF and SPOUSE it gives an empty result.
    // Empty texts are kept, so "A", "" and "B" joined by "," become "A,,B".
    if (IsOwn(who, row)) texts << row.Text(column);
  });
  return texts.join(separator);
}

void MovePastLastRow(RowsRef rows) {
  if (!rows) return;
  rows->Last();
  rows->Next();
}

}  // namespace

// The lambda holds copies of both arguments, so the result may outlive them.
Amount AmountIf(const Amount& amount, const Condition::Test& counts) {
  return [=](const Row& row) { return counts(row) ? amount(row) : 0; };
}

double SumByOwner(const Amount& amount, RowsRef rows, Who who) {
  const double sum = SumShares(amount, rows, who);
  MovePastLastRow(rows);
  return sum;
}

// The filter object lives until the sum has been computed. It is also made for RELATIVE, so the
// rows end up unfiltered and on the first row in that case too.
double SumByOwnerFiltered(const Amount& amount, RowsRef rows, const Condition& filter, Who who) {
  const Filtered filtered(rows, filter);
  return who == kRelative ? 0 : SumShares(amount, rows, who);
}

double SumByOwnerAtExchangeRate(const Amount& amount, RowsRef rows, RowsRef rates, Who who, const Condition& filter) {
  if (!rates) return 0;
  QHash<QString, double> rateOf;
  ForEachRow(rates, [&](const Row& row) {
    const QString country = row.Text("COUNTRY");
    // The first rate listed for a country wins.
    if (!rateOf.contains(country)) rateOf.insert(country, row.Number("EXCHANGE"));
  });
  const auto converted = [&](const Row& row) {
    // value() gives 0 for an unlisted country, which NonZeroRateOrOne turns into 1. An amount of
    // 150 at a rate of 1.5 counts as 100, and as 50 for SELF when the row is Joint; the share is
    // applied after the conversion.
    return amount(row) / NonZeroRateOrOne(rateOf.value(row.Text("COUNTRY")));
  };
  return SumByOwnerFiltered(converted, rows, filter, who);
}

int CountByOwner(RowsRef rows, Who who) {
  if (!rows) return 0;
  rows->First();
  // Others must be turned away here, because IsOf accepts every row for them.
  return IsOneOfCouple(who) || who == kBoth ? CountRows(rows, who) : 0;
}

int CountByOwnerFiltered(RowsRef rows, Who who, const Condition& filter) {
  const Filtered filtered(rows, filter);
  // JOINT is counted separately below, since CountByOwner would give 0 for it.
  if (who != kJoint) return CountByOwner(rows, who);
  int count = 0;
  ForEachRow(rows, [&](const Row& row) { count += Belongs(row, "Joint"); });
  return count;
}

// BOTH lets every row through that passes the filter, those of a Relative included.
int CountFiltered(const Condition& filter, RowsRef rows) { return CountByOwnerFiltered(rows, "BOTH", filter); }

QString LookupFieldByFilter(RowsRef rows, const QString& column, const Condition& filter) {
  return LookupFieldByFilterAndOwner(rows, column, filter, "BOTH");
}

// The empty filter passes every row, but it still goes through Filtered, so a filter of the
// caller's is gone afterwards.
QString LookupFieldByOwner(Who who, RowsRef rows, const QString& column) {
  return LookupFieldByFilterAndOwner(rows, column, {}, who);
}

QString LookupFieldByFilterAndOwner(RowsRef rows, const QString& column, const Condition& filter, Who who) {
  const Filtered filtered(rows, filter);
  return FirstText(rows, column, who);
}

// Unlike the filtered version, leaves the filter alone and the cursor past the last row.
QString JoinFieldByOwner(const QString& column, RowsRef rows, Who who, const QString& separator) {
  const QString joined = JoinTexts(column, rows, who, separator);
  MovePastLastRow(rows);
  return joined;
}

QString JoinFieldByFilterAndOwner(const QString& column, RowsRef rows, const Condition& filter,
                                  const QString& separator, Who who) {
  const Filtered filtered(rows, filter);
  return JoinTexts(column, rows, who, separator);
}

double SumClientYear(const ClientYear& client, const QString& table, const Amount& amount, Who who) {
  const OrvoQueryPtr query = client.Open(table);
  double sum = 0;
  ForEachRow(query, [&](const Row& row) {
    // RELATIVE needs its own test, because IsOf would accept every row for it. A Joint row of 1000
    // adds 1000 for SELF and 1000 for SPOUSE, so the two results must not be added up to get the
    // couple's total.
    if (who == kRelative ? Belongs(row, "Relative") : IsOf(who, row)) sum += amount(row);
  });
  return sum;
}

int CountClientYearRows(const ClientYear& client, const QString& table, const Condition& filter, Who who) {
  const OrvoQueryPtr query = client.Open(table);
  // Declared after the query, so it is destroyed first and lifts the filter while the query still
  // exists.
  const Filtered filtered(query, filter);
  return CountRows(query, who);
}

QString SelectClientYearText(const ClientYear& client, const QString& table, const QString& column,
                             const Condition& filter) {
  return SelectClientYearTextByOwner(client, table, column, filter, "BOTH");
}

QString SelectClientYearTextByOwner(const ClientYear& client, const QString& table, const QString& column,
                                    const Condition& filter, Who who) {
  // The opened query is a temporary that lasts until the whole expression is done, long enough for
  // the look-up and for lifting the filter.
  return LookupFieldByFilterAndOwner(client.Open(table), column, filter, who);
}

double SelectFloatValue(const QString& table, const QString& column,
                        const std::vector<std::pair<QString, Value>>& values, const QString& database) {
  return OpenTableRows(table, values, database)->FieldByName(column).Number();
}
