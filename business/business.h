#pragma once

#include "common/client_year.h"
#include "common/tax_years.h"

/// The period for which a business makes up its accounts, and the tax year in which they are assessed.
struct AccountingYear {
  QDate start{};
  QDate end{};
  int yr1 = 0;       // the calendar year in which the tax year starts
  QDate lastEnd{};   // of the accounts of the tax year before, which may share the first months, or all of them
  QDate finalEnd{};  // of the last accounts of this tax year, which may have two periods

  /// Both ends belong to it.
  bool Holds(QDate date) const { return start <= date && date <= end; }
  /// Only these accounts do. Months that are shared belong to the accounts of the tax year before.
  bool HoldsAlone(QDate date) const { return Holds(date) && date > lastEnd; }
  /// Whether an asset starts from its cost. One from the shared months goes on from its value, once it has been written
  /// down.
  bool IsNew(QDate bought, double value, double cost) const {
    return HoldsAlone(bought) || (Holds(bought) && (value <= 0 || value >= cost));
  }
  /// What was bought after the accounts claims nothing yet.
  bool IsInUse(QDate bought) const { return bought <= std::max(end, finalEnd); }
  int Months() const;
  /// The share of a yearly amount that falls to its months. Accounts of more than a year get the amount once.
  double ByMonths(double yearly) const { return yearly * std::min(Months(), 12) / 12; }
  /// Less than 1 only in the short tax year.
  double ShortYearShare() const { return yr1 == 2001 ? kShortYearShare : 1; }
  /// The same of what ByMonths has cut already: the smaller of the two shares counts, not their product.
  double ShortYearShareOfMonths() const { return std::min(ShortYearShare() / ByMonths(1), 1.0); }
};

/// One business of a client in a tax year. Its rows are those with its name in COMP_NAM, letter for letter.
struct Business {
  ClientYear client{};
  QString name{};

  /// The one that the session works on; an error when no client is selected, or the client isn't on file.
  static Business Selected();
  bool operator==(const Business&) const = default;
  std::shared_ptr<Database> TheDatabase() const { return DatabaseAt(client.database); }

  /// Its rows of a table, or those of them with these values. New rows take all of that over.
  std::unique_ptr<View> Open(const QString& table, std::vector<std::pair<QString, Value>> values = {}) const;
  std::vector<Row> Rows(const QString& table, std::vector<std::pair<QString, Value>> values = {}) const;
  /// For a table in which it has a single row; without one every column reads as empty.
  Row OnlyRow(const QString& table) const;
  /// Adds a row for it, whoever the row's own keys name.
  void Append(const QString& table, Row row) const;

  /// From its trade; an error that tells the user what to enter when there is no trade, or one without dates.
  AccountingYear Year() const;
};

/// What is left of an amount for the business when so many per cent are private.
inline double NetOfPrivateUse(double percent, double amount) {
  return percent <= 0 ? amount : amount - amount * percent / 100;
}
/// The amount of which `net` was left; 0 when all of it is private.
inline double GrossOfPrivateUse(double percent, double net) { return percent >= 100 ? 0 : net * 100 / (100 - percent); }
