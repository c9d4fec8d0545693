#pragma once

#include "common/records.h"

/// Who may do what. Names and rights count only while security is on; the master user may do everything.

/// Whether the logged-in user has the right to a section ("PERSONAL", "GENADM" ...); says so when not.
bool HasUserRight(const QString& section);
/// Each says what is missing.
bool ClientAndYearSelected();
bool ClientYearAndBusinessSelected();

inline constexpr int kLongestUserId = 15;

/// The user who can always log in: a name and a stored password in PT.INI [Security], MasterUser and MasterPassword.
/// Without both there is no such user.
QString MasterUser();
/// Who can look after the users: their window stands under Maintenance, so it takes both rights.
bool IsSupervisor(const TAccessRec& user);

/// Which rows of GENINFO the user may open: those of the portfolio of a partner, manager or senior, or all. A condition
/// for a query, and its values.
std::pair<QString, std::vector<Value>> PortfolioCondition();

/// Logs a user in and takes the rights over. Answers what is wrong with the name or password; "" when nothing is.
QString LogIn(const QString& userId, const QString& password);
/// Whether somebody could log in and look after the users: without such a person security must not be turned on.
bool SupervisorCanLogIn();
/// Sets the session and the tables to read-only when the settings or the user's rights say so.
void ApplyReadOnly();
