#include "common/sums.h"

#include "common/exchange_rates.h"
#include "common/without_spouse.h"
#include "platform/tables/database.h"

namespace {

enum class Owner { Self, Spouse, Both, Relative, Joint, Nobody };

Owner OwnerOf(const QString& who) {
  static const QHash<QString, Owner> kOwners = {{"SELF", Owner::Self},
                                                {"SPOUSE", Owner::Spouse},
                                                {"BOTH", Owner::Both},
                                                {"RELATIVE", Owner::Relative},
                                                {"JOINT", Owner::Joint}};
  return kOwners.value(who.toUpper(), Owner::Nobody);
}

bool Belongs(const Row& row, const char* self) { return row.Text("SELF") == self; }

/// How much of a row is the person's when a Joint row is halved.
double ShareOf(Owner who, const Row& row) {
  if (Belongs(row, kClientsHalf)) return who == Owner::Self || who == Owner::Both ? 0.5 : 0;
  if (who == Owner::Both) return 1;
  if (who == Owner::Relative) return Belongs(row, "Relative");
  if (who != Owner::Self && who != Owner::Spouse) return 0;
  return Belongs(row, who == Owner::Self ? "Self" : "Spouse") ? 1 : Belongs(row, "Joint") ? 0.5 : 0;
}

/// Whether a row is the client's or the spouse's, Joint rows included; for anybody else every row is.
bool IsOf(Owner who, const Row& row) {
  if (who != Owner::Self && who != Owner::Spouse) return true;
  return Belongs(row, who == Owner::Self ? "Self" : "Spouse") || Belongs(row, "Joint") ||
         (who == Owner::Self && Belongs(row, kClientsHalf));
}

/// Goes through the rows without moving the cursor, on which a window may be standing.
template <class Visitor>
void ForEachRow(RowsRef rows, Visitor&& visit) {
  if (!rows) return;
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

double SumShares(const Amount& amount, RowsRef rows, Owner who) {
  double sum = 0;
  ForEachRow(rows, [&](const Row& row) {
    if (const double share = ShareOf(who, row)) sum += amount(row) * share;
  });
  return sum;
}

int CountRows(RowsRef rows, Owner who) {
  int count = 0;
  ForEachRow(rows, [&](const Row& row) { count += IsOf(who, row); });
  return count;
}

/// The column in the first row that is the person's.
QString FirstText(RowsRef rows, const QString& column, Owner who) {
  for (int i = 0; rows && i < rows->RowCount(); ++i)
    if (const Row row = rows->RowAt(i); IsOf(who, row)) return row.Text(column);
  return {};
}

QString JoinTexts(const QString& column, RowsRef rows, const QString& who, const QString& separator) {
  const Owner owner = OwnerOf(who);
  QStringList texts;
  ForEachRow(rows, [&](const Row& row) {
    if ((owner == Owner::Self && Belongs(row, "Self")) || (owner == Owner::Spouse && Belongs(row, "Spouse")))
      texts << row.Text(column);
  });
  return texts.join(separator);
}

void MovePastLastRow(RowsRef rows) {
  if (!rows) return;
  rows->Last();
  rows->Next();
}

}  // namespace

Amount AmountIf(const Amount& amount, const Condition::Test& counts) {
  return [=](const Row& row) { return counts(row) ? amount(row) : 0; };
}

double SumByOwner(const Amount& amount, RowsRef rows, const QString& who) {
  const double sum = SumShares(amount, rows, OwnerOf(who));
  MovePastLastRow(rows);
  return sum;
}

double SumByOwnerFiltered(const Amount& amount, RowsRef rows, const Condition& filter, const QString& who) {
  const Filtered filtered(rows, filter);
  const Owner owner = OwnerOf(who);
  return owner == Owner::Relative ? 0 : SumShares(amount, rows, owner);
}

double SumByOwnerAtExchangeRate(const Amount& amount, RowsRef rows, RowsRef rates, const QString& who,
                                const Condition& filter) {
  if (!rates) return 0;
  QHash<QString, double> rateOf;
  ForEachRow(rates, [&](const Row& row) {
    const QString country = row.Text("COUNTRY");
    if (!rateOf.contains(country)) rateOf.insert(country, row.Number("EXCHANGE"));
  });
  const auto converted = [&](const Row& row) {
    return amount(row) / NonZeroRateOrOne(rateOf.value(row.Text("COUNTRY")));
  };
  return SumByOwnerFiltered(converted, rows, filter, who);
}

int CountByOwner(RowsRef rows, const QString& who) {
  if (!rows) return 0;
  rows->First();
  const Owner owner = OwnerOf(who);
  return owner == Owner::Self || owner == Owner::Spouse || owner == Owner::Both ? CountRows(rows, owner) : 0;
}

int CountByOwnerFiltered(RowsRef rows, const QString& who, const Condition& filter) {
  const Filtered filtered(rows, filter);
  if (OwnerOf(who) != Owner::Joint) return CountByOwner(rows, who);
  int count = 0;
  ForEachRow(rows, [&](const Row& row) { count += Belongs(row, "Joint"); });
  return count;
}

int CountFiltered(const Condition& filter, RowsRef rows) { return CountByOwnerFiltered(rows, "BOTH", filter); }

QString LookupFieldByFilter(RowsRef rows, const QString& column, const Condition& filter) {
  return LookupFieldByFilterAndOwner(rows, column, filter, "BOTH");
}

QString LookupFieldByOwner(const QString& who, RowsRef rows, const QString& column) {
  return LookupFieldByFilterAndOwner(rows, column, {}, who);
}

QString LookupFieldByFilterAndOwner(RowsRef rows, const QString& column, const Condition& filter, const QString& who) {
  const Filtered filtered(rows, filter);
  return FirstText(rows, column, OwnerOf(who));
}

QString JoinFieldByOwner(const QString& column, RowsRef rows, const QString& who, const QString& separator) {
  const QString joined = JoinTexts(column, rows, who, separator);
  MovePastLastRow(rows);
  return joined;
}

QString JoinFieldByFilterAndOwner(const QString& column, RowsRef rows, const Condition& filter,
                                  const QString& separator, const QString& who) {
  const Filtered filtered(rows, filter);
  return JoinTexts(column, rows, who, separator);
}

double SumClientYear(const ClientYear& client, const QString& table, const Amount& amount, const QString& who) {
  const OrvoQueryPtr query = client.Open(table);
  const Owner owner = OwnerOf(who);
  double sum = 0;
  ForEachRow(query, [&](const Row& row) {
    if (owner == Owner::Relative ? Belongs(row, "Relative") : IsOf(owner, row)) sum += amount(row);
  });
  return sum;
}

int CountClientYearRows(const ClientYear& client, const QString& table, const Condition& filter, const QString& who) {
  const OrvoQueryPtr query = client.Open(table);
  const Filtered filtered(query, filter);
  return CountRows(query, OwnerOf(who));
}

QString SelectClientYearText(const ClientYear& client, const QString& table, const QString& column,
                             const Condition& filter) {
  return SelectClientYearTextByOwner(client, table, column, filter, "BOTH");
}

QString SelectClientYearTextByOwner(const ClientYear& client, const QString& table, const QString& column,
                                    const Condition& filter, const QString& who) {
  return LookupFieldByFilterAndOwner(client.Open(table), column, filter, who);
}

double SelectFloatValue(const QString& table, const QString& column,
                        const std::vector<std::pair<QString, Value>>& values, const QString& database) {
  return OpenTableRows(table, values, database)->FieldByName(column).Number();
}
