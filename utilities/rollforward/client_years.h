#pragma once

#include "platform/tables/database.h"

// What clients have in one tax year, over all the tables that a year is made of.

/// The tables that an undo or an overwrite clears: those of CFTABLES and all that are carried, but never the practice's
/// own tables, nor what it recorded for the year: payments, levies, queries and the sterling rate.
QStringList TablesOfAYear(Database& database);
/// What may be set up for a year before it has any data. It neither keeps a client from being carried nor gives way.
bool StandsBesideTheData(const QString& table);

/// The clients with rows of the year in a table.
QSet<QString> ClientsIn(Database& database, const QString& table, const QString& taxYear);
/// Those for whom something was entered. Having opened or computed the year is no data.
QSet<QString> ClientsWithData(Database& database, const QString& taxYear);

/// These clients' rows of the year, in the order of the table.
std::vector<Row> RowsOfClients(Database& database, const QString& table, const QString& taxYear,
                               const QSet<QString>& clients);
/// Answers how many rows they were.
int DeleteRowsOfClients(Database& database, const QString& table, const QString& taxYear, const QSet<QString>& clients);
