#pragma once

/// Where this workstation keeps the sheet of a computation.
QString PathOfSheet(const QString& fileName);

/// Computes the selected client's year, keeps the result, and opens the printed computation. A preliminary run keeps
/// nothing, and neither does a read-only session.
void RunComputation(bool preliminary);
