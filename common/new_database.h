#pragma once

/// Makes the client database of a practice in a folder: every table, the figures of the tax years, first entries for
/// the lists that the practice keeps itself, and under cf-00-01\db the copy of all this that the maintenance programs
/// compare with. A folder that holds tables already is left as it is, with an error.
void CreateDatabase(const QString& folder);
