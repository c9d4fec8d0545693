/*
 * Turns the accounts behind a column of trades into boxes of a return. AccountsText and
 * SumAccounts reduce several accounts to one text or one sum, HasFiguresHere decides by their type
 * whether figures are shown, and AccountsBox puts such a check in front of the text of a box.
 */
#include "returnforms/form11/accounts_boxes.h"

#include "common/formats.h"

QString AccountsText(const TradeColumn& column, const char* name) {
  if (column.accounts.empty()) return "";
  const QString text = column.accounts.front().Text(name);
  const auto agrees = [&](const Row& accounts) { return accounts.Text(name) == text; };
  return std::all_of(column.accounts.begin(), column.accounts.end(), agrees) ? text : "";
}

double SumAccounts(const TradeColumn& column, const char* name) {
  double sum = 0;
  for (const Row& accounts : column.accounts) sum += accounts.Number(name);
  return sum;
}

bool HasFiguresHere(const TradeColumn& column) {
  // Accounts of different types have no common type, so their figures are shown.
  const QString type = AccountsText(column, "TYPE");
  if (type == kOnPaperByPartnership) return column.First().Logical("TRADE");
  return type != kWithEarlierReturn && type != kOnPaperForTurnover;
}

Box AccountsBox(const char* caption, const char* fields, Fmt format, const ColumnText& text,
                bool (*hasFigures)(const TradeColumn&)) {
  return ColumnBox(caption, fields, format, [=](const TradeColumn& column) -> std::optional<QString> {
    // The last column gets its text even when it has no accounts.
    if (column.accounts.empty() && !column.isLast) return {};
    return hasFigures(column) ? text(column) : "";
  });
}

Box SignedSizeBox(const char* caption, const char* fields, const char* name, bool (*hasFigures)(const TradeColumn&)) {
  const auto size = [name](const TradeColumn& column) {
    // Added before the sign is dropped: -300 and 100 show 200, and SignBox, which takes the same
    // sum, ticks it.
    return FormatAmountOrBlank(4, std::abs(SumAccounts(column, name)));
  };
  return AccountsBox(caption, fields, Fmt::Blank4, size, hasFigures);
}

Box SignBox(const char* fields, const char* name, bool (*hasFigures)(const TradeColumn&)) {
  const auto sign = [name](const TradeColumn& column) { return TickIf(SumAccounts(column, name) < 0); };
  return AccountsBox("The amount is negative", fields, Fmt::TickIf, sign, hasFigures);
}
