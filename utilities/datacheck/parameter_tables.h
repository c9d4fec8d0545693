#pragma once

/// Whether the table holds what comes with the program, and is replaced by every scan.
bool IsParameterTable(const QString& table);
