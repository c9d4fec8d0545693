#pragma once

#include <iosfwd>

/// Makes somebody the master user, who may do everything once security is on. Asks for the password; while security is
/// on, first for name and password of the present master user or of a supervisor. An exception says why not.
void SetMasterUser(const QString& name, std::istream& typed, std::ostream& shown);
