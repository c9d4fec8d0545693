#pragma once

/// Newer releases of the package store names, addresses and folders as "?" and Base64 text.
inline bool IsEnciphered(const QString& value) { return value.startsWith('?'); }

/// The plain text; a value that isn't enciphered as it is. A wrong key gives nonsense and no error.
QString DecipherField(const QString& keyText, const QString& value);
