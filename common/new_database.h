#pragma once

/// Within a practice's folder.
inline constexpr char kReferenceFolder[] = "cf-00-01/db";

/// Makes the client database of a practice in a folder: every table, the figures of the tax years, first entries for
/// the lists that the practice keeps itself, and under cf-00-01\db the copy of all this that the maintenance programs
/// compare with. A folder that holds tables already is left as it is, with an error.
void CreateDatabase(const QString& folder);
bool HoldsDatabase(const QString& folder);

/// Sets the practice's name and tax agent number, which no window edits; what isn't given stays. A text that is too
/// long is an error.
void NamePractice(const QString& folder, const std::optional<QString>& name, const std::optional<QString>& tain);
/// The same error before there is a practice.
void CheckPracticeName(const std::optional<QString>& name, const std::optional<QString>& tain);
