/*
 * Lays out, adds up and fills rows that have one distribution or up to four numbered ones.
 * DividendEntry::Changed is where control comes together: it moves amounts when the tick changes,
 * works the net out again for a new number of shares, and looks dividends up for a new company or
 * type. While it fills a row, isFilling_ is set, so that its own writes don't start another
 * lookup.
 */
#include "entry/distributions.h"

#include "common/numbers.h"
#include "entry/dividends.h"

static const char* const kNumbers[] = {"1", "2", "3", "4"};

Field DistributionLines(const FieldList& lines, const QStringList& sums) {
  QStringList titles;
  for (const Field& line : lines) titles << line.caption;
  FieldList table;
  for (const char* number : kNumbers) {
    FieldList cells = lines;
    for (Field& cell : cells) cell.column += number;
    // The digit at the end of the name is how Clicked knows which distribution to empty.
    cells.push_back(fields::Button(QString("Delete") + number, "Delete"));
    table.push_back(fields::Line(QString(number) + ":", cells));
  }
  FieldList cells;
  for (const QString& sum : sums) cells.push_back(fields::Edit(sum).ReadOnly());
  if (!cells.empty()) table.push_back(fields::Line("Totals:", cells));
  return fields::Table(titles, table);
}

double SumOfDistributions(const Row& row, const QString& line) {
  double sum = 0;
  for (const char* number : kNumbers) sum += row.Number(line + number);
  return sum;
}

void EmptyDistribution(Row& row, const FieldList& lines, const QString& number) {
  for (const Field& line : lines) row.Clear(line.column + number);
}

void FollowTick(Row& row, bool hasSeveral, const QString& amount, const ColumnPairs& addedUp,
                const ColumnPairs& others) {
  const Row before = row;  // its totals follow the lines
  for (const char* number : {"2", "3", "4"}) {
    const int other = before.TheColumns()->Find(amount + number);  // some have two lines only
    if (other >= 0 && before.Get(other).Number() != 0) return;
  }
  // `amount` has to be among the second names in `addedUp`, since the result of the search is used
  // directly. For NETT the pair is the row's NETT with the line's NETT1.
  const QString own = std::ranges::find(addedUp, amount, &std::pair<QString, QString>::second)->first;
  const double first = before.Number(amount + "1");
  // Rounding keeps tiny differences between a sum and its only line from counting as a second
  // amount.
  const bool isFirst = first != 0 && RoundToCents(before.Number(own)) == RoundToCents(first);
  if (before.IsEmpty(own) || (!hasSeveral && !isFirst)) return;
  // Setting the tick copies NETT 80 and DATE to NETT1 and DIV1. Taking it away copies DIV1 back to
  // DATE, provided that NETT1 still equals NETT; the totals themselves are already right and are
  // left alone.
  const auto take = [&](const ColumnPairs& columns) {
    for (const auto& [column, line] : columns) {
      const Value value = before.Get(hasSeveral ? column : line + "1");
      const bool canLack = line == "DIV" || line == "NO_SHARES";
      if (canLack ? value.Logical() : hasSeveral || !value.IsEmpty()) row.Set(hasSeveral ? line + "1" : column, value);
    }
  };
  if (hasSeveral) take(addedUp);
  take(others);
}

void DividendEntry::FormCreate() {
  TfrmDataEntry::FormCreate();
  SetItems(columns_.company, CompanyNames());
}

void DividendEntry::Entered(const QString& column) {
  if (column == "SHARETYPE") SetItems(column, ShareTypes(tbl1.Get(columns_.company).Text()));
  if (column == columns_.net && tbl1.Get("DIV").Text() == "Y") OpenPanel(columns_.panel);
}

void DividendEntry::Clicked(const QString& button) {
  // Emptying a line also clears its number of shares. Taken as a change by the user, that would
  // look the dividend up and fill the line again.
  const QScopedValueRollback filling(isFilling_, true);
  if (tbl1.IsChanging()) EmptyDistribution(tbl1.Buffer(), columns_.lines, button.right(1));
}

void DividendEntry::Changed(const QString& column, Row& row) {
  if (isFilling_) return;
  if (column == "NO_SHARES") return RefillNet(row);
  if (column == "DIV") {
    const QScopedValueRollback filling(isFilling_, true);
    FollowTick(row, row.Text("DIV") == "Y", columns_.net, {{columns_.net, columns_.net}, {"TAX_CREDIT", "TAX"}},
               {{columns_.date, "DIV"}, {"NO_SHARES", "NO_SHARES"}});
  }
  // The company's name can be put right without losing the amounts that were typed.
  const bool isNewCompany = column == columns_.company && row.Number(columns_.net) == 0;
  // NO_SHARES itself was dealt with above, so this is about NO_SHARES1 to NO_SHARES4.
  const bool isNumberOfShares = column.startsWith("NO_SHARES") && IsOfDistribution(column);
  if (!isNewCompany && !isNumberOfShares && column != "SHARETYPE") return;
  const std::vector<Row> dividends = DividendsOn(row.Text(columns_.company), row.Text("SHARETYPE"));
  const QScopedValueRollback filling(isFilling_, true);
  if (isNumberOfShares) {
    const size_t number = column.right(1).toUInt();
    // The digit is the dividend's place in the list, from 1. When there are fewer dividends, the
    // line keeps what was typed.
    if (number <= dividends.size()) Fill(row, dividends[number - 1], column.right(1));
  } else if (dividends.size() == 1) {
    row.Set("DIV", "N");
    Fill(row, dividends[0], {});
  } else if (!dividends.empty()) {
    row.Set("DIV", "Y");
    // With three dividends the first three lines are filled and the fourth is emptied, or it would
    // keep an amount of the former company.
    for (size_t i = 0; i < std::size(kNumbers); ++i) {
      if (i < dividends.size())
        Fill(row, dividends[i], kNumbers[i]);
      else
        EmptyDistribution(row, columns_.lines, kNumbers[i]);
    }
  }
}

void DividendEntry::RefillNet(Row& row) {
  const double shares = row.Number("NO_SHARES");
  if (row.Text("DIV") == "Y" || shares <= 0) return;
  const std::vector<Row> dividends = DividendsOn(row.Text(columns_.company), row.Text("SHARETYPE"));
  for (const Row& dividend : dividends) {
    // A single dividend applies whatever the date. Among several the date has to match, otherwise
    // the net stays as it is.
    if (dividends.size() == 1 || dividend.Date("DIVDATE") == row.Date(columns_.date))
      return row.Set(columns_.net, NetOf(dividend, shares));
  }
}

void DividendEntry::Fill(Row& row, const Row& dividend, const QString& number) {
  // Without a number of shares the dividend counts for one share. An empty `number` means the only
  // distribution, so the columns have no digit.
  const double shares = std::max(1.0, row.Number("NO_SHARES" + number));
  // DIV1 to DIV4 hold dates, although DIV without a digit is the tick.
  row.Set(number.isEmpty() ? columns_.date : "DIV" + number, dividend.Date("DIVDATE"));
  row.Set("NO_SHARES" + number, shares);
  row.Set(columns_.net + number, NetOf(dividend, shares));
}
