#pragma once

#include "common/client_year.h"
#include "ledgerlink/package.h"

/// A trade of the tax tables.
struct LinkedTrade {
  ClientYear client{};
  QString name{};  // as TRADE holds it
  QDate end{};     // tells two periods of one business apart
  /// The package's clients whose trades had the same name until this import, and so the same adjusted profit.
  QStringList namesakes{};

  /// Its row of TRADE, if it has one; a new row takes the key over.
  OrvoQueryPtr OpenTrade() const;
  /// Its row of a table of the adjusted profit.
  OrvoQueryPtr OpenProfitRow(const QString& table) const;
};

/// The tables in which a business has one row for its adjusted profit.
inline const QStringList kProfitTables{"AP_ADD", "AP_PROFI", "AP_LESS"};

/// A name as TRADE holds it: cut, and without a blank at the end.
QString AsTradeName(const QString& database, const QString& name);

/// Makes a trade of the package's period, or brings the one that was made of it up to date: all of it or nothing. So it
/// does with one that expected its accounts on another day, unless `periods`, the package's, have accounts to that day
/// as well, and these weren't only last year's. In the corporation edition it belongs to the client with the package's
/// code, whoever `client` names.
LinkedTrade ImportTrade(const ClientYear& client, const TAPTradeRec& period, const std::vector<TAPTradeRec>& periods);
