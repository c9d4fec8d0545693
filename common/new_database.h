#pragma once

#include "platform/tables/database.h"

/// Makes the client database of a practice in a folder: every table, the figures of the tax years, first entries for
/// the lists that the practice keeps itself, and under cf-00-01\db the copy of all this that the maintenance programs
/// compare with. A folder that holds tables already is left as it is, with an error.
void CreateDatabase(const QString& folder);
/// Puts the demonstration practice into a new database.
void AddDemonstrationPractice(const QString& folder);

/// Adds a client's rows of a tax year, given by table, as the entry windows leave them: every row with its client and
/// year, the one row of MAR_STAT, and a row of MENU that marks the sections with data.
void AddClientYear(Database& database, const QString& refNo, const QString& taxYear,
                   const std::vector<std::pair<QString, Row>>& rows);

/// Sets a column from a text of our data files, where dates are written 2004-12-31. A text that the column can't hold
/// whole is an error.
void SetFromText(Row& row, const QString& column, const QString& text);
/// Adds the rows that a folder of our data holds, in a file for each table.
void FillFrom(const QString& data, Database& database);
