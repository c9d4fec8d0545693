#pragma once

#include <ostream>

/// Lets a failed comparison show the text instead of its bytes.
inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }
